using HammerHatch.Spells;

namespace HammerHatch.Battle;

public enum BattleSpellRuntimePhase
{
    Ready = 0,
    Executing = 1,
    Cooldown = 2,
}

/// <summary>A tune in the battle that runs: whether it rests, is ready or plays. Times are seconds. Pages read it every frame.</summary>
public sealed class BattleSpellRuntimeState
{
    /// <summary>From 0.</summary>
    public int SlotIndex { get; init; }

    public BattleSpellData? Data { get; init; }

    public int Level { get; init; } = 1;

    public float ResolvedCooldownSeconds { get; set; }

    public float ResolvedExecutionDurationSeconds { get; set; }

    public float RemainingSeconds { get; set; }

    public float ExecutionRemainingSeconds { get; set; }

    public bool IsExecuting { get; set; }

    public BattleSpellRuntimePhase Phase => IsExecuting ? BattleSpellRuntimePhase.Executing : RemainingSeconds > 0 ? BattleSpellRuntimePhase.Cooldown : BattleSpellRuntimePhase.Ready;

    /// <summary>1 right after it was played, 0 when it is ready.</summary>
    public float CooldownRemainingNormalized => ResolvedCooldownSeconds > 0 ? Math.Clamp(RemainingSeconds / ResolvedCooldownSeconds, 0, 1) : 0;

    /// <summary>It plays for a time that can be counted down.</summary>
    public bool HasExecutionCountdown => IsExecuting && ResolvedExecutionDurationSeconds > 0;

    public float ExecutionRemainingNormalized =>
        HasExecutionCountdown ? Math.Clamp(ExecutionRemainingSeconds / ResolvedExecutionDurationSeconds, 0, 1) : 0;
}

public static class EventNameBattleSpell
{
    /// <summary>The hero has other tunes. Carries <see cref="BattleSpellLoadoutArgs"/>.</summary>
    public const string EVENT_BATTLE_SPELL_LOADOUT_CHANGED = "EVENT_BATTLE_SPELL_LOADOUT_CHANGED";

    /// <summary>A tune begins. Carries <see cref="BattleSpellTriggerStartedArgs"/>.</summary>
    public const string EVENT_BATTLE_SPELL_TRIGGER_STARTED = "EVENT_BATTLE_SPELL_TRIGGER_STARTED";
}

public sealed class BattleSpellLoadoutArgs : Core.EventArgs
{
    public IReadOnlyList<BattleSpellRuntimeState>? spells;
}

public sealed class BattleSpellTriggerStartedArgs : Core.EventArgs
{
    public BattleSpellRuntimeState? spell;
}
