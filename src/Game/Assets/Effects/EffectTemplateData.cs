using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>How an effect moves as a whole; each stands for one of the behaviours.</summary>
public enum EffectBehaviour { None, Arc, Follow, Laser, Pieces, Split, Zone, RangeLine, RangeSector }

/// <summary>Particles of an effect.</summary>
public sealed class EffectPart
{
    /// <summary>How they look and move.</summary>
    public ParticleStyle? style { get; set; }

    /// <summary>Where they come from, relative to the effect: world units, or pixels on a canvas.</summary>
    public Vector2 offset { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float turn { get; set; }

    /// <summary>Height as a share of the width; what lies on the ground is flat.</summary>
    public float flat { get; set; } = 1;
}

/// <summary>What an effect looks like. Its name is the key of the effect and the address of its template.</summary>
public sealed class EffectTemplateData : DataAsset
{
    /// <summary>Particles, from back to front. Those of Split are the two halves.</summary>
    public List<EffectPart> parts { get; set; } = [];

    /// <summary>Shown on a canvas instead of in the world.</summary>
    public bool onCanvas { get; set; }

    /// <summary>How it moves.</summary>
    public EffectBehaviour behaviour { get; set; }

    /// <summary>Drawings of the flying thing, the pieces, or the beam.</summary>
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
