/*
 * Follows owned pets through the system that keeps them: the first record, feeding, choosing
 * fighters, sorting, letting go, old saves, gifts and the snapshot handed to a battle. Most tests
 * come in pairs of a refused call and an accepted one, and check that a refusal leaves the record,
 * the purse and the heard events as they were. How many may fight follows from the campaign, so
 * tests move it with StandBefore. One test measures memory, since the cheap questions are asked
 * all the time.
 */
using HammerHatch.Battle;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>Owned pets: fed, chosen, protected, let go, and brought into order.</summary>
public sealed class GrowPetSystemTests : CompanionGame
{
    [Fact]
    public void A_new_record_is_saved_once()
    {
        // With no record, Init makes one and saves it once.
        GrowPetSystem.SetUserData(null);
        Nest.Init();
        Assert.Equal("save [collection_init]", TakeHeard());
        UserPet saved = Record;
        // Forgets the saved state of every system, the campaign included, and so the place in the
        // campaign has to be set again.
        UserDataManager.ResetAll();
        StandBefore(6, 1);
        GrowPetSystem.SetUserData(saved);
        Nest.Init();
        // A record that is already complete gives Init nothing to save.
        Assert.Equal("", TakeHeard());
    }

    [Fact]
    public void A_pet_grows_with_what_it_eats()
    {
        string pet = Own();
        // One short of the 100 that the first level costs. The refusal reports the missing 1 and
        // takes nothing.
        Items.GainItem(Food, 99);
        Assert.False(Nest.TryUpgradePetOneLevel(pet, out _, out int missing));
        Assert.Equal((1, ""), (missing, TakeHeard()));
        Items.GainItem(Food, 1);
        Assert.True(Nest.TryUpgradePetOneLevel(pet, out _, out _));
        // The food is gone, and the save names the pet, the food used and the levels gained.
        Assert.Equal((0, $"level 2 for 100, save [{pet}:100:1]"), (Items.GetItemNum(Food), TakeHeard()));
    }

    [Fact]
    public void Places_among_the_fighters_open_with_the_campaign()
    {
        string[] pets = [Own(), Own(), Own()];
        // Four finished levels open the nest with a single place.
        StandBefore(1, 5);
        Assert.True(Nest.TryEquipPet(pets[0]));
        Assert.Equal($"fighters, save [{pets[0]}]", TakeHeard());
        // Choosing a pet that already fights succeeds in silence; a second pet finds no place.
        Assert.True(Nest.TryEquipPet(pets[0]));
        Assert.False(Nest.TryEquipPet(pets[1]));
        Assert.Equal("", TakeHeard());
        StandBefore(6, 1);
        // The first pet holds place 0, so the next free one is 1.
        Assert.True(Nest.TryGetNextPetEquipSlotIndex(out int next));
        Assert.True(Nest.TryEquipPet(pets[1]) && Nest.TryEquipPet(pets[2]));
        Assert.Equal((1, 3), (next, Nest.BuildBattleLoadoutSnapshot().Count));
        // Without an id the first fighter leaves, and the others move up in their order.
        Assert.True(Nest.TryUnequipPet());
        Assert.Equal([pets[1], pets[2]], Nest.GetEquippedPets().Select(pet => pet.userPet.instanceId));
    }

    /// <summary>Nobody is sent away because the levels are not loaded yet; before, the next save lost the fighters.</summary>
    [Fact]
    public void Fighters_stay_until_it_is_known_how_many_may_fight()
    {
        string[] pets = [Own(), Own()];
        foreach (string pet in pets) Assert.True(Nest.TryEquipPet(pet));
        // Without a schedule the number of open places cannot be known, and both fighters must
        // stay.
        CampaignSchedule.Initialize(null);
        GrowPetSystem.SetUserData(Record);
        Nest.EnsureUserDataReady();
        Assert.Equal(pets, Record.equippedPetInstanceIds);

        // Brings the schedule back. With no level finished there are no places, so now the
        // fighters are really removed.
        Tables.Find<GameDataCollection>(GameDataCollection.AssetName)!.Init();
        StandBefore(1, 1);
        Nest.EnsureUserDataReady();
        Assert.Empty(Record.equippedPetInstanceIds);
    }

    [Fact]
    public void Only_two_gifts_count_and_halves_go_to_the_even_number()
    {
        string pet = Own();
        // Three attributes where two count: the flat 100 health stands last and is left out. The
        // 10.5 damage leaves a half to round.
        Record.Find(pet)!.attributes =
        [
            new() { attributeName = "attribute_damage", value = 10.5f }, new() { attributeName = "attribute_health_percent", value = 0.5f }, new() { attributeName = "attribute_health", value = 100 },
        ];
        Assert.True(Nest.TryGetPetInfo(pet, out GrowPetInfoSnapshot? info));
        // The half goes to the even number, 26. The 0.5 adds half of the health, and the flat 100
        // is not in the 135.
        Assert.Equal((26, 135), (info.damage, info.health));
        Assert.True(Nest.TryEquipPet(pet));
        // The battle takes the same two attributes as the page shows, so both agree.
        Assert.Equal([AttributeType.Damage, AttributeType.HealthPercent], Nest.BuildBattleLoadoutSnapshot().Entries[0].Attributes.Select(attribute => attribute.AttributeType));
        Assert.True(info.baseDamageNormalized is > 0 and < 1 && info.activeSkill != null && info.passiveSkills.Single() != null);
    }

    [Fact]
    public void The_rarest_come_first_and_pets_before_eggs()
    {
        Own();
        Own("pet_fire_epic_01");
        Nest.TryAddEgg("egg_wind_epic", 2);
        Nest.TryAddEgg("egg_leaf_epic", 1);
        // Put straight into the record, as an old save might hold it; no data exists for this egg.
        Record.eggs.Add(new UserPetEgg { eggId = "egg_gone", count = 1 });
        TakeLog();
        // Epic comes before common, and within one rarity the pet stands before the eggs. Leaf
        // comes before wind though it was added later, and each copy of an egg has its own entry,
        // numbered from 0.
        Assert.Equal(["pet_fire_epic_01", "egg_leaf_epic 0", "egg_wind_epic 0", "egg_wind_epic 1", LeafPet], Nest.GetInventoryEntries().Select(entry =>
            entry.petEntry?.petData.PetId ?? entry.eggEntry!.eggData.EggId + " " + entry.copyOrder));
        // Asked a second time on purpose: the missing egg is reported once, not on every look.
        Nest.GetInventoryEntries();
        Assert.Equal(["=== GrowPetSystem: missing EggData [egg_gone] ==="], TakeLog());
    }

    [Fact]
    public void Farewells_are_all_or_nothing()
    {
        string[] pets = [Own(), Own(), Own()];
        Nest.TryAddEgg(LeafEgg, 3);
        // The third pet is locked, which the requests below rely on.
        Assert.True(Nest.TryTogglePetLocked(pets[2], out bool isLocked) && isLocked);
        Assert.Equal($"egg_leaf_common 3, save [egg:egg_leaf_common:3], save [lock:{pets[2]}:1]", TakeHeard());
        PetReleaseRequest Ask(string[] ids, int eggs)
        {
            var request = new PetReleaseRequest();
            request.petInstanceIds.AddRange(ids);
            // No entry is made for zero eggs, so Ask([], 0) is a truly empty request.
            if (eggs > 0) request.eggCounts[LeafEgg] = eggs;
            return request;
        }
        // Refused in turn: nothing at all, a locked pet among others, the same pet twice, four
        // eggs where three are owned, and an unknown id.
        foreach (PetReleaseRequest refused in new[] { Ask([], 0), Ask([pets[0], pets[2]], 0), Ask([pets[0], pets[0]], 0), Ask([pets[0]], 4), Ask(["nobody"], 0) })
            Assert.False(Nest.TryRelease(refused, out _));
        Assert.Equal((3, 3), (Record.petInstances.Count, Record.FindEgg(LeafEgg)!.count));

        // No room for the food: everybody stays.
        Items.GainItem(Food, int.MaxValue - 10);
        Assert.False(Nest.TryRelease(Ask([pets[0]], 3), out _));
        // Even the order of the pets is as before.
        Assert.Equal((3, 3, pets[0]), (Record.petInstances.Count, Record.FindEgg(LeafEgg)!.count, Record.petInstances[0].instanceId));
        // The purse must be empty, so that the food counted below comes from the farewells alone.
        Items.EmptyItem(Food);

        TakeHeard();
        Assert.True(Nest.TryRelease(Ask([pets[0], pets[1]], 3), out PetReleaseResult? result));
        Assert.Equal((175, 2, 3, 175), (result.petFoodCount, result.releasedPetCount, result.releasedEggCount, Items.GetItemNum(Food)));
        // One event for the pets and one for the eggs, then a save that lists 2 pets, 3 eggs and
        // 175 food, and another with an empty target.
        Assert.Equal("pets, egg_leaf_common 0, save [release:2:3:175], save []", TakeHeard());
        // An egg with no copies left loses its entry in the record.
        Assert.True(Nest.IsPetDiscovered(LeafPet) && Record.eggs.Count == 0);
    }

    /// <summary>A pet from before there were tricks always learns the same.</summary>
    [Fact]
    public void Old_pets_learn_tricks()
    {
        // The same number that AgentNameGeneratorUtil.StableHash gives for an empty key. The
        // built-in string hash would not do, as .NET may change it with each run.
        Assert.Equal(18652613, PetReadiness.CreateStablePetSkillSeed(""));
        // Builds a new record each time, so the second load cannot find what the first one
        // learned.
        UserPet Load() => new() { petInstances = [new() { instanceId = "old", petId = "pet_fire_mythic_01" }] };
        GrowPetSystem.SetUserData(Load());
        Assert.True(Nest.TryGetPet("old", out GrowPetEntry? first));
        // The save held no tricks; asking for the pet fills them in, two passive ones for this
        // pet.
        Assert.Equal(2, first.userPet.passiveSkillIds.Count);
        GrowPetSystem.SetUserData(Load());
        Assert.True(Nest.TryGetPet("old", out GrowPetEntry? second));
        // Two loads of one instance id must end with the same tricks, or a pet would change each
        // time an old save is read.
        Assert.Equal((first.userPet.activeSkillId, first.userPet.passiveSkillIds[1]), (second.userPet.activeSkillId, second.userPet.passiveSkillIds[1]));
        Assert.NotEqual(PetGender.Unknown, second.userPet.gender);
    }

    /// <summary>Tricks that the table lost stay with the pet; the battle takes what is sound, and each fault is told once.</summary>
    [Fact]
    public void Lost_tricks_are_told_once()
    {
        string pet = Own();
        Record.Find(pet)!.activeSkillId = "pet_skill_gone";
        Nest.TryEquipPet(pet);
        TakeLog();
        // The battle is prepared twice and goes without the trick both times; the log below has
        // one line.
        for (int i = 0; i < 2; i++) Assert.Null(Nest.BuildBattleLoadoutSnapshot().Entries[0].Skills.ActiveSkill);
        Assert.Equal([$"=== GrowPetSystem: 战斗主动技能配置无效 instanceId={pet}, skillId=pet_skill_gone ==="], TakeLog());
        // The record keeps the lost id and is not overwritten.
        Assert.Equal("pet_skill_gone", Record.Find(pet)!.activeSkillId);
    }

    [Fact]
    public void Gifts_are_made_first_and_taken_in_later()
    {
        BattlePetData data = Tables.Find<BattlePetData>(LeafPet)!;
        PetSkillData active = Tables.Find<PetSkillData>("pet_skill_lick")!, passive = Tables.Find<PetSkillData>("pet_skill_snack")!;
        Assert.True(Nest.TryPrepareFixedPetReward(data, active, passive, out GrowPetEntry? gift));
        // The two tricks are swapped: a passive one is not accepted as active, nor the other way
        // round.
        Assert.False(Nest.TryPrepareFixedPetReward(data, passive, active, out _));
        // Same name and same unit, but not the object from the tables, and so refused.
        Assert.False(Nest.TryPrepareFixedPetReward(new BattlePetData { Name = LeafPet, unitData = data.unitData }, out _));
        // The same attribute may not be given twice.
        Assert.False(Nest.TryPrepareFixedPetReward(data, [new() { attributeName = "attribute_damage", value = 1 }, new() { attributeName = "attribute_damage", value = 2 }], out _));
        // Neither the prepared gift nor the refused ones have touched the record.
        Assert.Equal((0, ""), (Nest.GetOwnedPetCount(), TakeHeard()));
        // Null entries are skipped. The collection change is told once, and saving is left to the
        // caller.
        Nest.CommitPreparedPetRewards([gift, null]);
        Assert.Equal((1, "pets", "pet_skill_lick"), (Nest.GetOwnedPetCount(), TakeHeard(), Nest.GetOwnedPets()[0].userPet.activeSkillId));
        Assert.True(Nest.TryGrantRandomPet(out gift, Rarity.Mythic, new Random(3)));
        Assert.Equal(Rarity.Mythic, gift.Rarity);
        Assert.False(Nest.TryGrantRandomPet(out _, Rarity.Arcane));
    }

    /// <summary>Marks and pages ask many times a second, and a nest may hold hundreds.</summary>
    [Fact]
    public void Questions_cost_nothing_while_nothing_changes()
    {
        // Many pets, so that a question that copies or builds a list would show clearly.
        for (int i = 0; i < 300; i++) Own();
        Nest.TryEquipPet(Record.petInstances[0].instanceId);
        // A first question before measuring, so that work done once is not counted.
        Nest.IsPetEquipped("x");
        long before = GC.GetAllocatedBytesForCurrentThread();
        // A hundred rounds, and the expected count is exactly 0: a single small allocation in any
        // of the four questions fails the test.
        for (int i = 0; i < 100; i++)
        {
            Nest.IsPetEquipped("x");
            Nest.TryGetNextPetEquipSlotIndex(out _);
            Nest.CanStartAnyEggHatch();
            Nest.HasCompletedEggHatch();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void While_the_nest_is_closed_nobody_fights()
    {
        string pet = Own();
        Nest.TryEquipPet(pet);
        // Three finished levels, one fewer than opens the nest. The pet chosen before is not sent
        // to battle, and there are no places.
        StandBefore(1, 4);
        Assert.Equal((0, 0, false), (Nest.GetUnlockedPetSlotCount(), Nest.BuildBattleLoadoutSnapshot().Count, Nest.CanEquipPet(pet)));
        // The farewell page does not open either while the nest is closed.
        Assert.False(Nest.OpenPetRelease());
    }
}
