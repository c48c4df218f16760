/*
 * Settles an arena fight by its id: SettleAsync wraps it in a Fight and hands that to the ledger,
 * unless the record already holds the id. The Fight plans the settlement with its stamps in
 * TryPlan; Mark then changes the player's score and records the id, both in the shared userdata.
 * That recorded id is what turns a later call with the same id into a mere save.
 */
using HammerHatch.Battle;

namespace HammerHatch.Arena;

// What a fight brings: a score and stamps, in one save and once for each fight.
public partial class ArenaSystem
{
    private readonly SettlementLedger<ArenaSettlement> ledger = new("ArenaSystem", "竞技场", SaveActionSettlement, SaveActionSettlementRetry);

    public static int VictoryMountTokenRewardCount => DuelBalance.Current.stampsForVictory;

    public static int DefeatMountTokenRewardCount => DuelBalance.Current.stampsForDefeat;

    public static bool IsVictoryResult(BattleEndResultType result) => BattleSystem.IsVictoryResult(result);

    /// <summary>Settles a fight. A repeated id changes and brings nothing, and says so.</summary>
    /// <param name="challengeSourceId">What the fight was named by when it was entered.</param>
    public async Task<ArenaSettlement> SettleAsync(string? battleSessionId, string? challengeSourceId, BattleEndResultType resultType)
    {
        var fight = new Fight(battleSessionId, challengeSourceId, resultType);
        if (!userdata.HasSettled(battleSessionId)) return await ledger.SettleAsync(fight);
        // Create alone plans no stamps and moves no score, so previous and current score are equal
        // here; saving again gives the caller a fresh isSaved.
        ArenaSettlement repeated = fight.Create();
        repeated.isSaved = await SaveCompetitionAsync(SaveActionSettlement);
        return repeated;
    }

    /// <inheritdoc cref="SettlementLedger{T}.EnsureSavedAsync"/>
    public async Task<bool> EnsureSettlementSavedAsync(string? settlementId, Action<ArenaSettlement>? show = null) => userdata.HasSettled(settlementId)
        ? await SaveCompetitionAsync(SaveActionSettlementRetry)
        : !string.IsNullOrEmpty(settlementId) && await ledger.EnsureSavedAsync(settlementId, show);

    private sealed class Fight(string? id, string? source, BattleEndResultType result) : LedgerEntry<ArenaSettlement>(id)
    {
        /// <summary>
        /// Set by CountsUnpaid; a plan made after that leaves the stamps out, while Mark still adds
        /// the score.
        /// </summary>
        private bool isUnpaid;

        public override string? Fault => Id.Length == 0 ? "竞技场结算缺少 battleSessionId" : null;

        public override string Refusal => "竞技场战斗奖励入账失败 id=" + Id;

        public override ArenaSettlement Create()
        {
            userdata.EnsureValid();
            return new()
            {
                settlementId = Id, battleResult = result, isVictory = IsVictoryResult(result), previousScore = userdata.playerScore, currentScore = userdata.playerScore,
            };
        }

        public override bool TryPlan(out ArenaSettlement settlement)
        {
            settlement = Create();
            if (!isUnpaid) settlement.rewards = [new(ItemConstant.TOKEN_MOUNT, settlement.isVictory ? VictoryMountTokenRewardCount : DefeatMountTokenRewardCount)];
            return true;
        }

        public override void Mark(ArenaSettlement settlement)
        {
            // Must come before currentScore is read, as previousScore dates from Create: from 20,
            // a victory worth 5 gives 25 and a delta of 5. A defeat leaves the delta at 0.
            if (settlement.isVictory) userdata.playerScore += ResolveVictoryScore(source);
            userdata.RecordSettlement(Id);
            settlement.currentScore = userdata.playerScore;
            settlement.scoreDelta = settlement.currentScore - settlement.previousScore;
        }

        /// <summary>The score counts also without the stamps.</summary>
        public override bool CountsUnpaid() => isUnpaid = true;
    }
}
