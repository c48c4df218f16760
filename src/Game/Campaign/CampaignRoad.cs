/*
 * Answers questions about campaign progress by passing them to CampaignSystem, and keeps no state
 * of its own.
 */
using HammerHatch.Guide;

namespace HammerHatch.Campaign;

/// <summary>The campaign's progress as the rest of the game asks for it.</summary>
public sealed class CampaignRoad : ICampaignProgress
{
    public bool IsKnown => CampaignSystem.GetTotalLevelCount() > 0;

    public int CompletedLevelCount => CampaignSystem.GetCompletedLevelCount();

    public bool HasLostOnce => CampaignSystem.HasCompletedFirstDefeat();

    public bool HasReached(int chapter, int level) => CampaignSystem.HasReachedCampaignLevel(chapter, level);

    /// <summary>
    /// The index counts from 0: with 23 levels completed, indices 0 to 22 are won and 23 is not.
    /// </summary>
    public bool HasWon(int chapter, int level) =>
        CampaignSystem.TryGetLogicalCampaignLevelIndex(chapter, level, out int index) && index < CampaignSystem.GetCompletedLevelCount();
}
