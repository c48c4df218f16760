/*
 * Checks the small scene components that set a random pose, show an object after a delay or move
 * it to a target. The components are added to objects in a bare engine runtime, and Run steps that
 * runtime so that delays and movements pass in simulated time. xUnit builds a new instance for
 * each case, so each has its own runtime.
 */
using HammerHatch.DevTools;

namespace HammerHatch.Play.Tests.DevTools;

public sealed class ArtToolsTests
{
    private readonly EngineRuntime runtime = new();

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void APoseLiesBetweenItsEndsOrAtOne(bool isOneOfTwo, bool hasOwnSides)
    {
        // The scale is random, so one draw proves little; forty fresh objects are tried.
        for (int i = 0; i < 40; i++)
        {
            SceneObject thing = Scenes.Create("thing");
            thing.Add(new RandomTransform
            {
                NeedRo = true, NeedPo = true, NeedSca = true, Is3 = hasOwnSides, NeedScaOnlyTwoChoice = isOneOfTwo,
                Scale_RandomMin = new Vector3(1, 3, 1), Scale_RandomMax = new Vector3(2, 4, 1),
            });
            Vector2 scale = thing.Transform.LocalScale;
            Assert.Equal((Vector3.Zero, 0f), (thing.Transform.LocalPosition, thing.Transform.LocalRotation));
            // With the choice of two, only the whole pairs (1, 3) and (2, 4) may come, never a mix
            // such as (1, 4). Without own sides, y copies x and its own range of 3 to 4 is
            // ignored.
            if (isOneOfTwo) Assert.Contains(scale, new[] { new Vector2(1, 3), new Vector2(2, 4) });
            else Assert.True(scale.X is >= 1 and <= 2 && (hasOwnSides ? scale.Y is >= 3 and <= 4 : scale.Y == scale.X));
        }
    }

    [Fact]
    public void WhoeverIsAskedAgainBeginsAnew()
    {
        SceneObject target = Scenes.Create("target"), mover = Scenes.Create("mover");
        var hidden = mover.Add(new DelayActive { target = target, delay = 1 });
        hidden.Execute();
        Run(0.9f);
        // The second call starts the delay of 1 again. After 0.9 + 0.9 seconds only 0.9 count, so
        // the target is still hidden; 0.2 more bring it out.
        hidden.Execute();
        Run(0.9f);
        Assert.False(target.Active);
        Run(0.2f);
        Assert.True(target.Active);

        int arrivals = 0;
        target.Transform.Position = new Vector3(5, 0, 0);
        var straight = mover.Add(new LinearMovementToTarget { target = target, delay = 0.5f, duration = 1 });
        straight.AddOnCompleteListener(() => arrivals++);
        straight.Execute();
        Run(1);
        Assert.InRange(mover.Transform.Position.X, 0.1f, 4.9f);
        // One second in, the mover is halfway: 0.5 of delay and 0.5 of movement. Asking again must
        // put it back at its start at once, and the broken-off first run may not count as an
        // arrival.
        straight.Execute();
        Assert.Equal(Vector3.Zero, mover.Transform.Position);
        Run(2);
        Assert.Equal((target.Transform.Position, 1), (mover.Transform.Position, arrivals));

        SceneObject walker = Scenes.Create("walker");
        // The duration is for the whole path, not for each leg: after 1.2 seconds the walker
        // already stands on the second point.
        var path = walker.Add(new PathMovementToTarget { path = [new(1, 1, 0), new(2, 0, 0)], duration = 1 });
        path.AddOnCompleteListener(() => arrivals++);
        path.Execute();
        Run(1.2f);
        Assert.Equal((new Vector3(2, 0, 0), 1), (walker.Transform.Position, arrivals));
    }

    /// <summary>
    /// Steps whole frames until the time is reached, so it may run a frame over. The tests
    /// therefore leave a margin around each moment they check.
    /// </summary>
    private void Run(float seconds)
    {
        for (float time = 0; time < seconds; time += 1 / 60f) runtime.Step(1 / 60f, draw: false);
    }
}
