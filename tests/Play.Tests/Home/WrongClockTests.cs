using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Play.Tests.Battle;

namespace HammerHatch.Play.Tests.Home;

public sealed class WrongClockTests
{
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

        Assert.Equal(33, CampaignSystem.GetCompletedLevelCount());
        Assert.True(ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN) > coins);
        Assert.Equal(keys, ItemControl.GetItemNum("item_key_dungeon_001"));
        Assert.Empty(home.Game.TakeComplaints());
    }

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
