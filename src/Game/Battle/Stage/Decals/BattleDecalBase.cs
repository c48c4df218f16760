using HammerHatch.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>A mark on the ground that goes by itself.</summary>
public abstract class BattleDecalBase : Component, IPoolable, IFrameUpdate
{
    private float templateRotation;
    private string? poolName;
    private bool isDisposedForCurrentUse = true;

    /// <summary>The kind of mark; null between uses.</summary>
    public DecalData? Data { get; private set; }

    /// <summary>It lies there.</summary>
    public bool IsAlive { get; private set; }

    /// <summary>Seconds of game time that it has been there.</summary>
    protected float LifeTimer { get; private set; }

    /// <summary>Names the pool that takes it back; null where it is destroyed.</summary>
    public void BindPool(string? poolName) => this.poolName = poolName;

    public void Init(DecalData data, Vector3 worldPosition)
    {
        Data = data;
        LifeTimer = 0;
        isDisposedForCurrentUse = false;
        IsAlive = true;
        Transform.LocalRotation = templateRotation;
        Transform.Position = worldPosition;
        OnInit();
    }

    /// <summary>Takes it away. A second call does nothing.</summary>
    public void Dispose()
    {
        if (!IsAlive) return;
        IsAlive = false;
        EndUse();
        BattleDecalControl.Recycle(this, poolName);
    }

    /// <summary>Turns it from how its template lies; degrees, counter-clockwise.</summary>
    public void SetLocalZRotationOffset(float angle) => Transform.LocalRotation = templateRotation + angle;

    public void FrameUpdate()
    {
        if (!IsAlive) return;
        LifeTimer += Time.Delta;
        OnTick(Time.Delta);
        if (IsAlive && Data != null && LifeTimer >= Data.ResolvedLifeTime) Dispose();
    }

    public virtual void OnPoolAcquire()
    {
        IsAlive = false;
        Transform.LocalRotation = templateRotation;
    }

    public virtual void OnPoolRelease()
    {
        IsAlive = false;
        EndUse();
    }

    protected override void OnCreate() => templateRotation = Transform.LocalRotation;

    protected virtual void OnInit() { }

    /// <param name="deltaTime">Seconds of game time.</param>
    protected virtual void OnTick(float deltaTime) { }

    protected virtual void OnDispose() { }

    private void EndUse()
    {
        if (isDisposedForCurrentUse) return;
        isDisposedForCurrentUse = true;
        OnDispose();
        Data = null;
        LifeTimer = 0;
    }
}
