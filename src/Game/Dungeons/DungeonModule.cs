/*
 * Connects dungeons to the rest of the game: their saved record, the settling of their battles,
 * the way back from a battle to the errands, and the templates of two pages.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Dungeons;

/// <summary>Errands behind locked doors.</summary>
public sealed class DungeonModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [DungeonSystem.Saved];

    public override void Begin()
    {
        AllDungeon.ResetRuntimeState();
        BattleModes.Register(BattleEntrySource.Dungeon, new DungeonBattle());
        BattleReturnRouter.Register(BattleReturnDestination.Rush, static () =>
        {
            // Looked up at each return, not at registration, so RushSystem need not exist yet when
            // Begin runs.
            if (RushSystem.TryGetInstance(out RushSystem? errands)) errands.Open();
            else GLog.LogError("=== BattleReturnRouter: RushSystem 未初始化，保留 Lobby 页面 ===");
        });
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.Add(UIRush.Address, UIRush.Build);
        shelf.Add(RushSystem.PopupDungeonInfoName, PopupDungeonInfo.Build);
    }
}
