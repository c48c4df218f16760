using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Gear;

/// <summary>Somebody who has made his first pieces and comes back to the anvil.</summary>
internal static class Smith
{
    public static HomeGame Visit() => new(completedLevels: 12, () =>
    {
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
        GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
        GearSystem.userdata.forgeRarityLevel = 2;
    });
}
