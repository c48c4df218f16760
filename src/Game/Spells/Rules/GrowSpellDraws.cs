namespace HammerHatch.Spells;

/// <summary>Draws tunes: first the rarity, then one of its tunes.</summary>
public static class GrowSpellDraws
{
    /// <summary>Draws several, each at the level that those before it have reached.</summary>
    /// <param name="progress">Where drawing stands, before and after.</param>
    /// <returns>In the order of drawing; null where nothing can be drawn.</returns>
    public static List<GrowSpellData>? Draw(int count, ref GrowSpellSummonProgressSnapshot progress, IEnumerable<GrowSpellData> table, GrowSpellConfig config, Random random)
    {
        List<GrowSpellData> drawn = [];
        (int level, int experience) = (progress.Level, progress.Experience);
        GrowSpellSummonProgressResult reached = default;
        for (int i = 0; i < count; i++)
        {
            if (!TryRoll(level, table, config, random, out GrowSpellData? data) || !GrowSpellFormula.TryCalculateSummonProgress(level, experience, 1, config, out reached)) return null;
            drawn.Add(data);
            (level, experience) = (reached.Level, reached.Experience);
        }
        progress = new GrowSpellSummonProgressSnapshot(reached.Level, reached.Experience, reached.RequiredExperience);
        return drawn;
    }

    private static bool TryRoll(int level, IEnumerable<GrowSpellData> table, GrowSpellConfig config, Random random, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out GrowSpellData? data)
    {
        data = null;
        IReadOnlyList<Rarity> rarities = GrowSpellFormula.SupportedSummonRarities;
        Span<float> weights = stackalloc float[rarities.Count];
        float sum = 0;
        for (int i = 0; i < weights.Length; i++)
        {
            // A rarity without tunes leaves its chance to the others.
            weights[i] = table.Any(row => row.battleSpellData?.rarity == rarities[i]) ? GrowSpellFormula.GetSummonRarityWeight(level, rarities[i], config) : 0;
            sum += weights[i];
        }
        if (sum <= 0) return false;

        float place = sum * random.NextSingle();
        Rarity chosen = Rarity.None;
        for (int i = 0; i < weights.Length; i++)
        {
            if (weights[i] <= 0) continue;
            chosen = rarities[i];
            place -= weights[i];
            if (place <= 0) break;
        }
        List<GrowSpellData> candidates = [.. table.Where(row => row.battleSpellData?.rarity == chosen)];
        data = candidates[random.Next(candidates.Count)];
        return true;
    }
}
