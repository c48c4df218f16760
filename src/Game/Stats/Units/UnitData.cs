using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>One kind of battle unit: the hero, an enemy, the body of a pet.</summary>
public sealed partial class UnitData : DataAsset
{
    /// <summary>The key of the row and the name of the unit's template.</summary>
    public string unitName { get; set; } = "";

    /// <summary>Text key of the shown name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    /// <summary>The rarity that an enemy of this kind shows.</summary>
    public Rarity enemyDisplayRarity { get; set; } = Rarity.Common;

    /// <summary>What the row may be used for.</summary>
    public UnitUsage unitUsage { get; set; } = UnitUsage.EnemyOnly;

    /// <summary>Decides advantages in damage; the hero has none.</summary>
    public UnitElement element { get; set; } = UnitElement.Leaf;

    /// <summary>Rank as an enemy.</summary>
    public EnemyRank enemyRank { get; set; } = EnemyRank.Normal;

    /// <summary>Whether hits neither push nor interrupt it.</summary>
    public bool hasSuperArmor { get; set; }

    /// <summary>Whether hits show on it.</summary>
    public bool playHurtAnimation { get; set; } = true;

    /// <summary>Whether it stays where it stands.</summary>
    public bool isStationary { get; set; }

    /// <summary>Melee or ranged; the hero's comes from the weapon.</summary>
    public UnitAttackType attackType { get; set; } = UnitAttackType.Melee;

    /// <summary>World units that a melee attack reaches beyond the bodies.</summary>
    public float meleeReach { get; set; }

    /// <summary>What a ranged unit shoots.</summary>
    public BulletData? bulletData { get; set; }

    /// <summary>Sound of its first appearance.</summary>
    public AudioData? entrySFX { get; set; }

    /// <summary>Effect of its end.</summary>
    public VFXData? deathVFX { get; set; }

    /// <summary>Sound of its end.</summary>
    public AudioData? deathSFX { get; set; }

    /// <summary>Dust at the hero's feet; no other unit has it.</summary>
    public VFXData? moveVFX { get; set; }

    /// <summary>Outline of light.</summary>
    public UnitGlowTier glowTier { get; set; }

    /// <summary>Damage and Health at level 1.</summary>
    public List<UnitAttributeValue?>? baseAttributes { get; set; } = [];

    /// <summary>Weight of the growth with each level.</summary>
    public float growthRate { get; set; } = 1;

    /// <summary>CritRate, Dodge and Lifesteal, each from 0 to 1.</summary>
    public List<UnitAdvancedAttributeValue?>? advancedAttributes { get; set; } = [];

    /// <summary>AttackSpeed and MoveSpeed; AttackRange too for ranged units.</summary>
    public List<UnitAttributeValue?>? unitAttributes { get; set; } = [];

    public bool IsPlayerCharacter => unitUsage == UnitUsage.Player;

    public bool UsesUnitAttackConfiguration => !IsPlayerCharacter;

    public bool CanBeUsedAsEnemy => unitUsage is UnitUsage.EnemyOnly or UnitUsage.Both;

    public bool CanBeUsedAsPet => unitUsage is UnitUsage.PetOnly or UnitUsage.Both;

    public UnitAttackType ResolvedAttackType => IsPlayerCharacter ? UnitAttackType.Melee : attackType;

    public UnitElement ResolvedElement => IsPlayerCharacter ? UnitElement.None : element;

    public bool IsRangedAttack => !IsPlayerCharacter && attackType == UnitAttackType.Ranged;

    public bool IsMeleeAttack => !IsPlayerCharacter && attackType == UnitAttackType.Melee;

    public float ResolvedMeleeReach => IsPlayerCharacter || IsRangedAttack ? 0 : MathF.Max(0, meleeReach);

    public float ResolvedGrowthRate => UtilityNumberRule.QuantizeGrowthWeight(growthRate);

    /// <summary>An attribute from whichever group has it, else 0.</summary>
    public float GetBaseAttribute(AttributeType type)
    {
        if (TryGetBaseAttribute(baseAttributes, type, out float value) || TryGetAdvancedAttribute(advancedAttributes, type, out value)) return value;
        TryGetBaseAttribute(unitAttributes, type, out value);
        return value;
    }

    public static bool TryGetBaseAttribute(List<UnitAttributeValue?>? entries, AttributeType type, out float value)
    {
        UnitAttributeValue? entry = entries?.Find(entry => entry?.attributeData?.attributeType == type);
        value = MathF.Max(0, entry?.baseValue ?? 0);
        return entry != null;
    }

    public static bool TryGetAdvancedAttribute(List<UnitAdvancedAttributeValue?>? entries, AttributeType type, out float value)
    {
        UnitAdvancedAttributeValue? entry = entries?.Find(entry => entry?.attributeData?.attributeType == type);
        value = entry?.ResolvedValue ?? 0;
        return entry != null;
    }

    /// <summary>The attributes of a new unit of this kind at level 1.</summary>
    public UnitAttributeSet CreateRuntimeAttributes()
    {
        UnitAttributeSet attributes = new(baseAttributes);
        attributes.SetBaseValues(advancedAttributes);
        attributes.SetBaseValues(unitAttributes);
        return attributes;
    }
}
