using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Shows new players where to tap: in tutorials button after button, or as a hint that keeps nobody from anything.</summary>
public sealed partial class TutSystem : Singleton<TutSystem>
{
    /// <summary>Seconds after which an optional step without its button is left out.</summary>
    private const float OptionalPatience = 1;

    private static string hintButtonId = "";
    private static bool isHintMirrored;

    private UITutorial? view;
    private Task<UITutorial?>? loading;
    private bool isTeaching;

    public void Init()
    {
        isTeaching = false;
        hintButtonId = "";
        TutorialButtonTarget.AvailabilityChanged += OnAvailabilityChanged;
    }

    /// <summary>Points at a button as soon as it shows, until <see cref="HideFingerHint"/>; tutorials go first.</summary>
    public static void ShowFingerHint(string? buttonId, bool mirrored)
    {
        if (string.IsNullOrEmpty(buttonId))
        {
            HideFingerHint();
            return;
        }
        if (hintButtonId == buttonId && isHintMirrored == mirrored) return;
        (hintButtonId, isHintMirrored) = (buttonId, mirrored);
        if (TryGetInstance(out TutSystem? system)) system.RefreshHint().Forget();
    }

    public static void HideFingerHint()
    {
        if (hintButtonId.Length == 0) return;
        hintButtonId = "";
        if (TryGetInstance(out TutSystem? system)) system.RefreshHint().Forget();
    }

    /// <summary>Leads the player through a tutorial. Whoever does not follow is never locked in: it gives up and counts as skipped.</summary>
    /// <param name="onShown">Called when the first button is pointed at.</param>
    public async Task<PresentationResult> PlayAsync(string tutName, CancellationToken token, Action? onShown = null)
    {
        if (AllTut.Find(tutName) is not { listStep.Count: > 0 } tutorial) return PresentationResult.Fatal("There is no tutorial '" + tutName + "'.");
        UITutorial? page;
        using (ActingSystem.Hold("TutorialStart:" + tutName)) page = await GetViewAsync();
        if (page == null) return PresentationResult.Retry("The tutorial's page did not open.");
        isTeaching = true;
        page.Hide();
        try
        {
            foreach (TutStep step in tutorial.listStep)
            {
                if (step.skipWhenFeatureLocked.Length > 0 && !FeatureUtility.CheckIsUnlock(step.skipWhenFeatureLocked)) return PresentationResult.Skipped;
                PresentationResult result = await TeachAsync(page, tutorial, step, token, onShown);
                if (result.Status == PresentationStatus.Skipped && step.isOptional) continue;
                if (result.Status != PresentationStatus.Completed) return result;
            }
            return PresentationResult.Completed;
        }
        finally
        {
            isTeaching = false;
            if (page.Exists()) page.Hide();
            RefreshHint().Forget();
        }
    }

    protected override void OnDestroy()
    {
        TutorialButtonTarget.AvailabilityChanged -= OnAvailabilityChanged;
        base.OnDestroy();
    }

    private async Task<PresentationResult> TeachAsync(UITutorial page, TutData tutorial, TutStep step, CancellationToken token, Action? onShown)
    {
        // Whoever has gone there by himself need not be led.
        if (step.buttonId == FeatureTabMark.TutorialPrefix + ModeHomeSelectionState.CurrentPage) return PresentationResult.Completed;
        TutorialButtonTarget? pointed = null;
        Button? button = null;
        bool isDone = false;
        void OnClick() => isDone |= step.finishAction.Length == 0;
        void OnAction(ActionArgs args) => isDone |= step.finishAction.Length > 0 && args.actionName == step.finishAction;

        using IDisposable? interaction = SequenceTaskSystem.HoldInteraction();
        ActionControl.ActionTriggered += OnAction;
        double giveUp = Time.UnscaledNow + (step.isOptional ? OptionalPatience : step.timeoutSeconds);
        try
        {
            // A tap can lead away from home, which cancels: what was tapped is done all the same.
            while (!isDone)
            {
                if (token.IsCancellationRequested || !this.Exists() || !page.Exists()) return PresentationResult.Cancelled;
                TutorialButtonTarget? target = TutorialButtonTarget.Find(step.buttonId);
                // Whoever reads another page in between finds his lesson again, however long it took.
                if (target != null) giveUp = Time.UnscaledNow + step.timeoutSeconds;
                if (target != null && IsCovered(target)) target = null;
                if (target != pointed)
                {
                    if (button != null) button.Clicked -= OnClick;
                    (pointed, button) = (target, target?.Button);
                    if (button != null) button.Clicked += OnClick;
                    if (target == null) page.Hide();
                    else
                    {
                        page.Teach(target, tutorial, step);
                        onShown?.Invoke();
                    }
                }
                if (pointed == null && Time.UnscaledNow >= giveUp) return PresentationResult.Skipped;
                await Wait.NextFrame();
            }
            return PresentationResult.Completed;
        }
        finally
        {
            ActionControl.ActionTriggered -= OnAction;
            if (button != null) button.Clicked -= OnClick;
            if (page.Exists()) page.Hide();
        }
    }

    /// <summary>Whether another page or a popup has been opened over a button: whoever was held there could tap neither it nor the way back.</summary>
    private static bool IsCovered(TutorialButtonTarget target)
    {
        SceneObject? over = UiSystem.ObjectAt(target.Rect.ToWorld(target.Rect.LocalRect.Center));
        Component? page = over?.FindAbove<PopupBase>() ?? (Component?)over?.FindAbove<Page>();
        for (SceneObject? up = target.Object; up != null && page != null; up = up.Parent)
            if (up == page.Object) return false;
        return page != null;
    }

    private void OnAvailabilityChanged(string buttonId)
    {
        if (buttonId == hintButtonId) RefreshHint().Forget();
    }

    private async Task RefreshHint()
    {
        if (isTeaching) return;
        if (hintButtonId.Length == 0 || TutorialButtonTarget.Find(hintButtonId) == null)
        {
            if (view.Exists()) view.Hide();
            return;
        }
        if (await GetViewAsync() is not { } page || isTeaching) return;
        if (TutorialButtonTarget.Find(hintButtonId) is { } target) page.Hint(target, isHintMirrored);
        else page.Hide();
    }

    private Task<UITutorial?> GetViewAsync()
    {
        if (view.Exists()) return Task.FromResult<UITutorial?>(view);
        if (loading is { IsCompleted: false }) return loading;
        return loading = LoadAsync();
    }

    private async Task<UITutorial?> LoadAsync()
    {
        try { return view = UIMain.TryGetInstance(out UIMain? main) ? (await main.CreateStaticPage(UITutorial.PageName)).Get<UITutorial>() : null; }
        catch (Exception exception)
        {
            GLog.LogError("=== TutSystem: 引导页面加载失败 ===\n" + exception);
            return null;
        }
    }
}
