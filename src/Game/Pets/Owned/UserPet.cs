using System.Text.Json.Serialization;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>Everything that a player has of the nest, as the save file holds it. Only <see cref="GrowPetSystem"/> changes it.</summary>
public sealed partial class UserPet
{
    public const int CurrentDataVersion = 2;

    public int dataVersion { get; set; }

    /// <summary>Whether the pets that everyone begins with were handed out.</summary>
    public int starterVersion { get; set; }

    /// <summary>Version of the egg that came with the nest.</summary>
    public int featureUnlockEggRewardVersion { get; set; }

    /// <summary>Eggs that may still hatch at a tap, for nothing.</summary>
    public int complimentaryFeatureEggHatchCredits { get; set; }

    public List<UserPetInstance> petInstances { get; set; } = [];

    /// <summary>Every kind that was ever owned, in the order in which it came.</summary>
    public List<string> discoveredPetIds { get; set; } = [];

    public List<UserPetEgg> eggs { get; set; } = [];

    /// <summary>Eggs in their nests.</summary>
    public List<UserPetEggHatchTask> eggHatchTasks { get; set; } = [];

    /// <summary>Level of the search for eggs.</summary>
    public int gachaLevel { get; set; } = 1;

    public int gachaExperience { get; set; }

    /// <summary>The same from when the search had another name.</summary>
    [JsonPropertyName("captureLevel"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int legacyCaptureLevel { get; set; }

    /// <inheritdoc cref="legacyCaptureLevel"/>
    [JsonPropertyName("captureExperience"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int legacyCaptureExperience { get; set; }

    /// <summary>The same from when each element had a search of its own.</summary>
    [JsonPropertyName("captureIslandProgress"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public List<UserPetLegacyIslandProgress?>? legacyIslandProgress { get; set; }

    /// <summary>The first fighter; older saves had only this one.</summary>
    public string equippedPetInstanceId { get; set; } = "";

    /// <summary>The fighters by their places.</summary>
    public List<string> equippedPetInstanceIds { get; set; } = [];

    public long lastMatingRefreshUtcDay { get; set; }

    public List<string> matingPetInstanceIds { get; set; } = [];

    public List<UserPetMatingCandidateBatch> matingCandidateBatches { get; set; } = [];

    /// <summary>The level of all pets, from when they had one together.</summary>
    [JsonPropertyName("tameLevel"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int legacyTameLevel { get; set; }

    /// <inheritdoc cref="legacyTameLevel"/>
    [JsonPropertyName("tameExp"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int legacyTameExperience { get; set; }

    /// <summary>Nests that can be used.</summary>
    public int unlockedEggSlotCount { get; set; } = 1;

    public UserPetInstance? Find(string? instanceId)
    {
        if (!string.IsNullOrEmpty(instanceId))
            foreach (UserPetInstance pet in petInstances)
                if (pet.instanceId == instanceId) return pet;
        return null;
    }

    public bool IsPetDiscovered(string? petId) => !string.IsNullOrEmpty(petId) && discoveredPetIds.Contains(petId);

    /// <summary>Whether that is new.</summary>
    public bool DiscoverPet(string? petId)
    {
        if (string.IsNullOrEmpty(petId) || discoveredPetIds.Contains(petId)) return false;
        discoveredPetIds.Add(petId);
        return true;
    }

    public UserPetEgg? FindEgg(string? eggId)
    {
        if (!string.IsNullOrEmpty(eggId))
            foreach (UserPetEgg egg in eggs)
                if (egg.eggId == eggId) return egg;
        return null;
    }

    public UserPetEggHatchTask? FindEggHatchTask(int slotIndex)
    {
        if (slotIndex >= 0)
            foreach (UserPetEggHatchTask task in eggHatchTasks)
                if (task.slotIndex == slotIndex) return task;
        return null;
    }
}

/// <summary>Eggs of one kind.</summary>
public sealed class UserPetEgg
{
    public string eggId { get; set; } = "";

    public int count { get; set; }
}

/// <summary>An egg in a nest.</summary>
public sealed class UserPetEggHatchTask
{
    public int slotIndex { get; set; }

    public string eggId { get; set; } = "";

    /// <summary>Unix seconds at which it is ready.</summary>
    public long finishTimestamp { get; set; }

    /// <summary>It waits for a tap that costs nothing, however late that comes.</summary>
    public bool awaitsComplimentaryCompletion { get; set; }
}

/// <summary>A search for eggs of one element, in old saves.</summary>
public sealed class UserPetLegacyIslandProgress
{
    public UnitElement element { get; set; }

    public int level { get; set; } = 1;

    public int experience { get; set; }
}

/// <summary>Whom a pet could meet on a day.</summary>
public sealed class UserPetMatingCandidateBatch
{
    public string sourceInstanceId { get; set; } = "";

    public long utcDay { get; set; }

    public List<UserPetMatingCandidate> candidates { get; set; } = [];
}

/// <summary>Somebody's pet that a pet could meet, and the eggs that may come of it.</summary>
public sealed class UserPetMatingCandidate
{
    public string userName { get; set; } = "";

    /// <summary>From it the face of its owner follows.</summary>
    public int avatarSeed { get; set; }

    public string petId { get; set; } = "";

    public string currentEggId { get; set; } = "";

    /// <summary>The egg of the next rarity; "" where there is none.</summary>
    public string nextEggId { get; set; } = "";

    /// <summary>Chance of the first egg in percent.</summary>
    public int currentRarityChance { get; set; } = 100;
}
