namespace HammerHatch.Platform;

/// <summary>What the maker's server did with a request.</summary>
internal enum VeloAnswer
{
    Taken,

    /// <summary>It will never take it.</summary>
    Rejected,

    /// <summary>Another time, perhaps.</summary>
    Failed,
}

/// <summary>Sends to one address, one request at a time, and waits longer after each failure.</summary>
internal sealed class VeloSender(string endpoint, string writeKey, params int[] rejections)
{
    private const float FirstDelay = 5, LongestDelay = 300, Timeout = 10, Pause = 0.25f;

    private double nextTime;

    public bool IsBusy { get; private set; }

    /// <summary>Seconds until the next try after a failure.</summary>
    public float RetryDelay { get; private set; } = FirstDelay;

    public bool IsDue => !IsBusy && Time.UnscaledNow >= nextTime && VelomireRuntime.IsOnline();

    /// <summary>Lets what waits go at once.</summary>
    public void Wake() => nextTime = 0;

    public async Task<(VeloAnswer Answer, int Status)> SendAsync(byte[] body)
    {
        IsBusy = true;
        try
        {
            HttpReply reply = await Http.DeliverAsync(new Uri(endpoint), body, Timeout, ("Content-Type", "application/json"), ("X-Write-Key", writeKey));
            VeloAnswer answer = rejections.Contains(reply.Status) ? VeloAnswer.Rejected : reply.IsSuccess ? VeloAnswer.Taken : VeloAnswer.Failed;
            RetryDelay = answer == VeloAnswer.Failed ? Math.Min(2 * RetryDelay, LongestDelay) : FirstDelay;
            nextTime = Time.UnscaledNow + (answer == VeloAnswer.Failed ? RetryDelay : Pause);
            return (answer, reply.Status);
        }
        finally { IsBusy = false; }
    }
}
