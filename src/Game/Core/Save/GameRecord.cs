namespace HammerHatch.Core;

/// <summary>A part of the save. A subject's module names it.</summary>
public abstract class GameRecord
{
    /// <summary>Enters it into the save, for now as a new player has it.</summary>
    public abstract void Register();
}

/// <summary>Holds what a subject saves, and gives it out in order. It outlives a soft restart, which reads it anew. Main thread only.</summary>
/// <param name="key">Its name in the save, which never changes.</param>
/// <param name="mend">Mends a record that was just read, by what it holds itself; null where nothing can be wrong.</param>
/// <param name="earlierKeys">Its names in older saves.</param>
public sealed class GameRecord<T>(string key, Action<T>? mend = null, params string[] earlierKeys) : GameRecord where T : class, new()
{
    private Action? follow;
    private Action<T, T, long>? takeBack;

    /// <summary>Counts the records that were put in place, from 1.</summary>
    private int arrivals = 1;

    /// <summary>The record as it is.</summary>
    public T Value { get; private set; } = new();

    /// <summary>The record, in order for everything that it has to agree with.</summary>
    public T Ready
    {
        get
        {
            follow?.Invoke();
            return Value;
        }
    }

    /// <summary>
    /// Says what the record has to agree with, such as tables and progress, and how. Marks and pages ask many times a second, so that is
    /// looked at only for another record or where something of it has changed.
    /// </summary>
    public GameRecord<T> Follow<TSurroundings>(Func<TSurroundings> surroundings, Action<T> order)
    {
        (int, TSurroundings?) last = default;
        follow = () =>
        {
            (int, TSurroundings?) present = (arrivals, surroundings());
            if (present.Equals(last)) return;
            last = present; // first: whoever hears of a change may ask for the record
            order(Value);
        };
        return this;
    }

    /// <summary>
    /// For what lives by days: how to undo that the clock was ahead, now that it is right again. What was used up meanwhile counts, so
    /// that nothing comes twice. Ends that merely lie in the future again need nothing.
    /// </summary>
    /// <param name="undo">Gets the record, the same as it was before the clock went wrong, and the time.</param>
    public GameRecord<T> TakeBack(Action<T, T, long> undo)
    {
        takeBack = undo;
        return this;
    }

    /// <summary>Puts a record in place; null for a fresh one.</summary>
    public void Set(T? value)
    {
        Value = value ?? new T();
        arrivals++;
        mend?.Invoke(Value);
    }

    public override void Register()
    {
        Set(null);
        UserDataManager.Register(key, () => Value, Set, earlierKeys);
        if (takeBack != null) UserDataManager.entries[key].takeBack = (before, now) => takeBack(Value, before.To<T>(), now);
    }
}
