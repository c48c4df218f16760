namespace HammerHatch.Names;

/// <summary>Reads tables of words as they stand in the program.</summary>
internal static class WordTable
{
    /// <summary>Words with space between them.</summary>
    public static string[] Words(string rows) => rows.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Several words at a time, with commas between them.</summary>
    public static string[] Phrases(string rows) => rows.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
