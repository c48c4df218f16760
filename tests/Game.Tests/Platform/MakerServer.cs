/*
 * Accepts connections on a free loopback port, one after another, and keeps what each complete
 * request held. The constructor starts the accept loop in the background; the loop reads a request
 * to its end, records it, and answers with the next queued status, or 200 if none is queued. The
 * loop and the test threads share the request list, so it is touched under its own lock. A request
 * is recorded before its answer is written, so a test can see it before the client has its reply.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace HammerHatch.Game.Tests.Platform;

/// <summary>The makers' service on this machine: it takes what comes, and answers as a test tells it.</summary>
internal sealed class MakerServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free port, which Address reads back, so several servers can
    /// run side by side.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly List<(string Path, string Key, string Body)> requests = [];

    public MakerServer()
    {
        listener.Start();
        Task.Run(ServeAsync);
    }

    /// <summary>
    /// The two closing slashes are on purpose: recorded paths such as /v1/events come out right
    /// only if the client's configuration trims them.
    /// </summary>
    public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}//";

    /// <summary>Status of the next answers; 0 closes the connection without a word, -1 answers nonsense.</summary>
    public Queue<int> Answers { get; } = new();

    /// <summary>What arrived since the last call.</summary>
    public (string Path, string Key, string Body)[] Take()
    {
        lock (requests)
        {
            (string, string, string)[] taken = [.. requests];
            requests.Clear();
            return taken;
        }
    }

    public int Count
    {
        get { lock (requests) return requests.Count; }
    }

    public void Dispose() => listener.Dispose();

    private async Task ServeAsync()
    {
        try
        {
            while (true)
            {
                using TcpClient client = await listener.AcceptTcpClientAsync();
                await AnswerAsync(client.GetStream());
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException or InvalidOperationException) { }
    }

    private async Task AnswerAsync(NetworkStream stream)
    {
        var received = new MemoryStream();
        byte[] buffer = new byte[65536];
        string head = "";
        int end = -1, length = 0;
        // Reads until the blank line is found and the body is whole. With the head ending at byte
        // 120 and a Content-Length of 30, it goes on to byte 150.
        while (end < 0 || received.Length < end + length)
        {
            int count = await stream.ReadAsync(buffer);
            if (count == 0) return;
            received.Write(buffer, 0, count);
            if (end >= 0) continue;
            // Latin-1 turns each byte into one character, so a position in the text is also a
            // position in the bytes.
            head = Encoding.Latin1.GetString(received.ToArray());
            end = head.IndexOf("\r\n\r\n", StringComparison.Ordinal) is var at and >= 0 ? at + 4 : -1;
            if (end >= 0) length = int.Parse(Header(head, "Content-Length"), System.Globalization.CultureInfo.InvariantCulture);
        }
        int status;
        lock (requests)
        {
            requests.Add((head.Split(' ')[1], Header(head, "X-Write-Key"), Encoding.UTF8.GetString(received.ToArray(), end, length)));
            status = Answers.TryDequeue(out int next) ? next : 200;
        }
        if (status != 0) await stream.WriteAsync(Encoding.ASCII.GetBytes(status < 0 ? "nonsense\r\n\r\n" : $"HTTP/1.1 {status} X\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"));
    }

    private static string Header(string head, string name) =>
        head.Split("\r\n").FirstOrDefault(line => line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase))?[(name.Length + 1)..].Trim() ?? "";
}
