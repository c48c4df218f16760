/*
 * Works out which features open as won levels add up, and queues their unlock pages and plot
 * scenes. A range of two win counts is the common measure: GetNewlyUnlockedLevelFeatures picks the
 * features whose level is first reached within it. CatchUpUnlocks, run by Init once the saved
 * count is capped, asks for the whole range from zero and queues tasks for the home screen.
 * QueueUnlockPresentations instead gathers the features of one settlement into a single batch, so
 * that scene, pages and plots keep their order.
 */
using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Pets;

namespace HammerHatch.Campaign;

// What opens as the player gets on, and how it is shown at home.
public partial class CampaignSystem
{
    /// <summary>Features that open between two counts of won levels and were not shown yet, in the order in which they are shown.</summary>
    public static List<FeatureData> GetNewlyUnlockedLevelFeatures(int previousCompletedLevelCount, int currentCompletedLevelCount)
    {
        // An unchanged or lowered count opens nothing, and without a feature table there is
        // nothing to look through.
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

    /// <summary>
    /// Reached means won or next in line, so chapter 1 level 5, index 4, is crossed when the count
    /// goes from 3 to 4. Level 1-1 is already reached at zero wins and therefore never crossed. A
    /// level that does not exist counts as not reached on both sides, which gives false.
    /// </summary>
    public static bool DidCrossLevelFeatureUnlock(FeatureData feature, int previousCompletedLevelCount, int currentCompletedLevelCount) =>
        !HasReachedCampaignLevelAtProgress(previousCompletedLevelCount, feature.unlockChapterID, feature.unlockLevelID)
        && HasReachedCampaignLevelAtProgress(currentCompletedLevelCount, feature.unlockChapterID, feature.unlockLevelID);

    public static bool ContainsFeature(IEnumerable<FeatureData> features, string featureName) => features.Any(feature => feature.featureName == featureName);

    /// <summary>
    /// Shows what has opened without the player having seen it, and gives what comes with it: a new version may bring features for
    /// levels that he won long ago.
    /// </summary>
    private static void CatchUpUnlocks()
    {
        // Stands before the queue check, so the egg is granted even when there is no queue to show
        // anything.
        if (FeatureUtility.CheckIsUnlock(PetUnlockFeatureName) && GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) && pets.TryGrantFeatureUnlockEgg(out PetEggRewardArgs? egg))
            pets.NotifyFeatureUnlockEggGranted(egg);
        if (!SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue)) return;
        List<FeatureData> missed = GetNewlyUnlockedLevelFeatures(0, GetCompletedLevelCount());
        // The first defeat is no level and has its own flag, so its feature is looked up by name
        // and put in front.
        if (HasCompletedFirstDefeat() && !FeatureUtility.CheckIsSavedUnlock(FirstDefeatUnlockFeatureName) && AllFeature.Find(FirstDefeatUnlockFeatureName) is { } anvil) missed.Insert(0, anvil);
        // The plot is queued after its unlock page, and not at all if the page was refused.
        foreach (FeatureData feature in missed)
            if (queue.AddFeatureSeq(feature.featureName, SequenceTriggerPhase.HomeUIReady) && !string.IsNullOrEmpty(feature.postUnlockPlotSequenceId))
                queue.AddPlotSeq(feature.postUnlockPlotSequenceId, SequenceTriggerPhase.HomeUIReady, blockInputUntilPresentationReady: false);
    }

    /// <summary>What a chapter's end is worth telling comes first, then what has opened.</summary>
    private static void QueueUnlockPresentations(List<FeatureData> features, bool includeFirstDefeatFeature, CampaignSettlement settlement)
    {
        (int chapter, int more) = Math.DivRem(settlement.logicalLevelNumber, CampaignScheduleData.LevelsPerChapter);
        // No remainder means the chapter's last level: were chapters ten levels long, number 20
        // would give chapter 2 and remainder 0, and number 21 remainder 1. A replay brings no
        // scene.
        PlotSequenceData? scene = settlement.isFirstClear && more == 0 ? AllPlotSequence.FindAfter(chapter) : null;
        // Leaves before the queue is looked up, so the error below is logged just when there was
        // something to show.
        if (features.Count == 0 && !includeFirstDefeatFeature && scene == null) return;
        if (!SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue))
        {
            GLog.LogError("=== CampaignSystem: SequenceTaskSystem 未初始化，关卡功能已解锁但无法排队展示解锁页 ===");
            return;
        }
        var batch = new SequenceTaskBatch("campaign_settlement_" + settlement.settlementId + "_feature_unlocks");
        if (scene != null) batch.Add(SequenceTaskArgs.PlotSequence(scene.sequenceId));
        HashSet<string> scheduled = new(StringComparer.Ordinal);
        foreach (FeatureData feature in features) AddFeatureUnlockFlow(batch, scheduled, queue, feature);
        if (includeFirstDefeatFeature) AddFeatureUnlockFlow(batch, scheduled, queue, AllFeature.dictData?.GetValueOrDefault(FirstDefeatUnlockFeatureName));
        // The batch can be empty although features came in, since AddFeatureUnlockFlow passes over
        // some.
        if (batch.Tasks.Count > 0 && !queue.AddBatch(batch)) GLog.LogError("=== CampaignSystem: 功能解锁表现批次入队失败 id=" + batch.BatchId + " ===");
    }

    private static void AddFeatureUnlockFlow(SequenceTaskBatch batch, HashSet<string> scheduled, SequenceTaskSystem queue, FeatureData? feature)
    {
        // A null feature fails the pattern, so callers may hand over a failed lookup. Adding to
        // the set comes last because it changes it: a name is noted just when its page really goes
        // into the batch.
        if (feature is not { showUnlockPresentation: true, featureName.Length: > 0 } || queue.HasPendingFeature(feature.featureName) || !scheduled.Add(feature.featureName)) return;
        batch.Add(SequenceTaskArgs.Feature(feature.featureName));
        if (!string.IsNullOrEmpty(feature.postUnlockPlotSequenceId)) batch.Add(SequenceTaskArgs.PlotSequence(feature.postUnlockPlotSequenceId));
    }
}
