using HammerHatch.Assets;
using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>The page "transit": plays its coming and going and tells when it is gone.</summary>
public sealed class UITransition : UIBase, IKeyReader
{
    private const string Show = "OnShow", Hide = "OnHide";

    private readonly Listeners listeners = new();

    /// <summary>Its clip for hiding calls <see cref="OnAnimationKeyHideComplete"/> at the end.</summary>
    public Animator? animator { get; init; }

    private int closingVersion = -1;

    /// <summary>Whether it hides the screen; on its way down it does not yet.</summary>
    public bool IsCovering { get; private set; }

    /// <summary>It swallows keys as it does touches.</summary>
    bool IKeyReader.WantsKeys => true;

    public void OnOpen(UITransitArgs? args)
    {
        closingVersion = -1;
        IsCovering = animator == null;
        animator?.ResetTrigger(Hide);
        animator?.SetTrigger(Show);
    }

    public void OnClose(UITransitArgs? args)
    {
        closingVersion = TransitControl.GetOpenVersion(Object);
        if (closingVersion < 0) return;
        IsCovering = false;
        animator?.ResetTrigger(Show);
        animator?.SetTrigger(Hide);
    }

    /// <summary>Called by the clip when the curtain is down.</summary>
    public void OnAnimationKeyCovered() => IsCovering = true;

    /// <summary>Called by the clip. After a newer opening it means nothing.</summary>
    public void OnAnimationKeyHideComplete()
    {
        if (!TransitControl.CanCompleteAnimationClose(Object, closingVersion)) return;
        CloseUI();
        TransitControl.NotifyClosed(Object, closingVersion);
        closingVersion = -1;
    }

    /// <summary>Called by the clip.</summary>
    public void OnSFXIn() => AudioManager.PlayEffect("sfx_ui_transit_in");

    /// <summary>Called by the clip.</summary>
    public void OnSFXOut() => AudioManager.PlayEffect("sfx_ui_transit_out");

    protected override void OnCreate()
    {
        listeners.Add<UITransitArgs>(EventNameTransit.EVENT_TRANSIT_OPEN_UI, OnOpen);
        listeners.Add<UITransitArgs>(EventNameTransit.EVENT_TRANSIT_CLOSE_UI, OnClose);
    }

    protected override void OnEnable() => UIScreen.AddKeys(this, UiRoot.TransitOrder);

    protected override void OnDisable() => UIScreen.RemoveKeys(this);

    protected override void OnDestroy()
    {
        listeners.End();
    }
}
