using System.Diagnostics.CodeAnalysis;
using HammerHatch.Gear;

namespace HammerHatch.Rewards;

/// <summary>
/// Grants rewards, all of a batch or none: everything is looked at before anything changes. The other files show what was granted.
/// </summary>
public sealed partial class RewardSystem : Singleton<RewardSystem>
{
    public const string ActionRewardGet = "action_reward_get";
    public const string ChestOpenPageName = "reward_chest";

    /// <summary>Says that a counter would run over.</summary>
    public const string CannotHoldKey = "shop:cannot_hold";

    public void Init()
    {
    }

    /// <summary>Sums up item rewards by name, in the order in which the names appear. False where one of them cannot be granted.</summary>
    public bool TryBuildItemTotals(IReadOnlyList<RewardArgs?>? rewards, out OrderedDictionary<string, int> totals)
    {
        totals = new(StringComparer.Ordinal);
        if (rewards == null) return true;
        if (AllItem.dictData == null) return rewards.Count == 0;
        foreach (RewardArgs? reward in rewards)
        {
            if (reward is not { num: >= 1 } || string.IsNullOrEmpty(reward.itemName) || !AllItem.dictData.ContainsKey(reward.itemName)) return false;
            int sum = totals.GetValueOrDefault(reward.itemName);
            if (sum > int.MaxValue - reward.num) return false;
            totals[reward.itemName] = sum + reward.num;
        }
        return FindOverflow(totals) == null;
    }

    /// <summary>The first item that the player cannot hold so much more of; null where all have room.</summary>
    public static string? FindOverflow(OrderedDictionary<string, int> totals) =>
        totals.FirstOrDefault(static item => ItemControl.GetItemNum(item.Key) > int.MaxValue - item.Value).Key;

    /// <summary>Whether the player can take in all of a batch, gear included. Whoever sells asks before he takes the price.</summary>
    /// <param name="reason">Key of the text that tells why not.</param>
    public bool CanHold(IReadOnlyList<RewardArgs?>? itemRewards, IReadOnlyList<GearRewardArgs>? gearRewards, out string reason)
    {
        reason = CannotHoldKey;
        if (!TryBuildItemTotals(itemRewards, out _)) return false;
        if (gearRewards is { Count: > 0 })
        {
            if (!GearSystem.TryGetInstance(out GearSystem? gearSystem)) return false;
            reason = GearSystem.StorageFullLocalizationKey;
            if (gearSystem.GetStorageRemainingCapacity() < gearRewards.Count) return false;
        }
        reason = "";
        return true;
    }

    /// <summary>Grants items and gear. An empty batch succeeds.</summary>
    public bool TryGrantBatch(IReadOnlyList<RewardArgs?>? itemRewards, IReadOnlyList<GearRewardArgs>? gearRewards, [NotNullWhen(true)] out RewardGrantResult? result)
    {
        result = null;
        if (!TryBuildItemTotals(itemRewards, out OrderedDictionary<string, int> totals)) return false;
        // Whatever could refuse an item is asked for before gear comes in, since gear cannot be taken back.
        if (totals.Count > 0 && !ItemSystem.IsInitialized) return false;

        List<UserGearArgs> gears = [];
        if (gearRewards is { Count: > 0 } && (!GearSystem.TryGetInstance(out GearSystem? gearSystem) || !gearSystem.TryAcquireGears(gearRewards, out gears, notifyChanges: false)))
            return false;

        List<ItemBalanceChange> changes = [];
        foreach ((string name, int total) in totals)
        {
            if (ItemControl.TryGainItem(name, total, out ItemBalanceChange? change))
            {
                changes.Add(change.Value);
                continue;
            }
            GLog.LogError("=== RewardSystem: validated item grant failed [" + name + "] ===");
            foreach (ItemBalanceChange gained in changes) ItemControl.UseItem(gained.ItemName, gained.Delta);
            return false;
        }
        result = new RewardGrantResult(gears, changes);
        return true;
    }

    /// <summary>Tells the game about a grant: new gear, and the milestone that saves.</summary>
    public void NotifyGrant(RewardGrantResult? result, bool triggerSaveAction)
    {
        if (result is not { HasRewards: true }) return;
        if (result.AcquiredGears.Count > 0 && GearSystem.TryGetInstance(out GearSystem? gearSystem)) gearSystem.NotifyAcquiredGears(result.AcquiredGears, triggerSaveAction);
        if (triggerSaveAction) ActionControl.OnTriggerAction(ActionRewardGet);
    }
}
