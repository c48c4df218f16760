using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Gear;

/// <summary>A level of the anvil: the way to the next one, and what it forges.</summary>
public sealed class AnvilLevel
{
    /// <summary>Coins to the next level.</summary>
    public int coins { get; set; }

    /// <summary>Seconds of waiting for the next level.</summary>
    public int seconds { get; set; }

    /// <summary>Chances in percent, Common to Arcane.</summary>
    public float[] odds { get; set; } = [100, 0, 0, 0, 0, 0, 0];
}

/// <summary>The balance of anvil and bag.</summary>
public sealed class AnvilSettings : DataAsset, IValidatedRow
{
    /// <summary>Places on the page where gear is merged.</summary>
    private const int MergePlaces = 5;

    private static readonly AnvilLevel Plain = new();

    /// <summary>Places in everybody's bag.</summary>
    public int bagPlaces { get; set; } = GearSystem.BaseStorageCapacity;

    /// <summary>Pieces that become a finer one.</summary>
    public int piecesToMerge { get; set; } = 5;

    /// <summary>The fewest pieces that come out of one that is taken apart.</summary>
    public int fewestParts { get; set; } = GearSystem.DismantleRewardMinCount;

    /// <summary>The most that come out.</summary>
    public int mostParts { get; set; } = GearSystem.DismantleRewardMaxCount;

    /// <summary>Coins for a piece sold off the anvil.</summary>
    public int coinsForForged { get; set; } = GearSystem.ForgeSoldOfferCoinReward;

    /// <summary>Coins for a piece sold out of the bag.</summary>
    public int coinsForStored { get; set; } = GearSystem.ForgeReplacedGearCoinReward;

    /// <summary>All levels from the first.</summary>
    public List<AnvilLevel> levels { get; set; } = [];

    /// <param name="level">What lies beyond the ends counts as the nearest level.</param>
    public AnvilLevel LevelAt(int level) => levels.Count == 0 ? Plain : levels[Math.Clamp(level, 1, levels.Count) - 1];

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = bagPlaces < 1 ? "the bag needs a place"
            : piecesToMerge is < 2 or > MergePlaces ? $"piecesToMerge must be from 2 to {MergePlaces}"
            : fewestParts < 1 || mostParts < fewestParts ? "fewestParts must be at least 1 and at most mostParts"
            : coinsForForged < 1 || coinsForStored < 1 ? "a piece must be worth a coin"
            : levels.Count != GearRarityProgression.MaxLevel ? $"the anvil has {GearRarityProgression.MaxLevel} levels, not {levels.Count}"
            : "";
        for (int i = 0; error.Length == 0 && i < levels.Count; i++)
            if (FindFault(levels[i], isLast: i == levels.Count - 1) is { } fault) error = string.Create(CultureInfo.InvariantCulture, $"level {i + 1} {fault}");
        return error.Length == 0;
    }

    private static string? FindFault(AnvilLevel level, bool isLast) =>
        isLast ? level.coins != 0 || level.seconds != 0 ? "is the last and leads nowhere, so it costs nothing" : FindFault(level.odds)
        : level.coins < 1 ? "must cost coins"
        : level.seconds < 0 ? "cannot take less than no time"
        : FindFault(level.odds);

    private static string? FindFault(float[] odds) =>
        odds.Length != RarityUtility.GearRarityCount ? $"needs a chance for each of the {RarityUtility.GearRarityCount} rarities"
        : !Array.TrueForAll(odds, chance => chance >= 0) || MathF.Abs(odds.Sum() - 100) > 0.001f ? "has odds that do not add up to 100"
        : null;
}
