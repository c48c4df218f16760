using HammerHatch.Sdk.Game;
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk;

/// <summary>
/// The SDK's panel for those who test it: what it knows about the player, a check of the strategy, the log, and the way to four pages.
/// Pages lie on each other in the order in which the close button takes them away.
/// </summary>
public sealed partial class KVUIGm : Component, IKeyReader
{
    private const int CheckOutcome = 0x9000;
    private const float CheckSeconds = 1.2f, Left = 24, Width = 1008, RowHeight = 62;

    private readonly List<string> m_ChosenTags = [];
    private SceneObject? m_InfoContent;
    private Button? m_CheckButton;
    private ToolBar? bar;
    private KVUILogSV? m_LogView;
    private KVUILogTags? m_LogTagPage;
    private SceneObject[] pages = [];

    /// <summary>The panel, once it was opened.</summary>
    public static KVUIGm? Instance { get; private set; }

    /// <summary>The tags that the tester has chosen, in his order.</summary>
    public IReadOnlyList<string> ChosenTags => m_ChosenTags;

    bool IKeyReader.WantsKeys => true;

    /// <summary>Makes the panel, hidden.</summary>
    public static KVUIGm Build(SceneObject place)
    {
        SceneObject root = ToolFrames.ToolPage("gm");
        root.Active = false;
        var panel = new KVUIGm();
        root.Add(panel);
        place.AddChild(root);
        return panel;
    }

    public void ShowUI()
    {
        Object.Active = true;
        bar!.State.Tell($"{KorvoSdkInitializer.ExpectedSdkVersion}  plan {KorvoSDK.OPStrategyVersion()}");
        BuildInfoList();
    }

    /// <summary>Closes the topmost page; without one the panel itself.</summary>
    public void OnClickClose()
    {
        if (Array.Find(pages, static page => page.Active) is { } open)
        {
            open.Active = false;
            return;
        }
        m_InfoContent!.ClearChildren();
        Object.Active = false;
    }

    void IKeyReader.OnBack() => OnClickClose();

    /// <summary>Shows lines in the log.</summary>
    /// <param name="tags">What the log's own button clears; null for nothing.</param>
    public void OpenErrorSV(List<string> entries, List<string>? tags) => m_LogView!.Open(entries, tags, isHalf: pages[^1].Active);

    public void SetLogTag(string tag)
    {
        if (!m_ChosenTags.Contains(tag)) m_ChosenTags.Add(tag);
        m_LogTagPage!.ShowCount(m_ChosenTags.Count);
    }

    public void RemoveLogTag(string tag)
    {
        m_ChosenTags.Remove(tag);
        m_LogTagPage!.ShowCount(m_ChosenTags.Count);
    }

    public void OpenLogTagPage()
    {
        m_LogTagPage!.Object.Active = true;
        m_ChosenTags.Clear();
        m_LogTagPage.Fill();
    }

    /// <summary>Opens the log on the chosen tags, or on everything.</summary>
    public void ViewLog()
    {
        KorvoSDK.UILoading(true, false);
        bool all = m_ChosenTags.Count == 0;
        List<string> entries = all ? KVUText.GetAllText() : KVUText.GetText(m_ChosenTags), tags = all ? [KVDText.AllLogs] : m_ChosenTags;
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(all ? 1 : 0.25f, () =>
        {
            KorvoSDK.UILoading(false, false);
            OpenErrorSV(entries, tags);
        }));
    }

    /// <summary>Looks for mistakes in the strategy; with some, the log opens on them.</summary>
    public void RunConfigCheck()
    {
        const string channel = nameof(KVLog.LogChannel.AutoCheckout);
        KVUText.RemoveText(channel);
        KorvoSDK.UILoading(true, false);
        int problems = KVOAutoCheckout.Instance.StartCheckout();
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(CheckSeconds, () =>
        {
            KorvoSDK.UILoading(false, false);
            if (problems == 0) Flash();
            else OpenErrorSV([KVUText.GetText(channel)], [channel]);
        }));
    }

    protected override void OnCreate()
    {
        Instance = this;
        bar = Object.ToolBar("SDK panel", OnClickClose);
        m_CheckButton = Object.ToolButton("btn_check", "Check the plan", Left, 112, 336, RunConfigCheck, ToolLook.Main);
        Object.ToolButton("btn_log", "Log", 372, 112, 336, OpenLogTagPage);
        m_InfoContent = Object.ToolScroll("info", 0, 304, 1064, 1616);

        // From the lowest to the topmost, and all above what stands here.
        SceneObject over = Object.Layer("pages");
        SceneObject operations = Page<KVUIOPSSV>(over, "operations"), ads = Page<KVUIGatekeeperSV>(over, "ads");
        m_LogTagPage = Page<KVUILogTags>(over, "tags").Get<KVUILogTags>();
        SceneObject pushes = Page<KVUIPush>(over, "pushes");
        m_LogView = Page<KVUILogSV>(over, "log").Get<KVUILogSV>();
        SceneObject vibration = Page<KVUIVibratorSV>(over, "vibration");
        pages = [vibration, m_LogView!.Object, pushes, m_LogTagPage!.Object, ads, operations];
        Way("btn_operations", "Operations", 720, 112, operations);
        Way("btn_ads", "Ads and clock", Left, 196, ads);
        Way("btn_pushes", "Pushes", 372, 196, pushes);
        Way("btn_vibration", "Vibration", 720, 196, vibration);
        over.MoveToFront();
        KVUCallback.Instance.AddListener(CheckOutcome, text => OpenErrorSV([text], null));

        void Way(string name, string text, float x, float y, SceneObject page) => Object.ToolButton(name, text, x, y, 336, () => page.Active = true);
    }

    protected override void OnEnable() => UIScreen.AddKeys(this, KVOverlays.Order);

    protected override void OnDisable() => UIScreen.RemoveKeys(this);

    protected override void OnDestroy()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>A page of the panel. It builds itself when it is first shown.</summary>
    private static SceneObject Page<T>(SceneObject over, string name) where T : Component, new()
    {
        SceneObject page = ToolFrames.ToolPage(name);
        page.Active = false;
        page.Add(new T());
        return over.AddChild(page);
    }

    private void Flash()
    {
        Image plate = m_CheckButton!.Object.Get<Image>()!;
        plate.Flash = ToolColors.Good;
        Engine.Tweens.Tween.KillAll(plate);
        plate.FlashAmount = 1;
        KorvoSDK.Run(Fade(plate));
    }

    private static IEnumerator<RoutineWait> Fade(Image plate)
    {
        const float seconds = 0.8f;
        while (plate.Exists() && plate.FlashAmount > 0)
        {
            plate.FlashAmount = MathF.Max(0, plate.FlashAmount - Time.UnscaledDelta / seconds);
            yield return RoutineWait.NextFrame;
        }
    }
}
