using HammerHatch.Battle;

namespace HammerHatch.Arena;

/// <summary>The arena as its battles see it.</summary>
public sealed class ArenaBattle : IBattleMode
{
    public async Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page)
    {
        if (!ArenaSystem.TryGetInstance(out ArenaSystem? arena)) return false;
        Show(page, await arena.SettleAsync(run.sessionId, run.sourceId, result));
        return true;
    }

    public async Task<bool> EnsureSavedAsync(EndArgs page)
    {
        if (!ArenaSystem.TryGetInstance(out ArenaSystem? arena)) return false;
        bool isSaved = await arena.EnsureSettlementSavedAsync(page.settlementId);
        if (arena.LatestSettlement is { } latest && latest.settlementId == page.settlementId) Show(page, latest);
        return isSaved;
    }

    private static void Show(EndArgs page, ArenaSettlement settlement)
    {
        page.Show(settlement);
        page.ladderPoints = settlement.scoreDelta;
    }
}
