using HammerHatch.Battle;

namespace HammerHatch.Arena;

/// <summary>The arena as its battles see it.</summary>
public sealed class ArenaBattle : IBattleMode
{
    public async Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page)
    {
        if (!ArenaSystem.TryGetInstance(out ArenaSystem? arena)) return false;
        ArenaSettlement settlement = await arena.SettleAsync(run.sessionId, run.sourceId, result);
        page.Show(settlement);
        page.ladderPoints = settlement.scoreDelta;
        return true;
    }

    public async Task<bool> EnsureSavedAsync(EndArgs page) =>
        ArenaSystem.TryGetInstance(out ArenaSystem? arena) && await arena.EnsureSettlementSavedAsync(page.settlementId);
}
