/*
 * Shows one piece of gear as a cell of the bag's list and passes a tap on to the page. Build makes
 * the cell once and ties its button to OnClick; SetData then puts an entry and a callback into it,
 * and can do so again for another entry. A tap is answered from whatever entry was set last.
 */
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>A piece in the bag.</summary>
public sealed class GearStorageSlotView : Component
{
    private Action<GearStorageEntry>? onClick;

    public required RarityViewNode rarityView { get; init; }

    /// <summary>Better than what is worn.</summary>
    public required SceneObject objUp { get; init; }

    public required Image imgIcon { get; init; }

    public required SceneObject objLock { get; init; }

    /// <summary>Not looked at yet.</summary>
    public required SceneObject objNew { get; init; }

    /// <summary>Chosen on the page.</summary>
    public required SceneObject objSelected { get; init; }

    public required SceneObject objEnhancement { get; init; }

    public required Label textEnhancement { get; init; }

    public GearStorageEntry? Entry { get; private set; }

    public void SetData(GearStorageEntry entry, bool showUp, Action<GearStorageEntry>? clicked)
    {
        (Entry, onClick) = (entry, clicked);
        rarityView.SetRarity(entry.userGear.rarity);
        objUp.Active = showUp;
        imgIcon.ShowGear(entry.gearData, entry.userGear.rarity);
        objLock.Active = entry.userGear.isLocked;
        GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, entry.userGear.level);
        objNew.Active = GearSystem.TryGetInstance(out GearSystem? system) && system.IsGearNew(entry.userGear.instanceId);
    }

    /// <summary>
    /// The piece is reported as seen and loses its new mark before the callback runs, so a callback
    /// that redraws the cell finds that already done.
    /// </summary>
    public void OnClick()
    {
        // The button works from Build on, so a tap can come before SetData has given the cell an
        // entry.
        if (Entry == null) return;
        if (GearSystem.TryGetInstance(out GearSystem? system)) system.MarkGearSeen(Entry.userGear.instanceId);
        objNew.Active = false;
        onClick?.Invoke(Entry);
    }

    /// <summary>Builds one of a size into a list's cell, with nothing in it.</summary>
    public static GearStorageSlotView Build(SceneObject parent, float size)
    {
        SceneObject root = parent.Box("piece", 0, 0, size, size);
        GearCell cell = root.GearCell("gear", 0, 0, size);
        // The mark has scale 1 in a cell of 150; a size of 176 gives about 1.17.
        SceneObject selected = cell.Root.Chosen(scale: size / 150);
        selected.SiblingIndex = GearCell.AboveFrame;
        var view = root.Add(new GearStorageSlotView
        {
            rarityView = cell.Rarity, imgIcon = cell.Icon, objEnhancement = cell.Badge, textEnhancement = cell.Level, objSelected = selected,
            objUp = cell.Root.Icon("up", "icon_glyph_up", 26, 28, 44).Object, objLock = cell.Root.Lock(size - 22, 24, 50).Object, objNew = cell.Root.NewMark(size),
        });
        root.MakeButton().Clicked += view.OnClick;
        return view;
    }
}
