/*
 * Fills the reward window of the end page: it fades in, then items, gear and eggs pop up one by
 * one. `PlayAsync` fixes `count`, `scale` and `columns` before the first slot is made, because
 * `PopAsync` works out each place from them and from the number of children in the container.
 * After each wait the run asks `IsShown` and stops if the page has gone, while `OnDisable` empties
 * the rows for the next time.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Tweens;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Rewards;

namespace HammerHatch.Battle;

/// <summary>
/// What a battle has brought, one thing after the other. All of it shows at once: many things are smaller, and stand in two rows. Only
/// more than that scroll sideways.
/// </summary>
public sealed class EndViewReward : Component
{
    /// <summary>Side of a thing at its full size.</summary>
    public const float SlotSize = 168;

    /// <summary>
    /// `Step` is the distance from one thing to the next at full size, 168 and a gap of 19.
    /// </summary>
    private const float SHOW_DURATION = 0.2f, ITEM_CREATE_INTERVAL = 0.1f, PopSeconds = 0.25f, Step = SlotSize + 19, SmallestScale = 0.6f;

    private float scale = 1;
    private int columns, count;

    public required CanvasGroup canvasGroup { get; init; }

    public required SceneObject container { get; init; }

    public required Template prefabGear { get; init; }

    public required Template prefabItem { get; init; }

    /// <summary>Empties the rows and hides them.</summary>
    public void Prepare()
    {
        Tween.KillAll(canvasGroup);
        canvasGroup.Alpha = 0;
        canvasGroup.Interactable = canvasGroup.BlocksInput = false;
        container.ClearChildren();
    }

    public async Task PlayAsync(IReadOnlyList<RewardArgs> items, IReadOnlyList<GearRewardArgs> gears, IReadOnlyList<PetEggRewardArgs> eggs)
    {
        Prepare();
        await canvasGroup.TweenAlpha(1, SHOW_DURATION).Unscaled();
        if (!IsShown()) return;
        canvasGroup.Interactable = canvasGroup.BlocksInput = true;

        // Counted only after building, since entries without a picture drop out; counting the raw
        // rewards would leave holes and push the rows off centre.
        List<RewardDisplayData> first = EndSystem.BuildRewardDisplayData(items, null, null), last = EndSystem.BuildRewardDisplayData(null, null, eggs);
        Vector2 room = container.Parent!.Rect.Size;
        count = first.Count + gears.Count + last.Count;
        (scale, columns) = Arrange(count, room);
        // Never narrower than the window, so that few things stand in its middle; only a wider
        // container can scroll.
        container.Rect.SetSize(room with { X = MathF.Max(room.X, columns * Step * scale) });

        if (!await ShowAsync(first)) return;
        foreach (GearRewardArgs gear in gears)
        {
            SceneObject made = prefabGear.Instantiate(container);
            made.Get<RewardGearViewSlot>()?.Init(gear);
            if (!await PopAsync(made)) return;
        }
        await ShowAsync(last);
    }

    /// <summary>How large so many things are, and how many stand side by side.</summary>
    public static (float Scale, int Columns) Arrange(int count, Vector2 room)
    {
        // In a window of 932 by 240, seven things stand in one row at 0.71. Eight would get 0.62
        // there but 0.64 in two rows, so they take four columns. Seventeen need nine columns, stop
        // at 0.6 and are 1010 wide, which scrolls. Zero gives no columns, which is harmless as
        // nothing pops.
        float alone = ScaleOf(1), paired = ScaleOf(2);
        return alone >= paired ? (MathF.Max(alone, SmallestScale), count) : (MathF.Max(paired, SmallestScale), (count + 1) / 2);

        float ScaleOf(int rows) => MathF.Min(1, MathF.Min(room.X / (Step * MathF.Max(1, (count + rows - 1) / rows)), room.Y / (Step * rows)));
    }

    protected override void OnDisable() => Prepare();

    private async Task<bool> ShowAsync(List<RewardDisplayData> entries)
    {
        foreach (RewardDisplayData entry in entries)
        {
            SceneObject made = prefabItem.Instantiate(container);
            made.Get<RewardViewSlot>()?.Init(entry);
            if (!await PopAsync(made)) return false;
        }
        return true;
    }

    private async Task<bool> PopAsync(SceneObject slot)
    {
        // The new slot is already a child, hence the minus one. A shorter last row is centred by
        // itself: of nine things in five columns, the sixth starts a row of four, 1.5 steps left
        // of the middle and half a step below it.
        int place = container.Children.Count - 1, row = place / columns, inRow = Math.Min(columns, count - row * columns), rows = (count + columns - 1) / columns;
        Vector2 middle = container.Rect.Size / 2 + new Vector2(place % columns - (inRow - 1) / 2f, row - (rows - 1) / 2f) * Step * scale;
        // The rect keeps its full size and only the scale shrinks it, so the corner is half of
        // `SlotSize` from the middle at any scale.
        slot.Rect.Place(middle.X - SlotSize / 2, middle.Y - SlotSize / 2, SlotSize, SlotSize);
        slot.Transform.LocalScale = new Vector2(0.2f * scale);
        _ = slot.Transform.TweenScale(scale, PopSeconds).WithEase(Ease.OutBack).Unscaled();
        AudioManager.PlayEffect("sfx_ui_count", AudioSFXChannel.UI, 0.7f);
        await Wait.Seconds(ITEM_CREATE_INTERVAL);
        return IsShown();
    }

    private bool IsShown() => this.Exists() && Object.ActiveInHierarchy;
}
