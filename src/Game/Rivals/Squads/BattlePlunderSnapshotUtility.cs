/*
 * Builds new loadouts entry by entry from those it is given and writes nothing back to the source.
 * The squad and hero snapshots call it in their constructors, so cloning one of them runs these
 * copies again. Pets take one path for cloning and scaling, differing only in the function that
 * remakes each entry. No state is kept between calls, and a missing source gives an empty loadout
 * instead of null.
 */
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Rivals;

/// <summary>Copies what a duel is fought with, so that nothing that happens to the player's own things changes it.</summary>
public static class BattlePlunderSnapshotUtility
{
    private const float SmallestMultiplier = 0.01f;

    /// <summary>A side without tunes.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> EmptySpells => BattleSpellLoadout.EmptyEntries;

    /// <summary>
    /// For null the result is a new, empty snapshot, which the caller may change, as the generator
    /// does when it sets another mount on its copy.
    /// </summary>
    public static BattleGearRuntimeSnapshot CloneGearSnapshot(BattleGearRuntimeSnapshot? source)
    {
        var copy = new BattleGearRuntimeSnapshot();
        if (source == null) return copy;
        foreach ((BattleGearType type, string name) in source.unitLoadout.GearNames) copy.unitLoadout.SetGear(type, name);
        foreach ((BattleGearType type, string name) in source.wallLoadout.GearNames) copy.wallLoadout.SetGear(type, name);
        foreach ((AttributeType type, float value) in source.attributes.UnitValues) copy.attributes.AddUnitValue(type, value);
        foreach ((AttributeType type, float value) in source.attributes.WallValues) copy.attributes.AddWallValue(type, value);
        // Override values are listed apart from the added ones, so they go back through the
        // setters and not through the adders.
        foreach ((AttributeType type, float value) in source.attributes.UnitOverrideValues) copy.attributes.SetUnitValue(type, value);
        foreach ((AttributeType type, float value) in source.attributes.WallOverrideValues) copy.attributes.SetWallValue(type, value);
        copy.mountId = source.mountId ?? "";
        return copy;
    }

    /// <summary>
    /// Only the entries are new: PetData, Skills and Attributes are handed on as the source holds
    /// them.
    /// </summary>
    public static BattlePetLoadoutSnapshot ClonePetLoadout(BattlePetLoadoutSnapshot? source) =>
        Rebuild(source, static pet => new(pet.InstanceId, pet.PetData, pet.Damage, pet.Health, pet.AttackInterval, pet.Skills, pet.Attributes));

    /// <summary>Entries that name no tune are left out.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> CloneSpellLoadout(IEnumerable<BattleSpellLoadoutEntry?>? source)
    {
        BattleSpellLoadoutEntry[] copy = source?.Where(spell => spell?.Data != null)
            .Select(spell => new BattleSpellLoadoutEntry(spell!.Data, spell.Level, spell.CooldownSeconds, spell.EffectValue, spell.EffectValueMultiplier)).ToArray() ?? [];
        // The wrapper keeps a caller from casting the list back to an array and writing to it.
        return copy.Length == 0 ? EmptySpells : Array.AsReadOnly(copy);
    }

    /// <summary>The same pets, stronger or weaker.</summary>
    public static BattlePetLoadoutSnapshot ScalePetLoadout(BattlePetLoadoutSnapshot? source, float damageMultiplier, float healthMultiplier) =>
        Rebuild(source, pet => new(
            pet.InstanceId, pet.PetData, Scale(damageMultiplier, pet.Damage), Scale(healthMultiplier, pet.Health), pet.AttackInterval, pet.Skills, pet.Attributes));

    /// <summary>
    /// A null entry is passed on as null, since both copy functions read the pet's members.
    /// </summary>
    private static BattlePetLoadoutSnapshot Rebuild(BattlePetLoadoutSnapshot? source, Func<BattlePetLoadoutEntry, BattlePetLoadoutEntry> copy) =>
        source is not { Count: > 0 } ? BattlePetLoadoutSnapshot.Empty : new(source.Entries.Select(pet => pet == null ? null! : copy(pet)));

    /// <summary>
    /// Halves go to the even number: 5 at 0.5 is 2.5 and becomes 2, 7 at 0.5 is 3.5 and becomes 4.
    /// A multiplier of 0 or below counts as 0.01, so 300 becomes 3, yet a small value such as 40
    /// still rounds to 0.
    /// </summary>
    private static int Scale(float multiplier, int value) => (int)MathF.Round(MathF.Max(SmallestMultiplier, multiplier) * value, MidpointRounding.ToEven);
}
