/*
 * Goes from the lobby into a fight and back, twice, and compares a picture of the lobby in words
 * with the one taken at the start. The second round would show anything that the first return left
 * behind or lost.
 */
using HammerHatch.Battle;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

public sealed class ReturnTests
{
    [Fact]
    public void Coming_back_from_battles_finds_the_lobby_as_it_was_left()
    {
        using var home = new HomeGame(3);
        string before = Picture(home);
        for (int i = 0; i < 2; i++)
        {
            home.Game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
            home.Tap("btn_fight");
            home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
            Assert.False(home.Shows("btn_setting"));
            Assert.False(home.Shows("tab_lobby"));
            BattleSystem.Instance.ReturnHomeAsync();
            // The return is not awaited, so it counts as done only when the program is home and
            // the world shows its preview again. The picture is taken a little later, when header
            // and footer have settled.
            home.Game.Run(() => home.Game.Program.IsHome && BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
            home.Hand.Wait(60);
            Assert.Equal(before, Picture(home));
        }
    }

    /// <summary>The page in front, the counters above it, and whether the footer shows.</summary>
    private static string Picture(HomeGame home) => string.Join(' ',
        ModeHomeSelectionState.CurrentPage,
        string.Join(',', home.Hand.Find("mode").Children[0].At("active")!.Children.Select(page => page.Name)),
        string.Join(',', home.Hand.Find("header/hubs").Children.Where(hub => hub.ActiveInHierarchy).Select(hub => hub.Name)),
        home.Shows("tab_lobby"));
}
