namespace HammerHatch.Core;

/// <summary>
/// A list for as long as somebody works with it, used again once it is disposed: for work that goes on over frames or sets off more of
/// its kind, where one shared list would be overwritten. Main thread only.
/// </summary>
public readonly struct PooledList<T> : IDisposable
{
    private static readonly Stack<List<T>> Free = new();

    private PooledList(List<T> items) => Items = items;

    public List<T> Items { get; }

    /// <summary>An empty list. Dispose it once.</summary>
    public static PooledList<T> Take() => new(Free.TryPop(out List<T>? free) ? free : []);

    public void Dispose()
    {
        Items.Clear();
        Free.Push(Items);
    }
}
