namespace HammerHatch.Ui;

/// <summary>What a page wants around it while it is open.</summary>
/// <param name="Header">Entry of the header table, "" for an empty bar; null leaves the header as it is.</param>
/// <param name="Footer">Whether the tabs stay.</param>
/// <param name="OverHeader">Whether the page lies over the header too.</param>
/// <param name="StaysInBattle">Whether it outlives the change to a battle: covers, searches.</param>
/// <param name="IsQuiet">Whether it comes with more than the sound of a page.</param>
public sealed record PageLook(string? Header = null, bool Footer = false, bool OverHeader = false, bool StaysInBattle = false, bool IsQuiet = false);

/// <summary>Base of pages without arguments. What stands around the page follows from its <see cref="Look"/>.</summary>
public abstract class Page : UIBase
{
    private readonly Listeners listeners = new();

    public abstract PageLook Look { get; }

    /// <summary>The Escape key, while nothing lies over the page.</summary>
    public virtual void OnBack() => CloseUI();

    /// <summary>The Enter key, while nothing lies over the page.</summary>
    public virtual void OnConfirm() => Object.PressMain();

    /// <summary>Listens until the page is hidden.</summary>
    protected void Listen<T>(string eventName, Action<T> action) where T : EventArgs => listeners.Add(eventName, action);

    /// <summary>The page comes on screen: the place for <see cref="Listen{T}"/>.</summary>
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    /// <summary>Writes everything anew: after <see cref="OnShow"/>, and when the language changes. Labels with keys of their own need none.</summary>
    protected virtual void Refresh() { }

    protected sealed override void OnEnable()
    {
        TakeArguments(UIScreen.ArgumentsFor(this));
        Begin();
    }

    protected sealed override void OnDisable()
    {
        End();
        UIScreen.Leave(this);
    }

    /// <summary>It was opened while it was open: it comes to the front, and with new arguments it begins anew.</summary>
    internal void OpenAgain()
    {
        if (UIScreen.ArgumentsFor(this) is not { } arguments)
        {
            UIScreen.Enter(this);
            return;
        }
        End();
        TakeArguments(arguments);
        Begin();
    }

    private protected virtual void TakeArguments(object? arguments)
    {
        if (arguments != null) GLog.LogError($"=== {Object.Name}: the page takes no arguments, got {arguments.GetType().Name} ===");
    }

    private void Begin()
    {
        UIScreen.Enter(this);
        if (!Look.IsQuiet) Assets.AudioManager.PlayEffect(ButtonFeedbackHandler.OpenSound, Assets.AudioSFXChannel.UI);
        listeners.AddLanguage(Refresh);
        OnShow();
        Refresh();
    }

    private void End()
    {
        listeners.End();
        OnHide();
    }
}

/// <summary>
/// Base of pages with arguments: <see cref="UIRouteRequest.Args"/> of the request that opened the page, or fresh ones without any. They are
/// there before the first <see cref="Page.OnShow"/>, whatever the transition.
/// </summary>
public abstract class Page<TArgs> : Page where TArgs : class, new()
{
    protected TArgs Args { get; private set; } = new();

    private protected override void TakeArguments(object? arguments)
    {
        Args = arguments as TArgs ?? new TArgs();
        if (arguments != null && arguments != Args) GLog.LogError($"=== {Object.Name}: the page takes {typeof(TArgs).Name}, got {arguments.GetType().Name} ===");
    }
}
