using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>A band through points, with a picture along it: beams, ropes.</summary>
public sealed class LineRenderer : WorldRenderer, ITinted
{
    private Vector3[] points = [];
    private Ribbon.Knot[] knots = [];

    /// <summary>What lies along the band, drawn from left to right; plain without one.</summary>
    public Picture? Picture { get; set; }

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>Width in world units.</summary>
    public float Width { get; set; } = 0.1f;

    /// <summary>How often the picture lies along the whole line.</summary>
    public float TextureScale { get; set; } = 1;

    /// <summary>How far the picture is shifted along the line; 1 is its length.</summary>
    public float Phase { get; set; }

    public bool Light { get; set; }

    /// <summary>Points count in the world; else they move with the object.</summary>
    public bool WorldSpace { get; set; } = true;

    /// <summary>Number of points; new ones stand at the origin.</summary>
    public int PointCount
    {
        get => points.Length;
        set
        {
            if (value == points.Length) return;
            Array.Resize(ref points, value);
            knots = new Ribbon.Knot[value];
        }
    }

    public void SetPoint(int index, Vector3 point) => points[index] = point;

    protected internal override void Draw(WorldView view)
    {
        if (points.Length < 2 || Color.A <= 0) return;
        Matrix3x2 place = WorldSpace ? view.ToScreen : Transform.WorldMatrix * view.ToScreen;
        float half = Width / 2 * view.Camera.PixelsPerUnit;
        Ink ink = Ink.Of(Color, default, 0, Light);
        for (int i = 0; i < points.Length; i++)
        {
            Vector2 at = Vector2.Transform(new Vector2(points[i].X, points[i].Y), place);
            knots[i] = new Ribbon.Knot(at, half, (float)i / (points.Length - 1) * TextureScale + Phase, ink);
        }
        Ribbon.Draw(view, (Picture ?? Drawing.Picture.White).Id, knots);
    }
}
