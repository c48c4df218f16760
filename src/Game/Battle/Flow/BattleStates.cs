namespace HammerHatch.Battle;

/// <summary>How far a battle has come.</summary>
public enum BattleStates
{
    BattleStart = 0,
    FightStart = 1,
    FightRun = 2,
    FightEnd = 3,
    BattleEnd = 4,
    Finished = 5,
}

/// <summary>What the one battle world is used for.</summary>
public enum BattleWorldState
{
    Unloaded = 0,

    /// <summary>It is being built.</summary>
    Preparing = 1,

    /// <summary>It lives behind the pages at home, or behind the result of a battle.</summary>
    Preview = 2,
    Combat = 3,
}

public static class EventNameBattle
{
    /// <summary>A battle has come further. Carries <see cref="BattlePhaseArgs"/>.</summary>
    public const string EVENT_BATTLE_PHASE_CHANGED = "EVENT_BATTLE_PHASE_CHANGED";

    /// <summary>A wave has come further. Carries <see cref="BattleWaveArgs"/>.</summary>
    public const string EVENT_BATTLE_WAVE_CHANGED = "EVENT_BATTLE_WAVE_CHANGED";
}

public sealed class BattlePhaseArgs : Core.EventArgs
{
    public BattleStates state;
}
