using System.Globalization;

namespace HammerHatch.Engine.Drawing;

/// <summary>A colour with straight (not premultiplied) alpha; each channel runs from 0 to 1.</summary>
public readonly record struct Rgba(float R, float G, float B, float A = 1f)
{
    public static readonly Rgba White = new(1, 1, 1);
    public static readonly Rgba Black = new(0, 0, 0);
    public static readonly Rgba Clear = new(0, 0, 0, 0);

    public Rgba WithAlpha(float alpha) => new(R, G, B, alpha);

    public static Rgba operator *(Rgba a, Rgba b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Rgba Lerp(Rgba a, Rgba b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without a leading "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Rgba color)
    {
        color = White;
        if (text.StartsWith("#")) text = text[1..];
        if (text.Length is not (6 or 8) ||
            !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        if (text.Length == 6) value = (value << 8) | 0xFF;
        color = new Rgba((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>Reads a colour that is written in code; a malformed text is a coding mistake.</summary>
    public static Rgba Hex(string text) =>
        TryParse(text, out Rgba color) ? color : throw new FormatException($"'{text}' is no colour: write RRGGBB or RRGGBBAA.");

    /// <summary>"RRGGBB", or "RRGGBBAA" where it is not opaque.</summary>
    public override string ToString()
    {
        static int Byte(float v) => (int)MathF.Round(Math.Clamp(v, 0, 1) * 255);
        return A >= 1 ? $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}" : $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";
    }

    /// <summary>Packs the colour premultiplied into four bytes, red in the lowest.</summary>
    public uint Premultiplied()
    {
        float a = Math.Clamp(A, 0, 1);
        return Pack(R * a, G * a, B * a, a);
    }

    internal static uint Pack(float r, float g, float b, float a)
    {
        static uint Byte(float v) => (uint)(Math.Clamp(v, 0f, 1f) * 255f + 0.5f);
        return Byte(r) | Byte(g) << 8 | Byte(b) << 16 | Byte(a) << 24;
    }
}
