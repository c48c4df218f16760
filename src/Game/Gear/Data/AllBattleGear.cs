/*
 * Keeps the game's gear rows and gear formula numbers in static state that other code reads.
 * Initialize fills the table: each named row passes through Add, then the lists by rarity are
 * sorted and the whole collection is checked. SetFormulaSettings fills the other half
 * independently, and its readers fall back to defaults while it has no settings. ResetRuntime
 * clears both halves.
 */
namespace HammerHatch.Gear;

/// <summary>The gear table by name and by rarity, and the shared numbers of all gear.</summary>
public static class AllBattleGear
{
    /// <summary>The table that is up; null before.</summary>
    public static GearTable? Table { get; private set; }

    /// <summary>The balance of anvil and bag.</summary>
    public static AnvilSettings Anvil => (Table ?? GearTable.Empty).Anvil;

    /// <inheritdoc cref="GearTable.Rows"/>
    public static Dictionary<string, BattleGearData>? dictData => Table?.Rows;

    /// <inheritdoc cref="GearTable.ByRarity"/>
    public static Dictionary<Rarity, List<BattleGearData>>? dictByRarity => Table?.ByRarity;

    /// <summary>
    /// Null until settings are given. Only SetFormulaSettings writes it, together with
    /// progressionParameters, so the two belong to the same settings.
    /// </summary>
    public static GearFormulaSettings? formulaSettings { get; private set; }

    public static GearProgressionParameters progressionParameters { get; private set; } = GearProgressionParameters.Default;

    public static float StandardLevelGrowth => formulaSettings?.ResolvedStandardLevelGrowth ?? GearFormulaSettings.DefaultStandardLevelGrowth;

    /// <summary>
    /// Turns percent into a fraction: 12.5 becomes 0.125.
    /// </summary>
    public static float StandardLevelGrowthRate => StandardLevelGrowth * 0.01f;

    public static int MinQualityPercent => formulaSettings?.minQualityPercent ?? GearFormulaSettings.DefaultMinQualityPercent;

    /// <summary>
    /// Included in the roll: RollQualityPercent adds 1 because the upper bound of Next is
    /// exclusive. With 80 and 120 it can give 80, 120 and what lies between.
    /// </summary>
    public static int MaxQualityPercent => formulaSettings?.maxQualityPercent ?? GearFormulaSettings.DefaultMaxQualityPercent;

    public static int GearMaxLevel => progressionParameters.maxLevel;

    public static int GearPromotionBonusLevels => progressionParameters.promotionBonusLevels;

    public static float GearRarityGrowthCoefficient => progressionParameters.rarityGrowthCoefficient;

    /// <summary>Fills the maps anew. Faults are logged; only second rows of a name, and the draws of a row without valid rarities, are left out.</summary>
    public static void Initialize(BattleGearDataCollection? collection)
    {
        // Replaced before the null check, so a missing collection leaves an empty table and not
        // the rows of the last one.
        Table = new GearTable(collection?.anvilSettings);
        if (collection?.listBattleGearData == null) return;
        foreach (BattleGearData? data in collection.listBattleGearData)
        {
            // Null rows and rows without a name are passed over without a report.
            if (!string.IsNullOrEmpty(data?.Name)) Add(Table, data);
        }
        // Must follow the last Add. The order then depends on the names alone, not on the order of
        // the rows or the culture, and since names are unique no two rows tie.
        foreach (List<BattleGearData> list in Table.ByRarity.Values) list.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));

        // Both checks look at the collection as given, including rows that Add turned away. A
        // failure is only reported, and the table stays in use.
        if (!BattleGearDataCollection.TryValidateLoadoutRarityCoverage(collection.listBattleGearData, out string error))
            Report(collection, "=== AllBattleGear: invalid core rarity coverage - " + error + " ===");
        if (!BattleGearDataCollection.TryValidateWeaponPowerBaseline(collection.listBattleGearData, out error))
            Report(collection, "=== AllBattleGear: invalid weapon power baseline - " + error + " ===");
    }

    /// <summary>A new list of what may be drawn at a rarity.</summary>
    public static List<BattleGearData> GetByRarity(Rarity rarity) => Table?.OfRarity(rarity) ?? [];

    /// <summary>Draws a row; false where the rarity has none.</summary>
    /// <param name="rarity">The rarity.</param>
    /// <param name="data">The row.</param>
    /// <param name="random">A seeded source, or null for that of the game.</param>
    public static bool TryGetRandomByRarity(Rarity rarity, out BattleGearData? data, Random? random = null)
    {
        // Before Initialize there is no table, so the row is null and the result false, the same
        // as for a rarity without rows.
        data = Table?.Draw(rarity, random ?? GameRandom.Source);
        return data != null;
    }

    /// <summary>The quality of a new piece.</summary>
    public static int RollQualityPercent(Random? random = null) => (random ?? GameRandom.Source).Next(MinQualityPercent, MaxQualityPercent + 1);

    public static void SetFormulaSettings(GearFormulaSettings? settings)
    {
        // Both values change in one call, and null brings back the defaults for both.
        formulaSettings = settings;
        progressionParameters = settings?.ProgressionParameters ?? GearProgressionParameters.Default;
    }

    /// <summary>
    /// Afterwards the dictionaries are null again, while GetByRarity gives an empty list and Anvil
    /// the settings of the empty table.
    /// </summary>
    public static void ResetRuntime()
    {
        Table = null;
        SetFormulaSettings(null);
    }

    /// <summary>
    /// Without settings the default for the gear type is used, so callers get a value before any
    /// are loaded.
    /// </summary>
    public static float ResolveMainAttributeBaseValue(BattleGearType gearType) =>
        formulaSettings?.ResolveMainAttributeBaseValue(gearType) ?? GearFormulaSettings.ResolveDefaultMainAttributeBaseValue(gearType);

    public static bool TryGetGearLevelGrowthFactor(Rarity rarity, out float factor) =>
        GearProgressionFormula.TryGetLevelGrowthFactor(progressionParameters, rarity, out factor);

    public static bool TryGetGearRarityBaseGrowthSteps(Rarity rarity, out float steps) =>
        GearProgressionFormula.TryGetRarityBaseGrowthSteps(progressionParameters, rarity, out steps);

    /// <summary>
    /// Like the two methods above, it works from the current progressionParameters, so new settings
    /// count from the next call on. Check the result before using steps.
    /// </summary>
    public static bool TryGetGearAccumulatedGrowthSteps(Rarity rarity, int level, out float steps) =>
        GearProgressionFormula.TryGetAccumulatedGrowthSteps(progressionParameters, rarity, level, out steps);

    /// <summary>
    /// Sorts a row into up to two places: Rows for lookup by name, and ByRarity for draws. A row
    /// can be in the first without the second.
    /// </summary>
    private static void Add(GearTable table, BattleGearData data)
    {
        // The first row of a name wins; a later one is reported and reaches neither map.
        if (!table.Rows.TryAdd(data.Name, data))
        {
            Report(data, "=== AllBattleGear: duplicate battleGearName - " + data.Name + " ===");
            return;
        }
        // Reported without a return, so such a row can still be found and drawn.
        if (!data.TryValidateWeaponCombat(out string error))
            Report(data, "=== AllBattleGear: invalid weapon combat config - " + data.Name + ": " + error + " ===");
        // Here the row stays in Rows, but the return keeps it out of the draws.
        if (!data.TryValidateRarities(out error))
        {
            Report(data, "=== AllBattleGear: invalid rarities - " + data.Name + ": " + error + " ===");
            return;
        }
        // Such a row can still be looked up by name but is not offered in draws. This is a normal
        // case and is not reported.
        if (!data.canForge) return;
        // Relies on the rarity check above for a list that is not null. A row with two rarities
        // lands in two lists, as the same object.
        foreach (Rarity rarity in data.rarities!)
        {
            if (!table.ByRarity.TryGetValue(rarity, out List<BattleGearData>? list)) table.ByRarity[rarity] = list = [];
            list.Add(data);
        }
    }
}
