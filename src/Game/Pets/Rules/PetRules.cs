using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>
/// The player's pets: how they come, who fights, who is fed. These rules and those beside them decide and change the record. Tables,
/// clock and source of chance are arguments, and nobody is told: <see cref="GrowPetSystem"/> asks them, then saves, tells and shows.
/// </summary>
public static class PetRules
{
    /// <summary>Tricks that are always at work in a pet.</summary>
    public static int PassiveCountOf(UserPetInstance pet, Rarity rarity) => pet.hasFixedSkillLoadout ? 1 : PetSkillRollUtility.PassiveCountOf(rarity);

    /// <summary>An owned pet with its row; null where either is missing.</summary>
    public static GrowPetEntry? Find(UserPet record, PetTables tables, string? instanceId) => Entry(record.Find(instanceId), tables);

    public static GrowPetEntry? Entry(UserPetInstance? pet, PetTables tables) =>
        pet != null && tables.FindPet(pet.petId) is { } data ? new GrowPetEntry { userPet = pet, petData = data } : null;

    /// <summary>Makes a pet that nobody owns yet, with given tricks or those of chance.</summary>
    /// <param name="fault">Why it cannot be.</param>
    public static GrowPetEntry? Build(BattlePetData? data, Random? random, out string fault, IReadOnlyList<UserAttributeValue?>? attributes = null,
        PetSkillData? activeSkill = null, PetSkillData? passiveSkill = null)
    {
        fault = "";
        if (data is not { IsValid: true } || data.PetId.Length == 0) return null;
        string active;
        List<string> passives;
        bool isFixed = activeSkill != null || passiveSkill != null;
        if (isFixed)
        {
            if (!IsRegistered(activeSkill, PetSkillMode.Active) || !IsRegistered(passiveSkill, PetSkillMode.Passive))
            {
                fault = "fixed pet skill loadout is invalid";
                return null;
            }
            (active, passives) = (activeSkill!.skillId, [passiveSkill!.skillId]);
        }
        else if (!PetSkillRollUtility.TryRollIds(data.rarity, random, out active, out passives))
        {
            fault = "pet skill pool cannot satisfy rarity [" + data.rarity + "]";
            return null;
        }
        UserPetInstance pet = UserPetInstance.Create(data.PetId, random);
        pet.activeSkillId = active;
        pet.passiveSkillIds = passives;
        pet.skillRollVersion = PetReadiness.CurrentSkillRollVersion;
        pet.hasFixedSkillLoadout = isFixed;
        pet.attributes = UserAttributeValue.CopyList(attributes, UserAttributeValue.MaxConfiguredCount);
        return new GrowPetEntry { userPet = pet, petData = data };
    }

    public static void TakeIn(UserPet record, UserPetInstance pet)
    {
        record.petInstances.Add(pet);
        record.DiscoverPet(pet.petId);
    }

    /// <summary>Draws a kind of pet. Without a rarity, each that has pets is as likely as the others.</summary>
    /// <param name="fault">Why there is none.</param>
    public static BattlePetData? Select(PetTables tables, Rarity rarity, Random random, out string fault)
    {
        fault = "";
        if (rarity != Rarity.None && !RarityUtility.IsDefined(rarity))
        {
            fault = "invalid pet reward rarity [" + rarity + "]";
            return null;
        }
        ILookup<Rarity, BattlePetData> pools = (tables.Pets?.Values ?? (IEnumerable<BattlePetData>)[]).Where(pet => pet.IsValid).ToLookup(pet => pet.rarity);
        if (rarity == Rarity.None)
        {
            Rarity[] filled = [.. pools.Select(pool => pool.Key).Order()];
            if (filled.Length == 0)
            {
                fault = "no valid pet reward rarity pool";
                return null;
            }
            rarity = filled[random.Next(filled.Length)];
        }
        BattlePetData[] pets = [.. pools[rarity]];
        if (pets.Length > 0) return pets[random.Next(pets.Length)];
        fault = "no valid pet reward for rarity [" + rarity + "]";
        return null;
    }

    /// <summary>Whether all attributes of a gift exist, each once.</summary>
    public static bool AreGiftAttributes(IReadOnlyList<UserAttributeValue?>? attributes)
    {
        if (attributes == null) return true;
        HashSet<string> names = new(StringComparer.Ordinal);
        return attributes.Count <= UserAttributeValue.MaxConfiguredCount && attributes.All(entry => entry != null && entry.TryResolve(out _, out _) && names.Add(entry.attributeName!));
    }

    /// <summary>Pets and eggs, the rarest first; of one rarity the pets before the eggs.</summary>
    public static List<GrowPetInventoryEntry> ListAll(UserPet record, PetTables tables)
    {
        List<GrowPetInventoryEntry> all = [];
        for (int i = 0; i < record.petInstances.Count; i++)
            if (Entry(record.petInstances[i], tables) is { } pet) all.Add(new GrowPetInventoryEntry { entryType = GrowPetInventoryEntryType.Pet, petEntry = pet, sourceOrder = i });
        for (int i = 0; i < (tables.Eggs?.Count ?? 0); i++)
        {
            EggData egg = tables.Eggs!.GetAt(i).Value;
            if (record.FindEgg(egg.EggId) is not { } stack) continue;
            for (int copy = 0; copy < stack.count; copy++)
                all.Add(new GrowPetInventoryEntry
                {
                    entryType = GrowPetInventoryEntryType.Egg, sourceOrder = i, copyOrder = copy,
                    eggEntry = new GrowPetEggEntry { userEgg = stack, eggData = egg, copyIndex = copy },
                });
        }
        all.Sort(Compare);
        return all;
    }

    private static int Compare(GrowPetInventoryEntry left, GrowPetInventoryEntry right)
    {
        int order = RarityUtility.Compare(right.Rarity, left.Rarity);
        if (order == 0) order = left.entryType.CompareTo(right.entryType);
        if (order == 0) order = left.sourceOrder.CompareTo(right.sourceOrder);
        return order != 0 ? order : left.copyOrder.CompareTo(right.copyOrder);
    }

    private static bool IsRegistered(PetSkillData? skill, PetSkillMode mode) =>
        skill?.mode == mode && skill.TryValidate(out _) && AllPetSkill.TryGet(skill.skillId, out PetSkillData? known) && known == skill;
}
