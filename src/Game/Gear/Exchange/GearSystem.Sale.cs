/*
 * Sells one unlocked, unworn piece for a fixed sum of coins. The payout is checked beforehand, the
 * piece is removed, and then the coins are granted; if that grant fails, the piece goes back and
 * the sale sends no notices.
 */
using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Gear;

// Pieces for coins.
public sealed partial class GearSystem
{
    /// <summary>Coins for a piece out of the bag.</summary>
    public const int ForgeReplacedGearCoinReward = 10;

    /// <summary>Sells an unlocked piece out of the bag. Where the coins cannot be paid out, it stays.</summary>
    public bool TrySellStoredGear(string? instanceId, [NotNullWhen(true)] out ForgeDecisionResult? result)
    {
        result = null;
        // Removal comes last, so it runs only once the other conditions hold.
        if (GetUserGearArgs(instanceId) is not { isLocked: false } gear || IsWorn(instanceId) || !CanGrantForgeCoin(ForgeReplacedGearCoinReward)
            || !userdata.storage.RemoveGear(instanceId)) return false;
        if (GrantForgeCoin(ForgeReplacedGearCoinReward) is not { } coins)
        {
            userdata.storage.PutBack(gear);
            return false;
        }
        MarkGearSeen(instanceId);
        RaiseStorageChanged(instanceId!);
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, instanceId);
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, ItemConstant.CURRENCY_COIN);
        result = new ForgeDecisionResult(null, null, coins);
        return true;
    }

    /// <summary>
    /// Comparing with int.MaxValue - reward avoids an overflow in the sum: for a reward of 10, at
    /// most 2147483637 coins may be owned.
    /// </summary>
    public static bool CanGrantForgeCoin(int reward) =>
        AllItem.dictData?.ContainsKey(ItemConstant.CURRENCY_COIN) == true && ItemControl.TryGetItemNum(ItemConstant.CURRENCY_COIN, out int owned) && owned <= int.MaxValue - reward;

    /// <summary>
    /// Gives null after logging an error, which the sale takes as its cue to restore the piece.
    /// </summary>
    public static ItemBalanceChange? GrantForgeCoin(int reward)
    {
        if (ItemControl.TryGainItem(ItemConstant.CURRENCY_COIN, reward, out ItemBalanceChange? change)) return change;
        GLog.LogError("=== GearSystem: failed to grant Forge Coin after preflight ===");
        return null;
    }
}
