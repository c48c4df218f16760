/*
 * Checks how a list of spell-growth rows becomes a lookup table and how the growth configuration
 * names its faults. The first test hands AllGrowSpell five rows, then compares the dictionary and
 * the log with what should remain of them. The second starts from a default GrowSpellConfig with
 * the right asset name, changes one setting per assertion and compares the message that comes
 * back.
 */
using HammerHatch.Game.Tests.Core;
using HammerHatch.Spells;

namespace HammerHatch.Game.Tests.Spells;

public sealed class GrowSpellTableTests : TestGame
{
    [Fact]
    public void The_first_row_of_a_tune_counts_and_faulty_ones_are_told()
    {
        // Both good rows carry the key battle_spell_0001, so the second is the duplicate, and
        // Assert.Same can tell which of the two was kept.
        GrowSpellData first = GrowSpellFormulaTests.Learnable(100), second = GrowSpellFormulaTests.Learnable(200), misnamed = GrowSpellFormulaTests.Learnable(100, code: "0002");
        misnamed.Name = "grow_spell_0003";
        // The null row is skipped without a message: five rows go in, one is stored and three are
        // logged.
        AllGrowSpell.Initialize(new GrowSpellDataCollection { listGrowSpellData = [first, null, second, misnamed, new GrowSpellData { Name = "grow_spell_0004" }] });
        Assert.True(AllGrowSpell.TryGet("battle_spell_0001", out GrowSpellData? found));
        Assert.Same(first, found);
        Assert.Single(AllGrowSpell.dictData!);
        Assert.Equal(
        [
            "=== AllGrowSpell: duplicate spellName - battle_spell_0001 ===",
            "=== AllGrowSpell: invalid GrowSpellData - grow_spell_0003 / 资源名必须与战斗技能编号一致：期望 grow_spell_0002，当前为 grow_spell_0003 ===",
            "=== AllGrowSpell: invalid GrowSpellData - grow_spell_0004 / battleSpellData 未配置 ===",
        ], TakeLog());
    }

    [Fact]
    public void A_faulty_configuration_says_what_is_wrong_with_it()
    {
        // A new configuration for every call keeps one fault from leaking into the next, and ""
        // stands for a valid result.
        static string FaultOf(Action<GrowSpellConfig> spoil)
        {
            var config = new GrowSpellConfig { Name = GrowSpellConfig.AssetName };
            spoil(config);
            return config.TryValidate(out string error) ? "" : error;
        }
        static GrowSpellEquipSlotUnlockData At(int chapter, int level) => new() { chapterId = chapter, levelId = level };
        GrowSpellEquipSlotUnlockData open = new() { unlockedInitially = true };

        Assert.Equal("", FaultOf(_ => { }));
        Assert.Equal("资产名必须为 config_grow_spell", FaultOf(config => config.Name = "other"));
        Assert.Equal("装备槽解锁必须配置 3 项", FaultOf(config => config.equipSlotUnlocks = [open]));
        Assert.Equal("第1技能槽必须初始开放", FaultOf(config => config.equipSlotUnlocks = [At(1, 1), At(2, 1), At(3, 1)]));
        Assert.Equal("第2技能槽必须配置解锁关卡", FaultOf(config => config.equipSlotUnlocks = [open, open, At(3, 1)]));
        // Two equal levels (3-5 twice) are refused, so the order has to be strict.
        Assert.Equal("技能槽解锁关卡必须严格递增", FaultOf(config => config.equipSlotUnlocks = [open, At(3, 5), At(3, 5)]));
        Assert.Equal("稀有度解锁等级必须递增", FaultOf(config => config.summonRarityUnlockLevels = [1, 1, 200]));
        // These levels do rise, which leaves the rule about the first one as the reason for
        // refusal.
        Assert.Equal("Common 必须在 1 级解锁", FaultOf(config => config.summonRarityUnlockLevels = [2, 3, 4]));
        Assert.Equal("召唤成长参数无效", FaultOf(config => config.summonNewRarityInitialRate = 0.2f));
    }
}
