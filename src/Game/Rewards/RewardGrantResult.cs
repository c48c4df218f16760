using HammerHatch.Gear;

namespace HammerHatch.Rewards;

/// <summary>What a batch of rewards has brought.</summary>
public sealed class RewardGrantResult
{
    public RewardGrantResult(IReadOnlyList<UserGearArgs?>? acquiredGears, IReadOnlyList<ItemBalanceChange>? grantedItemChanges)
    {
        AcquiredGears = acquiredGears ?? [];
        GrantedItemChanges = grantedItemChanges ?? [];
        GrantedGearRewards = [.. AcquiredGears.OfType<UserGearArgs>().Select(gear => new GearRewardArgs(gear.gearName ?? "", gear.rarity))];
        HasRewards = AcquiredGears.Count > 0 || GrantedItemChanges.Count > 0;
    }

    /// <summary>One change an item, in the order in which they were granted.</summary>
    public IReadOnlyList<ItemBalanceChange> GrantedItemChanges { get; }

    /// <summary>The new pieces of gear.</summary>
    public IReadOnlyList<UserGearArgs?> AcquiredGears { get; }

    /// <summary>The same pieces as rewards.</summary>
    public IReadOnlyList<GearRewardArgs> GrantedGearRewards { get; }

    public bool HasRewards { get; }
}
