using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Where the enemies of a group appear.</summary>
public enum WaveSpawnPlacement
{
    /// <summary>Ahead of the hero, spread in depth.</summary>
    DefaultEntry = 0,

    /// <summary>Out of sight; they walk in.</summary>
    OffstageEntry = 1,

    /// <summary>In the middle of the battlefield.</summary>
    BattlefieldCenter = 2,

    /// <summary>At an offset from the hero.</summary>
    CustomOffset = 3,
}

/// <summary>One wave of a battle that is being fought. Rows belong to their encounter, so whoever fights it may change them.</summary>
public sealed class WaveData
{
    /// <summary>The author's note.</summary>
    public string? note;

    /// <summary>Who stands there when the wave begins.</summary>
    public List<WavePreSpawnEnemyData> preSpawnEnemies = [];

    /// <summary>Who comes while it runs.</summary>
    public List<WaveReinforcementData> reinforcements = [];

    /// <summary>Who comes, and how many of them, in the order in which a battle numbers its enemies.</summary>
    public IEnumerable<(UnitData? Unit, int Count)> Groups
    {
        get
        {
            foreach (WavePreSpawnEnemyData? group in preSpawnEnemies ?? [])
                if (group != null) yield return (group.unitData, group.count);
            foreach (WaveReinforcementData? group in reinforcements ?? [])
                if (group != null) yield return (group.unitData, group.count);
        }
    }
}

/// <summary>Enemies of one kind that stand there from the start.</summary>
public sealed class WavePreSpawnEnemyData
{
    public UnitData? unitData;
    public int count = 1;
    public WaveSpawnPlacement placement;

    /// <summary>World units; every placement but the usual one uses it.</summary>
    public Vector2 customOffset;

    public WavePreSpawnEnemyData Clone() => (WavePreSpawnEnemyData)MemberwiseClone();
}

/// <summary>Enemies of one kind that come one after the other.</summary>
public sealed class WaveReinforcementData
{
    /// <summary>Seconds from the wave's start to the first of them.</summary>
    public float arrivalTime;

    public UnitData? unitData;
    public int count = 1;

    /// <summary>Seconds between two of them.</summary>
    public float interval;

    public bool HasMultipleEnemies => count > 1;

    public WaveReinforcementData Clone() => (WaveReinforcementData)MemberwiseClone();
}
