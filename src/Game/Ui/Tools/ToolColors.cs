using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>Colours of the tools for those who make the game: neutral greys, so that nothing colours the eye of who judges art.</summary>
public static class ToolColors
{
    public static readonly Rgba Ground = Rgba.Hex("1B1C21");
    public static readonly Rgba Plate = Rgba.Hex("262B36");
    public static readonly Rgba Face = Rgba.Hex("333840");
    public static readonly Rgba Field = Rgba.Hex("292E36");
    public static readonly Rgba Focus = Rgba.Hex("4D5766");
    public static readonly Rgba Track = Rgba.Hex("14171A");
    public static readonly Rgba Line = Rgba.Hex("3A404C");

    public static readonly Rgba Text = Rgba.Hex("F2F5F8");
    public static readonly Rgba Quiet = Rgba.Hex("A3ADBA");
    public static readonly Rgba Off = Rgba.Hex("6C7582");

    /// <summary>Writes or plays.</summary>
    public static readonly Rgba Blue = Rgba.Hex("298FC7");

    /// <summary>Is chosen.</summary>
    public static readonly Rgba Chosen = Rgba.Hex("5794FF");

    public static readonly Rgba Good = Rgba.Hex("2ED152");
    public static readonly Rgba Bad = Rgba.Hex("FF6B6B");
    public static readonly Rgba Warning = Rgba.Hex("FFC04A");
}
