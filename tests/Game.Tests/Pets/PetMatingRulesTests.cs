/*
 * Checks how the candidates a pet could meet are stored in the Record with SaveBatch and built
 * again with TryRestoreBatch. A batch belongs to one source pet and one day, and comes back whole
 * or not at all. Meeting itself stays closed, as the last assertion shows.
 */
using HammerHatch.Pets;

namespace HammerHatch.Game.Tests.Pets;

/// <summary>Pets cannot meet others yet; what the record keeps for that day stays sound.</summary>
public sealed class PetMatingRulesTests : CompanionGame
{
    [Fact]
    public void Whom_a_pet_could_meet_is_remembered_for_a_day()
    {
        Own("pet_fire_rare_01");
        GrowPetEntry source = Nest.GetOwnedPets()[0];
        PetTables tables = PetTables.Current;
        // Fixed seeds make both draws repeatable.
        EggData egg = PetMatingRules.DrawEgg(tables, Rarity.Rare, new Random(1))!, better = PetMatingRules.DrawEgg(tables, Rarity.Epic, new Random(1))!;
        // The chance of the next rarity is left unset here; restoring works it out as 100 minus
        // the current chance, so 90 gives 10.
        GrowPetMatingCandidateSnapshot Candidate(int chance, EggData? next) => new()
        {
            petData = source.petData, userName = "Bess", avatarSeed = 4, currentRarityEgg = egg, nextRarityEgg = next, currentRarityChance = chance,
        };
        bool Restore(int count, long day, out List<GrowPetMatingCandidateSnapshot> found) =>
            PetMatingRules.TryRestoreBatch(Record, tables, source, PetGender.Female, count, day, out found);

        PetMatingRules.SaveBatch(Record, source.userPet.instanceId, 5, [Candidate(90, better), Candidate(100, null)]);
        Assert.True(Restore(2, 5, out List<GrowPetMatingCandidateSnapshot> candidates));
        Assert.Equal([(10, better, PetGender.Female), (0, null, PetGender.Female)], candidates.Select(candidate => (candidate.nextRarityChance, candidate.nextRarityEgg, candidate.gender)));
        // Both the day and the number of candidates have to match what was saved.
        Assert.False(Restore(2, 6, out _) || Restore(1, 5, out _));

        // A new day takes the place of the old one; a chance that cannot be gives nobody.
        PetMatingRules.SaveBatch(Record, source.userPet.instanceId, 6, [Candidate(100, null), Candidate(50, better)]);
        Assert.Single(Record.matingCandidateBatches);
        // The first candidate is sound, but the second spoils the batch for both.
        Assert.False(Restore(2, 6, out candidates));
        Assert.Empty(candidates);
        // 172,805 seconds hold two full days; the remaining 5 are dropped.
        Assert.Equal((false, 2L), (PetMatingRules.TryGetOppositeGender(PetGender.Unknown, out _), PetMatingRules.GetUtcDay(2 * 86400 + 5)));
        Assert.False(Nest.OpenPetMating(source.userPet.instanceId) || Nest.TryBuildPetMatingCandidates(source.userPet.instanceId, 2, true, out _));
    }
}
