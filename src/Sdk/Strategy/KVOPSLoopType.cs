/*
 * Keeps one window record per group in the user data, with start, end and end of cycle in seconds
 * of its zone. Init is the one method that creates a record; Reset moves it on or drops it, and
 * the others do nothing for a group without one. Times come from the item's closing text by way of
 * ActivityTimes, or from its duration and rest counted from now. A record flagged isPauseStartTime
 * or isPauseCDTime is left alone by Reset until ContinueStartTime, Complete or ContinueCDTime
 * clears the flag.
 */
namespace HammerHatch.Sdk;

/// <summary>States of a group's window.</summary>
public enum E_OPSState { wait = 0, conduct = 1, end = 2, CD = 3 }

/// <summary>
/// The activity windows: each group of items has one, which opens when it is first served, closes, rests and comes again. Nothing
/// runs on a timer: a window is brought up to date when somebody looks at it.
/// </summary>
public static class KVOPSLoopType
{
    private static KVDUserData Data => KVDUserData.GetInstance();

    /// <summary>Opens the group's window, or gives one without an end its end.</summary>
    public static void Init(KVOPSItemModel item)
    {
        // For the window's end a duration or rest beats the closing text; for the cycle's end the
        // closing text comes first. With now 1000, a duration of 600 and a rest of 300, and no
        // closing text, the window ends at 1600 and the cycle at 1900. If the text gives 1100
        // instead, the cycle would end before the window, which the Math.Max below prevents.
        long now = Now(item.IsLocalZone), end = GetOPSCloseTime(item, now), cycle = GetOPSOutsideEndTime(item, now);
        KVOPersona.SetOPSTAG(item.ID, KVDText.TagActive);
        if (Data.GetEffectiveTime(item.GROUP) is { } known)
        {
            // An end below 1 means that none was set; an end that stands is kept, so serving the
            // item again does not prolong the window.
            if (known.endTime < 1) (known.endTime, known.outsideEndTime) = (end, cycle);
            return;
        }
        var window = new KVOPSLoopModel
        {
            id = item.ID, group = item.GROUP, isPauseStartTime = item.IsPauseDuration, isPauseCDTime = item.IsPauseLoopCD, isLocalZone = item.IsLocalZone,
            startTime = now, endTime = end, outsideEndTime = Math.Max(end, cycle),
        };
        Data.m_List_EffectiveTime.Add(window);
        Tell(window, KVDText.WindowCreated);
    }

    /// <summary>Brings the group's window up to date.</summary>
    public static void Reset(KVOPSItemModel item)
    {
        if (Data.GetEffectiveTime(item.GROUP) is not { } window) return;
        long now = Now(window.isLocalZone);
        // Without a known time nothing can be compared, and a window that waits for the game must
        // not run out by the clock.
        if (now <= 0 || window.isPauseStartTime || window.isPauseCDTime) return;
        // The cycle is tested before the window because both ends may have passed since the last
        // look. The record is then dropped, and the next Init opens a fresh one, instead of being
        // moved on.
        if (item.IsLoop && window.outsideEndTime > 0 && window.outsideEndTime < now)
        {
            KVLog.Log_Strategy_1("the cycle of ", item.GROUP, " is over");
            Data.RemoveEffectiveTime(item.GROUP);
            ClearGroupAndSubItems(item.GROUP, window.id);
        }
        else if (window.endTime > 0 && window.endTime < now)
        {
            // A window that does not loop stays on record after its end, so Init finds it and does
            // not open the group again.
            if (!item.IsLoop)
            {
                KVLog.Log_Strategy_1("the window of ", item.GROUP, " is over");
                return;
            }
            RestartWindow(item, window, now);
            // Cleared only now, because RestartWindow still reads it to choose between resting
            // first and starting at once.
            window.isExecuteOnce = false;
        }
        else if (window.startTime >= 1 && window.startTime < now && window.isResetActivate)
        {
            // Reached once the planned start has passed; clearing the flag makes the reactivation
            // happen a single time. A planned start of 0, which an empty opening text gives, never
            // gets here.
            window.isResetActivate = false;
            ReactivateWindow(item, window, now);
        }
    }

    /// <summary>Counts a completion. A window that waits for the game goes to rest.</summary>
    public static void Complete(KVOPSItemModel item)
    {
        if (Data.GetEffectiveTime(item.GROUP) is not { } window || Now(window.isLocalZone) < 1) return;
        window.times++;
        if (!window.isPauseStartTime && !window.isPauseCDTime) return;
        // Both flags must go: ContinueCDTime clears only the second, and with the first still set
        // GetState would go on saying wait.
        window.isPauseStartTime = window.isPauseCDTime = false;
        ContinueCDTime(item);
    }

    /// <summary>Starts a window that waits for the game.</summary>
    /// <param name="customEnd">Its length in seconds; below -1 for the configured one.</param>
    public static void ContinueStartTime(KVOPSItemModel item, int customEnd)
    {
        if (Data.GetEffectiveTime(item.GROUP) is not { } window) return;
        // A custom length gives window and cycle the same end: 60 at 1000 sets both to 1060. For a
        // looping item Reset then finds the cycle over and drops the window without a restart.
        long now = Now(window.isLocalZone);
        window.isPauseStartTime = false;
        window.startTime = now;
        (window.endTime, window.outsideEndTime) = customEnd < -1 ? (GetOPSCloseTime(item, now), GetOPSOutsideEndTime(item, now)) : (now + customEnd, now + customEnd);
        Tell(window, KVDText.WindowStarted);
    }

    /// <summary>Closes a window and lets it rest.</summary>
    public static void ContinueCDTime(KVOPSItemModel item)
    {
        if (Data.GetEffectiveTime(item.GROUP) is not { } window) return;
        // All three times fall on the end of the rest, so the window cannot count as open
        // meanwhile. At 1000 with a rest of 300 and no closing text they become 1300, and a look
        // at 1301 lets Reset drop a looping window. A closing text beats the rest.
        window.startTime = window.endTime = window.outsideEndTime = GetOPSOutsideEndTime_CD(item, Now(window.isLocalZone));
        window.isPauseCDTime = false;
        Tell(window, KVDText.WindowCooling);
    }

    /// <returns>The name of a state; the default text for a group without a window.</returns>
    public static string GetState(string group)
    {
        if (Data.GetEffectiveTime(group) is not { } window) return KVDText.Default;
        if (window.isPauseStartTime) return nameof(E_OPSState.wait);
        long now = Now(window.isLocalZone);
        // At least one second must be left: with an end of 1600 the state is conduct at 1599 but
        // no longer at 1600.
        if (now >= window.startTime && window.endTime - now >= 1) return nameof(E_OPSState.conduct);
        return window.isPauseCDTime ? nameof(E_OPSState.end) : nameof(E_OPSState.CD);
    }

    public static long GetOPSInitTime(bool isLocal, string text) => ActivityTimes.Current(isLocal, text);

    public static long GetOPSNextTime(bool isLocal, long last, string text) => ActivityTimes.Next(isLocal, last, text);

    /// <summary>End of a window that starts now; -1 for none.</summary>
    public static long GetOPSCloseTime(KVOPSItemModel item, long now) =>
        item.Ops_Duration > 0 || item.Loop_Cd > 0 ? now + item.Ops_Duration : ClosingOf(item) is >= 1 and var close ? close : -1;

    /// <summary>End of a cycle that starts now; -1 for none.</summary>
    public static long GetOPSOutsideEndTime(KVOPSItemModel item, long now) =>
        ClosingOf(item) is > 0 and var close ? close : item.Ops_Duration > 0 || item.Loop_Cd > 0 ? now + item.Ops_Duration + item.Loop_Cd : -1;

    /// <summary>End of a rest that starts now; -1 for none.</summary>
    public static long GetOPSOutsideEndTime_CD(KVOPSItemModel item, long now) =>
        ClosingOf(item) is > 0 and var close ? close : item.Ops_Duration > 0 || item.Loop_Cd > 0 ? now + item.Loop_Cd : -1;

    /// <summary>End of the cycle after one that has ended.</summary>
    public static long GetOPSOutsideEndTimeByNext(KVOPSItemModel item, long last) =>
        GetOPSNextTime(item.IsLocalZone, last, item.OPS_CLOSE_TIME) is > 0 and var close ? close
        : item.Ops_Duration > 0 || item.Loop_Cd > 0 ? last + item.Ops_Duration + item.Loop_Cd : -1;

    public static bool IsQualified(KVOPSItemModel item) => true;

    /// <summary>Tells of a window's new start.</summary>
    internal static void Tell(KVOPSLoopModel window, string kind)
    {
        KVLog.Log_Strategy_1("window of ", window.group, " (", window.isLocalZone ? KVDText.Local : KVDText.Utc, "): ", kind, " ", KVUTime.TimestampToDateString(window.startTime),
            " to ", KVUTime.TimestampToDateString(window.endTime), ", cycle to ", KVUTime.TimestampToDateString(window.outsideEndTime));
        KVDEvent.Instance.on100Race(window.id, kind, window.startTime);
    }

    private static long Now(bool isLocal) => KVUTime.Instance.GetStrategyTime(isLocal);

    /// <summary>
    /// Gives 0 for an item without a closing text, which callers read as no fixed end.
    /// </summary>
    private static long ClosingOf(KVOPSItemModel item) => GetOPSInitTime(item.IsLocalZone, item.OPS_CLOSE_TIME);

    private static void RestartWindow(KVOPSItemModel item, KVOPSLoopModel window, long now)
    {
        long duration = item.Ops_Duration, rest = item.Loop_Cd;
        // Items with a closing text and no TimesShow follow the calendar; the others count from
        // the moment of this look.
        if (ClosingOf(item) >= 1 && item.TimesShow <= 0)
        {
            long start = GetOPSNextTime(window.isLocalZone, window.startTime, item.OPS_OPEN_TIME);
            // Must come before the assignment below, since it works from the end of the window
            // that is over.
            window.outsideEndTime = GetOPSOutsideEndTimeByNext(item, window.endTime);
            (window.startTime, window.endTime) = (start, GetOPSNextTime(window.isLocalZone, window.endTime, item.OPS_CLOSE_TIME));
            window.Init();
            // Makes Reset call ReactivateWindow at the first look after the new start.
            window.isResetActivate = true;
            Tell(window, KVDText.WindowNext);
        }
        else if (duration != 0 || rest < 1 || window.isExecuteOnce)
        {
            (window.startTime, window.endTime) = (now + rest, now + rest + duration);
            // The rest comes first, counted from this look and not from the old end: seen at 1700
            // with a rest of 300 and a duration of 600, the window runs from 2000 to 2600.
            Tell(window, KVDText.WindowAgain);
        }
        else
        {
            // Left for a rest without a duration while isExecuteOnce is not set: the new start
            // does not wait for the rest.
            window.startTime = window.endTime = now;
            Tell(window, KVDText.WindowAtOnce);
        }
    }

    private static void ReactivateWindow(KVOPSItemModel item, KVOPSLoopModel window, long now)
    {
        window.startTime = now;
        // The duration counts from the look that finds the window, so one planned for 1000 and
        // seen at 1250 still gets its full 600 seconds, to 1850. With neither duration nor rest,
        // the calendar end from RestartWindow stays.
        if (item.Ops_Duration > 0 || item.Loop_Cd > 0) window.endTime = now + item.Ops_Duration;
        window.Init();
        Tell(window, KVDText.WindowReactivated);
    }

    private static void ClearGroupAndSubItems(string group, string id)
    {
        // The id is that of the item that opened the window, which may be another of the group
        // than the one being reset.
        ClearItemState(group, id);
        if (KVOPStrategy.Instance.GetOPSItemByName(id) is not { ACTION: nameof(KVCOPSStyle.proContrastive) } item) return;
        // A contrastive item names its sub-items as keys of ITEM. Their kept extras and tags are
        // cleared under their own groups, but their windows are not removed; ids without a row are
        // skipped.
        foreach (string sub in KVUtil.ParseDic(item.ITEM).Keys)
            if (KVOPStrategy.Instance.GetOPSItemByName(sub) is { } row) ClearItemState(row.GROUP, row.ID);
    }

    private static void ClearItemState(string group, string id)
    {
        Data.RemoveParams(KVDText.ExtraKept + group);
        Data.RemoveParams(KVDText.ExtraKept + id);
        KVOPersona.RemoveOPSTag(id, KVDText.TagActive);
    }
}
