using System.Text.Json.Serialization;

namespace HammerHatch.Growth;

/// <summary>How far the hero's practice has come. Saved under these names, in this order.</summary>
public sealed class UserGrow
{
    public const int CurrentDataVersion = 7;

    /// <summary>0 in a new record, so that it is written once.</summary>
    public int dataVersion { get; set; }

    [JsonPropertyName("characterTurn")]
    public int growTurn { get; set; } = 1;

    [JsonPropertyName("characterLevel")]
    public int growLevel { get; set; } = GrowRules.MinGrowLevel;

    /// <summary>Within the level.</summary>
    [JsonPropertyName("characterExperience")]
    public int growExperience { get; set; }

    /// <summary>Levels of this turn whose free reward was taken.</summary>
    public List<int> claimedFreeLevels { get; set; } = [];

    /// <summary>Levels of this turn whose film was seen.</summary>
    public List<int> watchedAdLevels { get; set; } = [];

    /// <summary>What earlier turns have left for good.</summary>
    public GrowAttributeTotals settledAttributeTotals { get; set; }

    /// <summary>What earlier turns offered for films that were never seen.</summary>
    public GrowAttributeTotals pendingAdAttributeTotals { get; set; }

    public bool hasPermanentAdSkip { get; set; }

    /// <summary>The turn in which films are skipped; 0 for none.</summary>
    public int adSkipTurn { get; set; }

    [JsonIgnore]
    public bool HasAdSkip => hasPermanentAdSkip || adSkipTurn == growTurn;

    /// <summary>Brings an old or damaged record into order; true where it was of an older version.</summary>
    public bool EnsureValid()
    {
        bool isMigrated = Migrate();
        growTurn = Math.Max(1, growTurn);
        growLevel = Math.Clamp(growLevel, GrowRules.MinGrowLevel, GrowRules.MaxGrowLevel);
        growExperience = growLevel < GrowRules.MaxGrowLevel ? Math.Clamp(growExperience, 0, GrowRules.ExperiencePerLevel - 1) : 0;
        settledAttributeTotals = settledAttributeTotals.EnsureNonNegative();
        pendingAdAttributeTotals = pendingAdAttributeTotals.EnsureNonNegative();
        if (hasPermanentAdSkip || adSkipTurn != growTurn) adSkipTurn = 0;
        RemoveInvalidAndDuplicateLevels(claimedFreeLevels ??= [], isForAds: false);
        RemoveInvalidAndDuplicateLevels(watchedAdLevels ??= [], isForAds: true);
        return isMigrated;
    }

    private bool Migrate()
    {
        if (dataVersion >= CurrentDataVersion) return false;
        switch (dataVersion)
        {
            case <= 1:
                // Practice was another game then.
                (growTurn, growLevel, growExperience, adSkipTurn) = (1, GrowRules.MinGrowLevel, 0, 0);
                (claimedFreeLevels, watchedAdLevels) = ([], []);
                settledAttributeTotals = pendingAdAttributeTotals = default;
                break;
            case 2:
                // Three attributes became two: their sum is shared out in whole rewards.
                Convert(static old =>
                {
                    long sum = (long)Math.Max(0, old.damage) + Math.Max(0, old.health) + Math.Max(0, old.defense);
                    return new GrowAttributeTotals(Capped(2 * (sum / 2)), Capped(2 * ((sum + 1) / 2)), 0);
                });
                break;
            // A reward was worth more: as many rewards as there were, at today's worth.
            case 3: Convert(static old => new GrowAttributeTotals(Math.Max(0, old.damage) / 5 * 2, Math.Max(0, old.health) / 25 * 2, 0)); break;
            case 4: Convert(static old => new GrowAttributeTotals(Math.Max(0, old.damage) / 2 * 2, Math.Max(0, old.health) / 20 * 2, 0)); break;
        }
        dataVersion = CurrentDataVersion;
        return true;
    }

    private void Convert(Func<GrowAttributeTotals, GrowAttributeTotals> convert)
    {
        settledAttributeTotals = convert(settledAttributeTotals);
        pendingAdAttributeTotals = convert(pendingAdAttributeTotals);
    }

    private static int Capped(long value) => (int)Math.Min(int.MaxValue, value);

    /// <summary>Of repeated levels the last one stays.</summary>
    private void RemoveInvalidAndDuplicateLevels(List<int> levels, bool isForAds)
    {
        for (int i = levels.Count - 1; i >= 0; i--)
            if (levels[i] is < GrowRules.MinGrowLevel or > GrowRules.MaxGrowLevel || isForAds && !GrowRules.IsAdLevel(growTurn, levels[i]) || levels.IndexOf(levels[i], i + 1) >= 0)
                levels.RemoveAt(i);
    }
}
