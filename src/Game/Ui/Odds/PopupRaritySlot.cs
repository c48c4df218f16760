/*
 * Shows one rarity as a row: Bind writes its name, jewel, chances and colours, and
 * PlayUpgradePulse makes the row swell once. The two touch different things, so a row can be bound
 * again while it swells. Build makes the objects and hands them to the component. The scale to
 * return to is kept in originalScale, which counts while a pulse is alive.
 */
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

    public required RarityViewNode rarityView { get; init; }

    /// <summary>The jewel in the frame.</summary>
    public required Image pip { get; init; }

    /// <summary>Points from the chance to that of the next level.</summary>
    public required Image arrow { get; init; }

    public required Label textRarity { get; init; }
    public required UILocalizationHandler localizationRarity { get; init; }
    public required Label textChance { get; init; }
    public required Label textNextChance { get; init; }

    /// <summary>Shown with the chance of the next level.</summary>
    public required SceneObject next { get; init; }

    /// <summary>Shown without it.</summary>
    public required SceneObject gap { get; init; }

    /// <summary>What swells.</summary>
    public required Transform animationTarget { get; init; }

    public float pulseScale { get; init; } = 1.08f;

    /// <summary>Seconds of real time.</summary>
    public float scaleUpDuration { get; init; } = 0.12f;

    /// <inheritdoc cref="scaleUpDuration"/>
    public float scaleDownDuration { get; init; } = 0.18f;

    /// <summary>Shows chances in percent.</summary>
    public void Bind(Rarity rarity, float chance, float nextChance, bool showNextChance)
    {
        localizationRarity.SetLocalizationKey(RarityUtility.GetDisplayKey(rarity));
        rarityView.SetRarity(rarity);
        pip.Sprite = KitArt.Sprite("rarity_pip", rarity.ToString().ToLowerInvariant());
        // With 0 now and 2.5 next, the row counts as possible if the next level is shown, and as
        // impossible if it is not.
        bool possible = chance > 0 || showNextChance && nextChance > 0;
        textRarity.Color = possible ? KitColors.Soft : KitColors.Quiet;
        arrow.Color = Rgba.White.WithAlpha(possible ? 1 : 0.4f);
        Write(textChance, chance, possible ? KitColors.Soft : Never);
        // Both boxes fill the same 208 by 108 at 620, so one shows exactly when the other does
        // not.
        next.Show(showNextChance);
        gap.Show(!showNextChance);
        // Common things becoming rarer is no bad news, but no good one either.
        if (showNextChance) Write(textNextChance, nextChance, !possible ? Never : nextChance > chance ? KitColors.Good : KitColors.Soft);
        Object.Name = "popup_shared_rarity_slot_" + rarity.ToString().ToLowerInvariant();
    }

    /// <summary>Swells once, after some seconds of real time.</summary>
    public void PlayUpgradePulse(float delay)
    {
        // Put back first, or a pulse begun in mid-swell would take that size for the normal one:
        // from 1.05 the row would swell to 1.134 and stay at 1.05.
        StopPulse(true);
        originalScale = animationTarget.LocalScale;
        // Waits for the delay, then runs 0.12 + 0.18 = 0.3 seconds by default and returns to the
        // scale it began with.
        pulseSequence = Tween.Sequence().WithTarget(this).Unscaled().WithDelay(delay)
            .Append(animationTarget.TweenScale(originalScale * pulseScale, scaleUpDuration).WithEase(Ease.OutQuad))
            .Append(animationTarget.TweenScale(originalScale, scaleDownDuration).WithEase(Ease.OutBack));
    }

    public void StopPulse(bool restoreScale)
    {
        // After a finished pulse nothing is restored, so a scale set since then is kept.
        if (pulseSequence is not { IsAlive: true }) return;
        pulseSequence.Kill();
        if (restoreScale) animationTarget.LocalScale = originalScale;
    }

    /// <summary>
    /// A row switched off in mid-swell would otherwise keep the swollen size.
    /// </summary>
    protected override void OnDisable() => StopPulse(true);

    private static void Write(Label label, float percent, Rgba color)
    {
        // Clamped for display: 100.4 is passed on as 100.
        label.Text = LocalForm.Percent(Math.Clamp(percent, 0, 100));
        label.Color = color;
    }

    public static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui("slot");
        root.Rect.SizeDelta = new(828, 108);
        // main is the part that swells, so root, which the list lays out, keeps its 828 by 108.
        SceneObject main = root.Card("main", 0, 0, 828, 108).Object, frame = main.Box("frame", 18, 12, 80, 80);
        RarityViewNode rarity = frame.RarityFrame(80);
        Image pip = frame.Icon("pip", "rarity_pip", 40, 39, 40);
        // The object of this label must carry a UILocalizationHandler, which is taken from it
        // below.
        Label name = main.Note("text_rarity", Words.Plain(), 124, 52, 330, 34);
        SceneObject next = main.Box("next", 620, 0, 208, 108);
        Image arrow = next.Icon("arrow", "arrow", 22, 50, 30);
        return root.Add(new PopupRaritySlot
        {
            rarityView = rarity,
            pip = pip,
            arrow = arrow,
            textRarity = name,
            localizationRarity = name.Object.Get<UILocalizationHandler>()!,
            textChance = main.Note("text_chance", Words.Plain(), 540, 52, 190, 36, align: TextAlign.Center),
            next = next,
            textNextChance = next.Note("text_next_chance", Words.Plain(), 122, 52, 160, 36, align: TextAlign.Center),
            gap = main.Box("gap", 620, 0, 208, 108),
            animationTarget = main.Transform,
        }).Object;
    }
}
