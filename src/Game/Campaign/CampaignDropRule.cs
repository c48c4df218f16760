/*
 * Works out the experience, food and coins that campaign enemies give, from the installed drop
 * configuration, which must be initialized first. Coins take three steps: RollCoinAmount draws the
 * total, RollCoinCarrierCount draws how many enemies share it, and SplitCoinAmount deals it out.
 * Their draws go through Draw, so passing the same seeded generator in the same order of calls
 * repeats the result.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Campaign;

/// <summary>What an enemy of the campaign is worth. Draws without a generator of their own take the game's.</summary>
public static class CampaignDropRule
{
    public static int GetCharacterExperience(EnemyRank enemyRank)
    {
        CampaignDropConfigData config = CampaignDropRuntime.RequireConfig();
        return ByRank(enemyRank, config.normalEnemyExperience, config.eliteEnemyExperience, config.bossEnemyExperience);
    }

    public static int GetPetFood(EnemyRank enemyRank)
    {
        CampaignDropConfigData config = CampaignDropRuntime.RequireConfig();
        return ByRank(enemyRank, config.normalEnemyPetFood, config.eliteEnemyPetFood, config.bossEnemyPetFood);
    }

    /// <summary>Coins of a whole level.</summary>
    public static int RollCoinAmount(LevelData? levelData, Random? random)
    {
        if (levelData == null) return 0;
        CampaignDropConfigData config = CampaignDropRuntime.RequireConfig();
        // With a base of 20, 2 a level and a variance of 0.15, index 0 gives 20 with a spread of
        // 3, so the draw runs from 17 to 23.
        int amount = config.baseCoinAmount + Math.Max(0, levelData.levelIndex) * config.coinPerLevel;
        if (amount <= 0) return 0;
        int spread = (int)MathF.Round(config.coinVariance * amount, MidpointRounding.ToEven);
        int low = Math.Max(1, amount - spread);
        return Draw(random, low, Math.Max(low, amount + spread));
    }

    /// <summary>How many enemies share the coins.</summary>
    public static int RollCoinCarrierCount(int totalCoinAmount, int enemyCount, Random? random)
    {
        if (totalCoinAmount < 1 || enemyCount < 1) return 0;
        (int least, int most) = CoinShare();
        int highest = Math.Min(enemyCount, Math.Max(1, totalCoinAmount / least));
        // Rounds up so that the carriers can hold the total: 20 coins at 1 to 3 each among 10
        // enemies need 7 to 10 carriers. With only 5 enemies the clamp gives 5.
        int lowest = Math.Clamp((totalCoinAmount + most - 1) / most, 1, highest);
        return lowest >= highest ? highest : Draw(random, lowest, highest);
    }

    /// <summary>What each of them carries.</summary>
    public static int[] SplitCoinAmount(int totalCoinAmount, int carrierCount, Random? random)
    {
        if (totalCoinAmount < 1 || carrierCount < 1) return [];
        (int least, int most) = CoinShare();
        var shares = new int[Math.Min(carrierCount, Math.Max(1, totalCoinAmount / least))];
        int left = totalCoinAmount;
        // Each carrier first gets the least, so none goes empty. A total below the least leaves
        // one share that holds it all.
        for (int i = 0; i < shares.Length; i++) left -= shares[i] = Math.Min(least, left);
        for (; left > 0; left--)
        {
            // The upper limit holds only while some share is below it; after that the remaining
            // coins may land on any share.
            int open = shares.Count(share => share < most);
            int pick = Draw(random, 0, (open > 0 ? open : shares.Length) - 1);
            int at = 0;
            // Full shares are skipped without using up pick. With shares 3, 1, 2, a limit of 3 and
            // pick 1, the walk ends at index 2.
            if (open == 0) at = pick;
            else
                for (; shares[at] >= most || pick-- > 0; at++) { }
            shares[at]++;
        }
        return shares;
    }

    /// <summary>A generator that repeats for the same text and level.</summary>
    public static Random CreateDeterministicRandom(string? settlementId, LevelData? levelData) =>
        new((int)(TextHash.Of(settlementId + "|" + levelData?.levelName) & 0x7FFFFFFF));

    /// <summary>
    /// Both ends can be drawn; the long keeps highest + 1 from overflowing at the largest int.
    /// </summary>
    internal static int Draw(Random? random, int lowest, int highest) => (int)(random ?? GameRandom.Source).NextInt64(lowest, (long)highest + 1);

    private static (int Least, int Most) CoinShare()
    {
        CampaignDropConfigData config = CampaignDropRuntime.RequireConfig();
        int least = Math.Max(1, config.minCoinPerEnemy);
        return (least, Math.Max(least, config.preferredMaxCoinPerEnemy));
    }

    /// <summary>
    /// A rank other than Boss or Elite counts as normal, and a negative setting gives 0.
    /// </summary>
    private static int ByRank(EnemyRank rank, int normal, int elite, int boss) =>
        Math.Max(0, rank switch { EnemyRank.Boss => boss, EnemyRank.Elite => elite, _ => normal });
}
