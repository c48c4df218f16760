/*
 * Pins how a battle configuration turns authored numbers into usable ones, through its Resolved
 * properties, the static range lookups and the checks in InitializeRuntime. Config builds a fresh
 * object under the name the checks demand and lets a test spoil single fields. InitializeRuntime
 * installs the object in static state, which Dispose resets so that it does not reach the next
 * test.
 */
using HammerHatch.Battle;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleConfigTests : IDisposable
{
    private const float NaN = float.NaN, Infinity = float.PositiveInfinity;

    public void Dispose() => BattleConfig.ResetRuntime();

    private static BattleConfig Config(Action<BattleConfig>? change = null)
    {
        var config = new BattleConfig { Name = "config_battle" };
        change?.Invoke(config);
        return config;
    }

    [Fact]
    public void AuthoredNumbersAreReadInTheirLimits()
    {
        Assert.Equal(0.1f, Config(c => c.battlefieldTravelDistance = 0).ResolvedBattlefieldTravelDistance);
        Assert.Equal(3.2f, Config(c => c.battlefieldTravelDistance = Infinity).ResolvedBattlefieldTravelDistance);
        Assert.Equal(0, Config(c => c.finalExitDistance = -1).ResolvedFinalExitDistance);
        // A reversed pair is put in order, (7, 2) to (2, 7), and each end is raised to at least
        // 0.1. One NaN end gives up the whole pair for 5.6 to 6.4, although the other end was
        // readable.
        Assert.Equal(new Vector2(2, 7), Config(c => c.enemySpawnForwardOffsetRange = new(7, 2)).ResolvedEnemySpawnForwardOffsetRange);
        Assert.Equal(new Vector2(0.1f, 0.1f), Config(c => c.enemySpawnForwardOffsetRange = new(0, 0.05f)).ResolvedEnemySpawnForwardOffsetRange);
        Assert.Equal(new Vector2(5.6f, 6.4f), Config(c => c.enemySpawnForwardOffsetRange = new(NaN, 5)).ResolvedEnemySpawnForwardOffsetRange);
        Assert.Equal(new Vector2(-1, 1), Config(c => c.enemySpawnDepthOffsetRange = new(1, -1)).ResolvedEnemySpawnDepthOffsetRange);
        Assert.Equal(1, Config(c => c.maxConcurrentEnemyCount = 0).ResolvedMaxConcurrentEnemyCount);
        Assert.Equal(200, Config(c => c.maxConcurrentEnemyCount = 500).ResolvedMaxConcurrentEnemyCount);
        // The NaN in Y costs the valid X of 3 as well: the offset is replaced as a whole.
        Assert.Equal(new Vector2(6.2f, 0), Config(c => c.plunderOpponentSpawnOffset = new(3, NaN)).ResolvedPlunderOpponentSpawnOffset);
        Assert.Equal(0, Config(c => c.victorySettlementDelaySeconds = -2).ResolvedVictorySettlementDelaySeconds);
    }

    /// <summary>
    /// An attack range of 1 leaves search at 4 and chase at 9. A range of 10 would outreach both,
    /// so both become 10.5, half a unit past the strike. NaN has no say and leaves 4 and 9.
    /// </summary>
    [Theory]
    [InlineData(1, 4, 9)]
    [InlineData(10, 10.5f, 10.5f)]
    [InlineData(NaN, 4, 9)]
    public void UnitsSearchFartherThanTheyStrikeAndChaseFarther(float attackRange, float search, float chase)
    {
        // The first pass runs before this test installs a configuration, the second with an
        // untouched one, and both must agree.
        foreach (bool isInstalled in new[] { false, true })
        {
            if (isInstalled) Config().InitializeRuntime();
            Assert.Equal(search, BattleConfig.ResolveTargetSearchRange(attackRange));
            Assert.Equal(chase, BattleConfig.ResolveTargetChaseRange(attackRange));
        }
        // A chase of 2 is shorter than the search, so the search range takes its place.
        Config(c => c.targetChaseRange = 2).InitializeRuntime();
        Assert.Equal(search, BattleConfig.ResolveTargetChaseRange(attackRange));
    }

    [Fact]
    public void AWrongConfigurationIsRefusedWithItsFirstFault()
    {
        (string Message, Action<BattleConfig> Change)[] faults =
        [
            ("资产名必须为 config_battle", c => (c.Name, c.plunderOpponentSpawnOffset) = ("config", default)),
            ("出生偏移必须是有效数字，掠夺战敌方 X 偏移必须大于 0", c => (c.plunderOpponentSpawnOffset, c.targetChaseRange) = (new(-3, 1), 0)),
            ("索敌与追击距离必须大于或等于 0.1，攻击距离外扩不能小于 0", c => c.baseTargetSearchRange = 0.05f),
            ("战斗有效区域的水平范围宽度必须大于或等于 0.1", c => c.activeBattlefieldHorizontalRange = new(1, 1.05f)),
        ];
        // NaN in this range is not a fault, so the object installs and must still be current after
        // the four refusals.
        BattleConfig installed = Config(c => c.activeBattlefieldHorizontalRange = new(NaN, 3));
        installed.InitializeRuntime();
        foreach ((string message, Action<BattleConfig> change) in faults)
        {
            var error = Assert.Throws<InvalidOperationException>(Config(change).InitializeRuntime);
            Assert.Equal("BattleConfig 配置无效：" + message, error.Message);
        }
        Assert.Same(installed, BattleConfig.Current);
    }
}
