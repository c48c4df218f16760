/*
 * Settles duels through the shared SettlementLedger, to which Fight gives the answers that are
 * special to plunder. Restore and Repeat answer for an id that is already in the saved record.
 * TryPlan works out box and rewards without touching the stock; Mark alone takes the box and
 * records the id.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Rivals;

namespace HammerHatch.Plunder;

// What a duel brings, once for each. A reward that is refused waits until the player wants to leave, and costs no box.
public partial class PlunderSystem
{
    private readonly SettlementLedger<PlunderSettlement> ledger = new("PlunderSystem", "掠夺", SaveActionSettlement, SaveActionSettlementRetry);

    /// <inheritdoc cref="SettlementLedger{T}.SettleAsync"/>
    public Task<PlunderSettlement> SettleAsync(string? settlementId, BattleEndResultType result) => ledger.SettleAsync(new Fight(settlementId, result));

    /// <inheritdoc cref="SettlementLedger{T}.EnsureSavedAsync"/>
    public Task<bool> EnsureSettlementSavedAsync(string? settlementId, Action<PlunderSettlement>? show = null) => ledger.EnsureSavedAsync(settlementId, show);

    private sealed class Fight(string? id, BattleEndResultType result) : LedgerEntry<PlunderSettlement>(id)
    {
        /// <summary>
        /// HasSettled and RecordSettlement both pass over an empty id, so such a fight could not be
        /// known again.
        /// </summary>
        public override string? Fault => Id.Length == 0 ? "掠夺结算缺少 settlementId" : null;

        public override string Refusal => "掠夺胜利奖励入账失败 id=" + Id;

        public override PlunderSettlement Create() => new()
        {
            settlementId = Id, battleResult = result, isVictory = IsVictoryResult(result),
            previousRewardChestCount = userdata.rewardChestCount, currentRewardChestCount = userdata.rewardChestCount,
        };

        public override PlunderSettlement? Restore()
        {
            (int maximum, int recovery) = Rules;
            // Runs before the receipt is compared, so the stock is brought up to date even when
            // null is returned.
            userdata.ApplyRewardChestRecovery(maximum, recovery, Now);
            if (userdata.lastSettlementReceipt is not { } receipt || receipt.settlementId != Id) return null;
            NotifyRewardChestStateChanged(BuildRewardChestState());
            return receipt.ToSettlement();
        }

        /// <summary>
        /// For an id still in the history whose full receipt has been replaced by a later one: the
        /// counts are today's, and no box or reward is named.
        /// </summary>
        public override PlunderSettlement? Repeat()
        {
            if (!userdata.HasSettled(Id)) return null;
            PlunderSettlement settlement = Create();
            settlement.isSaved = true;
            return settlement;
        }

        /// <summary>All that lies in the next box, while one is left.</summary>
        public override bool TryPlan(out PlunderSettlement settlement)
        {
            settlement = Create();
            // Uses the count before the box is taken: 3 left gives 6 - 3 = 3, Advanced; 1 left
            // gives 5, Superior.
            PlunderRewardChestTier tier = GetRewardRarity(userdata.rewardChestCount);
            settlement.rewardChestRarity = (int)tier;
            settlement.didConsumeRewardChest = settlement.isVictory && userdata.rewardChestCount > 0;
            // A defeat or an empty stock is a complete plan without rewards, and needs no config.
            if (!settlement.didConsumeRewardChest) return true;
            if (PlunderConfig.Current is not { } config)
                GLog.LogError("=== PlunderSystem: PlunderConfig 未初始化，无法发放宝箱奖励 ===");
            else if (!config.TryBuildRewardChestRewards(tier, Id, CampaignSystem.HasReachedCampaignLevel, out settlement.rewards, out string error))
                GLog.LogError("=== PlunderSystem: 宝箱奖励配置无效：" + error + " ===");
            else return true;
            return false;
        }

        /// <summary>
        /// With the flag cleared, Mark leaves the stock alone.
        /// </summary>
        public override void Refuse(PlunderSettlement settlement) => settlement.didConsumeRewardChest = false;

        public override void Mark(PlunderSettlement settlement)
        {
            if (settlement.didConsumeRewardChest)
            {
                settlement.currentRewardChestCount = --userdata.rewardChestCount;
                // The wait starts with the last box only: by the default rules, going from 1 to 0
                // sets Now + 1800.
                userdata.nextRewardChestTimestamp = userdata.rewardChestCount > 0 ? 0 : Now + Rules.RecoverySeconds;
            }
            // Comes last, because the receipt copies the counts set above.
            userdata.RecordSettlement(settlement);
        }

        public override void Tell(PlunderSettlement settlement) => NotifyRewardChestStateChanged(BuildRewardChestState());
    }
}
