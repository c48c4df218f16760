/*
 * Fights one wave, from its first enemies to its last death. RunAsync adopts the enemies that were
 * primed earlier, plans the battlefield, spawns the others up to the limit of concurrent enemies
 * and enters. Only then does it report the wave as active and start the remaining copies and the
 * reinforcements. An enemy counts for the wave once Track has accepted it; it leaves pendingUnits
 * by its death or by being found destroyed, and the wave is won when that dictionary is empty
 * after all spawning has ended. Failures meet in hasSpawnFailed, which turns the result to false.
 */
using System.Globalization;

namespace HammerHatch.Battle;

/// <summary>An enemy that was made before its wave began.</summary>
/// <param name="CreatedBeforeCombatStart">It hears of the start of combat with everybody else.</param>
internal readonly record struct PrimedEnemy(int WaveIndex, int SpawnIndex, UnitBase Unit, bool CreatedBeforeCombatStart);

/// <summary>
/// One wave: brings its enemies to its battlefield and ends when all of them are dead. Enemies are numbered through the whole
/// encounter, those that stand there first and reinforcements after them; drops are planned by these numbers.
/// </summary>
internal sealed class WaveFight(WaveData wave, int waveIndex, int firstSpawnIndex, bool isSingleBattlefield, Func<bool>? isBattleActive, CancellationToken token)
{
    /// <summary>
    /// Enemies still to be beaten, by runtime id.
    /// </summary>
    private readonly Dictionary<string, UnitBase> pendingUnits = new(StringComparer.Ordinal);
    /// <summary>
    /// Keeps the dead too, so that the handlers can be taken off all of them at the end.
    /// </summary>
    private readonly List<UnitBase> trackedUnits = [];
    /// <summary>
    /// Never goes back to false: one failed spawn spoils the whole wave.
    /// </summary>
    private bool hasSpawnFailed;

    /// <summary>
    /// Evaluated anew at each reading, so it has to be asked again after every await.
    /// </summary>
    private bool IsActive => BattleCombatLifetime.MayGoOn(isBattleActive, token);

    /// <summary>Ends with true when every enemy of the wave is dead.</summary>
    /// <param name="primedEnemies">Those of this wave are taken off the list.</param>
    public async Task<bool> RunAsync(List<PrimedEnemy> primedEnemies)
    {
        try
        {
            int preSpawnCount = WaveRules.CountPreSpawnEnemies(wave);
            // With 8 standing enemies and a limit of 5, 5 appear before the battlefield is entered
            // and 3 after it. PrimeFirstWaveAsync takes the same minimum.
            int initialCount = Math.Min(preSpawnCount, BattleWaveControl.ResolveMaxConcurrentEnemyCount());
            int adopted = Adopt(primedEnemies);
            if (hasSpawnFailed) return false;
            if (!(isSingleBattlefield ? BattlefieldFlowControl.PlanSingleBattlefield(waveIndex) : BattlefieldFlowControl.PlanNextBattlefield(waveIndex))) return false;

            // The number adopted is also the offset of the next copy, because priming fills from
            // copy 0. With 2 adopted of 5, copies 2, 3 and 4 are spawned here.
            if (adopted < initialCount)
            {
                Vector2? reference = null;
                if (!isSingleBattlefield)
                {
                    if (!BattlefieldFlowControl.TryGetPlannedPlayerArrivalLocalPosition(out Vector2 arrival))
                    {
                        GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== BattleWaveControl: 无法解析波次预计接战点 wave={0} ===", waveIndex + 1));
                        return false;
                    }
                    reference = arrival;
                }
                await Task.WhenAll(SpawnInitial(adopted, initialCount - adopted, reference));
            }
            if (hasSpawnFailed) return false;

            if (!await (isSingleBattlefield
                ? BattlefieldFlowControl.ActivateSingleBattlefieldAsync(waveIndex, isBattleActive, token)
                : BattlefieldFlowControl.EnterNextBattlefieldAsync(waveIndex, isBattleActive, token))) return false;

            // Entering may make others appear.
            for (int i = 0; i < trackedUnits.Count; i++)
                if (trackedUnits[i].Exists()) trackedUnits[i].BeginConfiguredBattleEntry();
            BattlePetControl.BeginWaveCombat();
            // Comes after the loop above: enemies tracked until now got their entry there, and
            // those tracked from here on get it in Track, which looks for this state.
            BattleWaveControl.Notify(BattleWaveState.Active, waveIndex);

            // All spawning must end before defeat is awaited, since pendingUnits can be empty
            // between two reinforcements. Reinforcements are numbered after all standing enemies,
            // whether these have appeared yet or not.
            await Task.WhenAll([.. SpawnInitial(initialCount, preSpawnCount - initialCount, null), .. Reinforce(firstSpawnIndex + preSpawnCount)]);
            if (hasSpawnFailed) return false;
            await WaitForDefeatAsync();
            // The wait also ends when the battle does, so an ended wait alone proves no victory.
            return IsActive && !hasSpawnFailed && pendingUnits.Count == 0;
        }
        finally
        {
            foreach (UnitBase unit in trackedUnits) unit.OnDied -= HandleDeath;
        }
    }

    /// <summary>Lets enemies that stand there from the start appear: some copies out of all, counted through the groups.</summary>
    /// <param name="reference">Where the hero will be when they meet; null for where he is.</param>
    public static IEnumerable<Task> SpawnPreSpawned(
        WaveData wave, int firstSpawnIndex, int offset, int count, Vector2? reference, Func<bool> isActive, CancellationToken token, Action<int, UnitBase?> track)
    {
        // Counts skipped copies as well. With groups of 3 and 4, offset 2 and count 3, it picks
        // the last copy of the first group and the first two of the second.
        int number = 0;
        offset = Math.Max(offset, 0);
        foreach (WavePreSpawnEnemyData? entry in wave.preSpawnEnemies ?? [])
        {
            for (int copy = 0; copy < (entry?.count ?? 0); copy++, number++)
                if (number >= offset && number < offset + count) yield return SpawnAsync(entry!, firstSpawnIndex + number);
        }

        async Task SpawnAsync(WavePreSpawnEnemyData entry, int spawnIndex)
        {
            if (!isActive() || entry.unitData == null) return;
            UnitBase? unit = await (reference is { } place
                ? BattleSpawnerControl.SpawnEnemyAsync(entry.unitData, place, entry.placement, entry.customOffset, token)
                : BattleSpawnerControl.SpawnEnemyAsync(entry.unitData, entry.placement, entry.customOffset, token));
            // A null unit is passed on while the battle runs, so that the caller can record the
            // failure.
            if (isActive()) track(spawnIndex, unit);
        }
    }

    /// <summary>
    /// Combat has already begun when a wave runs, so these enemies must be told of it one by one.
    /// </summary>
    private Task[] SpawnInitial(int offset, int count, Vector2? reference) =>
        [.. SpawnPreSpawned(wave, firstSpawnIndex, offset, count, reference, () => IsActive, token, (spawnIndex, unit) => Track(spawnIndex, unit, notifyStart: true))];

    private int Adopt(List<PrimedEnemy> primedEnemies)
    {
        int adopted = 0;
        // Runs backwards because RemoveAt shifts the entries behind it.
        for (int i = primedEnemies.Count - 1; i >= 0; i--)
        {
            PrimedEnemy enemy = primedEnemies[i];
            if (enemy.WaveIndex != waveIndex) continue;
            primedEnemies.RemoveAt(i);
            adopted++;
            Track(enemy.SpawnIndex, enemy.Unit, notifyStart: !enemy.CreatedBeforeCombatStart);
        }
        return adopted;
    }

    /// <summary>
    /// Each group gets its own block of numbers: starting at 8, groups of 2 and 3 take 8 to 9 and
    /// 10 to 12. The groups run side by side, so their arrival times count from the same moment.
    /// </summary>
    private IEnumerable<Task> Reinforce(int spawnIndex)
    {
        foreach (WaveReinforcementData? group in wave.reinforcements ?? [])
        {
            if (group == null) continue;
            yield return ReinforceAsync(group, spawnIndex);
            spawnIndex += Math.Max(0, group.count);
        }
    }

    private async Task ReinforceAsync(WaveReinforcementData group, int spawnIndex)
    {
        if (!await DelayAsync(group.arrivalTime)) return;
        for (int i = 0; i < group.count; i++)
        {
            // The interval starts when the previous spawn has finished, so loading time adds to
            // it.
            if (i > 0 && !await DelayAsync(group.interval)) return;
            if (!IsActive || group.unitData == null) return;
            UnitBase? unit = await BattleSpawnerControl.SpawnEnemyFromRightAsync(group.unitData, token);
            if (!IsActive) return;
            Track(spawnIndex + i, unit, notifyStart: true);
        }
    }

    /// <summary>Seconds of battle time; false as soon as the battle is over.</summary>
    private async Task<bool> DelayAsync(float seconds)
    {
        while (IsActive)
        {
            // Zero or less passes without waiting a frame. With frames of 0.02, a delay of 0.05
            // takes three.
            if (seconds <= 0) return true;
            await Wait.NextFrame();
            seconds -= Time.Delta;
        }
        return false;
    }

    private void Track(int spawnIndex, UnitBase? unit, bool notifyStart)
    {
        if (!unit.Exists() || unit.RuntimeData?.unitId is not { Length: > 0 } id)
        {
            hasSpawnFailed = true;
            return;
        }
        // A second unit under the same id would leave one of the two uncounted, so the wave fails
        // instead.
        if (!pendingUnits.TryAdd(id, unit))
        {
            hasSpawnFailed = true;
            GLog.LogError("=== BattleWaveControl: 敌人运行时 ID 重复 id=" + id + " ===");
            return;
        }
        trackedUnits.Add(unit);
        // Subscribed before the unit hears of the battle, so a death from then on is counted.
        unit.OnDied += HandleDeath;
        BattleDropSystem.BindEnemy(spawnIndex, unit);
        if (notifyStart) unit.OnBattleStart();
        if (BattleWaveControl.CurrentState.state == BattleWaveState.Active) unit.BeginConfiguredBattleEntry();
    }

    private void HandleDeath(ActorBase actor)
    {
        // Remove succeeds once per id, so a repeated death event records no second kill.
        if (actor is UnitBase { RuntimeData.unitId: { } id } && pendingUnits.Remove(id)) CampaignLevelSession.RecordEnemyKill();
    }

    /// <summary>An enemy that something else destroys never dies, and would keep the wave going for ever.</summary>
    private async Task WaitForDefeatAsync()
    {
        while (pendingUnits.Count > 0 && IsActive)
        {
            int missing = 0;
            foreach ((string id, UnitBase unit) in pendingUnits)
            {
                if (unit.Exists()) continue;
                // A Dictionary allows Remove during enumeration, but not adding; nothing is added
                // here, as spawning is over.
                pendingUnits.Remove(id);
                missing++;
            }
            if (missing > 0)
            {
                hasSpawnFailed = true;
                GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== BattleWaveControl: 敌人未触发死亡便被销毁，波次技术中止 count={0} ===", missing));
                return;
            }
            await Wait.NextFrame();
        }
    }
}
