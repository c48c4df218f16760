/*
 * Shows blocks of log text, coloured by channel and outcome, on the whole screen or on its lower
 * part. Open stores the caller's lists and the upper edge; ShowUI then runs directly, or through
 * OnEnable once the page becomes active. ShowUI and Turn choose the page, and Refresh fills a
 * fixed set of reused rows from it, arranges the board and scrolls to the top. The parts that
 * OnCreate builds must exist before ShowUI runs.
 */
using System.Globalization;
using System.Text;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Sdk;

/// <summary>Shows lines of the log, in blocks of 25 and pages of 20 blocks, so that a long log is never laid out at once.</summary>
public sealed class KVUILogSV : Component
{
    /// <summary>Where it begins while the page below it should stay in sight.</summary>
    public const float HalfTop = 858;

    /// <summary>
    /// Counts entries, not lines: an entry is a block and may hold many lines.
    /// </summary>
    private const int m_PageSize = 20;
    /// <summary>
    /// LineStep / LineSize gives the labels a line height of 1.5.
    /// </summary>
    private const float LineSize = 22, LineStep = 33, TextWidth = 972;

    /// <summary>How lines end that tell of something that went well.</summary>
    private static readonly string[] Successes = [KVDText.Yes, KVDText.AdCompleted, KVDText.CheckPassed];

    /// <summary>
    /// Grows to m_PageSize once and is then reused; rows without an entry are hidden, not removed.
    /// </summary>
    private readonly List<Label> rows = [];
    private SceneObject? board, m_Content;
    private ToolBar? bar;
    private ToolPager? pager;
    private ScrollView? m_ScrollRect;
    /// <summary>
    /// The caller's own list, not a copy, as is m_Tags: what the caller changes in it shows at the
    /// next Refresh.
    /// </summary>
    private List<string> m_Entries = [];
    private List<string>? m_Tags;
    private int m_Page;
    /// <summary>
    /// Upper edge of the board: 0 for the whole screen, HalfTop for the lower part.
    /// </summary>
    private float top;

    /// <summary>
    /// Counted from 0. 20 entries give 19 / 20 = 0, 21 give 1; an empty list gives 0 too, so that
    /// there is always a page to stand on.
    /// </summary>
    private int LastPage => Math.Max(0, (m_Entries.Count - 1) / m_PageSize);

    /// <param name="isHalf">Leaves the upper part of the screen to what lies below.</param>
    public void Open(List<string> entries, List<string>? tags, bool isHalf)
    {
        // Set before anything is shown, since Arrange takes the board's place and height from it.
        top = isHalf ? HalfTop : 0;
        (m_Entries, m_Tags) = (entries, tags);
        // Under a closed panel it waits until that is opened.
        if (Object.ActiveInHierarchy) ShowUI(entries, tags);
        else Object.Active = true;
    }

    public void ShowUI(List<string> entries, List<string>? tags)
    {
        (m_Entries, m_Tags, m_Page) = (entries, tags, 0);
        // Without tags the lines come from no channel that could be named or cleared.
        bar!.State.Tell(tags == null ? "this question" : string.Join(", ", tags));
        Refresh();
    }

    public void OnClickUp() => m_ScrollRect!.VerticalPosition = 1;

    public void OnClickDown() => m_ScrollRect!.VerticalPosition = 0;

    /// <summary>A phone would offer the log to other programs.</summary>
    public void OnClickShare() => GLog.Log("=== KVUILogSV: there is nobody to share with ===");

    /// <summary>Forgets what is shown.</summary>
    public void OnClickClear()
    {
        // Without tags nothing is removed from the log, and the button merely closes the page.
        if (m_Tags != null) KVUText.RemoveText(m_Tags);
        Object.Active = false;
    }

    /// <summary>
    /// Neither end needs a check here, because Turn clamps: -1 becomes 0.
    /// </summary>
    public void OnClickPageUp() => Turn(m_Page - 1);

    public void OnClickPgaeDown() => Turn(m_Page + 1);

    protected override void OnCreate()
    {
        // The board below brings its own ground, which Arrange can move down to leave the upper
        // part free.
        Object.At("ground")!.Active = false;
        board = Object.Area("board", 0, 0, 1080, 1920, ToolColors.Ground).Object;
        // A shadow from 850 to 858, just above the lower board. It hangs on the page, not on the
        // board, so Arrange has to switch it separately.
        Object.Area("edge", 0, HalfTop - 8, 1080, 8, Rgba.Black.WithAlpha(0.4f)).CatchesTouches = false;
        bar = board.ToolBar("Log", () => KVUIGm.Instance!.OnClickClose());
        board.ToolButtonRows(24, 104, 1032, 4,
            new("btn_top", "Top", OnClickUp),
            new("btn_bottom", "Bottom", OnClickDown),
            new("btn_share", "Share", OnClickShare),
            new("btn_clear", "Clear these", OnClickClear, ToolLook.Danger));
        m_Content = board.ToolScroll("lines", 24, 192, 1032, 1608);
        m_Content.Add(new VerticalLayout { Padding = new Box(20, 12, 0, 12) });
        m_Content.Add(new ContentFitter { FitHeight = true });
        // ToolScroll returns the content; the scroll view and its image sit two levels above it.
        SceneObject window = m_Content.Parent!.Parent!;
        m_ScrollRect = window.Get<ScrollView>();
        window.Get<Image>()!.Color = ToolColors.Track;
        window.ToolRim(ToolColors.Line, 2);

        // Centred: 342 + 396 + 342 = 1080. Its height on the board is set by Arrange.
        pager = board.ToolPager("pager", 342, 0);
        pager.Object.ToolCode("first", "hold: first", -26, 37, 200, 20, ToolColors.Off, TextAlign.Right);
        pager.Object.ToolCode("last", "hold: last", 422, 37, 200, 20, ToolColors.Off);
        // The pager's Last is the button to the previous page, not to the last one; holding it
        // leaps to the first.
        Wire(pager.Last, OnClickPageUp, () => Turn(0));
        // LastPage is worked out at the press, so it fits the entries shown at that time.
        Wire(pager.Next, OnClickPgaeDown, () => Turn(LastPage));
    }

    protected override void OnEnable() => ShowUI(m_Entries, m_Tags);

    /// <summary>
    /// A press let go within a second turns one page. Held longer, it leaps while still down, and
    /// letting go then turns nothing.
    /// </summary>
    private static void Wire(Button button, Action turn, Action leap)
    {
        var press = button.Object.Add(new KVLongPressButton());
        press.AddClickListener(turn);
        press.AddLongPressListener(leap);
    }

    private void Turn(int page)
    {
        m_Page = Math.Clamp(page, 0, LastPage);
        Refresh();
    }

    private void Refresh()
    {
        while (rows.Count < m_PageSize) rows.Add(NewRow());
        // With 45 entries, page 2 puts entries 40 to 44 into the first five rows and hides the
        // other fifteen.
        for (int i = 0; i < rows.Count; i++)
        {
            int entry = i + m_PageSize * m_Page;
            SceneObject row = rows[i].Object.Parent!;
            row.Active = entry < m_Entries.Count;
            if (!row.Active) continue;
            rows[i].Text = Coloured(m_Entries[entry]);
            // Must follow the new text, as the height depends on how that wraps. The row gets 33 *
            // 0.6 = 19.8 more, room for the dividing line.
            float height = rows[i].PreferredHeight;
            rows[i].Rect.Place(0, 0, TextWidth, height);
            row.Rect.SizeDelta = new Vector2(TextWidth, height + LineStep * 0.6f);
        }
        bool hasPages = LastPage > 0;
        pager!.Object.Active = hasPages;
        pager.Show(m_Page, LastPage + 1);
        Arrange(hasPages);
        // The rows have new heights, so the layout is rebuilt first and only then scrolled to the
        // top.
        Layout.RebuildNow(m_Content!.Rect);
        OnClickUp();
    }

    private void Arrange(bool hasPages)
    {
        float height = 1920 - top;
        board!.Rect.Place(0, top, 1080, height);
        Object.At("edge")!.Active = top > 0;
        // 192 is kept for title and buttons, and 120 below for the pager or 24 without it. The
        // lower part with a pager has 1920 - 858 = 1062, which leaves 750 for the lines.
        m_ScrollRect!.Rect.Place(24, 192, 1032, height - 192 - (hasPages ? 120 : 24));
        pager!.Rect.Place(342, height - 96, 396, 72);
    }

    /// <summary>
    /// Returns the label; Refresh reaches the row itself as its parent. The height of 0 lasts until
    /// Refresh measures the text.
    /// </summary>
    private Label NewRow()
    {
        SceneObject row = m_Content!.Box("row", 0, 0, TextWidth, 0);
        Label text = row.ToolCode("text", "", 0, 0, TextWidth, LineSize, Rgba.Hex("DCE2E9"));
        (text.RichText, text.Wrap, text.Stand, text.LineHeight) = (true, true, TextStand.Top, LineStep / LineSize);
        SceneObject line = row.AddChild("line");
        line.Add(new Image { Color = ToolColors.Line, CatchesTouches = false });
        (line.Rect.AnchorMin, line.Rect.AnchorMax) = (Vector2.Zero, new Vector2(1, 0));
        (line.Rect.SizeDelta, line.Rect.AnchoredPosition) = (new Vector2(0, 2), new Vector2(0, 10));
        return text;
    }

    /// <summary>Number grey, subject blue, and the text by what it tells.</summary>
    private static string Coloured(string block)
    {
        var text = new StringBuilder();
        // The trailing line break goes first, or the block would end in an empty line.
        foreach (string line in block.TrimEnd('\n').Split('\n'))
        {
            if (text.Length > 0) text.Append('\n');
            int space = line.IndexOf(' ', StringComparison.Ordinal);
            // Only a line that begins with bare digits and a space is taken apart; others, such as
            // the further lines of a message, stay unpainted.
            if (space < 1 || !int.TryParse(line.AsSpan(0, space), NumberStyles.None, CultureInfo.InvariantCulture, out int number))
            {
                text.Append(line);
                continue;
            }
            string channel = KVUText.ChannelOf(number), said = line[(space + 1)..];
            Paint(ToolColors.Off, line[..(space + 1)]);
            // Padding to 11 and a space let the texts begin in one column; a longer channel name
            // is not cut.
            Paint(ToolColors.Blue, channel.PadRight(11) + " ");
            // The channel counts before the ending: an error stays red even if its text ends like
            // a success.
            if (ColorOf(channel, said) is { } color) Paint(color, said);
            else text.Append(said);
        }
        return text.ToString();

        void Paint(Rgba color, string part) => text.Append("<color=").Append(Hex(color)).Append('>').Append(part).Append("</color>");
    }

    /// <summary>Results are green, warnings yellow, errors red.</summary>
    private static Rgba? ColorOf(string channel, string text) => channel switch
    {
        nameof(KVLog.LogChannel.Error) => ToolColors.Bad,
        nameof(KVLog.LogChannel.Warning) => ToolColors.Warning,
        _ when text.EndsWith(KVDText.CheckFailed, StringComparison.Ordinal) => ToolColors.Bad,
        _ when Array.Exists(Successes, end => text.EndsWith(end, StringComparison.Ordinal)) => ToolColors.Good,
        _ => null,
    };

    private static string Hex(Rgba color)
    {
        // Leaves out the opacity.
        return "#" + Part(color.R) + Part(color.G) + Part(color.B);

        // Expects 0 to 1. Adding 0.5 rounds to the nearest step: 0.5 gives 127.5 + 0.5 = 128,
        // written 80. X2 keeps the leading zero that the colour tag needs.
        static string Part(float share) => ((int)(share * 255 + 0.5f)).ToString("X2", CultureInfo.InvariantCulture);
    }
}
