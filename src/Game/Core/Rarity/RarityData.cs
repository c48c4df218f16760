/*
 * Holds the rarity table and checks it before use. InitializeRuntime hands the table to AllRarity,
 * which calls back TryValidateConfiguration and fills its lookup only when FindFault finds
 * nothing. A single bad row therefore leaves the whole lookup empty.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>How a rarity is named.</summary>
public sealed class RarityData : DataAsset
{
    /// <summary>The row's own name once more.</summary>
    public string rarityName { get; set; } = "";

    /// <summary>Which rarity this is.</summary>
    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Text key of the shown name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";
}

/// <summary>The rarity table: seven rows in the order of the scale.</summary>
public sealed class RarityDataCollection : GameDataCollectionBase
{
    /// <summary>Common to Arcane.</summary>
    [AllRows]
    public List<RarityData?>? listRarityData { get; set; }

    public override void InitializeRuntime() => AllRarity.Initialize(this);

    /// <summary>False with the first fault.</summary>
    public bool TryValidateConfiguration(out string error)
    {
        // Empty text means no fault, so a new check in FindFault must return some words.
        error = FindFault();
        return error.Length == 0;
    }

    private string FindFault()
    {
        if (listRarityData == null) return "listRarityData is null";
        // Has to precede the loop: it keeps i within 0 to 6, where TryGetByGearIndex succeeds and
        // its result can be ignored.
        if (listRarityData.Count != RarityUtility.GearRarityCount)
            return $"expected {RarityUtility.GearRarityCount} rarity assets, found {listRarityData.Count}";
        HashSet<string> keys = new(StringComparer.Ordinal);
        for (int i = 0; i < listRarityData.Count; i++)
        {
            // Position decides the rarity: index 3 expects Epic, whose row must be named
            // rarity_4_epic.
            RarityUtility.TryGetByGearIndex(i, out Rarity expected);
            string name = RarityUtility.GetExpectedAssetName(expected);
            if (listRarityData[i] is not { } data) return $"rarity asset at index {i} is null";
            // This also rules out repeated rarities, on which the Add in AllRarity.Initialize
            // would throw.
            if (data.rarity != expected) return $"rarity index {i} must be {expected}, found {data.rarity}";
            if (!string.Equals(data.Name, name, StringComparison.Ordinal) || !string.Equals(data.rarityName, name, StringComparison.Ordinal))
                return $"{expected} asset and metadata must be named {name}; run Init Data";
            if (string.IsNullOrWhiteSpace(data.displayKey)) return $"{expected} displayKey is empty";
            // The set compares ordinally, so keys differing only in case count as distinct.
            if (!keys.Add(data.displayKey)) return "duplicate rarity displayKey: " + data.displayKey;
        }
        return "";
    }
}
