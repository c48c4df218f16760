namespace HammerHatch.Arena;

/// <summary>How the room of a competition fills.</summary>
public sealed class ArenaRoomConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_arena_room";

    private const float ShortestInterval = 0.1f;

    /// <summary>The installed one; null before the tables are up.</summary>
    public static ArenaRoomConfig? Current { get; private set; }

    /// <summary>How many are there at the beginning, the player among them.</summary>
    public IntRange initialPlayerCountRange { get; set; } = new(5, 20);

    /// <summary>Seconds until everybody is there.</summary>
    public IntRange fillDurationSecondsRange { get; set; } = new(45, 60);

    /// <summary>How many come through the door together.</summary>
    public IntRange joinBatchSizeRange { get; set; } = new(1, 3);

    /// <summary>Seconds that somebody looks for a seat.</summary>
    public IntRange joiningPresentationSecondsRange { get; set; } = new(1, 3);

    /// <summary>Seconds in which a newcomer is keen to fight.</summary>
    public IntRange recentlyJoinedSecondsRange { get; set; } = new(60, 120);

    /// <summary>Fights of that time.</summary>
    public IntRange activeBurstBattleCountRange { get; set; } = new(1, 2);

    /// <summary>Seconds between two looks at the room.</summary>
    public float evaluationIntervalSeconds { get; set; } = 0.25f;

    public int ResolvedJoiningPresentationSecondsMin => Math.Max(0, joiningPresentationSecondsRange.Least);

    public int ResolvedJoiningPresentationSecondsMax => Math.Max(0, joiningPresentationSecondsRange.Most);

    public int ResolvedActiveBurstBattleCountMin => Math.Max(0, activeBurstBattleCountRange.Least);

    public int ResolvedActiveBurstBattleCountMax => Math.Max(0, activeBurstBattleCountRange.Most);

    public float ResolvedEvaluationIntervalSeconds => MathF.Max(ShortestInterval, evaluationIntervalSeconds);

    /// <exception cref="InvalidOperationException">A value is out of its range.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("ArenaRoomConfig 配置无效：" + error);
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = Name != AssetName ? Fault("资产名必须为 config_arena_room", "must be called config_arena_room")
            : !initialPlayerCountRange.IsFrom(1) || initialPlayerCountRange.Last > ArenaRoomControl.RobotCount + 1
                ? Fault("初始总人数范围无效", "needs an initialPlayerCountRange from 1 up, the lower number first, that fits into the room")
            : !fillDurationSecondsRange.IsFrom(1) ? Fault("满房时间范围无效", "needs a fillDurationSecondsRange from 1 up, the lower number first")
            : !joinBatchSizeRange.IsFrom(1) ? Fault("单批进入人数范围无效", "needs a joinBatchSizeRange from 1 up, the lower number first")
            : !recentlyJoinedSecondsRange.IsFrom(0) ? Fault("加入后活跃时长范围无效", "needs a recentlyJoinedSecondsRange from 0 up, the lower number first")
            : !joiningPresentationSecondsRange.IsFrom(0) ? Fault("进入表现时长无效", "needs a joiningPresentationSecondsRange from 0 up, the lower number first")
            : !activeBurstBattleCountRange.IsFrom(0) || activeBurstBattleCountRange.Last > ArenaAgent.DailyBattleLimit
                ? Fault("活跃期前置对局数范围无效", "needs an activeBurstBattleCountRange from 0 up, the lower number first, within a day's fights")
            : !(float.IsFinite(evaluationIntervalSeconds) && evaluationIntervalSeconds >= ShortestInterval) ? Fault("房间检测间隔不能小于 0.1 秒", "needs an evaluationIntervalSeconds from 0.1 up")
            : "";
        return error.Length == 0;
    }

    /// <summary>The same for those who share the room with the player.</summary>
    public SocialRoomPopulationSettings BuildPopulationSettings(int remoteMemberCount)
    {
        int players = Math.Max(1, initialPlayerCountRange.Least);
        return new()
        {
            initialMemberCountMin = Math.Min(remoteMemberCount, players - 1),
            initialMemberCountMax = Math.Min(remoteMemberCount, Math.Max(players, initialPlayerCountRange.Most) - 1),
            fillDurationSecondsMin = fillDurationSecondsRange.First,
            fillDurationSecondsMax = fillDurationSecondsRange.Last,
            joinBatchSizeMin = joinBatchSizeRange.First,
            joinBatchSizeMax = joinBatchSizeRange.Last,
            joiningPresentationSecondsMin = ResolvedJoiningPresentationSecondsMin,
            joiningPresentationSecondsMax = ResolvedJoiningPresentationSecondsMax,
            recentlyJoinedSecondsMin = recentlyJoinedSecondsRange.First,
            recentlyJoinedSecondsMax = recentlyJoinedSecondsRange.Last,
        };
    }
}
