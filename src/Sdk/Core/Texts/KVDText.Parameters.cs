/*
 * Keeps in one place the keys that KVDEvent writes into its event tables, so that building a table
 * and looking into a caller's extra table use the same text. Several work both ways: duration,
 * revives, fail code and the optional parameters may be given by the caller, and the event code
 * asks for them under these keys before or while it fills in its own. A changed text therefore
 * alters the reported event and also what callers have to send.
 */
namespace HammerHatch.Sdk;

// Keys of the events' parameters. Those that every event carries are called like the fields of the user record.
public static partial class KVDText
{
    public const string Level = "lv";
    public const string Topic = "lv_topic";
    public const string Mode = "lv_mode";
    /// <summary>
    /// The number is appended without a separator, counting from 1: slot 0 of the kept array goes
    /// under "lv_param1", slot 5 under "lv_param6".
    /// </summary>
    public const string Optional = "lv_param"; // + 1 to 6
    public const string FpsSummary = "lv_param4"; // the same key as optional parameter 4
    public const string Attempts = "lv_attempts";
    public const string Duration = "lv_seconds";
    public const string Revives = "lv_revives";
    public const string FailCode = "lv_fail_code";
    public const string Tag = "u_tag";
    public const string FpsAverage = "fps_average"; // in the summary
    public const string FpsLow = "fps_low_share";
    public const string FpsWorst = "fps_worst";
    public const string CustomName = "custom_name";
    public const string CustomValue = "custom_value";
    public const string ResType = "res_type";
    public const string ResNode = "res_node";
    public const string ResValue = "res_value";
    public const string ResStock = "res_stock";
    public const string OpsId = "ops_id";
    public const string OpsStyle = "ops_style";
    public const string OpsNode = "ops_node";
    public const string OpsParams = "ops_params";
    public const string StoreNode = "store_node";
    public const string StoreId = "store_id";
    public const string IapPrice = "iap_price";
    public const string IapNet = "iap_net"; // divided price
    public const string IapOrder = "iap_order";
    /// <summary>
    /// The value is sent as the text "true" or "false", not as a boolean.
    /// </summary>
    public const string IapVerified = "iap_verified";
    public const string IapParam1 = "iap_param1";
    public const string IapParam2 = "iap_param2";
    public const string LtvType = "ltv_type";
    public const string LtvValue = "ltv_value";
    public const string LtvKind = "ltv_kind";
    public const string AdUnit = "ad_unit";
    public const string AdCountry = "ad_country";
    public const string AdVersion = "ad_version";
    public const string AdType = "ad_type";
    public const string AdPlatform = "ad_platform";
    public const string TaskId = "task_id"; // the six counters and the start under their field names
    public const string UserConfig = "current_userConfig"; // user-configuration key
    public const string Scene = "c_scene";
    public const string StrategyVersion = "kv_strategy";
}
