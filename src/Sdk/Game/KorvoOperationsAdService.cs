/*
 * Wraps the SDK's advertisement calls so that an exception becomes a log line instead of reaching
 * the game. Shows with a callback hand it to a OnceOnly, and both the SDK and the error path
 * answer through that, so the first answer counts.
 */
using HammerHatch.Platform;

namespace HammerHatch.Sdk.Game;

/// <summary>Hands the first answer on and swallows all later ones.</summary>
internal sealed class OnceOnly<T>(Action<T>? callback)
{
    private bool invoked;

    public void Invoke(T value)
    {
        if (invoked) return;
        // Set before the callback runs, so an answer caused by the callback itself is swallowed
        // too.
        invoked = true;
        callback?.Invoke(value);
    }
}

/// <summary>Advertisements through the publisher's strategy.</summary>
public sealed class KorvoOperationsAdService : IOperationsAdService
{
    public void LoadAds() => Try(Korvo.KorvoSDK.AdStartLoadADS, "缓存广告失败");

    public bool IsRewardedReady(string node)
    {
        // Stays false for a blank node and when the query throws.
        bool isReady = false;
        if (!string.IsNullOrWhiteSpace(node)) Try(() => isReady = Korvo.KorvoSDK.AdIsVideo(node), "查询激励广告失败，node=" + node);
        return isReady;
    }

    public void ShowRewarded(string node, Action<bool>? callback)
    {
        var once = new OnceOnly<bool>(callback);
        if (!Try(() => Korvo.KorvoSDK.AdVideoShow(node, once.Invoke), "播放激励广告异常，node=" + node)) once.Invoke(false);
    }

    public void ShowInterstitial(string node, Action<bool>? callback)
    {
        var once = new OnceOnly<bool>(callback);
        bool isShown = false;
        // A refusal may come as a return value without an exception, so both cases answer false.
        // If the SDK has already answered, this one is swallowed.
        if (!Try(() => isShown = Korvo.KorvoSDK.AdNgsShow(node, once.Invoke), "播放插屏广告异常，node=" + node) || !isShown) once.Invoke(false);
    }

    public void ShowBanner(string node, bool isBottom) => Try(() => Korvo.KorvoSDK.AdBannerShow(node, isBottom), "显示 Banner 异常，node=" + node);

    public void HideBanner() => Try(Korvo.KorvoSDK.AdBannerHide, "隐藏 Banner 异常");

    private static bool Try(Action call, string failure)
    {
        try
        {
            call();
            return true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== Korvo Ads: " + failure + " ===\n" + exception);
            return false;
        }
    }
}
