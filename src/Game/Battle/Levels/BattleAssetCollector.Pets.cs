/*
 * Adds the units, attacks and trick effects of pets to a battle's asset list. CollectOwnedPets is
 * called by Build and walks the pets that GrowPetSystem holds, while BuildPetAssets starts a list
 * of its own from a loadout. Both hand their pets to CollectPet, which builds on CollectUnit and
 * CollectVFX.
 */
using HammerHatch.Assets;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>This part: the player's pets, with what is seen of their tricks.</summary>
public static partial class BattleAssetCollector
{
    /// <summary>What the pets of a loadout need, where a world stands already.</summary>
    public static BattleAssetManifest BuildPetAssets(BattlePetLoadoutSnapshot loadout)
    {
        var manifest = new BattleAssetManifest();
        foreach (BattlePetLoadoutEntry entry in loadout.Entries)
            if (entry.PetData is { HasValidUnit: true } pet) CollectPet(manifest, pet, pet.PetId + " BattlePetData");
        return manifest;
    }

    static partial void CollectOwnedPets(BattleAssetManifest manifest)
    {
        if (!GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) return;
        HashSet<string> collected = new(StringComparer.Ordinal);
        foreach (GrowPetEntry owned in system.GetOwnedPets())
        {
            if (owned.petData is { HasValidUnit: true, unitData: { } unit } pet)
            {
                // Pets that share a unit name are collected once, under the source of the first; a
                // unit with an empty name is passed over without an error.
                if (unit.unitName.Length > 0 && collected.Add(unit.unitName)) CollectPet(manifest, pet, pet.PetId + " BattlePetData");
            }
            else if (system.IsPetEquipped(owned.userPet.instanceId)) manifest.AddError(owned.petData.PetId + " 必须引用有效的宠物 UnitData");
        }
    }

    /// <summary>
    /// Callers must have checked HasValidUnit, because unitData is used here without a null check.
    /// </summary>
    private static void CollectPet(BattleAssetManifest manifest, BattlePetData pet, string source)
    {
        UnitData unit = pet.unitData!;
        CollectUnit(manifest, unit, unit.unitName, source, collectAttack: true);
        foreach (string effect in PetSkillShow.KeysOf(unit.ResolvedElement)) CollectVFX(manifest, AllVFX.dictData.GetValueOrDefault(effect), source + " trick");
    }
}
