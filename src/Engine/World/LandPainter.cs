using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>How a land is seen: all in pixels of the picture, y down.</summary>
/// <param name="Area">The window that it fills.</param>
/// <param name="GroundTop">Height of the ground's upper edge.</param>
/// <param name="Zoom">Pixels that a unit of the ground's drawing takes.</param>
/// <param name="Shift">How far the view has moved along the ground, in units of its drawing; farther layers move less.</param>
/// <param name="ShowGround">Draws the ground too; else only what lies behind it.</param>
/// <param name="IsGroundHiding">Ground stands before it: what that hides is not drawn.</param>
public readonly record struct LandSight(Box Area, float GroundTop, float Zoom, float Shift, bool ShowGround = true, bool IsGroundHiding = false);

/// <summary>Lays the layers of a land behind each other. One place for battles and for the windows of pages.</summary>
public static class LandPainter
{
    // How much of the ground's way and of its zoom a layer takes part in, and the height in its drawing that meets the ground's edge.
    private const float FarWay = 0.3f, FarZoom = 0.45f, FarFoot = 430, FarGrowth = 1.05f;
    private const float MidWay = 0.6f, MidZoom = 0.75f, MidFoot = 372, MidGrowth = 1.08f;

    /// <summary>The far layer stands this far to the left, so that its best part is seen first.</summary>
    private const float FarStart = 90;

    /// <summary>Height of the ground's drawings; what is seen below them is earth.</summary>
    private const float GroundHeight = 880;

    /// <summary>From this height down, nothing shows through the ground's drawings.</summary>
    private const float GroundSolid = 76;

    private static readonly Rgba Earth = Rgba.Hex("573046");

    /// <summary>Has a land painted before it is shown, each layer as large as it will be seen.</summary>
    /// <param name="zoom">Pixels that a unit of the ground's drawing will take.</param>
    public static Task Prepare(LandTheme theme, LandHour hour, float zoom)
    {
        return Task.WhenAll(
            Layer(LandLayer.Sky, 1, theme.Sky), Layer(LandLayer.Far, ZoomOf(zoom, FarZoom), theme.Far), Layer(LandLayer.Mid, ZoomOf(zoom, MidZoom), theme.Mid),
            Pictures.Prepare(theme.Ground, zoom));

        Task Layer(LandLayer layer, float scale, Picture picture) => Pictures.Prepare(theme.Lights(hour, layer) is { } lights ? [picture, lights] : [picture], scale);
    }

    public static void Draw(DrawList list, LandTheme theme, LandHour hour, in LandSight sight, in Matrix3x2 place, Rgba color)
    {
        Box area = sight.Area;
        float middle = (area.Left + area.Right) / 2, ground = sight.GroundTop;
        float fill = MathF.Max(area.Width / 1080, (ground - area.Top + 60) / 960);
        // Without a graphics card, most of a frame's time goes into pixels.
        if (sight.IsGroundHiding) area = area with { Bottom = MathF.Min(area.Bottom, ground + GroundSolid * sight.Zoom) };
        Layer(list, theme, hour, LandLayer.Sky, theme.Sky, place, color, area,
            new Box(middle - 540 * fill, ground + 40 - 960 * fill, middle + 540 * fill, ground + 40 + 960 * fill));

        float far = ZoomOf(sight.Zoom, FarZoom), mid = ZoomOf(sight.Zoom, MidZoom);
        Tiles(list, theme, hour, LandLayer.Far, theme.Far, place, color, area,
            middle - (540 + FarStart + sight.Shift * FarWay) * far, ground - FarFoot * far, far, far * FarGrowth);
        Tiles(list, theme, hour, LandLayer.Mid, theme.Mid, place, color, area,
            middle - (540 + sight.Shift * MidWay) * mid, ground - MidFoot * mid, mid, mid * MidGrowth);
        if (!sight.ShowGround) return;

        Rgba tint = theme.Tint(hour, LandLayer.Ground) * color;
        if (ground + GroundHeight * sight.Zoom < area.Bottom)
            list.Add(Picture.White.Id, place, area.Left, ground + (GroundHeight - 2) * sight.Zoom, area.Right, area.Bottom, Ink.Tint(Earth * tint));
        float width = theme.Ground[0].Width * sight.Zoom, start = middle - (540 + sight.Shift) * sight.Zoom;
        for (int i = (int)MathF.Floor((area.Left - start) / width); start + i * width < area.Right; i++)
        {
            Picture chunk = theme.Ground[(i % theme.Ground.Count + theme.Ground.Count) % theme.Ground.Count];
            Tile(list, chunk, place, area, new Box(start + i * width, ground, start + (i + 1) * width, ground + chunk.Height * sight.Zoom), Ink.Tint(tint));
        }
    }

    private static float ZoomOf(float ground, float share) => 1 + (ground - 1) * share;

    private static void Tiles(DrawList list, LandTheme theme, LandHour hour, LandLayer layer, Picture picture, in Matrix3x2 place, Rgba color,
        in Box area, float start, float top, float zoom, float zoomY)
    {
        float width = picture.Width * zoom, bottom = top + picture.Height * zoomY;
        for (float x = start + MathF.Floor((area.Left - start) / width) * width; x < area.Right; x += width)
            Layer(list, theme, hour, layer, picture, place, color, area, new Box(x, top, x + width, bottom));
    }

    private static void Layer(DrawList list, LandTheme theme, LandHour hour, LandLayer layer, Picture picture, in Matrix3x2 place, Rgba color,
        in Box area, in Box box)
    {
        Tile(list, picture, place, area, box, Ink.Tint(theme.Tint(hour, layer) * color));
        if (theme.Lights(hour, layer) is { } lights) Tile(list, lights, place, area, box, Ink.Of(color, default, 0, light: true));
    }

    /// <summary>
    /// A drawing's edge is soft where it is cut: without its outermost unit, tiles join without a seam. What lies outside the window
    /// is cut off.
    /// </summary>
    private static void Tile(DrawList list, Picture picture, in Matrix3x2 place, in Box area, in Box box, in Ink ink)
    {
        Box seen = box.Intersect(area);
        if (seen.Width <= 0 || seen.Height <= 0) return;
        float edge = 1 / picture.Width, perX = (1 - 2 * edge) / box.Width, perY = 1 / box.Height;
        list.Add(picture.Id, place, seen.Left, seen.Top, seen.Right, seen.Bottom, ink,
            edge + (seen.Left - box.Left) * perX, (seen.Top - box.Top) * perY, edge + (seen.Right - box.Left) * perX, (seen.Bottom - box.Top) * perY);
    }
}
