using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Pets;

/// <summary>The first egg as a player meets it: every tap takes the way of a real one.</summary>
public sealed class FirstHatchTests
{
    [Fact]
    public void Whoever_follows_the_finger_hatches_the_gift_and_takes_its_pet_along()
    {
        using var home = new HomeGame(completedLevels: 3, () =>
        {
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
            GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
            GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
        });
        GearSystem.Instance.TryEquipGear(GearTab.Unit, GearSystem.userdata.storage.AddGear("battle_gear_weapon_b_0001", Rarity.Rare, 100, null, 20)!.instanceId);
        Fight(home);
        Assert.Equal((4, 1), (CampaignSystem.GetCompletedLevelCount(), GrowPetSystem.userdata.eggs.Count));

        FollowTheFinger(home, () => GrowPetSystem.Instance.GetEquippedPets().Count > 0);
        GrowPetEntry pet = GrowPetSystem.Instance.GetEquippedPet()!;
        Assert.Equal("pet_leaf_common_01", pet.petData.PetId);
        home.Hand.Wait(60);
        Assert.Empty(home.Game.TakeComplaints());

        home.Tap("tab_lobby");
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleData.isBattleRunning);
        Assert.Equal(pet.petData.unitData, Assert.Single(BattlePetControl.CurrentPets).Data);
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);

        home.Game.CloseAndStart();
        Assert.Equal(pet.userPet.instanceId, GrowPetSystem.Instance.GetEquippedPet()!.userPet.instanceId);
        home.Game.Run(() => BattlePetControl.CurrentPets.Count == 1);
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>Sees what opens, lets people have their say, and taps wherever the finger points.</summary>
    private static void FollowTheFinger(HomeGame home, Func<bool> isDone)
    {
        for (int taps = 0; !isDone(); taps++)
        {
            Assert.InRange(taps, 0, 60);
            home.Game.Run(() => home.Shows("ui_feature_unlock/tap") || home.Shows("ui_plot/tap") || home.Shows("btn_take") || home.Shows("ui_tutorial/spotlight"));
            home.Hand.Wait(20);
            if (home.Shows("ui_feature_unlock/tap")) home.Tap("ui_feature_unlock/tap");
            else if (home.Shows("ui_plot/tap")) home.Tap("ui_plot/tap", 20);
            else if (home.Shows("btn_take")) home.Tap("btn_take");
            else
            {
                RectTransform ring = home.Hand.Find("ui_tutorial/spotlight/rim").Rect;
                home.Hand.Click(ring.ToWorld(ring.LocalRect.Center));
                home.Hand.Wait(40);
            }
        }
    }

    private static void Fight(HomeGame home)
    {
        home.Tap("btn_fight", 1);
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
    }
}
