using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>
/// A slice of a disc of radius 1 with its tip at the object's place, opening downwards: turn and scale the object. Marks ranges
/// on the ground; a whole disc at 360 degrees.
/// </summary>
public sealed class SectorRenderer : WorldRenderer, ITinted
{
    private const float StepDegrees = 7.5f;

    /// <summary>Width of the line along the arc as a share of the radius.</summary>
    private const float RimWidth = 0.04f;

    /// <summary>Opening in degrees.</summary>
    public float Angle { get; set; } = 60;

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>Colour of the line along the arc; none where its alpha is 0.</summary>
    public Rgba RimColor { get; set; } = Rgba.Clear;

    protected internal override void Draw(WorldView view)
    {
        float angle = Math.Clamp(Angle, 0, 360);
        if (angle <= 0) return;
        Matrix3x2 place = Transform.WorldMatrix * view.ToScreen;
        // Two steps are one quad: tip, and three points of the arc.
        int steps = Math.Max(2, (int)MathF.Ceiling(angle / StepDegrees / 2) * 2);
        var tip = Vector2.Transform(Vector2.Zero, place);
        Ink fill = Ink.Tint(Color), rim = Ink.Tint(RimColor);
        for (int i = 0; i < steps; i += 2)
        {
            Vector2 a = Arc(i), b = Arc(i + 1), c = Arc(i + 2);
            if (Color.A > 0) view.Add(Picture.White.Id, tip, Vector2.Transform(a, place), Vector2.Transform(b, place), Vector2.Transform(c, place), fill);
            if (RimColor.A <= 0) continue;
            Rim(a, b);
            Rim(b, c);
        }

        Vector2 Arc(int step)
        {
            (float sin, float cos) = MathF.SinCos((step * angle / steps - angle / 2) * MathF.PI / 180);
            return new Vector2(sin, -cos);
        }

        void Rim(Vector2 from, Vector2 to)
        {
            const float inside = 1 - RimWidth;
            view.Add(Picture.White.Id, Vector2.Transform(from, place), Vector2.Transform(to, place),
                Vector2.Transform(to * inside, place), Vector2.Transform(from * inside, place), rim);
        }
    }
}
