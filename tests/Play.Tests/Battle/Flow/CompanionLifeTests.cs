/*
 * Equips pets and a mount while the lobby's preview world stands, then carries the same world into
 * a battle and back home. Changes reach the world through refreshes that take frames, so the test
 * waits until IsRefreshingHomePreview is false before it looks. The world object and the hero are
 * remembered at the start, and comparing them later shows that a refresh adds figures without
 * building anew.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>Pets and a mount in the living world: behind the lobby, in a battle, and back home.</summary>
public sealed class CompanionLifeTests
{
    [Fact]
    public void Friends_join_the_hero_at_once_fight_with_him_and_come_home()
    {
        using var home = new HomeGame(completedLevels: 50);
        home.Game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        SceneObject world = BattleSceneContext.UnitRoot!.Object;
        UnitBase hero = BattleUnitControl.PlayerUnit!;

        // The first pets come after the world was built: it only gets their figures.
        string[] pets = [.. new[] { "leaf", "water", "fire" }.Select(element =>
        {
            Assert.True(GrowPetSystem.Instance.TryAddPet($"pet_{element}_common_01", out GrowPetEntry? pet));
            Assert.True(GrowPetSystem.Instance.TryEquipPet(pet.userPet.instanceId));
            return pet.userPet.instanceId;
        })];
        home.Game.Run(() => BattlePetControl.CurrentPets.Count == 3 && !BattleSystem.Instance.IsRefreshingHomePreview);
        var wheelbarrow = UserMountInstance.Create("mount_001");
        MountSystem.userdata.mountInstances.Add(wheelbarrow);
        Assert.True(MountSystem.Instance.TryEquipMount(wheelbarrow.instanceId));
        home.Game.Run(() => hero.IsMounted && !BattleSystem.Instance.IsRefreshingHomePreview);
        Assert.Equal((world, hero), (BattleSceneContext.UnitRoot!.Object, BattleUnitControl.PlayerUnit));

        // One who eats while another change is on its way ends as strong as he is now.
        ItemControl.GainItem(ItemConstant.MAT_PET_FOOD, 1000);
        // The first level starts a refresh and the next two arrive during it. What finally stands
        // must match a snapshot built now, not the one the refresh began with.
        for (int i = 0; i < 3; i++) Assert.True(GrowPetSystem.Instance.TryUpgradePetOneLevel(pets[0], out _, out _));
        home.Game.Run(() => !BattleSystem.Instance.IsRefreshingHomePreview);
        Assert.True(BattlePetControl.IsCurrentSelectionApplied(GrowPetSystem.Instance.BuildBattleLoadoutSnapshot()));
        // Three pets and the hero make four allies, so no pet was left behind twice by the
        // refreshes.
        Assert.Equal(4, BattleUnitRegistry.GetAliveCount(Stats.UnitCamp.Ally));

        CampaignSystem.Instance.OnStartCampaign();
        home.Game.Run(() => BattleCombatLifetime.IsActive);
        // The battle takes over the preview's world, pets included.
        Assert.Equal((world, 3), (BattleSceneContext.UnitRoot!.Object, BattlePetControl.CurrentPets.Count));
        int blows = 0;
        // Listens to a pet, not the hero, so the wait ends only when a companion really strikes.
        BattlePetControl.CurrentPets[1].OnBattleNormalAttack += (_, _) => blows++;
        home.Game.Run(() => blows > 0);
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        home.TakeResult();
        home.Game.Run(() => home.Game.Program.IsHome && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview && BattlePetControl.CurrentPets.Count == 3);
        Assert.True(BattleUnitControl.PlayerUnit!.IsMounted);
        Assert.Empty(home.Game.TakeComplaints());
    }
}
