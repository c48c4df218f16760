using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>Round-cornered windows with the sun behind whoever stands in them.</summary>
internal static class WindowKit
{
    private static readonly Rgba Parchment = Rgba.Hex("FFF3DC"), Card = Rgba.Hex("FFEFD2");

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
}
