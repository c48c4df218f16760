using HammerHatch.Core;

namespace HammerHatch.Workbench.Shot.Places;

internal sealed class ItemInfoPlace : IShotPlace
{
    public string Name => "popup_item_info";

    public void Go(ShotGame game, string[] args) => ItemControl.TryOpenItemInfoPopup(args.FirstOrDefault(ItemConstant.CURRENCY_HAMMER));
}
