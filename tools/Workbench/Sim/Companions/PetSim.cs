/*
 * Runs a scripted story of egg hatching and pet care and checks it at each step. Run has Play go
 * through the steps twice, once in one continuous game and once with the game closed and reopened
 * from its save after each step, and compares the serialized records of both. CompareOdds then
 * draws eggs in bulk and holds the shares against the weights from the formulas. The steps build
 * on each other, through the save and the campaign level set earlier, so their order matters.
 * Failed checks go through Fault into one counter, which decides the exit code together with the
 * log.
 */
using System.Text.Json;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Companions;

/// <summary>
/// The first weeks of a nest: an egg as a present, a second one, food, a place among the fighters, farewells, the search for eggs. Then
/// the same with the program ended after each step, which must lead to the same nests and pets; then many draws against their chances.
/// </summary>
internal sealed class PetSim(int seed)
{
    private const long FirstDay = 1_767_225_600; // 2026-01-01 00:00 UTC
    private const int Minute = 60, Day = 86400;
    private const string LeafEgg = "egg_leaf_common";

    /// <summary>Standard deviations that chance may stray; beyond that the odds are wrong.</summary>
    private const double Allowed = 4;

    /// <summary>
    /// Shared by both plays and the odds; CountedDraws raises it by reference.
    /// </summary>
    private int faults;

    public static int Run(string[] args)
    {
        using var log = new LogFaults();
        var sim = new PetSim(Arguments.Number(args, "--seed", 7));
        Console.WriteLine("the program runs on");
        string[] first = sim.Play(endsEachStep: false);
        Console.WriteLine("the program ends after each step");
        string[] second = sim.Play(endsEachStep: true);
        // Both plays walk through the same list of steps, so the records pair up by index. A
        // difference means that something was lost or changed by saving, closing and loading.
        for (int i = 0; i < first.Length; i++)
            if (first[i] != second[i]) sim.Fault($"after step {i + 1} the records differ:\n    {first[i]}\n    {second[i]}");
        sim.CompareOdds(Arguments.Number(args, "--count", 100_000));
        Console.WriteLine($"{sim.faults} faults, {log.Count} errors in the log");
        return sim.faults + log.Count == 0 ? 0 : 1;
    }

    /// <summary>Answers the record after each step.</summary>
    private string[] Play(bool endsEachStep)
    {
        (string Name, long Wait, Action<CompanionGame> Do)[] steps =
        [
            ("1-4 is won", 0, BeGivenAnEgg),
            ("the egg lies in the nest", 10, LayGiftEgg),
            ("two days later", 2 * Day, HatchForNothing),
            ("a second egg", Minute, LaySecondEgg),
            ("four minutes later", 4 * Minute, game => Expect("seconds left", 360, Nest(game).remainingSeconds)),
            ("ten minutes after it was laid", 6 * Minute, HatchSecondEgg),
            ("biscuits", Minute, Feed),
            ("who comes along", Minute, Choose),
            ("farewells", Minute, Release),
            ("the search for eggs", Minute, Search),
        ];
        // One folder for the whole play: a reopened game finds there what the one before it saved.
        // The second play gets its own and starts from nothing.
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        List<string> records = [];
        CompanionGame? game = null;
        long now = FirstDay;
        try
        {
            for (int i = 0; i < steps.Length; i++)
            {
                // Keeps the sum of the waits, because a reopened game needs the absolute time. The
                // third step, for example, stands at 10 + 172800 seconds after the first.
                now += steps[i].Wait;
                // In the first way time passes inside the running game; in the second it passes
                // while the game is closed, and the new one must catch up from its clock.
                if (game == null) game = new CompanionGame(folder, now);
                else game.Pass(steps[i].Wait);
                // Both ways draw the same from here.
                GameRandom.Seed(seed + i);
                Console.WriteLine("  " + steps[i].Name);
                steps[i].Do(game);
                // Taken before the game is closed, so both ways are recorded at the same point of
                // the step.
                records.Add(JsonSerializer.Serialize(GrowPetSystem.userdata, SaveJson.Options));
                if (!endsEachStep) continue;
                game.Dispose();
                game = null;
            }
        }
        finally
        {
            // Closed before its folder is deleted. It is null if the last step has already ended
            // it.
            game?.Dispose();
            Directory.Delete(folder, recursive: true);
        }
        return [.. records];
    }

    private void BeGivenAnEgg(CompanionGame game)
    {
        Expect("can be given before", true, game.Pets.CanGrantFeatureUnlockEgg());
        CompanionGame.StandBefore(1, 5);
        game.Pets.TryGrantFeatureUnlockEgg(out PetEggRewardArgs? gift);
        game.Pets.NotifyFeatureUnlockEggGranted(gift);
        Expect("present", LeafEgg, gift?.eggId);
        // A repeated grant is expected to succeed without a gift, so true with null means that
        // there was nothing more to give. The count of one egg below confirms it.
        Expect("second present", true, game.Pets.TryGrantFeatureUnlockEgg(out gift) && gift == null);
        Expect("eggs", 1, GrowPetSystem.userdata.FindEgg(LeafEgg)?.count);
    }

    private void LayGiftEgg(CompanionGame game)
    {
        Expect("laid into the first nest", true, game.Pets.TryStartEggHatch(LeafEgg, out int nest) && nest == 0);
        Expect("nest", PetEggHatchSlotState.AwaitingComplimentaryCompletion, Nest(game).state);
    }

    private void HatchForNothing(CompanionGame game)
    {
        // Two days have passed and the nest still waits: this first egg is finished by skipping at
        // a price of 0, not by time.
        Expect("still waits for the tap", PetEggHatchSlotState.AwaitingComplimentaryCompletion, Nest(game).state);
        Expect("ready for nothing", true, game.Pets.TrySkipEggHatch(0, out int price) && price == 0);
        GrowPetInfoSnapshot pet = Claim(game);
        Expect("who it is", "pet_leaf_common_01", pet.entry.petData.PetId);
        Expect("damage, health, tempo", (20, 90, 1.2f), (pet.damage, pet.health, pet.attackInterval));
    }

    private void LaySecondEgg(CompanionGame game)
    {
        game.Pets.TryAddEgg(LeafEgg, 1);
        Expect("laid", true, game.Pets.TryStartEggHatch(LeafEgg, out _));
        // The second egg takes ordinary time, 600 seconds. Later steps rely on that: 4 minutes on,
        // 360 are left, and 6 minutes after that the nest is completed.
        Expect("seconds, gems", (600, 1), (Nest(game).remainingSeconds, game.Pets.GetEggHatchSkipCost(0)));
    }

    private void HatchSecondEgg(CompanionGame game)
    {
        Expect("nest", PetEggHatchSlotState.Completed, Nest(game).state);
        Claim(game);
        Expect("pets", 2, game.Pets.GetOwnedPetCount());
        // The first claim has emptied the nest, so another must be refused instead of giving a
        // third pet.
        Expect("claimed again", false, game.Pets.TryClaimEggHatch(0, out _));
    }

    private void Feed(CompanionGame game)
    {
        string pet = game.Pets.GetOwnedPets()[0].userPet.instanceId;
        game.Core.Items.GainItem(ItemConstant.MAT_PET_FOOD, 205);
        // The two meals use up the 205 biscuits exactly, 100 and then 105. A refused meal counts
        // as 0 and so shows up as a fault.
        foreach (int biscuits in new[] { 100, 105 }) Expect("biscuits", biscuits, game.Pets.TryUpgradePetOneLevel(pet, out PetLevelChangedArgs? meal, out _) ? meal.consumedPetFoodCount : 0);
        Expect("left", 0, ItemControl.CountOwned(ItemConstant.MAT_PET_FOOD));
    }

    private void Choose(CompanionGame game)
    {
        List<GrowPetEntry> pets = game.Pets.GetOwnedPets();
        Expect("the first", true, game.Pets.TryEquipPet(pets[0].userPet.instanceId));
        // The player still stands before 1-5, as the first step left him. The second place is
        // refused there and granted once he stands before 4-1.
        Expect("the second at 1-5", false, game.Pets.TryEquipPet(pets[1].userPet.instanceId));
        CompanionGame.StandBefore(4, 1);
        Expect("the second at 4-1", true, game.Pets.TryEquipPet(pets[1].userPet.instanceId));
        Expect("fighters", 2, game.Pets.BuildBattleLoadoutSnapshot().Count);
    }

    private void Release(CompanionGame game)
    {
        game.Pets.TryAddPet("pet_water_rare_01", out GrowPetEntry? rare);
        string id = rare!.userPet.instanceId;
        game.Core.Items.GainItem(ItemConstant.MAT_PET_FOOD, 205);
        // Two meals take the new pet from level 1 to 3 on the 205 biscuits. The 405 expected back
        // below are 200 more than that.
        for (int i = 0; i < 2; i++) game.Pets.TryUpgradePetOneLevel(id, out _, out _);
        // One of the two is equipped, and that must turn down the whole request. The rare pet has
        // to survive it, since the next request releases it alone.
        var fighter = new PetReleaseRequest { petInstanceIds = { id, GrowPetSystem.userdata.equippedPetInstanceIds[0] } };
        Expect("with a fighter", false, game.Pets.TryRelease(fighter, out _));
        var request = new PetReleaseRequest { petInstanceIds = { id } };
        Expect("biscuits for a Rare one of level 3", 405, game.Pets.TryRelease(request, out PetReleaseResult? result) ? result.petFoodCount : 0);
        Expect("a second time", false, game.Pets.TryRelease(request, out _));
        Expect("pets", 2, game.Pets.GetOwnedPetCount());
    }

    private void Search(CompanionGame game)
    {
        const int Draws = 4556;
        // Tokens for exactly this many draws, so the one tried after the loop must be refused.
        game.Core.Items.GainItem(ItemConstant.TOKEN_GACHA, Draws * GrowPetSystem.GachaTokenCostPerDraw);
        // Level expected after certain draws. The experience must be 0 there, which means that
        // this very draw completes the level; one draw more or less would show.
        Dictionary<int, int> levels = new() { [438] = 25, [1801] = 45, [Draws] = 65 };
        int eggs = GrowPetSystem.userdata.eggs.Sum(egg => egg.count);
        for (int draw = 1; draw <= Draws; draw++)
        {
            if (!game.Pets.TryGachaEgg(out _, out _, out PetGachaProgressSnapshot? progress)) Fault($"draw {draw} is refused");
            else if (levels.TryGetValue(draw, out int level)) Expect($"level after {draw} draws", (level, 0), (progress.level, progress.experience));
        }
        Expect("eggs", eggs + Draws, GrowPetSystem.userdata.eggs.Sum(egg => egg.count));
        Expect("without tokens", false, game.Pets.TryGachaEgg(out _, out _, out _));
    }

    private void CompareOdds(int count)
    {
        PetTables tables = PetTables.Current;
        // A generator of its own, so these draws do not depend on how far the steps have advanced
        // the game's.
        var random = new Random(seed);
        Console.WriteLine($"{count} draws a level, in percent: drawn (shown)");
        foreach (int level in new[] { 1, 2, 13, 25, 85, 100 })
        {
            CountedDraws<Rarity> rarities = new(count);
            CountedDraws<UnitElement> elements = new(count);
            for (int i = 0; i < count; i++)
            {
                EggData egg = PetGachaRules.Roll(tables, level, random)!;
                rarities.Add(egg.rarity);
                elements.Add(egg.element);
            }
            // The weights need not add up to 1; dividing by their sum turns them into chances.
            float sum = EggCategoryUtility.SupportedRarities.Sum(rarity => GrowPetFormula.GetGachaRarityWeight(level, rarity, tables.Config));
            string line = $"{level,5}";
            foreach (Rarity rarity in EggCategoryUtility.SupportedRarities) line += rarities.Compare(rarity, GrowPetFormula.GetGachaRarityWeight(level, rarity, tables.Config) / sum, Allowed, ref faults);
            // Each element is expected in a quarter of the draws. For 100000 draws that is 25000
            // with a deviation of about 137, so with Allowed at 4 a count may stray by some 548.
            foreach (UnitElement element in EggCategoryUtility.SupportedElements) line += elements.Compare(element, 0.25, Allowed, ref faults);
            Console.WriteLine(line);
        }
    }

    /// <summary>
    /// Throws instead of counting a fault, because the steps that follow cannot go on without the
    /// pet. It also checks that claiming leaves the nest empty.
    /// </summary>
    private GrowPetInfoSnapshot Claim(CompanionGame game)
    {
        if (!game.Pets.TryClaimEggHatch(0, out GrowPetEntry? pet) || !game.Pets.TryGetPetInfo(pet.userPet.instanceId, out GrowPetInfoSnapshot? info)) throw new InvalidOperationException("nobody hatches");
        Expect("nest", PetEggHatchSlotState.Empty, Nest(game).state);
        return info;
    }

    private static PetEggHatchSlotSnapshot Nest(CompanionGame game) =>
        game.Pets.TryGetEggHatchSlotSnapshot(0, out PetEggHatchSlotSnapshot? nest) ? nest : throw new InvalidOperationException("the nest cannot be asked");

    /// <summary>
    /// Notes a mismatch and carries on, so one run can show several. The default comparer also
    /// handles tuples and null, such as a missing egg where a count of 1 is wanted.
    /// </summary>
    private void Expect<T>(string what, T wanted, T found)
    {
        if (!EqualityComparer<T>.Default.Equals(wanted, found)) Fault($"{what}: {found} instead of {wanted}");
    }

    private void Fault(string text)
    {
        faults++;
        Console.WriteLine("    " + text);
    }
}
