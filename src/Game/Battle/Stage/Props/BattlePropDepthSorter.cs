/*
 * Keeps a prop's SortingGroup in step with its height, using the same layer and order formula as
 * the units. Init must run first: until it sets the root and the group, LateUpdate does nothing.
 */
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Draws a thing among the units: whatever stands lower on the battlefield lies in front.</summary>
public sealed class BattlePropDepthSorter : Component, ILateUpdate
{
    public const string SortingLayerName = BattleUnitDepthSorter.UnitSortingLayerName;

    private static bool hasLoggedMissingLayer;
    private Transform? positionRoot;
    private SortingGroup? sortingGroup;
    private int baseSortingOrder;

    public LateGroup LateGroup => LateGroup.Followers;

    /// <param name="root">Its height decides.</param>
    public void Init(Transform root)
    {
        positionRoot = root;
        sortingGroup = Object.GetOrAdd<SortingGroup>();
        int layer = SortingLayers.IdOf(SortingLayerName);
        // Default is taken to mean that the layer is missing; the group then keeps its layer, and
        // the static flag limits the error to one line for all props.
        if (layer != SortingLayers.Default) sortingGroup.SortingLayer = layer;
        else if (!hasLoggedMissingLayer)
        {
            hasLoggedMissingLayer = true;
            GLog.LogError("=== BattlePropDepthSorter: 缺少 Sorting Layer - BattleUnit ===");
        }
        // Read before the first LateUpdate, which overwrites this same property.
        baseSortingOrder = sortingGroup.SortingOrder;
        LateUpdate();
    }

    public void LateUpdate()
    {
        if (positionRoot != null && sortingGroup.Exists()) sortingGroup.SortingOrder = BattleUnitDepthSorter.ResolveSortingOrder(positionRoot, baseSortingOrder);
    }
}
