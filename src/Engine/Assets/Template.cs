using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Assets;

/// <summary>
/// A named way to build a tree of objects, fields and handlers wired. Every copy is built afresh, so that nothing of one copy
/// points into another.
/// </summary>
public sealed class Template(string address, Func<SceneObject> build)
{
    public string Address { get; } = address;

    /// <summary>A copy that never enters a scene, to read defaults from without making an instance.</summary>
    public SceneObject Prototype
    {
        get
        {
            // A template may outlive the program, whose drawings its prototype holds.
            Dictionary<Template, SceneObject> prototypes = EngineRuntime.Current.Prototypes;
            if (!prototypes.TryGetValue(this, out SceneObject? prototype)) prototypes[this] = prototype = Build();
            return prototype;
        }
    }

    /// <summary>
    /// Builds a copy below a parent, or as a root of the active scene. The copy keeps its local place; its hooks have run when
    /// this returns, unless it or the parent is inactive.
    /// </summary>
    /// <param name="parent">Where the copy stands.</param>
    /// <param name="prepare">Called before any hook runs.</param>
    public SceneObject Instantiate(SceneObject? parent = null, Action<SceneObject>? prepare = null)
    {
        SceneObject copy = Build();
        prepare?.Invoke(copy);
        if (parent != null) copy.SetParent(parent);
        else Scenes.Active.Add(copy);
        return copy;
    }

    /// <summary>Builds a copy that stands in no scene, so that none of its hooks run.</summary>
    public SceneObject Build()
    {
        SceneObject built = build();
        built.Template = this;
        return built;
    }

    public override string ToString() => Address;
}
