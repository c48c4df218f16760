using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

// What is drawn over what: the mount, its rider, and of the mount what lies before his leg. All three stand side by side, so that each
// is a block of its own.
public sealed partial class BattleMount
{
    /// <summary>In front of the rider, whose block has the order 0.</summary>
    private const int ForegroundOrder = 1;

    /// <summary>The order of its own block as the template has it.</summary>
    private int? defaultSortingOrder;

    /// <summary>The rider's while he lets the mount lie between himself and his near hand.</summary>
    private UnitEquipmentRig? riderEquipmentRig;
    private SceneObject? foreground;

    private void ApplyRiderSorting()
    {
        RestoreRiderSorting();
        if (riderRoot == null || sortingGroup == null) return;
        if (Data is not { renderRiderBehindMount: true })
        {
            MoveForeground(riderRoot.Object.Parent);
            return;
        }
        int usual = defaultSortingOrder ?? 0;
        if (riderRoot.Object.Find<UnitEquipmentRig>() is { } rig && rig.TryApplyMountLayering(out int order))
        {
            riderEquipmentRig = rig;
            sortingGroup.SortingOrder = Math.Max(usual, order);
        }
        else sortingGroup.SortingOrder = usual < 2 ? 1 : usual;
    }

    private void RestoreRiderSorting()
    {
        riderEquipmentRig?.RestoreMountLayering();
        riderEquipmentRig = null;
        if (sortingGroup.Exists() && defaultSortingOrder is { } usual) sortingGroup.SortingOrder = usual;
        if (!foreground.Exists()) return;
        // Who only clears the mount's own place would leave it behind in the air.
        if (Object.Exists()) foreground.SetParent(Object);
        else foreground.Destroy();
        foreground.Active = false;
    }

    private void MoveForeground(SceneObject? beside)
    {
        foreground ??= Object.FindObject(MountTemplate.ForegroundName);
        if (foreground == null || beside == null) return;
        foreground.SetParent(beside);
        foreground.GetOrAdd<SortingGroup>().SortingOrder = ForegroundOrder;
        foreground.Active = true;
    }
}
