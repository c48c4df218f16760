/*
 * Claims two practice rewards and checks that the total power grows and that a toast shows the new
 * total, then goes away.
 */
using HammerHatch.Growth;
using HammerHatch.Play.Tests.Home;
using HammerHatch.Player;

namespace HammerHatch.Play.Tests.Player;

public sealed class PowerTests
{
    [Fact]
    public void PracticeMakesThePlayerStrongerAndTheHeaderSaysSo()
    {
        using var home = new HomeGame(3);
        long before = PowerSystem.Instance.totalPower;
        Assert.True(before > 0);
        GrowSystem.userdata.growLevel = 2;

        // The && stops at a refused claim, so the assertion holds only if both rewards were given.
        Assert.True(GrowSystem.Instance.TryClaimFree(1, 1) && GrowSystem.Instance.TryClaimFree(1, 2));

        long after = PowerSystem.Instance.totalPower;
        Assert.True(after > before);
        // Long enough for the toast to show the final number; the later wait sees it gone.
        home.Hand.Wait(75);
        Assert.Equal(UtilityNumberFormatter.FormatAbility(after), home.TextOf("toast_power/body/increase/power"));
        home.Hand.Wait(120);
        Assert.False(home.Shows("toast_power"));
        Assert.Empty(home.Game.TakeComplaints());
    }
}
