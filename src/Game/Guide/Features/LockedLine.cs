using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>A lock and what opens it. Both stand in the middle of the screen together, however long the words are.</summary>
public sealed class LockedLine : Component
{
    private const float MostWidth = 700, Gap = 12;

    public required Image Lock { get; init; }

    public required Label Condition { get; init; }

    /// <summary>The line's middle, from the parent's upper edge.</summary>
    public required float Y { get; init; }

    public void Say(string condition)
    {
        Condition.Text = condition;
        float words = MathF.Min(Condition.PreferredWidth, MostWidth) + 4, height = Condition.Rect.Size.Y, size = Lock.Rect.Size.Y, width = Lock.Rect.Size.X;
        float left = 540 - (width + Gap + words) / 2;
        Lock.Rect.Place(left, Y - size / 2, width, size);
        Condition.Rect.Place(left + width + Gap, Y - height / 2, words, height);
    }

    /// <param name="lockSize">Height of the lock.</param>
    /// <param name="textSize">Height of the letters.</param>
    public static LockedLine AddTo(SceneObject parent, float y, float lockSize, float textSize)
    {
        SceneObject line = parent.Box("locked", 0, 0, 1080, 0);
        return line.Add(new LockedLine
        {
            Lock = line.Icon("lock", "icon_glyph_lock", 540, y, lockSize),
            Condition = line.Title("condition", Words.Plain(), 540, y, MostWidth, textSize, KitColors.Gold, align: TextAlign.Left),
            Y = y,
        });
    }
}
