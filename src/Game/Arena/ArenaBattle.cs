/*
 * Passes the end of an arena battle on to ArenaSystem and writes the settlement it gives back to
 * the end page; without an instance of that system both calls answer false and leave the page as
 * it is.
 */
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

    public async Task<bool> EnsureSavedAsync(EndArgs page) =>
        ArenaSystem.TryGetInstance(out ArenaSystem? arena) && await arena.EnsureSettlementSavedAsync(page.settlementId, settlement => Show(page, settlement));

    private static void Show(EndArgs page, ArenaSettlement settlement)
    {
        page.Show(settlement);
        page.ladderPoints = settlement.scoreDelta;
    }
}
