/*
 * Stages the hero walking or riding on the spot while a land scrolls behind him. BuildScene sets
 * up the eye, the page and its bar; OnStart then settles the seed and builds the land and the
 * dressed hero. The choices arrive through the static GearEditorBattlePreviewState, with a random
 * land and default gear where it holds none. Scroller, walk and trot all take the same
 * ScrollSpeed, so a change to only one of them would make his feet slide over the ground.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Shows the hero as large as in a battle, in what the gear editor handed over, while a land goes by.</summary>
public sealed class GearEditorBattlePreviewController : Component
{
    public const string SceneName = "gear_editor_battle_preview";
    public const int BackgroundTileCount = 3;

    private const float HalfHeight = 8.5f;
    /// <summary>
    /// The sky takes one order less, -101, and so stays behind the tiles.
    /// </summary>
    private const int BackgroundOrder = -100;

    /// <summary>Height in the world at which the middle of a sky stands, so that its light part ends at the hills.</summary>
    private const float SkyHeight = 2.08f;

    public GearEditorBattleBackgroundCatalog backgroundCatalog { get; init; } = new();

    public required Label seedText { get; init; }

    public void ExitBattle() => ToolScenes.ChangeAsync(GearEditorScene.Name).Forget();

    internal static void BuildScene(Scene scene)
    {
        scene.AddEye(HalfHeight, Vector2.Zero, ToolColors.Ground);
        SceneObject page = FrameKit.Screen("ui_" + SceneName);
        page.Add(new Canvas());
        // The bar needs a way out before the controller exists, and the controller needs the bar's
        // label. The lambda therefore captures this variable and reads it only when called, after
        // it has been filled below.
        GearEditorBattlePreviewController? controller = null;
        ToolBar bar = page.ToolBar("Battle preview", () => controller!.ExitBattle());
        controller = page.Add(new GearEditorBattlePreviewController { seedText = bar.State });
        scene.Add(page);
    }

    protected override void OnStart()
    {
        int seed = GearEditorBattlePreviewState.HasState ? GearEditorBattlePreviewState.BackgroundSeed : GearEditorBattlePreviewState.CreateRandomSeed();
        seedText.Tell("Seed: " + seed);
        BuildBackground(backgroundCatalog.GetSprite(seed), backgroundCatalog.GetSky(seed));
        BuildUnit();
    }

    private static void BuildBackground(Sprite? sprite, Sprite? skySprite)
    {
        SceneObject root = Scenes.Create("gear_editor_battle_background");
        root.Transform.Position = new Vector3(0, 0, 5);
        // Without a picture or a main camera the root stays empty, and the hero is still built in
        // front of it.
        if (sprite == null || Camera.Main is not { } camera) return;
        float height = 2 * camera.OrthographicSize, width = sprite.Width * SpriteRenderer.DefaultUnit;
        // The larger of the two ratios makes one tile cover the view both ways. With a view 17
        // units high, an aspect of 0.5625 and a picture of 1280 by 1920, height decides: the tile
        // becomes 17 high and 11.33 wide, which is also the step. Above an aspect of 2/3 the width
        // decides.
        float scale = MathF.Max(height * camera.Aspect / width, height / (sprite.Height * SpriteRenderer.DefaultUnit)), step = width * scale;

        SceneObject sky = AddPicture("sky", skySprite, BackgroundOrder - 1);
        sky.Transform.LocalPosition = new Vector3(0, SkyHeight, 0);
        var tiles = new SceneObject[BackgroundTileCount];
        for (int i = 0; i < tiles.Length; i++)
        {
            tiles[i] = AddPicture("gear_editor_battle_background_tile_" + i, sprite, BackgroundOrder);
            // They start at -step, 0 and step. The scroller moves a tile that reaches -step on by
            // three steps, which keeps the row closed only while the spacing equals the tile's
            // width.
            tiles[i].Transform.LocalPosition = new Vector3(step * (i - 1), 0, 0);
        }
        // The sky is not among the tiles handed over, so it stands still.
        root.Add(new GearEditorBattleBackgroundScroller()).Setup(tiles, step);

        SceneObject AddPicture(string name, Sprite? picture, int order)
        {
            SceneObject tile = root.AddChild(name);
            tile.Transform.LocalScale = new Vector2(scale);
            tile.Add(new SpriteRenderer { Sprite = picture, SortingOrder = order, JoinEdge = 1 });
            return tile;
        }
    }

    private static void BuildUnit()
    {
        SceneObject unitRoot = Scenes.Create("UnitRoot");
        SceneObject player = GearEditorScene.AddHero(unitRoot);
        // Without a layout there is no MountRoot to ride on, so he is left as he was added, with
        // no gear applied.
        if (BattleUnitVisualLayout.Create(unitRoot.Transform, player.Transform, BattleUnitVisualLayout.BattleScale, createPixelSnapRoot: false) is not { } layout)
        {
            GLog.LogError("=== GearEditorBattlePreview: 视觉层级创建失败 ===");
            return;
        }
        GearEntry? helmet = EntryOf(GearSlot.Helmet, GearEditorBattlePreviewState.HelmetId);
        BattleUnitControl.ApplyGear(player.Transform, GearSlot.Helmet, helmet);
        BattleUnitControl.RefreshPlayerHairVisibility(player.Transform, helmet);
        BattleUnitControl.ApplyGear(player.Transform, GearSlot.Clothes, EntryOf(GearSlot.Clothes, GearEditorBattlePreviewState.ClothesId));

        // He keeps pace with the land.
        Animator animator = player.Find<Animator>()!;
        player.Find<PuppetRenderer>()!.WalkSpeed = GearEditorBattleBackgroundScroller.ScrollSpeed;
        // CreateMount comes last because it puts a mount into the scene. If no mount was handed
        // over, or its id yields no entry or template, he walks instead.
        if (GearEditorBattlePreviewState.HasState && GearEditorBattlePreviewState.HasMount && CreateMount(layout, GearEditorMountCatalog.GetEntry(GearEditorBattlePreviewState.MountId)))
            animator.Overlay = UnitAnimationHandler.RideStateName;
        else animator.Play(UnitAnimationHandler.WalkStateName);
    }

    /// <summary>What was handed over; the first piece where nothing was.</summary>
    private static GearEntry? EntryOf(GearSlot slot, string id) =>
        GearEditorBattlePreviewState.HasState ? GearCatalog.GetEntry(slot, id) : GearCatalog.GetDefaultEntry(slot);

    /// <summary>
    /// The result tells whether a mount was placed; a failed binding of the rider is only logged.
    /// </summary>
    private static bool CreateMount(BattleUnitVisualLayout layout, GearEntry? entry)
    {
        if (entry?.mountPrefab is not { } template) return false;
        SceneObject thing = template.Instantiate(layout.MountRoot.Object);
        thing.Name = "BattleMount_" + entry.id;
        BattleUnitVisualLayout.ResetLocalTransform(thing.Transform);
        BattleMount mount = thing.Get<BattleMount>()!;
        mount.Init(entry.mountData);
        if (!mount.BindRider(layout.PlayerRoot)) GLog.LogError($"=== GearEditorBattlePreview: 坐骑缺少骑手挂点 - {entry.id} ===");
        mount.animationHandler?.TrotOnTheSpot(GearEditorBattleBackgroundScroller.ScrollSpeed);
        return true;
    }
}
