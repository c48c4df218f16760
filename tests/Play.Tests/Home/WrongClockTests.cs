/*
 * Plays the game while the device clock jumps by hours, days or years, and checks that progress
 * and time-bound state come through. Each test sets Game.Now, calls CloseAndStart so that the
 * program starts under that clock, and then reads the static user data of the systems. WinNext
 * plays one level from the lobby and back, while Left turns the time-bound data into one text that
 * can be compared before and after.
 */
using System.Text.Json;
using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Idle;
using HammerHatch.Play.Tests.Battle;
using HammerHatch.Plunder;
using HammerHatch.Shop;

namespace HammerHatch.Play.Tests.Home;

public sealed class WrongClockTests
{
    /// <summary>
    /// In seconds, the unit in which Game.Now is moved; 365 days come to 31,536,000, which still
    /// fits an int.
    /// </summary>
    private const int Year = 365 * 24 * 3600;

    /// <summary>A player whose device is a year ahead for an evening, then right again: he goes on as if nothing had been.</summary>
    [Fact]
    public void An_evening_in_the_wrong_year_costs_nothing_and_gives_nothing_twice()
    {
        using var home = new HomeGame(completedLevels: 30);
        WinNext(home);
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN), keys = ItemControl.GetItemNum("item_key_dungeon_001");

        home.Game.Now += Year;
        home.Game.CloseAndStart();
        WinNext(home);
        home.Game.Now -= Year;
        home.Game.CloseAndStart();
        WinNext(home);

        // The 30 levels given at the start and one win each before, during and after the wrong
        // year make 33. Coins need only have grown, but the keys must be equal, so a start that
        // added or took any would show.
        Assert.Equal(33, CampaignSystem.GetCompletedLevelCount());
        Assert.True(ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN) > coins);
        Assert.Equal(keys, ItemControl.GetItemNum("item_key_dungeon_001"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>Each row: by how many hours the device is wrong at each start. The last start is right, and finds everything as it was left.</summary>
    [Theory]
    [InlineData(-7 * 24, 365 * 24)]
    [InlineData(365 * 24, -7 * 24)]
    [InlineData(365 * 24, 365 * 24 + 3)]
    [InlineData(4 * 24)]
    [InlineData(9)]
    [InlineData(-9)]
    [InlineData(-50 * 365 * 24)]
    public void Starts_under_a_wrong_clock_leave_offers_competition_and_daily_goods_as_they_were(params int[] wrongHours)
    {
        using var home = new HomeGame(completedLevels: 45);
        Assert.NotEmpty(PromoSystem.Instance.GetActiveSeries());
        Assert.True(Complete(home, ArenaSystem.Instance.StartCompetitionAsync()));
        ArenaSystem.userdata.playerScore = 120;
        // Emptied keys make a refill visible: one at a wrong start would change the text of Left,
        // and the right next day has to bring them back.
        foreach (string key in (string[])["item_key_dungeon_001", "item_key_dungeon_002", ItemConstant.KEY_ARENA]) ItemControl.UseItem(key, ItemControl.GetItemNum(key));
        (PlunderSystem.userdata.rewardChestCount, PlunderSystem.userdata.nextRewardChestTimestamp) = (0, ServerTime.CurrentTimestamp + 1500);
        CampaignSystem.GetDailyHammerDropCount();
        (CampaignSystem.userdata.hammerDroppedToday, CampaignSystem.userdata.dailyChallengeCount) = (CampaignHammerDropService.DailyLimit, 12);
        Assert.True(Complete(home, GameSaver.Instance.SaveNowAsync("test")));
        string left = Left();

        long right = home.Game.Now;
        foreach (int hours in wrongHours)
        {
            // Counted from the right time, not from the previous start: in the row with 365 * 24
            // and 365 * 24 + 3 the second start is three hours after the first.
            home.Game.Now = right + hours * 3600L;
            home.Game.CloseAndStart();
            home.Hand.Wait(30);
        }
        // Only 300 seconds on, short of the 1500 set for the next chest, so the chest count must
        // still be 0.
        home.Game.Now = right + 300;
        home.Game.CloseAndStart();

        Assert.Equal(left, Left());
        Assert.InRange(TimeManager.Instance.GetCurrentTimeStamp(), right + 300, right + 600);
        // One right day later the daily goods must renew, which shows that the wrong starts have
        // not blocked it.
        home.Game.Now = right + 24 * 3600;
        home.Game.CloseAndStart();
        Assert.NotEqual(0, ItemControl.GetItemNum("item_key_dungeon_001"));
        Assert.Equal(0, CampaignSystem.GetDailyHammerDropCount());
    }

    /// <summary>What lives by days and ends.</summary>
    private static string Left() => JsonSerializer.Serialize(new object[]
    {
        ItemSystem.userdata.userItemDict, ItemSystem.userdata.dailyTopUpDayByItem, PromoSystem.userdata, ShopSystem.userdata, ArenaSystem.userdata,
        PlunderSystem.userdata, CampaignSystem.userdata, AFKSystem.userdata,
    }, new JsonSerializerOptions(SaveJson.Options) { WriteIndented = true });

    /// <summary>
    /// Runs the game until the task has ended, so reading Result cannot block; a task that failed
    /// throws there.
    /// </summary>
    private static bool Complete(HomeGame home, Task<bool> task)
    {
        home.Game.Run(() => task.IsCompleted);
        return task.Result;
    }

    /// <summary>
    /// Needs the lobby with its battle in preview. It waits until home is back and ui_end is gone,
    /// so that the next call or a restart begins from the same place.
    /// </summary>
    private static void WinNext(HomeGame home)
    {
        home.Game.Run(() => home.Hand.Reaches("btn_fight") && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        home.Tap("btn_fight");
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        Champion.Rise();
        home.TakeResult();
        home.Game.Run(() => home.Game.Program.IsHome && !home.Shows("ui_end"));
    }
}
