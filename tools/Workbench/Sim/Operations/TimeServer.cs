using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace HammerHatch.Workbench.Sim.Operations;

/// <summary>How a server of this machine treats whoever asks it for the time.</summary>
public enum TimeServerWay
{
    Answers,

    /// <summary>It takes the call and says nothing.</summary>
    Silent,
    HangsUp,

    /// <summary>The time is there at once, and behind it a page without an end.</summary>
    Endless,
}

/// <summary>A web server that tells a time of one's choice by the header of its answers.</summary>
public sealed class TimeServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource end = new();

    public TimeServer()
    {
        listener.Start();
        Task.Run(ServeAsync);
    }

    public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

    public DateTime Now { get; set; }

    public TimeServerWay Way { get; set; }

    /// <summary>Seconds before each answer.</summary>
    public double Delay { get; set; }

    public void Dispose()
    {
        end.Cancel();
        listener.Dispose();
    }

    private async Task ServeAsync()
    {
        try
        {
            while (true) AnswerAsync(await listener.AcceptTcpClientAsync(end.Token)).Forget(static _ => { }); // who asked has hung up
        }
        catch (Exception exception) when (exception is OperationCanceledException or SocketException or ObjectDisposedException) { }
    }

    private async Task AnswerAsync(TcpClient client)
    {
        using TcpClient caller = client;
        NetworkStream stream = client.GetStream();
        if (await stream.ReadAsync(new byte[4096], end.Token) == 0 || Way == TimeServerWay.HangsUp) return;
        if (Way == TimeServerWay.Silent) await Task.Delay(Timeout.Infinite, end.Token);
        await Task.Delay(TimeSpan.FromSeconds(Delay), end.Token);
        bool isEndless = Way == TimeServerWay.Endless;
        string head = string.Create(CultureInfo.InvariantCulture, $"HTTP/1.1 200 OK\r\nDate: {Now:R}\r\nConnection: close\r\n{(isEndless ? "" : "Content-Length: 0\r\n")}\r\n");
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head), end.Token);
        for (byte[] page = new byte[65536]; isEndless;) await stream.WriteAsync(page, end.Token);
    }
}
