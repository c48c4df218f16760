using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>
/// A battle unit in the scene: the hero, an enemy or a pet. This file holds its state and what kinds of units change; the others
/// hold its life cycle, what damage does to it, the states that take control away, its targets and its attacks.
/// </summary>
public abstract partial class UnitBase : ActorBase, IFrameUpdate
{
    public const float DefaultBodyRadius = 0.45f;
    public const float MinimumBodyRadius = 0.05f;

    /// <summary>Room of a rider. All mounts are about as long, so nobody reaches further for having another one.</summary>
    public const float RiderBodyRadius = 1.2f;

    // ---- set on the template ----------------------------------------------------------------------------------------

    /// <summary>Room that the body takes on the ground, in world units at size 1.</summary>
    public float bodyRadius = DefaultBodyRadius;

    /// <summary>World units that a hit pushes the body.</summary>
    public float hitDisplacementDistance = 0.3f;

    /// <summary>Seconds of the way out of such a push.</summary>
    public float hitDisplacementOutDuration = 0.05f;

    /// <summary>Seconds of the way back.</summary>
    public float hitDisplacementReturnDuration = 0.12f;

    /// <summary>Found on the same object where it is not set.</summary>
    public ActorFlashHandler? flashHandler;

    /// <inheritdoc cref="flashHandler"/>
    public UnitGlowHandler? glowHandler;

    /// <summary>The shadow on the ground; a dead unit has none.</summary>
    public WorldRenderer? shadowRenderer;

    // ---- what it is made of -----------------------------------------------------------------------------------------

    private BattleUnitMotor? motor;
    private UnitBattleBrain? battleBrain;
    private UnitAudioHandler? audioHandler;
    private BattleUnitEffectState? effectState;
    private readonly UnitHitEffects hitEffects;

    /// <summary>Who the mounted unit rides on; null on foot.</summary>
    private object? mountSource;

    // ---- the damage that is being applied, and the last one ---------------------------------------------------------

    private UnitBase? lastDamageSource;
    private PendingAnimationAttack pendingAnimationAttack;
    private bool lastDamageWasCritical;
    private bool lastDamagePlaysHitDisplacement = true;
    private BattleDamageKind lastDamageKind;
    private bool isActorRegistered;
    private bool hasLoggedAttackCommitFallback;

    // ---- states -----------------------------------------------------------------------------------------------------

    private bool isMoving;
    private bool isBattleStunned;
    private bool isBattleKnockbackActive;
    private float incomingFlatDamageReduction;
    private float finalFlatDamageBonus;

    /// <summary>Part of a point that its hits have won and that is not healed yet.</summary>
    private float stolenLife;

    /// <summary>Health that the damage being applied really costs.</summary>
    private float pendingActualBattleDamage;

    private Vector3 visualRestLocalPosition;
    private Vector3 battleKnockbackVisualStartLocalPosition;
    private bool hasBattleKnockbackVisualStart;
    private HitDisplacement hitDisplacement;
    private BattleKnockback knockback;

    /// <summary>Game time at which the stun ends.</summary>
    private double battleStunEndTime;

    /// <summary>Game time at which the dead body disappears.</summary>
    private double deathDeactivationTime = double.PositiveInfinity;

    private bool hasConfiguredBattleEntry;
    private bool isBattleEntryActive;
    private float battleEntryTargetWorldX;

    /// <summary>A normal attack that waits for the moment in its animation when it strikes.</summary>
    private struct PendingAnimationAttack
    {
        public bool isActive;
        public UnitBase? target;

        /// <summary>Where a shot at the target would have gone when the attack began.</summary>
        public Vector3 targetPosition;

        /// <summary>Game time at which it strikes anyway.</summary>
        public double commitDeadline;
    }

    protected UnitBase() => hitEffects = new UnitHitEffects(this);

    // ---- events -----------------------------------------------------------------------------------------------------

    /// <summary>Every normal attack that it starts: attacker, target.</summary>
    public event Action<UnitBase, UnitBase>? OnBattleNormalAttack;

    /// <summary>Health lost in battle: unit, health, source.</summary>
    public event Action<UnitBase, float, UnitBase?>? OnBattleDamageReceived;

    /// <summary>On the one whose damage killed: killer, victim.</summary>
    public event Action<UnitBase, UnitBase>? OnBattleUnitKilled;

    /// <summary>On the one who died: unit, killer.</summary>
    public event Action<UnitBase, UnitBase?>? OnBattleUnitDied;

    /// <summary>It got on or off a mount: unit, whether it rides now.</summary>
    public event Action<UnitBase, bool>? OnMountStateChanged;

    // ---- what kinds of units change ---------------------------------------------------------------------------------

    /// <summary>World units a second where the attribute says nothing.</summary>
    protected virtual float FallbackMoveSpeed => 1;

    /// <summary>World units where the attribute says nothing.</summary>
    protected virtual float FallbackRangedAttackRange => 1;

    /// <summary>Whether it walks on while nobody is there to fight.</summary>
    protected virtual bool ShouldMoveWithoutTarget => false;

    /// <summary>Its way along the battlefield: 1, -1, or 0 for none.</summary>
    protected virtual float ForwardDirectionX => 0;

    /// <summary>Whether the body turns to where it goes.</summary>
    protected virtual bool FaceMoveDirection => true;

    /// <summary>Whether its attacks strike at a moment of their animation.</summary>
    protected virtual bool UsesAnimationAttackCommitEvent => false;

    protected virtual bool IsAttackPresentationPlaying => false;

    /// <summary>Seconds after which an attack strikes although its animation did not say so.</summary>
    protected virtual float AttackCommitTimeout => 1;

    /// <summary>Seconds that a dead body stays to be seen.</summary>
    protected virtual float DeathPresentationDuration => 0;

    protected virtual bool KeepWorldViewAfterDeath => false;

    /// <summary>Called at the end of each initialisation.</summary>
    protected virtual void OnInit()
    {
    }

    /// <summary>A normal attack begins.</summary>
    protected virtual void OnAttack(UnitBase target)
    {
    }

    /// <summary>Its health changed; a heal is a negative damage.</summary>
    protected virtual void OnUnitDamaged(float damage, UnitBase? source)
    {
    }

    protected virtual void OnUnitDied(UnitBase? source)
    {
    }

    protected virtual void OnMoveStateChanged(bool moving)
    {
    }

    protected virtual void OnBattleStunStateChanged(bool stunned)
    {
    }

    /// <summary>Where its shots begin.</summary>
    protected virtual Vector3 ResolveBulletSpawnPosition(UnitBase? target) => BulletPoint?.Position ?? GetCenterPosition();
}
