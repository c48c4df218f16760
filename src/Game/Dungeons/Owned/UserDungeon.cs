using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;

namespace HammerHatch.Dungeons;

/// <summary>How far the player has come in each dungeon, as it is saved.</summary>
public sealed class UserDungeon
{
    /// <summary>Settlements that are remembered, so that none is paid twice.</summary>
    public const int MaxSettlementHistory = SettledBattles.MaxHistory;

    /// <summary>An item that had another name once; receipts of that time still use it.</summary>
    public const string LegacyPetGachaTokenName = "item_token_capture";

    /// <summary>By dungeon: the level that is fought next. 1 means that nothing is won yet.</summary>
    public Dictionary<string, int>? dictDungeonLevel { get; set; } = new(StringComparer.Ordinal);

    /// <summary>The last settlements, oldest first.</summary>
    public List<string?>? settledBattleIds { get; set; } = [];

    public DungeonSettlementReceipt? lastSettlementReceipt { get; set; }

    /// <summary>Brings a loaded record into order.</summary>
    public void EnsureValid()
    {
        dictDungeonLevel ??= new(StringComparer.Ordinal);
        if (string.IsNullOrEmpty(lastSettlementReceipt?.settlementId)) lastSettlementReceipt = null;
        else MigrateRenamedRewardItems(lastSettlementReceipt.rewards);
        settledBattleIds = SettledBattles.Normalize(settledBattleIds, lastSettlementReceipt?.settlementId);
        foreach (string dungeon in AllDungeon.dictData?.Keys.AsEnumerable() ?? [])
            if (dictDungeonLevel.GetValueOrDefault(dungeon) < 1) dictDungeonLevel[dungeon] = 1;
    }

    public static void MigrateRenamedRewardItems(List<RewardArgs?>? rewards)
    {
        foreach (RewardArgs? reward in rewards ?? [])
            if (reward?.itemName == LegacyPetGachaTokenName) reward.itemName = ItemConstant.TOKEN_GACHA;
    }

    /// <summary>The level that is fought next.</summary>
    public int GetLevel(string? dungeonName)
    {
        EnsureValid();
        return string.IsNullOrEmpty(dungeonName) ? 1 : Math.Max(1, dictDungeonLevel!.GetValueOrDefault(dungeonName));
    }

    public bool HasSettled(string? battleSessionId) => !string.IsNullOrEmpty(battleSessionId) && settledBattleIds?.Contains(battleSessionId) == true;

    /// <summary>A copy of the last settlement's receipt, if it is that of a battle.</summary>
    public bool TryGetReceipt(string? battleSessionId, [NotNullWhen(true)] out DungeonSettlementReceipt? receipt)
    {
        receipt = HasSettled(battleSessionId) && lastSettlementReceipt is { } last && last.settlementId == battleSessionId ? last.Clone() : null;
        return receipt != null;
    }

    /// <exception cref="ArgumentException">The settlement has no id.</exception>
    public void RecordSettlement(DungeonSettlement? settlement)
    {
        if (string.IsNullOrEmpty(settlement?.settlementId)) throw new ArgumentException("Dungeon settlementId 不能为空", nameof(settlement));
        EnsureValid();
        SettledBattles.Record(settledBattleIds!, settlement.settlementId);
        lastSettlementReceipt = DungeonSettlementReceipt.FromSettlement(settlement);
    }
}
