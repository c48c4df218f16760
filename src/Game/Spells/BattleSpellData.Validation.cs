using System.Globalization;

namespace HammerHatch.Spells;

// What can be wrong with a row. The first fault is told.
public sealed partial class BattleSpellData
{
    private const string NamePrefix = "battle_spell_";
    private const int CodeLength = 4, KindsPerRarity = 1000;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>Whether the number in its name tells its rarity: "battle_spell_2015" is the fifteenth Rare one.</summary>
    public bool TryValidateRarityCode(out string error)
    {
        error = FindNameFault() ?? "";
        return error.Length == 0;
    }

    private string? FindFault()
    {
        if (string.IsNullOrEmpty(spellName)) return "spellName 为空";
        if (string.IsNullOrEmpty(displayKey)) return "displayKey 为空";
        if (rarity is < Rarity.Common or > Rarity.Arcane) return "rarity 无效：" + rarity;
        if (FindNameFault() is { } fault) return fault;
        if (cooldownSeconds <= 0) return "cooldownSeconds 必须大于 0";
        if (effectDelaySeconds < 0) return "effectDelaySeconds 不能小于 0";
        if (effectValue < 0) return "effectValue 不能小于 0";
        if (IsSelfHeal) return FindHealFault();
        if (IsAura) return FindAuraFault();
        if (effectValue <= 0) return "伤害技能的固定伤害必须大于 0";
        if (UsesArea && effectRadius <= 0) return "范围技能 effectRadius 必须大于 0";
        if (IsPiercingLine && lineWidth <= 0) return "穿透技能 lineWidth 必须大于 0";
        if (IsRepeated && (repeatCount < 1 || repeatIntervalSeconds < 0)) return "多段技能重复次数或间隔无效";
        if (IsProjectileRain) return FindRainFault();
        return IsDamageControlSecondaryDamage ? FindSequenceFault() : null;
    }

    private string? FindNameFault()
    {
        if (spellName != Name || spellName.Length != NamePrefix.Length + CodeLength || !spellName.StartsWith(NamePrefix, StringComparison.Ordinal))
            return "spellName 必须与资源名一致，并使用 battle_spell_0001 格式";
        string code = spellName[NamePrefix.Length..];
        if (!int.TryParse(code, NumberStyles.None, CultureInfo.InvariantCulture, out int number) || number % KindsPerRarity == 0) return "spellName 编号无效：" + spellName;
        int expected = rarity - Rarity.Common;
        return number / KindsPerRarity == expected ? null
            : string.Create(CultureInfo.InvariantCulture, $"spellName 稀有度代号不匹配：{rarity} 应使用 {expected}xxx，当前为 {code}");
    }

    private string? FindHealFault()
    {
        if (effectValue <= 0) return "治疗技能主要数值必须大于 0";
        return selfHealDurationSeconds <= 0 || selfHealTickIntervalSeconds <= 0 ? "分段治疗的持续时间和跳字间隔必须大于 0" : null;
    }

    private string? FindRainFault()
    {
        if (projectileBulletData == null) return "投射物雨技能必须配置 BulletData";
        bool isSound = projectileCount >= 1 && projectileAreaSize is { X: > 0, Y: > 0 } && projectileMinimumSpacing >= 0 && projectileIntervalSeconds >= 0
            && projectileHorizontalOffset <= 0 && projectileSpawnHeight > 0;
        return isSound ? null : "投射物雨配置无效；入射偏移必须位于落点左上方";
    }

    private string? FindSequenceFault()
    {
        if (projectileBulletData == null) return "伤害·控制·二段伤害模板必须配置一段投射物 BulletData";
        if (effectVFX == null) return "伤害·控制·二段伤害模板必须配置二段效果 VFX";
        bool isSound = Enum.IsDefined(controlType) && primaryProjectileFlightDurationSeconds > 0 && controlDurationSeconds >= 0 && sequenceTargetCount >= 1
            && primaryProjectileLaunchIntervalSeconds >= 0 && primaryProjectileEntryAngleDegrees is >= 1 and <= 80
            && primaryProjectileOffscreenViewportPadding >= 0 && secondaryDamage >= 0;
        return isSound ? null : "伤害·控制·二段伤害模板的目标、投射物、控制或二段伤害配置无效";
    }

    private string? FindAuraFault()
    {
        bool hasEffect = periodicHeal || boostAttackSpeed || flatDamageReduction > 0 || damageBonus > 0 || visualScaleMultiplier > 1;
        if (!hasEffect || durationSeconds <= 0) return "持续技能需要有效持续时间和至少一种持续效果";
        if (periodicHeal && effectValue <= 0) return "周期治疗开启时主要数值必须大于 0";
        if (boostAttackSpeed && effectValue <= 0) return "攻击速度提升开启时主要数值必须大于 0";
        return periodicHeal && periodicIntervalSeconds <= 0 ? "周期治疗间隔必须大于 0" : null;
    }
}
