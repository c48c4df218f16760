/*
 * Keeps, in the player's record, whom a pet could meet on a given UTC day, and brings it back.
 * SaveBatch writes ids and chances instead of whole pets and eggs; TryRestoreBatch finds the batch
 * through FindBatch and has Restore look the ids up in the present tables. A batch comes back
 * whole or not at all, so a caller never gets a shortened list.
 */
namespace HammerHatch.Pets;

/// <summary>What pets will need once they may meet others. Nobody can open that yet, but its part of the record is kept.</summary>
public static class PetMatingRules
{
    /// <summary>
    /// Percent for the egg of the pet's own rarity when a better one is possible; the better egg
    /// has the remaining 5 to 20.
    /// </summary>
    private const int LeastChance = 80, MostChance = 95;

    /// <summary>Days since 1970, UTC.</summary>
    public static long GetUtcDay(long timestamp) => Math.Max(0, timestamp / DayCalendar.SecondsPerDay);

    public static bool TryGetOppositeGender(PetGender gender, out PetGender opposite)
    {
        // Unknown and undefined values end up as Unknown, which makes the result false.
        opposite = gender switch
        {
            PetGender.Male => PetGender.Female,
            PetGender.Female => PetGender.Male,
            _ => PetGender.Unknown,
        };
        return opposite != PetGender.Unknown;
    }

    public static UserPetMatingCandidateBatch? FindBatch(UserPet record, string? sourceInstanceId, long utcDay) =>
        string.IsNullOrEmpty(sourceInstanceId) ? null : record.matingCandidateBatches?.Find(batch => batch?.sourceInstanceId == sourceInstanceId && batch.utcDay == utcDay);

    /// <summary>Remembers whom a pet could meet on a day, in the place of what was remembered for it before.</summary>
    public static void SaveBatch(UserPet record, string sourceInstanceId, long utcDay, IEnumerable<GrowPetMatingCandidateSnapshot> candidates)
    {
        // Batches of other days go too, so a pet has one batch at most after the new one is added.
        record.matingCandidateBatches.RemoveAll(batch => batch == null || batch.sourceInstanceId == sourceInstanceId);
        // The gender is not stored, and TryRestoreBatch must be told it. The better egg's chance
        // is left out because it is 100 less the stored one.
        record.matingCandidateBatches.Add(new UserPetMatingCandidateBatch
        {
            sourceInstanceId = sourceInstanceId,
            utcDay = utcDay,
            candidates =
            [
                .. candidates.Select(candidate => new UserPetMatingCandidate
                {
                    userName = candidate.userName,
                    avatarSeed = candidate.avatarSeed,
                    petId = candidate.petData.PetId,
                    currentEggId = candidate.currentRarityEgg.EggId,
                    nextEggId = candidate.nextRarityEgg?.EggId ?? "",
                    currentRarityChance = candidate.currentRarityChance,
                }),
            ],
        });
    }

    /// <summary>Whom a pet could meet, as it was remembered. False where one of them can no longer be.</summary>
    public static bool TryRestoreBatch(UserPet record, PetTables tables, GrowPetEntry source, PetGender candidateGender, int count, long utcDay, out List<GrowPetMatingCandidateSnapshot> candidates)
    {
        candidates = [];
        // A batch of another day or with another number of candidates counts as none.
        if (FindBatch(record, source.userPet.instanceId, utcDay) is not { } batch || batch.candidates.Count != count) return false;
        foreach (UserPetMatingCandidate stored in batch.candidates)
        {
            if (Restore(stored, tables, source.Rarity, candidateGender) is { } candidate)
            {
                candidates.Add(candidate);
                continue;
            }
            // Drops those already restored, so that false comes with an empty list.
            candidates.Clear();
            return false;
        }
        return true;
    }

    /// <summary>Draws one of the eggs of a rarity.</summary>
    public static EggData? DrawEgg(PetTables tables, Rarity rarity, Random random)
    {
        EggData[] eggs = [.. (tables.Eggs?.Values ?? (IEnumerable<EggData>)[]).Where(egg => egg.rarity == rarity && egg.CanHatch)];
        // Each fitting egg is equally likely. Without one, nothing is drawn from random.
        return eggs.Length == 0 ? null : eggs[random.Next(eggs.Length)];
    }

    private static GrowPetMatingCandidateSnapshot? Restore(UserPetMatingCandidate stored, PetTables tables, Rarity rarity, PetGender gender)
    {
        // The tables may have changed since the batch was saved: the pet must still exist with its
        // unit, and the egg must still have the source pet's rarity.
        if (string.IsNullOrWhiteSpace(stored.userName) || tables.FindPet(stored.petId) is not { unitData: not null } pet
            || tables.FindEgg(stored.currentEggId) is not { } egg || egg.rarity != rarity) return null;
        EggData? next = null;
        // Stands when no better egg was stored; the stored chance is then ignored.
        int chance = 100;
        if (!string.IsNullOrEmpty(stored.nextEggId))
        {
            next = tables.FindEgg(stored.nextEggId);
            chance = stored.currentRarityChance;
            // The better egg must be exactly one rarity up, so the highest rarity can have none.
            // An egg that is gone from the table gives a null rarity and fails as well. A stored
            // 80 passes and leaves 20, while 79 is refused.
            if (!RarityUtility.TryGetNext(rarity, out Rarity better) || next?.rarity != better || chance is < LeastChance or > MostChance) return null;
        }
        return new GrowPetMatingCandidateSnapshot
        {
            petData = pet, gender = gender, userName = stored.userName, avatarSeed = stored.avatarSeed,
            currentRarityEgg = egg, nextRarityEgg = next, currentRarityChance = chance, nextRarityChance = 100 - chance,
        };
    }
}
