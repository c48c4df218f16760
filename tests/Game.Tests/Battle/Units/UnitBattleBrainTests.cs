/*
 * Lets units choose targets, walk and strike by themselves while the tests only step time and look
 * at the outcome. Units are added first, Fight then sets the battle going, and Frames moves it on
 * in steps of 0.01 or 0.02 seconds. The first tests pin down the timing of strikes and the choice
 * of target for one unit; the later ones let pairs and crowds compete for room. Moving a target's
 * RootTransform or calling SetAlive between steps stands for what opponents would do.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class UnitBattleBrainTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// An attack speed of 0 falls back to an interval of 1 second. The enemy at 3.9 is just inside
    /// the range of 4 and stationary, so no walking disturbs the count.
    /// </summary>
    [Theory]
    [InlineData(0.8f, 0.8f)]
    [InlineData(0, 1)]
    public void AUnitInRangeStrikesAtOnceAndThenInItsInterval(float attackSpeed, float interval)
    {
        TestUnit archer = battle.Add(UnitCamp.Ally, 0, 0, data =>
        {
            data.attackType = UnitAttackType.Ranged;
            data.attributes!.SetBase(AttributeType.AttackRange, 4);
            data.attributes.SetBase(AttributeType.AttackSpeed, attackSpeed);
        });
        battle.Add(UnitCamp.Enemy, 3.9f, 0, data => data.isStationary = true);
        battle.Fight(archer);
        battle.Frames(1, 0.01f);
        Assert.Single(archer.Attacked);
        // Each wait ends with the frame in which it is over.
        battle.Frames(4 * ((int)MathF.Round(interval / 0.01f) + 1), 0.01f);
        // One strike in the first frame and four after full waits. For 0.8 that is 4 * 81 = 324
        // frames, for 1 it is 4 * 101 = 404.
        Assert.Equal(5, archer.Attacked.Count);
    }

    [Fact]
    public void WalkingDoesNotShortenTheWaitForTheNextStrike()
    {
        TestUnit archer = battle.AddRanged(UnitCamp.Ally, 0, 0);
        TestUnit target = battle.Add(UnitCamp.Enemy, 3, 0, data => data.isStationary = true);
        battle.Fight(archer);
        battle.Frames(50, 0.01f);
        // Half a second after the first strike the target is put out of reach, so the archer has
        // to walk in the middle of his wait.
        target.RootTransform!.Position = new Vector3(6, 0, 0);
        battle.Frames(80, 0.01f);
        Assert.Single(archer.Attacked);
        Assert.True(archer.IsBattleMoving);
        // This brings the clock to 1.8 seconds, still without a second strike; it has to come
        // within the next 0.4.
        battle.Frames(50, 0.01f);
        Assert.Single(archer.Attacked);
        battle.Frames(40, 0.01f);
        Assert.Equal(2, archer.Attacked.Count);
    }

    [Fact]
    public void AForcedTargetHoldsAtAnyDistanceUntilItFalls()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), near = battle.Add(UnitCamp.Enemy, 2, 0), far = battle.Add(UnitCamp.Enemy, 30, 0);
        battle.Fight(hero);
        battle.Frames(1, 0.01f);
        Assert.Same(near, hero.CurrentBattleTarget);

        BattleEffectHandle taunt = hero.AddBattleForcedTarget(far);
        // An override is cleared only for the one who set it. A strange key must leave the forced
        // target in place, though it is 30 away and another enemy stands at 2.
        hero.ClearBattleTargetOverride(new object());
        battle.Frames(3, 0.01f);
        Assert.Same(far, hero.CurrentBattleTarget);
        // The death of the forced target ends its hold even while the handle is still open, and
        // disposing the handle afterwards changes nothing.
        far.SetAlive(false);
        battle.Frames(1, 0.01f);
        Assert.Same(near, hero.CurrentBattleTarget);
        taunt.Dispose();
        Assert.Same(near, hero.CurrentBattleTarget);
    }

    [Fact]
    public void ATargetThatGetsAwayIsDropped()
    {
        TestUnit archer = battle.AddRanged(UnitCamp.Ally, 0, 0), target = battle.AddRanged(UnitCamp.Enemy, 3, 0);
        battle.Fight(archer);
        battle.Frames(1, 0.01f);
        // A nearer enemy alone is no reason to switch. Only when the old target is moved to 9.5
        // does the archer turn to the new one.
        TestUnit nearer = battle.AddRanged(UnitCamp.Enemy, 1, 0);
        battle.Frames(2, 0.01f);
        Assert.Same(target, archer.CurrentBattleTarget);
        target.RootTransform!.Position = new Vector3(9.5f, 0, 0);
        battle.Frames(1, 0.01f);
        Assert.Same(nearer, archer.CurrentBattleTarget);
    }

    [Fact]
    public void MeleeUnitsWalkUpFaceEachOtherAndFight()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), enemy = battle.Add(UnitCamp.Enemy, 3.5f, 0.8f);
        battle.Fight(hero);
        // Bounded at 3000 frames, or 60 seconds, so a fight that never gets going fails the next
        // check and doesn't hang the run.
        for (int i = 0; i < 3000 && hero.IsAlive && enemy.IsAlive; i++) battle.Frames(1, 0.02f);
        // Exclusive or: one must have fallen and the other must still stand.
        Assert.True(hero.IsAlive ^ enemy.IsAlive);
        Assert.False(BattlefieldControl.PositionsOverlap(hero.Place, 0.44f, enemy.Place, 0.44f));
        Assert.True(hero.Place.X < enemy.Place.X);
        // The winner needs a tick after the kill to let go of the dead target.
        battle.Frames(2, 0.02f);
        Assert.Null((hero.IsAlive ? hero : enemy).CurrentBattleTarget);
    }

    [Fact]
    public void WhoFindsNoRoomTakesAnotherTarget()
    {
        // Rocks neither move nor die within the 4 seconds of the test, so a change of target can
        // only come from lack of room.
        static void Rock(UnitRuntimeData data)
        {
            data.isStationary = true;
            data.attributes!.SetBase(AttributeType.Health, 10000);
        }
        TestUnit near = battle.Add(UnitCamp.Enemy, 0, 0, Rock), far = battle.Add(UnitCamp.Enemy, 3, 0, Rock);
        // Twelve allies start in four rows left of both rocks, which makes near the closer one for
        // the whole crowd. Some must still end up at far, because the places around near run out.
        TestUnit[] crowd = [.. Enumerable.Range(0, 12).Select(i => battle.Add(UnitCamp.Ally, -1.3f - i * 0.02f, i % 4 * 0.7f - 1))];
        battle.Fight(crowd[0]);
        battle.Frames(200, 0.02f);
        Assert.Contains(crowd, ally => ally.CurrentBattleTarget == far);
        Assert.Contains(crowd, ally => ally.CurrentBattleTarget == near);
    }

    /// <summary>Those who are in reach on their way stop there only if nobody stands there already.</summary>
    [Fact]
    public void ACrowdSurroundsItsTargetsAndNobodyStandsInAnother()
    {
        // With this much health nobody falls in 30 seconds, so no place becomes free through a
        // death.
        static void Tough(UnitRuntimeData data) => data.attributes!.SetBase(AttributeType.Health, 100000);
        TestUnit[] allies = [battle.Add(UnitCamp.Ally, 0, 0, Tough), battle.Add(UnitCamp.Ally, -0.2f, 0.8f, Tough), battle.Add(UnitCamp.Ally, -0.2f, -0.8f, Tough)];
        // Three rows of four: i % 4 gives the column from x 4 to 5.5, and the whole-number
        // division i / 4 gives the row at y -0.8, 0 or 0.8.
        TestUnit[] enemies = [.. Enumerable.Range(0, 12).Select(i => battle.Add(UnitCamp.Enemy, 4 + i % 4 * 0.5f, i / 4 * 0.8f - 0.8f, Tough))];
        battle.Fight(allies[0]);
        battle.Frames(1500, 0.02f);

        TestUnit[] standing = [.. enemies.Where(enemy => !enemy.IsBattleMoving)];
        // Two stragglers may still be walking, and overlap is checked only among those who stand.
        // The counts keep the check below from passing on an empty list.
        Assert.True(standing.Length >= 10);
        Assert.True(enemies.Count(enemy => enemy.Attacked.Count > 10) >= 8);
        foreach (TestUnit one in standing)
            foreach (TestUnit other in standing)
                Assert.False(one != other && BattlefieldControl.PositionsOverlap(one.Place, 0.38f, other.Place, 0.38f), $"{one.Place} and {other.Place}");
    }
}
