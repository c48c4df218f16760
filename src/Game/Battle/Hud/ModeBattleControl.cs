using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

public static class EventNameModeBattle
{
    /// <summary>Show a page of the battle. Carries <see cref="UIModeBattleArgs"/>.</summary>
    public const string EVENT_BATTLE_ON_SELECT_UI = "EVENT_BATTLE_ON_SELECT_UI";

    /// <summary>Make the page of the fight ready for a new one. Carries <see cref="UIBattleFightArgs"/>.</summary>
    public const string EVENT_BATTLE_FIGHT_INIT_UI = "EVENT_BATTLE_FIGHT_INIT_UI";

    /// <summary>Hide the one that shows.</summary>
    public const string EVENT_BATTLE_ON_CLOSE_UI = "EVENT_BATTLE_ON_CLOSE_UI";

    /// <summary>Let the page of the fight be seen.</summary>
    public const string EVENT_BATTLE_ON_FIGHT_UI = "EVENT_BATTLE_ON_FIGHT_UI";
}

public sealed class UIModeBattleArgs : UIBaseArgs
{
    /// <summary>The page's name without prefix: "fight".</summary>
    public string targetPage = "";
}

public sealed class UIBattleFightArgs : UIBaseArgs;

/// <summary>Opens and closes the pages that are seen in a battle.</summary>
public static class ModeBattleControl
{
    /// <summary>Name of the page that is seen over a fight.</summary>
    public const string FightPage = "fight";

    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(UIModeBattle.Address, UIModeBattle.Build);
        shelf.Add(UIModeBattleFight.Address, UIModeBattleFight.Build);
    }

    public static void OnOpen(string pageName)
    {
        Select(pageName);
        if (pageName == FightPage) EventManager.TriggerEvent(EventNameModeBattle.EVENT_BATTLE_FIGHT_INIT_UI, new UIBattleFightArgs());
    }

    /// <summary>Closes the page that shows.</summary>
    public static void OnCloseActive() => EventManager.TriggerEvent<UIModeBattleArgs>(EventNameModeBattle.EVENT_BATTLE_ON_CLOSE_UI, null);

    public static void OnFight()
    {
        Select(FightPage);
        EventManager.TriggerEvent<UIBattleFightArgs>(EventNameModeBattle.EVENT_BATTLE_ON_FIGHT_UI, null);
    }

    private static void Select(string pageName) => EventManager.TriggerEvent(EventNameModeBattle.EVENT_BATTLE_ON_SELECT_UI, new UIModeBattleArgs { targetPage = pageName });
}
