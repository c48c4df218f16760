using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.Ui;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Runtime;

/// <summary>Moments of a frame at which a part of the engine does its work.</summary>
public enum FramePhase { Input, Animate, Layout, Draw, DrawOver }

/// <summary>
/// The running program: clocks, objects, waits, and the order of a frame. It has no window: the host moves it frame by frame,
/// in real time or as fast as it can. One runs at a time, on one thread.
/// </summary>
public sealed class EngineRuntime
{
    private static EngineRuntime? current;
    private readonly MainThread mainThread = new();
    private readonly List<Action>[] phases = [[], [], [], [], []];
    private readonly List<SceneObject> doomedObjects = [];
    private readonly List<Component> doomedComponents = [];

    /// <summary>Starts a fresh program state and makes it the current one.</summary>
    public EngineRuntime()
    {
        current = this;
        Waits = new FrameWaits(Clock);
        Scenes = new SceneDirector();
        Tweens = new TweenRunner(this);
        Animation = new AnimationStage(this);
        World = new WorldStage(this);
        Ui = new UiSystem(this);
    }

    public static EngineRuntime Current =>
        current ?? throw new InvalidOperationException("No program runs: create an EngineRuntime first.");

    /// <summary>Whether a program runs at all; for code that may be reached before it.</summary>
    public static bool IsRunning => current != null;

    public FrameClock Clock { get; } = new();

    public SceneDirector Scenes { get; }

    /// <summary>Layout, pointer and drawing of the user interface.</summary>
    public UiSystem Ui { get; }

    public AssetCatalog Assets { get; } = new();

    /// <summary>All that is to be heard; the host gives it to the sound device, if there is one.</summary>
    public Mixer Mixer { get; } = new();

    /// <summary>What the last drawn frame shows.</summary>
    public DrawList Picture { get; } = new();

    /// <summary>Set by the window: makes pictures ready to be shown. See <see cref="Pictures"/>.</summary>
    public Func<IEnumerable<Picture>, float, Task>? PicturePreparer { get; set; }

    /// <summary>Set by the window: whether everything in the last frame is there in full. See <see cref="Pictures.AreReady"/>.</summary>
    public Func<bool>? PictureCheck { get; set; }

    /// <summary>Whether the program wants its host to end it.</summary>
    public bool IsEndRequested { get; private set; }

    /// <summary>What pointer and keys did since the last frame.</summary>
    public InputFrame Input { get; private set; } = InputFrame.None;

    /// <summary>Waits that have not come due; for tests and the developer's overlay.</summary>
    public int PendingWaits => Waits.Pending;

    /// <summary>Called when a wait is over, right before its method goes on; tests throw from it.</summary>
    public Action? WaitEnded { get => Waits.Ended; set => Waits.Ended = value; }

    internal FrameWaits Waits { get; }

    internal Dictionary<Template, SceneObject> Prototypes { get; } = [];

    internal UpdateLists Updates { get; } = new();

    internal TweenRunner Tweens { get; }

    internal AnimationStage Animation { get; }

    internal WorldStage World { get; }

    /// <summary>Lets a part of the engine work at a moment of each frame; within a moment in the order of these calls.</summary>
    public void OnPhase(FramePhase phase, Action work) => phases[(int)phase].Add(work);

    /// <summary>Runs one whole frame.</summary>
    /// <param name="seconds">Real time since the last one.</param>
    /// <param name="input">What pointer and keys did, or null for nothing.</param>
    /// <param name="draw">Whether <see cref="Picture"/> is filled.</param>
    public void Step(float seconds, InputFrame? input = null, bool draw = true)
    {
        Clock.Advance(seconds);
        Mixer.AdvanceSilently(seconds);
        mainThread.Run();
        Input = input ?? InputFrame.None;
        Run(FramePhase.Input);
        Updates.RunStarts();
        Updates.RunUpdates();
        Waits.RunInFrame();
        Run(FramePhase.Animate);
        Updates.RunLateUpdates();
        DestroyDoomed();
        Waits.RunAfterLateUpdates();
        Run(FramePhase.Layout);
        if (draw)
        {
            Picture.Clear();
            Run(FramePhase.Draw);
            Run(FramePhase.DrawOver);
        }
        Waits.RunEndOfFrame();
        DestroyDoomed();
    }

    /// <summary>Tells every object that the window was minimised or shown again.</summary>
    public void NotifyPaused(bool paused) => Notify(e => e.ProgramPaused(paused));

    /// <summary>Tells every object that the window gained or lost the focus.</summary>
    public void NotifyFocused(bool focused) => Notify(e => e.ProgramFocused(focused));

    /// <summary>Asks the host to end the program after this frame.</summary>
    public void RequestEnd() => IsEndRequested = true;

    /// <summary>Ends the program state: everybody hears of it first, then all objects are destroyed.</summary>
    public void Quit()
    {
        Notify(e => e.ProgramQuitting());
        foreach (Scene scene in Scenes.All.ToArray()) Scenes.Clear(scene);
        if (current == this) current = null;
        mainThread.Leave();
    }

    internal void Doom(SceneObject thing) => doomedObjects.Add(thing);

    internal void Doom(Component component) => doomedComponents.Add(component);

    private void Notify(Action<IProgramEvents> tell)
    {
        foreach (IProgramEvents listener in Scenes.FindAll<IProgramEvents>())
        {
            try { tell(listener); }
            catch (Exception exception) { Log.Exception(exception, (listener as Component)?.Object); }
        }
    }

    private void Run(FramePhase phase)
    {
        List<Action> works = phases[(int)phase];
        for (int i = 0; i < works.Count; i++)
        {
            try { works[i](); }
            catch (Exception exception) { Log.Exception(exception); }
        }
    }

    private void DestroyDoomed()
    {
        // Destruction hooks may doom more.
        for (int i = 0; i < doomedComponents.Count; i++) doomedComponents[i].Object.Remove(doomedComponents[i]);
        doomedComponents.Clear();
        for (int i = 0; i < doomedObjects.Count; i++) doomedObjects[i].Vanish();
        doomedObjects.Clear();
    }
}
