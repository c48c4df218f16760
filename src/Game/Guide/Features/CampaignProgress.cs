namespace HammerHatch.Guide;

/// <summary>How far the player is on the campaign's road, for whatever opens with it. The campaign answers, from save and tables alone.</summary>
public interface ICampaignProgress
{
    /// <summary>Whether the levels are loaded; before that nothing counts as reached.</summary>
    bool IsKnown { get; }

    int CompletedLevelCount { get; }

    bool HasLostOnce { get; }

    /// <summary>Whether a level is won or comes next. Chapters and levels count from 1.</summary>
    bool HasReached(int chapter, int level);

    bool HasWon(int chapter, int level);
}

public static class CampaignProgress
{
    public const string LevelClearedAction = "action_campaign_level_cleared";

    /// <summary>Set by the campaign's module before anybody asks.</summary>
    public static ICampaignProgress Current { get; set; } = null!;
}
