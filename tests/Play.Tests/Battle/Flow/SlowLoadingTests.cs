/*
 * Gives each template eight frames to load and then mounts the hero and enters a plunder battle.
 * Code that takes a mount or an opponent for loaded too early would leave a rider on foot or the
 * battle without a rival.
 */
using HammerHatch.Battle;
using HammerHatch.Mounts;
using HammerHatch.Play.Tests.Home;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>On a machine that takes its time for each template.</summary>
public sealed class SlowLoadingTests
{
    [Fact]
    public void Riders_stay_in_the_saddle_and_thieves_find_somebody_to_rob()
    {
        var wheelbarrow = UserMountInstance.Create("mount_001");
        // The mount is put into the save data before the home opens but equipped only later, so it
        // has to load into a standing world.
        using var home = new HomeGame(completedLevels: 50, () => MountSystem.userdata.mountInstances.Add(wheelbarrow), loadFrames: 8);
        home.Game.Run(() => BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview);
        Assert.True(MountSystem.Instance.TryEquipMount(wheelbarrow.instanceId));
        home.Game.Run(() => BattleUnitControl.PlayerUnit is { IsMounted: true });

        home.Tap("feature_entrance_plunder/button");
        home.Game.Run(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun);
        Assert.True(BattleUnitControl.PlayerUnit!.IsMounted);
        Assert.True(BattlePlunderControl.OpponentHero!.IsMounted);
        Assert.Empty(home.Game.TakeComplaints());
    }
}
