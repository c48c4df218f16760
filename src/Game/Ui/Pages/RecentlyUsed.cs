namespace HammerHatch.Ui;

/// <summary>Things by name that remember in which order they were last used.</summary>
internal sealed class RecentlyUsed<T>
{
    private readonly Dictionary<string, LinkedListNode<(string Key, T Value)>> nodes = new(StringComparer.Ordinal);
    private readonly LinkedList<(string Key, T Value)> order = new();

    public int Count => nodes.Count;

    /// <summary>The one that was not used for longest.</summary>
    public (string Key, T Value) Oldest => order.Last!.Value;

    /// <summary>All, the least recently used first. Not to be changed meanwhile.</summary>
    public IEnumerable<(string Key, T Value)> OldestFirst
    {
        get
        {
            for (var node = order.Last; node != null; node = node.Previous) yield return node.Value;
        }
    }

    public bool TryGet(string key, out T? value)
    {
        bool found = nodes.TryGetValue(key, out var node);
        value = found ? node!.Value.Value : default;
        return found;
    }

    /// <summary>Counts as a use.</summary>
    public void Set(string key, T value)
    {
        Remove(key);
        nodes[key] = order.AddFirst((key, value));
    }

    public void Touch(string key)
    {
        if (!nodes.TryGetValue(key, out var node)) return;
        order.Remove(node);
        order.AddFirst(node);
    }

    public void Remove(string key)
    {
        if (nodes.Remove(key, out var node)) order.Remove(node);
    }
}
