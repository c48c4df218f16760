using HammerHatch.Pets;

namespace HammerHatch.Battle;

/// <summary>
/// Drives one pet: between fights it keeps its place beside its hero, in a fight it helps him, and it uses its tricks. This file holds
/// its life and its targets, the other one its way to its place.
/// </summary>
public sealed partial class BattlePetBrain : UnitBattleBrain
{
    /// <summary>How far it looks for somebody to fight while it has no body.</summary>
    private const float FallbackRange = 4;

    private readonly BattlePetSkillRuntime skillRuntime = new();
    private readonly Predicate<UnitBase> isAttackableTarget;
    private UnitBase? player;
    private BattlePetData? petData;
    private PetPhase phase;

    /// <summary>World units a second when nobody hurries it.</summary>
    private float petMoveSpeed;

    public BattlePetBrain() => isAttackableTarget = IsAttackableTarget;

    private enum PetPhase
    {
        Stopped = 0,

        /// <summary>At its hero's side.</summary>
        Formation = 1,
        Combat = 2,
    }

    /// <summary>Gives it a hero to follow. It must drive a unit already.</summary>
    /// <param name="hero">Its hero; an opponent's pet follows the opponent.</param>
    /// <param name="data">Its kind.</param>
    /// <param name="offset">From the hero to its place.</param>
    /// <param name="skills">Its tricks, or null.</param>
    /// <param name="slotPriority">Of several pets who stand in for the hero the one with the lowest takes the blow.</param>
    public void Setup(UnitBase? hero, BattlePetData? data, Vector2 offset, BattlePetSkillLoadoutSnapshot? skills, int slotPriority)
    {
        player = hero;
        petData = data;
        formationOffset = offset;
        petMoveSpeed = owner.Exists() ? MathF.Max(0, owner.MoveSpeed) : 0;
        skillRuntime.Setup(owner, hero, skills, slotPriority, () => LockedTarget, ResolveEngagementRange);
    }

    /// <summary>Follows its hero through the lobby, without a thought of fighting.</summary>
    public void StartPreview() => Enter(PetPhase.Formation);

    public override void Start()
    {
        if (Enter(PetPhase.Formation)) skillRuntime.Start();
    }

    public void BeginWaveCombat()
    {
        if (Enter(PetPhase.Combat)) skillRuntime.BeginWaveCombat();
    }

    public void EndWaveCombat()
    {
        if (!CanPetRun()) return;
        skillRuntime.EndWaveCombat();
        Enter(PetPhase.Formation);
    }

    public override void Stop()
    {
        skillRuntime.Stop();
        phase = PetPhase.Stopped;
        base.Stop();
    }

    public override void TickBattleEffects(float deltaTime) => skillRuntime.Tick(deltaTime);

    public override void Tick(float deltaTime)
    {
        if (!IsRunning) return;
        if (!CanPetRun())
        {
            Stop();
            return;
        }
        if (StandsForAttack(deltaTime)) return;
        if (phase == PetPhase.Formation)
        {
            FollowFormationAnchor(petMoveSpeed * formationMoveSpeedMultiplier, deltaTime);
            return;
        }
        UpdateCombatTarget();
        if (LockedTarget != null) UpdateCombatWithTarget(deltaTime);
        else FollowFormationAnchor(petMoveSpeed, deltaTime);
    }

    protected override void UpdateCombatWithTarget(float deltaTime)
    {
        owner.SetBattleMoveSpeed(petMoveSpeed);
        base.UpdateCombatWithTarget(deltaTime);
    }

    private bool CanPetRun() => CanRun() && petData != null && player.Exists() && player is { isDead: false, RootTransform: not null };

    private bool Enter(PetPhase next)
    {
        if (!CanPetRun()) return false;
        Reset();
        phase = next;
        IsRunning = true;
        return true;
    }

    /// <summary>Whom it is made to fight, who has run into it, whom it fights already, whom its hero fights, who is near.</summary>
    private void UpdateCombatTarget()
    {
        if (TryResolveTargetOverride(out UnitBase? target) || TryResolveEngagementTarget(isAttackableTarget, out target)) SetLockedTarget(target);
        else if (LockedTarget == null || !IsAttackableTarget(LockedTarget))
        {
            target = player!.CurrentBattleTarget;
            if (!owner.IsValidBattleTarget(target) || !owner.IsWithinBattleChaseRange(target)) target = BattleUnitRegistry.FindNearestOpponent(owner, 0, isAttackableTarget);
            SetLockedTarget(target);
        }
    }

    private bool IsAttackableTarget(UnitBase target)
    {
        if (!owner.IsValidBattleTarget(target) || !player.Exists() || player.RootTransform == null) return false;
        float range = ResolveEngagementRange();
        return Vector2.DistanceSquared(owner.GroundPosition, target.GroundPosition) <= range * range;
    }

    private float ResolveEngagementRange() => owner.Exists() ? owner.ResolveBattleTargetSearchRange() : FallbackRange;
}
