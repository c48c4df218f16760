namespace HammerHatch.Tests;

/// <summary>
/// A hand for tests and simulations: it moves, presses and releases over frames, so that a click takes the same way as a player's and
/// fails where a player's would.
/// </summary>
/// <param name="runtime">The program that it plays.</param>
/// <param name="step">Runs a frame with what the hand does in it.</param>
public sealed class UiPointer(EngineRuntime runtime, Action<InputFrame> step)
{
    private bool held;

    public UiPointer(EngineRuntime runtime, float frameSeconds = 1 / 60f) : this(runtime, input => runtime.Step(frameSeconds, input)) { }

    /// <summary>Where it is, in virtual pixels, y up.</summary>
    public Vector2 Position { get; private set; } = new(-1, -1);

    /// <summary>Runs frames in which the pointer stays as it is.</summary>
    public void Wait(int frames = 1)
    {
        for (int i = 0; i < frames; i++) Step(new InputFrame(Position, Held: held));
    }

    public void Move(Vector2 to)
    {
        Position = to;
        Wait();
    }

    public void Press(Vector2 at)
    {
        Position = at;
        held = true;
        Step(new InputFrame(at, Pressed: true, Held: true));
    }

    public void Release()
    {
        held = false;
        Step(new InputFrame(Position, Released: true));
    }

    public void Click(Vector2 at)
    {
        Move(at);
        Press(at);
        Wait();
        Release();
    }

    /// <summary>Clicks the middle of an active object: the first of that name, or the one at a path such as "ui_gear/btn_sell".</summary>
    public void Click(string name) => Click(Reach(Find(name)));

    public void Click(SceneObject thing) => Click(Reach(thing));

    /// <summary>Whether an object is there and a touch on its middle would reach it.</summary>
    public bool Reaches(string name) => Seek(name) is { } thing && IsOnTop(thing, out _, out _);

    /// <summary>Whether there is an active object of a name or path.</summary>
    public bool Shows(string name) => Seek(name) != null;

    /// <summary>Presses at a point, moves over some frames and lets go.</summary>
    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        Press(from);
        for (int i = 1; i <= frames; i++) Move(Vector2.Lerp(from, to, (float)i / frames));
        Release();
    }

    public void Wheel(float steps) => Step(new InputFrame(Position, Wheel: steps));

    public void Type(string text, InputKeys keys = InputKeys.None) => Step(new InputFrame(Position, Typed: text, Keys: keys));

    /// <summary>The active object of a name or path; an error if there is none.</summary>
    public SceneObject Find(string name) => Seek(name) ?? throw new InvalidOperationException($"There is no active object '{name}'.");

    private SceneObject? Seek(string name)
    {
        string[] path = name.Split('/');
        foreach (Scene scene in runtime.Scenes.All)
            foreach (SceneObject root in scene.Roots)
                if (Find(root, path) is { } found) return found;
        return null;
    }

    private static SceneObject? Find(SceneObject node, string[] path)
    {
        if (!node.ActiveInHierarchy || !node.Exists()) return null;
        if (node.Name == path[0])
        {
            SceneObject? end = path.Length == 1 ? node : node.At(string.Join('/', path[1..]));
            if (end is { ActiveInHierarchy: true }) return end;
        }
        foreach (SceneObject child in node.Children)
            if (Find(child, path) is { } found) return found;
        return null;
    }

    /// <summary>The middle of an object, if a touch there really reaches it.</summary>
    private static Vector2 Reach(SceneObject thing)
    {
        if (IsOnTop(thing, out Vector2 middle, out SceneObject? hit)) return middle;
        throw new InvalidOperationException($"'{thing.Path}' cannot be touched at {middle}: {(hit == null ? "nothing catches touches there" : $"'{hit.Path}' lies over it")}.");
    }

    /// <summary>Whether a touch on an object's middle would reach it.</summary>
    /// <param name="thing">The object.</param>
    /// <param name="middle">Where that is.</param>
    /// <param name="hit">What a touch there reaches.</param>
    public static bool IsOnTop(SceneObject thing, out Vector2 middle, out SceneObject? hit)
    {
        Layout.UpdateAllNow();
        middle = thing.Rect.ToWorld(thing.Rect.LocalRect.Center);
        hit = UiSystem.ObjectAt(middle);
        for (SceneObject? up = hit; up != null; up = up.Parent)
            if (up == thing) return true;
        return false;
    }

    private void Step(in InputFrame input) => step(input);
}
