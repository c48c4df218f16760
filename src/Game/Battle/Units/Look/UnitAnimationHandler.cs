using HammerHatch.Engine.Animation;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Plays a unit's eight states. Attack and Hurt go back to standing or walking by themselves; poses of joy and grief wait for them;
/// nothing leads back from Die.
/// </summary>
public sealed class UnitAnimationHandler : Component, IFrameUpdate
{
    /// <summary>Seconds after an attack's end in which its strike may still come.</summary>
    public const float AttackCommitGraceSeconds = 0.05f;
    public const string IdleStateName = "Idle";
    public const string WalkStateName = "Walk";
    public const string AttackStateName = "Attack";
    public const string HurtStateName = "Hurt";
    public const string DieStateName = "Die";
    public const string HappyStateName = "Happy";
    public const string LoseStateName = "Lose";
    public const string WinStateName = "Win";

    /// <summary>A pose over all others: seated on a mount.</summary>
    public const string RideStateName = "Ride";

    private static readonly string[] StateNames =
        [IdleStateName, WalkStateName, AttackStateName, HurtStateName, DieStateName, HappyStateName, LoseStateName, WinStateName];

    /// <summary>Found on the object or below it where it is not set.</summary>
    public Animator? animator;

    private UnitBase? owner;
    private PuppetRenderer? puppet;
    private AnimationClip? attackClip, hurtClip, dieClip;
    private string queuedResultState = "";
    private bool isMoving, isStunned;

    /// <summary>Game time at which Attack or Hurt is over; infinite while neither runs.</summary>
    private double restoreTime = double.PositiveInfinity;

    /// <summary>The time has come; one more frame passes first.</summary>
    private bool isRestoreDue;

    /// <summary>The attack clip says when it strikes.</summary>
    public bool HasAttackCommitEvent { get; private set; }

    /// <summary>From the start of an attack until it has gone back to standing, or was broken off.</summary>
    public bool IsAttackPlaying { get; private set; }

    /// <summary>Seconds of an attack; 0 without a clip.</summary>
    public float AttackPresentationDuration => LengthOf(attackClip);

    /// <summary>Seconds after which an attack strikes anyway.</summary>
    public float AttackCommitTimeout => MathF.Max(AttackCommitGraceSeconds, AttackPresentationDuration + AttackCommitGraceSeconds);

    /// <summary>Seconds in which it falls; 0 without a clip.</summary>
    public float DeathPresentationDuration => LengthOf(dieClip);

    private bool IsRestorePending => !double.IsPositiveInfinity(restoreTime);

    private string OwnerName => (owner?.Object ?? Object).Name;

    /// <summary>Binds it to a unit and starts afresh. What the animator lacks is logged; it plays the rest.</summary>
    public void Init(UnitBase? unit)
    {
        BindOwner(unit);
        CancelRestore();
        queuedResultState = "";
        isMoving = isStunned = IsAttackPlaying = HasAttackCommitEvent = false;
        if (FindAnimator()?.Controller is not { } controller)
        {
            GLog.LogError($"=== UnitAnimationHandler: Animator 未配置 unit={OwnerName} ===");
            return;
        }
        animator!.Speed = 1;
        attackClip = controller.ClipOf(AttackStateName);
        hurtClip = controller.ClipOf(HurtStateName);
        dieClip = controller.ClipOf(DieStateName);
        HasAttackCommitEvent = attackClip?.HasEvent(PlayerAnimationSetData.AttackCommitEventName) ?? false;
        foreach (string state in StateNames)
            if (!animator.HasState(state)) GLog.LogError($"=== UnitAnimationHandler: Animator 缺少状态 {state} unit={OwnerName}, controller={controller.Name} ===");
        CheckLoop(controller, IdleStateName);
        CheckLoop(controller, WalkStateName);
        TakeSeat();
    }

    /// <summary>Lets the hero move as a weapon wants it. An incomplete set changes nothing.</summary>
    public void ConfigureWeaponAnimation(PlayerAnimationSetData? animationData)
    {
        if (animationData == null || FindAnimator() == null) return;
        if (!animationData.TryValidate(out string error))
        {
            GLog.LogError($"=== UnitAnimationHandler: 武器动画套装无效 data={animationData.Name}, error={error} ===");
            return;
        }
        if (animator!.Controller is not { } current)
        {
            GLog.LogError($"=== UnitAnimationHandler: 无法解析基础 Animator Controller unit={OwnerName} ===");
            return;
        }
        var weapon = new AnimationOverride("runtime_" + animationData.Name, AnimationOverride.BaseOf(current));
        int replaced = 0;
        foreach ((AnimationClip clip, _) in weapon.Pairs.ToArray())
            if (animationData.Clip(clip.Name) is { } own && weapon.Replace(clip.Name, own)) replaced++;
        if (replaced != PlayerAnimationSetData.RequiredClipCount)
        {
            GLog.LogError($"=== UnitAnimationHandler: 基础 Controller 动画槽位不完整 expected={PlayerAnimationSetData.RequiredClipCount}, actual={replaced} ===");
            return;
        }
        animator.Controller = weapon;
        if (owner != null) Init(owner);
    }

    /// <summary>Walks or stands, as soon as nothing else is played. Who rides sits still.</summary>
    public void SetMoving(bool moving)
    {
        isMoving = moving && owner is not { IsMounted: true };
        if (!isStunned && !IsRestorePending && owner is not { HasPendingBattleAttack: true }) PlayLocomotion();
    }

    public void PlayAttack() => PlayTransient(AttackStateName, attackClip, isAttack: true);

    public void PlayHurt() => PlayTransient(HurtStateName, hurtClip, isAttack: false);

    public void PlayDie()
    {
        IsAttackPlaying = false;
        queuedResultState = "";
        CancelRestore();
        PlayState(DieStateName);
    }

    public void PlayHappy() => PlayResult(HappyStateName);

    public void PlayLose() => PlayResult(LoseStateName);

    public void PlayWin() => PlayResult(WinStateName);

    public void ClearQueuedResultState() => queuedResultState = "";

    /// <summary>Plays the pose that waits; false where none did.</summary>
    public bool TryPlayQueuedResultState()
    {
        string state = queuedResultState;
        queuedResultState = "";
        return state.Length > 0 && PlayState(state);
    }

    /// <summary>Freezes the pose, or lets it go.</summary>
    public void SetStunned(bool stunned)
    {
        if (isStunned == stunned) return;
        isStunned = stunned;
        if (FindAnimator() == null) return;
        if (stunned)
        {
            CancelRestore();
            queuedResultState = "";
            IsAttackPlaying = false;
            animator!.Speed = 0;
        }
        else
        {
            animator!.Speed = 1;
            if (owner is { isDead: false }) PlayLocomotion();
        }
    }

    /// <summary>Moves it on at once; 0 only settles the pose.</summary>
    public void Refresh(float deltaTime) => FindAnimator()?.Advance(MathF.Max(0, deltaTime));

    public void FrameUpdate()
    {
        // The feet keep up with the way that it really goes, at every pace.
        if (isMoving && puppet.Exists() && owner is { BattleMoveSpeed: > 0 }) puppet.WalkSpeed = owner.BattleMoveSpeed;
        if (Time.Now < restoreTime) return;
        if (isRestoreDue) Restore();
        else isRestoreDue = true;
    }

    protected override void OnDisable()
    {
        CancelRestore();
        IsAttackPlaying = isStunned = false;
        queuedResultState = "";
        if (animator.Exists()) animator.Speed = 1;
    }

    protected override void OnDestroy() => BindOwner(null);

    private void BindOwner(UnitBase? unit)
    {
        if (owner == unit) return;
        if (owner != null) owner.OnMountStateChanged -= HandleMountStateChanged;
        owner = unit;
        if (unit != null) unit.OnMountStateChanged += HandleMountStateChanged;
    }

    private void HandleMountStateChanged(UnitBase unit, bool mounted)
    {
        if (unit != owner) return;
        TakeSeat();
        SetMoving(unit.IsBattleMoving);
    }

    /// <summary>Sits if it rides now, else stands.</summary>
    private void TakeSeat()
    {
        if (FindAnimator() is { } found) found.Overlay = owner is { IsMounted: true } && found.HasState(RideStateName) ? RideStateName : null;
    }

    private void PlayLocomotion()
    {
        CancelRestore();
        PlayState(isMoving ? WalkStateName : IdleStateName);
    }

    private void PlayTransient(string state, AnimationClip? clip, bool isAttack)
    {
        CancelRestore();
        IsAttackPlaying = false;
        if (!PlayState(state) || LengthOf(clip) <= 0) return;
        IsAttackPlaying = isAttack;
        restoreTime = Time.Now + clip!.Length + (isAttack ? AttackCommitGraceSeconds : 0);
    }

    private void PlayResult(string state)
    {
        if (IsRestorePending)
        {
            queuedResultState = state;
            return;
        }
        queuedResultState = "";
        PlayState(state);
    }

    private void Restore()
    {
        CancelRestore();
        IsAttackPlaying = false;
        if (!owner.Exists() || owner.isDead) return;
        // The strike never came: it comes now.
        if (owner.HasPendingBattleAttack) owner.CommitPendingAnimationAttack();
        if (!owner.HasPendingBattleAttack && !IsRestorePending && !TryPlayQueuedResultState()) PlayLocomotion();
    }

    private void CancelRestore()
    {
        restoreTime = double.PositiveInfinity;
        isRestoreDue = false;
    }

    private bool PlayState(string state) => FindAnimator()?.Play(state) ?? false;

    private Animator? FindAnimator()
    {
        if (animator.Exists()) return animator;
        animator = Object.Find<Animator>();
        puppet = Object.Find<PuppetRenderer>();
        return animator;
    }

    private void CheckLoop(AnimationController controller, string state)
    {
        if (controller.ClipOf(state) is { IsLooping: false } clip)
            GLog.LogError($"=== UnitAnimationHandler: 常驻状态 {state} 的 Clip 未开启 Loop Time unit={OwnerName}, clip={clip.Name}, controller={controller.Name} ===");
    }

    private static float LengthOf(AnimationClip? clip) => clip is { IsEmpty: false } ? clip.Length : 0;
}

/// <summary>On the animated object of a unit: lets the clip's strike reach the unit above.</summary>
public sealed class UnitAnimationEventReceiver : Component
{
    private UnitBase? unit;

    /// <summary>Called by attack clips, by name.</summary>
    public void OnAnimationAttackCommit()
    {
        if (!unit.Exists()) unit = Object.FindAbove<UnitBase>();
        if (unit != null) BattleTurn.Add(unit);
    }
}
