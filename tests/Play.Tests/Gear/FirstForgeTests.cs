/*
 * Plays the anvil from the first defeat to its first upgrade, then checks single rules: pending
 * offers, the red dot, the header and the old piece after an exchange. Fight runs one campaign
 * battle to its end, Listen taps through a plot, and Forge opens the offer on the anvil and
 * describes it. A forged piece stays in GearSystem.userdata.pendingForgeOffer until it is worn or
 * sold, and much of what is tested depends on that one open offer.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Pets;
using HammerHatch.Play.Tests.Guide;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Gear;

/// <summary>The first visit to the anvil as a player lives it: every tap takes the way of a real one.</summary>
public sealed class FirstForgeTests
{
    [Fact]
    public void A_beaten_newcomer_is_led_to_the_anvil_forges_five_pieces_and_wins()
    {
        using var home = new HomeGame(completedLevels: 3);
        Fight(home);
        // The fight is lost: still 3 levels completed, the first defeat noted, and 5 hammers there
        // for the five pieces to come.
        Assert.Equal((3, true, 5), (CampaignSystem.GetCompletedLevelCount(), CampaignSystem.HasCompletedFirstDefeat(), GearSystem.Instance.GetForgeHammerCount()));

        home.Game.Run(() => home.Shows("ui_feature_unlock"));
        home.Tap("ui_feature_unlock/tap");
        Listen(home);
        home.Game.Run(() => home.Shows("ui_tutorial/spotlight"));
        home.Tap("tab_gear");
        // Collects the names after each exchange, as a later piece may push an earlier one out of
        // its place.
        HashSet<string> worn = [];
        for (int piece = 1; piece <= 5; piece++)
        {
            home.Tap("btn_forge", 1);
            home.Game.Run(() => home.Shows("btn_wear"));
            home.Hand.Wait(40);
            home.Tap("btn_wear", 60);
            worn.UnionWith(GearSystem.Instance.BuildBattleGearRuntimeSnapshot().unitLoadout.GearNames.Values);
        }
        // Gear types without a starter piece give an empty name and are left out. The check is for
        // a superset because other gear may have been worn as well.
        Assert.Superset(new HashSet<string>(Enum.GetValues<BattleGearType>().Select(GearSystem.GetStarterForgeGearName).Where(name => name.Length > 0)), worn);

        Listen(home);
        home.Game.Run(() => ModeHomeSelectionState.CurrentPage == "lobby" && home.Shows("ui_tutorial/spotlight"));
        Assert.Empty(home.Game.TakeComplaints());
        Fight(home);
        // The same level that was lost before is now won with the new gear, which takes the count
        // from 3 to 4.
        Assert.Equal(4, CampaignSystem.GetCompletedLevelCount());

        // The gift of that level leads to the nest; the next visit shows that the anvil can learn.
        Finger.Follow(home, () => GrowPetSystem.Instance.GetEquippedPets().Count > 0);
        // Waits until nothing is queued any more, so that no late lesson catches the tap on the
        // tab.
        home.Game.Run(() => SequenceTaskSystem.Instance.PendingTaskCount == 0);
        home.Hand.Wait(60);
        home.Tap("tab_gear");
        Listen(home);
        home.Game.Run(() => home.Shows("ui_tutorial/spotlight"));
        home.Tap("btn_forge_rarity/button", 60);
        home.Tap("button_upgrade", 60);
        home.Tap("btn_confirm_upgrade", 60);
        Assert.Equal(2, GearSystem.Instance.GetForgeRaritySnapshot().Level);
        Assert.Empty(home.Game.TakeComplaints());
    }

    [Fact]
    public void An_open_offer_waits_for_the_next_start()
    {
        using var game = new PlayedGame();
        // Progress can be set as soon as the user data exists, and it has to be set before the way
        // home, so that home opens with the anvil already available.
        game.Run(() => GameData.userData != null);
        CampaignSystem.userdata.completedLevelCount = 4;
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        game.ToHome();
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 2);
        string offer = Forge(game);
        game.CloseAndStart();
        // The first forging took one of the two hammers, and the restart neither gave it back nor
        // took another.
        Assert.Equal(1, GearSystem.Instance.GetForgeHammerCount());
        // The tap shows the saved offer again instead of forging a new one, so the description is
        // the same and the second hammer stays.
        Assert.Equal(offer, Forge(game));
        Assert.Equal(1, GearSystem.Instance.GetForgeHammerCount());
    }

    /// <summary>The anvil slept on after an old offer was sold, and the count stayed red.</summary>
    [Fact]
    public void A_sold_offer_wakes_the_anvil()
    {
        using HomeGame home = Smith.Visit();
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 50);
        // Forges and sells until a weapon turns up, which then stays on the anvil as the open
        // offer. The loop also ends when forging fails, for instance without hammers.
        UserGearArgs? offer;
        while (GearSystem.Instance.TryForgeRandomGear(out offer) && !AllBattleGear.dictData![offer.gearName!].IsWeapon) GearSystem.Instance.TrySellPendingForgeOffer(offer.instanceId, out _);
        home.Tap("tab_gear");
        Assert.True(home.Shows("asleep"));
        home.Tap("btn_forge");
        home.Tap("btn_sell", 60);
        Assert.False(PopupControl.HasActivePopup);
        Assert.True(home.Shows("awake"));
    }

    [Fact]
    public void The_anvil_calls_as_soon_as_the_coins_for_its_next_level_are_there()
    {
        using var home = new HomeGame(completedLevels: 12, () => CampaignSystem.userdata.hasCompletedFirstDefeat = true);
        int missing = GearSystem.Instance.GetForgeRaritySnapshot().CoinCost - ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        // Brings the player to less than the cost in any case. With a cost of 100 and 130 coins,
        // missing is -30, so 31 are spent and 99 remain; the single coin gained below then reaches
        // 100 exactly.
        if (missing <= 0) ItemControl.UseItem(ItemConstant.CURRENCY_COIN, 1 - missing);
        Assert.False(RedDotControl.IsLit("red_dot_gear_forge_rarity"));
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, Math.Max(1, missing));
        Assert.True(RedDotControl.IsLit("red_dot_gear_forge_rarity"));
        // One coin below the cost puts the light out again, so it follows the balance in both
        // directions.
        ItemControl.UseItem(ItemConstant.CURRENCY_COIN, 1);
        Assert.False(RedDotControl.IsLit("red_dot_gear_forge_rarity"));
    }

    /// <summary>The lobby's header used to come over the anvil's page.</summary>
    [Fact]
    public void An_anvil_that_keeps_the_player_keeps_its_header()
    {
        using var home = new HomeGame(completedLevels: 4, () => CampaignSystem.userdata.hasCompletedFirstDefeat = true);
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 5);
        GearControl.Open();
        // The open offer is what makes the anvil hold the player: Close must leave him on this
        // page.
        Assert.True(GearSystem.Instance.TryForgeRandomGear(out _));
        home.Hand.Wait(60);
        string[] header = Hubs();
        GearControl.Close();
        home.Hand.Wait(60);
        Assert.Equal(GearSystem.UIName, ModeHomeSelectionState.CurrentPage);
        Assert.Equal(header, Hubs());

        // Names only the visible parts of the header, in their order, so that any exchange shows
        // in the comparison.
        string[] Hubs() => [.. home.Hand.Find("header/hubs").Children.Where(hub => hub.ActiveInHierarchy).Select(hub => hub.Name)];
    }

    /// <summary>The old piece lies in the bag until somebody sells it, so whoever closes the comparison keeps it.</summary>
    [Fact]
    public void Closing_keeps_the_old_piece()
    {
        using HomeGame home = Smith.Visit();
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, 1);
        Assert.True(GearSystem.Instance.TryForgeRandomGear(out UserGearArgs? offer));
        // Turns the random piece into a weapon, whose place is already taken, so that wearing it
        // is sure to push an old piece out.
        offer.gearName = GearSystem.StarterForgeWeaponName;
        home.Tap("tab_gear");
        Assert.True(home.Shows("forged/icon"));
        home.Tap("btn_forge", 60);
        home.Tap("btn_wear", 60);
        // The old weapon is in storage as soon as the exchange is made, while the comparison still
        // stands open and offers it for sale.
        Assert.Equal(1, GearSystem.Instance.GetStorageCount());
        home.Tap("popup_gear_comparison/body/papa/panel/btn_close", 60);
        Assert.False(PopupControl.HasActivePopup || home.Shows("forged/icon"));
        Assert.Equal(1, GearSystem.Instance.GetStorageCount());
    }

    /// <summary>Taps the anvil and answers what lies on it.</summary>
    private static string Forge(PlayedGame game)
    {
        // Answers id, name and level in one string, so that two offers can be compared across a
        // restart. An offer that is already open is shown again, not replaced.
        game.Hand.Wait(30);
        game.Hand.Click("tab_gear");
        game.Hand.Wait(40);
        game.Hand.Click("btn_forge");
        game.Run(() => PopupControl.HasActivePopup);
        UserGearArgs piece = GearSystem.userdata.pendingForgeOffer!.previewGear!;
        return piece.instanceId + piece.gearName + piece.level;
    }

    private static void Fight(HomeGame home)
    {
        home.Tap("btn_fight", 1);
        // Waits for the battle to begin first; otherwise the last wait could be met before there
        // was any fight. Win or defeat is left to the battle itself.
        home.Game.Run(() => BattleData.isBattleRunning);
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
    }

    /// <summary>Lets somebody of the story have his say.</summary>
    private static void Listen(HomeGame home)
    {
        // While the page comes up nothing can be tapped yet.
        home.Game.Run(() => home.Shows("ui_plot") && home.Hand.Reaches("ui_plot/tap"));
        while (home.Shows("ui_plot")) home.Tap("ui_plot/tap", 10);
    }
}
