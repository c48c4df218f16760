using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>A veil over the whole screen with one bright hole, which alone lets touches through.</summary>
public sealed class Spotlight : Component
{
    private Area hole;

    /// <summary>Above, below, left and right of the hole.</summary>
    public required Image[] Sides { get; init; }

    /// <summary>Rounds the hole off.</summary>
    public required Image Corners { get; init; }

    public required Image Rim { get; init; }

    /// <summary>Opens the hole around a part of the screen, in virtual pixels, y up.</summary>
    /// <param name="margin">How much larger it is than the part, on each side.</param>
    public void Frame(Area part, float margin)
    {
        var wanted = new Area(part.X - margin, part.Y - margin, part.Width + 2 * margin, part.Height + 2 * margin);
        if (wanted == hole) return;
        hole = wanted;
        float left = MathF.Max(0, hole.X), right = MathF.Min(Screen.Width, hole.Right);
        float top = MathF.Max(0, Screen.Height - hole.Top), bottom = MathF.Min(Screen.Height, Screen.Height - hole.Y);
        Sides[0].Rect.Place(0, 0, Screen.Width, top);
        Sides[1].Rect.Place(0, bottom, Screen.Width, MathF.Max(0, Screen.Height - bottom));
        Sides[2].Rect.Place(0, top, left, bottom - top);
        Sides[3].Rect.Place(right, top, MathF.Max(0, Screen.Width - right), bottom - top);
        Corners.Rect.Place(left, top, right - left, bottom - top);
        Rim.Rect.Place(left - 20, top - 20, right - left + 40, bottom - top + 40);
    }

    /// <summary>The hole jumps once, as if it had caught something.</summary>
    public void Bounce()
    {
        Rim.Transform.LocalScale = new Vector2(1.12f);
        _ = Rim.Transform.TweenScale(1, 0.3f).WithEase(Ease.OutBack).Unscaled();
    }

    /// <param name="alpha">Darkness of the veil.</param>
    public static Spotlight AddTo(SceneObject parent, float alpha)
    {
        SceneObject box = parent.Layer("spotlight");
        Rgba veil = KitColors.Deep.WithAlpha(alpha);
        Image[] sides = [.. Enumerable.Range(0, 4).Select(i => box.Area("side", 0, 0, Screen.Width, i == 0 ? Screen.Height : 0, veil))];
        Image corners = box.Plate("corners", "spotlight_corners", 0, 0, 0, 0), rim = box.Plate("rim", "spotlight_rim", 0, 0, 0, 0);
        corners.Color = veil;
        corners.CatchesTouches = rim.CatchesTouches = false;
        return box.Add(new Spotlight { Sides = sides, Corners = corners, Rim = rim });
    }

    /// <summary>Where a part of a page stands on the screen.</summary>
    public static Area PlaceOf(RectTransform part)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        part.GetWorldCorners(corners);
        Vector2 low = Vector2.Min(corners[0], corners[2]), high = Vector2.Max(corners[0], corners[2]);
        return new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
