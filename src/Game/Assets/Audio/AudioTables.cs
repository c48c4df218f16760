/*
 * Resolves audio keys to their data rows. Each static class owns one AudioTable, which its
 * Initialize fills from the loaded collection and its getters read. Initialize has to come before
 * the first lookup, as an unfilled table logs an error and returns null for any key.
 */
namespace HammerHatch.Assets;

/// <summary>Music by key.</summary>
public static class AllBGM
{
    private static readonly AudioTable Table = new("BGM", "bgmList is null");

    public static IReadOnlyDictionary<string, AudioData> dictBGMData => Table.Rows;

    public static void Initialize(AudioDataCollection? all_audio) => Table.Fill(all_audio?.bgmList);

    /// <summary>The row, or null after a line in the log.</summary>
    public static AudioData? GetBGMData(string key) => Table.Get(key);
}

/// <summary>Ambience by key.</summary>
public static class AllAMB
{
    private static readonly AudioTable Table = new("AMB", "ambList is null");

    public static IReadOnlyDictionary<string, AudioData> dictAMBData => Table.Rows;

    public static void Initialize(AudioDataCollection? all_audio) => Table.Fill(all_audio?.ambList);

    /// <inheritdoc cref="AllBGM.GetBGMData"/>
    public static AudioData? GetAMBData(string key) => Table.Get(key);
}

/// <summary>Sound effects by key.</summary>
public static class AllSFX
{
    private static readonly AudioTable Table = new("SFX", "sfx lists are null");

    public static IReadOnlyDictionary<string, AudioData> dictSFXData => Table.Rows;

    /// <summary>
    /// Both lists must be present: with either one null, the table ends up empty and the error is
    /// logged. Single effects come first, so they win over a group of the same name.
    /// </summary>
    public static void Initialize(AudioDataCollection? all_audio) =>
        Table.Fill(all_audio is { sfxList: { } single, sfxGroupList: { } groups } ? single.Concat(groups) : null);

    /// <inheritdoc cref="AllBGM.GetBGMData"/>
    public static AudioData? GetSFXData(string key) => Table.Get(key);

    public static IReadOnlyDictionary<string, AudioData> GetDictSFXData() => Table.Rows;
}

/// <summary>What the three tables have in common.</summary>
internal sealed class AudioTable(string kind, string missing)
{
    private Dictionary<string, AudioData> rows = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, AudioData> Rows => rows;

    public void Fill(IEnumerable<AudioData?>? list)
    {
        // Replaced before the null check, so a failed fill leaves no old rows behind; a Rows
        // reference taken earlier keeps showing the old set.
        rows = new(StringComparer.Ordinal);
        if (list == null)
        {
            GLog.LogError($"=== All{kind}: all_audio is null or {missing} ===");
            return;
        }
        // Null or nameless rows are skipped without a log line. Of two rows named "hit", the first
        // stays and the second is only logged.
        foreach (AudioData? row in list)
            if (!string.IsNullOrEmpty(row?.Name) && !rows.TryAdd(row.Name, row))
                GLog.LogError($"=== All{kind}: duplicate key - {row.Name} ===");
    }

    public AudioData? Get(string key)
    {
        // Keys match by exact case: "Hit" does not find "hit".
        if (rows.TryGetValue(key, out AudioData? row)) return row;
        GLog.LogError($"No {kind} Data Found By Key: {key}");
        return null;
    }
}
