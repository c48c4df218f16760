/*
 * Turns the advertisement table into a lookup by exact, case-sensitive name. Initialize fills the
 * shared map from the loaded collection and TryGet reads it; until the first Initialize the map is
 * null and a lookup fails.
 */
using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Platform;

/// <summary>Finds advertisements by name. Faulty rows are told in the log and left out.</summary>
public static class AllAd
{
    /// <summary>None before the tables are up.</summary>
    public static Dictionary<string, AdData>? dictData { get; private set; }

    public static void Initialize(AdDataCollection? collection)
    {
        // Starts from an empty map on each call, so rows of an earlier table do not linger, and an
        // empty collection leaves no matches.
        dictData = new(StringComparer.Ordinal);
        if (collection?.listData == null)
        {
            GLog.LogError("=== AllAd: 广告集合为空 ===");
            return;
        }
        // Of two rows with the same name, the earlier in the list stays.
        foreach (AdData? data in collection.listData)
        {
            if (data == null) GLog.LogError("=== AllAd: 广告集合包含空资源 ===");
            else if (!data.TryValidate(out string error)) Report(data, Fault("=== AllAd: 广告配置非法 [" + data.Name + "] - " + error + " ===", error));
            else if (!dictData.TryAdd(data.adName, data)) Report(data, Fault("=== AllAd: 广告 ID 重复 [" + data.adName + "] ===", $"has the same adName as another: {data.adName}"));
        }
    }

    public static bool TryGet(string? adName, [NotNullWhen(true)] out AdData? data)
    {
        data = null;
        return !string.IsNullOrWhiteSpace(adName) && dictData != null && dictData.TryGetValue(adName, out data);
    }
}
