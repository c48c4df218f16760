namespace HammerHatch.Battle;

/// <summary>
/// The numbers of all battles: distances in world units, delays in seconds, ranges as (min, max). Read the resolved values on each
/// use; they hold whatever was authored.
/// </summary>
public sealed class BattleConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_battle";
    public const float DefaultBattlefieldTravelDistance = 3.2f;
    public const float DefaultFinalExitDistance = 3;
    public const float DefaultVictorySettlementDelaySeconds = 2;
    public const float DefaultDefeatSettlementDelaySeconds = 2;
    public const float DefaultBaseTargetSearchRange = 4;
    public const float DefaultTargetSearchPadding = 0.5f;
    public const float DefaultTargetChaseRange = 9;
    public const int DefaultMaxConcurrentEnemyCount = 20;

    /// <summary>Distances below this make no sense.</summary>
    private const float SmallestDistance = 0.1f;

    public static readonly Vector2 DefaultActiveBattlefieldHorizontalRange = new(-5, 5);
    public static readonly Vector2 DefaultEnemySpawnForwardOffsetRange = new(5.6f, 6.4f);
    public static readonly Vector2 DefaultEnemySpawnDepthOffsetRange = new(-1.35f, 1.35f);
    public static readonly Vector2 DefaultPlunderOpponentSpawnOffset = new(6.2f, 0);

    /// <summary>The installed configuration; every reader has an answer of its own while there is none.</summary>
    public static BattleConfig? Current { get; private set; }

    /// <summary>How far the hero walks from one battlefield to the next.</summary>
    public float battlefieldTravelDistance { get; set; } = DefaultBattlefieldTravelDistance;

    /// <summary>How far the hero walks off the last battlefield.</summary>
    public float finalExitDistance { get; set; } = DefaultFinalExitDistance;

    /// <summary>How far ahead enemies appear.</summary>
    public Vector2 enemySpawnForwardOffsetRange { get; set; } = DefaultEnemySpawnForwardOffsetRange;

    /// <summary>In which depth they appear.</summary>
    public Vector2 enemySpawnDepthOffsetRange { get; set; } = DefaultEnemySpawnDepthOffsetRange;

    /// <summary>Enemies that live at once, 1 to 200.</summary>
    public int maxConcurrentEnemyCount { get; set; } = DefaultMaxConcurrentEnemyCount;

    /// <summary>Units look for targets at least this far.</summary>
    public float baseTargetSearchRange { get; set; } = DefaultBaseTargetSearchRange;

    /// <summary>Units look this much farther than they strike.</summary>
    public float targetSearchPadding { get; set; } = DefaultTargetSearchPadding;

    /// <summary>Units keep their target at least up to this distance.</summary>
    public float targetChaseRange { get; set; } = DefaultTargetChaseRange;

    /// <summary>Extent of a battlefield along the march, from its centre.</summary>
    public Vector2 activeBattlefieldHorizontalRange { get; set; } = DefaultActiveBattlefieldHorizontalRange;

    /// <summary>Where the opposing hero of a plunder or arena battle stands, from the player's.</summary>
    public Vector2 plunderOpponentSpawnOffset { get; set; } = DefaultPlunderOpponentSpawnOffset;

    /// <summary>Unscaled seconds between a victory and its settlement.</summary>
    public float victorySettlementDelaySeconds { get; set; } = DefaultVictorySettlementDelaySeconds;

    /// <summary>Unscaled seconds between a defeat and its settlement.</summary>
    public float defeatSettlementDelaySeconds { get; set; } = DefaultDefeatSettlementDelaySeconds;

    public float ResolvedBattlefieldTravelDistance =>
        ResolvePositive(battlefieldTravelDistance, DefaultBattlefieldTravelDistance, SmallestDistance);

    public float ResolvedFinalExitDistance => ResolveNonNegative(finalExitDistance, DefaultFinalExitDistance);

    public Vector2 ResolvedEnemySpawnForwardOffsetRange =>
        FieldNumbers.NormalizeRange(enemySpawnForwardOffsetRange, DefaultEnemySpawnForwardOffsetRange, SmallestDistance);

    public Vector2 ResolvedEnemySpawnDepthOffsetRange => NormalizeRange(enemySpawnDepthOffsetRange, DefaultEnemySpawnDepthOffsetRange);

    public int ResolvedMaxConcurrentEnemyCount => Math.Clamp(maxConcurrentEnemyCount, 1, 200);

    public float ResolvedBaseTargetSearchRange => ResolvePositive(baseTargetSearchRange, DefaultBaseTargetSearchRange, SmallestDistance);

    public float ResolvedTargetSearchPadding => ResolveNonNegative(targetSearchPadding, DefaultTargetSearchPadding);

    public float ResolvedTargetChaseRange => ResolvePositive(targetChaseRange, DefaultTargetChaseRange, SmallestDistance);

    public Vector2 ResolvedActiveBattlefieldHorizontalRange =>
        NormalizeRange(activeBattlefieldHorizontalRange, DefaultActiveBattlefieldHorizontalRange);

    public Vector2 ResolvedPlunderOpponentSpawnOffset =>
        IsOpponentOffset(plunderOpponentSpawnOffset) ? plunderOpponentSpawnOffset : DefaultPlunderOpponentSpawnOffset;

    public float ResolvedVictorySettlementDelaySeconds => ResolveNonNegative(victorySettlementDelaySeconds, DefaultVictorySettlementDelaySeconds);

    public float ResolvedDefeatSettlementDelaySeconds => ResolveNonNegative(defeatSettlementDelaySeconds, DefaultDefeatSettlementDelaySeconds);

    /// <summary>How far a unit of that attack range looks for targets.</summary>
    public static float ResolveTargetSearchRange(float attackRange)
    {
        float range = IsFinite(attackRange) ? MathF.Max(0, attackRange) : 0;
        return MathF.Max(Current?.ResolvedBaseTargetSearchRange ?? DefaultBaseTargetSearchRange,
            range + (Current?.ResolvedTargetSearchPadding ?? DefaultTargetSearchPadding));
    }

    /// <summary>Up to which distance it keeps its target; never less than it searches.</summary>
    public static float ResolveTargetChaseRange(float attackRange) =>
        MathF.Max(Current?.ResolvedTargetChaseRange ?? DefaultTargetChaseRange, ResolveTargetSearchRange(attackRange));

    public static bool IsFinite(float value) => float.IsFinite(value);

    /// <summary>The value, at least the minimum; the fallback where it is no number.</summary>
    public static float ResolvePositive(float value, float fallback, float minimum) => IsFinite(value) ? MathF.Max(value, minimum) : fallback;

    /// <inheritdoc cref="ResolvePositive"/>
    public static float ResolveNonNegative(float value, float fallback) => IsFinite(value) ? MathF.Max(value, 0) : fallback;

    public static Vector2 NormalizeRange(Vector2 value, Vector2 fallback) => FieldNumbers.NormalizeRange(value, fallback);

    /// <summary>Checks and installs this configuration.</summary>
    /// <exception cref="InvalidOperationException">It is not valid; the installed one stays.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("BattleConfig 配置无效：" + error);
        Current = this;
    }

    public bool TryValidate(out string error)
    {
        Vector2 active = ResolvedActiveBattlefieldHorizontalRange;
        error = Name != AssetName ? Fault("资产名必须为 config_battle", "must be called config_battle")
            : !IsOpponentOffset(plunderOpponentSpawnOffset) ? Fault("出生偏移必须是有效数字，掠夺战敌方 X 偏移必须大于 0", "needs a plunderOpponentSpawnOffset that lies to the right")
            : !IsAtLeast(baseTargetSearchRange, SmallestDistance) || !IsAtLeast(targetSearchPadding, 0) || !IsAtLeast(targetChaseRange, SmallestDistance)
                ? Fault("索敌与追击距离必须大于或等于 0.1，攻击距离外扩不能小于 0", "needs distances of seeing and following from 0.1 up, and attack ranges that do not shrink")
            : !(active.Y - active.X >= SmallestDistance) ? Fault("战斗有效区域的水平范围宽度必须大于或等于 0.1", "needs a field at least 0.1 wide")
            : "";
        return error.Length == 0;
    }

    /// <summary>Writes back what the resolved values make of the fields, for tools that store the row.</summary>
    public void OnValidate()
    {
        battlefieldTravelDistance = ResolvedBattlefieldTravelDistance;
        finalExitDistance = ResolvedFinalExitDistance;
        enemySpawnForwardOffsetRange = ResolvedEnemySpawnForwardOffsetRange;
        enemySpawnDepthOffsetRange = ResolvedEnemySpawnDepthOffsetRange;
        maxConcurrentEnemyCount = ResolvedMaxConcurrentEnemyCount;
        baseTargetSearchRange = ResolvedBaseTargetSearchRange;
        targetSearchPadding = ResolvedTargetSearchPadding;
        targetChaseRange = ResolvedTargetChaseRange;
        activeBattlefieldHorizontalRange = ResolvedActiveBattlefieldHorizontalRange;
        plunderOpponentSpawnOffset = ResolvedPlunderOpponentSpawnOffset;
        victorySettlementDelaySeconds = ResolvedVictorySettlementDelaySeconds;
        defeatSettlementDelaySeconds = ResolvedDefeatSettlementDelaySeconds;
    }

    public static void ResetRuntime() => Current = null;

    private static bool IsAtLeast(float value, float minimum) => IsFinite(value) && value >= minimum;

    private static bool IsOpponentOffset(Vector2 offset) => IsFinite(offset.X) && IsFinite(offset.Y) && offset.X > 0;
}
