/*
 * Checks the ways that projectile motions take: where they are at a given time, how long they fly
 * and where they end. Most tests launch a motion through TestRange and either run a fixed number
 * of frames and compare the place, or collect the whole way with Follow and look for its peak,
 * turn or end. Create maps the motion names in the test data to objects. Times in the data are
 * seconds, and the frame lengths are chosen so that the tolerances cover the rounding to whole
 * frames.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.World;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BulletPathTests : IDisposable
{
    private readonly TestRange range = new();

    /// <summary>
    /// The field holds the shooter alone until a test adds a target, so nothing can stop a flight
    /// early.
    /// </summary>
    public BulletPathTests() => range.Stand(range.Shooter);

    public void Dispose() => range.Dispose();

    /// <summary>Motions that fly from (0, 0.5) over an empty field, and where they are after a time.</summary>
    public static TheoryData<string, float, float, float, float, float, float> Flights => new()
    {
        // motion, speed, aim, seconds, place
        { "generic", 8, 4, 0.5f, 0.2f, 1.6f, 0.5f },
        { "generic", 8, -4, 0.5f, 0.2f, -1.6f, 0.5f },
        { "linear", 12, 6, 0.5f, 0.25f, 3, 0.5f },
        { "linear", 5, 3, 4.5f, 0.5f, 1.5f, 2.5f },
        // Full height from 6 units on, half of the way up between 0 and 6, hardly any straight up.
        { "parabola", 6, 6, 0.5f, 0.5f, 3, 2 },
        { "parabola", 6, 6, 0.5f, 0.25f, 1.5f, 0.5f + 1.06066f },
        { "parabola", 6, 12, 0.5f, 1, 6, 2 },
        { "parabola", 6, 3, 0.5f, 0.25f, 1.5f, 0.5f + 0.825f },
        { "parabola", 6, 0, 6.5f, 0.5f, 0, 3.5f + 0.15f },
        // Slow ones take 0.42 s; the bend is 0.9 high at 42 % of the way, and no higher than 35 % of it.
        { "homing", 1, 4, 0.5f, 0.21f, 1.84f, 0.95f },
        { "homing", 1, 2, 0.5f, 0.21f, 0.92f, 0.85f },
    };

    /// <summary>
    /// Homing rows follow a quadratic curve. For aim 4 the bend lies at x = 1.68, 0.9 up; at half
    /// time that gives 0.5 * 1.68 + 0.25 * 4 = 1.84 across and 0.5 + 0.9 / 2 = 0.95 high. For aim 2
    /// the bend is 0.35 * 2 = 0.7 up, hence 0.85. A parabola is a sine: a quarter of the way has
    /// 1.5 * 0.70711 = 1.06066 of height.
    /// </summary>
    [Theory]
    [MemberData(nameof(Flights))]
    public void Each_motion_has_its_own_way(string motion, float speed, float aimX, float aimY, float seconds, float x, float y)
    {
        BulletBase bullet = range.Launch(Create(motion), new BulletData { moveSpeed = speed, lifeTime = 9 }, new Vector2(0, 0.5f), new Vector2(aimX, aimY));
        // The same number of frames for any duration keeps the error of stepping small against the
        // tolerance of 0.002. The lifetime of 9 s is longer than any row, so it cannot end a
        // flight.
        range.Frames(100, seconds / 100);
        Assert.True(Vector2.Distance(new Vector2(x, y), TestRange.PlaceOf(bullet)) < 0.002f, $"{TestRange.PlaceOf(bullet)}");
    }

    /// <summary>
    /// Linear and parabola take distance by speed, 6 / 12 = 0.5 s, and with speed 0 the lifetime of
    /// 0.7 s. A distance of 0 still takes 0.02 s. Homing has limits of its own: 1.2 at speed 10
    /// takes 0.12 s, but 6 takes 0.25 s instead of 0.6 s, and speed 0 gives 0.42 s rather than the
    /// lifetime.
    /// </summary>
    [Theory]
    [InlineData("linear", 12, 0, 0.02f)]
    [InlineData("linear", 12, 6, 0.5f)]
    [InlineData("linear", 0, 6, 0.7f)]
    [InlineData("parabola", 6, 3, 0.5f)]
    [InlineData("parabola", 0, 3, 0.7f)]
    [InlineData("homing", 10, 1.2f, 0.12f)]
    [InlineData("homing", 10, 6, 0.25f)]
    [InlineData("homing", 0, 6, 0.42f)]
    public void A_flight_takes_its_time(string motion, float speed, float distance, float seconds)
    {
        BulletBase bullet = range.Launch(Create(motion), new BulletData { moveSpeed = speed, lifeTime = 0.7f }, Vector2.Zero, new Vector2(distance, 0));
        // The flight is counted in frames of 0.002 s, so the tolerance allows about one and a half
        // frames.
        Assert.Equal(seconds, range.Follow(bullet, 0.002f).Count * 0.002f, 0.0031f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1.4f)]
    public void What_comes_down_on_the_ground_hits_on_foot_and_in_the_saddle(float saddle)
    {
        TestUnit target = range.Add(UnitCamp.Enemy, 3, 0);
        target.BattleBrain!.Stop();
        Transform ground = Scenes.Create("ground").Transform;
        // The ground point is set before the unit is raised and stays below. The hit has to be
        // measured there: 1.4 up in the saddle, the unit itself would be out of reach of a strike
        // with radius 0.35.
        ground.Position = target.Transform.Position;
        target.Init(target.RuntimeData!, ground, null, null);
        target.Transform.Position += new Vector3(0, saddle, 0);
        range.Follow(range.Launch(new BulletObjectParabola(), new BulletData { moveSpeed = 6, attackRangeType = BulletAttackRangeType.GroundSingle, groundHitRadius = 0.35f },
            new Vector2(0, 0.5f), new Vector2(3, 0.5f + saddle), target));
        Assert.True(target.CurrentHealth < target.MaxHealth);
    }

    [Fact]
    public void A_high_throw_stays_in_the_picture()
    {
        Camera camera = Camera.Main!;
        // A small view makes an arc of 5 leave the picture, so the limit at 95 % of its height
        // takes effect.
        camera.OrthographicSize = 2;
        float top = camera.ViewportToWorld(new Vector3(0.5f, 0.95f, 1)).Y;
        // A throw from below is cut off at the limit. One that starts above it must not be pulled
        // down, so its highest place is its own start.
        foreach ((float from, float highest) in new[] { (0f, top), (top + 1, top + 1) })
        {
            var motion = new BulletObjectParabola { arcHeight = 5, keepArcInsideViewport = true };
            List<Vector2> way = range.Follow(range.Launch(motion, new BulletData { moveSpeed = 6 }, new Vector2(0, from), new Vector2(6, from)));
            Assert.Equal(highest, way.Max(place => place.Y), 0.01f);
        }
    }

    [Fact]
    public void A_homing_one_swells_before_it_flies_and_follows_its_target()
    {
        TestUnit target = range.Add(UnitCamp.Enemy, 3, 0);
        target.BattleBrain!.Stop();
        var motion = new BulletObjectArcHoming { useRandomTrackingArc = true };
        range.Launch(motion, new BulletData { moveSpeed = 6 }, new Vector2(0, 0.5f), new Vector2(3, 0.5f), target);
        // Read before any frame has run: the small size has to be set at launch, or the shot would
        // flash up in full size.
        Assert.Equal(0.3f, motion.Transform.LocalScale.X, 0.001f);
        // It swells for between 0.31 and 0.33 s and does not move meanwhile; the target is moved
        // only after that, so the end of the way proves that the aim is updated in flight.
        range.Frames(31, 0.01f);
        Assert.Equal(new Vector2(0, 0.5f), TestRange.PlaceOf(motion));
        range.Frames(2, 0.01f);
        Assert.Equal(Vector2.One, motion.Transform.LocalScale);
        target.Transform.LocalPosition = new Vector3(4, 1, 0);
        Assert.True(Vector2.Distance(new Vector2(4, 1.5f), range.Follow(motion)[^1]) < 0.01f);
        Assert.Equal(90, target.CurrentHealth);

        // Two launches within a frame look different.
        BulletObjectArcHoming[] pair = [.. Enumerable.Range(0, 2).Select(_ =>
            range.Launch(new BulletObjectArcHoming { useRandomTrackingArc = true, chargeDuration = 0 }, new BulletData { moveSpeed = 1 }, Vector2.Zero, new Vector2(4, 0)))];
        // Start, aim and speed are equal, so only the random arc can set the two apart.
        range.Frames(10, 0.01f);
        Assert.NotEqual(TestRange.PlaceOf(pair[0]), TestRange.PlaceOf(pair[1]));
    }

    [Theory]
    [InlineData(2.75f, 1.5f)]
    [InlineData(9, 1.5f)]
    [InlineData(-2, 1.5f)]
    public void A_boomerang_passes_its_aim_turns_ahead_of_its_thrower_and_comes_back_to_him(float aimX, float aimY)
    {
        // Also one that is aimed back flies ahead.
        var motion = new BulletObjectBoomerang();
        range.Launch(motion, new BulletData { moveSpeed = 8, lifeTime = 0 }, new Vector2(0, 0.5f), new Vector2(1, 0.5f));
        // Launch derives the direction from the aim. This second Init keeps the direction at +X
        // while the aim may lie elsewhere, even behind the thrower at x = -2.
        motion.Init(motion.Data, range.Shooter, null, 1, new Vector3(0, 0.5f, 0), Vector2.UnitX, new Vector3(aimX, aimY, 0));
        List<Vector2> way = range.Follow(motion);
        // The turn is at x = 5.5 for all three aims, also for the one at 9. If it is not found the
        // index is -1, which the range check below rejects.
        int turn = way.FindIndex(place => Vector2.Distance(place, new Vector2(5.5f, 0.5f)) < 0.001f);
        Assert.InRange(turn, 10, way.Count - 10);
        Assert.True(way.Take(turn).Min(place => Vector2.Distance(place, new Vector2(aimX, aimY))) < 0.05f);
        // The way back rises half as high as its bend.
        Assert.Equal(0.5f + 1.4f, way.Skip(turn).Max(place => place.Y), 0.02f);
        // The end is the thrower's middle, half a unit above his place.
        Assert.True(Vector2.Distance(way[^1], new Vector2(0, 0.5f)) < 0.001f);
    }

    [Fact]
    public void A_log_rolls_out_of_the_battlefield()
    {
        Assert.True(BattlefieldControl.TryGetActiveBattlefieldWorldHorizontalRange(out Vector2 field));
        foreach ((float direction, float end) in new[] { (1f, field.Y + 1), (-1f, field.X - 1) })
        {
            var log = new BulletObjectRollingLog();
            // The aim is 2 units off in depth, but only its side counts: the log keeps depth 0 and
            // ends one unit beyond the edge of the field.
            List<Vector2> way = range.Follow(range.Launch(log, new BulletData { moveSpeed = 5, lifeTime = 0 }, new Vector2(1, 0), new Vector2(1 + direction, 2)));
            Assert.Equal(new Vector2(end, 0), way[^1]);
        }
    }

    /// <summary>
    /// Names without a case of their own, "generic" among them, give the generic motion. Homing
    /// gets no charge time, since the expected times begin with the flight.
    /// </summary>
    private static BulletBase Create(string motion) => motion switch
    {
        "linear" => new BulletObjectLinearImpact(),
        "parabola" => new BulletObjectParabola(),
        "homing" => new BulletObjectArcHoming { chargeDuration = 0 },
        _ => new BulletObjectGeneric(),
    };
}
