namespace HammerHatch.Platform;

/// <summary>Shapes of advertisements.</summary>
public enum OperationsAdFormat
{
    /// <summary>Watched for a reward.</summary>
    Rewarded = 0,

    /// <summary>Shown between two parts of the game.</summary>
    Interstitial = 1,
    Banner = 2,
}

/// <summary>Shows advertisements. Callbacks come on the main thread, once for each request.</summary>
public interface IOperationsAdService
{
    void LoadAds();

    bool IsRewardedReady(string node);

    /// <param name="callback">True when it was watched to its reward.</param>
    void ShowRewarded(string node, Action<bool>? callback);

    /// <param name="callback">True when it was shown to its end.</param>
    void ShowInterstitial(string node, Action<bool>? callback);

    void ShowBanner(string node, bool isBottom);

    void HideBanner();
}

/// <summary>Shows nothing and says so.</summary>
public sealed class DisabledOperationsAdService(string? reason) : IOperationsAdService
{
    private readonly string reason = string.IsNullOrWhiteSpace(reason) ? "当前环境未启用运营广告" : reason;

    public void LoadAds()
    {
    }

    public bool IsRewardedReady(string node) => false;

    public void ShowRewarded(string node, Action<bool>? callback)
    {
        GLog.LogWarning("=== Operations Ads: 激励广告已禁用，node=" + node + ", reason=" + reason + " ===");
        callback?.Invoke(false);
    }

    public void ShowInterstitial(string node, Action<bool>? callback)
    {
        GLog.LogWarning("=== Operations Ads: 插屏广告已禁用，node=" + node + ", reason=" + reason + " ===");
        callback?.Invoke(false);
    }

    public void ShowBanner(string node, bool isBottom) =>
        GLog.LogWarning("=== Operations Ads: Banner 已禁用，node=" + node + ", reason=" + reason + " ===");

    public void HideBanner()
    {
    }
}

/// <summary>The advertisement service of this run.</summary>
public static class OperationsAdRuntime
{
    private static readonly OperationsServiceSlot<IOperationsAdService> slot = new();

    public static IOperationsAdService Service => slot.Service ?? new DisabledOperationsAdService("广告服务尚未完成初始化");

    public static void Configure(OperationsSdkInitResult? sdkResult) =>
        slot.Configure(sdkResult, sdk => sdk.CreateAdService(), reason => new DisabledOperationsAdService(reason));

    public static void ResetRuntimeState() => slot.Reset();
}
