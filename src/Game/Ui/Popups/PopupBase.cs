using HammerHatch.Assets;
using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>
/// Base of the component on the root of every popup. Openings are numbered, so that whatever belongs to an older one, such as a
/// closing motion that still runs, cannot touch a newer one.
/// </summary>
public abstract class PopupBase : Component
{
    /// <summary>The state that a popup's animator plays before it closes.</summary>
    public static readonly int CloseStateHash = Animator.HashOf("Out");

    private readonly Listeners listeners = new();
    private Action? closeCallBack;
    private PopupArgs? currentOpenArgs;
    private PopupCloseMode closeMode;
    private bool isClosing;

    public PopupDisplayLayer defaultDisplayLayer { get; init; }

    public PopupCloseMode defaultCloseMode { get; init; }

    /// <summary>Key of the sound that it opens with; null for one that comes with more than that.</summary>
    public string? openSFX { get; init; } = ButtonFeedbackHandler.OpenSound;

    /// <summary>Plays the popup's coming, and with the state "Out" its going; found on the same object unless it is set. On unscaled time, since popups open in a pause.</summary>
    public Animator? closeAnimator { get; set; }

    public PopupCloseMode CurrentCloseMode => closeMode;

    public PopupDisplayLayer DefaultDisplayLayer => defaultDisplayLayer;

    /// <summary>Whether the Escape key closes it now. Popups that need an answer say no.</summary>
    public virtual bool ClosesByEscape => true;

    /// <summary>Number of the current opening: what waits compares it afterwards.</summary>
    protected int Opening { get; private set; }

    /// <summary>It was asked to close, or is closed. Its buttons are dead by then.</summary>
    public bool IsClosing => isClosing;

    /// <summary>The present request, from before <see cref="OnOpen"/> until after <see cref="OnClosed"/>.</summary>
    protected PopupArgs? Request => currentOpenArgs;

    /// <summary>Shows the popup for a request. Popups call this first in their own, and then read their own kind of arguments.</summary>
    public virtual void OnOpen(PopupArgs? args) => Open(args);

    /// <summary>Writes everything anew: after <see cref="OnOpen"/>, and when the language changes.</summary>
    public virtual void Refresh() { }

    /// <summary>Asks it to close. Ignored while it is closing already.</summary>
    public virtual void OnClose()
    {
        if (isClosing) return;
        Lock();
        if (closeAnimator.Exists() && closeAnimator.IsActiveAndEnabled && closeAnimator.HasState(CloseStateHash)) CloseAfterMotion(closeAnimator).Forget();
        else Close();
    }

    /// <summary>The Escape key was pressed while it was the topmost; not called where <see cref="ClosesByEscape"/> says no.</summary>
    public virtual void OnEscape()
    {
        AudioManager.PlayEffect(ButtonFeedbackHandler.CloseSound, AudioSFXChannel.UI);
        OnClose();
    }

    /// <summary>Called when it has closed, before the request completes.</summary>
    public virtual void OnClosed() { }

    /// <summary>Sets what runs at the end of every closing.</summary>
    public virtual void SetCloseCallBack(Action? callback) => closeCallBack = callback;

    /// <summary>
    /// Takes the next request. Answers the one whose place it takes, if that is not over: complete it once the new one stands, or
    /// whoever waits for it waits for ever.
    /// </summary>
    public PopupArgs? PrepareOpen(PopupArgs? args)
    {
        PopupArgs? replaced = currentOpenArgs;
        currentOpenArgs = args;
        return replaced == args || replaced is null or { IsCompleted: true } ? null : replaced;
    }

    /// <summary>Opens it as the layer does; false when it was gone again by the end, as one is that finds nothing to show.</summary>
    internal bool Begin(PopupArgs args)
    {
        OnOpen(args);
        if (isClosing || currentOpenArgs != args) return false;
        listeners.AddLanguage(Refresh);
        Refresh();
        return !isClosing && currentOpenArgs == args;
    }

    /// <summary>Listens until the popup closes; the place for it is <see cref="OnOpen"/>, after the base's.</summary>
    protected void Listen<T>(string eventName, Action<T> action) where T : EventArgs => listeners.Add(eventName, action);

    protected void Open(PopupArgs? args)
    {
        // It may be open still, for the request before.
        listeners.End();
        currentOpenArgs = args;
        Opening++;
        isClosing = false;
        if (Object.Get<CanvasGroup>() is { } group) group.Interactable = true;
        closeMode = args?.closeMode ?? defaultCloseMode;
        closeAnimator ??= Object.Get<Animator>();
        // One that is still on screen, perhaps on its way out, comes in anew.
        if (Object.ActiveInHierarchy && closeAnimator.Exists()) closeAnimator.Rebind();
        Object.Active = true;
        AudioManager.PlayEffect(openSFX);
    }

    protected void Close()
    {
        isClosing = true;
        int opening = Opening;
        PopupArgs? args = currentOpenArgs;
        listeners.End();
        Object.Active = false;
        try
        {
            OnClosed();
            args?.Complete();
        }
        finally
        {
            // Whoever waited may have opened this very popup again.
            if (opening == Opening) Leave();
        }
    }

    protected override void OnDestroy()
    {
        listeners.End();
        // Destroyed by somebody else while it was open: its request and its header end too. Not when the whole layer goes.
        if (isClosing || currentOpenArgs is not { IsCompleted: false } args || !Object.Parent.Exists()) return;
        isClosing = true;
        closeMode = PopupCloseMode.Destroy;
        try { args.Complete(); }
        finally { Leave(); }
    }

    /// <summary>Nothing in it reacts from now on: the second touch of a double click must not buy again.</summary>
    private void Lock()
    {
        isClosing = true;
        Object.GetOrAdd<CanvasGroup>().Interactable = false;
        if (UiSystem.Focused is Component typed && typed.Object.FindAbove<PopupBase>() == this) UiSystem.Focus(null);
    }

    private void Leave()
    {
        currentOpenArgs = null;
        closeCallBack?.Invoke();
        if (closeMode == PopupCloseMode.Destroy) Object.Destroy();
    }

    /// <summary>Plays the motion that takes a popup's frame away, if it has one.</summary>
    /// <param name="isWanted">Whether it still has to go.</param>
    internal static async Task PlayOutAsync(Animator animator, Func<bool> isWanted)
    {
        if (!animator.IsActiveAndEnabled || !animator.HasState(CloseStateHash)) return;
        animator.Play(CloseStateHash);
        // A motion that somebody interrupts or hides will not end.
        do await Wait.NextFrame();
        while (isWanted() && animator.Exists() && animator.IsActiveAndEnabled && animator.CurrentState is var state
            && state.Hash == CloseStateHash && state.NormalizedTime < 1);
        await Wait.EndOfFrame();
    }

    private async Task CloseAfterMotion(Animator animator)
    {
        int opening = Opening;
        await PlayOutAsync(animator, () => opening == Opening);
        if (opening == Opening && this.Exists()) Close();
    }
}

/// <summary>Base of popups with a request of their own.</summary>
public abstract class PopupBase<TArgs> : PopupBase where TArgs : PopupArgs, new()
{
    private readonly TArgs nothing = new();

    /// <summary>The present request; one without data where somebody opened the popup by its name alone.</summary>
    protected TArgs Args => Request as TArgs ?? nothing;
}
