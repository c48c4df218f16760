using System.Diagnostics.CodeAnalysis;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Knows what each enemy of a campaign battle will leave, and what the player has earned of it. Enemies are known by their number in
/// the encounter. One battle at a time.
/// </summary>
public static class BattleDropSystem
{
    private static readonly Dictionary<int, List<BattleDropReward>> rewardsBySpawnIndex = [];
    private static readonly Dictionary<UnitBase, int> boundEnemies = [];
    private static readonly List<BattleDropReward> plannedRewards = [];
    private static readonly BattleDropRewardAccumulator earnedRewards = new();
    private static string activeBattleSessionId = "";

    /// <summary>All that can be earned in this battle.</summary>
    public static IReadOnlyList<BattleDropReward> PlannedRewards => plannedRewards;

    /// <summary>Plans a battle. Only campaign battles leave anything; false, after a line in the log, where one cannot be planned.</summary>
    public static bool Prepare(string? battleSessionId, LevelData? levelData, ResolvedEncounterData? encounter)
    {
        Clear();
        if (levelData is not { levelType: LevelType.Campaign }) return true;
        if (string.IsNullOrEmpty(battleSessionId)) return Fail("缺少 battleSessionId");
        EnemyRank[] enemies = [.. RanksOf(encounter)];
        if (enemies.Length == 0) return Fail("关卡没有可承载掉落的敌人 level=" + levelData.levelName);

        activeBattleSessionId = battleSessionId;
        foreach ((int spawnIndex, BattleDropReward reward) in BattleModes.Of(BattleEntrySource.Campaign)?.PlanDrops(enemies, BattleData.runContext, battleSessionId, levelData) ?? [])
        {
            plannedRewards.Add(reward);
            if (!rewardsBySpawnIndex.TryGetValue(spawnIndex, out List<BattleDropReward>? own)) rewardsBySpawnIndex[spawnIndex] = own = [];
            own.Add(reward);
        }
        return true;
    }

    /// <summary>The ranks of all enemies in the order in which the waves number them.</summary>
    private static IEnumerable<EnemyRank> RanksOf(ResolvedEncounterData? encounter)
    {
        foreach (WaveData? wave in encounter?.waves ?? [])
            foreach ((UnitData? unit, int count) in wave?.Groups ?? [])
                for (int i = 0; i < count; i++) yield return unit?.enemyRank ?? EnemyRank.Normal;
    }

    /// <summary>Says which enemy carries a number's rewards.</summary>
    public static void BindEnemy(int spawnIndex, UnitBase? enemy)
    {
        if (enemy is not { Camp: UnitCamp.Enemy } || !rewardsBySpawnIndex.ContainsKey(spawnIndex) || !boundEnemies.TryAdd(enemy, spawnIndex)) return;
        enemy.OnDied += HandleDeath;
    }

    /// <summary>What was earned in a battle so far; false for any but the current one.</summary>
    public static bool TryGetEarnedRewards(string? battleSessionId, [NotNullWhen(true)] out BattleDropRewardSnapshot? snapshot)
    {
        snapshot = string.IsNullOrEmpty(battleSessionId) || battleSessionId != activeBattleSessionId ? null : earnedRewards.CreateSnapshot();
        return snapshot != null;
    }

    public static void Clear()
    {
        foreach (UnitBase enemy in boundEnemies.Keys) enemy.OnDied -= HandleDeath;
        boundEnemies.Clear();
        rewardsBySpawnIndex.Clear();
        plannedRewards.Clear();
        earnedRewards.Clear();
        activeBattleSessionId = "";
    }

    private static void HandleDeath(ActorBase actor)
    {
        if (actor is not UnitBase enemy) return;
        enemy.OnDied -= HandleDeath;
        if (!boundEnemies.Remove(enemy, out int spawnIndex) || !rewardsBySpawnIndex.Remove(spawnIndex, out List<BattleDropReward>? rewards)) return;
        Vector3 landing = BattlefieldControl.ClampWorldPosition((enemy.RootTransform ?? enemy.Transform).Position, 0);
        earnedRewards.AddRange(rewards);
        BattleDropControl.Drop(spawnIndex, rewards, enemy.RuntimeData?.unitData?.enemyRank ?? EnemyRank.Normal,
            enemy.DamageTextPivot?.Position ?? landing, landing, BattleDropPickupSortingMode.VFXOverlay);
    }

    private static bool Fail(string reason)
    {
        GLog.LogError("=== BattleDropSystem: " + reason + " ===");
        return false;
    }
}
