using HammerHatch.Battle;
using HammerHatch.Dungeons;

namespace HammerHatch.Workbench.Sim.Errands;

/// <summary>Uses the keys of a door as a sensible player does: fights, and sweeps the level below where the fight is lost.</summary>
internal sealed class ErrandRunner
{
    private readonly FastGame game;
    private double began, seconds;

    public ErrandRunner(FastGame game)
    {
        this.game = game;
        EventManager.StartListening<BattlePhaseArgs>(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, phase =>
        {
            if (phase.state == BattleStates.FightStart) began = Time.Now;
            if (phase.state == BattleStates.FightEnd) seconds = Time.Now - began;
        });
    }

    /// <summary>Uses all keys of a door; whether there was any.</summary>
    public bool Run(DungeonDoor door)
    {
        if (!door.IsUnlocked) return false;
        // Whoever loses at a door's first level keeps his key.
        int keys = ItemControl.CountOwned(door.KeyItemName);
        for (int i = 0; i < keys; i++) Try(door);
        return keys > 0;
    }

    /// <summary>Tries a door for a key that is there.</summary>
    /// <param name="begun">Called once when the first blows can fall.</param>
    public ErrandTry Try(DungeonDoor door, Action? begun = null)
    {
        AllDungeon.TryGet(door.FeatureName, out DungeonData? dungeon);
        int level = DungeonSystem.userdata.GetLevel(door.FeatureName);
        if (!game.Fight(() => DungeonSystem.Instance.OnPlayDungeon(dungeon, door.KeyItemName, null, BattleReturnDestination.Lobby), begun)) throw new InvalidOperationException($"{door.FeatureName} {level} never ends.");
        if (DungeonSystem.userdata.GetLevel(door.FeatureName) > level) return new ErrandTry(true, level, seconds);
        if (level == 1) return new ErrandTry(false, 0, seconds);
        Task<bool> sweep = DungeonSystem.Instance.TrySweepPreviousLevelAsync(dungeon, door.KeyItemName);
        while (!sweep.IsCompleted) game.Step();
        return sweep.GetAwaiter().GetResult() ? new ErrandTry(false, level - 1, seconds) : throw new InvalidOperationException($"{door.FeatureName} {level} cannot be swept.");
    }
}

/// <param name="PaidLevel">The level whose rewards came; 0 for none.</param>
/// <param name="Seconds">Of the fight.</param>
internal readonly record struct ErrandTry(bool IsWon, int PaidLevel, double Seconds);
