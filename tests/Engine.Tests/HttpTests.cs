/*
 * Tests Http with real sockets on the loopback address. Serve and ServeEndlessly accept a
 * connection on a pool thread, while Frames steps the runtime on the test's own thread until a
 * task is done. Requests need those steps to resume, so a test hands its request to Frames instead
 * of blocking on it. The server task is started before the request in the tests that have one.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace HammerHatch.Engine.Tests;

/// <summary>Requests to a server of one connection, which runs beside the frame loop in the same process.</summary>
public sealed class HttpTests : IDisposable
{
    private readonly EngineRuntime runtime = new();
    /// <summary>
    /// Port 0 lets the system choose a free port, so that tests running at the same time don't
    /// collide.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    private readonly Uri address;

    public HttpTests()
    {
        // The real port is known only after Start, so the address has to be built afterwards.
        listener.Start();
        address = new Uri($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/v1/events?a=1");
    }

    public void Dispose()
    {
        listener.Dispose();
        runtime.Quit();
    }

    [Fact]
    public void A_post_carries_headers_and_body_and_resumes_on_the_frame_loop()
    {
        // The body is the last thing sent, so reading until "[{}]" makes sure that the server has
        // seen the headers and the body.
        Task<string> server = Serve("HTTP/1.1 422 No\r\nContent-Length: 5\r\n\r\nsorry", until: "[{}]");
        int thread = 0;
        async Task<HttpReply> Ask()
        {
            HttpReply answer = await Http.PostAsync(address, "[{}]"u8.ToArray(), 10, ("Content-Type", "application/json"), ("X-Write-Key", "k"));
            // Noted after the await, so it is the thread on which the request resumed. It must be
            // the one that calls Step.
            thread = Environment.CurrentManagedThreadId;
            return answer;
        }
        HttpReply reply = Frames(Ask());
        string request = Frames(server);

        // A complete answer with status 422 is no success, but it has no Problem either: that one
        // tells of requests that broke down on the way.
        Assert.Equal((422, "sorry", null, false), (reply.Status, Encoding.UTF8.GetString(reply.Body), reply.Problem, reply.IsSuccess));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
        Assert.StartsWith("POST /v1/events?a=1 HTTP/1.1\r\n", request, StringComparison.Ordinal);
        Assert.Contains("\r\nX-Write-Key: k\r\n", request, StringComparison.Ordinal);
        Assert.Contains("\r\nContent-Type: application/json\r\n", request, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi", 200, true, "hi")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhi", 200, false, "")] // breaks off
    [InlineData("", 0, false, "")] // closes the connection without a word
    [InlineData(null, 0, false, "")] // never answers
    public void Every_end_of_a_request_is_a_reply(string? answer, int status, bool isSuccess, string body)
    {
        // A GET has no body, so its request ends with the empty line after the headers.
        _ = Serve(answer, until: "\r\n\r\n");
        // Where the server stays silent only the time limit ends the request, so it is cut to 0.3
        // to keep the test short.
        HttpReply reply = Frames(Http.GetAsync(address, answer == null ? 0.3f : 10));
        // In the case that breaks off, 9 bytes are promised and 2 arrive: the status 200 is kept,
        // but the partial "hi" is not handed out.
        Assert.Equal((status, isSuccess, body), (reply.Status, reply.IsSuccess, Encoding.UTF8.GetString(reply.Body)));
        Assert.Equal(isSuccess, reply.Problem == null);
    }

    [Fact]
    public void A_missing_server_is_a_reply_without_status()
    {
        // The port was open until now, so the address is valid but nobody listens there any more.
        listener.Stop();
        HttpReply reply = Frames(Http.GetAsync(address));
        Assert.Equal(0, reply.Status);
        Assert.NotNull(reply.Problem);
    }

    /// <summary>A page without an end: its date is there at once, its body is given up before it fills the memory.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_endless_answer_is_not_read_to_its_end(bool wantsBody)
    {
        Task<long> server = ServeEndlessly();
        HttpReply reply = Frames(wantsBody ? Http.GetAsync(address) : Http.GetHeadAsync(address));
        // The same answer is a success if only the head was asked for, and a failure with an empty
        // body if the page was wanted. The status is 200 both times.
        Assert.Equal((200, !wantsBody, 0), (reply.Status, reply.IsSuccess, reply.Body.Length));
        if (!wantsBody) Assert.Equal(new DateTimeOffset(2030, 1, 5, 12, 0, 0, TimeSpan.Zero), reply.Date);
        // What lies in the buffers of both systems was sent, but never read.
        Assert.InRange(Frames(server), 0, 32 * 1024 * 1024);
    }

    /// <returns>How much was sent before the other side hung up.</returns>
    private Task<long> ServeEndlessly() => Task.Run(async () =>
    {
        using TcpClient client = await listener.AcceptTcpClientAsync();
        NetworkStream stream = client.GetStream();
        // One read is enough, as the answer doesn't depend on what was asked.
        _ = await stream.ReadAsync(new byte[4096]);
        // Without a Content-Length the body lasts until the connection closes, so the client can't
        // know beforehand that it is too long.
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nDate: Sat, 05 Jan 2030 12:00:00 GMT\r\n\r\n"u8.ToArray());
        long sent = 0;
        try
        {
            // The loop has no condition: it ends when a write throws an IOException because the
            // client has hung up. A page of 64 KiB is counted only after its write has gone
            // through.
            for (byte[] page = new byte[65536]; ; sent += page.Length) await stream.WriteAsync(page);
        }
        catch (IOException) { return sent; }
    });

    /// <summary>Reads a request up to its end and answers it; without an answer the connection stays open.</summary>
    private Task<string> Serve(string? answer, string until) => Task.Run(async () =>
    {
        TcpClient client = await listener.AcceptTcpClientAsync();
        listener.Stop(); // a second try must fail at once
        NetworkStream stream = client.GetStream();
        var request = new StringBuilder();
        var buffer = new byte[4096];
        // A request may arrive in several pieces, so the whole text so far is compared after each
        // read. A read of 0 bytes means that the client has closed its side, and ends the wait
        // too.
        while (!request.ToString().EndsWith(until, StringComparison.Ordinal))
        {
            int count = await stream.ReadAsync(buffer);
            if (count == 0) break;
            request.Append(Encoding.UTF8.GetString(buffer, 0, count));
        }
        if (answer == null) return request.ToString();
        await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        // Closing is part of the answer: it breaks off the body that promised 9 bytes, and after
        // an empty answer it is all that the client notices.
        client.Dispose();
        return request.ToString();
    });

    /// <summary>
    /// Drives the runtime until the task is done and returns its result. Each step advances the
    /// runtime by 0.02, but the limit is 30 seconds of real time, because sockets don't follow the
    /// frames.
    /// </summary>
    private T Frames<T>(Task<T> task)
    {
        DateTime end = DateTime.UtcNow.AddSeconds(30);
        while (!task.IsCompleted && DateTime.UtcNow < end)
        {
            runtime.Step(0.02f);
            // Gives the server's thread a chance to run between two steps.
            Thread.Yield();
        }
        // Must come before GetResult, which would block for good on an open task, as nobody would
        // step the runtime any more. GetResult also throws a task's own exception, without an
        // AggregateException around it.
        Assert.True(task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }
}
