using HammerHatch.Platform;

namespace HammerHatch.Shop;

/// <summary>What is asked for something.</summary>
public abstract class Price
{
    /// <summary>Takes the price. Exactly one of the callbacks runs, at once or later.</summary>
    public abstract void Take(Action paid, Action refused);

    /// <summary>Gives it back where the goods could not be handed over. False for money: only the store can do that.</summary>
    public virtual bool TryGiveBack() => true;

    /// <summary>The goods are granted: what was noted for a payment that comes late ends, in the save that takes the goods.</summary>
    public virtual void Settle() { }
}

/// <summary>Nothing at all.</summary>
public sealed class NoPrice : Price
{
    public override void Take(Action paid, Action refused) => paid();
}

/// <summary>So many of an item.</summary>
public sealed class ItemPrice(string itemName, int count) : Price
{
    public override void Take(Action paid, Action refused) => ItemControl.UseItem(itemName, count, paid, refused);

    public override bool TryGiveBack()
    {
        ItemControl.GainItem(itemName, count);
        return true;
    }
}

/// <summary>Money, by way of the store.</summary>
/// <param name="note">What is bought: the store may answer when nobody waits any longer.</param>
/// <param name="node">From where it is bought.</param>
public sealed class StorePrice(IAPData product, SKUData sku, PurchaseNote note, OperationsStoreNode node) : Price
{
    /// <summary>Null for what cannot be bought now: no such product, or no store.</summary>
    /// <param name="seller">Who hands it over, by the name that <see cref="LateDelivery"/> knows.</param>
    /// <param name="goods">What the seller calls it.</param>
    /// <param name="node">From where it is bought.</param>
    public static StorePrice? Of(string? productID, string seller, string goods, OperationsStoreNode node = OperationsStoreNode.Other) =>
        AllIap.TryGet(productID, out IAPData? product, out SKUData? sku) && !string.IsNullOrWhiteSpace(sku.skuID) && IAPControl.IsInitialized
            ? new StorePrice(product, sku, new PurchaseNote { productID = product.iapName, seller = seller, goods = goods }, node) : null;

    /// <summary>The price as the player pays it; "" while the store does not know it.</summary>
    public static string Read(string? productID)
    {
        if (!AllIap.TryGet(productID, out _, out _) || !IAPControl.TryGetInstance(out IAPControl? control)) return "";
        try { return control.GetLocalPriceString(productID); }
        catch (Exception exception)
        {
            GLog.LogError("=== StorePrice: local price failed [" + productID + "] ===\n" + exception);
            return "";
        }
    }

    public override bool TryGiveBack() => false;

    public override void Take(Action paid, Action refused) =>
        IAPControl.Instance.OnPurchaseConsumable(sku.skuID, product.iapName, paid, refused, node, note);

    public override void Settle() => PurchaseNotes.End(note);
}

/// <summary>Money that the store took after the player had gone on.</summary>
public sealed class PaidPrice(PurchaseNote note) : Price
{
    public override void Take(Action paid, Action refused) => paid();

    public override bool TryGiveBack() => false;

    public override void Settle()
    {
        IAPControl.BookLate(note);
        PurchaseNotes.End(note);
    }
}
