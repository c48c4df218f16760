using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>A heading whose lines begin where its text ends, in every language.</summary>
public sealed class SectionHead : Component, ILateUpdate
{
    private const float Gap = 30;

    private string? placed;

    public required Label Text { get; init; }

    /// <summary>Left of the text; null where the text begins at the left edge.</summary>
    public required Image? Before { get; init; }

    public required Image After { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        if (placed == Text.Text) return;
        placed = Text.Text;
        float width = Rect.Size.X, text = MathF.Min(Text.PreferredWidth, width - 2 * Gap), middle = Rect.Size.Y / 2, begin = Before == null ? text + Gap : (width + text) / 2 + Gap;
        After.Rect.Place(begin, middle - 2, MathF.Max(0, width - begin), 5);
        Before?.Rect.Place(0, middle - 2, MathF.Max(0, width - begin), 5);
    }
}

public static class SectionKit
{
    /// <summary>Heads a section of a dark page: gold, in the middle of a line.</summary>
    public static SectionHead SectionHead(this SceneObject parent, string name, Words words, float y, float x = 48, float width = 984)
    {
        SceneObject head = parent.Box(name, x, y - 30, width, 60);
        return head.Add(new SectionHead { Text = head.Title("text", words, width / 2, 30, width - 120, 38, KitColors.Gold), Before = Line(head, KitColors.Gold.WithAlpha(0.4f)), After = Line(head, KitColors.Gold.WithAlpha(0.4f)) });
    }

    /// <summary>Heads a section on parchment: the text at the left, a line behind it.</summary>
    public static SectionHead QuietHead(this SceneObject parent, string name, Words words, float x, float y, float width)
    {
        SceneObject head = parent.Box(name, x, y - 25, width, 50);
        return head.Add(new SectionHead { Text = head.Note("text", words, 0, 25, width - 40, 34, align: TextAlign.Left), Before = null, After = Line(head, Rgba.Hex("EFCFA4")) });
    }

    private static Image Line(SceneObject head, Rgba color)
    {
        Image line = head.Area("line", 0, 0, 0, 5, color);
        line.CatchesTouches = false;
        return line;
    }
}
