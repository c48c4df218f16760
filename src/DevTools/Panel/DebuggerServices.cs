/*
 * Calls the game's outside services from the developer's panel: advertisements, the publisher's
 * SDK, analytics, battle assets, vibration and reminders. The components hold no changing state of
 * their own; a button's method passes fixed arguments to a service, and several write the outcome
 * to the log. Advertisements started by DebuggerAD first close the panel through
 * Debugger.CloseThen, while the other services, apart from the SDK's own page, are called with the
 * panel still open.
 */
using HammerHatch.Assets;
using HammerHatch.Home;
using HammerHatch.Platform;
using KepUtil.Vibration;

namespace HammerHatch.DevTools;

/// <summary>Tries the advertisements out.</summary>
public sealed class DebuggerAD : Component
{
    private const string Success = "success", Failure = "failure";

    /// <summary>
    /// The failure actions are each passed for two callbacks, so the log shows that an
    /// advertisement did not succeed but not which of the two was called.
    /// </summary>
    private static readonly Action
        RewardedDone = () => Tell("OnDebugAdRewarded", Success), RewardedFailed = () => Tell("OnDebugAdRewarded", Failure),
        InterstitialDone = () => Tell("OnDebugAdInterstitial", Success), InterstitialFailed = () => Tell("OnDebugAdInterstitial", Failure);

    public void OnDebugAdLoad() => AdControl.Instance.LoadAD();

    public void OnDebugAdRewarded() =>
        Debugger.CloseThen(static () => AdControl.Instance.PlayRewardedAD("ad_rewarded_battle_end_x2", RewardedDone, RewardedFailed, RewardedFailed));

    /// <summary>Nothing chooses by revenue here.</summary>
    public void OnDebugAdBestRevenueRewarded() => Debugger.CloseThen(static () => { });

    /// <summary>
    /// The service is looked up inside the action, thus after the panel has closed and the player
    /// is home.
    /// </summary>
    public void OnDebugAdInterstitial() =>
        Debugger.CloseThen(static () => AdControl.Instance.PlayInterstitial("ad_interstitial_battle_end", InterstitialDone, InterstitialFailed, InterstitialFailed));

    private static void Tell(string operation, string result) => GLog.Log($"=== {operation}: {result} ===");
}

/// <summary>The publisher's SDK.</summary>
public sealed class DebuggerKorvo : Component
{
    private static readonly Action Completed = () => Tell("completed"), Interrupted = () => Tell("failed"), Failed = () => Tell("failure");

    /// <summary>Closes the panel, and opens the SDK's own where there is one.</summary>
    public void OnOpenGM() => Debugger.CloseThen(static () =>
    {
        // The panel closes in either case; with an SDK that is not initialized the tap has no
        // further effect.
        if (OperationsSdkRuntime.State == OperationsSdkInitState.Initialized) OperationsGmPageProvider.Open();
    });

    /// <summary>
    /// Asks for the same placement as DebuggerAD.OnDebugAdInterstitial, but leaves the panel open
    /// and logs a different word for each of the three callbacks.
    /// </summary>
    public void OnDebugKorvoAdInterstitial() => AdControl.Instance.PlayInterstitial("ad_interstitial_battle_end", Completed, Interrupted, Failed);

    private static void Tell(string result) => GLog.Log($"=== DebuggerKorvo: ad interstitial {result} ===");
}

public sealed class DebuggerAnalytics : Component
{
    public void OnDebugMixLogin()
    {
        GLog.Log("=== OnDebugAnalytics: login ===");
        // Goes through the real tracking call, while OnDebugMixIAPSelect below only writes a line
        // to the log.
        AnalyticsControl.Instance.OnTrackLogin();
    }

    public void OnDebugMixIAPSelect() => GLog.Log("=== OnDebugAnalytics: iap select ===");
}

/// <summary>What a battle keeps loaded.</summary>
public sealed class DebuggerAddressable : Component
{
    /// <summary>
    /// The load is not awaited, so a log taken straight after the tap may list less than one taken
    /// later.
    /// </summary>
    public void OnLoadBattleAsset() => GameAssetManagerBattle.Instance.OnLoadBattleAsset().Forget();

    public void OnLogBattleAsset()
    {
        GameAssetManagerBattle assets = GameAssetManagerBattle.Instance;
        // Prefabs and handles are kept in two dictionaries and logged one after the other, so a
        // key held by only one of them can be spotted.
        foreach (string key in assets.battlePrefabDict.Keys) GLog.Log("=== DebuggerAddressable: 战斗资源 " + key);
        foreach (string key in assets.battlePrefabHandles.Keys) GLog.Log("=== DebuggerAddressable: 资源Handle Addressable Handle " + key + " ===");
    }

    public void OnReleaseBattleAsset() => GameAssetManagerBattle.Instance.OnReleaseBattleAsset();
}

public sealed class DebuggerHaptic : Component
{
    /// <summary>
    /// Sends HapticTypes.None, for the button called "Plain".
    /// </summary>
    public void OnVibrate() => UtilityHaptic.Haptic(HapticTypes.None);

    public void OnHapticSelection() => UtilityHaptic.Haptic(HapticTypes.Selection);

    public void OnHapticSuccess() => UtilityHaptic.Haptic(HapticTypes.Success);

    public void OnHapticWarning() => UtilityHaptic.Haptic(HapticTypes.Warning);

    public void OnHapticFailure() => UtilityHaptic.Haptic(HapticTypes.Failure);

    public void OnHapticLightImpact() => UtilityHaptic.Haptic(HapticTypes.LightImpact);

    public void OnHapticMediumImpact() => UtilityHaptic.Haptic(HapticTypes.MediumImpact);

    public void OnHapticHeavyImpact() => UtilityHaptic.Haptic(HapticTypes.HeavyImpact);
}

/// <summary>Reminders that come soon.</summary>
public sealed class DebuggerNotification : Component
{
    /// <summary>
    /// Registering and cancelling must use the same identifier, for that is how a reminder is found
    /// again. Two different ones let both reminders wait at once and be cancelled singly.
    /// </summary>
    public const string DEBUG_NOTIFICATION_IDENTIFIER_5SEC = "debug_notification_5sec", DEBUG_NOTIFICATION_IDENTIFIER_10SEC = "debug_notification_10sec";

    public void OnDebugRegisterNotificationIn5Sec() => Register(5, DEBUG_NOTIFICATION_IDENTIFIER_5SEC);

    public void OnDebugRegisterNotificationIn10Sec() => Register(10, DEBUG_NOTIFICATION_IDENTIFIER_10SEC);

    public void OnDebugCancelNotification5Sec() => Cancel(DEBUG_NOTIFICATION_IDENTIFIER_5SEC);

    public void OnDebugCancelNotification10Sec() => Cancel(DEBUG_NOTIFICATION_IDENTIFIER_10SEC);

    public void OnDebugCancelAllNotifications() => NotificationSystem.Instance.CancelAllNotifications();

    private static void Register(int seconds, string identifier)
    {
        // The delay is also the number in the text, so the sentence is true when the reminder
        // appears: with 5 it reads "This reminder was set 5 seconds ago." The same text serves for
        // both of the first two arguments.
        string text = $"This reminder was set {seconds} seconds ago.";
        NotificationSystem.Instance.RegisterNotification(text, text, seconds, identifier);
        GLog.Log($"=== DebuggerNotification: OnRegisterNotificationIn{seconds}Sec | Identifier: {identifier}");
    }

    private static void Cancel(string identifier)
    {
        // Cancels by identifier alone, so it needs no memory of whether this component registered
        // the reminder.
        NotificationSystem.Instance.CancelNotificationByIdentifier(identifier);
        GLog.Log("=== DebuggerNotification: OnDebugCancelNotification | Identifier: " + identifier);
    }
}
