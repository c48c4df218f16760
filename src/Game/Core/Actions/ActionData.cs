using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

public enum ActionDataDomain
{
    Generic = 0,
    Battle = 1,
}

/// <summary>Which report an action feeds.</summary>
public enum ActionAnalyticsEvent
{
    None = 0,
    Login = 1,
    CampaignLevelStart = 2,
    CampaignLevelEnd = 3,
}

/// <summary>A milestone of play that others may hear of, and what it means for the save.</summary>
public sealed class ActionData : DataAsset
{
    /// <summary>The key under which it is raised: the row's name.</summary>
    public string actionName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Which of the two tables it belongs to.</summary>
    public ActionDataDomain actionDomain { get; set; }

    /// <summary>When it is raised, for those who work on the table.</summary>
    public string description { get; set; } = "";

    /// <summary>Raising it saves the game.</summary>
    public bool isSave { get; set; }

    /// <summary>Saves at once instead of with the next ones; only together with <see cref="isSave"/>.</summary>
    public bool isHighPrioritySave { get; set; }

    /// <summary>The report that it feeds.</summary>
    public ActionAnalyticsEvent analyticsEvent { get; set; }

    public bool ShouldSave => isSave;

    public bool ShouldSaveImmediately => isSave && isHighPrioritySave;

    /// <summary>0 for no save, 1 for one that may wait, 2 for one at once.</summary>
    public int SaveMode => !ShouldSave ? 0 : ShouldSaveImmediately ? 2 : 1;
}

/// <summary>One of the two action tables.</summary>
public sealed class ActionDataCollection : GameDataCollectionBase
{
    /// <summary>Which lookup it fills.</summary>
    public ActionDataDomain actionDomain { get; set; }

    /// <summary>The actions; those of the other table are passed over.</summary>
    [AllRows]
    public List<ActionData?>? listActionData { get; set; }

    public override void InitializeRuntime()
    {
        if (actionDomain == ActionDataDomain.Battle) AllBattleAction.Initialize(this);
        else AllAction.Initialize(this);
    }
}

/// <summary>The actions of the game by name.</summary>
public static class AllAction
{
    public static Dictionary<string, ActionData>? dictData { get; private set; }

    public static void Initialize(ActionDataCollection? collection) => dictData = Index(collection, nameof(AllAction));

    internal static Dictionary<string, ActionData> Index(ActionDataCollection? collection, string table)
    {
        Dictionary<string, ActionData> index = new(StringComparer.Ordinal);
        foreach (ActionData? data in collection?.listActionData ?? [])
        {
            if (data == null || data.actionDomain != collection!.actionDomain || string.IsNullOrEmpty(data.actionName)) continue;
            if (!index.TryAdd(data.actionName, data)) Report(data, $"=== {table}: duplicate actionName - {data.actionName} ===");
        }
        return index;
    }
}

/// <summary>The actions of battles by name.</summary>
public static class AllBattleAction
{
    public static Dictionary<string, ActionData>? dictData { get; private set; }

    public static void Initialize(ActionDataCollection? collection) => dictData = AllAction.Index(collection, nameof(AllBattleAction));
}
