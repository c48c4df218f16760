namespace HammerHatch.Battle;

/// <summary>What several owners want at once. The highest priority holds; among equal ones the latest.</summary>
internal sealed class ViewWishes<T>(T none) where T : struct
{
    private readonly Dictionary<string, (T Value, int Priority, long Order)> requests = new(StringComparer.Ordinal);
    private long order;

    /// <summary>What holds now.</summary>
    public T Winner
    {
        get
        {
            (T Value, int Priority, long Order) best = (none, int.MinValue, -1);
            foreach (var request in requests.Values)
                if (request.Priority > best.Priority || request.Priority == best.Priority && request.Order > best.Order) best = request;
            return best.Value;
        }
    }

    /// <summary>Puts an owner's wish in the place of his last one.</summary>
    public void Set(string owner, T value, int priority) => requests[owner] = (value, priority, ++order);

    /// <summary>False where the owner has none.</summary>
    public bool Remove(string owner) => requests.Remove(owner);

    public void Clear() => requests.Clear();
}
