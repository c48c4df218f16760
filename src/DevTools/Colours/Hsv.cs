/*
 * Turns a colour into hue, saturation and value with Of and back with ToRgba; alpha is not kept,
 * so callers pass it again.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.DevTools;

/// <summary>A colour as people choose it; each value runs from 0 to 1. Greys have the hue 0.</summary>
internal readonly record struct Hsv(float Hue, float Saturation, float Value)
{
    public static Hsv Of(Rgba color)
    {
        float most = MathF.Max(color.R, MathF.Max(color.G, color.B)), least = MathF.Min(color.R, MathF.Min(color.G, color.B)), range = most - least;
        if (range <= 0) return new Hsv(0, 0, most);
        // Red 1, green 0, blue 0.5 give -0.5, which becomes 5.5 / 6, about 0.92.
        float sixth = most == color.R ? (color.G - color.B) / range : most == color.G ? 2 + (color.B - color.R) / range : 4 + (color.R - color.G) / range;
        return new Hsv((sixth < 0 ? sixth + 6 : sixth) / 6, range / most, most);
    }

    public Rgba ToRgba(float alpha = 1)
    {
        (float hue, float saturation, float value) = this;
        return new Rgba(Channel(5), Channel(3), Channel(1), alpha);

        float Channel(float shift)
        {
            // At hue 1/3 green gets 5 and keeps the full value; red gets 1 and loses the saturated
            // share.
            float at = (shift + hue * 6) % 6;
            return value - value * saturation * Math.Clamp(MathF.Min(at, 4 - at), 0, 1);
        }
    }
}
