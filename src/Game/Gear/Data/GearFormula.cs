using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>The main attribute of one piece of gear with all that led to it.</summary>
public readonly record struct GearFormulaResult
{
    public AttributeData? attributeData { get; init; }
    public Rarity rarity { get; init; }
    public int level { get; init; }

    /// <summary>Value at Common level 1.</summary>
    public float baseValue { get; init; }

    /// <summary>Percent of the base that a growth step adds at growth rate 1.</summary>
    public float standardLevelGrowth { get; init; }
    public float growthRate { get; init; }

    /// <summary>Share of the base that a growth step adds.</summary>
    public float resolvedLevelGrowth { get; init; }

    /// <summary>Growth steps at level 1 of the rarity.</summary>
    public float rarityBaseGrowthSteps { get; init; }

    /// <summary>Growth steps of each level of the rarity.</summary>
    public float levelGrowthFactor { get; init; }

    /// <summary>Growth steps at the level.</summary>
    public float accumulatedGrowthSteps { get; init; }
    public float growthMultiplier { get; init; }

    /// <summary>100 for gear without a quality of its own.</summary>
    public int qualityPercent { get; init; }
    public float qualityMultiplier { get; init; }
    public float preQualityValue { get; init; }

    /// <summary>The value as battles use it.</summary>
    public float value { get; init; }

    /// <summary>The value as a whole number, as it is shown.</summary>
    public int finalValue { get; init; }
}

/// <summary>What a piece of gear is worth: its attributes, a weapon's damage, its power. In single precision where not said otherwise.</summary>
public static class GearFormula
{
    /// <summary>False with an empty result for gear that the tables do not allow.</summary>
    public static bool TryCalculate(BattleGearData? gearData, UserGearArgs? userGear, out GearFormulaResult result)
    {
        result = default;
        if (gearData?.mainAttribute == null || userGear == null || !gearData.SupportsRarity(userGear.rarity)) return false;
        float baseValue = gearData.ResolvedMainAttributeBaseValue, growthRate = gearData.ResolvedMainAttributeGrowthRate;
        if (!(baseValue > 0) || !(growthRate >= 0) || !TryResolveMainAttribute(gearData, out AttributeData? attributeData)) return false;
        if (!AllBattleGear.TryGetGearRarityBaseGrowthSteps(userGear.rarity, out float start)
            || !AllBattleGear.TryGetGearLevelGrowthFactor(userGear.rarity, out float factor)
            || !AllBattleGear.TryGetGearAccumulatedGrowthSteps(userGear.rarity, userGear.level, out float steps)) return false;

        float levelGrowth = growthRate * AllBattleGear.StandardLevelGrowthRate;
        float growthMultiplier = levelGrowth * steps + 1;
        int quality = gearData.UsesInstanceQuality ? userGear.ResolvedQualityPercent : UserGearArgs.DefaultQualityPercent;
        float qualityMultiplier = quality * 0.01f;
        float preQualityValue = baseValue * growthMultiplier;
        float value = preQualityValue * qualityMultiplier;
        result = new GearFormulaResult
        {
            attributeData = attributeData,
            rarity = userGear.rarity,
            level = userGear.level,
            baseValue = baseValue,
            standardLevelGrowth = AllBattleGear.StandardLevelGrowth,
            growthRate = growthRate,
            resolvedLevelGrowth = levelGrowth,
            rarityBaseGrowthSteps = start,
            levelGrowthFactor = factor,
            accumulatedGrowthSteps = steps,
            growthMultiplier = growthMultiplier,
            qualityPercent = quality,
            qualityMultiplier = qualityMultiplier,
            preQualityValue = preQualityValue,
            value = value,
            finalValue = UtilityNumberRule.RoundFinalAttribute(value),
        };
        return true;
    }

    public static bool TryResolveMainAttribute(BattleGearData? gearData, out AttributeData? attributeData)
    {
        attributeData = null;
        return gearData?.TryGetMainAttribute(out attributeData) == true;
    }

    /// <summary>What the main attribute adds; not rounded.</summary>
    public static bool TryCreateModifier(BattleGearData? gearData, UserGearArgs? userGear, out AttributeModifierEntry? modifier)
    {
        modifier = TryCalculate(gearData, userGear, out GearFormulaResult result)
            ? new AttributeModifierEntry(result.attributeData, result.value, AttributeModifierOp.Add)
            : null;
        return modifier != null;
    }

    /// <summary>Adds all that the piece changes: its main attribute, a weapon's tempo, its affixes.</summary>
    public static bool TryCreateModifiers(BattleGearData? gearData, UserGearArgs? userGear, ICollection<AttributeModifierEntry>? modifiers)
    {
        if (modifiers == null || !TryCreateModifier(gearData, userGear, out AttributeModifierEntry? main)) return false;
        modifiers.Add(main!);
        foreach (BattleGearFixedAttributeValue? entry in gearData!.FixedAttributes)
        {
            if (entry?.attributeData != null) modifiers.Add(new AttributeModifierEntry(entry.attributeData, entry.ResolvedAttackInterval, AttributeModifierOp.Set));
        }
        foreach (UserAttributeValue affix in userGear!.GetAttributeValues())
        {
            if (affix.TryResolve(out AttributeData? data, out float value) && AttributeUtility.IsGearAffix(data!.attributeType))
                modifiers.Add(new AttributeModifierEntry(data, value, AttributeModifierOp.Add));
        }
        return true;
    }

    /// <summary>Seconds between two attacks; false for a weapon without a tempo, which has neither damage a second nor power.</summary>
    public static bool TryGetWeaponAttackInterval(BattleGearData? gearData, out float attackInterval)
    {
        attackInterval = 0;
        foreach (BattleGearFixedAttributeValue? entry in gearData?.FixedAttributes ?? [])
        {
            if (entry?.attributeData?.attributeType != AttributeType.AttackSpeed) continue;
            attackInterval = entry.ResolvedAttackInterval;
            return true;
        }
        return false;
    }

    public static bool TryCalculateWeaponDps(BattleGearData? gearData, UserGearArgs? userGear, out float dps)
    {
        dps = 0;
        if (gearData is not { IsWeapon: true } || !TryCalculate(gearData, userGear, out GearFormulaResult result)
            || !TryGetWeaponAttackInterval(gearData, out float interval)) return false;
        dps = BattleCombatFormula.CalculateDps(gearData.ResolvedWeaponAttackDamageMultiplier * result.finalValue, interval);
        return true;
    }

    /// <summary>Damage a second of the row itself, ranged damage counted higher: equal for all weapons that can be forged.</summary>
    public static bool TryCalculateWeaponBaseEffectiveDps(BattleGearData? gearData, out double effectiveDps)
    {
        effectiveDps = 0;
        if (gearData is not { IsWeapon: true, ResolvedMainAttributeBaseValue: > 0 } || !TryGetWeaponAttackInterval(gearData, out float interval)) return false;
        effectiveDps = PowerFormula.CalculateEffectiveDps(
            (double)gearData.ResolvedMainAttributeBaseValue * gearData.ResolvedWeaponAttackDamageMultiplier, interval, gearData.ResolvedWeaponAttackType);
        return effectiveDps > 0;
    }

    public static bool TryCalculatePower(BattleGearData? gearData, UserGearArgs? userGear, out int power)
    {
        power = 0;
        if (!TryCalculate(gearData, userGear, out GearFormulaResult result)) return false;
        if (!gearData!.IsWeapon)
        {
            power = result.finalValue;
            return true;
        }
        if (!TryGetWeaponAttackInterval(gearData, out float interval)) return false;
        power = PowerFormula.CalculateWeaponPower(
            gearData.ResolvedWeaponAttackDamageMultiplier * result.finalValue, interval, gearData.ResolvedWeaponAttackType);
        return true;
    }

    /// <summary>The number by which two pieces of one kind are compared.</summary>
    public static bool TryCalculateComparisonValue(BattleGearData? gearData, UserGearArgs? userGear, out int comparisonValue) =>
        TryCalculatePower(gearData, userGear, out comparisonValue);
}
