using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>
/// A piece of behaviour of a <see cref="SceneObject"/>. Its hooks are called by the frame loop; an exception in one is logged
/// with the object's path, and the frame goes on. Per-frame work is opt-in: <see cref="IFrameUpdate"/>, <see cref="ILateUpdate"/>.
/// </summary>
public abstract class Component
{
    private bool enabled = true;
    internal bool created, running, started;
    private List<Routine>? routines;

    /// <summary>The object that it belongs to, from the moment when it was added.</summary>
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    /// <summary>The object's rectangle; only for objects of the user interface.</summary>
    public RectTransform Rect => (RectTransform)Object.Transform;

    /// <summary>The component's own switch. Switched off, it gets no frame steps; routines go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Object?.RefreshRunning(this);
        }
    }

    /// <summary>Whether it is switched on and its object is active in the hierarchy.</summary>
    public bool IsActiveAndEnabled => enabled && Object is { ActiveInHierarchy: true };

    /// <summary>Whether it was taken off its object or marked for destruction.</summary>
    internal bool Doomed { get; private set; }

    /// <summary>Once, when its object is active for the first time, inside the call that made it so.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>Each time when it becomes active and enabled, after <see cref="OnCreate"/>.</summary>
    protected internal virtual void OnEnable() { }

    /// <summary>Once, at the beginning of the first frame after it was enabled.</summary>
    protected internal virtual void OnStart() { }

    /// <summary>Each time when it stops being active and enabled, also before destruction.</summary>
    protected internal virtual void OnDisable() { }

    /// <summary>Once, when it is removed; only for components that were created.</summary>
    protected internal virtual void OnDestroy() { }

    /// <summary>Removes this component at the end of the frame.</summary>
    public void Destroy()
    {
        if (Doomed) return;
        Doomed = true;
        EngineRuntime.Current.Doom(this);
    }

    /// <summary>
    /// Starts a frame routine. It runs to its first wait inside this call and ends with its object's activity or existence.
    /// </summary>
    public Routine StartRoutine(IEnumerator<RoutineWait> steps, string? name = null)
    {
        var routine = new Routine(this, steps, name);
        if (Object.ActiveInHierarchy)
        {
            (routines ??= []).Add(routine);
            routine.Step();
        }
        else
        {
            Log.Warning($"A routine of {GetType().Name} was not started: its object is not active.", Object);
            // Who asks before the next start whether one still runs would else never start another.
            routine.Stop();
        }
        return routine;
    }

    /// <summary>Stops the routines of a name, or all.</summary>
    public void StopRoutines(string? name = null)
    {
        if (routines == null) return;
        for (int i = routines.Count - 1; i >= 0; i--)
            if (i < routines.Count && (name == null || routines[i].Name == name)) routines[i].Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);
}

/// <summary>Called once a frame while active and enabled.</summary>
public interface IFrameUpdate
{
    void FrameUpdate();
}

/// <summary>Order of the late updates within a frame.</summary>
public enum LateGroup { Units, Camera, Terrain, PixelSnap, Followers, HeadUp }

/// <summary>Called once a frame after all updates, waits and animations, group after group.</summary>
public interface ILateUpdate
{
    /// <summary>The same for a component's whole life.</summary>
    LateGroup LateGroup { get; }

    void LateUpdate();
}

/// <summary>Hears about the program as a whole, also while its object is inactive.</summary>
public interface IProgramEvents
{
    /// <summary>The window was minimised or shown again.</summary>
    void ProgramPaused(bool paused) { }

    /// <summary>The window gained or lost the focus.</summary>
    void ProgramFocused(bool focused) { }

    /// <summary>The program ends; comes before destruction.</summary>
    void ProgramQuitting() { }
}

/// <summary>Whether something is still there.</summary>
public static class Existence
{
    /// <summary>False for null and for everything that is destroyed or marked for it.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDoomed: false };

    /// <inheritdoc cref="Exists(SceneObject?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? thing) => thing is { Doomed: false, Object.IsDoomed: false };
}
