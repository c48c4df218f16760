/*
 * Checks how a level's wave pattern becomes an encounter ready to fight, and which message comes
 * back when it cannot. TryResolve gives either an encounter and an empty error or no encounter and
 * a reason. The small builders at the end make a level that is complete apart from its pattern, so
 * a test has to spoil just the one thing it asks about.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class EncounterResolverTests
{
    /// <summary>
    /// Both units are shared by the tests of this class and must not be changed; they differ in
    /// whether they can walk.
    /// </summary>
    private static readonly UnitData Runner = new() { unitName = "runner" }, Post = new() { unitName = "post", isStationary = true };

    [Fact]
    public void AWalkIsFilledUpToThreeWavesOfItsOwn()
    {
        WavePatternData pattern = Pattern(Wave(new() { unitData = Runner, count = 2 }), Wave(new() { unitData = Post }));
        LevelData level = Level(pattern);
        level.unitLevel = 4;
        // 4 - 9 would be -5; the resolved level is held at 1.
        level.difficultyData!.enemyLevelOffset = -9;
        Assert.True(EncounterResolver.TryResolve(level, out ResolvedEncounterData? encounter, out string error), error);
        Assert.Equal(1, encounter.unitLevel);
        // Two waves are repeated in order until there are three, so the third is the first again:
        // counts 2, 1, 2.
        Assert.Equal([2, 1, 2], encounter.waves.Select(wave => wave.preSpawnEnemies.Single().count));
        // The repeated wave must be a copy: changing it may reach neither the first wave nor the
        // pattern, which is shared data.
        encounter.waves[2].preSpawnEnemies[0].count = 7;
        Assert.Equal((2, 2), (encounter.waves[0].preSpawnEnemies[0].count, pattern.waves![0]!.preSpawnEnemies![0]!.count));

        pattern.waves.RemoveAt(1);
        // On a fixed battlefield one wave stays one; there is no filling up.
        pattern.flowMode = EncounterFlowMode.FixedBattlefield;
        Assert.True(EncounterResolver.TryResolve(level, out encounter, out _));
        Assert.Single(encounter.waves);
    }

    [Fact]
    public void EveryFaultOfAWaveIsNamed()
    {
        // An offset that is not a number matters when the placement uses it: the first case passes
        // with it, the CustomOffset case fails. A wave may also consist of reinforcements alone.
        var nowhere = new Vector2(float.NaN, 0);
        (string Expected, WavePatternWaveData? Wave)[] cases =
        [
            ("", Wave(new() { unitData = Post, customOffset = nowhere })),
            ("p 第 2 波没有敌人", null),
            ("p 第 2 波没有敌人", new WavePatternWaveData { preSpawnEnemies = null }),
            ("p 第 2 波预生成敌人 1 未选择敌人", Wave(null)),
            ("p 第 2 波预生成敌人 2 数量无效", new() { preSpawnEnemies = [new() { unitData = Runner }, new() { unitData = Runner, count = 0 }] }),
            ("p 第 2 波预生成敌人 1 出生站位无效", Wave(new() { unitData = Runner, placement = (WaveSpawnPlacement)7 })),
            ("p 第 2 波预生成敌人 1 出生站位无效", Wave(new() { unitData = Runner, placement = WaveSpawnPlacement.CustomOffset, customOffset = nowhere })),
            ("p 第 2 波预生成敌人 1 是固定单位，不能使用场外入场", Wave(new() { unitData = Post, placement = WaveSpawnPlacement.OffstageEntry })),
            ("", new() { reinforcements = [new() { unitData = Runner }] }),
            ("p 第 2 波增援 1 未选择敌人", new() { reinforcements = [new()] }),
            ("p 第 2 波增援 1 配置无效", new() { reinforcements = [new() { unitData = Runner, interval = -0.5f }] }),
        ];
        foreach ((string expected, WavePatternWaveData? wave) in cases)
        {
            // A sound wave goes first, so the messages must name wave 2; this shows that waves and
            // entries are counted from one.
            WavePatternData pattern = Pattern(Wave(new() { unitData = Runner }), wave);
            Assert.Equal(expected.Length == 0, EncounterResolver.TryResolve(Level(pattern), out ResolvedEncounterData? encounter, out string error));
            Assert.Equal((expected, expected.Length == 0), (error, encounter != null));
        }
    }

    /// <summary>What is missing is told in this order: land, difficulty, waves.</summary>
    [Fact]
    public void ALevelTellsWhatItLacks()
    {
        // The resolver stops at the first fault, so every step below mends the one just named and
        // uncovers the next.
        var level = new LevelData { levelName = "l", levelType = LevelType.Dungeon };
        string Reason()
        {
            Assert.False(EncounterResolver.TryResolve(level, out _, out string error));
            return error;
        }
        Assert.Equal("l 未配置场景 Theme", Reason());
        level.themeOverride = new ThemeData();
        Assert.Equal("l 未配置难度数值", Reason());
        level.difficultyData = new EncounterDifficultyData();
        Assert.Equal("l 未配置 WavePattern", Reason());
        level.wavePattern = Pattern();
        Assert.Equal("p 没有波次", Reason());
        level.wavePattern = Pattern(Wave(new() { unitData = Runner }), Wave(new() { unitData = Runner }));
        // Both waves are sound by themselves; the flow mode is what forbids the second.
        level.wavePattern.flowMode = EncounterFlowMode.FixedBattlefield;
        Assert.Equal("p 使用单战场清场模式时必须且只能配置一个波次", Reason());
    }

    private static WavePatternWaveData Wave(WavePatternPreSpawnEnemyData? entry) => new() { preSpawnEnemies = [entry] };

    private static WavePatternData Pattern(params WavePatternWaveData?[] waves) => new() { Name = "p", waves = [.. waves] };

    private static LevelData Level(WavePatternData pattern) =>
        new() { levelName = "l", levelType = LevelType.Dungeon, themeOverride = new ThemeData(), difficultyData = new(), wavePattern = pattern };
}
