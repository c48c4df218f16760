using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>Shows an offer in the popup of its kind.</summary>
public sealed class PromoPopupArgs : PopupArgs
{
    public string seriesId = "";
}
