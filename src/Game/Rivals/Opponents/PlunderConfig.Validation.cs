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

    private string? FirstFault() =>
        Name != AssetName ? "资产名必须为 config_plunder"
        : !(maxBattleDuration >= 1) ? "战斗时长必须大于等于 1"
        : maxRewardChestCount < 1 || rewardChestRecoveryMinutes < 1 ? "胜利宝箱上限和恢复间隔必须大于 0"
        : FaultOfChests() is { } fault ? fault
        : !(opponentHeroDamageMultiplier > 0 && opponentHeroHealthMultiplier > 0 && opponentPetDamageMultiplier > 0 && opponentPetHealthMultiplier > 0)
            ? "对手属性倍率必须大于 0"
        : !(opponentBalanceCorrectionRange is >= 0 and <= WidestCorrection) ? "对手英雄能力最大校准必须位于 0～0.95"
        : !AreWeightsSound ? "本地对手三档权重必须是有限非负数，且总和大于 0"
        : !AreRatiosSound ? "本地对手战力范围必须为有限正数，且弱小、相当、强大三档不能重叠"
        : !(strongOpponentAdvantageChance is >= 0 and <= 1) ? "强大对手越级概率必须位于 0～1"
        : !(duelPetWorth is >= 0 and <= MostWorth && duelTuneWorth is >= 0 and <= MostWorth) ? $"duelPetWorth and duelTuneWorth must lie between 0 and {MostWorth}"
        : !(duelForm is >= 0 and < 1) ? "duelForm must be a share below 1"
        : FaultOfFactors();

    private bool AreWeightsSound
    {
        get
        {
            float[] weights = [weakOpponentWeight, equalOpponentWeight, strongOpponentWeight];
            return Array.TrueForAll(weights, weight => float.IsFinite(weight) && weight >= 0) && weights.Sum() > 0;
        }
    }

    private bool AreRatiosSound
    {
        get
        {
            Vector2[] ranges = [weakOpponentPowerRatio, equalOpponentPowerRatio, strongOpponentPowerRatio];
            return Array.TrueForAll(ranges, range => float.IsFinite(range.X) && float.IsFinite(range.Y) && range.X > 0 && range.X <= range.Y)
                && weakOpponentPowerRatio.Y < equalOpponentPowerRatio.X && equalOpponentPowerRatio.Y < strongOpponentPowerRatio.X;
        }
    }

    private string? FaultOfChests()
    {
        PlunderRewardChestTier[] tiers = Enum.GetValues<PlunderRewardChestTier>();
        if (rewardChests?.Count != tiers.Length) return "必须配置 " + tiers.Length + " 档宝箱奖励";
        HashSet<PlunderRewardChestTier> found = [];
        for (int i = 0; i < rewardChests.Count; i++)
        {
            if (rewardChests[i] is not { } chest) return "第 " + (i + 1) + " 档宝箱配置为空";
            if (!found.Add(chest.tier)) return "宝箱等级重复：" + chest.tier;
            if (!chest.TryValidate(out string error)) return chest.tier + " 箱：" + error;
        }
        return tiers.Where(tier => !found.Contains(tier)).Select(tier => "缺少 " + tier + " 箱配置").FirstOrDefault();
    }

    private string? FaultOfFactors()
    {
        HashSet<Gear.BattleWeaponCategory> found = [];
        foreach (DuelWeaponFactorData row in duelWeaponFactors)
        {
            if (!found.Add(row.playerWeapon)) return "duelWeaponFactors: two rows for " + row.playerWeapon;
            foreach (Gear.BattleWeaponCategory weapon in Enum.GetValues<Gear.BattleWeaponCategory>())
                if (!(float.IsFinite(row.Against(weapon)) && row.Against(weapon) > 0)) return $"duelWeaponFactors: {row.playerWeapon} against {weapon} must be above 0";
        }
        return null;
    }
}
