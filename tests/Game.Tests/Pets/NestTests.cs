/*
 * Follows eggs from gift or search through a nest to the claimed pet, with the gems and tokens
 * paid on the way. The tests call Nest and then compare its results with the Record, the item
 * counts and the text of TakeHeard, which lists events and saves in the order they came. Reading
 * that text empties it, so a test discards earlier noise before the step it wants to check. Now
 * stays at the starting time while Pass moves the clock on.
 */
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>Eggs on their way to become pets, and the search that finds them.</summary>
public sealed class NestTests : CompanionGame
{
    [Fact]
    public void The_egg_that_comes_with_the_nest_is_given_once_and_waits_for_a_free_tap()
    {
        Assert.True(Nest.TryGrantFeatureUnlockEgg(out PetEggRewardArgs? gift));
        Assert.Equal((LeafEgg, 1), (gift!.eggId, gift.count));
        // The second call succeeds as well but hands out null, so a caller has to look at the gift
        // and not just at the result.
        Assert.True(Nest.TryGrantFeatureUnlockEgg(out gift));
        Assert.Null(gift);
        // A second egg of the same kind, needed at the end to show that the free completion
        // belongs to one hatching and not to the kind.
        Nest.TryAddEgg(LeafEgg, 1);
        TakeHeard();

        Assert.True(Nest.TryStartEggHatch(LeafEgg, out int nest));
        Assert.Equal($"{LeafEgg} 1, hatch 0, save [hatch:0:{LeafEgg}:{Now + 600}]", TakeHeard());
        // An hour is far beyond the 600 seconds, yet the gift does not finish by itself: it waits
        // for a skip, which costs nothing. The save then carries the time of that tap, Now + 3600,
        // not the planned end.
        Pass(3600);
        Assert.Equal(PetEggHatchSlotState.AwaitingComplimentaryCompletion, StateOf(nest));
        Assert.True(Nest.TrySkipEggHatch(nest, out int price));
        Assert.Equal((0, PetEggHatchSlotState.Completed), (price, StateOf(nest)));
        Assert.Equal($"hatch 0, save [complimentary_hatch:0:{Now + 3600}]", TakeHeard());
        Assert.True(Nest.TryClaimEggHatch(nest, out GrowPetEntry? pet));
        Assert.Equal($"pets, hatch 0, save [claim_hatch:0:{LeafEgg}:{pet.userPet.instanceId}]", TakeHeard());
        Assert.True(Nest.IsPetDiscovered(LeafPet));

        // The present is used up: the next one of its kind takes its time.
        Assert.True(Nest.TryStartEggHatch(LeafEgg, out nest));
        Assert.Equal((PetEggHatchSlotState.Incubating, 0), (StateOf(nest), Record.eggs.Count));
    }

    [Fact]
    public void Waiting_can_be_paid_for()
    {
        Nest.TryAddEgg("egg_wind_mythic", 2);
        Assert.True(Nest.TryStartEggHatch("egg_wind_mythic", out int nest));
        // An egg is left, but the one open nest is taken.
        Assert.False(Nest.TryStartEggHatch("egg_wind_mythic", out _));
        Items.GainItem(Gem, 95);
        // One gem short of 96: the refusal still tells the price, takes no gems and leaves the egg
        // incubating.
        Assert.False(Nest.TrySkipEggHatch(nest, out int price));
        Assert.Equal((96, 95, PetEggHatchSlotState.Incubating), (price, Items.GetItemNum(Gem), StateOf(nest)));
        Items.GainItem(Gem, 1);
        Assert.True(Nest.TrySkipEggHatch(nest, out _));
        Assert.Equal((0, 0, PetEggHatchSlotState.Completed), (Items.GetItemNum(Gem), Nest.GetEggHatchSkipCost(nest), StateOf(nest)));
    }

    [Fact]
    public void Nests_are_bought_one_after_the_other()
    {
        Items.GainItem(Gem, 250);
        // Nest 1 is still locked, so nest 2 is refused although there are gems enough. Nest 0 is
        // open from the start; unlocking it succeeds without cost, event or save.
        Assert.False(Nest.TryUnlockEggSlot(2));
        Assert.True(Nest.TryUnlockEggSlot(0));
        Assert.Equal((250, ""), (Items.GetItemNum(Gem), TakeHeard()));
        Assert.True(Nest.TryUnlockEggSlot(1));
        // The event names the index of the new nest, 1, while the save holds the number of open
        // nests, 2.
        Assert.Equal((150, "nest 1, save [2]"), (Items.GetItemNum(Gem), TakeHeard()));
        Assert.Equal((PetEggHatchSlotState.Empty, PetEggHatchSlotState.Locked), (StateOf(1), StateOf(2)));
        Assert.False(Nest.TryUnlockEggSlot(3));
    }

    /// <summary>Such a nest could neither be looked at nor emptied, for ever.</summary>
    [Fact]
    public void A_nest_whose_egg_exists_no_longer_is_free_again()
    {
        GrowPetSystem.SetUserData(new UserPet { eggHatchTasks = [new() { eggId = "egg_gone", finishTimestamp = Now }] });
        // Reading the state is what discards the task and writes the log line asserted below.
        Assert.Equal(PetEggHatchSlotState.Empty, StateOf(0));
        Assert.Equal(["=== GrowPetSystem: hatch task egg config is invalid [egg_gone] ==="], TakeLog());
    }

    [Fact]
    public void An_egg_never_takes_longer_than_its_own_time()
    {
        // The old egg name is resolved to LeafEgg before its duration is looked up, and the
        // 1,000,000 seconds left are cut to the egg's 600.
        GrowPetSystem.SetUserData(new UserPet { eggHatchTasks = [new() { eggId = "egg_common_01", finishTimestamp = Now + 1_000_000 }] });
        Assert.True(Nest.TryGetEggHatchSlotSnapshot(0, out PetEggHatchSlotSnapshot? nest));
        Assert.Equal((LeafEgg, 600), (nest.eggData!.EggId, nest.remainingSeconds));
    }

    [Fact]
    public void A_search_costs_tokens_and_teaches()
    {
        // Two searches at 100 tokens leave 99, one short of a third. Level 1 asks 20 experience
        // and a search brings 10, so the second search reaches level 2 with nothing over.
        Items.GainItem(Token, 299);
        Assert.True(Nest.TryGachaEgg(out UnitElement element, out EggData? egg, out PetGachaProgressSnapshot? progress));
        Assert.Equal((Rarity.Common, element, 10), (egg.rarity, egg.element, progress.experience));
        Assert.Equal($"{element} search 1-1, {egg.EggId} 1, save [egg:{egg.EggId}:1]", TakeHeard());
        Assert.True(Nest.TryGachaEgg(out _, out _, out progress));
        Assert.Equal((2, 0, 99), (progress.level, progress.experience, Items.GetItemNum(Token)));
        TakeHeard();
        Assert.False(Nest.TryGachaEgg(out element, out egg, out progress));
        // A refused search resets its results to None and null, keeps the tokens and announces
        // nothing.
        Assert.Equal((UnitElement.None, null, null, 99, ""), (element, egg, progress, Items.GetItemNum(Token), TakeHeard()));

        Items.GainItem(Token, 1);
        Record.eggs.Clear();
        // With a full stack one more egg would overflow the count. The search is refused before
        // payment, so the 100 tokens remain.
        Record.eggs.Add(new UserPetEgg { eggId = LeafEgg, count = int.MaxValue });
        Assert.False(Nest.TryGachaEgg(LeafEgg, 1, out _));
        Assert.Equal((100, "=== GrowPetSystem: egg count overflow [egg_leaf_common] ==="), (Items.GetItemNum(Token), TakeLog().Single()));
        // At 100 tokens a draw the price would be 2,147,483,700, which is 53 above int.MaxValue.
        // Wrapped around it would be negative and seem affordable, so it has to be refused.
        Assert.False(Nest.TryGachaEgg("egg_fire_common", 21_474_837, out _));
    }

    /// <summary>What a missing egg would have had goes to the others, by their weight.</summary>
    [Fact]
    public void Chances_are_shared_by_the_eggs_that_exist()
    {
        // At level 100 the six rarities have a weight above zero, so the zero for the rare egg
        // below can come from nothing but its emptied pool.
        Record.gachaLevel = 100;
        Tables.Find<EggData>("egg_water_rare")!.petPool!.Clear();
        Assert.True(Nest.TryGetGachaDropTable(UnitElement.Water, out PetGachaDropTableSnapshot? table));
        Assert.Equal((0, 1), (table.entries[2].rate01, Math.Round(table.entries.Sum(entry => entry.rate01), 5)));
        Assert.Equal(Rarity.Common, PetGachaRules.Pick(table, 0)!.rarity);
        // A roll beyond the sum of the rates falls to the last entry instead of finding none.
        Assert.Equal(Rarity.Mythic, PetGachaRules.Pick(table, 1.1f)!.rarity);
    }

    [Fact]
    public void Developers_can_hurry()
    {
        Assert.True(Nest.DebugAddRandomEgg());
        Record.unlockedEggSlotCount = 3;
        // Three cases: already finished, due but waiting for its tap, and still incubating. The
        // last two are completed and stamped with Now; the first keeps Now - 5, which is why the
        // count is 2.
        Record.eggHatchTasks.Add(new() { eggId = LeafEgg, slotIndex = 0, finishTimestamp = Now - 5 });
        Record.eggHatchTasks.Add(new() { eggId = LeafEgg, slotIndex = 1, finishTimestamp = Now - 5, awaitsComplimentaryCompletion = true });
        Record.eggHatchTasks.Add(new() { eggId = LeafEgg, slotIndex = 2, finishTimestamp = Now + 5 });
        TakeHeard();
        Assert.Equal(2, Nest.DebugCompleteEggHatches());
        Assert.Equal($"hatch 1, hatch 2, save [debug_complete_hatch:2:{Now}]", TakeHeard());
        Assert.Equal([Now - 5, Now, Now], Record.eggHatchTasks.Select(task => task.finishTimestamp));
    }

    /// <summary>
    /// A failed lookup becomes -1 cast to the enum, so it shows up in the comparison instead of
    /// throwing.
    /// </summary>
    private PetEggHatchSlotState StateOf(int slot) => Nest.TryGetEggHatchSlotSnapshot(slot, out PetEggHatchSlotSnapshot? nest) ? nest.state : (PetEggHatchSlotState)(-1);
}
