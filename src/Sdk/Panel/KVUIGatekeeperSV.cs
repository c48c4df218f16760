/*
 * Builds the page on which a tester reads build data, picks the network or the device clock and
 * plays test advertisements. OnCreate lays out the rows and keeps those that change; OnEnable
 * starts a routine that redraws clock and advertisement states once a second until OnDisable stops
 * it. The clocks are read only while a shown time is below 1 and are counted up in between, so
 * whatever makes them stale must go through ForgetTimes. Tests add their listener to KVUCallback
 * first and send their request afterwards.
 */
using System.Globalization;
using HammerHatch.Platform;
using HammerHatch.Sdk.Game;
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk;

/// <summary>Tells whether advertisements are ready and what the trusted clock says, and tries both out.</summary>
public sealed class KVUIGatekeeperSV : Component, IProgramEvents
{
    /// <summary>
    /// On a screen 1080 wide, 24 + 1032 leaves the same 24 at the right. AdSeconds is how long
    /// ShowAd waits for an answer.
    /// </summary>
    private const float Left = 24, Width = 1032, AdSeconds = 8;
    private const int Decimals = 8;

    private ToolMark? m_RealTimeMark, m_TestTimeMark;
    private Label? m_TimeStatusText, m_LocalTimeText, m_UtcTimeText;
    private AdRow banner, interstitial, video;
    private Routine? m_RefreshRoutine;
    /// <summary>
    /// Counted in seconds. Below 1 means not known, and one unknown time makes RefreshClock read
    /// both again.
    /// </summary>
    private long m_ShownLocalTime, m_ShownUtcTime;
    /// <summary>
    /// Written by ToggleBanner alone, to know which way its next press goes.
    /// </summary>
    private bool isBannerShown;

    /// <summary>Whether the game waits for an advertisement of its own: a test would take its answer away.</summary>
    private static bool IsGameWaiting => AdControl.TryGetInstance(out AdControl? ads) && ads.HasRequest;

    public void ProgramPaused(bool paused) { }

    /// <summary>Whoever comes back may have slept: the clocks are read anew.</summary>
    public void ProgramFocused(bool focused)
    {
        if (focused) ForgetTimes();
    }

    public void ProgramQuitting() { }

    protected override void OnCreate()
    {
        // The panel decides what closes: its topmost open page, which need not be this one.
        Object.ToolBar("Ads and clock", static () => KVUIGm.Instance!.OnClickClose());
        Object.ToolGroup("Build", Left, 112);
        Row("game in debugging", 156, KorvoSDK.UTGetGameDebug() ? "on" : "off");
        Row("SDK", 220, $"{KorvoSdkInitializer.ExpectedSdkVersion}, plan {KorvoSDK.OPStrategyVersion()}");
        Row("app", 284, $"{KorvoSDK.UTGetVersionName()} ({KorvoSDK.UTGetVersionCode()})");

        Object.ToolGroup("Clock", Left, 376);
        // Both handlers ignore the mark's new value, because RefreshClock sets the two marks from
        // KVUTime.IsTest. Pressing the mark that is on therefore leaves it on.
        m_RealTimeMark = Object.ToolMark("real_time", "Network", Left, 420, 336, _ => UseRealTime());
        m_TestTimeMark = Object.ToolMark("test_time", "Device", 372, 420, 336, _ => UseTestTime());
        m_TimeStatusText = Row("state", 492, "");
        m_LocalTimeText = Row("local time", 556, "");
        m_UtcTimeText = Row("universal time", 620, "");

        Object.ToolGroup("Advertisements", Left, 712);
        // The rows are 84 high and begin 96 apart (756, 852, 948), which leaves 12 between them.
        banner = Ad("banner", "Banner", 756, "Show or hide", ToggleBanner);
        interstitial = Ad("interstitial", "Interstitial", 852, "Show one", () => ShowAd(0x502, KorvoSDK.UINgsLoading, KVUInvoke._AdNgsShow));
        video = Ad("video", "Rewarded video", 948, "Show one", () => ShowAd(0x504, KorvoSDK.UIVideoLoading, KVUInvoke._AdVideoShow));
        Object.ToolButtonRows(Left, 1064, Width, 2,
            new("btn_mediation", "Mediation", OpenDebugger),
            new("btn_purchases", "Check purchases", CheckPurchases));
        // The routine makes its first pass only after a second; until then the states would stand
        // empty.
        RefreshAds();
    }

    protected override void OnEnable()
    {
        // One routine for each opening. Were the last one not stopped in OnDisable, two would
        // count and the clocks would run at double pace.
        m_RefreshRoutine = KorvoSDK.Run(Refreshing());
        RefreshClock();
    }

    protected override void OnDisable() => m_RefreshRoutine?.Stop();

    private IEnumerator<RoutineWait> Refreshing()
    {
        while (true)
        {
            yield return RoutineWait.ForSeconds(1);
            RefreshClock();
            // Zero must stay zero: counted up, an unknown time would become 1 and pass for a known
            // one.
            if (m_ShownLocalTime > 0) m_ShownLocalTime++;
            if (m_ShownUtcTime > 0) m_ShownUtcTime++;
            RefreshAds();
        }
    }

    private void RefreshAds()
    {
        // Asked once for each pass, so that the three rows agree.
        bool isFree = !IsGameWaiting;
        // The 0 means that no worth is asked for a banner; its worth label stays empty.
        Show(banner, KorvoSDK.AdIsBanner(), isFree, 0);
        Show(interstitial, KVUInvoke._HasNAd(KVDText.PanelNode), isFree, 0x514);
        Show(video, KorvoSDK.AdIsVideo(KVDText.PanelNode), isFree, 0x513);
    }

    private static void Show(AdRow row, bool isReady, bool isFree, int worth)
    {
        // The button needs both conditions, while the state names only one: "not ready" comes
        // before "the game plays one".
        row.Show.Interactable = isReady && isFree;
        if (!isReady) row.State.Say("not ready", ToolColors.Bad);
        else if (isFree) row.State.Say("ready", ToolColors.Good);
        else row.State.Say("the game plays one", ToolColors.Warning);
        if (worth == 0) return;
        // The node's name stands in until there is an answer, and returns once the advertisement
        // is no longer ready.
        row.Worth.Text = KVDText.PanelNode;
        if (!isReady) return;
        string answer = KorvoSDK.Invoke(worth, KVDText.PanelNode, KVDText.PanelNode);
        // G7 keeps at most seven significant digits and turns to an exponent below 0.0001, so
        // 0.00001234 reads 1.234E-05. The invariant culture keeps the decimal point on every
        // device.
        row.Worth.Text = KVUtil.GetFloatToTruncateString(answer, Decimals).ToString("G7", CultureInfo.InvariantCulture);
    }

    private void RefreshClock()
    {
        bool isTest = KVUTime.IsTest();
        (m_RealTimeMark!.IsOn, m_TestTimeMark!.IsOn) = (!isTest, isTest);
        m_TimeStatusText!.Text = isTest ? "the device's own" : KVUTime.Instance.m_TimeResult.Length == 0 ? "network: no answer" : "network: answered";
        // Both are read even if only one is missing, so that the pair belongs to one moment. While
        // a clock gives nothing, each pass of the routine tries again.
        if (m_ShownLocalTime < 1 || m_ShownUtcTime < 1) (m_ShownLocalTime, m_ShownUtcTime) = (KorvoSDK.UTGetLocalTime(), KorvoSDK.UTGetUtcTime());
        bool isKnown = m_ShownLocalTime >= 1 && m_ShownUtcTime >= 1;
        m_LocalTimeText!.Text = isKnown ? KVUTime.TimestampToDateString(m_ShownLocalTime) : "not known yet";
        m_UtcTimeText!.Text = isKnown ? KVUTime.TimestampToDateString(m_ShownUtcTime) : "not known yet";
    }

    private void ForgetTimes() => m_ShownLocalTime = m_ShownUtcTime = 0;

    private void UseRealTime()
    {
        // With the shown times at zero, the RefreshClock below has to read the clocks; otherwise
        // it would go on showing those of the other source.
        ForgetTimes();
        if (KVUTime.Instance.m_TimeResult.Length == 0) KVUTime.Instance.m_LocalTime = 0;
        KVUTime.Instance.m_IsDebug = false;
        RefreshClock();
    }

    private void UseTestTime()
    {
        ForgetTimes();
        // Must be set before RefreshClock, which reads the clocks at once.
        KVUTime.Instance.m_IsDebug = true;
        RefreshClock();
    }

    private static void OpenDebugger()
    {
        KorvoSDK.UILoading(true, false);
        KorvoSDK.AdOpenDebugger();
        // The cover goes by time, not by an answer: half a second later, whether or not the
        // debugger has opened.
        HideLoadingLater();
    }

    private void ToggleBanner()
    {
        if (isBannerShown) KorvoSDK.AdBannerHide();
        else KVUInvoke._AdBannerShow(true);
        isBannerShown = !isBannerShown;
        KorvoSDK.UILoading(true, false);
        HideLoadingLater();
    }

    private static void HideLoadingLater() => KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(0.5f, static () => KorvoSDK.UILoading(false, false)));

    /// <summary>Shows a test advertisement. The game gets its sound back with the answer, and where none comes after a while.</summary>
    private static void ShowAd(int code, Action<bool> cover, Action<string> show)
    {
        // Asked again although the button is locked meanwhile: its state can be a second old.
        if (IsGameWaiting) return;
        // Timer and listener both stand before the request goes out, so that an answer that comes
        // at once is heard.
        Routine? silence = KorvoSDK.Run(KVUtil.IE_RealtimeFunc(AdSeconds, End));
        KVUCallback.Instance.AddOneListener(code, _ =>
        {
            // A timer left running would call End later and could uncover the next test too early.
            silence?.Stop();
            KVUCallback.Instance.RemoveListener(code);
            End();
        });
        cover(true);
        show(KVDText.PanelNode);

        void End()
        {
            cover(false);
            KorvoSDK.AdOpenAudioActive();
        }
    }

    private static void CheckPurchases()
    {
        KorvoSDK.UILoading(true, false);
        // The answer is held back for a second, so that the cover does not merely flicker before
        // the hint appears.
        KVUCallback.Instance.AddOneListener(0x609, static answer => KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(1, () =>
        {
            KorvoSDK.UILoading(false, false);
            KorvoSDK.UIHint(answer == KVDText.Yes ? "Purchases are sound" : "Purchases are not sound");
        })));
        KorvoSDK.Invoke(0x609, KVDText.PanelCheck, KVDText.PanelCheck);
    }

    private Label Row(string name, float y, string value) => Object.ToolRow(name, name, value, Left, y, Width);

    private AdRow Ad(string name, string text, float y, string button, Action show)
    {
        // Positions inside count from the row's own edge: the button at 784 is 248 wide and so
        // ends at 1032, the row's width.
        SceneObject row = Object.Box(name, Left, y, Width, 84);
        row.Area("line", 0, 82, Width, 2, ToolColors.Line).CatchesTouches = false;
        row.ToolWord("name", text, 8, 42, 300);
        return new AdRow(
            row.ToolPill("state", "", 560, 42, ToolColors.Quiet),
            row.ToolCode("worth", "", 760, 42, 180, align: Engine.Text.TextAlign.Right),
            row.ToolButton("btn_" + name, button, 784, 6, 248, show));
    }

    private readonly record struct AdRow(ToolPill State, Label Worth, Button Show);
}
