/*
 * Shows one rarity with its chance as a row of a popup, and lets the row swell once. Build makes
 * the row with the object names by which ResolveReferences later finds the parts. Bind and
 * PlayUpgradePulse each resolve the parts first, so either may be called without the other. A
 * pulse keeps its tween and the scale at rest in fields, from which StopPulse undoes it.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>One rarity with its chance, now and at the next level.</summary>
public sealed class PopupRaritySlot : Component
{
    private static readonly Rgba Never = Rgba.Hex("C4A49A");

    private Vector2 originalScale = Vector2.One;
    private Tween? pulseSequence;

    // Whatever a template does not set is looked for.
    public RarityViewNode? rarityView { get; set; }
    public Label? textRarity { get; set; }
    public UILocalizationHandler? localizationRarity { get; set; }
    public Label? textChance { get; set; }
    public Label? textNextChance { get; set; }

    /// <summary>Shown with the chance of the next level.</summary>
    public SceneObject? next { get; set; }

    /// <summary>Shown without it.</summary>
    public SceneObject? gap { get; set; }

    /// <summary>What swells.</summary>
    public Transform? animationTarget { get; set; }

    public float pulseScale { get; init; } = 1.08f;

    /// <summary>Seconds of real time.</summary>
    public float scaleUpDuration { get; init; } = 0.12f;

    /// <inheritdoc cref="scaleUpDuration"/>
    public float scaleDownDuration { get; init; } = 0.18f;

    /// <summary>Shows chances in percent.</summary>
    public void Bind(Rarity rarity, float chance, float nextChance, bool showNextChance)
    {
        ResolveReferences();
        string key = RarityUtility.GetDisplayKey(rarity);
        if (localizationRarity != null) localizationRarity.SetLocalizationKey(key);
        else if (textRarity != null) textRarity.Text = LocalizationResolver.GetLocalization(key);
        rarityView?.SetRarity(rarity);
        // Judged by the unrounded chances: 0 now and 0.5 at the next level is possible while the
        // next level is shown, and impossible while it is not.
        bool possible = chance > 0 || showNextChance && nextChance > 0;
        if (textRarity != null) textRarity.Color = possible ? KitColors.Soft : KitColors.Quiet;
        Write(textChance, chance, possible ? KitColors.Soft : Never);
        next.Show(showNextChance);
        gap.Show(!showNextChance);
        // Common things becoming rarer is no bad news, but no good one either.
        if (showNextChance) Write(textNextChance, nextChance, !possible ? Never : nextChance > chance ? KitColors.Good : KitColors.Soft);
        Object.Name = "popup_shared_rarity_slot_" + rarity.ToString().ToLowerInvariant();
    }

    /// <summary>Swells once, after some seconds of real time.</summary>
    public void PlayUpgradePulse(float delay)
    {
        ResolveReferences();
        // A running pulse is put back first. Otherwise a restart at scale 1.05 would take 1.05 for
        // the scale at rest, and the row would end up larger.
        StopPulse(true);
        originalScale = animationTarget!.LocalScale;
        // From scale 1 with the default values: waits for the delay, grows to 1.08 in 0.12 s and
        // is back at 1 after 0.18 s more.
        pulseSequence = Tween.Sequence().WithTarget(this).Unscaled().WithDelay(delay)
            .Append(animationTarget.TweenScale(originalScale * pulseScale, scaleUpDuration).WithEase(Ease.OutQuad))
            .Append(animationTarget.TweenScale(originalScale, scaleDownDuration).WithEase(Ease.OutBack));
    }

    public void StopPulse(bool restoreScale)
    {
        // A pulse that has ended is left alone, so that its old originalScale does not overwrite a
        // scale set since.
        if (pulseSequence is not { IsAlive: true }) return;
        pulseSequence.Kill();
        if (restoreScale) animationTarget!.LocalScale = originalScale;
    }

    public SceneObject? FindTransform(string objectName) => Object.FindObject(objectName);

    public T? FindComponent<T>(string objectName) where T : class => FindTransform(objectName)?.Get<T>();

    /// <summary>
    /// Fills only what is still null: parts set beforehand stay, and missing ones are looked for
    /// again at the next call. Falling back to the own transform leaves animationTarget set, on
    /// which the pulse relies.
    /// </summary>
    public void ResolveReferences()
    {
        animationTarget ??= FindTransform("main")?.Transform ?? Transform;
        rarityView ??= Object.Find<RarityViewNode>();
        textRarity ??= FindComponent<Label>("text_rarity");
        textChance ??= FindComponent<Label>("text_chance");
        textNextChance ??= FindComponent<Label>("text_next_chance");
        localizationRarity ??= textRarity?.Object.Get<UILocalizationHandler>();
        next ??= FindTransform("next");
        gap ??= FindTransform("gap");
    }

    /// <summary>
    /// Without this, a row disabled in the middle of a pulse could keep its swollen scale.
    /// </summary>
    protected override void OnDisable() => StopPulse(true);

    private static void Write(Label? label, float percent, Rgba color)
    {
        if (label == null) return;
        // 12.5 becomes "12.5%", 33.333 becomes "33.33%" and 130 becomes "100%". The invariant
        // culture keeps the decimal point whatever the system's language.
        label.Text = Math.Clamp(percent, 0, 100).ToString("0.##", CultureInfo.InvariantCulture) + "%";
        label.Color = color;
    }

    public static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui("slot");
        root.Rect.SizeDelta = new(828, 108);
        SceneObject main = root.Card("main", 0, 0, 828, 108).Object, frame = main.Box("frame", 18, 12, 80, 80);
        frame.RarityFrame(80);
        frame.Icon("pip", "rarity_pip", 40, 39, 40);
        main.Note("text_rarity", Words.Plain(), 124, 52, 330, 34);
        main.Note("text_chance", Words.Plain(), 540, 52, 190, 36, align: TextAlign.Center);
        // Covers the same 208 pixels as "gap", from 620 to the row's end at 828, since Bind shows
        // just one of the two.
        SceneObject next = main.Box("next", 620, 0, 208, 108);
        next.Icon("arrow", "arrow", 22, 50, 30);
        next.Note("text_next_chance", Words.Plain(), 122, 52, 160, 36, align: TextAlign.Center);
        main.Box("gap", 620, 0, 208, 108);
        return root.Add(new PopupRaritySlot()).Object;
    }
}
