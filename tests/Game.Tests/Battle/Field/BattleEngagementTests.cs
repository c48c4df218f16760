/*
 * Checks where fighters are sent to stand around a target and who of them may strike. Ask is the
 * way in for most tests: it takes the attacker's reach, gets a place from BattleEngagementControl
 * and returns it with the permission to strike. The control remembers places and duels between
 * calls, so the order in which units ask, make contact, leave or die decides the results. Some
 * tests put units by hand and ask once; others let the battle run for many frames and look at
 * where everybody ends up.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleEngagementTests : IDisposable
{
    /// <summary>
    /// About 1.373, and the ring about 1.346. In it, 0.9 * 1.05 is the distance at which two bodies
    /// of radius 0.45 just touch side by side.
    /// </summary>
    private const float Range = 0.4f + 0.9f * 1.05f * 1.03f;
    private const float Ring = Range * 0.98f;
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Asking has effects: it claims a place for the attacker, and the first to ask gets the best
    /// one. It can also move him the last bit onto it.
    /// </summary>
    private static (Vector2 Place, bool MayStrike) Ask(UnitBase attacker, UnitBase target)
    {
        Assert.True(BattleEngagementControl.TryResolvePosition(attacker, target, attacker.ResolveBattleAttackRange(target), out Vector2 place, out bool mayStrike));
        return (place, mayStrike);
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 0.001f, $"{expected} is not {actual}");

    [Fact]
    public void AttackersStandOnARingAndTheNinthWaits()
    {
        // Small bodies, so that nine have room and no slot is moved by the depth band.
        TestUnit target = battle.Add(UnitCamp.Enemy, 0, 0, data => data.sizeScale = 0.2f);
        TestUnit[] allies = Enumerable.Range(0, 9).Select(i => battle.Add(UnitCamp.Ally, -3, i * 0.01f, data => data.sizeScale = 0.1f)).ToArray();
        battle.Stand(allies[0]);
        float ring = allies[0].ResolveBattleAttackRange(target) * 0.98f;

        // The first place lies straight to the left, on the side the allies come from. The second
        // is the same ring turned by 20 degrees.
        AssertNear(new Vector2(-ring, 0), Ask(allies[0], target).Place);
        (float sin, float cos) = MathF.SinCos(20 * MathF.PI / 180);
        AssertNear(new Vector2(-ring * cos, ring * sin), Ask(allies[1], target).Place);
        Assert.All(allies[2..8], ally => Assert.True(Ask(ally, target).MayStrike));
        (Vector2 place, bool mayStrike) = Ask(allies[8], target);
        Assert.False(mayStrike);
        // The ninth waits one body's width, with the usual 1.05 of spacing, behind the first
        // place.
        AssertNear(new Vector2(-ring - 2 * allies[8].BodyRadius * 1.05f, 0), place);
        Assert.False(BattleEngagementControl.CanAcceptMeleeAttacker(allies[8], target));

        // One leaves, and the one who waited moves up.
        BattleEngagementControl.Release(allies[3]);
        Assert.True(Ask(allies[8], target).MayStrike);

        // A duel takes one of the eight places: the newest gives way.
        Ask(allies[3], target);
        // The target is put a tenth in front of the first ally, who stands at -3, so that the two
        // can meet.
        target.RootTransform!.Position = new Vector3(-2.9f, 0, 0);
        Assert.True(BattleEngagementControl.TryCreateContact(allies[0], target));
        // The duelist is left out of the slice. Of the other eight, seven keep their places, and
        // allies[3], who asked last after his release, is the one turned away.
        Assert.Equal(7, allies[1..].Count(ally => Ask(ally, target).MayStrike));
        Assert.False(Ask(allies[3], target).MayStrike);
    }

    [Fact]
    public void PlacesNeverOverlap()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0);
        TestUnit[] enemies = Enumerable.Range(0, 20).Select(i => battle.Add(UnitCamp.Enemy, 4 + i * 0.1f, i % 5 * 0.4f - 0.8f)).ToArray();
        battle.Stand(hero);
        (Vector2 Place, bool MayStrike)[] places = [.. enemies.Select(enemy => Ask(enemy, hero))];
        // The depth band leaves less than a full ring around the hero, so the test asks only for a
        // range of strikers. Those who wait need places of their own as well.
        Assert.InRange(places.Count(place => place.MayStrike), 3, 8);
        // Compares each pair once. A radius of 0.449 instead of 0.45 lets neighbours touch without
        // counting as overlapping.
        for (int i = 0; i < places.Length; i++)
            for (int k = 0; k < i; k++)
                Assert.False(BattlefieldControl.PositionsOverlap(places[i].Place, 0.449f, places[k].Place, 0.449f), $"{i} and {k}");
    }

    [Fact]
    public void Riders_strike_each_other_across_the_length_of_their_mounts()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), rival = battle.Add(UnitCamp.Enemy, 4, 0);
        float onFoot = hero.ResolveBattleAttackRange(rival);
        hero.BindMount(new object());
        // One mount lengthens the reach of both sides alike; otherwise the rider could strike a
        // foe who cannot strike back.
        Assert.Equal(hero.ResolveBattleAttackRange(rival), rival.ResolveBattleAttackRange(hero));
        rival.BindMount(new object());
        battle.Fight(hero);
        battle.Frames(200, 0.02f);

        Assert.False(hero.IsBattleMoving || rival.IsBattleMoving);
        float apart = Vector2.Distance(hero.Place, rival.Place);
        // After 4 seconds both must have come to rest with room for two mounts between them, yet
        // within reach, and both must have been hurt.
        Assert.InRange(apart, 2 * UnitBase.RiderBodyRadius, hero.ResolveBattleAttackRange(rival));
        Assert.True(apart > onFoot + 1);
        Assert.True(hero.CurrentHealth < hero.MaxHealth && rival.CurrentHealth < rival.MaxHealth);
    }

    [Theory]
    [InlineData(-9)]
    [InlineData(9)]
    public void A_rider_reaches_the_last_shooter_at_the_edge(float depth)
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), shooter = battle.AddRanged(UnitCamp.Enemy, 5, 0), other = battle.Add(UnitCamp.Enemy, 1, 0);
        hero.BindMount(new object());
        // A depth of 9 lies outside the band, so clamping puts the shooter right at its edge,
        // where there is no room on one side of him.
        Vector3 edge = BattlefieldControl.ClampWorldPosition(new Vector3(3, depth, 0), shooter.BodyRadius);
        shooter.RootTransform!.Position = edge;
        battle.Fight(hero);
        // The duel begins while another enemy still lives. His death then makes hero and shooter
        // the last two in the middle of it.
        BattleEngagementControl.TryCreateContact(hero, shooter);
        other.Die();
        battle.Frames(500, 0.02f);
        Assert.True(shooter.CurrentHealth < shooter.MaxHealth, $"He stands at {hero.Place}, {Vector2.Distance(hero.Place, shooter.Place)} away, and reaches {hero.ResolveBattleAttackRange(shooter)}.");
    }

    [Fact]
    public void NobodyFightsFromWithinSomebodyElse()
    {
        TestUnit pet = battle.Add(UnitCamp.Ally, 0, 0), hero = battle.Add(UnitCamp.Ally, 1, 0);
        TestUnit foe = battle.Add(UnitCamp.Enemy, 2.2f, 0), attacker = battle.Add(UnitCamp.Enemy, 4, 0);
        battle.Stand(hero);
        Vector2 heroPlace = Ask(hero, foe).Place;

        // The hero stands where an attacker of his pet would have the shortest way.
        (Vector2 place, bool mayStrike) = Ask(attacker, pet);
        // The shortest way would end at about 1.35, only 0.35 from the hero at 1, so the attacker
        // has to get another place from which he can still strike.
        Assert.True(mayStrike);
        Assert.False(BattlefieldControl.PositionsOverlap(place, 0.4f, hero.Place, 0.4f), $"{place} is in the hero");

        // On the way there he comes within reach inside the hero: he walks on, and the hero stays.
        attacker.RootTransform!.Position = hero.RootTransform!.Position;
        Assert.True(BattleEngagementControl.MustMakeRoom(attacker, place));
        Assert.False(BattleEngagementControl.MustMakeRoom(hero, heroPlace));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void ACrowdSettlesWithRoomForEverybody(int seed)
    {
        var random = new Random(seed);
        float Depth() => random.NextSingle() * 2.6f - 1.3f;
        // A health of 1e6 keeps the fighters at close quarters standing, so that deaths among them
        // do not make the room that the test is about.
        static void Lasting(UnitRuntimeData data) => data.attributes!.SetBase(AttributeType.Health, 1e6f);
        List<TestUnit> units = [battle.Add(UnitCamp.Ally, 0, 0, Lasting), battle.Add(UnitCamp.Ally, -1.2f, 0.8f, Lasting), battle.Add(UnitCamp.Ally, -1.2f, -0.8f, Lasting)];
        for (int i = 0; i < 14; i++) units.Add(battle.Add(UnitCamp.Enemy, 3 + random.NextSingle() * 3, Depth(), Lasting));
        for (int i = 0; i < 4; i++) units.Add(battle.AddRanged(UnitCamp.Enemy, 5 + random.NextSingle(), Depth()));
        battle.Fight(units[0]);

        // Everybody stands, and nobody in another, for a whole second. Bodies may touch a little.
        const float Slack = 0.8f;
        // Settled counts calm frames in a row, and any step or overlap sets it back to 0. Fifty
        // frames of 0.02 make the second; after 3000, which is a minute, the test gives up and
        // names the pairs.
        for (int settled = 0, frame = 0; settled < 50; frame++)
        {
            Assert.True(frame < 3000, $"{units.Count(unit => unit.IsBattleMoving)} still walk, {Crowded().Count()} pairs stand in each other: {string.Join(", ", Crowded())}");
            battle.Frames(1, 0.02f);
            settled = units.Exists(unit => unit.IsBattleMoving) || Crowded().Any() ? 0 : settled + 1;
        }

        // Comparing names takes each pair once and no unit with itself, which works because the
        // names differ. Radii are cut to 0.8, so only deeper overlaps count.
        IEnumerable<(string, string)> Crowded() =>
            from a in units from b in units
            where string.CompareOrdinal(a.Object.Name, b.Object.Name) < 0 && BattlefieldControl.PositionsOverlap(a.Place, Slack * a.BodyRadius, b.Place, Slack * b.BodyRadius)
            select (a.Object.Name, b.Object.Name);
    }

    [Theory]
    [InlineData(UnitCamp.Ally, -1)]
    [InlineData(UnitCamp.Enemy, 1)]
    public void TwoOnOnePointStepApartToTheirSides(UnitCamp camp, float side)
    {
        // 1 - camp gives the opposite camp.
        TestUnit initiator = battle.Add(camp, 0, 0), receiver = battle.Add(1 - camp, 0, 0);
        battle.Stand(initiator);
        initiator.RootTransform!.Position = receiver.RootTransform!.Position = Vector3.Zero;
        Assert.True(BattleEngagementControl.TryCreateContact(initiator, receiver));
        // With no direction between them, the camp decides: allies step left, enemies right. The
        // one who began the duel goes the whole way, and the other keeps his spot.
        AssertNear(new Vector2(side * Ring, 0), Ask(initiator, receiver).Place);
        AssertNear(Vector2.Zero, Ask(receiver, initiator).Place);
        Assert.False(BattleEngagementControl.CanCreateContact(battle.Add(camp, 1, 0), receiver));
    }

    [Fact]
    public void TheLastTwoFinishOnOneLine()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, -0.5f), last = battle.Add(UnitCamp.Enemy, 0.3f, 0.6f), other = battle.Add(UnitCamp.Enemy, 3, 0);
        battle.Stand(hero);
        BattleEngagementControl.TryCreateContact(hero, last);
        Vector2 natural = Ask(hero, last).Place;
        // With the third one dead, the duel gets new places: both on one height and exactly a ring
        // apart, in place of the slanted line between them.
        other.SetAlive(false);

        (Vector2 left, bool mayStrike) = Ask(hero, last);
        Assert.NotEqual(natural, left);
        Assert.False(mayStrike);
        Vector2 right = Ask(last, hero).Place;
        Assert.Equal(left.Y, right.Y);
        Assert.Equal(Ring, right.X - left.X, 4);

        // He is put 0.05 beside his place, near enough to strike, and asking sets him exactly on
        // it.
        hero.RootTransform!.Position = new Vector3(left + new Vector2(0.05f, 0), 0);
        last.RootTransform!.Position = new Vector3(right, 0);
        Assert.True(Ask(hero, last).MayStrike);
        AssertNear(left, hero.Place);
    }

    [Fact]
    public void WhoeverFightsTheDeadIsFree()
    {
        TestUnit hero = battle.Add(UnitCamp.Ally, 0, 0), friend = battle.Add(UnitCamp.Ally, 0, 1), enemy = battle.Add(UnitCamp.Enemy, 1, 0);
        battle.Stand(hero);
        BattleEngagementControl.TryCreateContact(hero, enemy);
        Ask(friend, enemy);
        Assert.True(BattleEngagementControl.IsEngaged(friend));
        // The death must free both the partner in the duel and the friend who only held a place on
        // the ring.
        enemy.SetAlive(false, hero);
        Assert.False(BattleEngagementControl.IsEngaged(hero));
        Assert.False(BattleEngagementControl.IsEngaged(friend));
    }
}
