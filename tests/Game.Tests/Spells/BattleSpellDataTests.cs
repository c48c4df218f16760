/*
 * Checks how a spell row reports the first fault in its data, how AllBattleSpell leaves faulty and
 * repeated rows out, and how derived numbers keep within bounds. Row builds a row for a code and
 * an effect type, and its change then spoils or completes it. Messages are compared word for word,
 * so a new wording in the validation breaks these tests.
 */
using HammerHatch.Assets;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Spells;

public sealed class BattleSpellDataTests : TestGame
{
    /// <summary>
    /// The first digit of the code sets the rarity: 2015 gives Common + 2. Bullet and effect are
    /// filled in whatever the type, and change runs last so that it can override them.
    /// </summary>
    private static BattleSpellData Row(string code, SpellEffectType type, Action<BattleSpellData>? change = null)
    {
        var row = new BattleSpellData
        {
            Name = "battle_spell_" + code, spellName = "battle_spell_" + code, displayKey = "spell:" + code + ".name",
            rarity = Rarity.Common + (code[0] - '0'), effectType = type, projectileBulletData = new BulletData(), effectVFX = new VFXData(),
        };
        change?.Invoke(row);
        return row;
    }

    /// <summary>
    /// The row for 15 is set back to Common, yet its name lacks four digits and that is told. For
    /// SelfAura a scale of 1.2 is enough as a lasting effect even with a value of 0, while attack
    /// speed needs a value above 0.
    /// </summary>
    public static TheoryData<BattleSpellData, string> Rows => new()
    {
        { Row("2015", SpellEffectType.SingleTargetDamage), "" },
        { Row("2000", SpellEffectType.SingleTargetDamage), "spellName 编号无效：battle_spell_2000" },
        { Row("2015", SpellEffectType.SingleTargetDamage, row => row.rarity = Rarity.Epic), "spellName 稀有度代号不匹配：Epic 应使用 3xxx，当前为 2015" },
        { Row("15", SpellEffectType.SingleTargetDamage, row => row.rarity = Rarity.Common), "spellName 必须与资源名一致，并使用 battle_spell_0001 格式" },
        { Row("0001", SpellEffectType.SelfHeal, row => row.effectValue = 0), "治疗技能主要数值必须大于 0" },
        { Row("0001", SpellEffectType.SelfAura), "持续技能需要有效持续时间和至少一种持续效果" },
        { Row("0001", SpellEffectType.SelfAura, row => (row.effectValue, row.visualScaleMultiplier) = (0, 1.2f)), "" },
        { Row("0001", SpellEffectType.SelfAura, row => (row.effectValue, row.boostAttackSpeed) = (0, true)), "攻击速度提升开启时主要数值必须大于 0" },
        { Row("0001", SpellEffectType.ProjectileRainDamage, row => row.projectileHorizontalOffset = 0.5f), "投射物雨配置无效；入射偏移必须位于落点左上方" },
        { Row("0001", SpellEffectType.RepeatedTargetAreaDamage, row => row.repeatCount = 0), "多段技能重复次数或间隔无效" },
        { Row("0001", SpellEffectType.ProjectileDamageControlSecondaryDamage, row => row.effectVFX = null), "伤害·控制·二段伤害模板必须配置二段效果 VFX" },
        { Row("0001", SpellEffectType.ProjectileDamageControlSecondaryDamage, row => row.primaryProjectileEntryAngleDegrees = 81),
            "伤害·控制·二段伤害模板的目标、投射物、控制或二段伤害配置无效" },
    };

    [Theory]
    [MemberData(nameof(Rows))]
    public void A_row_tells_its_first_fault(BattleSpellData row, string fault)
    {
        Assert.Equal(fault.Length == 0, row.TryValidate(out string error));
        Assert.Equal(fault, error);
    }

    [Fact]
    public void Faulty_and_repeated_rows_are_told_and_left_out()
    {
        BattleSpellData first = Row("0001", SpellEffectType.SingleTargetDamage), twin = Row("0001", SpellEffectType.SingleTargetDamage);
        // The null row is passed over without a message, and the twin loses to the row before it.
        AllBattleSpell.Initialize(new BattleSpellDataCollection { listBattleSpellData = [null, first, twin, Row("0002", SpellEffectType.SelfAura)] });
        Assert.True(AllBattleSpell.TryGet("battle_spell_0001", out BattleSpellData? found));
        Assert.Same(first, found);
        Assert.False(AllBattleSpell.TryGet("battle_spell_0002", out _));
        Assert.Equal(
            [
                "=== AllBattleSpell: duplicate spellName - battle_spell_0001 ===",
                "=== AllBattleSpell: invalid BattleSpellData - battle_spell_0002 / 持续技能需要有效持续时间和至少一种持续效果 ===",
            ], TakeLog());
    }

    [Fact]
    public void Values_stay_within_their_bounds()
    {
        // An interval of 2 seconds is cut to the duration of 0.5.
        Assert.Equal(0.5f, Row("0001", SpellEffectType.SelfHeal, row => (row.selfHealDurationSeconds, row.selfHealTickIntervalSeconds) = (0.5f, 2)).ResolvedSelfHealTickIntervalSeconds);
        BattleSpellData pegs = Row("0001", SpellEffectType.ProjectileDamageControlSecondaryDamage, row => row.effectDelaySeconds = 0.2f);
        // The four parts make 1.08 seconds; the delay set above is one of the two 0.2.
        Assert.Equal(0.2f + 0.18f + 0.5f + 0.2f, pegs.ResolvedExecutionDurationSeconds, .0001f);
        // The ending .name gives way to .description, and a key without that ending yields an
        // empty one.
        Assert.Equal("spell:0001.description", pegs.DescriptionKey);
        Assert.Equal("", Row("0001", SpellEffectType.SelfHeal, row => row.displayKey = "spell:title").DescriptionKey);
        Assert.Same(BattleSpellLoadout.EmptyEntries, BattleSpellLoadout.CreateLevelOne([]));
        // Row sets neither waiting time nor value, so 10 and 100 are what a new row holds.
        Assert.Equal([(1, 10f, 100f)], BattleSpellLoadout.CreateLevelOne([null, pegs]).Select(entry => (entry.Level, entry.CooldownSeconds, entry.EffectValue)));
    }
}
