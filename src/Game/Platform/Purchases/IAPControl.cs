namespace HammerHatch.Platform;

/// <summary>
/// The game's door to purchases for money. One runs at a time; the caller's callbacks grant the goods. How it is paid is up to the
/// deriving class. Outlives soft restarts.
/// </summary>
public abstract class IAPControl : Singleton<IAPControl>
{
    private const string SucceedAction = "action_iap_succeed", FailedAction = "action_iap_failed";

    private Action? callbackSucceed, callbackFailed;
    private string selectedProductID = "", selectedSKU = "";
    private OperationsStoreNode purchaseStoreNode = OperationsStoreNode.Other;

    public bool IsPurchaseInProgress { get; private set; }

    public virtual void Init()
    {
    }

    /// <summary>Buys a product. Exactly one of the callbacks runs.</summary>
    /// <param name="sku">The store's name of it, as the caller knows it.</param>
    public virtual void OnPurchaseConsumable(string sku, string productID, Action? success, Action? failure) =>
        TryBeginPurchase(sku, productID, success, failure);

    /// <summary>The same from a known place.</summary>
    /// <inheritdoc cref="OnPurchaseConsumable(string, string, Action?, Action?)"/>
    public void OnPurchaseConsumable(string sku, string productID, Action? success, Action? failure, OperationsStoreNode storeNode)
    {
        if (IsPurchaseInProgress)
        {
            failure?.Invoke();
            return;
        }
        purchaseStoreNode = storeNode;
        OnPurchaseConsumable(sku, productID, success, failure);
        if (!IsPurchaseInProgress) purchaseStoreNode = OperationsStoreNode.Other;
    }

    /// <summary>The price as the player pays it; "" where it is unknown.</summary>
    public abstract string GetLocalPriceString(string? productID);

    public virtual void OnRestorePurchase()
    {
    }

    public virtual void OnLogProductInfo(string productID)
    {
    }

    /// <summary>Forgets a purchase that runs. Nobody is told: those who asked are gone with their scene.</summary>
    public static void DropPurchase()
    {
        if (TryGetInstance(out IAPControl? control)) control.ResetPurchaseState();
    }

    public void Reset() => ResetPurchaseState();

    public void ResetPurchaseState()
    {
        callbackSucceed = callbackFailed = null;
        selectedProductID = selectedSKU = "";
        purchaseStoreNode = OperationsStoreNode.Other;
        IsPurchaseInProgress = false;
    }

    protected bool TryBeginPurchase(string sku, string productID, Action? success, Action? failure)
    {
        if (IsPurchaseInProgress || string.IsNullOrWhiteSpace(sku) || string.IsNullOrWhiteSpace(productID)) return false;
        (callbackSucceed, callbackFailed, selectedProductID, selectedSKU) = (success, failure, productID, sku);
        IsPurchaseInProgress = true;
        if (AllIap.TryGet(productID, out _, out SKUData? price))
            AnalyticsControl.Tell(hub => hub.OnLogIAPSelect(sku, productID, price.priceUSD, purchaseStoreNode));
        return true;
    }

    protected void OnPurchaseConsumableSucceed()
    {
        if (!IsPurchaseInProgress) return;
        (Action? callback, string sku, string product) = (callbackSucceed, selectedSKU, selectedProductID);
        // First, so that the callback may begin the next purchase.
        ResetPurchaseState();
        try { RecordPurchaseSuccess(sku, product); }
        catch (Exception exception) { GLog.LogError("=== IAP: 支付成功后的统计或存档通知异常，product=" + product + " ===\n" + exception); }
        callback?.Invoke();
    }

    protected void OnPurchaseConsumableFailed()
    {
        if (!IsPurchaseInProgress) return;
        (Action? callback, string sku, string product) = (callbackFailed, selectedSKU, selectedProductID);
        ResetPurchaseState();
        try
        {
            AnalyticsControl.Tell(hub => hub.OnTrackIAPFailed(sku, product));
            ActionControl.OnTriggerAction(FailedAction, product);
        }
        catch (Exception exception) { GLog.LogError("=== IAP: 支付失败后的统计或存档通知异常，product=" + product + " ===\n" + exception); }
        callback?.Invoke();
    }

    private static void RecordPurchaseSuccess(string sku, string productID)
    {
        if (AllIap.TryGet(productID, out _, out SKUData? price))
        {
            if (GameData.userData?.userTag is { } tag) tag.isPayUser = true;
            AnalyticsControl.userdata.iapCount++;
            AnalyticsControl.userdata.iapTotalRevenue += price.priceUSD;
        }
        AnalyticsControl.Tell(hub => hub.OnTrackIAPSucceed(sku, productID));
        ActionControl.OnTriggerAction(SucceedAction, productID);
    }
}
