/*
 * Checks that ValidateEncounter passes a sound encounter with an empty error, and otherwise names
 * the wave and entry at fault. A valid encounter of two waves is built first, and the named fault
 * then spoils one part of it.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class WaveRulesTests
{
    [Theory]
    [InlineData("sound", "")]
    [InlineData("no encounter", "ResolvedEncounterData 为空")]
    [InlineData("no waves", "pattern 没有波次")]
    [InlineData("empty wave", "第 2 波没有敌人")]
    [InlineData("nobody", "第 2 波预生成敌人 1 未选择敌人")]
    [InlineData("none of them", "第 2 波预生成敌人 1 数量无效")]
    [InlineData("too early", "第 2 波增援 1 时间或数量无效")]
    public void Waves_that_cannot_be_fought_are_refused_with_their_place(string fault, string expected)
    {
        var unit = new UnitData { unitName = "unit" };
        // This becomes the second wave, and places count from 1, so its first enemy is reported as
        // wave 2, enemy 1. Count and arrival time keep their defaults, which the "sound" case
        // needs to be valid.
        var wave = new WaveData { preSpawnEnemies = [new WavePreSpawnEnemyData { unitData = unit }], reinforcements = [new WaveReinforcementData { unitData = unit }] };
        ResolvedEncounterData? encounter = new() { sourceName = "pattern", waves = [new WaveData { preSpawnEnemies = [new WavePreSpawnEnemyData { unitData = unit }] }, wave] };
        switch (fault)
        {
            case "no encounter": encounter = null; break;
            case "no waves": encounter.waves.Clear(); break;
            case "empty wave": (wave.preSpawnEnemies, wave.reinforcements) = ([], []); break;
            case "nobody": wave.preSpawnEnemies[0].unitData = null; break;
            case "none of them": wave.preSpawnEnemies[0].count = 0; break;
            case "too early": wave.reinforcements[0].arrivalTime = -1; break;
        }
        Assert.Equal(expected.Length == 0, BattleWaveControl.ValidateEncounter(encounter, out string error));
        Assert.Equal(expected, error);
    }
}
