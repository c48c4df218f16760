using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;

namespace HammerHatch.Gear;

// What is worn, and what would be better.
public sealed partial class GearSystem
{
    public const string StarterLoadoutCompleteSequenceId = "plot_seq_ftue_003_gear_complete";

    /// <summary>How strong the hero is in a set, with all else that makes him strong. Whoever counts that fills it.</summary>
    public static Func<BattleGearRuntimeSnapshot, long>? StrengthOf { get; set; }

    /// <summary>Changes whenever something is put on or taken off.</summary>
    public int LoadoutVersion { get; set; }

    public bool TryGetLoadoutEntry(GearTab tab, BattleGearType gearType, [NotNullWhen(true)] out GearStorageEntry? entry) =>
        (entry = GearLoadoutRules.FindWorn(Record, Table, tab, gearType)) != null;

    /// <inheritdoc cref="ForgeRules.IsSetComplete"/>
    public static bool HasCompleteUnitLoadout() => userdata != null && ForgeRules.IsSetComplete(userdata);

    /// <inheritdoc cref="GearLoadoutRules.Equip"/>
    public bool TryEquipGear(GearTab tab, string? instanceId) => Tell(GearLoadoutRules.Equip(Record, Table, tab, instanceId, out GearLoadoutChange? change), change);

    public bool TryUnequipGear(GearTab tab, BattleGearType gearType) => Tell(GearLoadoutRules.Unequip(Record, Table, tab, gearType, out GearLoadoutChange? change), change);

    public bool CanQuickEquip(GearTab tab) => GetQuickEquipReplacements(tab).Count > 0;

    /// <inheritdoc cref="GearLoadoutRules.ListBetter"/>
    public List<GearStorageEntry> GetQuickEquipReplacements(GearTab tab) => GearLoadoutRules.ListBetter(Record, Table, tab, StrengthOf);

    /// <summary>Puts on all that is better; the hero never becomes weaker by it.</summary>
    public bool TryQuickEquip(GearTab tab, out int equippedCount)
    {
        GearLoadoutChange? change = GearLoadoutRules.EquipBetter(Record, Table, tab, StrengthOf);
        equippedCount = change?.Types.Length ?? 0;
        if (change != null) NotifyLoadoutChanged(change);
        return change != null;
    }

    /// <inheritdoc cref="GearLoadoutRules.TryCompare"/>
    public bool TryCompareGearAbility(GearStorageEntry? left, GearStorageEntry? right, out int comparison) => GearLoadoutRules.TryCompare(left, right, out comparison);

    /// <inheritdoc cref="GearLoadoutRules.IsBetter"/>
    public bool ShouldShowGearUp(GearTab tab, GearStorageEntry? candidate) => candidate != null && GearLoadoutRules.IsBetter(Record, Table, tab, candidate);

    /// <summary>What both sets hold and change at this moment. The battle adds the mount.</summary>
    public BattleGearRuntimeSnapshot BuildBattleGearRuntimeSnapshot() => BattleGearRuntimeSnapshot.Of(Record, Table);

    private void NotifyLoadoutChanged(GearLoadoutChange change)
    {
        LoadoutVersion++;
        // Without this the anvil could hold the player again later.
        if (change.Tab == GearTab.Unit) CheckStarterLoadoutComplete();
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, new GearLoadoutChangedArgs
        {
            tab = change.Tab, gearType = change.Types[0], instanceId = change.Types.Length == 1 ? change.InstanceIds : "", changedGearTypes = change.Types, affectsUnitVisual = change.IsSeen,
        });
        ActionControl.OnTriggerAction(ActionGearLoadoutUpdate, change.InstanceIds);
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
