using HammerHatch.Engine.Assets;

namespace HammerHatch.Idle;

/// <summary>What the watch fire gathers, and for how long.</summary>
public sealed class AFKConfigData : BalanceData<AFKConfigData>
{
    /// <summary>The level of the campaign that lights it.</summary>
    public int unlockChapterID { get; set; } = 1;

    /// <inheritdoc cref="unlockChapterID"/>
    public int unlockLevelID { get; set; } = 10;

    public int coinPeriodSeconds { get; set; } = 1;

    /// <summary>Coins after each such period.</summary>
    [OrZero]
    public int coinRewardPerCycle { get; set; } = 1;

    public int hammerPeriodSeconds { get; set; } = 3600;

    /// <summary>Hammers after each such period.</summary>
    [OrZero]
    public int hammerRewardPerCycle { get; set; } = 4;

    /// <summary>Then it is full.</summary>
    public int maxElapsedSeconds { get; set; } = 14400;

    /// <summary>The time that a film brings.</summary>
    public int quickPatrolDurationSeconds { get; set; } = 3600;

    /// <inheritdoc/>
    public override void InitializeRuntime()
    {
        base.InitializeRuntime();
        AFKSystem.ApplyUnlockRule();
    }

    public override bool TryValidate(out string error)
    {
        int[] times = [coinPeriodSeconds, hammerPeriodSeconds, maxElapsedSeconds, quickPatrolDurationSeconds];
        error = unlockChapterID < 1 || unlockLevelID < 1 ? "levels count from 1-1"
            : times.Min() < 1 ? "times must be at least a second"
            : coinRewardPerCycle < 0 || hammerRewardPerCycle < 0 ? "the fire cannot take anything"
            : "";
        return error.Length == 0;
    }
}
