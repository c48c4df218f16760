using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// The guide to the anvil's level: shown once in a save's life, when nothing else is being presented.
public sealed partial class UIGear
{
    private SequenceTaskSystem? deferredForgeUpgradeSequenceSystem;
    private bool isForgeUpgradeRetryScheduled;

    private void OnForgeUpgradeEntranceRevealed()
    {
        if (!IsActiveAndEnabled || ModeHomeSelectionState.CurrentPage != GearSystem.UIName || !GearSystem.ShouldPresentForgeUpgradeTutorial()
            || !SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue)) return;
        if (!queue.HasPendingPlotSequence(GearSystem.ForgeUpgradeTutorialSequenceId))
        {
            if (queue.isRunning || queue.PendingTaskCount > 0)
            {
                WaitForSequences(queue);
                return;
            }
            StopWaitingForSequences();
            if (!queue.AddOneShotPlotSeq(GearSystem.ForgeUpgradeTutorialOneShotId, GearSystem.ForgeUpgradeTutorialSequenceId, SequenceTriggerPhase.HomeUIReady, true)) return;
            if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync("gear_forge_upgrade_tutorial_scheduled").Forget();
        }
        else if (!queue.CanPresentSolePlotSequence(GearSystem.ForgeUpgradeTutorialSequenceId))
        {
            WaitForSequences(queue);
            return;
        }
        if (!queue.CanPresentSolePlotSequence(GearSystem.ForgeUpgradeTutorialSequenceId)) return;
        StopWaitingForSequences();
        ModeHomeControl.MarkCurrentPagePresentationReady(GearSystem.UIName);
    }

    private void WaitForSequences(SequenceTaskSystem queue)
    {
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
        isForgeUpgradeRetryScheduled = true;
        try
        {
            await Wait.NextFrame();
            if (this.Exists() && IsActiveAndEnabled && forgeUpgradeReveal is { IsRevealed: true }) OnForgeUpgradeEntranceRevealed();
        }
        finally { isForgeUpgradeRetryScheduled = false; }
    }
}
