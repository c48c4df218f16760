using System.Buffers.Binary;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using HammerHatch.Platform;

namespace HammerHatch.Sdk;

/// <summary>Asks time servers side by side; the first valid answer wins.</summary>
internal static class TimeRace
{
    private const int TimeoutSeconds = 5, SntpPort = 123, SntpLength = 48;

    /// <summary>Between the first moment that network time knows, in 1900, and 1970.</summary>
    private const long SecondsBefore1970 = 2208988800;

    /// <returns>Seconds since 1970; 0 where nobody answers as a time server should.</returns>
    public static async Task<long> AskAsync(KVTimeServers servers)
    {
        using var end = new CancellationTokenSource(TimeSpan.FromSeconds(TimeoutSeconds));
        var asked = new List<Task<long>>();
        foreach (string address in servers.https) asked.Add(AskWebAsync(address));
        foreach (string server in servers.sntp) asked.Add(AskSntpAsync(server, end.Token));
        while (asked.Count > 0)
        {
            Task<long> answered = await Task.WhenAny(asked);
            asked.Remove(answered);
            // The game is younger than its first day, so an earlier answer is a wrong one.
            if (await answered is var time && time > ServerTime.TemporaryOpenTimestamp)
            {
                end.Cancel();
                return time;
            }
        }
        return 0;
    }

    private static async Task<long> AskWebAsync(string address)
    {
        if (!SafeAddress.TryService(address, out Uri? uri)) return 0;
        HttpReply reply = await Http.GetHeadAsync(uri, TimeoutSeconds);
        return reply.Date?.ToUnixTimeSeconds() ?? 0;
    }

    /// <summary>Asks by the simple network time protocol. Only the asked server's answer to this very question counts.</summary>
    private static async Task<long> AskSntpAsync(string server, CancellationToken end)
    {
        string[] parts = server.Split(':');
        int port = parts.Length > 1 && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int named) ? named : SntpPort;
        try
        {
            IPAddress[] addresses = await Dns.GetHostAddressesAsync(parts[0], end);
            if (addresses.Length == 0) return 0;
            var target = new IPEndPoint(addresses[0], port);
            using var socket = new UdpClient(target.AddressFamily);
            byte[] question = new byte[SntpLength];
            question[0] = 0b00_100_011; // version 4, a client
            RandomNumberGenerator.Fill(question.AsSpan(40, 8)); // comes back as the moment of the question
            await socket.SendAsync(question, target, end);
            while (true)
            {
                UdpReceiveResult reply = await socket.ReceiveAsync(end);
                if (reply.RemoteEndPoint.Equals(target) && Read(reply.Buffer, question) is > 0 and var time) return time;
            }
        }
        catch (Exception exception) when (exception is SocketException or OperationCanceledException or ArgumentException) { return 0; }
    }

    private static long Read(byte[] answer, byte[] question)
    {
        if (answer.Length < SntpLength || (answer[0] & 7) != 4 || answer[1] is 0 or > 15 || !answer.AsSpan(24, 8).SequenceEqual(question.AsSpan(40, 8))) return 0;
        long seconds = BinaryPrimitives.ReadUInt32BigEndian(answer.AsSpan(40));
        if (seconds < SecondsBefore1970) seconds += 1L << 32; // the count begins anew in 2036
        return seconds - SecondsBefore1970;
    }
}
