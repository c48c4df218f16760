namespace HammerHatch.Sdk;

// What the game may ask and do with the item's activity window. Without a window nothing happens.
public sealed partial class KVOPSItem
{
    private bool IsLocalZone => m_KVOPSItemModel?.IsLocalZone ?? true;

    /// <summary>When it opened, in seconds of its zone; -1 without a window.</summary>
    public long GetStartTime()
    {
        if (m_KVOPSItemModel is { } row && KVOPSLoopType.GetOPSInitTime(row.IsLocalZone, row.OPS_OPEN_TIME) is > 0 and var open) return open;
        if (Window is { } window) return window.startTime;
        KVLog.Log_Error("there is no window of ", Group);
        return -1;
    }

    /// <summary>Seconds until it closes; -1 where it has no end, waits, or belongs to another item.</summary>
    public long GetEndTime()
    {
        if (m_KVOPSItemModel is not { } row || KVDUserData.GetInstance().GetEffectiveTime(row.GROUP, row.ID) is not { endTime: > 0, isPauseStartTime: false } window) return -1;
        long left = window.endTime - Now(window.isLocalZone);
        return left >= 0 || !window.isPauseCDTime ? left : -1;
    }

    public long GetOutsideEndTime() => Window?.outsideEndTime ?? -1;

    /// <summary>Seconds since it was opened.</summary>
    public int GetActivateExperienceTime() => Window is { } window ? Since(window.startTime) : -1;

    /// <summary>Seconds since the moment from which it could be open.</summary>
    public int GetExperienceTime() => Window == null ? -1 : Since(GetStartTime());

    /// <summary>How often it may be completed.</summary>
    public int GetTimes() => KVUtil.ParseInt(m_KVOPSItemModel?.TIMES_ACTION);

    public int GetCompleteTimes() => Window?.times ?? 0;

    public bool IsFirstShow() => Window is { showCount: 0 };

    public static bool IsTimeAction() => true;

    /// <summary>Opens a window without an end, unless there is one.</summary>
    public void StartActivation()
    {
        if (m_KVOPSItemModel is { } row && Window == null)
            KVDUserData.GetInstance().m_List_EffectiveTime.Add(new KVOPSLoopModel { id = row.ID, group = row.GROUP, startTime = Now(row.IsLocalZone), isLocalZone = row.IsLocalZone });
    }

    public void CloseActivation() => KVDUserData.GetInstance().RemoveEffectiveTime(Group);

    /// <summary>Starts a window that waits for the game.</summary>
    /// <param name="customEndTime">Its length in seconds; -2 for the configured one.</param>
    public void Staged_StartCountdown(int customEndTime = -2)
    {
        if (m_KVOPSItemModel != null) KVOPSLoopType.ContinueStartTime(m_KVOPSItemModel, customEndTime);
    }

    public void Staged_Close()
    {
        if (m_KVOPSItemModel != null) KVOPSLoopType.ContinueCDTime(m_KVOPSItemModel);
    }

    public void ForcedEnd()
    {
        if (Window is not { } window) return;
        window.startTime = window.outsideEndTime;
        KVOPSLoopType.Tell(window, KVDText.WindowForced);
    }

    public void SetNextDayEffectiveTime(long utcTime)
    {
        if (Window is not { } window) return;
        window.startTime = window.endTime = window.outsideEndTime = KVUTime.SetNextDay(utcTime);
        KVOPSLoopType.Tell(window, KVDText.WindowMoved);
    }

    /// <summary>Starts a countdown of its own.</summary>
    public void SetInternalCDTime(int seconds)
    {
        if (Window is { } window) window.internalEndTime = Now(window.isLocalZone) + seconds;
    }

    public int GetInternalCountdown() => Window is { } window ? (int)Math.Clamp(window.internalEndTime - Now(window.isLocalZone), 0, int.MaxValue) : 0;

    private int Since(long start) => Now(IsLocalZone) - start is >= 0 and var passed ? (int)passed : -1;

    private static long Now(bool isLocal) => KVUTime.Instance.GetStrategyTime(isLocal);
}
