/*
 * Builds the object tree of the fight page in code and wires its views together. Build creates the
 * root, lets one helper per region add its part, and hands the resulting components to a
 * UIModeBattleFight on the root, which later shows, hides and shifts them. The slot templates are
 * passed to the loot and spell views, which get their slots from them. Positions are in pixels on
 * a screen 1080 wide and 1920 high, with y counted downwards.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>Builds what lies over a fight.</summary>
public static class FightTemplate
{
    /// <summary>
    /// UIModeBattle looks pages up as its own address, an underscore and the page name, so this
    /// must stay equal to "ui_mode_battle" + "_" + "fight".
    /// </summary>
    public const string Address = "ui_mode_battle_fight";

    /// <summary>
    /// Must be at least 2, since the distance between nodes is divided by one less.
    /// </summary>
    private const int WaveCount = 3;

    /// <summary>Pixels by which a further row of loot lifts what stands above it.</summary>
    private const float RowHeight = 104;

    private const float DropSize = 94, SpellSize = 164, EarthHeight = 60;

    /// <summary>
    /// The builders read the Address of these same fields, so none may run before the static fields
    /// are set.
    /// </summary>
    private static readonly Template
        EmptySlot = new("battle_drop_slot_empty", () => Empty()), DropSlot = new("battle_drop_slot", () => Drop()), SpellSlot = new("battle_spell_slot", () => Spell());

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address);
        // Declared early because the pause button's handler captures the variable; it is read at
        // the click, when the page has long been assigned.
        UIModeBattleFight? page = null;
        CanvasGroup all = root.Add(new CanvasGroup());
        BattleWave wave = Wave(root);
        Boss(root);
        BattleToken token = Token(root);
        BattleDuelists duelists = BattleDuelists.AddTo(root);

        // A duel has no loot: what stands above it moves down, and earth fills the edge that it hid.
        SceneObject earth = root.Area("earth", 0, 1920 - EarthHeight, 1080, EarthHeight, Rgba.Hex("573046")).Object;
        // Created after the wave, the boss bar and others, it has to be moved to the front of the
        // child list to lie beneath them.
        earth.SiblingIndex = 0;
        // Two nested layers because two owners shift them: the page lowers foot in a duel, and the
        // loot lifts controls with its rows. Both set an absolute position, so on one shared layer
        // each would overwrite the other.
        SceneObject foot = root.Layer("foot"), controls = foot.Layer("controls");
        controls.RoundButton("btn_pause", "icon_glyph_pause", 112, 1652, 132, () => page!.OnClickPause(), 0.46f);
        // Centred on x = 240 + 300 = 540 and y = 1652, the line of the pause and speed buttons.
        SceneObject spells = controls.Box("spells", 240, 1652 - SpellSize / 2, 600, SpellSize);
        spells.Add(new HorizontalLayout { Spacing = 26, ChildAlign = new Vector2(0.5f) });
        page = root.Add(new UIModeBattleFight
        {
            topCanvasGroup = all, battleWave = wave, battleToken = token, duelists = duelists, earth = earth, foot = foot.Rect,
            battleSpell = spells.Add(new BattleSpellView { prefabSpellSlot = SpellSlot }),
            battleSpeed = BattleSpeed.AddTo(controls, 968, 1652),
            loot = Drops(root, controls.Rect),
            light = root.Layer("light").Add(new Image { Color = Rgba.Hex("FFF3CF"), CatchesTouches = false }),
        });
        return root;
    }

    private static BattleWave Wave(SceneObject root)
    {
        SceneObject bar = root.Box("wave", 150, 16, 780, 186), main = bar.Layer("main"), title = main.Plate("title", "plate_dark", 0, 0, 780, 186).Object;
        title.Get<Image>()!.CatchesTouches = false;
        Label text = title.Title("text", Words.Plain(), 390, 54, 680, 42, KitColors.Gold);

        // Three waves give a step of 278 and nodes at 112, 390 and 668, with the middle one at the
        // centre of the plate. The bar runs from 100 to 680, 12 beyond the outer nodes.
        const float first = 112, step = 556f / (WaveCount - 1), middle = 116;
        SceneObject way = bar.Layer("progress");
        Image fill = way.Bar("bar", first - 12, middle - 15, 556 + 24, 30, "legendary");
        // The slider sits on the bar around the fill and only displays progress, so it takes no
        // input.
        Slider slider = fill.Object.Parent!.Add(new Slider { Fill = fill.Rect, Interactable = false });
        var nodes = new BattleWaveProgressNode[WaveCount];
        for (int i = 0; i < WaveCount; i++) nodes[i] = Node(way, first + i * step, middle);
        var progress = way.Add(new BattleWaveProgress { slider = slider, nodes = nodes });
        return bar.Add(new BattleWave { textLevel = text, progress = progress });
    }

    private static BattleWaveProgressNode Node(SceneObject way, float x, float y)
    {
        // The box is centred on the given point, so its children use 50, 50 as their middle.
        SceneObject node = way.Box("node", x - 50, y - 50, 100, 100);
        Image next = node.Icon("next", "wave_node_next", 50, 50, 66);
        // The glow is a child of the current state and vanishes with it, yet is handed over
        // separately so that it can be switched by itself.
        SceneObject current = node.Layer("on"), danger = current.Glow(50, 50, 92, Rgba.Hex("FFE57A").WithAlpha(0.87f)).Object;
        return node.Add(new BattleWaveProgressNode
        {
            next = next, activeState = current, danger = danger, on = current.Icon("icon", "wave_node_current", 50, 50, 92),
            completedState = node.Icon("done", "wave_node_done", 50, 50, 66).Object,
        });
    }

    private static void Boss(SceneObject root)
    {
        SceneObject place = root.Layer("boss"), bar = place.Plate("bar", "boss_bar_track", 150, 216, 780, 96).Object;
        bar.Get<Image>()!.CatchesTouches = false;
        // Created from back to front: the lost health lies under the fill, and the thin line sits
        // in its track with 2 pixels to spare above and below.
        Image lost = Line(bar, "lost", 36, 32), fill = Line(bar, "fill", 36, 32), track = Line(bar, "line_track", 80, 12), line = Line(bar, "line", 82, 8);
        (lost.Flash, lost.FlashAmount) = (Rgba.White, 0.75f);
        (track.Flash, track.FlashAmount) = (KitColors.Deep, 1);
        (line.Flash, line.FlashAmount) = (KitColors.Gold, 1);
        var health = bar.Add(new BattleHealthBoss
        {
            barBossHealth = fill, barLost = lost, healthBackground = track, healthDelta = line,
            textBossHealth = bar.Title("health", Words.Plain(), 410, 51, 300, 30),
            textBossHealthBarCount = bar.Title("lines", Words.Plain(), 746, 51, 110, 32, KitColors.Gold, align: TextAlign.Right),
        });
        bar.Active = false;
        // The watch sits on the parent, which stays active while the bar itself starts hidden.
        place.Add(new BattleBossWatch { bar = health, banner = BattleCutInFight.AddTo(root) });
    }

    private static Image Line(SceneObject bar, string name, float y, float height)
    {
        // The last argument follows the height: 1 for the bars of 32, 0.25 for the line of 8.
        Image line = bar.Plate(name, "boss_bar_fill", 94, y, 662, height, height / 32);
        line.CatchesTouches = false;
        return line;
    }

    private static BattleToken Token(SceneObject root)
    {
        Label count = root.Held("token", "icon_item_battle_token", 113, 362, 170);
        // The change label joins the count under the same parent, so hiding the token hides both.
        SceneObject pill = count.Object.Parent!;
        Label change = pill.Title("change", Words.Plain(), 190, 30, 60, 28, KitColors.Gold, align: TextAlign.Left);
        return pill.Add(new BattleToken { textToken = count, textChange = change });
    }

    private static SceneObject Drops(SceneObject root, RectTransform above)
    {
        SceneObject plate = root.Plate("drops", "plate_dark", 24, 1764, 1032, 142).Object, grid = plate.Box("grid", 0, 0, 1032, 142);
        plate.Get<Image>()!.CatchesTouches = false;
        grid.Rect.Stretch();
        // Ten cells and nine gaps take 940 + 44.1 = 984.1 of the 1032 pixels. The vertical gap of
        // 10 makes each row exactly RowHeight, which the lift below counts on.
        grid.Add(new GridLayout { CellSize = new Vector2(DropSize), Spacing = new Vector2(4.9f, RowHeight - DropSize), Padding = new Box(24, 20, 0, 0), Columns = 10 });
        RectTransform rect = plate.Rect;
        plate.Add(new BattleDrop
        {
            slotContainer = grid.Rect, prefabEmptySlot = EmptySlot, prefabSlot = DropSlot,
            RowsChanged = rows =>
            {
                // One row gives 0; two give 104, so the plate starts at 1660 with a height of 246
                // and its lower edge stays at 1906. The controls rise by the same amount, as a
                // positive anchored y points up.
                float lift = (rows - 1) * RowHeight;
                rect.Place(24, 1764 - lift, 1032, 142 + lift);
                above.AnchoredPosition = new Vector2(0, lift);
            },
        });
        return plate;
    }

    private static SceneObject Empty()
    {
        SceneObject slot = SceneObject.Ui(EmptySlot.Address);
        slot.Rect.SizeDelta = new Vector2(DropSize);
        // The slice scale shrinks the border along with the slot: 94 / 160 is about 0.59.
        slot.Add(new Image { Sprite = KitArt.Sprite("slot_empty"), Type = ImageType.Sliced, SliceScale = DropSize / 160, CatchesTouches = false });
        return slot;
    }

    private static SceneObject Drop()
    {
        SceneObject slot = SceneObject.Ui(DropSlot.Address);
        slot.Rect.SizeDelta = new Vector2(DropSize);
        RarityViewNode frame = slot.RarityFrame(DropSize);
        Image icon = slot.Icon("icon", "", DropSize / 2, DropSize / 2 - 1, DropSize * 0.72f);
        Label count = slot.Title("count", Words.Plain(), DropSize - 6, DropSize - 18, DropSize, 27, align: TextAlign.Right);
        slot.Add(new BattleDropSlot { rarityView = frame, imgIcon = icon, textNum = count });
        return slot;
    }

    private static SceneObject Spell()
    {
        const float half = SpellSize / 2;
        SceneObject slot = SceneObject.Ui(SpellSlot.Address);
        slot.Rect.SizeDelta = new Vector2(SpellSize);
        // At 246 pixels the glow reaches 41 beyond the slot on each side.
        Image flash = slot.Icon("trigger", "fx_glow_ring", half, half, SpellSize * 1.5f);
        flash.Light = true;
        flash.Object.Add(new CanvasGroup());
        Image icon = slot.Icon("icon", "", half, half, SpellSize * 0.9f);
        // A dark, partly clear disc over the icon; it fills in the opposite sense to the playing
        // ring above it.
        Image rest = slot.Icon("rest", "round_button", half, half, SpellSize * 0.82f);
        (rest.Flash, rest.FlashAmount, rest.Color, rest.FillFrom) = (KitColors.Deep, 1, Rgba.White.WithAlpha(0.7f), FillFrom.CounterClockwise);
        slot.Icon("ring", "cooldown_ring", half, half, SpellSize);
        Image playing = slot.Icon("playing", "cooldown_ring_fill", half, half, SpellSize);
        playing.FillFrom = FillFrom.Clockwise;
        slot.Add(new BattleSpellViewSlot { bar = rest, active = playing, icon = icon, trigger = flash.Object });
        return slot;
    }
}
