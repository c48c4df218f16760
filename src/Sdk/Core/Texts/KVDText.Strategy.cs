namespace HammerHatch.Sdk;

// Words of the strategy document.
public static partial class KVDText
{
    public const string None = "#none"; // none marker; no item id may contain it
    public const string Online = "@online"; // online marker: "@online_int_5_key"
    public const string OnlineInt = "int";
    public const string OnlineLong = "long";
    public const string OnlineFloat = "float";
    public const string OnlineDouble = "double";
    public const string OnlineText = "string";
    public const string Cap = "maxTimes"; // show cap
    public const string Interval = "cdSeconds"; // interval
    public const string HitGap = "hitGapTimes"; // hit gap
    public const string FirstHits = "initTimes"; // initial hit count
    public const string Redirect = "glPart"; // redirect node
    public const string Fallback = "defaultFill"; // fallback node
    public const string NodeParams = "params"; // key of NODE_PARAMS terms
    public const string ListSuffix = "_list"; // list node in the log
    public const string OneWeight = "1"; // weight of start-up activation
    public const string Consumable = "inApp"; // product type without restore rule
    public const string ProductPair = ":"; // between id and type in the product list
    public const string UserType = "user"; // TYPE of tests and rules
    public const string EventType = "event";
    public const string ToAdjust = "adjust";
    public const string ToAdjustParams = "adjust_params";
    public const string ToFirebase = "firebase";
    public const string ToRecord = "korvosdk"; // PLATFORM: writes into the user record
    public const string ToUnlock = "pgs_basic";
    public const string ToSteps = "pgs_substep";
    public const string OnceMark = "once_"; // + rule id
    public const string DayMark = "day_"; // + rule id
    public const string OldIds = "evt_"; // rule ids that had a bare mark
    public const string Target = "target"; // ACTION key of an unlock
    public const string Step = "step"; // ACTION key of an increment
    public const string Steps = ">"; // between the steps of REALIZE
}
