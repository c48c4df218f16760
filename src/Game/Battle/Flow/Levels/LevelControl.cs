namespace HammerHatch.Battle.Flow;

/// <summary>Finds levels and what belongs to them.</summary>
public static partial class LevelControl
{
    /// <summary>The land of a level, or null.</summary>
    public static ThemeData? ResolveThemeData(LevelData? levelData) => EncounterResolver.ResolveEnvironmentTheme(levelData);
}
