namespace HammerHatch.Core;

/// <summary>One text of the active language.</summary>
/// <param name="key">Its key.</param>
/// <param name="content">The text; null counts as empty.</param>
/// <param name="mappingList">Keys whose texts take the places "&lt;map:0&gt;", "&lt;map:1&gt;", …; language packs have none.</param>
public sealed class LocalizationArgs(string key, string? content, IReadOnlyList<string>? mappingList = null)
{
    public string key { get; } = key;

    public string content { get; } = content ?? "";

    public IReadOnlyList<string>? mappingList { get; } = mappingList;
}
