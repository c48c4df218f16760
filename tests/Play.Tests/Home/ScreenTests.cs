using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

/// <summary>What stands on the screen follows from what is open.</summary>
public sealed class ScreenTests
{
    private static HomeGame Visit() => new(completedLevels: 12, () =>
    {
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
        GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
    });

    private static void Press(HomeGame home, InputKeys key)
    {
        home.Hand.Type("", key);
        home.Hand.Wait(60);
    }

    [Fact]
    public void EscapeLeavesAPageAndTheTabsComeBack()
    {
        using HomeGame home = Visit();
        home.Tap("tab_gear");
        home.Tap("btn_bag/button");
        Assert.True(home.Shows("ui_gear_bag"));
        Assert.False(home.Shows("footer"));
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows("ui_gear_bag"));
        Assert.True(home.Shows("footer"));
        Press(home, InputKeys.Escape);
        Assert.Equal("lobby", ModeHomeSelectionState.CurrentPage);
    }

    [Fact]
    public void ABattleBeginsWithoutThePageThatItWasStartedFrom()
    {
        using HomeGame home = Visit();
        home.Tap("tab_gear");
        home.Tap("btn_bag/button");
        CampaignSystem.Instance.OnStartCampaign();
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        home.Hand.Wait(30);
        Assert.False(home.Shows("ui_gear_bag"));
        Assert.False(home.Shows("footer"));
        Assert.False(home.Shows("header"));
        Press(home, InputKeys.Escape);
        Assert.True(home.Shows(PopupBattlePause.Address));
    }

    [Fact]
    public void APopupLiesOverTheSettingsThatOpenedIt()
    {
        using HomeGame home = Visit();
        home.Tap("btn_setting", 60);
        PopupControl.OpenInternal(new PopupArgs(PopupRate.Address));
        home.Hand.Wait(60);
        Assert.True(home.Hand.Reaches("btn_bumpy"));
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows("btn_bumpy"));
        Assert.True(home.Shows("ui_setting"));
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows("ui_setting"));
    }
}
