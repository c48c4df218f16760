using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.World;
using HammerHatch.Gear;

namespace HammerHatch.DevTools;

/// <summary>
/// On the hero of the gear editor: dresses him, lets one piece at a time be dragged, and notes where all of them sit. What was not
/// saved is forgotten with the scene.
/// </summary>
public sealed class GearEditorController : Component
{
    /// <summary>World units around what is drawn of a piece in which it can still be grabbed.</summary>
    private const float GrabMargin = 0.035f;

    private static readonly GearSlot[] EditableSlots = [GearSlot.Helmet, GearSlot.Clothes];

    private readonly Dictionary<GearSlot, GearEditorEditableGear> equipped = [];
    private GearSlot editableSlot;
    private bool offsetEditingEnabled;
    private Vector3 unmountedRiderLocalPosition;
    private BattleMount? equippedMount;
    private string? weapon;

    /// <summary>Selection, mount, or whether there is something to save.</summary>
    public event Action? SelectionChanged;

    /// <summary>Where mounts stand: beside the hero, since none can carry what it hangs on.</summary>
    public required Transform mountRoot { get; init; }

    /// <summary>The piece that can be dragged, or null.</summary>
    public GearEditorEditableGear? SelectedGear { get; private set; }

    public bool HasUnsavedChanges { get; private set; }

    public bool IsMounted => equippedMount != null;

    public Animator CharacterAnimator => Object.Find<Animator>()!;

    private PuppetRenderer Puppet => Object.Find<PuppetRenderer>()!;

    private HeroFigure Figure => Object.Get<HeroFigure>()!;

    /// <summary>Shows a helmet or armour where it is noted to sit; a weapon comes into his hand while weapons are looked at.</summary>
    /// <param name="entry">The piece; without a picture on the hero nothing happens.</param>
    /// <param name="hasOffset">Whether a place of it is known.</param>
    /// <param name="markDirty">There is something to save from now on.</param>
    public void Equip(GearEntry? entry, out bool hasOffset, bool markDirty)
    {
        hasOffset = false;
        if (entry is not { HasEditorVisual: true }) return;
        if (entry.slot == GearSlot.Mount)
        {
            GLog.LogError("=== GearEditorController: 坐骑只支持 PreviewMount，不参与装备偏移编辑 ===");
            return;
        }
        if (entry.slot == GearSlot.Weapon)
        {
            weapon = entry.sprite!.Name;
            ShowWeapon();
            return;
        }
        if (!equipped.TryGetValue(entry.slot, out GearEditorEditableGear? part)) return;

        // Where the piece before was dragged to without being saved goes with it.
        GearOffsetStore.Show(part.Slot, part.VisualId);
        hasOffset = GearOffsetStore.TryGetOffset(entry.slot, entry.id, out _);
        part.Setup(this, entry.slot, entry.id);
        part.SetEditable(offsetEditingEnabled && entry.slot == editableSlot);
        BattleUnitControl.ApplyGear(Transform, entry.slot, entry);
        if (entry.slot == GearSlot.Helmet) BattleUnitControl.RefreshPlayerHairVisibility(Transform, entry);
        Select(part);
        if (markDirty) MarkDirty();
    }

    /// <summary>What of the world belongs to a piece: the rectangle around what is drawn of it, and a little more.</summary>
    public Area AreaOf(GearEditorEditableGear part)
    {
        if (part.Object.Get<SpriteRenderer>()?.Sprite?.Picture is not Engine.Drawing.ArtPicture art) return default;
        Area drawn = Puppet.BoundsOf(art.Drawing);
        return new Area(drawn.X - GrabMargin, drawn.Y - GrabMargin, drawn.Width + 2 * GrabMargin, drawn.Height + 2 * GrabMargin);
    }

    /// <summary>Chooses a piece, if it belongs to what is edited.</summary>
    public void Select(GearEditorEditableGear part)
    {
        if (!offsetEditingEnabled || part.Slot != editableSlot) return;
        SelectedGear = part;
        SelectionChanged?.Invoke();
    }

    /// <summary>Lets the piece of one place be dragged.</summary>
    public void SetEditableSlot(GearSlot slot)
    {
        editableSlot = slot;
        offsetEditingEnabled = true;
        foreach (GearEditorEditableGear part in equipped.Values) part.SetEditable(part.Slot == slot);
        SelectedGear = equipped.GetValueOrDefault(slot);
        ShowWeapon();
        SelectionChanged?.Invoke();
    }

    /// <summary>Nothing can be dragged any more.</summary>
    public void DisableOffsetEditing()
    {
        SelectedGear = null;
        offsetEditingEnabled = false;
        foreach (GearEditorEditableGear part in equipped.Values) part.SetEditable(false);
        ShowWeapon();
        SelectionChanged?.Invoke();
    }

    /// <summary>Notes where everything sits, and has it written. False where the file cannot be written: then there is still something to save.</summary>
    public bool SaveEquippedOffsets()
    {
        foreach (GearEditorEditableGear part in equipped.Values)
            GearOffsetStore.SetOffset(part.Slot, part.VisualId, new GearOffset2D(part.Transform.LocalPosition));
        bool isWritten = GearOffsetStore.Save();
        SelectedGear = null;
        HasUnsavedChanges = !isWritten;
        SelectionChanged?.Invoke();
        return isWritten;
    }

    public void MarkDirty()
    {
        HasUnsavedChanges = true;
        SelectionChanged?.Invoke();
    }

    /// <summary>Puts a mount under him, in the place of the one before.</summary>
    public void PreviewMount(GearEntry? entry)
    {
        if (entry is not { slot: GearSlot.Mount, mountPrefab: { } template })
        {
            GLog.LogError("=== GearEditorController: 坐骑 Prefab 装配失败 - " + (entry?.id ?? "null") + " ===");
            return;
        }
        RemoveMount();
        SceneObject thing = template.Instantiate(mountRoot.Object);
        thing.Name = "EditorPreview_" + entry.id;
        BattleUnitVisualLayout.ResetLocalTransform(thing.Transform);
        BattleMount mount = thing.Get<BattleMount>()!;
        mount.Init(entry.mountData);
        if (mount.BindRider(Transform))
        {
            equippedMount = mount;
            // Whoever judges how a piece sits wants both to stand still.
            foreach (Animator animator in thing.FindAll<Animator>()) animator.Speed = 0;
        }
        else
        {
            GLog.LogError("=== GearEditorController: 坐骑缺少骑手挂点 - " + entry.id + " ===");
            thing.Destroy();
            RestoreUnmountedPose();
        }
        Rest();
        SelectedGear = null;
        SelectionChanged?.Invoke();
    }

    public void UnequipMount()
    {
        if (equippedMount == null) return;
        RemoveMount();
        Rest();
        SelectionChanged?.Invoke();
    }

    /// <summary>He stands as he is drawn, or sits.</summary>
    public void Rest()
    {
        Animator animator = CharacterAnimator;
        animator.Overlay = equippedMount == null ? null : UnitAnimationHandler.RideStateName;
        Puppet.Rest(animator.Overlay is { } ride ? animator.Controller?.ClipOf(ride) : null);
    }

    internal void OnPointerDown(Vector2 screen)
    {
        foreach (GearEditorEditableGear part in equipped.Values) part.OnPointerDown(WorldPointer.ToWorld(screen));
    }

    internal void OnPointerDrag(Vector2 screen)
    {
        foreach (GearEditorEditableGear part in equipped.Values) part.OnPointerDrag(WorldPointer.ToWorld(screen));
    }

    internal void OnPointerUp()
    {
        foreach (GearEditorEditableGear part in equipped.Values) part.OnPointerUp();
    }

    /// <summary>Draws a piece where it was dragged to.</summary>
    internal void OnMoved(GearEditorEditableGear part)
    {
        Vector3 place = part.Transform.LocalPosition;
        GearOffsetStore.Show(part.Slot, part.VisualId, new Vector2(place.X, place.Y));
        Figure.Refresh();
        MarkDirty();
    }

    protected override void OnCreate()
    {
        unmountedRiderLocalPosition = Transform.LocalPosition;
        RestoreUnmountedPose();
        foreach (GearSlot slot in EditableSlots) Configure(slot);
        BattleUnitControl.RefreshPlayerHairVisibility(Transform, null);
    }

    protected override void OnDestroy()
    {
        foreach (GearEditorEditableGear part in equipped.Values) GearOffsetStore.Show(part.Slot, part.VisualId);
    }

    private void Configure(GearSlot slot)
    {
        if (Object.FindObject(BattleUnitControl.SlotRootName(slot))?.At(BattleUnitControl.SlotNodeName) is not { } node)
        {
            GLog.LogError($"=== GearEditorController: {slot} 缺少角色挂点 ===");
            return;
        }
        BattleUnitVisualLayout.ResetLocalTransform(node.Transform);
        GearEditorEditableGear part = node.GetOrAdd<GearEditorEditableGear>();
        part.Setup(this, slot, "");
        equipped[slot] = part;
    }

    private void ShowWeapon() => Figure.Hold(offsetEditingEnabled && editableSlot == GearSlot.Weapon ? weapon : null);

    private void RemoveMount()
    {
        if (equippedMount == null) return;
        equippedMount.UnbindRider(resetLocalPose: false);
        equippedMount.Object.Destroy();
        equippedMount = null;
        RestoreUnmountedPose();
    }

    private void RestoreUnmountedPose()
    {
        BattleUnitVisualLayout.ResetLocalTransform(Transform);
        Transform.LocalPosition = unmountedRiderLocalPosition;
    }
}
