using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Gear;

/// <summary>Somebody who has made his first pieces and comes back to the anvil.</summary>
internal static class Smith
{
    public static HomeGame Visit(int completedLevels = 12) => new(completedLevels, () =>
    {
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
        GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
        GearSystem.userdata.forgeRarityLevel = 2;
    });
}
