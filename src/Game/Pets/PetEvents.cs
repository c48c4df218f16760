namespace HammerHatch.Pets;

public static class EventNamePet
{
    /// <summary>A pet joined the fighters or left them. Carries <see cref="PetEquippedChangedArgs"/>.</summary>
    public const string EVENT_PET_EQUIPPED_CHANGED = "EVENT_PET_EQUIPPED_CHANGED";

    /// <summary>A pet was fed. Carries <see cref="PetLevelChangedArgs"/>.</summary>
    public const string EVENT_PET_LEVEL_CHANGED = "EVENT_PET_LEVEL_CHANGED";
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
