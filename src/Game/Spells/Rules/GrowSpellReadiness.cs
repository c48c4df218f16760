namespace HammerHatch.Spells;

/// <summary>What the player's tunes are measured with.</summary>
/// <param name="Table">Tunes that can be learned; null while the tables are not up.</param>
/// <param name="Config">Numbers of drawing; null while there are none.</param>
/// <param name="Places">How many he may hum; null while nobody knows.</param>
/// <param name="Starters">Gifts for every hero; null while nobody knows.</param>
/// <param name="UnlockAll">Developers own all tunes.</param>
public readonly record struct GrowSpellSurroundings(
    OrderedDictionary<string, GrowSpellData>? Table, GrowSpellConfig? Config, int? Places, IReadOnlyList<BattleSpellData?>? Starters = null, bool UnlockAll = false);

/// <summary>Brings the record into order before anything asks it.</summary>
public static class GrowSpellReadiness
{
    public const int CurrentStarterVersion = 1;

    /// <returns>Whether the player's tunes have changed by it.</returns>
    public static bool Prepare(UserSpell record, in GrowSpellSurroundings around)
    {
        record.EnsureValid();
        if (around.Table is not { } table) return false;
        bool isChanged = GiveStarters(record, around);
        if (around.UnlockAll)
            foreach (string name in table.Keys.Order(StringComparer.Ordinal)) isChanged |= TryLearn(record, name);

        if (GrowSpellFormula.TryCalculateSummonProgress(record.summonLevel, record.summonExperience, 0, around.Config, out GrowSpellSummonProgressResult progress)
            && (progress.Level, progress.Experience) != (record.summonLevel, record.summonExperience))
        {
            (record.summonLevel, record.summonExperience) = (progress.Level, progress.Experience);
            isChanged = true;
        }
        // What nobody has counted yet is no reason to take a tune away: the loss would be saved.
        if (around.Places is { } places) isChanged |= record.Cut(places);
        foreach (UserSpellEntry owned in record.ownedSpells)
        {
            if (!table.TryGetValue(owned.spellName, out GrowSpellData? data)) continue;
            int level = data.ResolveLevel(owned.level), experience = level == data.ResolvedMaxLevel ? 0 : owned.experience;
            isChanged |= (level, experience) != (owned.level, owned.experience);
            (owned.level, owned.experience) = (level, experience);
        }
        return isChanged;
    }

    private static bool GiveStarters(UserSpell record, in GrowSpellSurroundings around)
    {
        if (record.starterVersion >= CurrentStarterVersion || around.Starters == null) return false;
        foreach (BattleSpellData? starter in around.Starters)
        {
            if (starter == null || !around.Table!.ContainsKey(starter.spellName)) continue;
            TryLearn(record, starter.spellName);
            if (record.equippedSpellNames.Count < (around.Places ?? 1) && !record.equippedSpellNames.Contains(starter.spellName)) record.equippedSpellNames.Add(starter.spellName);
        }
        record.starterVersion = CurrentStarterVersion;
        record.EnsureValid();
        return true;
    }

    private static bool TryLearn(UserSpell record, string spellName)
    {
        if (record.Find(spellName) != null) return false;
        record.ownedSpells.Add(new UserSpellEntry { spellName = spellName });
        return true;
    }
}
