namespace HammerHatch.Gear;

/// <summary>What came out of a piece that was taken apart.</summary>
/// <param name="Parts">The new pieces.</param>
/// <param name="IsCutShort">There would have been more, but the bag is full.</param>
/// <param name="Change">Set where the piece was worn.</param>
public sealed record GearDismantled(List<UserGearArgs> Parts, bool IsCutShort, GearLoadoutChange? Change);

/// <summary>What somebody does with a piece who knows his gear.</summary>
public enum GearAdvice
{
    Sell = 0,

    /// <summary>Into the bag, until five of its rarity are there.</summary>
    Keep = 1,

    Wear = 2,
}

/// <summary>Pieces for other pieces: five become one of the next rarity, one becomes several of the rarity below.</summary>
public static class GearExchangeRules
{
    public static bool CanMerge(GearTable table, Rarity rarity) => RarityUtility.TryGetNext(rarity, out Rarity next) && table.ByRarity.TryGetValue(next, out List<BattleGearData>? rows) && rows.Count > 0;

    /// <summary>Whether five pieces in the bag could become one.</summary>
    public static bool CanMergeAny(UserGear record, GearTable table)
    {
        Span<int> counts = stackalloc int[RarityUtility.GearRarityCount];
        foreach ((string id, UserGearArgs? gear) in record.storage.Entries)
            if (gear is { isLocked: false } && table.Find(gear.gearName) != null && !record.IsWorn(id)
                && ++counts[RarityUtility.GetGearIndex(gear.rarity)] >= table.Anvil.piecesToMerge && CanMerge(table, gear.rarity)) return true;
        return false;
    }

    /// <summary>How many pieces of the bag could be merged with this one, itself counted; 0 where its rarity cannot be merged.</summary>
    public static int CountAlike(UserGear record, GearTable table, UserGearArgs piece) => !CanMerge(table, piece.rarity) ? 0
        : 1 + GearRules.ListBag(record, table).Count(other => other.userGear is { isLocked: false } gear && gear.rarity == piece.rarity && gear.instanceId != piece.instanceId);

    /// <summary>
    /// Whether the bag has room for a piece that is of use there: it makes five, or is as fine as one that the hero wears, so that
    /// merged, or taken apart and merged, it becomes something better.
    /// </summary>
    public static bool IsWorthKeeping(UserGear record, GearTable table, UserGearArgs piece) =>
        (record.storage.GetGearArgs(piece.instanceId) != null || GearRules.RoomIn(record, table) > 0)
        && (CountAlike(record, table, piece) >= table.Anvil.piecesToMerge
            || ForgeRules.Types.Any(type => GearLoadoutRules.FindWorn(record, table, GearTab.Unit, type) is not { } worn || RarityUtility.Compare(worn.userGear.rarity, piece.rarity) <= 0));

    /// <summary>What to do with a piece that was forged or taken off. Pages lead to it, and whoever plays without them asks for it.</summary>
    public static GearAdvice Advise(UserGear record, GearTable table, GearStorageEntry piece)
    {
        if (GearLoadoutRules.IsBetter(record, table, GearTab.Unit, piece)) return GearAdvice.Wear;
        return IsWorthKeeping(record, table, piece.userGear) ? GearAdvice.Keep : GearAdvice.Sell;
    }

    /// <summary>The first five pieces of the lowest rarity that has as many and can be merged; none where there are no five.</summary>
    public static List<GearStorageEntry> PickFive(GearTable table, IEnumerable<GearStorageEntry> pieces) =>
        pieces.Where(piece => !piece.userGear.isLocked && CanMerge(table, piece.userGear.rarity)).GroupBy(piece => piece.userGear.rarity)
            .Where(alike => alike.Count() >= table.Anvil.piecesToMerge).MinBy(alike => RarityUtility.GetGearIndex(alike.Key))?.Take(table.Anvil.piecesToMerge).ToList() ?? [];

    /// <summary>Merges exactly five unlocked pieces of one rarity out of the bag; nothing of them passes on.</summary>
    /// <returns>The new piece, or null.</returns>
    public static UserGearArgs? Merge(UserGear record, GearTable table, IReadOnlyList<string?>? instanceIds, Random random)
    {
        if (instanceIds?.Count != table.Anvil.piecesToMerge) return null;
        Rarity rarity = Rarity.None;
        HashSet<string> seen = new(StringComparer.Ordinal);
        foreach (string? id in instanceIds)
        {
            if (GearRules.Find(record, table, id) is not { } piece || !seen.Add(id!) || !piece.gearData.SupportsRarity(piece.userGear.rarity)
                || piece.userGear.isLocked || record.IsWorn(id) || rarity != Rarity.None && piece.userGear.rarity != rarity) return null;
            rarity = piece.userGear.rarity;
        }
        return RarityUtility.TryGetNext(rarity, out Rarity next) && table.Draw(next, random) is { } result && result.TryGetMainAttribute(out _)
            && record.storage.TryReplaceGears(instanceIds, result.Name, next, out UserGearArgs? merged, random) ? merged : null;
    }

    /// <summary>Takes a piece apart. Where the bag is too full, fewer come out.</summary>
    public static GearOutcome Dismantle(UserGear record, GearTable table, string? instanceId, Random random, out GearDismantled? result)
    {
        result = null;
        if (GearRules.Find(record, table, instanceId) is not { userGear.isLocked: false } piece || !RarityUtility.TryGetPrevious(piece.userGear.rarity, out Rarity lower))
            return GearOutcome.Refused;
        int room = GearRules.RoomIn(record, table) + (record.IsWorn(instanceId) ? 0 : 1);
        if (room < 1) return GearOutcome.BagFull;

        int wanted = random.Next(table.Anvil.fewestParts, table.Anvil.mostParts + 1);
        List<GearStorageCreateArgs> outputs = [];
        while (outputs.Count < Math.Min(wanted, room))
        {
            if (table.Draw(lower, random) is not { icon.IsValid: true } part || !GearRules.CanExist(table, part.Name, lower)) return GearOutcome.Refused;
            outputs.Add(new GearStorageCreateArgs { gearName = part.Name, rarity = lower, qualityPercent = AllBattleGear.RollQualityPercent(random) });
        }
        if (!record.storage.TryReplaceGearWithGears(instanceId, outputs, out List<UserGearArgs> parts, random)) return GearOutcome.Refused;

        BattleGearType[] type = [piece.gearData.gearType];
        GearLoadoutChange? change = record.GetLoadout(GearTab.Unit).ContainsInstance(instanceId) ? new(GearTab.Unit, type, "", IsSeen: true)
            : record.GetLoadout(GearTab.Wall).ContainsInstance(instanceId) ? new(GearTab.Wall, type, "", IsSeen: false) : null;
        record.UnequipInstance(instanceId);
        result = new GearDismantled(parts, wanted > room, change);
        return GearOutcome.Done;
    }

    /// <summary>Takes an unlocked piece out of the bag, to be sold; null where it is none.</summary>
    public static UserGearArgs? TakeOut(UserGear record, string? instanceId) =>
        !record.IsWorn(instanceId) && record.storage.GetGearArgs(instanceId) is { } gear && record.storage.RemoveGear(instanceId) ? gear : null;
}
