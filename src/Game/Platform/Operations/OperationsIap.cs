using System.Globalization;

namespace HammerHatch.Platform;

public enum OperationsIapPurchaseResult
{
    Completed = 0,
    Cancelled = 1,
    Failed = 2,
}

/// <summary>Where a purchase was begun.</summary>
public enum OperationsStoreNode
{
    /// <summary>On the shop page.</summary>
    Store = 0,
    Other = 1,
}

/// <summary>Something that can be bought for money.</summary>
public sealed class OperationsIapProduct(string? productId, string? sku, float priceUsd)
{
    public string? ProductId { get; } = productId;

    /// <summary>What the store calls it.</summary>
    public string? Sku { get; } = sku;

    public float PriceUsd { get; } = priceUsd;

    /// <summary>Under which the purchase is told of when it is paid only later; "" where nobody will ask.</summary>
    public string PurchaseId { get; init; } = "";

    /// <summary>The price as the store's lists know the product by: "0.99", "5".</summary>
    public string PriceKey => PriceUsd.ToString("0.##", CultureInfo.InvariantCulture);

    /// <param name="error">The first fault, or "".</param>
    public bool IsValid(out string error)
    {
        error = string.IsNullOrWhiteSpace(ProductId) ? Fault("商品ID为空", "has no name")
            : string.IsNullOrWhiteSpace(Sku) ? Fault("SKU为空", "has no sku")
            : !float.IsFinite(PriceUsd) || PriceUsd <= 0 ? Fault(string.Create(CultureInfo.InvariantCulture, $"美元价格非法：{PriceUsd}"), $"needs a priceUSD above 0, not {PriceUsd}")
            : "";
        return error.Length == 0;
    }
}

/// <summary>Sells things for money. Callbacks come on the main thread, once for each request.</summary>
public interface IOperationsIapService
{
    void PurchaseConsumable(OperationsIapProduct? product, Action<OperationsIapPurchaseResult>? callback);

    /// <summary>The price as the store shows it; "" where it gives none.</summary>
    string GetLocalizedPrice(OperationsIapProduct? product);

    void RestorePurchases(Action<bool>? callback);

    /// <summary>Whether the store was asked for the same a while ago and may still say yes.</summary>
    bool IsUndecided(OperationsIapProduct product) => false;

    /// <summary>What was paid and not yet confirmed, by <see cref="OperationsIapProduct.PurchaseId"/>, also from earlier runs.</summary>
    IReadOnlyList<string> GetPaidPurchases() => [];

    /// <summary>The goods are in a save that lies on the disk.</summary>
    void ConfirmPurchase(string purchaseId) { }
}

/// <summary>Sells nothing and says so.</summary>
public sealed class DisabledOperationsIapService(string? reason) : IOperationsIapService
{
    private readonly string reason = string.IsNullOrWhiteSpace(reason) ? "当前环境未启用运营内购" : reason;

    public void PurchaseConsumable(OperationsIapProduct? product, Action<OperationsIapPurchaseResult>? callback)
    {
        GLog.LogWarning("=== Operations IAP: 内购服务已禁用，product=" + product?.ProductId + ", reason=" + reason + " ===");
        callback?.Invoke(OperationsIapPurchaseResult.Failed);
    }

    public string GetLocalizedPrice(OperationsIapProduct? product) => "";

    public void RestorePurchases(Action<bool>? callback)
    {
        GLog.LogWarning("=== Operations IAP: 恢复购买已禁用，reason=" + reason + " ===");
        callback?.Invoke(false);
    }
}

/// <summary>The purchase service of this run.</summary>
public static class OperationsIapRuntime
{
    private static readonly OperationsServiceSlot<IOperationsIapService> slot = new();

    public static IOperationsIapService Service => slot.Service ?? new DisabledOperationsIapService("内购服务尚未完成初始化");

    public static void Configure(OperationsSdkInitResult? sdkResult) =>
        slot.Configure(sdkResult, sdk => sdk.CreateIapService(), reason => new DisabledOperationsIapService(reason));

    public static void ResetRuntimeState() => slot.Reset();
}
