/*
 * Collects game events in one hub and hands them to the reporting services. InitSDK adds the three
 * helper components and subscribes to ActionControl; Init later reports launch and landing and
 * opens the way for retention. Events arrive through OnActionTriggered or through direct calls,
 * for which Tell finds the hub. Counters and the new-day mark live in the saved userdata, so
 * RegisterModuleData ties them to the game's record. A login may come before Init, in which case
 * its retention report waits.
 */
namespace HammerHatch.Platform;

/// <summary>
/// Hears of what is worth a report, and passes it on: to the publisher's service, to the makers' own, and to lines in the log that
/// stand for three more.
/// </summary>
public sealed partial class AnalyticsControl : Singleton<AnalyticsControl>
{
    private const string ModuleKey = "Analytics", DailyLoginAction = "action_login_daily";

    /// <summary>
    /// Null until InitSDK has run; calls to them before that are skipped.
    /// </summary>
    private AnalyticsControlFirebase? firebase;
    private AnalyticsControlAdjust? adjust;
    private AnalyticsControlMeta? meta;
    /// <summary>
    /// The first is set by Init and lets retention go out directly; the second remembers a login
    /// that came earlier.
    /// </summary>
    private bool isThirdPartyInitialized, hasPendingLoginRetention;

    internal static readonly GameRecord<UserAnalytics> Saved = new(ModuleKey);

    public static UserAnalytics userdata => Saved.Value;

    /// <summary>How strong the player is; set by who knows it.</summary>
    public static Func<long>? AskPower { get; set; }

    private static IOperationsAnalyticsService Operations => OperationsAnalyticsRuntime.Service;

    public static void RegisterModuleData() => Saved.Register();

    /// <summary>Lets the hub hear something, if there is one.</summary>
    public static void Tell(Action<AnalyticsControl> news)
    {
        // Without a hub the news is dropped, not kept for later.
        if (TryGetInstance(out AnalyticsControl? hub)) news(hub);
    }

    /// <summary>The platform's services are chosen.</summary>
    public void InitSDK()
    {
        firebase ??= Object.Add<AnalyticsControlFirebase>();
        adjust ??= Object.Add<AnalyticsControlAdjust>();
        meta ??= Object.Add<AnalyticsControlMeta>();
        // Unsubscribes first, so that calling InitSDK again does not count each action twice.
        ActionControl.ActionTriggered -= OnActionTriggered;
        ActionControl.ActionTriggered += OnActionTriggered;
    }

    /// <summary>The player is in the lobby.</summary>
    public void Init()
    {
        // Returns before isThirdPartyInitialized is set, so in this mode a login's retention
        // report stays pending.
        if (GameConfig.main?.productMode == ProductMode.DevOffline)
        {
            GLog.Log("=== AnalyticsControl: init analytics (dev offline) ===");
            return;
        }
        meta?.InitFB();
        isThirdPartyInitialized = true;
        firebase?.OnTrackLaunch();
        adjust?.OnTrackLaunch();
        firebase?.OnTrackLanding();
        adjust?.OnTrackLanding();
        // Last, so that a waiting retention report follows launch and landing.
        FlushPendingLoginRetention();
    }

    public void FlushPendingLoginRetention()
    {
        if (!hasPendingLoginRetention) return;
        // Cleared before reporting, so that a further call does nothing.
        hasPendingLoginRetention = false;
        TrackRetention();
    }

    /// <summary>An action of the game may be worth a report. What goes wrong with that stays here.</summary>
    public void OnActionTriggered(ActionArgs args)
    {
        try
        {
            // Must precede the switch: a login reported by the same action is then counted after
            // the reset and not wiped by it.
            if (args.actionName == DailyLoginAction) userdata.ResetDaily();
            switch (args.actionData?.analyticsEvent)
            {
                case ActionAnalyticsEvent.Login: OnTrackLogin(); break;
                case ActionAnalyticsEvent.CampaignLevelStart: OnTrackCampaignLevelStart(args.context); break;
                case ActionAnalyticsEvent.CampaignLevelEnd: OnTrackCampaignLevelEnd(args.context); break;
            }
        }
        catch (Exception exception) { GLog.LogError($"=== AnalyticsControl: action analytics failed, action={args.actionName} ===\n{exception}"); }
    }

    public void OnTrackLogin()
    {
        // The player's id and login method come from the session, so it has to exist before the
        // login action is triggered.
        if (GameLoginSession.Current is not { } login)
        {
            GLog.LogError("=== AnalyticsControl: 收到登录事件，但登录结果尚未建立 ===");
            return;
        }
        userdata.loginCount++;
        userdata.loginCountDaily++;
        VeloAnalytics.Login(login.PlayerId, login.IsNewUser, login.LoginMethod);
        Operations.SetPlayerId(login.PlayerId);
        GLog.Log("=== AnalyticsControl: on login， 登陆点位，每日登陆计数 + 1 ===");
        // Later logins of the same day are counted above but bring no second retention report.
        if (!userdata.isNewDay) return;
        userdata.isNewDay = false;
        // After Init the report goes out now; before it, Init sends it through
        // FlushPendingLoginRetention.
        if (isThirdPartyInitialized) TrackRetention();
        else hasPendingLoginRetention = true;
    }

    /// <summary>A player who was never here before.</summary>
    public void OnRegister(bool isNewRegisterUser)
    {
        if (!isNewRegisterUser) return;
        firebase?.OnTrackRegister();
        adjust?.OnTrackRegister();
    }

    public void OnInitDone()
    {
        firebase?.OnTrackInitDone();
        adjust?.OnTrackInitDone();
    }

    public void OnTrackPlayTime(bool isRegisterWithin24Hours, int totalPlayTime)
    {
        // Only adjust gets the total play time; meta hears just whether the player registered
        // within 24 hours.
        meta?.OnTrackPlayTime(isRegisterWithin24Hours);
        adjust?.OnTrackPlayTime(isRegisterWithin24Hours, totalPlayTime);
    }

    protected override void OnDestroy()
    {
        // The event belongs to ActionControl and outlives this object, so without this it would go
        // on calling a destroyed hub.
        ActionControl.ActionTriggered -= OnActionTriggered;
        base.OnDestroy();
    }

    internal static void LogPlayTime(bool isFirstDay)
    {
        GLog.Log("=== AnalyticsControl: on log play time, 10 mins passed ===");
        if (!isFirstDay) GLog.Log("=== AnalyticsControl: the user is not the first day use, skipping first day play time ===");
    }

    private void TrackRetention()
    {
        firebase?.OnTrackRetention();
        adjust?.OnTrackRetention();
    }
}
