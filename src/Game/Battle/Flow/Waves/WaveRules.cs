using System.Globalization;

namespace HammerHatch.Battle;

/// <summary>What must hold for the waves of a battle, and how many enemies they have.</summary>
internal static class WaveRules
{
    /// <param name="error">The first fault, counted from 1; empty for sound waves.</param>
    public static bool Validate(ResolvedEncounterData? encounter, out string error)
    {
        error = encounter == null ? "ResolvedEncounterData 为空"
            : encounter.waves is not { Count: > 0 } waves ? encounter.sourceName + " 没有波次"
            : waves.Select(FindFault).FirstOrDefault(fault => fault != null) ?? "";
        return error.Length == 0;
    }

    public static int CountEnemies(WaveData? wave) => CountPreSpawnEnemies(wave) + CountReinforcements(wave);

    public static int CountPreSpawnEnemies(WaveData? wave)
    {
        int count = 0;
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
        if (wave == null) return Format("第 {0} 波为空", number);
        if (wave.preSpawnEnemies is not { Count: > 0 } && wave.reinforcements is not { Count: > 0 }) return Format("第 {0} 波没有敌人", number);
        for (int i = 0; i < (wave.preSpawnEnemies?.Count ?? 0); i++)
        {
            WavePreSpawnEnemyData? entry = wave.preSpawnEnemies![i];
            string? fault = entry?.unitData == null ? "未选择敌人" : string.IsNullOrEmpty(entry.unitData.unitName) ? "名称为空" : entry.count < 1 ? "数量无效" : null;
            if (fault != null) return Format("第 {0} 波预生成敌人 {1} ", number, i + 1) + fault;
        }
        for (int i = 0; i < (wave.reinforcements?.Count ?? 0); i++)
        {
            WaveReinforcementData? entry = wave.reinforcements![i];
            string? fault = entry?.unitData == null ? "未选择敌人" : string.IsNullOrEmpty(entry.unitData.unitName) ? "名称为空"
                : entry.arrivalTime < 0 || entry.count < 1 || entry.interval < 0 ? "时间或数量无效" : null;
            if (fault != null) return Format("第 {0} 波增援 {1} ", number, i + 1) + fault;
        }
        return null;
    }

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
