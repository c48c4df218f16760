/*
 * Checks in which order an EngineRuntime runs component hooks, waits, routines, phases and scene
 * loads. No real clock is involved: Step hands the runtime a frame of a chosen length, and the
 * tests compare what was written to the shared log. Objects are made through Scenes only after the
 * runtime field exists, and Dispose quits the runtime after each test.
 */
namespace HammerHatch.Engine.Tests;

public sealed class FrameLoopTests : IDisposable
{
    private readonly EngineRuntime runtime = new();
    private readonly List<string> log = [];

    public void Dispose() => runtime.Quit();

    /// <summary>
    /// The length is the same for each frame; at the default of 0.02, a wait of 0.01 seconds is due
    /// after one step.
    /// </summary>
    private void Step(float seconds = 0.02f, int frames = 1)
    {
        for (int i = 0; i < frames; i++) runtime.Step(seconds);
    }

    /// <summary>
    /// Writes each hook to the log under its name and then calls On, so a test can act, or throw,
    /// from within a hook that is already logged.
    /// </summary>
    private sealed class Recorder(List<string> log, string name) : Component, IFrameUpdate, ILateUpdate
    {
        public Action<string>? On { get; init; }

        public LateGroup LateGroup => LateGroup.Followers;

        private void Say(string what)
        {
            log.Add(name + what);
            On?.Invoke(what);
        }

        protected override void OnCreate() => Say("create");
        protected override void OnEnable() => Say("enable");
        protected override void OnStart() => Say("start");
        protected override void OnDisable() => Say("disable");
        protected override void OnDestroy() => Say("destroy");
        public void FrameUpdate() => Say("update");
        public void LateUpdate() => Say("late");
    }

    [Fact]
    public void A_frame_runs_in_its_order()
    {
        SceneObject thing = Scenes.Create("thing");
        thing.Add(new Recorder(log, ""));
        async Task Waiting()
        {
            await Wait.NextFrame();
            log.Add("next");
            await Wait.AfterLateUpdates();
            log.Add("after late, there: " + thing.Exists() + thing.Components.Count);
            await Wait.EndOfFrame();
            log.Add("end");
        }
        // Runs up to its first await at once, before the frame, and so has logged nothing when
        // Step begins.
        Waiting().Forget();
        runtime.OnPhase(FramePhase.Animate, () =>
        {
            log.Add("animate");
            // Destroying only marks the object: its late update still runs in this frame, and
            // disable and destroy follow before the waits for the end of the late updates resume.
            // By then it no longer exists and has no components, hence False0.
            thing.Destroy();
        });
        runtime.OnPhase(FramePhase.Draw, () => log.Add("draw"));
        Step();
        Assert.Equal(["create", "enable", "start", "update", "next", "animate", "late", "disable", "destroy", "after late, there: False0", "draw", "end"], log);
    }

    [Fact]
    public void Creation_waits_for_the_first_activation_and_a_component_may_switch_its_object_off_in_it()
    {
        SceneObject parent = Scenes.Create("parent");
        parent.Active = false;
        SceneObject child = parent.AddChild("child");
        // Switches the object off within its own creation, before it is enabled and before the
        // second component is created.
        child.Add(new Recorder(log, "a ") { On = what => { if (what == "create") child.Active = false; } });
        child.Add(new Recorder(log, "b "));
        // An inactive parent holds back even the create hook.
        Assert.Empty(log);
        parent.Active = true;
        Assert.Equal(["a create"], log);
        child.Active = true;
        // The first component goes on with enable, as creation happens only once, and the second
        // then gets both hooks.
        Assert.Equal(["a create", "a enable", "b create", "b enable"], log);
    }

    [Fact]
    public void A_fault_in_one_hook_does_not_stop_the_frame()
    {
        Log.ToConsole = false;
        SceneObject thing = Scenes.Create("thing");
        // Throws in the update, ahead of the second component, whose update and late update must
        // still come.
        thing.Add(new Recorder(log, "a ") { On = what => { if (what == "update") throw new InvalidOperationException("broken"); } });
        thing.Add(new Recorder(log, "b "));
        Step();
        Assert.Contains("b update", log);
        Assert.Contains("b late", log);
    }

    [Fact]
    public void Waits_that_come_due_together_resume_in_the_order_in_which_they_began()
    {
        async Task Say(string text, FrameWait wait)
        {
            await wait;
            log.Add(text);
        }
        Say("delay", Wait.Seconds(0.01)).Forget();
        Say("next", Wait.NextFrame()).Forget();
        // False until the first frame has begun, so it comes due together with the others.
        Say("until", Wait.Until(() => Time.Frame > 0)).Forget();
        Say("real", Wait.UnscaledSeconds(0.01)).Forget();
        // A wait of zero is over at once and does not even leave the calling method.
        Say("nothing", Wait.Seconds(0)).Forget();
        Assert.Equal(["nothing"], log);
        Step();
        // The four kinds of wait resume as they were started, not sorted by kind or by time due.
        Assert.Equal(["nothing", "delay", "next", "until", "real"], log);
    }

    [Fact]
    public void A_pause_stops_scaled_waits_only_and_long_frames_are_capped_only_for_scaled_time()
    {
        Time.Scale = 0;
        async Task After(FrameWait wait, string text)
        {
            await wait;
            log.Add(text);
        }
        After(Wait.Seconds(0.05), "scaled").Forget();
        After(Wait.UnscaledSeconds(2.5), "unscaled").Forget();
        // Three seconds pass the unscaled wait of 2.5, while scaled time stands still at scale 0.
        Step(3);
        Assert.Equal(["unscaled"], log);
        Time.Scale = 1;
        // Scaled time advances by only 0.1 in this long frame, which is still enough for the wait
        // of 0.05. Unscaled time takes both frames in full, 3 + 3 = 6.
        Step(3);
        Assert.Equal(["unscaled", "scaled"], log);
        Assert.Equal(0.1, Time.Now, 3);
        Assert.Equal(6, Time.UnscaledNow, 3);
    }

    [Fact]
    public void A_routine_ends_with_its_objects_activity_but_not_with_the_components_switch()
    {
        IEnumerator<RoutineWait> Count()
        {
            while (true)
            {
                log.Add("x");
                yield return RoutineWait.NextFrame;
            }
        }
        SceneObject thing = Scenes.Create("thing");
        // The recorder gets a log of its own, so that only the routine's entries are counted.
        var host = thing.Add(new Recorder([], ""));
        host.StartRoutine(Count());
        // The routine runs to its first yield within StartRoutine, without a frame.
        Assert.Single(log);
        host.Enabled = false;
        Step(frames: 2);
        // One entry from the start and two from the frames, although the component is switched
        // off.
        Assert.Equal(3, log.Count);
        thing.Active = false;
        // On an inactive object the routine is not even begun, so it adds no entry.
        Assert.False(host.StartRoutine(Count()).IsRunning);
        thing.Active = true;
        Step(frames: 2);
        // Switching the object on again does not revive the routine that ended.
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public async Task Loading_a_scene_replaces_the_old_one_but_not_what_lasts()
    {
        SceneObject old = Scenes.Create("old"), lasting = Scenes.Create("lasting");
        Scenes.KeepAcrossLoads(lasting);
        runtime.Scenes.Register("main", scene => scene.Add("fresh"));
        // The load needs a frame to finish, so Step must come before the await, or the test would
        // wait forever.
        Task<Scene> load = runtime.Scenes.LoadAsync("main");
        Step();
        Assert.Equal("main", (await load).Name);
        Assert.False(old.ActiveInHierarchy);
        Assert.True(lasting.ActiveInHierarchy);
        // The lasting object stays active but is not among the roots of the new scene.
        Assert.Equal("fresh", Assert.Single(Scenes.Active.Roots).Name);
    }

    [Fact]
    public void Steady_frames_allocate_nothing()
    {
        SceneObject thing = Scenes.Create("thing");
        var steps = new Counter();
        thing.Add(steps);
        steps.StartRoutine(steps.Forever());
        async Task Loop()
        {
            while (thing.Exists()) await Wait.Seconds(0.05);
        }
        Loop().Forget();
        // Lets one-time allocations, such as growing lists and first calls, happen before the
        // measurement.
        Step(frames: 200);
        int frames = 200;
        Assert.Equal(0, Garbage.Of(() =>
        {
            Step(frames: 600);
            // Counted inside the measured action, so the sum is right however often it is run.
            frames += 600;
        }));
        // Shows that the updates really ran, as frames that did nothing would allocate nothing
        // either.
        Assert.Equal(frames, steps.Steps);
    }

    private sealed class Counter : Component, IFrameUpdate
    {
        public int Steps { get; private set; }

        public void FrameUpdate() => Steps++;

        public IEnumerator<RoutineWait> Forever()
        {
            while (true) yield return RoutineWait.NextFrame;
        }
    }
}
