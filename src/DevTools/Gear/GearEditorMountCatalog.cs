/*
 * Turns the table of mounts into gear entries, kept both as a sorted list and by id. Both lookups
 * go through BuildCache, which fills the two together once and again only after ClearCache.
 */
using HammerHatch.Gear;
using HammerHatch.Mounts;

namespace HammerHatch.DevTools;

/// <summary>The mounts as the gear editor lists them, built from their table when they are first asked for.</summary>
public static class GearEditorMountCatalog
{
    private static readonly List<GearEntry> entries = [];
    private static readonly Dictionary<string, GearEntry> entriesById = new(StringComparer.Ordinal);
    private static bool cacheBuilt;

    /// <summary>A new list of all, by id.</summary>
    public static List<GearEntry> GetEntries()
    {
        BuildCache();
        // The copy lets a caller sort or trim its list without touching the cache; the entries
        // themselves are shared.
        return [.. entries];
    }

    public static GearEntry? GetEntry(string? mountId)
    {
        BuildCache();
        // A null key would make the dictionary throw, so it is caught here; an unknown id gives
        // null too.
        return string.IsNullOrEmpty(mountId) ? null : entriesById.GetValueOrDefault(mountId);
    }

    /// <summary>The next question builds it anew.</summary>
    public static void ClearCache()
    {
        cacheBuilt = false;
        entries.Clear();
        entriesById.Clear();
    }

    private static void BuildCache()
    {
        if (cacheBuilt) return;
        // Drops what a build broken off by an exception may have left, since the flag is raised
        // only at the end.
        ClearCache();
        foreach (BattleMountData data in AllBattleMount.GetAll()) Add(data);
        entries.Sort(GearCatalog.CompareEntries);
        cacheBuilt = true;
    }

    private static void Add(BattleMountData data)
    {
        // A mount that fails the check is logged but still listed.
        if (!data.TryValidate(out string error, AllItem.dictData)) GLog.LogError($"=== GearEditorMountCatalog: invalid mount - {data.Name}: {error} ===");
        // The battle name comes first, then the plain name; a mount with neither is passed over
        // without a log.
        string id = data.battleMountName.Length > 0 ? data.battleMountName : data.Name;
        if (id.Length == 0) return;
        var entry = new GearEntry
        {
            id = id,
            displayKey = data.displayKey.Length > 0 ? data.displayKey : id,
            slot = GearSlot.Mount,
            availableRarities = [data.rarity],
            icon = GearCatalog.SpriteOf(data.icon),
            mountPrefab = data.battlePrefab.IsValid ? ToolScenes.TemplateOf(data.battlePrefab.Address!) : null,
            mountData = data,
        };
        // The first mount with an id wins, and a later one enters neither collection, so they stay
        // in step.
        if (entriesById.TryAdd(id, entry)) entries.Add(entry);
        else GLog.LogError($"=== GearEditorMountCatalog: duplicate mount id - {id} ===");
    }
}
