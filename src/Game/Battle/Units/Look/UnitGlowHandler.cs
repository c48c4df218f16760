using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Gives strong units an outline of light, in the colour of their tier.</summary>
public sealed class UnitGlowHandler : Component
{
    private readonly List<WorldRenderer> targetRenderers = [];
    private Transform? boundRoot;

    /// <summary>Lights everything below a unit's view but its shadow; the tier None puts it out.</summary>
    public void Apply(UnitGlowTier tier, Transform? viewRoot)
    {
        Bind(viewRoot);
        SetGlow(UnitGlowConfig.Current?.ResolveColor(tier) ?? Rgba.Clear);
    }

    protected override void OnDestroy() => SetGlow(Rgba.Clear);

    private void Bind(Transform? viewRoot)
    {
        if (boundRoot == viewRoot && targetRenderers.Count > 0) return;
        SetGlow(Rgba.Clear);
        targetRenderers.Clear();
        boundRoot = viewRoot;
        viewRoot?.Object.FindAll(targetRenderers);
        targetRenderers.RemoveAll(renderer => renderer.Object.Name.Contains("shadow", StringComparison.OrdinalIgnoreCase));
    }

    private void SetGlow(Rgba color)
    {
        foreach (WorldRenderer renderer in targetRenderers)
        {
            if (!renderer.Exists()) continue;
            RendererEffect effect = (renderer.Effect ?? default) with { Glow = color };
            renderer.Effect = effect == default ? null : effect;
        }
    }
}
