using System.Text.Json.Serialization;

namespace HammerHatch.Gear;

/// <summary>Everything that a player has of the anvil, as the save file holds it. Only <see cref="GearSystem"/> changes it.</summary>
public sealed class UserGear
{
    public const int StarterForgeGuaranteeCurrentVersion = 1;

    /// <summary>The bits of all five starter pieces.</summary>
    public const int StarterForgeGuaranteeAllTypeMask = 31;

    public int raritySchemaVersion { get; set; }

    /// <summary>Whether the gear that everyone begins with was handed out.</summary>
    public int starterLoadoutVersion { get; set; }

    public int starterForgeGuaranteeVersion { get; set; }

    /// <summary>Starter pieces that were forged, a bit for each type.</summary>
    public int starterForgeGrantedTypeMask { get; set; }

    /// <summary>The hero has worn all five places at once; the anvil has let the player go for good.</summary>
    public bool hasQueuedStarterLoadoutCompleteSequence { get; set; }

    /// <summary>What was forged and neither taken nor sold yet.</summary>
    public UserPendingForgeOffer? pendingForgeOffer { get; set; }

    /// <summary>Hammers of offers that were dropped, until they are given back.</summary>
    [JsonIgnore]
    public int owedHammers { get; set; }

    /// <summary>Places in the bag beyond those that everyone has.</summary>
    public int storageCapacityBonus { get; set; }

    public int forgeRarityLevel { get; set; }

    /// <summary>Unix seconds; 0 while the anvil is not being improved.</summary>
    public long forgeRarityUpgradeStartTimestamp { get; set; }

    /// <inheritdoc cref="forgeRarityUpgradeStartTimestamp"/>
    public long forgeRarityUpgradeFinishTimestamp { get; set; }

    /// <summary>Finished pieces by type and rarity; see <see cref="GearForgeLevelProgression"/>.</summary>
    public Dictionary<string, int>? forgeLevelProgress { get; set; } = new(StringComparer.Ordinal);

    [JsonIgnore]
    public UserGearStorage storage { get; set; } = new();

    /// <summary>What the hero wears.</summary>
    public UserGearLoadout? unitLoadout { get; set; } = new();

    /// <summary>A second set.</summary>
    public UserGearLoadout? wallLoadout { get; set; } = new();

    [JsonInclude, JsonPropertyName("dictGear")]
    private Dictionary<string, UserGearArgs?>? SerializedStorage
    {
        get => storage.GetSerializableEntries();
        set => storage = new UserGearStorage(value);
    }

    /// <summary>Makes it the record of a new player.</summary>
    public void InitData()
    {
        raritySchemaVersion = RaritySaveMigration.CurrentSchemaVersion;
        starterForgeGuaranteeVersion = StarterForgeGuaranteeCurrentVersion;
        forgeRarityLevel = GearRarityProgression.MinLevel;
        starterLoadoutVersion = starterForgeGrantedTypeMask = storageCapacityBonus = 0;
        hasQueuedStarterLoadoutCompleteSequence = false;
        pendingForgeOffer = null;
        forgeRarityUpgradeStartTimestamp = forgeRarityUpgradeFinishTimestamp = 0;
        forgeLevelProgress = new(StringComparer.Ordinal);
        storage = new();
        unitLoadout = new();
        wallLoadout = new();
    }

    /// <summary>Brings a loaded record into order.</summary>
    public void EnsureValid()
    {
        unitLoadout ??= new();
        wallLoadout ??= new();
        if (pendingForgeOffer is { } offer && !offer.EnsureValid())
        {
            GLog.LogError("=== UserGear: 丢弃结构损坏的 Pending Forge Offer ===");
            ForgeOfferRules.Drop(this);
        }
        NormalizeForgeLevelProgress();
        MigrateStarterForgeGuarantee();
        storageCapacityBonus = Math.Max(0, storageCapacityBonus);
        forgeRarityLevel = GearRarityProgression.ClampLevel(forgeRarityLevel);
        if (forgeRarityUpgradeStartTimestamp < 1 || forgeRarityLevel >= GearRarityProgression.MaxLevel
            || forgeRarityUpgradeStartTimestamp >= forgeRarityUpgradeFinishTimestamp)
            forgeRarityUpgradeStartTimestamp = forgeRarityUpgradeFinishTimestamp = 0;
        if (RaritySaveMigration.RequiresMigration(raritySchemaVersion))
        {
            storage.MigrateLegacySixTierRarities();
            raritySchemaVersion = RaritySaveMigration.CurrentSchemaVersion;
        }
        storage.EnsureValid();
        unitLoadout.RemoveMissingInstances(storage.Entries);
        wallLoadout.RemoveMissingInstances(storage.Entries);
    }

    /// <summary>Writes all counters under their present keys; of two that mean the same, the larger one stays.</summary>
    public void NormalizeForgeLevelProgress()
    {
        var counters = new Dictionary<string, int>(StringComparer.Ordinal);
        foreach ((string stored, int count) in forgeLevelProgress ?? [])
        {
            if (!GearForgeLevelProgression.TryParseProgressKey(stored, out BattleGearType type, out Rarity rarity)) continue;
            string key = GearForgeLevelProgression.CreateProgressKey(type, rarity);
            counters[key] = Math.Max(counters.GetValueOrDefault(key), GearForgeLevelProgression.ClampCompletedForgeCount(count, AllBattleGear.GearMaxLevel));
        }
        forgeLevelProgress = counters;
    }

    /// <summary>Whoever forged before starter pieces existed is owed none.</summary>
    public void MigrateStarterForgeGuarantee()
    {
        if (starterForgeGuaranteeVersion >= StarterForgeGuaranteeCurrentVersion)
        {
            starterForgeGrantedTypeMask &= StarterForgeGuaranteeAllTypeMask;
            return;
        }
        bool hasForged = forgeLevelProgress?.Values.Any(count => count > 0) == true;
        starterForgeGrantedTypeMask = hasForged ? StarterForgeGuaranteeAllTypeMask : 0;
        starterForgeGuaranteeVersion = StarterForgeGuaranteeCurrentVersion;
    }

    public int GetCompletedForgeCount(BattleGearType gearType, Rarity rarity)
    {
        NormalizeForgeLevelProgress();
        return forgeLevelProgress!.GetValueOrDefault(GearForgeLevelProgression.CreateProgressKey(gearType, rarity));
    }

    /// <summary>Counts a finished piece, so that the next of its kind has a higher level.</summary>
    public void AdvanceForgeGearLevelProgress(BattleGearType gearType, Rarity rarity)
    {
        int completed = GetCompletedForgeCount(gearType, rarity);
        forgeLevelProgress![GearForgeLevelProgression.CreateProgressKey(gearType, rarity)] =
            GearForgeLevelProgression.AdvanceCompletedForgeCount(completed, AllBattleGear.GearMaxLevel);
    }

    /// <summary>Draws the level of the next piece of a kind and counts it.</summary>
    public int RollNextForgeGearLevel(BattleGearType gearType, Rarity rarity, Random? random)
    {
        int level = GearForgeLevelProgression.RollLevel(GetCompletedForgeCount(gearType, rarity), AllBattleGear.GearMaxLevel, random);
        AdvanceForgeGearLevelProgress(gearType, rarity);
        return level;
    }

    /// <summary>The bit of a starter piece; 0 for what has none.</summary>
    public static int GetStarterForgeTypeBit(BattleGearType gearType) => gearType switch
    {
        BattleGearType.Weapon => 1,
        BattleGearType.Necklace => 2,
        BattleGearType.Armor => 4,
        BattleGearType.Helmet => 8,
        BattleGearType.Ring => 16,
        _ => 0,
    };

    public bool HasPendingStarterForgeGuarantee() =>
        starterForgeGuaranteeVersion >= StarterForgeGuaranteeCurrentVersion && (starterForgeGrantedTypeMask & StarterForgeGuaranteeAllTypeMask) != StarterForgeGuaranteeAllTypeMask;

    public bool HasStartedStarterForgeGuarantee() =>
        starterForgeGuaranteeVersion >= StarterForgeGuaranteeCurrentVersion && (starterForgeGrantedTypeMask & StarterForgeGuaranteeAllTypeMask) != 0;

    public bool HasGrantedStarterForgeType(BattleGearType gearType) => (starterForgeGrantedTypeMask & GetStarterForgeTypeBit(gearType)) != 0;

    public void RecordStarterForgeType(BattleGearType gearType)
    {
        int bit = GetStarterForgeTypeBit(gearType);
        if (bit == 0) return;
        starterForgeGuaranteeVersion = StarterForgeGuaranteeCurrentVersion;
        starterForgeGrantedTypeMask = (starterForgeGrantedTypeMask | bit) & StarterForgeGuaranteeAllTypeMask;
    }

    /// <summary>Lets a starter piece be forged again, since it never reached the player.</summary>
    public void ForgetStarterForgeType(BattleGearType gearType) => starterForgeGrantedTypeMask &= ~GetStarterForgeTypeBit(gearType);

    public bool IsEmpty() => storage.IsEmpty;

    public UserGearLoadout GetLoadout(GearTab tab) => tab == GearTab.Wall ? wallLoadout ??= new() : unitLoadout ??= new();

    public bool IsWorn(string? instanceId) => GetLoadout(GearTab.Unit).ContainsInstance(instanceId) || GetLoadout(GearTab.Wall).ContainsInstance(instanceId);

    /// <summary>What the hero wears in a place; "" for nothing.</summary>
    public string GetWornId(BattleGearType gearType) => GetLoadout(GearTab.Unit).TryGetEquippedInstanceId(gearType, out string? id) ? id : "";

    /// <summary>Takes a piece out of whatever it is worn in.</summary>
    public void UnequipInstance(string? instanceId)
    {
        unitLoadout?.UnequipInstance(instanceId);
        wallLoadout?.UnequipInstance(instanceId);
    }

    /// <summary>Removes a piece altogether; a locked one stays.</summary>
    public bool RemoveGear(string? instanceId)
    {
        if (storage.GetGearArgs(instanceId) is not { isLocked: false }) return false;
        UnequipInstance(instanceId);
        return storage.RemoveGear(instanceId);
    }
}
