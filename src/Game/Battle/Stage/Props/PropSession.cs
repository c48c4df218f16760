/*
 * Builds the props of one layout below a root and owns both the objects and the leases on their
 * templates. BuildAsync walks the placements in order, loading a template where no lease is held
 * yet, and Make turns it into a prop. Dispose may come while a load is awaited, so the build
 * checks IsCurrent again after each wait and stops.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>The things of one layout, with the templates that they came from.</summary>
internal sealed class PropSession(long id, SceneObject root) : IDisposable
{
    /// <summary>
    /// One lease for each RuntimeKey. With two placements of the same prefab, the first loads and
    /// stores it, the second finds it here and is made without waiting.
    /// </summary>
    private readonly Dictionary<string, GameAsset.AssetLease<Template>> leases = new(StringComparer.Ordinal);
    private readonly List<BattlePropBase> instances = [];

    public long Id { get; } = id;

    public bool IsDisposed { get; private set; }

    /// <summary>Some of its things are still to come.</summary>
    public bool IsBuilding { get; private set; } = true;

    /// <summary>Makes the things one after the other, until somebody takes the session away. What cannot be had is left out.</summary>
    public async Task BuildAsync(BattlePropLayoutData layout)
    {
        // The finally clears IsBuilding after success, an early return or an exception alike, so
        // BattlePropControl.IsBuilding cannot stay true because of a failed build.
        try { await MakeAllAsync(layout); }
        finally { IsBuilding = false; }
    }

    private async Task MakeAllAsync(BattlePropLayoutData layout)
    {
        // Placements and their props are non-null here because BattlePropControl.Show validates
        // the layout before it starts the build.
        foreach (BattlePropPlacement placement in layout.placements!)
        {
            if (!IsCurrent) return;
            BattlePropData prop = placement.prop!;
            if (!leases.TryGetValue(prop.RuntimeKey, out GameAsset.AssetLease<Template>? lease))
            {
                lease = await GameAsset.LoadTemporaryAsync<Template>(prop.RuntimeKey);
                if (!IsCurrent)
                {
                    // This lease arrived too late to be in the dictionary, so Dispose would not
                    // release it.
                    lease?.Dispose();
                    return;
                }
                if (lease?.Asset == null)
                {
                    // A lease without an asset is given back and not stored; a later placement
                    // with the same key tries the load again.
                    lease?.Dispose();
                    GLog.LogError("=== BattlePropControl: prop template cannot be loaded - " + prop.propName + " ===");
                    continue;
                }
                leases.Add(prop.RuntimeKey, lease);
            }
            Make(lease.Asset!, prop, placement);
        }
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        // Set before anything is taken down, so a build still waiting sees that it is over.
        IsDisposed = true;
        // Props are disposed while their objects still stand, then the root goes, and the leases
        // come last because the objects were made from their templates.
        foreach (BattlePropBase instance in instances) instance.Dispose();
        instances.Clear();
        if (root.Exists())
        {
            root.Active = false;
            root.Destroy();
        }
        foreach (GameAsset.AssetLease<Template> lease in leases.Values) lease.Dispose();
        leases.Clear();
    }

    /// <summary>The world may have gone with the root.</summary>
    private bool IsCurrent => !IsDisposed && root.Exists();

    private void Make(Template template, BattlePropData prop, BattlePropPlacement placement)
    {
        SceneObject thing = template.Instantiate(root);
        thing.Name = string.IsNullOrEmpty(prop.objectName) ? prop.propName : prop.objectName;
        thing.Transform.LocalPosition = placement.positionOffset;
        if (thing.Get<BattlePropBase>() is { } component)
        {
            // Listed before Init, so Dispose still reaches the prop if Init throws.
            instances.Add(component);
            component.Init(prop);
            return;
        }
        GLog.LogError("=== BattlePropControl: object has no BattlePropBase - " + thing.Name + " ===");
        thing.Destroy();
    }
}
