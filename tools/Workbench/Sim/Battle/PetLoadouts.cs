using HammerHatch.Pets;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>Pets with chosen tricks, as they go into a fight.</summary>
internal static class PetLoadouts
{
    /// <summary>The trick that draws everybody's blows, the one that heals for a while, and the one that adds up.</summary>
    public static BattlePetLoadoutSnapshot Busy(int health) => Of(10, health,
        ("pet_leaf_common_01", "pet_skill_look_at_me", "pet_skill_warming_up"), ("pet_water_common_01", "pet_skill_hum", "pet_skill_warming_up"),
        ("pet_fire_common_01", "pet_skill_look_at_me", "pet_skill_warming_up"));

    /// <summary>Three pets of chance with tricks of chance.</summary>
    public static BattlePetLoadoutSnapshot Random(Random random, int damage, int health)
    {
        IReadOnlyList<BattlePetData> pets = AllBattlePet.GetAll();
        return new BattlePetLoadoutSnapshot(Enumerable.Range(1, 3).Select(i =>
        {
            BattlePetData pet = pets[random.Next(pets.Count)];
            PetSkillRollUtility.TryRollSnapshot(pet.rarity, random, out BattlePetSkillLoadoutSnapshot tricks);
            return new BattlePetLoadoutEntry($"pet_{i}", pet, damage, health, 1.2f, tricks);
        }).ToArray());
    }

    private static BattlePetLoadoutSnapshot Of(int damage, int health, params (string Pet, string Active, string Passive)[] pets) =>
        new(pets.Select((pet, i) => new BattlePetLoadoutEntry($"pet_{i + 1}", AllBattlePet.dictData![pet.Pet], damage, health, 1.2f,
            new BattlePetSkillLoadoutSnapshot(AllPetSkill.dictData![pet.Active], [AllPetSkill.dictData[pet.Passive]]))));
}
