namespace HammerHatch.Ui;

/// <summary>
/// Base of a page that stands inside a mode, such as those behind the tabs of the home. The mode shows and hides it, and the
/// header follows its <see cref="Look"/>.
/// </summary>
public abstract class TabPage : UIMode
{
    private readonly Listeners listeners = new();

    /// <summary>What the header holds; a page inside another one leaves it as it is.</summary>
    public virtual PageLook Look { get; } = new();

    /// <summary>Writes everything anew: after <see cref="OnShow"/>, and when the language changes.</summary>
    public virtual void Refresh() { }

    /// <summary>Listens until the page is hidden.</summary>
    protected void Listen<T>(string eventName, Action<T> action) where T : EventArgs => listeners.Add(eventName, action);

    /// <summary>The page comes on screen: the place for <see cref="Listen{T}"/>.</summary>
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    protected sealed override void OnEnable()
    {
        listeners.AddLanguage(Refresh);
        OnShow();
        Refresh();
    }

    protected sealed override void OnDisable()
    {
        listeners.End();
        OnHide();
    }
}
