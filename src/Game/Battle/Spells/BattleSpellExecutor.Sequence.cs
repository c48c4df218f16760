/*
 * Draws a few opponents by chance and runs one sequence for each, staggered in time but side by
 * side. A sequence waits for its turn, launches a projectile that must implement
 * IBattleSpellControlProjectile, waits until that reports its end, and then strikes the same
 * target with the secondary damage. Whoever has fallen meanwhile is dropped, not replaced. The
 * result sums what the projectiles report and what the second strikes apply.
 */
using System.Runtime.CompilerServices;
using HammerHatch.Engine.World;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

// What pins several opponents down one after the other, and strikes each a second time.
public static partial class BattleSpellExecutor
{
    /// <summary>World units beside the caster from which it comes where there is neither camera nor battlefield.</summary>
    private const float BlindSpawnDistance = 4;

    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteDamageControlSecondaryDamageAsync(
        BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, Func<bool>? isActive)
    {
        using PooledList<ValueTask<float>> sequences = PooledList<ValueTask<float>>.Take();
        // The list is given up before the sequences end. That works because each receives its unit
        // as an argument and does not read the list later.
        using (PooledList<UnitBase> targets = TakeEligibleTargets(data, caster))
        {
            List<UnitBase> units = targets.Items;
            int count = Math.Min(data.ResolvedSequenceTargetCount, units.Count);
            for (int i = 0; i < count; i++)
            {
                // A shuffle that stops after count places. With 5 units and 2 wanted, the first
                // draw takes from indexes 0 to 4 and the second from 1 to 4, so nobody is drawn
                // twice.
                int drawn = GameRandom.Source.Next(i, units.Count);
                (units[i], units[drawn]) = (units[drawn], units[i]);
                // Counted from the common start: an interval of 0.3 gives 0, 0.3 and 0.6 seconds.
                float delay = data.ResolvedPrimaryProjectileLaunchIntervalSeconds * i;
                sequences.Items.Add(ExecuteDamageControlSecondaryDamageAfterDelayAsync(data, state, caster, units[i], delay, isActive));
            }
        }
        float applied = 0;
        // Awaiting only here, after all have been started, lets them overlap. Each ValueTask is
        // awaited just once, as it must be.
        for (int i = 0; i < sequences.Items.Count; i++) applied += await sequences.Items[i];
        return applied;
    }

    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteDamageControlSecondaryDamageAfterDelayAsync(
        BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, UnitBase target, float delaySeconds, Func<bool>? isActive)
    {
        // Asked again after the wait, because the units were drawn before it and may have fallen
        // since.
        if (!await DelayWhileActiveAsync(delaySeconds, isActive) || !IsStanding(caster) || !IsStanding(target)) return 0;
        return await ExecuteDamageControlSecondaryDamageOnTargetAsync(data, state, caster, target, isActive);
    }

    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteDamageControlSecondaryDamageOnTargetAsync(
        BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, UnitBase target, Func<bool>? isActive)
    {
        if (data.projectileBulletData == null || !(ResolveDamage(state) > 0)) return 0;
        Vector3 impact = target.ResolveBulletTargetPosition(true);
        BulletBase? bullet = await LaunchAsync(data, state, caster, target, ResolveControlProjectileSpawnPosition(data, caster, impact), impact);
        // A launch that gave null fails this test too, hence the ?. below. A projectile of another
        // kind is disposed, since nothing here could wait for its end.
        if (bullet is not IBattleSpellControlProjectile projectile)
        {
            bullet?.Dispose();
            GLog.LogError("=== BattleSpellExecutor: 一段投射物模板缺少 IBattleSpellControlProjectile spell=" + data.spellName + " ===");
            return 0;
        }
        projectile.ConfigureControlSequence(data.ResolvedPrimaryProjectileFlightDurationSeconds, data.controlType,
            ResolveOptionalLevelScaledValue(data.ResolvedControlDurationSeconds, data.controlDurationGrowsWithLevel, state));
        float applied = await projectile.WaitForControlSequenceCompletionAsync();
        // The projectile is still being cleared away.
        await Wait.NextFrame();
        // What the projectile applied still counts when the second strike is left out.
        if (!IsActive(isActive) || !IsStanding(target)) return applied;

        PlayVFX(data.effectVFX, caster, ResolveSecondaryEffectVFXPosition(target), null)?.RestartParticles();
        BattleAudio.PlaySpellEffect(data);
        // A level-one value of 40 with a multiplier of 1.5 gives 60 if it grows with the level,
        // otherwise 40.
        float secondary = ResolveOptionalLevelScaledValue(data.ResolvedSecondaryDamage, data.secondaryDamageGrowsWithLevel, state);
        return applied + ApplyFixedSpellDamage(caster, target, secondary, playHitDisplacement: false);
    }

    /// <summary>It comes from behind the caster, from just outside the picture, and down on its target at an angle.</summary>
    private static Vector3 ResolveControlProjectileSpawnPosition(BattleSpellData data, UnitBase caster, Vector3 targetPosition)
    {
        float casterX = (caster.RootTransform ?? caster.Transform).Position.X, side = targetPosition.X >= casterX ? 1 : -1, x;
        if (((CameraControl.TryGetInstance(out CameraControl? control) ? control.ActiveCamera : null) ?? Camera.Main) is { } camera)
        {
            float margin = data.ResolvedPrimaryProjectileOffscreenViewportPadding;
            // The viewport runs from 0 to 1, so a padding of 0.1 gives -0.1 on the left or 1.1 on
            // the right. The z distance to the target makes the edge count at his depth.
            x = camera.ViewportToWorld(new Vector3(side > 0 ? -margin : 1 + margin, 0.5f, MathF.Abs(targetPosition.Z - camera.Transform.Position.Z))).X;
        }
        else if (BattlefieldControl.TryGetActiveBattlefieldWorldHorizontalRange(out Vector2 range)) x = side > 0 ? range.X - 1 : range.Y + 1;
        else x = casterX - BlindSpawnDistance * side;
        // At 45 degrees the slope is 1, so a start 8 units to the side lies 8 units above the
        // target.
        float slope = MathF.Tan(data.ResolvedPrimaryProjectileEntryAngleDegrees * (MathF.PI / 180));
        return new Vector3(x, targetPosition.Y + MathF.Abs(targetPosition.X - x) * slope, targetPosition.Z);
    }
}
