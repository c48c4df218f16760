namespace HammerHatch.Gear;

/// <summary>What came out of a piece that was taken apart.</summary>
/// <param name="Parts">The new pieces.</param>
/// <param name="IsCutShort">There would have been more, but the bag is full.</param>
/// <param name="Change">Set where the piece was worn.</param>
public sealed record GearDismantled(List<UserGearArgs> Parts, bool IsCutShort, GearLoadoutChange? Change);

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
                && ++counts[RarityUtility.GetGearIndex(gear.rarity)] >= GearSystem.MergeRequiredCount && CanMerge(table, gear.rarity)) return true;
        return false;
    }

    /// <summary>Whether a piece is one of five that could be merged, those in the bag counted with it.</summary>
    public static bool IsOneOfFive(UserGear record, GearTable table, UserGearArgs piece) => CanMerge(table, piece.rarity)
        && GearRules.ListBag(record, table).Count(other => other.userGear is { isLocked: false } gear && gear.rarity == piece.rarity && gear.instanceId != piece.instanceId) + 1 >= GearSystem.MergeRequiredCount;

    /// <summary>Merges exactly five unlocked pieces of one rarity out of the bag; nothing of them passes on.</summary>
    /// <returns>The new piece, or null.</returns>
    public static UserGearArgs? Merge(UserGear record, GearTable table, IReadOnlyList<string?>? instanceIds, Random random)
    {
        if (instanceIds is not { Count: GearSystem.MergeRequiredCount }) return null;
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
