using HammerHatch.Engine.Assets;

namespace HammerHatch.Guide;

public enum PlotViewType
{
    /// <summary>Over a veil, wherever the player is.</summary>
    Page = 0,

    /// <summary>Over the living lobby, with everything else of it hidden.</summary>
    Lobby = 1,
}

/// <summary>Somebody says something.</summary>
public sealed class PlotLine
{
    /// <summary>Key of the name above the line.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string speakerNameKey { get; set; } = "";

    /// <summary>Drawing of who speaks.</summary>
    public string speakerPicture { get; set; } = "";

    /// <summary>Whose colours a woken thing that speaks has; "" for people. Woken things are drawn looking to the left.</summary>
    public string wakelingElement { get; set; } = "";

    /// <summary>On which side the speaker stands.</summary>
    public bool isLeft { get; set; } = true;

    /// <summary>Key of what is said; "{0}" stands for the player's name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string dialogKey { get; set; } = "";

    /// <summary>A figure that walks off to the right meanwhile; "" for none.</summary>
    public string passerBy { get; set; } = "";

    /// <summary>How many shards of the great bell are home by now, the newest one with this line; 0 shows no bell.</summary>
    public int shardsHome { get; set; }

    /// <summary>Sound that goes with it; "" for none.</summary>
    [Address]
    public string voiceKey { get; set; } = "";
}

/// <summary>A scene of the story: some lines, one after the other.</summary>
public sealed class PlotData : DataAsset
{
    /// <summary>What sequences call it.</summary>
    public string plotId => Name;

    /// <summary>Where it is told.</summary>
    public PlotViewType viewType { get; set; }

    /// <summary>What is said.</summary>
    public List<PlotLine> listLine { get; set; } = [];
}

public enum PlotStepType
{
    /// <summary>Tells a scene.</summary>
    Plot = 0,
    Tutorial = 1,

    /// <summary>Opens a feature as its button would.</summary>
    OpenFeature = 2,

    /// <summary>Changes to a page at home.</summary>
    OpenHomePage = 3,

    /// <summary>Opens a popup and waits until it is closed.</summary>
    Popup = 4,

    /// <summary>Waits until an action is raised.</summary>
    WaitAction = 5,
    Delay = 6,
}

/// <summary>One step of a sequence.</summary>
public sealed class PlotStep
{
    /// <summary>What happens.</summary>
    public PlotStepType type { get; set; }

    /// <summary>Name of the plot, tutorial, feature, page, popup or action.</summary>
    public string id { get; set; } = "";

    /// <summary>What a popup is about.</summary>
    public string contextId { get; set; } = "";

    /// <summary>Length of a delay.</summary>
    public float seconds { get; set; }
}

/// <summary>Scenes, tutorials and pages in a fixed order. An interrupted one starts anew, so each step bears that its work is done.</summary>
public sealed class PlotSequenceData : DataAsset
{
    /// <summary>What the queue and other tables call it.</summary>
    public string sequenceId => Name;

    /// <summary>Told at home once the last level of this chapter has been won for the first time; 0 for none.</summary>
    public int afterChapter { get; set; }

    /// <summary>What happens, in this order.</summary>
    public List<PlotStep> listStep { get; set; } = [];
}

/// <summary>The table of all scenes.</summary>
public sealed class PlotDataCollection : GameDataCollectionBase
{
    /// <summary>All scenes.</summary>
    [AllRows]
    public List<PlotData>? listPlotData { get; set; }

    public override void InitializeRuntime() => AllPlot.Rows = (listPlotData ?? []).ToDictionary(row => row.Name, StringComparer.Ordinal);
}

/// <summary>The table of all sequences.</summary>
public sealed class PlotSequenceDataCollection : GameDataCollectionBase
{
    /// <summary>All sequences.</summary>
    [AllRows]
    public List<PlotSequenceData>? listPlotSequenceData { get; set; }

    public override void InitializeRuntime() => AllPlotSequence.Rows = (listPlotSequenceData ?? []).ToDictionary(row => row.Name, StringComparer.Ordinal);
}

public static class AllPlot
{
    public static Dictionary<string, PlotData> Rows { get; internal set; } = [];

    public static PlotData? Find(string? plotId) => string.IsNullOrEmpty(plotId) ? null : Rows.GetValueOrDefault(plotId);
}

public static class AllPlotSequence
{
    public static Dictionary<string, PlotSequenceData> Rows { get; internal set; } = [];

    public static PlotSequenceData? Find(string? sequenceId) => string.IsNullOrEmpty(sequenceId) ? null : Rows.GetValueOrDefault(sequenceId);

    /// <summary>What is told about the end of a chapter.</summary>
    public static PlotSequenceData? FindAfter(int chapter) => chapter < 1 ? null : Rows.Values.FirstOrDefault(row => row.afterChapter == chapter);
}
