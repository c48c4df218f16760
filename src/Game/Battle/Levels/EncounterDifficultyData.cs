using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

public enum EncounterDifficultyMode
{
    Normal = 0,
    Hard = 1,
    Hell = 2,
}

/// <summary>How hard a level's enemies are.</summary>
public sealed class EncounterDifficultyData : DataAsset
{
    /// <summary>What it is called.</summary>
    public EncounterDifficultyMode mode { get; set; }

    /// <summary>Levels above or below the level's own.</summary>
    public int enemyLevelOffset { get; set; }

    /// <summary>Factor on their health.</summary>
    public float healthMultiplier { get; set; } = 1;

    /// <summary>Factor on their damage.</summary>
    public float damageMultiplier { get; set; } = 1;

    /// <summary>Factor on their defence.</summary>
    public float defenseMultiplier { get; set; } = 1;

    public float ResolvedHealthMultiplier => ResolveMultiplier(healthMultiplier);

    public float ResolvedDamageMultiplier => ResolveMultiplier(damageMultiplier);

    public float ResolvedDefenseMultiplier => ResolveMultiplier(defenseMultiplier);

    /// <summary>At least a hundredth; 1 for what is no number.</summary>
    public static float ResolveMultiplier(float value) => float.IsFinite(value) ? MathF.Max(0.01f, value) : 1;
}
