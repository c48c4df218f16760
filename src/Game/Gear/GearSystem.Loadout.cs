using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// What is worn, and what would be better.
public sealed partial class GearSystem
{
    public const string StarterLoadoutCompleteSequenceId = "plot_seq_ftue_003_gear_complete";

    /// <summary>Changes whenever something is put on or taken off.</summary>
    public int LoadoutVersion { get; set; }

    public bool TryGetLoadoutEntry(GearTab tab, BattleGearType gearType, [NotNullWhen(true)] out GearStorageEntry? entry)
    {
        EnsureUserDataReady();
        entry = userdata.GetLoadout(tab).TryGetEquippedInstanceId(gearType, out string? id) ? FindEntry(id, isEquipped: true) : null;
        return entry != null;
    }

    /// <summary>Whether the hero wears something in all five places that the anvil serves.</summary>
    public static bool HasCompleteUnitLoadout() =>
        userdata?.unitLoadout is { } worn && Array.TrueForAll(ForgeGearTypeRollOrder, type => worn.TryGetEquippedInstanceId(type, out _));

    /// <summary>Puts a piece on. What was there goes into the bag, which must have room for it.</summary>
    public bool TryEquipGear(GearTab tab, string? instanceId)
    {
        if (!TryGetBattleGearRuntimeData(instanceId, out BattleGearData? data, out UserGearArgs? gear) || !GearFormula.TryCalculate(data, gear, out _)) return false;
        UserGearLoadout target = userdata.GetLoadout(tab), other = userdata.GetLoadout(tab == GearTab.Wall ? GearTab.Unit : GearTab.Wall);
        int room = IsWorn(instanceId) ? 0 : -1;
        if (target.TryGetEquippedInstanceId(data.gearType, out string? displaced) && displaced != instanceId && !other.ContainsInstance(displaced)) room++;
        if (GetStorageRemainingCapacity() < room)
        {
            ToastManager.Say(StorageFullLocalizationKey);
            return false;
        }
        bool affectsUnitVisual = tab == GearTab.Unit || userdata.GetLoadout(GearTab.Unit).ContainsInstance(instanceId);
        userdata.UnequipInstance(instanceId);
        target.Equip(data.gearType, instanceId);
        NotifyLoadoutChanged(tab, [data.gearType], instanceId!, affectsUnitVisual);
        return true;
    }

    public bool TryUnequipGear(GearTab tab, BattleGearType gearType)
    {
        EnsureUserDataReady();
        UserGearLoadout worn = userdata.GetLoadout(tab), other = userdata.GetLoadout(tab == GearTab.Wall ? GearTab.Unit : GearTab.Wall);
        if (!worn.TryGetEquippedInstanceId(gearType, out string? id)) return false;
        if (!other.ContainsInstance(id) && GetStorageRemainingCapacity() < 1)
        {
            ToastManager.Say(StorageFullLocalizationKey);
            return false;
        }
        worn.Unequip(gearType);
        NotifyLoadoutChanged(tab, [gearType], "", tab == GearTab.Unit);
        return true;
    }

    public bool CanQuickEquip(GearTab tab) => GetQuickEquipReplacements(tab).Count > 0;

    /// <summary>The best piece of each type in the bag, as far as it beats what is worn.</summary>
    public List<GearStorageEntry> GetQuickEquipReplacements(GearTab tab)
    {
        OrderedDictionary<BattleGearType, GearStorageEntry> best = [];
        foreach (GearStorageEntry entry in GetStorageEntries(tab))
        {
            if (!GearFormula.TryCalculate(entry.gearData, entry.userGear, out _)) continue;
            BattleGearType type = entry.gearData.gearType;
            if (!best.TryGetValue(type, out GearStorageEntry? kept) || CompareForQuickEquip(entry, kept) > 0) best[type] = entry;
        }
        return [.. best.Values.Where(entry => ShouldShowGearUp(tab, entry))];
    }

    /// <summary>Puts on all that is better.</summary>
    public bool TryQuickEquip(GearTab tab, out int equippedCount)
    {
        List<GearStorageEntry> better = GetQuickEquipReplacements(tab);
        equippedCount = better.Count;
        if (better.Count == 0) return false;
        better.Sort(static (left, right) => left.gearData.gearType.CompareTo(right.gearData.gearType));
        foreach (GearStorageEntry entry in better) userdata.GetLoadout(tab).Equip(entry.gearData.gearType, entry.userGear.instanceId);
        NotifyLoadoutChanged(tab, [.. better.Select(entry => entry.gearData.gearType)], string.Join(',', better.Select(entry => entry.userGear.instanceId)), tab == GearTab.Unit);
        return true;
    }

    /// <summary>Compares the power of two pieces; false where one has none.</summary>
    public bool TryCompareGearAbility(GearStorageEntry? left, GearStorageEntry? right, out int comparison)
    {
        comparison = 0;
        if (!GearFormula.TryCalculatePower(left?.gearData, left?.userGear, out int leftPower)
            || !GearFormula.TryCalculatePower(right?.gearData, right?.userGear, out int rightPower)) return false;
        comparison = leftPower.CompareTo(rightPower);
        return true;
    }

    /// <summary>Whether a piece would make its wearer stronger.</summary>
    public bool ShouldShowGearUp(GearTab tab, GearStorageEntry? candidate)
    {
        if (candidate == null) return false;
        return TryGetLoadoutEntry(tab, candidate.gearData.gearType, out GearStorageEntry? worn)
            ? TryCompareGearAbility(candidate, worn, out int comparison) && comparison > 0
            : GearFormula.TryCalculatePower(candidate.gearData, candidate.userGear, out _);
    }

    private int CompareForQuickEquip(GearStorageEntry left, GearStorageEntry right)
    {
        if (TryCompareGearAbility(left, right, out int order) && order != 0) return order;
        order = RarityUtility.Compare(left.userGear.rarity, right.userGear.rarity);
        if (order == 0) order = left.userGear.level.CompareTo(right.userGear.level);
        return order != 0 ? order : string.CompareOrdinal(right.userGear.instanceId, left.userGear.instanceId);
    }

    /// <param name="instanceIds">What was put on, with commas between; "" where a place was emptied.</param>
    private void NotifyLoadoutChanged(GearTab tab, BattleGearType[] gearTypes, string instanceIds, bool affectsUnitVisual)
    {
        LoadoutVersion++;
        // Without this the anvil could hold the player again later.
        if (tab == GearTab.Unit) CheckStarterLoadoutComplete();
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, new GearLoadoutChangedArgs
        {
            tab = tab, gearType = gearTypes[0], instanceId = gearTypes.Length == 1 ? instanceIds : "", changedGearTypes = gearTypes, affectsUnitVisual = affectsUnitVisual,
        });
        ActionControl.OnTriggerAction(ActionGearLoadoutUpdate, instanceIds);
    }

    /// <summary>Once in a save's life: the hero wears all five pieces, and the story goes on.</summary>
    private static void CheckStarterLoadoutComplete()
    {
        if (userdata.hasQueuedStarterLoadoutCompleteSequence || userdata.HasPendingStarterForgeGuarantee() || !HasCompleteUnitLoadout()
            || !SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue)) return;
        if (!queue.HasPendingPlotSequence(StarterLoadoutCompleteSequenceId)
            && !queue.AddPlotSeq(StarterLoadoutCompleteSequenceId, SequenceTriggerPhase.HomeUIReady, true)) return;
        userdata.hasQueuedStarterLoadoutCompleteSequence = true;
        ModeHomeControl.MarkCurrentPagePresentationReady(UIName);
    }
}
