using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>
/// Buys at the store and books what was bought. The store may take its time, say things twice, or speak only after the program was
/// started again: so each purchase is written down before the store is asked, and its answer ends that purchase and no other.
/// </summary>
public sealed class KVUIAP : KVSingleton<KVUIAP>
{
    /// <summary>The overlay is seen before the store's own window comes, and goes when the store has been silent for so long.</summary>
    private const float StoreDelay = 2, PatienceSeconds = 25;

    /// <summary>
    /// So long a product is not asked for again while the store has not decided: its answer names the product, not who wanted it.
    /// </summary>
    private const int UndecidedSeconds = 900;

    private const float RestoreTimeoutSeconds = 30;

    private const int MostPurchases = 100, MostOrderLetters = 200;

    /// <summary>What is left of a price after the store's share and taxes.</summary>
    public const float NetShare = 0.65f;

    /// <summary>Who hears of purchases that were begun in this run.</summary>
    private readonly Dictionary<KVSPurchaseModel, onIAPCallback> callers = [];

    private onBoolCallback? restored;

    /// <summary>For which purchase the screen is covered; which one the store was asked for last.</summary>
    private KVSPurchaseModel? covered, asked;

    /// <summary>Whether a purchase covers the screen: meanwhile no other can begin.</summary>
    public bool m_IsBuy => covered != null;

    /// <summary>Where the purchase in progress was begun, and of what.</summary>
    public string m_IapNode { get; set; } = KVDText.Default;

    /// <inheritdoc cref="m_IapNode"/>
    public string m_IapId { get; set; } = KVDText.Default;

    /// <summary>Ids of purchases that were paid and whose goods nobody has confirmed, oldest first.</summary>
    public static IEnumerable<string> PaidPurchases => Purchases.Where(static purchase => purchase is { State: KVPurchaseState.Paid, id.Length: > 0 }).Select(static purchase => purchase.id);

    private static List<KVSPurchaseModel> Purchases => KVDUserData.GetInstance().m_List_Purchases;

    /// <summary>Tells the native part what there is to buy, and hears what was bought before.</summary>
    public void Init()
    {
        KVUCallback.Instance.AddOneListener(0x601, OnAnswer);
        KVUCallback.Instance.AddOneListener(0x602, OnRestored);
        KorvoSDK.Invoke(0x600, KVOPStrategy.Instance.GetIaps());
    }

    /// <summary>Whether the store was asked for a product a while ago and has not decided yet.</summary>
    public static bool IsUndecided(string product) => Purchases.Exists(purchase =>
        purchase.State == KVPurchaseState.Open && purchase.product == product && Math.Abs(KVUTime.GetTimestampToUTC() - purchase.begun) < UndecidedSeconds);

    /// <param name="id">Under which whoever sells will know it, also after a restart.</param>
    /// <returns>Whether the purchase has begun; its end then goes to the callback. There is no time-out: what is paid late must still be delivered.</returns>
    public bool _IapBuy(string price, string type, string parameter, onIAPCallback callback, string id = KVDText.Default)
    {
        if (m_IsBuy || string.IsNullOrEmpty(price) || string.IsNullOrEmpty(type)) return false;
        if (KVOPStrategy.Instance.GetBuyID(type, price) is not { Length: > 0 } product || !KorvoSDK.Instance.Exists())
        {
            KVLog.Write(KVLog.LogChannel.Iap, "nothing to buy for ", type, " ", price);
            callback(KVResultIapType.failed);
            return false;
        }
        if (IsUndecided(product))
        {
            KVLog.Write(KVLog.LogChannel.Iap, "the store has not decided yet on the last ", product);
            return false;
        }
        KVDUserData data = KVDUserData.GetInstance();
        data.SetIapBuy(product, parameter);
        covered = new KVSPurchaseModel { id = id, product = product, begun = KVUTime.GetTimestampToUTC() };
        callers[covered] = callback;
        Purchases.Add(covered);
        if (Purchases.Count > MostPurchases && Purchases.FindIndex(static purchase => purchase.State != KVPurchaseState.Paid) is >= 0 and var oldest) Purchases.RemoveAt(oldest);
        data.Save();
        KorvoSDK.UILoading(true, true);
        KorvoSDK.Run(AskStore(covered));
        return true;
    }

    /// <summary>The goods of a paid purchase lie in the save: it is not told of again.</summary>
    public static void Confirm(string id)
    {
        if (Purchases.Find(purchase => purchase.State == KVPurchaseState.Paid && purchase.id == id) is not { } purchase) return;
        purchase.State = KVPurchaseState.Delivered;
        KVDUserData.GetInstance().Save();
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

    private IEnumerator<RoutineWait> AskStore(KVSPurchaseModel purchase)
    {
        yield return RoutineWait.ForRealSeconds(StoreDelay);
        // First: a container may answer within the question.
        asked = purchase;
        KorvoSDK.Invoke(0x601, purchase.product);
        yield return RoutineWait.ForRealSeconds(PatienceSeconds);
        Uncover(purchase);
    }

    private void Uncover(KVSPurchaseModel purchase)
    {
        if (covered != purchase) return;
        covered = null;
        KorvoSDK.UILoading(false, true);
    }

    /// <summary>"state%product%order". The shorter "state" means what was asked for last.</summary>
    private void OnAnswer(string answer)
    {
        string[] parts = answer.Split('%');
        string product = parts.Length > 1 ? parts[1] : KVDText.Default, order = parts.Length > 2 ? parts[2] : KVDText.Default;
        if (order.Length > MostOrderLetters) order = order[..MostOrderLetters];
        KVResultIapType result = parts[0] switch
        {
            KVDText.Yes => KVResultIapType.completed,
            KVDText.BuyPending => KVResultIapType.pending,
            KVDText.BuyCanceled => KVResultIapType.canceled,
            _ => KVResultIapType.failed,
        };
        if (FindAnswered(product, order, result == KVResultIapType.completed) is { } purchase) End(purchase, result, order);
        else KVLog.Write(KVLog.LogChannel.Iap, "the store said '", result.ToString(), "' to nothing that is open");
    }

    private KVSPurchaseModel? FindAnswered(string product, string order, bool isPaid)
    {
        if (order.Length > 0 && Purchases.Exists(purchase => purchase.order == order)) return null; // said twice
        if (product.Length == 0) return asked?.State == KVPurchaseState.Open ? asked : null;
        KVSPurchaseModel? open = Purchases.FindLast(purchase => purchase.product == product && purchase.State == KVPurchaseState.Open);
        // Money that was taken after all has its own number, so it can be told from an answer that comes twice.
        return open ?? (isPaid && order.Length > 0 ? Purchases.FindLast(purchase => purchase.product == product && purchase.State == KVPurchaseState.Over) : null);
    }

    private void End(KVSPurchaseModel purchase, KVResultIapType result, string order)
    {
        Uncover(purchase);
        KVLog.Write(KVLog.LogChannel.Iap, purchase.product, ": ", result.ToString());
        if (result == KVResultIapType.completed)
        {
            (purchase.State, purchase.order) = (purchase.id.Length > 0 ? KVPurchaseState.Paid : KVPurchaseState.Delivered, order);
            if (KVOPStrategy.Instance.GetIapModel(purchase.product) is { } row) Book(row, purchase.product, order);
        }
        else if (result != KVResultIapType.pending) purchase.State = KVPurchaseState.Over;
        KVDUserData.GetInstance().Save();
        if (callers.Remove(purchase, out onIAPCallback? callback)) callback(result);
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
