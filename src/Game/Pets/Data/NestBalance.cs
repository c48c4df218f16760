namespace HammerHatch.Pets;

/// <summary>What an egg costs, how long it is kept warm, and what those bring who leave.</summary>
public sealed class NestBalance : BalanceData<NestBalance>
{
    private const int MostReleaseFood = 1000000;

    /// <summary>Nest tokens for an egg.</summary>
    public int eggPrice { get; set; } = 100;

    /// <summary>Seconds that an egg is kept warm, Common to Mythic.</summary>
    public int[] hatchSeconds { get; set; } = [600, 1800, 7200, 14400, 43200, 86400];

    /// <summary>Food for letting a Common pet go, beside what it was fed. Each rarity doubles it, an egg brings half.</summary>
    public int releaseFood { get; set; } = 50;

    public override bool TryValidate(out string error)
    {
        int rarities = EggCategoryUtility.SupportedRarities.Count;
        error = eggPrice < 1 ? "an egg must cost a token"
            : hatchSeconds?.Length != rarities ? $"hatchSeconds needs {rarities} times, Common to Mythic"
            : hatchSeconds.Min() < 1 ? "an egg must be kept warm for a second at least"
            : releaseFood is < 2 or > MostReleaseFood ? $"releaseFood must be from 2 to {MostReleaseFood}"
            : "";
        return error.Length == 0;
    }
}
