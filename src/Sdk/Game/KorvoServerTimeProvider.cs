using HammerHatch.Platform;

namespace HammerHatch.Sdk.Game;

/// <summary>
/// Asks the SDK for the true time until it has one, for ten seconds. After that the last known one goes on; a player who has chosen to
/// go on without the servers has the device's. Whoever comes too late says so.
/// </summary>
public sealed class KorvoServerTimeProvider : IRuntimeTimeProvider
{
    public const int PollIntervalMilliseconds = 250, MaxPollCount = 40;

    /// <summary>What was given out last was no server's answer.</summary>
    private bool hasGuessed;

    public event Action? CameLate
    {
        add
        {
            KVUTime.Instance.Answered += value;
            // The answer may have come while the game was still starting.
            if (hasGuessed && KVUTime.Instance.GetSureUTCTime() > 0) value?.Invoke();
        }
        remove => KVUTime.Instance.Answered -= value;
    }

    public async Task<long> GetUtcTimestampAsync()
    {
        Exception? fault = null;
        hasGuessed = false;
        for (int attempt = 0; attempt <= MaxPollCount; attempt++)
        {
            if (attempt > 0) await Wait.UnscaledSeconds(PollIntervalMilliseconds / 1000.0);
            try
            {
                if (Korvo.KorvoSDK.UTGetUtcTime() is >= 1 and var now) return now;
                if (SDKControl.GoesOnWithoutServers && KVUTime.Instance.GetUTCTime() == 0)
                {
                    hasGuessed = true;
                    return KVUTime.GetOfflineTime();
                }
            }
            catch (Exception exception) { fault = exception; }
        }
        if (fault != null) GLog.LogError("=== KorvoServerTimeProvider: 服务时间获取持续失败 ===\n" + fault);
        hasGuessed = true;
        return KVUTime.Instance.GetUTCTime();
    }
}
