using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Colours as the painting library takes them: a byte for each channel.</summary>
internal static class SkiaColors
{
    public static SKColor ToSkia(this Rgba color) => new(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));

    /// <summary>The nearest byte to a share from 0 to 1.</summary>
    public static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
