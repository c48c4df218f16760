namespace HammerHatch.Ui;

/// <summary>What a page wants around it while it is open.</summary>
/// <param name="Header">Entry of the header table, "" for an empty bar; null leaves the header as it is.</param>
/// <param name="Footer">Whether the tabs stay.</param>
/// <param name="OverHeader">Whether the page lies over the header too.</param>
/// <param name="StaysInBattle">Whether it outlives the change to a battle: covers, searches.</param>
public sealed record PageLook(string? Header = null, bool Footer = false, bool OverHeader = false, bool StaysInBattle = false);

/// <summary>Base of pages without arguments.</summary>
public abstract class Page : UIBase
{
    private readonly Listeners listeners = new();

    public abstract PageLook Look { get; }

    /// <summary>The Escape key, while nothing lies over the page.</summary>
    public virtual void OnBack() => CloseUI();

    /// <summary>The Enter key, while nothing lies over the page: what its main button does.</summary>
    public virtual void OnConfirm() { }

    /// <summary>Listens until the page is hidden.</summary>
    protected void Listen<T>(string eventName, Action<T> action) where T : EventArgs => listeners.Add(eventName, action);

    /// <summary>The page comes on screen: the place for <see cref="Listen{T}"/>.</summary>
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    /// <summary>Writes everything anew: after <see cref="OnShow"/>, and when the language changes.</summary>
    protected abstract void Refresh();

    protected sealed override void OnEnable()
    {
        UIScreen.Enter(this);
        listeners.AddLanguage(Refresh);
        OnShow();
        Refresh();
    }

    protected sealed override void OnDisable()
    {
        listeners.End();
        OnHide();
        UIScreen.Leave(this);
    }
}

/// <summary>Base of pages with arguments: they are there before the first <see cref="Page.OnShow"/>, whatever the transition.</summary>
public abstract class Page<TArgs> : Page where TArgs : class, new()
{
    protected TArgs Args => UIScreen.ArgumentsOf(Object.Name) as TArgs ?? new TArgs();
}
