namespace HammerHatch.Assets;

/// <summary>Lasts as long as the thing that it marks, its first control object.</summary>
public sealed class VFXZoneHandler : VFXBattleMonoBase
{
    public SceneObject? zone;

    protected override void VFXBegin()
    {
        if (controlObjects.Count > 0) zone = controlObjects[0];
    }

    public override void FrameUpdate()
    {
        base.FrameUpdate();
        if (!zone.Exists()) VFXEnd();
    }
}
