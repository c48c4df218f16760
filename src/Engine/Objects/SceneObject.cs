using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Objects;

/// <summary>
/// A named node of a scene with children and components. A new object stands in no scene and is therefore not active: build its
/// tree and wire its fields first, then give it a parent or add it to a scene, and the hooks run.
/// </summary>
public sealed class SceneObject
{
    private static int lastId;
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool activeSelf = true;

    public SceneObject(string name, bool rect = false)
    {
        Name = name;
        InstanceId = ++lastId;
        Transform = rect ? new RectTransform(this) : new Transform(this);
    }

    /// <summary>A node of the user interface, with a rectangle.</summary>
    public static SceneObject Ui(string name) => new(name, rect: true);

    /// <summary>Free text that serves as key in look-ups.</summary>
    public string Name { get; set; }

    /// <summary>Stable number of this object.</summary>
    public int InstanceId { get; }

    public Transform Transform { get; }

    /// <summary>The rectangle; only for objects of the user interface.</summary>
    public RectTransform Rect => (RectTransform)Transform;

    public SceneObject? Parent { get; private set; }

    /// <summary>The scene in which its root stands, or null.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>The template that built it, if one did.</summary>
    public Template? Template { get; internal set; }

    /// <summary>Children in their order; doomed ones count until the end of the frame.</summary>
    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Visibility mask number: views choose which layers they show.</summary>
    public int Layer { get; set; }

    /// <summary>The sorting group on this very object while it is switched on; kept here since drawing asks for it often.</summary>
    internal World.SortingGroup? SortingGroup { get; set; }

    /// <summary>Marked for destruction; it disappears later in this frame.</summary>
    internal bool IsDoomed { get; private set; }

    /// <summary>Its own switch and those of all its ancestors are on, and it stands in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Its own switch. Hooks of the whole subtree run before the setter returns; setting the same value does nothing.</summary>
    public bool Active
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value) return;
            activeSelf = value;
            RefreshActive();
        }
    }

    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } list || !list.Remove(this)) return;
            list.Insert(Math.Clamp(value, 0, list.Count), this);
            (Parent ?? this).OnChildrenChanged();
        }
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    // ---- components -------------------------------------------------------------------------------------------------

    /// <summary>Adds a component; on an active object its hooks run before this returns.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component whose fields are already set.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (component.Object != null) throw new InvalidOperationException($"{typeof(T).Name} already belongs to '{component.Object.Path}'.");
        component.Object = this;
        components.Add(component);
        if (ActiveInHierarchy)
        {
            EngineRuntime.Current.Scenes.Arrivals++;
            RefreshRunning(component);
        }
        return component;
    }

    /// <summary>The first component of a type or interface, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T found && component.Exists()) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    // ---- hierarchy --------------------------------------------------------------------------------------------------

    /// <summary>Adds a fresh child.</summary>
    public SceneObject AddChild(string name) => AddChild(new SceneObject(name, Transform is RectTransform));

    public SceneObject AddChild(SceneObject child)
    {
        child.SetParent(this);
        return child;
    }

    /// <summary>Whether the object is another, or stands anywhere below it.</summary>
    public bool IsWithin(SceneObject? other)
    {
        for (SceneObject? up = this; up != null; up = up.Parent)
            if (up == other) return true;
        return false;
    }

    /// <summary>Moves the object below another, as its last child. Null puts it among the roots of its scene.</summary>
    /// <param name="keepWorld">Keep the place in the world instead of the local one.</param>
    public void SetParent(SceneObject? parent, bool keepWorld = false)
    {
        if (parent?.IsWithin(this) == true) throw new InvalidOperationException($"'{Path}' cannot stand below itself.");
        if (parent == Parent && parent != null)
        {
            MoveToFront();
            return;
        }

        Placement world = keepWorld ? Transform.World : default;
        Leave();
        Parent = parent;
        Siblings?.Add(this);
        Transform.Invalidate();
        if (keepWorld) Transform.World = world;
        if (parent != null) SetScene(parent.Scene);
        parent?.OnChildrenChanged();
        RefreshActive();
    }

    internal void EnterScene(Scene scene)
    {
        Leave();
        scene.RootList.Add(this);
        Transform.Invalidate();
        SetScene(scene);
        RefreshActive();
    }

    /// <summary>Where it stands among others: the children of its parent, or the roots of its scene.</summary>
    private List<SceneObject>? Siblings => Parent?.children ?? Scene?.RootList;

    private void Leave()
    {
        Siblings?.Remove(this);
        Parent?.OnChildrenChanged();
        Parent = null;
    }

    private void SetScene(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (SceneObject child in children) child.SetScene(scene);
    }

    // ---- destruction ------------------------------------------------------------------------------------------------

    /// <summary>Marks the object and all below it; it disappears after this frame's late updates.</summary>
    public void Destroy()
    {
        if (IsDoomed) return;
        Doom();
        EngineRuntime.Current.Doom(this);
        (Parent ?? this).OnChildrenChanged();
    }

    /// <summary>Destroys the object inside this call.</summary>
    public void DestroyNow()
    {
        if (!IsDoomed) Doom();
        Vanish();
    }

    /// <summary>Gives the object and everything below it a layer.</summary>
    public void SetLayerOfAll(int layer)
    {
        Layer = layer;
        foreach (SceneObject child in children) child.SetLayerOfAll(layer);
    }

    /// <summary>Switches every child off and destroys it, the last one first.</summary>
    public void ClearChildren()
    {
        for (int i = children.Count - 1; i >= 0; i--)
        {
            children[i].Active = false;
            children[i].Destroy();
        }
    }

    private void Doom()
    {
        IsDoomed = true;
        foreach (SceneObject child in children) child.Doom();
    }

    internal void Vanish()
    {
        if (Scene == null && Parent == null && components.Count == 0) return;
        activeSelf = false;
        RefreshActive();
        Bury();
        Leave();
        Scene = null;
    }

    private void Bury()
    {
        foreach (SceneObject child in children.ToArray()) child.Bury();
        for (int i = components.Count - 1; i >= 0; i--) Remove(components[i]);
        children.Clear();
    }

    internal void Remove(Component component)
    {
        if (!components.Remove(component)) return;
        component.StopRoutines();
        SetRunning(component, false);
        if (component.created) Call(component, static c => c.OnDestroy());
    }

    // ---- activity ---------------------------------------------------------------------------------------------------

    private void RefreshActive()
    {
        bool active = activeSelf && Scene != null && (Parent?.ActiveInHierarchy ?? true);
        if (active != ActiveInHierarchy) SetActiveInHierarchy(active);
        Parent?.OnChildrenChanged();
    }

    private void SetActiveInHierarchy(bool active)
    {
        ActiveInHierarchy = active;
        if (active) EngineRuntime.Current.Scenes.Arrivals++;
        // Hooks may add, remove or switch things: go by index, and stop where a hook turned the object round.
        for (int i = 0; i < components.Count && ActiveInHierarchy == active; i++)
        {
            if (!active) components[i].StopRoutines();
            RefreshRunning(components[i]);
        }
        for (int i = 0; i < children.Count && ActiveInHierarchy == active; i++)
        {
            SceneObject child = children[i];
            if (child.activeSelf && child.ActiveInHierarchy != active) child.SetActiveInHierarchy(active);
        }
        OnChildrenChanged();
    }

    internal void RefreshRunning(Component component)
    {
        if (ActiveInHierarchy && !component.created)
        {
            component.created = true;
            Call(component, static c => c.OnCreate());
        }
        SetRunning(component, component.IsActiveAndEnabled);
    }

    private static void SetRunning(Component component, bool running)
    {
        if (component.running == running) return;
        component.running = running;
        if (running)
        {
            EngineRuntime.Current.Updates.Add(component);
            Call(component, static c => c.OnEnable());
        }
        else
        {
            EngineRuntime.Current.Updates.Remove(component);
            Call(component, static c => c.OnDisable());
        }
    }

    /// <summary>Children came, went, or changed their order or activity.</summary>
    private void OnChildrenChanged()
    {
        if (Transform is RectTransform) UiChanges.Tree++;
    }

    private static void Call(Component component, Action<Component> hook)
    {
        try { hook(component); }
        catch (Exception exception) { Log.Exception(exception, component.Object); }
    }

    public override string ToString() => Path;
}
