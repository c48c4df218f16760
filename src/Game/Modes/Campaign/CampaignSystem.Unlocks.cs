using HammerHatch.Home;

namespace HammerHatch.Modes;

// What opens as the player gets on.
public partial class CampaignSystem
{
    /// <summary>Features that open between two counts of won levels and were not shown yet, in the order in which they are shown.</summary>
    public static List<FeatureData> GetNewlyUnlockedLevelFeatures(int previousCompletedLevelCount, int currentCompletedLevelCount)
    {
        if (previousCompletedLevelCount >= currentCompletedLevelCount || AllFeature.dictData == null) return [];
        return
        [
            .. AllFeature.dictData.Values
                .Where(feature => feature is { unlockConditionType: FeatureUnlockConditionType.Level, featureName.Length: > 0, unlockChapterID: >= 1, unlockLevelID: >= 1 }
                    && !FeatureUtility.CheckIsSavedUnlock(feature.featureName)
                    && DidCrossLevelFeatureUnlock(feature, previousCompletedLevelCount, currentCompletedLevelCount))
                .OrderBy(feature => feature.unlockChapterID).ThenBy(feature => feature.unlockLevelID)
                .ThenBy(feature => feature.unlockPresentationOrder).ThenBy(feature => feature.featureName, StringComparer.Ordinal),
        ];
    }

    public static bool DidCrossLevelFeatureUnlock(FeatureData feature, int previousCompletedLevelCount, int currentCompletedLevelCount) =>
        !HasReachedCampaignLevelAtProgress(previousCompletedLevelCount, feature.unlockChapterID, feature.unlockLevelID)
        && HasReachedCampaignLevelAtProgress(currentCompletedLevelCount, feature.unlockChapterID, feature.unlockLevelID);

    public static bool ContainsFeature(IEnumerable<FeatureData> features, string featureName) => features.Any(feature => feature.featureName == featureName);

    /// <summary>Lets the home show what has opened.</summary>
    static partial void QueueUnlockPresentations(List<FeatureData> features, bool includeFirstDefeatFeature, string settlementId);
}
