using System.Numerics;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Engine.World;

/// <summary>
/// How particles come, move and go. Pairs are a smallest and a largest value, from which each particle draws. Lengths are world
/// units, or pixels in the user interface; angles are degrees, 0 to the right, counter-clockwise.
/// </summary>
public sealed class ParticleStyle : DataAsset
{
    /// <summary>Effect drawings, from which each particle draws one.</summary>
    [Address]
    public string[] Drawings { get; set; } = [];

    /// <summary>Colour sets for them, in turn; none for the plain one.</summary>
    public string[] ColorSets { get; set; } = [];

    /// <summary>Particles that come at once.</summary>
    public int Burst { get; set; }

    /// <summary>Particles a second after that.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds before the first one comes.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds for which they come; then it begins anew or ends.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Seconds that a particle lasts.</summary>
    public Vector2 Life { get; set; } = new(0.5f, 0.8f);

    public Vector2 Speed { get; set; }

    /// <summary>Middle of the directions in which they set off.</summary>
    [AnyNumber]
    public float Direction { get; set; } = 90;

    /// <summary>How far apart the directions lie.</summary>
    [OrZero]
    public float Spread { get; set; } = 360;

    /// <summary>Width and height of the area in which they come.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Change of speed a second.</summary>
    public Vector2 Pull { get; set; }

    /// <summary>Share of the speed that is lost in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Multiplies the drawing's size.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Multiplies the size from the particle's beginning (0) to its end (1).</summary>
    public Curve? SizeOverLife { get; set; }

    /// <summary>Opacity over its life; without a curve it fades in the last third.</summary>
    public Curve? AlphaOverLife { get; set; }

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>Colour at the end of its life.</summary>
    public Rgba EndColor { get; set; } = Rgba.White;

    /// <summary>Turn at the beginning.</summary>
    public Vector2 Turn { get; set; }

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Turned along its way, for drawings that fly to the right.</summary>
    public bool AlongWay { get; set; }

    /// <summary>Particles stay where they are in the world when their object moves on.</summary>
    public bool InWorld { get; set; } = true;

    internal int MostAlive => Math.Clamp(Burst * (Loops && Duration > 0 ? (int)MathF.Ceiling(Life.Y / Duration) + 1 : 1) + (int)MathF.Ceiling(Rate * Life.Y) + 1, 1, 400);
}
