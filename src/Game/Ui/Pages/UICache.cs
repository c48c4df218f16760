namespace HammerHatch.Ui;

/// <summary>
/// Keeps every page that was made, by address. When there are too many, closed pages go, the least recently used first; pages on
/// screen never do, so that it may hold more for a while.
/// </summary>
public sealed class UICache : Component
{
    private RecentlyUsed<SceneObject> cache = new();
    private SceneObject? inactiveRoot;
    private int maxSize = 10;

    /// <param name="size">How many pages it keeps, at least one.</param>
    /// <param name="root">Below it stand the pages that may be destroyed.</param>
    public void Init(int size, SceneObject? root)
    {
        maxSize = Math.Max(1, size);
        inactiveRoot = root;
        cache = new();
    }

    /// <summary>The page of an address, which counts as a use; null without a living one.</summary>
    public SceneObject? Get(string address)
    {
        if (!cache.TryGet(address, out SceneObject? page)) return null;
        if (!page.Exists())
        {
            cache.Remove(address);
            return null;
        }
        cache.Touch(address);
        return page;
    }

    /// <summary>Keeps a page. The first one of an address wins: a second is destroyed, and the first is answered.</summary>
    public SceneObject? Add(string? address, SceneObject? page)
    {
        if (string.IsNullOrEmpty(address) || !page.Exists()) return null;
        if (Get(address) is { } first)
        {
            if (first != page) page.Destroy();
            return first;
        }
        while (cache.Count >= maxSize && TryEvictOldestInactive()) { }
        cache.Set(address, page);
        return page;
    }

    /// <summary>Lets the oldest closed page go, or the entry of one that is gone already; false if there is none.</summary>
    public bool TryEvictOldestInactive()
    {
        foreach ((string address, SceneObject page) in cache.OldestFirst)
        {
            if (page.Exists() && !IsInactive(page)) continue;
            cache.Remove(address);
            page.Destroy();
            return true;
        }
        return false;
    }

    private bool IsInactive(SceneObject page) => page.IsWithin(inactiveRoot);
}
