using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>What a store sells under one price.</summary>
public sealed class SKUData : DataAsset, IValidatedRow
{
    /// <summary>The store's own name for it: the row's name.</summary>
    public string skuID
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Price in US dollars.</summary>
    public float priceUSD { get; set; }

    /// <summary>What has no price cannot be bought.</summary>
    public bool TryValidate(out string error) => new OperationsIapProduct(skuID, skuID, priceUSD).IsValid(out error);
}

/// <summary>Something that an offer sells for money. What the player gets for it stands with the offer.</summary>
public sealed class IAPData : DataAsset, IValidatedRow
{
    /// <summary>What offers ask for: the row's name.</summary>
    public string iapName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Without one it cannot be bought.</summary>
    public SKUData? sku { get; set; }

    /// <summary>Address of the picture that the test shop shows.</summary>
    public AssetReference icon { get; set; }

    /// <summary>Key of the name that the test shop shows.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayNameKey { get; set; } = "";

    /// <summary>Items that the product is listed with. A purchase does not grant them: each offer gives its own goods.</summary>
    public List<ItemDataSlot> listRewardData { get; set; } = [];

    /// <summary>What has no price cannot be bought.</summary>
    public bool TryValidate(out string error)
    {
        error = sku == null ? "needs a sku" : "";
        return error.Length == 0;
    }
}

/// <summary>The table of all products.</summary>
public sealed class IAPDataCollection : GameDataCollectionBase
{
    /// <summary>All rows.</summary>
    [AllRows]
    public List<IAPData>? listData { get; set; }

    public override void InitializeRuntime() => AllIap.Initialize(listData ?? []);
}

/// <summary>Finds products by name.</summary>
public static class AllIap
{
    /// <summary>None before the tables are up.</summary>
    public static Dictionary<string, IAPData>? dictData { get; private set; }

    public static void Initialize(IEnumerable<IAPData> products) =>
        dictData = products.ToDictionary(product => product.iapName, StringComparer.Ordinal);

    /// <summary>A product that can be bought.</summary>
    public static bool TryGet(string? productID, [NotNullWhen(true)] out IAPData? data, [NotNullWhen(true)] out SKUData? sku)
    {
        data = string.IsNullOrWhiteSpace(productID) ? null : dictData?.GetValueOrDefault(productID);
        sku = data?.sku;
        return sku != null;
    }
}
