/*
 * Finds a battle action's row by name and sends it through EventManager under a single event name,
 * so listeners tell actions apart by the arguments.
 */
namespace HammerHatch.Core;

public static class EventNameBattleAction
{
    public const string EVENT_ON_BATTLE_ACTION = "OnBattleAction";
}

/// <summary>Something that happened in a battle.</summary>
public class BattleActionArgs : EventArgs
{
    public ActionData? actionData;
    public string actionName = "";
    public string? target;

    /// <summary>Who did it.</summary>
    public object? source;

    /// <summary>To whom.</summary>
    public object? targetObject;
}

/// <summary>Raises actions of battles. They never save.</summary>
public static class BattleActionControl
{
    /// <summary>
    /// Null both for an unknown name and while AllBattleAction has not been initialized; names are
    /// compared ordinally, so case matters.
    /// </summary>
    public static ActionData? GetActionData(string actionName) => AllBattleAction.dictData?.GetValueOrDefault(actionName);

    public static void OnTriggerAction(string? actionName, string? target = "", object? source = null, object? targetObject = null)
    {
        ActionData? data = null;
        // A null or empty name skips the lookup and is still raised, with a null row and "" as
        // actionName; a name without a row stops here, so listeners hear nothing of it.
        if (!string.IsNullOrEmpty(actionName) && (data = GetActionData(actionName)) == null)
        {
            GLog.LogError("=== BattleActionControl: battle action data not found - " + actionName + " ===");
            return;
        }
        EventManager.TriggerEvent(EventNameBattleAction.EVENT_ON_BATTLE_ACTION, new BattleActionArgs
        {
            actionData = data,
            actionName = data?.actionName ?? actionName ?? "",
            target = target,
            source = source,
            targetObject = targetObject,
        });
    }
}
