/*
 * Takes a player with one finished level from the lobby into the campaign popup and back, then
 * into the second level until it is settled and paid.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Campaign;

public sealed class CampaignVisitTests
{
    [Fact]
    public void A_player_looks_who_is_about_fights_and_is_paid()
    {
        using var home = new HomeGame(completedLevels: 1);
        home.Tap("btn_info", 60);
        Assert.True(home.Shows("popup_campaign_info"));
        home.Tap("popup_campaign_info/body/panel/btn_close", 60);
        Assert.False(PopupControl.HasActivePopup);

        home.Tap("btn_fight");
        home.Game.Run(() => BattleData.isBattleRunning);
        Assert.Equal(("level_campaign_001_02", BattleEntrySource.Campaign), (BattleData.currentLevelData!.levelName, BattleData.runContext!.source));
        // Nothing helps the hero here; he must win by himself, and the coins are expected without
        // any claim button being tapped.
        home.Game.Run(() => CampaignSystem.GetCompletedLevelCount() == 2);
        Assert.Equal(100, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
        Assert.Empty(home.Game.TakeComplaints());
    }
}
