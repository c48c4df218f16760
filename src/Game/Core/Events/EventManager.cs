namespace HammerHatch.Core;

/// <summary>
/// The game's event bus: listeners register for a name and are called one after the other, inside the call that triggers it.
/// It belongs to its scene; without a living bus, registering and triggering do nothing. Main thread only.
/// </summary>
public sealed class EventManager : Component
{
    // One buffer for each depth of triggers within triggers, so that a steady game allocates nothing.
    private static readonly List<List<Action<EventArgs?>>> _bufferPool = [];
    private static int _invokeDepth;

    // Listeners keep the order in which they came, also after some have left.
    private Dictionary<string, OrderedDictionary<Delegate, Action<EventArgs?>>> eventDict = [];

    public static EventManager? Instance { get; private set; }

    /// <summary>Listeners of all events, for the search after those that were forgotten.</summary>
    public int ListenerCount => eventDict.Values.Sum(listeners => listeners.Count);

    protected override void OnCreate()
    {
        if (Instance.Exists())
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        eventDict = new(StringComparer.Ordinal);
    }

    /// <summary>Registers a listener; the same method of the same object counts once.</summary>
    public static void StartListening<T>(string eventName, Action<T> listener) where T : EventArgs
    {
        if (!Instance.Exists()) return;
        if (!Instance.eventDict.TryGetValue(eventName, out var listeners)) Instance.eventDict[eventName] = listeners = [];
        // A payload of another type is a coding mistake that its listener reports.
        if (!listeners.ContainsKey(listener)) listeners.Add(listener, args => listener((T)args!));
    }

    public static void StopListening<T>(string eventName, Action<T> listener) where T : EventArgs
    {
        if (Instance.Exists() && Instance.eventDict.TryGetValue(eventName, out var listeners)) listeners.Remove(listener);
    }

    /// <summary>
    /// Calls those who listen at this moment, whatever they register or remove meanwhile. An exception of one reaches the caller,
    /// and the rest is not called.
    /// </summary>
    public static void TriggerEvent<T>(string eventName, T? eventArgs) where T : EventArgs
    {
        if (!Instance.Exists() || !Instance.eventDict.TryGetValue(eventName, out var listeners)) return;
        while (_bufferPool.Count <= _invokeDepth) _bufferPool.Add([]);
        List<Action<EventArgs?>> buffer = _bufferPool[_invokeDepth++];
        try
        {
            foreach (KeyValuePair<Delegate, Action<EventArgs?>> entry in listeners) buffer.Add(entry.Value);
            for (int i = 0; i < buffer.Count; i++) buffer[i](eventArgs);
        }
        finally
        {
            buffer.Clear();
            _invokeDepth--;
        }
    }

    /// <summary>Forgets every listener of every event.</summary>
    public static void StopAllListening()
    {
        if (!Instance.Exists()) return;
        Instance.eventDict.Clear();
        GLog.Log("=== EventManager: 所有监听器已清除 ===");
    }
}
