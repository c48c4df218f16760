namespace HammerHatch.Plunder;

/// <summary>How many boxes can still be won, and how long one waits for the next ones.</summary>
public readonly record struct PlunderRewardChestState(int AvailableCount, int MaxCount, int SecondsUntilNextRecovery)
{
    public bool IsFull => AvailableCount >= MaxCount;
}

public static class PlunderEventName
{
    /// <summary>The stock of boxes has changed. Carries <see cref="PlunderRewardChestChangedArgs"/>.</summary>
    public const string EVENT_PLUNDER_REWARD_CHEST_CHANGED = "EVENT_PLUNDER_REWARD_CHEST_CHANGED";
}

public sealed class PlunderRewardChestChangedArgs : EventArgs
{
    public PlunderRewardChestState state;
}
