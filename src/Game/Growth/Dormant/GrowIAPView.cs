/*
 * Lets the player choose between two cards, a permanent skip and one for the current turn, and
 * asks GrowSystem to unlock the chosen one. Build lays out the popup and wires its clicks; OnOpen
 * then decides on each opening whether there is anything to offer and which cards are shown.
 * Select keeps SelectedType and the look of both cards in step, and OnButtonTake acts on that
 * choice.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Growth;

/// <summary>Offers to take what films would bring without a film: for good, or for this turn. It costs nothing.</summary>
public sealed class GrowIAPView : PopupBase
{
    public const string Address = "popup_grow_skip";

    /// <summary>
    /// Both cards fill the width evenly: 48 + 406 ends at 454, the second runs from 482 to 888, and
    /// 48 remain on the right.
    /// </summary>
    private const float CardWidth = 406, Width = 936, ForeverX = 48, TurnX = 482;

    /// <summary>
    /// True from the press until a refusal or the next opening, so a further press cannot unlock
    /// twice.
    /// </summary>
    private bool isUnlocking;

    public required SceneObject Forever { get; init; }

    public required SceneObject ThisTurn { get; init; }

    public GrowAdSkipType SelectedType { get; private set; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        isUnlocking = false;
        if (!GrowSystem.TryGetInstance(out GrowSystem? system))
        {
            GLog.LogError("=== GrowIAPView: GrowSystem is not initialized ===");
            OnClose();
            return;
        }
        // With the permanent skip owned there is nothing left to offer.
        if (system.HasPermanentAdSkip)
        {
            OnClose();
            return;
        }
        bool canTakeTurn = !system.HasCurrentTurnAdSkip;
        ThisTurn.Active = canTakeTurn;
        // Alone, the card moves to the middle: (936 - 406) / 2 = 265. The place is set on each
        // opening, since the turn's card may be back by then.
        Forever.Rect.Place(canTakeTurn ? ForeverX : (Width - CardWidth) / 2, 220, CardWidth, 420);
        Select(GrowAdSkipType.Permanent);
    }

    public void Select(GrowAdSkipType type)
    {
        // A hidden card cannot be chosen; OnOpen therefore sets its visibility before it selects.
        if (type == GrowAdSkipType.CurrentTurn && !ThisTurn.Active) return;
        SelectedType = type;
        Mark(Forever, type == GrowAdSkipType.Permanent);
        Mark(ThisTurn, type == GrowAdSkipType.CurrentTurn);
    }

    public void OnButtonTake()
    {
        if (isUnlocking || !GrowSystem.TryGetInstance(out GrowSystem? system)) return;
        isUnlocking = true;
        if (system.TryUnlockAdSkip(SelectedType))
        {
            AudioManager.PlayEffect("sfx_ui_reward");
            // The guard stays set after success; OnOpen releases it.
            OnClose();
        }
        else isUnlocking = false;
    }

    /// <summary>
    /// Finds the parts by name, so "icon" and "name" must match what Card calls them in Build.
    /// </summary>
    private static void Mark(SceneObject card, bool isChosen)
    {
        card.At("chosen")!.Active = isChosen;
        card.At("icon")!.Get<Image>()!.Color = KitColors.White.WithAlpha(isChosen ? 1 : 0.6f);
        card.At("name")!.Get<Label>()!.Color = isChosen ? KitColors.Soft : KitColors.Quiet;
    }

    internal static SceneObject Build()
    {
        // The click handlers capture this variable, not its value. It is null while the cards are
        // built, because the view requires both of them, and is filled before anyone can click.
        GrowIAPView? popup = null;
        PopupFrame frame = FrameKit.Popup(Address, "grow:no_films", PopupSize.Medium, 880);
        frame.Body.Sit("pet_fire_uncommon", 262, 510, 0.64f);
        frame.Panel.Paragraph("line", "grow:skip_line", 58, 92, 820, 110, 34, align: TextAlign.Center, stand: TextStand.Middle);
        SceneObject forever = Card("btn_forever", ForeverX, "icon_glyph_star", "grow:skip_forever", "grow:skip_forever_line", GrowAdSkipType.Permanent);
        SceneObject turn = Card("btn_this_turn", TurnX, "icon_glyph_video", "grow:skip_turn", "grow:skip_turn_line", GrowAdSkipType.CurrentTurn);
        frame.FootButton("btn_take", ButtonLook.Primary, "grow:skip_take", clicked: () => popup!.OnButtonTake());
        popup = frame.Root.Add(new GrowIAPView { Forever = forever, ThisTurn = turn });
        return frame.Root;

        SceneObject Card(string name, float x, string icon, Words title, Words line, GrowAdSkipType type)
        {
            SceneObject card = frame.Panel.Card(name, x, 220, CardWidth, 420).Object;
            card.Icon("icon", icon, CardWidth / 2, 110, 130);
            card.Note("name", title, CardWidth / 2, 234, CardWidth - 40, 44, align: TextAlign.Center);
            card.Paragraph("line", line, 28, 276, CardWidth - 56, 124, 32, KitColors.Quiet, TextAlign.Center);
            card.Chosen(8, tick: true);
            card.MakeButton().Clicked += () => popup!.Select(type);
            return card;
        }
    }
}
