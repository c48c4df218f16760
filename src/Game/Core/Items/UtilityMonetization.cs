namespace HammerHatch.Core;

/// <summary>What waiting is worth.</summary>
public static class UtilityMonetization
{
    private const int SecondsPerMinute = 60;

    /// <summary>Gems that end so much waiting: one for every block of minutes that has begun.</summary>
    public static int GetTimeSkipGemCost(long remainingSeconds)
    {
        if (remainingSeconds < 1) return 0;
        double gems = Math.Ceiling(remainingSeconds / (ItemValueTableData.ResolvedMinutesPerGem * SecondsPerMinute));
        return gems >= int.MaxValue ? int.MaxValue : (int)gems;
    }
}
