namespace HammerHatch.Platform;

/// <summary>What the game counts about its player. Saved under these names, in this order.</summary>
public sealed class UserAnalytics
{
    /// <summary>The next login is the first of a day.</summary>
    public bool isNewDay { get; set; } = true;
    public int loginCount { get; set; }
    public int loginCountDaily { get; set; }
    public int loginDay { get; set; }
    public bool isPayDaily { get; set; }

    /// <summary>Purchases that went through, and what they cost together in US dollars.</summary>
    public int iapCount { get; set; }
    public float iapTotalRevenue { get; set; }

    // Which sums of purchases were reported already.
    public bool iapTier10 { get; set; }
    public bool iapTier20 { get; set; }
    public bool iapTier50 { get; set; }
    public bool iapTierMax { get; set; }

    public bool isFinishAdRewardedDaily { get; set; }
    public bool isFinishAdInterstitialDaily { get; set; }
    public int adRewardedCount { get; set; }
    public int adRewardedCountDaily { get; set; }
    public int adInterstitialAdCount { get; set; }
    public int adInterstitialCountDaily { get; set; }

    /// <summary>A new day: what is counted by day begins anew.</summary>
    public void ResetDaily()
    {
        isNewDay = true;
        loginDay++;
        loginCountDaily = adRewardedCountDaily = adInterstitialCountDaily = 0;
        isPayDaily = isFinishAdRewardedDaily = isFinishAdInterstitialDaily = false;
    }
}
