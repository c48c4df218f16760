using HammerHatch.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Keeps one endless effect at the feet of its carrier, to be seen while it moves.</summary>
public sealed class MovementVFXHandler : Component, ILateUpdate
{
    public const string MovementPointName = "vfx_movement_point";

    /// <summary>Found below the carrier where it is not set.</summary>
    public Transform? movementVFXPoint;

    private Transform? followTarget;
    private SceneObject? vfxObject;
    private bool isMoving;

    public VFXData? MoveVFX { get; private set; }

    public LateGroup LateGroup => LateGroup.Followers;

    /// <param name="fallbackTarget">Where the effect stands without a point of its own.</param>
    /// <param name="data">The effect; another one takes the place of the old.</param>
    public void Init(Transform? fallbackTarget, VFXData? data)
    {
        FindMovementPoint();
        followTarget = movementVFXPoint ?? fallbackTarget ?? Transform;
        if (data != MoveVFX)
        {
            DestroyEffect();
            MoveVFX = data;
        }
        EnsureEffect();
        MoveEffect();
        RefreshVisibility();
    }

    public void SetMoving(bool moving)
    {
        if (isMoving == moving) return;
        isMoving = moving;
        RefreshVisibility();
    }

    public void Clear()
    {
        isMoving = false;
        DestroyEffect();
        MoveVFX = null;
        followTarget = null;
    }

    public bool TryValidateMovementPoint(out string error)
    {
        FindMovementPoint();
        error = movementVFXPoint == null ? Fault("缺少子节点 vfx_movement_point。", "lacks its vfx_movement_point") : "";
        return error.Length == 0;
    }

    /// <inheritdoc cref="UnitData.TryValidatePersistentVFX"/>
    public static bool TryValidatePersistentVFX(VFXData? data, out string error) => UnitData.TryValidatePersistentVFX(data, out error);

    public void LateUpdate()
    {
        if (followTarget == null) return;
        RefreshVisibility();
        MoveEffect();
    }

    protected override void OnDisable()
    {
        if (vfxObject.Exists()) vfxObject.Active = false;
    }

    protected override void OnDestroy() => Clear();

    private void FindMovementPoint()
    {
        if (movementVFXPoint != null) return;
        foreach (SceneObject child in Object.Children)
            if ((movementVFXPoint = child.FindObject(MovementPointName)?.Transform) != null) return;
    }

    /// <summary>Effects can be had only once the battle has prepared them; it asks again until then.</summary>
    private void EnsureEffect()
    {
        if (vfxObject.Exists() || MoveVFX is not { } data || followTarget == null || !VFXManager.TryGetInstance(out VFXManager? effects)) return;
        if (!effects.IsBattleVFXPrepared(data.vfxKey)) return;
        Vector3 place = followTarget.Position;
        vfxObject = effects.PlayVFX(data.vfxKey, new Vector2(place.X, place.Y));
    }

    private void RefreshVisibility()
    {
        if (isMoving) EnsureEffect();
        if (vfxObject.Exists() && vfxObject.Active != isMoving) vfxObject.Active = isMoving;
    }

    private void MoveEffect()
    {
        if (vfxObject.Exists()) vfxObject.Transform.Position = (followTarget ?? Transform).Position;
    }

    private void DestroyEffect()
    {
        if (vfxObject.Exists()) vfxObject.Destroy();
        vfxObject = null;
    }
}
