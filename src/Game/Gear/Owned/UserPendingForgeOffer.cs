namespace HammerHatch.Gear;

/// <summary>What can be done with a forged piece. Saves store the numbers.</summary>
public enum GearOfferDecisionMode
{
    /// <summary>Take it or sell it.</summary>
    Normal = 0,

    /// <summary>Take it: one of the five that everyone begins with.</summary>
    EquipOnly = 1,
}

/// <summary>A forged piece that waits for the player's word; the names of the stored members are its keys in the save file.</summary>
public sealed class UserPendingForgeOffer
{
    /// <summary>The piece, complete; it is not owned yet.</summary>
    public UserGearArgs? previewGear { get; set; }

    /// <summary>What the hero wore in its place when it was last looked at; "" for nothing.</summary>
    public string? expectedEquippedInstanceId { get; set; } = "";

    public GearOfferDecisionMode decisionMode { get; set; }

    /// <summary>Repairs it; false where it is beyond repair.</summary>
    public bool EnsureValid()
    {
        if (previewGear is not { } gear || string.IsNullOrWhiteSpace(gear.instanceId) || string.IsNullOrWhiteSpace(gear.gearName)
            || !RarityUtility.IsDefined(gear.rarity) || !Enum.IsDefined(decisionMode)) return false;
        expectedEquippedInstanceId ??= "";
        gear.NormalizeStoredValues();
        return true;
    }
}
