/*
 * Buys, prices and restores products through the SDK, and asks KVUIAP about purchases that are
 * undecided or paid. A product is checked for null and validity before a purchase or a price query
 * reaches the SDK. Purchases and restores answer through a OnceOnly, so an exception after an
 * early SDK answer does not produce a second one.
 */
using HammerHatch.Platform;

namespace HammerHatch.Sdk.Game;

/// <summary>Purchases through the publisher's SDK.</summary>
public sealed class KorvoOperationsIapService : IOperationsIapService
{
    private const string Type = nameof(KVCOPSStyle.inApp);

    public void PurchaseConsumable(OperationsIapProduct? product, Action<OperationsIapPurchaseResult>? callback)
    {
        var once = new OnceOnly<OperationsIapPurchaseResult>(callback);
        if (product == null) GLog.LogError("=== Korvo IAP: 商品配置为空 ===");
        else if (!product.IsValid(out string error)) GLog.LogError("=== Korvo IAP: 商品配置非法，error=" + error + " ===");
        else
        {
            try
            {
                // Anything but completed and canceled counts as failed, including result kinds
                // added later.
                Korvo.KorvoSDK.IapBuy(product.PriceKey, Type, result => once.Invoke(result switch
                {
                    KVResultIapType.completed => OperationsIapPurchaseResult.Completed,
                    KVResultIapType.canceled => OperationsIapPurchaseResult.Cancelled,
                    _ => OperationsIapPurchaseResult.Failed,
                }), product.PurchaseId);
                // Leaves before the failure below, because the answer is now up to the SDK.
                return;
            }
            catch (Exception exception) { GLog.LogError("=== Korvo IAP: 发起支付异常，product=" + product.ProductId + " ===\n" + exception); }
        }
        // Reached with a missing or invalid product and after an exception, so the caller hears an
        // end in these cases too.
        once.Invoke(OperationsIapPurchaseResult.Failed);
    }

    /// <summary>
    /// A product for which the strategy has no buy id counts as not undecided.
    /// </summary>
    public bool IsUndecided(OperationsIapProduct product) => KVOPStrategy.Instance.GetBuyID(Type, product.PriceKey) is { Length: > 0 } id && KVUIAP.IsUndecided(id);

    /// <summary>
    /// Copied into a list of its own, so a caller may confirm purchases while walking through it.
    /// </summary>
    public IReadOnlyList<string> GetPaidPurchases() => [.. KVUIAP.PaidPurchases];

    public void ConfirmPurchase(string purchaseId) => KVUIAP.Confirm(purchaseId);

    public string GetLocalizedPrice(OperationsIapProduct? product)
    {
        if (product == null) GLog.LogError("=== Korvo IAP: 查询价格的商品配置为空 ===");
        else if (!product.IsValid(out string error)) GLog.LogError("=== Korvo IAP: 查询价格的商品非法，error=" + error + " ===");
        else
        {
            try { return Korvo.KorvoSDK.IapGetPrice(product.PriceKey, Type, 0).price; }
            catch (Exception exception) { GLog.LogError("=== Korvo IAP: 查询本地价格异常，product=" + product.ProductId + " ===\n" + exception); }
        }
        // The price is an empty text when the product is missing or invalid or the query throws.
        return "";
    }

    public void RestorePurchases(Action<bool>? callback)
    {
        var once = new OnceOnly<bool>(callback);
        try { Korvo.KorvoSDK.IapRestore(once.Invoke); }
        catch (Exception exception)
        {
            GLog.LogError("=== Korvo IAP: 恢复购买异常 ===\n" + exception);
            once.Invoke(false);
        }
    }
}
