using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>Saves store the numbers.</summary>
public enum PetGender
{
    Unknown = 0,
    Male = 1,
    Female = 2,
}

/// <summary>One owned pet; the member names are the names in the save file.</summary>
public sealed class UserPetInstance
{
    /// <summary>32 hexadecimal digits.</summary>
    public string instanceId { get; set; } = "";

    /// <summary>Its row.</summary>
    public string petId { get; set; } = "";

    /// <summary>It is never let go by mistake.</summary>
    public bool isLocked { get; set; }

    public int level { get; set; } = 1;

    /// <summary>Food towards the next level.</summary>
    public int experience { get; set; }

    public PetGender gender { get; set; }

    /// <summary>The trick that it uses.</summary>
    public string activeSkillId { get; set; } = "";

    /// <summary>The tricks that are always at work.</summary>
    public List<string> passiveSkillIds { get; set; } = [];

    /// <summary>0 for pets from before there were tricks.</summary>
    public int skillRollVersion { get; set; }

    /// <summary>Its tricks were chosen for it, not drawn.</summary>
    public bool hasFixedSkillLoadout { get; set; }

    /// <summary>What it has beyond its kind.</summary>
    public List<UserAttributeValue> attributes { get; set; } = [];

    /// <summary>A new pet that knows no trick yet.</summary>
    public static UserPetInstance Create(string? petId, Random? random) => new() { instanceId = SavedId.New(), petId = petId ?? "", gender = RollGender(random) };

    public static PetGender RollGender(Random? random) => (random ?? GameRandom.Source).Next(2) != 0 ? PetGender.Female : PetGender.Male;
}
