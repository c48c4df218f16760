/*
 * Builds the dungeon popup's scene and redraws its parts. Build makes the frame, one layer for
 * each entry of DoorScene.ByFeature, the reward row, the key pill and the two price buttons, and
 * passes them to the component as its required properties. The popup's Refresh then calls
 * ShowDoor, ShowButtons, RefreshKey and RefreshSweepButton, which only change those widgets. An
 * item change redraws the key parts alone, and a gain also runs ShowNewKey.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

public sealed partial class PopupDungeonInfo
{
    private const string Film = "icon_glyph_video";

    public required Label TextName { get; init; }

    public required Label TextDifficulty { get; init; }

    public required LootRow Rewards { get; init; }

    public required Label TextKeyCount { get; init; }

    /// <summary>One for each door.</summary>
    public required IReadOnlyDictionary<string, SceneObject> Scenes { get; init; }

    /// <summary>
    /// The tag sits inside its button, so the methods here reach the button itself through
    /// Object.Parent.
    /// </summary>
    public required PriceTag Sweep { get; init; }

    public required PriceTag Challenge { get; init; }

    /// <summary>
    /// Looked up by the child name "icon" beside the label at each read, so the pill must keep a
    /// child of that name.
    /// </summary>
    private Image KeyIcon => TextKeyCount.Object.Parent!.At("icon")!.Get<Image>()!;

    private void ShowDoor(DungeonData dungeon)
    {
        if (string.IsNullOrWhiteSpace(dungeon.displayKey)) TextName.Text = dungeon.dungeonName;
        else TextName.Say(dungeon.displayKey);
        // Names are unique keys, so at most one scene stays active. A dungeon name without a scene
        // hides them all, and the next line logs it.
        foreach ((string name, SceneObject scene) in Scenes) scene.Active = name == dungeon.dungeonName;
        if (!Scenes.ContainsKey(dungeon.dungeonName)) GLog.LogError("=== PopupDungeonInfo: 无法识别Dungeon模式 item=" + Key + " ===");
    }

    /// <summary>The way in stands beside the sweep, or alone in the middle.</summary>
    private void ShowButtons(bool canSweep)
    {
        Sweep.Object.Parent!.Active = canSweep;
        RectTransform sweep = Sweep.Object.Parent!.Rect, challenge = Challenge.Object.Parent!.Rect;
        // Turns the anchored position into a distance from the top: a y of -900 with a height of
        // 120 gives 900 - 60 = 840. The way in thereby keeps the row of the sweep, even when that
        // is hidden.
        float top = -sweep.AnchoredPosition.Y - sweep.SizeDelta.Y / 2;
        // Beside the sweep it is 400 wide. Alone it is 480 wide from 228, so its middle is 228 +
        // 240 = 468, the line on which the rewards and the key pill are centred.
        if (canSweep) challenge.Place(480, top, 400, sweep.SizeDelta.Y);
        else challenge.Place(228, top, 480, sweep.SizeDelta.Y);
    }

    private void RefreshKey()
    {
        Sprite key = KitArt.Sprite("icon_" + Key);
        bool hasKey = ItemControl.CountOwned(Key) > 0;
        KeyIcon.Sprite = key;
        TextKeyCount.ShowKeys(Key);
        Sweep.Show("1", hasKey, key);
        // Must agree with OnButtonChallenge: with a key the price is one key, and without one the
        // tap offers a film, so the tag shows the free text and the film icon.
        if (hasKey) Challenge.Show("1", icon: key);
        else Challenge.Show(LocalizationResolver.GetLocalization("button:free"), icon: KitArt.Sprite(Film));
    }

    private void RefreshSweepButton() => Sweep.Object.Parent!.Get<Button>()!.SetUsable(!isSweepRequestRunning);

    /// <summary>A key flies into the pill.</summary>
    private void ShowNewKey()
    {
        SceneObject pill = TextKeyCount.Object.Parent!;
        Image flying = pill.Icon("new_key", KeyIcon.Sprite, pill.Rect.Size.X / 2, -260, 150);
        Vector2 goal = KeyIcon.Rect.AnchoredPosition;
        // Both tweens last 0.4, so the key has finished shrinking when it arrives.
        _ = flying.Transform.TweenScale(0.55f, 0.4f).WithEase(Ease.InCubic).Unscaled();
        _ = flying.Rect.TweenAnchored(goal, 0.4f).WithEase(Ease.InCubic).Unscaled().OnComplete(() =>
        {
            // The popup may be gone before the tween completes, so both objects are checked before
            // they are touched.
            if (flying.Exists()) flying.Object.Destroy();
            if (pill.Exists()) pill.Pop();
        });
    }

    internal static SceneObject Build()
    {
        const float side = 56, top = 84, width = 824, height = 452, floor = 386;
        // The button handlers below capture this variable, not its value. It is null until the
        // return statement fills it, so they may run only after Build is done.
        PopupDungeonInfo? popup = null;
        PopupFrame frame = FrameKit.Popup(RushSystem.PopupDungeonInfoName, Words.Plain(), PopupSize.Medium, 1104);
        SceneObject panel = frame.Panel;
        Dictionary<string, SceneObject> scenes = new(StringComparer.Ordinal);
        // The layer goes into the dictionary and is what ShowDoor switches; the window inside it
        // carries the drawings, so they appear and vanish together.
        foreach ((string name, DoorScene look) in DoorScene.ByFeature)
        {
            SceneObject node = scenes[name] = panel.Layer(name), scene = look.Window(node, side, top, width, height, 262, 40);
            look.Stand(scene, 412, floor - 182, 376);
            look.Straw(scene, 108, floor + 22, 104);
            DoorScene.Guard(scene, look.Second, 764, floor - 4);
            DoorScene.Guard(scene, look.First, 650, floor + 26);
            look.Hum(scene, 590, floor - 190);
        }
        Image badge = panel.Icon("level", "level_badge", side + 66, top + 62, 140, "uncommon");
        Label difficulty = badge.Object.Title("text", Words.Plain(), badge.Rect.Size.X / 2, 64, badge.Rect.Size.X - 26, 54);
        // The window ends at 84 + 452 = 536, and this line stands at 582 with the rewards from
        // 614. A change of top moves all three, but not the key pill at 860.
        panel.Note("what", "campaign:info.rewards", 468, top + 498, 760, 32, KitColors.Quiet, TextAlign.Center);
        LootRow rewards = panel.Loots("rewards", 468, top + 530, 168, width);
        Label keys = panel.Held("keys", "icon_item_key_dungeon_001", 468, 860, 224, 76);
        PriceTag sweep = frame.FootPrice("btn_sweep", ButtonLook.Secondary, "dungeon:sweep", Film, Foot.Left, () => popup!.OnButtonSweep());
        PriceTag challenge = frame.FootPrice("btn_play", ButtonLook.Primary, "dungeon:go_in", Film, Foot.Right, () => popup!.OnButtonChallenge());
        return (popup = frame.Root.Add(new PopupDungeonInfo
        {
            TextName = frame.Title!,
            TextDifficulty = difficulty,
            Rewards = rewards,
            TextKeyCount = keys,
            Scenes = scenes,
            Sweep = sweep,
            Challenge = challenge,
        })).Object;
    }
}
