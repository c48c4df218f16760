using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>
/// The pools of one kind of thing that battles use up in numbers, one for each template. They are made ahead with a battle's
/// assets or at the first need, and are given up with the battle.
/// </summary>
/// <param name="owner">Who speaks in the log.</param>
/// <param name="prefix">Begins the name of each pool; the template's key follows.</param>
/// <param name="usage">Marks the kind on the battle's list of assets.</param>
/// <param name="maxInactive">Most objects that a pool keeps in wait.</param>
internal sealed class BattlePoolSet(string owner, string prefix, BattleAssetUsage usage, int maxInactive)
{
    private readonly HashSet<string> battlePoolNames = new(StringComparer.Ordinal);

    // Names are put together once, not for each object.
    private readonly Dictionary<string, string> names = new(StringComparer.Ordinal);

    private static SceneObject? Parent => BattleSceneContext.FXRoot is { Object: var root } && root.Exists() ? root : null;

    /// <summary>Makes as many objects ahead as the loaded battle's list asks for.</summary>
    /// <returns>False where a required one is missing, or nothing is loaded.</returns>
    public bool Prepare()
    {
        if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.IsReady || assets.CurrentManifest is not { } manifest)
        {
            GLog.LogError("=== " + owner + ": battle asset session is not ready ===");
            return false;
        }
        if (!PoolManager.TryGetInstance(out PoolManager? pools))
        {
            GLog.LogError("=== " + owner + ": PoolManager is missing ===");
            return false;
        }

        bool complete = true;
        foreach (BattleAssetManifestEntry entry in manifest.Entries)
        {
            if (!entry.HasUsage(usage) || entry.PrewarmCount <= 0) continue;
            string name = NameOf(entry.Key);
            if (assets.TryGetBattlePrefab(entry.Key, out Template? template) && pools.Prewarm(name, template, entry.PrewarmCount, Parent, maxNum: maxInactive))
                battlePoolNames.Add(name);
            else complete &= !entry.Required;
        }
        return complete;
    }

    /// <summary>An active copy of a template, or null where none can be made.</summary>
    /// <param name="poolName">The pool that takes it back; null where it is to be destroyed instead.</param>
    public SceneObject? Take(string key, Template template, out string? poolName)
    {
        poolName = null;
        if (!PoolManager.TryGetInstance(out PoolManager? pools)) return template.Instantiate(Parent);
        poolName = NameOf(key);
        SceneObject? taken = pools.GetObject(poolName, template, Parent, maxNum: maxInactive);
        battlePoolNames.Add(poolName);
        return taken;
    }

    /// <summary>Takes an object back, or destroys it where its pool is gone.</summary>
    public void Recycle(SceneObject used, string? poolName)
    {
        if (!string.IsNullOrEmpty(poolName) && battlePoolNames.Contains(poolName) && PoolManager.TryGetInstance(out PoolManager? pools)) pools.Release(poolName, used);
        else used.Destroy();
    }

    /// <summary>Gives up what a template made that turned out to be of another kind.</summary>
    public void Reject(SceneObject wrong, string? poolName)
    {
        if (poolName != null && PoolManager.TryGetInstance(out PoolManager? pools))
        {
            pools.Dispose(poolName);
            battlePoolNames.Remove(poolName);
        }
        else wrong.Destroy();
    }

    /// <summary>Gives up all pools with their objects, also those that are in use.</summary>
    public void Clear()
    {
        if (PoolManager.TryGetInstance(out PoolManager? pools))
            foreach (string name in battlePoolNames) pools.Dispose(name);
        battlePoolNames.Clear();
    }

    private string NameOf(string key)
    {
        if (!names.TryGetValue(key, out string? name)) names[key] = name = prefix + key;
        return name;
    }
}
