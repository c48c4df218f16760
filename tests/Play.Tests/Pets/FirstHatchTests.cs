using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Pets;

/// <summary>The first egg as a player meets it: every tap takes the way of a real one.</summary>
public sealed class FirstHatchTests
{
    private const string Finger = "ui_tutorial/spotlight/rim";

    /// <param name="closesOften">He leaves the game after each thing that he has done to the egg, and comes back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_follows_the_finger_hatches_the_gift_and_takes_its_pet_along(bool closesOften)
    {
        using var home = new HomeGame(completedLevels: 3, () =>
        {
            CampaignSystem.userdata.hasCompletedFirstDefeat = true;
            GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
            GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
        });
        foreach (BattleGearType type in Enum.GetValues<BattleGearType>())
            if (GearSystem.userdata.storage.AddGear(GearSystem.GetStarterForgeGearName(type), Rarity.Common, 100, null, 20) is { } piece)
                Assert.True(GearSystem.Instance.TryEquipGear(GearTab.Unit, piece.instanceId));
        Fight(home);
        Assert.Equal((4, 1), (CampaignSystem.GetCompletedLevelCount(), GrowPetSystem.userdata.eggs.Count));

        FollowTheFinger(home, closesOften, () => GrowPetSystem.Instance.GetEquippedPets().Count > 0);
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

    /// <summary>Sees what opens, lets people have their say, and taps wherever the finger points.</summary>
    private static void FollowTheFinger(HomeGame home, bool closesOften, Func<bool> isDone)
    {
        for (int taps = 0; !isDone(); taps++)
        {
            Assert.InRange(taps, 0, 60);
            home.Game.Run(() => home.Shows("ui_feature_unlock/tap") || home.Shows("ui_plot/tap") || home.Shows("btn_take") || home.Shows(Finger));
            home.Hand.Wait(20);
            bool hasActed = PopupControl.HasActivePopup;
            if (home.Shows("ui_feature_unlock/tap")) home.Tap("ui_feature_unlock/tap");
            else if (home.Shows("ui_plot/tap")) home.Tap("ui_plot/tap", 20);
            else if (home.Shows("btn_take")) home.Tap("btn_take");
            else if (home.Shows(Finger))
            {
                RectTransform ring = home.Hand.Find(Finger).Rect;
                home.Hand.Click(ring.ToWorld(ring.LocalRect.Center));
                home.Hand.Wait(40);
            }
            if (!closesOften || !hasActed || isDone()) continue;
            home.Game.Now += 60;
            home.Game.CloseAndStart();
        }
    }

    private static void Fight(HomeGame home)
    {
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleData.isBattleRunning);
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
    }
}
