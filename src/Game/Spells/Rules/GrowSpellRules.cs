namespace HammerHatch.Spells;

/// <summary>What the player's tunes can do. The record is in order, see <see cref="GrowSpellReadiness"/>; what is refused changes nothing.</summary>
public static class GrowSpellRules
{
    /// <summary>Copies that a tune is worth when it is drawn again.</summary>
    private const int Copy = 1;

    /// <summary>Takes in a tune that was drawn: a new one, or a copy. At its highest level a copy is used up.</summary>
    public static void Take(UserSpell record, GrowSpellData data)
    {
        if (data.SpellName.Length == 0) return;
        if (record.Find(data.SpellName) is not { } owned) record.ownedSpells.Add(new UserSpellEntry { spellName = data.SpellName });
        else AddExperience(owned, data, Copy);
    }

    /// <summary>False at the highest level.</summary>
    public static bool AddExperience(UserSpellEntry owned, GrowSpellData data, int experience)
    {
        if (experience <= 0 || owned.level >= data.ResolvedMaxLevel) return false;
        owned.experience = (int)Math.Min(int.MaxValue, (long)owned.experience + experience);
        return true;
    }

    /// <summary>Pays for levels with copies.</summary>
    /// <param name="most">Levels at most.</param>
    /// <returns>Levels gained.</returns>
    public static int Upgrade(UserSpellEntry owned, GrowSpellData data, int most = int.MaxValue)
    {
        int gained = 0;
        while (gained < most && CanUpgrade(owned, data))
        {
            owned.experience -= data.GetUpgradeExperienceRequired(owned.level);
            owned.level++;
            gained++;
        }
        if (owned.level >= data.ResolvedMaxLevel) owned.experience = 0;
        return gained;
    }

    public static bool CanUpgrade(UserSpellEntry owned, GrowSpellData data) => data.GetUpgradeExperienceRequired(owned.level) is > 0 and var need && owned.experience >= need;

    public static GrowSpellEquipResult Equip(UserSpell record, string? spellName, int places)
    {
        if (string.IsNullOrEmpty(spellName) || record.Find(spellName) == null) return GrowSpellEquipResult.NotOwned;
        if (record.equippedSpellNames.Contains(spellName)) return GrowSpellEquipResult.AlreadyEquipped;
        if (record.equippedSpellNames.Count >= places) return GrowSpellEquipResult.SlotsFull;
        record.equippedSpellNames.Add(spellName);
        return GrowSpellEquipResult.Success;
    }

    /// <summary>Lets him hum the best, the very best first: the rarer, then the higher level.</summary>
    /// <returns>Whether that changes anything.</returns>
    public static bool EquipBest(UserSpell record, IReadOnlyDictionary<string, GrowSpellData> table, int places)
    {
        List<string> best = [.. record.ownedSpells.Where(owned => table.ContainsKey(owned.spellName))
            .OrderByDescending(owned => RarityUtility.GetGearIndex(RarityOf(table, owned.spellName))).ThenByDescending(static owned => owned.level)
            .ThenBy(static owned => owned.spellName, StringComparer.Ordinal).Take(places).Select(static owned => owned.spellName)];
        if (best.SequenceEqual(record.equippedSpellNames, StringComparer.Ordinal)) return false;
        record.equippedSpellNames = best;
        return true;
    }

    /// <summary>Whether a tune waits that is rarer than one he hums, or that finds a free line. Levels play no part.</summary>
    public static bool HasBetter(UserSpell record, IReadOnlyDictionary<string, GrowSpellData> table, int places)
    {
        if (places < 1) return false;
        int lowest = -1;
        foreach (string name in record.equippedSpellNames)
            if (RarityUtility.GetGearIndex(RarityOf(table, name)) is >= 0 and var index && (lowest < 0 || index < lowest)) lowest = index;
        bool isFull = lowest >= 0 && record.equippedSpellNames.Count >= places;
        foreach (UserSpellEntry owned in record.ownedSpells)
            if (RarityUtility.GetGearIndex(RarityOf(table, owned.spellName)) is >= 0 and var index && (!isFull || index > lowest) && !record.equippedSpellNames.Contains(owned.spellName)) return true;
        return false;
    }

    /// <summary>What he takes into a battle, as strong as he plays it.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> BuildLoadout(UserSpell record, IReadOnlyDictionary<string, GrowSpellData> table)
    {
        List<BattleSpellLoadoutEntry> loadout = [];
        foreach (string name in record.equippedSpellNames)
        {
            if (record.Find(name) is not { } owned || !table.TryGetValue(name, out GrowSpellData? data) || data.battleSpellData == null) continue;
            loadout.Add(data.CreateLoadoutEntry(owned.level));
        }
        return loadout;
    }

    private static Rarity RarityOf(IReadOnlyDictionary<string, GrowSpellData> table, string spellName) => table.GetValueOrDefault(spellName)?.battleSpellData?.rarity ?? Rarity.None;
}
