using HammerHatch.Gear;
using HammerHatch.Player;

namespace HammerHatch.Battle;

/// <summary>
/// The record of the current battle: prepared with a level, reserved for a launch request, then running. Everybody reads it, only
/// the battle's own flow changes it. Nothing of it is saved.
/// </summary>
public static class BattleData
{
    /// <summary>The level for which the world is prepared.</summary>
    public static LevelData? currentLevelData { get; private set; }

    public static ResolvedEncounterData? currentEncounter { get; private set; }

    /// <summary>Name of the reserved or running battle; empty for none.</summary>
    public static string battleSessionId { get; private set; } = "";

    public static bool isBattleRunning { get; private set; }

    public static BattleRunContext? runContext { get; private set; }

    /// <summary>What the hero wears in this battle.</summary>
    public static BattleGearRuntimeSnapshot gearSnapshot { get; private set; } = new();

    public static BattleGearAttributeSnapshot gearAttributes => gearSnapshot.attributes;

    public static void Init() => Clear();

    public static void Clear() => Set(null, null, null);

    public static void PrepareBattleData(LevelData? levelData) => PrepareBattleData(levelData, null);

    public static void PrepareBattleData(LevelData? levelData, BattleGearRuntimeSnapshot? gear) => Set(levelData, ResolveEncounter(levelData), gear);

    /// <summary>Makes the record ready for a level; a reserved battle is given up.</summary>
    /// <param name="gear">What the hero wears; null for nothing.</param>
    public static void PrepareBattleData(LevelData? levelData, BattleGearRuntimeSnapshot? gear, ResolvedEncounterData? encounter) =>
        Set(levelData, encounter, gear);

    /// <summary>The level's encounter, or null after a line in the log.</summary>
    public static ResolvedEncounterData? ResolveEncounter(LevelData? levelData)
    {
        if (EncounterResolver.TryResolve(levelData, out ResolvedEncounterData? encounter, out string error)) return encounter;
        if (levelData != null) GLog.LogError($"=== BattleData: Encounter 解析失败 level={levelData.levelName}, error={error} ===");
        return null;
    }

    /// <summary>Sets the prepared level aside for a request and names the battle. A refused request loses its entry cost's reservation.</summary>
    public static bool TryReservePreparedBattleSession(BattleLaunchRequest? launchRequest, out string sessionId)
    {
        sessionId = "";
        if (launchRequest == null) return false;
        if (currentLevelData == null || isBattleRunning || launchRequest.levelData == null || launchRequest.levelData.levelName != currentLevelData.levelName)
        {
            launchRequest.entryReservation?.Cancel();
            return false;
        }

        DropRun();
        battleSessionId = sessionId = CreateSessionId();
        bool counts = ShouldCountTowardBattleStats(launchRequest);
        runContext = new BattleRunContext(launchRequest)
        {
            sessionId = sessionId,
            countsTowardBattleStats = counts,
            isFirstRecordedBattle = counts && !StatsSystem.HasStartedAnyBattle,
        };
        if (runContext.options is { grantRewards: true, advanceProgress: true }) BattleModes.Of(runContext.source)?.Prepare(runContext);
        return true;
    }

    /// <summary>Whether a battle costs or gives anything; those of developers never count.</summary>
    public static bool ShouldCountTowardBattleStats(BattleLaunchRequest? request) =>
        request is { source: not (BattleEntrySource.Unknown or BattleEntrySource.Development) }
        && request.options is { } options && (options.consumeEntryCost || options.grantRewards || options.advanceProgress);

    /// <summary>Scales the encounter's enemies as the mode wishes.</summary>
    public static void ApplyEncounterProgression(BattleEncounterProgressionSnapshot? progression)
    {
        if (progression == null || currentEncounter == null) return;
        currentEncounter.progressionLevel = Math.Max(1, progression.progressionLevel);
        currentEncounter.unitLevel = Math.Max(1, progression.enemyUnitLevel);
        currentEncounter.progressionHealthMultiplier = MathF.Max(0, progression.enemyHealthMultiplier);
        currentEncounter.progressionDamageMultiplier = MathF.Max(0, progression.enemyDamageMultiplier);
    }

    /// <summary>Starts the reserved battle and takes its entry cost; false changes nothing.</summary>
    public static bool CommitPreparedBattle(string? reservedSessionId)
    {
        if (currentLevelData == null || isBattleRunning || string.IsNullOrEmpty(reservedSessionId) || reservedSessionId != battleSessionId
            || runContext?.sessionId != reservedSessionId || !runContext.TryCommitEntry()) return false;
        isBattleRunning = true;
        if (runContext.countsTowardBattleStats) StatsSystem.RecordBattleStarted(runContext.source);
        return true;
    }

    /// <summary>Gives up a reserved battle that does not run yet; the level stays prepared.</summary>
    public static void CancelPreparedBattleSession()
    {
        if (!isBattleRunning) DropRun();
    }

    /// <summary>Ends the battle; level and encounter stay, so that the world can be shown again.</summary>
    public static void FinishBattle() => Set(currentLevelData, currentEncounter, null);

    private static void Set(LevelData? levelData, ResolvedEncounterData? encounter, BattleGearRuntimeSnapshot? gear)
    {
        DropRun();
        currentLevelData = levelData;
        currentEncounter = encounter;
        gearSnapshot = gear ?? new BattleGearRuntimeSnapshot();
        isBattleRunning = false;
    }

    private static void DropRun()
    {
        BattleRunContext? dropped = runContext;
        runContext = null;
        battleSessionId = "";
        dropped?.CancelEntry();
    }

    /// <summary>A random name. It is drawn from the game's own source, so that a simulated run repeats.</summary>
    private static string CreateSessionId()
    {
        Span<byte> bytes = stackalloc byte[16];
        GameRandom.Source.NextBytes(bytes);
        bytes[7] = (byte)(bytes[7] & 0x0F | 0x40);
        bytes[8] = (byte)(bytes[8] & 0x3F | 0x80);
        return new Guid(bytes).ToString("N");
    }
}
