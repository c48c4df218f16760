/*
 * Schedules and cancels notifications by the name of a node, whose row comes from the strategy.
 * AddNotific cancels the row's group, lets FaultOf judge row and start, and only without a fault
 * sends the notification to the native side and stores a flag under the row's id. IsNotific reads
 * that flag, and CancelNotific sets it to 0. Permissions and cancelling are left to KVOPushMgr.
 */
namespace HammerHatch.Sdk;

/// <summary>The older way of scheduling: the caller decides on all times, and by night nothing comes that does not repeat.</summary>
public sealed class KVOPush : KVSingleton<KVOPush>
{
    /// <summary>
    /// Both hours are included: 8:00 and 22:59 pass, 7:59 and 23:00 do not.
    /// </summary>
    private const int FirstHour = 8, LastHour = 22, ShortestRepeatedStart = 60;

    public static void PushRequestPermission(onStrCallback callback) => KVOPushMgr.RequestPermission(callback);

    public static void PushCheckNotific(onBoolCallback callback) => KVOPushMgr.CheckPermission(callback);

    /// <summary>
    /// Tells what was last stored for this id; the device is not asked.
    /// </summary>
    public static bool IsNotific(int id) => KVStorage.GetInt(KVDText.OldPushKey + KVUtil.Text(id)) == 1;

    public void AddNotific(string node, int start, int interval)
    {
        if (KVOPStrategy.Instance.GetPushModelByNode(node) is not { } row) return;
        // Comes before the check, so the group is cancelled even when the new notification is then
        // refused.
        KVOPushMgr.cancelGroup(row.GROUP);
        string? fault = FaultOf(row, start, out OrderedDictionary<string, string> texts);
        if (fault == null)
        {
            // Title and text can be indexed directly, because FaultOf has refused rows where
            // either is missing or empty.
            KVUInvoke.Send(0x802, new KVTable
            {
                { KVDText.OldPushId, row.ID }, { KVDText.PushTitle, texts[KVDText.PushTitle] }, { KVDText.OldPushContent, texts[KVDText.PushText] },
                { KVDText.OldPushInterval, interval }, { KVDText.OldPushStart, start }, { KVDText.OldPushLoop, row.LOOP == KVDText.Yes },
            });
            KVStorage.SetInt(KVDText.OldPushKey + KVUtil.Text(row.ID), 1);
        }
        else KVLog.Log_Push(node, " is not scheduled: ", fault);
        KVDEvent.Instance.onOpsShow(KVUtil.Text(row.ID), KVDText.PushStyle, node, KVDText.Default, null);
    }

    public static void CancelNotific(string node)
    {
        if (KVOPStrategy.Instance.GetPushModelByNode(node) is not { } row) return;
        KVOPushMgr.cancelGroup(row.GROUP);
        KVStorage.SetInt(KVDText.OldPushKey + KVUtil.Text(row.ID), 0);
    }

    public static void CloseNotific() => KVOPushMgr.cancelAll();

    /// <summary>
    /// Gives the first fault found, or null; the texts are set in either case. At 20:30 a start of
    /// 10800 falls at 23:30, which is refused if the row does not repeat. A repeating row may come
    /// at night but needs a start of at least 61 seconds.
    /// </summary>
    private static string? FaultOf(KVOPSPushModel row, int start, out OrderedDictionary<string, string> texts)
    {
        texts = KVOPushMgr.GetPushListInfo(row);
        int hour = KVUTime.LocalNow.AddSeconds(start).Hour;
        if (row.LOOP == KVDText.No && (hour < FirstHour || hour > LastHour)) return "it would come at " + KVUtil.Text(hour);
        if (texts.GetValueOrDefault(KVDText.PushTitle, "").Length == 0 || texts.GetValueOrDefault(KVDText.PushText, "").Length == 0) return "it has no text";
        if (row.ID < 0) return "it has no id";
        return start < 1 || (row.LOOP == KVDText.Yes && start <= ShortestRepeatedStart) ? "it would come too soon" : null;
    }
}
