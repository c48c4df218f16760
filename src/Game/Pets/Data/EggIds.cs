namespace HammerHatch.Pets;

/// <summary>Ids of eggs as saves hold them. Older ones knew other names, and eggs that are gone since.</summary>
public static class EggIds
{
    /// <summary>When there were no elements yet, all eggs were what the leaf eggs are now.</summary>
    public static readonly IReadOnlyDictionary<string, string> LegacyEggIds = new[] { "common", "uncommon", "rare", "epic", "legendary" }
        .SelectMany(rarity => new[] { "pet_egg_" + rarity + "_01", "egg_" + rarity + "_01" }.Select(old => (old, "egg_leaf_" + rarity)))
        .ToDictionary(pair => pair.old, pair => pair.Item2, StringComparer.Ordinal);

    /// <summary>The id under which the table has an egg now; an id that leads nowhere comes back as it is.</summary>
    public static string GetCanonicalId(OrderedDictionary<string, EggData>? eggs, string? eggId)
    {
        if (string.IsNullOrEmpty(eggId) || eggs == null || eggs.ContainsKey(eggId)) return eggId ?? "";
        if (LegacyEggIds.TryGetValue(eggId, out string? known) && eggs.ContainsKey(known)) return known;
        string fallback = GetLegacyElementFallbackId(eggId);
        return eggs.ContainsKey(fallback) ? fallback : eggId;
    }

    /// <summary>The plainest egg of the element with which an id ends; "" without one.</summary>
    public static string GetLegacyElementFallbackId(string? eggId)
    {
        foreach (Stats.UnitElement element in EggCategoryUtility.SupportedElements)
            if (eggId?.EndsWith("_" + EggCategoryUtility.GetElementId(element), StringComparison.Ordinal) == true) return EggCategoryUtility.BuildEggId(element, Rarity.Common);
        return "";
    }

    public static EggData? Find(OrderedDictionary<string, EggData>? eggs, string? eggId) =>
        eggs == null || string.IsNullOrEmpty(eggId) ? null : eggs.GetValueOrDefault(eggId) ?? eggs.GetValueOrDefault(GetCanonicalId(eggs, eggId));
}
