/*
 * Plays forging, wearing, selling and merging by taps on the home screen. Forge prepares a smith
 * with a level 20 weapon and a number of rings in his bag, opens the gear tab and has Offer put a
 * piece of known level before him. The tests then tap and compare the worn weapon, the bag and the
 * coins, which they read from the shared GearSystem and ItemControl.
 */
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Guide;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Gear;

/// <summary>How pieces reach the bag, and how they become finer ones, by the taps of somebody who does not think about it.</summary>
public sealed class MergingTests
{
    private const string Worn = "battle_gear_weapon_b_0001";

    private static GearSystem Gear => GearSystem.Instance;

    /// <summary>A smith who wears a hammer of level 20 forges another one.</summary>
    private static HomeGame Forge(int level, int alikeInBag = 0)
    {
        HomeGame home = Smith.Visit();
        WornWeapon().level = 20;
        // The rings need not share the weapon's name: in the last test four Common rings and a
        // weapon merge into one piece.
        for (int i = 0; i < alikeInBag; i++) GearSystem.userdata.storage.AddGear("battle_gear_ring_0001", Rarity.Common, 100, null);
        home.Tap("tab_gear");
        Offer(home, level);
        return home;
    }

    private static void Offer(HomeGame home, int level)
    {
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 1);
        // The forge draws at random, so the drawn piece is overwritten in place before btn_forge
        // is tapped, and the popup decides about a known weapon.
        Assert.True(Gear.TryForgeRandomGear(out UserGearArgs? forged));
        (forged.gearName, forged.rarity, forged.level, forged.attributes) = (Worn, Rarity.Common, level, []);
        home.Tap("btn_forge", 60);
    }

    /// <summary>
    /// Looks the slot up anew at each call, because wearing puts another piece there.
    /// </summary>
    private static UserGearArgs WornWeapon() => Gear.TryGetLoadoutEntry(GearTab.Unit, BattleGearType.Weapon, out GearStorageEntry? worn) ? worn.userGear : throw new InvalidOperationException("He has no weapon.");

    /// <param name="level">Of the forged piece; the worn one has 20.</param>
    /// <param name="taps">Taps after which the anvil is free again.</param>
    [Theory]
    [InlineData(30, 2)]
    [InlineData(10, 3)]
    public void Whoever_taps_on_where_wear_stood_keeps_the_better_piece_on_and_the_other_in_the_bag(int level, int taps)
    {
        using HomeGame home = Forge(level);
        // The spot is measured once, while btn_wear is there; later taps hit whatever has taken
        // its place.
        RectTransform wear = home.Hand.Find("btn_wear").Rect;
        Vector2 place = wear.ToWorld(wear.LocalRect.Center);
        for (int tap = 0; tap < taps; tap++)
        {
            Assert.True(PopupControl.HasActivePopup);
            home.Hand.Click(place);
            // The second tap of a double one decides nothing.
            home.Hand.Click(place);
            home.Hand.Wait(60);
        }
        Assert.False(PopupControl.HasActivePopup);
        // A forged 30 goes on and the 20 into the bag; a forged 10 ends in the bag with the 20
        // worn again, which takes one tap more.
        Assert.Equal((Math.Max(20, level), 1), (WornWeapon().level, Gear.GetStorageCount()));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void What_could_soon_be_merged_is_sold_only_after_a_question()
    {
        using HomeGame home = Forge(level: 10, alikeInBag: 2);
        int coins = ItemControl.CountOwned(ItemConstant.CURRENCY_COIN);
        home.Tap("btn_sell");
        home.Tap("btn_keep", 60);
        Assert.False(PopupControl.HasActivePopup);
        // Two rings and the kept weapon make three, and no coin has moved.
        Assert.Equal((20, 3, coins), (WornWeapon().level, Gear.GetStorageCount(), ItemControl.CountOwned(ItemConstant.CURRENCY_COIN)));

        Offer(home, level: 10);
        home.Tap("btn_sell");
        home.Tap("btn_sell_anyway", 60);
        // He knows what he does, and is not asked again.
        Offer(home, level: 10);
        home.Tap("btn_sell", 60);
        Assert.False(PopupControl.HasActivePopup);
        // Both later pieces were sold, for 20 coins together, so the bag still holds three.
        Assert.Equal((3, coins + 20), (Gear.GetStorageCount(), ItemControl.CountOwned(ItemConstant.CURRENCY_COIN)));
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void Marl_shows_the_first_five_that_can_be_merged()
    {
        using HomeGame home = Forge(level: 30, alikeInBag: 4);
        home.Tap("btn_wear", 60);
        Assert.False(home.Shows("ui_plot"));
        home.Tap("stays", 60);
        home.Game.Run(() => home.Shows("ui_plot"));
        // Wearing the 30 sends the old weapon to the four rings; these five become one Uncommon
        // piece.
        Finger.Follow(home, () => Gear.GetStorageCount() == 1);
        Assert.Equal(Rarity.Uncommon, Assert.Single(Gear.GetStorageEntries(GearTab.Unit)).userGear.rarity);
        Assert.True(SequenceTaskSystem.Instance.HasShown(GearSystem.MergeTutorialOneShotId));
        Assert.Empty(home.Game.TakeComplaints());
    }
}
