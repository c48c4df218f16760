using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>
/// Achievements at the games service. What it has not confirmed waits in the record: an unlock until somebody asks to send it again,
/// steps until the next ones. One request of a kind is under way at a time, since answers do not say what they answer.
/// </summary>
public sealed class KVOPGSMgr : KVSingleton<KVOPGSMgr>
{
    private readonly OneAtATime unlocking = new(0x2702), stepping = new(0x2703);

    private static KVDUserData Data => KVDUserData.GetInstance();

    public static bool IsSignIn() => KorvoSDK.Invoke(0x2700) == KVDText.Yes;

    public static void SignIn(onBoolCallback? callback)
    {
        KVUCallback.Instance.Once(0x2701, answer => callback?.Invoke(answer == KVDText.Yes));
        KorvoSDK.Invoke(0x2701);
    }

    /// <param name="callback">Hears of the sign-in, if one is needed first.</param>
    public static void ShowAchievements(onBoolCallback? callback)
    {
        if (IsSignIn())
        {
            KorvoSDK.Invoke(0x2704);
            return;
        }
        SignIn(isIn =>
        {
            callback?.Invoke(isIn);
            if (isIn) KorvoSDK.Invoke(0x2704);
        });
    }

    public void Unlock(string id, onBoolCallback? callback = null)
    {
        if (string.IsNullOrEmpty(id))
        {
            callback?.Invoke(false);
            return;
        }
        if (!Data.m_List_PGSUnlock.Contains(id)) Data.m_List_PGSUnlock.Add(id);
        unlocking.Send(() => id, isDone =>
        {
            if (isDone) Data.m_List_PGSUnlock.Remove(id);
            KVLog.Log_PGS("unlocking ", id, isDone ? " is done" : " waits");
            callback?.Invoke(isDone);
        });
    }

    public void Increment(string id, int steps, onBoolCallback? callback = null)
    {
        if (string.IsNullOrEmpty(id) || steps < 1)
        {
            callback?.Invoke(false);
            return;
        }
        Set(Data.m_List_PGSIncrement, id, Count(Data.m_List_PGSIncrement, id) + steps);
        int sent = 0;
        stepping.Send(() =>
        {
            sent = Count(Data.m_List_PGSIncrement, id);
            return KVUtil.GetJsonByHashtable(new KVTable { { KVDText.AchievementId, id }, { KVDText.AchievementSteps, sent } });
        }, isDone =>
        {
            // They stay noted until they are confirmed: an answer may never come.
            if (isDone && Count(Data.m_List_PGSIncrement, id) - sent is var left) Set(Data.m_List_PGSIncrement, id, left);
            KVLog.Log_PGS(KVUtil.Text(sent), " steps of ", id, isDone ? " are done" : " wait");
            callback?.Invoke(isDone);
        });
    }

    /// <summary>Sends the oldest unlock again that was never confirmed.</summary>
    public void OmissionAchievement()
    {
        if (Data.m_List_PGSUnlock.FirstOrDefault() is { } id) Unlock(id);
    }

    public static void SetAchievementTotal(string type, int increment)
    {
        int total = Count(Data.m_List_PGSTotalQuantity, type) + increment;
        Set(Data.m_List_PGSTotalQuantity, type, total);
        KVLog.Log_PGS(type, " is at ", KVUtil.Text(total));
    }

    /// <summary>Steps that are due for "step_mainKills_50000" since it was last asked.</summary>
    public static int GetSetps(string id)
    {
        if (id.Split('_') is not [_, var type, _, ..])
        {
            KVLog.Log_AutoEvent("no achievement: " + id);
            return 0;
        }
        int total = Count(Data.m_List_PGSTotalQuantity, type), done = Count(Data.m_List_PGSCurrentQuantity, id);
        if (total == 0 || done >= total) return 0;
        Set(Data.m_List_PGSCurrentQuantity, id, total);
        return total - done;
    }

    /// <summary>Whether the aim of "ach_mainKills_100" is reached.</summary>
    public static bool IsUnlock(string id)
    {
        if (id.Split('_') is not [_, var type, var target, ..])
        {
            KVLog.Log_AutoEvent("no achievement: " + id);
            return false;
        }
        return KVUtil.ParseInt(target) is not 0 and var aim && Count(Data.m_List_PGSTotalQuantity, type) >= aim;
    }

    private static int Count(List<KVSKeyIValueModel> entries, string key) => entries.Find(entry => entry.key == key)?.value ?? 0;

    private static void Set(List<KVSKeyIValueModel> entries, string key, int value)
    {
        entries.RemoveAll(entry => entry.key == key);
        if (value != 0) entries.Add(new KVSKeyIValueModel { key = key, value = value });
    }
}

/// <summary>Sends requests of one code one after the other. One that is never answered gives way after a while.</summary>
internal sealed class OneAtATime(int code)
{
    private const float SilenceSeconds = 30;

    private readonly Queue<(Func<string> Request, Action<bool> Done)> waiting = new();
    private Routine? silence;
    private bool isBusy;

    /// <param name="request">Made when its turn comes.</param>
    /// <param name="done">Hears whether it was confirmed.</param>
    public void Send(Func<string> request, Action<bool> done)
    {
        waiting.Enqueue((request, done));
        if (!isBusy) Next();
    }

    private void Next()
    {
        if (!waiting.TryDequeue(out (Func<string> Request, Action<bool> Done) next)) return;
        isBusy = true;
        void End(bool isDone)
        {
            silence?.Stop();
            KVUCallback.Instance.RemoveListener(code);
            isBusy = false;
            next.Done(isDone);
            if (!isBusy) Next();
        }
        KVUCallback.Instance.AddOneListener(code, answer => End(answer == KVDText.Yes));
        silence = KorvoSDK.Run(KVUtil.IE_RealtimeFunc(SilenceSeconds, () => End(false)));
        KorvoSDK.Invoke(code, next.Request());
    }
}
