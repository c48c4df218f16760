/*
 * Shows one pet place in one of three states: taken, empty or closed. AddTo builds the parts for
 * all three on top of each other, and Show switches on exactly one of them for the item it is
 * given.
 */
using System.Globalization;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>A pet on the sheet, an empty place for one, or a closed one.</summary>
public sealed class StatsPetSlot : Component
{
    public required Slot Pet { get; init; }

    public required Label Level { get; init; }

    public required SceneObject Empty { get; init; }

    public required SceneObject Closed { get; init; }

    public void Show(PopupStatsLoadoutItem item)
    {
        // An open place counts as taken only if its icon is valid, so a default item shows as
        // empty.
        bool isTaken = item.isUnlocked && item.icon.IsValid;
        Pet.Object.Active = isTaken;
        Empty.Active = item.isUnlocked && !isTaken;
        Closed.Active = !item.isUnlocked;
        if (!isTaken) return;
        Pet.Show(item.figure.Length > 0 ? KitArt.Figure(item.figure) : null, "", item.rarity.ToString().ToLowerInvariant());
        // A level below 1 is shown as 1.
        Level.Text = LocalizationResolver.GetLocalization("dynamic:lv_x", [Math.Max(1, item.level).ToString(CultureInfo.InvariantCulture)]);
    }

    internal static StatsPetSlot AddTo(SceneObject parent, float x, float y, float size)
    {
        // The plates are scaled against a size of 160: a place of 80 gets 0.5.
        SceneObject root = parent.Box("pet", x, y, size, size), empty = root.Plate("empty", "slot_empty", 0, 0, size, size, size / 160).Object, closed = root.Plate("closed", "slot_locked", 0, 0, size, size, size / 160).Object;
        Slot pet = root.Slot("slot", "common", "", 0, 0, size);
        Label level = pet.Object.Title("level", Words.Plain(), 8, 20, size - 12, 26, line: KitColors.Deep, align: TextAlign.Left);
        return root.Add(new StatsPetSlot { Pet = pet, Level = level, Empty = empty, Closed = closed });
    }
}
