using System.Globalization;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Plays at purchases: a box says that no money moves, and the player agrees or not.</summary>
public sealed class IAPControlTest : IAPControlOperations
{
    protected override IOperationsIapService Service { get; } = new TestIapService();

    protected override bool IsOutside => false;
}

/// <summary>A store that asks instead of charging.</summary>
public sealed class TestIapService : IOperationsIapService
{
    public void PurchaseConsumable(OperationsIapProduct? product, Action<OperationsIapPurchaseResult>? callback)
    {
        var question = new PopupPurchaseTestArgs { productID = product?.ProductId ?? "", price = GetLocalizedPrice(product) };
        question.callback = () => callback?.Invoke(
            question.isAgreed ? OperationsIapPurchaseResult.Completed
            : question.WasOpened ? OperationsIapPurchaseResult.Cancelled
            : OperationsIapPurchaseResult.Failed);
        PopupControl.OpenInternal(question);
    }

    public string GetLocalizedPrice(OperationsIapProduct? product) =>
        product == null ? "" : product.PriceUsd.ToString("$0.00", CultureInfo.InvariantCulture);

    /// <summary>Consumables have nothing to bring back.</summary>
    public void RestorePurchases(Action<bool>? callback) => callback?.Invoke(true);
}
