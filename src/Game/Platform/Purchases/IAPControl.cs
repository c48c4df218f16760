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

    /// <summary>What is bought, for an answer that comes too late; null where nobody could hand it over then.</summary>
    protected PurchaseNote? Note { get; private set; }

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
    /// <param name="note">What is bought. A store that answers too late lets the failure callback run; the goods come by this note.</param>
    public void OnPurchaseConsumable(string sku, string productID, Action? success, Action? failure, OperationsStoreNode storeNode, PurchaseNote? note = null)
    {
        if (IsPurchaseInProgress)
        {
            failure?.Invoke();
            return;
        }
        (purchaseStoreNode, Note) = (storeNode, note);
        OnPurchaseConsumable(sku, productID, success, failure);
        if (!IsPurchaseInProgress) (purchaseStoreNode, Note) = (OperationsStoreNode.Other, null);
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
        (purchaseStoreNode, Note) = (OperationsStoreNode.Other, null);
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
        if (Note != null) Note.isBooked = true;
        // First, so that the callback may begin the next purchase.
        ResetPurchaseState();
        Book(sku, product);
        callback?.Invoke();
    }

    /// <summary>Counts a purchase that was paid when nobody waited for it any longer.</summary>
    public static void BookLate(PurchaseNote note)
    {
        if (note.isBooked) return;
        note.isBooked = true;
        if (AllIap.TryGet(note.productID, out _, out SKUData? sku)) Book(sku.skuID, note.productID);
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

    private static void Book(string sku, string product)
    {
        try { RecordPurchaseSuccess(sku, product); }
        catch (Exception exception) { GLog.LogError("=== IAP: 支付成功后的统计或存档通知异常，product=" + product + " ===\n" + exception); }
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
