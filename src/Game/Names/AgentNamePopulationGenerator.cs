using System.Globalization;
using static HammerHatch.Names.AgentNameGeneratorUtil;

namespace HammerHatch.Names;

/// <summary>Names a whole crowd, so that no two of them are called the same. The same keys always have the same names.</summary>
public static class AgentNamePopulationGenerator
{
    public const int MaximumRetryCount = 32;

    private const int LeastNumber = 1000, NumberCount = 9000;

    /// <summary>One name for each key, in their order.</summary>
    /// <param name="stableKeys">One for each person.</param>
    /// <param name="settings">Which kinds of names appear; null for English ones.</param>
    /// <param name="defaultGeneratedCount">How many never chose a name. None of these differ in their number alone.</param>
    public static List<AgentNameInfo> Generate(IReadOnlyList<string?>? stableKeys, AgentNameGeneratorSettings? settings, int defaultGeneratedCount)
    {
        stableKeys ??= [];
        settings ??= AgentNameGenerator.CreateSettings();
        bool[] isGiven = BuildDefaultGeneratedSlots(stableKeys, defaultGeneratedCount);
        HashSet<string> names = new(StringComparer.OrdinalIgnoreCase), roots = new(StringComparer.OrdinalIgnoreCase);
        List<AgentNameInfo> people = new(stableKeys.Count);
        for (int i = 0; i < stableKeys.Count; i++)
            people.Add(FindFreeName(stableKeys[i] ?? "", settings, isGiven[i] ? AgentNameStyle.DefaultGenerated : AgentNameStyle.Customized, names, roots));
        return people;
    }

    /// <summary>Who never chose a name: as many as wanted, spread over all keys.</summary>
    public static bool[] BuildDefaultGeneratedSlots(IReadOnlyList<string?> stableKeys, int defaultGeneratedCount)
    {
        var slots = new bool[stableKeys.Count];
        IEnumerable<int> mixed = Enumerable.Range(0, slots.Length).OrderBy(i => StableHash(stableKeys[i] + ":default-generated-style"));
        foreach (int position in mixed.Take(defaultGeneratedCount)) slots[position] = true;
        return slots;
    }

    public static string RemoveTrailingDigits(string? value)
    {
        int end = value?.Length ?? 0;
        while (end > 0 && char.IsDigit(value![end - 1])) end--;
        return value?[..end] ?? "";
    }

    private static AgentNameInfo FindFreeName(string key, AgentNameGeneratorSettings settings, AgentNameStyle style, HashSet<string> names, HashSet<string> roots)
    {
        AgentNameInfo candidate = default;
        for (int attempt = 0; attempt < MaximumRetryCount; attempt++)
        {
            candidate = settings.GetNameInfo(attempt == 0 ? key : string.Create(CultureInfo.InvariantCulture, $"{key}:name-retry:{attempt}"), style);
            string name = candidate.displayName;
            if (string.IsNullOrWhiteSpace(name) || names.Contains(name)) continue;
            if (style == AgentNameStyle.DefaultGenerated && !roots.Add(RemoveTrailingDigits(name))) continue;
            names.Add(name);
            return candidate;
        }
        return BuildGuaranteedUniqueFallback(candidate, key, names);
    }

    /// <summary>The last name that was tried, with another number.</summary>
    private static AgentNameInfo BuildGuaranteedUniqueFallback(AgentNameInfo source, string stableKey, HashSet<string> names)
    {
        string root = RemoveTrailingDigits(source.displayName);
        int number = PositiveMod(StableHash(stableKey + ":unique-fallback"), NumberCount);
        while (true)
        {
            string name = AppendSuffixWithinLimit(root, (LeastNumber + number).ToString(CultureInfo.InvariantCulture));
            if (names.Add(name)) return source with { displayName = name };
            number = (number + 1) % NumberCount;
        }
    }
}
