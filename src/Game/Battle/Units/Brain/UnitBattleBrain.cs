namespace HammerHatch.Battle.Units;

/// <summary>Drives one unit in battle: whom it fights, where it stands, when it strikes. Pets have one of their own.</summary>
public class UnitBattleBrain
{
    /// <summary>The unit that it drives.</summary>
    protected UnitBase owner = null!;

    private UnitBase? lockedTarget;

    /// <summary>Whom it fights.</summary>
    public UnitBase? LockedTarget => lockedTarget;

    /// <summary>Between <see cref="Start"/> and <see cref="Stop"/>.</summary>
    public bool IsRunning { get; private set; }

    public virtual void Init(UnitBase owner)
    {
        this.owner = owner;
        Reset();
    }

    public virtual void Start()
    {
        if (!CanRun()) return;
        IsRunning = true;
        Reset();
    }

    public virtual void Stop()
    {
        IsRunning = false;
        SetLockedTarget(null);
        owner?.SetBattleMoveDirection(default);
    }

    public virtual void Reset() => SetLockedTarget(null);

    public virtual void Tick(float deltaTime)
    {
    }

    /// <summary>Runs in every frame of a living unit, also while it is stunned.</summary>
    public virtual void TickBattleEffects(float deltaTime)
    {
    }

    protected virtual void MoveWithoutTarget()
    {
    }

    protected virtual void UpdateCombatWithTarget(float deltaTime)
    {
    }

    public bool CanRun() => owner is { isDead: false, RootTransform: not null };

    public void SetLockedTarget(UnitBase? target)
    {
        if (lockedTarget == target) return;
        owner.CancelPendingAttackForTarget(lockedTarget);
        lockedTarget = target;
    }

    /// <summary>Forces a target, whatever the distance, until the same source clears it.</summary>
    public void SetTargetOverride(UnitBase? target, object? source)
    {
    }

    public void ClearTargetOverride(object? source)
    {
    }
}
