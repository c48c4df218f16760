using HammerHatch.Engine.World;

namespace HammerHatch.Gear;

/// <summary>On the root of every weapon's template: where it is held, and where its shots begin.</summary>
public sealed class BattleWeaponView : Component
{
    public const int BehindHandSortingOrder = 4;
    public const int InFrontOfHandSortingOrder = 6;

    /// <summary>Squared difference that passes as none.</summary>
    private const float Tolerance = 0.0001f;

    /// <summary>Degrees that pass as none.</summary>
    private const float TurnTolerance = 0.01f;

    /// <summary>The root of what lies in the hand; it stays unmoved, so that all weapons are held alike.</summary>
    public Transform? visualRoot;

    /// <summary>Where shots begin; under the visual root.</summary>
    public Transform? shotPoint;

    /// <summary>Name of the drawing that the holder's figure takes into its hand.</summary>
    public string drawing = "";

    public Transform VisualRoot => visualRoot ?? Transform;

    /// <summary>The visual root as it was set, or null.</summary>
    public Transform? AlignmentRoot => visualRoot;

    public Transform? ShotPoint => shotPoint;

    /// <summary>Draws it over the hand, or under it.</summary>
    public void ApplyHandSorting(bool inFrontOfHand)
    {
        if (Object.Get<SortingGroup>() is { } group) group.SortingOrder = inFrontOfHand ? InFrontOfHandSortingOrder : BehindHandSortingOrder;
        else GLog.LogError("=== BattleWeaponView: 武器根节点缺少 SortingGroup - " + Object.Name + " ===");
    }

    public void ApplyHandSorting(BattleGearData? weaponData) => ApplyHandSorting(weaponData?.weaponInFrontOfHand ?? false);

    public void NormalizeAlignment()
    {
        if (visualRoot == null) return;
        visualRoot.LocalPosition = Vector3.Zero;
        visualRoot.LocalRotation = 0;
        visualRoot.LocalScale = Vector2.One;
    }

    /// <summary>False with the first fault of the template.</summary>
    public bool TryValidate(out string error)
    {
        error = Object.Get<SortingGroup>() == null ? Fault("武器根节点缺少 SortingGroup。", "lacks a SortingGroup at its root")
            : visualRoot == null ? Fault("缺少可视化对位根节点。", "lacks its visualRoot")
            : shotPoint == null ? Fault("缺少 shot_point。", "lacks its shot_point")
            : shotPoint == visualRoot || !shotPoint.Object.IsWithin(visualRoot.Object) ? Fault("shot_point 必须放在可视化对位根节点下。", "must have its shot_point below its visualRoot")
            : !IsAligned(visualRoot)
                ? Fault("Prefab 的对位根节点必须保持位置和旋转为 0、缩放为 1；角色挂点偏移请使用 Gear Editor。", "must have its visualRoot at place and turn 0 and size 1: the gear editor moves it")
            : "";
        return error.Length == 0;
    }

    private static bool IsAligned(Transform root)
    {
        float turn = MathF.Abs(MathF.IEEERemainder(root.LocalRotation, 360));
        return root.LocalPosition.LengthSquared() <= Tolerance && turn <= TurnTolerance && (root.LocalScale - Vector2.One).LengthSquared() <= Tolerance;
    }
}
