/*
 * Builds the release popup and shows the current choice in it. Build lays out the frame, the
 * rarity buttons, the list, the food counter and the release button, and ties their callbacks to
 * the popup. ShowRarities has to follow a change of the entries, ShowChoice a change of the picks,
 * and ShowCell marks single cells; these three read the shared choice and never change it.
 * ReleaseRarityButton keeps no state of its own: it shows what it is told and passes its click on.
 */
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

public sealed partial class PopupGrowPetRelease
{
    private const float CellSize = 162, PipRow = 944, PipGap = 16, WidestPip = 180;

    public required ListView<GrowPetInventoryEntry, GrowPetSlotView> List { get; init; }

    /// <summary>One for each rarity that pets and eggs have.</summary>
    public required IReadOnlyDictionary<Rarity, ReleaseRarityButton> Rarities { get; init; }

    public required CountingNumber Food { get; init; }

    public required Button ReleaseButton { get; init; }

    public required ReleasedPets Leaving { get; init; }

    /// <summary>Only what is there has a button; they share the row.</summary>
    private void ShowRarities()
    {
        // Has looks at all that is listed, so a rarity whose pets are all locked or fighting still
        // gets a button.
        Rarity[] shown = [.. Rarities.Keys.Where(choice.Has)];
        // Four buttons: 960 / 4 - 16 = 224 is cut to 180, and the row starts at 44 + 88 = 132.
        // Five buttons: 960 / 5 - 16 = 176, which fills the row from 44 to 988. Max keeps the
        // divisor above zero when nothing is listed.
        float width = MathF.Min(WidestPip, (PipRow + PipGap) / Math.Max(1, shown.Length) - PipGap), left = 44 + (PipRow - shown.Length * (width + PipGap) + PipGap) / 2;
        foreach ((Rarity rarity, ReleaseRarityButton button) in Rarities)
        {
            int place = Array.IndexOf(shown, rarity);
            button.Object.Active = place >= 0;
            if (place >= 0) button.Rect.Place(left + place * (width + PipGap), 140, width, 100);
        }
    }

    private void ShowChoice()
    {
        List.Refresh();
        foreach ((Rarity rarity, ReleaseRarityButton button) in Rarities) button.SetPicked(choice.IsWhole(rarity));
        Food.CountTo(choice.Food);
        // OnButtonRelease refuses an empty choice as well; this makes it visible.
        ReleaseButton.SetUsable(choice.Count > 0);
    }

    private void ShowCell(GrowPetSlotView cell, GrowPetInventoryEntry entry)
    {
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) cell.SetData(entry, system);
        bool isPicked = choice.IsPicked(entry);
        // Written after SetData, so that the choice has the last word on these marks. HasTick is
        // only raised here, never lowered.
        cell.Cell.IsChosen = isPicked;
        cell.Cell.IsDark = !choice.CanGo(entry);
        if (isPicked) cell.Cell.HasTick = true;
    }

    internal static SceneObject Build()
    {
        // The callbacks capture this variable, which stays null until the return statement sets
        // it, so none of those that use it may run while the popup is being built.
        PopupGrowPetRelease? popup = null;
        // The upper edge is 990 - 1440 / 2 = 270. Guests and leaving pets are placed from it, as
        // their layers belong to the body and not to the panel.
        const float middle = 990, height = 1440, top = middle - height / 2;
        PopupFrame frame = FrameKit.Popup(GrowPetSystem.PopupGrowPetReleaseName, "pet:release", (float)PopupSize.Large, height, middle: middle);
        SceneObject panel = frame.Panel, guests = frame.Body.Layer("guests");
        guests.SiblingIndex = 0;
        guests.Sit("pet_wind_uncommon", 190, top + 22, 0.62f);
        guests.Sit("pet_water_common", 846, top + 20, 0.62f);

        panel.Note("lunch", "pet:release.lunch", 516, 102, 900, 30, KitColors.Quiet, TextAlign.Center);
        // All buttons are built at the same spot; ShowRarities spreads them or hides them.
        // ToDictionary throws on a duplicate key, so SupportedRarities must hold each rarity once.
        Dictionary<Rarity, ReleaseRarityButton> rarities = EggCategoryUtility.SupportedRarities.ToDictionary(rarity => rarity, rarity => ReleaseRarityButton.Build(panel, rarity, () => popup!.OnRarity(rarity)));
        panel.Card("card", 44, 262, 944, 970);
        // The list ends at 272 + 960 - CardFoot, which is the 1232 - CardFoot of the shade below;
        // 1232 is also the lower edge of the card, 262 + 970. These numbers have to change
        // together.
        ListView<GrowPetInventoryEntry, GrowPetSlotView> list = panel.ListView<GrowPetInventoryEntry, GrowPetSlotView>("list", 44, 272, 944, 960 - ListKit.CardFoot,
            new ListGrid(5, CellSize, CellSize, 16, 20, new(35, 24, 0, 40)), cell => GrowPetSlotView.Build(cell, CellSize), (cell, entry) => popup!.ShowCell(cell, entry), entry => popup!.OnSlotClicked(entry), "pet:release.nobody");
        panel.ListShade(52, 1232 - ListKit.CardFoot, 928);

        SceneObject plate = panel.Plate("you_get", "plate_dark", 44, 1254, 440, 140, 0.9f).Object;
        plate.Title("text", "pet:release.you_get", 32, 66, 144, 32, KitColors.Gold, KitColors.Deep, TextAlign.Left);
        plate.Icon("icon", "icon_item_mat_pet_food", 220, 64, 88);
        Label food = plate.Title("food", Words.Plain(), 270, 66, 150, 50, align: TextAlign.Left);
        Button release = panel.Button("btn_release_now", ButtonLook.Danger, "pet:release", 508, 1260, 480, 128, () => popup!.OnButtonRelease());
        SceneObject walk = frame.Body.Layer("leaving");
        return (popup = frame.Root.Add(new PopupGrowPetRelease
        {
            List = list, Rarities = rarities, ReleaseButton = release, Leaving = walk.Add(new ReleasedPets { Ground = top + 16 }),
            Food = food.Object.Add(new CountingNumber { Label = food, Format = LocalForm.Whole }),
        })).Object;
    }
}

/// <summary>Picks all of a rarity.</summary>
public sealed class ReleaseRarityButton : Component
{
    public required Image Face { get; init; }

    public required SceneObject Tick { get; init; }

    public void SetPicked(bool isPicked)
    {
        Face.Sprite = KitArt.Sprite(isPicked ? "button_secondary" : "button_disabled");
        Tick.Active = isPicked;
    }

    internal static ReleaseRarityButton Build(SceneObject panel, Rarity rarity, Action clicked)
    {
        string id = EggCategoryUtility.GetRarityId(rarity);
        Image face = panel.Plate("btn_" + id, "button_disabled", 0, 140, 180, 100, 0);
        SceneObject pip = face.Object.Layer("pip");
        pip.Rect.Stretch(0, 26, 0, 12);
        // Lets touches through, as the button is the face beneath it.
        pip.Add(new Image { Sprite = KitArt.Sprite("rarity_pip", id), PreserveAspect = true, CatchesTouches = false });
        SceneObject tick = face.Object.Icon("tick", "icon_glyph_check", 0, 0, 48).Object;
        // With both anchors in the centre, the offset counts from the middle of the button, and
        // the tick keeps it when ShowRarities changes the width.
        tick.Rect.AnchorMin = tick.Rect.AnchorMax = new Vector2(0.5f);
        tick.Rect.AnchoredPosition = new Vector2(50, 24);
        face.Object.MakeButton().Clicked += clicked;
        return face.Object.Add(new ReleaseRarityButton { Face = face, Tick = tick });
    }
}
