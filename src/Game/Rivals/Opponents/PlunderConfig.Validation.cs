/*
 * Checks the config before it goes live: InitializeRuntime throws on the reported fault and sets
 * Current only after a pass. TryValidate asks FirstFault, a chain of conditions that stops at the
 * first one broken and leaves weights, ratio ranges, chests and weapon factors to helpers. A fault
 * is a text, and null means none. Lookups such as TryGetRewardChest and GetDuelWeaponFactor take
 * the first match, so they lean on the uniqueness of tiers and weapon rows that is established
 * here.
 */
namespace HammerHatch.Rivals;

public sealed partial class PlunderConfig
{
    private const float MostWorth = 3;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FirstFault() ?? "";
        return error.Length == 0;
    }

    /// <summary>
    /// Many limits are written as a negated valid range because NaN fails such comparisons: !(x
    /// &gt;= 1) reports a NaN, while x &lt; 1 would let it through. Keep that form when adding a
    /// float.
    /// </summary>
    private string? FirstFault() =>
        Name != AssetName ? Fault("资产名必须为 config_plunder", "must be called config_plunder")
        : !(maxBattleDuration >= 1) ? Fault("战斗时长必须大于等于 1", "needs a maxBattleDuration from 1 up")
        : maxRewardChestCount < 1 || rewardChestRecoveryMinutes < 1 ? Fault("胜利宝箱上限和恢复间隔必须大于 0", "needs a maxRewardChestCount and a rewardChestRecoveryMinutes above 0")
        : FaultOfChests() is { } fault ? fault
        : !(opponentHeroDamageMultiplier > 0 && opponentHeroHealthMultiplier > 0 && opponentPetDamageMultiplier > 0 && opponentPetHealthMultiplier > 0)
            ? Fault("对手属性倍率必须大于 0", "needs multipliers of its opponents above 0")
        : !(opponentBalanceCorrectionRange is >= 0 and <= WidestCorrection) ? Fault("对手英雄能力最大校准必须位于 0～0.95", "needs an opponentBalanceCorrectionRange from 0 to 0.95")
        : !AreWeightsSound ? Fault("本地对手三档权重必须是有限非负数，且总和大于 0", "needs weights of weak, equal and strong opponents from 0 up, one of them above 0")
        : !AreRatiosSound ? Fault("本地对手战力范围必须为有限正数，且弱小、相当、强大三档不能重叠", "needs ranges of weak, equal and strong opponents above 0 that do not overlap")
        : !(strongOpponentAdvantageChance is >= 0 and <= 1) ? Fault("强大对手越级概率必须位于 0～1", "needs a strongOpponentAdvantageChance from 0 to 1")
        : !(duelPetWorth is >= 0 and <= MostWorth && duelTuneWorth is >= 0 and <= MostWorth) ? $"duelPetWorth and duelTuneWorth must lie between 0 and {MostWorth}"
        : !(duelForm is >= 0 and < 1) ? "duelForm must be a share below 1"
        : FaultOfFactors();

    private bool AreWeightsSound
    {
        get
        {
            float[] weights = [weakOpponentWeight, equalOpponentWeight, strongOpponentWeight];
            // A single weight of 0 is allowed and takes that kind out of the draw, but the three
            // cannot be 0 together.
            return Array.TrueForAll(weights, weight => float.IsFinite(weight) && weight >= 0) && weights.Sum() > 0;
        }
    }

    private bool AreRatiosSound
    {
        get
        {
            // X is the least and Y the most. The defaults pass, as 0.9 < 0.95 and 1.05 < 1.15.
            // Ranges that merely touch fail, while a range of one single value is accepted.
            Vector2[] ranges = [weakOpponentPowerRatio, equalOpponentPowerRatio, strongOpponentPowerRatio];
            return Array.TrueForAll(ranges, range => float.IsFinite(range.X) && float.IsFinite(range.Y) && range.X > 0 && range.X <= range.Y)
                && weakOpponentPowerRatio.Y < equalOpponentPowerRatio.X && equalOpponentPowerRatio.Y < strongOpponentPowerRatio.X;
        }
    }

    private string? FaultOfChests()
    {
        PlunderRewardChestTier[] tiers = Enum.GetValues<PlunderRewardChestTier>();
        // A missing list compares unequal as well, so the loop below has a list to read.
        if (rewardChests?.Count != tiers.Length) return Fault("必须配置 " + tiers.Length + " 档宝箱奖励", $"needs {tiers.Length} rewardChests");
        HashSet<PlunderRewardChestTier> found = [];
        for (int i = 0; i < rewardChests.Count; i++)
        {
            if (rewardChests[i] is not { } chest) return Fault("第 " + (i + 1) + " 档宝箱配置为空", $"has a hole at reward chest {(i + 1)}");
            if (!found.Add(chest.tier)) return Fault("宝箱等级重复：" + chest.tier, $"has two chests of the tier {chest.tier}");
            if (!chest.TryValidate(out string error)) return Fault(chest.tier + " 箱：" + error, $"the {chest.tier} chest {error}");
        }
        // Count and uniqueness hold by now, so a tier can still be missing only where a chest
        // bears a number that names no tier.
        return tiers.Where(tier => !found.Contains(tier)).Select(tier => Fault("缺少 " + tier + " 箱配置", $"has no {tier} chest")).FirstOrDefault();
    }

    private string? FaultOfFactors()
    {
        HashSet<Gear.BattleWeaponCategory> found = [];
        foreach (DuelWeaponFactorData row in duelWeaponFactors)
        {
            // GetDuelWeaponFactor stops at the first row for a weapon, so a second one would never
            // be read.
            if (!found.Add(row.playerWeapon)) return "duelWeaponFactors: two rows for " + row.playerWeapon;
            // Against answers 1 for a category without a number of its own, so such a category
            // passes.
            foreach (Gear.BattleWeaponCategory weapon in Enum.GetValues<Gear.BattleWeaponCategory>())
                if (!(float.IsFinite(row.Against(weapon)) && row.Against(weapon) > 0)) return $"duelWeaponFactors: {row.playerWeapon} against {weapon} must be above 0";
        }
        return null;
    }
}
