/*
 * Lets the demo's hero hold a weapon and strike with it. Equip puts the weapon in his hand and its
 * attack clip in the animator; PlayAttack starts a routine that counts the delay frames, reports
 * the hit, waits out the clip and returns to idle. While that routine runs, both methods answer
 * false.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;

namespace HammerHatch.DevTools;

/// <summary>The hero of the weapon demo: strikes with whatever he is given, without a battle around him.</summary>
public sealed class BattleDemoPlayer : Component
{
    private Animator animator = null!;
    private AnimationOverride? weaponAnimationOverride;
    private AnimationClip? attackClip;
    private AudioData? attackSFX;
    private Routine? attack;

    /// <summary>Frames from the start of an attack to its hit.</summary>
    public int attackDelayFrames { get; init; } = 10;

    /// <summary>The blow lands.</summary>
    public event Action? AttackHit;

    /// <summary>An attack begins (true), or is over.</summary>
    public event Action<bool>? AttackStateChanged;

    public BattleWeaponCategory EquippedWeaponCategory { get; private set; }

    public bool IsAttacking => attack != null;

    /// <summary>Takes another weapon into his hand; not while he strikes.</summary>
    public bool Equip(BattleGearData? weapon, Template? model)
    {
        if (weapon == null || IsAttacking || !Object.Get<UnitEquipmentRig>()!.TryEquipWeapon(model, weapon, out _)) return false;
        // Made once, from the controller found at the first weapon; afterwards the animator holds
        // this override itself, and only its attack clip is swapped.
        weaponAnimationOverride ??= new AnimationOverride("weapon_demo", animator.Controller!);
        EquippedWeaponCategory = weapon.weaponCategory;
        attackClip = weapon.playerAnimationData?.Clip(UnitAnimationHandler.AttackStateName);
        attackSFX = weapon.attackSFX;
        weaponAnimationOverride.Replace(UnitAnimationHandler.AttackStateName, attackClip);
        animator.Controller = weaponAnimationOverride;
        animator.Play(UnitAnimationHandler.IdleStateName);
        return true;
    }

    public bool PlayAttack()
    {
        // A weapon without an attack clip can be equipped, but not struck with.
        if (IsAttacking || attackClip == null) return false;
        animator.Play(UnitAnimationHandler.AttackStateName);
        attack = StartRoutine(Strike(attackClip.Length));
        AttackStateChanged?.Invoke(true);
        return true;
    }

    protected override void OnCreate() => animator = Object.Find<Animator>()!;

    private IEnumerator<RoutineWait> Strike(float length)
    {
        float spent = 0;
        for (int i = 0; i < attackDelayFrames; i++)
        {
            yield return RoutineWait.NextFrame;
            spent += Time.Delta;
        }
        BattleAudio.PlayWeaponRelease(attackSFX);
        AttackHit?.Invoke();
        // The delay counts towards the clip: 10 frames at 60 a second take about 0.17 s, so a clip
        // of 0.5 s leaves 0.33 s.
        if (length > spent) yield return RoutineWait.ForSeconds(length - spent);
        // Cleared before the event, so that a listener may equip or strike at once; idle also
        // starts before it, or it would replace such a new attack.
        attack = null;
        animator.Play(UnitAnimationHandler.IdleStateName);
        AttackStateChanged?.Invoke(false);
    }
}
