/*
 * Stuns, knocks back and pushes a unit through state that StepTimedStates moves on each frame,
 * against the clock for stuns and by adding up seconds for the rest. Stun and knockback both halt
 * the motor, and it starts again only when neither is left. Knockback and push write the same
 * local position of the body, so a knockback first ends a running push, and no push begins during
 * a knockback.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>What a knockback moves.</summary>
public enum BattleKnockbackMode
{
    /// <summary>The body swings out and back; the unit stays where it is.</summary>
    VisualOnly = 0,

    /// <summary>The unit lands somewhere else.</summary>
    MoveRoot = 1,
}

// What hits do to its body: stun, knockback, a small push. They are steps of the frame, not routines, so that a battle full of
// hits makes no garbage.
public partial class UnitBase
{
    private const float ShortestStun = 0.01f;

    /// <summary>
    /// Start and target are world positions of the root, whereas a push keeps local positions of
    /// the body.
    /// </summary>
    private struct BattleKnockback
    {
        public Vector3 start, target;
        public Vector2 direction;
        public float distance, duration, lift, elapsed;
        public BattleKnockbackMode mode;
    }

    private struct HitDisplacement
    {
        public bool isActive, isReturning;
        public Vector3 from, to;
        public float elapsed;
    }

    /// <summary>Stops it for some seconds; a new stun takes the place of the rest of an old one.</summary>
    public bool TryApplyBattleStun(float duration)
    {
        // The negated comparison turns away NaN as well as zero and negative durations.
        if (isDead || !(duration > 0)) return false;
        bool wasStunned = isBattleStunned;
        motor?.SetMoving(false);
        isBattleStunned = true;
        battleStunEndTime = Time.Now + MathF.Max(duration, ShortestStun);
        ClearPendingAnimationAttack();
        // Only the change is reported, so a second stun during the first moves the end time
        // without calling the hook again.
        if (!wasStunned) OnBattleStunStateChanged(true);
        hitEffects.ShowStun(true);
        return true;
    }

    public void ResetBattleStun(bool resumeMovement)
    {
        if (isBattleStunned)
        {
            // The flag must fall before movement resumes, because ResumeMovementAfterHitControl
            // reads it through IsBattleControlActive.
            isBattleStunned = false;
            hitEffects.ShowStun(false);
            OnBattleStunStateChanged(false);
        }
        if (resumeMovement) ResumeMovementAfterHitControl();
    }

    /// <summary>Throws it back. Super armour stands.</summary>
    /// <param name="direction">Way on the battlefield.</param>
    /// <param name="distance">World units.</param>
    /// <param name="duration">Seconds in the air.</param>
    /// <param name="liftHeight">How high the body flies.</param>
    /// <param name="mode">Whether it lands elsewhere.</param>
    public bool TryApplyBattleKnockback(Vector2 direction, float distance, float duration, float liftHeight, BattleKnockbackMode mode)
    {
        if (isDead || HasSuperArmor || RootTransform is not { } root || !(distance > 0) || !(direction.LengthSquared() > SmallestDirection)) return false;
        // Ends a running knockback first, which puts the body back; otherwise its place in
        // mid-flight would be stored below as the place to return to.
        ResetBattleKnockback(false);
        isBattleKnockbackActive = true;
        motor?.SetMoving(false);
        ClearPendingAnimationAttack();
        if (VisualRoot is { } visual)
        {
            // Out of the middle of a push the body would never find back to its place.
            if (hitDisplacement.isActive) ResetHitDisplacement();
            battleKnockbackVisualStartLocalPosition = visual.LocalPosition;
            hasBattleKnockbackVisualStart = true;
        }

        Vector3 start = root.Position;
        Vector2 way = Vector2.Normalize(direction);
        // Direction (3, 4) with distance 2 gives a way of (0.6, 0.8) and a target 1.2 and 1.6 from
        // the start, before the clamp to the battlefield. The new record also sets the elapsed
        // time to 0.
        knockback = new BattleKnockback
        {
            start = start,
            target = mode == BattleKnockbackMode.MoveRoot ? BattlefieldControl.ClampWorldPosition(start + new Vector3(way * distance, 0), BodyRadius) : start,
            direction = way,
            distance = distance,
            duration = MathF.Max(0.01f, duration),
            lift = MathF.Max(0, liftHeight),
            mode = mode,
        };
        return true;
    }

    /// <summary>
    /// Leaves the knockback record as it is; StepKnockback still reads the lift from it afterwards.
    /// </summary>
    public void ResetBattleKnockback(bool resumeMovement)
    {
        RestoreBattleKnockbackVisual();
        isBattleKnockbackActive = false;
        if (resumeMovement) ResumeMovementAfterHitControl();
    }

    /// <summary>Pushes the body a little away from a source, and back.</summary>
    public void PlayHitDisplacement(UnitBase? source)
    {
        if (HasSuperArmor || isBattleKnockbackActive || VisualRoot is not { } visual || RootTransform is not { } root
            || !source.Exists() || source.RootTransform is not { } from || !(hitDisplacementDistance > 0)) return;
        Vector3 way = root.Position - from.Position;
        var direction = new Vector2(way.X, way.Y);
        // Two units on the same spot have no direction between them, so the push then goes along
        // positive X.
        direction = direction.LengthSquared() > SmallestDirection ? Vector2.Normalize(direction) : Vector2.UnitX;
        // Starts where the body is now but aims from its rest position, so quick hits in a row do
        // not add up and carry it away.
        hitDisplacement = new HitDisplacement
        {
            isActive = true,
            from = visual.LocalPosition,
            to = visualRestLocalPosition + InVisualSpace(visual, direction * hitDisplacementDistance),
        };
        // With no time for the way out, the body jumps to the far point at once and the way back
        // begins.
        if (!(hitDisplacementOutDuration > 0)) StepHitDisplacement(0);
    }

    public void ResetHitDisplacement()
    {
        hitDisplacement.isActive = false;
        if (VisualRoot is { } visual) visual.LocalPosition = visualRestLocalPosition;
    }

    public void ResumeMovementAfterHitControl()
    {
        // SetMoveDirection keeps isMoving up to date during a stun, so the motor takes up the
        // latest wish, not the one from before the hit.
        if (!IsBattleControlActive) motor?.SetMoving(isMoving);
    }

    /// <summary>Puts it somewhere on the battlefield.</summary>
    public void SnapToBattlePosition(Vector2 worldPosition)
    {
        if (RootTransform is { } root) root.Position = BattlefieldControl.ClampWorldPosition(new Vector3(worldPosition, 0), BodyRadius);
    }

    private void StepTimedStates()
    {
        if (Time.Now >= deathDeactivationTime)
        {
            // Infinity makes this happen once; Revive sets the same value to call off a pending
            // disappearance.
            deathDeactivationTime = double.PositiveInfinity;
            if (RootTransform is { } root && root.Object.Exists()) root.Object.Active = false;
            return;
        }
        if (isBattleStunned)
        {
            if (Time.Now >= battleStunEndTime) ResetBattleStun(true);
            else hitEffects.Follow();
        }
        if (isBattleKnockbackActive) StepKnockback(Time.Delta);
        if (hitDisplacement.isActive) StepHitDisplacement(Time.Delta);
    }

    private void StepKnockback(float seconds)
    {
        if (RootTransform is not { } root) return;
        knockback.elapsed += seconds;
        // The duration is at least 0.01, so this never divides by zero.
        float t = Math.Clamp(knockback.elapsed / knockback.duration, 0, 1);
        if (t >= 1)
        {
            if (knockback.mode == BattleKnockbackMode.MoveRoot) root.Position = knockback.target;
            ResetBattleKnockback(true);
            if (knockback.lift > 0) hitEffects.PlayLanding();
            return;
        }

        bool movesRoot = knockback.mode == BattleKnockbackMode.MoveRoot;
        if (movesRoot) root.Position = Vector3.Lerp(knockback.start, knockback.target, Ease.OutCubic.Evaluate(t));
        if (VisualRoot is not { } visual || !hasBattleKnockbackVisualStart) return;
        // When the root moves, it carries the body along. Otherwise the sine takes the body out
        // and back, with only the X part of the direction: 0.6 of distance 2 is 1.2 at half time
        // and 0 at the end.
        Vector3 swing = movesRoot ? Vector3.Zero
            : InVisualSpace(visual, new Vector2(knockback.direction.X * knockback.distance * MathF.Sin(MathF.PI * t), 0));
        // The arc is 0 at both ends and reaches the full lift halfway: lift 1 gives 0.75 at t =
        // 0.25 and 1 at t = 0.5.
        visual.LocalPosition = battleKnockbackVisualStartLocalPosition + swing + new Vector3(0, 4 * knockback.lift * t * (1 - t), 0);
    }

    private void RestoreBattleKnockbackVisual()
    {
        if (hasBattleKnockbackVisualStart && VisualRoot is { } visual) visual.LocalPosition = battleKnockbackVisualStartLocalPosition;
        // Cleared so that a later reset cannot put the body back to an outdated place.
        hasBattleKnockbackVisualStart = false;
    }

    private void StepHitDisplacement(float seconds)
    {
        if (VisualRoot is not { } visual)
        {
            hitDisplacement.isActive = false;
            return;
        }
        hitDisplacement.elapsed += seconds;
        float duration = hitDisplacement.isReturning ? hitDisplacementReturnDuration : hitDisplacementOutDuration;
        // A duration of 0 or less counts as finished, which also avoids the division.
        float t = duration > 0 ? Math.Clamp(hitDisplacement.elapsed / duration, 0, 1) : 1;
        visual.LocalPosition = Vector3.Lerp(hitDisplacement.from, hitDisplacement.to, EaseCurves.SmoothStep(t));
        if (t < 1) return;
        // Time left over is dropped: at 0.05 seconds out and frames of 0.02, the third frame
        // reaches the far point and the return starts from 0.
        if (hitDisplacement.isReturning) ResetHitDisplacement();
        else hitDisplacement = new HitDisplacement { isActive = true, isReturning = true, from = hitDisplacement.to, to = visualRestLocalPosition };
    }

    /// <summary>A way in the world as one of the body's parent.</summary>
    private static Vector3 InVisualSpace(Transform visual, Vector2 way)
    {
        if (visual.Object.Parent is not { } parent) return new Vector3(way, 0);
        Transform space = parent.Transform;
        // Moves the parent's origin by the way and converts that point back, so the parent's
        // position drops out while its scale and rotation count. Under a parent scaled to 2, a
        // push of 0.3 becomes 0.15.
        return new Vector3(space.ToLocal(space.ToWorld(Vector2.Zero) + way), 0);
    }
}
