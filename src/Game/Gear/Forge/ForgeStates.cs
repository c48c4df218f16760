namespace HammerHatch.Gear;

/// <summary>What a tap on the anvil would do.</summary>
public enum ForgeEntryState
{
    Locked = 0,
    InsufficientHammer = 1,
    Ready = 2,

    /// <summary>A forged piece waits for a decision.</summary>
    PendingDecision = 3,
}

/// <summary>What a decision about a piece has brought.</summary>
public sealed class ForgeDecisionResult(string? equippedGearInstanceId, string? replacedGearInstanceId, ItemBalanceChange? coinChange)
{
    /// <summary>"" for none.</summary>
    public string EquippedGearInstanceId { get; } = equippedGearInstanceId ?? "";

    /// <summary>What was worn before and lies in the bag now; "" for none.</summary>
    public string ReplacedGearInstanceId { get; } = replacedGearInstanceId ?? "";

    public ItemBalanceChange? CoinChange { get; } = coinChange;
}
