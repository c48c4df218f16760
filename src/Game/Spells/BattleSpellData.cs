using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Spells;

/// <summary>One kind of tune as its row tells it, at level one. Distances are world units.</summary>
public sealed partial class BattleSpellData : DataAsset, IValidatedRow
{
    /// <summary>Its key: the row's name.</summary>
    public string spellName { get; set; } = "";

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Sound of its beginning.</summary>
    public AudioData? castSFX { get; set; }

    /// <summary>Volume of that sound, 0 to 1.</summary>
    public float castSFXVolume { get; set; } = 0.82f;

    /// <summary>Sound of its effect.</summary>
    public AudioData? effectSFX { get; set; }

    /// <summary>Volume of that sound, 0 to 1.</summary>
    public float effectSFXVolume { get; set; } = 0.88f;

    public float cooldownSeconds { get; set; } = 10;

    public BattleSpellTriggerPolicy triggerPolicy { get; set; }

    /// <summary>Seconds from its beginning to its effect.</summary>
    public float effectDelaySeconds { get; set; }

    public SpellEffectType effectType { get; set; }

    public SpellEnemyTargetScope enemyTargetScope { get; set; }

    public SpellEnemySelectionMode enemySelectionMode { get; set; }

    /// <summary>The main value: damage, health given back, or percent of attack speed.</summary>
    [OrZero]
    public float effectValue { get; set; } = 100;

    public SpellHealValueMode healValueMode { get; set; }

    public float selfHealDurationSeconds { get; set; } = 1;

    public float selfHealTickIntervalSeconds { get; set; } = 0.1f;

    /// <summary>Radius within which it hits several.</summary>
    public float effectRadius { get; set; } = 1.5f;

    /// <summary>Half the width of the lane that it pierces.</summary>
    public float lineWidth { get; set; } = 0.6f;

    /// <summary>Hits of a repeated tune.</summary>
    public int repeatCount { get; set; } = 1;

    public float repeatIntervalSeconds { get; set; } = 0.2f;

    /// <summary>What it shoots, if anything.</summary>
    public BulletData? projectileBulletData { get; set; }

    /// <summary>Projectiles of a rain.</summary>
    public int projectileCount { get; set; } = 12;

    /// <summary>Width and depth of the ground on which a rain falls.</summary>
    public Vector2 projectileAreaSize { get; set; } = new(2.4f, 1.5f);

    /// <summary>Distance that the places where they land keep, if they can.</summary>
    public float projectileMinimumSpacing { get; set; } = 0.35f;

    public float projectileIntervalSeconds { get; set; } = 0.06f;

    /// <summary>Where a projectile of a rain begins, from the place where it lands: to the left, so 0 or less.</summary>
    public float projectileHorizontalOffset { get; set; } = -0.8f;

    /// <inheritdoc cref="projectileHorizontalOffset"/>
    public float projectileSpawnHeight { get; set; } = 4.5f;

    /// <summary>Seconds that a projectile flies which holds its target up.</summary>
    public float primaryProjectileFlightDurationSeconds { get; set; } = 0.18f;

    public SpellControlType controlType { get; set; }

    public float controlDurationSeconds { get; set; } = 0.5f;

    public bool controlDurationGrowsWithLevel { get; set; }

    /// <summary>How many it holds up, one after the other.</summary>
    public int sequenceTargetCount { get; set; } = 3;

    public float primaryProjectileLaunchIntervalSeconds { get; set; } = 0.1f;

    public float primaryProjectileEntryAngleDegrees { get; set; } = 18;

    /// <summary>How far outside the picture such a projectile begins, as a share of the picture.</summary>
    public float primaryProjectileOffscreenViewportPadding { get; set; } = 0.08f;

    /// <summary>Damage of the second blow.</summary>
    public float secondaryDamage { get; set; } = 380;

    public bool secondaryDamageGrowsWithLevel { get; set; } = true;

    /// <summary>Seconds that an aura lasts.</summary>
    public float durationSeconds { get; set; } = 5;

    /// <summary>The aura heals by the main value again and again.</summary>
    public bool periodicHeal { get; set; }

    public float periodicIntervalSeconds { get; set; } = 1;

    /// <summary>The aura quickens attacks by the main value, in percent.</summary>
    public bool boostAttackSpeed { get; set; }

    /// <summary>Health points that each hit costs less during the aura.</summary>
    public float flatDamageReduction { get; set; }

    public bool flatDamageReductionGrowsWithLevel { get; set; } = true;

    /// <summary>Damage that each hit does more during the aura.</summary>
    public float damageBonus { get; set; }

    public bool damageBonusGrowsWithLevel { get; set; } = true;

    /// <summary>How much larger its bearer looks during the aura.</summary>
    public float visualScaleMultiplier { get; set; } = 1;

    /// <summary>Seen when it begins, once, at whoever plays it.</summary>
    public VFXData? castVFX { get; set; }

    /// <summary>Seen on whom it acts.</summary>
    public VFXData? effectVFX { get; set; }
}
