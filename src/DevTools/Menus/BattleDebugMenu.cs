using HammerHatch.Battle;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Lets developers end a battle as they like.</summary>
public sealed class BattleDebugMenu : DebugMenuBase
{
    public const string VictoryAction = "battle_victory", DefeatAction = "battle_defeat";

    /// <summary>Hangs the menu onto the page of a fight, in a corner that is covered until the master page asks for it.</summary>
    internal static void AddTo(SceneObject page)
    {
        SceneObject corner = page.Layer("top").Layer("debug");
        corner.DebugMenu<BattleDebugMenu>("debug_menu", 1020, 362, (VictoryAction, "Win"), (DefeatAction, "Lose"));
        corner.Active = false;
    }

    protected override void RegisterDebugActions()
    {
        RegisterDebugAction(VictoryAction, static () => End(BattleEndResultType.CloseCallVictory));
        RegisterDebugAction(DefeatAction, static () => End(BattleEndResultType.Defeat));
    }

    private static void End(BattleEndResultType result)
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.OnBattleEnd(result);
        else GLog.LogError("=== BattleDebugMenu: Debug结算失败，BattleSystem未初始化 ===");
    }
}
