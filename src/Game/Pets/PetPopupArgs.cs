using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>Asks for the page of one pet.</summary>
public sealed class PopupGrowPetInfoArgs() : PopupArgs(GrowPetSystem.PopupGrowPetInfoName)
{
    public string instanceId = "";
}

/// <summary>Asks for the page of one egg: of the stock, or in a nest.</summary>
public sealed class PopupGrowPetEggArgs() : PopupArgs(GrowPetSystem.PopupGrowPetEggName)
{
    public string eggId = "";

    /// <summary>The nest in which it lies; -1 for an egg of the stock.</summary>
    public int hatchSlotIndex = -1;

    /// <summary>The empty nest for which it is meant; -1 for the first that is free.</summary>
    public int targetEmptySlotIndex = -1;
}
