/*
 * Turns a level into a ResolvedEncounterData, with its land, difficulty, enemy level and waves.
 * TryResolve gathers the parts, has AppendPatternWaves check and copy the pattern's waves, and
 * then lets EnsureMinimumWaveCount lengthen a walk that is too short. Waves and their entries are
 * new objects, so lists can be changed for one battle without touching the pattern. Checks stop at
 * the first fault, whose text travels back through the error parameter while the method returns
 * false.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Makes encounters of levels. A level that cannot be fought gives a reason instead; nothing is logged here.</summary>
public static class EncounterResolver
{
    /// <summary>A walk has at least this many waves.</summary>
    public const int MinimumWaveCount = 3;

    /// <summary>
    /// On success error is empty; on failure encounter is null and error holds one reason, even if
    /// the level has several faults.
    /// </summary>
    public static bool TryResolve(LevelData? levelData, [NotNullWhen(true)] out ResolvedEncounterData? encounter, out string error)
    {
        encounter = null;
        if (levelData == null) return Fail(Fault("LevelData 为空", "there is no level"), out error);
        if (ResolveEnvironmentTheme(levelData) is not { } theme) return Fail(Fault(levelData.levelName + " 未配置场景 Theme", $"{levelData.levelName} has no land"), out error);
        if (levelData.difficultyData is not { } difficulty) return Fail(Fault(levelData.levelName + " 未配置难度数值", $"{levelData.levelName} has no difficulty"), out error);
        if (ResolveWavePattern(levelData) is not { } pattern) return Fail(Fault(levelData.levelName + " 未配置 WavePattern", $"{levelData.levelName} has no waves"), out error);

        // The enemy level never falls below 1: a level of 3 with an offset of -5 gives 1, not -2.
        var resolved = new ResolvedEncounterData
        {
            levelData = levelData,
            environmentTheme = theme,
            wavePattern = pattern,
            difficultyData = difficulty,
            sourceName = pattern.Name,
            flowMode = pattern.flowMode,
            unitLevel = Math.Max(1, levelData.unitLevel + difficulty.enemyLevelOffset),
            enemyStatMultiplier = levelData.ResolvedEnemyStatMultiplier,
        };
        // The result is held in a local until its waves are complete, so a fault halfway through
        // does not hand out a partial encounter.
        if (!AppendPatternWaves(pattern, resolved.waves, out error)) return false;
        // Only a walk is lengthened; a fixed battlefield has to keep its single wave. This comes
        // after the copying because it repeats waves that are already checked.
        if (resolved.flowMode == EncounterFlowMode.TravelingWaves) EnsureMinimumWaveCount(resolved.waves);
        encounter = resolved;
        return true;
    }

    /// <summary>The land of a level: its own outside of the campaign and for stages that the campaign made, else that of its chapter.</summary>
    public static ThemeData? ResolveEnvironmentTheme(LevelData? levelData)
    {
        if (levelData == null) return null;
        // An override on a campaign level counts only if the stage was made at runtime; on others
        // it is ignored in favour of the chapter's land. Outside the campaign there is no
        // fallback, so a missing override gives null.
        if (levelData.levelType != LevelType.Campaign || (levelData.isRuntimeCampaignStage && levelData.themeOverride != null)) return levelData.themeOverride;
        return ChapterUtility.GetChapterData(levelData.chapterID)?.theme;
    }

    public static WavePatternData? ResolveWavePattern(LevelData? levelData) => levelData?.wavePattern;

    /// <summary>Copies a pattern's waves. False with the first fault; the waves before it are in the result then.</summary>
    public static bool AppendPatternWaves(WavePatternData pattern, ICollection<WaveData> result, out string error)
    {
        error = "";
        if (pattern.waves is not { Count: > 0 } waves) return Fail(Fault(pattern.Name + " 没有波次", $"{pattern.Name} has no waves"), out error);
        if (pattern.flowMode == EncounterFlowMode.FixedBattlefield && waves.Count != 1)
            return Fail(Fault(pattern.Name + " 使用单战场清场模式时必须且只能配置一个波次", $"{pattern.Name} must have exactly one wave, since one field is cleared"), out error);

        for (int i = 0; i < waves.Count; i++)
        {
            WavePatternWaveData? source = waves[i];
            string wave = Fault(string.Create(CultureInfo.InvariantCulture, $"{pattern.Name} 第 {i + 1} 波"), $"{pattern.Name}, wave {i + 1}");
            // Null lists count as empty, and so does a null wave. That makes the null-forgiving
            // access to source below hold, since a null wave has already failed here.
            if ((source?.preSpawnEnemies?.Count ?? 0) + (source?.reinforcements?.Count ?? 0) == 0) return Fail(Fault(wave + "没有敌人", $"{wave}: no enemy"), out error);
            var copy = new WaveData { note = source!.note };
            if (!AppendPreSpawns(source.preSpawnEnemies ?? [], copy, wave, out error)) return false;
            if (!AppendReinforcements(source.reinforcements ?? [], copy, wave, out error)) return false;
            result.Add(copy);
        }
        return true;
    }

    /// <summary>Repeats the waves from the first until there are three.</summary>
    public static void EnsureMinimumWaveCount(List<WaveData>? waves)
    {
        // An empty list has nothing to repeat, and without this return the remainder below would
        // divide by zero.
        if (waves is not { Count: > 0 }) return;
        // The original length is kept because the list grows in the loop. Two waves A, B become A,
        // B, A, since (2 - 2) % 2 is 0; a single A becomes A, A, A. Each repeat is a clone, so the
        // list does not hold the same wave object twice.
        int authored = waves.Count;
        while (waves.Count < MinimumWaveCount) waves.Add(CloneWave(waves[(waves.Count - authored) % authored]));
    }

    /// <summary>
    /// Null gives an empty wave, and null entries are dropped. The entries are cloned as well as
    /// the lists.
    /// </summary>
    public static WaveData CloneWave(WaveData? source) => source == null ? new WaveData() : new WaveData
    {
        note = source.note,
        preSpawnEnemies = [.. source.preSpawnEnemies.Where(entry => entry != null).Select(entry => entry.Clone())],
        reinforcements = [.. source.reinforcements.Where(entry => entry != null).Select(entry => entry.Clone())],
    };

    public static bool IsFinite(float value) => float.IsFinite(value);

    private static bool AppendPreSpawns(List<WavePatternPreSpawnEnemyData?> entries, WaveData wave, string label, out string error)
    {
        // Set for the success path, which includes an empty list: a wave may consist of
        // reinforcements alone.
        error = "";
        for (int i = 0; i < entries.Count; i++)
        {
            WavePatternPreSpawnEnemyData? entry = entries[i];
            string number = (i + 1).ToString(CultureInfo.InvariantCulture), name = Fault(label + "预生成敌人 " + number, $"{label}, enemy {number}");
            if (entry?.unitData == null) return Fail(Fault(name + " 未选择敌人", $"{name} names no enemy"), out error);
            if (entry.count < 1) return Fail(Fault(name + " 数量无效", $"{name} has no valid number"), out error);
            // An enum value read from data may be outside the defined ones, so it is checked. The
            // offset must be finite only where the placement uses it; otherwise its content does
            // not matter.
            if (!Enum.IsDefined(entry.placement) || (entry.UsesConfiguredOffset && !(IsFinite(entry.customOffset.X) && IsFinite(entry.customOffset.Y))))
                return Fail(Fault(name + " 出生站位无效", $"{name} has no valid place"), out error);
            // The entry itself decides whether its unit may use this placement; it is asked only
            // after unit and placement are known to be valid.
            if (!entry.IsPlacementValid(entry.placement)) return Fail(Fault(name + " 是固定单位，不能使用场外入场", $"{name} stands still, so it cannot come from outside"), out error);
            wave.preSpawnEnemies.Add(new WavePreSpawnEnemyData
            {
                unitData = entry.unitData, count = entry.count, placement = entry.placement, customOffset = entry.customOffset,
            });
        }
        return true;
    }

    private static bool AppendReinforcements(List<WavePatternReinforcementData?> entries, WaveData wave, string label, out string error)
    {
        error = "";
        for (int i = 0; i < entries.Count; i++)
        {
            WavePatternReinforcementData? entry = entries[i];
            string name = Fault(label + "增援 " + (i + 1).ToString(CultureInfo.InvariantCulture), $"{label}, reinforcement {(i + 1).ToString(CultureInfo.InvariantCulture)}");
            if (entry?.unitData == null) return Fail(Fault(name + " 未选择敌人", $"{name} names no enemy"), out error);
            // The times are tested as "not at least 0" because a comparison with NaN is false: NaN
            // is refused here, while a plain "below 0" would let it through. Zero is allowed for
            // both times, but the count must be 1 or more.
            if (!(entry.arrivalTime >= 0) || entry.count < 1 || !(entry.interval >= 0)) return Fail(Fault(name + " 配置无效", $"{name} has no valid time or number"), out error);
            wave.reinforcements.Add(new WaveReinforcementData
            {
                arrivalTime = entry.arrivalTime, unitData = entry.unitData, count = entry.count, interval = entry.interval,
            });
        }
        return true;
    }

    /// <summary>
    /// Returns false so that a check can set the reason and leave its method in a single return
    /// statement.
    /// </summary>
    private static bool Fail(string reason, out string error)
    {
        error = reason;
        return false;
    }
}
