using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>What else happens to an object that comes back. Only Other does anything: it calls the pool's own callback.</summary>
public enum PoolReleaseMode
{
    Normal = 0,
    AllComp = 1,
    AllChild = 2,
    AllChildAndComp = 3,
    SetParent = 4,
    Other = 5,
}

/// <summary>For components of pooled objects that must begin and end with each use.</summary>
public interface IPoolable
{
    void OnPoolAcquire();

    void OnPoolRelease();
}

/// <summary>One pool of copies of a template. They wait below its object, switched off and named "pooled".</summary>
public sealed class PoolMono : Component
{
    private readonly List<IPoolable> tempBehaviours = [];
    private Template? poolObject;
    private SceneObject? poolParent;
    private ObjectPool<SceneObject>? mPool;
    private Action<SceneObject>? onRelease;
    private Vector2 prefabLocalScale = Vector2.One;
    private bool isDisposed;

    public Template? PrefabObject => poolObject;

    /// <summary>The object under which the pool was asked for.</summary>
    public SceneObject? OwnerParent { get; private set; }

    public bool IsUISpace { get; private set; }

    public int MaxInactiveSize { get; private set; }

    public PoolReleaseMode ReleaseMode { get; private set; }

    public int GetCurrentSize => mPool?.currentSize ?? 0;

    public int GetActiveSize => mPool?.activeSize ?? 0;

    public int GetInactiveSize => mPool?.inactiveSize ?? 0;

    public void PoolInit(Template? prefabObject, int maxInactiveSize, SceneObject poolParent, SceneObject? ownerParent, bool isUISpace,
        PoolReleaseMode releaseMode, Action<SceneObject>? onRelease)
    {
        DestroyObjects();
        poolObject = prefabObject;
        this.poolParent = poolParent;
        this.onRelease = onRelease;
        OwnerParent = ownerParent;
        IsUISpace = isUISpace;
        MaxInactiveSize = Math.Max(0, maxInactiveSize);
        ReleaseMode = releaseMode;
        prefabLocalScale = prefabObject?.Prototype.Transform.LocalScale ?? Vector2.One;
        isDisposed = false;
        mPool = CreatePool();
    }

    /// <summary>Whether a request means this pool. Another maximum or release mode is no reason to refuse it; the pool's own stay.</summary>
    public bool ValidateConfiguration(Template prefabObject, SceneObject? requestedParent, bool requestedUISpace) =>
        prefabObject == poolObject && requestedParent == OwnerParent && requestedUISpace == IsUISpace;

    /// <summary>An active copy, or null after a line in the log.</summary>
    public SceneObject? Get()
    {
        if (isDisposed)
        {
            GLog.LogError("=== PoolMono: cannot get object from disposed pool [" + Object.Name + "] ===");
            return null;
        }
        if (mPool == null && poolObject == null)
        {
            GLog.LogError("=== PoolMono: PoolInit must be called before Get() ===");
            return null;
        }
        return (mPool ??= CreatePool()).Take();
    }

    /// <summary>Takes a copy back; false for anything that it did not hand out.</summary>
    public bool Release(SceneObject? go)
    {
        if (!go.Exists())
        {
            GLog.LogWarning("=== PoolMono: Release called with a null object ===");
            return false;
        }
        if (mPool != null) return mPool.Recycle(go);
        GLog.LogError("=== PoolMono: Pool not initialized, cannot release object ===");
        return false;
    }

    public void ReleaseAll() => mPool?.RecycleAll();

    /// <summary>Gives up all copies and the pool's own object.</summary>
    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        DestroyObjects();
        if (Object.Exists()) Object.Destroy();
    }

    public void NotifyPoolAcquire(SceneObject go) => Notify(go, static poolable => poolable.OnPoolAcquire());

    public void NotifyPoolRelease(SceneObject go) => Notify(go, static poolable => poolable.OnPoolRelease());

    protected override void OnDestroy() => DestroyObjects();

    private ObjectPool<SceneObject> CreatePool() => new(MaxInactiveSize, Create, Take, Recycle, static go => go.Destroy());

    private SceneObject Create() => poolObject!.Instantiate(poolParent, copy => ToOrigin(copy.Transform));

    private void Take(SceneObject go)
    {
        go.Active = true;
        NotifyPoolAcquire(go);
    }

    private void Recycle(SceneObject go)
    {
        NotifyPoolRelease(go);
        if (ReleaseMode == PoolReleaseMode.Other) onRelease?.Invoke(go);
        if (go.Parent != poolParent) go.SetParent(poolParent);
        ToOrigin(go.Transform);
        go.Transform.LocalScale = prefabLocalScale;
        go.Active = false;
        go.Name = PoolManager.POOL_KEYWORD;
    }

    private static void ToOrigin(Transform transform)
    {
        transform.LocalPosition = Vector3.Zero;
        transform.LocalRotation = 0;
    }

    private void DestroyObjects()
    {
        mPool?.RecycleAll();
        mPool?.DestroyPool();
        mPool = null;
    }

    private void Notify(SceneObject go, Action<IPoolable> call)
    {
        // A call may lead back to this pool, so each takes its own stretch of the list.
        int first = tempBehaviours.Count;
        go.FindAll(tempBehaviours);
        for (int i = first, end = tempBehaviours.Count; i < end; i++)
        {
            try { call(tempBehaviours[i]); }
            catch (Exception exception) { GLog.LogError($"=== PoolMono: IPoolable callback failed [{go.Name}] === {exception}"); }
        }
        tempBehaviours.RemoveRange(first, tempBehaviours.Count - first);
    }
}
