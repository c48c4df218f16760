using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Dungeons;

/// <summary>Dungeons as their battles see them.</summary>
public sealed class DungeonBattle : IBattleMode
{
    public async Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page)
    {
        if (level is not { levelType: LevelType.Dungeon } || !DungeonSystem.TryGetInstance(out DungeonSystem? dungeon)) return false;
        // The ticket is taken for a victory alone, and before anything is granted for it.
        if (!run.TrySettleEntry(result))
        {
            GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== BattleEndSettlementService: Dungeon 门票结算失败 id={0}, result={1} ===", run.sessionId, result));
            return true;
        }
        DungeonSettlement settlement = await dungeon.SettleAsync(run.sessionId, run.sourceId, level, result);
        page.settlementSource = BattleEntrySource.Dungeon;
        page.Show(settlement);
        return true;
    }

    public async Task<bool> EnsureSavedAsync(string settlementId) =>
        DungeonSystem.TryGetInstance(out DungeonSystem? dungeon) && await dungeon.EnsureSettlementSavedAsync(settlementId);
}
