using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Gear;

// The bag: what is owned and not worn, and how new pieces get in.
public sealed partial class GearSystem
{
    /// <summary>Places in the bag, unless the table says otherwise.</summary>
    public const int BaseStorageCapacity = 100;

    private readonly HashSet<string> newGearInstanceIds = new(StringComparer.Ordinal);

    /// <inheritdoc cref="GearRules.CapacityOf"/>
    public int GetStorageCapacity() => GearRules.CapacityOf(Record, Table);

    public int GetStorageCount() => GearRules.CountOf(Record);

    public int GetStorageRemainingCapacity() => GearRules.RoomIn(Record, Table);

    /// <summary>What lies in the bag, the best first. Both sets share it.</summary>
    public List<GearStorageEntry> GetStorageEntries(GearTab tab) => GearRules.ListBag(Record, Table);

    public bool IsGearEquippedInAnyLoadout(string? instanceId) => Record.IsWorn(instanceId);

    public UserGearArgs? GetUserGearArgs(string? instanceId) => Record.storage.GetGearArgs(instanceId);

    public bool TryGetBattleGearRuntimeData(string? instanceId, [NotNullWhen(true)] out BattleGearData? gearData, [NotNullWhen(true)] out UserGearArgs? userGearArgs)
    {
        GearStorageEntry? entry = GearRules.Find(Record, Table, instanceId);
        (gearData, userGearArgs) = (entry?.gearData, entry?.userGear);
        return entry != null;
    }

    /// <summary>What a piece changes about its wearer.</summary>
    public List<AttributeModifierEntry> GetGearModifiers(string? instanceId)
    {
        List<AttributeModifierEntry> modifiers = [];
        if (TryGetBattleGearRuntimeData(instanceId, out BattleGearData? data, out UserGearArgs? gear) && !GearFormula.TryCreateModifiers(data, gear, modifiers)) modifiers.Clear();
        return modifiers;
    }

    /// <summary>Whether the player has not looked at a piece yet.</summary>
    public bool IsGearNew(string? instanceId) => !string.IsNullOrEmpty(instanceId) && newGearInstanceIds.Contains(instanceId);

    public void MarkGearNew(UserGearArgs? gear)
    {
        if (!string.IsNullOrEmpty(gear?.instanceId)) newGearInstanceIds.Add(gear.instanceId);
    }

    public void MarkGearSeen(string? instanceId)
    {
        if (!string.IsNullOrEmpty(instanceId)) newGearInstanceIds.Remove(instanceId);
    }

    /// <summary>Keeps a piece from being sold, merged or taken apart, or lets it go again. It can be worn all the same.</summary>
    public bool TrySetGearLocked(string? instanceId, bool isLocked, bool notifyStorageChanged)
    {
        if (GetUserGearArgs(instanceId) is not { } gear) return false;
        if (gear.isLocked == isLocked) return true;
        gear.isLocked = isLocked;
        if (notifyStorageChanged) RaiseStorageChanged(instanceId!);
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, instanceId);
        return true;
    }

    public bool TryIncreaseStorageCapacity(int amount)
    {
        if (amount < 1 || Record.storageCapacityBonus > int.MaxValue - amount) return false;
        userdata.storageCapacityBonus += amount;
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_STORAGE_CAPACITY_CHANGED, new GearStorageCapacityChangedArgs { capacity = GetStorageCapacity(), used = GetStorageCount() });
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, userdata.storageCapacityBonus.ToString(CultureInfo.InvariantCulture));
        return true;
    }

    /// <summary>Puts a new piece into the bag; its affixes are left to chance.</summary>
    public bool TryAcquireGear(string? gearName, Rarity rarity, out UserGearArgs? acquiredGear, Random? random)
    {
        Tell(GearRules.Acquire(Record, Table, [new GearRewardArgs(gearName ?? "", rarity)], random ?? GameRandom.Source, out List<UserGearArgs> acquired));
        NotifyAcquiredGears(acquired, triggerSaveAction: true);
        acquiredGear = acquired.FirstOrDefault();
        return acquiredGear != null;
    }

    public bool TryRollAndAcquireGear(Rarity rarity, out UserGearArgs? acquiredGear, Random? random)
    {
        acquiredGear = null;
        return Table.Draw(rarity, random ?? GameRandom.Source) is { } data && TryAcquireGear(data.Name, rarity, out acquiredGear, random);
    }

    /// <summary>
    /// Takes in rewards. One that cannot be is a reason to refuse all; where the bag is too full, those that find room come in, and
    /// the player is told.
    /// </summary>
    public bool TryAcquireGears(IReadOnlyList<GearRewardArgs>? rewards, out List<UserGearArgs> acquiredGears, bool notifyChanges)
    {
        acquiredGears = [];
        if (rewards == null) return false;
        GearOutcome outcome = GearRules.Acquire(Record, Table, rewards, GameRandom.Source, out acquiredGears);
        Tell(outcome);
        if (notifyChanges) NotifyAcquiredGears(acquiredGears, triggerSaveAction: true);
        return outcome != GearOutcome.Refused;
    }

    /// <summary>Tells the game about new pieces.</summary>
    public void NotifyAcquiredGears(IReadOnlyList<UserGearArgs?>? acquiredGears, bool triggerSaveAction)
    {
        string last = "";
        foreach (UserGearArgs? gear in acquiredGears ?? [])
        {
            if (string.IsNullOrEmpty(gear?.instanceId)) continue;
            MarkGearNew(gear);
            RaiseStorageChanged(last = gear.instanceId);
        }
        if (triggerSaveAction && last.Length > 0) ActionControl.OnTriggerAction(ActionGearStorageUpdate, last);
    }

    private static void RaiseStorageChanged(string instanceId) =>
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_STORAGE_CHANGED, new GearStorageChangedArgs { instanceId = instanceId });
}
