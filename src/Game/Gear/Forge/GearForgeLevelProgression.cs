namespace HammerHatch.Gear;

/// <summary>Practice: the more pieces of a type and rarity have been forged, the higher is the level of the next.</summary>
public static class GearForgeLevelProgression
{
    public const int InitialMinLevel = 1;
    public const int InitialMaxLevel = 5;

    /// <summary>Levels gained with each piece.</summary>
    public const int LevelRangeStep = 3;
    public const char ProgressKeySeparator = '|';

    /// <summary>The name under which a save counts pieces of a type and rarity: "Weapon|Rare".</summary>
    public static string CreateProgressKey(BattleGearType gearType, Rarity rarity) => $"{gearType}{ProgressKeySeparator}{rarity}";

    public static bool TryParseProgressKey(string? key, out BattleGearType gearType, out Rarity rarity)
    {
        string[] parts = key?.Split(ProgressKeySeparator) ?? [];
        if (parts.Length == 2 && Enum.TryParse(parts[0], ignoreCase: true, out gearType) && Enum.IsDefined(gearType)
            && Enum.TryParse(parts[1], ignoreCase: true, out rarity) && RarityUtility.IsDefined(rarity)) return true;
        (gearType, rarity) = (BattleGearType.Weapon, Rarity.None);
        return false;
    }

    /// <summary>The count from which on every piece has the highest level.</summary>
    public static int GetMaxTrackedForgeCount(int maxLevel) => (Math.Max(maxLevel - 1, 0) + LevelRangeStep - 1) / LevelRangeStep;

    public static int ClampCompletedForgeCount(int completedForgeCount, int maxLevel) => Math.Clamp(completedForgeCount, 0, GetMaxTrackedForgeCount(maxLevel));

    public static int AdvanceCompletedForgeCount(int completedForgeCount, int maxLevel) =>
        completedForgeCount < 0 ? 1 : Math.Min(ClampCompletedForgeCount(completedForgeCount, maxLevel) + 1, GetMaxTrackedForgeCount(maxLevel));

    /// <summary>The lowest and the highest level that the next piece can have.</summary>
    public static void GetLevelRange(int completedForgeCount, int maxLevel, out int minLevel, out int maxRolledLevel)
    {
        int highest = Math.Max(maxLevel, 1), gained = ClampCompletedForgeCount(completedForgeCount, highest) * LevelRangeStep;
        minLevel = Math.Min(highest, InitialMinLevel + gained);
        maxRolledLevel = Math.Max(minLevel, Math.Min(highest, InitialMaxLevel + gained));
    }

    public static int RollLevel(int completedForgeCount, int maxLevel, Random? random)
    {
        GetLevelRange(completedForgeCount, maxLevel, out int lowest, out int highest);
        return (random ?? GameRandom.Source).Next(lowest, highest + 1);
    }
}
