/*
 * Holds the arithmetic that turns a gear row and an owned piece into attribute modifiers, damage
 * per second and a power number. Small rows built by hand stand in for the shipped tables, so the
 * expected values can be worked out on paper. The constructor installs test attributes and resets
 * the static gear tables, since one test fills them. The later tests cover the checks that refuse
 * faulty rarities, unequal weapons and impossible formula settings, including the exact text of
 * their messages.
 */
using HammerHatch.Game.Tests.Battle;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Gear;

public class GearFormulaTests
{
    /// <summary>
    /// Relies on the real rarities being numbered 1 to 7 in rising order. The growth test below
    /// indexes its expected values by this order.
    /// </summary>
    private static readonly List<Rarity> AllRarities = [.. Enumerable.Range(1, 7).Select(i => (Rarity)i)];

    public GearFormulaTests()
    {
        TestAttributes.Install();
        AllBattleGear.ResetRuntime();
    }

    /// <summary>
    /// The row carries no baseValue, so the 120 that a common helmet starts with does not come from
    /// here.
    /// </summary>
    private static BattleGearData Worn(BattleGearType type) => new()
    {
        Name = "worn_" + type,
        gearType = type,
        rarities = AllRarities,
        mainAttribute = new() { specifiedAttribute = TestAttributes.Of(AttributeType.Health) },
    };

    /// <summary>
    /// gearType stays at its default, which counts as a weapon. AttackSpeed holds the seconds
    /// between two strikes, so a smaller number is faster.
    /// </summary>
    private static BattleGearData Weapon(float baseValue, float interval, UnitAttackType attackType = UnitAttackType.Melee) => new()
    {
        Name = $"weapon_{baseValue}",
        rarities = AllRarities,
        weaponAttackType = attackType,
        mainAttribute = new() { specifiedAttribute = TestAttributes.Of(AttributeType.Damage), baseValue = baseValue },
        weaponAttributes = [new() { attributeData = TestAttributes.Of(AttributeType.AttackSpeed), value = interval }],
    };

    private static UserGearArgs Piece(Rarity rarity, int level, int quality = 100) => new() { rarity = rarity, level = level, qualityPercent = quality };

    [Theory]
    [InlineData(Rarity.Common, 1, 100, 120, 120)]
    [InlineData(Rarity.Common, 100, 100, 1308, 1308)]
    [InlineData(Rarity.Uncommon, 1, 100, 1428, 1428)]
    [InlineData(Rarity.Uncommon, 1, 105, 1499.4f, 1499)]
    [InlineData(Rarity.Rare, 10, 100, 3148.8f, 3149)]
    [InlineData(Rarity.Common, 1, 0, 120, 120)]
    [InlineData(Rarity.Common, 1, 5000, 1200, 1200)]
    public void HelmetsGrow(Rarity rarity, int level, int quality, float value, int shown)
    {
        BattleGearData helmet = Worn(BattleGearType.Helmet);
        UserGearArgs piece = Piece(rarity, level, quality);
        Assert.True(GearFormula.TryCreateModifier(helmet, piece, out AttributeModifierEntry? modifier));
        Assert.Equal((AttributeType.Health, AttributeModifierOp.Add), (modifier!.GetAttributeType(), modifier.op));
        // The value is 120 × (1 + 0.1 × growth steps) × quality. Rare level 10 has 239.8 + 9 × 1.4
        // = 252.4 steps, which gives 120 × 26.24 = 3148.8. A quality of 0 counts as 100, and 5000
        // is cut to 1000, ten times the base.
        Assert.Equal(value, modifier.modifierValue, 0.01f);
        Assert.True(GearFormula.TryCalculatePower(helmet, piece, out int power));
        Assert.Equal(shown, power);
    }

    [Fact]
    public void EachRarityGoesOnWhereTheOneBelowEnds()
    {
        // A level adds 1 step for Common and 0.2 more for each higher rarity. The next rarity
        // starts ten steps of the lower size above its end: Common ends at 99 and Uncommon starts
        // at 99 + 10 × 1 = 109, ends at 109 + 99 × 1.2 = 227.8, and Rare starts at 227.8 + 12 =
        // 239.8.
        float[] first = [0, 109, 239.8f, 392.4f, 566.8f, 763, 981], last = [99, 227.8f, 378.4f, 550.8f, 745, 961, 1198.8f];
        for (int i = 0; i < 7; i++)
        {
            AllBattleGear.TryGetGearAccumulatedGrowthSteps(AllRarities[i], 1, out float start);
            AllBattleGear.TryGetGearAccumulatedGrowthSteps(AllRarities[i], 100, out float end);
            Assert.Equal(first[i], start, 0.01f);
            Assert.Equal(last[i], end, 0.01f);
        }
        Assert.True(GearProgressionFormula.TryValidateProgression(new GearProgressionParameters(40, 3, 1), out string error), error);
    }

    [Theory]
    [InlineData(Rarity.Common, 0)]
    [InlineData(Rarity.Common, 101)]
    [InlineData(Rarity.None, 1)]
    public void ImpossiblePiecesAreWorthNothing(Rarity rarity, int level)
    {
        Assert.False(GearFormula.TryCalculate(Worn(BattleGearType.Ring), Piece(rarity, level), out GearFormulaResult result));
        // A refused piece leaves a default result, so no half-calculated numbers reach a caller
        // that ignores the answer.
        Assert.Equal(default, result);
    }

    [Fact]
    public void WeaponsBringTheirTempoAndAffixes()
    {
        UserGearArgs piece = Piece(Rarity.Common, 1, quality: 105);
        piece.attributes = [new(TestAttributes.Of(AttributeType.Dodge), 0.05f), new(TestAttributes.Of(AttributeType.Armor), 3)];
        List<AttributeModifierEntry> modifiers = [];
        Assert.True(GearFormula.TryCreateModifiers(Weapon(48, 1.9f), piece, modifiers));
        Assert.Equal(
            [(AttributeType.Damage, 48, AttributeModifierOp.Add), (AttributeType.AttackSpeed, 1.5f, AttributeModifierOp.Set), (AttributeType.Dodge, 0.05f, AttributeModifierOp.Add)],
            modifiers.Select(entry => (entry.GetAttributeType(), entry.modifierValue, entry.op)));
    }

    [Fact]
    public void AVolleyCountsAsAWhole()
    {
        BattleGearData crossbow = Weapon(10, 1, UnitAttackType.Ranged);
        crossbow.bulletEmission = new BulletEmissionSettings { projectileCount = 3, damageScalePerProjectile = 0.5f };
        Assert.True(GearFormula.TryCalculateWeaponDps(crossbow, Piece(Rarity.Common, 1), out float dps));
        Assert.True(GearFormula.TryCalculateWeaponBaseEffectiveDps(crossbow, out double effective));
        Assert.True(GearFormula.TryCalculatePower(crossbow, Piece(Rarity.Common, 1), out int power));
        // Three bolts at half damage make 10 × 3 × 0.5 = 15 per volley, and with one volley a
        // second that is the damage per second.
        Assert.Equal((15f, 24.0, 60), (dps, effective, power));
        Assert.Equal(15, crossbow.WeaponDpsPreview);

        // Without an interval the damage modifier can still be made, but every number that depends
        // on time is refused.
        crossbow.weaponAttributes = [];
        Assert.True(GearFormula.TryCreateModifier(crossbow, Piece(Rarity.Common, 1), out _));
        Assert.False(GearFormula.TryCalculateWeaponDps(crossbow, Piece(Rarity.Common, 1), out _));
        Assert.False(GearFormula.TryCalculatePower(crossbow, Piece(Rarity.Common, 1), out _));
        Assert.False(GearFormula.TryCalculateWeaponBaseEffectiveDps(crossbow, out _));
    }

    /// <summary>
    /// The tempo goes to the nearest of the steps 1.0, 1.5 and 2.5. The cases sit on the borders:
    /// 1.25 goes up to 1.5 while 2.0 goes down to 1.5. A value of 0 ends at the fastest step.
    /// </summary>
    [Theory]
    [InlineData(2.0f, 1.5f)]
    [InlineData(2.1f, 2.5f)]
    [InlineData(1.25f, 1.5f)]
    [InlineData(1.2f, 1.0f)]
    [InlineData(0, 1.0f)]
    public void TemposSnap(float seconds, float expected) =>
        Assert.Equal(expected, new BattleGearFixedAttributeValue { value = seconds }.ResolvedAttackInterval);

    /// <summary>
    /// An empty message means the list is valid. Rarities must rise one by one, so a gap, a
    /// repetition, a step back, None and an empty list are each refused.
    /// </summary>
    [Theory]
    [InlineData("", Rarity.Rare, Rarity.Epic, Rarity.Legendary)]
    [InlineData("稀有度必须连续：Rare 后不能直接配置 Legendary。", Rarity.Rare, Rarity.Legendary)]
    [InlineData("稀有度 Rare 重复配置。", Rarity.Rare, Rarity.Rare)]
    [InlineData("稀有度必须连续：Epic 后不能直接配置 Rare。", Rarity.Epic, Rarity.Rare)]
    [InlineData("无效稀有度：None。", Rarity.None)]
    [InlineData("至少需要配置一个稀有度。")]
    public void RaritiesFollowOneAnother(string expected, params Rarity[] rarities)
    {
        Assert.Equal(expected.Length == 0, BattleGearData.TryValidateRarities(rarities, out string error));
        Assert.Equal(expected, error);
    }

    /// <summary>
    /// Rounding differences are tolerated: against 10, a weapon of 10.0005 passes and one of 10.01
    /// does not. The ring shows that other gear is left out of the comparison.
    /// </summary>
    [Theory]
    [InlineData(10.0005f, true)]
    [InlineData(10.01f, false)]
    public void AllWeaponsDealTheSame(float second, bool valid) =>
        Assert.Equal(valid, BattleGearDataCollection.TryValidateWeaponPowerBaseline([Weapon(10, 1), Weapon(second, 1), Worn(BattleGearType.Ring)], out _));

    [Fact]
    public void DrawsFindOnlyWhatCanBeForged()
    {
        BattleGearData ring = Worn(BattleGearType.Ring), gift = Worn(BattleGearType.Helmet), faulty = Worn(BattleGearType.Armor);
        gift.canForge = false;
        faulty.rarities = [Rarity.Common, Rarity.Rare];
        // The null entry is skipped and the other three rows can be looked up by name. Only the
        // ring can be drawn: the helmet may not be forged, and the armor's rarities leave out
        // Uncommon.
        AllBattleGear.Initialize(new BattleGearDataCollection { listBattleGearData = [ring, gift, faulty, null] });
        Assert.Equal(3, AllBattleGear.dictData!.Count);
        Assert.Same(ring, Assert.Single(AllBattleGear.GetByRarity(Rarity.Common)));
        // Each type needs a row for each rarity. The message names the first gap found, here the
        // weapon, since only a ring is given.
        Assert.False(BattleGearDataCollection.TryValidateLoadoutRarityCoverage([ring], out string error));
        Assert.Equal("配装部位缺少精确稀有度模板：Weapon / Common。禁止回退到其他稀有度。", error);
    }

    /// <summary>
    /// Pairs the expected message with one change to otherwise default settings; an empty message
    /// means the change is allowed. The cases lie on or just past the limits. NaN is among them
    /// because it is neither above nor below 0, so a check for values of 0 or less would let it
    /// through.
    /// </summary>
    public static TheoryData<string, Action<GearFormulaSettings>> Settings => new()
    {
        { "", settings => settings.minQualityPercent = settings.maxQualityPercent = 100 },
        { "", settings => settings.rarityGrowthCoefficient = 1 },
        { "Gear 标准成长率必须大于 0", settings => settings.standardLevelGrowth = 0 },
        { "普通非武器的部位基础值必须全部大于 0", settings => settings.ringBaseValue = float.NaN },
        { "Gear 品质范围必须满足 1% ≤ 最低品质 ≤ 100% ≤ 最高品质 ≤ 200%", settings => settings.minQualityPercent = 0 },
        { "Gear 品质范围必须满足 1% ≤ 最低品质 ≤ 100% ≤ 最高品质 ≤ 200%", settings => settings.minQualityPercent = 101 },
        { "Gear 品质范围必须满足 1% ≤ 最低品质 ≤ 100% ≤ 最高品质 ≤ 200%", settings => settings.maxQualityPercent = 201 },
        { "Gear 等级数和跨档等效等级必须大于 0", settings => settings.maxLevel = 0 },
        { "Gear 成长进度配置包含非法数值", settings => settings.rarityGrowthCoefficient = 0.9f },
    };

    [Theory]
    [MemberData(nameof(Settings))]
    public void SettingsAreChecked(string expected, Action<GearFormulaSettings> change)
    {
        GearFormulaSettings settings = new();
        change(settings);
        Assert.Equal(expected.Length == 0, settings.TryValidate(out string error));
        Assert.Equal(expected, error);
    }
}
