using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>
/// Does what tunes do, for whoever plays them: picks the targets, waits for the blow, and applies it for as long as it lasts. This file
/// holds the way that all take; the others hold targets, damage, what lasts, what flies, and what is seen.
/// </summary>
/// <remarks>
/// Every wait asks anew whether the playing goes on: when the battle is over or the caster falls, nothing more happens. Several tunes run
/// side by side, so none keeps anything in a static field.
/// </remarks>
public static partial class BattleSpellExecutor
{
    /// <summary>Seconds that are nothing but the rounding of frames.</summary>
    private const float TimeTolerance = 0.0001f;

    /// <summary>Whether a tune that is ready has anything to act on.</summary>
    public static bool CanExecute(BattleSpellRuntimeState? state, UnitBase? caster)
    {
        if (state?.Data is not { } data || !IsStanding(caster)) return false;
        if (data.triggerPolicy == BattleSpellTriggerPolicy.AlwaysWhenReady || data.IsAura) return true;
        if (data.IsSelfHeal) return caster.CurrentHealth < caster.MaxHealth;
        using PooledList<UnitBase> targets = TakeEligibleTargets(data, caster);
        return targets.Items.Count > 0;
    }

    /// <summary>Plays a tune once. It ends when its effect is over.</summary>
    /// <param name="isActive">Whether it may go on; null for always.</param>
    /// <returns>Damage dealt or health given back; 0 where projectiles carry it.</returns>
    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    public static async ValueTask<float> ExecuteAsync(BattleSpellRuntimeState? state, UnitBase? caster, Func<bool>? isActive)
    {
        if (state?.Data is not { } data || !IsStanding(caster)) return 0;
        UnitBase? target = RequiresLockedTarget(data.effectType) ? FindSelectedTarget(data, caster) : null;
        Vector3 place = target?.GetCenterPosition() ?? default;
        using PooledList<UnitBase> all = data.effectType == SpellEffectType.AllTargetDamage ? TakeEligibleTargets(data, caster) : PooledList<UnitBase>.Take();
        PlayVFX(data.castVFX, caster, ResolveUnitVFXPosition(caster), null);
        PlayImmediateEffectVFX(data, caster, target, all.Items);

        if (!await DelayWhileActiveAsync(data.ResolvedEffectDelaySeconds, isActive) || !IsStanding(caster)) return 0;
        if (!data.UsesProjectileBullet) BattleAudio.PlaySpellEffect(data);
        switch (data.effectType)
        {
            case SpellEffectType.SelfHeal:
                return await ExecuteSelfHealAsync(data, state, caster, isActive);
            case SpellEffectType.SelfAura:
                return await ExecuteAuraAsync(data, state, caster, isActive);
            case SpellEffectType.SingleTargetDamage:
                return ApplyDamage(state, caster, target);
            case SpellEffectType.AllTargetDamage:
                return DamageLockedTargets(state, caster, all.Items);
            case SpellEffectType.TargetAreaDamage:
                return target == null ? 0 : DamageArea(data, state, caster, place);
            case SpellEffectType.RepeatedRandomTargetDamage or SpellEffectType.RepeatedTargetAreaDamage:
                return await ExecuteRepeatedAsync(data, state, caster, target, isActive);
            case SpellEffectType.PiercingLineDamage:
                if (target == null) return 0;
                return data.projectileBulletData == null ? DamagePiercingLine(data, state, caster, place.Y) : await LaunchPiercingProjectileAsync(data, state, caster, target);
            case SpellEffectType.ProjectileRainDamage:
                return target == null ? 0 : await ExecuteProjectileRainAsync(data, state, caster, place, isActive);
            case SpellEffectType.ProjectileDamageControlSecondaryDamage:
                return await ExecuteDamageControlSecondaryDamageAsync(data, state, caster, isActive);
            default:
                GLog.LogError($"=== BattleSpellExecutor: 未实现效果 {data.effectType} ===");
                return 0;
        }
    }

    /// <summary>Lets game time pass.</summary>
    /// <returns>False as soon as the playing may not go on.</returns>
    [AsyncMethodBuilder(typeof(FrameTaskBuilder<>))]
    private static async ValueTask<bool> DelayWhileActiveAsync(float seconds, Func<bool>? isActive)
    {
        if (!IsActive(isActive)) return false;
        for (float left = seconds; left > TimeTolerance; left -= Time.Delta)
        {
            await Wait.NextFrame();
            if (!IsActive(isActive)) return false;
        }
        return true;
    }

    private static bool IsActive(Func<bool>? isActive) => isActive == null || isActive();

    private static bool IsStanding([NotNullWhen(true)] UnitBase? unit) => unit.Exists() && !unit.isDead;

    /// <summary>A value of level one at the tune's own level.</summary>
    private static float ResolveOptionalLevelScaledValue(float levelOneValue, bool growsWithLevel, BattleSpellRuntimeState state) =>
        MathF.Max(0, levelOneValue) * (growsWithLevel ? MathF.Max(0, state.ResolvedEffectValueMultiplier) : 1);
}
