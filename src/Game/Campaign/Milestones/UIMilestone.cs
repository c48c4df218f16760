using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Campaign;

public static class EventNameMilestone
{
    /// <summary>The list of milestones is to be shown. Carries <see cref="UIMilestoneArgs"/>.</summary>
    public const string EVENT_MILESTONE_REFRESH_UI = "EVENT_MILESTONE_REFRESH_UI";
}

public sealed class UIMilestoneArgs : UIBaseArgs
{
    public List<UIMilestoneSlotArgs> listMilestoneSlotArgs = [];
}

public sealed class UIMilestoneSlotArgs
{
    public required MilestoneData milestoneData;
    public int levelIndex;
    public List<RewardArgs> listRewardArgs = [];
    public bool isClaimed;
    public bool isClaimable;
}

/// <summary>
/// The present on the chapter's plate. It is there only while milestones are open; what can be taken shows at once, and else a tap tells
/// what is to come.
/// </summary>
public sealed class UIMilestone : Component
{
    public required Button Present { get; init; }

    protected override void OnCreate()
    {
        FeatureSystem.LocksChanged += Refresh;
        EventManager.StartListening<UIMilestoneArgs>(EventNameMilestone.EVENT_MILESTONE_REFRESH_UI, OnRefresh);
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy()
    {
        FeatureSystem.LocksChanged -= Refresh;
        EventManager.StopListening<UIMilestoneArgs>(EventNameMilestone.EVENT_MILESTONE_REFRESH_UI, OnRefresh);
    }

    private void OnRefresh(UIMilestoneArgs args) => Refresh();

    private void Refresh()
    {
        bool isOpen = AllFeature.dictData != null && FeatureEntranceView.IsFeatureOpen(MilestoneSystem.FEATURE_NAME_MILESTONE);
        Present.Object.Active = isOpen;
        if (isOpen) Present.SetClaimable(MilestoneSystem.Instance.CanClaimNextMilestoneReward());
    }

    /// <summary>The middle of its button at a place.</summary>
    public static void AddTo(SceneObject parent, float x, float y)
    {
        SceneObject root = parent.Box("milestone", 0, 0, 0, 0);
        UIMilestone? entrance = null;
        Button present = root.RoundButton("btn_milestone", "icon_glyph_gift", x, y, 104, () =>
        {
            FeatureUtility.OnFeature(MilestoneSystem.FEATURE_NAME_MILESTONE);
            entrance!.Refresh();
        });
        present.Object.Add(UIDynamicTargetHandler.For(MilestoneSystem.FEATURE_NAME_MILESTONE, UIDynamicTargetType.Feature));
        entrance = root.Add(new UIMilestone { Present = present });
    }
}
