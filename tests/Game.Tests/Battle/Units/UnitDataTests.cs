/*
 * Covers the rules for unit rows and the arithmetic that turns a row and a level into attributes.
 * Row builds a valid melee row, and the tests change one thing in it to see it rejected, tidied by
 * InitData or grown by UnitFormula. AllUnit keeps its table in static state, so tests that depend
 * on it call Initialize first. The formula tests pass their settings or anchors in directly and
 * need no table.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Stats;
using static HammerHatch.Stats.AttributeType;

namespace HammerHatch.Game.Tests.Battle;

public class UnitDataTests
{
    private static readonly UnitGrowthSettings Growth = new();

    private static UnitAttributeValue Of(AttributeType type, float value) => new(TestAttributes.Of(type), value);

    /// <summary>
    /// The change runs last and can therefore override or break what is set here. CritRate has
    /// three decimals so that rounding can be seen later.
    /// </summary>
    private static UnitData Row(Action<UnitData>? change = null)
    {
        UnitData row = new()
        {
            Name = "unit_test",
            baseAttributes = [Of(Damage, 10), Of(Health, 100)],
            unitAttributes = [Of(AttackSpeed, 1.5f), Of(MoveSpeed, 2)],
            advancedAttributes = [new(TestAttributes.Of(CritRate), 0.333f), new(TestAttributes.Of(Dodge), 0), new(TestAttributes.Of(Lifesteal), 0)],
        };
        change?.Invoke(row);
        return row;
    }

    /// <summary>
    /// These three settings belong together: a player row must have no element and needs movement
    /// smoke under Manual management with a lifetime of -1.
    /// </summary>
    private static void MakePlayer(UnitData row)
    {
        row.unitUsage = UnitUsage.Player;
        row.element = UnitElement.None;
        row.moveVFX = new VFXData { manageMode = VFXManageMode.Manual, lifeTime = -1 };
    }

    /// <summary>
    /// The first value is the expected message, and an empty one means that the row is valid.
    /// Health 1 passes where 0.5 fails, which marks the limit. NaN is among the cases because a
    /// plain test for less than 0 would let it through.
    /// </summary>
    public static TheoryData<string, Action<UnitData>> Rows => new()
    {
        { "", _ => { } },
        { "", MakePlayer },
        { "", row => row.baseAttributes![1]!.baseValue = 1 },
        { "Unit 单独数值缺少：AttackRange", row => row.attackType = UnitAttackType.Ranged },
        { "Unit 单独数值包含不属于该分组的属性：AttackRange", row => row.unitAttributes!.Add(Of(AttackRange, 5)) },
        { "Unit 单独数值列表为空", row => row.unitAttributes = null },
        { "基础属性存在未引用 AttributeData 的属性", row => row.baseAttributes!.Add(new UnitAttributeValue()) },
        { "属性重复：Dodge", row => row.advancedAttributes!.Add(new(TestAttributes.Of(Dodge), 0.1f)) },
        { "进阶属性超出 0-1：CritRate", row => row.advancedAttributes![0]!.value = 1.2f },
        { "生命值必须大于或等于 1", row => row.baseAttributes![1]!.baseValue = 0.5f },
        { "近战延伸距离不能小于 0", row => row.meleeReach = float.NaN },
        { "非 Player 单位不能配置 Player 移动烟雾", row => row.moveVFX = new VFXData() },
        { "玩家角色必须配置为无属性", row => { MakePlayer(row); row.element = UnitElement.Leaf; } },
        { "Player 移动烟雾配置无效：移动 VFX 未配置。", row => { MakePlayer(row); row.moveVFX = null; } },
        { "Player 移动烟雾配置无效：移动 VFX 必须使用 Manual 管理且生命周期为 -1。", row => { MakePlayer(row); row.moveVFX!.lifeTime = 3; } },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void RowsAreChecked(string expected, Action<UnitData> change)
    {
        // The return value and the text must agree: success leaves the error empty, and failure
        // gives the exact message.
        Assert.Equal(expected.Length == 0, Row(change).TryValidateBaseAttributes(out string error));
        Assert.Equal(expected, error);
    }

    [Fact]
    public void FaultyAndSecondRowsStayOut()
    {
        UnitData first = Row();
        // The list holds a row without base attributes, a null, a good row and another of the same
        // name. Only the good one stays, because the first valid row wins.
        AllUnit.Initialize(new UnitDataCollection { listUnitData = [Row(row => { row.Name = "bad"; row.baseAttributes = []; }), null, first, Row()] });
        Assert.Same(first, Assert.Single(AllUnit.dictData!).Value);
        // The collection names no growth settings, so valid defaults must have been put in.
        Assert.True(AllUnit.HasValidGrowthSettings);
        // Runtime attributes are rounded to two decimals: 0.333 becomes 0.33.
        Assert.Equal(0.33f, first.CreateRuntimeAttributes().Get(CritRate));
    }

    [Fact]
    public void StoringARowDropsWhatDoesNotSuitIt()
    {
        UnitData row = Row(row =>
        {
            row.unitAttributes!.Add(Of(AttackRange, 5));
            row.bulletData = new();
            row.growthRate = 0.45678f;
        });
        // The row is melee, so InitData removes the range and the bullet, either of which belongs
        // to ranged units. It also copies Name to unitName and rounds the growth rate to three
        // decimals.
        row.InitData();
        Assert.True(row.TryValidateBaseAttributes(out string error), error);
        Assert.Equal(("unit_test", 0.457f, null), (row.unitName, row.growthRate, row.bulletData));
    }

    /// <summary>
    /// Under the default settings a level past the first adds a tenth of the base times the growth
    /// rate. Rate 1 at level 10 gives 100 * (1 + 0.1 * 9) = 190; rate 0.4567 at level 11 gives
    /// 145.67, rounded to 146. A negative rate counts as 0, and level 0 as 1.
    /// </summary>
    [Theory]
    [InlineData(1, 10, 190)]
    [InlineData(0.4567f, 11, 146)]
    [InlineData(-2, 50, 100)]
    [InlineData(1, 0, 100)]
    public void AttributesGrowWithLevels(float growthRate, int level, int expected) =>
        Assert.Equal(expected, UnitFormula.CalculateAttribute(100, growthRate, level, Growth));

    [Fact]
    public void TheNextLevelIsTold() => Assert.Equal(1, UnitFormula.CalculateCurrentLevelIncrease(10, 1, 1, Growth));

    /// <summary>
    /// The null anchor is skipped. Stage 16 lies halfway between 11 and 21, so it gets 3, halfway
    /// between 2 and 4. Outside the anchors the nearest end holds: 0 gives 1 and 30 gives 4.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(6, 1.5f)]
    [InlineData(11, 2)]
    [InlineData(16, 3)]
    [InlineData(30, 4)]
    public void TheCurveRunsStraightBetweenAnchors(int stage, float expected)
    {
        UnitProgressionAnchor?[] anchors = [new() { stage = 1, multiplier = 1 }, null, new() { stage = 11, multiplier = 2 }, new() { stage = 21, multiplier = 4 }];
        Assert.Equal(expected, UnitProgressionFormula.Evaluate(stage, anchors));
    }

    [Fact]
    public void ACurveMustRise()
    {
        // Two anchors on one stage leave no width to divide by. Evaluate still answers, with the
        // first at stage 5 and the last beyond it, while TryValidate rejects the pair.
        UnitProgressionAnchor?[] twice = [new() { stage = 5, multiplier = 1 }, new() { stage = 5, multiplier = 2 }];
        Assert.Equal([1f, 2f], new[] { 5, 6 }.Select(stage => UnitProgressionFormula.Evaluate(stage, twice)));
        // Results have a floor of 0.01, so a tiny multiplier can't bring an attribute down to
        // almost nothing.
        Assert.Equal(0.01f, UnitProgressionFormula.Evaluate(9, [new UnitProgressionAnchor { stage = 5, multiplier = 0.001f }]));
        Assert.False(UnitProgressionFormula.TryValidate(new() { publishedAnchors = [.. twice] }, out string error));
        Assert.Equal("进度倍率锚点必须按关卡严格递增，倍率为正数且不能下降", error);
        Assert.True(Growth.TryValidate(out error), error);
    }

    [Fact]
    public void OnlyEnemiesTakeTheLevelOfTheStage()
    {
        // Clears what an earlier test may have left in the static table, so the default growth
        // settings apply.
        AllUnit.Initialize(null);
        UnitData row = Row();
        UnitRuntimeData unit = new() { unitData = row, attributes = row.CreateRuntimeAttributes(), camp = UnitCamp.Ally, currentHealth = 7 };
        // For an ally the call does nothing: level 1 and the damaged health of 7 remain.
        UnitFormula.ApplyEnemyLevel(unit, 11);
        Assert.Equal((1, 7f), (unit.unitLevel, unit.currentHealth));

        unit.camp = UnitCamp.Enemy;
        UnitFormula.ApplyEnemyLevel(unit, 11);
        Assert.Equal((11, 200f, 20f), (unit.unitLevel, unit.currentHealth, unit.GetAttribute(Damage)));
        // Growth starts from the row and not from the present values, so going from level 11 back
        // to 0 gives 100 again. Current health is refilled to the new maximum both times.
        UnitFormula.ApplyEnemyLevel(unit, 0);
        Assert.Equal((1, 100f), (unit.unitLevel, unit.currentHealth));
    }
}
