/*
 * Checks the waves of a battle for entries that cannot be fought, and adds up their enemies.
 * Validate runs FindFault over the waves in order and hands back the first message; an empty
 * message means the waves are sound. The counting methods do not rely on that check: they read a
 * missing wave, list or entry as no enemies. Nothing here keeps state.
 */
using System.Globalization;

namespace HammerHatch.Battle;

/// <summary>What must hold for the waves of a battle, and how many enemies they have.</summary>
internal static class WaveRules
{
    /// <param name="error">The first fault, counted from 1; empty for sound waves.</param>
    public static bool Validate(ResolvedEncounterData? encounter, out string error)
    {
        // Select also passes each wave's index to FindFault, and runs only until a fault turns up,
        // so later waves are not looked at.
        error = encounter == null ? Fault("ResolvedEncounterData 为空", "there are no enemies")
            : encounter.waves is not { Count: > 0 } waves ? Fault(encounter.sourceName + " 没有波次", $"{encounter.sourceName} has no waves")
            : waves.Select(FindFault).FirstOrDefault(fault => fault != null) ?? "";
        return error.Length == 0;
    }

    public static int CountEnemies(WaveData? wave) => CountPreSpawnEnemies(wave) + CountReinforcements(wave);

    public static int CountPreSpawnEnemies(WaveData? wave)
    {
        int count = 0;
        // A negative count adds 0, so a bad entry cannot lower the total: 3, -2 and a null entry
        // give 3.
        foreach (WavePreSpawnEnemyData? entry in wave?.preSpawnEnemies ?? []) count += Math.Max(0, entry?.count ?? 0);
        return count;
    }

    public static int CountReinforcements(WaveData? wave)
    {
        int count = 0;
        foreach (WaveReinforcementData? entry in wave?.reinforcements ?? []) count += Math.Max(0, entry?.count ?? 0);
        return count;
    }

    private static string? FindFault(WaveData? wave, int index)
    {
        int number = index + 1;
        if (wave == null) return Format(Fault("第 {0} 波为空", "wave {0} is empty"), number);
        // One filled list is enough; the other may be null or empty.
        if (wave.preSpawnEnemies is not { Count: > 0 } && wave.reinforcements is not { Count: > 0 }) return Format(Fault("第 {0} 波没有敌人", "wave {0}: no enemy"), number);
        for (int i = 0; i < (wave.preSpawnEnemies?.Count ?? 0); i++)
        {
            WavePreSpawnEnemyData? entry = wave.preSpawnEnemies![i];
            string? fault = entry?.unitData == null ? Fault("未选择敌人", "names no enemy")
                : string.IsNullOrEmpty(entry.unitData.unitName) ? Fault("名称为空", "has no name")
                : entry.count < 1 ? Fault("数量无效", "has no valid number") : null;
            // The fault is added after formatting, so only the prefix needs its numbers filled in.
            if (fault != null) return Format(Fault("第 {0} 波预生成敌人 {1} ", "wave {0}, enemy {1} "), number, i + 1) + fault;
        }
        for (int i = 0; i < (wave.reinforcements?.Count ?? 0); i++)
        {
            WaveReinforcementData? entry = wave.reinforcements![i];
            // Arrival time and interval may be 0, the count may not.
            string? fault = entry?.unitData == null ? Fault("未选择敌人", "names no enemy") : string.IsNullOrEmpty(entry.unitData.unitName) ? Fault("名称为空", "has no name")
                : entry.arrivalTime < 0 || entry.count < 1 || entry.interval < 0 ? Fault("时间或数量无效", "has no valid time or number") : null;
            if (fault != null) return Format(Fault("第 {0} 波增援 {1} ", "wave {0}, reinforcement {1} "), number, i + 1) + fault;
        }
        return null;
    }

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
