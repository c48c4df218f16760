/*
 * Plays the enemy's attack, flinch and death. PlayOnce shows a state and starts a routine that
 * leads back to idle; transientAnimation holds that routine so that the next action can stop it.
 * After the second blow IsDead blocks whatever follows, and removing the object is left to the
 * listener of Died.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;

namespace HammerHatch.DevTools;

/// <summary>The enemy of the weapon demo: flinches at the first blow and falls at the second.</summary>
public sealed class BattleDemoEnemy : Component
{
    /// <summary>
    /// Keeps the divisor above zero: at speed 0 a clip of 0.5 seconds is waited for 50 seconds.
    /// </summary>
    private const float SlowestSpeed = 0.01f;

    private Animator animator = null!;
    private Routine? transientAnimation;
    private int hitCount;

    public AudioData? sfxDie { get; init; }

    public AudioData? sfxAttack { get; init; }

    /// <summary>His own blow would land now.</summary>
    public event Action? AttackCommitted;

    public event Action? Died;

    public bool IsDead { get; private set; }

    public void PlayAttack()
    {
        if (IsDead) return;
        PlayOnce(UnitAnimationHandler.AttackStateName);
        AudioManager.PlayEffect(sfxAttack?.Name);
    }

    public void ReceiveHit()
    {
        if (IsDead) return;
        hitCount++;
        transientAnimation?.Stop();
        BattleAudio.PlayEnemyDamageFeedback();
        if (hitCount == 1)
        {
            PlayOnce(UnitAnimationHandler.HurtStateName);
            return;
        }
        // Set before Died is raised, so that listeners already find him dead and a further blow
        // cannot raise it twice.
        IsDead = true;
        AudioManager.PlayEffect(sfxDie?.Name);
        Died?.Invoke();
    }

    /// <summary>Called by the clip of an attack.</summary>
    public void OnAnimationAttackCommit()
    {
        if (!IsDead) AttackCommitted?.Invoke();
    }

    protected override void OnCreate() => animator = Object.Find<Animator>()!;

    private void PlayOnce(string state)
    {
        // Else the routine of the former state would cut the new one short with idle.
        transientAnimation?.Stop();
        animator.Play(state);
        transientAnimation = StartRoutine(ReturnToIdle());
    }

    private IEnumerator<RoutineWait> ReturnToIdle()
    {
        // The length is read a frame later, to give the animator time to enter the new state.
        yield return RoutineWait.NextFrame;
        // A clip of 0.6 seconds at speed 2 is over after 0.3.
        yield return RoutineWait.ForSeconds(animator.CurrentState.Length / MathF.Max(SlowestSpeed, animator.Speed));
        if (!IsDead) animator.Play(UnitAnimationHandler.IdleStateName);
    }
}
