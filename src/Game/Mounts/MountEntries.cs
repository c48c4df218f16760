using HammerHatch.Rewards;
using HammerHatch.Stats;

namespace HammerHatch.Mounts;

// What pages and battles see of the stable. Each is made anew for every question: it holds the live record, so it is read at once and
// not kept over a change.

/// <summary>An owned mount with its row.</summary>
public sealed class MountEntry
{
    public required UserMountInstance userMount { get; init; }

    public required BattleMountData mountData { get; init; }
}

/// <summary>A mount of the table, owned or not.</summary>
public sealed class MountCatalogEntry
{
    /// <summary>Null while it is not owned.</summary>
    public UserMountInstance? userMount { get; init; }

    public required BattleMountData mountData { get; init; }

    /// <summary>Parts that the player has of it.</summary>
    public int fragmentCount { get; init; }

    public bool isEquipped { get; init; }

    /// <summary>It can be invited, or lives here already.</summary>
    public bool isStarUnlocked { get; init; }

    /// <summary>It can be invited or improved now.</summary>
    public bool canProgress { get; set; }
}

/// <summary>All that the page of one mount shows.</summary>
public sealed class MountInfoSnapshot
{
    public string mountId { get; init; } = "";
    public string displayKey { get; init; } = "";

    /// <summary>"" while it is not owned.</summary>
    public string instanceId { get; init; } = "";
    public required BattleMountData mountData { get; init; }
    public bool isOwned { get; init; }
    public bool isEquipped { get; init; }
    public int level { get; init; } = 1;
    public int maxLevel { get; init; }
    public bool isMaxLevel { get; init; }

    /// <summary>Parts for the next level: those that are there, and those that it needs.</summary>
    public int experience { get; init; }

    /// <inheritdoc cref="experience"/>
    public int requiredExperience { get; init; }
    public float experienceProgress01 { get; init; }
    public bool canUpgrade { get; init; }
    public bool isStarUnlocked { get; init; }
    public int unlockStar { get; init; }
    public int currentStarCount { get; init; }
    public int fragmentCount { get; init; }

    /// <summary>What it adds to everybody, as a share.</summary>
    public float damageBonusRate { get; init; }

    /// <inheritdoc cref="damageBonusRate"/>
    public float healthBonusRate { get; init; }
    public List<UserAttributeValue> attributes { get; init; } = [];
}

/// <summary>What a search for parts has brought.</summary>
public sealed class MountRecruitResult(IReadOnlyDictionary<string, int> gainedShardItems, RewardGrantResult grant)
{
    /// <summary>Counts by item, in the order in which they turned up.</summary>
    public IReadOnlyDictionary<string, int> gainedShardItems { get; } = gainedShardItems;

    /// <summary>The same parts as they were granted, to be shown.</summary>
    public RewardGrantResult Grant { get; } = grant;
}

/// <summary>What all owned mounts together add: fractions of damage and health.</summary>
public readonly record struct MountGlobalAttributeBonus
{
    public MountGlobalAttributeBonus(int totalLevel, float damageRate, float healthRate)
    {
        this.totalLevel = Math.Max(0, totalLevel);
        this.damageRate = MathF.Max(0, damageRate);
        this.healthRate = MathF.Max(0, healthRate);
    }

    public int totalLevel { get; }

    public float damageRate { get; }

    public float healthRate { get; }

    public float DamageMultiplier => 1 + damageRate;

    public float HealthMultiplier => 1 + healthRate;
}
