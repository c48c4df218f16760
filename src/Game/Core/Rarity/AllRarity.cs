using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Core;

/// <summary>The rarity table by rarity. With a faulty table it stays empty, and names fall back to fixed keys.</summary>
public static class AllRarity
{
    public static Dictionary<Rarity, RarityData>? dictByRarity { get; private set; }

    public static bool TryGet(Rarity rarity, [NotNullWhen(true)] out RarityData? data)
    {
        data = null;
        return dictByRarity?.TryGetValue(rarity, out data) == true;
    }

    public static void Initialize(RarityDataCollection? collection)
    {
        dictByRarity = [];
        if (collection == null)
        {
            GLog.LogError("=== AllRarity: all_rarity is null ===");
            return;
        }
        if (!collection.TryValidateConfiguration(out string error))
        {
            Report(collection, "=== AllRarity: invalid configuration - " + error + " ===");
            return;
        }
        // A valid table has each rarity once.
        foreach (RarityData? data in collection.listRarityData!) dictByRarity.Add(data!.rarity, data);
    }
}
