using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Buys at the store, one purchase at a time, and books what was bought.</summary>
public sealed class KVUIAP : KVSingleton<KVUIAP>
{
    /// <summary>The overlay is seen before the store's own window comes.</summary>
    private const float StoreDelay = 2;

    private const float RestoreTimeoutSeconds = 30;

    /// <summary>What is left of a price after the store's share and taxes.</summary>
    public const float NetShare = 0.65f;

    private onBoolCallback? restored;

    public bool m_IsBuy { get; private set; }

    /// <summary>Where the purchase in progress was begun, and of what.</summary>
    public string m_IapNode { get; set; } = KVDText.Default;

    /// <inheritdoc cref="m_IapNode"/>
    public string m_IapId { get; set; } = KVDText.Default;

    /// <summary>Tells the native part what there is to buy, and hears what was bought before.</summary>
    public void Init()
    {
        KVUCallback.Instance.AddOneListener(0x602, OnRestored);
        KorvoSDK.Invoke(0x600, KVOPStrategy.Instance.GetIaps());
    }

    /// <returns>Whether the purchase has begun; its end then goes to the callback. There is no time-out: what is paid late must still be delivered.</returns>
    public bool _IapBuy(string price, string type, string parameter, onIAPCallback callback)
    {
        if (m_IsBuy || string.IsNullOrEmpty(price) || string.IsNullOrEmpty(type)) return false;
        if (KVOPStrategy.Instance.GetBuyID(type, price) is not { Length: > 0 } product || !KorvoSDK.Instance.Exists())
        {
            KVLog.Write(KVLog.LogChannel.Iap, "nothing to buy for ", type, " ", price);
            callback(KVResultIapType.failed);
            return false;
        }
        KVDUserData.GetInstance().SetIapBuy(product, parameter);
        m_IsBuy = true;
        KorvoSDK.UILoading(true, true);
        KVUCallback.Instance.AddOneListener(0x601, answer => OnAnswer(answer, product, callback));
        KorvoSDK.Run(KVUtil.IE_RealtimeFunc(StoreDelay, () => KorvoSDK.Invoke(0x601, product)));
        return true;
    }

    /// <summary>Asks the store for what the player bought before.</summary>
    public void Restore(onBoolCallback callback)
    {
        restored = callback;
        KorvoSDK.Run(KVUtil.IE_RealtimeFunc(RestoreTimeoutSeconds, () =>
        {
            if (restored == callback) OnRestored(KVDText.Default);
        }));
        KorvoSDK.Invoke(0x602);
    }

    /// <summary>Notes a payment everywhere. It reaches the disk at once.</summary>
    /// <param name="order">The store's number of it; empty where it gives none.</param>
    public static void Book(KVOIapModel row, string product, string order)
    {
        KVDUserData data = KVDUserData.GetInstance().Today();
        float price = KVUtil.ParseFloat(row.PRICE);
        if (!data.m_List_PurchaseSuccessID.Contains(product)) data.m_List_PurchaseSuccessID.Add(product);
        data.u_iap_times++;
        data.today_iap_times++;
        data.u_iap_amount += price;
        data.u_iap_max = Math.Max(data.u_iap_max, price);
        data.m_List_PayModel.Add(new KVOPSPayModel { amounts = price, times = KVUTime.GetTimestampToUTC() });
        data.c_iap_gap_lv = 0;
        KVDEvent.Instance.task_period_iap_amount(price);
        KVDEvent.Instance.onIapSuccess(row.PRICE, price * NetShare, order, product, true);
        data.Save();
    }

    /// <summary>Completes the purchase of a strategy item.</summary>
    public static void IapDone(string rowJson, string nodeParams, KVTable? extra)
    {
        if (KVJson.Read<KVOPSItemModel>(rowJson) is not { } row) return;
        OrderedDictionary<string, string> tags = KVUtil.ParseDic(row.TAG);
        foreach (string kind in new[] { KVDText.TagShown, KVDText.TagOwned })
            if (tags.TryGetValue(kind, out string? id)) KVOPersona.SetOPSTAG(id, kind);
        KVOPSLoopType.Complete(row);
        KVDEvent.Instance.onOpsSuccess(row.ID, row.ACTION, row.NODE, nodeParams, extra);
        KVLog.Write(KVLog.LogChannel.Iap, row.ID, " for ", row.PRICE, ", in all ", KVDUserData.GetInstance().u_iap_amount.ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    private void OnAnswer(string answer, string product, onIAPCallback callback)
    {
        KVUCallback.Instance.RemoveListener(0x601);
        m_IsBuy = false;
        KorvoSDK.UILoading(false, true);
        KVResultIapType result = answer switch
        {
            KVDText.Yes => KVResultIapType.completed,
            KVDText.BuyPending => KVResultIapType.pending,
            KVDText.BuyCanceled => KVResultIapType.canceled,
            _ => KVResultIapType.failed,
        };
        KVLog.Write(KVLog.LogChannel.Iap, product, ": ", result.ToString());
        if (result == KVResultIapType.completed && KVOPStrategy.Instance.GetIapModel(product) is { } row) Book(row, product, KVDText.Default);
        callback(result);
    }

    private void OnRestored(string products)
    {
        List<string> bought = KVDUserData.GetInstance().m_List_PurchaseSuccessID;
        foreach (string product in products.Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (!bought.Contains(product)) bought.Add(product);
        onBoolCallback? callback = restored;
        restored = null;
        callback?.Invoke(products.Length > 0);
    }
}
