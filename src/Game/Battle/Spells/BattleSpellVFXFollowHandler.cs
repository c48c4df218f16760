using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>Keeps an effect where it stood beside a unit when it was shown, wherever the unit goes.</summary>
public sealed class BattleSpellVFXFollowHandler : Component, IPoolable, ILateUpdate
{
    private Transform? followTarget;
    private Vector3 worldOffset;

    public LateGroup LateGroup => LateGroup.Followers;

    /// <summary>Stays with something from now on; null to stay where it is.</summary>
    public void Follow(Transform? target)
    {
        followTarget = target;
        worldOffset = target == null ? Vector3.Zero : Transform.Position - target.Position;
        RefreshPosition();
    }

    public void RefreshPosition()
    {
        if (followTarget != null && followTarget.Object.Exists()) Transform.Position = followTarget.Position + worldOffset;
    }

    public void Clear()
    {
        followTarget = null;
        worldOffset = Vector3.Zero;
    }

    public void LateUpdate() => RefreshPosition();

    public void OnPoolAcquire() => Clear();

    public void OnPoolRelease() => Clear();

    protected override void OnDisable() => Clear();
}
