using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Dungeons;

/// <summary>Dungeons as their battles see them.</summary>
public sealed class DungeonBattle : IBattleMode
{
    /// <summary>A defeat costs no key, and whoever has lost wants to know it.</summary>
    private static readonly EndStory Lost = new("errands:lost", "errands:lost_note", "end:confirm");

    public async Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page)
    {
        if (level is not { levelType: LevelType.Dungeon } || !DungeonSystem.TryGetInstance(out DungeonSystem? dungeons)) return false;
        page.settlementSource = BattleEntrySource.Dungeon;
        page.landLevel = level;
        if (result == BattleEndResultType.Defeat) page.story = Lost;
        // The key is taken for a victory alone, and before anything is granted for it.
        if (!run.TrySettleEntry(result))
        {
            GLog.LogError("=== BattleEndSettlementService: Dungeon 门票结算失败 id=" + run.sessionId + ", result=" + result + " ===");
            return true;
        }
        string paidKey = run.options.consumeEntryCost && AllDungeon.TryGet(run.sourceId, out DungeonData? dungeon) ? dungeon.costItemName : "";
        page.Show(await dungeons.SettleAsync(run.sessionId, run.sourceId, level, result, paidKey));
        return true;
    }

    public async Task<bool> EnsureSavedAsync(EndArgs page) =>
        DungeonSystem.TryGetInstance(out DungeonSystem? dungeons) && await dungeons.EnsureSettlementSavedAsync(page.settlementId, page.Show);
}
