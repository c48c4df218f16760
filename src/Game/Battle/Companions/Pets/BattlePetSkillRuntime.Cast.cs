/*
 * Carries the active skill of a pet from the question whether it has a use to the release of what
 * it changed. Tick asks CanCastActiveSkill and then calls CastActiveSkill, which sets the clock
 * and sends each OnCast effect through Perform. While isCasting holds, Tick calls TickActiveCast
 * instead of counting down the cooldown. Handles, taunted units and periodic heals gather in three
 * lists that belong to the current cast. CancelActiveCast empties them, whether the time ran out,
 * the wave ended or Stop was called.
 */
using System.Runtime.InteropServices;
using HammerHatch.Pets;

namespace HammerHatch.Battle;

// The trick that the pet uses.
public sealed partial class BattlePetSkillRuntime
{
    /// <summary>
    /// Floor in seconds for the step between periodic heals. With an interval of zero NextAt would
    /// stand still and the loop in TickActiveCast would not end.
    /// </summary>
    private const float ShortestInterval = 0.01f;

    /// <summary>What ends with the cast.</summary>
    private readonly List<BattleEffectHandle> castHandles = [];

    /// <summary>Who is made to fight the pet until the cast ends. The cast itself is the reason, which spares a handle for each.</summary>
    private readonly List<UnitBase> taunted = [];
    private readonly List<PeriodicEffectState> periodicEffects = [];
    private bool isCasting;

    /// <summary>Seconds.</summary>
    private float castElapsed, castDuration;

    /// <summary>A pet begins its trick.</summary>
    public static event Action? TrickUsed;

    private struct PeriodicEffectState
    {
        public BattlePetSkillEffectSnapshot Effect;

        /// <summary>Seconds of the cast at which it comes next.</summary>
        public float NextAt;
    }

    /// <summary>Whether there is a use for it now: one effect with somebody to hurt or to heal is enough.</summary>
    private bool CanCastActiveSkill(BattlePetSkillSnapshot? skill)
    {
        // A null skill fails here too, so Tick can hand the skill on to CastActiveSkill without a
        // check of its own.
        if (skill is not { Effects.Count: > 0 } || !HasTimes(skill) || BattleUnitRegistry.FindNearestOpponent(pet, 0) == null) return false;
        for (int i = 0; i < skill.Effects.Count; i++)
            if (!ShouldSkipRangeEffect(skill, i) && HasUse(skill.Effects[i])) return true;
        return false;
    }

    /// <summary>
    /// Healing counts only while the target lacks health, but stat and damage modifiers count at
    /// any time: a skill with a heal and a StatModifier is cast at full health too. Damage to
    /// AllEnemies needs no search, as the caller has already found an opponent.
    /// </summary>
    private bool HasUse(in BattlePetSkillEffectSnapshot effect) => effect.EffectType switch
    {
        PetSkillEffectType.AttackSequence or PetSkillEffectType.DamageByAttack => effect.Target == PetSkillTarget.AllEnemies || ResolveSingleTarget(effect.Target) != null,
        PetSkillEffectType.HealMaxHealth or PetSkillEffectType.PeriodicHealMaxHealth =>
            ResolveSingleTarget(effect.Target) is { } target && IsAlive(target) && target.CurrentHealth < target.MaxHealth,
        PetSkillEffectType.Taunt => effect.Target == PetSkillTarget.AllEnemies,
        _ => true,
    };

    private void CastActiveSkill(BattlePetSkillSnapshot skill)
    {
        // Set before any effect runs, because a blow may lead to Stop, which resets it. It stands
        // still during the cast: a resolved cooldown of 8 and a duration of 3 put 11 seconds
        // between two casts.
        cooldownRemaining = ResolveCooldown(skill);
        (isCasting, castElapsed, castDuration) = (true, 0, skill.DurationMode == PetSkillTimeMode.Seconds ? MathF.Max(0, skill.DurationSeconds) : 0);
        show.Cast(skill.SkillId);
        TrickUsed?.Invoke();
        // Chosen once for all blows of this cast. If the first effect fells it, later ones aimed
        // at the current target strike nobody, while heals and modifiers look up their target
        // anew.
        UnitBase? target = ResolveCurrentTarget();
        // The first blow may end the pet, and with it the rest.
        for (int i = 0; i < skill.Effects.Count && isStarted; i++)
            if (skill.Effects[i].Trigger == PetSkillTrigger.OnCast && !ShouldSkipRangeEffect(skill, i)) Perform(skill, i, target);
        // Without a duration the cast ends within this call, and whatever Hold kept is released at
        // once.
        if (castDuration <= 0) CancelActiveCast();
    }

    private void Perform(BattlePetSkillSnapshot skill, int index, UnitBase? currentTarget)
    {
        BattlePetSkillEffectSnapshot effect = skill.Effects[index];
        switch (effect.EffectType)
        {
            case PetSkillEffectType.AttackSequence:
                Attack(effect, currentTarget);
                break;
            case PetSkillEffectType.DamageByAttack:
                DealDamage(effect, currentTarget);
                break;
            case PetSkillEffectType.HealMaxHealth:
                Heal(ResolveSingleTarget(effect.Target), effect.Value);
                break;
            case PetSkillEffectType.PeriodicHealMaxHealth:
                // The first heal comes one interval into the cast, not at its start.
                if (isCasting && castDuration > 0) periodicEffects.Add(new PeriodicEffectState { Effect = effect, NextAt = MathF.Max(ShortestInterval, effect.IntervalSeconds) });
                break;
            case PetSkillEffectType.Taunt:
                if (effect.Target == PetSkillTarget.AllEnemies) Taunt();
                else WarnUnsupported(skill, index, $"嘲讽仅支持 AllEnemies");
                break;
            case PetSkillEffectType.StatModifier or PetSkillEffectType.DamageReduction or PetSkillEffectType.DamageRedirect or PetSkillEffectType.DamageTakenModifier:
                Hold(ApplyPersistentEffect(skill, index), effect);
                break;
            default:
                WarnUnsupported(skill, index, $"主动效果 {effect.EffectType} 尚未接入");
                break;
        }
    }

    private void Attack(in BattlePetSkillEffectSnapshot effect, UnitBase? target)
    {
        // The place is read before the blows because the target may be gone after them. Life is
        // checked again before each hit, so the rest of the sequence is dropped once the target
        // falls, and several hits still show only one effect.
        if (!IsAlive(target)) return;
        Vector3 place = target.GetCenterPosition();
        bool hasHit = false;
        for (int hit = 0; hit < effect.HitCount && IsAlive(target); hit++) hasHit |= pet!.DealSkillAttack(target, effect.Value, effect.SecondaryValue).IsHit;
        if (hasHit) show.Hit(place);
    }

    /// <summary>Keeps an effect until the cast ends; a blow of this very cast may have ended it.</summary>
    private void Hold(BattleEffectHandle? handle, in BattlePetSkillEffectSnapshot effect)
    {
        if (handle == null) return;
        // Added before the check so that End disposes a late handle as well. The loop in
        // CastActiveSkill watches only isStarted, so it goes on after EndWaveCombat has already
        // ended the cast.
        castHandles.Add(handle);
        if (!isCasting) End(castHandles);
        else if (castDuration > 0 && effect.EffectType is PetSkillEffectType.DamageReduction or PetSkillEffectType.DamageRedirect)
            show.Protect(effect.EffectType == PetSkillEffectType.DamageRedirect ? owner : ResolveSingleTarget(effect.Target));
    }

    private void Taunt()
    {
        // Only CancelActiveCast lifts a taunt, so none may begin without a running cast that
        // lasts.
        if (!isCasting || castDuration <= 0) return;
        List<UnitBase> targets = TakeOpponents();
        foreach (UnitBase target in targets)
        {
            target.SetBattleTargetOverride(pet, this);
            taunted.Add(target);
        }
        GiveBack(targets);
        show.Taunt();
    }

    private void TickActiveCast(float deltaTime)
    {
        // Capped at the duration, so that a heal due exactly at the end still comes but none after
        // it. With duration 3, elapsed 2.9 and a step of 0.5, time is 3, not 3.4.
        float time = MathF.Min(castDuration, castElapsed + deltaTime);
        for (int i = 0; i < periodicEffects.Count; i++)
        {
            // The state is a struct, so NextAt must be moved on in the list itself; in a copy the
            // change would be lost.
            ref PeriodicEffectState periodic = ref CollectionsMarshal.AsSpan(periodicEffects)[i];
            // A long frame makes up for each heal it passed: with interval 0.5 and time 1.2, those
            // at 0.5 and 1.0 both come, and the next is due at 1.5.
            for (; periodic.NextAt <= time; periodic.NextAt += MathF.Max(ShortestInterval, periodic.Effect.IntervalSeconds))
                Heal(ResolveSingleTarget(periodic.Effect.Target), periodic.Effect.Value);
        }
        castElapsed = time;
        if (time >= castDuration) CancelActiveCast();
    }

    /// <summary>
    /// Also called when nothing is being cast, so each step must bear empty lists. Taunted units
    /// may have vanished meanwhile, hence the check before their override is cleared with the same
    /// key that set it.
    /// </summary>
    private void CancelActiveCast()
    {
        isCasting = false;
        periodicEffects.Clear();
        for (int i = taunted.Count - 1; i >= 0; i--)
            if (taunted[i].Exists()) taunted[i].ClearBattleTargetOverride(this);
        taunted.Clear();
        End(castHandles);
        show.EndCast();
    }
}
