using HammerHatch.Workbench.Sim.Taps;

namespace HammerHatch.Play.Tests.Home;

/// <summary>The beginning of what "workbench sim taps" does for an hour.</summary>
public sealed class RandomTapsTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(80)]
    public void Whoever_taps_at_random_breaks_nothing_and_comes_home(int completedLevels) =>
        Assert.Equal(0, TapsSim.Play(seed: 1, completedLevels, seconds: 170));
}
