/*
 * Improves the hero, his pets, mount, tunes or gear through the screens, starts a fight and checks
 * that the units in it carry the improvement. Visit opens a home far enough along for the features
 * used, Practise claims a growth reward, and Leave quits a battle through its pause popup.
 * FightsAsCounted is the common check: it compares the fighting hero with a power reckoned afresh
 * from the current state. A fight that starts from an old snapshot therefore fails there. The
 * tests go on from one screen to the next, so the order of taps and waits matters.
 */
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Gear;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;
using HammerHatch.Spells;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>What the player does for his hero is felt in the very next fight, whichever it is.</summary>
public sealed class FeltProgressTests
{
    private static HomeGame Visit() => Smith.Visit(completedLevels: 60, static () => GrowSystem.userdata.growLevel = GrowRules.MaxGrowLevel);

    /// <summary>The hero who fights is as strong as the header counts.</summary>
    private static void FightsAsCounted(HomeGame home)
    {
        home.Game.Run(static () => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        // The gear snapshot is built at this moment, not taken from the battle, so a hero made
        // from outdated values differs in power.
        Assert.Equal(PowerSystem.CalculateHeroPower(GearSystem.Instance.BuildBattleGearRuntimeSnapshot()), BattleUnitControl.PlayerUnit!.Power);
    }

    /// <summary>
    /// Claims the current growth reward and makes sure it was worth something. Without that check a
    /// claim that gave nothing would let the later comparison pass for the wrong reason.
    /// </summary>
    private static void Practise(HomeGame home)
    {
        float health = GrowSystem.Instance.GetAttributeTotals().health, damage = GrowSystem.Instance.GetAttributeTotals().damage;
        if (ModeHomeSelectionState.CurrentPage != "grow") home.Tap("tab_grow", 60);
        home.Hand.Click(TutorialButtonTarget.Find("btn_grow_claim_current")!.Object);
        home.Hand.Wait(150);
        // The sum is compared because a reward may raise health or damage alone. Health 100 and
        // damage 10 growing to 100 and 12 gives 112 against 110.
        Assert.True(GrowSystem.Instance.GetAttributeTotals() is var now && now.health + now.damage > health + damage);
    }

    private static void Leave(HomeGame home)
    {
        home.Hand.Wait(10);
        home.Tap("btn_pause", 40);
        home.Tap("btn_leave", 10);
        // The program can be home while the cover still lies over the lobby, so both are awaited
        // before the next tap.
        home.Game.Run(() => home.Game.Program.IsHome && !home.Shows("ui_transit"));
        home.Hand.Wait(60);
    }

    [Fact]
    public void A_reward_of_practice_counts_on_the_road_and_after_a_defeat_too()
    {
        using HomeGame home = Visit();
        for (int fight = 0; fight < 3; fight++)
        {
            Practise(home);
            home.Tap("tab_lobby");
            home.Tap("btn_fight", 1);
            FightsAsCounted(home);
            // The first fight is lost and the others are won, so the second round starts after a
            // defeat and the third after a victory.
            BattleSystem.Instance.OnBattleEnd(fight == 0 ? BattleEndResultType.Defeat : BattleEndResultType.CloseCallVictory);
            home.TakeResult();
            home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
            home.Hand.Wait(60);
        }
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void A_reward_of_practice_counts_in_duels_and_on_errands()
    {
        using HomeGame home = Visit();
        Practise(home);
        home.Tap("tab_lobby");
        // From here on the same check runs in three modes: plunder, arena and a dungeon. Each
        // comes after a new reward, so a value kept from the mode before would be too low.
        home.Tap("feature_entrance_plunder/button");
        FightsAsCounted(home);
        Leave(home);

        Practise(home);
        home.Tap("tab_lobby");
        home.Tap("feature_entrance_feature_arena/button", 90);
        home.Tap("btn_start", 10);
        home.Game.Run(() => home.Shows("btn_challenge"));
        home.Tap("btn_challenge", 60);
        // The full path picks the rival's button in the popup, as the screen beneath has a
        // btn_challenge of its own.
        home.Hand.Click("popup_arena_challenge/body/panel/rival/btn_challenge");
        FightsAsCounted(home);
        Leave(home);
        home.Game.Runtime.Step(0);
        UIScreen.Back();
        home.Hand.Wait(60);

        Practise(home);
        home.Tap("tab_rush", 60);
        home.Tap("dungeon_pet", 60);
        home.Tap("btn_play", 1);
        FightsAsCounted(home);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Pets_fight_with_what_they_were_fed_and_with_what_their_heros_mount_promises()
    {
        using HomeGame home = Visit();
        Assert.True(GrowPetSystem.Instance.TryAddPet("pet_leaf_common_01", out GrowPetEntry? pet) && GrowPetSystem.Instance.TryEquipPet(pet.userPet.instanceId));
        UserMountInstance ridden = UserMountInstance.Create("mount_003");
        // Sets the mount's attributes by hand, so the values checked at the end are known: 0.15
        // pet damage and 0.1 skill cooldown.
        ridden.attributes = [new UserAttributeValue { attributeName = "attribute_pet_damage", value = 0.15f }, new UserAttributeValue { attributeName = "attribute_skill_cooldown", value = 0.1f }];
        MountSystem.userdata.mountInstances.Add(ridden);
        // The pet's values are taken before it is fed and before the mount is equipped, which
        // gives the fight something to be compared with.
        home.Game.Run(static () => BattlePetControl.CurrentPets.Count == 1 && !BattleSystem.Instance.IsRefreshingHomePreview);
        (float damage, float health) = (BattlePetControl.CurrentPets[0].Damage, BattlePetControl.CurrentPets[0].MaxHealth);

        ItemControl.GainItem(ItemConstant.MAT_PET_FOOD, 1000);
        home.Tap("tab_grow");
        home.Tap("tab_pet");
        GrowPetSystem.Instance.OpenPetInfo(pet.userPet.instanceId);
        home.Hand.Wait(60);
        home.Tap("btn_feed");
        home.Tap("btn_feed");
        Assert.Equal(3, pet.userPet.level);
        home.Tap("popup_grow_pet_info/body/panel/btn_close", 60);
        Assert.True(MountSystem.Instance.TryEquipMount(ridden.instanceId));

        home.Tap("tab_lobby");
        home.Tap("btn_fight", 1);
        FightsAsCounted(home);
        UnitBase fighter = Assert.Single(BattlePetControl.CurrentPets);
        Assert.True(fighter.Damage > damage && fighter.MaxHealth > health);
        // The mount's 0.15 is added to 1, which gives 1.15.
        Assert.Equal(1.15f, fighter.ResolveAttributeDamageMultiplier(BattleDamageKind.NormalAttack, BattleDamageCategory.None), 3);
        // Cooldown is divided, not reduced by a share: 10 / 1.1 is about 9.091, where taking off a
        // tenth would give 9.
        Assert.Equal(10 / 1.1f, fighter.ResolveSkillCooldown(10), 3);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void An_improved_tune_and_a_merged_piece_are_there_in_the_next_fight()
    {
        using HomeGame home = Visit();
        const string tune = "battle_spell_0002";
        for (int copies = 0; copies < 20; copies++) GrowSpellSystem.Instance.TryGrantSpell(tune, equipIfPossible: true);
        home.Tap("tab_grow");
        home.Tap("tab_spell");
        home.Tap("tunes/list/content/cell", 60);
        home.Tap("btn_upgrade", 60);
        home.Tap("popup_grow_spell/body/panel/btn_close", 60);

        Smith.KnowsMerging();
        // Five uncommon rings are what one merge uses up, and it yields the rare piece looked for
        // in the fight.
        for (int i = 0; i < 5; i++) GearSystem.userdata.storage.AddGear("battle_gear_ring_0001", Rarity.Uncommon, 100, null);
        home.Tap("tab_gear");
        home.Tap("btn_bag/button");
        home.Tap("btn_merge", 60);
        home.Tap("btn_add_five");
        home.Tap("btn_merge_five", 120);
        home.Hand.Click(new Vector2(540, 300));
        home.Hand.Wait(60);
        home.Tap("popup_gear_merge/body/panel/btn_close", 60);
        // Measured after the merge and before wearing, so the rise comes from putting the pieces
        // on.
        long before = PowerSystem.Instance.totalPower;
        home.Tap("btn_wear_best");
        Assert.True(PowerSystem.Instance.totalPower > before);
        home.Tap("btn_back");

        home.Tap("tab_lobby");
        home.Tap("btn_fight", 1);
        FightsAsCounted(home);
        // A slot with nothing in it counts as Rarity.None, so only a piece really worn can be the
        // rare one.
        Assert.Contains(Rarity.Rare, ForgeRules.Types.Select(static type => GearSystem.Instance.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? worn) ? worn.userGear.rarity : Rarity.None));
        BattleSpellRuntimeState hummed = Assert.Single(BattleSpellSystem.RuntimeStates);
        // The tune in the battle must have the level it has in the collection after the upgrade.
        Assert.Equal(GrowSpellSystem.Instance.GetEquippedSpells()[0].Level, hummed.Level);
        Assert.Empty(home.Game.TakeComplaints());
    }
}
