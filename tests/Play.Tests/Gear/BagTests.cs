/*
 * Uses the gear bag by taps: wearing, keeping, comparing, merging, taking apart and selling. Open
 * puts the wanted pieces into storage, then walks to the bag, so each test starts inside it with
 * known contents. Results are read from GearSystem, whose storage count covers only what is not
 * worn, and from the texts on the page. Several tests tap twice in quick succession, because a
 * hasty player must not lose or change more than he meant to.
 */
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Gear;

/// <summary>The bag as a player uses it.</summary>
public sealed class BagTests
{
    private static GearSystem Gear => GearSystem.Instance;

    /// <summary>Opens the bag of somebody who owns these pieces besides what he wears.</summary>
    private static HomeGame Open(params (string Name, Rarity Rarity, int Level)[] pieces)
    {
        HomeGame home = Smith.Visit();
        // The merging lesson matters only to somebody with enough pieces for a merge. It is
        // settled before the bag opens.
        if (pieces.Length >= GearSystem.MergeRequiredCount) Smith.KnowsMerging();
        foreach ((string name, Rarity rarity, int level) in pieces) GearSystem.userdata.storage.AddGear("battle_gear_" + name, rarity, 100, null, level);
        home.Tap("tab_gear");
        home.Tap("btn_bag/button");
        return home;
    }

    [Fact]
    public void A_player_wears_the_best_and_keeps_what_he_likes()
    {
        using HomeGame home = Open(("ring_0001", Rarity.Common, 9), ("helmet_0002", Rarity.Rare, 3));
        Assert.False(home.Shows("tab_gear"));
        Assert.Equal("2 / 100", home.TextOf("places/text"));
        home.Tap("btn_wear_best");
        // Both pieces leave the bag and none comes back in exchange, so the count falls from 2 to
        // 0.
        Assert.Equal("0 / 100", home.TextOf("places/text"));
        Assert.True(Gear.TryGetLoadoutEntry(GearTab.Unit, BattleGearType.Helmet, out _));

        // Taking the helmet off puts it back into the bag as the only piece, so the first cell
        // below is sure to be the helmet.
        Assert.True(Gear.TryUnequipGear(GearTab.Unit, BattleGearType.Helmet));
        home.Hand.Wait(5);
        home.Tap("ui_gear_bag/list/content/cell");
        Assert.Equal("Beekeeper's Hood", home.TextOf("chosen/name"));
        home.Tap("btn_keep/button");
        // A piece marked to be kept cannot be taken apart, so the count stays 1; the comparison
        // offers no sale for it either.
        home.Tap("btn_take_apart");
        Assert.Equal(1, Gear.GetStorageCount());
        home.Tap("btn_compare", 60);
        Assert.False(home.Shows("btn_sell"));
        home.Tap("candidate/rows");
        Assert.True(home.Shows(GearSystem.PopupGearAttributeName));
        home.Tap(GearSystem.PopupGearAttributeName + "/body/panel/btn_close");
        home.Tap("btn_wear", 60);
        Assert.False(PopupControl.HasActivePopup);
        Assert.Equal(0, Gear.GetStorageCount());
        home.Tap("btn_back");
        Assert.True(home.Shows("tab_gear"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Five_of_a_kind_are_merged()
    {
        using HomeGame home = Open([.. Enumerable.Repeat(("ring_0001", Rarity.Common, 1), 6), ("ring_0001", Rarity.Uncommon, 1)]);
        home.Tap("btn_merge", 60);
        home.Tap("btn_add_five");
        // The second tap must leave the chosen five as they are.
        home.Tap("btn_add_five");
        // What does not match the five is covered.
        Assert.Equal([Rarity.Uncommon], home.Hand.Find("popup_gear_merge").FindAll<GearMergeSlotView>(includeInactive: false).Where(slot => slot.objMask is { Active: true }).Select(slot => slot.Entry!.userGear.rarity));
        home.Tap("btn_merge_five", 120);
        Assert.EndsWith(", Level 1", home.TextOf("popup_reward/body/caption"));
        // Five of the six common rings become one uncommon ring. With the uncommon one from before
        // that makes two, and one common ring is left over.
        Assert.Equal([Rarity.Uncommon, Rarity.Uncommon, Rarity.Common], Gear.GetStorageEntries(GearTab.Unit).Select(entry => entry.userGear.rarity));
    }

    [Fact]
    public void A_second_tap_does_not_take_the_new_piece_off_again()
    {
        using HomeGame home = Open(("weapon_b_0002", Rarity.Rare, 1));
        home.Tap("ui_gear_bag/list/content/cell");
        home.Tap("btn_compare", 60);
        home.Tap("btn_wear", 1);
        // This tap comes while the first exchange is still fresh and must do nothing. Only the
        // third, after a full wait, puts the old weapon back on.
        home.Tap("btn_wear", 60);
        Assert.Equal("battle_gear_weapon_b_0002", Gear.BuildBattleGearRuntimeSnapshot().unitLoadout.GetGearName(BattleGearType.Weapon));
        home.Tap("btn_wear", 60);
        Assert.Equal("battle_gear_weapon_b_0001", Gear.BuildBattleGearRuntimeSnapshot().unitLoadout.GetGearName(BattleGearType.Weapon));
    }

    [Fact]
    public void A_better_piece_is_not_taken_apart_by_a_slip()
    {
        using HomeGame home = Open(("weapon_b_0002", Rarity.Rare, 30), ("ring_0001", Rarity.Common, 1));
        home.Tap("ui_gear_bag/list/content/cell");
        home.Tap("btn_take_apart");
        // Closing the question counts as a no, so both pieces are still there.
        home.Tap("msg_confirm/body/panel/btn_close");
        Assert.Equal(2, Gear.GetStorageCount());
        home.Tap("btn_take_apart");
        home.Tap("msg_confirm/body/panel/btn_confirm");
        // One of the two pieces goes, which leaves 1; a count of 4 to 6 therefore means that it
        // fell into 3 to 5 new ones.
        Assert.InRange(Gear.GetStorageCount(), 4, 6);
    }

    [Fact]
    public void The_way_to_the_bag_tells_of_five_that_can_be_merged()
    {
        using HomeGame home = Open([.. Enumerable.Repeat(("ring_0001", Rarity.Common, 1), 4)]);
        home.Tap("btn_back");
        Assert.False(home.Shows("btn_bag/button/red_dot"));
        // The fifth equal ring completes a merge while the bag is closed, so the dot has to light
        // without a visit to the bag.
        Assert.True(Gear.TryAcquireGear("battle_gear_ring_0001", Rarity.Common, out _, null));
        home.Hand.Wait(5);
        Assert.True(home.Shows("btn_bag/button/red_dot"));
    }

    [Fact]
    public void A_double_click_sells_one_piece_and_nobody_complains()
    {
        using HomeGame home = Open(("weapon_b_0001", Rarity.Common, 1), ("weapon_b_0001", Rarity.Common, 1));
        home.Tap("ui_gear_bag/list/content/cell");
        home.Tap("btn_compare", 60);
        home.Hand.Click("btn_sell");
        // Clicks the same spot again without any wait. The second click must neither sell the
        // other weapon nor open a new comparison.
        home.Hand.Click(home.Hand.Position);
        home.Hand.Wait(60);
        Assert.Equal(1, Gear.GetStorageCount());
        Assert.False(PopupControl.HasActivePopup);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void A_better_piece_is_not_sold_by_a_slip()
    {
        using HomeGame home = Open(("weapon_b_0002", Rarity.Rare, 1));
        home.Tap("ui_gear_bag/list/content/cell");
        home.Tap("btn_compare", 60);
        home.Tap("btn_sell");
        Assert.Equal(1, Gear.GetStorageCount());
        // Escape closes only the warning; the comparison beneath stays open, so the sale can be
        // tried again. Only btn_sell_anyway really sells.
        home.Hand.Type("", InputKeys.Escape);
        Assert.False(home.Shows("btn_sell_anyway"));
        Assert.True(home.Shows("btn_sell"));
        home.Tap("btn_sell");
        home.Tap("warning/panel/btn_keep");
        home.Tap("btn_sell");
        home.Tap("btn_sell_anyway", 60);
        Assert.Equal(0, Gear.GetStorageCount());
        Assert.False(PopupControl.HasActivePopup);
    }
}
