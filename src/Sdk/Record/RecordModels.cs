namespace HammerHatch.Sdk;

/// <summary>Attempts at a level.</summary>
public sealed class KVSLevelModel
{
    public string key = "";
    public int value;
    public bool won;
}

/// <summary>One payment.</summary>
public sealed class KVOPSPayModel
{
    public float amounts;

    /// <summary>When it was booked, in seconds since 1970.</summary>
    public long times;
}

/// <summary>What became of a purchase. Stored as numbers.</summary>
public enum KVPurchaseState
{
    /// <summary>The store was asked, or is about to be.</summary>
    Open = 0,

    /// <summary>Cancelled or failed. A store may still think better of it.</summary>
    Over = 1,

    /// <summary>Paid; whoever sells has not said yet that the goods are safe.</summary>
    Paid = 2,
    Delivered = 3,
}

/// <summary>A purchase that the store was asked for.</summary>
public sealed class KVSPurchaseModel
{
    /// <summary>What whoever sells calls it; empty where nobody will ask for it after a restart.</summary>
    public string id = "";

    /// <summary>The store's own names for what is bought, and for the payment.</summary>
    public string product = "", order = "";

    /// <summary>A <see cref="KVPurchaseState"/>.</summary>
    public int state;

    /// <summary>When it was begun, in the device's seconds since 1970.</summary>
    public long begun;

    [System.Text.Json.Serialization.JsonIgnore]
    public KVPurchaseState State
    {
        get => (KVPurchaseState)state;
        set => state = (int)value;
    }
}

/// <summary>The activity window that all items of a group share. Times are seconds of its zone.</summary>
public sealed class KVOPSLoopModel
{
    /// <summary>The item whose service opened it.</summary>
    public string id = "", group = "";

    /// <summary>The window waits for the game to start it, or its rest for the game to close it.</summary>
    public bool isPauseStartTime, isPauseCDTime;

    /// <summary>When the window opens and closes, and when its whole cycle ends; below 1 for no end.</summary>
    public long startTime, endTime, outsideEndTime;

    /// <summary>End of an item's own countdown.</summary>
    public long internalEndTime;

    /// <summary>Something of the group was shown since the last restart.</summary>
    public bool isExecuteOnce;

    /// <summary>Completions and shows in this cycle.</summary>
    public int times, showCount;

    /// <summary>It was moved to a later start, which clears its counts.</summary>
    public bool isResetActivate;

    public bool isLocalZone = true;

    public void Init() => times = showCount = 0;
}

/// <summary>A task of the game whose course is measured.</summary>
public sealed class KVSEventTaskModel
{
    public string task_id = "";
    public int task_period_lv_complete, task_period_lv_start;
    public float task_period_iap_amount;
    public int task_period_iap_times, task_period_video_times, task_period_ngs_times;
    public long task_start_time;
    public List<KVSKeySValueModel> extraParamDics = [];
}
