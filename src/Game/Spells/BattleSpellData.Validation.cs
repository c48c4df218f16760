/*
 * Checks a row before it may enter the table: AllBattleSpell.Initialize calls TryValidate and
 * leaves out a row that fails. The checks run from those that every kind must pass to those of one
 * kind, chosen by effectType through the properties that say what a tune is. They read the raw
 * values, not the resolved ones, which would hide a fault by pulling it into range. Each finder
 * returns null where it finds nothing, and nothing is changed or stored.
 */
using System.Globalization;

namespace HammerHatch.Spells;

// What can be wrong with a row. The first fault is told.
public sealed partial class BattleSpellData
{
    private const string NamePrefix = "battle_spell_";
    /// <summary>
    /// The four digits are split by KindsPerRarity: 2015 / 1000 = 2 stands for the rarity, and 2015
    /// % 1000 = 15 is the number within it, so 1 to 999 are free for each rarity.
    /// </summary>
    private const int CodeLength = 4, KindsPerRarity = 1000;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        // An empty error means valid, so a fault must never have an empty text, or its row would
        // pass.
        error = FindFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>Whether the number in its name tells its rarity: "battle_spell_2015" is the fifteenth Rare one.</summary>
    public bool TryValidateRarityCode(out string error)
    {
        error = FindNameFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>
    /// The order matters, since only the first fault is returned. Rarity is checked before the name
    /// because the name's number is compared with it, and the checks of one kind may rely on
    /// effectValue being no less than 0.
    /// </summary>
    private string? FindFault()
    {
        if (string.IsNullOrEmpty(spellName)) return Fault("spellName 为空", "has no spellName");
        if (string.IsNullOrEmpty(displayKey)) return Fault("displayKey 为空", "has no displayKey");
        if (rarity is < Rarity.Common or > Rarity.Arcane) return Fault("rarity 无效：" + rarity, $"has no valid rarity: {rarity}");
        if (FindNameFault() is { } fault) return fault;
        if (cooldownSeconds <= 0) return Fault("cooldownSeconds 必须大于 0", "needs a cooldownSeconds above 0");
        if (effectDelaySeconds < 0) return Fault("effectDelaySeconds 不能小于 0", "needs an effectDelaySeconds from 0 up");
        if (effectValue < 0) return Fault("effectValue 不能小于 0", "needs an effectValue from 0 up");
        // Healing and auras leave before the damage check. An aura may have an effectValue of 0,
        // for example when it only lowers the damage taken.
        if (IsSelfHeal) return FindHealFault();
        if (IsAura) return FindAuraFault();
        if (effectValue <= 0) return Fault("伤害技能的固定伤害必须大于 0", "needs a damage above 0");
        if (UsesArea && effectRadius <= 0) return Fault("范围技能 effectRadius 必须大于 0", "needs an effectRadius above 0");
        if (IsPiercingLine && lineWidth <= 0) return Fault("穿透技能 lineWidth 必须大于 0", "needs a lineWidth above 0");
        if (IsRepeated && (repeatCount < 1 || repeatIntervalSeconds < 0)) return Fault("多段技能重复次数或间隔无效", "has no valid number or interval of repeats");
        if (IsProjectileRain) return FindRainFault();
        // Kinds without values of their own to check, such as SingleTargetDamage, end here with
        // null.
        return IsDamageControlSecondaryDamage ? FindSequenceFault() : null;
    }

    private string? FindNameFault()
    {
        // The length is compared exactly, 13 characters of prefix and 4 of code, so the slice
        // below always yields four characters. Name is the row's own name, and the comparison
        // minds upper and lower case.
        if (spellName != Name || spellName.Length != NamePrefix.Length + CodeLength || !spellName.StartsWith(NamePrefix, StringComparison.Ordinal))
            return Fault("spellName 必须与资源名一致，并使用 battle_spell_0001 格式", "must be called like its row, in the form battle_spell_0001");
        string code = spellName[NamePrefix.Length..];
        // NumberStyles.None takes digits alone, so a code like "-015" or "+015" fails instead of
        // being read as a number. The remainder refuses 0000, 1000, 2000 and so on.
        if (!int.TryParse(code, NumberStyles.None, CultureInfo.InvariantCulture, out int number) || number % KindsPerRarity == 0)
            return Fault("spellName 编号无效：" + spellName, $"has no valid number in its name: {spellName}");
        // The distance from Common is the leading digit: Common itself takes 0, as in
        // battle_spell_0001.
        int expected = rarity - Rarity.Common;
        return number / KindsPerRarity == expected ? null
            : Fault(string.Create(CultureInfo.InvariantCulture, $"spellName 稀有度代号不匹配：{rarity} 应使用 {expected}xxx，当前为 {code}"),
                $"has a number that does not fit its rarity: {rarity} takes {expected}xxx, not {code}");
    }

    private string? FindHealFault()
    {
        // Zero passed the general check and is refused only here. An interval longer than the
        // duration is no fault; ResolvedSelfHealTickIntervalSeconds shortens it.
        if (effectValue <= 0) return Fault("治疗技能主要数值必须大于 0", "needs an effectValue above 0");
        return selfHealDurationSeconds <= 0 || selfHealTickIntervalSeconds <= 0 ? Fault("分段治疗的持续时间和跳字间隔必须大于 0", "needs a duration and an interval of its healing above 0") : null;
    }

    private string? FindRainFault()
    {
        if (projectileBulletData == null) return Fault("投射物雨技能必须配置 BulletData", "rains, but has no projectile");
        // An offset of 0 passes, so projectiles may fall straight down, but the height has to be
        // above 0. Count and spacing have no upper limit here.
        bool isSound = projectileCount >= 1 && projectileAreaSize is { X: > 0, Y: > 0 } && projectileMinimumSpacing >= 0 && projectileIntervalSeconds >= 0
            && projectileHorizontalOffset <= 0 && projectileSpawnHeight > 0;
        return isSound ? null : Fault("投射物雨配置无效；入射偏移必须位于落点左上方", "has no valid rain: its projectiles must come from the upper left");
    }

    private string? FindSequenceFault()
    {
        if (projectileBulletData == null) return Fault("伤害·控制·二段伤害模板必须配置一段投射物 BulletData", "holds its targets, but has no projectile");
        if (effectVFX == null) return Fault("伤害·控制·二段伤害模板必须配置二段效果 VFX", "has no effect for its second blow");
        // IsDefined refuses a number that has no member in SpellControlType, which a plain
        // comparison with one member would not keep up with as the enum grows. A hold of 0 seconds
        // and a second damage of 0 are allowed.
        bool isSound = Enum.IsDefined(controlType) && primaryProjectileFlightDurationSeconds > 0 && controlDurationSeconds >= 0 && sequenceTargetCount >= 1
            && primaryProjectileLaunchIntervalSeconds >= 0 && primaryProjectileEntryAngleDegrees is >= 1 and <= 80
            && primaryProjectileOffscreenViewportPadding >= 0 && secondaryDamage >= 0;
        return isSound ? null : Fault("伤害·控制·二段伤害模板的目标、投射物、控制或二段伤害配置无效", "has no valid targets, flight, hold or second damage");
    }

    private string? FindAuraFault()
    {
        // One lasting effect is enough, even a larger look alone. A visualScaleMultiplier of 1,
        // the default, is none.
        bool hasEffect = periodicHeal || boostAttackSpeed || flatDamageReduction > 0 || damageBonus > 0 || visualScaleMultiplier > 1;
        if (!hasEffect || durationSeconds <= 0) return Fault("持续技能需要有效持续时间和至少一种持续效果", "needs a duration and something that lasts");
        // Healing and attack speed share effectValue, so either flag makes 0 a fault. The interval
        // matters only to healing and is left unchecked without it.
        if (periodicHeal && effectValue <= 0) return Fault("周期治疗开启时主要数值必须大于 0", "heals, so it needs an effectValue above 0");
        if (boostAttackSpeed && effectValue <= 0) return Fault("攻击速度提升开启时主要数值必须大于 0", "quickens attacks, so it needs an effectValue above 0");
        return periodicHeal && periodicIntervalSeconds <= 0 ? Fault("周期治疗间隔必须大于 0", "needs an interval of its healing above 0") : null;
    }
}
