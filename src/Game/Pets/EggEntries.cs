using HammerHatch.Stats;

namespace HammerHatch.Pets;

public enum PetEggHatchSlotState
{
    /// <summary>The nest is not bought yet.</summary>
    Locked = 0,
    Empty = 1,
    Incubating = 2,

    /// <summary>It hatches at a tap, for nothing.</summary>
    AwaitingComplimentaryCompletion = 3,
    Completed = 4,
}

public static class PetEggHatchStatePolicy
{
    /// <summary>How an egg in a nest stands at a moment. Times are Unix seconds.</summary>
    public static PetEggHatchSlotState Resolve(bool awaitsComplimentaryCompletion, long finishTimestamp, long currentTimestamp) =>
        awaitsComplimentaryCompletion ? PetEggHatchSlotState.AwaitingComplimentaryCompletion
        : currentTimestamp < finishTimestamp ? PetEggHatchSlotState.Incubating
        : PetEggHatchSlotState.Completed;
}

/// <summary>A nest as it stands now.</summary>
public sealed class PetEggHatchSlotSnapshot
{
    public int slotIndex { get; init; }

    /// <summary>Gems for the nest; -1 where it cannot be bought.</summary>
    public int unlockCost { get; init; }

    public PetEggHatchSlotState state { get; init; }

    /// <summary>The egg in it.</summary>
    public EggData? eggData { get; init; }

    /// <summary>Unix seconds.</summary>
    public long finishTimestamp { get; init; }

    public int totalDurationSeconds { get; init; }

    public int remainingSeconds { get; init; }

    /// <summary>The player has an egg that could go into a nest.</summary>
    public bool hasInventoryEgg { get; init; }
}

/// <summary>How far the search for eggs has come.</summary>
public sealed class PetGachaProgressSnapshot
{
    public int level { get; init; }

    public int experience { get; init; }

    /// <summary>What the next level needs; 0 at the highest.</summary>
    public int requiredExperience { get; init; }

    public float progress01 { get; init; }

    public bool isMaxLevel { get; init; }
}

/// <summary>How likely eggs of one rarity are.</summary>
public sealed class PetGachaDropRateEntry
{
    public Rarity rarity { get; init; }

    /// <summary>Null where the table has none.</summary>
    public EggData? eggData { get; init; }

    public float weight { get; init; }

    /// <summary>Its share of all, from 0 to 1.</summary>
    public float rate01 { get; set; }

    public bool HasConfiguredDrops => eggData?.CanHatch == true;
}

/// <summary>The eggs of one element that the search can find.</summary>
public sealed class PetGachaDropTableSnapshot
{
    public UnitElement element { get; init; }

    public int gachaLevel { get; init; }

    /// <summary>One for each rarity that eggs have, from the plainest.</summary>
    public List<PetGachaDropRateEntry> entries { get; } = [];

    public bool CanGacha => entries.Exists(static entry => entry is { weight: > 0 });
}

/// <summary>Pets and eggs that are to be let go.</summary>
public sealed class PetReleaseRequest
{
    public List<string> petInstanceIds { get; } = [];

    /// <summary>How many of each kind of egg.</summary>
    public OrderedDictionary<string, int> eggCounts { get; } = new(StringComparer.Ordinal);
}

/// <summary>What letting go has brought.</summary>
public sealed class PetReleaseResult
{
    public int petFoodCount { get; init; }

    public int releasedPetCount { get; init; }

    public int releasedEggCount { get; init; }
}
