namespace HammerHatch.Gear;

/// <summary>The anvil's level: paid for, waited for, and taken over by the player. Times are Unix seconds.</summary>
public static class ForgeLevelRules
{
    /// <summary>The waiting is over.</summary>
    public static bool IsReady(UserGear record, long now) => record.forgeRarityUpgradeFinishTimestamp > 0 && now >= record.forgeRarityUpgradeFinishTimestamp;

    /// <summary>Whether the next level can be had now: paid for, or taken over.</summary>
    public static bool CanAdvance(UserGear record, GearTable table, long now, int coins)
    {
        if (record.forgeRarityLevel >= GearRarityProgression.MaxLevel) return false;
        if (record.forgeRarityUpgradeFinishTimestamp > 0) return IsReady(record, now);
        int cost = table.Anvil.LevelAt(record.forgeRarityLevel).coins;
        return cost > 0 && coins >= cost;
    }

    /// <summary>Coins that begin the waiting for the next level; 0 while there is none to be had.</summary>
    public static int GetPrice(UserGear record, GearTable table) =>
        record.forgeRarityLevel >= GearRarityProgression.MaxLevel || record.forgeRarityUpgradeFinishTimestamp > 0 ? 0 : table.Anvil.LevelAt(record.forgeRarityLevel).coins;

    /// <summary>Begins the waiting, when it is paid for. A level without any is ready at once.</summary>
    public static void Begin(UserGear record, GearTable table, long now)
    {
        int duration = table.Anvil.LevelAt(record.forgeRarityLevel).seconds;
        (record.forgeRarityUpgradeStartTimestamp, record.forgeRarityUpgradeFinishTimestamp) = duration > 0 ? (now, now + duration) : (now - 1, now);
    }

    /// <summary>Cuts a waiting that is longer than the level asks for: the clock was wrong when it began.</summary>
    public static void TrimWaiting(UserGear record, GearTable table, long now)
    {
        int longest = table.Anvil.LevelAt(record.forgeRarityLevel).seconds;
        if (record.forgeRarityUpgradeFinishTimestamp - now > longest) Begin(record, table, now);
    }

    /// <summary>Ends the waiting.</summary>
    public static void Finish(UserGear record, long now)
    {
        long start = record.forgeRarityUpgradeStartTimestamp;
        (record.forgeRarityUpgradeStartTimestamp, record.forgeRarityUpgradeFinishTimestamp) = (start > 0 ? Math.Min(start, now - 1) : now - 1, now);
    }

    /// <summary>Takes over the level that was waited for.</summary>
    public static bool TryConfirm(UserGear record, long now)
    {
        if (!IsReady(record, now)) return false;
        record.forgeRarityLevel = GearRarityProgression.ClampLevel(record.forgeRarityLevel + 1);
        record.forgeRarityUpgradeStartTimestamp = record.forgeRarityUpgradeFinishTimestamp = 0;
        return true;
    }

    public static GearRarityProgressionSnapshot Describe(UserGear record, GearTable table, long now, int coins, int gems)
    {
        int level = record.forgeRarityLevel;
        long start = record.forgeRarityUpgradeStartTimestamp, finish = record.forgeRarityUpgradeFinishTimestamp;
        bool isUpgrading = now < finish, isReady = IsReady(record, now);
        int duration = isUpgrading || isReady ? (int)Math.Clamp(finish - start, 1, int.MaxValue) : table.Anvil.LevelAt(level).seconds;
        long remaining = isUpgrading ? finish - now : 0;
        float progress = isUpgrading ? (now - start) / (float)duration : isReady || level >= GearRarityProgression.MaxLevel ? 1 : 0;
        return new GearRarityProgressionSnapshot(level, table.Anvil.LevelAt(level).coins, coins, GearRarityProgression.GetSkipGemCost(remaining), gems, duration, start, finish,
            remaining, progress, isUpgrading, GearRarityProgression.GetDisplayPercentages(level), isReady);
    }
}
