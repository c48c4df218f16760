/*
 * Holds the result of a dungeon battle in two shapes: a live settlement, and a plain receipt that
 * can be saved. FromSettlement makes the receipt, and Clone copies it so that callers can't alter
 * the saved one. Both pass the rewards through CloneRewards.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;

namespace HammerHatch.Dungeons;

/// <summary>What a dungeon battle has brought.</summary>
public sealed class DungeonSettlement : BattleSettlement
{
    public string dungeonName = "";
    public LevelData? completedLevel;

    /// <summary>The dungeon's level before the battle was settled.</summary>
    public int previousDungeonLevel;

    /// <inheritdoc cref="previousDungeonLevel"/>
    public int currentDungeonLevel;
}

/// <summary>The last settlement as it is saved. It shares no object with a live one.</summary>
public sealed class DungeonSettlementReceipt
{
    public string? settlementId { get; set; }
    public string? dungeonName { get; set; }
    /// <summary>
    /// The level is kept by name alone; RestoreSettlement looks the LevelData up again.
    /// </summary>
    public string? levelName { get; set; }
    public BattleEndResultType battleResult { get; set; }
    public bool isVictory { get; set; }
    public int previousDungeonLevel { get; set; }
    public int currentDungeonLevel { get; set; }
    /// <summary>
    /// May be null or hold null entries, which CloneRewards copes with.
    /// </summary>
    public List<RewardArgs?>? rewards { get; set; } = [];

    [return: NotNullIfNotNull(nameof(settlement))]
    public static DungeonSettlementReceipt? FromSettlement(DungeonSettlement? settlement) => settlement == null ? null : new()
    {
        settlementId = settlement.settlementId,
        dungeonName = settlement.dungeonName,
        levelName = settlement.completedLevel?.levelName,
        battleResult = settlement.battleResult,
        isVictory = settlement.isVictory,
        previousDungeonLevel = settlement.previousDungeonLevel,
        currentDungeonLevel = settlement.currentDungeonLevel,
        rewards = [.. CloneRewards(settlement.rewards)],
    };

    /// <summary>
    /// Makes new RewardArgs, since entries can be changed in place, as the renaming of old items
    /// does. Null gives an empty list and null entries are dropped: [null, A] becomes [copy of A].
    /// </summary>
    public static List<RewardArgs> CloneRewards(IReadOnlyList<RewardArgs?>? source) =>
        [.. (source ?? []).OfType<RewardArgs>().Select(static reward => new RewardArgs(reward.itemName, reward.num, reward.rarity))];

    public DungeonSettlementReceipt Clone()
    {
        var copy = (DungeonSettlementReceipt)MemberwiseClone();
        // MemberwiseClone copies just the reference to the list, so without this both receipts
        // would share their rewards.
        copy.rewards = [.. CloneRewards(rewards)];
        return copy;
    }
}
