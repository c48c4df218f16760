/*
 * Steps a live EngineRuntime through frames of known length and compares positions, scales, values
 * and the order of callbacks with figures worked out by hand. A test builds its tweens first and
 * then calls Step, which is where time passes for them. Callbacks write into the shared log, so
 * their order is part of what is asserted. xUnit makes a new instance for each test case, so
 * runtime and log start fresh, and Dispose quits the runtime afterwards.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Engine.Tests.Tweens;

public sealed class TweenTests : IDisposable
{
    private readonly EngineRuntime runtime = new();
    private readonly List<string> log = [];

    public void Dispose() => runtime.Quit();

    /// <summary>
    /// The first argument is seconds, not frames: Step(5) is one frame of five seconds. Most
    /// durations below are whole multiples of the default tenth.
    /// </summary>
    private void Step(float seconds = 0.1f, int frames = 1)
    {
        for (int i = 0; i < frames; i++) runtime.Step(seconds);
    }

    [Fact]
    public void A_tween_waits_for_its_delay_starts_from_the_present_value_and_ends_exactly()
    {
        SceneObject thing = Scenes.Create("thing");
        Tween tween = thing.Transform.TweenLocalX(2, 0.3f).WithEase(Ease.Linear).WithDelay(0.1f)
            .OnStart(() => log.Add("start")).OnComplete(() => log.Add("complete")).OnKill(() => log.Add("kill"));
        Step(0.05f);
        // Moved in the middle of the delay: the tween has to read its start when the delay is
        // over, so it runs from 1 and is at 1 + 0.1 / 0.3 one frame later.
        thing.Transform.LocalPosition = new Vector3(1, 5, 0);
        Step(0.05f);
        Assert.Equal(1, thing.Transform.LocalPosition.X);
        Step();
        Assert.Equal(4f / 3, thing.Transform.LocalPosition.X, 4);
        Step(frames: 2);
        Assert.Equal(new Vector3(2, 5, 0), thing.Transform.LocalPosition);
        Assert.Equal(["start", "complete", "kill"], log);
        Assert.False(tween.IsAlive);
    }

    [Theory]
    [InlineData(LoopStyle.Restart, 0.5f, 1)]
    [InlineData(LoopStyle.BackAndForth, 0.5f, 0)]
    [InlineData(LoopStyle.Incremental, 1.5f, 2)]
    public void Rounds_follow_their_style(LoopStyle style, float inSecond, float atEnd)
    {
        // No round passes through -1, so a setter that is not called shows up. Three frames end
        // half way through the second round: Restart is at 0.5 again, BackAndForth on its way down
        // from 1, Incremental on its way from 1 to 2.
        float value = -1;
        Tween.Value(0, 1, 0.2f, v => value = v).WithEase(Ease.Linear).WithLoops(2, style);
        Step(frames: 3);
        Assert.Equal(inSecond, value, 4);
        Step();
        Assert.Equal(atEnd, value, 4);
    }

    [Fact]
    public void Killing_leaves_the_value_or_jumps_to_the_end_and_always_tells_those_who_wait()
    {
        SceneObject a = Scenes.Create("a"), b = Scenes.Create("b");
        async Task Say(Tween tween, string text)
        {
            await tween;
            log.Add(text);
        }
        Tween left = a.Transform.TweenScale(3, 1).WithEase(Ease.Linear).OnComplete(() => log.Add("a complete")).OnKill(() => log.Add("a kill"));
        Say(left, "a over").Forget();
        Say(b.Transform.TweenScale(3, 1).OnComplete(() => log.Add("b complete")), "b over").Forget();
        Step();
        Assert.Equal(1, Tween.KillAll(a.Transform));
        Assert.Equal(1, Tween.KillAll(b.Transform, complete: true));
        // This tween is already dead, so completing it must neither jump to 3 nor log "a
        // complete"; the scale stays at the 1.2 of one frame.
        left.Kill(complete: true);
        Step();
        Assert.Equal(1.2f, a.Transform.LocalScale.X, 4);
        Assert.Equal(3, b.Transform.LocalScale.X);
        Assert.Equal(["a kill", "a over", "b complete", "b over"], log);
    }

    [Fact]
    public void A_tween_of_a_destroyed_object_ends_silently()
    {
        SceneObject thing = Scenes.Create("thing");
        Tween endless = thing.Transform.TweenLocalY(1, 1).WithLoops(-1).OnComplete(() => log.Add("complete"));
        Step();
        thing.Destroy();
        float y = thing.Transform.LocalPosition.Y;
        Step();
        Assert.False(endless.IsAlive);
        Assert.Equal(y, thing.Transform.LocalPosition.Y);
        Assert.Empty(log);
    }

    [Fact]
    public void A_sequence_runs_its_steps_in_order_also_when_a_frame_is_longer_than_all_of_it()
    {
        float value = 0;
        Sequence Make() => Tween.Sequence()
            .Append(Tween.Value(0, 1, 0.2f, v => value = v).WithEase(Ease.Linear).OnComplete(() => log.Add("one")))
            .Join(Tween.Value(0, 1, 0.1f, _ => { }).OnComplete(() => log.Add("beside")))
            .Wait(0.1f)
            .Call(() => log.Add("call"))
            .Append(Tween.Sequence().Call(() => log.Add("inner")).Append(Tween.Value(1, 5, 0.2f, v => value = v).WithEase(Ease.Linear)));

        // Frame by frame the log follows the time at which the steps end: "beside" takes 0.1
        // seconds and comes before "one" with 0.2. After four frames the inner tween is half way
        // from 1 to 5.
        Make().OnComplete(() => log.Add("end"));
        Step();
        Assert.Equal(0.5f, value, 4);
        Step(frames: 3);
        Assert.Equal(3, value, 4);
        Step();
        string[] once = ["one", "beside", "call", "inner"];
        Assert.Equal(["beside", "one", "call", "inner", "end"], log);
        log.Clear();

        Make().Unscaled().WithLoops(2);
        // A round lasts 0.5 seconds, so this single frame covers both rounds. The steps now report
        // in the order they were added, "one" before "beside".
        Step(5);
        Assert.Equal([.. once, .. once], log);
        Assert.Equal(5, value);
    }

    [Fact]
    public void A_sequence_back_and_forth_returns_to_where_it_began()
    {
        SceneObject thing = Scenes.Create("thing");
        Tween.Sequence()
            .Append(thing.Transform.TweenLocalX(1, 0.2f).WithEase(Ease.Linear))
            .Append(thing.Transform.TweenLocalX(5, 0.2f).WithEase(Ease.Linear))
            .WithLoops(2, LoopStyle.BackAndForth);
        // Four frames forth and four back. The second step starts from the 1 where the first ends,
        // and the way back goes through the same points.
        float[] expected = [0.5f, 1, 3, 5, 3, 1, 0.5f, 0];
        foreach (float x in expected)
        {
            Step();
            Assert.Equal(x, thing.Transform.LocalPosition.X, 3);
        }
    }

    [Fact]
    public void Only_unscaled_tweens_run_in_a_pause()
    {
        float scaled = 0, unscaled = 0;
        Time.Scale = 0;
        Tween.Value(0, 1, 1, v => scaled = v);
        Tween.Value(0, 1, 1, v => unscaled = v).Unscaled();
        Tween.Call(0.5f, () => log.Add("called")).Unscaled();
        Step(2);
        Assert.Equal((0, 1), (scaled, unscaled));
        Assert.Equal(["called"], log);
    }

    [Fact]
    public void Turns_take_the_shorter_way_unless_told_to_go_round()
    {
        Transform a = Scenes.Create("a").Transform, b = Scenes.Create("b").Transform;
        a.LocalRotation = b.LocalRotation = 350;
        a.TweenRotation(10, 0.2f).WithEase(Ease.Linear);
        b.TweenRotationBy(720, 0.2f).WithEase(Ease.Linear);
        Step();
        // Half way through, 350 to 10 counts as 20 degrees forward, and the angle reads 360
        // instead of being wrapped to 0. Turning by 720 has added one full turn: 350 + 360.
        Assert.Equal(360, a.LocalRotation, 3);
        Assert.Equal(710, b.LocalRotation, 3);
    }

    [Fact]
    public void A_path_passes_its_points_with_even_speed()
    {
        Transform thing = Scenes.Create("thing").Transform;
        thing.TweenPath([new Vector3(1, 0, 0), new Vector3(4, 0, 0)], 0.4f).WithEase(Ease.Linear);
        Step();
        // The path is 4 long and takes 0.4 seconds, so a frame covers 1. With equal time for each
        // leg the thing would only be at 0.5 here.
        Assert.Equal(1, thing.Position.X, 2);
        Step();
        Assert.Equal(2, thing.Position.X, 2);
        Step(frames: 2);
        Assert.Equal(new Vector3(4, 0, 0), thing.Position);
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        SceneObject thing = Scenes.Create("thing");
        thing.Transform.TweenScale(2, 0.5f).WithLoops(-1, LoopStyle.BackAndForth);
        thing.Transform.TweenPath([Vector3.One, Vector3.Zero], 0.5f).WithLoops(-1);
        Tween.Sequence().Append(thing.Transform.TweenRotation(40, 0.3f)).Wait(0.1f).WithLoops(-1);
        // Gets the start of the tweens and their first rounds out of the way before anything is
        // measured.
        Step(frames: 20);
        Assert.Equal(0, Garbage.Of(() => Step(frames: 200)));
    }
}
