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
    /// <summary>From 0, over the tunes that can be played.</summary>
    public int SlotIndex { get; init; }

    public BattleSpellData? Data { get; init; }

    public int Level { get; init; } = 1;

    /// <summary>Its rest as the hero has learned it.</summary>
    public float BaseCooldownSeconds { get; init; }

    /// <summary>The same after what he wears shortens it.</summary>
    public float ResolvedCooldownSeconds { get; set; }

    public float CooldownSeconds => ResolvedCooldownSeconds;

    /// <summary>From its beginning to its effect.</summary>
    public float ResolvedEffectDelaySeconds { get; init; }

    public float EffectDelaySeconds => ResolvedEffectDelaySeconds;

    public float ResolvedExecutionDurationSeconds { get; init; }

    public float ExecutionDurationSeconds => ResolvedExecutionDurationSeconds;

    /// <summary>The main value at its level.</summary>
    public float ResolvedEffectValue { get; init; }

    public float EffectValue => ResolvedEffectValue;

    /// <summary>What its other growing values are multiplied with; 1 at level one.</summary>
    public float ResolvedEffectValueMultiplier { get; init; }

    public float EffectValueMultiplier => ResolvedEffectValueMultiplier;

    /// <summary>Until it is ready again.</summary>
    public float RemainingSeconds { get; set; }

    public float EffectDelayRemainingSeconds { get; set; }

    public float ExecutionRemainingSeconds { get; set; }

    /// <summary>How often it has begun.</summary>
    public int TriggerCount { get; set; }

    /// <summary>The battle plays tunes.</summary>
    public bool IsRunning { get; set; }

    public bool IsExecuting { get; set; }

    /// <summary>Its effect is not over yet; until then it does not begin again.</summary>
    public bool IsResolvingEffect { get; set; }

    public BattleSpellRuntimePhase Phase => IsExecuting ? BattleSpellRuntimePhase.Executing : RemainingSeconds > 0 ? BattleSpellRuntimePhase.Cooldown : BattleSpellRuntimePhase.Ready;

    /// <summary>1 right after it was played, 0 when it is ready.</summary>
    public float CooldownRemainingNormalized => ShareOf(RemainingSeconds, ResolvedCooldownSeconds);

    /// <summary>0 right after it was played, 1 when it is ready.</summary>
    public float CooldownProgress => 1 - CooldownRemainingNormalized;

    public bool IsEffectDelayActive => IsExecuting && ResolvedEffectDelaySeconds > 0 && EffectDelayRemainingSeconds > 0;

    public float EffectDelayRemainingNormalized => IsEffectDelayActive ? ShareOf(EffectDelayRemainingSeconds, ResolvedEffectDelaySeconds) : 0;

    /// <summary>It plays for a time that can be counted down.</summary>
    public bool HasExecutionCountdown => IsExecuting && ResolvedExecutionDurationSeconds > 0;

    public float ExecutionRemainingNormalized => HasExecutionCountdown ? ShareOf(ExecutionRemainingSeconds, ResolvedExecutionDurationSeconds) : 0;

    /// <summary>It begins now.</summary>
    internal void Begin()
    {
        IsExecuting = IsResolvingEffect = true;
        EffectDelayRemainingSeconds = ResolvedEffectDelaySeconds;
        ExecutionRemainingSeconds = ResolvedExecutionDurationSeconds;
        TriggerCount++;
        RemainingSeconds = 0;
    }

    /// <summary>It no longer plays.</summary>
    internal void End()
    {
        IsExecuting = IsResolvingEffect = false;
        EffectDelayRemainingSeconds = ExecutionRemainingSeconds = 0;
    }

    /// <summary>Its rest begins when its effect is over, so it stands still while it plays.</summary>
    internal void CountDown(float deltaTime)
    {
        if (IsExecuting)
        {
            EffectDelayRemainingSeconds = MathF.Max(0, EffectDelayRemainingSeconds - deltaTime);
            ExecutionRemainingSeconds = MathF.Max(0, ExecutionRemainingSeconds - deltaTime);
        }
        else RemainingSeconds = MathF.Max(0, RemainingSeconds - deltaTime);
    }

    private static float ShareOf(float left, float whole) => whole > 0 ? Math.Clamp(left / whole, 0, 1) : 0;
}
