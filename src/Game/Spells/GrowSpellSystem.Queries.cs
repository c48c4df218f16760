namespace HammerHatch.Spells;

/// <summary>This part: what can be asked.</summary>
public sealed partial class GrowSpellSystem
{
    private static readonly OrderedDictionary<string, GrowSpellData> NoTable = [];

    private static OrderedDictionary<string, GrowSpellData> Table => AllGrowSpell.dictData ?? NoTable;

    /// <summary>How many he may hum now; without numbers, one.</summary>
    private static int PlaceCount => GrowSpellConfig.Current?.GetUnlockedEquipSlotCount() ?? 1;

    /// <summary>All tunes of the player, in the order in which he learned them.</summary>
    public List<GrowSpellEntry> GetOwnedSpells()
    {
        Prepare();
        List<GrowSpellEntry> entries = [];
        foreach (UserSpellEntry owned in userdata.ownedSpells)
            if (Table.TryGetValue(owned.spellName, out GrowSpellData? data)) entries.Add(new GrowSpellEntry(owned, data, userdata.equippedSpellNames.Contains(owned.spellName)));
        return entries;
    }

    /// <summary>What he hums, in the order of the lines.</summary>
    public List<GrowSpellEntry> GetEquippedSpells()
    {
        Prepare();
        List<GrowSpellEntry> entries = [];
        foreach (string name in userdata.equippedSpellNames)
            if (userdata.Find(name) is { } owned && Table.TryGetValue(name, out GrowSpellData? data)) entries.Add(new GrowSpellEntry(owned, data, true));
        return entries;
    }

    public bool IsEquipped(string? spellName)
    {
        Prepare();
        return spellName != null && userdata.equippedSpellNames.Contains(spellName);
    }

    public bool IsOwned(string? spellName) => GetLevel(spellName) > 0;

    /// <summary>0 for a tune that he has not learned.</summary>
    public int GetLevel(string? spellName)
    {
        Prepare();
        return userdata.Find(spellName)?.level ?? 0;
    }

    /// <summary>Where drawing stands.</summary>
    public GrowSpellSummonProgressSnapshot GetSummonProgress()
    {
        Prepare();
        return new GrowSpellSummonProgressSnapshot(userdata.summonLevel, userdata.summonExperience, GrowSpellFormula.GetSummonRequiredExperience(userdata.summonLevel, GrowSpellConfig.Current));
    }

    public int GetUnlockedEquipSlotCount() => PlaceCount;

    public bool IsEquipSlotUnlocked(int slotIndex) => GrowSpellConfig.Current?.IsEquipSlotUnlocked(slotIndex) ?? slotIndex == 0;

    /// <inheritdoc cref="GrowSpellConfig.GetEquipSlotUnlockLevelLabel"/>
    public string GetEquipSlotUnlockLevelLabel(int slotIndex) => GrowSpellConfig.Current?.GetEquipSlotUnlockLevelLabel(slotIndex) ?? "";

    public bool CanUpgradeAnySpell()
    {
        Prepare();
        foreach (UserSpellEntry owned in userdata.ownedSpells)
            if (Table.TryGetValue(owned.spellName, out GrowSpellData? data) && GrowSpellRules.CanUpgrade(owned, data)) return true;
        return false;
    }

    private bool CanAutoEquipBetter()
    {
        Prepare();
        return GrowSpellRules.HasBetter(userdata, Table, PlaceCount);
    }
}
