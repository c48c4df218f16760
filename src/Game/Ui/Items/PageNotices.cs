/*
 * Passes short texts, missing-item notices and requests for item pages on to the toast and popup
 * managers, and drops a toast quietly when there is no toast manager.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>Tells by toasts and popups.</summary>
internal sealed class PageNotices : INotices
{
    public void Say(string text)
    {
        if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(text);
    }

    public void SayMissing(string itemName, int count) => SayMissingAsync(itemName, count).Forget();

    public bool TryOpenItemInfo(string itemName) =>
        PopupControl.TryOnPlayerPopup(new PopupItemInfoArgs { itemName = itemName });

    private static async Task SayMissingAsync(string itemName, int count)
    {
        // Asked before the load, so that no template is fetched when nothing could show it.
        if (!ToastManager.TryGetInstance(out ToastManager? toasts)) return;
        Template? view = await GameAsset.GetPrefabAsync(ItemSystem.ToastItemMissingAddress);
        toasts.ShowCustom(new UIToastItemMissingArgs { prefab = view, itemName = itemName, num = count });
    }
}
