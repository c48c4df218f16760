/*
 * Runs the gear editor's page: it turns clicks into calls on the controller and then refreshes the
 * views. OnStart puts on the default pieces and opens the helmet tab; after that SelectSlot,
 * SelectGear and UnequipMount change the controller first, then the page's own record of what is
 * worn, then the views that read it. While a clip plays, the animation preview locks the page
 * through SetEditingLocked, and the actions return at once.
 */
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>The page of the gear editor: what the hero wears, what he could wear, and what becomes of it.</summary>
public sealed partial class UIGearEditor : Component
{
    private const string EditableText = "可编辑", LockedText = "不可编辑", PreviewOnlyText = "仅预览";
    private const float NoteSeconds = 4;

    /// <summary>
    /// What the hero wears by slot; a missing key means an empty slot. SetCurrent replaces entries
    /// and only UnequipMount removes one, so a helmet, clothes or weapon can be exchanged but not
    /// taken off.
    /// </summary>
    private readonly Dictionary<GearSlot, GearEntry> current = [];
    private GearSlot currentSlot;
    /// <summary>
    /// Follows PlaybackStateChanged of the animation preview; SetEditingLocked passes the same
    /// value on to GearEditorEditLock.
    /// </summary>
    private bool editingLocked;

    public required GearEditorController gearController { get; init; }

    /// <summary>The tabs by what they show.</summary>
    public required IReadOnlyDictionary<GearSlot, GearEditorSlotView> slotViews { get; init; }

    public required ListView<GearEntry, GearEditorItemButton> gearList { get; init; }

    public required GearEditorAnimationPreview animationPreview { get; init; }

    public required GearEditorViewAction viewAction { get; init; }

    /// <summary>Says whether something can be changed.</summary>
    public required Label messageText { get; init; }

    /// <summary>Takes the mount away.</summary>
    public required SceneObject mountEmptyButton { get; init; }

    /// <summary>Catches every touch while a clip plays.</summary>
    public required SceneObject inputBlocker { get; init; }

    /// <summary>Tells for a moment what went wrong.</summary>
    public required SceneObject note { get; init; }

    /// <summary>
    /// The slot is stored before the refreshes because the list, the tabs and the message all read
    /// it. A mount can only be previewed, so its tab turns the editing of offsets off.
    /// </summary>
    public void SelectSlot(GearSlot slot)
    {
        if (editingLocked) return;
        currentSlot = slot;
        if (slot == GearSlot.Mount) gearController.DisableOffsetEditing();
        else gearController.SetEditableSlot(slot);
        RebuildList();
        RefreshSlots();
        RefreshEditorState();
        RefreshMessage();
    }

    /// <summary>Puts a piece on the hero, or a mount under him.</summary>
    public void SelectGear(GearEntry entry)
    {
        if (editingLocked) return;
        if (entry.slot == GearSlot.Mount) gearController.PreviewMount(entry);
        else if (entry.HasEditorVisual) gearController.Equip(entry, out _, markDirty: true);
        else return;
        SetCurrent(entry);
        // The cells ask again which piece is worn, so the mark leaves the old piece and goes to
        // the new one.
        gearList.Refresh();
        RefreshSlots();
        RefreshEditorState();
        RefreshMessage();
    }

    public void UnequipMount()
    {
        // Remove is false when there is no mount, and then there is nothing to take away or
        // redraw.
        if (editingLocked || !current.Remove(GearSlot.Mount)) return;
        gearController.UnequipMount();
        slotViews[GearSlot.Mount].ClearIcon();
        gearList.Refresh();
        RefreshSlots();
        RefreshEditorState();
    }

    public void Save()
    {
        if (editingLocked) return;
        // Nothing is written without unsaved changes, but the button and the message are refreshed
        // either way.
        if (gearController.HasUnsavedChanges) SaveOffsets();
        RefreshEditorState();
        RefreshMessage();
    }

    /// <summary>Saves, and shows the hero as he goes into battle.</summary>
    public void OpenBattlePreview()
    {
        if (editingLocked) return;
        SaveOffsets();
        // The preview is another scene, so the worn pieces are handed over by id before the change
        // begins. An empty slot gives an empty id.
        GearEditorBattlePreviewState.Set(IdOf(GearSlot.Helmet), IdOf(GearSlot.Clothes), IdOf(GearSlot.Weapon), IdOf(GearSlot.Mount),
            current.ContainsKey(GearSlot.Mount), GearEditorBattlePreviewState.CreateRandomSeed());
        ToolScenes.ChangeAsync(GearEditorBattlePreviewController.SceneName).Forget();
    }

    /// <summary>Back into the game; places that were not saved are forgotten.</summary>
    public void ReturnToLobby()
    {
        if (!editingLocked) ToolScenes.LeaveAsync().Forget();
    }

    /// <summary>Nothing can be used while a clip plays.</summary>
    public void SetEditingLocked(bool locked)
    {
        editingLocked = locked;
        GearEditorEditLock.SetLocked(locked);
        inputBlocker.Active = locked;
        // Moved in front of its siblings so that it covers them when it is active.
        inputBlocker.MoveToFront();
        RefreshMessage();
        RefreshEditorState();
    }

    public void RefreshEditorState() => viewAction.SetSaveState(gearController.HasUnsavedChanges);

    protected override void OnStart()
    {
        // The catalogs are emptied before anything below asks them for entries.
        GearCatalog.ClearCache();
        GearEditorMountCatalog.ClearCache();
        // This has to come before SelectSlot at the end, which does nothing while the page is
        // locked.
        SetEditingLocked(false);
        gearController.SelectionChanged += RefreshEditorState;
        animationPreview.PlaybackStateChanged += SetEditingLocked;
        animationPreview.Setup(gearController);

        gearController.SetEditableSlot(GearSlot.Helmet);
        // The mount is left out, so its tab starts empty.
        foreach (GearSlot slot in new[] { GearSlot.Helmet, GearSlot.Clothes, GearSlot.Weapon })
        {
            // A slot with no default piece, or with one that has no editor visual, starts empty
            // too.
            if (GearCatalog.GetDefaultEntry(slot) is not { HasEditorVisual: true } entry) continue;
            // The starting set is not a change by the user, so it passes markDirty as false,
            // unlike SelectGear.
            gearController.Equip(entry, out _, markDirty: false);
            SetCurrent(entry);
        }
        // Comes last because the list marks worn pieces from what the loop has recorded.
        SelectSlot(GearSlot.Helmet);
    }

    protected override void OnDestroy()
    {
        gearController.SelectionChanged -= RefreshEditorState;
        animationPreview.PlaybackStateChanged -= SetEditingLocked;
        // The lock is kept outside the page and would outlive it if the page went away during a
        // clip.
        GearEditorEditLock.SetLocked(false);
    }

    private void SaveOffsets()
    {
        if (gearController.SaveEquippedOffsets()) return;
        // Ends a note that is still showing. Otherwise, after a second failure three seconds into
        // the first note, the old routine would hide the new note one second later.
        StopRoutines();
        StartRoutine(ShowNote());
    }

    private IEnumerator<RoutineWait> ShowNote()
    {
        note.Active = true;
        // Unscaled time keeps the note's length the same when the game's time is slowed or
        // stopped.
        yield return RoutineWait.ForUnscaledSeconds(NoteSeconds);
        note.Active = false;
    }

    private void SetCurrent(GearEntry entry)
    {
        current[entry.slot] = entry;
        slotViews[entry.slot].SetIcon(entry.icon);
    }

    private string IdOf(GearSlot slot) => current.GetValueOrDefault(slot)?.id ?? "";

    private void RebuildList() =>
        gearList.Fill(currentSlot == GearSlot.Mount ? GearEditorMountCatalog.GetEntries() : GearCatalog.GetEntries(currentSlot), comeIn: true);

    /// <summary>
    /// Called by the list for a cell through the callback from Build; the piece counts as worn if
    /// it is the one recorded for its own slot.
    /// </summary>
    private void ShowGear(GearEditorItemButton cell, GearEntry entry) => cell.SetData(this, entry, current.GetValueOrDefault(entry.slot) == entry);

    private void RefreshSlots()
    {
        foreach ((GearSlot slot, GearEditorSlotView view) in slotViews) view.SetSelected(slot == currentSlot);
        mountEmptyButton.Active = current.ContainsKey(GearSlot.Mount);
    }

    private void RefreshMessage()
    {
        // The lock goes before the slot, so a playing clip shows the locked text on the mount tab
        // as well.
        messageText.Tell(editingLocked ? LockedText : currentSlot == GearSlot.Mount ? PreviewOnlyText : EditableText);
        messageText.Color = editingLocked || currentSlot == GearSlot.Mount ? ToolColors.Quiet : ToolColors.Good;
    }
}
