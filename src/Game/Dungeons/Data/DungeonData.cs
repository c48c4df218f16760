using HammerHatch.Battle;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Dungeons;

/// <summary>A dungeon: what it costs, whom one meets, and what it brings at each of its levels.</summary>
public sealed class DungeonData : DataAsset
{
    /// <summary>Its key, also in saves: the row's name.</summary>
    public string dungeonName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Text key of the name.</summary>
    [LocalizationKey]
    public string displayKey { get; set; } = "";

    /// <summary>The key that a victory or a sweep costs.</summary>
    [RowName(typeof(ItemData))]
    public string costItemName { get; set; } = "";

    /// <summary>The level that is fought.</summary>
    [RowName(typeof(LevelData))]
    public string levelName { get; set; } = "";

    /// <summary>Nobody can enter or sweep it.</summary>
    public bool isLocked { get; set; }

    public DungeonEnemyProgressionRule? enemyProgression { get; set; } = new();

    /// <summary>One for each thing that it brings, in the order in which they are shown.</summary>
    public List<DungeonRewardRule?>? rewardRules { get; set; } = [];

    public float EvaluateEnemyHealthMultiplier(int difficulty) => (enemyProgression ?? new()).EvaluateHealthMultiplier(difficulty);

    public float EvaluateEnemyDamageMultiplier(int difficulty) => (enemyProgression ?? new()).EvaluateDamageMultiplier(difficulty);

    /// <summary>The level of its enemies before the dungeon's own level makes them stronger.</summary>
    public static int ResolveBaseEnemyUnitLevel(LevelData? level) =>
        level == null ? 1 : Math.Max(1, level.unitLevel + (level.difficultyData?.enemyLevelOffset ?? 0));
}

/// <summary>How much stronger enemies are with each level, in percent of what they are at the first.</summary>
public sealed class DungeonEnemyProgressionRule
{
    [OrZero]
    public float healthPercentPerDifficulty { get; set; } = 4;

    [OrZero]
    public float damagePercentPerDifficulty { get; set; } = 2;

    public float EvaluateHealthMultiplier(int difficulty) => EvaluateMultiplier(difficulty, healthPercentPerDifficulty);

    public float EvaluateDamageMultiplier(int difficulty) => EvaluateMultiplier(difficulty, damagePercentPerDifficulty);

    public static float EvaluateMultiplier(int difficulty, float percentPerDifficulty) =>
        1 + MathF.Max(percentPerDifficulty, 0) * Math.Max(difficulty - 1, 0) * 0.01f;
}

/// <summary>One thing that a dungeon brings: a first amount, and more every so many levels.</summary>
public sealed class DungeonRewardRule
{
    [RowName(typeof(ItemData))]
    public string itemName { get; set; } = "";

    public int baseAmount { get; set; }

    public int amountPerStep { get; set; }

    public int levelsPerStep { get; set; } = 1;

    /// <summary>Levels by which the steps come sooner; a negative one holds them back.</summary>
    [AnyNumber]
    public int levelOffset { get; set; }

    /// <summary>The amount at a level of the dungeon; never below 0.</summary>
    public int Evaluate(int dungeonLevel)
    {
        float passed = (float)((long)levelOffset + Math.Max(dungeonLevel, 1)) / Math.Max(levelsPerStep, 1);
        long steps = Math.Max(0, (long)MathF.Floor(passed));
        return (int)Math.Clamp(baseAmount + amountPerStep * steps, 0, int.MaxValue);
    }
}
