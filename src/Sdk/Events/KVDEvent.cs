using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>
/// Reports what players do. An event gets what is known about the player, waits in a queue that sends one each 0.15 s, and goes
/// through the rules of the strategy. While the program is paused nothing may wait, so then everything is sent at once.
/// </summary>
public sealed partial class KVDEvent : KVSingleton<KVDEvent>
{
    public const string USER_I_RES_ = KVDText.ResPrefix;

    private const double SendInterval = 0.15, StepInterval = 0.02;

    private readonly Queue<EventObject> toSend = new();
    private readonly Queue<EventStepObject> toStep = new();
    private Dictionary<string, int> reportedProperties = new(StringComparer.Ordinal);
    private Routine? sending, stepping;

    public enum EnumEvent { USEREVENT = 0, GAEVENT = 1, ADJUST = 2, ADJUST_PARAMS = 3, FIREBASE = 4 }

    public enum EnumEventStep { EVENTLIST = 0, TESTLIST = 1 }

    public readonly record struct EventObject(EnumEvent eventName, string json, KVTable? ht);

    public readonly record struct EventStepObject(EnumEventStep eventName, KVTable ht);

    private static KVDUserData Data => KVDUserData.GetInstance();

    public void Init()
    {
        KorvoSDK.CallBack += OnNativePauseResume;
        StartRoutines();
        Data.GetDayLvComplete();
        Data.GetDayLvStart();
        FlushUserProperties();
    }

    /// <summary>Reports an event.</summary>
    /// <param name="table">Must not be changed afterwards.</param>
    /// <param name="extra">Joins it. A key that the event has already raises an error.</param>
    public void PostAnalyticsEvent(KVTable? table, KVTable? extra)
    {
        if (table is not { Count: > 0 }) return;
        foreach ((string key, object? value) in extra ?? []) table.Add(key, value);
        if (table.TryGetValue(KVDText.UserConfig, out object? config)) Data.current_userConfig = config as string ?? "";
        FlushUserProperties();
        AddCommonProperties(table);
        toSend.Enqueue(new EventObject(EnumEvent.GAEVENT, KVDText.Default, table));
        toStep.Enqueue(new EventStepObject(EnumEventStep.EVENTLIST, table));
        toStep.Enqueue(new EventStepObject(EnumEventStep.TESTLIST, table));
        StartRoutines();
    }

    public void Enqueue(EnumEvent kind, string text, KVTable? table) => toSend.Enqueue(new EventObject(kind, text, table));

    /// <summary>Sends at once whatever waits.</summary>
    public void SendAllEvent()
    {
        sending?.Stop();
        sending = null;
        while (toSend.TryDequeue(out EventObject entry)) Send(entry);
    }

    /// <summary>Keeps a property of the player that the game makes up. A new one is reported at once, a changed one with the next event.</summary>
    public void setUserProperty(string name, int value)
    {
        bool isNew = !Data.userPropertyDic.ContainsKey(name);
        Data.userPropertyDic[name] = value;
        if (isNew) FlushUserProperties();
    }

    public static void UpdateUserProperties(string key, string value)
    {
        if (key == KVDText.UserConfig) Data.current_userConfig = value;
    }

    public IEnumerator<RoutineWait> IESendEvent()
    {
        while (true)
        {
            yield return RoutineWait.ForSeconds(SendInterval);
            if (toSend.TryDequeue(out EventObject entry)) Guard(() => Send(entry));
        }
    }

    public IEnumerator<RoutineWait> IEEventxxxx()
    {
        while (true)
        {
            yield return RoutineWait.ForSeconds(StepInterval);
            if (toStep.TryDequeue(out EventStepObject entry)) Guard(() => Step(entry));
        }
    }

    private void StartRoutines()
    {
        if (sending is not { IsRunning: true }) sending = KorvoSDK.Run(IESendEvent());
        if (stepping is not { IsRunning: true }) stepping = KorvoSDK.Run(IEEventxxxx());
    }

    /// <summary>One event that fails must not end the routine that sends all later ones.</summary>
    private static void Guard(Action work)
    {
        try { work(); }
        catch (Exception exception) { KVLog.Log_Error("an event was lost: ", exception.ToString()); }
    }

    private static void Send(EventObject entry)
    {
        switch (entry.eventName)
        {
            case EnumEvent.USEREVENT: KVUInvoke._GaUserEvent(entry.json); break;
            case EnumEvent.GAEVENT: KVUInvoke._GaEvent(entry.ht!); break;
            case EnumEvent.ADJUST: KVUInvoke._GaAdjustEvent_Auto(entry.json); break;
            case EnumEvent.ADJUST_PARAMS: KVUInvoke._GaAdjsutCustom(entry.json, entry.ht!); break;
            case EnumEvent.FIREBASE: KVUInvoke._GaFirebaseEvent(entry.json); break;
        }
    }

    private static void Step(EventStepObject entry)
    {
        if (entry.eventName == EnumEventStep.EVENTLIST)
        {
            KVLog.SetStartAutoEvent(true);
            try { KVOPSEvent.Instance.TrackEvent(entry.ht); }
            finally { KVLog.SetStartAutoEvent(false); }
        }
        else
        {
            KVLog.m_IsStartABTest = true;
            try { KVOPSABTest.ABTest(entry.ht); }
            finally { KVLog.m_IsStartABTest = false; }
        }
    }

    /// <summary>Reports what has changed about the player since the last time.</summary>
    private void FlushUserProperties()
    {
        KVTable changed = KVDUserAttributeMgr_New.Instance.GetUserAttribute();
        bool isNew = false;
        foreach ((string name, int value) in Data.userPropertyDic)
        {
            if (reportedProperties.TryGetValue(name, out int reported) && reported == value) continue;
            isNew |= changed.TryAdd(name, value);
        }
        if (isNew) reportedProperties = new Dictionary<string, int>(Data.userPropertyDic, StringComparer.Ordinal);
        if (changed.Count > 0) toSend.Enqueue(new EventObject(EnumEvent.USEREVENT, KVUtil.GetJsonByHashtable(changed), null));
    }
}
