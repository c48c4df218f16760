/*
 * Checks that the mating popup closes itself and leaves one complaint when the player's new pet
 * has no partner.
 */
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Pets;

public sealed class MeetingTests
{
    [Fact]
    public void Where_there_is_nobody_to_meet_the_popup_closes_at_once()
    {
        using var home = new HomeGame(completedLevels: 12);
        Assert.True(GrowPetSystem.Instance.TryAddPet("pet_leaf_common_01", out GrowPetEntry? pet));
        Assert.False(GrowPetSystem.Instance.OpenPetMating(pet.userPet.instanceId));
        // OpenPetMating has just refused, so the popup is opened directly to reach its own check
        // for candidates.
        PopupControl.OpenInternal(new PopupGrowPetMatingArgs { sourceInstanceId = pet.userPet.instanceId });
        home.Hand.Wait(10);
        Assert.False(PopupControl.HasActivePopup);
        Assert.Contains("failed to initialize mating candidates", Assert.Single(home.Game.TakeComplaints()));
    }
}
