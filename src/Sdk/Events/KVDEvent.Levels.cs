/*
 * Follows one level at a time: onLvStart or onRestart stores level, topic, mode, optional
 * parameters and attempts in fields, and the later calls build their events from them. One of the
 * two therefore has to come before revive, error, completion, failure, quit or use. The counters
 * in the user data are raised before the event is posted, and the topic decides which of them
 * count. Two routines run on after the call: one reports a changed purchase prediction, the other
 * the resource stocks.
 */
using System.Globalization;
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// Levels from their start to their end.
public sealed partial class KVDEvent
{
    private const int OptionalCount = 6, ReportEvery = 5;

    private readonly string[] optional = [.. Enumerable.Repeat(KVDText.Default, OptionalCount)];
    private string topic = KVDText.Default, mode = KVDText.Default, scene = KVDText.Main;
    /// <summary>
    /// The prediction starts at -1, so the first answer that differs from it is reported.
    /// </summary>
    private int level, attempts, revives, failCode, prediction = -1;

    /// <summary>Main levels count for the player's progress, these and one other kind for his numbers.</summary>
    private bool IsMain => topic.Length == 0 || topic == KVDText.Main;

    /// <inheritdoc cref="IsMain"/>
    private bool IsCounted => IsMain || topic == KVDText.Side;

    public void onLvStart(int level, string topic, string mode, KVTable? extra)
    {
        BeginLevel();
        // Set ahead of KeepLevel because IsMain and IsCounted read the field; otherwise the level
        // would be counted by the topic of the one before.
        this.topic = topic;
        KVDUserData data = Data.Today();
        if (IsMain)
        {
            task_period_lv_start();
            data.u_lv_maxStart = Math.Max(data.u_lv_maxStart, level);
            data.AddLvTimesStartPre(level);
        }
        if (IsCounted)
        {
            data.u_lv_times_start++;
            data.today_lv_times_start++;
            data.AddLvMainStart();
        }
        // A tag that is present but no text empties the stored one; without the key the old tag
        // stays.
        if (extra != null && extra.TryGetValue(KVDText.Tag, out object? tag)) data.u_tag = tag as string ?? "";
        // Must precede the event, which reports the attempts found here.
        KeepLevel(level, topic, mode, extra);
        PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.LvStart }, { KVDText.Level, level }, { KVDText.Topic, topic }, { KVDText.Mode, mode }, { KVDText.Attempts, attempts } }, extra);
        KorvoSDK.Run(firebasePrediction());
    }

    /// <summary>The same level again: nothing is counted but the attempt.</summary>
    public void onRestart(int level, string topic, string mode, KVTable? extra)
    {
        BeginLevel();
        KeepLevel(level, topic, mode, extra);
    }

    public void onLvRevive(KVTable? extra)
    {
        // Raised first, so the first revive of a level reports 1.
        revives++;
        if (IsCounted) Data.u_lv_times_revive++;
        KVTable table = LevelEvent(KVDText.LvRevive);
        // Zero and the -1 of a failure without a code are not reported.
        if (failCode > 0) table.Add(KVDText.FailCode, failCode);
        AddCourse(table, extra, withFps: false);
        PostAnalyticsEvent(table, extra);
    }

    public void onLvError(KVTable? extra)
    {
        KVTable table = LevelEvent(KVDText.LvError);
        AddUnlessGiven(table, extra, KVDText.Duration, GetLevelDurationSeconds());
        PostAnalyticsEvent(table, extra);
    }

    public void onLvComplete(KVTable? extra)
    {
        KVDUserData data = Data.Today();
        data.current_playTimes++;
        if (IsMain)
        {
            // Only a new highest level gets in, so repeating one reports no stocks. With a maximum
            // of 9, completing 10 sets it to 10 and, as 10 is divisible by 5, starts the report;
            // completing 10 again does neither.
            if (level > data.u_lv_max)
            {
                data.u_lv_max = data.u_lv_maxComplte = level;
                if (level % ReportEvery == 0) resResport();
            }
            task_period_lv_complete();
        }
        if (IsCounted)
        {
            data.c_iap_gap_lv++;
            data.c_lv_times_winning++;
            data.today_lv_times_complete++;
            data.u_lv_times_complete++;
            data.AddLvMainComplete();
        }
        data.SetlvTimesSuccess(level, topic);
        KVTable table = LevelEvent(KVDText.LvComplete);
        AddCourse(table, extra, withFps: true);
        PostAnalyticsEvent(table, extra);
        KorvoSDK.Run(firebasePrediction());
        // Cleared last, so that consumption and failures still stand in the user data while the
        // completion event is posted.
        if (IsCounted) data.c_lv_consume = data.c_lv_times_failed = 0;
    }

    public void onLvFailed(KVTable? extra)
    {
        if (IsCounted)
        {
            Data.c_lv_times_failed++;
            // A failure ends the row of wins, while the failures add up until a counted level is
            // completed.
            Data.c_lv_times_winning = 0;
            Data.u_lv_times_failed++;
        }
        // The code has to be given as an int, since unboxing accepts no other type; without the
        // key it is -1.
        failCode = extra != null && extra.TryGetValue(KVDText.FailCode, out object? code) ? (int)code! : -1;
        KVTable table = LevelEvent(KVDText.LvFail);
        AddCourse(table, extra, withFps: true);
        PostAnalyticsEvent(table, extra);
    }

    /// <summary>
    /// Reports the course of the level like a failure, but changes no counter.
    /// </summary>
    public void onLvQuit(KVTable? extra)
    {
        KVTable table = LevelEvent(KVDText.LvQuit);
        AddCourse(table, extra, withFps: true);
        PostAnalyticsEvent(table, extra);
    }

    /// <summary>Something was used up in the level.</summary>
    /// <param name="isProp">Whether it was a thing to be bought.</param>
    public void onLVUse(string topic, int value, bool isProp)
    {
        // The parameter hides the field of the same name: the topic is the caller's, while the
        // level below is the one kept at the start. An empty topic counts as main.
        if (topic.Length > 0 && topic != KVDText.Main && topic != KVDText.Side) return;
        Data.c_lv_consume += value;
        Data.AddLvConsumePre(level, value);
        if (isProp) Data.AddLvPropConsumePre(level, value);
    }

    public void C_Scene(string name) => scene = name;

    private void KeepLevel(int level, string topic, string mode, KVTable? extra)
    {
        revives = 0;
        (this.level, this.topic, this.mode) = (level, topic, mode);
        // All six slots are rewritten, so nothing is carried over from the level before.
        for (int i = 0; i < OptionalCount; i++)
            optional[i] = extra != null && extra.TryGetValue(KVDText.Optional + KVUtil.Text(i + 1), out object? value) ? Convert.ToString(value, CultureInfo.InvariantCulture) ?? "" : KVDText.Default;
        attempts = Data.AddLvTimesSuccess(level, topic, mode);
    }

    private KVTable LevelEvent(string name)
    {
        var table = new KVTable { { KVDText.EventName, name } };
        // Before any level is kept the number is 0, and the key is then left out; the attempts are
        // always sent.
        if (level > 0) table.Add(KVDText.Level, level);
        table.AddText(KVDText.Topic, topic);
        table.AddText(KVDText.Mode, mode);
        for (int i = 0; i < OptionalCount; i++) table.AddText(KVDText.Optional + KVUtil.Text(i + 1), optional[i]);
        table.Add(KVDText.Attempts, attempts);
        return table;
    }

    private void AddCourse(KVTable table, KVTable? extra, bool withFps)
    {
        AddUnlessGiven(table, extra, KVDText.Duration, GetLevelDurationSeconds());
        AddUnlessGiven(table, extra, KVDText.Revives, revives);
        // The key is that of a parameter, which goes first.
        if (withFps && GetLevelFpsSummary() is { Length: > 0 } fps && !table.ContainsKey(KVDText.FpsSummary)) AddUnlessGiven(table, extra, KVDText.FpsSummary, fps);
    }

    /// <summary>
    /// Leaves out the key if the caller's extra table has it, so that the caller's value stands; a
    /// null table counts as not having it.
    /// </summary>
    private static void AddUnlessGiven(KVTable table, KVTable? extra, string key, object value)
    {
        if (extra?.ContainsKey(key) != true) table.Add(key, value);
    }

    /// <summary>Tells when others expect the player to buy or not to buy any more.</summary>
    private IEnumerator<RoutineWait> firebasePrediction()
    {
        yield return RoutineWait.ForSeconds(0.1);
        int now = KVOFirebaseMgr.Instance.GetHighPurchase();
        // Start and completion both run this, but only a change goes out: answers of 1, 1, 0 give
        // two events.
        if (now == prediction) yield break;
        prediction = now;
        PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.Custom }, { KVDText.CustomName, nameof(KVDUserData.kv_firebase_iap_prediction) }, { KVDText.CustomValue, now } }, null);
    }

    /// <summary>Reports the stock of every resource, one a frame.</summary>
    private void resResport()
    {
        if (KVUtil.GetEnumList(KVDText.ResEnum) is { } names) KorvoSDK.Run(IEResReport(names));
    }

    private IEnumerator<RoutineWait> IEResReport(string[] names)
    {
        foreach (string name in names)
        {
            // An unknown resource has a stock of 0 and is skipped like an empty one, yet still
            // takes its frame.
            if (GetResLastCount(KVDText.ResPrefix + name) is > 0 and var stock)
                PostAnalyticsEvent(new KVTable { { KVDText.EventName, KVDText.ResReport }, { KVDText.ResType, name }, { KVDText.ResStock, stock } }, null);
            yield return RoutineWait.NextFrame;
        }
    }
}
