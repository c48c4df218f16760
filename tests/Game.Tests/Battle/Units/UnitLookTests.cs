/*
 * Builds small scene trees on the test runtime and checks how a battle unit is shown: flash and
 * blink, drawing order, pixel alignment, the objects built around a view, anchor points and glow.
 * Most tests call a component and then read the sprite effect, sorting group or transform it has
 * changed. The flash and blink tests move time forward with Frames, a count of frames and the
 * seconds of each, so 25 frames of 0.01 stand for a quarter of a second. The glow test also sets
 * up a shared configuration, which it resets at its end.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class UnitLookTests : TestGame
{
    private static readonly RendererEffect Glow = new(0, default, Rgba.Hex("FFD24A"));

    /// <summary>
    /// The sprite already carries the glow when InitHandler receives the unit, so Glow is the
    /// effect that every flash or blink must give back.
    /// </summary>
    private (ActorFlashHandler Flash, SpriteRenderer Sprite) Flashing()
    {
        SceneObject unit = Scenes.Create("unit");
        var sprite = unit.AddChild("body").Add(new SpriteRenderer { Effect = Glow });
        var flash = unit.Add(new ActorFlashHandler());
        flash.InitHandler(unit);
        return (flash, sprite);
    }

    [Fact]
    public void A_second_hit_begins_the_flash_anew_and_the_glow_comes_back_untouched()
    {
        (ActorFlashHandler flash, SpriteRenderer sprite) = Flashing();
        flash.PlayHitFlash();
        Assert.Equal((0.8f, Glow.Glow), (sprite.Effect!.Value.Flash, sprite.Effect.Value.Glow));
        // After 0.25 s the first flash is already fading, which is what makes the restart below
        // visible.
        Frames(25, 0.01f);
        Assert.InRange(flash.CurrentFlashAmount, 0.1f, 0.9f);
        // With the clock scale at 0 the second flash still runs to its end, so it must not depend
        // on scaled time. It is at full strength after 0.19 s and gone by 0.31 s; had the first
        // flash merely gone on, the amount could not be back at 1.
        Runtime.Clock.Scale = 0;
        flash.PlayHitFlash();
        Frames(19, 0.01f);
        Assert.Equal(1, flash.CurrentFlashAmount);
        Frames(12, 0.01f);
        Assert.Equal((0, Glow), (flash.CurrentFlashAmount, sprite.Effect));
    }

    [Theory]
    [InlineData(1, 5, 1.2f)]
    [InlineData(0.1f, 5, 0.4f)]
    public void A_blink_ends_dark_after_an_even_number_of_swings(float duration, float frequency, float seconds)
    {
        (ActorFlashHandler flash, SpriteRenderer sprite) = Flashing();
        // A swing lasts 1 / frequency, here 0.2 s. One second holds five swings, an odd number
        // that would end bright, so a sixth is added and the blink takes 1.2 s. For 0.1 s the
        // least even number is two, hence 0.4 s.
        flash.PlayWhiteBlink(duration, frequency);
        // Stops 0.05 s before the expected end, where the effect must still differ; the six frames
        // below pass the end by 0.01 s.
        Frames((int)(seconds * 100) - 5, 0.01f);
        Assert.NotEqual(Glow, sprite.Effect);
        Frames(6, 0.01f);
        Assert.Equal(Glow, sprite.Effect);
    }

    [Fact]
    public void Whoever_leaves_the_picture_leaves_it_in_his_own_colours()
    {
        (ActorFlashHandler flash, SpriteRenderer sprite) = Flashing();
        flash.StartWhiteBlinkLoop(2, 1);
        Frames(500, 0.01f);
        Assert.NotEqual(Glow, sprite.Effect);
        // No frame runs between switching the object off and the check, so the effect has to be
        // restored at once and not by the next update.
        flash.Object.Active = false;
        Assert.Equal(Glow, sprite.Effect);
        flash.Object.Active = true;
        flash.PlayHitFlash(0);
        Assert.Equal(0, flash.CurrentFlashAmount);
    }

    /// <summary>
    /// The order is the group's own 7 minus the height in hundredths. The halves go to the even
    /// neighbour: 12.5 becomes 12 and 37.5 becomes 38.
    /// </summary>
    [Theory]
    [InlineData(1.23f, 7 - 123)]
    [InlineData(0.125f, 7 - 12)]
    [InlineData(0.375f, 7 - 38)]
    [InlineData(-1, 107)]
    public void Who_stands_lower_is_drawn_in_front(float height, int order)
    {
        SceneObject root = Scenes.Create("unit"), view = root.AddChild("view");
        view.Add(new SortingGroup { SortingOrder = 7 });
        root.Transform.LocalPosition = new Vector3(0, height, 0);
        var sorter = view.Add(new BattleUnitDepthSorter());
        sorter.Init(root.Transform, view.Transform);
        // The second Init must still start from 7. If it took the order already set as its base, a
        // height of 1.23 would give -116 - 123 = -239.
        sorter.Init(root.Transform, view.Transform);
        Assert.Equal((order, SortingLayers.IdOf("BattleUnit")), (view.Get<SortingGroup>()!.SortingOrder, view.Get<SortingGroup>()!.SortingLayer));
    }

    [Fact]
    public void A_picture_stays_on_the_pixels_and_never_drifts()
    {
        var camera = Scenes.Create("camera").Add(new Camera { IsMain = true, OrthographicSize = 8.5f });
        // The camera stands at an uneven position, so the test fails if the picture is snapped to
        // a grid counted from the world's origin instead of from the camera.
        camera.Transform.Position = new Vector3(0.1234f, 0.4f, -10);
        SceneObject root = Scenes.Create("unit"), body = root.AddChild("snap");
        body.Transform.LocalPosition = new Vector3(0.01f, 0, 3);
        var snap = body.Add(new BattleUnitVisualPixelSnap());
        snap.Setup(camera);
        // The orthographic size is half the visible height, so 8.5 means 17 units spread over
        // PixelHeight pixels.
        float pixel = 17f / camera.PixelHeight;
        for (int i = 0; i < 50; i++)
        {
            root.Transform.LocalPosition = new Vector3(i * 0.0037f, i * 0.0021f, 0);
            Frames(1);
            Vector3 at = body.Transform.Position, way = (at - camera.Transform.Position) / pixel;
            Assert.Equal(MathF.Round(way.X), way.X, 2);
            Assert.Equal(MathF.Round(way.Y), way.Y, 2);
            // The root moves by a fraction of a pixel each time. Snapping may shift the body by
            // half a pixel at most from its root plus its own 0.01, and an error carried from
            // frame to frame would soon exceed that; the extra 0.001 allows for float rounding.
            Assert.InRange(MathF.Abs(at.X - root.Transform.Position.X - 0.01f), 0, pixel * 0.501f);
            Assert.Equal(3, at.Z);
        }
        snap.Enabled = false;
        Assert.Equal(new Vector3(0.01f, 0, 3), body.Transform.LocalPosition);
    }

    [Fact]
    public void The_objects_around_a_view_are_built_once()
    {
        SceneObject root = Scenes.Create("unit"), view = root.AddChild("view");
        view.Transform.LocalPosition = new Vector3(1, 2, 0);
        view.Transform.LocalScale = new Vector2(2);
        BattleUnitVisualLayout layout = BattleUnitVisualLayout.Create(root.Transform, view.Transform, 0.5f, createPixelSnapRoot: true)!;
        Assert.Equal("unit/VisualPixelSnapRoot/BattleVisualRoot/PlayerRoot/view", view.Path);
        // The visual root takes over the view's place, and its scale comes out at 1, the view's 2
        // times the 0.5 passed in. The view itself is set to zero and scale 1, so the offset is
        // not applied twice.
        Assert.Equal((new Vector3(1, 2, 0), Vector2.One), (layout.VisualRoot.LocalPosition, layout.VisualRoot.LocalScale));
        Assert.Equal((Vector3.Zero, Vector2.One), (view.Transform.LocalPosition, view.Transform.LocalScale));

        // A second call finds the existing objects although it asks for another scale and no snap
        // root. Applying 0.1 again would shrink the unit.
        BattleUnitVisualLayout again = BattleUnitVisualLayout.Create(root.Transform, view.Transform, 0.1f, createPixelSnapRoot: false)!;
        Assert.Equal((layout.VisualRoot, layout.MountRoot, layout.PixelSnapRoot), (again.VisualRoot, again.MountRoot, again.PixelSnapRoot));
        Assert.Equal(Vector2.One, layout.VisualRoot.LocalScale);
    }

    [Fact]
    public void Points_must_lie_where_they_belong()
    {
        SceneObject unit = Scenes.Create("unit"), hud = unit.AddChild("hud"), stray = Scenes.Create("stray");
        var anchors = unit.Add(new UnitAnchorHandler
        {
            HudPivot = hud.Transform, HealthBarPivot = hud.AddChild("bar").Transform, DamageTextPivot = unit.AddChild("text").Transform, BulletPoint = stray.Transform,
        });
        // One fault is reported at a time, in a fixed order: the text pivot outside the hud, then
        // the bullet point outside the unit, then the missing target point. The messages say "does
        // not belong to the expected hierarchy" and "missing".
        Assert.False(anchors.TryValidate(out string error));
        Assert.Equal("damage_text_pivot 不属于预期层级 hud。", error);
        // A point may be the root of its hierarchy itself, as the hud is here and the unit is for
        // the bullet point below.
        anchors.DamageTextPivot = hud.Transform;
        anchors.TryValidate(out error);
        Assert.Equal("bullet_point 不属于预期层级 unit。", error);
        anchors.BulletPoint = unit.Transform;
        anchors.TryValidate(out error);
        Assert.Equal("缺少 target_point。", error);
        anchors.TargetPoint = hud.Transform;
        Assert.True(anchors.TryValidate(out error));
        Assert.Equal("", error);
    }

    [Fact]
    public void The_shadow_never_glows()
    {
        // The handler below is given no configuration, so this one has to be in force before Apply
        // is called.
        new UnitGlowConfig { Name = UnitGlowConfig.AssetName, goldMaterial = "#FFD24A", purpleMaterial = "#B060FF", redMaterial = "#FF4030" }.InitializeRuntime();
        SceneObject view = Scenes.Create("view");
        var body = view.AddChild("body").Add(new SpriteRenderer());
        var shadow = view.AddChild("GroundShadow").Add(new SpriteRenderer());
        var glow = view.Add(new UnitGlowHandler());
        glow.Apply(UnitGlowTier.Gold, view.Transform);
        Assert.Equal((Rgba.Hex("FFD24A"), null), (body.Effect!.Value.Glow, shadow.Effect));
        glow.Apply(UnitGlowTier.None, view.Transform);
        Assert.Null(body.Effect);
        // A configuration without the expected name and colours throws, and so does one whose
        // colour is a word like "gold" instead of a hex value.
        Assert.Throws<InvalidOperationException>(() => new UnitGlowConfig { Name = "glow" }.InitializeRuntime());
        Assert.Throws<InvalidOperationException>(() => new UnitGlowConfig { Name = UnitGlowConfig.AssetName, goldMaterial = "gold" }.InitializeRuntime());
        UnitGlowConfig.ResetRuntime();
    }
}
