using System.Diagnostics.CodeAnalysis;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Buys through a purchase service.</summary>
public class IAPControlOperations : IAPControl
{
    /// <summary>Who sells; asked for at each purchase.</summary>
    protected virtual IOperationsIapService Service => OperationsIapRuntime.Service;

    /// <summary>Whether the store has no pages of its own here, so that the game covers the screen while it works.</summary>
    protected virtual bool CoversScreen => true;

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
        if (CoversScreen) MessageControl.OnLoading();
        Service.PurchaseConsumable(product, result =>
        {
            if (CoversScreen) MessageControl.CloseLoading();
            if (result == OperationsIapPurchaseResult.Completed)
            {
                OnPurchaseConsumableSucceed();
                return;
            }
            if (result == OperationsIapPurchaseResult.Cancelled) GLog.Log("=== IAPControlOperations: 玩家取消支付，product=" + productID + " ===");
            OnPurchaseConsumableFailed();
        });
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
