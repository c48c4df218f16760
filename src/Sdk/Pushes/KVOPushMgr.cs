/*
 * Turns the strategy's push rows into notifications for the native side and notes each one in the
 * user record. Scheduling by node or id asks for permission, tests the row's condition and ends in
 * SchedulePush, which clears the row's group before it sends. Cancelling by node or group looks up
 * the rows and hands their ids to cancelID, which takes a push from both the native side and the
 * record. Init belongs first: it listens for opened pushes and drops abandoned rows before the
 * automatic ones are scheduled.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Schedules notifications from the strategy's rows. Pushes of one group replace each other.</summary>
public sealed partial class KVOPushMgr : KVSingleton<KVOPushMgr>
{
    /// <summary>Where the settings keep the player's own wish.</summary>
    private const string PlayerSwitch = "noti";

    /// <summary>The push that opened the program, as the native part last told.</summary>
    public string m_OpenID { get; private set; } = KVDText.Default;

    private static KVOPStrategy Strategy => KVOPStrategy.Instance;

    /// <summary>Whether the player wants to be reminded of the game.</summary>
    private static bool IsWanted => Preferences.GetInt(PlayerSwitch, 1) >= 0;

    private static KVDUserData Data => KVDUserData.GetInstance();

    public void Init()
    {
        // The flag is true in a fresh record and cleared here, so this runs once for each stored
        // record.
        if (Data.m_IsNewPushVer)
        {
            Data.m_IsNewPushVer = false;
            KorvoSDK.PushRemoveAll();
            KVLog.Log_Push("a new player: nothing is scheduled yet");
        }
        KVUCallback.Instance.AddListener(0x820, OnPushOpened);
        KVLog.m_IsPush = true;
        // Has to precede ActionAuto, which could otherwise schedule abandoned rows again.
        DropAbandonedPushes();
        // Switched off while nobody could be told: what is still scheduled goes now.
        if (!IsWanted) KorvoSDK.PushRemoveAll();
        ActionAuto();
        KVLog.m_IsPush = false;
    }

    public static void RequestPermission(onStrCallback callback)
    {
        // Listens before it asks, so an answer given during the call is not missed. The answer is
        // passed on as it came, without regard to the player's own switch.
        KVUCallback.Instance.Once(0x801, answer =>
        {
            KVLog.Log_Push(answer switch { KVDText.Yes => "notifications are allowed", KVDText.PushDenied => "notifications are denied", _ => "nobody decided on notifications" });
            callback(answer);
        });
        KorvoSDK.Invoke(0x801);
    }

    /// <summary>Asks whether notifications may come. The player's own switch in the game goes before the system's.</summary>
    public static void CheckPermission(onBoolCallback callback)
    {
        // With the switch off, the callback runs at once, inside this call; otherwise it waits for
        // the system's answer.
        if (!IsWanted)
        {
            callback(false);
            return;
        }
        KVUCallback.Instance.Once(0x800, answer => callback(answer == KVDText.Yes && IsWanted)); // he may have changed his mind meanwhile
        KorvoSDK.Invoke(0x800);
    }

    /// <summary>Schedules the push of a node.</summary>
    /// <param name="start">Seconds until it comes; below 1 for the row's own time.</param>
    /// <param name="interval">Seconds between repetitions; below 1 for the row's own.</param>
    public void send(string node, long start, long interval)
    {
        if (Strategy.GetPushModelByNode(node) is not { } row)
        {
            KVLog.Log_Push("there is no push ", node);
            return;
        }
        // Condition and times are worked out when the answer arrives, not when send is called. A
        // start of 3600 with an interval of 0 comes in an hour and then repeats as the row says.
        CheckPermission(isAllowed =>
        {
            if (!isAllowed) KVLog.Log_Push(node, " is not allowed");
            else if (!KVOPSCondition.Instance.AnalyzingCondition(row.CONDITION, null)) KVLog.Log_Push(node, " does not hold now");
            else SchedulePush(row, start >= 1 ? start : GetFirstDelaySeconds(IsLocal(row), row.REPEATING), interval >= 1 ? interval : RepeatOf(row));
        });
    }

    public void _sendID(string id, long start, long interval)
    {
        if (Strategy.GetPushModelByID(id) is not { } row) return;
        KVLog.m_IsPush = true;
        send(row.NODE, start, interval);
        KVLog.m_IsPush = false;
    }

    public static void cancelID(int id)
    {
        if (id < 0) KVLog.Log_Warning("no push has the id ", KVUtil.Text(id));
        KVLog.Log_Push("push ", KVUtil.Text(id), " is cancelled");
        KorvoSDK.Invoke(0x803, KVUtil.Text(id));
        Data.RemovePush(id);
    }

    /// <summary>
    /// Cancels all rows that carry the node, while send works with the one row that the strategy
    /// finds for it.
    /// </summary>
    public static void cancelNodeByID(string node)
    {
        foreach (KVOPSPushModel row in Strategy.GetPushList().FindAll(row => row.NODE == node)) cancelID(row.ID);
    }

    public static void cancelGroup(string group)
    {
        foreach (KVOPSPushModel row in Strategy.GetPushList().FindAll(row => row.GROUP == group))
        {
            if (row.ID >= 0) cancelID(row.ID);
            else KVLog.Log_Push(row.NODE, " has no id");
        }
    }

    /// <summary>
    /// Reaches further than the node: its siblings in the group are cancelled too.
    /// </summary>
    public static void cancelNodeByGroup(string node)
    {
        if (Strategy.GetPushModelByNode(node) is { } row) cancelGroup(row.GROUP);
    }

    /// <summary>
    /// The strategy's rows stay as they are, so a later ActionAuto can schedule them again.
    /// </summary>
    public static void cancelAll()
    {
        Data.m_List_Push.Clear();
        KorvoSDK.Invoke(0x804);
    }

    /// <summary>Schedules every row that asks for it and holds.</summary>
    public void ActionAuto() => KorvoSDK.PushCheckNotific(isAllowed =>
    {
        if (isAllowed) _ActionAuto();
        else KVLog.Log_Push("nothing is scheduled: notifications are not allowed");
    });

    /// <summary>
    /// Rows of one group replace each other in list order, so the last one that gets through
    /// SchedulePush's checks remains.
    /// </summary>
    private static void _ActionAuto()
    {
        foreach (KVOPSPushModel row in Strategy.GetPushList())
        {
            if (row.isSend || row.AUTO != KVDText.Yes || !KVOPSCondition.Instance.AnalyzingCondition(row.CONDITION, null)) continue;
            SchedulePush(row, GetFirstDelaySeconds(IsLocal(row), row.REPEATING), RepeatOf(row));
        }
    }

    public static void SchedulePush(KVOPSPushModel row, long delay, long repeat)
    {
        OrderedDictionary<string, string> texts = GetPushListInfo(row);
        string title = texts.GetValueOrDefault(KVDText.PushTitle, ""), text = texts.GetValueOrDefault(KVDText.PushText, "");
        // Checked before the group is cancelled, so a row without title, text or valid id, or with
        // a delay below 1, leaves the group's scheduled push alone.
        if (title.Length == 0 || text.Length == 0 || row.ID < 0 || delay < 1)
        {
            KVLog.Log_Push(row.NODE, " is not scheduled: id ", KVUtil.Text(row.ID), ", '", title, "', '", text, "', in ", KVUtil.Text(delay), " s");
            return;
        }
        // Must come before the send and the note. The row is a member of its own group, so
        // cancelling afterwards would remove the new push as well.
        cancelGroup(row.GROUP);
        KVUInvoke.Send(0x802, new KVTable { { KVDText.PushId, row.ID }, { KVDText.PushTitle, title }, { KVDText.PushText, text }, { KVDText.PushDelay, delay }, { KVDText.PushRepeat, repeat } });
        Data.AddPush(row.ID, KVUTime.GetLocalTimestamp(delay), repeat);
        KVLog.Log_Push(row.NODE, " comes in ", KVUtil.Text(delay), " s, then each ", KVUtil.Text(repeat), " s: '", title, "'");
    }

    internal static bool IsLocal(KVOPSPushModel row) => row.TIME_ZONE != KVDText.Utc;

    /// <summary>
    /// 0 stands for a push that comes once. REPEATING sets the repetition only where LOOP is yes,
    /// but goes into the first delay either way.
    /// </summary>
    private static long RepeatOf(KVOPSPushModel row) => row.LOOP == KVDText.Yes ? GetRepeatSeconds(row.REPEATING) : 0;

    private static void DropAbandonedPushes()
    {
        // FindAll yields a separate list, so rows can be removed from the strategy's own list
        // during the loop.
        foreach (KVOPSPushModel row in Strategy.GetPushList().FindAll(row => row.ABANDON == KVDText.Yes))
        {
            cancelID(row.ID);
            Strategy.GetPushList().Remove(row);
        }
    }

    /// <summary>
    /// An empty id leaves m_OpenID as it was. Any other is kept even if no row has it, but the
    /// game's handler is called only for a known row, and gets its node instead of the id.
    /// </summary>
    private void OnPushOpened(string id)
    {
        if (id.Length == 0) return;
        m_OpenID = id;
        if (KorvoSDK.PushClicked != null && Strategy.GetPushModelByID(id) is { } row) KorvoSDK.PushClicked(row.NODE);
    }
}
