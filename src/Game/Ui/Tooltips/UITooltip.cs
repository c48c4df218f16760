/*
 * Shows the tooltip that an open event asks for and takes it away again. OnOpen closes what is
 * there, builds and fills the panel for the requested type, raises the mask and starts a short
 * wait, after which the mask's button reacts. A click on the mask, the back and confirm keys and
 * the close event all lead to the same OnClose, which ends the wait, locks and hides the mask and
 * destroys the panel. OnStart must have run before events and keys arrive here.
 */
namespace HammerHatch.Ui;

/// <summary>The layer that shows one tooltip, over a mask that takes it away with the next touch.</summary>
public sealed class UITooltip : Component, IKeyReader
{
    private readonly Listeners listeners = new();
    private Button? maskButton;
    /// <summary>
    /// Set only while the wait before the mask reacts is running.
    /// </summary>
    private Routine? enableMaskCloseRoutine;

    /// <summary>Holds the tooltip.</summary>
    public SceneObject? container { get; init; }

    /// <summary>Covers the screen behind it.</summary>
    public SceneObject? mask { get; init; }

    /// <summary>Builds a panel of text.</summary>
    public Func<SceneObject>? templateText { get; init; }

    /// <summary>Builds a panel of items.</summary>
    public Func<SceneObject>? templateItem { get; init; }

    /// <summary>Seconds of real time in which the mask does not react, so that the touch that opened a tooltip does not close it.</summary>
    public float maskCloseDelay { get; init; } = 0.08f;

    /// <summary>
    /// Asks for keys only while the mask is up, which is while a tooltip is open.
    /// </summary>
    bool IKeyReader.WantsKeys => mask is { Active: true };

    void IKeyReader.OnBack() => OnClose();

    void IKeyReader.OnConfirm() => OnClose();

    public void OnOpen(UITooltipArgs? args)
    {
        if (args == null) return;
        // Also ends the wait of the tooltip before. If one opens at 0 s and the next at 0.05 s,
        // the first wait would otherwise unlock the mask at 0.08 s, only 0.03 s after the second
        // opening.
        OnClose();
        // A type that does not match the class of the arguments turns into null in the cast and
        // counts as not opened, as does Custom.
        bool opened = args.tooltipType switch
        {
            TooltipType.ItemHub => OpenItemHub(args as TooltipItemHubArgs),
            TooltipType.Text => OpenText(args as TooltipTextArgs),
            _ => false,
        };
        // OnClose has already lowered the mask, so a failed request leaves it down.
        if (!opened || mask == null) return;
        mask.Active = true;
        enableMaskCloseRoutine = StartRoutine(EnableMaskCloseAfterDelay());
    }

    /// <summary>
    /// Has the signature that the listener needs; the arguments are ignored, and CloseTooltip sends
    /// null.
    /// </summary>
    public void OnClose(UITooltipArgs? args) => OnClose();

    public void OnClose()
    {
        StopEnableMaskCloseRoutine();
        SetMaskCloseEnabled(false);
        if (mask != null) mask.Active = false;
        ClearContent();
    }

    protected override void OnStart()
    {
        UIScreen.AddKeys(this, UiRoot.TooltipOrder);
        listeners.Add<UITooltipArgs>(EventNameTooltip.EVENT_TOOLTIP_OPEN_UI, OnOpen);
        listeners.Add<UITooltipArgs>(EventNameTooltip.EVENT_TOOLTIP_CLOSE_UI, OnClose);
        // TooltipTemplates.Fill adds the button after this component, so it is looked up at the
        // start and not at creation.
        maskButton = mask?.Get<Button>();
        SetMaskCloseEnabled(false);
        if (mask != null) mask.Active = false;
    }

    protected override void OnDestroy()
    {
        UIScreen.RemoveKeys(this);
        listeners.End();
    }

    private bool OpenText(TooltipTextArgs? args)
    {
        if (args == null || Make<TooltipViewText>(templateText, nameof(templateText)) is not { } view) return false;
        view.Init(args);
        return true;
    }

    private bool OpenItemHub(TooltipItemHubArgs? args)
    {
        if (args == null || Make<TooltipViewItemHub>(templateItem, nameof(templateItem)) is not { } view) return false;
        view.Init(args);
        return true;
    }

    /// <summary>
    /// Builds a panel in the container and returns its view, or logs what is lacking and returns
    /// null, which the callers report as not opened.
    /// </summary>
    private T? Make<T>(Func<SceneObject>? template, string name) where T : Component
    {
        if (template == null || container == null)
        {
            GLog.LogError("=== UITooltip: " + (template == null ? name : nameof(container)) + " 未配置 ===");
            return null;
        }
        T? view = container.AddChild(template()).Get<T>();
        if (view == null) GLog.LogError("=== UITooltip: " + name + " 缺少 " + typeof(T).Name + " ===");
        return view;
    }

    private void ClearContent()
    {
        if (container == null) return;
        foreach (SceneObject view in container.Children) view.Destroy();
    }

    private void SetMaskCloseEnabled(bool enabled)
    {
        if (maskButton != null) maskButton.Interactable = enabled;
    }

    private IEnumerator<RoutineWait> EnableMaskCloseAfterDelay()
    {
        // A delay of zero or less still waits one frame.
        yield return maskCloseDelay > 0 ? RoutineWait.ForUnscaledSeconds(maskCloseDelay) : RoutineWait.NextFrame;
        SetMaskCloseEnabled(true);
        // The routine is at its end, so a later OnClose has nothing to stop.
        enableMaskCloseRoutine = null;
    }

    private void StopEnableMaskCloseRoutine()
    {
        enableMaskCloseRoutine?.Stop();
        enableMaskCloseRoutine = null;
    }
}
