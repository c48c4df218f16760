/*
 * Gives effects their pools in the shared PoolManager, which holds the instances; this component
 * only decides the pool names and remembers which ones it used. Get, GetUI and Prewarm record a
 * name before they use its pool, and Clear disposes of the pools recorded since the last Clear.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>Instances of effects that are used again: one pool for each effect in the world, one for each effect on a canvas.</summary>
public sealed class VFXPoolManager : Component
{
    public const string WorldPoolPrefix = "vfx_world_", UIPoolPrefix = "vfx_ui_";

    private const int MaxInactive = 100;

    private readonly HashSet<string> battleVFXPools = new(StringComparer.Ordinal);

    // Names are put together once, not for each play.
    private readonly Dictionary<string, string> worldPoolNames = new(StringComparer.Ordinal);
    /// <summary>
    /// The canvas is part of the key, so one effect on two canvases has two pools: "hit" on canvas
    /// 42 gives "vfx_ui_hit_42".
    /// </summary>
    private readonly Dictionary<(string Key, int Canvas), string> uiPoolNames = [];
    private SceneObject? vfxPoolRoot;

    public SceneObject? Get(string key, Template template) =>
        PoolManager.TryGetInstance(out PoolManager? pools) ? pools.GetObject(WorldPool(key), template, Root, maxNum: MaxInactive) : null;

    public SceneObject? GetUI(string key, Template template, SceneObject? canvasRoot)
    {
        if (!canvasRoot.Exists())
        {
            GLog.LogError("=== VFXPoolManager: UI VFX canvas root is null, vfx=" + key + " ===");
            return null;
        }
        if (!PoolManager.TryGetInstance(out PoolManager? pools)) return null;
        if (!uiPoolNames.TryGetValue((key, canvasRoot.InstanceId), out string? name))
            name = uiPoolNames[(key, canvasRoot.InstanceId)] = $"{UIPoolPrefix}{key}_{canvasRoot.InstanceId}";
        battleVFXPools.Add(name);
        return pools.GetObject(name, template, canvasRoot, isUISpace: true, maxNum: MaxInactive);
    }

    public bool Prewarm(string key, Template template, int count) =>
        PoolManager.TryGetInstance(out PoolManager? pools) && pools.Prewarm(WorldPool(key), template, count, Root, maxNum: MaxInactive);

    /// <summary>
    /// The order matters: existence is checked before the pool state, and only a live instance that
    /// is not in a pool already is handed back.
    /// </summary>
    public static void Release(SceneObject effect)
    {
        if (!effect.Exists()) GLog.LogWarning("VFX Object is already deleted");
        else if (PoolManager.IsPooled(effect)) GLog.LogWarning("VFX Object is already Recycled in pool");
        else if (PoolManager.TryGetInstance(out PoolManager? pools)) pools.Release(effect);
    }

    /// <summary>Gives up all pools of the battle.</summary>
    public void Clear()
    {
        if (PoolManager.TryGetInstance(out PoolManager? pools))
            foreach (string name in battleVFXPools) pools.Dispose(name);
        battleVFXPools.Clear();
        // These names hang on canvas ids and would pile up as canvases change; world names depend
        // on the key alone and are kept.
        uiPoolNames.Clear();
    }

    /// <summary>
    /// Made at first use, and again if it was destroyed in the meantime.
    /// </summary>
    private SceneObject Root => vfxPoolRoot.Exists() ? vfxPoolRoot : vfxPoolRoot = Object.AddChild("[VFXPoolRoot]");

    private string WorldPool(string key)
    {
        if (!worldPoolNames.TryGetValue(key, out string? name)) name = worldPoolNames[key] = WorldPoolPrefix + key;
        // Recorded even when the name was cached: Clear empties this set but not the name cache,
        // so otherwise a later battle's pools would never be disposed of.
        battleVFXPools.Add(name);
        return name;
    }
}
