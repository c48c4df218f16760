/*
 * Shows what the game says about items: the info and buying popups, coins flying to the header,
 * and hints. Each place calls the game's own controls with made-up amounts instead of walking to a
 * page, and the info and gain places take another item as their first word.
 */
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

internal sealed class ItemInfoPlace : IShotPlace
{
    public string Name => "popup_item_info";

    public string? Popup => Name;

    public void Go(ShotGame game, string[] args) => ItemControl.TryOpenItemInfoPopup(args.FirstOrDefault(ItemConstant.CURRENCY_HAMMER));
}

internal sealed class ItemBuyPlace : IShotPlace
{
    public string Name => "popup_item_buy";

    public string? Popup => Name;

    public void Go(ShotGame game, string[] args)
    {
        // The trade is made up here: 10 coins for 1 gem, with a limit of 10. The wait must come
        // before btn_add, which is in the popup.
        PopupControl.OpenInternal(new PopupItemBuyArgs
        {
            rewardItemName = ItemConstant.CURRENCY_COIN,
            rewardItemCount = 10,
            costItemName = ItemConstant.CURRENCY_GEM,
            costItemCount = 1,
            limitCount = 10,
        });
        game.Until(() => PopupControl.HasActivePopup, "the popup opens");
        game.Press("btn_add");
    }
}

/// <summary>Coins on their way to the header: "shot item-gain --at 0.2,0.5,0.9" follows them.</summary>
internal sealed class ItemGainPlace : IShotPlace
{
    public string Name => "item-gain";

    public void Go(ShotGame game, string[] args)
    {
        // change has a value only when the gain succeeds, so Value is read behind that test;
        // otherwise nothing flies and the shot merely waits.
        if (ItemControl.TryGainItem(args.FirstOrDefault(ItemConstant.CURRENCY_COIN), 500, out ItemBalanceChange? change)) UIItemGainPresenter.Present(change.Value);
        game.Wait(.6f);
    }
}

/// <summary>A look into a chest, and a word about what is missing.</summary>
internal sealed class ItemTipsPlace : IShotPlace
{
    public string Name => "item-tips";

    public void Go(ShotGame game, string[] args)
    {
        ItemControl.ShowNotEnoughItemToast(ItemConstant.CURRENCY_HAMMER, 3);
        // Called right after the toast, without a wait between them, so that both can be seen in
        // one picture.
        TooltipControl.ShowItemHub([new("item_currency_coin", 250, Rarity.Common), new("item_mat_pet_food", 6, Rarity.Common), new("item_token_gacha", 1, Rarity.Common)],
            new Vector2(800, 840), Direction.Up);
        game.Wait(.6f);
    }
}
