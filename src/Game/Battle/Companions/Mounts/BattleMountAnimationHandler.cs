using HammerHatch.Engine.Animation;

namespace HammerHatch.Battle;

/// <summary>Lets a mount stand, walk and strike with its rider.</summary>
public sealed class BattleMountAnimationHandler : Component, IFrameUpdate
{
    public const string IdleStateName = "idle", WalkStateName = "walk", AttackStateName = "attack";
    private const string ClipPrefix = "animation_mount_base_", AttackClipName = ClipPrefix + "attack";

    /// <summary>Seconds in which one state fades into the next.</summary>
    public float transitionDuration = 0.08f;

    /// <summary>Found on the same object where it is not set.</summary>
    public Animator? animator;

    private PuppetRenderer? puppet;
    private UnitBase? rider;
    private AnimationClip? attackClip;
    private bool isInitialized, isMoving;

    /// <summary>Game time at which an attack is over; infinite while none runs.</summary>
    private double restoreTime = double.PositiveInfinity;

    /// <summary>Whether an attack of the rider lets it rear.</summary>
    public bool HasPlayableAttackAnimation => attackClip is { IsEmpty: false, Length: > 0 };

    private bool IsRestorePending => !double.IsPositiveInfinity(restoreTime);

    /// <summary>World units a second that it pretends to go; 0 for none.</summary>
    private float trotSpeed;

    private bool IsRiderMoving => trotSpeed > 0 || rider is { isDead: false, IsBattleMoving: true } && rider.Exists();

    public void Bind(UnitBase? unit)
    {
        if (unit != rider)
        {
            if (rider != null) rider.OnBattleNormalAttack -= HandleRiderAttack;
            rider = unit;
            if (unit != null) unit.OnBattleNormalAttack += HandleRiderAttack;
        }
        Initialize();
        SetMoving(IsRiderMoving, force: true);
    }

    public void Unbind()
    {
        if (rider != null) rider.OnBattleNormalAttack -= HandleRiderAttack;
        rider = null;
        CancelRestore();
        SetMoving(false, force: true);
    }

    /// <param name="force">Begins the state anew, without a fade.</param>
    public void SetMoving(bool moving, bool force)
    {
        if (!force && moving == isMoving) return;
        isMoving = moving;
        if (!IsRestorePending) PlayLocomotion(force);
    }

    /// <summary>Walks on without a rider, also while the game stands still.</summary>
    /// <param name="speed">World units a second.</param>
    public void PlayStandaloneWalk(float speed)
    {
        Initialize();
        if (animator != null) animator.Clock = AnimatorClock.Unscaled;
        if (puppet != null) puppet.WalkSpeed = speed;
        SetMoving(true, force: true);
    }

    /// <summary>Trots on the spot, while a page lets a land go by.</summary>
    /// <param name="speed">World units a second.</param>
    public void TrotOnTheSpot(float speed)
    {
        trotSpeed = speed;
        if (puppet != null) puppet.WalkSpeed = speed;
        SetMoving(IsRiderMoving, force: false);
    }

    public void PlayAttack()
    {
        if (!HasPlayableAttackAnimation || !IsActiveAndEnabled || !isInitialized || rider is not { isDead: false }) return;
        CancelRestore();
        if (Play(AttackStateName, atOnce: false)) restoreTime = Time.Now + attackClip!.Length;
    }

    public void FrameUpdate()
    {
        if (rider != null)
        {
            SetMoving(IsRiderMoving, force: false);
            // Its feet keep up with the way that it really goes.
            if (isMoving && puppet != null && trotSpeed <= 0 && rider.BattleMoveSpeed > 0) puppet.WalkSpeed = rider.BattleMoveSpeed;
        }
        if (Time.Now < restoreTime) return;
        CancelRestore();
        PlayLocomotion(atOnce: false);
    }

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        FindAnimator();
        error = animator == null ? Fault("缺少 Animator。", "there is no Animator")
            : animator.Controller is not { } controller ? Fault("Animator 未配置 Controller。", "the Animator has no Controller")
            : FindMissing(controller) is { } missing ? Fault("Controller 缺少 " + missing + "。", $"{missing} is missing")
            : controller.Clips.Any(static clip => clip is { Name: ClipPrefix + IdleStateName or ClipPrefix + WalkStateName, IsLooping: false }) ? Fault("坐骑 Idle 和 Walk Clip 必须开启 Loop Time。", "the clips of standing and walking must loop")
            : controller.Clips.Any(static clip => clip is { Name: AttackClipName, IsLooping: true }) ? Fault("坐骑 Attack Clip 不能开启 Loop Time。", "the clip of the attack must not loop")
            : "";
        return error.Length == 0;
    }

    protected override void OnEnable()
    {
        Initialize();
        SetMoving(IsRiderMoving, force: true);
    }

    protected override void OnDisable() => CancelRestore();

    protected override void OnDestroy()
    {
        if (rider != null) rider.OnBattleNormalAttack -= HandleRiderAttack;
    }

    private static string? FindMissing(AnimationController controller) =>
        new[] { IdleStateName, WalkStateName, AttackStateName }.Select(static state => ClipPrefix + state).FirstOrDefault(name => controller.Clips.All(clip => clip.Name != name));

    private void HandleRiderAttack(UnitBase attacker, UnitBase target) => PlayAttack();

    private void FindAnimator()
    {
        animator ??= Object.Get<Animator>();
        puppet ??= Object.Find<PuppetRenderer>();
    }

    private void Initialize()
    {
        FindAnimator();
        attackClip = animator?.Controller?.Clips.FirstOrDefault(static clip => clip.Name == AttackClipName);
        isInitialized = animator != null && animator.HasState(IdleStateName) && animator.HasState(WalkStateName) && animator.HasState(AttackStateName);
    }

    private void PlayLocomotion(bool atOnce)
    {
        if (isInitialized) Play(isMoving ? WalkStateName : IdleStateName, atOnce);
    }

    private bool Play(string state, bool atOnce)
    {
        if (animator is not { IsActiveAndEnabled: true }) return false;
        return atOnce || transitionDuration <= 0 ? animator.Play(state) : animator.CrossFade(state, transitionDuration);
    }

    private void CancelRestore() => restoreTime = double.PositiveInfinity;
}
