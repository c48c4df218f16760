/*
 * Checks how enemies are admitted to the battlefield and where they appear. The queue hands out
 * permits against a limit of three, counting living enemies together with permits still held, and
 * the position resolver turns a placement, a reference point and an offset into a place. Queue,
 * registry and config are static, so the spawner is cleared before and after a test.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class EnemySpawnTests : IDisposable
{
    private readonly TestBattle battle = new();

    public EnemySpawnTests()
    {
        // The limit of three is what the counts in the tests below rest on.
        new BattleConfig { Name = BattleConfig.AssetName, maxConcurrentEnemyCount = 3 }.InitializeRuntime();
        BattleSpawnerControl.Clear();
    }

    public void Dispose()
    {
        BattleSpawnerControl.Clear();
        battle.Dispose();
    }

    /// <summary>The living and those that are being made never pass the limit; whoever asked first comes first.</summary>
    [Fact]
    public void EnemiesComeInOneAfterTheOther()
    {
        TestUnit first = battle.Add(UnitCamp.Enemy, 5, 0);
        battle.Add(UnitCamp.Enemy, 6, 0);
        using var stop = new CancellationTokenSource();
        // Two enemies stand already, so the first request takes the third place and the other
        // three have to wait.
        Task<int> made = Ask(), cancelled = Ask(stop.Token), waiting = Ask(), last = Ask();
        Assert.True(made.IsCompleted);
        Assert.False(cancelled.IsCompleted || waiting.IsCompleted);

        stop.Cancel();
        // A cancelled request ends with NoPermit instead of throwing, and it makes no room: the
        // next one goes on waiting.
        Assert.Equal(BattleEnemySpawnQueue.NoPermit, battle.Complete(cancelled));
        battle.Frames(2);
        Assert.False(waiting.IsCompleted);
        // One living enemy and one held permit make two, so the next in line gets in and the
        // battlefield is full again.
        BattleUnitRegistry.Unregister(first);
        battle.Frames(2);
        Assert.True(waiting.IsCompleted);
        Assert.False(last.IsCompleted);
        // A permit given back without any enemy having come frees its place just the same.
        BattleEnemySpawnQueue.Release(battle.Complete(made));
        battle.Frames(2);
        Assert.True(last.IsCompleted);
    }

    /// <summary>What was asked for in an earlier battle neither comes nor takes room in the next.</summary>
    [Fact]
    public void AnotherBattleBeginsAfresh()
    {
        int[] old = [.. Enumerable.Range(0, 3).Select(_ => battle.Complete(Ask()))];
        Task<int> waiting = Ask();
        BattleSpawnerControl.Clear();
        Assert.Equal(BattleEnemySpawnQueue.NoPermit, battle.Complete(waiting));
        for (int i = 0; i < 3; i++) Assert.True(Ask().IsCompleted);
        // These permits belong to the battle before. If giving them back freed room in this one,
        // the request below would be granted at once.
        foreach (int permit in old) BattleEnemySpawnQueue.Release(permit);
        battle.Frames(2);
        Assert.False(Ask().IsCompleted);
    }

    [Fact]
    public void EachPlacementHasItsPlace()
    {
        GameRandom.Seed(3);
        var hero = new Vector2(10, 0);
        Assert.Equal(new Vector3(12, 0.5f, 0), Place(WaveSpawnPlacement.CustomOffset, hero, new Vector2(2, 0.5f)));
        Assert.InRange(Place(WaveSpawnPlacement.OffstageEntry, hero, Vector2.Zero).X, 17.8f, 18.4f);
        Assert.True(BattleSpawnPositionResolver.TryResolveOffstageEntryTargetWorldX(hero, new Vector2(1, 0), out float target));
        Assert.Equal(15, target);
        // With nobody standing there the centre is the reference itself, 10 + 1 = 11. Once the
        // ally stands at 4, it is measured from him: 4 + 1 = 5.
        Assert.Equal(11, Place(WaveSpawnPlacement.BattlefieldCenter, hero, new Vector2(1, 0)).X);
        battle.Stand(battle.Add(UnitCamp.Ally, 4, 0));
        Assert.Equal(5, Place(WaveSpawnPlacement.BattlefieldCenter, hero, new Vector2(1, 0)).X);
    }

    /// <summary>New enemies keep away from those that stand there already.</summary>
    [Fact]
    public void EnemiesSpreadInDepth()
    {
        GameRandom.Seed(5);
        battle.Add(UnitCamp.Enemy, 6, 1.2f);
        for (int i = 0; i < 20; i++)
        {
            // The large offset must have no effect, since the default entry does not use it. The
            // upper bound of 0.6 keeps newcomers at least 0.6 in depth from the enemy at 1.2.
            Vector3 place = Place(WaveSpawnPlacement.DefaultEntry, Vector2.Zero, new Vector2(99, 99));
            Assert.InRange(place.X, 5.6f, 6.4f);
            Assert.InRange(place.Y, -1.35f, 0.6f);
        }
    }

    [Fact]
    public void WhatCannotComeIsTold()
    {
        battle.TakeLog();
        Assert.Null(battle.Complete(BattleSpawnerControl.SpawnEnemyFromRightAsync((UnitData?)null)));
        Assert.Null(battle.Complete(BattleSpawnerControl.SpawnEnemyAsync(new UnitData { unitName = "post", isStationary = true }, WaveSpawnPlacement.OffstageEntry, Vector2.Zero)));
        Assert.Equal(["=== BattleSpawnerControl: UnitData 为空，取消生成敌人 ===", "=== BattleSpawnerControl: 固定单位不能使用场外入场 unit=post ==="], battle.TakeLog());
        // A refused spawn must not keep a permit: all three places are still free.
        for (int i = 0; i < 3; i++) Assert.True(Ask().IsCompleted);
    }

    private static Task<int> Ask(CancellationToken token = default) => BattleEnemySpawnQueue.AcquireAsync(token);

    private static Vector3 Place(WaveSpawnPlacement placement, Vector2 reference, Vector2 offset) =>
        BattleSpawnPositionResolver.ResolveEnemyPosition(0.45f, placement, reference, offset);
}
