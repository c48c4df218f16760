namespace HammerHatch.Sdk;

/// <summary>One term of a condition or write: "(u_lv_max>=10)". Terms are shared and never changed.</summary>
public sealed class KVOMathModel(string key, string symbol, string value)
{
    private string[]? alternatives;

    public string KEY { get; } = key;

    public string SYMBOL { get; } = symbol;

    public string VALUE { get; } = value;

    /// <summary>The alternatives of the value.</summary>
    public string[] GetValueStrs() => alternatives ??= VALUE.Split('|');
}
