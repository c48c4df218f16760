using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Play.Tests.Gear;
using HammerHatch.Play.Tests.Guide;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Mounts;

/// <summary>The first mount as a player meets it: every tap takes the way of a real one.</summary>
public sealed class FirstRideTests
{
    /// <param name="closesOften">He leaves the game after each thing that he has done in the stable, and comes back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_follows_the_finger_rides_home_to_the_anvil_and_into_battle(bool closesOften)
    {
        // What opened earlier he has seen.
        using HomeGame home = Smith.Visit(completedLevels: 28, static () =>
        {
            GameData.userData!.userProgress!.listUnlockedFeatureName = [.. AllFeature.dictData!.Keys.Where(static name => name != CampaignMountUnlockRules.MountFeatureName)];
            // The next level is no question for him, however hard it is.
            GrowSystem.SetUserData(new UserGrow { dataVersion = UserGrow.CurrentDataVersion, settledAttributeTotals = new GrowAttributeTotals(5000, 5000, 0) });
        });
        Finger.Arm(level: 100);
        Finger.Fight(home);
        Assert.Equal(29, CampaignSystem.GetCompletedLevelCount());

        Finger.Follow(home, () => MountSystem.Instance.GetEquippedMount() != null, closesOften);
        Assert.Equal("mount_001", MountSystem.Instance.GetEquippedMount()!.battleMountName);
        Rides();
        home.Tap("btn_back", 60);
        Rides();
        Assert.Empty(home.Game.TakeComplaints());

        home.Tap("tab_lobby", 60);
        home.Tap("btn_fight", 1);
        home.Game.Run(() => BattleData.isBattleRunning);
        Rides();
        home.TakeResult();
        home.Game.Run(() => !BattleData.isBattleRunning && home.Game.Program.IsHome);
        home.Game.CloseAndStart();
        Rides();
        Assert.Empty(home.Game.TakeComplaints());

        void Rides() => home.Game.Run(() => BattleUnitControl.PlayerUnit is { IsMounted: true });
    }
}
