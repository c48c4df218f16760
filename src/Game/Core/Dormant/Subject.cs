namespace HammerHatch.Core;

/// <summary>A value that tells its observers when it changes. They are called in their order and must not change the list.</summary>
public sealed class Subject<T>(T initialValue)
{
    private readonly List<Action<T>> _observers = [];
    private T _value = initialValue;

    public T Value
    {
        get => _value;
        set
        {
            if (EqualityComparer<T>.Default.Equals(_value, value)) return;
            _value = value;
            NotifyObservers();
        }
    }

    public static implicit operator T(Subject<T> subject) => subject.Value;

    public void Subscribe(Action<T> observer)
    {
        if (!_observers.Contains(observer)) _observers.Add(observer);
    }

    public void Unsubscribe(Action<T> observer) => _observers.Remove(observer);

    public void NotifyObservers()
    {
        foreach (Action<T>? observer in _observers) observer?.Invoke(_value);
    }
}
