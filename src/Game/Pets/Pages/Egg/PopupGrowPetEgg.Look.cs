/*
 * Builds the popup for a single egg and redraws it in two forms: an egg from the stock, or an egg
 * in a nest. Refresh runs WriteTexts and then either ShowStock or, by way of ShowTask, ShowNest.
 * Time ticks and nest changes lead to ShowNest again, so it may run many times while the popup is
 * open and has to give the same look for the same nest. After a claim, Unwrap awaits BreakShell,
 * which plays the hatching before the reward appears. Build makes the object tree and hands its
 * parts over through the required properties.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

public sealed partial class PopupGrowPetEgg
{
    private const string ConfirmTarget = "btn_pet_hatch_confirm";
    private const float KnockVolume = 0.7f, FlashSeconds = 0.15f;

    public required Label textEggTitle { get; init; }

    public required Label textEggDescription { get; init; }

    /// <summary>Says that no nest is free.</summary>
    public required SceneObject objUnavailable { get; init; }

    /// <summary>Lays the egg into a nest, or takes the pet out of it.</summary>
    public required Button PlaceButton { get; init; }

    public required Label PlaceWord { get; init; }

    public required Button SkipButton { get; init; }

    public required PriceTag SkipPrice { get; init; }

    public required TutorialButtonTarget SkipTarget { get; init; }

    public required SceneObject objIncubationProgress { get; init; }

    public required Image hatchProgress { get; init; }

    public required Label textProgress { get; init; }

    /// <summary>The clock at the bar's end.</summary>
    public required SceneObject Clock { get; init; }

    /// <summary>Lets the word in the bar blink once it says that the egg is ready.</summary>
    public required TweenColor completedLabelTweenColor { get; init; }

    public required EggNest Nest { get; init; }

    /// <summary>Ground of the picture, in the light of the egg's element.</summary>
    public required Image Ground { get; init; }

    public required SceneObject Splinters { get; init; }

    public required Image Flash { get; init; }

    /// <summary>
    /// Puts back what BreakShell changed: it leaves the flash lit and the nest silent, and the next
    /// egg must start with neither.
    /// </summary>
    private void WriteTexts(EggData shown)
    {
        textEggTitle.Text = PetKit.NameOf(shown);
        Ground.Color = PetKit.LightOf(shown.element);
        Flash.Object.Active = false;
        Nest.Loudness = KnockVolume;
    }

    /// <summary>
    /// Gives the egg's whole hatching time, not the time left; the countdown stands in the bar.
    /// </summary>
    private void Describe(EggData shown) => textEggDescription.Text = LocalForm.Sentence("pet:egg.description",
        UtilityTime.GetTimeFormat(shown.HatchDurationSeconds), LocalizationResolver.GetLocalization(RarityUtility.GetDisplayKey(shown.rarity)));

    /// <summary>An egg that lies among the others. Where it finds no nest, the button stays and the line says why.</summary>
    private void ShowStock(bool canPlace)
    {
        // Mood and warmth keep their defaults here, so the egg rests at the calm pace of 0.45.
        Nest.Show(egg);
        Describe(egg!);
        PlaceWord.Say("pet:egg.warm");
        objUnavailable.Active = !canPlace;
        objIncubationProgress.Active = SkipButton.Object.Active = false;
        PlaceButton.Object.Active = true;
        completedLabelTweenColor.Enabled = false;
        // ShowNest may have given this target the id of the free hatch, which must not stay on a
        // button that is hidden now.
        SkipTarget.ClearButtonId();
    }

    /// <summary>
    /// Expects that ShowTask has matched the nest's egg with the one shown, so egg is not null
    /// here.
    /// </summary>
    private void ShowNest(PetEggHatchSlotSnapshot nest, int skipCost)
    {
        bool isReady = nest.state == PetEggHatchSlotState.Completed, isFree = nest.state == PetEggHatchSlotState.AwaitingComplimentaryCompletion;
        // A nest that waits for its free completion has an empty bar, whatever its remaining
        // seconds say; otherwise the bar follows the clock.
        float progress = isReady ? 1 : isFree ? 0 : GrowPetEggSlotView.CalculateHatchProgress(nest.remainingSeconds, nest.totalDurationSeconds);
        // Warmth sets the knocking pace by its cube. The free egg gets 0.8 although its bar is
        // empty: 0.45 + 1.35 * 0.512 is about 1.14, while a half warmed egg has about 0.62. A
        // ready egg looks out at pace 1 and ignores the warmth.
        Nest.Show(egg, isReady ? EggMood.LookingOut : EggMood.Warming, isFree ? 0.8f : progress);
        if (isReady) textEggDescription.Text = LocalizationResolver.GetLocalization("pet:egg.wants_out");
        else Describe(egg!);
        objUnavailable.Active = false;
        objIncubationProgress.Active = true;
        hatchProgress.Sprite = KitArt.Sprite("bar_fill", isReady ? "leaf" : "legendary");
        hatchProgress.FillAmount = progress;
        Clock.Active = !isReady;
        textProgress.Text = isReady ? LocalizationResolver.GetLocalization("pet:egg.complete") : isFree ? LocalizationResolver.GetLocalization("pet:egg.hatching") : GrowPetEggSlotView.FormatCountdown(nest.remainingSeconds);
        completedLabelTweenColor.Enabled = isReady;
        PlaceWord.Say("pet:egg.hatch");
        PlaceButton.Object.Active = isReady;
        SkipButton.Object.Active = !isReady;
        // What follows dresses the skip button, which a ready nest has just hidden.
        if (isReady) return;
        SkipButton.SetLook(isFree ? ButtonLook.Primary : ButtonLook.Secondary);
        // The text never falls below 0, but the gems are compared with the cost as it came. With a
        // cost of 30 and 29 gems the second argument is false; a free skip doesn't count gems.
        SkipPrice.Show(isFree ? LocalizationResolver.GetLocalization("button:free") : Math.Max(0, skipCost).ToString(CultureInfo.InvariantCulture),
            isFree || ItemControl.CountOwned(ItemConstant.CURRENCY_GEM) >= skipCost);
        SkipPrice.Icon.Enabled = !isFree;
        SkipTarget.SetButtonId(isFree ? FreeTarget : "");
    }

    /// <summary>The cap flies off in a flash.</summary>
    private async Task BreakShell()
    {
        // The claim has already emptied the nest, and isOperating keeps ticks from drawing these
        // parts again while the shell breaks.
        PlaceButton.Object.Active = objIncubationProgress.Active = false;
        textEggDescription.Text = "";
        // Stops the knocking, which FrameUpdate would otherwise go on playing until the animator
        // has left its state.
        Nest.Loudness = 0;
        AudioManager.PlayEffect("sfx_pet_egg_crack", AudioSFXChannel.UI);
        // The times below are shares of what Hatch returns. If that is 0.9 seconds, the splinters
        // come at 0.18, the flash starts at 0.63 and is full at 0.78.
        float seconds = Nest.Hatch();
        await Wait.UnscaledSeconds(seconds * 0.2f);
        AudioManager.PlayEffect("sfx_pet_egg_hatch", AudioSFXChannel.UI);
        // The popup may be closed or destroyed during a wait, so this is asked after both of them.
        // Returning early loses nothing, since Unwrap shows the pet anyway.
        if (!this.Exists() || !IsActiveAndEnabled) return;
        Splinters.Active = true;
        // The splinters may still be active from an earlier hatching, and then setting Active
        // alone would not start them again.
        Splinters.RestartParticles();
        await Wait.UnscaledSeconds(seconds * 0.5f);
        if (!this.Exists() || !IsActiveAndEnabled) return;
        // Made clear before it is switched on, or the old colour would show for a moment before
        // the tween begins.
        Flash.Color = KitColors.White.WithAlpha(0);
        Flash.Object.Active = true;
        await Flash.TweenAlpha(0.9f, FlashSeconds).WithEase(Ease.InQuad).Unscaled();
    }

    internal static SceneObject Build()
    {
        // The click handlers capture this variable, not its value. It is filled in the return
        // statement below, before anybody can click.
        PopupGrowPetEgg? popup = null;
        PopupFrame frame = FrameKit.Popup(GrowPetSystem.PopupGrowPetEggName, Words.Plain(), PopupSize.Small, 1100);
        SceneObject panel = frame.Panel;
        SceneObject view = panel.SunWindow("picture", 40, 40, 784, 600, "FFFFFF", (392, 340, 620), 0.7f), back = view.At("back")!;
        EggNest nest = view.Nest("nest", 392, 570, 1.75f);
        SceneObject splinters = view.Box("splinters", 392, 330, 0, 0);
        splinters.Add(new EffectHolder { Address = "vfx_ui_egg_hatch" });
        splinters.Active = false;
        Label description = panel.Paragraph("description", Words.Plain(), 72, 662, 720, 110, 32, align: TextAlign.Center, stand: TextStand.Middle);
        SceneObject progress = panel.Layer("progress");
        (Image fill, Label time) = progress.ProgressBar("bar", 72, 792, 720, 56);
        SceneObject clock = progress.Icon("clock", "icon_glyph_timer", 96, 816, 80).Object;
        // Sits on the label that also shows the countdown, so it starts disabled and ShowNest
        // enables it for a ready egg.
        var blinking = time.Object.Add(new TweenColor { from = KitColors.White, to = KitColors.Gold, duration = 0.5f, Swings = true, Enabled = false });
        SceneObject taken = panel.Note("taken", "pet:egg.no_nest", 432, 868, 720, 32, KitColors.Bad, TextAlign.Center).Object;
        Button place = frame.FootButton("btn_hatch", ButtonLook.Primary, Words.Plain(), clicked: () => popup!.OnButtonHatch());
        PriceTag price = frame.FootPrice("btn_skip", ButtonLook.Secondary, "button:hurry", "icon_item_currency_gem", clicked: () => popup!.OnButtonSkip());
        // FootPrice hands back the price tag, so its button is looked up among the objects above
        // it.
        Button skip = price.Object.FindAbove<Button>()!;
        place.Object.Add(new TutorialButtonTarget { buttonId = ConfirmTarget });
        Image flash = frame.Root.Layer("flash").Add(new Image { Color = Rgba.White });

        return (popup = frame.Root.Add(new PopupGrowPetEgg
        {
            textEggTitle = frame.Title!, textEggDescription = description, objUnavailable = taken, PlaceButton = place, PlaceWord = place.Object.Find<Label>()!, SkipButton = skip, SkipPrice = price, SkipTarget = skip.Object.Add(new TutorialButtonTarget()),
            objIncubationProgress = progress, hatchProgress = fill, textProgress = time, Clock = clock, completedLabelTweenColor = blinking, Nest = nest, Ground = back.Get<Image>()!,
            Splinters = splinters, Flash = flash,
        })).Object;
    }
}
