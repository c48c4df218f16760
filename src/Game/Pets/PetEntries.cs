using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

// What pages see of the nest. Each is made anew for every question.

/// <summary>An owned pet with its row. It holds the live record.</summary>
public sealed class GrowPetEntry
{
    public required UserPetInstance userPet { get; init; }

    public required BattlePetData petData { get; init; }

    public Rarity Rarity => petData?.rarity ?? Rarity.None;
}

/// <summary>One egg of a stack.</summary>
public sealed class GrowPetEggEntry
{
    public required UserPetEgg userEgg { get; init; }

    public required EggData eggData { get; init; }

    /// <summary>Which of the stack, from 0.</summary>
    public int copyIndex { get; init; }
}

public enum GrowPetInventoryEntryType
{
    Pet = 0,
    Egg = 1,
}

/// <summary>A pet or an egg in the list of all.</summary>
public sealed class GrowPetInventoryEntry
{
    public GrowPetInventoryEntryType entryType { get; init; }

    public GrowPetEntry? petEntry { get; init; }

    public GrowPetEggEntry? eggEntry { get; init; }

    /// <summary>The pet's place in the record, or that of the egg in its table.</summary>
    public int sourceOrder { get; init; }

    /// <summary>Which of a stack of eggs, from 0.</summary>
    public int copyOrder { get; init; }

    public Rarity Rarity => entryType == GrowPetInventoryEntryType.Egg ? eggEntry?.eggData?.rarity ?? Rarity.None : petEntry?.Rarity ?? Rarity.None;
}

/// <summary>A trick as the page of a pet shows it.</summary>
public sealed class GrowPetSkillSnapshot(PetSkillData? data)
{
    public string SkillId { get; } = data?.skillId ?? "";

    public PetSkillMode Mode { get; } = data?.mode ?? PetSkillMode.Passive;

    public string DisplayNameKey { get; } = data?.displayNameKey ?? "";

    public string DescriptionKey { get; } = data?.descriptionKey ?? "";

    /// <summary>What the description says: its first value in percent, its cooldown and its duration in seconds.</summary>
    public IReadOnlyList<float> DescriptionValues { get; } =
        data == null ? [] : [UtilityNumberRule.Round(MathF.Abs(data.effects.FirstOrDefault()?.value ?? 0) * 100, 1), data.cooldownSeconds, data.durationSeconds];

    /// <summary>Its picture.</summary>
    public AssetReference Icon { get; } = data == null ? default : new AssetReference("icon_" + data.skillId);
}

/// <summary>All that the page of one pet shows.</summary>
public sealed class GrowPetInfoSnapshot
{
    public required GrowPetEntry entry { get; init; }
    public string displayNameKey { get; init; } = "";
    public AssetReference icon { get; init; }

    /// <summary>Name of its unit and of the template of that.</summary>
    public string prefabName { get; init; } = "";
    public UnitElement element { get; init; }
    public Rarity rarity { get; init; }
    public int level { get; init; } = 1;
    public int damage { get; init; }
    public int health { get; init; }

    /// <summary>Seconds between two attacks.</summary>
    public float attackInterval { get; init; }
    public float attacksPerSecond { get; init; }
    public long power { get; init; }
    public float growthRate { get; init; }

    /// <summary>How its kind compares with the best in this, from 0 to 1.</summary>
    public float baseDamageNormalized { get; init; }

    /// <inheritdoc cref="baseDamageNormalized"/>
    public float baseHealthNormalized { get; init; }

    /// <inheritdoc cref="baseDamageNormalized"/>
    public float baseAttackSpeedNormalized { get; init; }
    public bool isLocked { get; init; }
    public PetGender gender { get; init; }

    /// <summary>Never, for now.</summary>
    public bool isInMatingPeriod { get; init; }
    public GrowPetSkillSnapshot? activeSkill { get; init; }

    /// <summary>As many as its rarity has; null for one that is missing.</summary>
    public IReadOnlyList<GrowPetSkillSnapshot?> passiveSkills { get; init; } = [];
}
