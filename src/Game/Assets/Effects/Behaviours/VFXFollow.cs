namespace HammerHatch.Assets;

/// <summary>Stays at the place of the first control object.</summary>
public sealed class VFXFollow : VFXBattleMonoBase, ILateUpdate
{
    /// <summary>Ends when what it follows is gone. Played without anything to follow, it stays until it is released.</summary>
    public bool autoRemove;

    private SceneObject? source;

    public LateGroup LateGroup => LateGroup.Followers;

    public void StopVFX() => VFXEnd();

    protected override void VFXBegin()
    {
        source = ControlObject(0);
        LateUpdate();
    }

    protected override void VFXUpdate()
    {
        if (autoRemove && controlObjects.Count > 0 && !source.Exists()) VFXEnd();
    }

    public void LateUpdate()
    {
        if (isVFXRunning && source.Exists()) Transform.Position = source.Transform.Position;
    }
}
