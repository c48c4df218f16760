using HammerHatch.Core;
using HammerHatch.Engine.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Battle.Presentation;

public static class EventNameModeBattle
{
    /// <summary>Show a page of the battle. Carries <see cref="UIModeBattleArgs"/>.</summary>
    public const string EVENT_BATTLE_ON_SELECT_UI = "EVENT_BATTLE_ON_SELECT_UI";

    /// <summary>Hide the one that shows.</summary>
    public const string EVENT_BATTLE_ON_CLOSE_UI = "EVENT_BATTLE_ON_CLOSE_UI";
}

public sealed class UIModeBattleArgs : UIBaseArgs
{
    /// <summary>The page's name without prefix: "fight".</summary>
    public string targetPage = "";
}

/// <summary>Opens and closes the pages that are seen in a battle.</summary>
public static partial class ModeBattleControl
{
    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(UIModeBattle.Address, UIModeBattle.Build);
        shelf.Add(UIModeBattleFight.Address, UIModeBattleFight.Build);
    }

    public static void OnOpen(string pageName) =>
        EventManager.TriggerEvent(EventNameModeBattle.EVENT_BATTLE_ON_SELECT_UI, new UIModeBattleArgs { targetPage = pageName });

    /// <summary>Closes the page that shows.</summary>
    public static void OnCloseActive() => EventManager.TriggerEvent<UIModeBattleArgs>(EventNameModeBattle.EVENT_BATTLE_ON_CLOSE_UI, null);
}
