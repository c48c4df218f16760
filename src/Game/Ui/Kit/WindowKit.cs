using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

/// <summary>Round-cornered windows, with the sun or a landscape behind whoever stands in them.</summary>
public static class WindowKit
{
    private static readonly Rgba Parchment = Rgba.Hex("FFF3DC"), Card = Rgba.Hex("FFEFD2"), Air = Rgba.Hex("8AD0F0");

    /// <summary>A window of a colour, behind everything that its parent has so far. What is added to the answer is cut off at its edges.</summary>
    /// <param name="sun">Where the rays come from, and how far they reach.</param>
    /// <param name="light">How strong they are, 0 to 1.</param>
    /// <param name="onCard">It lies on a card, not on a popup's own ground.</param>
    public static SceneObject SunWindow(this SceneObject parent, string name, float x, float y, float width, float height, string color,
        (float X, float Y, float Radius) sun, float light, float corner = 34, bool onCard = false)
    {
        SceneObject window = parent.Box(name, x, y, width, height), view = window.Layer("view");
        window.SiblingIndex = 0;
        view.Add(new RectMask());
        view.Area("back", 0, 0, width, height, Rgba.Hex(color)).CatchesTouches = false;
        view.Icon("sun", "sunburst", sun.X, sun.Y, sun.Radius * 2).Color = Rgba.White.WithAlpha(light);
        // The ground around it covers its corners. One pixel more, since the mask's edge is sharp.
        Image corners = window.Plate("corners", "window_corners", -1, -1, width + 2, height + 2, corner / 34);
        corners.Color = onCard ? Card : Parchment;
        corners.CatchesTouches = false;
        return view;
    }

    /// <summary>
    /// A window into a landscape, framed. As it opens, its layers drift a little against each other. Who stands in it is added to the
    /// answer, which is cut off at the frame; places in it count from the window's upper left corner.
    /// </summary>
    /// <param name="theme">Folder of the land.</param>
    /// <param name="ground">Pixels from the window's top to the ground's upper edge; feet stand a little below.</param>
    /// <param name="scale">Pixels for each unit of the land.</param>
    /// <param name="shift">How far along the land the window stands.</param>
    /// <param name="onCard">It lies on a card, not on a popup's own ground.</param>
    /// <param name="around">Colour of any other ground.</param>
    public static SceneObject LandWindow(this SceneObject parent, string name, string theme, float x, float y, float width, float height,
        float ground, float scale = 0.8f, float shift = 200, bool onCard = false, Rgba? around = null)
    {
        SceneObject window = parent.Box(name, x, y, width, height), view = window.Layer("view");
        view.Add(new RectMask());
        float zoom = MathF.Max(width / 1080, (ground + 60) / 960);
        Image sky = view.Box("sky", width / 2 - 540 * zoom, ground + 40 - 960 * zoom, 1080 * zoom, 1920 * zoom).Add(new Image { Sprite = Land("sky") });
        SceneObject far = Strip("far", shift * 0.4f, -430, 1.05f, "far"), mid = Strip("mid", shift * 0.7f, -372, 1.08f, "mid");
        SceneObject near = Strip("ground", shift, 0, 1, "ground_1", "ground_2", "ground_3");
        view.Add(new LandDrift { Layers = [far, mid, near] });
        sky.CatchesTouches = false;

        SceneObject scene = view.Layer("scene");
        Frame(window, around ?? (onCard ? Card : Parchment));
        return scene;

        Sprite Land(string layer) => KitArt.Sprite($"land/{theme}/{layer}");

        // Tiles overlap by a pixel, else a seam shows.
        SceneObject Strip(string layer, float past, float above, float size, params string[] tiles)
        {
            SceneObject strip = view.Box(layer, 0, 0, width, height);
            float tall = size * scale, at = -past;
            for (int i = 0; at < width + LandDrift.Way; i++)
            {
                Sprite tile = Land(tiles[i % tiles.Length]);
                float wide = MathF.Round(tile.Width * tall);
                if (at + wide > -LandDrift.Way)
                    strip.Box("tile", at - 1, ground + above * scale, wide + 2, tile.Height * tall).Add(new Image { Sprite = tile, CatchesTouches = false });
                at += wide;
            }
            return strip;
        }
    }

    /// <summary>The same for a land whose sight the page changes: what it answers first is the land, then the layer for who stands before it.</summary>
    public static (LandView Land, SceneObject Scene) MovingLandWindow(this SceneObject parent, string name, string theme, float x, float y, float width, float height, bool onCard = false, Rgba? around = null)
    {
        SceneObject window = parent.Box(name, x, y, width, height), view = window.Layer("view");
        view.Add(new RectMask());
        // A sky is large and may come a few frames late: until then there is plain air, not the card.
        view.Area("air", 0, 0, width, height, Air).CatchesTouches = false;
        LandView land = view.Layer("land").Add(new LandView { Theme = new LandTheme(KitArt.Library, theme), CatchesTouches = false });
        SceneObject scene = view.Layer("scene");
        Frame(window, around ?? (onCard ? Card : Parchment));
        return (land, scene);
    }

    /// <summary>A framed picture, cut off where it is larger than its window.</summary>
    /// <param name="tall">Height of the whole picture.</param>
    public static SceneObject PictureWindow(this SceneObject parent, string name, string art, float x, float y, float width, float height, float tall, bool onCard = false)
    {
        SceneObject window = parent.Box(name, x, y, width, height), view = window.Layer("view");
        view.Add(new RectMask());
        view.Icon("picture", art, width / 2, height / 2, tall);
        Frame(window, onCard ? Card : Parchment);
        return window;
    }

    /// <summary>The ground around the window covers its corners. One pixel more, since the mask's edge is sharp.</summary>
    private static void Frame(SceneObject window, Rgba ground)
    {
        (float width, float height) = (window.Rect.SizeDelta.X, window.Rect.SizeDelta.Y);
        Image corners = window.Plate("corners", "window_corners", -1, -1, width + 2, height + 2);
        corners.Color = ground;
        corners.CatchesTouches = false;
        // Half of its line lies outside.
        window.Plate("frame", "window_frame", -4, -4, width + 8, height + 8).CatchesTouches = false;
    }
}

/// <summary>Lets the layers of a landscape come to rest one after the other when it is shown, the nearest from furthest away.</summary>
public sealed class LandDrift : Component, IFrameUpdate
{
    /// <summary>Pixels that the nearest layer comes from the side.</summary>
    public const float Way = 30;

    private const float Seconds = 0.7f;

    private float time;

    /// <summary>From the farthest to the nearest.</summary>
    public required SceneObject[] Layers { get; init; }

    public void FrameUpdate()
    {
        if (time >= Seconds) return;
        time += Time.UnscaledDelta;
        Place();
    }

    protected override void OnEnable()
    {
        time = 0;
        Place();
    }

    private void Place()
    {
        float left = 1 - MathF.Min(1, time / Seconds);
        for (int i = 0; i < Layers.Length; i++) Layers[i].Rect.AnchoredPosition = Layers[i].Rect.AnchoredPosition with { X = Layers[i].Rect.Size.X / 2 + Way * (i + 1) / Layers.Length * left * left };
    }
}
