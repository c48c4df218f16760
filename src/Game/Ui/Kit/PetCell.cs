using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>A pet or an egg in the frame of its rarity, as lists of the nest show it.</summary>
public sealed class PetCell : Component
{
    /// <summary>Usual side of the cell.</summary>
    public const float Size = 178;

    public required Slot Slot { get; init; }

    /// <summary>The pet; eggs are the slot's icon.</summary>
    public required Image Pet { get; init; }

    public required Label Level { get; init; }

    public required Label Strength { get; init; }

    public required SceneObject Shade { get; init; }

    public required SceneObject TickMark { get; init; }

    public required SceneObject LockMark { get; init; }

    public required SceneObject NewMark { get; init; }

    /// <summary>It fights beside the hero, or is picked from a list.</summary>
    public bool HasTick { set => TickMark.Active = value; }

    public bool IsLocked { set => LockMark.Active = value; }

    public bool IsNew { set => NewMark.Active = value; }

    public bool IsChosen { set => Slot.IsChosen = value; }

    /// <summary>It cannot be chosen now.</summary>
    public bool IsDark { set => Shade.Active = value; }

    /// <param name="picture">Of the pet. It comes by itself when it is there: painting many at once would hold the page up.</param>
    /// <param name="rarity">Name of the colour set.</param>
    public void ShowPet(AssetReference picture, string rarity, string level, string strength)
    {
        Slot.Show(null, "", rarity);
        Show(level, strength);
        Pet.ShowIcon(picture);
    }

    /// <param name="element">Name of the colour set: "leaf" to "wind".</param>
    public void ShowEgg(string rarity, string element)
    {
        Slot.Show(KitArt.Sprite("egg_" + rarity, element), "", rarity);
        Show("", "");
        Pet.ShowIcon(default);
    }

    /// <summary>A place where nobody stands.</summary>
    /// <param name="isOpen">Whether somebody could.</param>
    public void ShowPlace(bool isOpen)
    {
        Slot.Show(null);
        Slot.Frame.Sprite = KitArt.Sprite(isOpen ? "slot_empty" : "slot_locked");
        Show("", "");
        Pet.ShowIcon(default);
    }

    private void Show(string level, string strength)
    {
        (Level.Text, Strength.Text) = (level, strength);
        HasTick = IsLocked = IsNew = IsChosen = IsDark = false;
    }
}

/// <summary>A tune in the ring of its rarity, its level on its foot.</summary>
public sealed class TuneDisc : Component
{
    public required Image Ring { get; init; }

    public required Image Icon { get; init; }

    public required Label Level { get; init; }

    public void Show(Sprite? icon, string rarity, string level = "")
    {
        Ring.Sprite = KitArt.Sprite("tune_ring", rarity);
        Icon.Sprite = icon;
        Icon.Enabled = icon != null;
        Level.Text = level;
        Level.Object.Parent!.Active = level.Length > 0;
    }
}

public static class CreatureKit
{
    /// <summary>A cell for a pet or an egg.</summary>
    public static PetCell PetCell(this SceneObject parent, string name, float x, float y, float size = Ui.PetCell.Size)
    {
        Slot slot = parent.Slot(name, "common", "", x, y, size);
        SceneObject root = slot.Object;
        // The pet stands on the lower third, as large as fits.
        SceneObject place = root.Box("pet", 0, 0, 0, 0);
        place.Rect.Pivot = new(0.5f, 0);
        place.Rect.Place(size * 0.08f, size * 0.14f, size * 0.84f, size * 0.66f);
        Image pet = place.Add(new Image { PreserveAspect = true, CatchesTouches = false });
        Label level = root.Title("level", Words.Plain(), 14, 26, size - 60, 26, line: KitColors.Deep, align: TextAlign.Left);
        Label strength = root.Title("strength", Words.Plain(), size / 2, size - 19, size - 16, 28, line: KitColors.Deep);
        Image shade = root.Tile("shade", 10, 10, size - 20, size - 28, KitColors.Deep.WithAlpha(0.55f));
        shade.CatchesTouches = false;
        return root.Add(new PetCell
        {
            Slot = slot, Pet = pet, Level = level, Strength = strength, Shade = shade.Object, TickMark = root.Tick(size - 20, 22, 54).Object,
            LockMark = root.Lock(size - 20, 22, 50).Object, NewMark = root.RedDot(size - 14, 14, 40).Object,
        });
    }

    /// <summary>A tune, its middle at a place.</summary>
    /// <param name="size">Its diameter: 132 to 290.</param>
    public static TuneDisc Tune(this SceneObject parent, string name, float x, float y, float size)
    {
        SceneObject disc = parent.Box(name, x - size / 2, y - size / 2, size, size);
        Image ring = disc.Layer("ring").Add(new Image { Sprite = KitArt.Sprite("tune_ring", "common") });
        Image icon = disc.Icon("icon", "", size / 2, size / 2, size * 0.87f);
        Label level = disc.Pill("level", Words.Plain(), size / 2, size - 10, 100, 46);
        return disc.Add(new TuneDisc { Ring = ring, Icon = icon, Level = level });
    }
}
