using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.World;

/// <summary>What is changed about a renderer's colours for a while. A plain value: keep a copy to restore it exactly.</summary>
/// <param name="Flash">How far all colours are mixed towards the flash colour, 0 to 1.</param>
/// <param name="FlashColor">The colour of a hit.</param>
/// <param name="Glow">Light around the outline of the whole figure; none where its alpha is 0.</param>
public readonly record struct RendererEffect(float Flash, Rgba FlashColor, Rgba Glow)
{
    internal Ink Apply(Rgba tint, bool light) => Ink.Of(tint, FlashColor, Flash, light);
}

/// <summary>
/// Something that can be seen in the world. Renderers are drawn from back to front by sorting layer, then order, then the order in
/// which they were enabled; below a <see cref="SortingGroup"/> they are sorted among themselves.
/// </summary>
public abstract class WorldRenderer : Component
{
    internal uint Sequence { get; private set; }

    /// <summary>Id from <see cref="SortingLayers"/>.</summary>
    public int SortingLayer { get; set; }

    /// <summary>Higher ones lie in front.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Flash and glow, or null for none.</summary>
    public RendererEffect? Effect { get; set; }

    internal bool Glows => Effect is { Glow.A: > 0 };

    /// <summary>What it can show, and how many world units one of their units takes: for who wants them painted before they are needed.</summary>
    public virtual (IEnumerable<Picture> Pictures, float Unit) Palette => ([], 0);

    protected internal override void OnEnable() => Sequence = EngineRuntime.Current.World.Add(this);

    protected internal override void OnDisable() => EngineRuntime.Current.World.Remove(this);

    /// <summary>Adds its quads.</summary>
    protected internal abstract void Draw(WorldView view);

    /// <summary>Adds the silhouettes that light the outline; called before any renderer of the same group draws.</summary>
    protected internal virtual void DrawGlow(WorldView view) { }
}
