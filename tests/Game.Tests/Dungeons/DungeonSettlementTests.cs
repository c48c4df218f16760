/*
 * Checks what a dungeon battle costs, pays and leaves in the player's record. Fight plays a whole
 * battle: it reserves a key, commits and settles the reservation, then passes the battle's id to
 * DungeonSystem.SettleAsync. That id is what makes a repeated settlement harmless. The constructor
 * sets up user data, saver, items, rewards and dungeons; a test then starts with two keys, level 1
 * and no food. The small properties read the live state each time, so they show what the last step
 * changed.
 */
using HammerHatch.Battle;
using HammerHatch.Dungeons;
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Rewards;

namespace HammerHatch.Game.Tests.Dungeons;

public sealed class DungeonSettlementTests : IDisposable
{
    private const string Barn = "dungeon_pet", Key = ItemConstant.KEY_DUNGEON_001, Food = ItemConstant.MAT_PET_FOOD;

    private readonly CampaignGame game = new();
    private DungeonSystem system;

    public DungeonSettlementTests()
    {
        GameData.Init();
        Scenes.Create("saver").Add<GameSaver>().Init();
        Scenes.Create("items").Add<ItemSystem>().Init(0, 0, 0);
        Scenes.Create("rewards").Add<RewardSystem>().Init();
        system = Scenes.Create("dungeons").Add<DungeonSystem>();
        system.Init();
        game.TakeLog();
    }

    private static int Keys => ItemControl.GetItemNum(Key);

    private static int Biscuits => ItemControl.GetItemNum(Food);

    /// <summary>What the table pays for the first level.</summary>
    private static int Pay => DungeonSystem.GetDungeonReward(Barn, 1)[0].num;

    private static int Level => DungeonSystem.userdata.GetLevel(Barn);

    public void Dispose() => game.Dispose();

    /// <summary>A battle from its beginning to its settlement, as the battle goes through it.</summary>
    private DungeonSettlement Fight(string id, BattleEndResultType result)
    {
        var key = new DungeonSystem.DungeonEntryReservation(Key, 1);
        // The order counts, as a reservation is settled only after its commit. Settling twice with
        // the same result is accepted.
        Assert.True(key.TryCommit() && key.TrySettle(result) && key.TrySettle(result));
        return Settle(id, result);
    }

    /// <summary>
    /// Leaves out the reservation, so a test can settle an id again as a repeated call would.
    /// </summary>
    private DungeonSettlement Settle(string id, BattleEndResultType result) =>
        game.Complete(system.SettleAsync(id, Barn, AllLevel.dictData!["level_dungeon_001_01"], result, Key));

    [Fact]
    public void A_victory_costs_one_key_and_is_paid_once_however_often_it_is_settled()
    {
        // A defeat is settled too, but pays nothing and leaves both keys and the level.
        Assert.Equal((0, 2, 1), (Fight("lost", BattleEndResultType.Defeat).rewards.Count, Keys, Level));
        DungeonSettlement won = Fight("won", BattleEndResultType.FlawlessVictory);
        Assert.Equal((true, 1, 2, Pay, 1), (won.isSaved, won.previousDungeonLevel, won.currentDungeonLevel, Biscuits, Keys));
        // Within a session the same id gives back the very same object, and nothing is paid again.
        Assert.Same(won, Settle("won", BattleEndResultType.FlawlessVictory));

        // After a restart the receipt answers, and for older battles the list of ids.
        Restart();
        DungeonSettlement restored = Settle("won", BattleEndResultType.FlawlessVictory);
        Assert.Equal((true, 2, Pay, "level_dungeon_001_01"), (restored.isSaved, restored.currentDungeonLevel, restored.rewards[0].num, restored.completedLevel?.levelName));
        // This settlement takes the place of the receipt for "won". After the next restart only
        // the id is known, so the answer has no rewards, while food and level stay as they were.
        Settle("later", BattleEndResultType.ManualQuit);
        Restart();
        Assert.Empty(Settle("won", BattleEndResultType.FlawlessVictory).rewards);
        Assert.Equal((Pay, 2), (Biscuits, Level));
        // The level belongs to another dungeon than the one named, so nothing is saved.
        Assert.False(game.Complete(system.SettleAsync("x", "dungeon_forge", AllLevel.dictData!["level_dungeon_001_01"], BattleEndResultType.FlawlessVictory)).isSaved);
    }

    /// <summary>A reward that cannot be granted keeps neither the key nor the player.</summary>
    [Fact]
    public void A_refused_reward_can_be_settled_again_or_left()
    {
        // Fills the stock to the limit of an int, so that no reward fits in any more.
        ItemControl.GainItem(Food, int.MaxValue);
        Assert.False(Fight("full", BattleEndResultType.StylishVictory).isSaved);
        Assert.Equal((2, 1, false), (Keys, Level, DungeonSystem.userdata.HasSettled("full")));
        ItemControl.UseItem(Food, 2000);
        // Now that 2000 have been used there is room, and the waiting settlement takes its key,
        // raises the level and pays.
        Assert.True(game.Complete(system.EnsureSettlementSavedAsync("full")));
        Assert.Equal((1, 2, int.MaxValue - 2000 + Pay), (Keys, Level, Biscuits));

        // The stock stands at int.MaxValue - 2000 + Pay, so this fills it to the limit again.
        ItemControl.GainItem(Food, 2000 - Pay);
        Fight("again", BattleEndResultType.StylishVictory);
        // Still full, yet the answer is true: the battle is given up without taking the key or
        // raising the level, and the player can go on. A further call for the same id answers
        // false.
        Assert.True(game.Complete(system.EnsureSettlementSavedAsync("again")));
        Assert.Equal((1, 2), (Keys, Level));
        Assert.False(game.Complete(system.EnsureSettlementSavedAsync("again")));
    }

    [Fact]
    public void A_key_must_be_there_when_the_fight_begins()
    {
        // Three keys are asked for and two are there, so the commit fails, and without it the
        // reservation cannot be settled.
        var gone = new DungeonSystem.DungeonEntryReservation(Key, 3);
        Assert.False(gone.TryCommit() || gone.TrySettle(BattleEndResultType.FlawlessVictory));
        var dropped = new DungeonSystem.DungeonEntryReservation(Key, 1);
        dropped.Cancel();
        Assert.False(dropped.TryCommit());
        Assert.Equal(2, Keys);
    }

    [Fact]
    public void A_sweep_pays_the_last_level_that_was_won()
    {
        AllDungeon.TryGet(Barn, out DungeonData? barn);
        // Nothing has been won yet, so there is no level to sweep.
        Assert.False(Sweep());
        Fight("won", BattleEndResultType.CloseCallVictory);
        Assert.True(Sweep());
        // One key went to the fight and one to the sweep. The sweep pays level 1 once more and
        // does not raise the level.
        Assert.Equal((0, 2, 2 * Pay), (Keys, Level, Biscuits));
        Assert.False(Sweep());
        // Without this key the next sweep would fail for want of one; it should fail because the
        // stock is full, and then leave the key.
        Assert.True(system.TryGrantEntryKeyByAd(Key));
        ItemControl.GainItem(Food, int.MaxValue - 2 * Pay);
        Assert.False(Sweep());
        Assert.Equal(1, Keys);
        Assert.False(system.TryGrantEntryKeyByAd(" "));

        bool Sweep() => game.Complete(system.TrySweepPreviousLevelAsync(barn, Key));
    }

    [Fact]
    public void An_old_record_is_brought_into_order()
    {
        // A record with a level below 1, blank ids among the settled ones, and a receipt that
        // holds a null and an item under an earlier name.
        DungeonSystem.SetUserData(new UserDungeon
        {
            dictDungeonLevel = new() { [Barn] = -3, ["dungeon_forge"] = 7 },
            settledBattleIds = [.. Enumerable.Range(0, 40).Select(i => i % 5 == 0 ? "" : $"{i}")],
            lastSettlementReceipt = new DungeonSettlementReceipt { settlementId = "last", rewards = [new RewardArgs("item_token_capture", 4), null] },
        });
        Assert.Equal((1, 7), (Level, DungeonSystem.userdata.GetLevel("dungeon_forge")));
        Assert.True(DungeonSystem.userdata.TryGetReceipt("last", out DungeonSettlementReceipt? receipt));
        // The null is dropped and the item has its present name.
        Assert.Equal(ItemConstant.TOKEN_GACHA, Assert.Single(receipt.rewards!)!.itemName);
        // The history is limited: this many new battles push out "last", while "new 0", the oldest
        // of them, just stays.
        for (int i = 0; i < UserDungeon.MaxSettlementHistory; i++) Settle($"new {i}", BattleEndResultType.Defeat);
        Assert.False(DungeonSystem.userdata.HasSettled("last"));
        Assert.True(DungeonSystem.userdata.HasSettled("new 0"));
        Assert.Throws<ArgumentException>(() => DungeonSystem.userdata.RecordSettlement(new DungeonSettlement()));
    }

    /// <summary>
    /// Replaces only the system. What it held in memory is lost, while the user data stays, as
    /// after a real restart. The frame between lets the old object go before the new one is made.
    /// </summary>
    private void Restart()
    {
        system.Object.Destroy();
        game.Frames(1);
        system = Scenes.Create("dungeons").Add<DungeonSystem>();
    }
}
