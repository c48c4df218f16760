using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>
/// Texts of tools: plain ones without keys, since a tool may stand where nothing of the game does. Places are pixels from the parent's
/// upper left corner: the middle of the text, or of its left or right end, as it is aligned.
/// </summary>
public static class ToolTexts
{
    /// <summary>A word of the interface.</summary>
    public static Label ToolWord(this SceneObject parent, string name, string text, float x, float y, float width, float size = 26, Rgba? color = null,
        TextAlign align = TextAlign.Left) => parent.Write(name, text, x, y, width, size, color ?? ToolColors.Text, align);

    /// <summary>What a machine says or reads: keys, values, lines of a log.</summary>
    public static Label ToolCode(this SceneObject parent, string name, string text, float x, float y, float width, float size = 24, Rgba? color = null,
        TextAlign align = TextAlign.Left)
    {
        Label label = parent.Code(name, "", x, y, width, size, color ?? ToolColors.Text, align);
        label.Tell(text);
        return label;
    }

    /// <summary>A heading with a line to the right edge. What belongs to it begins 44 pixels below.</summary>
    public static Label ToolGroup(this SceneObject parent, string text, float x, float y, float width = 1032)
    {
        SceneObject group = parent.Box("group", x, y, width, 32);
        Label word = group.ToolWord("text", text, 0, 16, width, 24, ToolColors.Quiet);
        Image line = group.Area("line", 0, 15, width, 2, ToolColors.Line);
        line.CatchesTouches = false;
        group.Add(new ToolHeading { Word = word, Line = line });
        return word;
    }

    /// <summary>How something stands, in one word after a point. It grows to the left.</summary>
    public static ToolPill ToolPill(this SceneObject parent, string name, string text, float right, float y, Rgba color)
    {
        SceneObject pill = parent.ToolPlate(name, right - 120, y - 19, 120, 38, ToolColors.Track, 19).Object;
        pill.Get<Image>()!.CatchesTouches = false;
        Image point = pill.Icon("point", "disc", 20, 19, 14);
        ToolPill made = pill.Add(new ToolPill { Point = point, Word = pill.ToolWord("text", "", 34, 19, 400, 22), Right = right });
        made.Say(text, color);
        return made;
    }

    /// <summary>Says something else. Chinese texts get the signs of their own language.</summary>
    public static void Tell(this Label label, string text)
    {
        label.Language = LanguageOf(text);
        label.Text = text;
    }

    /// <summary>A plate of the tools with rounded corners.</summary>
    public static Image ToolPlate(this SceneObject parent, string name, float x, float y, float width, float height, Rgba color, float radius = 12)
    {
        Image face = parent.Plate(name, "tool_plate", x, y, width, height, radius / 12);
        face.Color = color;
        return face;
    }

    /// <summary>A rim around the whole of its parent.</summary>
    public static Image ToolRim(this SceneObject parent, Rgba color, float line, float radius = 12, string name = "rim")
    {
        Image rim = Edge(parent.Layer(name));
        // The drawing's line is 3 wide and its corner 12 round: a thicker one is drawn twice, so that the corner stays.
        float more = line - 3;
        if (more > 0) Edge(rim.Object.Layer("inner")).Rect.Stretch(more, more, more, more);
        return rim;

        Image Edge(SceneObject layer) => layer.Add(new Image
        {
            Sprite = KitArt.Sprite("tool_edge"), Type = ImageType.Sliced, SliceScale = radius / 12, Color = color, CatchesTouches = false,
        });
    }

    private static string LanguageOf(string text)
    {
        foreach (char letter in text)
            if (letter is >= '\u2E80' and < '\uFB00') return "zhs";
        return "en";
    }

    private static Label Write(this SceneObject parent, string name, string text, float x, float y, float width, float size,
        Rgba color, TextAlign align)
    {
        float left = align switch { TextAlign.Left => x, TextAlign.Right => x - width, _ => x - width / 2 }, height = size * 1.4f;
        Label label = parent.Box(name, left, y - height / 2, width, height).Add(new Label { Size = size, Color = color, Align = align });
        label.Tell(text);
        return label;
    }
}

/// <summary>Keeps the line of a heading behind its word.</summary>
internal sealed class ToolHeading : Component, ILateUpdate
{
    private const float Gap = 20;

    private float seen = -1;

    public required Label Word { get; init; }

    public required Image Line { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        float width = Word.PreferredWidth;
        if (width == seen) return;
        seen = width;
        Line.Rect.Place(width + Gap, 15, MathF.Max(0, Rect.Size.X - width - Gap), 2);
    }
}

/// <summary>A word that says how something stands, with a point in its colour.</summary>
public sealed class ToolPill : Component
{
    private const float Margin = 52;

    public required Image Point { get; init; }

    public required Label Word { get; init; }

    /// <summary>Where it ends.</summary>
    public required float Right { get; init; }

    public void Say(string text, Rgba color)
    {
        Word.Tell(text);
        Point.Color = color;
        float width = Word.PreferredWidth + Margin;
        Rect.Place(Right - width, -Rect.AnchoredPosition.Y - Rect.SizeDelta.Y / 2, width, Rect.SizeDelta.Y);
    }
}
