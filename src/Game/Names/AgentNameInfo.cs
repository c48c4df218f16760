namespace HammerHatch.Names;

/// <summary>A name with what is needed to write it.</summary>
/// <param name="displayName">As it is shown.</param>
/// <param name="languageCode">Language of the name.</param>
/// <param name="fontGroup">Group of fonts that have its letters.</param>
public readonly record struct AgentNameInfo(string displayName, string languageCode, string fontGroup)
{
    /// <summary>A name in a language, whose font follows from it.</summary>
    public static AgentNameInfo In(string languageCode, string displayName) => new(displayName, languageCode, FontManager.GetFontByLanguageCode(languageCode));
}

/// <summary>Where a name comes from. English is what remains when no region is chosen.</summary>
public enum AgentNameRegion
{
    Latin = 0,
    Cyrillic = 1,
    Japanese = 2,
    Korean = 3,
    ChineseSimplified = 4,
    ChineseTraditional = 5,

    /// <summary>South-East Asia.</summary>
    Sea = 6,
}

public enum AgentNameStyle
{
    /// <summary>As people name themselves.</summary>
    Customized = 0,

    /// <summary>As the game names those who did not: adjective, noun and a number.</summary>
    DefaultGenerated = 1,
}

/// <summary>How often a region is chosen, compared with the others.</summary>
public readonly record struct AgentNameRegionWeight(AgentNameRegion region, int weight);
