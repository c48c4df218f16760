using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Gear;

namespace HammerHatch.Campaign;

/// <summary>How far the player has come in the campaign, as it is saved.</summary>
public sealed class UserCampaign
{
    /// <summary>Settlements that are remembered, so that none is paid twice.</summary>
    public const int MaxSettlementHistory = SettledBattles.MaxHistory;

    /// <summary>Levels that were won, which is also the index of the one that comes next.</summary>
    public int completedLevelCount { get; set; }

    /// <summary>The day that the next number counts, in Unix seconds.</summary>
    public long dailyChallengeDayStartTimestamp { get; set; }

    public int dailyChallengeCount { get; set; }

    /// <inheritdoc cref="dailyChallengeDayStartTimestamp"/>
    public long hammerDropDayStartTimestamp { get; set; }

    public int hammerDroppedToday { get; set; }

    public int defeatCount { get; set; }

    public bool hasCompletedFirstDefeat { get; set; }

    /// <summary>Numbering of rarities in the receipt.</summary>
    public int raritySchemaVersion { get; set; }

    /// <summary>The last settlements, oldest first.</summary>
    public List<string?>? settledIds { get; set; } = [];

    public CampaignSettlementReceipt? lastSettlementReceipt { get; set; }

    /// <summary>Brings a loaded record into order.</summary>
    public void EnsureValid()
    {
        completedLevelCount = Math.Max(0, completedLevelCount);
        dailyChallengeDayStartTimestamp = Math.Max(0, dailyChallengeDayStartTimestamp);
        dailyChallengeCount = Math.Max(0, dailyChallengeCount);
        hammerDropDayStartTimestamp = Math.Max(0, hammerDropDayStartTimestamp);
        hammerDroppedToday = Math.Max(0, hammerDroppedToday);
        defeatCount = Math.Max(0, defeatCount);

        if (string.IsNullOrEmpty(lastSettlementReceipt?.settlementId)) lastSettlementReceipt = null;
        else RepairLevelNumber(lastSettlementReceipt);
        settledIds = SettledBattles.Normalize(settledIds, lastSettlementReceipt?.settlementId);

        if (!RaritySaveMigration.RequiresMigration(raritySchemaVersion)) return;
        foreach (RewardArgs? reward in lastSettlementReceipt?.rewards ?? [])
            if (reward != null) reward.rarity = Migrate(reward.rarity);
        foreach (GearRewardArgs? reward in lastSettlementReceipt?.gearRewards ?? [])
            if (reward != null) reward.rarity = Migrate(reward.rarity);
        raritySchemaVersion = RaritySaveMigration.CurrentSchemaVersion;

        static Rarity Migrate(Rarity rarity) => (Rarity)RaritySaveMigration.MigrateFromLegacySixTier((int)rarity);
    }

    public bool HasSettled(string? settlementId)
    {
        if (string.IsNullOrEmpty(settlementId)) return false;
        EnsureValid();
        return settledIds!.Contains(settlementId);
    }

    /// <summary>A copy of the receipt, if it is that of the last settlement.</summary>
    public bool TryGetReceipt(string? settlementId, [NotNullWhen(true)] out CampaignSettlementReceipt? receipt)
    {
        receipt = HasSettled(settlementId) && lastSettlementReceipt?.settlementId == settlementId ? lastSettlementReceipt!.Clone() : null;
        return receipt != null;
    }

    public void RecordSettlement(CampaignSettlement settlement)
    {
        if (string.IsNullOrEmpty(settlement.settlementId)) throw new ArgumentException("Campaign settlementId 不能为空");
        EnsureValid();
        SettledBattles.Record(settledIds!, settlement.settlementId);
        lastSettlementReceipt = CampaignSettlementReceipt.FromSettlement(settlement);
    }

    /// <inheritdoc cref="CampaignHammerDropService.EnsureDay"/>
    public bool EnsureDailyChallengeDay(long currentDayStartTimestamp)
    {
        dailyChallengeDayStartTimestamp = DayCalendar.MendStoredDay(dailyChallengeDayStartTimestamp, currentDayStartTimestamp);
        if (!IsLaterDay(dailyChallengeDayStartTimestamp, currentDayStartTimestamp)) return false;
        dailyChallengeDayStartTimestamp = currentDayStartTimestamp;
        dailyChallengeCount = 0;
        return true;
    }

    /// <summary>The clock was ahead: the battles and hammers of that day count for today.</summary>
    /// <param name="before">The record before that.</param>
    public void TakeBackDay(UserCampaign before, long today)
    {
        (dailyChallengeDayStartTimestamp, dailyChallengeCount) = new DayShare(before.dailyChallengeDayStartTimestamp, before.dailyChallengeCount)
            .With(new DayShare(dailyChallengeDayStartTimestamp, dailyChallengeCount), int.MaxValue, today);
        (hammerDropDayStartTimestamp, hammerDroppedToday) = new DayShare(before.hammerDropDayStartTimestamp, before.hammerDroppedToday)
            .With(new DayShare(hammerDropDayStartTimestamp, hammerDroppedToday), CampaignHammerDropService.DailyLimit, today);
    }

    /// <summary>The number of the battle that begins now.</summary>
    public CampaignFatigueSnapshot CreateNextFatigueSnapshot(long currentDayStartTimestamp)
    {
        EnsureDailyChallengeDay(currentDayStartTimestamp);
        return new(dailyChallengeDayStartTimestamp, NextOrdinal);
    }

    /// <summary>Counts a battle. False where another day or another battle came in between.</summary>
    public bool TryCommitFatigueSnapshot(CampaignFatigueSnapshot? snapshot, long currentDayStartTimestamp)
    {
        if (snapshot == null) return false;
        EnsureDailyChallengeDay(currentDayStartTimestamp);
        if (snapshot.dayStartTimestamp != dailyChallengeDayStartTimestamp || snapshot.challengeOrdinal != NextOrdinal) return false;
        dailyChallengeCount = snapshot.challengeOrdinal;
        return true;
    }

    /// <summary>Days only move on.</summary>
    internal static bool IsLaterDay(long stored, long day) => day > 0 && (stored < 1 || stored < day);

    private int NextOrdinal => dailyChallengeCount == int.MaxValue ? int.MaxValue : dailyChallengeCount + 1;

    /// <summary>Receipts of earlier versions have no number of the level.</summary>
    private static void RepairLevelNumber(CampaignSettlementReceipt receipt)
    {
        if (receipt.logicalLevelNumber >= 1) return;
        int number = receipt.isVictory ? receipt.currentCompletedLevelCount : receipt.previousCompletedLevelCount + 1;
        receipt.logicalLevelNumber = Math.Clamp(number, 1, CampaignSystem.CampaignLogicalLevelCount);
        receipt.logicalLevelId = CampaignSystem.BuildLogicalLevelId(receipt.logicalLevelNumber);
    }
}
