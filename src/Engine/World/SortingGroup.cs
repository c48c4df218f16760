using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.World;

/// <summary>
/// Sorts all renderers on and below its object as one block. Groups nest. Switched off, it lets them sort on their own.
/// </summary>
public sealed class SortingGroup : Component
{
    internal readonly SortList Members = new();
    internal int Stamp;

    /// <summary>Id from <see cref="SortingLayers"/>.</summary>
    public int SortingLayer { get; set; }

    /// <summary>Higher ones lie in front.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Sorts among the groups of the whole world, not inside the group above.</summary>
    public bool SortAtRoot { get; set; }

    internal uint Sequence { get; private set; }

    protected internal override void OnEnable()
    {
        Object.SortingGroup = this;
        Sequence = Runtime.EngineRuntime.Current.World.NextSequence();
    }

    protected internal override void OnDisable()
    {
        if (Object.SortingGroup == this) Object.SortingGroup = null;
    }

    /// <summary>The nearest group that is switched on, from an object upwards.</summary>
    internal static SortingGroup? Above(SceneObject? from)
    {
        for (; from != null; from = from.Parent)
            if (from.SortingGroup is { } group) return group;
        return null;
    }
}
