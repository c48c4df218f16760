using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>Windows of pages on living things of the world.</summary>
public static class ShowcaseKit
{
    /// <summary>World units that the ground of a stage lies below the middle of its picture.</summary>
    private const float GroundDepth = 1.5f;

    /// <summary>Pixels of a window below the feet, for shadows.</summary>
    private const float BelowFeet = 14;

    /// <summary>A square window on a living figure whose feet stand at a place.</summary>
    /// <param name="sight">World units that a hundred pixels show. The window must show at least three, or the feet lie outside.</param>
    public static UIShowcaseSlot Showcase(this SceneObject parent, string name, float x, float y, float size, float sight)
    {
        float feet = size / 2 + GroundDepth * 100 / sight;
        SceneObject view = parent.Box(name, x - size / 2, y - feet, size, size);
        view.Add(new RawView { CatchesTouches = false });
        return view.Add(new UIShowcaseSlot { overrideOrthographicSize = true, orthographicSize = sight, RenderTextureSize = ((int)size, (int)size) });
    }

    /// <summary>The same where whoever is shown is fitted into the window by <see cref="FitShown"/>.</summary>
    public static UIShowcaseSlot Showcase(this SceneObject parent, string name, float x, float y, float size) =>
        parent.Showcase(name, x, y, size, GroundDepth * 100 / (size / 2 - BelowFeet));

    /// <summary>
    /// Makes a shown figure as large as a room of so many pixels allows, and no larger than a scale. Its feet stand where the window wants
    /// them, also while the popup around it still grows.
    /// </summary>
    /// <param name="most">Pixels for each unit of its drawing.</param>
    public static void FitShown(this UIShowcaseSlot slot, SceneObject shown, Vector2 room, float most)
    {
        if (UIShowcaseSystem.TryGetInstance(out UIShowcaseSystem? system)) system.SetOrthographicSize(slot.TargetImage, slot.Rect.Size.Y * slot.orthographicSize / 200);
        if (shown.Find<PuppetRenderer>() is not { Figure.Drawing: { } drawing } body) return;
        float wanted = MathF.Min(most, MathF.Min(room.X / drawing.Width, room.Y / drawing.Height));
        shown.Transform.LocalScale *= wanted / (body.Unit * 100 / slot.orthographicSize);
    }
}
