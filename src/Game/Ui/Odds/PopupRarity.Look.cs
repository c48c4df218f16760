/*
 * Builds the popup's object tree and sets those parts of its look that follow from the snapshot.
 * Build makes the panel, the container of the rows, the bar and the buttons, hands them to a new
 * PopupRarity and connects the clicks. Dress runs as the last step of Refresh and reads what that
 * has just written: whether the upgrade button can be touched, and how wide the time text is.
 */
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

public sealed partial class PopupRarity
{
    private const float Width = 936, Height = 1330, HeightWithoutActions = 1010;

    /// <summary>Where the clock sits on the running bar.</summary>
    private const float RunningClock = 66;

    /// <summary>The parchment; lower where nothing can be done.</summary>
    public required RectTransform panel { get; init; }

    /// <summary>What is paid with.</summary>
    public required Image imgUpgradeCost { get; init; }

    /// <inheritdoc cref="imgUpgradeCost"/>
    public required Image imgSkipCost { get; init; }

    /// <summary>Heading of the next level's chances.</summary>
    public required SceneObject objNextTitle { get; init; }

    /// <summary>The clock beside the time that an upgrade takes.</summary>
    public required SceneObject objClock { get; init; }

    /// <summary>Says that an upgrade is finished.</summary>
    public required SceneObject objReady { get; init; }

    /// <summary>What only the look of this popup needs.</summary>
    private void Dress(PopupRarityArgs args, PopupRaritySnapshot state)
    {
        // Time and clock show while there is something to start or to wait for: they are hidden in
        // a read-only popup, at the highest level and once the upgrade is ready to confirm.
        bool hasActions = args.tryStartUpgrade != null || args.trySkipUpgrade != null || args.tryConfirmUpgrade != null, isTimed = hasActions && !state.IsReadyToConfirm && !state.IsMaxLevel;
        float height = hasActions ? Height : HeightWithoutActions;
        // Both heights keep the centre at 540, 930: the corner is 72, 265 with actions (930 - 1330
        // / 2) and 72, 425 without (930 - 1010 / 2).
        panel.Place(540 - Width / 2, 930 - height / 2, Width, height);
        objNextTitle.Show(state.ShowNextChance);
        objReady.Show(state.IsReadyToConfirm && args.tryConfirmUpgrade != null);
        objClock.Show(isTimed);
        buttonUpgrade.SetLook(buttonUpgrade.Interactable ? ButtonLook.Primary : ButtonLook.Disabled);
        // At the highest level the label holds MaxText instead of a price, so no item icon is
        // looked up for it.
        imgUpgradeCost.ShowIcon(state.IsMaxLevel ? default : ItemUtility.GetItemIcon(args.upgradeCostItemName));
        imgSkipCost.ShowIcon(ItemUtility.GetItemIcon(args.skipCostItemName));
        textRemainingTime.Object.Show(isTimed);
        // White on the bar, brown on parchment.
        textRemainingTime.Color = state.IsUpgrading ? KitColors.White : KitColors.Soft;
        textRemainingTime.OutlineWidth = state.IsUpgrading ? 3.3f : 0;
        // Off the bar the clock stands 32 left of the centred text, whose width changes: for a
        // text 100 wide, 468 - 50 - 32 = 386. The text must therefore be set before this.
        objClock.Rect.AnchoredPosition = objClock.Rect.AnchoredPosition with { X = state.IsUpgrading ? RunningClock : Width / 2 - textRemainingTime.PreferredWidth / 2 - 32 };
        objClock.Transform.LocalScale = new Vector2(state.IsUpgrading ? 1.5f : 1);
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(PopupRarityUtility.PopupName, "popup_rarity:title", Width, Height);
        SceneObject panel = frame.Panel;
        panel.Sit("pet_fire_common", 118, 20, 0.66f);
        panel.Note("now", "popup_rarity:now", 594, 108, 180, 28, KitColors.Quiet, TextAlign.Center);
        Label next = panel.Note("next_title", "popup_rarity:next", 796, 108, 180, 28, KitColors.Quiet, TextAlign.Center);
        // Room for seven rows of 108 with six gaps of 10: 756 + 60 = 816. The rows end at 952,
        // which is within the lower panel too.
        SceneObject rows = panel.Box("rows", 54, 136, 828, 816);
        rows.Add(new VerticalLayout { Spacing = 10 });

        SceneObject progress = panel.Box("xp", 54, 1028, 828, 56);
        Image fill = progress.Bar("bar", 0, 0, 828, 56, "legendary");
        Image clock = panel.Icon("clock", "icon_glyph_timer", 372, 1054, 46);
        Label time = panel.Note("text_remaining_time", Words.Plain(), 468, 1055, 560, 30, align: TextAlign.Center);
        Label ready = panel.Note("ready", "popup_rarity:ready", 468, 1062, 800, 30, KitColors.Quiet, TextAlign.Center);

        (Button upgrade, Label price, Image cost) = PriceButton(panel, "button_upgrade", "button:improve", 1100, 152);
        (Button skip, Label skipPrice, Image skipCost) = PriceButton(panel, "button_skip", "button:hurry", 1118, 140);
        // Lies exactly where the skip button does, and over most of the upgrade button; Refresh
        // decides by the state which of them shows.
        Button confirm = panel.Button("btn_confirm_upgrade", ButtonLook.Primary, "button:finish", 198, 1118, 540, 140);
        confirm.Object.RedDot(530, 8, 46);
        PopupRarity popup = frame.Root.Add(new PopupRarity
        {
            closeAnimator = frame.Root.Get<Engine.Animation.Animator>(),
            raritySlotRoot = rows,
            raritySlotTemplate = PopupRaritySlot.Build,
            buttonUpgrade = upgrade,
            textUpgradeCost = price,
            buttonSkip = skip,
            textSkipCost = skipPrice,
            buttonConfirmUpgrade = confirm,
            upgradeProgressRoot = progress,
            upgradeProgress = fill,
            objUpgradeRedDot = upgrade.Object.RedDot(530, 8, 46).Object,
            panel = panel.Rect,
            imgUpgradeCost = cost,
            imgSkipCost = skipCost,
            objNextTitle = next.Object,
            objClock = clock.Object,
            objReady = ready.Object,
            textRemainingTime = time,
        });
        // Connected last, since the handlers are methods of the popup made above.
        upgrade.Clicked += popup.OnButtonUpgrade;
        skip.Clicked += popup.OnButtonSkip;
        confirm.Clicked += popup.OnButtonConfirmUpgrade;
        return frame.Root;
    }

    private static (Button, Label, Image) PriceButton(SceneObject panel, string name, Words word, float y, float height)
    {
        Button button = panel.PriceButton(name, ButtonLook.Primary, word, "", 198, y, 540, height);
        // Relies on panel.PriceButton putting a PriceTag on the button; its empty number is filled
        // in by Refresh.
        PriceTag price = button.Object.Find<PriceTag>()!;
        return (button, price.Number, price.Icon);
    }
}
