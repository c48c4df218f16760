namespace HammerHatch.Idle;

/// <summary>Since when the watch fire burns, as it is saved.</summary>
public sealed class UserAFK
{
    /// <summary>The last claim, or when the fire was lit, in Unix seconds; 0 before that.</summary>
    public long lastClaimTimestamp { get; set; }

    /// <summary>Seconds towards the next hammers that earlier claims left over.</summary>
    public int hammerRemainderSeconds { get; set; }

    /// <summary>After the clock was set back: until when the fire has paid before; 0 otherwise.</summary>
    public long paidUntilTimestamp { get; set; }
}

/// <summary>What lies at the fire at a moment.</summary>
/// <param name="hammerCycleElapsedSeconds">Seconds towards the next hammers.</param>
/// <param name="isCapped">It is full.</param>
public readonly record struct AFKRewardSnapshot(int elapsedSeconds, int coinCount, int hammerCount, int hammerCycleElapsedSeconds, bool isCapped);
