/*
 * Checks the order and names of the rarities, the reading of older saves, the validation of the
 * rarity table and the colours. Table builds a valid table and lets the caller spoil it, so a
 * fault has a single cause. InitializeRuntime sets the display keys that the static RarityUtility
 * hands out, from the table if it is valid and from fixed names if not. Those keys outlive the
 * collection, so the order of such calls matters.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Game.Tests.Core;

public class RarityTests
{
    /// <summary>
    /// The row index is one less than the number in the asset name: rows[3] is rarity_4_epic. The
    /// change is applied before the collection gets the list.
    /// </summary>
    private static RarityDataCollection Table(Action<List<RarityData?>>? change = null)
    {
        List<RarityData?> rows = [];
        for (Rarity rarity = Rarity.Common; rarity <= Rarity.Arcane; rarity++)
        {
            string name = RarityUtility.GetExpectedAssetName(rarity);
            rows.Add(new RarityData { Name = name, rarityName = name, rarity = rarity, displayKey = "test:" + rarity });
        }
        change?.Invoke(rows);
        return new RarityDataCollection { listRarityData = rows };
    }

    [Fact]
    public void KnowsItsOrder()
    {
        Assert.Equal(-1, RarityUtility.Compare(Rarity.None, Rarity.Common));
        // None and a number outside the enum rank the same, below Common.
        Assert.Equal(0, RarityUtility.Compare(Rarity.None, (Rarity)9));
        Assert.Equal(1, RarityUtility.Compare(Rarity.Arcane, Rarity.Mythic));
        // Tuple elements are evaluated from left to right, so next is already set by the call when
        // it is read.
        Assert.Equal((true, Rarity.Arcane), (RarityUtility.TryGetNext(Rarity.Mythic, out Rarity next), next));
        Assert.Equal((false, Rarity.None), (RarityUtility.TryGetNext(Rarity.Arcane, out next), next));
        Assert.Equal((false, Rarity.None), (RarityUtility.TryGetPrevious(Rarity.Common, out next), next));
        Assert.Equal((false, Rarity.None), (RarityUtility.TryGetByGearIndex(7, out next), next));
        Assert.Equal("rarity_7_arcane", RarityUtility.GetExpectedAssetName(Rarity.Arcane));
        Assert.Throws<ArgumentOutOfRangeException>(() => RarityUtility.GetIconAssetName(Rarity.None));
    }

    /// <summary>
    /// Old values 2 to 6 move up by one to make room for Uncommon; the others stay. Running it
    /// twice would turn 2 into 3 and then 4, so a save may be migrated just once.
    /// </summary>
    [Fact]
    public void ReadsTheOlderSixTiers() =>
        Assert.Equal([0, 1, 3, 4, 5, 6, 7, 7, 8, -1], new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, -1 }.Select(RaritySaveMigration.MigrateFromLegacySixTier));

    /// <summary>
    /// The messages also show how strict the checks are: swapped rows are reported at the first
    /// wrong index, a name must match in case, and a blank key counts as empty.
    /// </summary>
    public static TheoryData<string, Action<List<RarityData?>>> Faults => new()
    {
        { "expected 7 rarity assets, found 6", rows => rows.RemoveAt(6) },
        { "rarity asset at index 2 is null", rows => rows[2] = null },
        { "rarity index 1 must be Uncommon, found Rare", rows => (rows[1], rows[2]) = (rows[2], rows[1]) },
        { "Epic asset and metadata must be named rarity_4_epic; run Init Data", rows => rows[3]!.Name = "rarity_4_Epic" },
        { "Rare displayKey is empty", rows => rows[2]!.displayKey = " " },
        { "duplicate rarity displayKey: test:Common", rows => rows[4]!.displayKey = "test:Common" },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void AFaultyTableFallsBackToFixedNames(string expected, Action<List<RarityData?>> change)
    {
        Assert.False(Table(change).TryValidateConfiguration(out string error));
        Assert.Equal(expected, error);

        // The valid table goes first so that its key is in place. If the faulty one were merely
        // ignored, "test:Rare" would remain instead of the fixed "rarity:rare".
        Table().InitializeRuntime();
        Assert.Equal("test:Rare", RarityUtility.GetDisplayKey(Rarity.Rare));
        Table(change).InitializeRuntime();
        Assert.Equal("rarity:rare", RarityUtility.GetDisplayKey(Rarity.Rare));
    }

    [Fact]
    public void WhatIsNoRarityLooksCommon()
    {
        ColorSheet sheet = new() { rariyColors = { colorRarityCommon = Rgba.Black, colorRarityArcane = new Rgba(1, 0, 0) } };
        // None has no colour of its own and borrows Common's.
        Assert.Equal(Rgba.Black, sheet.GetRarityColor(Rarity.None));
        Assert.Equal(new Rgba(1, 0, 0), sheet.GetRarityColor(Rarity.Arcane));
    }
}
