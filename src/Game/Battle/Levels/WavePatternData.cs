using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>How a battle goes from wave to wave.</summary>
public enum EncounterFlowMode
{
    /// <summary>The hero walks on to a new battlefield for each wave.</summary>
    TravelingWaves = 0,

    /// <summary>One wave on one battlefield.</summary>
    FixedBattlefield = 1,
}

/// <summary>The waves of a level, as they are authored.</summary>
public sealed class WavePatternData : DataAsset
{
    /// <summary>Whether the hero walks on between the waves.</summary>
    public EncounterFlowMode flowMode { get; set; }

    /// <summary>The waves; a walk repeats them up to three.</summary>
    public List<WavePatternWaveData?>? waves { get; set; } = [];
}

/// <summary>One wave.</summary>
public sealed class WavePatternWaveData
{
    /// <summary>For those who build levels.</summary>
    public string? note { get; set; }

    /// <summary>Who stands there when the wave begins.</summary>
    public List<WavePatternPreSpawnEnemyData?>? preSpawnEnemies { get; set; } = [];

    /// <summary>Who comes while it runs.</summary>
    public List<WavePatternReinforcementData?>? reinforcements { get; set; } = [];
}

/// <summary>Enemies of one kind that stand there from the start.</summary>
public sealed class WavePatternPreSpawnEnemyData
{
    /// <summary>The kind.</summary>
    public UnitData? unitData { get; set; }

    /// <summary>How many.</summary>
    public int count { get; set; } = 1;

    /// <summary>Where they appear.</summary>
    public WaveSpawnPlacement placement { get; set; }

    /// <summary>World units from there; the usual placement ignores it.</summary>
    public Vector2 customOffset { get; set; }

    public string InspectorLabel => ResolveUnitLabel(unitData) + " × " + Math.Max(count, 0).ToString(CultureInfo.InvariantCulture);

    public bool UsesConfiguredOffset => placement != WaveSpawnPlacement.DefaultEntry;

    /// <summary>Whether the chosen unit can appear there: what stands still cannot walk in.</summary>
    public bool IsPlacementValid(WaveSpawnPlacement value) => unitData is not { isStationary: true } || value != WaveSpawnPlacement.OffstageEntry;

    internal static string ResolveUnitLabel(UnitData? unitData) => string.IsNullOrEmpty(unitData?.unitName) ? "未选择敌人" : unitData.unitName;
}

/// <summary>Enemies of one kind that come one after the other.</summary>
public sealed class WavePatternReinforcementData
{
    /// <summary>The kind.</summary>
    public UnitData? unitData { get; set; }

    /// <summary>How many.</summary>
    public int count { get; set; } = 1;

    /// <summary>Seconds from the wave's start to the first of them.</summary>
    public float arrivalTime { get; set; }

    /// <summary>Seconds between two of them.</summary>
    public float interval { get; set; }

    public float LastArrivalTime => arrivalTime + interval * Math.Max(count - 1, 0);

    public bool HasMultipleEnemies => count > 1;

    public string InspectorLabel => string.Create(CultureInfo.InvariantCulture,
        $"{WavePatternPreSpawnEnemyData.ResolveUnitLabel(unitData)} × {Math.Max(count, 0)} · {MathF.Max(arrivalTime, 0):0.##} 秒后开始");
}
