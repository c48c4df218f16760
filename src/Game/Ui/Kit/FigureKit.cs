using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>Characters on pages, and the egg under the hammer that tells of waiting.</summary>
public static class FigureKit
{
    private static readonly Rgba Warm = Rgba.Hex("FFE9B8").WithAlpha(0.53f);

    /// <summary>A sprite that stands with its pivot at a place; scale is pixels for each unit of the drawing.</summary>
    public static Image Stand(this SceneObject parent, string name, Sprite sprite, float x, float y, float scale)
    {
        SceneObject figure = SceneObject.Ui(name);
        figure.Rect.Pivot = sprite.Pivot;
        figure.Rect.Place(x - sprite.Width * scale * sprite.Pivot.X, y - sprite.Height * scale * (1 - sprite.Pivot.Y), sprite.Width * scale, sprite.Height * scale);
        parent.AddChild(figure);
        return figure.Add(new Image { Sprite = sprite, CatchesTouches = false });
    }

    /// <summary>A living character that sits on an edge, in a warm glow that lifts it off the scrim.</summary>
    public static PuppetView Sit(this SceneObject parent, string figure, float x, float y, float scale)
    {
        parent.Glow(x, y - 120 * scale, 230 * scale);
        SceneObject place = parent.Box("figure", x, y, 0, 0);
        place.Add(new Animator { Controller = GamePuppets.Library.ControllerOf(figure), Clock = AnimatorClock.Unscaled });
        return place.Add(new PuppetView { Figure = GamePuppets.Library.Find(figure), Unit = scale, CatchesTouches = false, HasShadow = false });
    }

    /// <summary>Soft light about a place, as strong in its middle as its colour is opaque.</summary>
    public static Image Glow(this SceneObject parent, float x, float y, float radius, Rgba? color = null)
    {
        Image glow = parent.Icon("glow", "soft_light", x, y, radius * 2);
        glow.Color = color ?? Warm;
        return glow;
    }

    /// <summary>An egg that a hammer taps once a second, its middle at a place.</summary>
    public static Spinner Spinner(this SceneObject parent, float x, float y, float size)
    {
        SceneObject box = parent.Box("spinner", x - size / 2, y - size / 2, size, size);
        Sprite egg = KitArt.Part("spinner", "egg"), hammer = KitArt.Part("spinner", "hammer");
        float scale = size / egg.Width;
        return box.Add(new Spinner { Egg = Place(egg).Rect, Hammer = Place(hammer).Rect });

        // Both pictures have the whole frame, so that their joints alone say where they stand.
        Image Place(Sprite part) => box.Stand(part.Name, part, part.Width * scale * part.Pivot.X, part.Height * scale * (1 - part.Pivot.Y), scale);
    }
}
