using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>What to compare: exactly one of them is set.</summary>
public sealed class PopupGearComparisonArgs() : PopupArgs(GearSystem.PopupGearComparisonName)
{
    /// <summary>A forged piece that waits for a decision.</summary>
    public string offerId = "";

    /// <summary>Something that is worn, only to be looked at.</summary>
    public string equippedInstanceId = "";

    /// <summary>Something in the bag.</summary>
    public string candidateInstanceId = "";

    /// <summary>He has just paid for what lies in the bag: here it is not for sale.</summary>
    public bool isBought;
}
