using HammerHatch.Battle;

namespace HammerHatch.Plunder;

/// <summary>What a plunder battle has brought.</summary>
public sealed class PlunderSettlement : BattleSettlement
{
    /// <summary>Whether a box was won.</summary>
    public bool didConsumeRewardChest;

    /// <summary>Which box it is, as the number of its tier.</summary>
    public int rewardChestRarity;

    public int previousRewardChestCount;
    public int currentRewardChestCount;
}
