namespace HammerHatch.Shop;

/// <summary>What became of an offer. The member names are the names in the save file.</summary>
public sealed class UserPromoSeriesState
{
    public string seriesId { get; set; } = "";

    /// <summary>When it was seen first, in Unix seconds.</summary>
    public long activatedAt { get; set; }

    /// <summary>When it goes; 0 for one that stays.</summary>
    public long endTimestamp { get; set; }

    /// <summary>It was bought.</summary>
    public bool isCompleted { get; set; }

    /// <summary>It went without being bought.</summary>
    public bool isExpired { get; set; }

    /// <summary>Its popup was seen.</summary>
    public bool autoPopupShown { get; set; }
}

/// <summary>The offers that the player has met. The member names are the names in the save file.</summary>
public sealed class UserPromo
{
    private const int CurrentVersion = 3;

    public int dataVersion { get; set; } = CurrentVersion;

    public List<UserPromoSeriesState?>? seriesStates { get; set; } = [];

    /// <summary>Drops what is missing or named twice; of two the later one stays.</summary>
    public void EnsureValid()
    {
        dataVersion = Math.Max(CurrentVersion, dataVersion);
        seriesStates ??= [];
        HashSet<string> met = new(StringComparer.Ordinal);
        for (int i = seriesStates.Count - 1; i >= 0; i--)
        {
            if (seriesStates[i] is not { } state || string.IsNullOrWhiteSpace(state.seriesId) || !met.Add(state.seriesId))
            {
                seriesStates.RemoveAt(i);
                continue;
            }
            state.activatedAt = Math.Max(0, state.activatedAt);
            if (state.endTimestamp > 0) state.endTimestamp = Math.Max(state.activatedAt, state.endTimestamp);
        }
    }

    public UserPromoSeriesState? Find(string? seriesId) => seriesStates?.Find(state => state?.seriesId == seriesId);
}
