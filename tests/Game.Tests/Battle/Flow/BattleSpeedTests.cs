/*
 * Checks how the stored speed choice, pausing and a running battle together set the global
 * Time.Scale. The choice takes effect between EnterBattle and Reset; outside a battle the scale
 * stays 1.
 */
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleSpeedTests : TestGame
{
    /// <summary>A choice made in a pause holds when the battle goes on, and no battle leaves its speed behind.</summary>
    [Fact]
    public void Time_follows_the_choice_only_while_a_battle_runs()
    {
        // A stored 7 is no usable speed and reads as x1.
        Preferences.SetInt("setting.battle_speed", 7);
        Assert.Equal(BattleSpeedType.x1, BattleSpeedUtility.PreferredSpeedType);
        BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x2);
        BattleSpeedUtility.Pause();
        Assert.Equal(1, Time.Scale);

        BattleSpeedUtility.EnterBattle();
        Assert.Equal(1.5f, Time.Scale);
        BattleSpeedUtility.Pause();
        BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x1);
        // Time stays at 0 while the choice is saved. A missing entry would give 5 + 1 = 6, so 1
        // proves that 0 was stored.
        Assert.Equal((0, 1), (Time.Scale, Preferences.GetInt("setting.battle_speed", 5) + 1));
        BattleSpeedUtility.Resume();
        Assert.Equal(1, Time.Scale);
        BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x2);
        Assert.Equal(1.5f, Time.Scale);
        BattleSpeedUtility.Reset();
        BattleSpeedUtility.Resume();
        Assert.Equal(1, Time.Scale);
    }
}
