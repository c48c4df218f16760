using System.Diagnostics.CodeAnalysis;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Buys through a purchase service.</summary>
public class IAPControlOperations : IAPControl
{
    /// <summary>So long the screen stays covered for a store that says nothing. What is paid after all comes by its note.</summary>
    private const float PatienceSeconds = 30;

    private const string UndecidedKey = "toast:purchase_undecided";

    /// <summary>Counts purchases, so that an answer never ends another one than its own.</summary>
    private int number;

    private bool isCovered;

    /// <summary>Who sells; asked for at each purchase.</summary>
    protected virtual IOperationsIapService Service => OperationsIapRuntime.Service;

    /// <summary>
    /// Whether the store stands outside of the game: then the game covers the screen while it works, and knows that it may answer late or
    /// never.
    /// </summary>
    protected virtual bool IsOutside => true;

    public override void OnPurchaseConsumable(string sku, string productID, Action? success, Action? failure)
    {
        if (!TryGetProduct(productID, sku, out OperationsIapProduct? product))
        {
            failure?.Invoke();
            return;
        }
        if (!TryBeginPurchase(sku, productID, success, failure))
        {
            GLog.LogWarning("=== IAPControlOperations: 已有支付进行中，product=" + productID + " ===");
            failure?.Invoke();
            return;
        }
        int purchase = ++number;
        if (IsOutside) BuyOutsideAsync(purchase, product, Note).Forget();
        else Service.PurchaseConsumable(product, result => End(purchase, product, result));
    }

    private async Task BuyOutsideAsync(int purchase, OperationsIapProduct product, PurchaseNote? note)
    {
        MessageControl.OnLoading();
        isCovered = true;
        if (Service.IsUndecided(product) || (note != null && !await PurchaseNotes.KeepAsync(note)))
        {
            End(purchase, product, OperationsIapPurchaseResult.Failed);
            return;
        }
        Service.PurchaseConsumable(new OperationsIapProduct(product.ProductId, product.Sku, product.PriceUsd) { PurchaseId = note?.purchaseId ?? "" },
            result => End(purchase, product, result));
        await Wait.UnscaledSeconds(PatienceSeconds);
        if (note != null) End(purchase, product, OperationsIapPurchaseResult.Failed);
        // Without a note only its callbacks know what to do with a late answer: so it goes on, but not before the player's eyes.
        else if (purchase == number && IsPurchaseInProgress) Uncover();
    }

    private void Uncover()
    {
        if (isCovered) MessageControl.CloseLoading();
        isCovered = false;
    }

    private void End(int purchase, OperationsIapProduct product, OperationsIapPurchaseResult result)
    {
        if (!this.Exists() || purchase != number || !IsPurchaseInProgress) return;
        Uncover();
        if (result == OperationsIapPurchaseResult.Completed)
        {
            OnPurchaseConsumableSucceed();
            return;
        }
        if (result == OperationsIapPurchaseResult.Cancelled) GLog.Log("=== IAPControlOperations: 玩家取消支付，product=" + product.ProductId + " ===");
        else if (Service.IsUndecided(product)) ToastManager.Say(UndecidedKey);
        OnPurchaseConsumableFailed();
    }

    public override string GetLocalPriceString(string? productID) =>
        TryGetProduct(productID, null, out OperationsIapProduct? product) && Service.GetLocalizedPrice(product) is { } price && !string.IsNullOrWhiteSpace(price) ? price : "";

    public override void OnRestorePurchase()
    {
        MessageControl.OnLoading();
        Service.RestorePurchases(_ => MessageControl.CloseLoading());
    }

    private static bool TryGetProduct(string? productID, string? requestedSku, [NotNullWhen(true)] out OperationsIapProduct? product)
    {
        product = null;
        if (!AllIap.TryGet(productID, out _, out SKUData? sku))
        {
            GLog.LogError("=== IAPControlOperations: IAP商品不存在或配置不完整，product=" + productID + " ===");
            return false;
        }
        if (!string.IsNullOrWhiteSpace(requestedSku) && !string.Equals(requestedSku, sku.skuID, StringComparison.Ordinal))
        {
            GLog.LogError("=== IAPControlOperations: 请求SKU与IAP配置不一致，product=" + productID + ", request=" + requestedSku + ", configured=" + sku.skuID + " ===");
            return false;
        }
        var found = new OperationsIapProduct(productID, sku.skuID, sku.priceUSD);
        if (!found.IsValid(out string error))
        {
            GLog.LogError("=== IAPControlOperations: IAP商品配置非法，product=" + productID + ", error=" + error + " ===");
            return false;
        }
        product = found;
        return true;
    }
}
