namespace HammerHatch.Battle;

/// <summary>
/// One fight as its mode brings it to the <see cref="SettlementLedger{T}"/>: what it is worth and what is marked for it. The ledger asks in
/// the order in which the members stand here, and for a refused fight once more from the beginning.
/// </summary>
/// <param name="id">The battle's session.</param>
public abstract class LedgerEntry<T>(string? id) where T : BattleSettlement
{
    public string Id { get; } = id ?? "";

    /// <summary>Why it cannot be settled at all, for the log; null where it can.</summary>
    public abstract string? Fault { get; }

    /// <summary>An answer that brings nothing.</summary>
    public abstract T Create();

    /// <summary>The answer that the save still holds; null for every fight but the last one.</summary>
    public virtual T? Restore() => null;

    /// <summary>The answer for a fight that was settled long ago: nothing is paid. Null for a new one.</summary>
    public virtual T? Repeat() => null;

    /// <summary>Loads what a new fight needs.</summary>
    public virtual Task PrepareAsync() => Task.CompletedTask;

    /// <summary>Works out all that it brings. False, and told in the log, where that cannot be had now.</summary>
    public abstract bool TryPlan(out T settlement);

    /// <summary>What the log says where the rewards could not be granted.</summary>
    public abstract string Refusal { get; }

    /// <summary>Takes back what the plan has promised besides rewards.</summary>
    public virtual void Refuse(T settlement)
    {
    }

    /// <summary>Writes all of it into the record. Nothing here may wait or be told.</summary>
    public abstract void Mark(T settlement);

    /// <summary>Tells who must hear of it.</summary>
    public virtual void Tell(T settlement)
    {
    }

    /// <summary>What follows once it is saved.</summary>
    public virtual void End(T settlement)
    {
    }

    /// <summary>Whether it counts without its rewards, which were refused twice. It is settled once more then.</summary>
    public virtual bool CountsUnpaid() => false;
}
