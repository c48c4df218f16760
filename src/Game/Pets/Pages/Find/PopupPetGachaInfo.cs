/*
 * Shows the chances and pets for the eggs of one element, in an overlay with a card for each
 * rarity. Show stores the element, switches the overlay on and refreshes it. Refresh fetches the
 * drop table and passes an entry to each slot, and the slot passes a pet or null to each of its
 * nodes. Slots are matched to the supported rarities by index, so both must keep the same order.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>Lies over the search for eggs and tells who may be inside those of an element.</summary>
public sealed class PopupPetGachaInfo : Component
{
    private UnitElement currentElement = UnitElement.Leaf;

    /// <summary>One for each rarity that eggs have, from the plainest.</summary>
    public required PopupPetGachaInfoSlot[] Slots { get; init; }

    public void Show(UnitElement element)
    {
        currentElement = element;
        // Must come before Refresh, which does nothing while the overlay is hidden.
        Object.Active = true;
        Refresh();
    }

    public void Hide() => Object.Active = false;

    /// <summary>
    /// While the overlay is hidden this just stores the element, since Refresh returns at once.
    /// </summary>
    public void SetElement(UnitElement element)
    {
        currentElement = element;
        Refresh();
    }

    public void Refresh()
    {
        if (!Object.Active) return;
        PetGachaDropTableSnapshot? table = null;
        // The table stays null without the system, and the slots then get entries without drops.
        if (GrowPetSystem.TryGetInstance(out GrowPetSystem? system)) system.TryGetGachaDropTable(currentElement, out table);
        for (int i = 0; i < Slots.Length; i++)
        {
            Rarity rarity = EggCategoryUtility.SupportedRarities[i];
            // A rarity missing from the table gets an entry that carries its rarity, so its card
            // still shows the right egg.
            Slots[i].Show(currentElement, table?.entries.Find(entry => entry.rarity == rarity) ?? new PetGachaDropRateEntry { rarity = rarity }, system);
        }
    }

    internal static PopupPetGachaInfo Build(SceneObject root)
    {
        // Captured by the close handler, which cannot run before the assignment below.
        PopupPetGachaInfo? info = null;
        PopupFrame frame = FrameKit.Popup("chances", "pet:find.inside", PopupSize.Medium, 1200, () => info!.Hide());
        root.AddChild(frame.Root);
        // Cards are 164 high and start 176 apart, which leaves 12 between them.
        info = frame.Root.Add(new PopupPetGachaInfo { Slots = [.. EggCategoryUtility.SupportedRarities.Select((rarity, i) => PopupPetGachaInfoSlot.Build(frame.Panel, rarity, 50, 98 + i * 176))] });
        frame.Root.Active = false;
        return info;
    }
}

/// <summary>The eggs of one rarity: how likely they are, and the pets in them.</summary>
public sealed class PopupPetGachaInfoSlot : Component
{
    /// <summary>Pets of one egg that have room.</summary>
    private const int MostPets = 3;

    public required Image Egg { get; init; }

    public required Label textRate { get; init; }

    /// <summary>Names the pet where there is one alone.</summary>
    public required Label PetName { get; init; }

    public required PopupPetGachaInfoNode[] Nodes { get; init; }

    public void Show(UnitElement element, PetGachaDropRateEntry entry, GrowPetSystem? system)
    {
        Egg.Sprite = KitArt.Sprite("egg_" + EggCategoryUtility.GetRarityId(entry.rarity), EggCategoryUtility.GetElementId(element));
        // The rate is a share, kept within 0 and 1: 0.125 becomes 12.5 percent, and 1.2 would show
        // as 100. The colour below goes by the rate as it came, so zero or less is quiet.
        textRate.Text = LocalForm.Percent(Math.Clamp(entry.rate01, 0, 1) * 100, decimals: 1);
        textRate.Color = entry.rate01 > 0 ? KitColors.Soft : KitColors.Quiet;
        // HasConfiguredDrops is checked before egg data and pool are read as not null. Empty
        // drops, drops without a pet and invalid pets fall out, so the pets left move up without
        // gaps.
        BattlePetData[] pets = !entry.HasConfiguredDrops ? [] : [.. entry.eggData!.petPool!.Select(static drop => drop?.petData).OfType<BattlePetData>().Where(static pet => pet.IsValid)];
        // Nodes beyond the last pet get null and hide themselves; pets beyond the last node are
        // not shown. Without the system a pet counts as not met.
        for (int i = 0; i < Nodes.Length; i++) Nodes[i].Show(pets.ElementAtOrDefault(i), i < pets.Length && system?.IsPetDiscovered(pets[i].PetId) == true);
        // Two or more pets leave the name empty, and so does none; a single one that is not met
        // yet gets a placeholder text.
        PetName.Text = pets.Length != 1 ? "" : LocalizationResolver.GetLocalization(system?.IsPetDiscovered(pets[0].PetId) == true ? pets[0].unitData!.displayKey : "pet:find.not_met");
    }

    internal static PopupPetGachaInfoSlot Build(SceneObject panel, Rarity rarity, float x, float y)
    {
        string id = EggCategoryUtility.GetRarityId(rarity);
        Rgba color = PetKit.ColorOf(rarity);
        Image card = panel.Card("rarity_" + id, x, y, 836, 164);
        card.Color = Rgba.Lerp(Rgba.White, color, 0.18f);
        SceneObject row = card.Object;
        row.Note("rarity", RarityUtility.GetDisplayKey(rarity), 164, 56, 230, 36, Rgba.Lerp(color, KitColors.Soft, 0.35f));
        // Nodes run from right to left: 676, 540 and 404, each 124 wide with 12 between. A single
        // pet thus sits at the right edge.
        return row.Add(new PopupPetGachaInfoSlot
        {
            Egg = row.Icon("egg", "egg_" + id, 84, 78, 118, "leaf"),
            textRate = row.Note("rate", Words.Plain(), 164, 106, 200, 38),
            PetName = row.Note("name", Words.Plain(), 652, 80, 270, 30, align: TextAlign.Right),
            Nodes = [.. Enumerable.Range(0, MostPets).Select(i => PopupPetGachaInfoNode.Build(row, id, 676 - i * 136, 18))],
        });
    }
}

/// <summary>One pet that may be in an egg; a question mark until the player has met it.</summary>
public sealed class PopupPetGachaInfoNode : Component
{
    public required Image imageIcon { get; init; }

    public required SceneObject objectNotFound { get; init; }

    public void Show(BattlePetData? pet, bool isDiscovered)
    {
        // A cell without a pet vanishes whole, frame included; the question mark is for pets that
        // exist but are not met.
        Object.Active = pet != null;
        if (pet == null) return;
        objectNotFound.Active = !isDiscovered;
        // An unmet pet's drawing isn't loaded into the image at all, and the image is switched off
        // below so that no blank shows behind the question mark.
        imageIcon.Sprite = isDiscovered ? KitArt.Figure(PetKit.DrawingOf(pet)) : null;
        imageIcon.Enabled = isDiscovered;
    }

    internal static PopupPetGachaInfoNode Build(SceneObject row, string rarity, float x, float y)
    {
        SceneObject cell = row.Plate("pet", "frame_rarity", x, y, 124, 124, 0.775f, rarity).Object;
        Image icon = cell.Box("icon", 14, 14, 96, 92).Add(new Image { PreserveAspect = true, CatchesTouches = false });
        return cell.Add(new PopupPetGachaInfoNode { imageIcon = icon, objectNotFound = cell.Title("unknown", Words.Plain("?"), 62, 58, 100, 66, line: KitColors.Deep).Object });
    }
}
