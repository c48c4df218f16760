namespace HammerHatch.Assets;

/// <summary>Base of the behaviours of effects: begins when the effect is played, is stepped while it runs, and hands it back at its end.</summary>
public abstract class VFXBattleMonoBase : Component, IVFX, IFrameUpdate
{
    public virtual VFXManageMode vfxManagedMode { get; private set; } = VFXManageMode.Pooled;

    public virtual SceneObject gameObject => Object;

    protected IReadOnlyList<Vector2> controlPoints { get; private set; } = [];

    protected IReadOnlyList<SceneObject?> controlObjects { get; private set; } = [];

    public bool isVFXRunning { get; private set; }

    public virtual void InitVFX(VFXManageMode mode, IReadOnlyList<Vector2>? points, IReadOnlyList<SceneObject?>? controlObjects)
    {
        vfxManagedMode = mode;
        controlPoints = points ?? [];
        this.controlObjects = controlObjects ?? [];
        isVFXRunning = true;
        VFXBegin();
    }

    protected virtual void VFXBegin() { }

    protected virtual void VFXEnd()
    {
        isVFXRunning = false;
        if (VFXManager.TryGetInstance(out VFXManager? effects)) effects.ReleaseVFX(this);
    }

    protected virtual void VFXUpdate() { }

    public virtual void FrameUpdate()
    {
        if (isVFXRunning) VFXUpdate();
    }

    /// <summary>The control object of that place in the list, if it still exists.</summary>
    protected SceneObject? ControlObject(int index) => index < controlObjects.Count && controlObjects[index].Exists() ? controlObjects[index] : null;
}
