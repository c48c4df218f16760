/*
 * Passes claimed requests to the operations ad service and turns its yes or no into the answers of
 * the base class. Beside that it keeps a load routine that waits for the network, and a flag for
 * whether the game wants a banner. As loading can bring a banner back, the flag is applied again
 * after each load and whenever the program returns to the front.
 */
namespace HammerHatch.Platform;

/// <summary>Shows the advertisements that the publisher serves.</summary>
public sealed class AdControlOperations : AdControl
{
    private const double NetworkCheckIntervalSeconds = 1, NetworkStableDelaySeconds = 1, InitialLoadRetryDelaySeconds = 3;
    private const string Provider = "korvo";

    private Routine? pendingLoadRoutine;
    private bool hasCompletedInitialLoad, isBannerRequested;

    private static IOperationsAdService Service => OperationsAdRuntime.Service;

    public override void Init()
    {
        // Cleared first, because ApplyBannerVisibility hides only while no banner is wanted. The
        // base then starts loading through LoadAD.
        isBannerRequested = false;
        ApplyBannerVisibility();
        base.Init();
    }

    public override void LoadAD()
    {
        // One routine at a time: a call while it runs is ignored, a call after its end loads
        // afresh.
        if (pendingLoadRoutine is not { IsRunning: true }) pendingLoadRoutine = StartRoutine(Load(!hasCompletedInitialLoad));
    }

    public override void PlayRewardedAD(string adName, Action? success, Action? interrupted, Action? failed)
    {
        base.PlayRewardedAD(adName, success, interrupted, failed);
        if (!TryStartRewardedPlatformRequest(adName)) return;
        // Looked up again for the node name, which the base does not hand over. Ending the request
        // here keeps it from staying reserved for good.
        if (!TryGetAdData(adName, OperationsAdFormat.Rewarded, out AdData? data)) OnRewardedPlayFailed();
        else
        {
            Service.ShowRewarded(data.OperationsNodeName, watched =>
            {
                // An unwatched film counts as interrupted, whereas an interstitial that was not
                // shown counts as failed.
                if (watched) OnRewardedDone(Provider, 0);
                else OnRewardedInterrupted(Provider, 0);
            });
        }
    }

    public override void PlayInterstitial(string adName, Action? done, Action? interrupted, Action? failed)
    {
        base.PlayInterstitial(adName, done, interrupted, failed);
        if (!TryStartInterstitialPlatformRequest(adName)) return;
        if (!TryGetAdData(adName, OperationsAdFormat.Interstitial, out AdData? data)) OnInterstitialPlayFailed();
        else
        {
            Service.ShowInterstitial(data.OperationsNodeName, shown =>
            {
                if (shown) OnInterstitialDone(Provider, 0);
                else OnInterstitialPlayFailed();
            });
        }
    }

    public override void OnBannerAd(string adName, bool isBottom, Action? callback)
    {
        if (TryGetAdData(adName, OperationsAdFormat.Banner, out AdData? data))
        {
            isBannerRequested = true;
            Service.ShowBanner(data.OperationsNodeName, isBottom);
        }
        // Called even where no banner of that name exists, so it does not prove that one is shown.
        callback?.Invoke();
    }

    public override void OnBannerAdHide()
    {
        isBannerRequested = false;
        ApplyBannerVisibility();
    }

    public override void ProgramFocused(bool focused)
    {
        if (focused) ApplyBannerVisibility();
    }

    public override void ProgramPaused(bool paused)
    {
        if (!paused) ApplyBannerVisibility();
    }

    protected override void OnDestroy()
    {
        OnBannerAdHide();
        base.OnDestroy();
    }

    /// <summary>Banners come back by themselves with each load.</summary>
    private void ApplyBannerVisibility()
    {
        // Only hides; a wanted banner is left as it is.
        if (!isBannerRequested) Service.HideBanner();
    }

    /// <summary>Asks for advertisements once the network is there, the first time in a run twice.</summary>
    private IEnumerator<RoutineWait> Load(bool retryInitialLoad)
    {
        // With the network up throughout, the first run loads after about 1 second and again after
        // about 5: 1 + 3 + 1.
        for (int attempt = 0; attempt < (retryInitialLoad ? 2 : 1); attempt++)
        {
            if (attempt > 0) yield return RoutineWait.ForRealSeconds(InitialLoadRetryDelaySeconds);
            // The network must be there both before and after the delay; if it is gone by then,
            // the wait starts over.
            do
            {
                while (!Device.IsOnline()) yield return RoutineWait.ForRealSeconds(NetworkCheckIntervalSeconds);
                yield return RoutineWait.ForRealSeconds(NetworkStableDelaySeconds);
            }
            while (!Device.IsOnline());
            Service.LoadAds();
            ApplyBannerVisibility();
        }
        // Set only after both attempts, so a routine stopped earlier leaves the next one to try
        // twice again.
        if (retryInitialLoad) hasCompletedInitialLoad = true;
    }
}
