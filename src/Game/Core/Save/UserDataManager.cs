using System.Buffers;

namespace HammerHatch.Core;

/// <summary>One feature's part of the save.</summary>
public sealed class ModuleEntry(string key, string[]? legacyKeys, Func<SavedRecord> getter, Action<SavedRecord> setter, Action resetter, Action rehearsal)
{
    public readonly string key = key;

    /// <summary>Keys of earlier versions; the record moves to its present key with the next save.</summary>
    public readonly string[] legacyKeys = legacyKeys ?? [];

    public readonly Func<SavedRecord> getter = getter;
    public readonly Action<SavedRecord> setter = setter;

    /// <summary>Gives the feature a fresh record.</summary>
    public readonly Action resetter = resetter;

    /// <summary>Writes and reads a record that nobody owns.</summary>
    public readonly Action rehearsal = rehearsal;

    /// <summary>Undoes what a wrong clock brought, from the record before it and the time; null for what does not live by days.</summary>
    public Action<SavedRecord, long>? takeBack { get; set; }
}

/// <summary>
/// Knows where each feature keeps its record, fills all from a loaded save and collects them before a write. Features register
/// when the session begins; the registry outlives every restart. Main thread only.
/// </summary>
public static class UserDataManager
{
    public static OrderedDictionary<string, ModuleEntry> entries { get; } = new(StringComparer.Ordinal);

    /// <summary>Registers a record; a second registration of a key takes the place of the first.</summary>
    /// <param name="getter">Gives the record as it is now.</param>
    /// <param name="setter">Installs a record.</param>
    public static void Register<T>(string key, Func<T?> getter, Action<T> setter, params string[]? legacyKeys) where T : class, new()
    {
        ArrayBufferWriter<byte> buffer = new();
        entries[key] = new ModuleEntry(key, legacyKeys, () => SavedRecord.Of(getter(), buffer), record => setter(record.To<T>()), () => setter(new T()),
            static () => SavedRecord.Of(new T()).To<T>());
    }

    /// <summary>
    /// Lets another thread write and read a record of each kind. The first time takes the library a hundred times longer, and a start
    /// has its first save before the lobby stands.
    /// </summary>
    public static Task RehearseAsync()
    {
        ModuleEntry[] known = [.. entries.Values];
        return Worker.Run(() =>
        {
            var save = new UserData();
            save.Init();
            SavedRecord.Of(save).To<UserData>();
            foreach (ModuleEntry entry in known) entry.rehearsal();
        });
    }

    /// <summary>
    /// Fills every feature. One whose record is damaged gets that of the backup, if it is better there; one whose record cannot be read at
    /// all starts afresh, alone.
    /// </summary>
    /// <param name="backup">Asked only where a record is damaged or missing.</param>
    /// <returns>Whether all records were whole.</returns>
    public static bool InjectAll(OrderedDictionary<string, SavedRecord> moduleData, Func<OrderedDictionary<string, SavedRecord>?>? backup = null)
    {
        bool complete = true;
        foreach (ModuleEntry entry in entries.Values)
        {
            bool isThere = TryResolveToken(moduleData, entry, out SavedRecord token);
            string[]? faults = isThere ? Install(entry, token) : null;
            if (faults is { Length: 0 }) continue;
            if (backup?.Invoke() is { } other && TryResolveToken(other, entry, out SavedRecord spare))
            {
                string[]? spareFaults = Install(entry, spare);
                // What both have is no damage: an older version wrote it, or a later one.
                if (spareFaults != null && (faults == null || faults.Except(spareFaults, StringComparer.Ordinal).Any()))
                {
                    complete = false;
                    moduleData[entry.key] = spare;
                    GLog.LogWarning($"=== UserDataManager: 模块存档已损坏，改用备份 [{entry.key}]: {string.Join(", ", faults ?? [])} ===");
                    continue;
                }
                if (faults != null) Install(entry, token);
            }
            if (!isThere || faults != null) continue;
            complete = false;
            GLog.LogError($"=== UserDataManager: 模块存档无法读取，已重置 [{entry.key}] ===");
            entry.resetter();
        }
        return complete;
    }

    /// <summary>Gives a feature its record.</summary>
    /// <returns>Names that went in and did not come out again, since they or what stood there is damaged; null for a record that cannot be read.</returns>
    private static string[]? Install(ModuleEntry entry, SavedRecord token)
    {
        try
        {
            entry.setter(token);
            return SaveNames.FindDamaged(token, entry.getter());
        }
        catch (Exception exception)
        {
            GLog.LogWarning($"=== UserDataManager: [{entry.key}]: {exception.Message} ===");
            return null;
        }
    }

    /// <summary>Brings the map up to date with every feature. Records that no feature claims stay as they are.</summary>
    public static void SyncAll(OrderedDictionary<string, SavedRecord> moduleData)
    {
        foreach (ModuleEntry entry in entries.Values)
        {
            moduleData[entry.key] = entry.getter();
            foreach (string legacy in entry.legacyKeys)
                if (!string.IsNullOrEmpty(legacy) && legacy != entry.key) moduleData.Remove(legacy);
        }
    }

    public static void ResetAll()
    {
        foreach (ModuleEntry entry in entries.Values) entry.resetter();
    }

    /// <summary>The record under the entry's key, else under the first of its earlier keys that has one.</summary>
    public static bool TryResolveToken(OrderedDictionary<string, SavedRecord> moduleData, ModuleEntry entry, out SavedRecord token)
    {
        if (Holds(entry.key, out token)) return true;
        foreach (string legacy in entry.legacyKeys)
            if (!string.IsNullOrEmpty(legacy) && Holds(legacy, out token)) return true;
        return false;

        bool Holds(string key, out SavedRecord value) =>
            moduleData.TryGetValue(key, out value) && value.HasValue;
    }
}
