/*
 * Merges five distinct, unlocked, unworn pieces of one rarity into a random piece of the next.
 * CanMergeAnyGear is a quick look at one tab's entries, while TryMergeGears checks the chosen ids
 * itself and asks the storage for the swap only after those checks pass. The seen marks and the
 * acquisition notice follow the swap.
 */
namespace HammerHatch.Gear;

// Five pieces of a rarity become one of the next.
public sealed partial class GearSystem
{
    public const int MergeRequiredCount = 5;

    public static bool TryGetNextRarity(Rarity sourceRarity, out Rarity targetRarity) => RarityUtility.TryGetNext(sourceRarity, out targetRarity);

    public bool CanMergeRarity(Rarity sourceRarity) => TryGetNextRarity(sourceRarity, out Rarity next) && AllBattleGear.GetByRarity(next).Count > 0;

    /// <summary>Whether five pieces in the bag could become one.</summary>
    public bool CanMergeAnyGear(GearTab tab)
    {
        // One counter per gear rarity, indexed by GetGearIndex; the scan stops at the first rarity
        // that reaches five and can also be merged.
        Span<int> counts = stackalloc int[RarityUtility.GearRarityCount];
        foreach (GearStorageEntry entry in GetStorageEntries(tab))
            if (!entry.userGear.isLocked && ++counts[RarityUtility.GetGearIndex(entry.userGear.rarity)] >= MergeRequiredCount && CanMergeRarity(entry.userGear.rarity)) return true;
        return false;
    }

    /// <summary>Merges exactly five unlocked pieces of one rarity out of the bag; nothing of them passes on.</summary>
    public bool TryMergeGears(IReadOnlyList<string?>? instanceIds, out UserGearArgs? mergedGear, Random? random)
    {
        mergedGear = null;
        if (instanceIds is not { Count: MergeRequiredCount }) return false;
        Rarity rarity = Rarity.None;
        HashSet<string> seen = new(StringComparer.Ordinal);
        foreach (string? id in instanceIds)
        {
            // Adding to seen rejects a repeated id, and rarity stays None until the first piece
            // sets what the other four must match.
            if (!TryGetBattleGearRuntimeData(id, out BattleGearData? data, out UserGearArgs? gear) || !seen.Add(id!) || !data.SupportsRarity(gear.rarity)
                || gear.isLocked || IsWorn(id) || rarity != Rarity.None && gear.rarity != rarity) return false;
            rarity = gear.rarity;
        }
        // The replacement stands last in the chain, so a failed draw leaves all five pieces
        // stored.
        if (!TryGetNextRarity(rarity, out Rarity next) || !AllBattleGear.TryGetRandomByRarity(next, out BattleGearData? result, random) || !result!.TryGetMainAttribute(out _)
            || !userdata.storage.TryReplaceGears(instanceIds, result.Name, next, out mergedGear, random)) return false;
        foreach (string id in seen) MarkGearSeen(id);
        NotifyAcquiredGears([mergedGear], triggerSaveAction: true);
        return true;
    }
}
