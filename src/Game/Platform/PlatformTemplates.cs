using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>Templates that stand between the player and a film or a purchase.</summary>
public static class PlatformTemplates
{
    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(AdControl.POPUP_AD_TICKET, PopupAdTicket.Build);
        shelf.Add(PopupAdFilm.Address, PopupAdFilm.Build);
        shelf.Add(PopupIAPConfirm.Address, PopupIAPConfirm.Build);
        shelf.Add(PopupPurchaseTest.Address, PopupPurchaseTest.Build);
    }
}
