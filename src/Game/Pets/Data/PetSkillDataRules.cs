/*
 * Checks that a trick's row is sound and says in words what is wrong with it.
 * PetSkillData.TryValidate goes through the id, text keys, modes and times, then hands the effects
 * one by one to PetSkillEffectData.TryValidate, which puts the effect's number before what its own
 * FindFault says. The first fault ends the search, and an empty string stands for none. Undecided
 * times of an active trick are no fault: ConfigurationWarning reports them apart, and the row
 * still passes.
 */
using System.Globalization;

namespace HammerHatch.Pets;

// What a trick must hold before a pet can learn it.
public partial class PetSkillData : IValidatedRow
{
    /// <summary>
    /// The fault text in FindFault spells this prefix out, so a change here must be made there too,
    /// and in the names of the rows.
    /// </summary>
    public const string RequiredIdPrefix = "pet_skill_";

    /// <summary>A trick that waits for a decision about its times: it is sound, but no pet ever uses it.</summary>
    public bool HasConfigurationWarning => ConfigurationWarning.Length > 0;

    /// <summary>Which times are not decided; "" for none.</summary>
    public string ConfigurationWarning => mode != PetSkillMode.Active ? "" : (cooldownMode, durationMode) switch
    {
        (PetSkillTimeMode.Unconfigured, PetSkillTimeMode.Unconfigured) => Fault("冷却时间和持续时间尚未配置。", "is never used: nobody has decided on its cooldown and duration"),
        (PetSkillTimeMode.Unconfigured, _) => Fault("冷却时间尚未配置。", "is never used: nobody has decided on its cooldown"),
        (_, PetSkillTimeMode.Unconfigured) => Fault("持续时间尚未配置。", "is never used: nobody has decided on its duration"),
        _ => "",
    };

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault();
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (!IsValidId(skillId) || skillId != Name)
            return Fault("技能 ID 必须与资源名一致，以 pet_skill_ 开头，且只包含小写字母、数字和下划线。", "must be called like its row: pet_skill_ and small letters, digits and underscores");
        if (!IsValidTextKey(displayNameKey)) return Fault("名称本地化 Key 无效。", "has no valid displayNameKey");
        if (!IsValidTextKey(descriptionKey)) return Fault("描述本地化 Key 无效。", "has no valid descriptionKey");
        if (!Enum.IsDefined(mode) || !Enum.IsDefined(cooldownMode) || !Enum.IsDefined(durationMode)) return Fault("主被动或时间模式无效。", "has no valid mode");
        // Both numbers are checked even where their mode does not count them, so -1 under None is
        // refused. IsFinite is needed for infinity, which would pass >= 0.
        if (!(float.IsFinite(cooldownSeconds) && cooldownSeconds >= 0 && float.IsFinite(durationSeconds) && durationSeconds >= 0))
            return Fault("冷却时间和持续时间必须是非负有限数字。", "needs a cooldown and a duration from 0 up");
        if (cooldownMode == PetSkillTimeMode.Seconds && cooldownSeconds <= 0) return Fault("冷却模式为 Seconds 时，冷却时间必须大于 0。", "counts its cooldown, which must be above 0");
        if (durationMode == PetSkillTimeMode.Seconds && durationSeconds <= 0) return Fault("持续模式为 Seconds 时，持续时间必须大于 0。", "counts its duration, which must be above 0");
        // Unconfigured is refused here as well, so ConfigurationWarning can give "" for a passive
        // trick without looking at its times.
        if (mode == PetSkillMode.Passive && (cooldownMode != PetSkillTimeMode.None || durationMode != PetSkillTimeMode.None))
            return Fault("被动技能的冷却和持续模式必须为 None。", "is always at work, so it has neither cooldown nor duration");
        if (effects is not { Count: > 0 }) return Fault("至少需要配置一条结构化效果。", "does nothing");
        for (int i = 0; i < effects.Count; i++)
        {
            if (effects[i] is not { } effect) return Fault(string.Create(CultureInfo.InvariantCulture, $"效果 {i + 1} 为空。"), $"effect {i + 1} is missing");
            if (!effect.TryValidate(i, out string error)) return error;
        }
        return "";
    }

    /// <summary>
    /// The prefix alone is refused, since something must follow it. For a null id the first test
    /// yields null, which is not true, and the rest is skipped.
    /// </summary>
    private static bool IsValidId(string? id) =>
        id?.StartsWith(RequiredIdPrefix, StringComparison.Ordinal) == true && id.Length > RequiredIdPrefix.Length
        && id.All(letter => char.IsAsciiLetterLower(letter) || char.IsAsciiDigit(letter) || letter == '_');

    /// <summary>"subject:name", in small letters.</summary>
    private static bool IsValidTextKey(string? key)
    {
        // A null key and one without a colon both give -1, so the test below refuses them together
        // with an empty subject, and key cannot be null after it. In "pets:" the colon is at 4,
        // the last place, so the name is missing.
        int colon = key?.IndexOf(':') ?? -1;
        if (colon < 1 || colon == key!.Length - 1) return false;
        // The colon found is the first one; a second is no allowed letter, so "a:b:c" fails at
        // index 3.
        for (int i = 0; i < key.Length; i++)
            if (i != colon && !char.IsAsciiLetterLower(key[i]) && !char.IsAsciiDigit(key[i]) && key[i] is not ('-' or '.' or '_')) return false;
        return true;
    }
}

public partial class PetSkillEffectData
{
    /// <summary>False with the first fault.</summary>
    /// <param name="index">Its place among the effects of its trick, from 0.</param>
    public bool TryValidate(int index, out string error)
    {
        string fault = FindFault();
        // The fault is joined straight to the number, which is why the English texts in FindFault
        // begin with a space. Index 0 is reported as effect 1.
        error = fault.Length == 0 ? "" : Fault(string.Create(CultureInfo.InvariantCulture, $"效果 {index + 1}{fault}"), $"effect {index + 1}{fault}");
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (!Enum.IsDefined(effectType) || !Enum.IsDefined(trigger) || !Enum.IsDefined(target) || !Enum.IsDefined(stat))
            return Fault("包含未定义枚举。", " has no valid type, trigger, target or stat");
        // One NaN or infinity spoils the sum, so a single test covers six numbers; finite ones
        // whose sum overflows are refused too. It must stay before the comparisons, because NaN <
        // 0 is false and would slip through.
        if (!float.IsFinite(value + secondaryValue + intervalSeconds + resetAfterSeconds + healthThreshold + maxAttackRatio)) return Fault("包含无效数字。", " holds what is no number");
        // value and secondaryValue may still be negative here and hitCount may be 0; the type
        // decides on them below.
        if (intervalSeconds < 0 || resetAfterSeconds < 0 || maxAttackRatio < 0 || maxStacks < 1 || hitCount < 0)
            return Fault("的次数、层数或时间不能为负数。", " needs numbers and times from 0 up, and at least one stack");
        // Tests just the numbers that matter to the type. A StatModifier passes with -0.5 and
        // fails with -1. Undefined types were refused above, so the last arm catches a type that
        // is added to the enum without a rule here.
        return effectType switch
        {
            PetSkillEffectType.StatModifier => value > -1 ? "" : Fault("的属性百分比必须大于 -100%。", " cannot take more than everything"),
            PetSkillEffectType.AttackSequence => secondaryValue > -1 && value > 0 && hitCount >= 1 ? ""
                : Fault("必须配置正数攻击倍率、攻击次数，命中修正必须大于 -100%。", " needs a strength and a number of blows above 0"),
            PetSkillEffectType.DamageByAttack or PetSkillEffectType.HealMaxHealth => value > 0 ? "" : Fault("的倍率必须大于 0。", " needs a value above 0"),
            PetSkillEffectType.PeriodicHealMaxHealth => value > 0 && intervalSeconds > 0 ? "" : Fault("必须配置正数恢复比例和触发间隔。", " needs a value and an interval above 0"),
            PetSkillEffectType.Taunt => "",
            PetSkillEffectType.DamageReduction or PetSkillEffectType.DamageRedirect => value is >= 0 and <= 1 ? "" : Fault("的比例必须处于 0 到 1 之间。", " needs a value from 0 to 1"),
            PetSkillEffectType.StoredDamageRelease => value is >= 0 and <= 1 && maxAttackRatio > 0 ? ""
                : Fault("必须配置 0 到 1 的储伤比例和正数伤害上限。", " needs a value from 0 to 1 and a limit above 0"),
            PetSkillEffectType.ConditionalDamageBonus => value >= 0 && healthThreshold is > 0 and <= 1 ? ""
                : Fault("必须配置非负增伤和 0 到 1 的生命阈值。", " needs a value from 0 up and a threshold from 0 to 1"),
            PetSkillEffectType.DamageTakenModifier => value >= 0 ? "" : Fault("的承伤增幅不能为负数。", " needs a value from 0 up"),
            _ => Fault("的效果类型尚未支持。", " has no valid type"),
        };
    }
}
