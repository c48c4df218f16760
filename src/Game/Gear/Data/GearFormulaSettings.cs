namespace HammerHatch.Gear;

/// <summary>The shared numbers of all gear.</summary>
public sealed class GearFormulaSettings : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_gear_formula";
    public const float DefaultStandardLevelGrowth = 10;
    public const float DefaultStandardGrowthRate = 1;
    public const float DefaultRingBaseValue = 60;
    public const float DefaultHelmetBaseValue = 120;
    public const float DefaultNecklaceBaseValue = 60;
    public const float DefaultArmorBaseValue = 160;
    public const int DefaultMinQualityPercent = 95;
    public const int DefaultMaxQualityPercent = 105;
    public const int DefaultMaxLevel = 100;
    public const int DefaultPromotionBonusLevels = 10;
    public const float DefaultRarityGrowthCoefficient = 1.2f;

    /// <summary>Percent of the base value that one growth step adds.</summary>
    public float standardLevelGrowth { get; set; } = DefaultStandardLevelGrowth;

    /// <summary>Health of a Common ring of level 1.</summary>
    public float ringBaseValue { get; set; } = DefaultRingBaseValue;

    /// <summary>Health of a Common helmet of level 1.</summary>
    public float helmetBaseValue { get; set; } = DefaultHelmetBaseValue;

    /// <summary>Health of a Common necklace of level 1.</summary>
    public float necklaceBaseValue { get; set; } = DefaultNecklaceBaseValue;

    /// <summary>Health of a Common armour of level 1.</summary>
    public float armorBaseValue { get; set; } = DefaultArmorBaseValue;

    /// <summary>The lowest quality of a new piece.</summary>
    public int minQualityPercent { get; set; } = DefaultMinQualityPercent;

    /// <summary>The highest quality of a new piece.</summary>
    public int maxQualityPercent { get; set; } = DefaultMaxQualityPercent;

    /// <summary>The highest level of gear.</summary>
    public int maxLevel { get; set; } = DefaultMaxLevel;

    /// <summary>How many levels of growth one step up in rarity is worth.</summary>
    public int promotionBonusLevels { get; set; } = DefaultPromotionBonusLevels;

    /// <summary>Growth per level of Uncommon beside Common; each further rarity adds the same again.</summary>
    public float rarityGrowthCoefficient { get; set; } = DefaultRarityGrowthCoefficient;

    public float ResolvedStandardLevelGrowth => MathF.Max(0.01f, standardLevelGrowth);

    public float ResolvedStandardLevelGrowthRate => ResolvedStandardLevelGrowth * 0.01f;

    public GearProgressionParameters ProgressionParameters => new(maxLevel, promotionBonusLevels, rarityGrowthCoefficient);

    /// <exception cref="InvalidOperationException">The settings are faulty; the game cannot start with them.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("GearFormulaSettings 配置无效：" + error);
        AllBattleGear.SetFormulaSettings(this);
    }

    public float ResolveMainAttributeBaseValue(BattleGearType gearType) => gearType switch
    {
        BattleGearType.Helmet => helmetBaseValue,
        BattleGearType.Armor => armorBaseValue,
        BattleGearType.Necklace => necklaceBaseValue,
        BattleGearType.Ring => ringBaseValue,
        _ => 0,
    };

    public static float ResolveDefaultMainAttributeBaseValue(BattleGearType gearType) => gearType switch
    {
        BattleGearType.Helmet => DefaultHelmetBaseValue,
        BattleGearType.Armor => DefaultArmorBaseValue,
        BattleGearType.Necklace => DefaultNecklaceBaseValue,
        BattleGearType.Ring => DefaultRingBaseValue,
        _ => 0,
    };

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = "";
        if (!IsPositiveFinite(standardLevelGrowth)) error = Fault("Gear 标准成长率必须大于 0", "needs a standardLevelGrowth above 0");
        else if (!IsPositiveFinite(ringBaseValue) || !IsPositiveFinite(helmetBaseValue) || !IsPositiveFinite(necklaceBaseValue) || !IsPositiveFinite(armorBaseValue))
            error = Fault("普通非武器的部位基础值必须全部大于 0", "needs base values above 0 for ring, helmet, necklace and armour");
        else if (minQualityPercent is < 1 or > 100 || maxQualityPercent is < 100 or > 200)
            error = Fault("Gear 品质范围必须满足 1% ≤ 最低品质 ≤ 100% ≤ 最高品质 ≤ 200%", "needs a minQualityPercent from 1 to 100 and a maxQualityPercent from 100 to 200");
        else if (maxLevel < 1 || promotionBonusLevels < 1) error = Fault("Gear 等级数和跨档等效等级必须大于 0", "needs a maxLevel and promotionBonusLevels above 0");
        else if (!IsFiniteAtLeastOne(rarityGrowthCoefficient)) error = Fault("Gear 成长进度配置包含非法数值", "needs a rarityGrowthCoefficient from 1 up");
        else return GearProgressionFormula.TryValidateProgression(ProgressionParameters, out error);
        return false;
    }

    public static bool IsPositiveFinite(float value) => float.IsFinite(value) && value > 0;

    public static bool IsFiniteAtLeastOne(float value) => float.IsFinite(value) && value >= 1;
}
