/*
 * Checks what happens between the order to attack and the hit, when the animation, a dead target
 * or the end of the battle comes in between. Pair and Shooters put units into the battle held by
 * the test instance, and Dispose ends it. On an animated unit PerformBattleAttack leaves an attack
 * pending; CommitPendingAnimationAttack, called by hand here, or enough passing frames then carry
 * it out. What befalls the target between those two calls decides where the hit goes.
 */
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class UnitAttackTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// The change reaches the hero's data alone. Setting animated is what keeps his blow pending
    /// until a commit or the timeout.
    /// </summary>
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
        // An order given while the animation still plays is refused, so Attacked keeps one entry.
        // Of the two commits below only the first finds a pending blow: 100 - 10 = 90, not 80.
        hero.PerformBattleAttack(enemy);
        Assert.Single(hero.Attacked);
        hero.CommitPendingAnimationAttack();
        hero.CommitPendingAnimationAttack();
        Assert.Equal(90, enemy.CurrentHealth);
    }

    /// <summary>
    /// Timeouts under 0.05 count as 0.05. There four frames make 0.04 seconds without a hit, and
    /// two more reach 0.06 with it; for 0.5 the marks are 0.49 and 0.51.
    /// </summary>
    [Theory]
    [InlineData(0, 0.05f)]
    [InlineData(0.02f, 0.05f)]
    [InlineData(0.5f, 0.5f)]
    public void AnAnimationThatForgetsToStrikeIsHelpedOut(float timeout, float after)
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        hero.timeout = timeout;
        hero.PerformBattleAttack(enemy);
        battle.Frames((int)(after / 0.01f) - 1, 0.01f);
        Assert.Equal(100, enemy.CurrentHealth);
        battle.Frames(2, 0.01f);
        Assert.Equal(90, enemy.CurrentHealth);
    }

    [Fact]
    public void TheHitIsLostWithItsTarget()
    {
        (TestUnit hero, TestUnit enemy) = Pair();
        // A second enemy close by proves that the blow is dropped with its fallen target and not
        // passed on.
        TestUnit other = battle.Add(UnitCamp.Enemy, 1, 0.5f);
        hero.PerformBattleAttack(enemy);
        enemy.SetAlive(false);
        hero.CommitPendingAnimationAttack();
        Assert.False(hero.HasPendingBattleAttack);
        Assert.Equal(100, other.CurrentHealth);

        hero.PerformBattleAttack(other);
        // Cancelling goes by target: naming the wrong enemy must leave the pending blow alone.
        hero.CancelPendingAttackForTarget(enemy);
        Assert.True(hero.HasPendingBattleAttack);
        hero.CancelPendingAttackForTarget(other);
        Assert.False(hero.HasPendingBattleAttack);
    }

    private (TestUnit Shooter, TestUnit Target) Shooters(Action<UnitRuntimeData>? change = null)
    {
        TestUnit shooter = battle.Add(UnitCamp.Ally, 0, 0, data =>
        {
            data.attackType = UnitAttackType.Ranged;
            data.attributes!.SetBase(AttributeType.AttackRange, 4);
            change?.Invoke(data);
        });
        TestUnit target = battle.Add(UnitCamp.Enemy, 3, 0);
        battle.Stand(shooter);
        return (shooter, target);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 1)]
    public void AVolleyGoesOnByItselfUntilTheFightIsOver(bool ends, int shots)
    {
        (TestUnit shooter, TestUnit target) = Shooters(data => data.bulletEmission = new() { projectileCount = 3, projectileInterval = 0.2f });
        shooter.PerformBattleAttack(target);
        // After 0.05 seconds only the first projectile is out. The other two are due at 0.2 and
        // 0.4, so a battle ending here stops them, while the 60 frames below are time enough for
        // both.
        battle.Frames(5, 0.01f);
        if (ends) BattleUnitRegistry.NotifyBattleEnd();
        battle.Frames(60, 0.01f);
        Assert.Equal(shots, shooter.Shots.Count);
        for (int i = 0; i < shots; i++) Assert.Equal(0.2f * i, shooter.Shots[i].Time - shooter.Shots[0].Time, 0.021f);
    }

    [Fact]
    public void AnArrowIsLostWithItsTargetButAThrownAxeFlies()
    {
        // Both rounds share one battle. The enemies of the bow round are dead before the axe round
        // begins, so they can't become its targets.
        foreach (BattleWeaponCategory weapon in new[] { BattleWeaponCategory.Bow, BattleWeaponCategory.Throwing })
        {
            (TestUnit shooter, TestUnit target) = Shooters(data => (data.hasWeaponCategory, data.weaponCategory) = (true, weapon));
            shooter.animated = true;
            shooter.PerformBattleAttack(target);
            TestUnit next = battle.Add(UnitCamp.Enemy, 2, 1);
            target.SetAlive(false);
            shooter.CommitPendingAnimationAttack();
            Assert.Equal(weapon == BattleWeaponCategory.Throwing ? [next] : [], shooter.Shots.Select(shot => shot.Target));

            // With nobody else around it flies to where its target stood.
            shooter.PerformBattleAttack(next);
            next.SetAlive(false);
            shooter.CommitPendingAnimationAttack();
            // Shots adds up over both commits: one axe at the neighbour and one at the empty spot
            // make 2.
            Assert.Equal(weapon == BattleWeaponCategory.Throwing ? 2 : 0, shooter.Shots.Count);
        }
    }
}
