/*
 * Shows the stock of plunder boxes on the feature's entrance. AddTo builds the parts and adds the
 * component, which listens for changes while it is enabled. Refresh reads the state, writes the
 * pill and has ShowRow rebuild the row of boxes only when a count has changed. The last state
 * drawn is kept in shown, which tells a win from a refill, tells FrameUpdate which box hops, and
 * tells OnTick whether a countdown is running.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;
using HammerHatch.Guide;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Plunder;

/// <summary>
/// What the entrance shows besides its name: how many lunches are left, and the boxes in the order in which wins bring them. With none
/// left it counts down, and a film is offered.
/// </summary>
public sealed class PlunderStock : Component, IFrameUpdate
{
    /// <summary>
    /// Taken is the opacity of a box already won. The next box is drawn larger than the others, and
    /// Step is the widest distance between two.
    /// </summary>
    private const float Taken = 0.28f, BoxSize = 40, NextSize = 52, Step = 48;
    private const float RowLeft = -4, RowTop = 174, RowWidth = 264, RowHeight = 66, NameLine = 40;
    private const float PeekEvery = 6, PeekSeconds = 1.2f, Hop = 12, DropHeight = 60, DropSeconds = 0.24f, DropStep = 0.08f;

    private readonly Listeners listeners = new();
    /// <summary>
    /// Null until the entrance has been seen open once, so the first row appears without falling or
    /// fading.
    /// </summary>
    private PlunderRewardChestState? shown;
    private float time;
    private bool isPeeking;

    public required SceneObject Pill { get; init; }

    public required Label Count { get; init; }

    public required Image Timer { get; init; }

    public required Image Film { get; init; }

    public required SceneObject Row { get; init; }

    /// <inheritdoc cref="FeatureTabMark.Marks"/>
    public required SceneObject Marks { get; init; }

    /// <summary>The entrance's name, above the row. In many languages it has two lines.</summary>
    public required Label Name { get; init; }

    /// <summary>The masked lunchbox.</summary>
    public required Image Thief { get; init; }

    /// <summary>The box that the next win brings.</summary>
    private SceneObject? Next =>
        shown is { AvailableCount: > 0 } state && state.MaxCount == Row.Children.Count ? Row.Children[state.MaxCount - state.AvailableCount] : null;

    /// <summary>The thief looks left and right, and the next box hops with him.</summary>
    public void FrameUpdate()
    {
        time = (time + Time.UnscaledDelta) % PeekEvery;
        // The first frame after a peek still passes, because isPeeking is true until the next
        // line. It sets the look to 0 and so puts thief and box back to rest.
        if (time > PeekSeconds && !isPeeking) return;
        isPeeking = time <= PeekSeconds;
        // One full sine wave in 1.2 seconds: 1 after 0.3 seconds, 0 after 0.6 and -1 after 0.9.
        float look = isPeeking ? MathF.Sin(time / PeekSeconds * MathF.Tau) : 0;
        Thief.Transform.LocalRotation = -9 * look;
        // The height uses the look without its sign, so the box hops twice in a peek, once for
        // each side. Half the row's height below its top is where the box rests.
        if (Next is { } next) next.Rect.AnchoredPosition = next.Rect.AnchoredPosition with { Y = -Row.Rect.Size.Y / 2 + Hop * MathF.Abs(look) };
    }

    /// <summary>Adds it to the entrance.</summary>
    public static void AddTo(SceneObject entrance)
    {
        SceneObject pill = entrance.Plate("stock", "currency_hub", 108, 6, 92, 46, 0.66f).Object;
        Image timer = pill.Icon("timer", "icon_glyph_timer", 26, 22, 30), film = entrance.Icon("film", "icon_glyph_video", 133, 108, 62);
        Label count = pill.Title("count", Words.Plain(), 46, 22, 84, 27);
        SceneObject row = entrance.Plate("boxes", "currency_hub", RowLeft, RowTop, RowWidth, RowHeight, 0.9f).Object;
        // The plate must not take touches meant for the entrance.
        row.Get<Image>()!.CatchesTouches = false;
        SceneObject marks = entrance.Layer("stock_marks");
        // Under the marks, the red dot is hidden along with them while the feature is closed.
        if (entrance.FindObject("red_dot") is { } dot)
        {
            // The pill lies where it would be.
            dot.SetParent(marks);
            dot.Rect.Place(178, -12, 44, 44);
        }
        pill.Get<Image>()!.CatchesTouches = false;
        // The entrance must already have its name label and its FeatureEntranceView, since both
        // are used here.
        entrance.Add(new PlunderStock
        {
            Pill = pill, Count = count, Timer = timer, Film = film, Row = row, Marks = marks,
            Name = entrance.At("name")!.Get<Label>()!, Thief = entrance.Get<FeatureEntranceView>()!.Icon,
        });
    }

    protected override void OnEnable()
    {
        FeatureSystem.LocksChanged += Refresh;
        listeners.Add<PlunderRewardChestChangedArgs>(PlunderEventName.EVENT_PLUNDER_REWARD_CHEST_CHANGED, OnChanged);
        listeners.Add<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTick);
        // Catches up with whatever changed while nobody was listening.
        Refresh();
    }

    protected override void OnDisable()
    {
        // The event is static and would go on calling a disabled component.
        FeatureSystem.LocksChanged -= Refresh;
        listeners.End();
    }

    private void OnChanged(PlunderRewardChestChangedArgs args) => Refresh();

    /// <summary>While boxes are left nothing can change by time alone; the name does with the language.</summary>
    private void OnTick(TimeArgs args)
    {
        PlaceRow();
        // At zero the state is read again on each tick, which moves the countdown on and notices
        // the first new box.
        if (shown is { AvailableCount: 0 }) Refresh();
    }

    private void Refresh()
    {
        bool isOpen = FeatureEntranceView.IsFeatureOpen(PlunderSystem.FeatureName);
        Pill.Active = Row.Active = Marks.Active = isOpen;
        if (!isOpen)
        {
            // The film hangs on the entrance itself, not in the pill, so it has to be hidden
            // separately.
            Film.Object.Active = false;
            return;
        }
        PlunderRewardChestState state = PlunderSystem.RefreshRewardChestState();
        Film.Object.Active = Timer.Object.Active = state.AvailableCount == 0;
        // Minutes are rounded up: 61 seconds show as 2, and the last second still as 1.
        Count.Text = state.AvailableCount > 0
            ? string.Create(CultureInfo.InvariantCulture, $"{state.AvailableCount}/{state.MaxCount}")
            : LocalizationResolver.GetLocalization("timer:minutes", [((state.SecondsUntilNextRecovery + 59) / 60).ToString(CultureInfo.InvariantCulture)]);
        // The text must be set before its width is asked for. A countdown 70 wide makes a pill of
        // 130 with the text's middle at 83, to the right of the timer.
        float width = state.AvailableCount > 0 ? 92 : 60 + Count.PreferredWidth;
        Pill.Rect.Place(108, 6, width, 46);
        Count.Rect.AnchoredPosition = Count.Rect.AnchoredPosition with { X = state.AvailableCount > 0 ? width / 2 : (width + 36) / 2 };
        PlaceRow();
        // The old state is put aside before it is overwritten, because ShowRow compares the two.
        // When only the seconds have changed, the row is left alone and its animations run on.
        PlunderRewardChestState? before = shown;
        shown = state;
        if (before?.AvailableCount != state.AvailableCount || before?.MaxCount != state.MaxCount) ShowRow(before, state);
    }

    /// <summary>
    /// A name taller than 40 has a second line and pushes the row down by 30, from 174 to 204.
    /// </summary>
    private void PlaceRow() => Row.Rect.Place(RowLeft, Name.PreferredHeight > NameLine ? RowTop + NameLine - 10 : RowTop, RowWidth, RowHeight);

    private void ShowRow(PlunderRewardChestState? before, PlunderRewardChestState state)
    {
        Row.ClearChildren();
        // No hop while boxes fall into their places.
        (time, isPeeking) = (PeekSeconds, false);
        // Boxes are taken from the left. With 3 of 5 left, boxes 0 and 1 are dimmed and box 2 is
        // the next.
        int taken = state.MaxCount - state.AvailableCount;
        // Many boxes move closer together to fit: five in a row 264 wide stand 44.8 apart, from
        // 42.4 to 221.6, while four keep the full 48.
        float middle = Row.Rect.Size.Y / 2, step = MathF.Min(Step, (Row.Rect.Size.X - 40) / state.MaxCount);
        float first = Row.Rect.Size.X / 2 - step * (state.MaxCount - 1) / 2;
        bool isRefilled = before != null && state.AvailableCount > before.Value.AvailableCount;
        for (int i = 0; i < state.MaxCount; i++)
        {
            // The tier goes by how many boxes are left when this one is next: of five, the first
            // asks for 5 and the last for 1.
            PlunderRewardChestTier tier = PlunderSystem.GetRewardRarity(state.MaxCount - i);
            Image box = Row.Icon("box", PictureOf(tier), first + i * step, middle, i == taken ? NextSize : BoxSize);
            if (i < taken) box.Color = KitColors.White.WithAlpha(Taken);
            // After a refill the whole row falls in. After a win only the newly taken boxes fade:
            // from 4 to 3 of 5 that is box 1, while box 0 stays dimmed.
            if (isRefilled) DropIn(box, i * DropStep);
            else if (before is { } last && i < taken && i >= last.MaxCount - last.AvailableCount) _ = FadeOut(box);
        }
    }

    public static string PictureOf(PlunderRewardChestTier tier) => tier switch
    {
        PlunderRewardChestTier.Advanced => "pic_chest_toolbox",
        PlunderRewardChestTier.Superior => "pic_chest_strongbox",
        _ => "pic_chest_lunchbox",
    };

    private static Tween FadeOut(Image box)
    {
        // ShowRow has already dimmed the box, so it is made full again to be seen fading.
        box.Color = KitColors.White;
        return box.TweenAlpha(Taken, 0.6f).WithDelay(0.4f).Unscaled();
    }

    private static void DropIn(Image box, float delay)
    {
        // The resting place is noted before the box is lifted, or it would fall back to the wrong
        // height.
        float place = box.Rect.AnchoredPosition.Y;
        box.Rect.AnchoredPosition += new Vector2(0, DropHeight);
        box.Color = KitColors.White.WithAlpha(0);
        _ = box.TweenAlpha(1, 0.1f).WithDelay(delay).Unscaled();
        // The delays let the boxes land one after another: the fifth starts after 0.32 seconds and
        // rests after 0.56.
        _ = box.Rect.TweenAnchoredY(place, DropSeconds).WithEase(Ease.OutBounce).WithDelay(delay).Unscaled();
    }
}
