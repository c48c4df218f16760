using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>Plates, pictures and plain areas. Places are pixels from the parent's upper left corner.</summary>
public static class PlateKit
{
    /// <summary>An empty rectangle that holds others.</summary>
    public static SceneObject Box(this SceneObject parent, string name, float x, float y, float width, float height)
    {
        SceneObject box = SceneObject.Ui(name);
        box.Rect.Place(x, y, width, height);
        return parent.AddChild(box);
    }

    /// <summary>An empty rectangle as large as its parent.</summary>
    public static SceneObject Layer(this SceneObject parent, string name)
    {
        SceneObject layer = SceneObject.Ui(name);
        layer.Rect.Stretch();
        return parent.AddChild(layer);
    }

    /// <summary>A drawing stretched over a rectangle; its corners keep their shape.</summary>
    /// <param name="scale">Pixels for each unit of the drawing in the corners; 0 for the height's own.</param>
    public static Image Plate(this SceneObject parent, string name, string art, float x, float y, float width, float height, float scale = 1, string set = "")
    {
        Image image = parent.Box(name, x, y, width, height).Add(new Image { Sprite = KitArt.Sprite(art, set), SliceScale = scale });
        image.Type = image.Sprite!.Slice == null ? ImageType.Simple : ImageType.Sliced;
        return image;
    }

    /// <summary>A picture of a height, its middle at a place, in its own proportions. Lets touches through.</summary>
    public static Image Icon(this SceneObject parent, string name, string art, float x, float y, float height, string set = "") =>
        parent.Icon(name, art.Length == 0 ? null : KitArt.Sprite(art, set), x, y, height);

    /// <summary>The same for a sprite that is known or set later.</summary>
    public static Image Icon(this SceneObject parent, string name, Sprite? sprite, float x, float y, float height)
    {
        float width = sprite == null ? height : height * sprite.Width / sprite.Height;
        return parent.Box(name, x - width / 2, y - height / 2, width, height)
            .Add(new Image { Sprite = sprite, Enabled = sprite != null, PreserveAspect = true, CatchesTouches = false });
    }

    /// <summary>A plain area in one colour.</summary>
    public static Image Area(this SceneObject parent, string name, float x, float y, float width, float height, Rgba color) =>
        parent.Box(name, x, y, width, height).Add(new Image { Color = color });

    /// <summary>The dark veil behind popups; it catches every touch.</summary>
    public static Image Scrim(this SceneObject parent, float alpha = 0.62f)
    {
        SceneObject veil = parent.Layer("scrim");
        return veil.Add(new Image { Color = KitColors.Deep.WithAlpha(alpha) });
    }

    /// <summary>The tiled ground of full pages.</summary>
    public static Image Backdrop(this SceneObject parent, bool light = false) => parent.Layer("backdrop").Add(new Image
    {
        Sprite = KitArt.Sprite(light ? "page_background_light" : "page_background"),
        Type = ImageType.Tiled,
        TileSize = new Vector2(320),
    });

    /// <summary>A bar that fills from the left; set <see cref="Image.FillAmount"/> of what it answers.</summary>
    /// <param name="set">legendary for progress, water for experience, leaf for health, mythic for enemies.</param>
    public static Image Bar(this SceneObject parent, string name, float x, float y, float width, float height, string set,
        string track = "bar_track", string fill = "bar_fill")
    {
        SceneObject bar = parent.Plate(name, track, x, y, width, height, 0).Object;
        return bar.Plate("fill", fill, 0, 0, width, height, 0, set);
    }

    /// <summary>The rim of what is chosen, hidden at first. Add it before what should lie over it; it goes with the size of its thing.</summary>
    /// <param name="outside">Pixels by which it is larger than the thing on each side.</param>
    /// <param name="scale">Pixels for each unit of the drawing in its corners.</param>
    /// <param name="tick">With a tick at the upper right corner, for cards.</param>
    public static SceneObject Chosen(this SceneObject thing, float outside = 12, float scale = 1, bool tick = false, string name = "chosen")
    {
        SceneObject mark = thing.Layer(name);
        Image rim = mark.Layer("rim").Add(new Image { Sprite = KitArt.Sprite("slot_selected"), Type = ImageType.Sliced, SliceScale = scale, CatchesTouches = false });
        rim.Rect.Stretch(-outside, -outside, -outside, -outside);
        if (tick) mark.Tick(thing.Rect.Size.X - 16, 16);
        mark.Active = false;
        return mark;
    }

    public static Image RedDot(this SceneObject parent, float x, float y, float size = 44) => parent.Icon("red_dot", "red_dot", x, y, size);

    public static Image Lock(this SceneObject parent, float x, float y, float size) => parent.Icon("lock", "icon_glyph_lock", x, y, size);

    public static Image Tick(this SceneObject parent, float x, float y, float size = 66) => parent.Icon("tick", "wave_node_done", x, y, size);
}
