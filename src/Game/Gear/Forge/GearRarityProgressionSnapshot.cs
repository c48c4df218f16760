namespace HammerHatch.Gear;

/// <summary>How the anvil's level stands at a moment. Times are Unix seconds.</summary>
public sealed class GearRarityProgressionSnapshot(
    int level, int coinCost, int ownedCoin, int skipGemCost, int ownedGem, int upgradeDurationSeconds, long upgradeStartTimestamp,
    long upgradeFinishTimestamp, long remainingSeconds, float progress, bool isUpgrading, float[]? chancePercentages, bool isReadyToConfirm)
{
    public int Level { get; } = level;
    public int NextLevel { get; } = Math.Min(level + 1, GearRarityProgression.MaxLevel);
    public int CoinCost { get; } = coinCost;
    public int OwnedCoin { get; } = ownedCoin;
    public int SkipGemCost { get; } = skipGemCost;
    public int OwnedGem { get; } = ownedGem;
    public int UpgradeDurationSeconds { get; } = upgradeDurationSeconds;
    public long UpgradeStartTimestamp { get; } = upgradeStartTimestamp;
    public long UpgradeFinishTimestamp { get; } = upgradeFinishTimestamp;
    public long RemainingSeconds { get; } = remainingSeconds;

    /// <summary>Of the waiting, 0 to 1.</summary>
    public float Progress { get; } = Math.Clamp(progress, 0, 1);
    public bool IsUpgrading { get; } = isUpgrading;

    /// <summary>The waiting is over; the player has to take the new level over.</summary>
    public bool IsReadyToConfirm { get; } = isReadyToConfirm;
    public bool IsMaxLevel { get; } = level >= GearRarityProgression.MaxLevel;

    /// <summary>In percent, Common first.</summary>
    public float[] ChancePercentages { get; } = chancePercentages ?? new float[RarityUtility.GearRarityCount];
}
