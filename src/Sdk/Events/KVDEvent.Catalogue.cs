/*
 * Turns what happens in the game outside the levels into event tables and hands them to
 * PostAnalyticsEvent, with the caller's extra table beside them where there is one. Most public
 * methods only choose the event name and leave the table to a shared private helper. Some steps
 * depend on earlier ones: the store events pass node and product id along through KVUIAP, and a
 * task collects counts in the user data between its begin and its end. Resource events also keep
 * the last stock, which the level code reports later.
 */
using System.Globalization;

namespace HammerHatch.Sdk;

// Everything but levels: resources, offers, purchases, advertisements, tasks.
public sealed partial class KVDEvent
{
    public void onResGet(string type, string node, int value, int stock, KVTable? extra) => Resource(KVDText.ResGet, type, node, value, stock, extra);

    public void onResUse(string type, string node, int value, int stock, KVTable? extra) => Resource(KVDText.ResUse, type, node, value, stock, extra);

    /// <summary>
    /// The prefix is added here, so callers pass the bare name: "item" is kept under "kv_res_item".
    /// GetResLastCount, by contrast, wants the full key.
    /// </summary>
    public static void SaveResLastCount(string name, int value) => Data.AddResLastCount(KVDText.ResPrefix + name, value);

    /// <param name="key">With its prefix.</param>
    public static int GetResLastCount(string key) => Data.m_ResLastCountDics.GetValueOrDefault(key);

    /// <summary>
    /// Tells a stock of zero from one that was never kept, since GetResLastCount answers 0 for
    /// both.
    /// </summary>
    public static bool IsContainsResLast(string name) => Data.m_ResLastCountDics.ContainsKey(KVDText.ResPrefix + name);

    public void onOpsShow(string id, string style, string node, string nodeParams, KVTable? extra) => Offer(KVDText.OpsShow, id, style, node, nodeParams, extra);

    public void onOpsClick(string id, string style, string node, string nodeParams, KVTable? extra) => Offer(KVDText.OpsClick, id, style, node, nodeParams, extra);

    public void onOpsSuccess(string id, string style, string node, string nodeParams, KVTable? extra) => Offer(KVDText.OpsSuccess, id, style, node, nodeParams, extra);

    public void onStoreShow(string node)
    {
        PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.StoreShow }, { KVDText.StoreNode, node } }, null);
        // Remembered for the click and the purchase that may follow, which take their node from
        // here.
        KVUIAP.Instance.m_IapNode = node;
    }

    /// <param name="node">Where it was clicked; empty for where the store was last shown.</param>
    public void onStoreClick(string id, string node)
    {
        // Has to come before the table is built, because the event reads the node back from
        // KVUIAP; an empty node thus reports the one remembered last.
        if (node.Length > 0) KVUIAP.Instance.m_IapNode = node;
        var table = new KVTable { { KVDText.EventName, KVDText.StoreClick }, { KVDText.StoreId, id } };
        table.AddText(KVDText.StoreNode, KVUIAP.Instance.m_IapNode);
        PostAnalyticsEvent(table, null);
        KVUIAP.Instance.m_IapId = id;
    }

    /// <summary>
    /// Takes no arguments: node and id are those left by the last onStoreShow or onStoreClick, so
    /// the click has to be reported before the success.
    /// </summary>
    public void onStoreSuccess()
    {
        var table = new KVTable { { KVDText.EventName, KVDText.StoreSuccess } };
        table.AddText(KVDText.StoreNode, KVUIAP.Instance.m_IapNode);
        table.AddText(KVDText.StoreId, KVUIAP.Instance.m_IapId);
        PostAnalyticsEvent(table, null);
    }

    public void buyProgress(string message) => CustomEvent(KVDText.BuyProgress, KVDText.BuyNative + message);

    public void onIapSuccess(string price, float net, string order, string product, bool isVerified)
    {
        var table = new KVTable
        {
            { KVDText.EventName, KVDText.IapSuccess }, { KVDText.IapPrice, price }, { KVDText.IapNet, net }, { KVDText.IapOrder, order },
            { KVDText.IapVerified, isVerified ? KVDText.Yes : KVDText.No },
        };
        // The product's list may have any length. With none, both parameters are left out; with
        // one, only the first is sent; entries after the second are ignored.
        string[] parameters = Data.GetIapBuyList(product);
        if (parameters.Length > 0) table.Add(KVDText.IapParam1, parameters[0]);
        if (parameters.Length > 1) table.Add(KVDText.IapParam2, parameters[1]);
        PostAnalyticsEvent(table, null);
    }

    public void onEventLTV(string type, double value, string kind, string? unit = null, string? country = null, string? version = null)
    {
        // A value of type "none" ends here, before any table is built.
        if (type == KVDText.NoLtv) return;
        var table = new KVTable { { KVDText.EventName, KVDText.Ltv }, { KVDText.LtvType, type }, { KVDText.LtvValue, value }, { KVDText.LtvKind, kind } };
        // Unit, country and version are left out when null, but an empty text is still sent.
        if (unit != null) table.Add(KVDText.AdUnit, unit);
        if (country != null) table.Add(KVDText.AdCountry, country);
        if (version != null) table.Add(KVDText.AdVersion, version);
        PostAnalyticsEvent(table, null);
    }

    public void onAdShow(string type, string platform) => Advertisement(KVDText.AdShow, type, platform);

    public void onAdClose(string type, string platform) => Advertisement(KVDText.AdClose, type, platform);

    public void onAdReward(string type, string platform) => Advertisement(KVDText.AdReward, type, platform);

    public void onEventOn(KVTable? extra) => PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.Custom } }, extra);

    /// <summary>Reports the windows of one item, whose course is watched closely.</summary>
    public void on100Race(string id, string type, long start)
    {
        if (id != KVDText.Race) return;
        // Joins four parts with "_": type, start, UTC time and system time. The mask keeps the
        // lowest 31 bits of the last, so it is never negative; a value of 2147483653 would give 5.
        CustomEvent(id, string.Join(KVDText.RaceJoin, type, KVUtil.Text(start), KVUtil.Text(KVUTime.Instance.GetUTCTime()), KVUtil.Text(KVUTime.GetSystemTime() & int.MaxValue)));
    }

    /// <summary>Goes out at once under one name to two services.</summary>
    public static void PostTagEvent(string tag)
    {
        // Neither call goes through PostAnalyticsEvent, so the tag travels alone, without a table.
        KVUInvoke._GaAdjustEvent(tag);
        KVUInvoke._GaFirebaseEvent(tag);
    }

    public void onEventTaskBegin(string id, KVTable? extra)
    {
        long now = KVUTime.GetTimestampToLocal();
        // A task that is already running keeps its first start time, counters and extra values.
        // The event below still goes out, with the current time as its start.
        if (TaskOf(id) == null)
        {
            Data.m_EventTaskLists.Add(new KVSEventTaskModel
            {
                task_id = id, task_start_time = now,
                extraParamDics = [.. (extra ?? []).Select(entry => new KVSKeySValueModel { key = entry.Key, value = Convert.ToString(entry.Value, CultureInfo.InvariantCulture) ?? "" })],
            });
        }
        // The extra values are passed on here as they came, whereas the stored copies are texts in
        // invariant culture: 2.5 returns as "2.5" with the end event, and null as an empty text.
        PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.TaskBegin }, { KVDText.TaskId, id }, { nameof(KVSEventTaskModel.task_start_time), now } }, extra);
    }

    public void onEventTaskProcess(string id, KVTable? extra) => PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.TaskProcess }, { KVDText.TaskId, id } }, extra);

    public void onEventTaskEnd(string id, KVTable? other)
    {
        // An empty id, or a task that was not begun or has already ended, reports nothing.
        if (id.Length == 0 || TaskOf(id) is not { } task) return;
        var table = new KVTable
        {
            { KVDText.EventName, KVDText.TaskEnd }, { KVDText.TaskId, id },
            { nameof(task.task_period_lv_complete), task.task_period_lv_complete }, { nameof(task.task_period_lv_start), task.task_period_lv_start },
            { nameof(task.task_period_iap_amount), task.task_period_iap_amount }, { nameof(task.task_period_iap_times), task.task_period_iap_times },
            { nameof(task.task_period_video_times), task.task_period_video_times }, { nameof(task.task_period_ngs_times), task.task_period_ngs_times },
            { nameof(task.task_start_time), task.task_start_time },
        };
        // TryAdd lets the task's own figures win: a value of the caller under task_start_time, for
        // example, is dropped.
        foreach ((string key, object? value) in other ?? []) table.TryAdd(key, value);
        var kept = new KVTable();
        // Values from the begin are sent along unless the caller gives the same key now. With a
        // stored "a" = "1" and a given "a" = 2, only the 2 goes out. Of stored duplicates the
        // first counts.
        foreach (KVSKeySValueModel entry in task.extraParamDics)
            if (other?.ContainsKey(entry.key) != true) kept.TryAdd(entry.key, entry.value);
        PostAnalyticsEvent(table, kept);
        // Ends the counting for this task, so the same id can be begun afresh with counters of its
        // own.
        Data.m_EventTaskLists.Remove(task);
    }

    /// <summary>
    /// Raises the count in all running tasks at once, as do the methods below; with no task running
    /// nothing happens. onLvStart calls it for main levels only.
    /// </summary>
    public void task_period_lv_start() => Data.m_EventTaskLists.ForEach(static task => task.task_period_lv_start++);

    public void task_period_lv_complete() => Data.m_EventTaskLists.ForEach(static task => task.task_period_lv_complete++);

    public void task_period_video_times() => Data.m_EventTaskLists.ForEach(static task => task.task_period_video_times++);

    public void task_period_ngs_times() => Data.m_EventTaskLists.ForEach(static task => task.task_period_ngs_times++);

    /// <summary>
    /// One call stands for one purchase, since amount and number rise together: two calls with 1.5
    /// and 2 leave 3.5 and 2.
    /// </summary>
    public void task_period_iap_amount(float amount) => Data.m_EventTaskLists.ForEach(task =>
    {
        task.task_period_iap_amount += amount;
        task.task_period_iap_times++;
    });

    private static KVSEventTaskModel? TaskOf(string id) => Data.m_EventTaskLists.Find(task => task.task_id == id);

    private void Resource(string name, string type, string node, int value, int stock, KVTable? extra)
    {
        // Only the type "item" goes into this list, and before the event is posted. The last count
        // below is kept for all types, after the event.
        if (type == KVDText.TrackedRes) Data.SetResList(type, stock);
        PostAnalyticsEvent(new KVTable
        {
            { KVDText.EventName, name }, { KVDText.ResType, type }, { KVDText.ResNode, node }, { KVDText.ResValue, value }, { KVDText.ResStock, stock },
        }, extra);
        SaveResLastCount(type, stock);
    }

    /// <summary>
    /// Empty texts pass through GetNull, so the four keys stay in the table with a placeholder
    /// instead of being left out.
    /// </summary>
    private void Offer(string name, string id, string style, string node, string nodeParams, KVTable? extra) => PostAnalyticsEvent(new KVTable
    {
        { KVDText.EventName, name }, { KVDText.OpsId, KVUtil.GetNull(id) }, { KVDText.OpsStyle, KVUtil.GetNull(style) },
        { KVDText.OpsNode, KVUtil.GetNull(node) }, { KVDText.OpsParams, KVUtil.GetNull(nodeParams) },
    }, extra);

    private void Advertisement(string name, string type, string platform) =>
        PostAnalyticsEvent(new KVTable { { KVDText.EventName, name }, { KVDText.AdType, type }, { KVDText.AdPlatform, platform } }, null);

    private void CustomEvent(string name, string value) =>
        PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.Custom }, { KVDText.CustomName, name }, { KVDText.CustomValue, value } }, null);
}
