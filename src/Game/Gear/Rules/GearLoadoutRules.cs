namespace HammerHatch.Gear;

/// <summary>What was put on or taken off, for those who have to be told.</summary>
/// <param name="Tab">Of which set.</param>
/// <param name="Types">The places that changed.</param>
/// <param name="InstanceIds">What was put on, with commas between; "" where a place was emptied.</param>
/// <param name="IsSeen">The hero looks different now.</param>
public sealed record GearLoadoutChange(GearTab Tab, BattleGearType[] Types, string InstanceIds, bool IsSeen);

/// <summary>What is worn, and what would be better.</summary>
public static class GearLoadoutRules
{
    public static GearStorageEntry? FindWorn(UserGear record, GearTable table, GearTab tab, BattleGearType gearType) =>
        record.GetLoadout(tab).TryGetEquippedInstanceId(gearType, out string? id) ? GearRules.Find(record, table, id, isEquipped: true) : null;

    /// <summary>Puts a piece on. What was there goes into the bag, which must have room for it.</summary>
    public static GearOutcome Equip(UserGear record, GearTable table, GearTab tab, string? instanceId, out GearLoadoutChange? change)
    {
        change = null;
        if (GearRules.Find(record, table, instanceId) is not { } piece || !GearFormula.TryCalculate(piece.gearData, piece.userGear, out _)) return GearOutcome.Refused;
        BattleGearType type = piece.gearData.gearType;
        UserGearLoadout target = record.GetLoadout(tab);
        int room = record.IsWorn(instanceId) ? 0 : -1;
        if (target.TryGetEquippedInstanceId(type, out string? displaced) && displaced != instanceId && !OtherThan(record, tab).ContainsInstance(displaced)) room++;
        if (GearRules.RoomIn(record, table) < room) return GearOutcome.BagFull;

        change = new GearLoadoutChange(tab, [type], instanceId!, tab == GearTab.Unit || record.GetLoadout(GearTab.Unit).ContainsInstance(instanceId));
        record.UnequipInstance(instanceId);
        target.Equip(type, instanceId);
        return GearOutcome.Done;
    }

    public static GearOutcome Unequip(UserGear record, GearTable table, GearTab tab, BattleGearType gearType, out GearLoadoutChange? change)
    {
        change = null;
        if (!record.GetLoadout(tab).TryGetEquippedInstanceId(gearType, out string? id)) return GearOutcome.Refused;
        if (!OtherThan(record, tab).ContainsInstance(id) && GearRules.RoomIn(record, table) < 1) return GearOutcome.BagFull;
        record.GetLoadout(tab).Unequip(gearType);
        change = new GearLoadoutChange(tab, [gearType], "", tab == GearTab.Unit);
        return GearOutcome.Done;
    }

    /// <summary>Whether something in the bag belongs into a place of the hero's that is empty.</summary>
    public static bool CanFillPlace(UserGear record, GearTable table) =>
        GearRules.ListBag(record, table).Exists(piece => ForgeRules.Types.Contains(piece.gearData.gearType) && record.GetWornId(piece.gearData.gearType).Length == 0);

    /// <summary>The best piece of each type in the bag, as far as it beats what is worn.</summary>
    /// <param name="strengthOf">How strong the hero is in a set; null to judge by the pieces alone.</param>
    public static List<GearStorageEntry> ListBetter(UserGear record, GearTable table, GearTab tab, Func<BattleGearRuntimeSnapshot, long>? strengthOf = null)
    {
        OrderedDictionary<BattleGearType, GearStorageEntry> best = [];
        foreach (GearStorageEntry entry in GearRules.ListBag(record, table))
        {
            if (!GearFormula.TryCalculate(entry.gearData, entry.userGear, out _)) continue;
            BattleGearType type = entry.gearData.gearType;
            if (!best.TryGetValue(type, out GearStorageEntry? kept) || CompareForWearing(entry, kept) > 0) best[type] = entry;
        }
        List<GearStorageEntry> better = [.. best.Values.Where(entry => IsBetter(record, table, tab, entry))];
        if (strengthOf != null && tab == GearTab.Unit) LeaveOutWeakening(better, record, table, strengthOf);
        return better;
    }

    /// <summary>A slow weapon may be the better one and yet make its wearer weaker, since he strikes with his own strength less often.</summary>
    private static void LeaveOutWeakening(List<GearStorageEntry> better, UserGear record, GearTable table, Func<BattleGearRuntimeSnapshot, long> strengthOf)
    {
        UserGearLoadout worn = record.GetLoadout(GearTab.Unit);
        long strength = strengthOf(BattleGearRuntimeSnapshot.Of(record, table));
        better.RemoveAll(piece =>
        {
            UserGearLoadout tried = worn.With(piece.gearData.gearType, piece.userGear.instanceId);
            long then = strengthOf(BattleGearRuntimeSnapshot.Of(record, table, tried));
            if (then < strength) return true;
            (worn, strength) = (tried, then);
            return false;
        });
    }

    /// <summary>Puts on all that is better; null where nothing is.</summary>
    public static GearLoadoutChange? EquipBetter(UserGear record, GearTable table, GearTab tab, Func<BattleGearRuntimeSnapshot, long>? strengthOf = null)
    {
        List<GearStorageEntry> better = ListBetter(record, table, tab, strengthOf);
        if (better.Count == 0) return null;
        better.Sort(static (left, right) => left.gearData.gearType.CompareTo(right.gearData.gearType));
        foreach (GearStorageEntry entry in better) record.GetLoadout(tab).Equip(entry.gearData.gearType, entry.userGear.instanceId);
        return new GearLoadoutChange(tab, [.. better.Select(entry => entry.gearData.gearType)], string.Join(',', better.Select(entry => entry.userGear.instanceId)), tab == GearTab.Unit);
    }

    /// <summary>Whether a piece would make its wearer stronger.</summary>
    public static bool IsBetter(UserGear record, GearTable table, GearTab tab, GearStorageEntry candidate) =>
        FindWorn(record, table, tab, candidate.gearData.gearType) is { } worn
            ? TryCompare(candidate, worn, out int comparison) && comparison > 0
            : GearFormula.TryCalculatePower(candidate.gearData, candidate.userGear, out _);

    /// <summary>Compares the power of two pieces; false where one has none.</summary>
    public static bool TryCompare(GearStorageEntry? left, GearStorageEntry? right, out int comparison)
    {
        comparison = 0;
        if (!GearFormula.TryCalculatePower(left?.gearData, left?.userGear, out int leftPower)
            || !GearFormula.TryCalculatePower(right?.gearData, right?.userGear, out int rightPower)) return false;
        comparison = leftPower.CompareTo(rightPower);
        return true;
    }

    private static UserGearLoadout OtherThan(UserGear record, GearTab tab) => record.GetLoadout(tab == GearTab.Wall ? GearTab.Unit : GearTab.Wall);

    private static int CompareForWearing(GearStorageEntry left, GearStorageEntry right)
    {
        if (TryCompare(left, right, out int order) && order != 0) return order;
        order = RarityUtility.Compare(left.userGear.rarity, right.userGear.rarity);
        if (order == 0) order = left.userGear.level.CompareTo(right.userGear.level);
        return order != 0 ? order : string.CompareOrdinal(right.userGear.instanceId, left.userGear.instanceId);
    }
}
