using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Drives one unit in battle: whom it fights, where it stands, when it strikes. Heroes and enemies use it as it is; pets have one
/// of their own that builds on it. This file holds its life and its targets, the other one its steps and strikes.
/// </summary>
public partial class UnitBattleBrain
{
    /// <summary>Seconds until a melee unit whose target is full looks for another one again.</summary>
    public const float OverflowRetargetInterval = 0.2f;

    /// <summary>The unit that it drives.</summary>
    protected UnitBase owner = null!;

    private UnitBase? lockedTarget;
    private float attackTimer;
    private float overflowRetargetTimer;
    private UnitBase? targetOverride;
    private object? targetOverrideSource;
    private Predicate<UnitBase>? availableMeleeTargetPredicate;

    /// <summary>Whom it fights.</summary>
    public UnitBase? LockedTarget => lockedTarget;

    /// <summary>Between <see cref="Start"/> and <see cref="Stop"/>.</summary>
    public bool IsRunning { get; protected set; }

    protected bool IsOwnerRanged => owner.AttackType == UnitAttackType.Ranged;

    public virtual void Init(UnitBase owner)
    {
        this.owner = owner;
        availableMeleeTargetPredicate = IsAvailableMeleeTarget;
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
        if (owner.Exists()) owner.SetBattleMoveDirection(Vector2.Zero);
    }

    /// <summary>Forgets all targets; its next attack comes as soon as someone is in range.</summary>
    public virtual void Reset()
    {
        targetOverride = null;
        targetOverrideSource = null;
        SetLockedTarget(null);
        attackTimer = overflowRetargetTimer = 0;
    }

    public bool CanRun() => owner.Exists() && owner is { isDead: false, RootTransform: not null };

    /// <summary>One frame of thinking.</summary>
    public virtual void Tick(float deltaTime)
    {
        if (!IsRunning || !CanRun()) return;
        if (StandsForAttack(deltaTime)) return;
        UpdateTarget(deltaTime);
        if (lockedTarget == null) MoveWithoutTarget();
        else UpdateCombatWithTarget(deltaTime);
    }

    /// <summary>Runs in every frame of a living unit, also while it is stunned.</summary>
    public virtual void TickBattleEffects(float deltaTime)
    {
    }

    public void SetLockedTarget(UnitBase? target)
    {
        if (target == lockedTarget) return;
        if (owner != null)
        {
            owner.CancelPendingAttackForTarget(lockedTarget);
            BattleEngagementControl.HandleTargetChanged(owner, target);
            BattleCombatDiagnostics.RecordTargetChanged(owner, lockedTarget, target);
        }
        lockedTarget = target;
    }

    /// <summary>Forces a target, whatever the distance, until the same source clears it.</summary>
    public void SetTargetOverride(UnitBase? target, object? source)
    {
        targetOverride = target;
        targetOverrideSource = source;
        SetLockedTarget(target);
    }

    public void ClearTargetOverride(object? source)
    {
        if (source == null || !ReferenceEquals(source, targetOverrideSource)) return;
        targetOverride = null;
        targetOverrideSource = null;
        SetLockedTarget(null);
    }

    /// <summary>Nobody walks before his strike is done.</summary>
    protected bool StandsForAttack(float deltaTime)
    {
        if (!owner.IsBattleAttackPresentationPlaying) return false;
        attackTimer = MathF.Max(0, attackTimer - MathF.Max(0, deltaTime));
        owner.SetBattleMoveDirection(Vector2.Zero);
        return true;
    }

    /// <summary>The forced target; one that cannot be fought any more is forgotten.</summary>
    protected bool TryResolveTargetOverride([NotNullWhen(true)] out UnitBase? target)
    {
        target = targetOverride;
        if (target == null) return false;
        if (owner.IsValidBattleTarget(target)) return true;
        targetOverride = target = null;
        targetOverrideSource = null;
        return false;
    }

    /// <summary>The opponent of its duel; a melee unit that touches one begins a new duel.</summary>
    /// <param name="eligibility">Who else must agree, or null.</param>
    protected bool TryResolveEngagementTarget(Predicate<UnitBase>? eligibility, [NotNullWhen(true)] out UnitBase? target)
    {
        target = null;
        if (!owner.Exists()) return false;
        if (BattleEngagementControl.TryGetContactTarget(owner, out UnitBase? partner))
        {
            if (owner.IsValidBattleTarget(partner) && (eligibility == null || eligibility(partner)))
            {
                target = partner;
                return true;
            }
            BattleEngagementControl.Release(owner);
        }
        if (IsOwnerRanged) return false;
        partner = BattleUnitRegistry.FindContactOpponent(owner, eligibility);
        if (partner == null || !BattleEngagementControl.TryCreateContact(owner, partner)) return false;
        target = partner;
        return true;
    }

    /// <summary>Whether it would find a place at a target from which to strike.</summary>
    protected bool IsAvailableMeleeTarget(UnitBase? target) =>
        owner.Exists() && owner.IsValidBattleTarget(target) && BattleEngagementControl.CanAcceptMeleeAttacker(owner, target);

    private void UpdateTarget(float deltaTime)
    {
        if (TryResolveTargetOverride(out UnitBase? target) || TryResolveEngagementTarget(null, out target))
        {
            SetLockedTarget(target);
            return;
        }
        bool stays = owner.IsValidBattleTarget(lockedTarget) && owner.IsWithinBattleChaseRange(lockedTarget);
        if (IsOwnerRanged)
        {
            if (!stays) SetLockedTarget(BattleUnitRegistry.FindNearestOpponent(owner, owner.ResolveBattleTargetSearchRange()));
        }
        else if (stays) MakeRoomAtTarget(deltaTime);
        else
        {
            overflowRetargetTimer = 0;
            float range = owner.ResolveBattleTargetSearchRange();
            SetLockedTarget(BattleUnitRegistry.FindNearestOpponent(owner, range, availableMeleeTargetPredicate) ?? BattleUnitRegistry.FindNearestOpponent(owner, range));
        }
    }

    /// <summary>Looks for another target now and then while the present one has no room.</summary>
    private void MakeRoomAtTarget(float deltaTime)
    {
        if (BattleEngagementControl.CanAcceptMeleeAttacker(owner, lockedTarget))
        {
            overflowRetargetTimer = 0;
            return;
        }
        overflowRetargetTimer -= MathF.Max(0, deltaTime);
        if (overflowRetargetTimer > 0) return;
        overflowRetargetTimer = OverflowRetargetInterval;
        if (BattleUnitRegistry.FindNearestOpponent(owner, owner.ResolveBattleTargetSearchRange(), availableMeleeTargetPredicate) is { } other) SetLockedTarget(other);
    }
}
