namespace HammerHatch.Pets;

/// <summary>Draws the tricks that a new pet knows: one that it uses, and one that is always at work, or two of these from Legendary up.</summary>
public static class PetSkillRollUtility
{
    public static int PassiveCountOf(Rarity rarity) => RarityUtility.Compare(rarity, Rarity.Legendary) < 0 ? 1 : 2;

    /// <summary>Draws tricks. False where the table has too few.</summary>
    /// <param name="rarity">The pet's.</param>
    /// <param name="random">A seeded source, or null for that of the game. The same seed gives the same tricks while the table stays.</param>
    /// <param name="skills">What was drawn.</param>
    public static bool TryRollSnapshot(Rarity rarity, Random? random, out BattlePetSkillLoadoutSnapshot skills)
    {
        skills = BattlePetSkillLoadoutSnapshot.Empty;
        if (!TryRoll(rarity, random, out PetSkillData? active, out List<PetSkillData> passives)) return false;
        skills = new BattlePetSkillLoadoutSnapshot(active, passives);
        return true;
    }

    /// <inheritdoc cref="TryRollSnapshot"/>
    public static bool TryRollIds(Rarity rarity, Random? random, out string activeSkillId, out List<string> passiveSkillIds)
    {
        bool rolled = TryRoll(rarity, random, out PetSkillData? active, out List<PetSkillData> passives);
        activeSkillId = active?.skillId ?? "";
        passiveSkillIds = [.. passives.Select(skill => skill.skillId)];
        return rolled;
    }

    private static bool TryRoll(Rarity rarity, Random? random, out PetSkillData? active, out List<PetSkillData> passives)
    {
        active = null;
        passives = [];
        if (!RarityUtility.IsDefined(rarity) || AllPetSkill.dictData == null) return false;
        List<PetSkillData> actives = [], candidates = [];
        foreach (PetSkillData skill in AllPetSkill.GetAll()) (skill.mode == PetSkillMode.Active ? actives : candidates).Add(skill);
        int wanted = PassiveCountOf(rarity);
        if (actives.Count == 0 || candidates.Count < wanted) return false;

        random ??= GameRandom.Source;
        active = actives[random.Next(actives.Count)];
        while (passives.Count < wanted)
        {
            int index = random.Next(candidates.Count);
            passives.Add(candidates[index]);
            candidates.RemoveAt(index);
        }
        return true;
    }
}
