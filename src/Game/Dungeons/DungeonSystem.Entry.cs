using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Dungeons;

// The way in, behind the cover. Whatever stops it takes the cover away again.
public partial class DungeonSystem
{
    private const float CoverSeconds = 0.35f;

    private bool isEnteringDungeon;

    /// <summary>Enters a dungeon for its own key; the player comes back to the lobby.</summary>
    public void OnPlayDungeon(DungeonData? dungeonData, Action? callback) =>
        OnPlayDungeon(dungeonData, dungeonData?.costItemName ?? "", callback, BattleReturnDestination.Lobby);

    /// <summary>Enters a dungeon.</summary>
    /// <param name="entryCostItemName">The key that a victory costs; "" for none.</param>
    /// <param name="callback">Called when the battle has taken over; never where it did not.</param>
    /// <param name="returnDestination">Where the player comes back to.</param>
    public void OnPlayDungeon(DungeonData? dungeonData, string entryCostItemName, Action? callback, BattleReturnDestination returnDestination) =>
        EnterDungeonWithTransitAsync(dungeonData, entryCostItemName, ignoreCost: false, callback, returnDestination)
            .Forget(static exception => GLog.LogError("=== DungeonSystem: Dungeon 入口异常 ===\n" + exception));

    public async Task EnterDungeonWithTransitAsync(
        DungeonData? dungeonData, string? entryCostItemName, bool ignoreCost, Action? onEntered, BattleReturnDestination returnDestination)
    {
        if (isEnteringDungeon || !ignoreCost && !TryValidateEntryCost(entryCostItemName)) return;
        isEnteringDungeon = true;
        try
        {
            TransitHandle cover = await TransitControl.OpenTransitScope(CoverSeconds);
            bool isHandedOff = false;
            // Once handed off, the battle takes the cover away when it stands.
            try
            {
                BattleAudio.PlayBattleStart();
                isHandedOff = TryEnterDungeonWithCost(dungeonData, entryCostItemName, ignoreCost, onEntered, closeTransitWhenReady: true, returnDestination);
            }
            finally
            {
                if (!isHandedOff) await cover.CloseAsync();
            }
        }
        finally { isEnteringDungeon = false; }
    }

    /// <inheritdoc cref="TryEnterDungeonWithCost"/>
    public bool TryEnterDungeon(
        DungeonData? dungeonData, bool ignoreCost, Action? onEntered, bool closeTransitWhenReady, BattleReturnDestination returnDestination) =>
        TryEnterDungeonWithCost(dungeonData, dungeonData?.costItemName, ignoreCost, onEntered, closeTransitWhenReady, returnDestination);

    /// <summary>Hands a dungeon's battle over; false where that cannot be.</summary>
    public bool TryEnterDungeonWithCost(
        DungeonData? dungeonData, string? entryCostItemName, bool ignoreCost, Action? onEntered, bool closeTransitWhenReady,
        BattleReturnDestination returnDestination)
    {
        if (!TryResolveDungeonLevel(dungeonData, out LevelData? level) || dungeonData!.isLocked) return false;
        DungeonEntryReservation? reservation = null;
        if (!ignoreCost && !string.IsNullOrEmpty(entryCostItemName))
        {
            if (!TryValidateEntryCost(entryCostItemName)) return false;
            reservation = new DungeonEntryReservation(entryCostItemName, 1);
        }
        BattleLaunchOptions options = BattleLaunchOptions.Standard;
        options.consumeEntryCost = reservation != null;
        options.closeTransitWhenReady = closeTransitWhenReady;
        BattleEncounterProgressionSnapshot progression = DungeonRules.BuildProgression(dungeonData, level, userdata.GetLevel(dungeonData.dungeonName));
        if (!BattleEntryService.TryEnter(level, BattleEntrySource.Dungeon, dungeonData.dungeonName, options, reservation, null, progression, returnDestination))
            return false;
        onEntered?.Invoke();
        return true;
    }

    public static bool TryResolveDungeonLevel(DungeonData? dungeonData, [NotNullWhen(true)] out LevelData? level)
    {
        level = null;
        if (string.IsNullOrEmpty(dungeonData?.levelName)) GLog.LogError("=== DungeonSystem: DungeonData 或 levelName 为空 ===");
        else if (AllLevel.TryGetLevel(dungeonData.levelName, out LevelData? found) && found.levelType == LevelType.Dungeon) level = found;
        else GLog.LogError("=== DungeonSystem: Dungeon 关卡无效 dungeon=" + dungeonData.dungeonName + ", level=" + dungeonData.levelName + " ===");
        return level != null;
    }

    /// <summary>Whether the key is there; says so where it is not. Nothing is spent.</summary>
    public static bool TryValidateEntryCost(string? itemName)
    {
        if (string.IsNullOrEmpty(itemName) || ItemControl.CountOwned(itemName) > 0) return true;
        ItemControl.ShowNotEnoughItemToast(itemName, 1);
        return false;
    }

    /// <summary>The key of one battle: it has to be there when the battle begins, and is spent when it is won.</summary>
    public sealed class DungeonEntryReservation(string itemName, int amount) : IBattleEntryReservation, IBattleOutcomeEntryReservation
    {
        private bool completed, committed, settled, settlementSucceeded;

        public bool TrySettle(BattleEndResultType result)
        {
            if (settled) return settlementSucceeded;
            settled = true;
            if (!committed) return false;
            if (!BattleSystem.IsVictoryResult(result)) return settlementSucceeded = true;
            ItemControl.UseItem(itemName, amount, () => settlementSucceeded = true, () => settlementSucceeded = false);
            if (!settlementSucceeded) GLog.LogError(Format("=== DungeonSystem: 胜利结算门票扣除失败 item={0}, amount={1} ===", itemName, amount));
            return settlementSucceeded;
        }

        public bool TryCommit()
        {
            if (completed) return committed;
            completed = true;
            committed = !string.IsNullOrEmpty(itemName) && amount >= 1 && ItemControl.CountOwned(itemName) >= amount;
            if (!committed) GLog.LogError(Format("=== DungeonSystem: 正式开战前门票预留失败 item={0}, amount={1} ===", itemName, amount));
            return committed;
        }

        public void Cancel() => completed = true;
    }
}
