/*
 * Ties the arena into the game: its saved record, its battle mode, the way back from its battles
 * and the templates of its pages.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Arena;

/// <summary>The ladder of the arena.</summary>
public sealed class ArenaModule : GameModule
{
    public override IEnumerable<GameRecord> Records => [ArenaSystem.Saved];

    public override void Begin()
    {
        ArenaRoomConfig.ResetRuntime();
        BattleModes.Register(BattleEntrySource.Arena, new ArenaBattle());
        // The system is looked up when a battle returns, not at registration; if there is none,
        // the error is logged and no page is opened.
        BattleReturnRouter.Register(BattleReturnDestination.Arena, static () =>
        {
            if (ArenaSystem.TryGetInstance(out ArenaSystem? arena)) arena.Open();
            else GLog.LogError("=== BattleReturnRouter: ArenaSystem 未初始化，保留 Lobby 页面 ===");
        });
    }

    public override void Reset() => UIArena.ResetRuntimeState();

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.Add("ui_" + ArenaSystem.UIName, UIArena.Build);
        shelf.Add(ArenaChallenge.PopupName, ArenaChallenge.Build);
    }
}
