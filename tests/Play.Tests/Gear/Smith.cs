using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Gear;

/// <summary>Somebody who has made his first pieces and comes back to the anvil.</summary>
internal static class Smith
{
    /// <param name="prepare">Changes his save before the systems come up.</param>
    public static HomeGame Visit(int completedLevels = 12, Action? prepare = null) => new(completedLevels, () =>
    {
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
        GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
        GearSystem.userdata.forgeRarityLevel = 2;
        prepare?.Invoke();
    });

    /// <summary>Marl has shown him how to merge.</summary>
    public static void KnowsMerging() => SequenceTaskSystem.userdata.listClaimedOneShotId!.Add(GearSystem.MergeTutorialOneShotId);
}
