using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// Presents openings of features, stories, tutorials and popups at home, one after the other. What waits stands in the save, so that
/// nothing is lost or shown twice.
/// </summary>
public sealed partial class SequenceTaskSystem : Singleton<SequenceTaskSystem>
{
    public const string UserDataKey = "SequenceTask";

    /// <summary>Seconds after which a wait for the queue ends, whatever became of it.</summary>
    private const float LongestWait = 5;

    internal static readonly GameRecord<UserSequenceTask> Saved = new(UserDataKey, static _ => Queue = MakeQueue());

    private int interactionOwners;
    private SequencePresentationHandoff? handoff;

    /// <summary>The queue is empty and everything was shown.</summary>
    public event Action? QueueBecameIdle;

    /// <summary>The queue stopped before its end.</summary>
    public event Action? RunnerStopped;

    /// <summary>Tasks that wait, the one on show included.</summary>
    public int PendingTaskCount => Queue.Count;

    /// <summary>Whether something is being presented.</summary>
    public bool isRunning { get; private set; }

    private static SequenceQueue Queue { get; set; } = MakeQueue();

    public static UserSequenceTask userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public void Init()
    {
        SequenceHostControl.ResetRuntimeState();
        Queue.Repair();
        SequenceHostControl.StateChanged += OnHostChanged;
        PopupControl.RegisterPlayerPopupBlocker(BlocksPlayerPopup);
        PopupControl.PopupClosed += TryStart;
    }

    /// <summary>Whether a feature's opening waits to be seen.</summary>
    public bool HasPendingFeature(string? featureName) => Queue.Has(SequenceTaskType.Feature, featureName);

    public bool HasPendingPlotSequence(string? sequenceId) => Queue.Has(SequenceTaskType.PlotSequence, sequenceId);

    /// <summary>Whether a sequence that is shown once in a save's life has been seen.</summary>
    public bool HasShown(string oneShotId) => Queue.HasShown(oneShotId);

    /// <summary>Whether a sequence is all that waits and could be shown at once.</summary>
    public bool CanPresentSolePlotSequence(string? sequenceId) => !isRunning && Queue.Count == 1 && HasPendingPlotSequence(sequenceId);

    /// <summary>Queues the opening of a feature, if it has one to show.</summary>
    public bool AddFeatureSeq(string? featureName, SequenceTriggerPhase phase)
    {
        if (string.IsNullOrEmpty(featureName)) return false;
        if (AllFeature.Find(featureName) is not { } feature)
        {
            GLog.LogError("=== SequenceTaskSystem: 功能不存在 - " + featureName + " ===");
            return false;
        }
        if (!feature.showUnlockPresentation) return false;
        SequenceTaskArgs task = SequenceTaskArgs.Feature(featureName);
        task.phase = phase;
        return Added(Queue.Add(task));
    }

    /// <summary>Queues a sequence; false when there is none of that name or it waits already.</summary>
    public bool AddPlotSeq(string? sequenceId, SequenceTriggerPhase phase, bool blockInputUntilPresentationReady) =>
        MakeSequence(sequenceId, phase, blockInputUntilPresentationReady) is { } task && Queue.Add(task) && Accept(task);

    /// <summary>Queues a sequence that is shown once in a save's life.</summary>
    public bool AddOneShotPlotSeq(string? oneShotId, string? sequenceId, SequenceTriggerPhase phase, bool blockInputUntilPresentationReady) =>
        !string.IsNullOrEmpty(oneShotId) && MakeSequence(sequenceId, phase, blockInputUntilPresentationReady) is { } task
        && Queue.AddOneShot(oneShotId, task) && Accept(task);

    /// <summary>Queues tasks that belong together. Nothing is saved yet: that is up to the caller, who saves what brought them about.</summary>
    public bool AddBatch(SequenceTaskBatch? batch) => Added(Queue.AddBatch(batch));

    /// <summary>
    /// Begins to wait for the queue to take over the screen. Nothing is waited for unless it can present its head in the phase that
    /// the home is about to reach.
    /// </summary>
    public SequencePresentationHandoff BeginPresentationHandoff(SequenceTriggerPhase? anticipatedPhase)
    {
        CompleteHandoff();
        SequenceTriggerPhase phase = anticipatedPhase ?? SequenceHostControl.CurrentPhase;
        var made = new SequencePresentationHandoff(!isRunning && Queue.Head is { } head && head.phase <= phase);
        handoff = made;
        EndLater(made).Forget();
        return made;
    }

    /// <summary>Ends a wait, unless another one has begun since.</summary>
    public void ReleasePresentationHandoff(SequencePresentationHandoff? released)
    {
        if (released != null && released == handoff) CompleteHandoff();
    }

    /// <summary>While it is held, the player is asked to act, and popups may open as usual.</summary>
    public IDisposable AcquireInteraction() => new Interaction(this);

    /// <summary>The same, where there may be no queue.</summary>
    internal static IDisposable? HoldInteraction() => TryGetInstance(out SequenceTaskSystem? queue) ? queue.AcquireInteraction() : null;

    protected override void OnDestroy()
    {
        SequenceHostControl.StateChanged -= OnHostChanged;
        PopupControl.UnregisterPlayerPopupBlocker(BlocksPlayerPopup);
        PopupControl.PopupClosed -= TryStart;
        cancellation?.Cancel();
        CompleteHandoff();
        base.OnDestroy();
    }

    private static SequenceQueue MakeQueue() => new(Saved.Value, static task => task.type switch
    {
        SequenceTaskType.Feature => AllFeature.Find(task.id) != null,
        SequenceTaskType.PlotSequence => AllPlotSequence.Find(task.id) != null,
        SequenceTaskType.Plot => AllPlot.Find(task.id) != null,
        SequenceTaskType.Tutorial => AllTut.Find(task.id) != null,
        _ => true,
    });

    private static SequenceTaskArgs? MakeSequence(string? sequenceId, SequenceTriggerPhase phase, bool blockInput)
    {
        if (AllPlotSequence.Find(sequenceId) == null)
        {
            GLog.LogError("=== SequenceTaskSystem: 剧情序列未注册 - " + sequenceId + " ===");
            return null;
        }
        SequenceTaskArgs task = SequenceTaskArgs.PlotSequence(sequenceId!);
        (task.phase, task.blockInput) = (phase, blockInput);
        return task;
    }

    private bool Accept(SequenceTaskArgs task)
    {
        if (task.blockInput) HoldInput(task).Forget();
        return Added(true);
    }

    private bool Added(bool added)
    {
        if (added) TryStart();
        return added;
    }

    /// <summary>Keeps the page that queued something from being left before it shows, but never for long, nor while something else wants an answer.</summary>
    private async Task HoldInput(SequenceTaskArgs task)
    {
        if (!ActingSystem.TryGetInstance(out ActingSystem? locks)) return;
        string page = ModeHomeSelectionState.CurrentPage;
        double end = Time.UnscaledNow + LongestWait;
        using ActingHandle hold = locks.Acquire("SequenceTask:" + task.id);
        while (this.Exists() && Queue.Has(task.type, task.id) && shown == null && ModeHomeSelectionState.CurrentPage == page && Time.UnscaledNow < end)
            await Wait.NextFrame();
    }

    private async Task EndLater(SequencePresentationHandoff waiting)
    {
        await Wait.UnscaledSeconds(LongestWait);
        waiting.Complete();
    }

    private void CompleteHandoff()
    {
        handoff?.Complete();
        handoff = null;
    }

    private bool BlocksPlayerPopup(PopupArgs args) => isRunning && interactionOwners == 0;

    private sealed class Interaction : IDisposable
    {
        private SequenceTaskSystem? owner;

        public Interaction(SequenceTaskSystem owner)
        {
            this.owner = owner;
            owner.interactionOwners++;
        }

        public void Dispose()
        {
            if (owner != null) owner.interactionOwners--;
            owner = null;
        }
    }
}
