namespace HammerHatch.Core;

/// <summary>A row that knows its own faults; 'workbench check' asks every one of them.</summary>
public interface IValidatedRow
{
    /// <summary>False with what is wrong.</summary>
    bool TryValidate(out string error);
}

/// <summary>
/// The numbers of a subject that one may want to change: a single row for the whole game. What its properties begin with holds until
/// the table is up, and in tests that need none.
/// </summary>
public abstract class BalanceData<T> : GameDataBootstrapAsset, IValidatedRow where T : BalanceData<T>, new()
{
    public static T Current { get; private set; } = new();

    /// <exception cref="InvalidOperationException">The row is faulty; the game cannot start with it.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException(Name + ": " + error);
        Current = (T)this;
    }

    public abstract bool TryValidate(out string error);
}
