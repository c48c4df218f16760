using HammerHatch.Stats;

namespace HammerHatch.Growth;

/// <summary>
/// The track of practice: turns of twenty levels. Every level has a free reward, from the second turn on also one for a film; odd
/// and even levels take turns in what they strengthen.
/// </summary>
public static class GrowRules
{
    public const int MinGrowLevel = 1, MaxGrowLevel = 20;

    /// <inheritdoc cref="GrowBalance.experiencePerLevel"/>
    public static int ExperiencePerLevel => GrowBalance.Current.experiencePerLevel;

    /// <inheritdoc cref="GrowBalance.rewardPercent"/>
    public static int RewardValue => GrowBalance.Current.rewardPercent;

    /// <inheritdoc cref="GrowBalance.turnPercent"/>
    public static int StageAttributeBonusPercent => GrowBalance.Current.turnPercent;

    public static bool IsAdLevel(int turn, int level) => turn >= 2 && level is >= MinGrowLevel and <= MaxGrowLevel;

    public static (AttributeType Free, AttributeType Ad1, AttributeType Ad2) GetRewardAttributes(int level) =>
        Math.Max(1, level) % 2 == 1 ? (AttributeType.Health, AttributeType.Damage, AttributeType.Health) : (AttributeType.Damage, AttributeType.Health, AttributeType.Damage);

    /// <summary>What all finished turns add, in percent.</summary>
    public static int GetStageBonusPercent(int turn)
    {
        int finished = Math.Max(1, turn) - 1;
        return finished >= int.MaxValue / StageAttributeBonusPercent ? int.MaxValue : finished * StageAttributeBonusPercent;
    }

    /// <summary>Everything that counts now. What was left unwatched in earlier turns does not.</summary>
    public static GrowAttributeTotals TotalsOf(UserGrow record)
    {
        int bonus = GetStageBonusPercent(record.growTurn);
        GrowAttributeTotals totals = record.settledAttributeTotals.Add(new GrowAttributeTotals(bonus, bonus, 0));
        foreach (int level in record.claimedFreeLevels) totals = totals.Add(GetRewardAttributes(level).Free, RewardValue);
        foreach (int level in record.watchedAdLevels)
            if (IsAdLevel(record.growTurn, level)) totals = AddAd(totals, level);
        return totals;
    }

    /// <summary>Experience climbs levels; what remains at the top is lost.</summary>
    public static void AddExperience(UserGrow record, int amount)
    {
        long experience = record.growLevel < MaxGrowLevel ? (long)record.growExperience + amount : 0;
        while (record.growLevel < MaxGrowLevel && experience >= ExperiencePerLevel)
        {
            record.growLevel++;
            experience -= ExperiencePerLevel;
        }
        record.growExperience = record.growLevel < MaxGrowLevel ? (int)experience : 0;
    }

    /// <summary>Settles the turn and begins the next one. Free rewards count whether they were taken or not; films only when seen or skipped.</summary>
    public static void Reincarnate(UserGrow record)
    {
        GrowAttributeTotals settled = default, pending = default;
        for (int level = MinGrowLevel; level <= MaxGrowLevel; level++)
        {
            settled = settled.Add(GetRewardAttributes(level).Free, RewardValue);
            if (!IsAdLevel(record.growTurn, level)) continue;
            if (record.HasAdSkip || record.watchedAdLevels.Contains(level)) settled = AddAd(settled, level);
            else pending = AddAd(pending, level);
        }
        record.settledAttributeTotals = record.settledAttributeTotals.Add(settled);
        record.pendingAdAttributeTotals = record.pendingAdAttributeTotals.Add(pending);
        record.growTurn = record.growTurn == int.MaxValue ? record.growTurn : record.growTurn + 1;
        record.growLevel = MinGrowLevel;
        record.growExperience = 0;
        record.claimedFreeLevels.Clear();
        record.watchedAdLevels.Clear();
        record.adSkipTurn = 0;
    }

    private static GrowAttributeTotals AddAd(GrowAttributeTotals totals, int level)
    {
        (_, AttributeType first, AttributeType second) = GetRewardAttributes(level);
        return totals.Add(first, RewardValue).Add(second, RewardValue);
    }
}
