/*
 * Gives the opponent a pet team modelled on the player's, entry by entry. For each usable entry
 * Draw lets DrawPet choose a pet within the allowed rarity, rolls its skills, and carries over the
 * damage per second and health of the player's pet, scaled by the config. HasRarerThan tells
 * whether a step above the player's best rarity can be filled, while Draw takes the permission for
 * that step as a flag. A failed skill roll discards the whole team.
 */
using System.Globalization;
using HammerHatch.Pets;

namespace HammerHatch.Rivals;

/// <summary>Gives an opponent a pet for each of the player's: another one, as strong, with tricks of its own.</summary>
internal static class OpponentPets
{
    public const string NoneSummary = "none";

    private static readonly int RarestIndex = RarityUtility.GetGearIndex(Rarity.Mythic);

    /// <summary>Null where the table has too few tricks.</summary>
    public static (BattlePetLoadoutSnapshot Pets, string Summary)? Draw(
        int seed, BattlePetLoadoutSnapshot? local, PlunderConfig config, BattleOpponentStrengthTier tier, bool hasRarerOne, Random random)
    {
        if (local is not { Count: > 0 }) return (BattlePetLoadoutSnapshot.Empty, NoneSummary);
        List<BattlePetData> available = GetAvailable();
        int localHighest = GetHighestRarityIndex(local), allowed = hasRarerOne ? Math.Min(RarestIndex, localHighest + 1) : localHighest;
        List<BattlePetLoadoutEntry> entries = [];
        List<string> summary = [];
        for (int i = 0; i < local.Count; i++)
        {
            BattlePetLoadoutEntry? own = local.Entries[i];
            if (own?.PetData == null) continue;
            // The pool does not shrink, so two entries can draw the same pet.
            BattlePetData pet = DrawPet(own.PetData, available, allowed, tier, random);
            // DrawPet can fall back to the player's own pet, which has not passed the filter of
            // GetAvailable.
            if (pet.unitData == null) continue;
            if (!PetSkillRollUtility.TryRollSnapshot(pet.rarity, random, out BattlePetSkillLoadoutSnapshot skills))
            {
                GLog.LogError("=== PlunderOpponentGenerator: 对手宠物技能生成失败 pet=" + pet.PetId + " ===");
                return null;
            }
            float interval = GrowPetFormula.CalculatePetAttackInterval(pet.unitData, GrowPetConfig.Current);
            // The drawn pet strikes at its own pace, so its hit is sized to keep the damage per
            // second: 120 damage every 1.5 seconds is 80 a second, and with an interval of 2 and a
            // multiplier of 0.85 a hit does 136. An interval of 0 or less counts as no damage.
            float dps = own.AttackInterval > 0 ? own.Damage / own.AttackInterval : 0;
            entries.Add(new(
                string.Create(CultureInfo.InvariantCulture, $"plunder_{seed:X8}_pet_{i + 1}"), pet,
                (int)MathF.Round(interval * dps * config.opponentPetDamageMultiplier, MidpointRounding.ToEven),
                (int)MathF.Round(config.opponentPetHealthMultiplier * own.Health, MidpointRounding.ToEven), interval, skills));

            // Measured against the player's best pet, not the one being replaced, so a common pet
            // may give way to a rarer one without using up the step.
            bool isRarer = RarityUtility.GetGearIndex(pet.rarity) > localHighest;
            // One rarer pet is enough.
            if (isRarer) allowed = localHighest;
            summary.Add($"{pet.PetId}({pet.rarity}{(isRarer ? ", +1 Pet" : "")})");
        }
        return entries.Count == 0 ? (BattlePetLoadoutSnapshot.Empty, NoneSummary) : (new(entries), string.Join(", ", summary));
    }

    /// <summary>Whether somebody can have a pet one step rarer than all of the player's.</summary>
    public static bool HasRarerThan(BattlePetLoadoutSnapshot? local)
    {
        int highest = GetHighestRarityIndex(local);
        return highest >= 0 && highest < RarestIndex && GetAvailable().Exists(pet => RarityUtility.GetGearIndex(pet.rarity) == highest + 1);
    }

    private static List<BattlePetData> GetAvailable() => [.. AllBattlePet.GetAll().Where(static pet => pet.HasValidUnit)];

    /// <summary>
    /// An empty team and an entry without data both count as -1, which makes HasRarerThan say no.
    /// </summary>
    private static int GetHighestRarityIndex(BattlePetLoadoutSnapshot? local) =>
        local is not { Count: > 0 } ? -1 : local.Entries.Max(static pet => pet?.PetData == null ? -1 : RarityUtility.GetGearIndex(pet.PetData.rarity));

    private static BattlePetData DrawPet(BattlePetData own, List<BattlePetData> available, int allowed, BattleOpponentStrengthTier tier, Random random)
    {
        List<BattlePetData> candidates = available.FindAll(pet => RarityUtility.GetGearIndex(pet.rarity) is int index && index >= 0 && index <= allowed);
        if (candidates.Count > 1) candidates.Remove(own);
        return candidates.Count == 0 ? own : RarityDraw.Companions.Pick(candidates, static pet => pet.rarity, RarityDraw.AnchorOf(tier, allowed), random);
    }
}
