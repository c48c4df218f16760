using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>The search for eggs: each element that has any is as likely as the others, then the rarity is drawn by the level of the search.</summary>
public static class PetGachaRules
{
    /// <summary>The chances of one element at a level. Rarities without an egg leave theirs to the others.</summary>
    public static PetGachaDropTableSnapshot? Describe(PetTables tables, UnitElement element, int level)
    {
        if (tables.Config == null || !EggCategoryUtility.IsSupportedElement(element)) return null;
        var table = new PetGachaDropTableSnapshot { element = element, gachaLevel = level };
        float sum = 0;
        foreach (Rarity rarity in EggCategoryUtility.SupportedRarities)
        {
            EggData? egg = tables.Eggs?.GetValueOrDefault(EggCategoryUtility.BuildEggId(element, rarity));
            float weight = egg?.CanHatch == true ? GrowPetFormula.GetGachaRarityWeight(level, rarity, tables.Config) : 0;
            table.entries.Add(new PetGachaDropRateEntry { rarity = rarity, eggData = egg, weight = weight });
            sum += weight;
        }
        foreach (PetGachaDropRateEntry entry in table.entries) entry.rate01 = sum > 0 && entry.weight > 0 ? entry.weight / sum : 0;
        return table;
    }

    /// <summary>The egg that a number from 0 to 1 stands for.</summary>
    public static EggData? Pick(PetGachaDropTableSnapshot table, float chance)
    {
        EggData? last = null;
        foreach (PetGachaDropRateEntry entry in table.entries)
        {
            if (entry.rate01 <= 0) continue;
            last = entry.eggData;
            chance -= entry.rate01;
            if (chance <= 0) break;
        }
        return last;
    }

    public static EggData? Roll(PetTables tables, UnitElement element, int level, Random random) =>
        Describe(tables, element, level) is { CanGacha: true } table ? Pick(table, random.NextSingle()) : null;

    /// <summary>Draws an element and an egg of it; null where there are no eggs.</summary>
    public static EggData? Roll(PetTables tables, int level, Random random)
    {
        List<PetGachaDropTableSnapshot> drawable = [];
        foreach (UnitElement element in EggCategoryUtility.SupportedElements)
            if (Describe(tables, element, level) is { CanGacha: true } table) drawable.Add(table);
        return drawable.Count == 0 ? null : Pick(drawable[random.Next(drawable.Count)], random.NextSingle());
    }

    public static bool CanRoll(PetTables tables, int level)
    {
        if (tables.Config != null)
            foreach (EggData egg in tables.Eggs?.Values ?? (IEnumerable<EggData>)[])
                if (egg.CanHatch && GrowPetFormula.GetGachaRarityWeight(level, egg.rarity, tables.Config) > 0) return true;
        return false;
    }
}
