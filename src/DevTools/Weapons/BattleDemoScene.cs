/*
 * Builds the weapon demo: hero and enemy on one floor line, above a page of weapon slots and
 * attack buttons. Build works out from the hero's puppet how much of the world a screen pixel
 * covers, and places camera, figures and hit flash by it, so that the constants can be given in
 * screen pixels. BattleDemoController receives the parts, and its ShowHit callback leads back here
 * to draw the flash.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Gear;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>The scene in which weapons are tried: does the blow look and sound right? There is no battle, only somebody to hit.</summary>
internal static class BattleDemoScene
{
    public const string Name = "weapon_demo", PageName = "ui_weapon_demo";

    /// <summary>
    /// Serves as the key both in the unit table and in the puppet library.
    /// </summary>
    private const string EnemyName = "unit_001_common_01_leaf";

    /// <summary>Places on the screen, in pixels, y down, and pixels that a drawing unit takes.</summary>
    private const float FloorY = 880, HeroX = 330, EnemyX = 790, HeroScale = 0.95f, EnemyScale = 0.92f;

    private const float RoomBottom = 1000, SlotStepX = 174, SlotStepY = 192;
    private const int Columns = 6;

    public static void Build(Scene scene)
    {
        SceneObject hero = GearEditorScene.AddHero(scene.Add("UnitRoot"));
        PuppetRenderer body = hero.Find<PuppetRenderer>()!;
        // World units that one screen pixel covers. The hero must exist before this, and the
        // camera, the places and the enemy's size are worked out from it.
        float pixel = body.Unit / HeroScale;
        // The centre is chosen so that world height 0 appears at FloorY: on a screen 1920 high it
        // lies at 880 - 960 = -80 pixels, which puts the floor 80 pixels above the middle.
        scene.AddEye(Screen.Height / 2f * pixel, new Vector2(0, (FloorY - Screen.Height / 2f) * pixel), Rgba.Hex("59616D"));
        scene.Add("room").Add(new GearEditorRoom());
        hero.Transform.Position = Floor(HeroX);
        AddShadow(hero, body);

        // The gear table must be loaded by now. The page makes one slot for each of these weapons,
        // so both arrays have the same length.
        BattleGearData[] weapons = [.. AllBattleGear.dictData!.Values.Where(static gear => gear.gearType == BattleGearType.Weapon)];
        SceneObject page = BuildPage(weapons.Length, out Label name, out UI_BattleDemoWeaponSlot[] slots);
        // The flash stands 130 pixels from the enemy towards the hero and 190 above the floor,
        // which is 660, 690 on the screen.
        scene.Add("BattleDemo").Add(new BattleDemoController
        {
            player = hero.Add(new BattleDemoPlayer()),
            enemyTemplate = new Template("Enemy", () => BuildEnemy(Floor(EnemyX), pixel * EnemyScale)),
            weapons = weapons,
            weaponSlots = slots,
            selectedWeaponName = name,
            ShowHit = player => ShowHit(player.EquippedWeaponCategory, Floor(EnemyX) + new Vector3(-130, 190, 0) * pixel, pixel),
        });
        scene.Add(page);

        Vector3 Floor(float x) => new((x - Screen.Width / 2f) * pixel, 0, 0);
    }

    private static SceneObject BuildEnemy(Vector3 place, float unit)
    {
        // A missing table or row is allowed here: it only leaves sfxDie null.
        UnitData? row = AllUnit.dictData?.GetValueOrDefault(EnemyName);
        var enemy = new SceneObject("Enemy");
        enemy.Transform.Position = place;
        // He faces the hero.
        enemy.Transform.LocalScale = new Vector2(-1, 1);
        SceneObject body = enemy.AddChild("body");
        PuppetRenderer puppet = body.Add(new PuppetRenderer { Figure = GamePuppets.Library.Find(EnemyName), Unit = unit });
        body.Add(new Animator { Controller = GamePuppets.Library.ControllerOf(EnemyName) });
        AddShadow(enemy, puppet);
        enemy.Add(new BattleDemoEnemy { sfxDie = row?.deathSFX });
        return enemy;
    }

    private static void AddShadow(SceneObject unit, PuppetRenderer puppet) => unit.AddChild("shadow").Add(new PuppetShadow { Puppet = puppet, SortingOrder = -1 });

    /// <summary>The flash of a blow, as battles have it.</summary>
    private static void ShowHit(BattleWeaponCategory category, Vector3 place, float pixel)
    {
        // The flash grows from 0.4 to full size in 0.08 and only then fades for 0.12; the end of
        // the fade destroys its object, so nobody has to keep it.
        const float grow = 0.08f, fade = 0.12f;
        // A category without a case of its own gets the blunt drawing.
        string drawing = category switch
        {
            BattleWeaponCategory.LightBlade => "fx_hit_cut",
            BattleWeaponCategory.Staff => "fx_hit_magic",
            _ => "fx_hit_blunt",
        };
        SceneObject flash = Scenes.Create("hit");
        flash.Transform.Position = place;
        flash.Transform.LocalScale = new Vector2(0.4f);
        SpriteRenderer light = flash.Add(new SpriteRenderer { Sprite = KitArt.Sprite(drawing), Unit = pixel * 1.4f, SortingOrder = 10 });
        flash.Transform.TweenScale(1, grow);
        light.TweenAlpha(0, fade).WithDelay(grow).OnComplete(flash.Destroy);
    }

    private static SceneObject BuildPage(int count, out Label name, out UI_BattleDemoWeaponSlot[] slots)
    {
        const float left = 24, top = 1024, height = 100, wide = 420, gap = 12;
        SceneObject page = FrameKit.Screen(PageName);
        page.Add(new Canvas());
        ToolBar bar = page.ToolBar("Weapon demo", static () => ToolScenes.LeaveAsync().Forget());
        name = bar.Object.ToolWord("weapon", "", 540, 44, 420, 30, align: TextAlign.Center);
        page.Area("ground", 0, RoomBottom, 1080, Screen.Height - RoomBottom, ToolColors.Ground);
        slots = new UI_BattleDemoWeaponSlot[count];
        // Slots fill row by row: index 7 stands in column 1 of row 1, at 24 + 174 = 198 across and
        // 1024 + 192 = 1216 down.
        for (int i = 0; i < count; i++) slots[i] = UI_BattleDemoWeaponSlot.Build(page, left + i % Columns * SlotStepX, top + i / Columns * SlotStepY);

        SceneObject foot = page.ToolFoot();
        AddAttack("btn_hero", "Hero strikes", left, ToolLook.Main, false);
        AddAttack("btn_enemy", "Enemy strikes", left + wide + gap, ToolLook.Plain, true);
        // Two buttons of 420 and their gaps of 12 bring this to 888; the last button takes 1080 -
        // 24 - 888 = 168, which leaves the same margin of 24 on the right.
        float rest = left + 2 * (wide + gap);
        foot.ToolButton("btn_locate", "Locate", rest, 24, 1080 - left - rest, height: height).Interactable = false;
        return page;

        void AddAttack(string button, string text, float x, ToolLook look, bool isEnemy)
        {
            Button made = foot.ToolButton(button, text, x, 24, wide, look: look, height: height, size: 30);
            made.Object.Add(new UI_BattleDemoAttackButton { button = made, enemyAttack = isEnemy });
        }
    }
}
