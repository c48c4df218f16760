using HammerHatch.Battle.Flow;
using HammerHatch.Core;

namespace HammerHatch.Growth;

/// <summary>What the player has done so far. It counts while the game runs and keeps nothing yet.</summary>
public sealed partial class StatsSystem : Singleton<StatsSystem>
{
    private static int battleCount;

    public static bool HasStartedAnyBattle => battleCount > 0;

    public static void RecordBattleStarted(BattleEntrySource source) => battleCount++;

    public void Init()
    {
    }
}
