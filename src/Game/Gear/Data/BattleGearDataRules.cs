/*
 * Checks a row's weapon setup and its list of rarities, independently of each other. The public
 * checks call private finders that return the text of the first fault, or an empty string for
 * none. Success is read from that empty text, so a finder that returned an empty text for a fault
 * would let the row pass.
 */
namespace HammerHatch.Gear;

// What a row must hold before it can be used.
public partial class BattleGearData
{
    /// <summary>Whether a weapon can fight; all other gear passes. False with the first fault.</summary>
    public bool TryValidateWeaponCombat(out string error)
    {
        error = FindWeaponFault();
        return error.Length == 0;
    }

    public bool TryValidateRarities(out string error) => TryValidateRarities(rarities, out error);

    /// <summary>Whether rarities follow one another without a gap. False with the first fault.</summary>
    public static bool TryValidateRarities(IReadOnlyList<Rarity>? values, out string error)
    {
        error = FindRarityFault(values);
        return error.Length == 0;
    }

    public static bool AreRaritiesValid(IReadOnlyList<Rarity>? values) => TryValidateRarities(values, out _);

    private string FindWeaponFault()
    {
        // Other gear leaves here, so its weapon fields may hold anything.
        if (!IsWeapon) return "";
        if (!weaponPrefab.IsValid) return Fault("未配置有效的武器 Prefab。", "has no valid look of the weapon");
        if (IsRangedWeapon && !GearFormulaSettings.IsPositiveFinite(weaponRangedAttackRange)) return Fault("远程攻击范围必须大于 0。", "the range of its shots must be above 0");
        // A reach of 0 passes. NaN needs the IsFinite test, because NaN < 0 is false.
        if (IsMeleeWeapon && (!float.IsFinite(weaponMeleeReach) || weaponMeleeReach < 0)) return Fault("近战延伸距离不能小于 0。", "its reach must not be below 0");
        if (attackSFX == null) return Fault("未配置攻击音效。", "has no sound of attack");
        if (playerAnimationData == null) return Fault("未配置玩家动画套装。", "has no set of the hero's clips");
        if (!playerAnimationData.TryValidate(out string fault)) return Fault("玩家动画套装无效：" + fault, $"its set of the hero's clips is not valid: {fault}");
        return IsRangedWeapon && bulletData == null ? Fault("远程武器未配置 BulletData。", "shoots, but has no projectile") : "";
    }

    private static string FindRarityFault(IReadOnlyList<Rarity>? values)
    {
        // The pattern rejects null as well as an empty list.
        if (values is not { Count: > 0 }) return Fault("至少需要配置一个稀有度。", "needs at least one rarity");
        for (int i = 0; i < values.Count; i++)
        {
            // Comes before the step test, so an undefined value is reported as such and not as a
            // gap.
            if (!RarityUtility.IsDefined(values[i])) return Fault($"无效稀有度：{values[i]}。", $"there is no rarity {values[i]}");
            // Each entry must be exactly one above its predecessor: numbers 1, 2, 4 fail at 4, and
            // 2, 1 fails too, so order matters.
            if (i == 0 || values[i] == values[i - 1] + 1) continue;
            // Only equal neighbours count as a repeat; 1, 2, 1 is reported as a break in the
            // sequence.
            return values[i] == values[i - 1] ? Fault($"稀有度 {values[i]} 重复配置。", $"names the rarity {values[i]} twice")
                : Fault($"稀有度必须连续：{values[i - 1]} 后不能直接配置 {values[i]}。",
                    $"rarities must follow one another: {values[i - 1]} cannot be followed by {values[i]}");
        }
        return "";
    }
}
