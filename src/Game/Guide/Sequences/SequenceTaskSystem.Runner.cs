using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Shows what waits, as soon as there is a home to show it on.</summary>
public sealed partial class SequenceTaskSystem
{
    private CancellationTokenSource? cancellation;
    private bool isStarting;

    /// <summary>The task whose view is on the screen.</summary>
    private SequenceTaskArgs? shown;

    private bool CanRun => this.Exists() && SequenceHostControl.IsActive && Queue.Head is { } head && head.phase <= SequenceHostControl.CurrentPhase
        && ModeHomeControl.ReadySurface.Length > 0 && FeatureSystem.TryGetInstance(out FeatureSystem? features) && features.HasEntrances
        && !UIScreen.IsCovered && !PopupControl.HasActivePopup;

    /// <summary>Begins to present what waits, if everything stands for it. Called whenever one of the reasons against it may be gone.</summary>
    public void TryStart()
    {
        if (isRunning || isStarting || Queue.Count == 0 || !SequenceHostControl.IsActive) return;
        isStarting = true;
        StartAsync().Forget();
    }

    private async Task StartAsync()
    {
        bool isStageSet = false;
        try
        {
            try
            {
                // Whoever called may be in the middle of something, and the loading screen takes a moment to go.
                do
                {
                    // It uncovers the stage of a story that has not begun yet, not a lobby that is about to be cleared for it.
                    isStageSet = isStageSet || UIScreen.IsCovered && ModeHomeControl.Lobby is { IsStartupSequencePending: true } lobby && lobby.SetStage(true);
                    await Wait.NextFrame();
                }
                while (this.Exists() && SequenceHostControl.IsActive && UIScreen.IsCovered);
            }
            finally { isStarting = false; }
            if (!isRunning && CanRun) await RunAsync();
        }
        finally
        {
            // The story brings the lobby back itself. Here it has not begun.
            if (isStageSet && ModeHomeControl.Lobby is { IsStage: true } still) still.SetStage(false);
        }
    }

    private async Task RunAsync()
    {
        isRunning = true;
        using var stop = new CancellationTokenSource();
        cancellation = stop;
        bool goesOn = true;
        try
        {
            while (goesOn && CanRun && !stop.IsCancellationRequested)
            {
                SequenceTaskArgs task = Queue.Head!;
                PresentationResult result = await PresentSafelyAsync(task, stop.Token);
                shown = null;
                if (!this.Exists()) return;
                if (result.Status >= PresentationStatus.RetryableFailure)
                    GLog.LogError($"=== SequenceTaskSystem: 展示失败 {task.type} {task.id}, {result.Status}: {result.Message} ===\n{result.Exception}");
                goesOn = Queue.Settle(task, result.Status);
                if (!goesOn) break;
                if (FeatureSystem.TryGetInstance(out FeatureSystem? features)) features.RefreshLocks();
                // A seen opening must not come again after a crash. What follows shall find the player where he is.
                using (CanRun ? ActingSystem.Hold("SequenceTask") : null)
                    if (GameSaver.TryGetInstance(out GameSaver? saver)) await saver.SaveNowAsync("sequence_task_completed");
            }
        }
        finally
        {
            cancellation = null;
            isRunning = false;
            CompleteHandoff();
        }
        if (Queue.Count == 0) QueueBecameIdle?.Invoke();
        else RunnerStopped?.Invoke();
    }

    private async Task<PresentationResult> PresentSafelyAsync(SequenceTaskArgs task, CancellationToken token)
    {
        try { return await PresentAsync(task, token); }
        catch (OperationCanceledException) { return PresentationResult.Cancelled; }
        catch (Exception exception) { return PresentationResult.Retry(exception.Message, exception); }
    }

    private async Task<PresentationResult> PresentAsync(SequenceTaskArgs task, CancellationToken token)
    {
        switch (task.type)
        {
            case SequenceTaskType.Feature:
                return await PresentFeatureAsync(task.id, token, OnShown);
            case SequenceTaskType.PlotSequence:
                return await PlotSequenceSystem.Instance.PlayAsync(task.id, token, OnShown);
            case SequenceTaskType.Plot:
                return await PlotSystem.Instance.PlayAsync(task.id, token, OnShown);
            case SequenceTaskType.Tutorial:
                return await TutSystem.Instance.PlayAsync(task.id, token, OnShown);
            default:
                var args = new SequencePopupArgs { popupName = task.id, popupContextId = task.contextId, onOpened = OnShown };
                return await PopupControl.OpenInternalAsync(args, token) ? PresentationResult.Completed : PresentationResult.Skipped;
        }

        void OnShown()
        {
            shown = task;
            CompleteHandoff();
        }
    }

    private static async Task<PresentationResult> PresentFeatureAsync(string featureName, CancellationToken token, Action onShown)
    {
        if (AllFeature.Find(featureName) is not { } feature) return PresentationResult.Fatal("There is no such feature.");
        bool isEarned = FeatureUtility.CheckIsUnlock(feature.featureName);
        if (!isEarned)
        {
            // Only the developer's tools queue what has not been earned.
            if (!DebugToolRuntime.IsEnabled) return PresentationResult.Skipped;
            FeatureUtility.UnlockForThisRun(feature.featureName);
        }
        // What opens flies to its place, which the lobby shows.
        if (ModeHomeSelectionState.CurrentPage != ModeHomeControl.LobbyPage)
        {
            ModeHomeControl.Lobby?.Open();
            if (ModeHomeSelectionState.CurrentPage != ModeHomeControl.LobbyPage) return PresentationResult.Cancelled;
        }
        return await UIFeatureUnlock.PresentAsync(feature, isEarned, onShown, token);
    }

    private void OnHostChanged()
    {
        if (!SequenceHostControl.IsActive)
        {
            cancellation?.Cancel();
            CompleteHandoff();
        }
        else TryStart();
    }
}
