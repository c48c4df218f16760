using HammerHatch.Battle;

namespace HammerHatch.Plunder;

/// <summary>What a plunder battle has brought.</summary>
public sealed class PlunderSettlement : BattleSettlement
{
    public BattleEndResultType battleResult;

    /// <summary>Whether a box was won.</summary>
    public bool didConsumeRewardChest;

    /// <summary>Which box it is, as the number of its tier.</summary>
    public int rewardChestRarity;

    public int previousRewardChestCount;
    public int currentRewardChestCount;
}

public sealed partial class PlunderSystem
{
    /// <summary>Settles a battle. Nobody can be plundered yet, so none brings anything.</summary>
    public Task<PlunderSettlement> SettleAsync(string settlementId, BattleEndResultType result) =>
        Task.FromResult(new PlunderSettlement { settlementId = settlementId });

    /// <summary>Makes sure that a settlement is saved before the player leaves its page. Nothing was settled, so nothing is missing.</summary>
    public Task<bool> EnsureSettlementSavedAsync(string? settlementId) => Task.FromResult(true);
}
