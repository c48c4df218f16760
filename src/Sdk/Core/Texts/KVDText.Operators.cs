namespace HammerHatch.Sdk;

// Operators of conditions and writes. The order is that in which they are tried: none stands behind a shorter one that it contains.
public static partial class KVDText
{
    public const string RandomAdd = "@+";
    public const string RandomPick = "@=";
    public const string NotContains = "!~"; // in writes: subtract, remove
    public const string Contains = "~"; // in writes: add, append
    public const string LastDigit = "%%";
    public const string GreaterOrEqual = ">=";
    public const string LessOrEqual = "<=";
    public const string NotEqual = "!=";
    public const string Greater = ">";
    public const string Less = "<";
    public const string Equal = "="; // also between key and value of dictionaries
}
