using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>A named set of root objects that is loaded and unloaded as a whole.</summary>
public sealed class Scene
{
    internal readonly List<SceneObject> RootList = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    public bool IsLoaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Makes an object a root of this scene, taking it from wherever it stood.</summary>
    public SceneObject Add(SceneObject root)
    {
        root.EnterScene(this);
        return root;
    }

    /// <summary>Adds a fresh root.</summary>
    public SceneObject Add(string name) => Add(new SceneObject(name));
}

/// <summary>The scenes of the running program. A scene's content is built by the function that was registered under its name.</summary>
public sealed class SceneDirector
{
    private readonly Dictionary<string, Action<Scene>> builders = new(StringComparer.Ordinal);
    private readonly List<Scene> loaded = [];

    internal SceneDirector()
    {
        Lasting = new Scene("lasting") { IsLoaded = true };
        Active = new Scene("") { IsLoaded = true };
        loaded.Add(Active);
    }

    /// <summary>Advances when an object or a component becomes active: who found nothing need not search again before that.</summary>
    public int Arrivals { get; internal set; }

    /// <summary>Where new roots go unless told otherwise.</summary>
    public Scene Active { get; set; }

    /// <summary>Holds the objects that survive every load.</summary>
    public Scene Lasting { get; }

    /// <summary>All loaded scenes, the lasting one included.</summary>
    public IEnumerable<Scene> All => loaded.Prepend(Lasting);

    /// <summary>Says how a scene is built.</summary>
    public void Register(string name, Action<Scene> build) => builders[name] = build;

    public bool CanLoad(string name) => builders.ContainsKey(name);

    public Scene? Find(string name) => loaded.Find(scene => scene.Name == name && scene.IsLoaded);

    /// <summary>
    /// Loads a scene at the next frame. Alone, it takes the place of all others and becomes the active one; what they held is
    /// destroyed first.
    /// </summary>
    public async Task<Scene> LoadAsync(string name, bool additive = false)
    {
        if (!builders.TryGetValue(name, out Action<Scene>? build)) throw new ArgumentException($"No scene '{name}' is registered.");
        await Wait.NextFrame();
        if (!additive)
        {
            foreach (Scene old in loaded) Clear(old);
            loaded.Clear();
        }

        var scene = new Scene(name);
        loaded.Add(scene);
        Scene before = Active;
        Active = scene;
        try { build(scene); }
        finally
        {
            scene.IsLoaded = true;
            if (additive) Active = before;
        }
        return scene;
    }

    /// <summary>Forgets a scene at once, with all that it holds; the task ends with the frame.</summary>
    public async Task UnloadAsync(Scene scene)
    {
        if (!loaded.Remove(scene)) return;
        Clear(scene);
        if (Active == scene) Active = loaded.Count > 0 ? loaded[0] : Lasting;
        await Wait.EndOfFrame();
    }

    /// <summary>Every component of a type in all loaded scenes.</summary>
    public List<T> FindAll<T>(bool includeInactive = true) where T : class
    {
        var found = new List<T>();
        foreach (Scene scene in All)
            for (int i = 0; i < scene.Roots.Count; i++) scene.Roots[i].FindAll(found, includeInactive);
        return found;
    }

    /// <summary>The first component of a type in all loaded scenes, or null. Allocates nothing.</summary>
    public T? FindFirst<T>(bool includeInactive = true) where T : class
    {
        T? found = FindFirst<T>(Lasting, includeInactive);
        for (int i = 0; found == null && i < loaded.Count; i++) found = FindFirst<T>(loaded[i], includeInactive);
        return found;
    }

    private static T? FindFirst<T>(Scene scene, bool includeInactive) where T : class
    {
        for (int i = 0; i < scene.Roots.Count; i++)
            if (scene.Roots[i].Find<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Place of a loaded scene among all, the lasting one first.</summary>
    internal int NumberOf(Scene scene) => scene == Lasting ? 0 : 1 + loaded.IndexOf(scene);

    internal void Clear(Scene scene)
    {
        scene.IsLoaded = false;
        for (int i = scene.RootList.Count - 1; i >= 0; i--)
            if (i < scene.RootList.Count) scene.RootList[i].DestroyNow();
    }
}

/// <summary>Door to the running program's scenes.</summary>
public static class Scenes
{
    public static SceneDirector Director => EngineRuntime.Current.Scenes;

    public static Scene Active => Director.Active;

    /// <summary>Adds a fresh object to the active scene, or below a parent.</summary>
    public static SceneObject Create(string name, SceneObject? parent = null) => parent?.AddChild(name) ?? Active.Add(name);

    /// <summary>Lets an object survive every load of a scene.</summary>
    public static void KeepAcrossLoads(SceneObject root) => Director.Lasting.Add(root);
}
