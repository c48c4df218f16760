using System.Text.Json;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Platform;
using HammerHatch.Shop;
using HammerHatch.Workbench.Sim.Companions;

namespace HammerHatch.Workbench.Sim.Shop;

/// <summary>The game's core with everything that sells, from start to end of a visit, and a store that answers as it is told.</summary>
internal sealed class ShopGame : IDisposable
{
    private readonly CompanionGame companions;

    /// <param name="folder">Where the save lies.</param>
    /// <param name="now">Unix seconds at the start.</param>
    /// <param name="extra">Products that the shipped table does not have.</param>
    public ShopGame(string folder, long now, Func<IEnumerable<ShopData>>? extra = null)
    {
        companions = new CompanionGame(folder, now);
        if (extra != null)
        {
            List<ShopData?> shipped = [.. AllShop.dictData.Values.SelectMany(static rows => rows.Values)];
            AllShop.Initialize(new ShopDataCollection { listShopData = [.. shipped, .. extra()] });
        }
        SceneObject systems = Scenes.Create("shop");
        Store = systems.Add<ScriptedStore>();
        Gear = systems.Add<GearSystem>();
        Fund = systems.Add<FundSystem>();
        Fund.Init();
        Promo = systems.Add<PromoSystem>();
        Promo.Init();
        Shop = systems.Add<ShopSystem>();
        Shop.Begin();
    }

    public CoreGame Core => companions.Core;

    public ScriptedStore Store { get; }

    public GearSystem Gear { get; }

    public FundSystem Fund { get; }

    public PromoSystem Promo { get; }

    public ShopSystem Shop { get; }

    /// <summary>What the player has by name, pets, mounts and gear included.</summary>
    public static Dictionary<string, long> Count()
    {
        Dictionary<string, long> owned = new(StringComparer.Ordinal);
        foreach ((string item, int count) in ItemSystem.userdata.userItemDict) owned[item] = count;
        owned["gear"] = GearSystem.Instance.GetStorageCount();
        owned["pets"] = GrowPetSystem.Instance.GetOwnedPetCount();
        owned["mounts"] = MountSystem.userdata.mountInstances.Count;
        return owned;
    }

    /// <summary>Everything that a purchase changes, in one text.</summary>
    public static string State()
    {
        object[] records =
        [
            Count().OrderBy(static entry => entry.Key, StringComparer.Ordinal),
            ShopSystem.userdata,
            FundSystem.userdata.GetOrCreate(FundSystem.DefaultFundId),
            PromoSystem.userdata,
        ];
        return JsonSerializer.Serialize(records, SaveJson.Options);
    }

    public void Dispose() => companions.Dispose();
}

/// <summary>A store without a face.</summary>
internal sealed class ScriptedStore : IAPControl
{
    /// <summary>What the player answers; a failure of the store looks the same to the game.</summary>
    public Func<bool> Agrees { get; set; } = static () => true;

    /// <summary>How often money was taken.</summary>
    public int Paid { get; private set; }

    public override void OnPurchaseConsumable(string sku, string productID, Action? success, Action? failure)
    {
        if (!TryBeginPurchase(sku, productID, success, failure)) failure?.Invoke();
        else if (!Agrees()) OnPurchaseConsumableFailed();
        else
        {
            Paid++;
            OnPurchaseConsumableSucceed();
        }
    }

    public override string GetLocalPriceString(string? productID) =>
        AllIap.TryGet(productID, out _, out SKUData? sku) ? FormattableString.Invariant($"${sku.priceUSD}") : "";
}
