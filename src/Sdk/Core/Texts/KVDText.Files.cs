namespace HammerHatch.Sdk;

// Text resources and keys of stored values.
public static partial class KVDText
{
    public const string StrategyFile = "KVConfig/OP_STRATEGY_"; // + platform string
    public const string LevelTestFile = "KVConfig/ab_level"; // local A/B level table
    public const string AutoTestFile = "KVConfig/auto_test"; // plan of the auto-test runner
    public const string TiktokFile = "KVConfig/tiktok"; // container configuration
    public const string WeixinFile = "KVConfig/weixin";
    public const string DouyinFile = "KVConfig/douyin"; // the same, first name
    public const string DouyinFileSecond = "KVConfig/douyin_game"; // second name
    public const string UserRecord = "KVDUserData"; // stored user record
    public const string BadRecord = ".bad"; // added to the key of a record that does not parse
    public const string LevelTestKey = "kv_ab_level"; // stored level variant
    public const string FacebookLogin = "kv_fb_login"; // logged-in flag
    public const string ShareUsers = "kv_share_users"; // completed users of share tasks
    public const string OldPushKey = "kv_push_"; // + id, older push variant
}
