/*
 * Offers up to three rivals on cards and turns a tap on one into a challenge. OnOpen looks up the
 * arena system and subscribes to it, OnClosed undoes both, and Refresh fills the cards from the
 * system's candidates. A tap reaches OnSlot, which either passes the rival straight to the system
 * or lets ChallengeAsync play the ribbon's flight first. The flag isChosen is shared by both paths
 * and by the newcomer handler, so neither a second tap nor a reshuffle disturbs a choice under
 * way.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Arena;

public sealed class ArenaChallengeArgs() : PopupArgs(ArenaChallenge.PopupName);

/// <summary>Three neighbours on the ladder, to pick one and fight him for a ribbon.</summary>
public sealed class ArenaChallenge : PopupBase<ArenaChallengeArgs>
{
    public const string PopupName = "popup_arena_challenge";

    private const float FlightSeconds = 0.35f;

    private ArenaSystem? system;
    private bool isChosen;

    public required IReadOnlyList<ArenaChallengeSlot> slots { get; init; }

    /// <summary>Ribbons for today.</summary>
    public required Label textKeyCount { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        isChosen = false;
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, change =>
        {
            if (change.itemName == ItemConstant.KEY_ARENA) RefreshKeyCount();
        });
        // If no system is found the field stays null; Refresh then gets no rivals and closes the
        // popup.
        if (ArenaSystem.TryGetInstance(out system)) system.RoomPopulationChanged += OnRoomPopulationChanged;
    }

    public override void OnClosed()
    {
        if (system != null) system.RoomPopulationChanged -= OnRoomPopulationChanged;
        system = null;
        base.OnClosed();
    }

    public override void Refresh()
    {
        RefreshKeyCount();
        List<ArenaChallengeOpponent> rivals = system?.GetChallengeCandidates(slots.Count) ?? [];
        // With fewer than three there are fewer cards, and nobody stands there twice.
        rivals = [.. rivals.DistinctBy(static rival => rival.Robot.Index)];
        // The loop below still runs after closing: each slot gets null and hides. With two rivals,
        // slots 0 and 1 are filled and slot 2 hides.
        if (rivals.Count == 0) OnClose();
        for (int i = 0; i < slots.Count; i++) slots[i].SetData(rivals.ElementAtOrDefault(i));
    }

    private void RefreshKeyCount() => textKeyCount.ShowKeys(ItemConstant.KEY_ARENA);

    /// <summary>Newcomers take their place in the cards, but not under a finger: a tap counts for whom it began on.</summary>
    private void OnRoomPopulationChanged(IReadOnlyList<int> newcomers)
    {
        if (!isChosen && !slots.Any(static slot => slot.button.IsPressed || slot.Object.Get<Button>()!.IsPressed)) Refresh();
    }

    private void OnSlot(ArenaChallengeSlot slot)
    {
        // The rival is taken from the slot here, so refilling the card during the flight does not
        // change who is challenged.
        if (isChosen || IsClosing || system == null || slot.opponent is not { } rival) return;
        // Without a ribbon the system says so.
        if (ItemControl.CountOwned(ItemConstant.KEY_ARENA) < 1) system.Challenge(rival);
        else ChallengeAsync(slot, rival).Forget();
    }

    private async Task ChallengeAsync(ArenaChallengeSlot slot, ArenaChallengeOpponent rival)
    {
        // Remembered before the wait: if Opening differs afterwards, the tap belongs to an earlier
        // opening and must not start a fight.
        int opening = Opening;
        isChosen = true;
        try
        {
            slot.Jump();
            FlyRibbon(slot.button.Rect);
            // The same length as the tween in FlyRibbon, also in unscaled time, so the challenge
            // follows the ribbon's arrival.
            await Wait.UnscaledSeconds(FlightSeconds);
            if (opening == Opening && this.Exists() && !IsClosing) system?.Challenge(rival);
        }
        finally { isChosen = false; }
    }

    /// <summary>The ribbon flies from its pill to the button.</summary>
    private void FlyRibbon(RectTransform goal)
    {
        SceneObject pill = textKeyCount.Object.Parent!;
        Image ribbon = pill.Icon("ribbon", "icon_" + ItemConstant.KEY_ARENA, 32, pill.Rect.Size.Y / 2, 84);
        // Popup and card can go during the flight, so both ends are checked before they are
        // touched.
        _ = ribbon.Transform.TweenPosition(new Vector3(goal.ToWorld(goal.LocalRect.Center), 0), FlightSeconds).WithEase(Ease.InQuad).Unscaled().OnComplete(() =>
        {
            if (ribbon.Exists()) ribbon.Object.Destroy();
            if (goal.Object.Exists()) goal.Object.Pop();
        });
    }

    internal static SceneObject Build()
    {
        // The tap handlers capture this variable, which is null until the last line of Build sets
        // it; they must not run earlier.
        ArenaChallenge? popup = null;
        PopupFrame frame = FrameKit.Popup(PopupName, "arena:who_is_next", PopupSize.Medium, 1130);
        const float side = ((float)PopupSize.Medium - ArenaChallengeSlot.Width) / 2;
        Label keys = frame.Panel.Held("key", "icon_" + ItemConstant.KEY_ARENA, (float)PopupSize.Medium / 2, 126, 224, 76);
        // Tops lie at 188, 476 and 764; with cards 270 high that leaves gaps of 18.
        ArenaChallengeSlot Slot(int i) => ArenaChallengeSlot.Build(frame.Panel, side, 188 + 288 * i, isEven: i == 1, slot => popup!.OnSlot(slot));
        ArenaChallengeSlot[] slots = [Slot(0), Slot(1), Slot(2)];
        // Whoever wants none of them taps beside the cards.
        frame.Panel.Add(new Button()).Clicked += () => popup!.OnClose();
        return (popup = frame.Root.Add(new ArenaChallenge { slots = slots, textKeyCount = keys })).Object;
    }
}
