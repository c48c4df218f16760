using HammerHatch.Pets;

namespace HammerHatch.Battle;

// What an effect does to units. A blow may fell the pet, his hero or others, or end the fight, and each of these may set off another
// effect: nobody walks a list here that others may fill meanwhile.
public sealed partial class BattlePetSkillRuntime
{
    private readonly HashSet<(string Skill, Warning Kind, int Effect)> warnings = [];

    /// <summary>For the next walk over all opponents; null while one is under way.</summary>
    private List<UnitBase>? targetBuffer = [];

    private enum Warning
    {
        Time,
        Range,
        Unsupported,
    }

    private void DealDamage(in BattlePetSkillEffectSnapshot effect, UnitBase? currentTarget)
    {
        if (effect.Target == PetSkillTarget.CurrentTarget) Strike(currentTarget, effect.Value);
        if (effect.Target != PetSkillTarget.AllEnemies) return;
        List<UnitBase> targets = TakeOpponents();
        for (int i = 0; i < targets.Count; i++) Strike(targets[i], effect.Value);
        GiveBack(targets);
    }

    private void Strike(UnitBase? target, float multiplier)
    {
        if (!IsAlive(target)) return;
        // Whom the blow fells may be gone afterwards.
        Vector3 place = target.GetCenterPosition();
        if (pet!.DealDirectSkillDamage(target, pet.Damage * multiplier).IsHit) show.Hit(place);
    }

    private void Heal(UnitBase? target, float share)
    {
        if (!IsAlive(target) || !(share > 0)) return;
        target.Heal(target.MaxHealth * share);
        show.Heal(target);
    }

    /// <summary>Changes a unit until the handle is disposed; null where the effect cannot do that.</summary>
    private BattleEffectHandle? ApplyPersistentEffect(BattlePetSkillSnapshot skill, int index)
    {
        BattlePetSkillEffectSnapshot effect = skill.Effects[index];
        if (ResolveSingleTarget(effect.Target) is not { } target)
        {
            WarnUnsupported(skill, index, $"目标 {effect.Target} 无法解析为单体");
            return null;
        }
        switch (effect.EffectType)
        {
            case PetSkillEffectType.StatModifier:
                if (AttributeOf(effect.Stat) is { } attribute) return target.AddBattleAttributePercentModifier(attribute, effect.Value);
                WarnUnsupported(skill, index, $"属性 {effect.Stat} 尚未接入");
                return null;
            case PetSkillEffectType.DamageReduction:
                return target.AddBattleDamageReduction(effect.Value);
            case PetSkillEffectType.DamageRedirect:
                return owner!.AddBattleDamageRedirect(pet, effect.Value, slotPriority);
            case PetSkillEffectType.DamageTakenModifier:
                return target.AddBattleIncomingDamageModifier(effect.Value);
            default:
                WarnUnsupported(skill, index, $"持续效果 {effect.EffectType} 尚未接入");
                return null;
        }
    }

    /// <summary>All whom the pet may fight now.</summary>
    private List<UnitBase> TakeOpponents()
    {
        List<UnitBase> targets = targetBuffer ?? [];
        targetBuffer = null;
        BattleUnitRegistry.FillOpponents(pet, targets);
        return targets;
    }

    private void GiveBack(List<UnitBase> targets)
    {
        targets.Clear();
        targetBuffer = targets;
    }

    /// <summary>Effects on everybody within a range have no range yet.</summary>
    private bool ShouldSkipRangeEffect(BattlePetSkillSnapshot skill, int index)
    {
        if (skill.Effects[index].Target != PetSkillTarget.EnemiesInRange) return false;
        if (warnings.Add((skill.SkillId, Warning.Range, index))) Tell($"范围效果缺少半径配置，已跳过 skill={skill.SkillId}, effect={index + 1}");
        return true;
    }

    /// <summary>Whether it is decided when the trick is ready and how long it lasts.</summary>
    private bool HasTimes(BattlePetSkillSnapshot skill)
    {
        if (skill.CooldownMode != PetSkillTimeMode.Unconfigured && skill.DurationMode != PetSkillTimeMode.Unconfigured) return true;
        if (warnings.Add((skill.SkillId, Warning.Time, 0))) Tell("主动技能时间未配置，已跳过 skill=" + skill.SkillId);
        return false;
    }

    private void WarnUnsupported(BattlePetSkillSnapshot skill, int index, FormattableString reason)
    {
        if (warnings.Add((skill.SkillId, Warning.Unsupported, index))) Tell(FormattableString.Invariant($"{FormattableString.Invariant(reason)} skill={skill.SkillId}, effect={index + 1}"));
    }

    /// <summary>For whoever writes tricks; nothing is wrong for the player.</summary>
    private static void Tell(string text) => GLog.Log("=== BattlePetSkillRuntime: " + text + " ===");
}
