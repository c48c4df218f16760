/*
 * Registers builder methods on the shelf, each under the address by which its object is requested.
 * The methods are passed and not called, so nothing is built at this point.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>Templates that belong to no feature: the root, covers, messages, shared popups.</summary>
public static class UiTemplates
{
    public static void AddTo(TemplateShelf shelf)
    {
        shelf.Add(UiRoot.Address, UiRoot.Build);
        // The addresses of covers and messages are plain text, so whoever renames one has to
        // search for its users by that text; the popups below take theirs from the classes
        // concerned.
        shelf.Add("ui_acting", CoverTemplates.Acting);
        shelf.Add("ui_transit", CoverTemplates.Transit);
        shelf.Add("msg_confirm", MessageTemplates.Confirm);
        shelf.Add("msg_generic", MessageTemplates.Generic);
        shelf.Add("msg_loading", MessageTemplates.Loading);
        shelf.Add("msg_restart", MessageTemplates.Restart);
        shelf.Add("msg_timeout", MessageTemplates.Timeout);
        shelf.Add("msg_open_already", MessageTemplates.OpenAlready);
        shelf.Add(PopupHowToPlay.Address, PopupHowToPlay.Build);
        ShowcaseTemplates.AddTo(shelf);
        shelf.Add(UIFlyerSystem.FLYER_PREFAB_KEY, FlyerTemplates.Item);
        shelf.Add(UIFlyerSystem.IMPACT_PREFAB_KEY, FlyerTemplates.Impact);
        shelf.Add(PopupItemBuy.Address, PopupItemBuy.Build);
        shelf.Add(PopupRarityUtility.PopupName, PopupRarity.Build);
        shelf.Add(ItemSystem.ToastItemMissingAddress, ToastItemMissingView.Build);
    }
}
