/*
 * Checks the list of living units, the searches for opponents and the grid of squares beneath
 * them. Units enter the registry through TestBattle, and the tests then ask BattleUnitRegistry or
 * BattleSpatialIndex directly. Both are static, so each test brings its own battle and disposes of
 * it. Order matters in many results: ties and lists follow squares first and joining second.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleUnitRegistryTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void CountsFollowMembershipAndDeathWithinAFrame()
    {
        var changes = new List<UnitCamp>();
        BattleUnitRegistry.AliveCountChanged += changes.Add;
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), enemy = battle.Add(UnitCamp.Enemy, 3, 0);
        // The enemy is already registered by Add, so this second time must not raise the event.
        BattleUnitRegistry.Register(enemy);
        Assert.Equal([UnitCamp.Ally, UnitCamp.Enemy], changes);
        Assert.Equal(1, BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy));

        enemy.SetAlive(false, hero);
        Assert.Equal(0, BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy));
        BattleUnitRegistry.Unregister(enemy);
        BattleUnitRegistry.Unregister(enemy);
        // Two arrivals, the death and the first removal make four; removing the same unit again
        // adds nothing.
        Assert.Equal(4, changes.Count);
        Assert.Equal(float.MaxValue, BattleUnitRegistry.GetNearestFriendlySqrDistance(Vector3.Zero, UnitCamp.Enemy));

        changes.Clear();
        BattleUnitRegistry.Clear();
        Assert.Equal([UnitCamp.Ally, UnitCamp.Enemy], changes);
    }

    [Fact]
    public void TheNearestOpponentIsFoundAtAnyDistanceWithoutARange()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        TestUnit far = battle.Add(UnitCamp.Enemy, 40, 0);
        battle.Stand(hero);
        // The range includes its end, so 40 finds what 39 misses, and 0 means no limit at all.
        Assert.Null(BattleUnitRegistry.FindNearestOpponent(hero, 39));
        Assert.Same(far, BattleUnitRegistry.FindNearestOpponent(hero, 40));
        Assert.Same(far, BattleUnitRegistry.FindNearestOpponent(hero, 0));

        // As near as each other: the one in the left square comes first, though it came later.
        battle.Add(UnitCamp.Enemy, 1, 0);
        TestUnit left = battle.Add(UnitCamp.Enemy, -1, 0);
        Assert.Same(left, BattleUnitRegistry.FindNearestOpponent(hero, 4));
    }

    [Fact]
    public void OnlyMeleeUnitsLookForDuels()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), archer = battle.AddRanged(UnitCamp.Enemy, 1, 0);
        battle.Stand(hero);
        Assert.Same(archer, BattleUnitRegistry.FindContactOpponent(hero));
        Assert.Null(BattleUnitRegistry.FindContactOpponent(archer));
    }

    [Fact]
    public void StandingFriendsOnOnePointPartInOppositeDirections()
    {
        TestUnit first = battle.Add(UnitCamp.Ally, 0, 0), second = battle.Add(UnitCamp.Ally, 0, 0);
        Assert.Equal(Vector2.Zero, BattleUnitRegistry.ResolveOverlapCorrection(first));
        battle.Stand(first);
        first.RootTransform!.Position = second.RootTransform!.Position = Vector3.Zero;
        // A frame of no length lets the battle take in the new positions without anybody walking.
        battle.Frames(1, 0);
        Vector2 push = BattleUnitRegistry.ResolveOverlapCorrection(first);
        Assert.True(push.Y < 0);
        Assert.Equal(-push, BattleUnitRegistry.ResolveOverlapCorrection(second));
        // Once one of the two walks, the other is no longer pushed.
        first.SetBattleMoveDirection(Vector2.UnitX);
        Assert.Equal(Vector2.Zero, BattleUnitRegistry.ResolveOverlapCorrection(second));
    }

    [Theory]
    [InlineData(3.9f, -0.1f, 1, -1, 0x1_FFFFFFFF)]
    [InlineData(-0.1f, 0, -1, 0, unchecked((long)0xFFFFFFFF_00000000))]
    public void SquaresHaveKeys(float x, float y, int column, int row, long key)
    {
        Assert.Equal((column, row), BattleSpatialIndex.ResolveCell(new Vector2(x, y)));
        // The column fills the upper 32 bits and the row the lower ones, taken as unsigned. Column
        // 1 and row -1 give 0x1_FFFFFFFF; with its sign carried upwards, the row would wipe out
        // the column.
        Assert.Equal(key, BattleSpatialIndex.ResolveCellKey(column, row));
    }

    [Fact]
    public void NeighboursComeSquareBySquare()
    {
        TestUnit[] units = [battle.Add(UnitCamp.Enemy, 1.9f, 0.1f), battle.Add(UnitCamp.Enemy, 0.1f, -0.1f), battle.Add(UnitCamp.Enemy, -1.9f, 1.5f),
            battle.Add(UnitCamp.Enemy, 0.5f, 0.5f), battle.Add(UnitCamp.Enemy, 2.1f, 0)];
        BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy);
        var found = new List<UnitBase>();
        BattleSpatialIndex.FillNearby(UnitCamp.Enemy, Vector2.Zero, 1, found);
        // Whole squares are taken without measuring distance, so 1.9 is in although the radius is
        // 1, and 2.1 falls into the next square. They go by column, then row, and within a square
        // by joining.
        Assert.Equal([units[2], units[1], units[0], units[3]], found);
        BattleSpatialIndex.FillNearby(UnitCamp.Enemy, Vector2.Zero, -1, found);
        // A negative radius gives the whole camp in order of joining, and the list is refilled,
        // not added to.
        Assert.Equal(units, found);
    }
}
