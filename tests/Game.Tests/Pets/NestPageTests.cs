/*
 * Tests the choice list for releasing pets and eggs, the countdown and progress of a nest, and the
 * draw counts of the egg search. OpenList fills a fresh ReleaseChoice from the Nest of the base
 * class as it stands at that moment, so a test has to add its pets and eggs first. The finished
 * choice is turned into a request for Nest.TryRelease, and the food it promised is compared with
 * the food the nest reports.
 */
using HammerHatch.Pets;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>What the pages of the nest work out for themselves.</summary>
public sealed class NestPageTests : CompanionGame
{
    private ReleaseChoice OpenList()
    {
        var choice = new ReleaseChoice();
        // The first delegate prices an entry, with null where the nest names no food. The second
        // bars pets that may not go; eggs pass it because they have no petEntry.
        choice.Fill(Nest.GetReleaseEntries(),
            entry => entry.petEntry is { } pet ? Nest.TryGetReleasePetFood(pet.userPet.instanceId, out int food) ? food : null : Nest.TryGetReleaseEggFood(entry.eggEntry!.eggData.EggId, out food) ? food : null,
            entry => entry.petEntry == null || Nest.CanReleasePet(entry.petEntry.userPet.instanceId));
        return choice;
    }

    [Fact]
    public void A_rarity_is_picked_as_a_whole_but_for_those_who_fight_or_are_protected()
    {
        string fighter = Own(), guarded = Own(), free = Own();
        Nest.TryEquipPet(fighter);
        Nest.TryTogglePetLocked(guarded, out _);
        Nest.TryAddEgg(LeafEgg, 3);
        ReleaseChoice choice = OpenList();
        // One touch takes a single egg of the three, hence 1 and 25.
        choice.Toggle(choice.Entries.Find(entry => entry.eggEntry != null)!);
        Assert.Equal((1, 25L), (choice.Count, choice.Food));

        // Picks the rest, whatever was picked by hand; the next touch drops them all.
        choice.Toggle(Rarity.Common);
        // Three eggs at 25 and the free pet at 50 make 125. The fighter and the guarded pet are
        // missing, yet the rarity still counts as whole.
        Assert.Equal((4, 3 * 25L + 50, true), (choice.Count, choice.Food, choice.IsWhole(Rarity.Common)));
        PetReleaseRequest request = choice.BuildRequest();
        Assert.Equal([free], request.petInstanceIds);
        Assert.Equal([KeyValuePair.Create(LeafEgg, 3)], request.eggCounts);
        Assert.True(Nest.TryRelease(request, out PetReleaseResult? result));
        Assert.Equal(choice.Food, result.petFoodCount);
        choice.Toggle(Rarity.Common);
        Assert.Equal((0, 0L), (choice.Count, choice.Food));

        choice = OpenList();
        choice.Toggle(Rarity.Common);
        // The release left the two barred pets, so neither touch picks anything: the rarity is
        // present but not whole.
        choice.Toggle(choice.Entries[0]);
        Assert.Equal((true, false, 0), (choice.Has(Rarity.Common), choice.IsWhole(Rarity.Common), choice.Count));
    }

    /// <summary>
    /// Overdue time reads as full progress and a zero clock, a total of zero gives no progress, and
    /// a remainder above the total gives 0, not a negative value. Hours run on past 99 and do not
    /// turn into days.
    /// </summary>
    [Theory]
    [InlineData(-5, 600, 1, "00:00:00")]
    [InlineData(59, 0, 0, "00:00:59")]
    [InlineData(3661, 7322, 0.5f, "01:01:01")]
    [InlineData(360000, 600, 0, "100:00:00")]
    public void A_nest_tells_how_long_it_takes(long remaining, int total, float progress, string text) =>
        Assert.Equal((progress, text), (GrowPetEggSlotView.CalculateHatchProgress(remaining, total), GrowPetEggSlotView.FormatCountdown(remaining)));

    [Fact]
    public void The_search_counts_in_eggs()
    {
        GrowPetConfig config = GrowPetConfig.Current!;
        Assert.Equal((0, 0), PopupPetGacha.CountDraws(null, config));
        // A draw brings 10 experience, so 25 counts as two whole draws; the odd 5 is dropped.
        Assert.Equal((2, GrowPetFormula.GetGachaRequiredDrawCount(3, config)), PopupPetGacha.CountDraws(new PetGachaProgressSnapshot { level = 3, experience = 25, requiredExperience = 40 }, config));
        Assert.Equal((0, 0), PopupPetGacha.CountDraws(new PetGachaProgressSnapshot { level = 100, isMaxLevel = true }, config));
    }
}
