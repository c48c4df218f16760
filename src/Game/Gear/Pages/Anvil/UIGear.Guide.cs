/*
 * Picks a lesson that is due and puts it into the sequence queue, or waits until the queue has
 * room for it. GiveLesson walks the table in order and TryGive either queues the lesson,
 * subscribes to the queue's events, or reports failure so that the next lesson gets its chance.
 * When the queue falls idle or its runner stops, the subscription is dropped and GiveLesson runs
 * again one frame later, with all its conditions checked afresh.
 */
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// What Marl explains at the anvil: each lesson once in a save's life, when nothing else is being presented.
public sealed partial class UIGear
{
    /// <summary>
    /// The order is the priority: GiveLesson stops at the first entry that is given or has to wait.
    /// </summary>
    private static readonly Lesson[] Lessons =
    [
        new(GearSystem.ForgeUpgradeTutorialOneShotId, GearSystem.ForgeUpgradeTutorialSequenceId, "gear_forge_upgrade_tutorial_scheduled",
            static page => page.forgeUpgradeReveal.IsRevealed && GearSystem.ShouldPresentForgeUpgradeTutorial()),
        new(GearSystem.MergeTutorialOneShotId, GearSystem.MergeTutorialSequenceId, "gear_merge_tutorial_scheduled",
            static _ => !GearSystem.IsStarterForgeNavigationLocked() && GearSystem.TryGetInstance(out GearSystem? system) && system.CanMergeAnyGear(GearTab.Unit)),
    ];

    /// <summary>
    /// The queue whose events are subscribed to, null while nothing is waited for. It serves both
    /// lessons, whatever its name says.
    /// </summary>
    private SequenceTaskSystem? deferredForgeUpgradeSequenceSystem;
    private bool isForgeUpgradeRetryScheduled;

    private sealed record Lesson(string Id, string SequenceId, string SaveName, Func<UIGear, bool> IsDue);

    private void OnForgeUpgradeEntranceRevealed() => GiveLesson();

    /// <summary>Begins the first lesson that is due and was not given yet.</summary>
    private void GiveLesson()
    {
        if (!IsActiveAndEnabled || ModeHomeSelectionState.CurrentPage != GearSystem.UIName || !SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue)) return;
        foreach (Lesson lesson in Lessons)
            if (!queue.HasShown(lesson.Id) && lesson.IsDue(this) && TryGive(lesson, queue)) return;
    }

    /// <returns>Whether it is being given, or waits for its turn.</returns>
    private bool TryGive(Lesson lesson, SequenceTaskSystem queue)
    {
        bool isQueued = queue.HasPendingPlotSequence(lesson.SequenceId);
        // A lesson already in the queue waits until it can be presented alone; one not yet in it
        // waits while anything runs or is pending, even a single task.
        if (isQueued ? !queue.CanPresentSolePlotSequence(lesson.SequenceId) : queue.isRunning || queue.PendingTaskCount > 0)
        {
            WaitForSequences(queue);
            // True although nothing was shown, so that a later lesson does not overtake this one.
            return true;
        }
        StopWaitingForSequences();
        if (!isQueued)
        {
            if (!queue.AddOneShotPlotSeq(lesson.Id, lesson.SequenceId, SequenceTriggerPhase.HomeUIReady, true)) return false;
            if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync(lesson.SaveName).Forget();
        }
        if (queue.CanPresentSolePlotSequence(lesson.SequenceId)) ModeHomeControl.MarkCurrentPagePresentationReady(GearSystem.UIName);
        return true;
    }

    private void WaitForSequences(SequenceTaskSystem queue)
    {
        // Already subscribed to this queue; a second subscription would call the handler twice for
        // one event.
        if (deferredForgeUpgradeSequenceSystem == queue) return;
        StopWaitingForSequences();
        deferredForgeUpgradeSequenceSystem = queue;
        queue.QueueBecameIdle += OnSequencesAvailable;
        queue.RunnerStopped += OnSequencesAvailable;
    }

    private void StopWaitingForSequences()
    {
        if (deferredForgeUpgradeSequenceSystem is not { } queue) return;
        deferredForgeUpgradeSequenceSystem = null;
        queue.QueueBecameIdle -= OnSequencesAvailable;
        queue.RunnerStopped -= OnSequencesAvailable;
    }

    private void OnSequencesAvailable()
    {
        StopWaitingForSequences();
        if (!isForgeUpgradeRetryScheduled) RetryNextFrame().Forget();
    }

    private async Task RetryNextFrame()
    {
        // Set before the first await, hence before the caller continues, so a further event in the
        // meantime starts no second retry.
        isForgeUpgradeRetryScheduled = true;
        try
        {
            await Wait.NextFrame();
            // The page may have been destroyed during the frame.
            if (this.Exists()) GiveLesson();
        }
        finally { isForgeUpgradeRetryScheduled = false; }
    }
}
