namespace HammerHatch.Battle;

/// <summary>
/// Fights the waves of a battle one after the other and reports how far they have come. It only says whether all were cleared; what
/// that means for the battle is the battle's own affair.
/// </summary>
public static class BattleWaveControl
{
    /// <summary>What pages show before a battle is known.</summary>
    private const int UsualWaveCount = 3;

    private static readonly List<PrimedEnemy> primedEnemies = [];
    private static BattleWaveState currentState;
    private static int currentWaveIndex, totalWave = UsualWaveCount;
    private static LevelData? preparedLevelData;
    private static ResolvedEncounterData? preparedEncounter;
    private static CancellationTokenSource? runCancellation;

    /// <summary>The last report, as a copy of its own.</summary>
    public static BattleWaveArgs CurrentState => new() { state = currentState, currentWaveIndex = currentWaveIndex, totalWave = totalWave };

    /// <summary>A wave is being fought.</summary>
    public static bool IsWaveActive => currentState == BattleWaveState.Active;

    /// <summary>Makes the waves of a level ready; false, after a line in the log, where they cannot be fought.</summary>
    /// <param name="isBattleActive">Whether the battle still runs; null for always.</param>
    public static Task<bool> PrepareAsync(LevelData? levelData, Func<bool>? isBattleActive) => Task.FromResult(Prepare(levelData, isBattleActive));

    /// <summary>Lets the first enemies of a fixed battlefield appear before combat begins. A march has none yet.</summary>
    public static async Task<bool> PrimeFirstWaveAsync(Func<bool>? isBattleActive)
    {
        if (preparedEncounter is not { } encounter || runCancellation is not { } cancellation) return false;
        if (encounter.flowMode != EncounterFlowMode.FixedBattlefield || encounter.waves is not { Count: > 0 }) return true;
        int count = Math.Min(WaveRules.CountPreSpawnEnemies(encounter.waves[0]), ResolveMaxConcurrentEnemyCount());
        if (count < 1) return true;
        if (!BattlefieldFlowControl.PlanSingleBattlefield(0)) return false;

        CancellationToken token = cancellation.Token;
        bool isBeforeCombat = !BattleCombatLifetime.IsActive, hasFailed = false;
        await Task.WhenAll([.. WaveFight.SpawnPreSpawned(encounter.waves[0], 0, 0, count, null, IsActive, token, (spawnIndex, unit) =>
        {
            if (unit == null) hasFailed = true;
            else primedEnemies.Add(new PrimedEnemy(0, spawnIndex, unit, isBeforeCombat));
        })]);
        return !hasFailed && IsActive();

        bool IsActive() => BattleCombatLifetime.MayGoOn(isBattleActive, token);
    }

    /// <summary>Fights all waves; true when every one was cleared.</summary>
    /// <inheritdoc cref="PrepareAsync"/>
    public static async Task<bool> RunAsync(LevelData? levelData, Func<bool>? isBattleActive)
    {
        if ((preparedEncounter == null || preparedLevelData != levelData) && !await PrepareAsync(levelData, isBattleActive)) return false;
        if (!BattleCombatLifetime.IsActive || runCancellation == null) return false;

        ResolvedEncounterData encounter = preparedEncounter!;
        using var both = CancellationTokenSource.CreateLinkedTokenSource(runCancellation.Token, BattleCombatLifetime.Token);
        bool isSingleBattlefield = encounter.flowMode == EncounterFlowMode.FixedBattlefield;
        int spawnIndex = 0;
        for (int i = 0; i < encounter.waves.Count; i++)
        {
            if (!BattleCombatLifetime.MayGoOn(isBattleActive, both.Token)) return false;
            Notify(BattleWaveState.Preparing, i);
            WaveData wave = encounter.waves[i];
            if (!await new WaveFight(wave, i, spawnIndex, isSingleBattlefield, isBattleActive, both.Token).RunAsync(primedEnemies)) return false;
            spawnIndex += WaveRules.CountEnemies(wave);
            Notify(BattleWaveState.Cleared, i);
            BattlePetControl.EndWaveCombat();
        }
        Notify(BattleWaveState.Finished, encounter.waves.Count - 1);
        return true;
    }

    /// <summary>Ends the running waves; what waits in them notices at its next step.</summary>
    public static void Cancel() => runCancellation?.Cancel();

    public static void Clear()
    {
        ResetCancellation(null);
        currentState = BattleWaveState.Init;
        currentWaveIndex = 0;
        totalWave = UsualWaveCount;
        Forget();
    }

    /// <inheritdoc cref="WaveRules.Validate"/>
    public static bool ValidateEncounter(ResolvedEncounterData? encounter, out string error) => WaveRules.Validate(encounter, out error);

    /// <summary>How many enemies may live at once.</summary>
    public static int ResolveMaxConcurrentEnemyCount() => BattleEnemySpawnQueue.ResolveMaxConcurrentEnemyCount();

    internal static void Notify(BattleWaveState state, int waveIndex)
    {
        currentState = state;
        currentWaveIndex = Math.Clamp(waveIndex, 0, totalWave - 1);
        EventManager.TriggerEvent(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, CurrentState);
    }

    private static bool Prepare(LevelData? levelData, Func<bool>? isBattleActive)
    {
        ResetCancellation(new CancellationTokenSource());
        CancellationToken token = runCancellation!.Token;
        string error = "";
        ResolvedEncounterData? encounter = levelData != null && BattleData.currentLevelData == levelData ? BattleData.currentEncounter
            : EncounterResolver.TryResolve(levelData, out ResolvedEncounterData? resolved, out error) ? resolved : null;
        Forget();
        totalWave = error.Length > 0 ? UsualWaveCount : Math.Max(1, encounter?.waves?.Count ?? 0);
        Notify(BattleWaveState.Init, 0);
        if (error.Length > 0) return Fail("Encounter 解析失败，" + error);
        if (!ValidateEncounter(encounter, out error)) return Fail("波次配置无效，" + error);
        BattlefieldFlowControl.Prepare();
        if (!BattleCombatLifetime.MayGoOn(isBattleActive, token)) return false;
        preparedLevelData = levelData;
        preparedEncounter = encounter;
        return true;
    }

    private static bool Fail(string reason)
    {
        GLog.LogError("=== BattleWaveControl: " + reason + " ===");
        return false;
    }

    private static void ResetCancellation(CancellationTokenSource? next)
    {
        CancellationTokenSource? ended = runCancellation;
        runCancellation = next;
        ended?.Cancel();
        ended?.Dispose();
    }

    private static void Forget()
    {
        preparedLevelData = null;
        preparedEncounter = null;
        primedEnemies.Clear();
    }
}
