/*
 * Lays out the gear editor's page in code and holds the small views that it consists of.
 * UIGearEditor.Build makes the tabs, the clip hub, the list and the foot first, gives them
 * callbacks into the page, and adds the page component last with those parts in its properties.
 * The page then pushes pictures, selection and save state into the views, while clicks come back
 * through the callbacks or, for a list cell, through the page that SetData gave it. GearEditorRim
 * works apart from the page and asks the controller each frame.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

public sealed partial class UIGearEditor
{
    /// <summary>
    /// The list fills what lies between ListTop and the foot, so moving either changes its height.
    /// </summary>
    private const float Left = 24, ListTop = 1150, ListHeight = ToolFrames.FootTop - ListTop;
    /// <summary>
    /// SlotStep is SlotSize plus a gap of 12; the four tabs start at 112, 276, 440 and 604.
    /// </summary>
    private const float SlotSize = 152, SlotTop = 112, SlotStep = 164;

    /// <summary>
    /// The order is that of the tabs from top to bottom. Build puts the button that takes the mount
    /// away beside index 3, so the mount has to stay fourth or that button must move too.
    /// </summary>
    private static readonly (GearSlot Slot, string Name)[] Slots =
    [
        (GearSlot.Helmet, "btn_slot_helmet"), (GearSlot.Clothes, "btn_slot_clothes"), (GearSlot.Weapon, "btn_slot_weapon"), (GearSlot.Mount, "btn_slot_mount"),
    ];

    public static SceneObject Build(GearEditorController controller)
    {
        // The callbacks below capture this variable while it is still null. They run on clicks,
        // after the assignment near the end, which is what makes page! hold; a callback that ran
        // during the build would throw. The preview variable works the same way.
        UIGearEditor? page = null;
        SceneObject root = FrameKit.Screen("ui_gear_editor");
        root.Add(new Canvas());
        // The size is zero here because GearEditorRim places and sizes the box from the area of
        // the selected piece.
        SceneObject rim = root.Box("rim", 0, 0, 0, 0);
        rim.ToolRim(ToolColors.Chosen, 4);
        root.Add(new GearEditorRim { controller = controller, rim = rim });

        ToolBar bar = root.ToolBar("Gear editor", () => page!.ReturnToLobby());
        Label message = bar.Object.ToolWord("message", "", 540, 44, 300, 32, align: TextAlign.Center);
        var views = new Dictionary<GearSlot, GearEditorSlotView>();
        for (int i = 0; i < Slots.Length; i++)
        {
            // A local of the loop body gives each click handler its own slot. Capturing i instead
            // would let all handlers read its final value, 4, which is outside the array.
            GearSlot slot = Slots[i].Slot;
            views[slot] = GearEditorSlotView.Build(root, Slots[i].Name, Left, SlotTop + i * SlotStep, SlotSize, () => page!.SelectSlot(slot));
        }
        Button empty = root.ToolSign("btn_empty", "icon_glyph_close", Left + SlotSize + 12, SlotTop + 3 * SlotStep, () => page!.UnequipMount(), 64);

        // The dropdown of 300, a gap of 12 and the button of 198 fill the hub's 510.
        SceneObject hub = root.Box("hub_animation", 546, 1068, 510, 64);
        GearEditorAnimationPreview? preview = null;
        ToolDropdown clips = hub.ToolDropdown("dropdown", 0, 0, 300, []);
        Button play = hub.ToolButton("btn_play", "Play once", 312, 0, 198, () => preview!.PlaySelected(), glyph: "icon_glyph_play", height: 64);
        preview = hub.Add(new GearEditorAnimationPreview { dropdown = clips, playButton = play });

        root.Area("ground", 0, ListTop, 1080, ListHeight, ToolColors.Ground);
        // Four cells of 249, three gaps of 12 and two margins of 24 make up the 1080 of the width:
        // 996 + 36 + 48. A change to one of these numbers has to be balanced by another.
        ListView<GearEntry, GearEditorItemButton> list = root.ToolList<GearEntry, GearEditorItemButton>("gear", 0, ListTop, 1080, ListHeight,
            new ListGrid(4, 249, 200, 12, 12, new Box(Left, 24, Left, 24)), GearEditorItemButton.Build, (cell, entry) => page!.ShowGear(cell, entry));
        GearEditorViewAction action = GearEditorViewAction.Build(root.ToolFoot(), () => page!.Save(), () => page!.OpenBattlePreview());

        SceneObject note = root.ToolPlate("note", 140, 1690, 800, 64, ToolColors.Track).Object;
        note.ToolWord("text", "The table cannot be written: see the log.", 400, 32, 760, 26, ToolColors.Bad, TextAlign.Center);
        // Hidden until a save fails; ShowNote then turns it on for a few seconds.
        note.Active = false;
        page = root.Add(new UIGearEditor
        {
            gearController = controller,
            slotViews = views,
            gearList = list,
            animationPreview = preview,
            viewAction = action,
            messageText = message,
            mountEmptyButton = empty.Object,
            inputBlocker = root.Layer("input_blocker"),
            note = note,
        });
        // The layer needs an image to catch touches, and a clear one leaves the page visible
        // beneath it.
        page.inputBlocker.Add(new Image { Color = Rgba.Clear });
        return root;
    }
}

/// <summary>A tab for one thing that the hero wears: its picture, or a plus.</summary>
public sealed class GearEditorSlotView : Component
{
    private static readonly Rgba NormalColor = new(0.1f, 0.1f, 0.1f, 0.82f), SelectedColor = new(0.34f, 0.58f, 1, 0.95f);

    public required Image background { get; init; }

    public required Image icon { get; init; }

    public required Image plusHorizontal { get; init; }

    public required Image plusVertical { get; init; }

    /// <summary>
    /// The plus is two bars crossing in the middle. With a size of 152 the middle is 76, so the
    /// flat bar starts at 30, 68 and measures 92 by 16, and the icon gets 116.
    /// </summary>
    public static GearEditorSlotView Build(SceneObject parent, string name, float x, float y, float size, Action clicked)
    {
        const float inset = 18, length = 92, width = 16;
        Image background = parent.ToolPlate(name, x, y, size, size, NormalColor);
        SceneObject tab = background.Object;
        tab.Add(new Button()).Clicked += clicked;
        float middle = size / 2;
        Image across = tab.Area("plus_horizontal", middle - length / 2, middle - width / 2, length, width, Rgba.White);
        Image down = tab.Area("plus_vertical", middle - width / 2, middle - length / 2, width, length, Rgba.White);
        // The bars lie over the tab, so they let touches through to its button.
        across.CatchesTouches = down.CatchesTouches = false;
        return tab.Add(new GearEditorSlotView
        {
            background = background, icon = tab.Icon("icon", (Sprite?)null, middle, middle, size - 2 * inset), plusHorizontal = across, plusVertical = down,
        });
    }

    /// <summary>
    /// The picture and the plus exclude each other. A piece that has no sprite therefore looks like
    /// an empty tab, though the page still counts it as worn.
    /// </summary>
    public void SetIcon(Sprite? sprite)
    {
        icon.Sprite = sprite;
        icon.Enabled = sprite != null;
        plusHorizontal.Enabled = plusVertical.Enabled = sprite == null;
    }

    public void ClearIcon() => SetIcon(null);

    public void SetSelected(bool selected) => background.Color = selected ? SelectedColor : NormalColor;
}

/// <summary>One piece in the list.</summary>
public sealed class GearEditorItemButton : Component
{
    private const float IconSize = 156;

    /// <summary>
    /// Both stay null until SetData is called; Id is empty and a click does nothing before that.
    /// </summary>
    private UIGearEditor? panel;
    private GearEntry? entry;

    /// <summary>Name of the piece.</summary>
    public string Id => entry?.id ?? "";

    public required Image icon { get; init; }

    public required ToolFace face { get; init; }

    /// <summary>
    /// The cell takes its size from the place that the list gives it, so the grid in
    /// UIGearEditor.Build decides how large it is.
    /// </summary>
    public static GearEditorItemButton Build(SceneObject place)
    {
        Image plate = place.ToolPlate("piece", 0, 0, place.Rect.Size.X, place.Rect.Size.Y, ToolColors.Face);
        SceneObject cell = plate.Object;
        Button button = cell.Add(new Button());
        Image icon = cell.Icon("icon", (Sprite?)null, place.Rect.Size.X / 2, place.Rect.Size.Y / 2, IconSize);
        ToolFace face = cell.Add(new ToolFace(button, plate, null, null, cell.ToolRim(ToolColors.Chosen, 5)));
        GearEditorItemButton made = cell.Add(new GearEditorItemButton { icon = icon, face = face });
        button.Clicked += made.Click;
        return made;
    }

    /// <param name="isWorn">The hero shows it.</param>
    public void SetData(UIGearEditor newPanel, GearEntry newEntry, bool isWorn)
    {
        (panel, entry) = (newPanel, newEntry);
        icon.Sprite = newEntry.icon;
        // A piece without a picture keeps its plate and can still be clicked.
        icon.Enabled = newEntry.icon != null;
        face.IsOn = isWorn;
    }

    /// <summary>
    /// The entry is read at the time of the click, so a cell that was given other data selects the
    /// newer piece.
    /// </summary>
    public void Click()
    {
        if (entry != null) panel?.SelectGear(entry);
    }
}

/// <summary>What can be done with the places.</summary>
public sealed class GearEditorViewAction : Component
{
    public required Button saveButton { get; init; }

    /// <summary>Faces of the save button: there is something to save, or not.</summary>
    public required SceneObject saveAvailable { get; init; }

    /// <inheritdoc cref="saveAvailable"/>
    public required SceneObject saveLocked { get; init; }

    /// <summary>
    /// The save button gets no text of its own; two layers on it carry the faces, and SetSaveState
    /// shows one of them. Both buttons are 510 wide, with 24 at the left edge and 12 between them,
    /// hence 546 for the second.
    /// </summary>
    public static GearEditorViewAction Build(SceneObject foot, Action save, Action preview)
    {
        const float width = 510, height = 100, middle = width / 2;
        Button button = foot.ToolButton("btn_save", "", 24, 24, width, save, ToolLook.Main, height: height);
        foot.ToolButton("btn_battle_preview", "Battle preview", 546, 24, width, preview, height: height, size: 30);
        SceneObject available = button.Object.Layer("available"), locked = button.Object.Layer("lock");
        available.ToolWord("text", "保存", middle, height / 2, width, 34, align: TextAlign.Center);
        locked.Icon("icon", "icon_glyph_lock", middle - 74, height / 2, 34).Color = Rgba.White.WithAlpha(0.4f);
        locked.ToolWord("text", "无修改", middle + 18, height / 2, 200, 34, ToolColors.Off, TextAlign.Center);
        return foot.Add(new GearEditorViewAction { saveButton = button, saveAvailable = available, saveLocked = locked });
    }

    /// <summary>
    /// The lock face and the disabled button go together, so the page needs to call this whenever
    /// the controller's unsaved state may have changed.
    /// </summary>
    public void SetSaveState(bool hasUnsavedChanges)
    {
        saveButton.Interactable = hasUnsavedChanges;
        saveAvailable.Active = hasUnsavedChanges;
        saveLocked.Active = !hasUnsavedChanges;
    }
}

/// <summary>Keeps a rim around the piece that can be dragged: inside it lies all of the piece's area.</summary>
internal sealed class GearEditorRim : Component, ILateUpdate
{
    public required GearEditorController controller { get; init; }

    public required SceneObject rim { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        // The pattern also fails when no piece is selected, which is why SelectedGear! holds
        // further down.
        bool shows = controller.Exists() && controller.SelectedGear is { VisualId.Length: > 0 };
        // Active is written only when it changes, not each frame.
        if (rim.Active != shows) rim.Active = shows;
        // Without a main camera the rim keeps the place it had.
        if (!shows || Engine.World.Camera.Main is not { } camera) return;
        Area area = controller.AreaOf(controller.SelectedGear!);
        // This is the upper left corner of the area in the world, taken to the screen.
        Vector3 corner = camera.WorldToScreen(new Vector3(area.X, area.Top, 0));
        float scale = camera.PixelsPerUnit;
        // Screen heights count from below and the rim's from above, so Y is turned over: at a
        // height of 1920, a corner at 1500 gives 420. Width and height only need the scale from
        // world units to pixels.
        rim.Rect.Place(corner.X, Engine.Drawing.Screen.Height - corner.Y, area.Width * scale, area.Height * scale);
    }
}
