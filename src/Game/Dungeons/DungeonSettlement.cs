using HammerHatch.Battle;

namespace HammerHatch.Dungeons;

/// <summary>What a dungeon battle has brought.</summary>
public sealed class DungeonSettlement : BattleSettlement;

public sealed partial class DungeonSystem
{
    /// <summary>Settles a battle. There is no dungeon yet, so none brings anything.</summary>
    public Task<DungeonSettlement> SettleAsync(string settlementId, string dungeonName, LevelData? completedLevel, BattleEndResultType result) =>
        Task.FromResult(new DungeonSettlement { settlementId = settlementId });

    /// <summary>Makes sure that a settlement is saved before the player leaves its page. Nothing was settled, so nothing is missing.</summary>
    public Task<bool> EnsureSettlementSavedAsync(string? settlementId) => Task.FromResult(true);
}
