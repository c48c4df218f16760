using HammerHatch.Pets;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game: eggs, food and no waiting, on the page of the nest.</summary>
public sealed class GrowPetDebugMenu : DebugMenuBase
{
    public const string AddRandomEggAction = "add_random_pet_egg", CompleteEggHatchAction = "complete_pet_egg_hatch", AddPetFoodAction = "add_pet_food";
    public const int DebugPetFoodCount = 100;

    /// <summary>Hangs the menu onto the nest, behind its tab.</summary>
    internal static void AddTo(SceneObject page) => page.Find<GrowPetView>(includeInactive: true)!.Object.DebugMenu<GrowPetDebugMenu>(
        "debug_menu", 50, 600, (AddRandomEggAction, "Random egg"), (CompleteEggHatchAction, "Hatch now"), (AddPetFoodAction, "100 biscuits"));

    public void AddRandomEgg()
    {
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? pets)) pets.DebugAddRandomEgg();
    }

    public void CompleteEggHatch()
    {
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? pets)) pets.DebugCompleteEggHatches();
    }

    public void AddPetFood() => ItemControl.GainItem(ItemConstant.MAT_PET_FOOD, DebugPetFoodCount);

    protected override void RegisterDebugActions()
    {
        RegisterDebugAction(AddRandomEggAction, AddRandomEgg);
        RegisterDebugAction(CompleteEggHatchAction, CompleteEggHatch);
        RegisterDebugAction(AddPetFoodAction, AddPetFood);
    }
}
