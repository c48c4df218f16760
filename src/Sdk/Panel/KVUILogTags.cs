/*
 * Builds the page where a tester picks log lines by tag. OnCreate lays out three empty boxes and
 * Fill puts the marks into them, so OnCreate has to run before Fill. Each mark that Group makes
 * gets a KVUILogItem, which holds one tag and passes it to KorvoSDK when the mark is switched on
 * or off. The page itself keeps no list of what is chosen: the number is handed in through
 * ShowCount, and the button at the bottom leaves the rest to KVUIGm.
 */
using HammerHatch.Engine.Text;
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk;

/// <summary>One tag of the log that can be chosen.</summary>
public sealed class KVUILogItem : Component
{
    private string m_Tag = "";

    /// <summary>
    /// Set in the initializer, so it is there before OnEnable reaches for it through RefreshUI.
    /// </summary>
    public required ToolMark Mark { get; init; }

    public void SetTag(string tag) => m_Tag = tag;

    public void RefreshUI() => Mark.IsOn = false;

    internal void OnClick(bool chosen)
    {
        if (chosen) KorvoSDK.UILogSetTag(m_Tag);
        else KorvoSDK.UILogRemoveTag(m_Tag);
    }

    protected override void OnEnable() => RefreshUI();
}

/// <summary>Where the tester says which lines of the log he wants: by node of the strategy, by subject, by part of the native side.</summary>
public sealed class KVUILogTags : Component
{
    /// <summary>
    /// A mark is 336 wide, so StepX leaves a gap of 12: the columns start at 24, 372 and 720.
    /// </summary>
    private const float Left = 24, StepX = 348, StepY = 76;

    /// <summary>What a tester reads, and the tag behind it.</summary>
    private static readonly (string Label, string Tag)[] m_ChannelTags =
    [
        ("Strategy", "Strategy"), ("Own events", "AutoEvent"), ("Levels", "DynamicLevel"), ("Events", "Event"), ("Deep links", "DeepLink"), ("Ads", "Ads"),
        ("Pushes", "Push"), ("Attribution", "Adjust"), ("App reports", "Firebase"), ("Cloud save", "CloudStorage"), ("Game", "Game"), ("Clips", "TikTok"),
    ];

    /// <summary>
    /// KVDText.NativePush is also the tag that KVUIPush.OpenLog passes, so both places pick the
    /// same lines.
    /// </summary>
    private static readonly (string Label, string Tag)[] m_NativeList =
    [
        ("Ads", "native_ads"), ("Purchase", "native_iap"), ("Pushes", KVDText.NativePush), ("Attribution", "native_adjust"), ("App reports", "native_firebase"),
        ("Login", "native_login"), ("Cloud save", "native_cloud"), ("Share", "native_share"), ("Deep links", "native_deeplink"), ("Core", "native_core"),
    ];

    private SceneObject? nodes, channels, native;
    private ToolBar? bar;

    /// <summary>Begins a new choice: nodes come and go, the other rows stay.</summary>
    public void Fill()
    {
        nodes!.ClearChildren();
        // With 4 nodes Group returns 224: the channels then stand at 224, the native part at 600,
        // and the content is 976 high.
        float y = Group(nodes, "Nodes that have lines", [.. KVUText.GetNodeNames().Select(static name => (name, name))]);
        channels!.Rect.Place(0, y, 1080, 0);
        // Built on the first call only, but moved on each call, because the height of the nodes
        // above can differ.
        if (channels.Children.Count == 0) Group(channels, "Channels", m_ChannelTags);
        if (native!.Children.Count == 0) Group(native, "Native part", m_NativeList);
        native.Rect.Place(0, y + HeightOf(m_ChannelTags.Length), 1080, 0);
        SceneObject content = nodes.Parent!;
        content.Rect.SizeDelta = content.Rect.SizeDelta with { Y = y + HeightOf(m_ChannelTags.Length) + HeightOf(m_NativeList.Length) };
        foreach (KVUILogItem item in Object.FindAll<KVUILogItem>()) item.RefreshUI();
        ShowCount(0);
    }

    /// <summary>
    /// Does nothing until OnCreate has made the bar.
    /// </summary>
    public void ShowCount(int count) => bar?.State.Tell($"{count} chosen");

    protected override void OnCreate()
    {
        bar = Object.ToolBar("Log: which lines", () => KVUIGm.Instance!.OnClickClose());
        SceneObject content = Object.ToolScroll("tags", 0, 96, 1072, 1640);
        nodes = content.Box("nodes", 0, 0, 1080, 0);
        channels = content.Box("channels", 0, 0, 1080, 0);
        native = content.Box("native", 0, 0, 1080, 0);
        Object.ToolWord("hint", "Nothing chosen shows every line.", 540, 1764, 900, 26, ToolColors.Quiet, TextAlign.Center);
        Object.ToolButton("btn_view", "Show these lines", Left, 1800, 1032, () => KVUIGm.Instance!.ViewLog(), ToolLook.Main, height: 96, size: 32);
    }

    /// <summary>
    /// Has to agree with Group, where the marks begin at 60. The whole-number division rounds up to
    /// full rows of three: 10 tags and 12 tags both give 4 rows and 376, no tags give 72.
    /// </summary>
    private static float HeightOf(int count) => 16 + 44 + (count + 2) / 3 * StepY + 12;

    private static float Group(SceneObject parent, string heading, (string Label, string Tag)[] tags)
    {
        parent.ToolGroup(heading, Left, 16);
        for (int i = 0; i < tags.Length; i++)
        {
            // Index 4 lands in column 1 of row 1, at x 372 and y 136.
            ToolMark mark = parent.ToolMark(tags[i].Tag, tags[i].Label, Left + i % 3 * StepX, 60 + i / 3 * StepY, 336);
            var item = mark.Object.Add(new KVUILogItem { Mark = mark });
            item.SetTag(tags[i].Tag);
            mark.Toggle.ValueChanged += item.OnClick;
        }
        return HeightOf(tags.Length);
    }
}
