/*
 * Lets a tester try the strategy and the level events by hand. Ending an edit of the node field
 * calls Query, which captures what is logged while Resolve and Run work, then logs that text and
 * raises it. The marks only set flags: three choose which items Resolve fetches, three choose what
 * Run does with each of them. The lower half sends level events through KVDEvent, and m_LevelState
 * decides which of its buttons can be pressed. The capture lives in static members of KVUText, so
 * one query has to end before another begins.
 */
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk;

/// <summary>Asks a node of the strategy what it would serve, and shows why. Also plays levels without playing them.</summary>
public sealed class KVUIOPSSV : Component
{
    /// <summary>
    /// ShowLevels counts Started and Revived as a running level and the rest as ended, so a new
    /// state has to be given its side there.
    /// </summary>
    public enum LevelState { Started = 0, Revived = 1, Failed = 2, Completed = 3, Quit = 4 }

    /// <summary>
    /// Passed to Raise with an answer from Query as well as with a sentence from Describe, so a
    /// listener gets both in the same way.
    /// </summary>
    private const int ShowText = 0x9000;
    private const float Left = 24, Third = 302;

    private ToolField? m_NodeInput, m_LevelInput, countInput;
    private ToolMark? m_ListMark, m_SubItemsMark, m_MainListMark, m_ShowMark, m_LogMark, m_ClickMark;
    private Button? m_LevelStartButton;
    private Button[] runningButtons = [];
    /// <summary>
    /// Completed at first, so that Start can be pressed. It follows the buttons of this panel, not
    /// levels played in the game.
    /// </summary>
    private LevelState m_LevelState = LevelState.Completed;
    private bool m_UseMainList, m_UseNodeList, m_UseSubItems, m_RunShow = true, m_RunClick = true, m_LogParams = true;

    /// <summary>
    /// Worked out anew on each read: with u_lv_max at 41 it is 42.
    /// </summary>
    private static int NextLevel => KVDUserData.GetInstance().u_lv_max + 1;

    /// <summary>Resolves what was written, and opens the log on everything that was said meanwhile.</summary>
    public void Query(string node)
    {
        GLog.Log("=== KVUIOPSSV: node " + node + " ===");
        // An empty node ends the query here whatever the marks say, before any capturing begins.
        if (node.Length == 0) return;
        KVUText.m_IsSubsecLog = true;
        KVUText.m_SubsecLog = KVDText.Default;
        string captured;
        // The flag has to go off even when Resolve throws, or the capture would stay on after the
        // query. The exception still leaves Query, and then no text is raised.
        try { Resolve(node); }
        finally
        {
            captured = KVUText.m_SubsecLog;
            KVUText.m_IsSubsecLog = false;
        }
        GLog.Log(captured);
        KorvoSDK.Raise(ShowText, captured);
    }

    protected override void OnCreate()
    {
        Object.ToolBar("Operations", static () => KVUIGm.Instance!.OnClickClose(), "plan " + KorvoSDK.OPStrategyVersion());
        Object.ToolGroup("Ask a node: Enter asks, the answer opens below", Left, 104);
        m_NodeInput = Object.ToolField("node", "", Left, 148, 1032, 76, 32, "v_afkQuick");
        Object.ToolWord("as", "as", Left, 272, 90, color: ToolColors.Quiet);
        m_ListMark = Mark("A list", 126, 240, () => Use(ref m_UseNodeList));
        m_SubItemsMark = Mark("Its sub-items", 440, 240, () => Use(ref m_UseSubItems));
        m_MainListMark = Mark("Main list", 754, 240, () => Use(ref m_UseMainList));
        Object.ToolWord("then", "then", Left, 348, 90, color: ToolColors.Quiet);
        m_ShowMark = Mark("Show it", 126, 316, () => m_RunShow = !m_RunShow);
        m_LogMark = Mark("Log its values", 440, 316, () => m_LogParams = !m_LogParams);
        m_ClickMark = Mark("Click it", 754, 316, () => m_RunClick = !m_RunClick);
        Object.ToolWord("warning", "A click runs the real action: ad, purchase, link.", 126, 432, 610, 24, ToolColors.Warning).SmallestSize = 20;
        Object.ToolButton("btn_describe", "Say it in words", 754, 396, Third, () => KorvoSDK.Raise(ShowText, Describe(m_NodeInput.Text)));

        Object.ToolGroup("Play levels without playing", Left, 488);
        Object.ToolCode("next", "next level", 32, 564, 160, 24, ToolColors.Quiet);
        m_LevelInput = Object.ToolField("level", "", 200, 532, 160);
        Object.ToolCode("count_name", "win in a row", 400, 564, 190, 24, ToolColors.Quiet);
        countInput = Object.ToolField("count", "", 600, 532, 160);
        Object.ToolButton("btn_level_log", "Level list log", 780, 528, 276, static () =>
            KVUIGm.Instance!.OpenErrorSV(KVUText.GetText([nameof(KVLog.LogChannel.DynamicLevel)]), [nameof(KVLog.LogChannel.DynamicLevel)]));
        Object.ToolButtonRows(Left, 616, 1032, 5,
            new("btn_start", "Start", () => Play(LevelState.Started, static () => Start(NextLevel))),
            new("btn_revive", "Revive", () => Play(LevelState.Revived, static () => KVDEvent.Instance.onLvRevive(null))),
            new("btn_fail", "Fail", () => Play(LevelState.Failed, static () => KVDEvent.Instance.onLvFailed(null))),
            new("btn_win", "Win", () => Play(LevelState.Completed, static () => KVDEvent.Instance.onLvComplete(null))),
            new("btn_quit", "Quit", () => Play(LevelState.Quit, static () => KVDEvent.Instance.onLvQuit(null))));
        // The buttons are looked up by the names given in the rows above, so both places have to
        // change together.
        m_LevelStartButton = Button("btn_start");
        runningButtons = [Button("btn_revive"), Button("btn_fail"), Button("btn_win"), Button("btn_quit")];

        KVUIInputHandler.Instance.OnEndEdit(m_NodeInput.Object, Query);
        KVUIInputHandler.Instance.OnEndEdit(m_LevelInput.Object, WinUpTo);
        KVUIInputHandler.Instance.OnEndEdit(countInput.Object, WinInARow);
        // Both calls use the marks, fields and buttons without a null check, so they come after
        // all of these are made.
        ShowMarks();
        ShowLevels();

        Button Button(string name) => Object.At(name)!.Get<Button>()!;
    }

    /// <summary>
    /// The value the toggle reports is dropped. The flag is flipped by turn, and ShowMarks writes
    /// the marks back from the flags, since Use may have switched off another one.
    /// </summary>
    private ToolMark Mark(string text, float x, float y, Action turn) => Object.ToolMark(text, text, x, y, Third, _ =>
    {
        turn();
        ShowMarks();
    });

    /// <summary>At most one way to ask is on.</summary>
    private void Use(ref bool mode)
    {
        // The argument is one of the three fields cleared next, so its new value is worked out
        // first. With "A list" on, a click on "Main list" leaves only that one on; a second click
        // on it leaves none, and Resolve asks for a single item.
        bool on = !mode;
        m_UseMainList = m_UseNodeList = m_UseSubItems = false;
        mode = on;
    }

    private void ShowMarks()
    {
        (m_ListMark!.IsOn, m_SubItemsMark!.IsOn, m_MainListMark!.IsOn) = (m_UseNodeList, m_UseSubItems, m_UseMainList);
        (m_ShowMark!.IsOn, m_LogMark!.IsOn, m_ClickMark!.IsOn) = (m_RunShow, m_LogParams, m_RunClick);
    }

    /// <summary>
    /// With no mode on, the text names a single item. The main list does not use the text at all.
    /// An item that is not found is no error: nothing is run for it.
    /// </summary>
    private void Resolve(string node)
    {
        if (m_UseMainList)
        {
            List<KVOPSItem> items = KorvoSDK.OPSPopMainList();
            for (int i = 0; i < items.Count; i++)
            {
                KVLog.Log_Strategy_2("main list, ", KVUtil.Text(i), ": ", items[i].m_KVOPSItemModel?.ID);
                // Null infos do not compare equal to true, so such an item is passed over like one
                // without the key.
                if (items[i].GetInfos()?.ContainsKey(KVDText.PanelMainKey) == true) Run(items[i]);
                else KVLog.Log_Strategy_2("it does not pop up by itself");
            }
        }
        else if (m_UseSubItems)
        {
            KVLog.Log_Strategy_2("the sub-items of ", node);
            if (KVOPSMgr.Instance.GetOPSItem(node) is not { } item) return;
            List<KVOPSItem> items = item.GetKVOPSItemList();
            KVLog.Log_Strategy_2("sub-items: ", KVUtil.Text(items.Count));
            items.ForEach(Run);
        }
        else if (m_UseNodeList)
        {
            List<KVOPSItem> items = KVOPSMgr.Instance.GetOPSItemList(node);
            if (items.Count == 0) KVLog.Log_Strategy_2("the list ", node, " has no items");
            items.ForEach(Run);
        }
        else if (KVOPSMgr.Instance.GetOPSItem(node) is { } item) Run(item);
    }

    /// <summary>
    /// Null infos or items count as empty, so an item without values is still shown and clicked.
    /// </summary>
    private void Run(KVOPSItem item)
    {
        if (m_RunShow) item.ActionShow();
        if (m_LogParams)
        {
            foreach ((string key, string value) in item.GetInfos() ?? []) KVLog.Log_Strategy_2("INFO ", key, " = ", value);
            foreach ((string key, string value) in item.GetItems() ?? []) KVLog.Log_Strategy_2("ITEM ", key, " = ", value);
        }
        // If the answer comes after Query has ended the capture, this line is missing from the
        // captured text.
        if (m_RunClick) item.ActionClick((onBoolCallback)(static done => KVLog.Log_Strategy_2("click: ", done ? KVDText.Yes : KVDText.No)));
    }

    /// <summary>
    /// Puts the flags into words and asks the strategy nothing. With the flags as they start,
    /// 'v_afkQuick' gives: Asks 'v_afkQuick' for its item. What comes is shown, clicked, written
    /// down.
    /// </summary>
    private string Describe(string node)
    {
        const string remark = " Items that were shown before may be left out.";
        string question = m_UseNodeList ? $"Asks for every item of the list '{node}'."
            : m_UseSubItems ? $"Asks '{node}' for its item, and takes what that item lists." + remark
            : m_UseMainList ? "Asks what would pop up on the main screen." + remark
            : $"Asks '{node}' for its item.";
        var then = new List<string>();
        if (m_RunShow) then.Add("shown");
        if (m_RunClick) then.Add("clicked");
        if (m_LogParams) then.Add("written down");
        return question + " What comes is " + (then.Count == 0 ? "only looked at" : string.Join(", ", then)) + ".";
    }

    /// <summary>
    /// The event goes first, so one that throws leaves the state and the buttons as they were, and
    /// the level number is read again only after the event has had its effect.
    /// </summary>
    private void Play(LevelState state, Action play)
    {
        play();
        m_LevelState = state;
        ShowLevels();
    }

    private static void Start(int level)
    {
        // Its answer is not needed: it tells the log which variant the level would have.
        KVOPSLvList.GetLvSuffix(level);
        KVDEvent.Instance.onLvStart(level, KVDText.Main, KVDText.PanelMode, null);
    }

    /// <summary>
    /// The completing event is given no level number, so the start event has to name the level just
    /// before it. The state behind the buttons is not touched.
    /// </summary>
    private static void Win(int level)
    {
        Start(level);
        KVDEvent.Instance.onLvComplete(null);
    }

    /// <summary>The level before the written one was just won.</summary>
    private void WinUpTo(string text)
    {
        int next = KVUtil.ParseInt(text);
        // The level won is one below the written number, so 2 is the least that works: it wins
        // level 1.
        if (next < 2)
        {
            GLog.Log($"=== KVUIOPSSV: there is no level {next - 1} ===");
            return;
        }
        if (next == NextLevel) return; // nothing was written: the field only lost the keys
        // With u_lv_max at 41, writing 50 wins level 49 alone and none of those between.
        Win(next - 1);
        m_LevelInput!.Text = KVUtil.Text(NextLevel);
    }

    private void WinInARow(string text)
    {
        int count = KVUtil.ParseInt(text);
        if (count < 1)
        {
            GLog.Log($"=== KVUIOPSSV: {count} levels are none ===");
            return;
        }
        // Both bounds are fixed before the first win, because NextLevel can move while the loop
        // runs. With u_lv_max at 41 and a count of 3, levels 42, 43 and 44 are won.
        for (int level = NextLevel, end = level + count; level < end; level++) Win(level);
        m_LevelInput!.Text = KVUtil.Text(NextLevel);
        countInput!.Text = "";
    }

    private void ShowLevels()
    {
        m_LevelInput!.Text = KVUtil.Text(NextLevel);
        // While a level runs, Start is off and the other four are on; after a fail, a win or a
        // quit it is the other way round.
        bool runs = m_LevelState is LevelState.Started or LevelState.Revived;
        m_LevelStartButton!.Interactable = !runs;
        foreach (Button button in runningButtons) button.Interactable = runs;
    }
}
