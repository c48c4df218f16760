/*
 * Carries one spell effect from start to end and reports the outcome to its runtime. Start takes
 * an object from the Free stack or makes one, starts the effect, and calls End at once if it is
 * already complete, otherwise on its completion.
 */
namespace HammerHatch.Battle;

/// <summary>One playing of a tune, from its beginning until its effect is over. Used again, so that tunes leave no garbage.</summary>
internal sealed class BattleSpellExecution
{
    private static readonly Stack<BattleSpellExecution> Free = new();

    /// <summary>
    /// Both delegates are made once per object, so using it again creates no new ones.
    /// </summary>
    private readonly Func<bool> isActive;
    private readonly Action end;
    private BattleSpellRuntime? runtime;
    private BattleSpellRuntimeState? state;
    private UnitBase? caster;
    private int version;
    private ValueTask<float> effect;

    private BattleSpellExecution() => (isActive, end) = (IsActive, End);

    /// <param name="version">The run of the runtime in which it began.</param>
    public static void Start(BattleSpellRuntime runtime, BattleSpellRuntimeState state, UnitBase caster, int version)
    {
        if (!Free.TryPop(out BattleSpellExecution? execution)) execution = new BattleSpellExecution();
        (execution.runtime, execution.state, execution.caster, execution.version) = (runtime, state, caster, version);
        execution.effect = BattleSpellExecutor.ExecuteAsync(state, caster, execution.isActive);
        if (execution.effect.IsCompleted) execution.End();
        else execution.effect.GetAwaiter().UnsafeOnCompleted(execution.end);
    }

    private bool IsActive() => runtime!.IsExecutionActive(state!, caster!, version);

    private void End()
    {
        float applied = 0;
        Exception? fault = null;
        // GetResult throws what the effect threw; the fault is handed on with 0 applied.
        try { applied = effect.GetAwaiter().GetResult(); }
        catch (Exception exception) { fault = exception; }
        (BattleSpellRuntime ended, BattleSpellRuntimeState played) = (runtime!, state!);
        (runtime, state, caster, effect) = (null, null, null, default);
        // The fields are copied and emptied first, because EndExecution may start another spell
        // that takes this very object.
        Free.Push(this);
        ended.EndExecution(played, version, applied, fault);
    }
}
