/*
 * Checks how a saved UserPet is brought up to date and repaired. Read turns JSON into a record and
 * runs EnsureValid, which does both jobs, so the assertions see the record as it is after loading.
 * The JSON texts pack many faults together, and some repairs depend on others, such as equipped
 * ids that must point to pets still present.
 */
using System.Text;
using HammerHatch.Pets;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>The saved record: what older versions wrote is understood, and what is broken is mended.</summary>
public sealed class UserPetTests
{
    private static UserPet Read(string json)
    {
        UserPet record = new SavedRecord(Encoding.UTF8.GetBytes(json)).To<UserPet>();
        record.EnsureValid();
        return record;
    }

    [Fact]
    public void Progress_of_older_versions_is_taken_over()
    {
        // The older captureLevel wins over gachaLevel, even though the version is already 2.
        UserPet renamed = Read("""{"dataVersion":2,"gachaLevel":5,"captureLevel":7,"captureExperience":30}""");
        Assert.Equal((7, 30), (renamed.gachaLevel, renamed.gachaExperience));
        string written = SavedRecord.Of(renamed).ToString();
        // The old fields are read but not written again, so they cannot override newer progress at
        // the next load.
        Assert.DoesNotContain("capture", written);
        Assert.DoesNotContain("tame", written);

        // The furthest island counts: null is skipped, and of two at level 3 the one with 40
        // experience wins.
        UserPet islands = Read("""{"dataVersion":1,"gachaLevel":2,"captureIslandProgress":[{"level":3,"experience":10},null,{"level":3,"experience":40}]}""");
        Assert.Equal((3, 40, 2), (islands.gachaLevel, islands.gachaExperience, islands.dataVersion));

        // The one shared level is handed to each pet. A second EnsureValid returns false because
        // there is nothing left to change.
        UserPet tamed = Read("""{"tameLevel":12,"petInstances":[{"instanceId":"a","petId":"x"},{"instanceId":"b","petId":"x"}]}""");
        Assert.Equal([12, 12], tamed.petInstances.Select(pet => pet.level));
        Assert.False(tamed.EnsureValid());
    }

    [Fact]
    public void What_is_broken_is_mended()
    {
        UserPet record = Read("""
            {"dataVersion":2,"unlockedEggSlotCount":2,"equippedPetInstanceId":"a","equippedPetInstanceIds":null,"discoveredPetIds":["z","","z"],
             "petInstances":[{"instanceId":"a","petId":"old"},null,{"instanceId":"a","petId":"x","level":0,"gender":9,"passiveSkillIds":null},{"instanceId":"c","petId":""}],
             "eggs":[{"eggId":"egg_leaf_common","count":2},null,{"eggId":"egg_leaf_common","count":3},{"eggId":"egg_fire_common","count":0}],
             "eggHatchTasks":[{"slotIndex":0,"eggId":"first","finishTimestamp":5},{"slotIndex":0,"eggId":"second","finishTimestamp":5},{"slotIndex":2,"eggId":"third","finishTimestamp":5}],
             "matingPetInstanceIds":["a","a","gone"],"matingCandidateBatches":[null,{"sourceInstanceId":"a","candidates":[null,{"currentRarityChance":300}]}]}
            """);
        // Null and the pet without a petId are gone. Of two pets named "a" the later keeps the id
        // and the earlier gets a new one of 32 hex digits, so equipped "a" now means the later.
        Assert.Equal(["old", "x"], record.petInstances.Select(pet => pet.petId));
        Assert.Equal(("a", 1, PetGender.Unknown), (record.petInstances[1].instanceId, record.petInstances[1].level, record.petInstances[1].gender));
        Assert.Matches("^[0-9a-f]{32}$", record.petInstances[0].instanceId);
        // Blanks and repeats are removed, then the kinds of the owned pets are appended.
        Assert.Equal(["z", "old", "x"], record.discoveredPetIds);
        Assert.Equal(("egg_leaf_common", 5), (record.eggs.Single().eggId, record.eggs.Single().count));
        // The later of two tasks in nest 0 stays; index 2 is out of range with two nests open.
        Assert.Equal("second", record.eggHatchTasks.Single().eggId);
        // The missing list is rebuilt from the older single id.
        Assert.Equal(["a"], record.equippedPetInstanceIds);
        Assert.Equal(["a"], record.matingPetInstanceIds);
        // A chance of 300 is cut to 100, and the absent avatar seed becomes 1.
        Assert.Equal((100, 1), (record.matingCandidateBatches.Single().candidates.Single().currentRarityChance, record.matingCandidateBatches[0].candidates[0].avatarSeed));
    }

    [Fact]
    public void At_most_three_fight_and_counts_stay_in_their_limits()
    {
        UserPet record = Read("""
            {"dataVersion":2,"unlockedEggSlotCount":9,"gachaLevel":0,"equippedPetInstanceIds":["a","b","c","d"],
             "petInstances":[{"instanceId":"a","petId":"x"},{"instanceId":"b","petId":"x"},{"instanceId":"c","petId":"x"},{"instanceId":"d","petId":"x"}],
             "eggs":[{"eggId":"e","count":2147483647},{"eggId":"e","count":3}]}
            """);
        Assert.Equal(["a", "b", "c"], record.equippedPetInstanceIds);
        // The single id follows the first of the list, nine nests become three, level 0 becomes 1,
        // and adding 3 to a full stack stays at int.MaxValue.
        Assert.Equal(("a", 3, 1, int.MaxValue), (record.equippedPetInstanceId, record.unlockedEggSlotCount, record.gachaLevel, record.eggs.Single().count));
    }
}
