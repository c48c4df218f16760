/*
 * Turns the loaded item table into a dictionary by item name, which the inventory and the item
 * system use for lookups. ItemDataCollection.InitializeRuntime hands its rows to Initialize, and
 * until then dictData is null.
 */
namespace HammerHatch.Core;

/// <summary>The items by name.</summary>
public static class AllItem
{
    public const string LegacyScrapName = "item_currency_scrap";
    public const string LegacyScrapLocalizationKey = "item:currency.scrap";
    public const string HammerLocalizationKey = "item:currency.hammer";

    /// <summary>None until the table was brought up.</summary>
    public static Dictionary<string, ItemData>? dictData { get; private set; }

    public static void Initialize(ItemDataCollection? collection)
    {
        // Comes before the null check, so a failed call leaves an empty table, not null and not
        // the former one.
        dictData = new(StringComparer.Ordinal);
        if (collection?.listItemData == null)
        {
            GLog.LogError("=== AllItem: all_item or listItemData is null ===");
            return;
        }
        foreach (ItemData? data in collection.listItemData)
        {
            if (data == null) continue;
            // Must run before the key is read, or the row would be filed under the old name.
            NormalizeLegacyItemData(data);
            if (string.IsNullOrEmpty(data.itemName)) continue;
            // The first row with a name wins; later ones are only reported.
            if (!dictData.TryAdd(data.itemName, data)) Report(data, "=== AllItem: duplicate item key - " + data.itemName + " ===");
        }
    }

    /// <summary>Hammers were called scrap once.</summary>
    private static void NormalizeLegacyItemData(ItemData data)
    {
        if (data.itemName != LegacyScrapName) return;
        data.itemName = ItemConstant.CURRENCY_HAMMER;
        // Only the old text key is swapped; a row with another key keeps it.
        if (data.displayNameKey == LegacyScrapLocalizationKey) data.displayNameKey = HammerLocalizationKey;
        if (data.infoKey == LegacyScrapLocalizationKey) data.infoKey = HammerLocalizationKey;
    }
}
