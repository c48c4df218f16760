using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>How an effect moves as a whole; each stands for one of the behaviours.</summary>
public enum EffectBehaviour { None, Arc, Follow, Laser, Pieces, Split, Zone, RangeLine, RangeSector }

/// <summary>A part of an effect: particles, or a figure that plays its clip "Play" once.</summary>
public sealed class EffectPart
{
    /// <summary>How the particles look and move.</summary>
    public ParticleStyle? style { get; set; }

    /// <summary>The drawing of a figure, which stands there instead of particles. In the world only.</summary>
    public string figure { get; set; } = "";

    /// <summary>How large the figure is beside what the cast says.</summary>
    public float size { get; set; } = 1;

    /// <summary>Lies under all who fight, as everything flat does, so that it never hides them.</summary>
    public bool behind { get; set; }

    /// <summary>Where it is, relative to the effect: world units, or pixels on a canvas.</summary>
    public Vector2 offset { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    [AnyNumber]
    public float turn { get; set; }

    /// <summary>Height as a share of the width; what lies on the ground is flat.</summary>
    public float flat { get; set; } = 1;
}

/// <summary>What an effect looks like. Its name is the key of the effect and the address of its template.</summary>
public sealed class EffectTemplateData : DataAsset
{
    /// <summary>What it is made of, from back to front. Those of Split are the two halves.</summary>
    public List<EffectPart> parts { get; set; } = [];

    /// <summary>Shown on a canvas instead of in the world.</summary>
    public bool onCanvas { get; set; }

    /// <summary>How it moves.</summary>
    public EffectBehaviour behaviour { get; set; }

    /// <summary>Drawings of the flying thing, the pieces, or the beam.</summary>
    [Address]
    public string[] drawings { get; set; } = [];

    /// <summary>Colour set of those drawings.</summary>
    public string colorSet { get; set; } = "";

    /// <summary>Multiplies those that are drawn white.</summary>
    public Rgba color { get; set; } = Rgba.White;

    /// <summary>Seconds of a flight.</summary>
    public float duration { get; set; } = 0.5f;

    /// <summary>Height of an arc or a bounce in world units.</summary>
    public float height { get; set; } = 1.2f;

    /// <summary>Played where pieces land.</summary>
    public VFXData? landingEffect { get; set; }

    /// <summary>Heard where pieces land.</summary>
    public AudioData? landingSound { get; set; }
}
