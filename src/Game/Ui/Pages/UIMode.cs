namespace HammerHatch.Ui;

/// <summary>Base of the component on the root of a mode page, such as "home" or "battle".</summary>
public abstract class UIMode : Component
{
    /// <summary>Whether header and footer belong to the mode. Where they do not, nothing brings them back. <see cref="UIScreen.Refresh"/> after a change.</summary>
    public virtual bool HasBars => true;

    /// <summary>The mode begins; the page is about to be shown.</summary>
    public virtual void Activate() { }

    /// <summary>The mode ends; the page is about to be hidden.</summary>
    public virtual void Deactivate() { }

    /// <summary>The Escape key, while nothing lies over the mode.</summary>
    public virtual void OnBack() { }

    /// <summary>The Enter key, while nothing lies over the mode.</summary>
    public virtual void OnConfirm() => Object.PressMain();

    /// <summary>A sub-page was made below the child "inactive"; its own hooks run when it is first shown.</summary>
    public virtual void RegisterSubPage(SceneObject subPage) { }
}
