/*
 * Shows facts about the game and its recent log, and copies both as text. Build lays out the page
 * with an empty label for each of TerminalSystem.Facts; Refresh fills these by index, and OnShow
 * takes the log lines and makes a row of each. A small figure peers over the console's edge, and
 * Watcher moves it. What is built later is drawn over what came before, which lets the console
 * hide the figure when it ducks.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>A look under the floorboards: what the game is, and the last lines of its log. Nothing can be changed here.</summary>
public sealed class UITerminal : Page
{
    public const string PageName = "terminal";

    private const float TextLeft = 156, TextWidth = 800, Size = 28, Step = 57;

    private static readonly Rgba Face = Rgba.Hex("231029"), TimeColor = Rgba.Hex("9A7FAE");
    private static readonly Rgba Plain = Rgba.Hex("D8F5E0"), Warning = Rgba.Hex("FFC04A"), Error = Rgba.Hex("FF9D94");

    /// <summary>
    /// Taken in OnShow and kept, so Copy hands over the same lines that the page shows, while it
    /// reads the facts anew.
    /// </summary>
    private LogLine[] lines = [];

    /// <summary>Values in the order of <see cref="TerminalSystem.Facts"/>.</summary>
    public required Label[] Values { get; init; }

    public required SceneObject Console { get; init; }

    public required SceneObject Nothing { get; init; }

    public override PageLook Look => new("");

    /// <summary>Everything that the page shows, for a letter to those who help.</summary>
    public void Copy()
    {
        // Only the key's last part is written: "terminal:build" becomes "build".
        IEnumerable<string> facts = TerminalSystem.Facts().Select(static fact => $"{fact.Key.Split(':')[^1]}: {fact.Value}");
        Device.CopyText(string.Join('\n', [.. facts, "", .. lines.Select(static line => $"{line.Time:HH:mm:ss} {line.Text}")]));
        ToastManager.Say("setting:copied");
    }

    protected override void OnShow()
    {
        lines = TerminalSystem.Lines();
        Nothing.Active = lines.Length == 0;
        // Rows from an earlier showing would otherwise stay above the new ones.
        Console.ClearChildren();
        foreach (LogLine line in lines) AddLine(line);
        // The scroll position is relative to the content's height, so the new rows must be laid
        // out first.
        Layout.RebuildNow(Console.Rect);
        Console.Parent!.Get<ScrollView>()!.VerticalPosition = 0;
    }

    protected override void Refresh()
    {
        (string Key, string Value)[] facts = TerminalSystem.Facts();
        // Relies on Facts giving the same entries in the same order as when Build made the labels.
        for (int i = 0; i < Values.Length; i++) Values[i].Text = facts[i].Value;
    }

    internal static SceneObject Build()
    {
        UITerminal? page = null;
        SceneObject root = FrameKit.FullPage("ui_" + PageName);
        root.Ribbon("setting:terminal", 540, 112);

        SceneObject card = root.Plate("card", "card", 24, 250, 1032, 430, 0.9f).Object;
        (string Key, string)[] facts = TerminalSystem.Facts();
        var values = new Label[facts.Length];
        for (int i = 0; i < facts.Length; i++)
        {
            float y = 45 + i * 62;
            card.Note("name_" + i, facts[i].Key, 40, y, 224, 32, KitColors.Quiet);
            values[i] = card.Code("value_" + i, "", 276, y, 720, 32, KitColors.Soft);
            if (i < facts.Length - 1) card.Area("rule", 36, y + 29, 960, 3, Rgba.Hex("B5653C").WithAlpha(0.15f)).CatchesTouches = false;
        }

        // Built before the plates, so that they cover him. His touch area reaches from 658 to 758
        // on the page, above the edge at 780; ducking by 130 brings its top to 788, behind the
        // plate.
        Watcher watcher = Odd(root);
        root.Plate("edge", "tool_plate", 24, 780, 1032, 930, 34 / 12f).Color = KitColors.Deep;
        root.Plate("face", "tool_plate", 32, 788, 1016, 914, 28 / 12f).Color = Face;
        SceneObject console = root.ScrollList("console", 54, 800, 972, 890, 0, 12);
        // The list exists only now; without a Scroll the Watcher leaves the face alone.
        watcher.Scroll = console.Parent!.Get<ScrollView>()!;
        SceneObject track = root.Box("thumb", 1022, 806, 14, 878);
        Image thumb = track.Plate("part", "scroll_thumb", 0, 0, 14, 180, 0.6f);
        thumb.CatchesTouches = false;
        console.Parent!.Add(new ScrollThumb { Scroll = watcher.Scroll, Track = track, Part = thumb.Rect });
        SceneObject nothing = root.Paragraph("nothing", "terminal:nothing", 120, 1180, 840, 120, 36, TimeColor, TextAlign.Center).Object;

        root.BackBar(() => page!.CloseUI());
        root.Button("btn_copy", ButtonLook.Primary, "setting:copy", 212, 1772, 844, 120, () => page!.Copy(), 46);
        page = root.Add(new UITerminal { Values = values, Console = console, Nothing = nothing });
        return root;
    }

    /// <summary>Whoever lives under the floorboards reads along.</summary>
    private static Watcher Odd(SceneObject root)
    {
        const float scale = 0.54f;
        SceneObject odd = root.Box("odd", 892, 828, 0, 0);
        Sprite whole = KitArt.Figure("odd");
        Image Part(string part) => odd.Box(part, 0, 0, 0, 0).Add(new Image { Sprite = KitArt.Part("odd", part), CatchesTouches = false });
        // The face must stay second, since parts[1] is what the Watcher moves.
        Image[] parts = [Part("body"), Part("face"), Part("line")];
        Vector2 size = new Vector2(whole.Width, whole.Height) * scale;
        // Each part gets the whole figure's rectangle, so they fit together, with the pivot on the
        // box's zero point. A figure of 200 by 300 with its pivot at 0.5, 0 becomes 108 by 162,
        // placed at -54, -162. This must come before the Watcher is added, whose OnCreate notes
        // where the face rests.
        foreach (Image part in parts) part.Rect.Place(-whole.Pivot.X * size.X, -(1 - whole.Pivot.Y) * size.Y, size.X, size.Y);
        odd.Area("touch", -70, -170, 140, 100, Rgba.Clear).Object.Add(new Button()).Clicked += odd.Add(new Watcher { Face = parts[1].Rect }).Duck;
        return odd.Get<Watcher>()!;
    }

    private void AddLine(LogLine line)
    {
        Rgba color = line.Kind switch { LogKind.Info => Plain, LogKind.Warning => Warning, _ => Error };
        SceneObject row = SceneObject.Ui("line");
        // Stands at the top, so it stays beside the first line of a text that wraps.
        row.Code("time", $"{line.Time:HH:mm:ss}", 6, Step / 2, 150, Size, TimeColor).Stand = TextStand.Top;
        Label text = row.Code("text", line.Text, TextLeft, Step / 2, TextWidth, Size, color);
        text.Wrap = true;
        text.Stand = TextStand.Top;
        Console.AddChild(row);
        // Lines of one entry stand closer than entries do.
        float single = text.Rect.Size.Y, height = MathF.Max(single, text.PreferredHeight);
        // A text whose single line is 36 and which wraps to 72 starts at (57 - 36) / 2 = 10.5; its
        // row grows to 57 + 72 - 36 = 93, which leaves 10.5 below it too.
        text.Rect.Place(TextLeft, (Step - single) / 2, TextWidth, height);
        row.Rect.SizeDelta = new Vector2(972, Step + height - single);
    }

    /// <summary>Follows the text with his eyes, and ducks when he is caught.</summary>
    private sealed class Watcher : Component, IFrameUpdate
    {
        private const float Look = 7, Depth = 130;

        private Vector2 rest;

        public required RectTransform Face { get; init; }

        public ScrollView? Scroll { get; set; }

        public void FrameUpdate()
        {
            // Shifts the face by -7 at scroll position 0, by nothing at 0.5 and by 7 at 1. The
            // clamp keeps it within that when the list is pulled past its ends.
            if (Scroll != null) Face.AnchoredPosition = rest + new Vector2(0, Look * (2 * Math.Clamp(Scroll.VerticalPosition, 0, 1) - 1));
        }

        public void Duck()
        {
            // Finishes a duck still under way, which puts him back at his place; otherwise a quick
            // second tap would start from halfway and leave him too low.
            Tween.KillAll(Rect, complete: true);
            Rect.TweenAnchoredY(Rect.AnchoredPosition.Y - Depth, 0.12f).WithEase(Ease.InOutSine).WithLoops(2, LoopStyle.BackAndForth).Unscaled();
        }

        protected override void OnCreate() => rest = Face.AnchoredPosition;
    }
}
