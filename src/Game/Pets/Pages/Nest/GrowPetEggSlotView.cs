/*
 * Shows one nest for eggs as locked, empty, warming, free to finish or ready. SetData copies a
 * snapshot and picks the view: ShowTime for an egg that is warming, ShowWord for all other states.
 * While the view is enabled, each time tick works out the remaining seconds from the stored finish
 * and switches to the ready word when they run out. ShowTime and ShowWord each hide what the other
 * shows, so one of them has to run after every change of state.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Pets;

/// <summary>A nest on the page, with the egg in it or the price of the nest. The countdown goes on by itself and turns into "Ready" while one looks.</summary>
public sealed class GrowPetEggSlotView : Component
{
    private static readonly Rgba ReadyColor = Rgba.Hex("C6F06B");

    private PetEggHatchSlotState state;
    private EggData? egg;
    /// <summary>
    /// In the seconds that TryGetCurrentTimestamp counts; their difference goes straight into the
    /// countdown.
    /// </summary>
    private long finishTimestamp;
    private int totalDurationSeconds;

    public required EggNest Nest { get; init; }

    /// <summary>Something can be done here.</summary>
    public required SceneObject objPin { get; init; }

    /// <summary>What a nest costs that the player does not have yet.</summary>
    public required SceneObject objUnlock { get; init; }

    public required PriceTag textUnlockCost { get; init; }

    public required SceneObject objTime { get; init; }

    public required Image hatchProgress { get; init; }

    public required Label textTime { get; init; }

    /// <summary>Holds one word: ready, free.</summary>
    public required Label textState { get; init; }

    public required TutorialButtonTarget Target { get; init; }

    public void SetData(PetEggHatchSlotSnapshot nest)
    {
        (state, egg, finishTimestamp, totalDurationSeconds) = (nest.state, nest.eggData, nest.finishTimestamp, nest.totalDurationSeconds);
        objUnlock.Active = state == PetEggHatchSlotState.Locked;
        // The price is worked out for locked nests only. A cost below zero reads as "0".
        if (objUnlock.Active)
            textUnlockCost.Show(Math.Max(0, nest.unlockCost).ToString(CultureInfo.InvariantCulture), ItemControl.CountOwned(ItemConstant.CURRENCY_GEM) >= nest.unlockCost);
        // An empty nest gets the pin only if there is an egg to put in; a warming or locked one
        // gets none.
        objPin.Active = state switch
        {
            PetEggHatchSlotState.Empty => nest.hasInventoryEgg,
            PetEggHatchSlotState.AwaitingComplimentaryCompletion or PetEggHatchSlotState.Completed => true,
            _ => false,
        };
        // Beside the egg, or on the rim of an empty nest.
        objPin.Rect.Place(241, state == PetEggHatchSlotState.Empty ? 132 : 15, 46, 46);
        // The snapshot's own remaining time fills the view at once, without waiting for the first
        // tick.
        if (state == PetEggHatchSlotState.Incubating) ShowTime(nest.remainingSeconds);
        else ShowWord();
    }

    public void SetTutorialTarget(string buttonId) => Target.SetButtonId(buttonId);

    /// <summary>How far an egg is, from 0 to 1.</summary>
    public static float CalculateHatchProgress(long remainingSeconds, int totalDurationSeconds) =>
        totalDurationSeconds <= 0 ? 0 : Math.Clamp(1 - Math.Max(0, remainingSeconds) / (float)totalDurationSeconds, 0, 1);

    /// <summary>"00:41:20"; hours go on beyond a day.</summary>
    public static string FormatCountdown(long seconds)
    {
        // A finish already past reads as "00:00:00" and not as negative parts.
        seconds = Math.Max(0, seconds);
        // Hours are not wrapped: 90061 seconds give 25 hours, 1 minute and 1 second, "25:01:01".
        return string.Create(CultureInfo.InvariantCulture, $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}");
    }

    /// <summary>
    /// Paired with OnDisable, so a hidden nest gets no ticks. It loses no time by that, because the
    /// next tick counts from the finish again.
    /// </summary>
    protected override void OnEnable() => EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);

    protected override void OnDisable() => EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);

    private void OnTick(TimeArgs args)
    {
        // Other states have no countdown. This also ends the work of later ticks once the egg has
        // turned ready.
        if (state != PetEggHatchSlotState.Incubating || !GrowPetSystem.TryGetCurrentTimestamp(out long now)) return;
        // With 1 second left the countdown still shows "00:00:01"; at 0 the word takes its place.
        if (finishTimestamp - now >= 1) ShowTime(finishTimestamp - now);
        else
        {
            // Changes only the view's own copy, which the next SetData replaces with the system's
            // state.
            state = PetEggHatchSlotState.Completed;
            // SetData hid the pin for the warming egg, so it is switched on here by hand.
            objPin.Active = true;
            ShowWord();
        }
    }

    private void ShowTime(long remaining)
    {
        // With 900 of 3600 seconds left this is 1 - 0.25 = 0.75. A total of 0 or less gives 0 and
        // avoids the division.
        float progress = CalculateHatchProgress(remaining, totalDurationSeconds);
        objTime.Active = true;
        // The pill around the label is switched, not the label, or its empty plate would stay.
        textState.Object.Parent!.Active = false;
        hatchProgress.FillAmount = progress;
        textTime.Text = FormatCountdown(remaining);
        Nest.Show(egg, EggMood.Warming, progress);
    }

    private void ShowWord()
    {
        // If neither holds, the nest is locked or empty: the word is hidden and the nest gets no
        // egg.
        bool isReady = state == PetEggHatchSlotState.Completed, isFree = state == PetEggHatchSlotState.AwaitingComplimentaryCompletion;
        objTime.Active = false;
        textState.Object.Parent!.Active = isReady || isFree;
        if (isReady || isFree) textState.Text = LocalizationResolver.GetLocalization(isReady ? "pet:egg.complete" : "button:free");
        textState.Color = isReady ? ReadyColor : KitColors.White;
        Nest.Show(isReady || isFree ? egg : null, isReady ? EggMood.Ready : EggMood.Warming, 0.7f);
    }

    /// <param name="x">Middle of the nest.</param>
    /// <param name="y">Its foot.</param>
    public void PlaceAt(float x, float y) => Object.Rect.Place(x - 160, y - 250, 320, 356);

    /// <inheritdoc cref="PlaceAt"/>
    public static GrowPetEggSlotView Build(SceneObject parent, int index, float x, float y, Action clicked)
    {
        // The same rectangle as in PlaceAt; the two have to change together. The nest at 160, 250
        // inside it thus lands on x, y.
        SceneObject slot = parent.Box("btn_nest_" + index, x - 160, y - 250, 320, 356);
        // Invisible, but gives the button a surface over the whole box.
        slot.Add(new Image { Color = Rgba.Clear });
        EggNest nest = slot.Nest("nest", 160, 250, 0.92f);
        SceneObject unlock = slot.Layer("unlock");
        unlock.Lock(160, 154, 76);
        Image price = unlock.Plate("price", "button_secondary", 64, 264, 192, 76, 0);
        // Lets a touch on the price through to the nest's own button.
        price.CatchesTouches = false;
        PriceTag cost = price.Object.PriceTag("cost", "icon_item_currency_gem", 96, 32, 170, 34, KitColors.LineSecondary);
        // Bar and countdown share a layer, so that objTime switches both at once.
        SceneObject time = slot.Layer("time");
        (Image fill, Label left) = time.ProgressBar("bar", 50, 272, 220, 48);
        Label word = slot.Pill("state", Words.Plain(), 160, 295, 200, 58);
        SceneObject dot = slot.RedDot(264, 38, 46).Object;
        var view = slot.Add(new GrowPetEggSlotView
        {
            Nest = nest, objPin = dot, objUnlock = unlock, textUnlockCost = cost, objTime = time, hatchProgress = fill, textTime = left, textState = word, Target = slot.Add(new TutorialButtonTarget()),
        });
        slot.MakeButton().Clicked += clicked;
        return view;
    }
}
