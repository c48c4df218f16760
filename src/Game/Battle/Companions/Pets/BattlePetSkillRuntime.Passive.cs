/*
 * Puts the passive skills of a pet to work and answers its attacks, kills and death. Start
 * subscribes the handlers and calls ApplyPassiveSkills, which sorts the effects by trigger:
 * lasting ones leave a handle in passiveHandles, stacking ones a state in passiveStacks. OnKill
 * and OnDeath effects leave nothing behind and are looked up in the loadout when the event comes.
 * Tick lets stacks run out through TickStacks, and Stop releases both lists.
 */
using HammerHatch.Pets;

namespace HammerHatch.Battle;

// Tricks that are always at work, and those that answer to what happens.
public sealed partial class BattlePetSkillRuntime
{
    private readonly List<BattleEffectHandle> passiveHandles = [];
    private readonly List<PassiveStackState> passiveStacks = [];

    /// <summary>What adds up with every normal attack, and is gone when none comes for a while.</summary>
    private sealed class PassiveStackState(BattlePetSkillEffectSnapshot effect)
    {
        public readonly BattlePetSkillEffectSnapshot Effect = effect;

        /// <summary>One for each time that it was added.</summary>
        public readonly List<BattleEffectHandle> Handles = [];
        /// <summary>
        /// Seconds left for all stacks of this effect together; they have no times of their own.
        /// </summary>
        public float ResetRemaining;
    }

    private void ApplyPassiveSkills()
    {
        // The result is dropped on purpose: this walk only brings the warning about missing ranges
        // at the start instead of at the first cast.
        if (loadout.ActiveSkill is { } active)
            for (int i = 0; i < active.Effects.Count; i++) ShouldSkipRangeEffect(active, i);
        foreach (BattlePetSkillSnapshot skill in loadout.PassiveSkills)
            for (int i = 0; i < skill.Effects.Count; i++)
                if (!ShouldSkipRangeEffect(skill, i)) ApplyPassiveEffect(skill, i);
    }

    private void ApplyPassiveEffect(BattlePetSkillSnapshot skill, int index)
    {
        BattlePetSkillEffectSnapshot effect = skill.Effects[index];
        switch (effect.Trigger)
        {
            case PetSkillTrigger.Always:
                // Null means that the effect could not be applied, and the warning has been given
                // by then.
                if (ApplyPersistentEffect(skill, index) is { } lasting) passiveHandles.Add(lasting);
                break;
            case PetSkillTrigger.OnNormalAttack:
                if (effect.EffectType == PetSkillEffectType.StatModifier) passiveStacks.Add(new PassiveStackState(effect));
                else WarnUnsupported(skill, index, $"OnNormalAttack 仅支持属性叠层");
                break;
            // Nothing to prepare, since ExecuteTriggeredPassiveEffects finds these by their
            // trigger.
            case PetSkillTrigger.OnKill or PetSkillTrigger.OnDeath:
                break;
            case PetSkillTrigger.OnOwnerDamaged:
                // The redirect is set up once and stays until Stop; no handler here waits for the
                // owner to be hurt.
                if (effect.EffectType == PetSkillEffectType.DamageRedirect) passiveHandles.Add(owner!.AddBattleDamageRedirect(pet, effect.Value, slotPriority));
                else WarnUnsupported(skill, index, $"主人受伤触发只支持伤害转移");
                break;
            case PetSkillTrigger.AgainstLowHealthTarget:
                if (effect.EffectType != PetSkillEffectType.ConditionalDamageBonus) WarnUnsupported(skill, index, $"低血量触发只支持条件增伤");
                else
                {
                    float threshold = effect.HealthThreshold;
                    // The share must be strictly below the threshold: a target at exactly half its
                    // health gets no bonus from a threshold of 0.5. MaxHealth is checked first to
                    // keep zero out of the division.
                    passiveHandles.Add(pet!.AddBattleOutgoingDamageBonus(effect.Value,
                        target => target.Exists() && target.MaxHealth > 0 && target.CurrentHealth / target.MaxHealth < threshold));
                }
                break;
            default:
                WarnUnsupported(skill, index, $"被动触发条件 {effect.Trigger} 尚未接入");
                break;
        }
    }

    private void HandleNormalAttack(UnitBase attacker, UnitBase target)
    {
        foreach (PassiveStackState stack in passiveStacks)
        {
            // Refilled even when no stack can be added, so steady attacks keep a full set alive.
            // With MaxStacks 3, the fourth attack adds no handle but starts the time again.
            stack.ResetRemaining = MathF.Max(0, stack.Effect.ResetAfterSeconds);
            if (stack.Handles.Count < stack.Effect.MaxStacks && AttributeOf(stack.Effect.Stat) is { } attribute)
                stack.Handles.Add(pet!.AddBattleAttributePercentModifier(attribute, stack.Effect.Value));
        }
    }

    private void TickStacks(float deltaTime)
    {
        foreach (PassiveStackState stack in passiveStacks)
        {
            if (stack.Handles.Count == 0) continue;
            stack.ResetRemaining = MathF.Max(0, stack.ResetRemaining - deltaTime);
            // All stacks fall together, not one by one. A ResetAfterSeconds of zero or less ends
            // them at the next tick.
            if (stack.ResetRemaining <= 0) End(stack.Handles);
        }
    }

    private void HandlePetKilledUnit(UnitBase killer, UnitBase victim) => ExecuteTriggeredPassiveEffects(PetSkillTrigger.OnKill);

    private void HandlePetDied(UnitBase unit, UnitBase? killer)
    {
        // Comes before Stop, so that the last effects run while passive modifiers and stacks are
        // still held.
        ExecuteTriggeredPassiveEffects(PetSkillTrigger.OnDeath);
        Stop();
    }

    /// <summary>
    /// A blow dealt here may kill and so enter this method again through OnKill. The walk goes over
    /// the loadout, which no effect here adds to.
    /// </summary>
    private void ExecuteTriggeredPassiveEffects(PetSkillTrigger trigger)
    {
        foreach (BattlePetSkillSnapshot skill in loadout.PassiveSkills)
        {
            for (int i = 0; i < skill.Effects.Count; i++)
            {
                BattlePetSkillEffectSnapshot effect = skill.Effects[i];
                if (effect.Trigger != trigger || ShouldSkipRangeEffect(skill, i)) continue;
                // The target is looked up for each effect, so after a kill the next blow can go to
                // the nearest opponent instead.
                if (effect.EffectType == PetSkillEffectType.DamageByAttack) DealDamage(effect, ResolveCurrentTarget());
                else if (effect.EffectType == PetSkillEffectType.HealMaxHealth) Heal(ResolveSingleTarget(effect.Target), effect.Value);
                else WarnUnsupported(skill, i, $"事件效果 {effect.EffectType} 尚未接入");
            }
        }
    }
}
