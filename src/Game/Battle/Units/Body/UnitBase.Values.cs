using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What others may read of a unit.
public partial class UnitBase
{
    public UnitRuntimeData? RuntimeData { get; private set; }

    /// <summary>The object that moves over the battlefield.</summary>
    public Transform? RootTransform { get; private set; }

    /// <summary>The body inside the root: mirrored to turn round, pushed by hits.</summary>
    public Transform? VisualRoot { get; private set; }

    /// <summary>The copy of the unit's template.</summary>
    public Transform? ViewRoot { get; private set; }

    public UnitAnchorHandler? AnchorHandler { get; private set; }

    public UnitData? UnitData => RuntimeData?.unitData;

    public UnitCamp Camp => RuntimeData?.camp ?? UnitCamp.Ally;

    public UnitRole Role => RuntimeData?.role ?? UnitRole.Monster;

    public UnitElement Element => RuntimeData?.element ?? UnitElement.None;

    public Transform? HudRoot => AnchorHandler?.HudPivot;

    public Transform? HealthBarPivot => AnchorHandler?.HealthBarPivot;

    public Transform? DamageTextPivot => AnchorHandler?.DamageTextPivot;

    public Transform? BulletPoint => AnchorHandler?.BulletPoint;

    public Transform? TargetPoint => AnchorHandler?.TargetPoint;

    public float Damage => MathF.Max(0, GetAttribute(AttributeType.Damage) + finalFlatDamageBonus);

    public float Defense => GetAttribute(AttributeType.Defense);

    /// <summary>Seconds between two attacks.</summary>
    public float AttackInterval => GetAttribute(AttributeType.AttackSpeed);

    public float AttackRange => GetAttribute(AttributeType.AttackRange);

    public float MoveSpeed => GetAttribute(AttributeType.MoveSpeed);

    public float Lifesteal => GetAttribute(AttributeType.Lifesteal);

    public float CritRate => AttributeUtility.ClampToEffectiveRange(AttributeType.CritRate, GetAttribute(AttributeType.CritRate));

    public float DodgeRate => AttributeUtility.ClampToEffectiveRange(AttributeType.Dodge, GetAttribute(AttributeType.Dodge));

    public float CritDamageMultiplier => BattleCombatFormula.CalculateCriticalDamageMultiplier(GetAttribute(AttributeType.CritDamage));

    public float SkillCooldownReduction => MathF.Max(0, GetAttribute(AttributeType.SkillCooldown));

    public float MeleeReach => MathF.Max(0, RuntimeData?.meleeReach ?? 0);

    public UnitAttackType AttackType => RuntimeData?.attackType ?? UnitAttackType.Melee;

    public bool HasSuperArmor => RuntimeData?.hasSuperArmor ?? false;

    public bool IsStationary => RuntimeData?.isStationary ?? false;

    public bool ShouldPlayHurtAnimation => RuntimeData?.playHurtAnimation ?? true;

    public BulletData? BulletData => RuntimeData?.bulletData;

    public VFXData? DeathVFX => RuntimeData?.deathVFX;

    /// <summary>Its room on the ground, with that of its mount: two riders stand as far apart as both are long.</summary>
    public float BodyRadius => MathF.Max(MinimumBodyRadius, MathF.Max(ResolveBodyRadius(bodyRadius), IsMounted ? RiderBodyRadius : 0) * (RuntimeData?.ResolvedSizeScale ?? 1));

    /// <summary>What normal attacks deal in a second, before the target's defence.</summary>
    public float Dps => BattleCombatFormula.CalculateDps(
        ResolveAttributeDamageMultiplier(BattleDamageKind.NormalAttack, BattleDamageCategory.Auto) * ResolveAttackDamageMultiplier() * Damage, AttackInterval);

    public long Power => PowerFormula.Calculate(MaxHealth, Damage, Defense, AttackInterval, AttackType);

    public UnitBase? CurrentBattleTarget => battleBrain?.LockedTarget;

    /// <summary>Something else than its brain moves it.</summary>
    public bool IsBattleControlActive => isBattleStunned || isBattleKnockbackActive;

    public bool IsBattleKnockbackActive => isBattleKnockbackActive;

    public bool HasPendingAttackAnimation => pendingAnimationAttack.isActive;

    public bool HasPendingBattleAttack => pendingAnimationAttack.isActive;

    /// <summary>An attack has struck by the clock: its animation lacks the moment of the strike.</summary>
    public bool HasLoggedAttackCommitFallback => hasLoggedAttackCommitFallback;

    public bool IsBattleAttackPresentationPlaying => IsAttackPresentationPlaying;

    public bool IsBattleMoving => isMoving;

    public float BattleMoveSpeed => motor.Exists() ? motor.MoveSpeed : MathF.Max(0, MoveSpeed);

    public Vector2 BattleMoveVelocity => motor.Exists() ? motor.CurrentVelocity : Vector2.Zero;

    public float BattleForwardDirectionX => ForwardDirectionX;

    public bool ShouldBattleMoveWithoutTarget => !IsStationary && ShouldMoveWithoutTarget;

    public bool IsThrowingWeapon => RuntimeData is { hasWeaponCategory: true, weaponCategory: BattleWeaponCategory.Throwing };

    public bool IsMounted => mountSource != null;

    /// <summary>The running brain; see <see cref="ReplaceBattleBrain"/>.</summary>
    public UnitBattleBrain? BattleBrain => battleBrain;

    public float GetAttribute(AttributeType type) => RuntimeData?.GetAttribute(type) ?? 0;

    public static float ResolveBodyRadius(float value) => value > 0 ? MathF.Max(value, MinimumBodyRadius) : DefaultBodyRadius;
}
