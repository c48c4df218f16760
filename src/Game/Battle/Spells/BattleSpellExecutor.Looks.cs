using HammerHatch.Assets;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

// What is seen of a tune.
public static partial class BattleSpellExecutor
{
    /// <summary>What is seen on those whom it acts on, from the moment when it begins. Auras and second blows show theirs when they come.</summary>
    private static void PlayImmediateEffectVFX(BattleSpellData data, UnitBase caster, UnitBase? lockedTarget, List<UnitBase> lockedTargets)
    {
        switch (data.effectType)
        {
            case SpellEffectType.SelfHeal:
                PlayOn(caster, follows: true);
                break;
            case SpellEffectType.SingleTargetDamage or SpellEffectType.RepeatedRandomTargetDamage:
                PlayOn(lockedTarget, follows: true);
                break;
            case SpellEffectType.TargetAreaDamage or SpellEffectType.RepeatedTargetAreaDamage or SpellEffectType.ProjectileRainDamage:
                PlayOn(lockedTarget, follows: false);
                break;
            case SpellEffectType.PiercingLineDamage when !data.UsesProjectileBullet:
                PlayOn(lockedTarget, follows: false);
                break;
            case SpellEffectType.AllTargetDamage:
                foreach (UnitBase target in lockedTargets) PlayOn(target, follows: true);
                break;
        }

        void PlayOn(UnitBase? unit, bool follows)
        {
            if (IsStanding(unit)) PlayVFX(data.effectVFX, caster, ResolveUnitVFXPosition(unit), follows ? ResolveUnitFollowTransform(unit) : null);
        }
    }

    /// <summary>Shows an effect, mirrored for a caster who looks to the left: they are drawn for those who look to the right.</summary>
    /// <param name="followTarget">What it stays with; null for its place.</param>
    private static SceneObject? PlayVFX(VFXData? effect, UnitBase caster, Vector3 position, Transform? followTarget)
    {
        if (effect == null || !VFXManager.TryGetInstance(out VFXManager? effects)) return null;
        SceneObject? shown = effects.PlayVFX(effect.vfxKey, new Vector2(position.X, position.Y));
        if (shown == null) return null;
        if (caster.VisualRoot is { LocalScale.X: < 0 }) shown.Transform.LocalScale *= new Vector2(-1, 1);
        if (followTarget != null) shown.GetOrAdd<BattleSpellVFXFollowHandler>().Follow(followTarget);
        return shown;
    }

    /// <summary>Ends an effect that has no end of its own.</summary>
    private static void ReleaseEffectVFX(BattleSpellData data, SceneObject? shown)
    {
        if (shown.Exists() && data.effectVFX is { } effect && VFXManager.TryGetInstance(out VFXManager? effects) && effects.IsBattleVFXPrepared(effect.vfxKey))
            effects.ReleaseVFX(shown, effect.manageMode);
    }

    private static Vector3 ResolveUnitVFXPosition(UnitBase unit) => unit.TargetPoint?.Position ?? unit.GetCenterPosition();

    private static Transform ResolveUnitFollowTransform(UnitBase unit) => unit.TargetPoint ?? unit.RootTransform ?? unit.Transform;

    /// <summary>A second blow strikes the ground on which its target stands.</summary>
    private static Vector3 ResolveSecondaryEffectVFXPosition(UnitBase target) => target.RootTransform?.Position ?? target.GetCenterPosition();
}
