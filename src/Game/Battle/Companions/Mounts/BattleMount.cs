using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.World;
using HammerHatch.Mounts;

namespace HammerHatch.Battle;

/// <summary>
/// A mount in the world. It carries its rider on its seat through every bob of its body, and runs home when he falls. This file holds
/// who rides it; the others how both are drawn and how it runs away.
/// </summary>
public sealed partial class BattleMount : Component, ILateUpdate, IFrameUpdate
{
    /// <summary>Squared way of a frame, in world units, from which on it counts as moving.</summary>
    private const float SmallestStep = 0.000001f;

    private Transform? riderRoot;
    private UnitBase? riderUnit;
    private (Vector3 Position, float Rotation, Vector2 Scale)? riderOriginalPose;

    /// <summary>Where it stood in the last frame; null before the first one.</summary>
    private Vector2? lastPlace;

    /// <summary>Where the rider sits. Found by its name where it is not set, like everything below.</summary>
    public Transform? pointMount;

    public BattleMountAnimationHandler? animationHandler;
    public MovementVFXHandler? movementVFXHandler;

    /// <summary>Draws it as one block.</summary>
    public SortingGroup? sortingGroup;

    /// <summary>Its row; null before it was made.</summary>
    public BattleMountData? Data { get; private set; }

    public Transform? RiderPoint
    {
        get
        {
            ResolveReferences();
            return pointMount;
        }
    }

    public LateGroup LateGroup => LateGroup.Units;

    public void Init(BattleMountData? data)
    {
        Data = data;
        ResolveReferences();
        HideDebugName();
        ApplyRiderSorting();
        ResetMovement();
    }

    /// <summary>Whether it is this mount, under this rider: then nobody needs another one.</summary>
    public bool Carries(Transform? target, string? mountId) => this.Exists() && riderRoot != null && riderRoot == target && Data?.battleMountName == mountId;

    /// <summary>Puts a rider on its back; false where it cannot carry him.</summary>
    public bool BindRider(Transform? target)
    {
        ResolveReferences();
        if (target == null || pointMount == null) return false;
        if (Object.IsWithin(target.Object))
        {
            GLog.LogError($"=== BattleMount: 非法骑乘层级，坐骑不能位于骑手子节点下 mount={Object.Name}, rider={target.Object.Name} ===");
            return false;
        }
        if (riderRoot != target)
        {
            UnbindRider(resetLocalPose: true);
            riderRoot = target;
            riderOriginalPose = (target.LocalPosition, target.LocalRotation, target.LocalScale);
        }
        UnitBase? unit = target.Object.Find<UnitBase>();
        if (unit != riderUnit) ReleaseUnit();
        if (unit != null)
        {
            riderUnit = unit;
            unit.OnBattleUnitDied -= HandleRiderDied;
            unit.OnBattleUnitDied += HandleRiderDied;
            unit.BindMount(this);
        }
        ApplyRiderPose();
        ApplyRiderSorting();
        animationHandler?.Bind(unit);
        ResetMovement();
        return true;
    }

    /// <summary>Lets the rider down.</summary>
    /// <param name="resetLocalPose">Puts him where he stood before.</param>
    public void UnbindRider(bool resetLocalPose)
    {
        movementVFXHandler?.SetMoving(false);
        RestoreRiderSorting();
        ReleaseUnit();
        if (resetLocalPose && riderOriginalPose is { } pose && riderRoot != null && riderRoot.Object.Exists())
            (riderRoot.LocalPosition, riderRoot.LocalRotation, riderRoot.LocalScale) = pose;
        riderRoot = null;
        riderOriginalPose = null;
    }

    public void LateUpdate()
    {
        ApplyRiderPose();
        RefreshMovement();
    }

    protected override void OnDestroy()
    {
        HideDebugName();
        movementVFXHandler?.Clear();
        UnbindRider(resetLocalPose: true);
    }

    private void ResolveReferences()
    {
        pointMount ??= Object.FindObject(MountTemplate.SeatName)?.Transform;
        animationHandler ??= Object.Get<BattleMountAnimationHandler>();
        movementVFXHandler ??= Object.Get<MovementVFXHandler>();
        sortingGroup ??= Object.Get<SortingGroup>();
        defaultSortingOrder ??= sortingGroup?.SortingOrder;
    }

    private void ReleaseUnit()
    {
        UnitBase? unit = riderUnit;
        riderUnit = null;
        animationHandler?.Unbind();
        if (unit == null) return;
        unit.OnBattleUnitDied -= HandleRiderDied;
        unit.UnbindMount(this);
    }

    private void ApplyRiderPose()
    {
        if (riderRoot == null || !riderRoot.Object.Exists() || pointMount == null) return;
        Vector3 seat = pointMount.Position;
        Vector2 place = riderRoot.Object.Parent?.Transform.ToLocal(new Vector2(seat.X, seat.Y)) ?? new Vector2(seat.X, seat.Y);
        riderRoot.LocalPosition = new Vector3(place, riderOriginalPose?.Position.Z ?? riderRoot.LocalPosition.Z);
        riderRoot.Rotation = pointMount.Rotation;
        riderRoot.LocalScale = riderOriginalPose?.Scale ?? Vector2.One;
    }

    private void ResetMovement()
    {
        lastPlace = null;
        movementVFXHandler?.Init(Transform, Data?.moveVFX);
        movementVFXHandler?.SetMoving(false);
    }

    /// <summary>Stirs up dust while it moves, whatever moves it.</summary>
    private void RefreshMovement()
    {
        Vector3 position = Transform.Position;
        var place = new Vector2(position.X, position.Y);
        movementVFXHandler?.SetMoving(lastPlace is { } last && Vector2.DistanceSquared(place, last) > SmallestStep);
        lastPlace = place;
    }

    /// <summary>Whether its template holds all that it needs; false with the first fault.</summary>
    public bool TryValidate([NotNullWhen(false)] out string? error)
    {
        ResolveReferences();
        string fault = "";
        error = pointMount == null ? Fault("缺少子节点 point_mount。", "lacks its point_mount")
            : animationHandler == null ? Fault("缺少 BattleMountAnimationHandler。", "lacks a BattleMountAnimationHandler")
            : movementVFXHandler == null ? Fault("缺少 MovementVFXHandler。", "lacks a MovementVFXHandler")
            : sortingGroup == null ? Fault("缺少 SortingGroup。", "lacks a SortingGroup")
            : !movementVFXHandler.TryValidateMovementPoint(out fault) ? Fault("移动烟雾定位无效：" + fault, $"has no place for its moveVFX: {fault}")
            : !(deathEscapeSpeed >= SmallestEscape && deathEscapeDuration >= SmallestEscape) ? Fault("骑手死亡逃离速度或持续时间配置无效。", "needs a speed and a duration above 0 to run away with")
            : !animationHandler.TryValidate(out fault) ? Fault("动画配置无效：" + fault, $"has no valid clips: {fault}")
            : null;
        return error == null;
    }
}
