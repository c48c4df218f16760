namespace HammerHatch.Platform;

public enum CampaignLevelEventType
{
    Start = 0,
    End = 1,

    /// <summary>The attempt was given up for a technical reason.</summary>
    Cancel = 2,
}

public enum CampaignLevelResult
{
    None = 0,
    Complete = 1,
    Fail = 2,

    /// <summary>The player left.</summary>
    Quit = 3,
}

/// <summary>What is told about an attempt at a campaign level; it travels as context of an action.</summary>
/// <param name="LevelId">The level's name.</param>
/// <param name="LevelIndex">Number of the level in the campaign, from 1.</param>
/// <param name="StageId">Number of the level in its chapter.</param>
/// <param name="CurrentWave">From 1; 0 when the attempt was given up.</param>
/// <param name="WinningCount">Levels that the player has won so far, with this one.</param>
/// <param name="FailReason">Empty, "defeat", "manual_quit" or "technical_cancel".</param>
public sealed record CampaignLevelEvent(
    CampaignLevelEventType EventType,
    CampaignLevelResult Result,
    string LevelId,
    int LevelIndex,
    int ChapterId,
    int StageId,
    int CurrentWave,
    int TotalWaves,
    int CompletedWaves,
    int WinningCount,
    string FailReason,
    string TemplateId);
