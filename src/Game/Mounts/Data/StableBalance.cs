namespace HammerHatch.Mounts;

/// <summary>What parts of mounts cost, and how many a mount needs.</summary>
public sealed class StableBalance : BalanceData<StableBalance>
{
    /// <summary>Stamps for a search.</summary>
    public int searchPrice { get; set; } = 100;

    /// <summary>Parts that a search finds.</summary>
    public int searchParts { get; set; } = 10;

    /// <summary>Parts from the first level to the second.</summary>
    public int partsPerLevel { get; set; } = 2;

    /// <summary>More parts for each further level.</summary>
    public int partsGrowthPerLevel { get; set; } = 3;

    public override bool TryValidate(out string error)
    {
        error = searchPrice < 1 || searchParts < 1 ? "a search must cost a stamp and find a part"
            : partsPerLevel < 1 || partsGrowthPerLevel < 0 ? "a level must need a part, and none fewer than the one before"
            : "";
        return error.Length == 0;
    }
}
