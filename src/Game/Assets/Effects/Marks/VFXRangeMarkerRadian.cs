using HammerHatch.Engine.World;

namespace HammerHatch.Assets;

/// <summary>Marks a slice of a disc. Played with two points: its direction, and its radius in world units and opening in degrees.</summary>
public sealed class VFXRangeMarkerRadian : VFXBattleMonoBase, IVFXRangeMarker
{
    /// <summary>All that will be hit.</summary>
    public SectorRenderer? arcRange;

    /// <summary>The part that fills up; a child of the other.</summary>
    public SectorRenderer? arcCharge;

    public void SetChargeProgress(float progress)
    {
        if (arcCharge != null) arcCharge.Transform.LocalScale = new Vector2(Math.Clamp(progress, 0, 1));
    }

    protected override void VFXBegin()
    {
        SetChargeProgress(0);
        if (controlPoints.Count > 1 && arcRange != null && arcCharge != null)
        {
            (float radius, float angle) = (controlPoints[1].X, controlPoints[1].Y);
            arcRange.Transform.LocalScale = new Vector2(radius);
            arcRange.Transform.Rotation = RangeDirection.DegreesFrom(-Vector2.UnitY, controlPoints[0]);
            arcRange.Angle = arcCharge.Angle = angle;
        }
        base.VFXBegin();
    }
}
