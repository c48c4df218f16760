using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Battle.Flow;

/// <summary>A level made ready for one battle.</summary>
public sealed class ResolvedEncounterData
{
    public LevelData? levelData;

    /// <summary>Level of its enemies.</summary>
    public int unitLevel = 1;

    /// <summary>How far the mode's progression has come.</summary>
    public int progressionLevel = 1;

    /// <summary>Factors that the mode's progression puts on its enemies.</summary>
    public float progressionHealthMultiplier = 1, progressionDamageMultiplier = 1;
}

/// <summary>Makes encounters of levels.</summary>
public static partial class EncounterResolver
{
    /// <summary>False with the reason where the level cannot be fought. No level has waves yet.</summary>
    public static bool TryResolve(LevelData? levelData, [NotNullWhen(true)] out ResolvedEncounterData? encounter, out string error)
    {
        encounter = null;
        error = levelData == null ? "LevelData 为空" : levelData.levelName + " 未配置 WavePattern";
        return false;
    }

    /// <summary>The land of a level: its own outside of the campaign, else that of its chapter. No chapter exists yet.</summary>
    public static ThemeData? ResolveEnvironmentTheme(LevelData? levelData) =>
        levelData is { levelType: not LevelType.Campaign } or { isRuntimeCampaignStage: true } ? levelData.themeOverride : null;
}
