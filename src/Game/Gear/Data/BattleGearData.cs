using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>One kind of gear. Saves refer to it by the row's name, which never changes once it has landed.</summary>
public sealed partial class BattleGearData : DataAsset
{
    private static readonly IReadOnlyList<BattleGearFixedAttributeValue> NoFixedAttributes = [];

    /// <summary>A name for those who work on the table.</summary>
    public string battleGearName { get; set; } = "";

    /// <summary>Text key of the shown name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    /// <summary>Kind of gear.</summary>
    public BattleGearType gearType { get; set; } = BattleGearType.Weapon;

    /// <summary>Category of a weapon.</summary>
    public BattleWeaponCategory weaponCategory { get; set; } = BattleWeaponCategory.Throwing;

    /// <summary>Whether random draws may pick it.</summary>
    public bool canForge { get; set; } = true;

    /// <summary>The rarities in which it exists, one after the other without a gap.</summary>
    public List<Rarity>? rarities { get; set; } = [];

    /// <summary>What it raises; weapons and mounts have values of their own.</summary>
    public BattleGearMainAttribute? mainAttribute { get; set; } = new();

    /// <summary>Whether worn gear too uses its own base value and growth instead of the shared ones.</summary>
    public bool overrideMainAttributeFormula { get; set; }

    /// <summary>The tempo of a weapon.</summary>
    public List<BattleGearFixedAttributeValue>? weaponAttributes { get; set; } = [];

    /// <summary>Melee or ranged.</summary>
    public UnitAttackType weaponAttackType { get; set; } = UnitAttackType.Melee;

    /// <summary>World units that a melee weapon reaches beyond the bodies.</summary>
    public float weaponMeleeReach { get; set; } = 0.35f;

    /// <summary>World units that a ranged weapon reaches.</summary>
    public float weaponRangedAttackRange { get; set; } = 5;

    /// <summary>Whether the weapon is drawn over the hand that holds it.</summary>
    public bool weaponInFrontOfHand { get; set; }

    /// <summary>How the hero moves with the weapon.</summary>
    public PlayerAnimationSetData? playerAnimationData { get; set; }

    /// <summary>What a ranged weapon shoots.</summary>
    public BulletData? bulletData { get; set; }

    /// <summary>How many it shoots at once.</summary>
    public BulletEmissionSettings? bulletEmission { get; set; } = new();

    /// <summary>Sound of an attack.</summary>
    public AudioData? attackSFX { get; set; }

    /// <summary>Address of the weapon's template.</summary>
    public AssetReference weaponPrefab { get; set; }

    /// <summary>The key of that template among the assets of a battle.</summary>
    public string weaponPrefabName { get; set; } = "";

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    /// <summary>Address of the picture that the hero wears: helmets, armour and mounts.</summary>
    public AssetReference battleSprite { get; set; }

    /// <summary>Place of the picture on the hero, in world units from its usual place.</summary>
    public Vector2 playerVisualOffset { get; set; }

    public bool IsWeapon => gearType == BattleGearType.Weapon;

    public bool IsMeleeWeapon => IsWeapon && weaponAttackType == UnitAttackType.Melee;

    public bool IsRangedWeapon => IsWeapon && weaponAttackType == UnitAttackType.Ranged;

    public AttributeType MainAttributeType => ResolveMainAttributeType(gearType);

    public bool UsesMainAttributeFormulaOverride => gearType is BattleGearType.Weapon or BattleGearType.Mount || overrideMainAttributeFormula;

    /// <summary>Whether each piece has a quality of its own.</summary>
    public bool UsesInstanceQuality => gearType is not (BattleGearType.Weapon or BattleGearType.Mount);

    public bool IsNonWeaponCoreGear => UsesInstanceQuality;

    public bool RequiresBattleSprite => gearType is BattleGearType.Helmet or BattleGearType.Armor or BattleGearType.Mount;

    public bool SupportsPlayerVisualOffset => gearType is BattleGearType.Weapon or BattleGearType.Helmet or BattleGearType.Armor;

    public IReadOnlyList<BattleGearFixedAttributeValue> FixedAttributes => IsWeapon && weaponAttributes != null ? weaponAttributes : NoFixedAttributes;

    public float ResolvedMainAttributeBaseValue =>
        UsesMainAttributeFormulaOverride ? MathF.Max(0, mainAttribute?.baseValue ?? 0) : AllBattleGear.ResolveMainAttributeBaseValue(gearType);

    public float ResolvedMainAttributeGrowthRate =>
        UsesMainAttributeFormulaOverride ? mainAttribute?.ResolvedGrowthRate ?? 0 : GearFormulaSettings.DefaultStandardGrowthRate;

    public float ResolvedBaseValuePreview => ResolvedMainAttributeBaseValue;

    public float ResolvedGrowthRatePreview => ResolvedMainAttributeGrowthRate;

    /// <summary>The row's own base value, for editing.</summary>
    public float MainAttributeBaseValueOverride
    {
        get => mainAttribute?.baseValue ?? 0;
        set => (mainAttribute ??= new()).baseValue = MathF.Max(0.01f, value);
    }

    /// <summary>The row's own growth rate, for editing.</summary>
    public float MainAttributeGrowthRateOverride
    {
        get => mainAttribute?.growthRate ?? 0;
        set => (mainAttribute ??= new()).growthRate = UtilityNumberRule.QuantizeGrowthWeight(value);
    }

    public AttributeData? MainAttributeData => mainAttribute?.specifiedAttribute;

    public UnitAttackType ResolvedWeaponAttackType => IsWeapon ? weaponAttackType : UnitAttackType.Melee;

    public float ResolvedWeaponMeleeReach => IsMeleeWeapon ? MathF.Max(0, weaponMeleeReach) : 0;

    public float ResolvedWeaponRangedAttackRange => IsRangedWeapon ? MathF.Max(0.01f, weaponRangedAttackRange) : 0;

    public BulletData? ResolvedWeaponBulletData => IsRangedWeapon ? bulletData : null;

    /// <summary>The damage of a whole volley beside one plain shot.</summary>
    public float ResolvedWeaponAttackDamageMultiplier => IsRangedWeapon ? bulletEmission?.TotalDamageMultiplier ?? 1 : 1;

    /// <summary>Damage a second at the lowest rarity, level 1; 0 where it cannot be told.</summary>
    public int WeaponDpsPreview =>
        TryGetLowestSupportedRarity(out Rarity rarity)
        && GearFormula.TryCalculateWeaponDps(this, new UserGearArgs { gearName = Name, rarity = rarity, level = 1, qualityPercent = 100 }, out float dps)
            ? UtilityNumberRule.RoundFinalAttribute(dps)
            : 0;

    public static AttributeType ResolveMainAttributeType(BattleGearType gearType) =>
        gearType == BattleGearType.Weapon ? AttributeType.Damage : AttributeType.Health;

    /// <summary>The main attribute; false where it is missing or not the one of this kind of gear.</summary>
    public bool TryGetMainAttribute(out AttributeData? attributeData)
    {
        attributeData = MainAttributeData;
        return attributeData?.attributeType == MainAttributeType;
    }

    public bool IsMainAttributeValid(BattleGearMainAttribute? value) =>
        value?.specifiedAttribute?.attributeType == MainAttributeType && ResolvedMainAttributeBaseValue > 0 && ResolvedMainAttributeGrowthRate >= 0;

    /// <summary>Settings of the volley that belong to the caller.</summary>
    public BulletEmissionSettings CreateResolvedWeaponBulletEmission() =>
        IsRangedWeapon && bulletEmission != null ? bulletEmission.CreateRuntimeCopy() : new BulletEmissionSettings();

    public bool SupportsRarity(Rarity rarity) => rarities?.Contains(rarity) ?? false;

    public bool TryGetLowestSupportedRarity(out Rarity rarity)
    {
        rarity = Rarity.None;
        foreach (Rarity supported in rarities ?? [])
        {
            if (RarityUtility.IsDefined(supported) && (rarity == Rarity.None || supported < rarity)) rarity = supported;
        }
        return rarity != Rarity.None;
    }
}
