using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Campaign;

/// <summary>Hammers that enemies leave. From a certain level on, a day brings only so many.</summary>
public static class CampaignHammerDropService
{
    public static int DailyLimit => Math.Max(1, CampaignDropRuntime.RequireConfig().dailyHammerDropLimit);

    /// <summary>Number of the first level with a limit among all levels, from 1.</summary>
    public static int GetDailyLimitStartLevelNumber()
    {
        CampaignDropConfigData config = CampaignDropRuntime.RequireConfig();
        return (Math.Max(1, config.hammerDailyLimitStartChapter) - 1) * CampaignSystem.CampaignLevelsPerChapter
            + Math.Clamp(config.hammerDailyLimitStartLevel, 1, CampaignSystem.CampaignLevelsPerChapter);
    }

    public static bool IsDailyLimitActiveForProgress(int completedLevelCount) => Math.Max(0, completedLevelCount) >= GetDailyLimitStartLevelNumber() - 1;

    /// <summary>Begins to count afresh on a later day; whether it did. A clock that was set back keeps the later day.</summary>
    public static bool EnsureDay(UserCampaign? user, long currentDayStartTimestamp)
    {
        if (user == null) return false;
        user.hammerDropDayStartTimestamp = DayCalendar.MendStoredDay(user.hammerDropDayStartTimestamp, currentDayStartTimestamp);
        if (!UserCampaign.IsLaterDay(user.hammerDropDayStartTimestamp, currentDayStartTimestamp)) return false;
        user.hammerDropDayStartTimestamp = currentDayStartTimestamp;
        user.hammerDroppedToday = 0;
        return true;
    }

    public static CampaignHammerDropQuotaSnapshot CreateQuotaSnapshot(UserCampaign? user, long currentDayStartTimestamp)
    {
        ArgumentNullException.ThrowIfNull(user);
        EnsureDay(user, currentDayStartTimestamp);
        user.hammerDroppedToday = Math.Clamp(user.hammerDroppedToday, 0, DailyLimit);
        return new(user.hammerDropDayStartTimestamp, user.hammerDroppedToday, DailyLimit, IsDailyLimitActiveForProgress(user.completedLevelCount));
    }

    /// <summary>Counts the hammers of a battle. False where another day or another battle came in between.</summary>
    public static bool TryCommit(UserCampaign? user, CampaignHammerDropQuotaSnapshot? snapshot, int earnedAmount, long currentDayStartTimestamp)
    {
        if (user == null || snapshot == null) return false;
        if (!snapshot.isDailyLimitActive) return true;
        EnsureDay(user, currentDayStartTimestamp);
        if (snapshot.dayStartTimestamp != user.hammerDropDayStartTimestamp || snapshot.earnedAtStart != user.hammerDroppedToday) return false;
        user.hammerDroppedToday = Math.Min(DailyLimit, user.hammerDroppedToday + Math.Min(Math.Max(0, earnedAmount), snapshot.Remaining));
        return true;
    }

    public static void ApplySettlementProgress(CampaignSettlement settlement, UserCampaign? user, CampaignHammerDropQuotaSnapshot? snapshot)
    {
        settlement.dailyHammerDropCount = Math.Max(0, user?.hammerDroppedToday ?? 0);
        settlement.dailyHammerDropLimit = snapshot is { isDailyLimitActive: true } ? snapshot.dailyLimit : 0;
    }

    /// <summary>Hammers that an enemy leaves: elites and bosses always do.</summary>
    public static int RollAmount(EnemyRank enemyRank, Random? random)
    {
        CampaignDropConfigData config = CampaignDropRuntime.RequireConfig();
        bool drops = enemyRank != EnemyRank.Normal || (random ?? GameRandom.Source).NextDouble() < Math.Clamp(config.normalEnemyHammerDropChance, 0, 1);
        return drops ? Math.Max(1, config.hammerPerDrop) : 0;
    }

    /// <summary>The same battle of the same day on the same level rolls the same hammers, however often it is begun.</summary>
    public static Random CreateRollRandom(CampaignHammerDropQuotaSnapshot? quota, CampaignFatigueSnapshot? fatigue, string? battleSessionId, LevelData? levelData) =>
        CampaignDropRule.CreateDeterministicRandom(quota != null && fatigue != null
            ? string.Create(CultureInfo.InvariantCulture, $"hammer:{quota.dayStartTimestamp}:{fatigue.challengeOrdinal}")
            : "hammer:" + battleSessionId, levelData);
}
