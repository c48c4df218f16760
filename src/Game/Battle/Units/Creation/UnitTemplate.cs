using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Battle;

/// <summary>Builds enemies and pets from their drawings.</summary>
internal static class UnitTemplate
{
    /// <summary>Room on the ground: wide enough that a crowd around the hero leaves his face free.</summary>
    public const float HeroRadius = 0.65f;
    private const float WakelingRadius = 0.5f, BigWakelingRadius = 0.65f, EliteRadius = 0.95f, BossRadius = 1.5f, PetRadius = 0.3f;

    /// <summary>A hit is a blink: with many on the field longer flashes would hide who is who.</summary>
    private const float FlashHold = 0.05f, FlashFade = 0.13f, FlashStrength = 0.75f;

    /// <summary>The hero is hit all the time, and must be seen all the same.</summary>
    private const float HeroFlashStrength = 0.28f;

    public static SceneObject Build(string address)
    {
        string figure = UnitTemplates.FigureOf(address)!;
        var root = new SceneObject(address);
        root.Add(new UnitObjectCommon { bodyRadius = RadiusOf(figure) });
        root.Add(new UnitRoleScaleHandler());
        AddBody(root, figure);
        return root;
    }

    /// <summary>Adds to a unit what all have: a moving figure with its shadow, flash, glow, sound and the points around it.</summary>
    public static PuppetRenderer AddBody(SceneObject root, string figureName)
    {
        PuppetRenderer puppet = AddPuppet(root, figureName);
        PuppetFigure figure = puppet.Figure!;
        float height = figure.Ground.Y * puppet.Unit;
        SceneObject body = puppet.Object, shadow = root.AddChild(UnitObjectPlayer.ShadowObjectName);
        body.Add(new UnitAnimationEventReceiver());
        // Under the body; it neither flashes nor glows.
        UnitBase owner = root.Get<UnitBase>()!;
        owner.shadowRenderer = shadow.Add(new PuppetShadow { Puppet = puppet, SortingOrder = -1 });

        root.Add(new UnitAnimationHandler());
        root.Add(new ActorFlashHandler { hitFlashHoldDuration = FlashHold, hitFlashRecoverDuration = FlashFade, flashColor = Rgba.White.WithAlpha(owner is UnitObjectPlayer ? HeroFlashStrength : FlashStrength) });
        root.Add(new UnitGlowHandler());
        root.Add(new UnitAudioHandler());
        root.Add(new ActorCollider { size = new Vector2(owner.bodyRadius * 2, height) });

        SceneObject hud = Point(root, "hud_pivot", 0, height + 0.25f);
        SceneObject shot = Point(body, "bullet_point", owner.bodyRadius, height * 0.5f);
        if (figure.Has("bullet_point")) puppet.Attach("bullet_point", shot);
        root.Add(new UnitAnchorHandler
        {
            HudPivot = hud.Transform,
            HealthBarPivot = Point(hud, "health_bar_pivot", 0, 0).Transform,
            DamageTextPivot = Point(hud, "damage_text_pivot", 0, 0.2f).Transform,
            BulletPoint = shot.Transform,
            TargetPoint = Point(root, "target_point", 0, height * 0.45f).Transform,
        });
        return puppet;
    }

    /// <summary>Adds only what is seen: the moving figure in the size of its templates.</summary>
    public static PuppetRenderer AddPuppet(SceneObject root, string figureName)
    {
        PuppetFigure figure = GamePuppets.Library.Find(figureName) ?? throw new ArgumentException($"There is no drawing '{figureName}'.");
        CastRow cast = GamePuppets.Library.RowOf(figureName) ?? throw new ArgumentException($"'{figureName}' has no part in the cast.");
        SceneObject body = root.AddChild("body");
        var puppet = body.Add(new PuppetRenderer { Figure = figure, Unit = UnitOf(cast), WalkSpeed = cast.Speed });
        body.Add(new Animator { Controller = GamePuppets.Library.ControllerOf(figureName) });
        return puppet;
    }

    /// <summary>
    /// World units of a drawing unit in a template. The cast gives hundredths of them as units stand in battle, and the battle makes
    /// every template smaller by <see cref="BattleUnitVisualLayout.BattleScale"/>.
    /// </summary>
    public static float UnitOf(CastRow cast) => cast.Size * 0.01f / BattleUnitVisualLayout.BattleScale;

    public static SceneObject Point(SceneObject parent, string name, float x, float y)
    {
        SceneObject point = parent.AddChild(name);
        point.Transform.LocalPosition = new Vector3(x, y, 0);
        return point;
    }

    private static float RadiusOf(string figure) => figure switch
    {
        _ when figure.StartsWith("pet_", StringComparison.Ordinal) => PetRadius,
        _ when figure.StartsWith("unit_1", StringComparison.Ordinal) => EliteRadius,
        _ when figure.StartsWith("unit_2", StringComparison.Ordinal) => BossRadius,
        _ when figure.StartsWith("unit_008", StringComparison.Ordinal) => BigWakelingRadius,
        _ => WakelingRadius,
    };
}
