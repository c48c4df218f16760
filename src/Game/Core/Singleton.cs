using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Core;

/// <summary>
/// Counts the program's play sessions. A new one makes every <see cref="Singleton{T}"/> forget its instance; a soft restart is
/// none.
/// </summary>
public static class SingletonPlaySession
{
    public static int Version { get; private set; }

    public static void Begin() => Version++;
}

/// <summary>
/// Base of components of which one exists. The first that is created, or found in a loaded scene, is the instance; a second
/// destroys its whole object. Once the program quits, none is handed out. Main thread only.
/// </summary>
/// <typeparam name="T">The deriving component itself.</typeparam>
public abstract class Singleton<T> : Component, IProgramEvents where T : Component
{
    private static T? instance;
    private static bool isApplicationQuitting, hasLoggedMissingInstance;
    private static int playSessionVersion = -1;

    /// <summary>State of the scenes in which a search found nothing; see <see cref="SceneDirector.Arrivals"/>.</summary>
    private static (SceneDirector? Scenes, int Arrivals) missing;

    /// <summary>
    /// The instance. Null, after one line in the log, where there is none: code that may run then asks
    /// <see cref="TryGetInstance"/>.
    /// </summary>
    public static T Instance => GetInstance(true)!;

    /// <summary>Whether an instance is known now, without a search.</summary>
    public static bool IsInitialized
    {
        get
        {
            ResetForNewPlaySession();
            return instance.Exists();
        }
    }

    public static bool TryGetInstance([NotNullWhen(true)] out T? found)
    {
        found = GetInstance(false);
        return found != null;
    }

    public static T? GetInstance(bool logIfMissing)
    {
        ResetForNewPlaySession();
        if (isApplicationQuitting) return null;
        if (instance.Exists()) return instance;
        instance = null;
        if (EngineRuntime.IsRunning)
        {
            // Some ask in every frame for what a scene may lack.
            SceneDirector scenes = Scenes.Director;
            if (missing != (scenes, scenes.Arrivals)) instance = scenes.FindFirst<T>(includeInactive: false);
            missing = instance == null ? (scenes, scenes.Arrivals) : default;
        }
        if (instance == null && logIfMissing && !hasLoggedMissingInstance)
        {
            hasLoggedMissingInstance = true;
            GLog.LogError("=== Singleton: " + typeof(T).Name + ".Instance is missing. Make sure it is created before use. ===");
        }
        return instance;
    }

    public static void ResetForNewPlaySession()
    {
        if (SingletonPlaySession.Version == playSessionVersion) return;
        instance = null;
        missing = default;
        isApplicationQuitting = hasLoggedMissingInstance = false;
        playSessionVersion = SingletonPlaySession.Version;
    }

    protected override void OnCreate()
    {
        ResetForNewPlaySession();
        if (instance.Exists() && instance != this)
        {
            GLog.LogError("=== Singleton: duplicate " + typeof(T).Name + " detected on " + Object.Name + ". Destroying duplicate instance. ===");
            Object.Destroy();
            return;
        }
        instance = this as T;
        hasLoggedMissingInstance = false;
    }

    public virtual void ProgramPaused(bool paused) { }

    public virtual void ProgramFocused(bool focused) { }

    public virtual void ProgramQuitting() => isApplicationQuitting = true;

    protected override void OnDestroy()
    {
        if (instance == this) instance = null;
    }
}
