/*
 * Carries an advertisement request from the caller's three callbacks to the one that is called in
 * the end. PlayRewarded, PlayRewardedDirect and PlayInterstitial check the ad and the daily limit,
 * then Reserve the request and store the callbacks. A deriving class calls the base method, claims
 * the reservation with a TryStart method, shows its film and reports through one of the protected
 * On methods. These copy the callback, reset the shared state and only then call it, so a callback
 * may already ask for the next advertisement.
 */
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>One request at a time, of either kind: reserved, begun by the platform, and ended with one of three answers.</summary>
public abstract partial class AdControl
{
    private Action? callbackRewardedDone, callbackRewardedInterrupted, callbackRewardedPlayFailed;
    private Action? callbackInterstitialDone, callbackInterstitialInterrupted, callbackInterstitialPlayFailed;
    private string selectedAdName = "";
    /// <summary>
    /// The kind in isRewardedRequest means something only while isAdRequestInFlight is true:
    /// ResetRequest leaves it at its last value.
    /// </summary>
    private bool isAdRequestInFlight, isRewardedRequest, isPlatformRequestStarted;

    /// <summary>Whether somebody waits for the end of an advertisement: another one now would take his answer.</summary>
    public bool HasRequest => isAdRequestInFlight;

    /// <summary>Shows a film for a reward, or takes a ticket instead where the player has one and wants that.</summary>
    /// <param name="success">The reward is due.</param>
    /// <param name="interrupted">The player left early, or chose neither.</param>
    /// <param name="failed">It could not be shown.</param>
    public void PlayRewarded(string adName, Action? success, Action? interrupted, Action? failed)
    {
        // Reserves before the ticket offer opens, so that a second request is refused while the
        // player still chooses.
        if (!TryBeginRewardedRequest(adName, success, interrupted, failed)) return;
        if (ItemControl.GetItemNum(TicketItem) < 1)
        {
            PlayRewardedAD(adName, success, interrupted, failed);
            return;
        }

        var offer = new PopupAdTicketArgs
        {
            adName = adName,
            onTicket = () => UseTicket(adName),
            onAd = () => PlayRewardedAD(adName, success, interrupted, failed),
            onClose = () => CancelRewarded(adName),
        };
        // Closed by somebody else, or never shown: without this no advertisement would be played any more.
        offer.callback = () =>
        {
            if (!offer.hasSubmitted) CancelRewarded(adName);
        };
        PopupControl.OpenInternal(offer);
    }

    /// <summary>Shows a film for a reward without offering to take a ticket.</summary>
    /// <inheritdoc cref="PlayRewarded"/>
    public void PlayRewardedDirect(string adName, Action? success, Action? interrupted, Action? failed)
    {
        if (TryBeginRewardedRequest(adName, success, interrupted, failed)) PlayRewardedAD(adName, success, interrupted, failed);
    }

    /// <summary>Begins the film of a reserved request; reserves it first where that has not been done.</summary>
    public virtual void PlayRewardedAD(string adName, Action? success, Action? interrupted, Action? failed)
    {
        // After PlayRewarded the request is in flight already, so the callbacks given here are
        // ignored and those stored at the reservation count. Called on its own, this reserves and
        // stores them itself. An override gets no result from here and must ask
        // TryStartRewardedPlatformRequest whether it may show the film.
        if (isAdRequestInFlight || TryBeginRewardedRequest(adName, success, interrupted, failed))
            GLog.Log("=== AdControl: rewarded request ready, ad=" + adName + " ===");
    }

    /// <summary>Shows an advertisement between two parts of the game.</summary>
    public virtual void PlayInterstitial(string adName, Action? done, Action? interrupted, Action? failed)
    {
        // The running request keeps its callbacks; only the newcomer is told that it failed.
        if (isAdRequestInFlight)
        {
            GLog.LogWarning("=== AdControl: 已有广告正在播放，忽略插屏重复请求 ===");
            failed?.Invoke();
            return;
        }
        // The ad is looked up first because CheckDailyLimit is false for an unknown name too, and
        // the player would be told of a limit instead. An empty refusal means go ahead.
        string refusal = !TryGetAdData(adName, OperationsAdFormat.Interstitial, out _) ? TOAST_AD_FAILED : !CheckDailyLimit(adName) ? TOAST_DAILY_LIMIT : "";
        if (refusal.Length > 0)
        {
            ToastManager.Say(refusal);
            failed?.Invoke();
            return;
        }
        Reserve(adName, isRewarded: false);
        (callbackInterstitialDone, callbackInterstitialInterrupted, callbackInterstitialPlayFailed) = (done, interrupted, failed);
        GLog.Log("=== AdControl: PlayInterstitial " + adName + " ===");
    }

    /// <summary>
    /// Tells only that nothing is reserved; whether a film is loaded is not asked.
    /// </summary>
    public virtual bool OnCheckIsInterstitialReady() => !isAdRequestInFlight;

    /// <summary>Forgets whatever runs. Nobody is told: those who asked are gone with their scene.</summary>
    public static void DropRequests()
    {
        if (!TryGetInstance(out AdControl? control)) return;
        // Both calls are needed: each drops its own callbacks, but frees the reservation only if
        // it is of its kind.
        control.ResetRewardedAD();
        control.ResetInterstitialAD();
    }

    protected bool TryBeginRewardedRequest(string adName, Action? success, Action? interrupted, Action? failed)
    {
        if (isAdRequestInFlight) GLog.LogWarning("=== AdControl: 已有广告正在播放，忽略重复请求 ===");
        // A running request ends the test at once, so no toast appears and the limit is not looked
        // at. A refusal calls failed before returning false, so the caller must not answer again.
        if (isAdRequestInFlight || !CheckRewardedAvailability(adName, true))
        {
            failed?.Invoke();
            return false;
        }
        Reserve(adName, isRewarded: true);
        (callbackRewardedDone, callbackRewardedInterrupted, callbackRewardedPlayFailed) = (success, interrupted, failed);
        return true;
    }

    /// <summary>True once for each reservation, so that nothing is shown twice.</summary>
    protected bool TryStartRewardedPlatformRequest(string adName) => IsRewardedRequestActive(adName) && StartPlatformRequest();

    /// <inheritdoc cref="TryStartRewardedPlatformRequest"/>
    protected bool TryStartInterstitialPlatformRequest(string adName) => IsInterstitialRequestActive(adName) && StartPlatformRequest();

    /// <summary>
    /// The name must match exactly too, so a popup or override left from a request for another ad
    /// cannot act on this one.
    /// </summary>
    protected bool IsRewardedRequestActive(string adName) => IsActive(isRewarded: true) && string.Equals(adName, selectedAdName, StringComparison.Ordinal);

    protected bool IsInterstitialRequestActive(string adName) => IsActive(isRewarded: false) && string.Equals(adName, selectedAdName, StringComparison.Ordinal);

    protected void OnRewardedDone(string provider, float revenue)
    {
        // Without a request of this kind there is nobody to answer, for example after
        // DropRequests, and nothing is counted.
        if (!IsActive(isRewarded: true)) return;
        (Action? done, string adName) = (callbackRewardedDone, selectedAdName);
        // Counted before done is called, so a callback that asks GetRemainAdCount sees the new
        // number: with a daily limit of 3 and 2 watched before, it gets 0.
        AddAdCount(adName);
        AnalyticsControl.userdata.isFinishAdRewardedDaily = true;
        AnalyticsControl.Tell(hub => hub.OnTrackAdRewardedDone(adName, provider, revenue));
        // Must come before done, or a callback that asks for the next film would be refused as a
        // second request. The reset clears callbacks and name, hence the copies above.
        ResetRewardedAD();
        done?.Invoke();
        ActionControl.OnTriggerAction(ACTION_AD_REWARDED_COMPLETED);
        GLog.Log("=== AdControl: OnRewardedDone " + provider + "__" + adName + " ===");
    }

    /// <summary>
    /// Adds nothing to the daily count, so a film left early does not use up one of today's views.
    /// </summary>
    protected void OnRewardedInterrupted(string provider, float revenue)
    {
        if (!IsActive(isRewarded: true)) return;
        (Action? interrupted, string adName) = (callbackRewardedInterrupted, selectedAdName);
        AnalyticsControl.Tell(hub => hub.OnTrankAdRewardedInterrupted(adName, provider, revenue));
        ResetRewardedAD();
        ToastManager.Say(TOAST_AD_INTERRUPTED);
        interrupted?.Invoke();
        GLog.Log("=== AdControl: OnRewardedInterrupted " + adName + " ===");
    }

    /// <summary>
    /// Also ends a request whose ticket could not be used. Nothing is counted or sent to analytics.
    /// </summary>
    protected void OnRewardedPlayFailed()
    {
        if (!IsActive(isRewarded: true)) return;
        (Action? failed, string adName) = (callbackRewardedPlayFailed, selectedAdName);
        ResetRewardedAD();
        ToastManager.Say(TOAST_AD_FAILED);
        failed?.Invoke();
        GLog.Log("=== AdControl: OnRewardedPlayFailed " + adName + " ===");
    }

    protected void OnInterstitialDone(string provider, float revenue)
    {
        if (!IsActive(isRewarded: false)) return;
        (Action? done, string adName) = (callbackInterstitialDone, selectedAdName);
        AddAdCount(adName);
        AnalyticsControl.userdata.isFinishAdInterstitialDaily = true;
        AnalyticsControl.Tell(hub => hub.OnTrackAdInterstitialDone(adName, provider, revenue));
        ResetInterstitialAD();
        done?.Invoke();
    }

    /// <summary>
    /// Ends quietly: unlike the rewarded kind, it shows no toast and tells analytics nothing.
    /// </summary>
    protected void OnInterstitialInterrupted()
    {
        if (!IsActive(isRewarded: false)) return;
        Action? interrupted = callbackInterstitialInterrupted;
        ResetInterstitialAD();
        interrupted?.Invoke();
    }

    protected void OnInterstitialPlayFailed()
    {
        if (!IsActive(isRewarded: false)) return;
        Action? failed = callbackInterstitialPlayFailed;
        ResetInterstitialAD();
        ToastManager.Say(TOAST_AD_FAILED);
        failed?.Invoke();
    }

    /// <summary>
    /// Drops the callbacks without calling them, before the base class takes the instance down.
    /// </summary>
    protected override void OnDestroy()
    {
        ResetRewardedAD();
        ResetInterstitialAD();
        base.OnDestroy();
    }

    private void UseTicket(string adName)
    {
        // Asked again, since the tickets were counted before the popup opened and their number may
        // have changed since. With none left the request ends as failed, which frees the
        // reservation.
        if (ItemControl.GetItemNum(TicketItem) < 1)
        {
            OnRewardedPlayFailed();
            return;
        }
        ItemControl.UseItem(TicketItem, 1, () =>
        {
            // The request may have ended before the item answers; then no callback is left to
            // call.
            if (!IsRewardedRequestActive(adName)) return;
            // A ticket uses up one of today's views as a film does: with a daily limit of 3 and 2
            // counted, none remain.
            AddAdCount(adName);
            Action? done = callbackRewardedDone;
            ResetRewardedAD();
            done?.Invoke();
            ActionControl.OnTriggerAction(ACTION_AD_USE_TICKET);
        }, OnRewardedPlayFailed);
    }

    /// <summary>The player wants neither film nor ticket.</summary>
    private void CancelRewarded(string adName)
    {
        if (!IsRewardedRequestActive(adName)) return;
        Action? interrupted = callbackRewardedInterrupted;
        ResetRewardedAD();
        interrupted?.Invoke();
    }

    private bool IsActive(bool isRewarded) => isAdRequestInFlight && isRewardedRequest == isRewarded;

    /// <summary>
    /// Overwrites whatever is there, so callers first make sure that nothing is in flight.
    /// </summary>
    private void Reserve(string adName, bool isRewarded)
    {
        (selectedAdName, isRewardedRequest) = (adName, isRewarded);
        isAdRequestInFlight = true;
        isPlatformRequestStarted = false;
    }

    /// <summary>
    /// The first call sets the flag and returns true; later ones return false until Reserve or
    /// ResetRequest clears it.
    /// </summary>
    private bool StartPlatformRequest()
    {
        if (isPlatformRequestStarted) return false;
        return isPlatformRequestStarted = true;
    }

    private void ResetRewardedAD()
    {
        callbackRewardedDone = callbackRewardedInterrupted = callbackRewardedPlayFailed = null;
        // An interstitial in flight keeps its name and flags.
        if (isRewardedRequest) ResetRequest();
    }

    private void ResetInterstitialAD()
    {
        callbackInterstitialDone = callbackInterstitialInterrupted = callbackInterstitialPlayFailed = null;
        if (!isRewardedRequest) ResetRequest();
    }

    private void ResetRequest()
    {
        selectedAdName = "";
        isAdRequestInFlight = isPlatformRequestStarted = false;
    }
}
