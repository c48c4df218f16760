namespace HammerHatch.Shop;

/// <summary>What the player has had of a fund. The member names are the names in the save file.</summary>
public sealed class UserFundData
{
    /// <summary>He has joined.</summary>
    public bool hasPurchasedPaidTrack { get; set; }

    /// <summary>In the order in which they were taken.</summary>
    public List<string?>? claimedFreeNodeIds { get; set; } = [];

    /// <inheritdoc cref="claimedFreeNodeIds"/>
    public List<string?>? claimedPaidNodeIds { get; set; } = [];

    public void EnsureValid()
    {
        claimedFreeNodeIds = Clean(claimedFreeNodeIds);
        claimedPaidNodeIds = Clean(claimedPaidNodeIds);
    }

    public bool IsClaimed(string? nodeId, FundRewardTrack track) => ListOf(track)?.Contains(nodeId) == true;

    public bool TryMarkClaimed(string? nodeId, FundRewardTrack track)
    {
        EnsureValid();
        if (string.IsNullOrWhiteSpace(nodeId) || IsClaimed(nodeId, track)) return false;
        ListOf(track)!.Add(nodeId);
        return true;
    }

    private List<string?>? ListOf(FundRewardTrack track) => track == FundRewardTrack.Paid ? claimedPaidNodeIds : claimedFreeNodeIds;

    private static List<string?> Clean(List<string?>? ids) =>
        [.. (ids ?? []).Where(static id => !string.IsNullOrWhiteSpace(id)).Distinct(StringComparer.Ordinal)];
}

/// <summary>The player's funds. The member names are the names in the save file.</summary>
public sealed class UserFund
{
    public Dictionary<string, UserFundData?>? dictFund { get; set; } = new(StringComparer.Ordinal);

    public void EnsureValid()
    {
        dictFund ??= new(StringComparer.Ordinal);
        foreach ((string id, UserFundData? fund) in dictFund)
        {
            if (string.IsNullOrWhiteSpace(id)) dictFund.Remove(id);
            else fund?.EnsureValid();
        }
    }

    public UserFundData GetOrCreate(string fundId)
    {
        dictFund ??= new(StringComparer.Ordinal);
        return dictFund.GetValueOrDefault(fundId) ?? (dictFund[fundId] = new UserFundData());
    }
}
