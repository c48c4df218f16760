/*
 * Checks which of page, popup, header and footer are on the screen as things open and close, with
 * Escape and Enter as the main way around. Visit gives the tests the same advanced player, and
 * Press sends a key and lets the screen settle. Escape takes away one layer at a time, and during
 * a fight with nothing open it brings up the pause.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

/// <summary>What stands on the screen follows from what is open.</summary>
public sealed class ScreenTests
{
    /// <summary>
    /// Marks the first defeat, the starter forging and the starter loadout as done, so that no
    /// guide comes between the taps.
    /// </summary>
    private static HomeGame Visit() => new(completedLevels: 12, () =>
    {
        CampaignSystem.userdata.hasCompletedFirstDefeat = true;
        GearSystem.userdata.starterForgeGrantedTypeMask = UserGear.StarterForgeGuaranteeAllTypeMask;
        GearSystem.userdata.hasQueuedStarterLoadoutCompleteSequence = true;
    });

    /// <summary>
    /// The text is empty because only the key matters; the 60 frames let a page finish opening or
    /// closing before it is looked for.
    /// </summary>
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
        // Started through the system because the footer and the lobby are hidden behind the bag,
        // which must still be open when the battle begins.
        CampaignSystem.Instance.OnStartCampaign();
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        home.Hand.Wait(30);
        Assert.False(home.Shows("ui_gear_bag"));
        Assert.False(home.Shows("footer"));
        Assert.False(home.Shows("header"));
        Press(home, InputKeys.Escape);
        // The pause shows that Escape now belongs to the fight and is not used up by the page left
        // behind.
        Assert.True(home.Shows(PopupBattlePause.Address));
    }

    [Fact]
    public void APopupLiesOverTheSettingsThatOpenedIt()
    {
        using HomeGame home = Visit();
        home.Tap("btn_setting", 60);
        PopupControl.OpenInternal(new PopupArgs(PopupRate.Address));
        home.Hand.Wait(60);
        // Reaches asks more than Shows: a popup that lay beneath the settings would be there but
        // could not be tapped.
        Assert.True(home.Hand.Reaches("btn_bumpy"));
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows("btn_bumpy"));
        Assert.True(home.Shows("ui_setting"));
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows("ui_setting"));
    }

    [Fact]
    public void NothingBringsTheHeaderBackOverAFight()
    {
        using HomeGame home = Visit();
        Press(home, InputKeys.Enter);
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        // This popup asks for the lobby's header, so opening or closing it is the likeliest way to
        // bring the header back over the fight.
        PopupControl.OpenInternal(new PopupArgs { popupName = PopupHowToPlay.Address, headerName = "header_lobby" });
        home.Hand.Wait(60);
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows(PopupHowToPlay.Address));
        FeatureUtility.OnFeature("setting");
        home.Hand.Wait(60);
        Assert.True(home.Shows("ui_setting"));
        Press(home, InputKeys.Escape);
        Assert.False(home.Shows("ui_setting"));
        // The Escape that closed the settings must not open the pause as well.
        Assert.False(home.Shows(PopupBattlePause.Address));
        Assert.False(home.Shows("header"));
        Assert.False(home.Shows("footer"));
    }

    [Theory]
    [InlineData(InputKeys.Enter)]
    [InlineData(InputKeys.Escape)]
    public void TheKeyboardAloneFightsAndGoesHome(InputKeys wayHome)
    {
        using HomeGame home = Visit();
        Press(home, InputKeys.Enter);
        // The fight runs to its real end, and either button will do, since winning or losing does
        // not matter here.
        home.Game.Run(() => home.Shows("btn_claim") || home.Shows("btn_confirm"));
        home.Hand.Wait(30);
        home.Hand.Type("", wayHome);
        home.Game.Run(() => !home.Shows("ui_end") && home.Shows("btn_fight"));
        Assert.True(home.Shows("header"));
        Assert.True(home.Shows("footer"));
    }

    [Fact]
    public void TheBarOfTabsStandsStill()
    {
        using HomeGame home = Visit();
        // Rounded, so that a tiny remainder of the movement does not count as a shift.
        string Places() => string.Join(' ', home.Hand.Find("tabs").Children.Select(tab => MathF.Round(tab.Transform.Position.X)));
        string before = Places();
        for (int i = 0; i < 20; i++)
        {
            // The waits grow from 1 to 20 frames, so the next tap comes at ever later points of
            // the bar's movement.
            home.Tap("tab_gear", 1 + i);
            home.Tap("tab_lobby", 1 + i);
        }
        home.Hand.Wait(40);
        Assert.Equal(before, Places());
    }
}
