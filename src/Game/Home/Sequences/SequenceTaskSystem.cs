using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>Presents unlocks, stories and offers one after the other when the player is home. Nothing waits yet.</summary>
public sealed partial class SequenceTaskSystem : Singleton<SequenceTaskSystem>
{
    public void Init()
    {
    }

    public int PendingTaskCount => 0;

    /// <summary>Whether something is being presented.</summary>
    public bool isRunning => false;

    /// <summary>Whether a feature's opening waits to be seen.</summary>
    public bool HasPendingFeature(string? featureName) => false;

    public bool HasPendingPlotSequence(string? sequenceId) => false;
}
