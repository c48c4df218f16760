using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>Colours of texts and areas on pages.</summary>
public static class KitColors
{
    public static readonly Rgba White = Rgba.White;

    /// <summary>The darkest line on coloured grounds.</summary>
    public static readonly Rgba Ink = Rgba.Hex("43213F");

    /// <summary>Scrims and the deepest shade of the interface.</summary>
    public static readonly Rgba Deep = Rgba.Hex("2E1635");

    // On parchment, without outline.
    public static readonly Rgba Soft = Rgba.Hex("6B3B4C");
    public static readonly Rgba Quiet = Rgba.Hex("9A6A68");
    public static readonly Rgba Good = Rgba.Hex("2F8A3E");
    public static readonly Rgba Bad = Rgba.Hex("C22E4E");

    /// <summary>Headings on dark plates.</summary>
    public static readonly Rgba Gold = Rgba.Hex("FFE08A");

    /// <summary>What great golden words reach at their lower edge; see <see cref="Label.Foot"/>.</summary>
    public static readonly Rgba GoldFoot = Rgba.Hex("FFB21F");

    /// <summary>A price that the player cannot pay.</summary>
    public static readonly Rgba Poor = Rgba.Hex("FFC0B4");

    /// <summary>Names of locked tabs.</summary>
    public static readonly Rgba Faded = Rgba.Hex("B9A6C4");

    // Outlines of texts on coloured faces.
    public static readonly Rgba LinePrimary = Rgba.Hex("5E2418");
    public static readonly Rgba LineSecondary = Rgba.Hex("123B5A");
    public static readonly Rgba LineDanger = Rgba.Hex("520D35");
    public static readonly Rgba LineDisabled = Rgba.Hex("4B3F55");
}
