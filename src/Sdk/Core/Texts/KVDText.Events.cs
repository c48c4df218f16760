namespace HammerHatch.Sdk;

// Names of the events.
public static partial class KVDText
{
    public const string EventName = "event_name"; // the key under which each event carries its name
    public const string EventNameSearch = "\"event_name\""; // with its quotes, for the text scan of the mini-game analytics
    public const string LvStart = "lv_start";
    public const string LvComplete = "lv_complete";
    public const string LvRevive = "lv_revive";
    public const string LvError = "lv_error";
    public const string LvFail = "lv_fail";
    public const string LvQuit = "lv_quit";
    public const string ResGet = "res_get";
    public const string ResUse = "res_use";
    public const string ResReport = "res_report";
    public const string OpsShow = "ops_show";
    public const string OpsClick = "ops_click";
    public const string OpsSuccess = "ops_success";
    public const string StoreShow = "store_show";
    public const string StoreClick = "store_click";
    public const string StoreSuccess = "store_success";
    public const string Custom = "custom";
    public const string IapSuccess = "iap_success";
    public const string Ltv = "ltv";
    public const string AdShow = "ad_show"; // also the notice of 0x521
    public const string AdClose = "ad_close";
    public const string AdReward = "ad_reward";
    public const string TaskBegin = "task_begin";
    public const string TaskProcess = "task_process";
    public const string TaskEnd = "task_end";
}
