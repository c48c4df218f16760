/*
 * Holds the weights for styles and regions and turns an id into a weighted choice of each.
 * PickNameStyle and PickRegion hash the id with different salts, and the rest of a division by the
 * total weight falls into the band of one choice. Nothing random is involved, so the same id and
 * weights give the same choice. GetNameInfo hands these settings to AgentNameGenerator, which
 * calls back to the two pick methods.
 */
using static HammerHatch.Names.AgentNameGeneratorUtil;

namespace HammerHatch.Names;

/// <summary>Which kinds of names appear, and how often. Weights are never negative.</summary>
public sealed class AgentNameGeneratorSettings
{
    /// <summary>
    /// Also the starting weight of English and of the customized style.
    /// </summary>
    private const int UsualWeight = 100;

    /// <summary>Without duplicates, in the order of their values.</summary>
    public List<AgentNameRegion> enabledRegions { get; } = [];

    /// <summary>A region without an entry weighs 100.</summary>
    public Dictionary<AgentNameRegion, int> regionWeightMap { get; } = [];

    public int englishWeight { get; private set; } = UsualWeight;

    public int customizedStyleWeight { get; private set; } = UsualWeight;

    /// <summary>
    /// Starts at 0, so new settings pick the customized style for every id.
    /// </summary>
    public int defaultGeneratedStyleWeight { get; private set; }

    public void EnableRegion(AgentNameRegion region)
    {
        if (enabledRegions.Contains(region)) return;
        enabledRegions.Add(region);
        // PickRegion lays out its bands in list order. Sorting makes that order, and so the names,
        // independent of the order in which regions were enabled.
        enabledRegions.Sort();
        // Keeps a weight that is already known, such as one left from before the region was
        // disabled.
        regionWeightMap.TryAdd(region, UsualWeight);
    }

    /// <summary>Enables these regions alone; what each weighs stays known.</summary>
    public void SetEnabledRegions(IEnumerable<AgentNameRegion>? regions)
    {
        // Clears the list but not the weights: a region that weighed 30 comes back with 30.
        enabledRegions.Clear();
        foreach (AgentNameRegion region in regions ?? []) EnableRegion(region);
    }

    /// <inheritdoc cref="SetEnabledRegions(IEnumerable{AgentNameRegion})"/>
    public void SetEnabledRegions(params AgentNameRegion[]? regions) => SetEnabledRegions((IEnumerable<AgentNameRegion>?)regions);

    /// <summary>Disables all regions and forgets what they weigh.</summary>
    public void ClearRegions()
    {
        enabledRegions.Clear();
        // Regions enabled after this start at 100 again.
        regionWeightMap.Clear();
    }

    public void SetEnglishWeight(int weight) => englishWeight = Math.Max(0, weight);

    public void SetRegionWeight(AgentNameRegion region, int weight)
    {
        // Comes first so that the region is listed; the next line then replaces the usual weight.
        // A region with weight 0 stays enabled but is not picked.
        EnableRegion(region);
        regionWeightMap[region] = Math.Max(0, weight);
    }

    /// <summary>Sets all weights anew; regions that are not named are disabled.</summary>
    public void SetRegionWeights(int englishRegionWeight, IEnumerable<AgentNameRegionWeight>? regionWeights)
    {
        SetEnglishWeight(englishRegionWeight);
        ClearRegions();
        // Where a region is named twice, the last weight counts.
        foreach (AgentNameRegionWeight entry in regionWeights ?? []) SetRegionWeight(entry.region, entry.weight);
    }

    /// <inheritdoc cref="SetRegionWeights(int, IEnumerable{AgentNameRegionWeight})"/>
    public void SetRegionWeights(int englishRegionWeight, params AgentNameRegionWeight[]? regionWeights) =>
        SetRegionWeights(englishRegionWeight, (IEnumerable<AgentNameRegionWeight>?)regionWeights);

    public void SetNameStyleWeights(int customizedWeight, int defaultGeneratedWeight)
    {
        // Negative weights become 0. If both are 0, PickNameStyle falls back to the customized
        // style.
        customizedStyleWeight = Math.Max(0, customizedWeight);
        defaultGeneratedStyleWeight = Math.Max(0, defaultGeneratedWeight);
    }

    /// <summary>How many of a hundred carry the name that the game gave them.</summary>
    public void SetDefaultGeneratedPercent(int percent)
    {
        percent = Math.Clamp(percent, 0, 100);
        // The two add up to 100, so each weight is a percentage.
        SetNameStyleWeights(100 - percent, percent);
    }

    public AgentNameStyle PickNameStyle(int id)
    {
        // Summed as long, since two large int weights would overflow.
        long total = (long)customizedStyleWeight + defaultGeneratedStyleWeight;
        // Testing the total first avoids a division by zero. With weights 70 and 30, rests from 0
        // to 69 are customized and 70 to 99 default generated.
        return total > 0 && (uint)Hash(id, 1301) % total >= customizedStyleWeight ? AgentNameStyle.DefaultGenerated : AgentNameStyle.Customized;
    }

    /// <summary>The region of an id's name; null for English.</summary>
    public AgentNameRegion? PickRegion(int id)
    {
        long total = englishWeight;
        foreach (AgentNameRegion region in enabledRegions) total += WeightOf(region);
        // With no weight at all the name is English.
        if (total <= 0) return null;
        // Taking off the English weight puts the English band below zero. With English 100, then
        // regions of 100 and 50, the total is 250: a rest of 60 gives -40, English; 180 gives 80,
        // then -20 after the first region, which is picked; 230 gives 130, 30, then -20 at the
        // second.
        long roll = (uint)Hash(id, 7) % total - englishWeight;
        if (roll < 0) return null;
        foreach (AgentNameRegion region in enabledRegions)
        {
            roll -= WeightOf(region);
            if (roll < 0) return region;
        }
        // Not reached while both loops see the same weights, because the last region brings the
        // roll below zero.
        return null;
    }

    public AgentNameInfo GetNameInfo(int id) => AgentNameGenerator.GetNameInfo(id, this);

    public AgentNameInfo GetNameInfo(int id, AgentNameStyle style) => AgentNameGenerator.GetNameInfo(id, this, style);

    /// <summary>
    /// Text keys become ids here, and from then on are treated like any other id.
    /// </summary>
    public AgentNameInfo GetNameInfo(string? stableKey) => GetNameInfo(StableHash(stableKey));

    public AgentNameInfo GetNameInfo(string? stableKey, AgentNameStyle style) => GetNameInfo(StableHash(stableKey), style);

    public string GetName(int id) => GetNameInfo(id).displayName;

    public string GetName(int id, AgentNameStyle style) => GetNameInfo(id, style).displayName;

    public string GetName(string? stableKey) => GetNameInfo(stableKey).displayName;

    public string GetName(string? stableKey, AgentNameStyle style) => GetNameInfo(stableKey, style).displayName;

    private int WeightOf(AgentNameRegion region) => regionWeightMap.GetValueOrDefault(region, UsualWeight);
}
