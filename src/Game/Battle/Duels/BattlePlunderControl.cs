using HammerHatch.Rivals;

namespace HammerHatch.Battle;

/// <summary>How a duel ended.</summary>
public enum BattlePlunderRunState
{
    Aborted = 0,
    Victory = 1,
    Defeat = 2,
}

/// <summary>Fights duels. Nobody can be challenged yet, so none can be prepared.</summary>
public static class BattlePlunderControl
{
    /// <summary>Brings the other side to the battlefield; false where that cannot be done.</summary>
    public static Task<bool> PrepareAsync(BattlePlunderMatchSnapshot? matchSnapshot, LevelData? levelData, Func<bool>? isRequestActive) => Task.FromResult(false);

    /// <summary>Runs the duel to its end.</summary>
    public static Task<BattlePlunderRunState> RunAsync(Func<bool>? isBattleActive) => Task.FromResult(BattlePlunderRunState.Aborted);

    public static void Clear()
    {
    }
}
