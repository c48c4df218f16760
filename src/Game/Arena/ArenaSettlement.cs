using HammerHatch.Battle;

namespace HammerHatch.Arena;

/// <summary>What an arena battle has brought.</summary>
public sealed class ArenaSettlement : BattleSettlement;

public sealed partial class ArenaSystem
{
    /// <summary>Settles a battle. Nobody can be challenged yet, so none brings anything.</summary>
    public Task<ArenaSettlement> SettleAsync(string settlementId, string challengeSourceId, BattleEndResultType result) =>
        Task.FromResult(new ArenaSettlement { settlementId = settlementId });

    /// <summary>Makes sure that a settlement is saved before the player leaves its page. Nothing was settled, so nothing is missing.</summary>
    public Task<bool> EnsureSettlementSavedAsync(string? settlementId) => Task.FromResult(true);
}
