/*
 * Mirrors the input lock of ActingSystem onto a touch mask and a debug hint. Lock events push
 * changes, while creation and enabling read the current state; keys are decided separately, by
 * asking ActingSystem on each query.
 */
namespace HammerHatch.Ui;

/// <summary>The page "acting": catches all touches while the input lock is on.</summary>
public sealed class UIActing : Component, IKeyReader
{
    private readonly Listeners listeners = new();

    /// <summary>Covers the whole screen.</summary>
    public SceneObject? objMask { get; init; }

    /// <summary>Shows developers that the lock is on.</summary>
    public SceneObject? objDebugHint { get; init; }

    /// <summary>It swallows keys as it does touches.</summary>
    bool IKeyReader.WantsKeys => ActingSystem.TryGetInstance(out ActingSystem? system) && system.IsActing;

    public void ApplyActingState(bool isActing)
    {
        if (objMask.Exists()) objMask.Active = isActing;
        // DebugToolRuntime is read only here, so switching it during a lock shows at the next
        // apply.
        if (objDebugHint.Exists()) objDebugHint.Active = isActing && DebugToolRuntime.IsEnabled;
    }

    /// <summary>
    /// Null arguments count as unlocked.
    /// </summary>
    public void ApplyActingState(UIActingArgs? args) => ApplyActingState(args is { isActing: true });

    public void OnActing(UIActingArgs? args) => ApplyActingState(args);

    /// <summary>
    /// The flag decides, not the event: a stop carrying isActing true leaves the mask on.
    /// </summary>
    public void StopActing(UIActingArgs? args) => ApplyActingState(args);

    public void ApplyCurrentState() => ApplyActingState(ActingSystem.TryGetInstance(out ActingSystem? system) && system.IsActing);

    /// <summary>
    /// Listeners and key reader stay registered until OnDestroy, even while disabled.
    /// </summary>
    protected override void OnCreate()
    {
        listeners.Add<UIActingArgs>(EventNameActing.EVENT_ON_ACTING, OnActing);
        listeners.Add<UIActingArgs>(EventNameActing.EVENT_STOP_ACTING, StopActing);
        UIScreen.AddKeys(this, UiRoot.ActingOrder);
        ApplyCurrentState();
    }

    protected override void OnEnable() => ApplyCurrentState();

    protected override void OnDestroy()
    {
        UIScreen.RemoveKeys(this);
        listeners.End();
    }
}
