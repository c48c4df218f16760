/*
 * Builds the object tree of the anvil's page in code and hands its parts to a UIGear component on
 * the root. Build sets up the anvil, the forged piece, the entrances, the bench with its slots and
 * the forge button, then creates UIGear from the references gathered on the way. Button handlers
 * reach that component through a local variable that is filled only near the end. AnvilSleep ties
 * the anvil figure's mood to the object that holds the letters of sleep.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>Builds the anvil's page.</summary>
internal static class AnvilTemplates
{
    /// <summary>Pixels from the page's upper left corner: the anvil's face, and the middle of the iron on it.</summary>
    public const float AnvilTop = 972, IronX = AnvilX - 57;

    /// <summary>
    /// The anvil's parts hang on these numbers: IronX is 700 - 57 = 643, and the face lies 1222 -
    /// 972 = 250 above the foot. The letters of sleep have page coordinates of their own and must
    /// be moved by hand.
    /// </summary>
    private const float AnvilX = 700, AnvilFoot = 1222, AnvilUnit = 0.92f;

    /// <summary>
    /// The order is that of the slots from left to right. Mount has to stay last, because Build
    /// lays the lock over the slot that the loop made last.
    /// </summary>
    private static readonly (BattleGearType Type, string Shadow)[] Places =
    [
        (BattleGearType.Weapon, "icon_slot_weapon"), (BattleGearType.Helmet, "icon_slot_helmet"), (BattleGearType.Armor, "icon_slot_armor"),
        (BattleGearType.Ring, "icon_slot_ring"), (BattleGearType.Necklace, "icon_slot_necklace"), (BattleGearType.Mount, "icon_feature_mount"),
    ];

    public static SceneObject Build()
    {
        // The click handlers capture this variable, not its value, so they can be wired before the
        // page exists. It must be assigned before the first click.
        UIGear? page = null;
        SceneObject root = FrameKit.Screen(UIGear.Address);
        (Animator anvil, SceneObject awake, SceneObject asleep) = Anvil(root);
        ForgedPiece forged = ForgedPiece.AddTo(root);

        SceneObject stats = root.Entrance("btn_stats", "icon_attribute_damage", "gear:stats", 92, 200, 128, () => page!.OnButtonStats()).Object;
        // Others may put theirs above it; without any it stands at the top.
        SceneObject right = root.Box(UIGear.RightEntrances, 868, 136, 200, 0);
        right.Add(new VerticalLayout { Spacing = 18 });
        SceneObject stable = right.Box("btn_mount", 0, 0, 200, 194).BecomeEntrance("icon_feature_mount", "gear:stable", 100, 64, 128, () => page!.OnButtonTabMount()).Button.Object;
        stable.RedDot("red_dot_mount", 112, 16);
        SceneObject stableLock = stable.Box("lock", 0, 0, 134, 134);
        stableLock.Add(new Image { Color = Rgba.Clear });
        stableLock.Lock(67, 62, 62);

        SceneObject bench = root.Plate("bench", "plate_dark", 24, 1316, 1032, 206).Object;
        ForgeGearSlotView mount = null!;
        // Slots are 148 wide and 163 apart, which leaves gaps of 15. The sixth begins at 34 + 5 *
        // 163 = 849 and ends at 997, 35 short of the bench's right edge.
        for (int i = 0; i < Places.Length; i++) mount = ForgeGearSlotView.AddTo(bench, Places[i].Type, Places[i].Shadow, 34 + i * 163, 24, 148);
        // The f matters: 148 / 160 in integers would be 0. The result, 0.925, is the factor that
        // the slot's own empty plate gets at this size.
        Image noMount = mount.Object.Plate("locked", "slot_locked", 0, 0, 148, 148, 148 / 160f);
        noMount.CatchesTouches = false;

        // A box without size at the page's corner lets its children keep page coordinates, while
        // the reveal below can take the whole group as its target.
        SceneObject improve = root.Box("improve", 0, 0, 0, 0);
        Button rarity = improve.Entrance("btn_forge_rarity", "icon_glyph_up", "button:improve", 108, 1614, 132, () => page!.OnButtonGearRarity(), 0.6f).Button;
        rarity.Object.Add(new TutorialButtonTarget { buttonId = "btn_forge_rarity" });
        rarity.Object.RedDot("red_dot_gear_forge_rarity", 120, 16);
        SceneObject running = rarity.Object.Icon("running", "icon_glyph_timer", 22, 20, 52).Object;
        SceneObject bag = root.Entrance("btn_bag", "icon_feature_bag", "gear:bag", 972, 1614, 132, () => page!.OnButtonBag(), 0.66f).Button.Object;
        bag.Add(new TutorialButtonTarget { buttonId = "btn_gear_bag" });
        bag.RedDot("red_dot_gear_merge", 120, 16);

        Label hammers = Forge(root, () => page!.OnButtonForgeGear());
        var reveal = new UIItemThresholdReveal { target = improve };
        // UIGear takes finished references, so everything it is given has to be built above this
        // point.
        page = root.Add(new UIGear
        {
            gearSlotContent = bench, forgeAnimator = anvil, textForgeHammerCount = hammers, mountTab = stable, objMountLock = stableLock, objMountSlotLock = noMount.Object, statsTab = stats,
            forgeUpgradeReveal = reveal, objUpgradeRunning = running, chaMove = awake, chaDontMove = asleep, forgedPiece = forged,
        });
        // After the page, which tells it what to wait for.
        root.Add(reveal);
        return root;
    }

    /// <summary>
    /// Returns the label for the number of hammers, which starts out blank and is handed to the
    /// page as textForgeHammerCount.
    /// </summary>
    private static Label Forge(SceneObject root, Action clicked)
    {
        SceneObject face = root.Plate("btn_forge", "button_primary", 220, 1544, 640, 148, 148 / 128f).Object;
        Image hammer = face.Icon("icon", "icon_item_currency_hammer", 102, 56, 124);
        hammer.Transform.LocalRotation = 8;
        face.Title("text", "gear:forge", 306, 62, 268, 60, line: KitColors.LinePrimary);
        SceneObject pill = face.Plate("hammers", "currency_hub", 456, 34, 144, 60, 0.84f).Object;
        Label count = pill.Title("text", Words.Plain(), 72, 29, 128, 34);
        count.RichText = true;
        count.Shadow = default;
        face.MakeButton(ButtonFeedbackHandler.UIButtonSFXType.None).Clicked += clicked;
        face.Add(new TutorialButtonTarget { buttonId = "btn_forge" });
        return count;
    }

    /// <summary>The anvil with what happens on it: the glowing iron while it waits for a hammer, letters of sleep while there is none.</summary>
    private static (Animator Animator, SceneObject Awake, SceneObject Asleep) Anvil(SceneObject root)
    {
        // The stand sits at the page's corner, so its direct children use page coordinates.
        // Whatever goes into place is measured from the anvil's foot instead.
        SceneObject stand = root.Box("anvil_stand", 0, 0, 0, 0), place = stand.Box("anvil", AnvilX, AnvilFoot, 0, 0);
        PuppetView body = place.Add(new PuppetView { Figure = GamePuppets.Library.Find("anvil"), Unit = AnvilUnit, CatchesTouches = false });
        Animator animator = place.Add(new Animator { Controller = GamePuppets.Library.ControllerOf("anvil"), Clock = AnimatorClock.Unscaled });

        // The glow begins at 700 - 152 = 548 and is 190 wide, so its middle is 643, the same as
        // IronX.
        SceneObject awake = stand.Box("awake", AnvilX - 152, AnvilTop - 18, 190, 34);
        awake.Plate("edge", "bar_fill", 0, 0, 190, 34, 0, "fire").CatchesTouches = false;
        awake.Plate("core", "bar_fill", 12, 8, 166, 16, 0, "legendary").CatchesTouches = false;
        // Each letter is further right, higher and smaller than the one before, so the three seem
        // to drift away.
        SceneObject asleep = stand.Box("asleep", 0, 0, 0, 0);
        (float X, float Y, float Size)[] letters = [(904, 906, 70), (964, 842, 52), (1006, 790, 38)];
        foreach ((float x, float y, float size) in letters) asleep.Title("z", Words.Plain("z"), x, y, 80, size);
        asleep.Add(new AnvilSleep { Anvil = body });

        // What the stroke finds by its name.
        SceneObject effect = place.Box("Effect", -30, AnvilTop - AnvilFoot - 34, 0, 0);
        // The flash is built fully transparent and stays unseen until its alpha is raised.
        effect.Add(new CanvasGroup { Alpha = 0 });
        effect.Glow(0, 0, 330, Rgba.Hex("FFB03A").WithAlpha(0.8f));
        effect.Icon("burst", "fx_hit_blunt", 0, 0, 230);
        SceneObject sparks = place.Box("Particale", -30, AnvilTop - AnvilFoot - 34, 0, 0), splinters = place.Box("Particale2", -30, AnvilTop - AnvilFoot - 34, 0, 0);
        sparks.Add(new EffectHolder { Address = "vfx_ui_forge_strike" });
        splinters.Add(new EffectHolder { Address = "vfx_ui_forge_splinters" });
        return (animator, awake, asleep);
    }
}

/// <summary>Closes the anvil's eyes while it is shown.</summary>
internal sealed class AnvilSleep : Component
{
    public required PuppetView Anvil { get; init; }

    /// <summary>
    /// Follows the object this sits on: whoever switches the letters of sleep on or off changes the
    /// anvil's face as well.
    /// </summary>
    protected override void OnEnable() => Anvil.Mood = "sleep";

    protected override void OnDisable() => Anvil.Mood = "";
}
