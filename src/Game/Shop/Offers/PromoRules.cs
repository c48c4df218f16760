namespace HammerHatch.Shop;

/// <summary>When offers open and when they go.</summary>
public static class PromoRules
{
    private const long SecondsPerHour = 3600;

    /// <summary>Whether an offer can be bought now.</summary>
    public static bool IsActive(PromoData? series, UserPromoSeriesState? state, long now) =>
        series is { iapData: not null } && state is { isCompleted: false, isExpired: false } && (series.isPermanent || now < state.endTimestamp);

    /// <summary>Ends offers whose time is over and opens those whose stage is reached. Answers whether anything has changed.</summary>
    /// <param name="canOpen">Whether an offer is sound and its stage is reached.</param>
    public static bool Refresh(UserPromo record, IReadOnlyList<PromoData> all, long now, Func<PromoData, bool> canOpen)
    {
        record.EnsureValid();
        bool hasChanged = false;
        foreach (PromoData series in all)
        {
            if (record.Find(series.seriesId) is { } state) hasChanged |= GoOn(series, state, now);
            else if (IsPrerequisiteCompleted(record, series) && canOpen(series))
            {
                long end = series.isPermanent ? 0 : EndOf(series, now);
                record.seriesStates!.Add(new UserPromoSeriesState { seriesId = series.seriesId, activatedAt = now, endTimestamp = end });
                hasChanged = true;
            }
        }
        return hasChanged;
    }

    /// <summary>Second offers open once the first was bought; who let it pass never sees them.</summary>
    public static bool IsPrerequisiteCompleted(UserPromo record, PromoData series) =>
        series.previousSeries == null || record.Find(series.previousSeriesId) is { isCompleted: true };

    private static bool GoOn(PromoData series, UserPromoSeriesState state, long now)
    {
        if (series.isPermanent || state.isCompleted || state.endTimestamp <= 0) return false;
        if (now >= state.endTimestamp) return !state.isExpired && (state.isExpired = true);
        // Ended only because the clock was ahead, it goes on.
        bool isBack = state.isExpired;
        state.isExpired = false;
        // Opened while the clock was wrong, it would stay for ever.
        long latest = EndOf(series, now);
        if (state.endTimestamp <= latest) return isBack;
        (state.activatedAt, state.endTimestamp) = (now, latest);
        return true;
    }

    private static long EndOf(PromoData series, long now)
    {
        long duration = series.durationHours * SecondsPerHour;
        return now > long.MaxValue - duration ? long.MaxValue : now + duration;
    }
}
