using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Pets;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>
/// This part: taking the reward and going home. Whatever fails leaves the page open, and the next try does only what is missing. The
/// player can always leave: who fails twice in a row goes home, and the next save writes what this one could not.
/// </summary>
public sealed partial class EndSystem
{
    private const string SaveActionDoubleReward = "battle_end_double_reward";
    private const string NotSavedTextKey = "end:not_saved";
    private const int FailuresBeforeLeaving = 2;

    private bool isHandlingAction;

    /// <summary>Takes the reward and brings the player home.</summary>
    /// <param name="grantDoubleReward">Also the second one, for which he has seen a film.</param>
    /// <returns>Whether he is home; otherwise the page stays for another try, or to show what could be granted only now.</returns>
    public async Task<bool> ClaimAndReturnHomeAsync(bool grantDoubleReward)
    {
        if (isHandlingAction || current is not { } settlement || grantDoubleReward && !CanClaimDoubleWithoutAd) return false;
        isHandlingAction = true;
        SequenceTaskSystem? queue = null;
        SequencePresentationHandoff? handoff = null;
        try
        {
            if (!await EnsureEverythingSavedAsync(settlement, grantDoubleReward) && !MayLeaveAnyway(settlement, grantDoubleReward)) return false;
            if (settlement.HasLateRewards)
            {
                current = new EndSettlement(settlement.Args);
                InitializeEndUI(++endInitializationRequestId);
                return false;
            }

            EndArgs args = settlement.Args;
            bool showsChest = args.settlementSource == BattleEntrySource.Plunder && IsVictoryResult(args.battleEndResultType) && settlement.PostReturnChestRewards.Count > 0;
            List<RewardDisplayData> chest = showsChest ? BuildRewardDisplayData(settlement.PostReturnChestRewards, null, null) : [];
            if (args.returnDestination == BattleReturnDestination.Lobby && SequenceTaskSystem.TryGetInstance(out queue))
                handoff = queue.BeginPresentationHandoff(SequenceTriggerPhase.HomeWorldReady);
            if (BattleSystem.TryGetInstance(out BattleSystem? battle)) await battle.ReturnHomeFromSettlementAsync(args.targetLevel);
            BattleReturnRouter.Open(args.returnDestination);
            // Whatever the lobby has to tell takes this page's place.
            if (handoff != null) await handoff.WaitAsync();
            if (current == settlement) Close();
            if (showsChest)
            {
                if (RewardSystem.TryGetInstance(out RewardSystem? rewards)) rewards.Show(chest, RewardViewType.Chest, args.postReturnChestRarity);
                else GLog.LogError("=== EndSystem: Plunder胜利奖励已到账，但RewardSystem未初始化，无法播放开箱表现 ===");
            }
            else if (queue is not { PendingTaskCount: > 0 }) LetGainsArrive(settlement);
            return true;
        }
        finally
        {
            queue?.ReleasePresentationHandoff(handoff);
            isHandlingAction = false;
        }
    }

    /// <summary>Entries to show: items, then gear, then eggs. What has no picture is left out.</summary>
    public static List<RewardDisplayData> BuildRewardDisplayData(
        IReadOnlyList<RewardArgs?>? items, IReadOnlyList<GearRewardArgs?>? gears, IReadOnlyList<PetEggRewardArgs?>? eggs)
    {
        List<RewardDisplayData> shown = RewardDisplayData.Of((items ?? []).OfType<RewardArgs>().Select(static reward => (reward.itemName, reward.num)), gears ?? []);
        foreach (PetEggRewardArgs? reward in eggs ?? [])
            if (reward != null && EggControl.TryGet(reward.eggId, out EggData? egg) && egg.Shell.IsValid)
                shown.Add(new RewardDisplayData(egg.EggId, egg.Shell, egg.rarity, reward.count, showQuantity: true, showShard: false));
        return shown;
    }

    /// <summary>Counters that the player sees go on from what he had before the fight.</summary>
    private static void LetGainsArrive(EndSettlement settlement)
    {
        int times = settlement.Double.IsGranted ? 2 : 1;
        foreach (RewardArgs reward in settlement.Rewards)
        {
            if (reward.num <= 0 || !UIDynamicControl.TryGetDynamicTarget(reward.itemName, out _)) continue;
            int owned = ItemControl.GetItemNum(reward.itemName), gained = Math.Min(reward.num * times, owned);
            HeaderControl.RefreshNumber(reward.itemName, owned - gained, isPlayAnimation: false);
            UIItemGainPresenter.Present(new ItemBalanceChange(reward.itemName, gained, owned - gained, owned));
        }
    }

    private static async Task<bool> EnsureEverythingSavedAsync(EndSettlement settlement, bool grantDoubleReward)
    {
        if (!await EnsureCurrentSettlementSavedAsync(settlement)) return false;
        // One that was granted but not saved is saved now, however the player leaves.
        return !grantDoubleReward && settlement.Double is not { IsGranted: true, IsSaved: false }
            || await EnsureDoubleGrantedAndSavedAsync(settlement);
    }

    /// <summary>A full disk must not hold the player here for ever. The film's reward is his: for that he may try as often as he likes.</summary>
    private static bool MayLeaveAnyway(EndSettlement settlement, bool grantDoubleReward)
    {
        if (!grantDoubleReward && ++settlement.FailedClaims >= FailuresBeforeLeaving)
        {
            GLog.LogError("=== EndSystem: 结算仍未保存，允许玩家离开 id=" + settlement.Args.settlementId + " ===");
            return true;
        }
        ToastManager.Say(NotSavedTextKey);
        return false;
    }

    private static async Task<bool> EnsureCurrentSettlementSavedAsync(EndSettlement settlement)
    {
        if (settlement.IsSaved || string.IsNullOrEmpty(settlement.Args.settlementId)) return true;
        settlement.IsSaved = BattleModes.Of(settlement.Args.settlementSource) is { } mode && await mode.EnsureSavedAsync(settlement.Args);
        if (!settlement.IsSaved) GLog.LogError("=== EndSystem: 结算尚未保存，保留 End 页面等待用户重试 ===");
        return settlement.IsSaved;
    }

    /// <summary>Grants the items and gear of the result once more, and saves them.</summary>
    private static async Task<bool> EnsureDoubleGrantedAndSavedAsync(EndSettlement settlement)
    {
        EndSettlement.GrantProgress progress = settlement.Double;
        if (progress.IsSaved) return true;
        if (!progress.IsGranted)
        {
            if (!settlement.HasDoubleContent) return progress.IsGranted = progress.IsSaved = true;
            if (!RewardSystem.TryGetInstance(out RewardSystem? rewards) || !rewards.TryGrantBatch(settlement.Rewards, settlement.GearRewards, out RewardGrantResult? result))
            {
                GLog.LogError("=== EndSystem: 双倍奖励发放失败，保留 End 页面等待重试 ===");
                return false;
            }
            progress.Result = result;
            progress.IsGranted = true;
        }
        if (!GameSaver.TryGetInstance(out GameSaver? saver))
        {
            GLog.LogError("=== EndSystem: GameSaver 未初始化，双倍奖励尚未保存 ===");
            return false;
        }
        progress.IsSaved = await saver.SaveNowAsync(SaveActionDoubleReward);
        if (!progress.IsSaved)
        {
            GLog.LogError("=== EndSystem: 双倍奖励保存失败，保留 End 页面等待重试 ===");
            return false;
        }
        if (progress.Result != null && RewardSystem.TryGetInstance(out RewardSystem? told)) told.NotifyGrant(progress.Result, triggerSaveAction: true);
        progress.Result = null;
        return true;
    }
}
