using HammerHatch.Campaign;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Shop;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>The page of talents, which is closed.</summary>
internal sealed class TalentClosedPlace : IShotPlace
{
    public string Name => "talent-closed";

    public void Go(ShotGame game, string[] args)
    {
        game.Until(() => FeatureUtility.HasFeatureAction(TalentSystem.FeatureName), "the page stands");
        FeatureUtility.OnFeature(TalentSystem.FeatureName);
        game.Wait(1);
    }
}

/// <summary>Presents for completed levels, as if they were open: the game itself never creates them.</summary>
internal sealed class MilestonePlace : IShotPlace
{
    public string Name => "milestone";

    public void Go(ShotGame game, string[] args)
    {
        MilestoneSystem system = Scenes.Create("milestones").Add<MilestoneSystem>();
        system.Init();
        AllFeature.Find(MilestoneSystem.FEATURE_NAME_MILESTONE)!.unlockConditionType = FeatureUnlockConditionType.None;
        // "waiting": the last present was not taken yet.
        MilestoneSystem.userdata.claimedMilestoneLevelIndex = CampaignSystem.GetCompletedLevelCount() - (args.Contains("waiting") ? 1 : 0);
        FeatureSystem.Instance.RefreshLocks();
        game.Wait(0.3f);
        game.Press("btn_milestone");
    }
}

/// <summary>The toll gate, whose system the game never creates: one pass is owned for 12 more days. "privilege new": none is.</summary>
internal sealed class PrivilegePlace : IShotPlace
{
    public string Name => "privilege";

    public void Go(ShotGame game, string[] args)
    {
        Scenes.Create("privileges").Add<PrivilegeSystem>().Init();
        if (!args.Contains("new")) ItemControl.GainItem(AllPrivilege.dictData["privilege_normal"].privilegeItemName, 1);
        PrivilegeSystem.Open();
        game.Wait(1.5f);
    }
}
