using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// Products and tokens have a name of their own in each store. The orders in which stores are tried differ, and are kept.
public sealed partial class KVOPStrategy
{
    private static bool IsIPhone => Device.Platform == DevicePlatform.IPhone || KorvoSDK.UTIsIOS();

    /// <summary>What this store calls the product of a type and price; null where it sells none.</summary>
    public string? GetBuyID(string type, string price)
    {
        if (string.IsNullOrEmpty(type) || string.IsNullOrEmpty(price)) return null;
        foreach (KVOIapModel row in GetIAPList())
        {
            if (row.TYPE != type || row.PRICE != price) continue;
            if (type != KVDText.Consumable && row.RESTORE_ITEM.Length == 0) KVLog.Log_Warning("the product ", type, " ", price, " does not say what restores it");
            else if (IdHere(row) is { } id) return id;
        }
        return null;
    }

    /// <summary>The row of a product by what this store calls it.</summary>
    public KVOIapModel? GetIapModel(string id) => string.IsNullOrEmpty(id) ? null : GetIAPList().Find(row => IdHere(row) == id);

    /// <summary>All products with their types, for the native part.</summary>
    public string GetIaps() => string.Join(KVDText.Separator, GetIAPList().Select(row => ListedId(row) + KVDText.ProductPair + row.TYPE));

    /// <summary>What the attribution service calls an event; the default text where it does not know it.</summary>
    public string GetAdjustToken(string name) => GetAdjustList().Where(row => row.NAME == name).Select(TokenHere).FirstOrDefault(token => token != null) ?? KVDText.Default;

    /// <summary>Null in a store that has none of these tokens.</summary>
    internal static string? TokenHere(KVOPSAdjustModel row) =>
        KorvoSDK.UTIsDT() ? row.TOKEN_ANDROID : KorvoSDK.UTIsAmazon() ? row.TOKEN_AMAZON : KorvoSDK.UTIsRustore() ? row.TOKEN_RUSTORE
        : KorvoSDK.UTIsAndroid() ? row.TOKEN_ANDROID : IsIPhone ? row.TOKEN_IOS : null;

    private static string? IdHere(KVOIapModel row) =>
        KorvoSDK.UTIsDT() ? row.DT : KorvoSDK.UTIsTiktok() ? row.TIKTOK : KorvoSDK.UTIsAmazon() ? row.AMAZON : KorvoSDK.UTIsRustore() ? row.RUSTORE
        : KorvoSDK.UTIsWindows() ? row.WINDOWS : KorvoSDK.UTIsAndroid() ? row.ANDROID : IsIPhone ? row.IOS : null;

    private static string ListedId(KVOIapModel row) =>
        KorvoSDK.UTIsDT() ? row.DT : KorvoSDK.UTIsAmazon() ? row.AMAZON : KorvoSDK.UTIsRustore() ? row.RUSTORE
        : KorvoSDK.UTIsWindows() ? row.WINDOWS : KorvoSDK.UTIsAndroid() ? row.ANDROID : row.IOS;
}
