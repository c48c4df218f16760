namespace HammerHatch.Sdk.Korvo;

// Advertisements and purchases, as the game asks for them. Every request is answered.
public partial class KorvoSDK
{
    public static void AdStartLoadADS() => KVOPSMgr.Instance.GetOPSItem(KVDText.NodeLoad)?.ActionClick();

    public static bool AdIsVideo(string? node) => KVUInvoke._HasVideoAd(node ?? KVDText.Default);

    public static void AdVideoShow(string node, onBoolCallback callback) => Serve(node, callback);

    /// <returns>False where there was nothing to show; the callback hears of it too.</returns>
    public static bool AdNgsShow(string node, onBoolCallback callback) => Serve(node, callback);

    public static void AdBannerShow(string node, bool isBottom) => Serve(node, static _ => { }, isBottom);

    public static void AdBannerHide() => KVUInvoke.Send(0x500, new KVTable { { KVDText.Show, false }, { KVDText.Bottom, false } });

    /// <summary>Whether banners may come. Only one build has to ask.</summary>
    public static bool AdIsBanner() => UTGetSDKPlatfrom() != KVDText.AndroidMax || Invoke(0x511) == KVDText.Yes;

    /// <summary>Tells the least that advertisers must pay.</summary>
    public static void AdMaxMultiAdUnits(string json) => Invoke(0x523, json);

    public static void AdOpenDebugger() => Invoke(0x522);

    /// <summary>Gives the game its sound back after an advertisement.</summary>
    public static void AdOpenAudioActive()
    {
        KVUAudio.Restore();
        if (UTIsIOS()) Invoke(0x530);
    }

    /// <param name="id">Under which <see cref="KVUIAP.PaidPurchases"/> lists it once it is paid.</param>
    public static void IapBuy(string price, string type, onIAPCallback callback, string id = KVDText.Default)
    {
        if (!KVUIAP.Instance._IapBuy(price, type, KVDText.Default, callback, id)) callback(KVResultIapType.failed);
    }

    /// <summary>The price as the store shows it, else in dollars.</summary>
    public static KVSeri_IAPPrice IapGetPrice(string price, string type, int parity)
    {
        string shown = KVOPStrategy.Instance.GetBuyID(type, price) is { Length: > 0 } product ? Invoke(0x603, product) : KVDText.Default;
        return new KVSeri_IAPPrice { price = shown.Length > 0 ? shown : KVDText.PricePrefix + price, parity = parity };
    }

    public static void IapRestore(onBoolCallback callback) => KVUIAP.Instance.Restore(callback);

    /// <summary>Each request has a resolver of its own, so that its item knows nothing of earlier ones.</summary>
    private static bool Serve(string node, onBoolCallback callback, params object?[] arguments)
    {
        if (new KVOPSNode(KVDText.Default).GetOPSItem(node) is not { } item)
        {
            callback(false);
            return false;
        }
        item.ActionShow();
        item.ActionClick(callback, arguments);
        return true;
    }
}

/// <summary>A price for the player's eyes.</summary>
public sealed class KVSeri_IAPPrice
{
    public string price = "";
    public int parity;
}
