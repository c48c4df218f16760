using HammerHatch.Ui;

namespace HammerHatch.Guide;

public enum SequenceTaskType
{
    /// <summary>The opening of a feature.</summary>
    Feature = 0,
    PlotSequence = 1,
    Plot = 2,
    Tutorial = 3,
    Popup = 4,
}

/// <summary>Something that waits to be presented at home. It stands in the save.</summary>
public sealed class SequenceTaskArgs
{
    public SequenceTaskType type { get; set; }

    /// <summary>Name of the feature, sequence, plot, tutorial or popup.</summary>
    public string id { get; set; } = "";

    /// <summary>What a popup is about.</summary>
    public string contextId { get; set; } = "";

    /// <summary>How far the home must have come.</summary>
    public SequenceTriggerPhase phase { get; set; } = SequenceTriggerPhase.HomeUIReady;

    /// <summary>Keeps the player from tapping until it is on the screen.</summary>
    public bool blockInput { get; set; }

    /// <summary>Never to be queued again once this was presented; "" for none.</summary>
    public string oneShotId { get; set; } = "";

    /// <summary>The batch that it came with; "" for none.</summary>
    public string batchId { get; set; } = "";

    /// <summary>How often it failed.</summary>
    public int attempts { get; set; }

    public static SequenceTaskArgs Feature(string featureName) => new() { type = SequenceTaskType.Feature, id = featureName };

    public static SequenceTaskArgs PlotSequence(string sequenceId) => new() { type = SequenceTaskType.PlotSequence, id = sequenceId };

    public static SequenceTaskArgs Plot(string plotId) => new() { type = SequenceTaskType.Plot, id = plotId };

    public static SequenceTaskArgs Tutorial(string tutName) => new() { type = SequenceTaskType.Tutorial, id = tutName };

    public static SequenceTaskArgs Popup(string address, string contextId) => new() { type = SequenceTaskType.Popup, id = address, contextId = contextId };

    internal bool IsSameAs(SequenceTaskArgs other) => type == other.type && id == other.id && contextId == other.contextId;
}

/// <summary>Tasks that belong together and are queued together or not at all.</summary>
public sealed class SequenceTaskBatch(string batchId)
{
    public string BatchId => batchId;

    public List<SequenceTaskArgs> Tasks { get; } = [];

    public void Add(SequenceTaskArgs? task)
    {
        if (task != null) Tasks.Add(task);
    }
}

/// <summary>A request for a popup that comes from the queue.</summary>
public class SequencePopupArgs : PopupArgs
{
    /// <summary>What it is about; the popup knows how to read it.</summary>
    public string popupContextId = "";
}

/// <summary>The queue's saved record.</summary>
public sealed class UserSequenceTask
{
    public int dataVersion { get; set; } = 1;

    public List<SequenceTaskArgs>? listTask { get; set; } = [];

    public List<string>? listClaimedOneShotId { get; set; } = [];
}
