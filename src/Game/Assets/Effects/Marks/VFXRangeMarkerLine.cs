namespace HammerHatch.Assets;

/// <summary>Marks a lane. Played with two points: its direction, and its length and width in world units.</summary>
public sealed class VFXRangeMarkerLine : VFXBattleMonoBase, IVFXRangeMarker
{
    /// <summary>The part that fills up, along its own y.</summary>
    public Transform? arcCharge;

    public void SetChargeProgress(float progress)
    {
        if (arcCharge != null) arcCharge.LocalScale = new Vector2(1, Math.Clamp(progress, 0, 1));
    }

    protected override void VFXBegin()
    {
        SetChargeProgress(0);
        if (controlPoints.Count > 1)
        {
            (float length, float width) = (controlPoints[1].X, controlPoints[1].Y);
            Transform.LocalScale = new Vector2(width, length);
            Transform.Rotation = RangeDirection.DegreesFrom(Vector2.UnitY, controlPoints[0]);
        }
        base.VFXBegin();
    }
}
