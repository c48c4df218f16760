/*
 * Ties the graph of marks to the game's events. Init builds the graph from the table and notes
 * which actions refresh which marks, so the table must be loaded before it runs. From then on
 * events make the graph ask its conditions, and each mark that changes is announced as
 * EVENT_RED_DOT_CHANGED. Features reach the graph through RedDotControl, which also copes with
 * there being no system.
 */
namespace HammerHatch.Guide;

public static class EventNameRedDot
{
    /// <summary>A mark went on or off.</summary>
    public const string EVENT_RED_DOT_CHANGED = "EVENT_RED_DOT_CHANGED";
}

public sealed class RedDotChangedArgs : EventArgs
{
    public string redDotKey = "";
    public bool isActive;
}

/// <summary>Marks what is worth a look, all over the screen.</summary>
public sealed partial class RedDotSystem : GameSystem<RedDotSystem>
{
    /// <summary>
    /// Table turned round: from an action's name to the keys of the marks that listed it.
    /// </summary>
    private readonly Dictionary<string, List<string>> keysByAction = new(StringComparer.Ordinal);

    public RedDotGraph Graph { get; } = new(
        static (key, lit) => EventManager.TriggerEvent(EventNameRedDot.EVENT_RED_DOT_CHANGED, new RedDotChangedArgs { redDotKey = key, isActive = lit }),
        GLog.LogError);

    public void Init()
    {
        Graph.Build(AllRedDot.listData);
        foreach (RedDotData row in AllRedDot.listData)
            foreach (string action in row.listRefreshAction)
            {
                // The list is made when an action first turns up; further marks naming the same
                // action join it.
                if (!keysByAction.TryGetValue(action, out List<string>? keys)) keysByAction[action] = keys = [];
                keys.Add(row.redDotKey);
            }
        Listen<ActionArgs>(EventNameAction.EVENT_ON_ACTION, OnAction);
        // Many conditions ask whether their feature is open.
        Listen<UIFeatureEntranceArgs>(EventNameFeature.EVENT_FEATURE_ENTRANCE_INIT, OnFeatures);
    }

    /// <summary>
    /// The event is not matched to single marks, so every condition is asked again.
    /// </summary>
    private void OnFeatures(UIFeatureEntranceArgs args) => Graph.RefreshAll();

    private void OnAction(ActionArgs args)
    {
        // Most of the work is spared here: an action that no mark listed ends at once.
        if (!keysByAction.TryGetValue(args.actionName, out List<string>? keys)) return;
        foreach (string key in keys) Graph.Refresh(key);
    }
}

/// <summary>The features' door to the marks.</summary>
public static partial class RedDotControl
{
    /// <summary>Says when a mark shows, until the answer is disposed.</summary>
    public static IDisposable RegisterCondition(string key, Func<bool> condition)
    {
        if (RedDotSystem.TryGetInstance(out RedDotSystem? system)) return system.Graph.Register(key, condition);
        GLog.LogError("=== RedDotControl: RedDotSystem 尚未初始化 ===");
        // Gives the caller something to dispose as usual, but the condition is not kept for later.
        return new Nothing();
    }

    /// <summary>Asks a mark's condition again.</summary>
    public static void Refresh(string key)
    {
        if (RedDotSystem.TryGetInstance(out RedDotSystem? system)) system.Graph.Refresh(key);
    }

    /// <summary>
    /// Without a system, or for an unknown key, the answer is false.
    /// </summary>
    public static bool IsLit(string key) => RedDotSystem.TryGetInstance(out RedDotSystem? system) && system.Graph.IsLit(key);

    private sealed class Nothing : IDisposable
    {
        public void Dispose()
        {
        }
    }
}
