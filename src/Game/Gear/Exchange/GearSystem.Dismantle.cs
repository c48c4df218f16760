/*
 * Turns one unlocked piece into three to five random pieces of the next lower rarity, or fewer if
 * the bag lacks room. The outputs are drawn and checked first, and only then does the storage swap
 * the old piece for them in one call. After the swap come unequipping, the seen and new marks, the
 * loadout and storage notices, and last the reward view.
 */
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// One piece becomes several of the rarity below.
public sealed partial class GearSystem
{
    public const int DismantleRewardMinCount = 3;
    public const int DismantleRewardMaxCount = 5;

    /// <summary>Takes a piece apart and shows what came out of it. Where the bag is too full, fewer come out.</summary>
    public bool TryDismantleGear(string? instanceId, Action? onRewardOpened, Random? random)
    {
        if (!TryGetBattleGearRuntimeData(instanceId, out BattleGearData? data, out UserGearArgs? gear) || gear.isLocked
            || !RarityUtility.TryGetPrevious(gear.rarity, out Rarity lower) || !RewardSystem.TryGetInstance(out RewardSystem? rewards)) return false;
        bool isWorn = userdata.GetLoadout(GearTab.Unit).ContainsInstance(instanceId), isWornInWall = userdata.GetLoadout(GearTab.Wall).ContainsInstance(instanceId);
        // A piece in the bag frees its own place, a worn one does not: with 2 places free, an
        // unworn piece gives room for 3 and a worn one for 2.
        int room = GetStorageRemainingCapacity() + (isWorn || isWornInWall ? 0 : 1);
        if (room < 1)
        {
            ToastManager.Say(StorageFullLocalizationKey);
            return false;
        }
        // The upper bound of Next is exclusive, so the 1 added lets 5 be drawn.
        int count = (random ?? GameRandom.Source).Next(DismantleRewardMinCount, DismantleRewardMaxCount + 1);
        if (room < count)
        {
            ToastManager.Say(StorageFullLocalizationKey);
            count = room;
        }

        List<GearStorageCreateArgs> outputs = [];
        List<RewardDisplayData> shown = [];
        for (int i = 0; i < count; i++)
        {
            // Nothing is stored yet, so one unsuitable draw ends the whole attempt with the old
            // piece still in place.
            if (!AllBattleGear.TryGetRandomByRarity(lower, out BattleGearData? part, random) || !CanAcquireGear(part!.Name, lower, null)
                || GearCatalog.GetEntry(part.Name) == null || !part.icon.IsValid) return false;
            outputs.Add(new GearStorageCreateArgs { gearName = part.Name, rarity = lower, qualityPercent = AllBattleGear.RollQualityPercent(random) });
            shown.Add(new RewardDisplayData(part.Name, part.icon, lower, 1, showQuantity: false, showShard: false));
        }
        if (!userdata.storage.TryReplaceGearWithGears(instanceId, outputs, out List<UserGearArgs> added, random)) return false;

        userdata.UnequipInstance(instanceId);
        MarkGearSeen(instanceId);
        foreach (UserGearArgs part in added) MarkGearNew(part);
        if (isWorn) NotifyLoadoutChanged(GearTab.Unit, [data.gearType], "", affectsUnitVisual: true);
        else if (isWornInWall) NotifyLoadoutChanged(GearTab.Wall, [data.gearType], "", affectsUnitVisual: false);
        RaiseStorageChanged(added[^1].instanceId!);
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, added[^1].instanceId);
        rewards.Show(shown, RewardViewType.Overlay, 0, null, onRewardOpened);
        return true;
    }
}
