using HammerHatch.Engine.Assets;

namespace HammerHatch.Guide;

/// <summary>A mark that tells of something worth a look, and the marks that show it further out.</summary>
public sealed class RedDotData : DataAsset
{
    /// <summary>What features and views call it.</summary>
    public string redDotKey => Name;

    /// <summary>Marks that are lit when this one is: of the page's tab, of the entrance.</summary>
    [RowName(typeof(RedDotData))]
    public List<string> listParent { get; set; } = [];

    /// <summary>Actions after which its condition is asked again, for what its feature does not refresh itself.</summary>
    [RowName(typeof(ActionData))]
    public List<string> listRefreshAction { get; set; } = [];
}

/// <summary>The table of all marks.</summary>
public sealed class RedDotDataCollection : GameDataCollectionBase
{
    /// <summary>All marks.</summary>
    [AllRows]
    public List<RedDotData>? listRedDotData { get; set; }

    public override void InitializeRuntime() => AllRedDot.listData = listRedDotData ?? [];
}

public static class AllRedDot
{
    /// <summary>Empty before the table is up.</summary>
    public static IReadOnlyList<RedDotData> listData { get; internal set; } = [];

    public static void ResetRuntimeState() => listData = [];
}
