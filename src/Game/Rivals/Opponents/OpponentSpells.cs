/*
 * Fills the opponent's spell loadout after the player's, with the same levels asked for, 1 at
 * least. Draw gathers the spells up to the allowed rarity, then has DrawSpell pick one for each
 * entry in turn and CreateEntry make a loadout entry of it. The picks share one pool that shrinks
 * with them, so an earlier pick narrows the later ones.
 */
using System.Globalization;
using HammerHatch.Spells;

namespace HammerHatch.Rivals;

/// <summary>Teaches an opponent a tune for each of the player's: another one, played as well.</summary>
internal static class OpponentSpells
{
    public static (IReadOnlyList<BattleSpellLoadoutEntry> Spells, string Summary) Draw(
        IReadOnlyList<BattleSpellLoadoutEntry>? local, BattleOpponentStrengthTier tier, bool hasRarerOne, Random random)
    {
        if (local is not { Count: > 0 }) return (BattlePlunderSnapshotUtility.EmptySpells, OpponentPets.NoneSummary);
        int localHighest = GetHighestRarityIndex(local), allowed = hasRarerOne ? Math.Min(RarityUtility.GearRarityCount - 1, localHighest + 1) : localHighest;
        List<BattleSpellData> available = [.. GetAll().Where(spell => GetIndex(spell) is int index && index >= 0 && index <= allowed)];
        // Reached when the table is missing or empty, or when no spell lies within the allowed
        // rarity, for example when the player's entries carry no data and allowed stays -1.
        if (available.Count == 0) return (BattlePlunderSnapshotUtility.CloneSpellLoadout(local), "fallback-local");

        List<BattleSpellLoadoutEntry> entries = [];
        List<string> summary = [];
        foreach (BattleSpellLoadoutEntry own in local.Take(BattleSpellRules.MaxEquippedCount))
        {
            // Null comes back when the pool has run out and the player's entry has no data; that
            // place is then dropped.
            if (DrawSpell(own.Data, available, allowed, tier, random) is not { } spell) continue;
            BattleSpellLoadoutEntry entry = CreateEntry(spell, Math.Max(own.Level, 1));
            entries.Add(entry);
            // Keeps later picks from drawing the same spell from the pool.
            available.Remove(spell);
            bool isRarer = GetIndex(spell) > localHighest;
            if (isRarer)
            {
                // One rarer tune is enough.
                allowed = localHighest;
                // DrawSpell does not filter by allowed, which only sets the anchor there, so the
                // rarer spells have to leave the pool itself.
                available.RemoveAll(other => GetIndex(other) > localHighest);
            }
            summary.Add(string.Create(CultureInfo.InvariantCulture, $"{spell.spellName}({spell.rarity} Lv.{entry.Level}{(isRarer ? ", +1" : "")})"));
        }
        return (entries, summary.Count == 0 ? OpponentPets.NoneSummary : string.Join(", ", summary));
    }

    /// <summary>Whether somebody can play a tune one step rarer than all of the player's.</summary>
    public static bool HasRarerThan(IReadOnlyList<BattleSpellLoadoutEntry>? local)
    {
        int highest = GetHighestRarityIndex(local);
        return highest >= 0 && highest < RarityUtility.GearRarityCount - 1 && GetAll().Any(spell => GetIndex(spell) == highest + 1);
    }

    private static IEnumerable<BattleSpellData> GetAll() => AllBattleSpell.dictData?.Values ?? Enumerable.Empty<BattleSpellData>();

    private static int GetIndex(BattleSpellData spell) => RarityUtility.GetGearIndex(spell.rarity);

    private static int GetHighestRarityIndex(IReadOnlyList<BattleSpellLoadoutEntry>? local) =>
        local is not { Count: > 0 } ? -1 : local.Max(static spell => spell.Data == null ? -1 : GetIndex(spell.Data));

    private static BattleSpellData? DrawSpell(BattleSpellData? own, List<BattleSpellData> available, int allowed, BattleOpponentStrengthTier tier, Random random)
    {
        // The player's spell is shut out only while the pool holds more than one. A last remaining
        // spell is drawn even if it is his, and an empty pool gives his back.
        List<BattleSpellData> candidates = available.Count > 1 ? available.FindAll(spell => spell != own) : available;
        return candidates.Count == 0 ? own : RarityDraw.Companions.Pick(candidates, static spell => spell.rarity, RarityDraw.AnchorOf(tier, allowed), random);
    }

    /// <summary>
    /// A spell without a growth row gets a plain entry and the level passed in goes unused, which
    /// is why the summary reads the level from the entry.
    /// </summary>
    private static BattleSpellLoadoutEntry CreateEntry(BattleSpellData spell, int level) =>
        AllGrowSpell.TryGet(spell.spellName, out GrowSpellData? data) ? data.CreateLoadoutEntry(level) : new(spell);
}
