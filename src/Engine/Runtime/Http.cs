using System.Net.Http.Headers;

namespace HammerHatch.Engine.Runtime;

/// <summary>What came of a request.</summary>
/// <param name="Status">The server's status code; 0 where no answer arrived.</param>
/// <param name="Body">The answer as far as it arrived whole and was wanted, else empty.</param>
/// <param name="Problem">Why the exchange broke off; null where it ended well, whatever the status.</param>
public readonly record struct HttpReply(int Status, byte[] Body, string? Problem)
{
    /// <summary>When the server answered, by its own clock.</summary>
    public DateTimeOffset? Date { get; init; }

    /// <summary>Whether the whole exchange took place and the server agreed.</summary>
    public bool IsSuccess => Problem == null && Status is >= 200 and <= 299;
}

/// <summary>
/// Requests to web servers. Awaited on the frame loop they resume there. A server that is missing, slow or breaks off is an ordinary
/// reply with a problem, never an exception. Nobody is sent on to another address: keys in the headers would travel along. And no
/// server may fill the memory: a body that goes on and on is a problem too.
/// </summary>
public static class Http
{
    /// <summary>The longest body that is read.</summary>
    public const int MostBodyBytes = 256 * 1024;

    /// <summary>A body that nobody wants is read so far, since the connection can then be used again.</summary>
    private const int MostUnwantedBytes = 4 * 1024;

    /// <summary>One for the whole process: it keeps connections open between requests. Each request brings its own time-out.</summary>
    private static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        UseCookies = false, AllowAutoRedirect = false, PooledConnectionLifetime = TimeSpan.FromMinutes(5), MaxResponseDrainSize = MostUnwantedBytes,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <param name="address">An absolute address of "http" or "https".</param>
    /// <param name="timeout">Seconds of real time for the whole exchange, the answer's body included.</param>
    public static Task<HttpReply> GetAsync(Uri address, float timeout = 10, params (string Name, string Value)[] headers) =>
        SendAsync(new HttpRequestMessage(HttpMethod.Get, address), headers, timeout);

    /// <summary>Asks for status and date alone: the reply is there as soon as the server begins to answer, and has no body.</summary>
    /// <inheritdoc cref="GetAsync"/>
    public static Task<HttpReply> GetHeadAsync(Uri address, float timeout = 10, params (string Name, string Value)[] headers) =>
        SendAsync(new HttpRequestMessage(HttpMethod.Get, address), headers, timeout, wantsBody: false);

    /// <inheritdoc cref="GetAsync"/>
    /// <param name="body">Sent as it is; its kind stands in the header "Content-Type".</param>
    public static Task<HttpReply> PostAsync(Uri address, byte[] body, float timeout = 10, params (string Name, string Value)[] headers) =>
        SendAsync(new HttpRequestMessage(HttpMethod.Post, address) { Content = new ByteArrayContent(body) }, headers, timeout);

    /// <summary>Hands something over to a server of which only the status matters.</summary>
    /// <inheritdoc cref="PostAsync"/>
    public static Task<HttpReply> DeliverAsync(Uri address, byte[] body, float timeout = 10, params (string Name, string Value)[] headers) =>
        SendAsync(new HttpRequestMessage(HttpMethod.Post, address) { Content = new ByteArrayContent(body) }, headers, timeout, wantsBody: false);

    private static async Task<HttpReply> SendAsync(HttpRequestMessage request, (string Name, string Value)[] headers, float timeout, bool wantsBody = true)
    {
        using HttpRequestMessage sent = request;
        foreach ((string name, string value) in headers)
        {
            HttpHeaders place = name.StartsWith("Content-", StringComparison.OrdinalIgnoreCase) && request.Content != null ? request.Content.Headers : request.Headers;
            place.Add(name, value);
        }
        using var clock = new CancellationTokenSource(TimeSpan.FromSeconds(timeout));
        int status = 0;
        try
        {
            using HttpResponseMessage response = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, clock.Token);
            status = (int)response.StatusCode;
            byte[] body = [];
            if (wantsBody)
            {
                // Only loading it into the buffer keeps to the limit.
                await response.Content.LoadIntoBufferAsync(MostBodyBytes, clock.Token);
                body = await response.Content.ReadAsByteArrayAsync(clock.Token);
            }
            return new HttpReply(status, body, null) { Date = response.Headers.Date };
        }
        catch (OperationCanceledException) { return new HttpReply(status, [], $"no answer within {timeout} s"); }
        catch (Exception exception) when (exception is HttpRequestException or IOException) { return new HttpReply(status, [], exception.Message); }
    }
}
