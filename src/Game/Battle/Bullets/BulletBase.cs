using HammerHatch.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// A projectile. Each kind of motion derives from it, moves the object and says when it lands; this file holds what all share from
/// launch to return, the other one whom they hit. It never outlives the combat in which it was fired.
/// </summary>
public abstract partial class BulletBase : Component, IPoolable, IFrameUpdate
{
    /// <summary>Squared length below which a direction is none.</summary>
    internal const float NoDirection = 0.0001f;

    private float lifeTimer;
    private int combatVersion;
    private string? poolName;
    private bool isDisposedForCurrentUse = true;
    private BulletTrailHandler? trailHandler;
    private BulletOrientationHandler? orientationHandler;

    /// <summary>The kind of projectile; null between uses, and for shots without a row.</summary>
    public BulletData? Data { get; private set; }

    /// <summary>Who fired: opponents of his side can be hit.</summary>
    public UnitBase? Caster { get; private set; }

    /// <summary>Whom it is meant for.</summary>
    public UnitBase? Target { get; private set; }

    /// <summary>What the motion moves.</summary>
    public Transform RootTransform => Transform;

    /// <summary>Unit vector of the launch.</summary>
    public Vector2 Direction { get; private set; }

    /// <summary>Where it was aimed at launch.</summary>
    public Vector3 TargetPosition { get; private set; }

    /// <summary>Raw damage of one hit.</summary>
    public float Damage { get; private set; }

    public BattleDamageKind DamageKind { get; private set; }

    /// <summary>It flies.</summary>
    public bool IsAlive { get; private set; }

    /// <summary>World units a second.</summary>
    public float MoveSpeed => Data?.moveSpeed ?? 0;

    /// <summary>Seconds; 0 or less for no limit.</summary>
    public float LifeTime => Data?.lifeTime ?? 0;

    /// <summary>Radius of an area; 0 for other rules.</summary>
    public float HitRadius => Data is { IsAreaAttack: true } data ? data.hitRadius : 0;

    /// <summary>Radius on the ground; 0 for other rules.</summary>
    public float GroundHitRadius => Data is { IsGroundSingleAttack: true } data ? MathF.Max(data.groundHitRadius, 0) : 0;

    /// <summary>Names the pool that takes it back; null where it is destroyed after its flight.</summary>
    public void BindPool(string? poolName) => this.poolName = poolName;

    /// <summary>Launches it without a target, one world unit ahead.</summary>
    public void Init(BulletData? data, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction) =>
        Init(data, caster, damage, spawnPosition, direction, spawnPosition + new Vector3(direction, 0));

    /// <summary>Launches it at a place.</summary>
    public void Init(BulletData? data, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        Init(data, caster, null, damage, spawnPosition, direction, targetPosition);

    /// <summary>Launches it at a unit.</summary>
    /// <param name="direction">Of any length; none means to the right.</param>
    /// <param name="targetPosition">Where the unit is now, and where it goes should the unit fall.</param>
    public virtual void Init(BulletData? data, UnitBase? caster, UnitBase? target, float damage, Vector3 spawnPosition, Vector2 direction,
        Vector3 targetPosition, BattleDamageKind damageKind = BattleDamageKind.NormalAttack)
    {
        Data = data;
        Caster = caster;
        Target = target;
        Direction = BulletOrientationHandler.NormalizeDirection(direction);
        TargetPosition = targetPosition;
        DamageKind = damageKind;
        Damage = damage > 0 ? damage : 0;
        isDisposedForCurrentUse = false;
        IsAlive = true;
        lifeTimer = 0;
        combatVersion = BattleCombatLifetime.Version;
        RootTransform.Position = spawnPosition;
        FindHandlers();
        orientationHandler?.Play(Direction);
        trailHandler?.Play();
        OnInit();
    }

    public void FrameUpdate()
    {
        if (!IsAlive) return;
        if (!BattleCombatLifetime.IsCurrent(combatVersion))
        {
            Dispose();
            return;
        }
        float delta = Time.Delta;
        Vector3 before = RootTransform.Position;
        lifeTimer += delta;
        OnTick(delta);
        if (!IsAlive) return;
        orientationHandler?.Tick(delta, before, RootTransform.Position);
        if (LifeTime > 0 && lifeTimer >= LifeTime) Dispose();
    }

    /// <summary>Ends the flight and gives the object back. A second call does nothing.</summary>
    public virtual void Dispose()
    {
        if (!IsAlive) return;
        IsAlive = false;
        EndUse();
        BulletControl.Recycle(this, poolName);
    }

    public virtual void OnPoolAcquire()
    {
        IsAlive = false;
        FindHandlers();
        orientationHandler?.Stop();
        trailHandler?.StopAndClear();
    }

    public virtual void OnPoolRelease()
    {
        IsAlive = false;
        EndUse();
    }

    /// <summary>It has been launched and stands at its start.</summary>
    protected virtual void OnInit() { }

    /// <summary>Moves it on.</summary>
    /// <param name="deltaTime">Seconds of game time.</param>
    protected virtual void OnTick(float deltaTime) { }

    /// <summary>The flight is over, however it ended. The shot's values still hold.</summary>
    protected virtual void OnDispose() { }

    protected override void OnDestroy()
    {
        // Whoever waits for its end must hear of it also when its pool was given up in mid-flight.
        IsAlive = false;
        EndUse();
    }

    private void EndUse()
    {
        if (isDisposedForCurrentUse) return;
        isDisposedForCurrentUse = true;
        orientationHandler?.Stop();
        trailHandler?.StopAndClear();
        OnDispose();
        Data = null;
        Caster = Target = null;
        Direction = Vector2.Zero;
        TargetPosition = Vector3.Zero;
        Damage = lifeTimer = 0;
        DamageKind = BattleDamageKind.NormalAttack;
        combatVersion = 0;
    }

    private void FindHandlers()
    {
        orientationHandler ??= Object.Find<BulletOrientationHandler>();
        trailHandler ??= Object.Find<BulletTrailHandler>();
    }
}
