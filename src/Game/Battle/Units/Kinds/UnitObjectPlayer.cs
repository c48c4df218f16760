/*
 * Adds to the animated unit what the hero needs: walking on without a target, a movement effect, a
 * weapon that sets where shots start, and a shadow that gives way to a mount. OnInit finds the
 * handlers, subscribes to mount changes and applies the current mount state; OnDestroy undoes the
 * subscription. The movement effect follows walking, stun, mounting and death, so each of those
 * callbacks sets it anew.
 */
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>The hero, and the hero whom one duels: walks on by himself, holds a weapon, rides, and stays lying where he fell.</summary>
public sealed class UnitObjectPlayer : UnitObject
{
    public const string ShadowObjectName = "shadow";

    /// <summary>World units a second where the attribute says nothing.</summary>
    public float moveSpeed = 1.5f;

    /// <summary>Whether he walks on while nobody is there to fight.</summary>
    public bool autoMoveForward = true;

    /// <summary>Found on the same object where it is not set.</summary>
    public MovementVFXHandler? movementVFXHandler;

    private SceneObject? shadow;
    private Transform? weaponShotPoint;

    protected override float FallbackMoveSpeed => moveSpeed;

    protected override bool ShouldMoveWithoutTarget => autoMoveForward && BattlefieldFlowControl.AllowsPlayerForwardMovement;

    /// <summary>
    /// Sign of the walking direction: 1 to the right, -1 for the enemy camp, 0 when he doesn't walk
    /// on by himself.
    /// </summary>
    protected override float ForwardDirectionX => !autoMoveForward ? 0 : Camp == UnitCamp.Enemy ? -1 : 1;

    protected override bool KeepWorldViewAfterDeath => true;

    public override void OnBattleStart()
    {
        base.OnBattleStart();
        if (!isDead) animationHandler?.SetMoving(true);
    }

    public override void OnPreviewStart()
    {
        base.OnPreviewStart();
        if (!isDead) animationHandler?.SetMoving(true);
    }

    public override void OnPreviewEnd()
    {
        base.OnPreviewEnd();
        movementVFXHandler?.SetMoving(false);
    }

    public override void PlayVictoryOutro()
    {
        if (isDead) return;
        base.PlayVictoryOutro();
        animationHandler?.PlayHappy();
        animationHandler?.Refresh(0);
    }

    /// <summary>Shots begin at the weapon from now on.</summary>
    public void BindWeaponView(BattleWeaponView? weaponView) => weaponShotPoint = weaponView?.ShotPoint;

    /// <summary>Moves as the weapon wants it.</summary>
    public void BindWeaponAnimation(PlayerAnimationSetData? animationData)
    {
        // Null leaves the animations of the previous weapon in place.
        if (animationData != null) FindAnimation()?.ConfigureWeaponAnimation(animationData);
    }

    public void PlayShowcaseWin()
    {
        FindAnimation()?.PlayWin();
        animationHandler?.Refresh(0);
    }

    public void PlayShowcaseLose()
    {
        FindAnimation()?.PlayLose();
        animationHandler?.Refresh(0);
    }

    /// <summary>Over a mount there is no shadow of his own.</summary>
    public void SetMountedPresentation(bool mounted)
    {
        // The shadow is looked up at first use and again if the one remembered no longer exists.
        if (!shadow.Exists()) shadow = Object.FindObject(ShadowObjectName);
        if (shadow != null) shadow.Active = !mounted;
    }

    protected override void OnInit()
    {
        base.OnInit();
        // This also fills animationHandler, which the later callbacks read without searching.
        FindAnimation()?.Init(this);
        movementVFXHandler ??= Object.Get<MovementVFXHandler>();
        movementVFXHandler?.Init(RootTransform, RuntimeData?.moveVFX);
        movementVFXHandler?.SetMoving(false);
        // Removing first keeps a single subscription when OnInit runs again; otherwise each mount
        // change would be handled twice.
        OnMountStateChanged -= HandleMountStateChanged;
        OnMountStateChanged += HandleMountStateChanged;
        // The event tells only of later changes, so the present state is applied by hand.
        SetMountedPresentation(IsMounted);
        SetBattleFacingDirection(ForwardDirectionX);
    }

    protected override void OnUnitDied(UnitBase? source)
    {
        movementVFXHandler?.SetMoving(false);
        base.OnUnitDied(source);
    }

    protected override void OnMoveStateChanged(bool moving)
    {
        base.OnMoveStateChanged(moving);
        // While he rides, the effect stays off even though he moves.
        movementVFXHandler?.SetMoving(moving && !IsMounted);
    }

    protected override void OnBattleStunStateChanged(bool stunned)
    {
        base.OnBattleStunStateChanged(stunned);
        // The end of a stun brings no new movement call here, so the effect is worked out from the
        // present state: alive, walking and on foot turns it on again.
        movementVFXHandler?.SetMoving(!stunned && !isDead && IsBattleMoving && !IsMounted);
    }

    protected override void OnDestroy()
    {
        OnMountStateChanged -= HandleMountStateChanged;
        movementVFXHandler?.Clear();
        base.OnDestroy();
    }

    /// <summary>
    /// The bound point can outlive its weapon object, hence the check for existence as well as
    /// null; in either case the shot starts where the base class puts it.
    /// </summary>
    protected override Vector3 ResolveBulletSpawnPosition(UnitBase? target) =>
        weaponShotPoint is { } point && point.Object.Exists() ? point.Position : base.ResolveBulletSpawnPosition(target);

    private void HandleMountStateChanged(UnitBase unit, bool mounted)
    {
        if (unit != this) return;
        // Mounting in mid-walk stops the effect and dismounting in mid-walk resumes it, without
        // waiting for the next change of movement.
        movementVFXHandler?.SetMoving(IsBattleMoving && !mounted);
        SetMountedPresentation(mounted);
    }
}
