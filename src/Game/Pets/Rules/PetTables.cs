namespace HammerHatch.Pets;

/// <summary>What the tables say about pets, for rules that take it as an argument. What is not up yet is null.</summary>
public readonly record struct PetTables(
    OrderedDictionary<string, BattlePetData>? Pets, OrderedDictionary<string, PetSkillData>? Skills, OrderedDictionary<string, EggData>? Eggs, GrowPetConfig? Config)
{
    public static PetTables Current => new(AllBattlePet.dictData, AllPetSkill.dictData, EggControl.DictData, GrowPetConfig.Current);

    public BattlePetData? FindPet(string? petId) => string.IsNullOrEmpty(petId) ? null : Pets?.GetValueOrDefault(petId);

    /// <summary>A trick of a kind; null for one of the other.</summary>
    public PetSkillData? FindSkill(string? skillId, PetSkillMode mode) =>
        !string.IsNullOrEmpty(skillId) && Skills?.GetValueOrDefault(skillId) is { } skill && skill.mode == mode ? skill : null;

    /// <summary>Also by an id of older saves.</summary>
    public EggData? FindEgg(string? eggId) => EggIds.Find(Eggs, eggId);
}
