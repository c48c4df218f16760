using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Draws whoever stands lower on the battlefield in front.</summary>
public sealed class BattleUnitDepthSorter : Component, ILateUpdate
{
    public const string UnitSortingLayerName = "BattleUnit";

    private static bool hasLoggedMissingLayer;
    private Transform? positionRoot;
    private SortingGroup? sortingGroup;
    private int baseSortingOrder;

    public LateGroup LateGroup => LateGroup.Followers;

    /// <param name="root">Its height decides.</param>
    /// <param name="viewRoot">What is sorted as one block.</param>
    public void Init(Transform? root, Transform? viewRoot)
    {
        positionRoot = root;
        SortingGroup? group = viewRoot?.Object.GetOrAdd<SortingGroup>();
        // Initialised again, its order holds the old depth already.
        if (group != sortingGroup) baseSortingOrder = group?.SortingOrder ?? 0;
        sortingGroup = group;
        ApplyUnitSortingLayer();
        RefreshSortingOrder();
    }

    public void ApplyUnitSortingLayer()
    {
        if (sortingGroup == null) return;
        int layer = SortingLayers.IdOf(UnitSortingLayerName);
        if (layer != SortingLayers.Default) sortingGroup.SortingLayer = layer;
        else if (!hasLoggedMissingLayer)
        {
            hasLoggedMissingLayer = true;
            GLog.LogError("=== BattleUnitDepthSorter: 缺少 Sorting Layer - BattleUnit ===");
        }
    }

    public void RefreshSortingOrder()
    {
        if (positionRoot != null && sortingGroup.Exists()) sortingGroup.SortingOrder = ResolveSortingOrder(positionRoot, baseSortingOrder);
    }

    /// <summary>The order of whatever stands on the battlefield at a place.</summary>
    public static int ResolveSortingOrder(Transform root, int baseSortingOrder)
    {
        Vector3 place = root.Position;
        return ResolveSortingOrder(new Vector2(place.X, place.Y), baseSortingOrder);
    }

    /// <inheritdoc cref="ResolveSortingOrder(Transform, int)"/>
    public static int ResolveSortingOrder(Vector2 place, int baseSortingOrder)
    {
        float height = BattleSceneContext.UnitRoot?.ToLocal(place).Y ?? place.Y;
        return baseSortingOrder - (int)MathF.Round(height * BattlefieldControl.SortingOrderPerUnit, MidpointRounding.ToEven);
    }

    public void LateUpdate() => RefreshSortingOrder();
}
