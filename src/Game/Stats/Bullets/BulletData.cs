using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>Whom a projectile hits.</summary>
public enum BulletAttackRangeType
{
    /// <summary>One unit at the point of impact, its target before others.</summary>
    Single = 0,

    /// <summary>Every opponent around the point of impact.</summary>
    Area = 1,

    /// <summary>The nearest opponent who stands where it lands.</summary>
    GroundSingle = 2,
}

/// <summary>One kind of projectile.</summary>
public sealed class BulletData : DataAsset
{
    /// <summary>The name by which it is looked up; the row's own name where this is empty.</summary>
    public string bulletName { get; set; } = "";

    /// <summary>Address of the template; its component decides the motion.</summary>
    public AssetReference prefab { get; set; }

    /// <summary>World units a second.</summary>
    public float moveSpeed { get; set; } = 8;

    /// <summary>Seconds until it disappears; 0 or less for no limit.</summary>
    [OrZero]
    public float lifeTime { get; set; } = 3;

    /// <summary>Whom it hits.</summary>
    public BulletAttackRangeType attackRangeType { get; set; }

    /// <summary>Its radius on the ground, for GroundSingle.</summary>
    public float groundHitRadius { get; set; } = 0.35f;

    /// <summary>Its radius, for Area.</summary>
    public float hitRadius { get; set; } = 0.2f;

    /// <summary>Effect of a hit.</summary>
    public VFXData? impactVFX { get; set; }

    /// <summary>Sound of a hit.</summary>
    public AudioData? impactSFX { get; set; }

    /// <summary>Volume of that sound, 0 to 1.</summary>
    public float impactSFXVolume { get; set; } = 0.88f;

    /// <summary>Seconds within which the sound is not repeated.</summary>
    public float impactSFXMinInterval { get; set; } = 0.05f;

    /// <summary>How the camera shakes where it comes down.</summary>
    public CameraShakeData? impactCameraShake { get; set; }

    /// <summary>What it leaves on the ground where it comes down on nobody.</summary>
    public DecalData? missDecal { get; set; }

    public string RuntimeKey => string.IsNullOrEmpty(bulletName) ? Name : bulletName;

    public bool IsAreaAttack => attackRangeType == BulletAttackRangeType.Area;

    public bool IsGroundSingleAttack => attackRangeType == BulletAttackRangeType.GroundSingle;
}
