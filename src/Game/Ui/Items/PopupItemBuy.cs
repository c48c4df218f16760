/*
 * Sells an offer in units: the player picks a number, sees the total price and confirms. Build
 * puts the popup together and wires its buttons; OnOpen takes the offer from the arguments and
 * starts at one unit. Every button that changes buyCount ends in RefreshPrice, which redraws
 * count, yield and price from it. OnClickConfirm pays through ItemControl.UseItem, whose callback
 * runs Deliver, and Deliver hands out the goods or gives the payment back.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>An offer of which one takes as many as one wants.</summary>
public sealed class PopupItemBuyArgs() : PopupArgs(PopupItemBuy.Address)
{
    public string rewardItemName = "";

    /// <summary>What one unit holds.</summary>
    public int rewardItemCount;

    public string costItemName = "";

    /// <summary>What one unit costs.</summary>
    public int costItemCount;

    /// <summary>Most units at once.</summary>
    public int limitCount;

    /// <summary>Gives the goods for the paid number of units; without it the reward is added to the player's items.</summary>
    public Action<int>? action;
}

/// <summary>Lets the player choose how many units to buy, and sells them.</summary>
public sealed class PopupItemBuy : PopupBase
{
    public const string Address = "popup_item_buy";

    private PopupItemBuyArgs? popupBuyArgs;
    /// <summary>
    /// haveCount is what the player owned of the currency at opening or after the last sale; it is
    /// used to colour the price, not to decide whether the purchase goes through.
    /// </summary>
    private int buyCount, haveCount;

    public required ItemViewSlot itemViewSlot { get; init; }

    public required Label textTitle { get; init; }

    public required Label textBuyCount { get; init; }

    /// <summary>What comes of it, and the limit.</summary>
    public required Label textLine { get; init; }

    public required Label textPrice { get; init; }

    public required Image imgCost { get; init; }

    /// <summary>The row of price and icon.</summary>
    public required RectTransform rectTransform { get; init; }

    /// <summary>Units that are chosen.</summary>
    public int BuyCount => buyCount;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        buyCount = 1;
        popupBuyArgs = args as PopupItemBuyArgs;
        // Arguments of another kind leave the offer null; RefreshPrice and OnClickConfirm then do
        // nothing.
        if (popupBuyArgs is not { } offer) return;
        itemViewSlot.Init(offer.rewardItemName, offer.rewardItemCount);
        if (ItemControl.GetItemData(offer.rewardItemName) is { } item) textTitle.Say(item.displayNameKey);
        imgCost.ShowIcon(ItemUtility.GetItemIcon(offer.costItemName));
        haveCount = ItemControl.GetItemNum(offer.costItemName);
        RefreshPrice();
    }

    public void OnReduce()
    {
        if (buyCount <= 1) return;
        buyCount--;
        RefreshPrice();
    }

    public void OnAdd()
    {
        // With a limit of 5, a tap at 4 gives 5 and a tap at 5 only shows the notice. Without an
        // offer the comparison with null is false, so the notice comes as well.
        if (buyCount < popupBuyArgs?.limitCount)
        {
            buyCount++;
            RefreshPrice();
        }
        else ToastManager.Instance.Show(LocalizationResolver.GetLocalization("popup/popup_buy_item_limit"));
    }

    public void OnMax()
    {
        buyCount = popupBuyArgs?.limitCount ?? 1;
        RefreshPrice();
    }

    public void OnClickConfirm()
    {
        if (popupBuyArgs is not { } offer) return;
        // Fixed here, so that the goods match the payment even if buyCount changes before the
        // callback runs.
        int units = buyCount;
        ItemControl.UseItem(offer.costItemName, Times(offer.costItemCount, units), () => Deliver(offer, units));
    }

    /// <summary>
    /// Runs once the price is paid. The offer's own action comes first and replaces the usual gain;
    /// only without one is the reward added and presented here.
    /// </summary>
    private void Deliver(PopupItemBuyArgs offer, int units)
    {
        if (offer.action != null) offer.action(units);
        else if (ItemControl.TryGainItem(offer.rewardItemName, Times(offer.rewardItemCount, units), out ItemBalanceChange? gain)) UIItemGainPresenter.Present(gain.Value);
        else
        {
            // The player has no room for more of it, or it is no item: nobody pays for nothing.
            ItemControl.GainItem(offer.costItemName, Times(offer.costItemCount, units));
            // The popup stays open after a refund, so the player can choose again or leave.
            return;
        }
        haveCount = ItemControl.GetItemNum(offer.costItemName);
        OnClose();
    }

    private void RefreshPrice()
    {
        if (popupBuyArgs is not { } offer) return;
        textBuyCount.Text = Plain(buyCount);
        textLine.Say("popup_item_buy:line", UILocalizationArgument.Raw(Plain(Times(offer.rewardItemCount, buyCount))), UILocalizationArgument.Raw(Plain(offer.limitCount)));
        textPrice.Text = UtilityTextFormat.ColorTextOwn(Times(offer.costItemCount, buyCount), haveCount);
        // A new number can change the width of the price, so the row with its icon is laid out
        // again.
        StartRoutine(Layout.RebuildNextFrame(rectTransform));
    }

    /// <summary>
    /// Multiplies as long and clamps, since an int product could wrap: 2,000,000 times 2,000 is
    /// 4,000,000,000 and becomes 2,147,483,647 instead of a negative price.
    /// </summary>
    private static int Times(int count, int units) => (int)Math.Clamp((long)count * units, int.MinValue, int.MaxValue);

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    public static SceneObject Build()
    {
        // Declared ahead because the price button is made before the popup, which needs that
        // button's parts. The click handler reads the variable only when it is tapped, and by then
        // it is set.
        PopupItemBuy? popup = null;
        PopupFrame frame = FrameKit.Popup(Address, Words.Plain(), PopupSize.Small, 780);
        SceneObject panel = frame.Panel;
        panel.Sit("pet_water_uncommon", 124, 20, 0.66f);
        panel.Glow(432, 204, 190, Rgba.Hex("FFCB3D").WithAlpha(0.47f));
        SceneObject number = panel.Plate("number", "text_field", 242, 352, 200, 116).Object;
        PriceTag price = frame.FootPrice("btn_buy", ButtonLook.Primary, "button:buy", "", clicked: () => popup!.OnClickConfirm());
        // The number is green or red: on yellow it reads in a light line.
        price.Line = KitColors.White;
        popup = frame.Root.Add(new PopupItemBuy
        {
            itemViewSlot = panel.ItemSlot("slot", 324, 96, 216),
            textTitle = frame.Title!,
            textBuyCount = number.Note("text", Words.Plain(), 100, 56, 170, 64, align: TextAlign.Center),
            textLine = panel.Note("line", Words.Plain(), 432, 514, 760, 32, KitColors.Quiet, TextAlign.Center),
            imgCost = price.Icon,
            textPrice = price.Number,
            rectTransform = price.Rect,
            closeAnimator = frame.Root.Get<Engine.Animation.Animator>(),
        });
        // These buttons have to follow the assignment of popup, because popup.OnReduce and its
        // like bind to the object at this moment.
        Hold(panel.RoundButton("btn_reduce", "icon_glyph_minus", 156, 410, 124, share: 0.5f), popup.OnReduce);
        Hold(panel.RoundButton("btn_add", "icon_glyph_plus", 528, 410, 124, share: 0.5f), popup.OnAdd);
        panel.Button("btn_max", ButtonLook.Secondary, "button:max", 618, 358, 176, 104, popup.OnMax);
        return frame.Root;

        void Hold(Button button, Action step) => button.Clicked += button.Object.Add(new HoldRepeater { Step = () => Changes(step) }).OnClick;

        // Reports whether the step moved the count: OnReduce at 3 gives 2 and true, at 1 it leaves
        // 1 and gives false.
        bool Changes(Action step)
        {
            int before = popup.BuyCount;
            step();
            return popup.BuyCount != before;
        }
    }
}
