using HammerHatch.Arena;
using HammerHatch.Core;
using HammerHatch.Dungeons;

namespace HammerHatch.Battle;

/// <summary>Opens the page from which a battle was begun. The way home ends in the lobby already.</summary>
public static class BattleReturnRouter
{
    public static void Open(BattleReturnDestination destination)
    {
        switch (destination)
        {
            case BattleReturnDestination.Arena:
                if (ArenaSystem.TryGetInstance(out ArenaSystem? arena)) arena.Open();
                else GLog.LogError("=== BattleReturnRouter: ArenaSystem 未初始化，保留 Lobby 页面 ===");
                break;
            case BattleReturnDestination.Rush:
                if (RushSystem.TryGetInstance(out RushSystem? errands)) errands.Open();
                else GLog.LogError("=== BattleReturnRouter: RushSystem 未初始化，保留 Lobby 页面 ===");
                break;
        }
    }
}
