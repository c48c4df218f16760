namespace HammerHatch.Sdk;

// What the self-check of the strategy says.
public static partial class KVDText
{
    public const string CheckStart = "strategy check begins";
    public const string CheckEnd = "strategy check: ";
    public const string CheckClear = "no problems";
    public const string CheckCount = "problems: ";
    public const string CheckPassed = ": passed"; // after the section's title
    public const string CheckFailed = ": failed";
    public const string CheckRow = " row "; // message, this, number, CheckValue, value
    public const string CheckValue = ": ";
    public const string ForbiddenOpen = "("; // forbidden in keys and values
    public const string ForbiddenClose = ")";
}
