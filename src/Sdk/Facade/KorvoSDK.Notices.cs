/*
 * Handles the codes that arrive without a request. ListenToNotices registers the handlers during
 * OnCreate; from then on a reply is queued by OnNativeReply, raised in the next FrameUpdate and
 * given to them by KVUCallback. Each handler cuts its payload at a separator, drops or logs what
 * is too short, and passes the fields to the player's record, the event log or the revenue
 * services.
 */
using System.Globalization;

namespace HammerHatch.Sdk.Korvo;

// What the native part tells without being asked.
public partial class KorvoSDK
{
    /// <summary>
    /// The kinds that OnAdLtv passes on as they came; it counts anything else as KindAd.
    /// </summary>
    private static readonly string[] LtvKinds = [KVDText.KindAd, KVDText.KindIap, KVDText.KindSub];

    /// <summary>The program goes out of sight, or ends: nothing may wait any longer.</summary>
    public void OnAppPause()
    {
        KVDUserData.GetInstance().StopOnline();
        KVUTime.Instance.Remember();
        // Saved after the two steps above, so that whatever they put into the record is kept, and
        // before the sending, so that a failure there cannot cost the record. ProgramQuitting
        // comes this way too.
        KVDUserData.GetInstance().Save();
        KVDEvent.Instance.SendAllEvent();
    }

    public void OnAppResume()
    {
        KVDUserData.GetInstance().StartOnline();
        KVUAudio.Restore();
        KVUTime.Instance.OnResume();
    }

    /// <summary>A purchase that was not begun here: "state%product%order".</summary>
    public static void OnPurchaseNotice(string payload)
    {
        // Gets the raw payload before it is checked, so malformed notices and unknown products are
        // reported here as well.
        KVDEvent.Instance.buyProgress(payload);
        if (payload.Split('%') is not [var state, var product, var order, ..])
        {
            KVLog.Log_Error("no purchase notice: ", payload);
            return;
        }
        if (KVOPStrategy.Instance.GetIapModel(product) is not { } row) return;
        float net = KVUtil.ParseFloat(row.PRICE) * KVUIAP.NetShare;
        // Any other state is only reported, with false as the last argument: nothing is booked and
        // no revenue is posted.
        if (state != KVDText.Yes)
        {
            KVDEvent.Instance.onIapSuccess(row.PRICE, net, order, product, false);
            return;
        }
        // Consumables are not booked, but their net price still counts as revenue below.
        if (row.TYPE != KVDText.Consumable) KVUIAP.Book(row, product, order);
        KVOFirebaseMgr.Instance.PostEventSubRenewal(KVDText.Revenue, net, KVDText.Currency);
    }

    /// <summary>What the player is worth by now: "type&amp;value&amp;kind&amp;unit&amp;country&amp;version".</summary>
    public static void OnAdLtv(string payload)
    {
        if (payload.Length == 0) return;
        string[] parts = payload.Split('&');
        if (parts.Length < 2)
        {
            KVLog.Log_Error("no value of the player: ", payload);
            return;
        }
        double value = KVUtil.ParseDouble(parts[1]);
        KVDUserData data = KVDUserData.GetInstance().Today();
        // The value is an increase, not a new total: two notices of 0.02 raise each of the three
        // sums by 0.04.
        data.today_ltv += value;
        data.u_ltv += value;
        data.current_ltv += value;
        string kind = parts.Length > 2 && LtvKinds.Contains(parts[2]) ? parts[2] : KVDText.KindAd;
        // Unit, country and version go along only together; with three to five parts they are left
        // out.
        if (parts.Length >= 6) KVDEvent.Instance.onEventLTV(parts[0], value, kind, parts[3], parts[4], parts[5]);
        else KVDEvent.Instance.onEventLTV(parts[0], value, kind);
    }

    /// <summary>"platform_source_format_unit_value_currency".</summary>
    public static void OnAdRevenue(string payload)
    {
        // Needs six fields and ignores further ones. An underscore separates, so none may stand
        // inside a field, or those after it shift.
        if (payload.Split('_') is [var platform, var source, var format, var unit, var value, var currency, ..])
            KVOFirebaseMgr.Instance.PostEvnetByRevenuePard(platform, source, format, unit, KVUtil.ParseDouble(value), currency);
        else KVLog.Log_Error("no revenue: ", payload);
    }

    /// <summary>"notice&amp;type&amp;platform".</summary>
    public static void OnAdNotice(string payload)
    {
        // Short payloads and unknown notices are dropped without a log line.
        if (payload.Split('&') is not [var notice, var type, var platform, ..]) return;
        switch (notice)
        {
            case KVDText.AdShow: KVDEvent.Instance.onAdShow(type, platform); break;
            case KVDText.AdClose: KVDEvent.Instance.onAdClose(type, platform); break;
            case KVDText.AdReward: KVDEvent.Instance.onAdReward(type, platform); break;
        }
    }

    /// <param name="id">The push that was clicked. The code is also that of scheduling one.</param>
    public static void OnPushClicked(string id)
    {
        // An id without a row in the strategy ends here. For a known push the click is already the
        // success, so both are reported.
        if (KVOPStrategy.Instance.GetPushModelByID(id) is not { } row) return;
        KVDEvent.Instance.onOpsClick(id, KVDText.PushStyle, row.NODE, KVDText.Default, null);
        KVDEvent.Instance.onOpsSuccess(id, KVDText.PushStyle, row.NODE, KVDText.Default, null);
    }

    /// <summary>"type&amp;amount&amp;currency" of an advertisement, "type&amp;product" of a purchase.</summary>
    public static void OnRevenueNotice(string payload)
    {
        string[] parts = payload.Split('&');
        double amount = 0;
        string currency = KVDText.Currency;
        // An advertisement brings its own amount and currency. A purchase brings only its product,
        // so the amount is the listed price times NetShare, or 0 for an unknown product. Other
        // types are passed on with 0 and the default currency.
        if (parts is [KVDText.RevenueAd, var value, var named, ..]) (amount, currency) = (KVUtil.ParseDouble(value), named);
        else if (parts is [KVDText.RevenueIap, var product, ..]) amount = KVUtil.ParseFloat(KVOPStrategy.Instance.GetIapModel(product)?.PRICE ?? "0") * KVUIAP.NetShare;
        KVORevenueBPMgr.Instance.PutAllEvent(parts[0], amount, currency);
    }

    /// <summary>"event&amp;value&amp;currency" of a subscription.</summary>
    public static void OnSubscriptionNotice(string payload)
    {
        if (payload.Split('&') is not [var name, var value, var currency, ..])
        {
            KVLog.Log_Error("no subscription notice: ", payload);
            return;
        }
        KVOFirebaseMgr.Instance.LogEvent(name);
        // Amount and currency come from the notice itself; no price is looked up and no NetShare
        // taken off.
        KVOFirebaseMgr.Instance.PostEventSubRenewal(name, KVUtil.ParseDouble(value), currency);
    }

    /// <summary>
    /// Must run once per component: a second run would add each handler again, and OnAdLtv would
    /// count every value twice. RemoveListener, AddOneListener or OnlyOnce on one of these codes
    /// would silence its handler here.
    /// </summary>
    private void ListenToNotices()
    {
        foreach ((int code, KVCallbackHandle handler) in new (int, KVCallbackHandle)[]
        {
            (0x100, _ => OnAppPause()), (0x101, _ => OnAppResume()), (0x117, OnPurchaseNotice), (0x802, OnPushClicked), (0x118, OnAdLtv), (0x119, OnAdRevenue),
            (0x2404, static text => LogNotice(0x2404, text)), (0x521, OnAdNotice), (0x2533, static text => LogNotice(0x2533, text)), (0x120, OnNativeLine),
            (0x604, OnSubscriptionNotice), (0x121, OnRevenueNotice),
        }) KVUCallback.Instance.AddListener(code, handler);
    }

    private static void LogNotice(int code, string text) => KVLog.Write(KVLog.LogChannel.Native, "0x", code.ToString("x", CultureInfo.InvariantCulture), " ", text);

    /// <summary>A line of the native part's own log: "tag&amp;text".</summary>
    private static void OnNativeLine(string payload)
    {
        // Cut at the first separator only, so the text may contain more of them: "net&a&b" gives
        // the tag "net" and the text "a&b".
        if (payload.Split('&', 2) is [var tag, var text]) KVUText.AddNative(tag, text);
    }
}
