using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>Pools by name. Whatever cannot be done is told in the log and answered with nothing.</summary>
public sealed class PoolManager : Singleton<PoolManager>
{
    /// <summary>Name of objects in wait.</summary>
    public const string POOL_KEYWORD = "pooled";

    /// <summary>Most objects that a pool keeps in wait where nothing else is said.</summary>
    public const int DefaultMaxNum = 200;

    private readonly Dictionary<string, PoolMono> poolGroup = new(StringComparer.Ordinal);
    private readonly Dictionary<SceneObject, string> objectToPoolMap = [];
    private readonly List<SceneObject> tempMappedObjects = [];
    private SceneObject? defaultParent;

    /// <summary>Names of all pools.</summary>
    public IReadOnlyCollection<string> PoolNames => poolGroup.Keys;

    /// <summary>Hands out an active copy of a template. The first request for a name makes its pool and settles its kind.</summary>
    /// <param name="parentGroup">Where the pool stands; below the manager where it is left out.</param>
    /// <param name="isUISpace">Its objects have rectangles.</param>
    /// <param name="maxNum">Most objects in wait.</param>
    /// <param name="onRelease">Called for each returning object in the mode Other.</param>
    public SceneObject? GetObject(string poolName, Template? prefabObject, SceneObject? parentGroup = null, bool isUISpace = false,
        int maxNum = DefaultMaxNum, PoolReleaseMode poolReleaseMode = PoolReleaseMode.Normal, Action<SceneObject>? onRelease = null)
    {
        if (string.IsNullOrEmpty(poolName))
        {
            GLog.LogError("=== PoolManager: pool name is empty ===");
            return null;
        }
        if (prefabObject == null)
        {
            GLog.LogError("=== PoolManager: prefab is null, pool=[" + poolName + "] ===");
            return null;
        }

        SceneObject parent = parentGroup ?? DefaultParent;
        if (!TryGetPool(poolName, out PoolMono? pool))
        {
            // Its objects went with whatever it stood under.
            if (poolGroup.TryGetValue(poolName, out PoolMono? stale)) stale.Dispose();
            ForgetObjectsOf(poolName);
            pool = poolGroup[poolName] = CreatePool(poolName, parent, isUISpace);
            pool.PoolInit(prefabObject, maxNum, pool.Object, parent, isUISpace, poolReleaseMode, onRelease);
        }
        else if (!pool.ValidateConfiguration(prefabObject, parent, isUISpace))
        {
            GLog.LogError("=== PoolManager: rejected incompatible pool request [" + poolName + "] ===");
            return null;
        }

        SceneObject? taken = pool.Get();
        if (taken != null) objectToPoolMap[taken] = poolName;
        return taken;
    }

    /// <summary>Makes so many objects ahead; those in wait count. False where one could not be made.</summary>
    public bool Prewarm(string poolName, Template? prefabObject, int count, SceneObject? parentGroup = null, bool isUISpace = false,
        int maxNum = DefaultMaxNum, PoolReleaseMode poolReleaseMode = PoolReleaseMode.Normal, Action<SceneObject>? onRelease = null)
    {
        if (count < 1) return true;
        var taken = new List<SceneObject>(count);
        while (taken.Count < count && GetObject(poolName, prefabObject, parentGroup, isUISpace, maxNum, poolReleaseMode, onRelease) is { } made) taken.Add(made);
        foreach (SceneObject made in taken) Release(poolName, made);
        return taken.Count == count;
    }

    public void Release(string poolName, SceneObject? go) => TryRelease(poolName, go);

    /// <summary>Takes an object back into the pool that it came from, else into the one named like it or like its parent.</summary>
    public void Release(SceneObject? go)
    {
        if (go == null) return;
        if (objectToPoolMap.TryGetValue(go, out string? poolName)) TryRelease(poolName, go);
        else if (!TryRelease(go.Name, go) && go.Parent != null) TryRelease(go.Parent.Name, go);
    }

    public void ReleaseAll(string poolName)
    {
        if (!TryGetPool(poolName, out PoolMono? pool)) return;
        pool.ReleaseAll();
        ForgetObjectsOf(poolName);
    }

    public void ReleaseAllPools()
    {
        foreach (PoolMono pool in poolGroup.Values) pool.ReleaseAll();
        objectToPoolMap.Clear();
    }

    /// <summary>Gives up a pool with all its objects.</summary>
    public void Dispose(string poolName)
    {
        if (!poolGroup.Remove(poolName, out PoolMono? pool)) return;
        ForgetObjectsOf(poolName);
        pool.Dispose();
    }

    public void ClearAllPools()
    {
        foreach (PoolMono pool in poolGroup.Values) pool.Dispose();
        poolGroup.Clear();
        objectToPoolMap.Clear();
    }

    /// <summary>Objects that a pool has made, handed out or in wait.</summary>
    public int PoolCurrentSize(string poolName) => TryGetPool(poolName, out PoolMono? pool) ? pool.GetCurrentSize : 0;

    public int PoolActiveSize(string poolName) => TryGetPool(poolName, out PoolMono? pool) ? pool.GetActiveSize : 0;

    public int PoolInactiveSize(string poolName) => TryGetPool(poolName, out PoolMono? pool) ? pool.GetInactiveSize : 0;

    /// <summary>Whether an object waits in a pool.</summary>
    public static bool IsPooled(SceneObject? gameObject) => gameObject.Exists() && !gameObject.Active && gameObject.Name == POOL_KEYWORD;

    protected override void OnDestroy()
    {
        ClearAllPools();
        base.OnDestroy();
    }

    private SceneObject DefaultParent => defaultParent.Exists() ? defaultParent : defaultParent = Object.AddChild("[Pool Root]");

    private static PoolMono CreatePool(string name, SceneObject parent, bool isUISpace)
    {
        SceneObject home = isUISpace ? SceneObject.Ui(name) : new SceneObject(name);
        home.SetParent(parent);
        return home.Add<PoolMono>();
    }

    private bool TryGetPool(string? poolName, [NotNullWhen(true)] out PoolMono? pool)
    {
        pool = null;
        return !string.IsNullOrEmpty(poolName) && poolGroup.TryGetValue(poolName, out pool) && pool.Exists();
    }

    private bool TryRelease(string poolName, SceneObject? go)
    {
        if (!go.Exists() || !TryGetPool(poolName, out PoolMono? pool) || !pool.Release(go)) return false;
        objectToPoolMap.Remove(go);
        return true;
    }

    private void ForgetObjectsOf(string poolName)
    {
        foreach ((SceneObject go, string pool) in objectToPoolMap)
            if (pool == poolName) tempMappedObjects.Add(go);
        foreach (SceneObject go in tempMappedObjects) objectToPoolMap.Remove(go);
        tempMappedObjects.Clear();
    }
}
