/*
 * Plays a stored sequence: PlayAsync looks it up by name and awaits its steps one at a time in
 * list order, and RunAsync hands each step to the system that can carry it out. The step's result
 * decides whether the loop goes on. No progress is kept here, so every call begins with the first
 * step.
 */
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Strings scenes, tutorials and pages together.</summary>
public sealed partial class PlotSequenceSystem : Singleton<PlotSequenceSystem>
{
    public void Init()
    {
    }

    /// <summary>Runs a sequence to its end. A skipped step is no reason to stop, a failed one is.</summary>
    /// <param name="onShown">Called once, when the first of it is on the screen.</param>
    public async Task<PresentationResult> PlayAsync(string sequenceId, CancellationToken token, Action? onShown = null)
    {
        if (AllPlotSequence.Find(sequenceId) is not { } sequence) return PresentationResult.Fatal("There is no sequence '" + sequenceId + "'.");
        foreach (PlotStep step in sequence.listStep)
        {
            PresentationResult result = await RunAsync(step, token, onShown);
            // The first result that is not fine goes to the caller unchanged, and the steps after
            // it are not run.
            if (!result.IsFine) return result;
        }
        // Reached after the last step, so a sequence made only of waits, delays or page changes
        // still reports itself as shown.
        onShown?.Invoke();
        return PresentationResult.Completed;
    }

    private static async Task<PresentationResult> RunAsync(PlotStep step, CancellationToken token, Action? onShown)
    {
        switch (step.type)
        {
            case PlotStepType.Plot:
                return await PlotSystem.Instance.PlayAsync(step.id, token, onShown);
            case PlotStepType.Tutorial:
                return await TutSystem.Instance.PlayAsync(step.id, token, onShown);
            // Both kinds pass their id to the same call. Nothing is awaited, so the step completes
            // at once.
            case PlotStepType.OpenFeature or PlotStepType.OpenHomePage:
                FeatureUtility.OnFeature(step.id);
                return MarkReady();
            case PlotStepType.Popup:
                // The using spans the await, so the hold lasts until the popup's task has ended.
                using (SequenceTaskSystem.HoldInteraction())
                {
                    var args = new SequencePopupArgs { popupName = step.id, popupContextId = step.contextId, onOpened = onShown };
                    return await PopupControl.OpenInternalAsync(args, token) ? PresentationResult.Completed : PresentationResult.Skipped;
                }
            case PlotStepType.WaitAction:
                return await WaitForActionAsync(step.id, token);
            default:
                // Delay lands here, as does any type without a case of its own. The time is
                // unscaled, so a changed game speed does not stretch it.
                using (ActingSystem.Hold("PlotSequence")) await Wait.UnscaledSeconds(step.seconds, token);
                return PresentationResult.Completed;
        }
    }

    /// <summary>What follows may be presented on the page that a step has just opened.</summary>
    private static PresentationResult MarkReady()
    {
        ModeHomeControl.MarkCurrentPagePresentationReady(ModeHomeSelectionState.CurrentPage);
        return PresentationResult.Completed;
    }

    private static async Task<PresentationResult> WaitForActionAsync(string actionName, CancellationToken token)
    {
        bool heard = false;
        // Once true, it stays true whatever actions follow. Actions raised before this step began
        // are not counted.
        void Listen(ActionArgs args) => heard |= args.actionName == actionName;
        ActionControl.ActionTriggered += Listen;
        try
        {
            using (SequenceTaskSystem.HoldInteraction())
                await Wait.Until(() => heard, token);
        }
        finally { ActionControl.ActionTriggered -= Listen; }
        // Reached only when the wait returned normally; the finally above takes the listener off
        // the static event even if it threw.
        return PresentationResult.Completed;
    }
}
