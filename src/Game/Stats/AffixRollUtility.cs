namespace HammerHatch.Stats;

/// <summary>Draws the random affixes of gear and mounts, none of them twice on one thing.</summary>
public static class AffixRollUtility
{
    /// <summary>The settings of the game, once its tables are up.</summary>
    public static AffixRollSettings? Settings { get; private set; }

    public static void SetSettings(AffixRollSettings? settings) => Settings = settings;

    /// <summary>Draws as many affixes as the rarity has; false with none where the settings do not allow it.</summary>
    /// <param name="ownerKind">What they are for.</param>
    /// <param name="rarity">Its rarity.</param>
    /// <param name="random">A seeded source, or null for that of the game.</param>
    /// <param name="attributes">The affixes.</param>
    public static bool TryRoll(AffixOwnerKind ownerKind, Rarity rarity, Random? random, out List<UserAttributeValue> attributes)
    {
        attributes = [];
        if (Settings == null || !Settings.TryValidate(out _) || !Settings.TryGetCount(ownerKind, rarity, out int count)) return false;
        if (count == 0) return true;

        random ??= GameRandom.Source;
        List<AffixPoolEntry> candidates = Settings.pool!.FindAll(entry => !entry!.blacklisted)!;
        while (attributes.Count < count)
        {
            int index = RollWeightedIndex(candidates, random);
            if (index < 0)
            {
                attributes.Clear();
                return false;
            }
            AffixPoolEntry entry = candidates[index];
            candidates.RemoveAt(index);
            int percent = random.Next(entry.minPercent, entry.maxPercent + 1);
            attributes.Add(new UserAttributeValue(entry.attributeData, percent * 0.01f));
        }
        return true;
    }

    /// <summary>An index drawn by weight; -1 where nothing has any.</summary>
    public static int RollWeightedIndex(IReadOnlyList<AffixPoolEntry> candidates, Random? random)
    {
        double total = 0;
        for (int i = 0; i < candidates.Count; i++) total += candidates[i].weight;
        if (total <= 0) return -1;

        double target = total * (random ?? GameRandom.Source).NextDouble(), sum = 0;
        for (int i = 0; i < candidates.Count; i++)
        {
            sum += candidates[i].weight;
            if (sum > target) return i;
        }
        return candidates.Count - 1;
    }
}
