namespace HammerHatch.Core;

public static class EventNameAction
{
    public const string EVENT_ON_ACTION = "OnAction";
}

/// <summary>A raised action.</summary>
public class ActionArgs : EventArgs
{
    /// <summary>Its row; none for an action without a name.</summary>
    public ActionData? actionData;
    public string actionName = "";
    public bool isSave;
    public bool isHighPrioritySave;

    /// <summary>What it happened to: a level, a product, an instance; often empty.</summary>
    public string? target;
    public int value;

    /// <summary>Whatever the caller adds.</summary>
    public object? context;
}

/// <summary>Raises milestones of play by name. A name without a row in the table does nothing but log an error.</summary>
public static class ActionControl
{
    /// <summary>Called before the bus hears of an action.</summary>
    public static event Action<ActionArgs>? ActionTriggered;

    public static void ResetListeners() => ActionTriggered = null;

    public static ActionData? GetActionData(string actionName) => AllAction.dictData?.GetValueOrDefault(actionName);

    public static void OnTriggerAction(string? actionName, string? target = "", object? context = null)
    {
        if (string.IsNullOrEmpty(actionName))
        {
            Dispatch(new ActionArgs { target = target, context = context });
            return;
        }
        if (GetActionData(actionName) is { } data) OnTriggerAction(data, target, context);
        else GLog.LogError("=== ActionControl: 动作数据不存在 - " + actionName + " ===");
    }

    public static void OnTriggerAction(ActionData? actionData, string? target = "", object? context = null)
    {
        if (actionData == null)
        {
            GLog.LogError("=== ActionControl: 动作数据为空 ===");
            return;
        }
        Dispatch(new ActionArgs
        {
            actionData = actionData,
            actionName = actionData.actionName,
            isSave = actionData.ShouldSave,
            isHighPrioritySave = actionData.ShouldSaveImmediately,
            target = target,
            context = context,
        });
    }

    private static void Dispatch(ActionArgs args)
    {
        ActionTriggered?.Invoke(args);
        EventManager.TriggerEvent(EventNameAction.EVENT_ON_ACTION, args);
    }
}
