using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Ui;

/// <summary>A soft band of light that runs over the graphic on the same object, from left to right, again and again.</summary>
public sealed class ShineEffect : GraphicEffect, IFrameUpdate
{
    /// <summary>Strips that make up the band's soft edges.</summary>
    private const int Strips = 10;

    private float factor = -1;

    /// <summary>Seconds from one run to the next; 0 if only <see cref="Factor"/> moves the band.</summary>
    public float Period { get; set; } = 3;

    /// <summary>Seconds that one run takes.</summary>
    public float Duration { get; set; } = 0.7f;

    /// <summary>Width of the band as a share of the graphic's.</summary>
    public float Width { get; set; } = 0.35f;

    /// <summary>Brightness in the middle of the band.</summary>
    public float Strength { get; set; } = 0.55f;

    /// <summary>Where the band is: outside at 0 and 1, in the middle at 0.5.</summary>
    public float Factor
    {
        get => factor;
        set
        {
            if (factor == value) return;
            factor = value;
            Refresh();
        }
    }

    public void FrameUpdate()
    {
        if (Period <= 0) return;
        float at = (float)(Time.UnscaledNow % Period) / MathF.Max(Duration, 0.01f);
        Factor = MathF.Min(at, 1);
    }

    public override void Change(DrawList list, in Matrix3x2 place, float alpha)
    {
        if (factor is <= 0 or >= 1) return;
        int count = list.Count;
        float left = float.PositiveInfinity, right = float.NegativeInfinity;
        foreach (ref readonly Quad quad in list.Quads)
        {
            left = MathF.Min(left, MathF.Min(quad.A.X, quad.B.X));
            right = MathF.Max(right, MathF.Max(quad.A.X, quad.B.X));
        }
        float width = (right - left) * Width, from = left - width + (right - left + width) * factor, strip = width / Strips;
        for (int i = 0; i < Strips; i++)
        {
            float light = Strength * alpha * MathF.Pow(MathF.Sin((i + 0.5f) / Strips * MathF.PI), 2);
            // Silhouettes without opacity only add their colour.
            var ink = new Ink(0, Rgba.Pack(light, light, light, 0));
            for (int k = 0; k < count; k++) AddStrip(list, list.Quads[k], from + i * strip, from + (i + 1) * strip, ink);
        }
    }

    private static void AddStrip(DrawList list, Quad source, float from, float to, in Ink ink)
    {
        float width = source.B.X - source.A.X;
        if (width <= 0) return;
        float start = Math.Clamp((from - source.A.X) / width, 0, 1), end = Math.Clamp((to - source.A.X) / width, 0, 1);
        if (end <= start) return;
        ref Quad quad = ref list.Add(source.Picture, ink);
        quad.A = Vector2.Lerp(source.A, source.B, start);
        quad.B = Vector2.Lerp(source.A, source.B, end);
        quad.C = Vector2.Lerp(source.D, source.C, end);
        quad.D = Vector2.Lerp(source.D, source.C, start);
        float span = source.U1 - source.U0;
        (quad.U0, quad.U1, quad.V0, quad.V1) = (source.U0 + span * start, source.U0 + span * end, source.V0, source.V1);
    }
}
