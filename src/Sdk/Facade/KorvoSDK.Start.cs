namespace HammerHatch.Sdk.Korvo;

// The start: what comes up when the component is made, what the game asks for in the same frame, and what waits for the next.
public partial class KorvoSDK
{
    private static bool isStarted;

    /// <summary>The first step that failed. The others run all the same, but the game must not believe in a whole start.</summary>
    private Exception? fault;

    private bool areNodesActivated;

    /// <summary>Ends the start. It may be asked for again after a restart of the program.</summary>
    /// <exception cref="InvalidOperationException">A step of the start failed.</exception>
    public static void Init(string cloudKeys)
    {
        if (!Instance.Exists()) throw new InvalidOperationException("the SDK's object was not made");
        if (Instance.fault is { } fault) throw new InvalidOperationException("the SDK did not come up whole", fault);
        KVOPStrategy.Instance.Init();
        KVDTesting.Instance.getLocalABLevel();
        KVUIAP.Instance.Init();
        Invoke(0, cloudKeys);
        KVOQuelboMgr.Instance.Init();
    }

    protected override void OnCreate()
    {
        // A restart of the program brings an empty object; the living one goes on.
        if (Instance.Exists() || isStarted)
        {
            Object.Destroy();
            return;
        }
        (Instance, isStarted) = (this, true);
        Scenes.KeepAcrossLoads(Object);
        Step("strategy", KVOPStrategy.Instance.Init);
        Step("clock", KVUTime.Instance.Ask);
        Step("persona", KVOPersona.Instance.InitData);
        Step("events", KVDEvent.Instance.Init);
        Step("attributes", KVDUserAttributeMgr_New.Instance.Start);
        Step("play time", MistplayTimeTrackingAdjust.Instance.Prepare);
        Step("record", RefreshRecord);
        Step("firebase", () => StartRoutine(NextFrame(KVOFirebaseMgr.Instance.Init)));
        Step("deep links", KVDeepLinkNew.Instance.Init);
        Step("pushes", KVOPushMgr.Instance.Init);
        Step("online time", KVDUserData.GetInstance().StartOnline);
        Step("notices", ListenToNotices);
    }

    protected override void OnStart()
    {
        if (Instance != this) return;
        Step("play time", MistplayTimeTrackingAdjust.Instance.Start);
        Step("tiktok", KVOTikTokMgr.Instance.Start);
        Step("weixin", KVOWxMgr.Instance.Start);
        Step("douyin", KVODyGameMgr.Instance.Start);
        Step("mini-game analytics", KVOQuelboMgr.Instance.Init);
    }

    private void Step(string name, Action work)
    {
        try { work(); }
        catch (Exception exception)
        {
            fault ??= exception;
            KVLog.Log_Error("the start of ", name, " failed: ", exception.ToString());
        }
    }

    /// <summary>Nodes that are active from the start need the true time, which comes later.</summary>
    private void ActivateNodes()
    {
        if (areNodesActivated || KVUTime.Instance.GetUTCTime() < 1) return;
        areNodesActivated = true;
        Step("first nodes", () =>
        {
            KVOPSMgr.Instance.GetKVOPSNode().SetOPSItemActivate(KVDText.NodeStart, false);
            KVOPSMgr.Instance.GetKVOPSNode().SetOPSItemActivate(KVDText.NodeStartClick, true);
        });
    }

    private static void RefreshRecord()
    {
        KVDUserData data = KVDUserData.GetInstance();
        data.GetDay();
        data.GetDayN();
        data.GetCohort();
        data.GetRFM();
    }

    private static IEnumerator<RoutineWait> NextFrame(Action action)
    {
        yield return RoutineWait.NextFrame;
        action();
    }
}
