/*
 * Builds the nest page as a tree of scene objects and joins it to the view that fills it. Build
 * lays out the card, the window with the battle stands, the nests, the list and the buttons, and
 * hands the parts that change to a new GrowPetView. Clicks go to the system or to handlers of the
 * view. PlaceNests moves the nests later, whenever the egg slots are refreshed.
 */
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

public sealed partial class GrowPetView
{
    private const float WindowLeft = 46, WindowTop = 244, FeetY = 290, NestFoot = 856, NestStep = 344;

    /// <summary>Fewer than three stand in the middle.</summary>
    private void PlaceNests(int shown)
    {
        // Centres the row on x 540: three nests stand at 196, 540 and 884, two at 368 and 712, one
        // at 540.
        for (int i = 0; i < shown; i++) eggSlots[i].PlaceAt(540 + (i - (shown - 1) / 2f) * NestStep, NestFoot);
    }

    internal static GrowPetView Build(SceneObject pages)
    {
        // The cell callback captures this variable and not its value, so it can be written before
        // the view exists; no cell may be shown until the last statement has set it.
        GrowPetView? page = null;
        SceneObject root = pages.Layer("nest");
        root.Card("card", 24, PracticeFrame.CardTop, 1032, 1334);
        SceneObject scene = root.LandWindow("window", PetKit.Land, WindowLeft, WindowTop, 988, 344, 144, 0.62f, onCard: true);
        scene.Prop(PetKit.Land, "sunflower", 54, 226, 170);
        scene.Prop(PetKit.Land, "fence", 494, 218, 82);
        scene.Prop(PetKit.Land, "skep", 934, 224, 130);
        GrowPetBattleSlotView[] stands = [.. Enumerable.Range(0, GrowPetSystem.MaxEquippedPetCount).Select(i => GrowPetBattleSlotView.Build(scene, i, 166 + i * 328, FeetY))];
        Label food = root.Held("food", "icon_item_mat_pet_food", 544, 291, 208, 62);
        food.Object.Parent!.Add(UIDynamicTargetHandler.For(ItemConstant.MAT_PET_FOOD, UIDynamicTargetType.Item));

        GrowPetEggSlotView[] nests = [.. Enumerable.Range(0, GrowPetConfig.SlotCount).Select(i => GrowPetEggSlotView.Build(root, i, 196 + i * NestStep, NestFoot, () => OnNestClicked(i)))];

        ListView<GrowPetInventoryEntry, GrowPetSlotView> inventory = root.ListView<GrowPetInventoryEntry, GrowPetSlotView>("inventory", 24, 962, 1032, 576,
            new ListGrid(5, PetCell.Size, PetCell.Size, 20, 16, new(30, 14, 0, 40)), cell => GrowPetSlotView.Build(cell, PetCell.Size), (cell, entry) => page!.ShowCell(cell, entry), OnEntryClicked, "feature:pet.description");
        // The list starts at 962 and is 576 high, so its lower edge is 1538, where the shade sits.
        root.ListShade(32, 1538, 1016);

        root.Button("btn_release", ButtonLook.Secondary, "pet:release", 24, 1572, 400, 128, () => GrowPetSystem.Instance.OpenPetRelease());
        Button find = root.Button("btn_find_eggs", ButtonLook.Primary, "pet:find_eggs", 448, 1572, 608, 128, () => GrowPetSystem.Instance.OpenPetGacha(), icon: "icon_item_token_gacha");
        find.Object.RedDot("red_dot_grow_pet_gacha", 592, 12, 46);

        return page = root.Add(new GrowPetView { Inventory = inventory, textPetFoodCount = food, battleSlots = stands, eggSlots = nests });
    }
}
