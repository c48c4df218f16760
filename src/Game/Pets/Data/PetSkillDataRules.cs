using System.Globalization;

namespace HammerHatch.Pets;

// What a trick must hold before a pet can learn it.
public partial class PetSkillData : IValidatedRow
{
    public const string RequiredIdPrefix = "pet_skill_";

    /// <summary>A trick that waits for a decision about its times: it is sound, but no pet ever uses it.</summary>
    public bool HasConfigurationWarning => ConfigurationWarning.Length > 0;

    /// <summary>Which times are not decided; "" for none.</summary>
    public string ConfigurationWarning => mode != PetSkillMode.Active ? "" : (cooldownMode, durationMode) switch
    {
        (PetSkillTimeMode.Unconfigured, PetSkillTimeMode.Unconfigured) => "冷却时间和持续时间尚未配置。",
        (PetSkillTimeMode.Unconfigured, _) => "冷却时间尚未配置。",
        (_, PetSkillTimeMode.Unconfigured) => "持续时间尚未配置。",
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
        if (!IsValidId(skillId) || skillId != Name) return "技能 ID 必须与资源名一致，以 pet_skill_ 开头，且只包含小写字母、数字和下划线。";
        if (!IsValidTextKey(displayNameKey)) return "名称本地化 Key 无效。";
        if (!IsValidTextKey(descriptionKey)) return "描述本地化 Key 无效。";
        if (!Enum.IsDefined(mode) || !Enum.IsDefined(cooldownMode) || !Enum.IsDefined(durationMode)) return "主被动或时间模式无效。";
        if (!(float.IsFinite(cooldownSeconds) && cooldownSeconds >= 0 && float.IsFinite(durationSeconds) && durationSeconds >= 0)) return "冷却时间和持续时间必须是非负有限数字。";
        if (cooldownMode == PetSkillTimeMode.Seconds && cooldownSeconds <= 0) return "冷却模式为 Seconds 时，冷却时间必须大于 0。";
        if (durationMode == PetSkillTimeMode.Seconds && durationSeconds <= 0) return "持续模式为 Seconds 时，持续时间必须大于 0。";
        if (mode == PetSkillMode.Passive && (cooldownMode != PetSkillTimeMode.None || durationMode != PetSkillTimeMode.None)) return "被动技能的冷却和持续模式必须为 None。";
        if (effects is not { Count: > 0 }) return "至少需要配置一条结构化效果。";
        for (int i = 0; i < effects.Count; i++)
        {
            if (effects[i] is not { } effect) return string.Create(CultureInfo.InvariantCulture, $"效果 {i + 1} 为空。");
            if (!effect.TryValidate(i, out string error)) return error;
        }
        return "";
    }

    private static bool IsValidId(string? id) =>
        id?.StartsWith(RequiredIdPrefix, StringComparison.Ordinal) == true && id.Length > RequiredIdPrefix.Length
        && id.All(letter => char.IsAsciiLetterLower(letter) || char.IsAsciiDigit(letter) || letter == '_');

    /// <summary>"subject:name", in small letters.</summary>
    private static bool IsValidTextKey(string? key)
    {
        int colon = key?.IndexOf(':') ?? -1;
        if (colon < 1 || colon == key!.Length - 1) return false;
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
        error = fault.Length == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"效果 {index + 1}{fault}");
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (!Enum.IsDefined(effectType) || !Enum.IsDefined(trigger) || !Enum.IsDefined(target) || !Enum.IsDefined(stat)) return "包含未定义枚举。";
        if (!float.IsFinite(value + secondaryValue + intervalSeconds + resetAfterSeconds + healthThreshold + maxAttackRatio)) return "包含无效数字。";
        if (intervalSeconds < 0 || resetAfterSeconds < 0 || maxAttackRatio < 0 || maxStacks < 1 || hitCount < 0) return "的次数、层数或时间不能为负数。";
        return effectType switch
        {
            PetSkillEffectType.StatModifier => value > -1 ? "" : "的属性百分比必须大于 -100%。",
            PetSkillEffectType.AttackSequence => secondaryValue > -1 && value > 0 && hitCount >= 1 ? "" : "必须配置正数攻击倍率、攻击次数，命中修正必须大于 -100%。",
            PetSkillEffectType.DamageByAttack or PetSkillEffectType.HealMaxHealth => value > 0 ? "" : "的倍率必须大于 0。",
            PetSkillEffectType.PeriodicHealMaxHealth => value > 0 && intervalSeconds > 0 ? "" : "必须配置正数恢复比例和触发间隔。",
            PetSkillEffectType.Taunt => "",
            PetSkillEffectType.DamageReduction or PetSkillEffectType.DamageRedirect => value is >= 0 and <= 1 ? "" : "的比例必须处于 0 到 1 之间。",
            PetSkillEffectType.StoredDamageRelease => value is >= 0 and <= 1 && maxAttackRatio > 0 ? "" : "必须配置 0 到 1 的储伤比例和正数伤害上限。",
            PetSkillEffectType.ConditionalDamageBonus => value >= 0 && healthThreshold is > 0 and <= 1 ? "" : "必须配置非负增伤和 0 到 1 的生命阈值。",
            PetSkillEffectType.DamageTakenModifier => value >= 0 ? "" : "的承伤增幅不能为负数。",
            _ => "的效果类型尚未支持。",
        };
    }
}
