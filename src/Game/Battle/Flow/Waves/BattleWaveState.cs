namespace HammerHatch.Battle;

/// <summary>How far a wave has come.</summary>
public enum BattleWaveState
{
    Init = 0,
    Preparing = 1,
    Active = 2,
    Cleared = 3,

    /// <summary>The last wave is cleared.</summary>
    Finished = 4,
}

public sealed class BattleWaveArgs : Core.EventArgs
{
    public BattleWaveState state;

    /// <summary>From 0.</summary>
    public int currentWaveIndex;
    public int totalWave;
}
