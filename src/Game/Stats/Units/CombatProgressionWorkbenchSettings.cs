using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>One source of the player's strength that the progression workbench may count in.</summary>
public sealed class CombatProgressionModuleSetting
{
    /// <summary>Which source.</summary>
    public string moduleId { get; set; } = "";

    /// <summary>Whether it is counted.</summary>
    public bool enabled { get; set; } = true;

    /// <summary>Its own parameters.</summary>
    public string parametersJson { get; set; } = "";
}

/// <summary>The published progression curve, and the aims from which it was computed. A running game reads only the anchors.</summary>
public sealed class CombatProgressionWorkbenchSettings
{
    public const int DefaultStagesPerChapter = 10;
    public const int DefaultFullGearEquivalentStage = 200;
    public const float DefaultMappingExponent = 1.0f;
    public const float DefaultExpectedGrowthPercentPerChapter = 10.0f;
    public const float DefaultTargetKillSeconds = 3.0f;
    public const float DefaultTargetSurvivalSeconds = 15.0f;
    public const float DefaultDivergenceWarningPercent = 10.0f;
    public const int DefaultRecommendationAnchorInterval = 10;

    /// <summary>Levels of a chapter.</summary>
    public int stagesPerChapter { get; set; } = DefaultStagesPerChapter;

    /// <summary>The stage at which a full set of gear is expected.</summary>
    public int fullGearEquivalentStage { get; set; } = DefaultFullGearEquivalentStage;

    /// <summary>Bend of the mapping from gear progress to stages.</summary>
    public float mappingExponent { get; set; } = DefaultMappingExponent;

    /// <summary>By how many percent the player should grow in a chapter.</summary>
    public float expectedGrowthPercentPerChapter { get; set; } = DefaultExpectedGrowthPercentPerChapter;

    /// <summary>Seconds in which the hero should beat an enemy.</summary>
    public float targetKillSeconds { get; set; } = DefaultTargetKillSeconds;

    /// <summary>Seconds that the hero should withstand an enemy.</summary>
    public float targetSurvivalSeconds { get; set; } = DefaultTargetSurvivalSeconds;

    /// <summary>Percent of difference from the recommended curve that is worth a warning.</summary>
    public float divergenceWarningPercent { get; set; } = DefaultDivergenceWarningPercent;

    /// <summary>Stages between two recommended anchors.</summary>
    public int recommendationAnchorInterval { get; set; } = DefaultRecommendationAnchorInterval;

    /// <summary>Unit row that stands for the average enemy.</summary>
    [RowName(typeof(UnitData))]
    public string baselineEnemyAssetName { get; set; } = "";

    /// <summary>Letter of the weapon rows that stand for the hero's weapon.</summary>
    public string? weaponSeries { get; set; } = "a";

    /// <summary>The sources of strength that are counted in.</summary>
    public List<CombatProgressionModuleSetting>? moduleSettings { get; set; } = [new() { moduleId = "growth" }];

    /// <summary>Rises with every change of the aims.</summary>
    public int configurationRevision { get; set; } = 1;

    /// <summary>The revision from which the published anchors were computed.</summary>
    public int publishedRevision { get; set; } = 1;

    /// <summary>The curve of the game: rising stages, multipliers that never fall.</summary>
    public List<UnitProgressionAnchor?>? publishedAnchors { get; set; } = [new() { locked = true }];

    public int ResolvedStagesPerChapter => Math.Max(1, stagesPerChapter);

    public int ResolvedFullGearEquivalentStage => Math.Max(2, fullGearEquivalentStage);

    public float ResolvedMappingExponent => MathF.Max(0.01f, mappingExponent);

    public float ResolvedExpectedGrowthPercentPerChapter => MathF.Max(0, expectedGrowthPercentPerChapter);

    public float ResolvedTargetKillSeconds => MathF.Max(0.1f, targetKillSeconds);

    public float ResolvedTargetSurvivalSeconds => MathF.Max(0.1f, targetSurvivalSeconds);

    public float ResolvedDivergenceWarningPercent => MathF.Max(0, divergenceWarningPercent);

    public int ResolvedRecommendationAnchorInterval => Math.Max(1, recommendationAnchorInterval);

    public string ResolvedWeaponSeries => string.IsNullOrWhiteSpace(weaponSeries) ? "a" : weaponSeries.Trim().ToLowerInvariant();

    /// <summary>Whether the aims have changed since the curve was published.</summary>
    public bool IsPublishedCurveStale => configurationRevision != publishedRevision;

    public bool IsModuleEnabled(string moduleId, bool defaultEnabled) =>
        moduleSettings?.Find(setting => string.Equals(setting.moduleId, moduleId, StringComparison.Ordinal))?.enabled ?? defaultEnabled;
}
