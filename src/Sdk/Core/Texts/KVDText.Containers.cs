namespace HammerHatch.Sdk;

// Mini-game containers.
public static partial class KVDText
{
    public const string LongVibration = "long";
    public const string BridgeFailed = "failed"; // purchase-failed payload
    public const string WeixinGone = "weixin is not there"; // answer of a login without container
    public const string DouyinGone = "douyin is not there"; // the same, and the no-container reply
    public const string WeixinNoId = "-"; // empty id in the log
    public const string DouyinNoId = "none";
}
