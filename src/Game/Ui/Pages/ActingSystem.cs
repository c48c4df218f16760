namespace HammerHatch.Ui;

public static class EventNameActing
{
    /// <summary>Somebody took a hold.</summary>
    public const string EVENT_ON_ACTING = "OnActingUI";

    /// <summary>Somebody released one.</summary>
    public const string EVENT_STOP_ACTING = "StopActingUI";
}

/// <summary>The input lock after a change.</summary>
public sealed class UIActingArgs : EventArgs
{
    /// <summary>Whose hold changed.</summary>
    public string source = "";

    /// <summary>Holds of all sources.</summary>
    public int lockCount;

    public bool isActing;
}

/// <summary>
/// Locks the whole user interface while the game acts on its own. Whoever needs that holds the lock under a name; it is open again
/// when the last hold is released.
/// </summary>
public sealed class ActingSystem : Singleton<ActingSystem>
{
    private readonly Dictionary<string, int> dictSourceLockCount = [];
    private int lockCount;

    public bool IsActing => lockCount > 0;

    public int LockCount => lockCount;

    /// <summary>Makes the page that catches the touches.</summary>
    public async Task Init() => await UIMain.Instance.CreateStaticPage("acting");

    /// <summary>Takes a hold that ends when it is disposed.</summary>
    public ActingHandle Acquire(string? source)
    {
        string key = Normalized(source);
        OnActing(key);
        return new ActingHandle(this, key);
    }

    /// <summary>The same for whoever may be there before the lock is, or after it: null then.</summary>
    public static ActingHandle? Hold(string source) => TryGetInstance(out ActingSystem? system) ? system.Acquire(source) : null;

    public void OnActing(string? className)
    {
        string key = Normalized(className);
        lockCount++;
        dictSourceLockCount[key] = dictSourceLockCount.GetValueOrDefault(key) + 1;
        Tell(EventNameActing.EVENT_ON_ACTING, key);
    }

    /// <summary>Releases one hold of a source; one that holds nothing is ignored.</summary>
    public void StopActing(string? className)
    {
        string key = Normalized(className);
        if (!dictSourceLockCount.TryGetValue(key, out int count)) return;
        if (count > 1) dictSourceLockCount[key] = count - 1;
        else dictSourceLockCount.Remove(key);
        lockCount = Math.Max(0, lockCount - 1);
        Tell(EventNameActing.EVENT_STOP_ACTING, key);
    }

    private void Tell(string eventName, string source) =>
        EventManager.TriggerEvent(eventName, new UIActingArgs { source = source, lockCount = lockCount, isActing = IsActing });

    private static string Normalized(string? source) => string.IsNullOrEmpty(source) ? "unknown" : source;
}
