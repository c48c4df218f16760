/*
 * Calls the rule classes for loadout, forge, exchange and anvil level directly on a fresh record.
 * Time, coins and chance are handed in as arguments, so results do not depend on a clock or a
 * purse. Most rules answer with an outcome and leave the record unchanged when they refuse. Own
 * puts pieces into the record's storage, and Advise asks about a forged piece that the record does
 * not hold yet.
 */
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Gear;

/// <summary>Rules on a record of their own: no scene, no save, nobody who listens.</summary>
public sealed class GearRulesTests
{
    private const string Ring = GearSystem.StarterForgeRingName, Helmet = GearSystem.StarterForgeHelmetName;
    private readonly GearTable table = GearTables.BringUp();
    private readonly UserGear record = new();

    public GearRulesTests() => record.InitData();

    private string Own(string name, int level = 1, Rarity rarity = Rarity.Common) => record.storage.AddGear(name, rarity, 100, null, level)!.instanceId!;

    [Fact]
    public void A_piece_moves_between_the_sets_only_where_the_other_finds_room()
    {
        string worn = Own(Ring), other = Own(Ring);
        Assert.Equal(GearOutcome.Done, GearLoadoutRules.Equip(record, table, GearTab.Unit, worn, out _));
        // Dressing the wall does not change how the hero looks, so this change is not marked as
        // seen.
        Assert.Equal(GearOutcome.Done, GearLoadoutRules.Equip(record, table, GearTab.Wall, other, out GearLoadoutChange? change));
        Assert.False(change!.IsSeen);
        while (GearRules.RoomIn(record, table) > 0) Own(Helmet);
        // The ring would leave the hero's set for the wall, and the wall's ring would need a place
        // in the bag. There is none, so both sets stay as they were.
        Assert.Equal(GearOutcome.BagFull, GearLoadoutRules.Equip(record, table, GearTab.Wall, worn, out _));
        Assert.Equal((true, true), (record.unitLoadout!.ContainsInstance(worn), record.wallLoadout!.ContainsInstance(other)));

        // One more place is enough. The displaced ring takes it, and the change is now seen
        // because the hero loses his ring.
        record.storageCapacityBonus = 1;
        Assert.Equal(GearOutcome.Done, GearLoadoutRules.Equip(record, table, GearTab.Wall, worn, out change));
        Assert.True(change!.IsSeen);
        Assert.Equal((0, false), (GearRules.RoomIn(record, table), record.IsWorn(other)));
    }

    [Fact]
    public void The_same_chance_forges_the_same_pieces()
    {
        Assert.Equal(Forge(), Forge());

        List<(string?, Rarity, int, int)> Forge()
        {
            // The record starts afresh with the same seed in each run, since pieces already
            // granted and practice gained would change the next draws.
            record.InitData();
            record.forgeRarityLevel = 30;
            var random = new Random(11);
            List<(string?, Rarity, int, int)> forged = [];
            while (forged.Count < 40)
            {
                UserGearArgs piece = ForgeRules.Make(record, ForgeRules.Draw(record, table, random)!, random);
                // Instance ids are left out of the comparison; only what the draw decides is kept.
                forged.Add((piece.gearName, piece.rarity, piece.level, piece.qualityPercent));
                Assert.Equal(GearOutcome.Done, ForgeOfferRules.Accept(record, table, piece.instanceId, out _, out _));
            }
            return forged;
        }
    }

    /// <summary>A bow of 952 in place of a knife of 953 cost the hero strength, since he strikes less often with it.</summary>
    [Fact]
    public void Wear_best_never_leaves_the_hero_weaker()
    {
        string knife = Own("battle_gear_weapon_a_0001", 20), helmet = Own(Helmet, 5);
        GearLoadoutRules.Equip(record, table, GearTab.Unit, knife, out _);
        Own("battle_gear_weapon_f_0001", 21);
        // Judged without a strength function, both the weapon of level 21 and the helmet count as
        // better. Measured by the hero's strength, the slower weapon drops out. Listing changes
        // nothing, so the same record serves both calls and the one that equips.
        Assert.Equal([BattleGearType.Weapon, BattleGearType.Helmet], Types(null).Order());
        Assert.Equal([BattleGearType.Helmet], Types(Strength));
        Assert.Equal(helmet, GearLoadoutRules.EquipBetter(record, table, GearTab.Unit, Strength)!.InstanceIds);
        Assert.Equal(knife, record.GetWornId(BattleGearType.Weapon));

        IEnumerable<BattleGearType> Types(Func<BattleGearRuntimeSnapshot, long>? strengthOf) => GearLoadoutRules.ListBetter(record, table, GearTab.Unit, strengthOf).Select(piece => piece.gearData.gearType);

        // He counts for much himself, so a slow weapon costs him.
        static long Strength(BattleGearRuntimeSnapshot worn) =>
            (long)((5000 + worn.attributes.GetUnitValue(AttributeType.Damage)) / worn.attributes.UnitOverrideValues[AttributeType.AttackSpeed]) + (long)worn.attributes.GetUnitValue(AttributeType.Health);
    }

    [Fact]
    public void A_piece_counts_with_those_that_could_be_merged_with_it()
    {
        for (int i = 0; i < 4; i++) Own(Ring);
        UserGearArgs forged = new() { instanceId = "forge_1", gearName = Ring, rarity = Rarity.Common };
        // The forged piece is not in the bag and is added to the four there. An owned piece is
        // already among them, so the count stays 4.
        Assert.Equal(5, GearExchangeRules.CountAlike(record, table, forged));
        UserGearArgs owned = record.storage.Entries.Values.First()!;
        Assert.Equal(4, GearExchangeRules.CountAlike(record, table, owned));
        owned.isLocked = true;
        // A locked piece is not available for merging: three rings and the forged one remain. The
        // finest rarity has nothing to be merged into and counts 0.
        Assert.Equal(4, GearExchangeRules.CountAlike(record, table, forged));
        forged.rarity = Rarity.Arcane;
        Assert.Equal(0, GearExchangeRules.CountAlike(record, table, forged));
    }

    [Theory]
    [InlineData(Rarity.Common, 2, false, GearAdvice.Wear)]
    [InlineData(Rarity.Common, 1, false, GearAdvice.Keep)]
    [InlineData(Rarity.Common, 1, true, GearAdvice.Sell)]
    public void Advice_is_to_wear_what_is_better_and_to_keep_what_merging_makes_finer(Rarity rarity, int level, bool isBagFull, GearAdvice expected)
    {
        // A common ring of level 1 is worn. Level 2 beats it, while an equal one is worth keeping
        // for merging only as long as the bag has room.
        record.GetLoadout(GearTab.Unit).Equip(BattleGearType.Ring, Own(Ring));
        while (isBagFull && GearRules.RoomIn(record, table) > 0) Own(Helmet);
        Assert.Equal(expected, Advise(rarity, level));
    }

    [Fact]
    public void What_would_only_become_what_he_has_already_is_sold_unless_it_makes_five()
    {
        foreach (BattleGearType type in ForgeRules.Types) record.GetLoadout(GearTab.Unit).Equip(type, Own(ForgeRules.StarterPieceOf(type), 30, Rarity.Uncommon));
        // All places hold Uncommon pieces. A Common one would merge into Uncommon, which he has,
        // so it is sold even at level 100. An Uncommon one could become Rare and is kept, and a
        // Rare one is better already at level 1.
        Assert.Equal((GearAdvice.Sell, GearAdvice.Keep, GearAdvice.Wear), (Advise(Rarity.Common, 100), Advise(Rarity.Uncommon, 1), Advise(Rarity.Rare, 1)));
        // Four rings in the bag and the advised one make the five a merge takes, so now the Common
        // piece is kept.
        for (int i = 0; i < 4; i++) Own(Ring);
        Assert.Equal(GearAdvice.Keep, Advise(Rarity.Common, 1));
    }

    /// <summary>It cannot be merged, but ten coins would be a poor price for what can be taken apart.</summary>
    [Fact]
    public void The_finest_pieces_are_kept_though_a_better_one_is_worn()
    {
        string ring = table.ByRarity[Rarity.Arcane].First(static row => row.gearType == BattleGearType.Ring).Name;
        record.GetLoadout(GearTab.Unit).Equip(BattleGearType.Ring, Own(ring, 50, Rarity.Arcane));
        Assert.Equal(GearAdvice.Keep, Advise(Rarity.Arcane, 1));
    }

    /// <summary>
    /// The piece is described by an entry built here and never added to the record, just as an open
    /// offer is not in the bag yet.
    /// </summary>
    private GearAdvice Advise(Rarity rarity, int level)
    {
        BattleGearData ring = table.ByRarity[rarity].First(static row => row.gearType == BattleGearType.Ring);
        return GearExchangeRules.Advise(record, table,
            new GearStorageEntry { gearData = ring, userGear = new UserGearArgs { instanceId = "forge_1", gearName = ring.Name, rarity = rarity, level = level, qualityPercent = 100 } });
    }

    /// <summary>After an evening with the clock a year ahead the anvil was busy for a year.</summary>
    [Fact]
    public void No_waiting_is_longer_than_its_level_asks_for()
    {
        record.forgeRarityLevel = 2;
        ForgeLevelRules.Begin(record, table, 40_000_000);
        // 1520 seconds are left, no more than the 1530 of level 2, so the finish stays at
        // 40,001,530.
        ForgeLevelRules.TrimWaiting(record, table, 40_000_000 + 10);
        Assert.Equal(40_001_530, record.forgeRarityUpgradeFinishTimestamp);
        // The clock has gone back, and the old finish would be almost 40 million seconds away. It
        // is moved to now plus the full time: 5000 + 1530.
        ForgeLevelRules.TrimWaiting(record, table, 5000);
        Assert.Equal(6530, record.forgeRarityUpgradeFinishTimestamp);
    }

    [Fact]
    public void A_level_of_the_anvil_is_waited_for_by_the_clock_that_is_given()
    {
        record.forgeRarityLevel = 2;
        Assert.False(ForgeLevelRules.CanAdvance(record, table, 1000, coins: 1999));
        Assert.True(ForgeLevelRules.CanAdvance(record, table, 1000, coins: 2000));
        ForgeLevelRules.Begin(record, table, 1000);
        // While an upgrade is running there is nothing to pay.
        Assert.Equal(0, ForgeLevelRules.GetPrice(record, table));
        // One second early is refused, the exact second is accepted. The repeated call is refused,
        // so one payment raises the level only once.
        Assert.False(ForgeLevelRules.TryConfirm(record, 1000 + 1529));
        Assert.True(ForgeLevelRules.TryConfirm(record, 1000 + 1530));
        Assert.False(ForgeLevelRules.TryConfirm(record, 1000 + 1530));
        Assert.Equal(3, record.forgeRarityLevel);
    }
}
