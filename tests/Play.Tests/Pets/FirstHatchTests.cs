using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Gear;
using HammerHatch.Play.Tests.Guide;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Pets;

/// <summary>The first egg as a player meets it: every tap takes the way of a real one.</summary>
public sealed class FirstHatchTests
{
    /// <param name="closesOften">He leaves the game after each thing that he has done to the egg, and comes back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_follows_the_finger_hatches_the_gift_and_takes_its_pet_along(bool closesOften)
    {
        using HomeGame home = Smith.Visit(completedLevels: 3);
        Finger.Arm(level: 20);
        Finger.Fight(home);
        Assert.Equal((4, 1), (CampaignSystem.GetCompletedLevelCount(), GrowPetSystem.userdata.eggs.Count));

        Finger.Follow(home, () => GrowPetSystem.Instance.GetEquippedPets().Count > 0, closesOften);
        GrowPetEntry pet = GrowPetSystem.Instance.GetEquippedPet()!;
        Assert.Equal("pet_leaf_common_01", pet.petData.PetId);
        home.Hand.Wait(60);
        Assert.Empty(home.Game.TakeComplaints());

        home.Tap("tab_lobby");
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleData.isBattleRunning);
        Assert.Equal(pet.petData.unitData, Assert.Single(BattlePetControl.CurrentPets).UnitData);
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);

        home.Game.CloseAndStart();
        Assert.Equal(pet.userPet.instanceId, GrowPetSystem.Instance.GetEquippedPet()!.userPet.instanceId);
        home.Game.Run(() => BattlePetControl.CurrentPets.Count == 1);
        Assert.Empty(home.Game.TakeComplaints());
    }
}
