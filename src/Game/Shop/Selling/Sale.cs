using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>
/// One purchase, whoever sells. Whether the player can hold everything is asked before he pays. Then goods and their mark in the save come
/// in one call, and a save holds whole frames: however the program ends, there is never one without the other.
/// </summary>
public sealed class Sale
{
    private const string PurchaseSound = "sfx_ui_purchase", NotDeliveredKey = "shop:not_delivered";

    public required Price Price { get; init; }

    public IReadOnlyList<RewardArgs> Items { get; init; } = [];

    public IReadOnlyList<GearRewardArgs> Gears { get; init; } = [];

    /// <summary>Asked when it is paid, since time has passed.</summary>
    public Func<bool> IsStillOpen { get; init; } = static () => true;

    /// <summary>Notes in the save that it is sold, and adds what is neither item nor gear.</summary>
    public required Action Mark { get; init; }

    /// <summary>Sells, unless the same is being sold already.</summary>
    /// <param name="name">What is sold.</param>
    /// <param name="running">What the seller is selling at this moment.</param>
    /// <param name="ended">Runs once: with the goods, which the seller now saves and shows, or with null where nothing was sold.</param>
    public void Run(string name, HashSet<string> running, Action<RewardGrantResult?> ended)
    {
        if (!running.Add(name))
        {
            ended(null);
            return;
        }
        if (!CanHold(out string reason))
        {
            ToastManager.Say(reason);
            End(null);
            return;
        }
        Price.Take(() => End(HandOver(name)), () => End(null));

        void End(RewardGrantResult? goods)
        {
            running.Remove(name);
            ended(goods);
        }
    }

    private bool CanHold(out string reason)
    {
        reason = RewardSystem.CannotHoldKey;
        return RewardSystem.TryGetInstance(out RewardSystem? rewards) && rewards.CanHold(Items, Gears, out reason);
    }

    private RewardGrantResult? HandOver(string name)
    {
        try
        {
            if (IsStillOpen() && CanHold(out _) && RewardSystem.Instance.TryGrantBatch(Items, Gears, out RewardGrantResult? goods))
            {
                Price.Settle();
                Mark();
                AudioManager.PlayEffect(PurchaseSound);
                return goods;
            }
            GLog.LogError("=== Sale: paid, but not handed over [" + name + "] ===");
        }
        catch (Exception exception) { GLog.LogError("=== Sale: paid, but not handed over [" + name + "] ===\n" + exception); }
        ToastManager.Say(Price.TryGiveBack() ? RewardSystem.CannotHoldKey : NotDeliveredKey);
        return null;
    }
}
