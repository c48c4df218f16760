/*
 * Replaces five numbers in the game's tables and checks in one long visit that labels, purses and
 * winnings follow them. The three summons go through Costs, which compares the label with the
 * price and then the balance before and after the tap. Merging and the arena are checked by what
 * they yield instead. The steps share one running game, so GoBack has to close the page in front
 * before a tab beneath it can be tapped.
 */
using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Play.Tests.Gear;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.Home;

/// <summary>Somebody has opened the tables and changed prices, and nothing else.</summary>
public sealed class ChangedPricesTests
{
    private const string Arena = "ui_" + ArenaSystem.UIName;

    [Fact]
    public void The_game_asks_and_pays_what_its_tables_say()
    {
        using OwnTables tables = new OwnTables()
            .Change("companions/eggs.json", "\"eggPrice\": 100", "\"eggPrice\": 70")
            .Change("companions/mounts.json", "\"searchPrice\": 100", "\"searchPrice\": 60")
            .Change("tunes/grow_spells.json", "\"priceOfFive\": 100", "\"priceOfFive\": 80")
            .Change("gear/anvil.json", "\"piecesToMerge\": 5", "\"piecesToMerge\": 4")
            .Change("arena/arena.json", "\"stampsForVictory\": 4", "\"stampsForVictory\": 9");
        using var home = new HomeGame(45, static () => CampaignSystem.userdata.hasCompletedFirstDefeat = true, tables: tables);
        // A thousand of each token is ample for prices of 70, 60 and 80, so no summon fails for
        // want of money.
        foreach (string item in (string[])[ItemConstant.TOKEN_GACHA, ItemConstant.TOKEN_MOUNT, ItemConstant.TOKEN_SPELL]) ItemControl.GainItem(item, 1000);

        GrowControl.Open(GrowViewType.Pet);
        home.Hand.Wait(60);
        home.Tap("btn_find_eggs", 60);
        Costs(ItemConstant.TOKEN_GACHA, 70, "btn_summon_x1");
        GoBack();

        home.Tap("tab_spell");
        Costs(ItemConstant.TOKEN_SPELL, 80, "btn_summon_x5");

        UIMount.Open();
        home.Hand.Wait(60);
        Costs(ItemConstant.TOKEN_MOUNT, 60, "btn_summon", "/cost/price");
        GoBack();

        Smith.KnowsMerging();
        // Four equal rings are just the changed number to merge. With the table's own five there
        // would be one too few, and no single uncommon ring would come out.
        for (int i = 0; i < 4; i++) GearSystem.userdata.storage.AddGear("battle_gear_ring_0001", Rarity.Common, 100, null);
        home.Tap("tab_gear");
        home.Tap("btn_bag/button");
        home.Tap("btn_merge", 60);
        home.Tap("btn_add_five");
        home.Tap("btn_merge_five", 120);
        Assert.Equal(Rarity.Uncommon, Assert.Single(GearSystem.Instance.GetStorageEntries(GearTab.Unit)).userGear.rarity);
        Take();
        // Out of the popup, then out of the bag.
        GoBack();
        GoBack();

        home.Tap("tab_lobby", 60);
        home.Tap("feature_entrance_feature_arena/button", 90);
        home.Tap(Arena + "/btn_start", 10);
        home.Game.Run(() => home.Shows(Arena + "/btn_challenge"));
        home.Tap(Arena + "/btn_challenge", 60);
        home.Hand.Click("popup_arena_challenge/body/panel/rival/btn_challenge");
        home.Game.Run(static () => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        // Counted only once the fight runs, because the summon above has already spent some of
        // this token. The difference is then the victory's alone: 9, where the unchanged table
        // would give 4.
        int stamps = ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT);
        // The result is handed in and not fought for, so the stamps do not depend on how the
        // battle goes.
        BattleSystem.Instance.OnBattleEnd(BattleEndResultType.CloseCallVictory);
        home.TakeResult();
        home.Game.Run(() => home.Game.Program.IsHome);
        Assert.Equal(stamps + 9, ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT));

        // The button says what it takes.
        void Costs(string token, int price, string button, string cost = "/hub_cost/price")
        {
            Assert.Contains(price.ToString(), home.TextOf(button + cost));
            // Read before the tap, so that only the difference counts: from 1000 owned, a price of
            // 70 must leave 930.
            int before = ItemControl.CountOwned(token);
            home.Tap(button, 60);
            Assert.Equal(before - price, ItemControl.CountOwned(token));
            Take();
        }

        void GoBack()
        {
            home.Hand.Type("", InputKeys.Escape);
            home.Hand.Wait(60);
        }

        void Take()
        {
            home.Game.Run(() => home.Shows("btn_take"));
            home.Hand.Wait(60);
            home.Tap("btn_take", 60);
        }
    }
}
