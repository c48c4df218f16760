using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Growth;

/// <summary>The page of practice, nest and tunes as a player finds it.</summary>
public sealed class GrowPageTests
{
    [Fact]
    public void A_tab_opens_with_its_feature()
    {
        using var home = new HomeGame(completedLevels: 3, () => HomeGame.OpensAt("grow", 1, 3));
        UIGrow Page() => home.Hand.Find("ui_mode_home_grow").Get<UIGrow>()!;
        home.Tap("tab_grow");
        Assert.Equal(GrowViewType.Grow, Page().selectedView);

        // Nobody can play it yet: the tab says so and stays closed, also beyond its level.
        AllFeature.Find("spell")!.unlockConditionType = FeatureUnlockConditionType.Coming;
        home.Tap("tab_spell");
        Assert.Equal(GrowViewType.Grow, Page().selectedView);
        Assert.False(home.Shows(UIFeatureCover.Address));

        // Its level is still ahead: a gate says which, and can be closed.
        HomeGame.OpensAt("spell", 2, 10);
        home.Tap("tab_spell");
        Assert.True(home.Shows(UIFeatureCover.Address));
        home.Tap(UIFeatureCover.Address + "/btn_close");
        Assert.False(home.Shows(UIFeatureCover.Address));
        Assert.Equal(GrowViewType.Grow, Page().selectedView);

        home.Tap("ui_mode_home_grow/btn_close");
        Assert.Equal(ModeHomeControl.LobbyPage, ModeHomeSelectionState.CurrentPage);
        Assert.Empty(home.Game.TakeComplaints());
    }
}
