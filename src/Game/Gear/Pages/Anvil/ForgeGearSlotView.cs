/*
 * Shows one slot of the bench, filled or empty, and passes on its clicks. AddTo builds the slot's
 * objects and wires the button. SetData fills it with a worn piece and SetMountData with the
 * mount; both refuse what does not belong to the slot's type and end in Show, where Rarity.None
 * means empty. A click on the mount's slot goes to the UIGear above it, any other to the callback
 * of the last SetData.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>A place on the smith's bench: what the hero wears there, or the shadow of what belongs there.</summary>
public sealed class ForgeGearSlotView : Component
{
    /// <summary>
    /// Replaced by each SetData and cleared by SetMountData.
    /// </summary>
    private Action<GearStorageEntry>? onGearClicked;
    private Button? clickButton;
    private TutorialButtonTarget? tutorialTarget;

    public BattleGearType gearType { get; init; }

    public required SceneObject objEmpty { get; init; }

    public required SceneObject objGear { get; init; }

    /// <summary>The shadow of the type.</summary>
    public required SceneObject objGearIcon { get; init; }

    public required Image imgIcon { get; init; }

    public required RarityViewNode rarityNode { get; init; }

    public required SceneObject objLevel { get; init; }

    public required Label textLevel { get; init; }

    /// <summary>What is worn here; null in an empty place and for the mount.</summary>
    public GearStorageEntry? Entry { get; private set; }

    /// <summary>
    /// A piece of another type is logged and then treated like null, so the slot looks empty and a
    /// click does nothing.
    /// </summary>
    public void SetData(GearStorageEntry? entry, Action<GearStorageEntry>? clicked)
    {
        onGearClicked = clicked;
        if (entry != null && entry.gearData.gearType != gearType)
        {
            GLog.LogError($"=== ForgeGearSlotView: cannot display {entry.gearData.gearType} in {gearType} slot [{Object.Name}] ===");
            entry = null;
        }
        Entry = entry;
        // An empty slot passes Common here only because a rarity is required; the None given to
        // Show is what marks it as empty.
        imgIcon.ShowGear(entry?.gearData, entry?.userGear.rarity ?? Rarity.Common);
        Show(entry?.userGear.rarity ?? Rarity.None, entry?.userGear.level ?? 0);
    }

    /// <summary>Shows the ridden mount; no rarity for none.</summary>
    public void SetMountData(Rarity rarity, AssetReference icon, int level)
    {
        Entry = null;
        onGearClicked = null;
        // None is accepted for every type, since it merely empties the slot.
        if (rarity != Rarity.None && gearType != BattleGearType.Mount)
        {
            GLog.LogError($"=== ForgeGearSlotView: cannot display Mount in {gearType} slot [{Object.Name}] ===");
            rarity = Rarity.None;
        }
        imgIcon.ShowIcon(rarity == Rarity.None ? default : icon);
        Show(rarity, rarity == Rarity.None ? 0 : level);
    }

    /// <summary>
    /// The mount's slot never relies on Entry, which SetMountData leaves null, so it answers even
    /// without a mount.
    /// </summary>
    public void OnClick()
    {
        if (gearType == BattleGearType.Mount) Object.FindAbove<UIGear>()?.OnButtonTabMount();
        else if (Entry != null) onGearClicked?.Invoke(Entry);
    }

    /// <summary>Lets tutorials point at this place; an empty id takes that back.</summary>
    public void SetTutorialTarget(string? buttonId)
    {
        buttonId = buttonId?.Trim() ?? "";
        if (buttonId.Length == 0)
        {
            tutorialTarget?.ClearButtonId();
            return;
        }
        // The button found earlier is kept while it still exists; otherwise it is searched for
        // again.
        clickButton = clickButton.Exists() ? clickButton : Object.Find<Button>();
        if (clickButton == null)
        {
            GLog.LogError("=== ForgeGearSlotView: 教程目标缺少实际Button id=" + buttonId + ", path=" + Object.Path + " ===");
            tutorialTarget?.ClearButtonId();
            return;
        }
        // If the button now sits on another object, the old target gives up its id first, so that
        // two objects do not answer to it.
        if (tutorialTarget != null && tutorialTarget.Object != clickButton.Object) tutorialTarget.ClearButtonId();
        tutorialTarget = clickButton.Object.GetOrAdd<TutorialButtonTarget>();
        tutorialTarget.SetButtonId(buttonId);
    }

    /// <summary>
    /// The shadow and the filled cell are exact opposites, so one of them is always switched on.
    /// </summary>
    private void Show(Rarity rarity, int level)
    {
        bool isFilled = rarity != Rarity.None;
        objEmpty.Active = objGearIcon.Active = !isFilled;
        objGear.Active = rarityNode.Object.Active = isFilled;
        rarityNode.SetRarity(rarity);
        GearEnhancementTextUtility.SetValue(objLevel, textLevel, level);
    }

    internal static ForgeGearSlotView AddTo(SceneObject parent, BattleGearType type, string shadow, float x, float y, float size)
    {
        // Names the object after its type, for example "slot_weapon"; the invariant form keeps the
        // name the same under every system language.
        SceneObject root = parent.Box("slot_" + type.ToString().ToLowerInvariant(), x, y, size, size);
        SceneObject empty = root.Plate("empty", "slot_empty", 0, 0, size, size, size / 160).Object;
        Image silhouette = empty.Icon("type", shadow, size / 2, size / 2, size * 0.56f);
        silhouette.Color = silhouette.Color.WithAlpha(0.7f);
        GearCell cell = root.GearCell("gear", 0, 0, size);
        var view = root.Add(new ForgeGearSlotView
        {
            gearType = type, objEmpty = empty, objGear = cell.Root, objGearIcon = silhouette.Object, imgIcon = cell.Icon, rarityNode = cell.Rarity, objLevel = cell.Badge, textLevel = cell.Level,
        });
        // The slot's own box draws nothing, so a clear image spans its whole square beneath the
        // button.
        root.Add(new Image { Color = Engine.Drawing.Rgba.Clear });
        root.MakeButton().Clicked += view.OnClick;
        root.Add(new GearSlotFeedbackHandler { gearType = type });
        return view;
    }
}
