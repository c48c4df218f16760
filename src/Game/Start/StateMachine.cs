namespace HammerHatch.Start;

/// <summary>One state at a time, with what happens when each is entered and left.</summary>
public sealed class StateMachine<TState> where TState : struct, Enum
{
    private readonly Dictionary<TState, (Action? Enter, Action? Exit)> handlers = [];
    private bool hasState;

    /// <summary>The state in force; the first one until another was entered.</summary>
    public TState State { get; private set; }

    /// <summary>Says what a state does; a state without handlers only ends the one before it.</summary>
    public StateMachine<TState> On(TState state, Action? enter = null, Action? exit = null)
    {
        handlers[state] = (enter, exit);
        return this;
    }

    /// <summary>Leaves the present state, then enters another one. Entering the present one again does nothing.</summary>
    public void ChangeState(TState next)
    {
        if (hasState)
        {
            if (EqualityComparer<TState>.Default.Equals(State, next)) return;
            handlers.GetValueOrDefault(State).Exit?.Invoke();
        }
        hasState = true;
        State = next;
        handlers.GetValueOrDefault(next).Enter?.Invoke();
    }
}
