/*
 * Builds the gear and mount that an opponent fights with, out of what the player wears. Draw picks
 * the mount first, then goes through the unit slots in their fixed order and lets DrawPiece choose
 * an item and roll its affixes. The pieces go onto one shared snapshot, and a text summary grows
 * beside it. The Random comes from the caller, so the order and number of draws decide what a
 * seeded one yields. Where a piece cannot be made or worn, null comes back rather than a
 * half-dressed opponent.
 */
using System.Globalization;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Stats;

namespace HammerHatch.Rivals;

/// <summary>Dresses an opponent: something else of the same rarity in each place that the player fills, and a mount.</summary>
internal static class OpponentGear
{
    /// <summary>
    /// Order counts: Draw spends random numbers slot by slot, so moving an entry changes the
    /// opponent that a given random sequence yields.
    /// </summary>
    private static readonly BattleGearType[] UnitGearTypes = [BattleGearType.Weapon, BattleGearType.Helmet, BattleGearType.Armor, BattleGearType.Necklace, BattleGearType.Ring];

    /// <summary>Null where a piece has no affixes to draw, or fits nowhere.</summary>
    public static (BattleGearRuntimeSnapshot Gear, string Summary)? Draw(
        GearSystem worn, string? localMountId, BattleOpponentStrengthTier tier, bool hasBetterMount, Random random)
    {
        var snapshot = new BattleGearRuntimeSnapshot { mountId = DrawMount(localMountId, tier, hasBetterMount, random) };
        List<string> summary = [];
        if (AllBattleMount.TryGet(snapshot.mountId, out BattleMountData? mount)) summary.Add($"Mount:{snapshot.mountId}({mount.rarity})");
        foreach (BattleGearType type in UnitGearTypes)
        {
            // A skipped place costs no draws, so what the player wears also shifts the draws of
            // the later places.
            if (!worn.TryGetLoadoutEntry(GearTab.Unit, type, out GearStorageEntry? local)) continue;
            UserGearArgs? piece = DrawPiece(local, type, random, out BattleGearData data);
            if (piece == null) return null;
            if (!snapshot.TryPutOn(data, piece))
            {
                // The drawn item was refused, so the piece turns into the player's own item with
                // its quality, while rarity, level and the newly rolled affixes stay. The variable
                // data is switched too, since the retry and the summary read it.
                data = local.gearData;
                (piece.gearName, piece.qualityPercent) = (data.Name, local.userGear.ResolvedQualityPercent);
                if (!snapshot.TryPutOn(data, piece)) return null;
            }
            summary.Add(string.Create(CultureInfo.InvariantCulture, $"{type}:{data.Name}({piece.rarity} Lv.{piece.level})"));
        }
        return (snapshot, string.Join(", ", summary));
    }

    /// <summary>What he rides; nothing for who meets a player on foot.</summary>
    public static string DrawMount(string? localMountId, BattleOpponentStrengthTier tier, bool mayBeBetter, Random random)
    {
        localMountId ??= "";
        // On foot this is -1, so he walks too unless a better mount is allowed; then it rises to 0
        // and he may ride the lowest rarity.
        int allowed = GetMountRarityIndex(localMountId);
        if (mayBeBetter) allowed = Math.Min(RarityUtility.GearRarityCount - 1, allowed + 1);
        if (allowed < 0) return "";
        List<BattleMountData> candidates = AllBattleMount.GetAll().FindAll(mount =>
            mount.battlePrefab.IsValid && mount.battleMountName.Length > 0 && RarityUtility.GetGearIndex(mount.rarity) is int index && index >= 0 && index <= allowed);
        if (candidates.Count == 0) return localMountId;
        // The player's mount is left out only while there is another to choose, so a lone
        // candidate may be his own.
        if (candidates.Count > 1 && localMountId.Length > 0) candidates.RemoveAll(mount => mount.battleMountName == localMountId);
        return candidates.Count == 0 ? "" : RarityDraw.Mounts.Pick(candidates, static mount => mount.rarity, RarityDraw.AnchorOf(tier, allowed), random).battleMountName;
    }

    /// <summary>Whether somebody can ride a mount one step rarer than the player's.</summary>
    public static bool HasMountAbove(string? localMountId)
    {
        int next = Math.Min(RarityUtility.GearRarityCount - 1, GetMountRarityIndex(localMountId) + 1);
        return AllBattleMount.GetAll().Exists(mount => mount.battlePrefab.IsValid && RarityUtility.GetGearIndex(mount.rarity) == next);
    }

    /// <summary>-1 for somebody on foot.</summary>
    private static int GetMountRarityIndex(string? mountId) => AllBattleMount.TryGet(mountId, out BattleMountData? mount) ? RarityUtility.GetGearIndex(mount.rarity) : -1;

    private static UserGearArgs? DrawPiece(GearStorageEntry local, BattleGearType type, Random random, out BattleGearData data)
    {
        UserGearArgs own = local.userGear;
        List<BattleGearData> candidates = AllBattleGear.GetByRarity(own.rarity)
            .FindAll(gear => gear.gearType == type && gear.SupportsRarity(own.rarity) && gear.mainAttribute != null);
        // The player's own item stays out while others fit; if nothing fits, it is taken without a
        // draw.
        if (candidates.Count > 1) candidates.Remove(local.gearData);
        data = candidates.Count == 0 ? local.gearData : candidates[random.Next(candidates.Count)];
        if (!AffixRollUtility.TryRoll(AffixOwnerKind.Gear, own.rarity, random, out List<UserAttributeValue> affixes)) return null;
        var piece = new UserGearArgs
        {
            instanceId = string.Create(CultureInfo.InvariantCulture, $"plunder_{type}_{data.Name}_{own.rarity}_{own.level}"),
            gearName = data.Name,
            rarity = own.rarity,
            level = own.level,
            qualityPercent = data.UsesInstanceQuality ? own.ResolvedQualityPercent : UserGearArgs.DefaultQualityPercent,
            attributes = [.. affixes],
        };
        piece.EnsureAttributeValues();
        return piece;
    }
}
