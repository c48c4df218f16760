namespace HammerHatch.Battle;

/// <summary>A level made ready for one battle. Its waves are its own copies; everything else belongs to the tables.</summary>
public sealed class ResolvedEncounterData
{
    public LevelData? levelData;
    public ThemeData? environmentTheme;
    public WavePatternData? wavePattern;
    public EncounterDifficultyData? difficultyData;

    /// <summary>Name of the pattern, for messages.</summary>
    public string? sourceName;

    public EncounterFlowMode flowMode;

    /// <summary>Level of its enemies.</summary>
    public int unitLevel;

    /// <summary>How far the mode's progression has come.</summary>
    public int progressionLevel = 1;

    /// <summary>Factors that the mode's progression puts on its enemies.</summary>
    public float progressionHealthMultiplier = 1, progressionDamageMultiplier = 1;

    /// <summary>The level's own factor on their health and damage.</summary>
    public float enemyStatMultiplier = 1;

    public List<WaveData> waves = [];
}
