using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Rewards;

namespace HammerHatch.Gear;

// Pieces for other pieces, or for coins.
public sealed partial class GearSystem
{
    // Unless the table says otherwise.
    public const int DismantleRewardMinCount = 3;
    public const int DismantleRewardMaxCount = 5;
    public const int ForgeReplacedGearCoinReward = 10;

    public const string MergeTutorialOneShotId = "gear.merge_possible.v1";
    public const string MergeTutorialSequenceId = "plot_seq_guide_gear_merge";

    /// <summary>Pieces of one rarity from which on it would be a pity to sell one.</summary>
    private const int AskedFrom = 3;

    private readonly HashSet<Rarity> soldAllTheSame = [];

    public static int MergeRequiredCount => AllBattleGear.Anvil.piecesToMerge;

    public static bool TryGetNextRarity(Rarity sourceRarity, out Rarity targetRarity) => RarityUtility.TryGetNext(sourceRarity, out targetRarity);

    public bool CanMergeRarity(Rarity sourceRarity) => GearExchangeRules.CanMerge(Table, sourceRarity);

    /// <summary>Whether five pieces in the bag could become one.</summary>
    public bool CanMergeAnyGear(GearTab tab) => GearExchangeRules.CanMergeAny(Record, Table);

    /// <inheritdoc cref="GearExchangeRules.Advise"/>
    public GearAdvice Advise(GearStorageEntry piece) => GearExchangeRules.Advise(Record, Table, piece);

    /// <summary>
    /// Whether to ask before a piece is sold that could soon be merged. Whoever has not heard of merging is asked from the third of a
    /// kind on, and whoever sells all the same is left in peace until he merges again.
    /// </summary>
    public bool ShouldAskBeforeSale(GearStorageEntry piece) => CanMergeRarity(piece.userGear.rarity)
        && GearExchangeRules.IsWorthKeeping(Record, Table, piece.userGear) && !soldAllTheSame.Contains(piece.userGear.rarity)
        && (SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? lessons) && lessons.HasShown(MergeTutorialOneShotId) || GearExchangeRules.CountAlike(Record, Table, piece.userGear) >= AskedFrom);

    /// <summary>The player was asked, and sells.</summary>
    public void StopAskingBeforeSale(Rarity rarity) => soldAllTheSame.Add(rarity);

    /// <inheritdoc cref="GearExchangeRules.PickFive"/>
    public List<GearStorageEntry> PickFive(IEnumerable<GearStorageEntry> pieces) => GearExchangeRules.PickFive(Table, pieces);

    /// <inheritdoc cref="GearExchangeRules.Merge"/>
    public bool TryMergeGears(IReadOnlyList<string?>? instanceIds, out UserGearArgs? mergedGear, Random? random)
    {
        mergedGear = GearExchangeRules.Merge(Record, Table, instanceIds, random ?? GameRandom.Source);
        if (mergedGear == null) return false;
        soldAllTheSame.Clear();
        foreach (string? id in instanceIds!) MarkGearSeen(id);
        NotifyAcquiredGears([mergedGear], triggerSaveAction: true);
        return true;
    }

    /// <summary>Takes a piece apart and shows what came out of it. Where the bag is too full, fewer come out.</summary>
    public bool TryDismantleGear(string? instanceId, Action? onRewardOpened, Random? random)
    {
        if (!RewardSystem.TryGetInstance(out RewardSystem? rewards)
            || !Tell(GearExchangeRules.Dismantle(Record, Table, instanceId, random ?? GameRandom.Source, out GearDismantled? result))) return false;
        List<UserGearArgs> parts = result!.Parts;
        if (result.IsCutShort) SayBagIsFull();
        MarkGearSeen(instanceId);
        foreach (UserGearArgs part in parts) MarkGearNew(part);
        if (result.Change != null) NotifyLoadoutChanged(result.Change);
        RaiseStorageChanged(parts[^1].instanceId!);
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, parts[^1].instanceId);
        rewards.Show([.. parts.Select(part => RewardDisplayData.Of(part.gearName!, Table.Find(part.gearName)!.icon, part.rarity))],
            RewardViewType.Overlay, 0, null, onRewardOpened);
        return true;
    }

    /// <summary>Sells an unlocked piece out of the bag. Where the coins cannot be paid out, it stays.</summary>
    public bool TrySellStoredGear(string? instanceId, [NotNullWhen(true)] out ForgeDecisionResult? result)
    {
        result = null;
        int price = Table.Anvil.coinsForStored;
        if (!CanGrantForgeCoin(price) || GearExchangeRules.TakeOut(Record, instanceId) is not { } gear) return false;
        if (GrantForgeCoin(price) is not { } coins)
        {
            userdata.storage.PutBack(gear);
            return false;
        }
        MarkGearSeen(instanceId);
        RaiseStorageChanged(instanceId!);
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, instanceId);
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, ItemConstant.CURRENCY_COIN);
        result = new ForgeDecisionResult(null, null, coins);
        return true;
    }

    public static bool CanGrantForgeCoin(int reward) =>
        AllItem.dictData?.ContainsKey(ItemConstant.CURRENCY_COIN) == true && ItemControl.TryGetItemNum(ItemConstant.CURRENCY_COIN, out int owned) && owned <= int.MaxValue - reward;

    public static ItemBalanceChange? GrantForgeCoin(int reward)
    {
        if (ItemControl.TryGainItem(ItemConstant.CURRENCY_COIN, reward, out ItemBalanceChange? change)) return change;
        GLog.LogError("=== GearSystem: failed to grant Forge Coin after preflight ===");
        return null;
    }
}
