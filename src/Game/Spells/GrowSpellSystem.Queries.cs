/*
 * Answers questions about the player's tunes by joining his saved Record with the table of
 * AllGrowSpell and the numbers of GrowSpellConfig.Current. The queries change nothing, and they
 * still answer while table or numbers are missing: with empty lists, or with just the first place
 * open.
 */
namespace HammerHatch.Spells;

/// <summary>This part: what can be asked.</summary>
public sealed partial class GrowSpellSystem
{
    private static readonly OrderedDictionary<string, GrowSpellData> NoTable = [];

    /// <summary>
    /// Looked up anew at each call, because Initialize puts a new dictionary in place and
    /// ResetRuntime takes it away.
    /// </summary>
    private static OrderedDictionary<string, GrowSpellData> Table => AllGrowSpell.dictData ?? NoTable;

    /// <summary>How many he may hum now; without numbers, one.</summary>
    private static int PlaceCount => GrowSpellConfig.Current?.GetUnlockedEquipSlotCount() ?? 1;

    /// <summary>All tunes of the player, in the order in which he learned them.</summary>
    public List<GrowSpellEntry> GetOwnedSpells()
    {
        UserSpell record = Record;
        List<GrowSpellEntry> entries = [];
        // A tune without a row in the table is left out of the list but stays in the record.
        foreach (UserSpellEntry owned in record.ownedSpells)
            if (Table.TryGetValue(owned.spellName, out GrowSpellData? data)) entries.Add(new GrowSpellEntry(owned, data, record.equippedSpellNames.Contains(owned.spellName)));
        return entries;
    }

    /// <summary>What he hums, in the order of the lines.</summary>
    public List<GrowSpellEntry> GetEquippedSpells()
    {
        UserSpell record = Record;
        List<GrowSpellEntry> entries = [];
        // A name needs both an owned entry and a row, so the list can be shorter than
        // equippedSpellNames, and an index in it need not be the number of the line.
        foreach (string name in record.equippedSpellNames)
            if (record.Find(name) is { } owned && Table.TryGetValue(name, out GrowSpellData? data)) entries.Add(new GrowSpellEntry(owned, data, true));
        return entries;
    }

    public bool IsEquipped(string? spellName) => spellName != null && Record.equippedSpellNames.Contains(spellName);

    /// <summary>
    /// EnsureValid lifts saved levels to at least 1, so 0 means not learned.
    /// </summary>
    public bool IsOwned(string? spellName) => GetLevel(spellName) > 0;

    /// <summary>0 for a tune that he has not learned.</summary>
    public int GetLevel(string? spellName) => Record.Find(spellName)?.level ?? 0;

    /// <summary>Where drawing stands.</summary>
    public GrowSpellSummonProgressSnapshot GetSummonProgress()
    {
        UserSpell record = Record;
        // The snapshot is a copy: TrySummon lets the draws advance it and writes it back to the
        // record only once the sheets are paid.
        return new GrowSpellSummonProgressSnapshot(record.summonLevel, record.summonExperience, GrowSpellFormula.GetSummonRequiredExperience(record.summonLevel, GrowSpellConfig.Current));
    }

    public int GetUnlockedEquipSlotCount() => PlaceCount;

    /// <summary>
    /// Without numbers only the first place is open, in step with the 1 of PlaceCount.
    /// </summary>
    public bool IsEquipSlotUnlocked(int slotIndex) => GrowSpellConfig.Current?.IsEquipSlotUnlocked(slotIndex) ?? slotIndex == 0;

    /// <inheritdoc cref="GrowSpellConfig.GetEquipSlotUnlockLevelLabel"/>
    public string GetEquipSlotUnlockLevelLabel(int slotIndex) => GrowSpellConfig.Current?.GetEquipSlotUnlockLevelLabel(slotIndex) ?? "";

    public bool CanUpgradeAnySpell()
    {
        foreach (UserSpellEntry owned in Record.ownedSpells)
            if (Table.TryGetValue(owned.spellName, out GrowSpellData? data) && GrowSpellRules.CanUpgrade(owned, data)) return true;
        return false;
    }

    private bool CanAutoEquipBetter() => GrowSpellRules.HasBetter(Record, Table, PlaceCount);
}
