/*
 * Checks the ground that units fight on and the hero's march to it. The first tests feed plain
 * numbers to BattlefieldData and BattlefieldControl: limits, the depth band and the flat shape of
 * bodies. The others need a player unit and a started battle, then let BattlefieldFlowControl walk
 * the hero until he arrives, sees an enemy or is called off.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattlefieldTests : IDisposable
{
    private const float NaN = float.NaN;
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void AuthoredNumbersAreReadInTheirLimits()
    {
        static BattlefieldData Data(Action<BattlefieldData> change)
        {
            var data = new BattlefieldData();
            change(data);
            return data;
        }
        Assert.Equal(0.35f, Data(d => d.bodyDepthRadiusScale = 0.2f).ResolvedBodyDepthRadiusScale);
        Assert.Equal(1, Data(d => d.bodyDepthRadiusScale = 3).ResolvedBodyDepthRadiusScale);
        Assert.Equal(0.65f, Data(d => d.bodyDepthRadiusScale = NaN).ResolvedBodyDepthRadiusScale);
        Assert.Equal(new Vector2(-1, 2), Data(d => d.depthRange = new(2, -1)).ResolvedDepthRange);
        // One unreadable end throws away both, so the 1 is lost too and the usual band is used.
        // Ends that are merely swapped are put in order.
        Assert.Equal(new Vector2(-1.7f, 1.7f), Data(d => d.depthRange = new(NaN, 1)).ResolvedDepthRange);
        Assert.Equal(Vector2.Zero, Data(d => d.enemyOffstageSpawnOffsetRange = new(-3, -1)).ResolvedEnemyOffstageSpawnOffsetRange);
        Assert.Equal(new Vector2(7, 9), Data(d => d.enemyOffstageSpawnOffsetRange = new(9, 7)).ResolvedEnemyOffstageSpawnOffsetRange);
    }

    [Theory]
    [InlineData(0.45f, 9, 1.9075f)]
    [InlineData(0.45f, -9, -0.9075f)]
    [InlineData(0.45f, 1, 1)]
    [InlineData(4, 9, 0.5f)]
    public void ABodyStaysInsideTheDepthBand(float radius, float y, float expected)
    {
        // The band is 1.7 to either side of 0.5, and a body takes up 0.65 of its radius in depth.
        // For 0.45 that is 0.2925, so the upper end is 2.2 - 0.2925 = 1.9075. A radius of 4 does
        // not fit at all and is put in the middle.
        var data = new BattlefieldData { battlefieldOriginY = 0.5f };
        Vector2 place = data.ClampLocalPosition(new Vector2(77, y), radius);
        Assert.Equal(77, place.X);
        Assert.Equal(expected, place.Y, 4);
    }

    [Fact]
    public void BodiesAreFlatEllipses()
    {
        // Side by side, two radii of 0.45 with 1.05 of spacing need 0.945. In depth only 0.65 of
        // that counts, about 0.614.
        Assert.True(BattlefieldControl.PositionsOverlap(new(0.94f, 0), 0.45f, Vector2.Zero, 0.45f));
        Assert.False(BattlefieldControl.PositionsOverlap(new(0.9451f, 0), 0.45f, Vector2.Zero, 0.45f));
        Assert.True(BattlefieldControl.PositionsOverlap(new(0, 0.61f), 0.45f, Vector2.Zero, 0.45f));
        Assert.False(BattlefieldControl.PositionsOverlap(new(0, 0.945f * 0.65f + 0.001f), 0.45f, Vector2.Zero, 0.45f));
    }

    [Fact]
    public void TwoBodiesPushEachOtherApartHalfOfTheWay()
    {
        const float depth = 0.945f * 0.65f;
        // On one point there is no direction to part in, so the last argument gives it.
        Assert.Equal(-0.5f * depth, BattlefieldControl.ResolveOverlapCorrection(Vector2.Zero, 0.45f, 0.45f, -1).Y, 5);

        // Each gives half: after both have moved they just touch.
        foreach (Vector2 offset in new Vector2[] { new(0.3f, 0.02f), new(0.2f, -0.4f), new(-0.5f, 0.3f) })
        {
            // Doubling the correction stands for both having moved. Divided by the width and depth
            // of the ellipse, the distance must then be 1, which is where they touch.
            Vector2 apart = offset + 2 * BattlefieldControl.ResolveOverlapCorrection(offset, 0.45f, 0.45f, 1);
            Assert.Equal(1, new Vector2(apart.X / 0.945f, apart.Y / depth).Length(), 3);
        }
    }

    [Fact]
    public void TheHeroMarchesUntilHeHasArrived()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 1, 0.2f);
        hero.forward = 1;
        BattleUnitControl.PlayerUnit = hero;
        BattleUnitRegistry.NotifyBattleStart();

        Assert.True(BattlefieldFlowControl.PlanNextBattlefield(2));
        // Planning only tells where he will go, keeping his depth of 0.2. The battlefield has no
        // range until he has arrived.
        Assert.True(BattlefieldFlowControl.TryGetPlannedPlayerArrivalLocalPosition(out Vector2 arrival));
        Assert.Equal(new Vector2(4.2f, 0.2f), arrival);
        Assert.False(BattlefieldControl.TryGetActiveBattlefieldWorldHorizontalRange(out _));

        Assert.True(battle.Walk(BattlefieldFlowControl.EnterNextBattlefieldAsync(2, null, default)));
        Assert.InRange(hero.Place.X, 4.2f, 4.23f);
        Assert.True(BattlefieldControl.TryGetActiveBattlefieldWorldHorizontalRange(out Vector2 range));
        // The range is laid around the spot where he really stopped, which may be a step past the
        // planned 4.2.
        Assert.Equal(hero.Place.X - 5, range.X, 4);
        Assert.Equal(hero.Place.X + 5, range.Y, 4);
    }

    [Fact]
    public void AnOpponentInSightEndsTheMarch()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        hero.forward = 1;
        battle.Add(UnitCamp.Enemy, 5, 0);
        BattleUnitControl.PlayerUnit = hero;
        BattleUnitRegistry.NotifyBattleStart();
        Assert.True(battle.Walk(BattlefieldFlowControl.EnterNextBattlefieldAsync(0, null, default)));
        // He stops as soon as the enemy at 5 is 4 away, give or take one step.
        Assert.InRange(hero.Place.X, 1, 1.03f);
    }

    [Fact]
    public void ABrokenOffMarchStaysOnTheWay()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        BattleUnitControl.PlayerUnit = hero;
        bool isActive = true;
        Task<bool> march = BattlefieldFlowControl.EnterNextBattlefieldAsync(0, () => isActive, default);
        battle.Frames(3);
        // Three frames in, he is still walking. Calling him off ends the march with false, and
        // combat does not begin, though enemies may still walk in.
        Assert.False(march.IsCompleted);
        isActive = false;
        Assert.False(battle.Walk(march));
        Assert.True(BattlefieldFlowControl.AllowsEnemyEntryMovement);
        Assert.False(BattlefieldFlowControl.IsCombatActive);

        BattleUnitControl.PlayerUnit = null;
        // Drops what the march logged, so that the message found below comes from planning without
        // a player.
        battle.TakeLog();
        Assert.False(BattlefieldFlowControl.PlanNextBattlefield(0));
        Assert.Contains("=== BattlefieldFlowControl: 玩家单位无效 ===", battle.TakeLog());
    }
}
