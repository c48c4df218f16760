using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;
using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>A unit's hand for weapons, and the order in which a rider and his mount are drawn.</summary>
public sealed class UnitEquipmentRig : Component
{
    /// <summary>Weapons lie in it.</summary>
    public Transform? weaponSocket;

    /// <summary>A weapon that belongs to the unit's own drawing, hidden while it holds another.</summary>
    public SceneObject? embeddedWeaponVisual;

    /// <summary>What of the rider is drawn over the mount.</summary>
    public Transform? mountForegroundRoot;

    private SceneObject? weaponInstance;
    private SortingGroup? riderSortingGroup, foregroundSortingGroup;
    private bool riderSortingGroupWasEnabled, foregroundSortingGroupWasEnabled, foregroundOriginalSortAtRoot, hasAppliedMountLayering;
    private int foregroundOriginalSortingLayerId, foregroundOriginalSortingOrder;

    public Transform? WeaponSocket => weaponSocket;

    public SceneObject? EmbeddedWeaponVisual => embeddedWeaponVisual;

    public bool TryEquipWeapon(Template? weaponPrefab, [NotNullWhen(true)] out BattleWeaponView? weaponView) => TryEquipWeapon(weaponPrefab, null, out weaponView);

    /// <summary>Puts a copy of a weapon into the hand, in the place of the one before.</summary>
    public bool TryEquipWeapon(Template? weaponPrefab, BattleGearData? weaponData, [NotNullWhen(true)] out BattleWeaponView? weaponView)
    {
        weaponView = null;
        if (weaponSocket == null || weaponPrefab == null) return false;
        ClearRuntimeWeapon();
        if (embeddedWeaponVisual.Exists()) embeddedWeaponVisual.Active = false;

        SceneObject instance = weaponInstance = weaponPrefab.Instantiate(weaponSocket.Object);
        instance.Name = weaponPrefab.Address;
        BattleUnitVisualLayout.ResetLocalTransform(instance.Transform);
        instance.SetLayerOfAll(weaponSocket.Object.Layer);
        if (instance.Get<BattleWeaponView>() is { AlignmentRoot: not null } view)
        {
            view.ApplyHandSorting(weaponData);
            view.NormalizeAlignment();
            Object.Get<HeroFigure>()?.Hold(view.drawing);
            weaponView = view;
            return true;
        }
        GLog.LogError($"=== UnitEquipmentRig: 武器 Prefab 缺少 BattleWeaponView 或对位根节点 - {weaponPrefab.Address} ===");
        ClearRuntimeWeapon();
        return false;
    }

    public void ClearRuntimeWeapon()
    {
        if (weaponInstance.Exists())
        {
            weaponInstance.Active = false;
            weaponInstance.Destroy();
            Object.Get<HeroFigure>()?.Hold(null);
        }
        weaponInstance = null;
    }

    /// <summary>
    /// Opens the rider's block of drawing, so that the mount can lie between him and his foreground. Answers the order for the mount;
    /// false where the rider cannot be opened.
    /// </summary>
    public bool TryApplyMountLayering(out int mountSortingOrder)
    {
        RestoreMountLayering();
        mountSortingOrder = 0;
        if (ResolveMountForegroundRoot() is not { } foreground || Object.Get<SortingGroup>() is not { } rider) return false;

        foreach (WorldRenderer renderer in Object.FindAll<WorldRenderer>()) mountSortingOrder = Math.Max(mountSortingOrder, renderer.SortingOrder);
        mountSortingOrder++;

        SortingGroup? own = foreground.Object.Get<SortingGroup>();
        SortingGroup front = own ?? foreground.Object.Add<SortingGroup>();
        riderSortingGroup = rider;
        riderSortingGroupWasEnabled = rider.Enabled;
        foregroundSortingGroup = front;
        foregroundSortingGroupWasEnabled = own is { Enabled: true };
        (foregroundOriginalSortingLayerId, foregroundOriginalSortingOrder, foregroundOriginalSortAtRoot) = (front.SortingLayer, front.SortingOrder, front.SortAtRoot);

        rider.Enabled = false;
        front.Enabled = true;
        front.SortAtRoot = false;
        front.SortingLayer = rider.SortingLayer;
        front.SortingOrder = mountSortingOrder + 1;
        hasAppliedMountLayering = true;
        return true;
    }

    public void RestoreMountLayering()
    {
        if (!hasAppliedMountLayering) return;
        hasAppliedMountLayering = false;
        if (riderSortingGroup.Exists()) riderSortingGroup.Enabled = riderSortingGroupWasEnabled;
        if (foregroundSortingGroup.Exists())
        {
            foregroundSortingGroup.SortingLayer = foregroundOriginalSortingLayerId;
            foregroundSortingGroup.SortingOrder = foregroundOriginalSortingOrder;
            foregroundSortingGroup.SortAtRoot = foregroundOriginalSortAtRoot;
            foregroundSortingGroup.Enabled = foregroundSortingGroupWasEnabled;
        }
        riderSortingGroup = foregroundSortingGroup = null;
    }

    public Transform? ResolveMountForegroundRoot() => mountForegroundRoot ?? weaponSocket?.Object.Parent?.Transform;
}
