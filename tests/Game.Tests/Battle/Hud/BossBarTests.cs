/*
 * Checks how a boss's health is split into bar lines and how the shown value follows the real one.
 * The line count and ratio are asked for directly, while the shown health needs frames to catch
 * up.
 */
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Battle;

public class BossBarTests : TestGame
{
    /// <summary>
    /// There are at most 100 lines and no more lines than points of health: 12345 gives 100, but 50
    /// gives 50.
    /// </summary>
    [Theory]
    [InlineData(12345, 100)]
    [InlineData(1260, 100)]
    [InlineData(250, 100)]
    [InlineData(50, 50)]
    [InlineData(1, 1)]
    public void EveryLineHoldsSomething(int max, int lines)
    {
        BattleHealthBoss bar = Bar();
        bar.OnUpdateMaxHealth(max);
        Assert.Equal(lines, bar.GetHealthBarLeft(max));
        Assert.Equal(1, bar.GetHealthRatio(max));
        int before = lines;
        // Going down point by point, the count may stay or fall by one, and the current line is
        // never empty while health is left.
        for (int health = max; health > 0; health--)
        {
            int left = bar.GetHealthBarLeft(health);
            Assert.InRange(left, Math.Max(1, before - 1), before);
            Assert.InRange(bar.GetHealthRatio(health), float.Epsilon, 1);
            before = left;
        }
        Assert.Equal((1, 0), (before, bar.GetHealthBarLeft(0)));
    }

    [Fact]
    public void SmallWoundsAndSmallHealsShow()
    {
        BattleHealthBoss bar = Bar();
        bar.OnUpdateMaxHealth(1000);
        bar.OnUpdateBossHealth(500);
        Frames(100);
        Assert.Equal(500, bar.ShownHealth);
        // A heal of 3 is well under one line of a 1000-point bar, and must still show.
        bar.OnUpdateBossHealth(503);
        Frames(10);
        Assert.Equal(503, bar.ShownHealth);
    }

    private static BattleHealthBoss Bar() => Scenes.Create("bar").Add(new BattleHealthBoss
    {
        textBossHealth = new Label(), textBossHealthBarCount = new Label(), barBossHealth = new Image(), barLost = new Image(), healthBackground = new Image(), healthDelta = new Image(),
    });
}
