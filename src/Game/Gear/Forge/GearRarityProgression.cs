namespace HammerHatch.Gear;

/// <summary>The anvil's level: what it costs, how long it takes and how good the pieces become.</summary>
public static class GearRarityProgression
{
    public const int MinLevel = 1;
    public const int MaxLevel = 50;
    public const int FirstUpgradeCoinCost = 100;

    /// <summary>Coins that a player must have owned at a time before the anvil's level shows at all.</summary>
    public const int FirstUpgradeRevealCoinThreshold = 100;

    // The player whom the costs suit: he earns this much, and reaches the end after so many days.
    public const int TargetAccumulationDays = 150;
    public const int TargetCoinProductionPerMinute = 60;
    public const int TargetTotalCoinCost = TargetAccumulationDays * 24 * 60 * TargetCoinProductionPerMinute;

    /// <summary>Seconds that a step takes at least, if it takes any.</summary>
    public const int MinimumUpgradeDurationSeconds = 180;

    /// <summary>Seconds that a step takes at most.</summary>
    public const int MaximumUpgradeDurationSeconds = 78300;

    public static int ClampLevel(int level) => Math.Clamp(level, MinLevel, MaxLevel);

    /// <summary>Coins for the next level; 0 at the highest.</summary>
    public static int GetUpgradeCoinCost(int currentLevel) => LevelAt(currentLevel).coins;

    /// <summary>Seconds of waiting for the next level; 0 at the highest.</summary>
    public static int GetUpgradeDurationSeconds(int currentLevel) => LevelAt(currentLevel).seconds;

    /// <summary>Gems that end so much waiting.</summary>
    public static int GetSkipGemCost(long remainingSeconds) => UtilityMonetization.GetTimeSkipGemCost(remainingSeconds);

    /// <summary>Copies the weights of a level, Common first, into an array of at least seven.</summary>
    public static void GetChanceWeights(int level, float[]? destination)
    {
        if (destination == null || destination.Length < RarityUtility.GearRarityCount)
            throw new ArgumentException("Chance destination must contain every Gear rarity.", nameof(destination));
        LevelAt(level).odds.CopyTo(destination, 0);
    }

    /// <summary>Chances in percent with two decimals that add up to exactly 100: what is lost by rounding goes where it was largest.</summary>
    public static float[] GetDisplayPercentages(int level)
    {
        float[] weights = LevelAt(level).odds;
        var hundredths = new int[weights.Length];
        var remainders = new float[weights.Length];
        int missing = 10000;
        for (int i = 0; i < weights.Length; i++)
        {
            float exact = weights[i] * 100;
            hundredths[i] = (int)MathF.Floor(exact);
            remainders[i] = exact - hundredths[i];
            missing -= hundredths[i];
        }
        for (; missing > 0; missing--)
        {
            int largest = Array.IndexOf(remainders, remainders.Max());
            hundredths[largest]++;
            remainders[largest] = -1;
        }
        return Array.ConvertAll(hundredths, count => count / 100f);
    }

    public static Rarity RollRarity(int level, Random? random) => RollRarity(LevelAt(level).odds, random);

    /// <summary>Draws a rarity by seven weights; Common where none is above 0.</summary>
    public static Rarity RollRarity(IReadOnlyList<float>? weights, Random? random)
    {
        if (weights == null || weights.Count < RarityUtility.GearRarityCount) return Rarity.Common;
        float sum = 0;
        for (int i = 0; i < RarityUtility.GearRarityCount; i++) sum += MathF.Max(0, weights[i]);
        if (sum <= 0) return Rarity.Common;

        float left = sum * (float)(random ?? GameRandom.Source).NextDouble();
        Rarity highest = Rarity.Common;
        for (int i = 0; i < RarityUtility.GearRarityCount; i++)
        {
            if (weights[i] <= 0) continue;
            RarityUtility.TryGetByGearIndex(i, out highest);
            left -= weights[i];
            if (left <= 0) break;
        }
        return highest;
    }

    private static AnvilLevel LevelAt(int level) => AllBattleGear.Anvil.LevelAt(level);
}
