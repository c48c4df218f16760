using HammerHatch.Battle;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

// What a fight brings: a score and stamps, in one save and once for each fight.
public partial class ArenaSystem
{
    public const int VictoryMountTokenRewardCount = 4, DefeatMountTokenRewardCount = 2;

    /// <summary>A fight whose stamps could not be granted: nothing of it is in the record yet.</summary>
    private (string Id, string? Source, BattleEndResultType Result)? refused;

    /// <summary>What the last fight has brought, as far as it could be settled.</summary>
    internal ArenaSettlement? LatestSettlement { get; private set; }

    public static bool IsVictoryResult(BattleEndResultType result) => BattleSystem.IsVictoryResult(result);

    /// <summary>Settles a fight. A repeated id changes and brings nothing.</summary>
    /// <param name="challengeSourceId">What the fight was named by when it was entered.</param>
    public Task<ArenaSettlement> SettleAsync(string? battleSessionId, string? challengeSourceId, BattleEndResultType resultType) =>
        SettleAsync(battleSessionId, challengeSourceId, resultType, withReward: true);

    /// <summary>
    /// Makes sure that a settlement is saved before the player leaves its page. One that was refused is settled again; refused once more,
    /// the player is told, and his score counts without the stamps.
    /// </summary>
    public async Task<bool> EnsureSettlementSavedAsync(string? settlementId)
    {
        if (refused is { } pending && pending.Id == settlementId)
        {
            ArenaSettlement again = await SettleAsync(pending.Id, pending.Source, pending.Result);
            if (refused == null) return again.isSaved;
            ToastManager.Say(BattleSettlement.RefusedTextKey);
            again = await SettleAsync(pending.Id, pending.Source, pending.Result, withReward: false);
            return again.isSaved;
        }
        return userdata.HasSettled(settlementId) && await SaveCompetitionAsync(SaveActionSettlementRetry);
    }

    private async Task<ArenaSettlement> SettleAsync(string? battleSessionId, string? challengeSourceId, BattleEndResultType resultType, bool withReward)
    {
        userdata.EnsureValid();
        int score = userdata.playerScore;
        var settlement = new ArenaSettlement { settlementId = battleSessionId ?? "", isVictory = IsVictoryResult(resultType), previousScore = score, currentScore = score };
        if (string.IsNullOrEmpty(battleSessionId))
        {
            GLog.LogError("=== ArenaSystem: 竞技场结算缺少 battleSessionId ===");
            return settlement;
        }
        if (!userdata.HasSettled(battleSessionId))
        {
            RewardGrantResult? grant = null;
            if (withReward)
            {
                settlement.rewards = [new(ItemConstant.TOKEN_MOUNT, settlement.isVictory ? VictoryMountTokenRewardCount : DefeatMountTokenRewardCount, Rarity.Common)];
                if (!RewardSystem.TryGetInstance(out RewardSystem? rewards) || !rewards.TryGrantBatch(settlement.rewards, null, out grant))
                {
                    GLog.LogError("=== ArenaSystem: 竞技场战斗奖励入账失败 id=" + battleSessionId + " ===");
                    settlement.rewards = [];
                    refused = (battleSessionId, challengeSourceId, resultType);
                    return settlement;
                }
            }
            refused = null;
            if (settlement.isVictory) userdata.playerScore += ResolveVictoryScore(challengeSourceId);
            userdata.RecordSettlement(battleSessionId);
            settlement.currentScore = userdata.playerScore;
            settlement.scoreDelta = userdata.playerScore - score;
            LatestSettlement = settlement;
            // This saves: everything else has to be in the record by now.
            if (grant != null) RewardSystem.Instance.NotifyGrant(grant, triggerSaveAction: true);
        }
        settlement.isSaved = await SaveCompetitionAsync(SaveActionSettlement);
        return settlement;
    }
}
