/*
 * Checks the animator against small clips built here and against the game's own from Figures:
 * events, loops, triggers, overrides, clocks and the end of a clip. A test builds its objects,
 * moves time with runtime.Step, or with Advance where the clock is Manual, and compares the state
 * or what a Listener has heard. xUnit creates the class anew for each test, so each has its own
 * runtime, which Dispose quits.
 */
using HammerHatch.Engine.Animation;

namespace HammerHatch.Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    private readonly EngineRuntime runtime = new();

    public void Dispose() => runtime.Quit();

    /// <summary>
    /// The clips' events name these methods as text, so a renamed method no longer matches its
    /// event.
    /// </summary>
    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        public void OnAnimationAttackCommit() => Heard.Add("commit");

        public void OnPlayAnimationComplete() => Heard.Add("complete");

        public void Sound(string name) => Heard.Add("sound " + name);

        public void Count(int number) => Heard.Add("count " + number);
    }

    private static AnimationClip Clip(string name, bool loops, params AnimationEvent[] events) => new() { Name = name, Length = 0.5f, IsLooping = loops, Events = events };

    /// <summary>
    /// A new Animator starts in Idle here, although Attack is listed first. Sound lies at the very
    /// end of its clip and Count at the very start, the two borders where an event is easily lost
    /// or doubled.
    /// </summary>
    private static readonly AnimationController Simple = new("simple",
    [
        ("Attack", Clip("Attack", false, new(0.2f, "OnAnimationAttackCommit"), new(0.5f, "Sound", "swish"))),
        ("Idle", Clip("Idle", true)),
        ("Walk", Clip("Walk", true, new AnimationEvent(0, "Count", 7))),
    ]);

    /// <summary>
    /// The listener sits on the parent and the animator on its child, so an event is heard only if
    /// it climbs.
    /// </summary>
    private (Animator Animator, List<string> Heard) Make(AnimationController controller)
    {
        SceneObject unit = Scenes.Create("unit");
        var listener = unit.Add<Listener>();
        return (unit.AddChild("view").Add(new Animator { Controller = controller }), listener.Heard);
    }

    [Theory]
    [InlineData(1, 0.016f)]
    [InlineData(1, 0.1f)]
    [InlineData(3, 0.1f)]
    [InlineData(3, 0.033f)]
    public void Each_event_reaches_those_above_exactly_once(float speed, float frame)
    {
        (Animator animator, List<string> heard) = Make(Simple);
        animator.Speed = speed;
        Assert.Equal("Idle", animator.CurrentState.Name);
        animator.Play(Animator.HashOf("Base Layer.Attack"));
        // At speed 3 and frames of 0.1 s the clip moves 0.3 s a step: the first step passes the
        // event at 0.2, the second reaches the end at 0.5, and the later ones must not fire
        // anything again.
        for (float time = 0; time < 1; time += frame) runtime.Step(frame);
        Assert.Equal(["commit", "sound swish"], heard);
        Assert.Equal(1, animator.CurrentState.NormalizedTime);
    }

    [Fact]
    public void Looping_events_come_once_a_round()
    {
        (Animator animator, List<string> heard) = Make(Simple);
        animator.Clock = AnimatorClock.Manual;
        animator.Play("Walk");
        for (int i = 0; i < 14; i++) animator.Advance(0.1f);
        // Fourteen steps of 0.1 s make 1.4 s, or 2.8 rounds of 0.5 s; the event at 0 comes at the
        // start of rounds one, two and three.
        Assert.Equal(["count 7", "count 7", "count 7"], heard);
        Assert.Equal(2.8f, animator.CurrentState.NormalizedTime, 3);
    }

    [Fact]
    public void A_missing_state_changes_nothing_and_triggers_wait_for_the_next_step()
    {
        (Animator animator, _) = Make(Simple);
        Assert.False(animator.HasState("Die"));
        Assert.False(animator.Play("Die"));
        Assert.Equal("Idle", animator.CurrentState.Name);
        animator.SetTrigger("Walk");
        animator.SetTrigger("Attack");
        animator.ResetTrigger("Attack");
        Assert.Equal("Idle", animator.CurrentState.Name);
        runtime.Step(0.01f);
        runtime.Step(0.01f);
        Assert.Equal("Walk", animator.CurrentState.Name);
        animator.Object.Active = false;
        animator.Object.Active = true;
        Assert.Equal(("Idle", 0f), (animator.CurrentState.Name, animator.CurrentState.NormalizedTime));
    }

    [Fact]
    public void An_override_replaces_clips_by_name_through_others()
    {
        AnimationClip bow = Clip("bow", false), staff = Clip("staff", false);
        var inner = new AnimationOverride("inner", Simple);
        Assert.True(inner.Replace("Attack", bow));
        var outer = new AnimationOverride("outer", inner);
        // The pairs keep the names of the base clips, though ClipOf already gives bow through
        // inner.
        Assert.Equal(["Attack", "Idle", "Walk"], outer.Pairs.Select(pair => pair.Clip.Name));
        Assert.Same(bow, outer.ClipOf("Attack"));
        Assert.True(outer.Replace("Attack", staff));
        Assert.False(outer.Replace("Dance", staff));
        Assert.Same(staff, outer.ClipOf("Attack"));
        Assert.Same(Simple, AnimationOverride.BaseOf(outer));
        (Animator animator, _) = Make(Simple);
        animator.Play("Attack");
        // The state outlives the change of controller, and its clip comes from the new one without
        // another Play.
        animator.Controller = outer;
        Assert.Same(staff, animator.CurrentState.Clip);
    }

    [Fact]
    public void A_window_pops_in_and_goes_out_in_a_pause_and_keeps_its_place()
    {
        SceneObject canvas = Scenes.Active.Add(SceneObject.Ui("canvas"));
        SceneObject window = canvas.AddChild("window");
        var group = window.Add<CanvasGroup>();
        window.Add<RectPoser>();
        var animator = window.Add(new Animator { Controller = Figures.Clips.Controller("ui"), FirstState = "PopupIn", Clock = AnimatorClock.Unscaled });
        Assert.Equal(0, group.Alpha);
        // With the scale at 0 only an unscaled clock moves on, so the 20 steps give the window 0.4
        // s to come in.
        Time.Scale = 0;
        for (int i = 0; i < 20; i++) runtime.Step(0.02f);
        Assert.Equal((1f, 1f), (group.Alpha, MathF.Round(window.Transform.LocalScale.X, 4)));
        animator.Play("Out");
        for (int i = 0; i < 10 && animator.CurrentState.NormalizedTime < 1; i++) runtime.Step(0.02f);
        Assert.Equal((1f, 0f), (animator.CurrentState.NormalizedTime, group.Alpha));
    }

    [Fact]
    public void The_anvil_is_struck_on_its_page_and_says_when_it_is_done()
    {
        SceneObject page = Scenes.Active.Add(SceneObject.Ui("page"));
        page.Add<Canvas>();
        SceneObject anvil = page.AddChild("anvil");
        anvil.Rect.Pivot = new Vector2(0.5f, 0);
        var listener = anvil.Add<Listener>();
        anvil.Add(new PuppetView { Figure = Figures.Puppets.Find("anvil"), Unit = 0.5f });
        var animator = anvil.Add(new Animator { Controller = Figures.Puppets.ControllerOf("anvil") });
        runtime.Step(0.02f);
        animator.Play(Animator.HashOf("Base Layer.play"));
        runtime.Step(0.1f);
        // Here the listener shares the object with the animator; nothing may be heard after the
        // first 0.1 s, and the 2 s that follow must bring exactly one call.
        Assert.Empty(listener.Heard);
        for (int i = 0; i < 20; i++) runtime.Step(0.1f);
        Assert.Equal(["complete"], listener.Heard);
    }
}
