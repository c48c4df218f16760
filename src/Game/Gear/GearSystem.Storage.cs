using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// The bag: what is owned and not worn, and how new pieces get in.
public sealed partial class GearSystem
{
    /// <summary>Places in the bag; what is worn takes none.</summary>
    public int GetStorageCapacity()
    {
        EnsureUserDataReady();
        return userdata.storageCapacityBonus > int.MaxValue - BaseStorageCapacity ? int.MaxValue : BaseStorageCapacity + userdata.storageCapacityBonus;
    }

    public int GetStorageCount()
    {
        EnsureUserDataReady();
        int count = 0;
        foreach (string id in userdata.storage.Entries.Keys)
            if (!IsWorn(id)) count++;
        return count;
    }

    public int GetStorageRemainingCapacity() => Math.Max(0, GetStorageCapacity() - GetStorageCount());

    /// <summary>What lies in the bag, the best first. Both sets share it.</summary>
    public List<GearStorageEntry> GetStorageEntries(GearTab tab)
    {
        EnsureUserDataReady();
        List<GearStorageEntry> entries = [];
        foreach (string id in userdata.storage.Entries.Keys)
            if (!IsWorn(id) && FindEntry(id, isEquipped: false) is { } entry) entries.Add(entry);
        entries.Sort(CompareStorageOrder);
        return entries;
    }

    public bool IsGearEquippedInAnyLoadout(string? instanceId)
    {
        EnsureUserDataReady();
        return IsWorn(instanceId);
    }

    public UserGearArgs? GetUserGearArgs(string? instanceId)
    {
        EnsureUserDataReady();
        return userdata.storage.GetGearArgs(instanceId);
    }

    public bool TryGetBattleGearRuntimeData(string? instanceId, [NotNullWhen(true)] out BattleGearData? gearData, [NotNullWhen(true)] out UserGearArgs? userGearArgs)
    {
        EnsureUserDataReady();
        GearStorageEntry? entry = FindEntry(instanceId, isEquipped: false);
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
        EnsureUserDataReady();
        if (amount < 1 || userdata.storageCapacityBonus > int.MaxValue - amount) return false;
        userdata.storageCapacityBonus += amount;
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_STORAGE_CAPACITY_CHANGED, new GearStorageCapacityChangedArgs { capacity = GetStorageCapacity(), used = GetStorageCount() });
        ActionControl.OnTriggerAction(ActionGearStorageUpdate, userdata.storageCapacityBonus.ToString(CultureInfo.InvariantCulture));
        return true;
    }

    /// <summary>Puts a new piece into the bag; its affixes are left to chance.</summary>
    public bool TryAcquireGear(string? gearName, Rarity rarity, out UserGearArgs? acquiredGear, Random? random)
    {
        acquiredGear = null;
        if (!CanAcquireGear(gearName, rarity, null)) return false;
        if (GetStorageRemainingCapacity() < 1)
        {
            ToastManager.Say(StorageFullLocalizationKey);
            return false;
        }
        acquiredGear = userdata.storage.AddGear(gearName, rarity, 0, random);
        if (acquiredGear == null) return false;
        NotifyAcquiredGears([acquiredGear], triggerSaveAction: true);
        return true;
    }

    public bool TryRollAndAcquireGear(Rarity rarity, out UserGearArgs? acquiredGear, Random? random)
    {
        acquiredGear = null;
        return RarityUtility.IsDefined(rarity) && AllBattleGear.TryGetRandomByRarity(rarity, out BattleGearData? data, random)
            && TryAcquireGear(data!.Name, rarity, out acquiredGear, random);
    }

    /// <summary>
    /// Takes in rewards. One that cannot be is a reason to refuse all; where the bag is too full, those that find room come in, and
    /// the player is told.
    /// </summary>
    public bool TryAcquireGears(IReadOnlyList<GearRewardArgs>? rewards, out List<UserGearArgs> acquiredGears, bool notifyChanges)
    {
        acquiredGears = [];
        if (rewards == null) return false;
        if (rewards.Count == 0) return true;
        foreach (GearRewardArgs? reward in rewards)
            if (reward == null || !CanAcquireGear(reward.gearName, reward.rarity, reward.attributes)) return false;

        int count = Math.Min(rewards.Count, GetStorageRemainingCapacity());
        if (count < rewards.Count) ToastManager.Say(StorageFullLocalizationKey);
        for (int i = 0; i < count; i++)
        {
            if (userdata.storage.AddGear(rewards[i].gearName, rewards[i].rarity, 0, null, configuredAttributes: rewards[i].attributes) is { } gear)
            {
                acquiredGears.Add(gear);
                continue;
            }
            foreach (UserGearArgs undone in acquiredGears) userdata.storage.RemoveGear(undone.instanceId);
            acquiredGears.Clear();
            return false;
        }
        if (notifyChanges) NotifyAcquiredGears(acquiredGears, triggerSaveAction: true);
        return true;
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

    /// <summary>Whether a piece with such affixes can exist.</summary>
    private static bool CanAcquireGear(string? gearName, Rarity rarity, IReadOnlyList<UserAttributeValue?>? configuredAttributes)
    {
        if (string.IsNullOrEmpty(gearName) || !RarityUtility.IsDefined(rarity) || AllBattleGear.dictData?.GetValueOrDefault(gearName) is not { } data
            || !data.SupportsRarity(rarity) || !data.TryGetMainAttribute(out _)) return false;
        if (configuredAttributes == null) return true;
        if (configuredAttributes.Count > UserAttributeValue.MaxConfiguredCount) return false;
        HashSet<string> names = new(StringComparer.Ordinal);
        return configuredAttributes.All(entry => entry != null && entry.TryResolve(out AttributeData? attribute, out _)
            && AttributeUtility.IsGearAffix(attribute!.attributeType) && names.Add(entry.attributeName!));
    }

    private static int CompareStorageOrder(GearStorageEntry left, GearStorageEntry right)
    {
        int order = RarityUtility.Compare(right.userGear.rarity, left.userGear.rarity);
        if (order == 0) order = right.userGear.level.CompareTo(left.userGear.level);
        if (order == 0) order = right.isEquipped.CompareTo(left.isEquipped);
        if (order == 0) order = left.gearData.gearType.CompareTo(right.gearData.gearType);
        if (order == 0) order = string.CompareOrdinal(left.userGear.gearName, right.userGear.gearName);
        return order != 0 ? order : string.CompareOrdinal(left.userGear.instanceId, right.userGear.instanceId);
    }

    private static bool IsWorn(string? instanceId) =>
        userdata.GetLoadout(GearTab.Unit).ContainsInstance(instanceId) || userdata.GetLoadout(GearTab.Wall).ContainsInstance(instanceId);

    private static GearStorageEntry? FindEntry(string? instanceId, bool isEquipped) =>
        userdata.storage.GetGearArgs(instanceId) is { gearName: not null } gear && AllBattleGear.dictData?.GetValueOrDefault(gear.gearName) is { } data
            ? new GearStorageEntry { gearData = data, userGear = gear, isEquipped = isEquipped }
            : null;

    private static void RaiseStorageChanged(string instanceId) =>
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_STORAGE_CHANGED, new GearStorageChangedArgs { instanceId = instanceId });
}
