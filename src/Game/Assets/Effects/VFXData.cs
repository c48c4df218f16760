using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>Who owns the instances of an effect.</summary>
public enum VFXManageMode
{
    /// <summary>Made for one play and destroyed when it is released.</summary>
    Manual = 0,
    Pooled = 1,

    /// <summary>One particle system serves all plays.</summary>
    ManagedParticle = 2,
}

/// <summary>One visual effect; its name is its key.</summary>
public sealed class VFXData : DataAsset
{
    /// <summary>Whether callers cannot scale it.</summary>
    public bool useFixScale { get; set; }

    /// <summary>Who owns its instances.</summary>
    public VFXManageMode manageMode { get; set; } = VFXManageMode.Pooled;

    /// <summary>Seconds of game time until it is released by itself; negative for never.</summary>
    [AnyNumber]
    public float lifeTime { get; set; } = 1;

    public string vfxKey => Name;
}
