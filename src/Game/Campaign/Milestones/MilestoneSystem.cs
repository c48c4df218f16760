using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Campaign;

/// <summary>What was claimed. Saved under this name.</summary>
public sealed class UserMilestone
{
    /// <summary>Number of the last level whose present was taken; 0 for none.</summary>
    public int claimedMilestoneLevelIndex { get; set; }
}

/// <summary>The present of one level.</summary>
public sealed class MilestoneRewardContext
{
    /// <summary>Null while the level is not loaded.</summary>
    public LevelData? levelData;
    public required MilestoneData milestoneData;
    public int claimLevelIndex;
    public int targetLevelIndex;
    public List<RewardArgs> listRewardArgs = [];
}

/// <summary>
/// A present for each completed level of the campaign, taken one after the other. Its feature is closed: nobody creates the system, and
/// only its record is kept.
/// </summary>
public sealed class MilestoneSystem : GameSystem<MilestoneSystem>
{
    public const string FEATURE_NAME_MILESTONE = "milestone", USER_DATA_NAME = "Milestone", DEFAULT_MILESTONE_REWARD_NAME = "milestone_loop_basic";

    internal static readonly GameRecord<UserMilestone> Saved = new(USER_DATA_NAME);

    public static UserMilestone userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public void Init() => FeatureUtility.OnAddFeature(FEATURE_NAME_MILESTONE, Open);

    public void Open() => ClaimNextMilestoneReward();

    public bool CanClaimNextMilestoneReward()
    {
        int claim = userdata.claimedMilestoneLevelIndex + 1;
        return claim < CampaignSystem.GetCurrentLevelNumber() && BuildRewardContext(claim) != null;
    }

    /// <summary>Gives the next present, or shows what it will be while its level is still ahead.</summary>
    public void ClaimNextMilestoneReward()
    {
        int claim = userdata.claimedMilestoneLevelIndex + 1;
        if (BuildRewardContext(claim) is not { } context) return;
        if (claim >= CampaignSystem.GetCurrentLevelNumber())
        {
            (int chapter, int level) = Math.DivRem(claim - 1, CampaignSystem.CampaignLevelsPerChapter);
            string title = LocalizationResolver.GetLocalization("lobby:win_first", [LevelUtility.GetChapterLevelLabel(chapter + 1, level + 1)]);
            if (UIDynamicControl.TryGetDynamicTarget(FEATURE_NAME_MILESTONE, out SceneObject? entrance)) TooltipControl.ShowItemHub(context.listRewardArgs, entrance, Direction.Up, title);
            else TooltipControl.ShowItemHubAtPointer(context.listRewardArgs, Direction.Up, title);
            return;
        }
        // What is refused is not counted as taken.
        if (context.listRewardArgs.Count == 0 || !RewardSystem.Instance.TryGrantBatch(context.listRewardArgs, null, out RewardGrantResult? result)) return;
        userdata.claimedMilestoneLevelIndex = claim;
        RewardSystem.Instance.NotifyGrant(result, triggerSaveAction: true);
        RewardSystem.Instance.ShowGrantedRewards(result);
    }

    /// <summary>The present of a level, from 1; null for none.</summary>
    public static MilestoneRewardContext? BuildRewardContext(int claimLevelIndex)
    {
        if (claimLevelIndex <= 0) return null;
        LevelData? level = CampaignStageRuntime.TryGet(claimLevelIndex - 1, out CampaignStageDefinition? stage) ? stage.LevelData : null;
        MilestoneData? data = level?.customMilestoneReward ?? AllMilestone.dictData?.GetValueOrDefault(DEFAULT_MILESTONE_REWARD_NAME);
        if (data == null) return null;
        data.PrecompileFormulas();
        int target = data.GetTargetLevelIndex(claimLevelIndex);
        return new MilestoneRewardContext { levelData = level, milestoneData = data, claimLevelIndex = claimLevelIndex, targetLevelIndex = target, listRewardArgs = data.GetRewardArgsList(target) };
    }

    public void Refresh() => EventManager.TriggerEvent(EventNameMilestone.EVENT_MILESTONE_REFRESH_UI, BuildUIArgs());

    public static UIMilestoneArgs BuildUIArgs()
    {
        int current = CampaignSystem.GetCurrentLevelNumber(), claimed = userdata.claimedMilestoneLevelIndex;
        return new UIMilestoneArgs
        {
            listMilestoneSlotArgs = [.. (AllMilestone.dictData?.Values.AsEnumerable() ?? []).OrderBy(static row => row.GetSortLevelIndex()).Select(row =>
            {
                int target = row.GetTargetLevelIndex(current);
                return new UIMilestoneSlotArgs
                {
                    milestoneData = row, levelIndex = target, listRewardArgs = row.GetRewardArgsList(target), isClaimed = claimed >= target, isClaimable = target < current && claimed < target,
                };
            })],
        };
    }

    public static string FormatRewardLog(IReadOnlyList<RewardArgs>? rewards) =>
        rewards is { Count: > 0 } ? string.Join(", ", rewards.Select(static reward => string.Create(CultureInfo.InvariantCulture, $"{reward.itemName} x{reward.num}"))) : "empty";
}
