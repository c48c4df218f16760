using HammerHatch.Stats;

namespace HammerHatch.Pets;

public static class EventNamePet
{
    /// <summary>Pets came or went. Carries <see cref="PetCollectionChangedArgs"/>.</summary>
    public const string EVENT_PET_COLLECTION_CHANGED = "EVENT_PET_COLLECTION_CHANGED";

    /// <summary>A pet joined the fighters or left them. Carries <see cref="PetEquippedChangedArgs"/>.</summary>
    public const string EVENT_PET_EQUIPPED_CHANGED = "EVENT_PET_EQUIPPED_CHANGED";

    /// <summary>A pet was fed. Carries <see cref="PetLevelChangedArgs"/>.</summary>
    public const string EVENT_PET_LEVEL_CHANGED = "EVENT_PET_LEVEL_CHANGED";

    /// <summary>There is another nest. Carries <see cref="PetEggSlotChangedArgs"/>.</summary>
    public const string EVENT_PET_EGG_SLOT_CHANGED = "EVENT_PET_EGG_SLOT_CHANGED";

    /// <summary>A pet is protected from being let go, or no longer. Carries <see cref="PetLockChangedArgs"/>.</summary>
    public const string EVENT_PET_LOCK_CHANGED = "EVENT_PET_LOCK_CHANGED";

    /// <summary>Eggs came or went. Carries <see cref="PetEggCollectionChangedArgs"/>.</summary>
    public const string EVENT_PET_EGG_COLLECTION_CHANGED = "EVENT_PET_EGG_COLLECTION_CHANGED";

    /// <summary>An egg was laid into a nest, became ready or hatched. Carries <see cref="PetEggHatchChangedArgs"/>.</summary>
    public const string EVENT_PET_EGG_HATCH_CHANGED = "EVENT_PET_EGG_HATCH_CHANGED";

    /// <summary>Carries <see cref="PetMatingStateChangedArgs"/>.</summary>
    public const string EVENT_PET_MATING_STATE_CHANGED = "EVENT_PET_MATING_STATE_CHANGED";

    /// <summary>The search for eggs has found one. Carries <see cref="PetGachaProgressChangedArgs"/>.</summary>
    public const string EVENT_PET_GACHA_PROGRESS_CHANGED = "EVENT_PET_GACHA_PROGRESS_CHANGED";
}

public sealed class PetCollectionChangedArgs : Core.EventArgs
{
    /// <summary>The new pet; "" where some were let go.</summary>
    public string instanceId = "";
}

public sealed class PetEquippedChangedArgs : Core.EventArgs
{
    public string instanceId = "";
}

public sealed class PetLevelChangedArgs : Core.EventArgs
{
    public string instanceId = "";
    public int oldLevel;
    public int oldExperience;
    public int newLevel;
    public int newExperience;
    public int gainedExperience;
    public int levelGain;
    public int consumedPetFoodCount;
}

public sealed class PetEggSlotChangedArgs : Core.EventArgs
{
    public int slotIndex;
}

public sealed class PetLockChangedArgs : Core.EventArgs
{
    public string instanceId = "";
    public bool isLocked;
}

public sealed class PetEggCollectionChangedArgs : Core.EventArgs
{
    public string eggId = "";

    /// <summary>What is there now.</summary>
    public int count;
}

public sealed class PetEggHatchChangedArgs : Core.EventArgs
{
    public int slotIndex;
}

public sealed class PetMatingStateChangedArgs : Core.EventArgs
{
    public string instanceId = "";
    public bool isInMatingPeriod;
    public bool isDailyRefresh;
}

public sealed class PetGachaProgressChangedArgs : Core.EventArgs
{
    public UnitElement drawnElement;
    public int oldLevel;
    public int newLevel;
    public int experience;
}
