/*
 * Shows how notifications stand on the device and lets a tester change them. OnCreate builds the
 * widgets and OnEnable fills them, so OnCreate has to come first. The rows are drawn from the push
 * records in KVDUserData: ListPushes puts them into reused PushRow objects, and an edit in a row
 * schedules that push again through KVOPushMgr._sendID. Choosing a language sends every recorded
 * push once more with the times it already has. The token is polled for in the background until
 * there is one.
 */
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk;

/// <summary>Notifications: whether they may come, in which language, and when the scheduled ones do.</summary>
public sealed class KVUIPush : Component
{
    private const float Left = 24, Width = 1032, RowHeight = 64, ListTop = 760;
    /// <summary>
    /// All in seconds. ChangeTime and ChangeInterval raise smaller input to these; for Android no
    /// least delay is applied.
    /// </summary>
    private const long IosLeastDelay = 61, AndroidLeastInterval = 900, IosLeastInterval = 100;

    /// <summary>
    /// The dropdown hands back an index into this list, so the order here is the order on the
    /// screen.
    /// </summary>
    private static readonly List<string> m_LanguageCodes = ["en", "cn", "ru", "tc", "jp", "pt", "fr", "it", "es", "de"];

    /// <summary>
    /// Rows are hidden and filled again but never removed, so the list only grows to the largest
    /// number shown so far.
    /// </summary>
    private readonly List<PushRow> m_PushRows = [];
    private Label? m_PermissionText, m_OpenIdText;
    private Button? m_TokenButton, m_LanguageButton;
    private ToolDropdown? m_LanguageDropdown;
    private SceneObject? m_PushRowContent;
    /// <summary>
    /// Written by OnEnable and by WaitForToken, whichever gets to it; ShowToken and CopyToken only
    /// read it.
    /// </summary>
    private string m_Token = KVDText.Default;

    private static KVDUserData Data => KVDUserData.GetInstance();

    /// <summary>A moment of the device's clock.</summary>
    public static string GetFormattedTime(long timestamp) => KVUTime.TimestampToDateString(timestamp);

    /// <summary>A duration: "1 d 1 h 1 min". Seconds are left out where there are days.</summary>
    public static string GetSimpleTime(long seconds)
    {
        // 3725 gives "1 h 2 min 5 s" and 86400 gives "1 d 0 h 0 min": once there are days, hours
        // are written even when they are 0. Anything below 60, negative numbers too, comes back as
        // bare seconds.
        if (seconds < 60) return seconds + " s";
        long days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
        var parts = new List<string>();
        if (days > 0) parts.Add(days + " d");
        if (days > 0 || hours > 0) parts.Add(hours + " h");
        parts.Add(minutes + " min");
        if (days == 0) parts.Add(seconds % 60 + " s");
        return string.Join(' ', parts);
    }

    protected override void OnCreate()
    {
        Object.ToolBar("Pushes", static () => KVUIGm.Instance!.OnClickClose());
        Object.ToolGroup("May they come?", Left, 112);
        m_PermissionText = Object.ToolRow("permission", "permission", "", Left, 156, Width);
        m_OpenIdText = Object.ToolRow("opened_by", "opened by", "", Left, 220, Width);
        Object.ToolButtonRows(Left, 300, Width, 4,
            new("btn_ask", "Ask the player", RequestPermission),
            new("btn_settings", "System settings", static () => Go("settings", KorvoSDK.PushGotoNotification)),
            new("btn_battery", "Battery", static () => Go("battery", KorvoSDK.PushGotoBatieryOp)),
            new("btn_push_log", "Log", OpenLog));
        Object.At("btn_battery")!.Active = !KorvoSDK.UTIsIOS();

        Object.ToolGroup("Language and token", Left, 404);
        m_LanguageButton = Object.ToolButton("btn_language", "", Left, 448, 510, ResetLanguage);
        m_LanguageDropdown = Object.ToolDropdown("language", 546, 452, 510, m_LanguageCodes, ChooseLanguage);
        m_TokenButton = Object.ToolButton("btn_token", "", Left, 536, Width, CopyToken);
        Object.ToolGroup("Scheduled: write seconds", Left, 640);
        Object.ToolCode("head_time", "comes next", 470, 714, 260, 20, ToolColors.Off);
        Object.ToolCode("head_interval", "then every", 804, 714, 240, 20, ToolColors.Off);
        // Begins 20 above ListTop because NewRow puts the first row 20 down inside it.
        m_PushRowContent = Object.ToolScroll("pushes", 0, ListTop - 20, 1072, 1900 - ListTop);
        // Started last, since a token that is already there leads to ShowToken without a wait, and
        // that needs the token button.
        KorvoSDK.Run(WaitForToken());
    }

    protected override void OnEnable()
    {
        // The dots stand until the callback brings the answer.
        m_PermissionText!.Text = "...";
        KorvoSDK.PushCheckNotific(isAllowed => m_PermissionText.Text = isAllowed ? "granted" : "denied");
        string opened = KVOPushMgr.Instance.m_OpenID;
        m_OpenIdText!.Text = opened.Length > 0 ? opened : "none";
        RefreshLanguage();
        m_Token = KVOFirebaseMgr.Instance.GetFCM();
        ShowToken();
        // Records are read and cleared out only when notifications are allowed; otherwise they
        // stay untouched.
        KorvoSDK.PushCheckNotific(isAllowed =>
        {
            if (isAllowed) ListPushes();
        });
    }

    /// <summary>Shows what is scheduled. What has fired and does not come again leaves the record.</summary>
    private void ListPushes()
    {
        foreach (PushRow row in m_PushRows) row.Root.Active = false;
        int shown = 0;
        // Whoever schedules one again changes the list.
        foreach (KVSKeySValueModel push in Data.m_List_Push.ToArray())
        {
            int id = KVUtil.ParseInt(push.key);
            string[] times = push.value.Split('&');
            // A record "5000&900" means next at 5000, then every 900 s. Without the second part
            // the interval is 0 and the push comes once.
            long first = KVUtil.ParseLong(times[0]), interval = times.Length > 1 ? KVUtil.ParseLong(times[1]) : 0;
            // At 5001 the record "5000" is removed, while "5000&900" stays because it comes again.
            if (interval < 1 && first < KVUTime.GetLocalTimestamp())
            {
                Data.RemovePush(id);
                continue;
            }
            // The count of shown rows never passes the size of the pool, so a new row is appended
            // just where the next line looks for it.
            if (shown == m_PushRows.Count) m_PushRows.Add(NewRow(shown));
            // The "by hand" pill needs a push model whose AUTO is not Yes; an id without a model
            // gets no pill.
            m_PushRows[shown++].Show(id, first, interval, KVOPStrategy.Instance.GetPushModelByID(push.key) is { } row && row.AUTO != KVDText.Yes);
        }
        m_PushRowContent!.Rect.SizeDelta = m_PushRowContent.Rect.SizeDelta with { Y = shown * RowHeight + 20 };
    }

    /// <summary>
    /// The place fixes the position for good: place 2 stands at 20 + 2 * 64 = 148.
    /// </summary>
    private PushRow NewRow(int place)
    {
        SceneObject root = m_PushRowContent!.Box("push", Left, 20 + place * RowHeight, Width, RowHeight);
        root.Area("line", 0, RowHeight - 2, Width, 2, ToolColors.Line).CatchesTouches = false;
        var row = new PushRow(
            root,
            root.ToolCode("id", "", 8, RowHeight / 2, 200),
            root.ToolPill("by_hand", "by hand", 420, RowHeight / 2, ToolColors.Warning).Object,
            root.ToolField("time", "", 440, 6, 330, RowHeight - 14, 22), root.ToolField("interval", "", 780, 6, 252, RowHeight - 14, 22));
        // The field shows a formatted time while seconds are expected, so selecting it empties it.
        // The old text is put back if the edit ends without a usable number.
        foreach (ToolField field in new[] { row.Time, row.Interval }) field.Object.Add(new KVInputFieldEvents { onSelect = () => field.Text = "" });
        // The handlers hold the row, not the id, and read the id when an edit ends, because a
        // reused row can stand for another push by then.
        KVUIInputHandler.Instance.OnEndEdit(row.Time.Object, text => ChangeTime(row, text));
        KVUIInputHandler.Instance.OnEndEdit(row.Interval.Object, text => ChangeInterval(row, text));
        return row;
    }

    /// <summary>Lets a push come so many seconds from now.</summary>
    private static void ChangeTime(PushRow row, string text)
    {
        long seconds = KVUtil.ParseLong(text);
        // Nothing is scheduled below 1. The hint appears only if something was written, not when
        // the field was merely left.
        if (seconds < 1)
        {
            if (text.Length > 0) KorvoSDK.UIHint("Write seconds, from 1");
            row.Time.Text = row.TimeText;
            return;
        }
        bool isTooSoon = KorvoSDK.UTIsIOS() && seconds < IosLeastDelay;
        // On iOS 30 becomes 61; on other systems it stays 30.
        if (isTooSoon) seconds = IosLeastDelay;
        KorvoSDK.UIHint(isTooSoon ? "This phone allows 61 s at the least" : "Scheduled anew");
        // The interval is taken from the record, so changing the time does not lose the repeat.
        KVOPushMgr.Instance._sendID(KVUtil.Text(row.Id), seconds, IntervalOf(row.Id));
        row.ShowTime(KVUTime.GetLocalTimestamp(seconds));
    }

    private static void ChangeInterval(PushRow row, string text)
    {
        long interval = KVUtil.ParseLong(text), least = KorvoSDK.UTIsIOS() ? IosLeastInterval : AndroidLeastInterval;
        if (interval < 1)
        {
            if (text.Length > 0) KorvoSDK.UIHint("Write seconds, from 1");
            row.Interval.Text = row.IntervalText;
            return;
        }
        // The hint looks at the number as written, so it has to come before the raising: on
        // Android 300 becomes 900.
        KorvoSDK.UIHint(interval < least ? $"This phone allows {least} s at the least" : "Scheduled anew");
        interval = Math.Max(interval, least);
        // Passing on the time that is left keeps the next arrival where it was; if that moment is
        // past, 0 is passed.
        KVOPushMgr.Instance._sendID(KVUtil.Text(row.Id), RemainingOf(row.Id), interval);
        row.ShowInterval(interval);
    }

    /// <summary>
    /// No record, or one without a second part, gives 0, which ListPushes reads as a push that
    /// comes once.
    /// </summary>
    private static long IntervalOf(int id) => Data.GetPush(id) is [_, var every, ..] ? KVUtil.ParseLong(every) : 0;

    /// <summary>
    /// The record holds a moment but _sendID takes a delay: 5000 read at 4940 gives 60, and read at
    /// 5100 gives 0.
    /// </summary>
    private static long RemainingOf(int id) =>
        Data.GetPush(id) is [var first, ..] ? Math.Max(0, KVUtil.ParseLong(first) - KVUTime.GetLocalTimestamp()) : 0;

    /// <summary>
    /// The loading display is taken down only in the callback, so it stays up until the request is
    /// answered.
    /// </summary>
    private static void RequestPermission()
    {
        KorvoSDK.UILoading(true, false);
        KVOPushMgr.RequestPermission(static answer =>
        {
            KorvoSDK.UILoading(false, false);
            KorvoSDK.UIHint(answer switch
            {
                KVDText.Yes => "Notifications are allowed",
                KVDText.PushDenied => KorvoSDK.UTIsIOS() ? "Denied: only the system's settings can change that" : "Denied: it can be asked again",
                _ => "Nobody decided",
            });
        });
    }

    /// <summary>
    /// The log line comes first, so it is written even if the app is left at once for the system's
    /// page.
    /// </summary>
    private static void Go(string where, Action go)
    {
        KVLog.Log_Push("the panel opens the system's ", where);
        go();
    }

    /// <summary>
    /// A language that is not in m_LanguageCodes has index -1 and is shown as the first entry,
    /// "en".
    /// </summary>
    private void RefreshLanguage()
    {
        Say(m_LanguageButton!, "Device: " + KorvoSDK.UTGetLanguage());
        // To show a language is not to choose it: else whoever looks here schedules everything anew.
        m_LanguageDropdown!.SetWithoutNotify(Math.Max(0, m_LanguageCodes.IndexOf(KVOPushMgr.GetLanguage())));
    }

    /// <summary>
    /// After 0.7 s the stored choice is cleared first and the texts are refreshed second, so that
    /// they show the new state. Unlike ChooseLanguage, this sends no push again.
    /// </summary>
    private void ResetLanguage()
    {
        KVLog.Log_Push("the panel lets the device choose the language");
        Say(m_LanguageButton!, "...");
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(0.7f, () =>
        {
            Data.m_Push_Language = KVDText.Default;
            RefreshLanguage();
            KorvoSDK.UIHint("The device chooses the language");
        }));
    }

    /// <summary>Texts are chosen when a push is scheduled, so all of them are scheduled again.</summary>
    private void ChooseLanguage(int index)
    {
        string code = m_LanguageCodes[index];
        KVLog.Log_Push("the panel chooses ", code);
        // Picking the language that is already stored would schedule everything again to no
        // effect.
        if (code == Data.m_Push_Language) return;
        // Stored before the loop below, because the texts are chosen while the pushes are sent.
        Data.m_Push_Language = code;
        KorvoSDK.UILoading(true, false);
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(0.8f, () =>
        {
            foreach (KVSKeySValueModel push in Data.m_List_Push.ToArray())
            {
                int id = KVUtil.ParseInt(push.key);
                // Both times are read from the record before the call that may rewrite it, so the
                // push keeps its moment and its repeat.
                KVOPushMgr.Instance._sendID(push.key, RemainingOf(id), IntervalOf(id));
            }
            KorvoSDK.UILoading(false, false);
            KorvoSDK.UIHint("Pushes speak " + code);
        }));
    }

    /// <summary>
    /// Asks at once and then every second, and ends with the first token that is not empty. Without
    /// one it goes on asking.
    /// </summary>
    private IEnumerator<RoutineWait> WaitForToken()
    {
        while ((m_Token = KVOFirebaseMgr.Instance.GetFCM()).Length == 0) yield return RoutineWait.ForSeconds(1);
        ShowToken();
    }

    private void ShowToken() => Say(m_TokenButton!, "Token: " + (m_Token.Length > 0 ? m_Token : "none"));

    /// <summary>The token lets anybody who has it write to this device: no log may hold it.</summary>
    private void CopyToken()
    {
        KVLog.Log_Push("the panel copies the token");
        Say(m_TokenButton!, "...");
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(0.5f, () =>
        {
            // The token is read when the delay is over, so one that arrived meanwhile is shown and
            // copied. If there is none, the clipboard is left alone.
            ShowToken();
            if (m_Token.Length > 0) KorvoSDK.UTCopyToClip(m_Token);
            KorvoSDK.UIHint(m_Token.Length > 0 ? "Copied" : "There is no token");
        }));
    }

    private static void OpenLog()
    {
        // The same two tags choose the text and are handed over with it, so text and choice agree.
        List<string> tags = [nameof(KVLog.LogChannel.Push), KVDText.NativePush];
        KVUIGm.Instance!.OpenErrorSV(KVUText.GetText(tags), tags);
    }

    /// <summary>
    /// Works only for a button with a child named "text" that carries a Label.
    /// </summary>
    private static void Say(Button button, string text) => button.Object.At("text")!.Get<Label>()!.Tell(text);

    /// <summary>One scheduled push.</summary>
    private sealed class PushRow(SceneObject root, Label id, SceneObject byHand, ToolField time, ToolField interval)
    {
        public SceneObject Root { get; } = root;

        public ToolField Time { get; } = time;

        public ToolField Interval { get; } = interval;

        /// <summary>
        /// Changes when the row is reused, so it has to be read at the moment of use.
        /// </summary>
        public int Id { get; private set; }

        /// <summary>
        /// The last formatted text, kept so that an edit without a usable number can be undone.
        /// </summary>
        public string TimeText { get; private set; } = "";

        public string IntervalText { get; private set; } = "";

        public void Show(int number, long first, long every, bool isByHand)
        {
            Id = number;
            id.Text = KVUtil.Text(number);
            byHand.Active = isByHand;
            // Hidden for a push that comes once, so a repeat can be changed in this panel but not
            // added.
            Interval.Object.Active = every >= 1;
            Root.Active = true;
            ShowTime(first);
            ShowInterval(every);
        }

        /// <summary>
        /// Field and kept text are set together, so what an abandoned edit brings back is what was
        /// last shown.
        /// </summary>
        public void ShowTime(long at) => Time.Text = TimeText = GetFormattedTime(at);

        public void ShowInterval(long every) => Interval.Text = IntervalText = GetSimpleTime(every);
    }
}
