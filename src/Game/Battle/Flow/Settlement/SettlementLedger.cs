using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// The order in which a fight is settled, whatever its mode: known already or new, granted or refused, recorded, told, saved. From the
/// grant to the record nothing waits and nobody is told, so that each save holds goods and mark, or neither.
/// </summary>
/// <param name="system">Who settles, for the log.</param>
/// <param name="subject">What is settled, for the log.</param>
/// <param name="exitAction">Names the retry before the player leaves, where it has a name of its own.</param>
public sealed class SettlementLedger<T>(string system, string subject, string saveAction, string retryAction, string? exitAction = null) where T : BattleSettlement
{
    /// <summary>Its reward could not be granted: it is settled again when the player wants to leave.</summary>
    private LedgerEntry<T>? refused;

    /// <summary>What the last fight has brought; none before one could be settled.</summary>
    private T? latest;

    /// <summary>Settles a fight. A repeated one gets its first answer, and nothing is paid again.</summary>
    public async Task<T> SettleAsync(LedgerEntry<T> fight)
    {
        if (fight.Fault is { } fault)
        {
            Say(fault);
            return fight.Create();
        }
        if (Find(fight.Id) is { } known)
        {
            await SaveAsync(known, retryAction);
            return known;
        }
        if (fight.Restore() is { } restored) return latest = restored;
        if (fight.Repeat() is { } repeated) return repeated;
        await fight.PrepareAsync();
        // Somebody else may have settled it while this call waited.
        if (Find(fight.Id) != null) return await SettleAsync(fight);

        RewardGrantResult? grant = null;
        if (!fight.TryPlan(out T settlement) || !TryGrant(fight, settlement, out grant))
        {
            refused = fight;
            settlement.rewards = [];
            settlement.gearRewards = [];
            fight.Refuse(settlement);
            return settlement;
        }
        refused = null;
        settlement.gearRewards = [.. grant!.GrantedGearRewards];
        fight.Mark(settlement);
        latest = settlement;

        RewardSystem.Instance.NotifyGrant(grant, triggerSaveAction: true);
        fight.Tell(settlement);
        await SaveAsync(settlement, saveAction);
        fight.End(settlement);
        return settlement;
    }

    /// <summary>
    /// Makes sure that a settlement is saved before the player leaves its page. One that was refused is settled again; refused once more,
    /// the player is told and may leave without the reward.
    /// </summary>
    /// <param name="show">Shows the settlement again: it may have come only now.</param>
    public async Task<bool> EnsureSavedAsync(string? id, Action<T>? show = null)
    {
        if (string.IsNullOrEmpty(id)) return true;
        if (refused is { } fight && fight.Id == id)
        {
            await SettleAsync(fight);
            if (refused == fight)
            {
                refused = null;
                Say("结算再次被拒绝，玩家可不领取奖励离开 id=" + id);
                ToastManager.Say(BattleSettlement.RefusedTextKey);
                if (!fight.CountsUnpaid()) return true;
                await SettleAsync(fight);
            }
        }
        if (Find(id) is not { } settlement)
        {
            Say("无法重试未知结算的保存 id=" + id);
            return false;
        }
        await SaveAsync(settlement, exitAction ?? retryAction);
        show?.Invoke(settlement);
        return settlement.isSaved;
    }

    private T? Find(string id) => latest?.settlementId == id ? latest : null;

    private bool TryGrant(LedgerEntry<T> fight, T settlement, out RewardGrantResult? grant)
    {
        grant = null;
        if (RewardSystem.TryGetInstance(out RewardSystem? rewards) && rewards.TryGrantBatch(settlement.rewards, settlement.gearRewards, out grant)) return true;
        Say(fight.Refusal);
        return false;
    }

    private async Task SaveAsync(T settlement, string action)
    {
        if (settlement.isSaved) return;
        if (GameSaver.TryGetInstance(out GameSaver? saver)) settlement.isSaved = await saver.SaveNowAsync(action);
        else Say("GameSaver 未初始化，" + subject + "结算未保存");
    }

    private void Say(string fault) => GLog.LogError("=== " + system + ": " + fault + " ===");
}
