/*
 * Tests the delay between starting an attack and landing it. With an animated hero
 * PerformBattleAttack only leaves a pending hit, which is then committed by the animation,
 * committed by a timeout, or cancelled. Each test begins with Pair and follows the enemy's health,
 * where one hit takes 100 to 90.
 */
using HammerHatch.Battle.Units;

namespace HammerHatch.Game.Tests.Battle.Brain;

public sealed class UnitAttackTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    private (TestUnit Hero, TestUnit Enemy) Pair(Action<UnitRuntimeData>? change = null)
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0, change), enemy = battle.Add(UnitCamp.Enemy, 1, 0);
        hero.animated = true;
        battle.Stand(hero);
        return (hero, enemy);
    }

    [Fact]
    public void TheHitLandsWhenTheAnimationStrikes()
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        hero.PerformBattleAttack(enemy);
        hero.isPlaying = true;
        Assert.Equal(100, enemy.CurrentHealth);
        // A second attack while one is pending is ignored, so only one is recorded.
        hero.PerformBattleAttack(enemy);
        Assert.Single(hero.Attacked);
        hero.CommitPendingAnimationAttack();
        // The commit uses up the pending hit; a second strike of the same animation does no
        // damage.
        hero.CommitPendingAnimationAttack();
        Assert.Equal(90, enemy.CurrentHealth);
    }

    [Theory]
    [InlineData(0, 0.05f)]
    [InlineData(0.02f, 0.05f)]
    [InlineData(0.5f, 0.5f)]
    public void AnAnimationThatForgetsToStrikeIsHelpedOut(float timeout, float after)
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        hero.timeout = timeout;
        hero.PerformBattleAttack(enemy);
        // Stops one frame short, after 4 frames for 0.05 or 49 for 0.5; the two frames that follow
        // go past the limit and leave room for rounding.
        battle.Frames((int)(after / 0.01f) - 1, 0.01f);
        Assert.Equal(100, enemy.CurrentHealth);
        battle.Frames(2, 0.01f);
        Assert.Equal(90, enemy.CurrentHealth);
    }

    [Fact]
    public void TheHitIsLostWithItsTarget()
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        TestUnit other = battle.Add(UnitCamp.Enemy, 1, 0.5f);
        hero.PerformBattleAttack(enemy);
        enemy.SetAlive(false);
        hero.CommitPendingAnimationAttack();
        Assert.False(hero.HasPendingBattleAttack);
        // The hit is dropped and does not pass to another enemy close by.
        Assert.Equal(100, other.CurrentHealth);

        hero.PerformBattleAttack(other);
        // Cancelling goes by target: the pending hit is aimed at the other enemy, so this must
        // leave it alone.
        hero.CancelPendingAttackForTarget(enemy);
        Assert.True(hero.HasPendingBattleAttack);
        hero.CancelPendingAttackForTarget(other);
        Assert.False(hero.HasPendingBattleAttack);
    }
}
