using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Gear;

public sealed class MinimisedTests
{
    /// <summary>Behind a minimised window the loop stands still and the clock does not: red dot and hourglass never heard of it.</summary>
    [Fact]
    public void The_anvil_is_ready_when_the_window_comes_back()
    {
        using HomeGame home = Smith.Visit();
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 2000);
        home.Tap("tab_gear", 100);
        Assert.True(GearSystem.Instance.TryStartForgeRarityUpgrade());
        home.Hand.Wait(5);
        Assert.True(home.Shows("btn_forge_rarity/button/running"));

        home.Game.Runtime.NotifyFocused(false);
        home.Game.Runtime.NotifyPaused(true);
        home.Game.Now += 3600;
        home.Game.Runtime.NotifyPaused(false);
        home.Game.Runtime.NotifyFocused(true);
        home.Hand.Wait(400);
        Assert.False(home.Shows("btn_forge_rarity/button/running"));
        Assert.True(RedDotControl.IsLit("red_dot_gear_forge_rarity"));
    }
}
