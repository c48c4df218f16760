/*
 * Draws pieces for merging, as cells of a list and as picked pieces in their places. Build
 * assembles a cell and wires its button to OnClick, which marks the piece as seen and hands the
 * view to its owner. GearMergeSelectSlotView wraps the same view without a callback, and adds the
 * change between empty and filled and a small bounce for a new piece.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>A piece that can be picked for merging.</summary>
public sealed class GearMergeSlotView : Component
{
    private Action<GearMergeSlotView>? onClick;

    public required RarityViewNode rarityView { get; init; }
    public required Image icon { get; init; }

    /// <summary>It is picked. This mark and the next two belong to cells of the list.</summary>
    public SceneObject? objSelected { get; init; }

    /// <summary>It does not go with what is picked.</summary>
    public SceneObject? objMask { get; init; }

    /// <summary>Not looked at yet.</summary>
    public SceneObject? objNew { get; init; }
    public required SceneObject objEnhancement { get; init; }
    public required Label textEnhancement { get; init; }

    public GearStorageEntry? Entry { get; private set; }

    public void SetData(GearStorageEntry entry, Action<GearMergeSlotView>? clicked)
    {
        (Entry, onClick) = (entry, clicked);
        rarityView.SetRarity(entry.userGear.rarity);
        icon.ShowGear(entry.gearData, entry.userGear.rarity);
        GearEnhancementTextUtility.SetValue(objEnhancement, textEnhancement, entry.userGear.level);
        // Reads Entry, which therefore has to be set first.
        RefreshNewState();
        // Filling a cell drops its marks, so the owner must set selection and mask after SetData,
        // not before.
        SetSelected(false);
        SetMask(false);
    }

    public void SetSelected(bool isSelected)
    {
        if (objSelected != null) objSelected.Active = isSelected;
    }

    public void SetMask(bool isMasked)
    {
        if (objMask != null) objMask.Active = isMasked;
    }

    public void RefreshNewState()
    {
        if (objNew != null) objNew.Active = Entry != null && GearSystem.TryGetInstance(out GearSystem? system) && system.IsGearNew(Entry.userGear.instanceId);
    }

    public void OnClick()
    {
        if (Entry == null) return;
        if (GearSystem.TryGetInstance(out GearSystem? system)) system.MarkGearSeen(Entry.userGear.instanceId);
        // Hidden directly and before the callback, so the mark goes even when the system has no
        // instance.
        if (objNew != null) objNew.Active = false;
        onClick?.Invoke(this);
    }

    /// <summary>Builds a cell of the list.</summary>
    public static SceneObject Build(float size)
    {
        SceneObject root = SceneObject.Ui("cell");
        root.Rect.SizeDelta = new(size);
        // What comes in with the list moves inside the cell.
        GearCell cell = root.GearCell("gear", 0, 0, size);
        // Drawn for a cell of 150 and scaled from there: a size of 75 gives 0.5.
        SceneObject selected = cell.Root.Chosen(scale: size / 150);
        selected.SiblingIndex = GearCell.AboveFrame;
        selected.Icon("tick", "icon_glyph_check", size - 20, 22, 54);
        Image mask = cell.Root.Plate("mask", "locked_cover", 0, 0, size, size, size / 160);
        // Lets the tap through to the cell's button, so a masked piece still reports its click and
        // the owner decides what follows.
        mask.CatchesTouches = false;
        var view = root.Add(new GearMergeSlotView
        {
            rarityView = cell.Rarity, icon = cell.Icon, objEnhancement = cell.Badge, textEnhancement = cell.Level, objSelected = selected, objMask = mask.Object, objNew = cell.Root.NewMark(size),
        });
        root.MakeButton().Clicked += view.OnClick;
        return root;
    }
}

/// <summary>One of the five places for picked pieces.</summary>
public sealed class GearMergeSelectSlotView : Component
{
    public required SceneObject objEmpty { get; init; }
    public required SceneObject objMergeSlotView { get; init; }
    public required GearMergeSlotView gearMergeSlotView { get; init; }

    public void SetData(GearStorageEntry entry)
    {
        // Has to be worked out before the lines below overwrite both the active state and the
        // entry it compares.
        bool isNew = !objMergeSlotView.Active || gearMergeSlotView.Entry?.userGear != entry.userGear;
        objEmpty.Active = false;
        objMergeSlotView.Active = true;
        gearMergeSlotView.SetData(entry, null);
        // The same piece set again is only redrawn, without a bounce and without disturbing a
        // running tween.
        if (!isNew) return;
        PutInPlace();
        objMergeSlotView.Rect.LocalScale = new(0.6f);
        objMergeSlotView.Rect.TweenScale(1, 0.18f).WithEase(Ease.OutBack).Unscaled();
    }

    public void Clear()
    {
        // Resets the holder while it empties, so the next piece does not inherit a half-finished
        // move.
        PutInPlace();
        objEmpty.Active = true;
        objMergeSlotView.Active = false;
    }

    /// <summary>It may be on its way to be merged.</summary>
    private void PutInPlace()
    {
        RectTransform piece = objMergeSlotView.Rect;
        // Must precede the reset, or a tween still running would move the piece away again. Place
        // keeps the size and returns position to 0, 0.
        Tween.KillAll(piece);
        piece.Place(0, 0, piece.SizeDelta.X, piece.SizeDelta.Y).LocalScale = Vector2.One;
    }
}
