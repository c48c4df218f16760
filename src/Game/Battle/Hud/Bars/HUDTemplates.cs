/*
 * Puts together the scene object that carries the battle display, and the two templates it copies
 * from: a health bar and a rising text. Build makes a canvas for each and adds the managers that
 * receive canvas and template. The templates are handed the methods HealthBar and CombatText,
 * which build a tree out of Strip, Middle and Number and wire its pieces into one component on the
 * root. Looks are set here; that component changes them during the battle.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>Builds what is shown over a battle. Sizes in pixels.</summary>
public static class HUDTemplates
{
    /// <summary>Health bars lie over the world and under all pages; the rising texts above both.</summary>
    private const int BarOrder = -10;

    private const float NumberSize = 46, CriticalSize = 60, CriticalTilt = 6, StarSize = 78;

    private static readonly Template HealthBarTemplate = new("hud_health_bar", HealthBar), CombatTextTemplate = new("hud_text_damage", CombatText);

    /// <summary>The display with its canvases; it stands in the battle's scene.</summary>
    public static SceneObject Build()
    {
        var hud = new SceneObject("HUD");
        // The 0 of the texts' canvas does not last: HUDManager puts its own
        // damageTextCanvasSortOrder there when it initializes, which is 100 because Build leaves
        // the default. The bars keep -10.
        Canvas bars = Layer(hud, "canvas_hud", BarOrder), texts = Layer(hud, "canvas_damage_text", 0);
        hud.Add(new HUDManager
        {
            hudCanvas = bars, damageTextCanvas = texts, hudTextDamagePrefab = CombatTextTemplate, damageStyleRepository = new HUDDamageStyleRepository(),
        });
        hud.Add(new HUDUnitHealthBarManager { hudCanvas = bars, hudUnitHealthBarPrefab = HealthBarTemplate });
        // HUDManager collects its parts from the components of its own object, so the shake has to
        // sit on the same one to get its Init and CleanUp.
        hud.Add(new HUDCriticalShake());
        return hud;
    }

    private static Canvas Layer(SceneObject hud, string name, int order)
    {
        SceneObject layer = SceneObject.Ui(name);
        layer.Add(new CanvasGroup { BlocksInput = false, Interactable = false });
        Canvas canvas = layer.Add(new Canvas { SortingOrder = order });
        hud.AddChild(layer);
        return canvas;
    }

    private static SceneObject HealthBar()
    {
        SceneObject bar = SceneObject.Ui("hud_health_bar");
        CanvasGroup group = bar.Add(new CanvasGroup { BlocksInput = false, Interactable = false });
        // The warning reaches 7 pixels beyond the other strips, which leaves a rim around the
        // track. Lost health comes before the fill in the order of children, so that the fill can
        // lie over it.
        Image warning = Strip(bar, "warning", "hp_fill_tinted", 7), track = Strip(bar, "track", "hp_track", 0);
        Image lost = Strip(bar, "lost", "hp_fill_tinted", 0), fill = Strip(bar, "fill", "hp_fill_tinted", 0);
        track.SliceScale = lost.SliceScale = fill.SliceScale = warning.SliceScale = 0;
        Rgba red = Rgba.Hex("F8405F");
        // Clear at first, like the tween's starting colour; the glow waits until HUDUnitHealthBar
        // enables the tween.
        warning.Color = red.WithAlpha(0);
        // No healthText is given, so WritePercent returns at once for these bars.
        bar.Add(new HUDUnitHealthBar
        {
            healthBarFill = fill,
            healthBarDelay = lost,
            canvasGroup = group,
            EnermyFullColor = red,
            PlayerFullColor = Rgba.Hex("74CB3C"),
            PlayerHalfColor = Rgba.Hex("FFB21F"),
            PlayerDangerColor = red,
            PlayerIsDanger = warning.Object.Add(new TweenColor
            {
                from = red.WithAlpha(0), to = red.WithAlpha(0.9f), duration = 0.35f, Swings = true, useTimeScale = true, Enabled = false,
            }),
        });
        // This colour stays, as ColorFill touches only the fill.
        lost.Color = Rgba.Hex("FFF0C8");
        return bar;
    }

    /// <param name="beyond">How far it reaches out around the bar.</param>
    private static Image Strip(SceneObject bar, string name, string art, float beyond)
    {
        SceneObject strip = SceneObject.Ui(name);
        // Negative insets push the edges outwards: with 7, a bar of 92 by 20 gets a strip of 106
        // by 34.
        strip.Rect.Stretch(-beyond, -beyond, -beyond, -beyond);
        bar.AddChild(strip);
        return strip.Add(new Image { Sprite = KitArt.Sprite(art), Type = ImageType.Sliced, CatchesTouches = false });
    }

    private static SceneObject CombatText()
    {
        SceneObject root = SceneObject.Ui("hud_text_damage");
        root.Rect.SizeDelta = Vector2.Zero;
        CanvasGroup group = root.Add(new CanvasGroup { BlocksInput = false, Interactable = false });
        SceneObject normal = Middle(root, "normal"), normalMotion = Middle(normal, "motion");
        SceneObject critical = Middle(root, "critical"), criticalMotion = Middle(critical, "motion");
        // The tilt sits on the motion node, so the star and the number inside it turn together.
        criticalMotion.Transform.LocalRotation = CriticalTilt;
        SceneObject star = Middle(Middle(criticalMotion, "img_crit"), "image");
        star.Rect.SizeDelta = new Vector2(StarSize);
        star.Add(new Image { Sprite = KitArt.Sprite("fx_crit_star"), CatchesTouches = false });
        // It has to be on the root: TryAcquireDamageTextView asks the pooled object itself for
        // this component, and releases the object with an error if there is none.
        root.Add(new HUDTextDamage
        {
            normalRoot = normal,
            criticalRoot = critical,
            normalMotionRoot = normalMotion.Rect,
            criticalMotionRoot = criticalMotion.Rect,
            criticalIconRoot = star.Rect,
            normalText = Number(normalMotion, NumberSize, KitColors.Ink),
            criticalText = Number(criticalMotion, CriticalSize, KitColors.LinePrimary),
            canvasGroup = group,
        });
        return root;
    }

    private static SceneObject Middle(SceneObject parent, string name)
    {
        SceneObject middle = SceneObject.Ui(name);
        middle.Rect.SizeDelta = Vector2.Zero;
        return parent.AddChild(middle);
    }

    /// <summary>
    /// The outline grows with the size: 46 gives about 5.1, 60 gives 6.6.
    /// </summary>
    private static Label Number(SceneObject parent, float size, Rgba line) =>
        Middle(parent, "text").Add(new Label { Size = size, Outline = line, OutlineWidth = size * 0.11f, Shadow = new Vector2(0, 4), RichText = false });
}
