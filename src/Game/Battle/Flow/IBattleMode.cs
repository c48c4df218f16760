using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>What a battle asks of the mode that launched it. Each mode registers one for its source.</summary>
public interface IBattleMode
{
    /// <summary>A battle that counts is about to begin: writes down what the mode's day says, as the settlement will need it.</summary>
    void Prepare(BattleRunContext run) { }

    /// <summary>What each enemy leaves, by its number in the encounter.</summary>
    IEnumerable<(int SpawnIndex, BattleDropReward Reward)> PlanDrops(EnemyRank[] enemies, BattleRunContext? run, string sessionId, LevelData level) => [];

    /// <summary>Settles a battle once and fills in what the result page shows. False, and nothing happens, for a level that is not the mode's.</summary>
    Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page);

    /// <summary>Before the player leaves the result page: saves a settlement again whose save failed, and fills in what it brings only now.</summary>
    Task<bool> EnsureSavedAsync(EndArgs page);

    /// <summary>Sets the next battle up from the result page.</summary>
    bool TryPrepareNext(LevelData level) => false;
}

public static class BattleModes
{
    private static readonly Dictionary<BattleEntrySource, IBattleMode> modes = [];

    public static void Register(BattleEntrySource source, IBattleMode mode) => modes[source] = mode;

    /// <summary>Null for battles of developers, and for modes that are not built.</summary>
    public static IBattleMode? Of(BattleEntrySource source) => modes.GetValueOrDefault(source);
}
