namespace HammerHatch.Sdk;

/// <summary>The fixed texts of the SDK: each role has one text, used everywhere. The files follow their subjects.</summary>
public static partial class KVDText
{
    public const string Default = ""; // default text: no value
    public const string Separator = ","; // list separator; also between JSON entries
    public const string JsonMissing = "null"; // missing value in JSON
    public const string Yes = "true"; // affirmative text, yes text of flags, successful purchase, "on" of 0x509 and 0x510
    public const string No = "false"; // negative text, no and false text of flags, "off", "not verified"
    public const string Day = "day"; // day text of ONCE
    public const string Placeholder = "null"; // what "GetNull" gives for an empty text
    public const string KeySeparator = "_"; // "ConcatKey": numbered nodes
    public const string Utc = "utc"; // UTC text of TIME_ZONE; also in log lines
    public const string Local = "local"; // the other zone in log lines
    public const string DateFormat = "yyyy-MM-dd HH:mm:ss"; // dates in log lines, panel and play-time report
    public const string LineEnd = "\n"; // between log lines
    public const string AllLogs = "ALL"; // all-logs tag
    public const string PricePrefix = "$"; // before the price key when the store gives no price
}
