namespace HammerHatch.Ui;

/// <summary>Whose chances the popup shows, and what it may do about them. Without actions it only shows.</summary>
public sealed class PopupRarityArgs() : PopupArgs(PopupRarityUtility.PopupName)
{
    /// <summary>Answers how things stand; asked again at each change.</summary>
    public Func<PopupRaritySnapshot?>? getSnapshot;

    public Func<bool>? tryStartUpgrade;

    /// <summary>Ends or shortens the waiting.</summary>
    public Func<bool>? trySkipUpgrade;

    /// <summary>Takes a finished upgrade over; true where that succeeded.</summary>
    public Func<bool>? tryConfirmUpgrade;

    /// <summary>Called when it opens, for marks that only whoever asked knows.</summary>
    public Action<PopupRarity>? opened;

    public string upgradeCostItemName = "";
    public string skipCostItemName = "";
}

/// <summary>How the chances of something stand at a moment.</summary>
public sealed class PopupRaritySnapshot(
    int upgradeCost, int ownedUpgradeMaterial, int skipCost, int ownedSkipMaterial, int upgradeDurationSeconds, long remainingSeconds, bool isUpgrading,
    float progress, bool isMaxLevel, string? maxText, float[]? chancePercentages, float[]? nextChancePercentages = null, IReadOnlyList<Rarity>? rarities = null,
    bool showNextChance = false, bool isReadyToConfirm = false)
{
    public int UpgradeCost { get; } = Math.Max(0, upgradeCost);
    public int OwnedUpgradeMaterial { get; } = Math.Max(0, ownedUpgradeMaterial);
    public int SkipCost { get; } = Math.Max(0, skipCost);
    public int OwnedSkipMaterial { get; } = Math.Max(0, ownedSkipMaterial);
    public int UpgradeDurationSeconds { get; } = Math.Max(0, upgradeDurationSeconds);
    public long RemainingSeconds { get; } = Math.Max(0, remainingSeconds);

    /// <summary>Of the waiting, 0 to 1.</summary>
    public float Progress { get; } = Math.Clamp(progress, 0, 1);

    public bool IsUpgrading { get; } = isUpgrading;
    public bool IsReadyToConfirm { get; } = isReadyToConfirm;
    public bool IsMaxLevel { get; } = isMaxLevel;
    public string MaxText { get; } = maxText ?? "";
    public bool ShowNextChance { get; } = showNextChance;
    public IReadOnlyList<Rarity> Rarities { get; } = rarities ?? PopupRarityUtility.AllRarities;

    /// <summary>In percent, in the order of the rarities.</summary>
    public float[] ChancePercentages { get; } = chancePercentages ?? [];

    public float[] NextChancePercentages { get; } = nextChancePercentages ?? [];
}

public static class PopupRarityUtility
{
    public const string PopupName = "popup_shared_rarity";

    private static readonly Rarity[] AllRarityValues =
        [Rarity.Common, Rarity.Uncommon, Rarity.Rare, Rarity.Epic, Rarity.Legendary, Rarity.Mythic, Rarity.Arcane];

    public static IReadOnlyList<Rarity> AllRarities => AllRarityValues;

    /// <summary>Chances that nothing can be done about.</summary>
    public static PopupRarityArgs CreateReadOnlyArgs(Func<PopupRaritySnapshot?> getSnapshot) => new() { getSnapshot = getSnapshot };

    /// <summary>The chances of a place for summoning.</summary>
    /// <param name="getRate01">Chance from 0 to 1 of a rarity at a level.</param>
    public static PopupRaritySnapshot? CreateSummonSnapshot(int currentLevel, int maxLevel, IReadOnlyList<Rarity>? rarities, Func<int, Rarity, float>? getRate01)
    {
        if (rarities == null || getRate01 == null) return null;
        int max = Math.Max(1, maxLevel), level = Math.Clamp(currentLevel, 1, max);
        bool isMax = level >= max;
        return new PopupRaritySnapshot(0, 0, 0, 0, 0, 0, false, isMax ? 1 : 0, isMax, isMax ? "MAX" : "",
            [.. rarities.Select(rarity => Math.Clamp(getRate01(level, rarity), 0, 1) * 100)], rarities: rarities);
    }
}
