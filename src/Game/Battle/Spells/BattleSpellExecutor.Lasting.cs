/*
 * Runs the two spell effects that last: healing in parts, and an aura on the caster. Both wait
 * through DelayWhileActiveAsync, stop when it returns false, and return the health given back so
 * far. An aura's changes are made in the constructor of BattleSpellAuraHandle and undone in its
 * Dispose, which the using calls however the loop ends; the visual effect is released after that.
 */
using System.Runtime.CompilerServices;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What heals or strengthens the caster for a while.
public static partial class BattleSpellExecutor
{
    /// <summary>Gives health back in equal parts. The first comes an interval after the effect began, the last with its end.</summary>
    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteSelfHealAsync(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, Func<bool>? isActive)
    {
        // In percent mode the value is a fraction of the maximum health, so 0.2 of 500 gives 100;
        // otherwise it is the health itself.
        float left = state.ResolvedEffectValue * (data.healValueMode == SpellHealValueMode.MaxHealthPercent ? caster.MaxHealth : 1);
        if (!(left > 0)) return 0;
        float duration = data.ResolvedSelfHealDurationSeconds, interval = data.ResolvedSelfHealTickIntervalSeconds;
        // For 5 seconds at an interval of 2 this gives 3 parts, after 2, 4 and 5 seconds. The
        // tolerance keeps a tiny rounding error from adding a part when the interval fits exactly.
        int ticks = Math.Max(1, (int)MathF.Ceiling((duration - TimeTolerance) / interval));
        float part = left / ticks, healed = 0;
        for (int tick = 1; tick <= ticks; tick++)
        {
            // The difference between two moments, both cut off at the duration: 2, 2 and 1 in that
            // example.
            float wait = MathF.Min(duration, interval * tick) - MathF.Min(duration, interval * (tick - 1));
            if (!await DelayWhileActiveAsync(wait, isActive) || !IsStanding(caster)) break;
            // The last part takes all that is left, so rounding in the division loses nothing.
            float amount = tick == ticks ? left : MathF.Min(part, left);
            if (!(amount > 0)) break;
            healed += ApplyHealing(caster, amount);
            // Counts what was offered, not what was healed: a part that meets full health is spent
            // and does not come later.
            left = MathF.Max(0, left - amount);
        }
        return healed;
    }

    /// <summary>Strengthens the caster as long as it lasts, and takes all of it back however it ends.</summary>
    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<float> ExecuteAuraAsync(BattleSpellData data, BattleSpellRuntimeState state, UnitBase caster, Func<bool>? isActive)
    {
        SceneObject? look = PlayVFX(data.effectVFX, caster, ResolveUnitVFXPosition(caster), ResolveUnitFollowTransform(caster));
        try
        {
            using var aura = new BattleSpellAuraHandle(data, state, caster);
            float duration = data.ResolvedDurationSeconds, interval = data.ResolvedPeriodicIntervalSeconds, healed = 0;
            // Without periodic healing this moment is never reached, and the loop is one wait for
            // the whole duration.
            float nextHeal = data.HasPeriodicHeal ? interval : float.MaxValue;
            for (float elapsed = 0; elapsed < duration;)
            {
                float next = MathF.Min(duration, nextHeal);
                if (!await DelayWhileActiveAsync(next - elapsed, isActive)) break;
                elapsed = next;
                // With 5 seconds and an interval of 2 it heals at 2 and 4, and the last second
                // only waits. With 6 seconds the heal at 6 still counts.
                if (elapsed < nextHeal) continue;
                healed += ApplyHealing(caster, state.ResolvedEffectValue);
                nextHeal += interval;
            }
            return healed;
        }
        finally { ReleaseEffectVFX(data, look); }
    }

    /// <summary>What one aura changes on its bearer. Disposing takes back what it gave, and only from the life that got it.</summary>
    private sealed class BattleSpellAuraHandle : IDisposable
    {
        private readonly UnitBase target;
        /// <summary>
        /// Marks the life that got the bonuses; Dispose compares it with the current one.
        /// </summary>
        private readonly UnitRuntimeData? life;
        private readonly Transform? visualRoot;
        private readonly float damageBonus, flatDamageReduction, visualScaleMultiplier;
        private readonly BattleEffectHandle? attackSpeedHandle;
        private bool isDisposed;

        public BattleSpellAuraHandle(BattleSpellData data, BattleSpellRuntimeState state, UnitBase target)
        {
            this.target = target;
            life = target.RuntimeData;
            float bonus = ResolveOptionalLevelScaledValue(data.damageBonus, data.damageBonusGrowsWithLevel, state);
            // Noted only if the target accepted it, so Dispose never takes back what was not
            // given.
            if (bonus > 0 && target.ModifyRuntimeFinalFlatDamage(bonus)) damageBonus = bonus;
            flatDamageReduction = ResolveOptionalLevelScaledValue(data.flatDamageReduction, data.flatDamageReductionGrowsWithLevel, state);
            if (flatDamageReduction > 0) target.ModifyIncomingFlatDamageReduction(flatDamageReduction);
            // Percent into a fraction: 30 becomes 0.3.
            float faster = data.boostAttackSpeed ? MathF.Max(0, state.ResolvedEffectValue) * 0.01f : 0;
            if (faster > 0) attackSpeedHandle = target.AddBattleAttributePercentModifier(AttributeType.AttackSpeed, faster);
            visualScaleMultiplier = data.ResolvedVisualScaleMultiplier;
            // Without growth visualRoot stays null, and Dispose leaves the size alone.
            if (!(visualScaleMultiplier > 1)) return;
            visualRoot = target.VisualRoot;
            // Multiplied here and divided later, instead of restoring a stored size, so that other
            // changes of size made meanwhile survive.
            if (visualRoot != null) visualRoot.LocalScale *= visualScaleMultiplier;
        }

        public void Dispose()
        {
            // A second call would take the bonuses away twice.
            if (isDisposed) return;
            isDisposed = true;
            // Comes before the check of the target, so the handle is released even if the target
            // is gone.
            attackSpeedHandle?.Dispose();
            if (!target.Exists()) return;
            // Whoever was made anew meanwhile has begun without any of it, in a body of its own size.
            if (visualRoot != null && target.VisualRoot == visualRoot) visualRoot.LocalScale /= visualScaleMultiplier;
            if (target.RuntimeData != life) return;
            if (damageBonus > 0) target.ModifyRuntimeFinalFlatDamage(-damageBonus);
            if (flatDamageReduction > 0) target.ModifyIncomingFlatDamageReduction(-flatDamageReduction);
        }
    }
}
