using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>One spawned unit: the settings of its row as they hold for it, its own attributes, level and health.</summary>
public sealed class UnitRuntimeData
{
    public const float MinimumSizeScale = 0.1f;
    public const float MaximumSizeScale = 2.0f;

    /// <summary>Id of this spawn.</summary>
    public string unitId = "";

    /// <summary>Name of the row and of the template.</summary>
    public string prefabName = "";

    public UnitData? unitData;
    public UnitCamp camp;
    public UnitRole role;
    public UnitElement element;
    public int unitLevel = 1;
    public Vector3 spawnPosition;
    public bool hasSuperArmor;
    public bool playHurtAnimation = true;
    public bool isStationary;
    public UnitAttackType attackType;
    public float meleeReach;

    /// <summary>Whether <see cref="weaponCategory"/> counts: only the hero holds a weapon.</summary>
    public bool hasWeaponCategory;
    public BattleWeaponCategory weaponCategory;
    public AudioData? weaponAttackSFX;
    public BulletData? bulletData;
    public BulletEmissionSettings? bulletEmission = new();
    public VFXData? deathVFX;
    public VFXData? moveVFX;
    public UnitGlowTier glowTier;
    public float sizeScale = 1;
    public UnitAttributeSet? attributes = new();
    public float currentHealth;

    public float ResolvedSizeScale => ResolveSizeScale(sizeScale);

    public float GetAttribute(AttributeType type) => attributes?.Get(type) ?? 0;

    /// <summary>A scale in its limits; 1 for what is no number.</summary>
    public static float ResolveSizeScale(float value) => float.IsFinite(value) ? Math.Clamp(value, MinimumSizeScale, MaximumSizeScale) : 1;
}
