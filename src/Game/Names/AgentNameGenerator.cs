/*
 * Turns an id into the name of a made-up player. The settings choose a style and a region from the
 * id, the maker for that region builds the name, and the result is fitted to the display limit.
 * Calls without settings go to the shared DefaultSettings, which call back into the overloads here
 * that take settings. A name is therefore stable only while the weights and enabled regions stay
 * the same: changing them can rename ids that were already shown.
 */
using static HammerHatch.Names.AgentNameGeneratorUtil;

namespace HammerHatch.Names;

/// <summary>
/// Names the players whom the game makes up. The same id or key always has the same name, on every device; nothing is stored.
/// </summary>
public static class AgentNameGenerator
{
    /// <summary>Who makes the names of a region.</summary>
    private static readonly Dictionary<AgentNameRegion, Func<int, AgentNameInfo>> Regions = new()
    {
        [AgentNameRegion.Latin] = AgentNameGeneratorLatin.GetNameInfo,
        [AgentNameRegion.Cyrillic] = AgentNameGeneratorCyrillic.GetNameInfo,
        [AgentNameRegion.Japanese] = AgentNameGeneratorJapanese.GetNameInfo,
        [AgentNameRegion.Korean] = AgentNameGeneratorKorean.GetNameInfo,
        [AgentNameRegion.ChineseSimplified] = AgentNameGeneratorChinese.GetChineseSimplifiedNameInfo,
        [AgentNameRegion.ChineseTraditional] = AgentNameGeneratorChinese.GetChineseTraditionalNameInfo,
        [AgentNameRegion.Sea] = AgentNameGeneratorSea.GetNameInfo,
    };

    /// <summary>Used where no other settings are given.</summary>
    public static readonly AgentNameGeneratorSettings DefaultSettings = new();

    /// <summary>
    /// A separate object on each call: changes to it do not reach DefaultSettings. Until regions
    /// are enabled it yields English names.
    /// </summary>
    public static AgentNameGeneratorSettings CreateSettings() => new();

    /// <summary>
    /// Lets the settings draw the style from the id, then goes on as if the caller had named it.
    /// Null means DefaultSettings.
    /// </summary>
    public static AgentNameInfo GetNameInfo(int id, AgentNameGeneratorSettings? settings) =>
        GetNameInfo(id, settings, (settings ?? DefaultSettings).PickNameStyle(id));

    /// <summary>
    /// Here the caller's style stands, and the style weights are not asked. Both ways of getting a
    /// name by id end in this method.
    /// </summary>
    public static AgentNameInfo GetNameInfo(int id, AgentNameGeneratorSettings? settings, AgentNameStyle style)
    {
        // This style has one maker for all, so region weights have no effect on it.
        if (style == AgentNameStyle.DefaultGenerated) return ApplyDisplayNameLimit(AgentNameGeneratorDefault.GetNameInfo(id));
        // Null, and with it English, comes out in two cases: PickRegion chose English, or the
        // chosen region has no entry in Regions. A new region needs its maker there, or its share
        // goes to English names.
        Func<int, AgentNameInfo>? makes = (settings ?? DefaultSettings).PickRegion(id) is { } region ? Regions.GetValueOrDefault(region) : null;
        // The limit is applied here for whichever maker ran. A name of 18 text elements with two
        // underscores loses those and fits at 16; if it is still too long, its end is cut.
        return ApplyDisplayNameLimit((makes ?? AgentNameGeneratorEnglish.GetNameInfo)(id));
    }

    /// <summary>The same name, cut to what is shown.</summary>
    public static AgentNameInfo ApplyDisplayNameLimit(AgentNameInfo nameInfo) => nameInfo with { displayName = FitDisplayName(nameInfo.displayName) };

    /// <summary>
    /// Like the setters below, this changes the shared settings, and so the names for all callers
    /// that give none of their own.
    /// </summary>
    public static void SetEnabledRegions(IEnumerable<AgentNameRegion>? regions) => DefaultSettings.SetEnabledRegions(regions);

    /// <summary>
    /// Called without arguments it gets an empty array, which disables all regions.
    /// </summary>
    public static void SetEnabledRegions(params AgentNameRegion[]? regions) => DefaultSettings.SetEnabledRegions(regions);

    public static void EnableRegion(AgentNameRegion region) => DefaultSettings.EnableRegion(region);

    public static void ClearRegions() => DefaultSettings.ClearRegions();

    public static void SetEnglishWeight(int weight) => DefaultSettings.SetEnglishWeight(weight);

    /// <summary>
    /// Also enables the region if it was not.
    /// </summary>
    public static void SetRegionWeight(AgentNameRegion region, int weight) => DefaultSettings.SetRegionWeight(region, weight);

    public static void SetRegionWeights(int englishRegionWeight, IEnumerable<AgentNameRegionWeight>? regionWeights) =>
        DefaultSettings.SetRegionWeights(englishRegionWeight, regionWeights);

    public static void SetRegionWeights(int englishRegionWeight, params AgentNameRegionWeight[]? regionWeights) =>
        DefaultSettings.SetRegionWeights(englishRegionWeight, regionWeights);

    public static void SetNameStyleWeights(int customizedWeight, int defaultGeneratedWeight) =>
        DefaultSettings.SetNameStyleWeights(customizedWeight, defaultGeneratedWeight);

    /// <summary>
    /// 30 gives weights of 70 and 30.
    /// </summary>
    public static void SetDefaultGeneratedPercent(int percent) => DefaultSettings.SetDefaultGeneratedPercent(percent);

    public static AgentNameInfo GetNameInfo(int id) => DefaultSettings.GetNameInfo(id);

    public static AgentNameInfo GetNameInfo(int id, AgentNameStyle style) => DefaultSettings.GetNameInfo(id, style);

    /// <summary>
    /// The key is hashed to an id first, so a key whose hash is 42 has the same name as id 42.
    /// </summary>
    public static AgentNameInfo GetNameInfo(string? stableKey) => DefaultSettings.GetNameInfo(stableKey);

    public static AgentNameInfo GetNameInfo(string? stableKey, AgentNameStyle style) => DefaultSettings.GetNameInfo(stableKey, style);

    public static string GetName(int id) => DefaultSettings.GetName(id);

    public static string GetName(int id, AgentNameStyle style) => DefaultSettings.GetName(id, style);

    public static string GetName(string? stableKey) => DefaultSettings.GetName(stableKey);

    public static string GetName(string? stableKey, AgentNameStyle style) => DefaultSettings.GetName(stableKey, style);

    /// <summary>
    /// The shown name alone, already fitted to the limit.
    /// </summary>
    public static string GetName(int id, AgentNameGeneratorSettings? settings) => GetNameInfo(id, settings).displayName;

    public static string GetName(int id, AgentNameGeneratorSettings? settings, AgentNameStyle style) => GetNameInfo(id, settings, style).displayName;
}
