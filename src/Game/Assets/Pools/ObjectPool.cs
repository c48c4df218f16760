namespace HammerHatch.Assets;

/// <summary>Keeps things that are used again and again: handed out, taken back, and only a limited number kept in wait.</summary>
/// <param name="maxInactiveSize">Most things in wait; below 0 counts as 0.</param>
/// <param name="onCreateObject">Makes a new one, or null where it cannot.</param>
/// <param name="onTakeObject">Called before one is handed out.</param>
/// <param name="onRecycleObject">Called when one comes back.</param>
/// <param name="onDestroyObject">Called when one is given up.</param>
public sealed class ObjectPool<T>(int maxInactiveSize, Func<T?> onCreateObject, Action<T>? onTakeObject = null, Action<T>? onRecycleObject = null, Action<T>? onDestroyObject = null)
    where T : class
{
    private readonly Stack<T> pool = new();
    private readonly HashSet<T> activeObjects = [];
    private readonly List<T> _tempList = [];

    public int MaxInactiveSize { get; } = Math.Max(0, maxInactiveSize);

    /// <summary>Things of this pool that there are, handed out or in wait.</summary>
    public int currentSize { get; private set; }

    public int activeSize => activeObjects.Count;

    public int inactiveSize => pool.Count;

    /// <summary>Hands one out, the last that came back first; null where none can be made.</summary>
    public T? Take()
    {
        if (!pool.TryPop(out T? taken))
        {
            taken = onCreateObject();
            if (taken == null) return null;
            currentSize++;
        }
        activeObjects.Add(taken);
        onTakeObject?.Invoke(taken);
        return taken;
    }

    /// <summary>Takes one back; false for anything that is not handed out.</summary>
    public bool Recycle(T? returned)
    {
        if (returned == null || !activeObjects.Remove(returned)) return false;
        onRecycleObject?.Invoke(returned);
        if (pool.Count < MaxInactiveSize) pool.Push(returned);
        else Destroy(returned);
        return true;
    }

    /// <summary>Takes all back. Those for which there is no room are given up without having been called back first.</summary>
    public void RecycleAll()
    {
        _tempList.AddRange(activeObjects);
        activeObjects.Clear();
        foreach (T returned in _tempList)
        {
            if (pool.Count >= MaxInactiveSize)
            {
                Destroy(returned);
                continue;
            }
            onRecycleObject?.Invoke(returned);
            pool.Push(returned);
        }
        _tempList.Clear();
    }

    /// <summary>Gives everything up, also what is handed out.</summary>
    public void DestroyPool()
    {
        while (pool.TryPop(out T? waiting)) onDestroyObject?.Invoke(waiting);
        _tempList.AddRange(activeObjects);
        activeObjects.Clear();
        foreach (T active in _tempList) onDestroyObject?.Invoke(active);
        _tempList.Clear();
        currentSize = 0;
    }

    private void Destroy(T thing)
    {
        currentSize--;
        onDestroyObject?.Invoke(thing);
    }
}
