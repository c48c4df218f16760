namespace HammerHatch.Ui;

/// <summary>Says that an item is missing, and how many of it.</summary>
public sealed class UIToastItemMissingArgs : UIToastCustomArgs
{
    public string itemName = "";
    public int num;
}

/// <summary>Asks for the page that describes an item.</summary>
public sealed class PopupItemInfoArgs() : PopupArgs(ItemSystem.POPUP_ITEM_INFO)
{
    public string itemName = "";
}
