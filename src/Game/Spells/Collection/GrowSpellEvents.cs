namespace HammerHatch.Spells;

public static class EventNameSpell
{
    /// <summary>The player's tunes have changed. Carries <see cref="GrowSpellChangedArgs"/>.</summary>
    public const string EVENT_GROW_SPELL_CHANGED = "EVENT_GROW_SPELL_CHANGED";
}

public enum GrowSpellChangeType
{
    /// <summary>The record was brought into order at the start.</summary>
    Initialize = 0,
    Acquired = 1,
    Equipped = 2,
    Unequipped = 3,
    Upgraded = 4,
    ExperienceAdded = 5,
    Summoned = 6,
}

public sealed class GrowSpellChangedArgs : Core.EventArgs
{
    public GrowSpellChangeType changeType;

    /// <summary>"" where more than one has changed.</summary>
    public string spellName = "";
}

/// <summary>What came of choosing a tune.</summary>
public enum GrowSpellEquipResult
{
    Success = 0,
    NotOwned = 1,
    AlreadyEquipped = 2,
    SlotsFull = 3,
}
