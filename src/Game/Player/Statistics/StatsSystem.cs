/*
 * Keeps the lifelong counters in one static saved record, so they can be read without an instance
 * of the system. The instance is needed only for play time, which Init ties to the time tick.
 * RecordBattleStarted counts a battle and asks for a save at once.
 */
using HammerHatch.Guide;

namespace HammerHatch.Player;

/// <summary>Counts what the player does in all his life. The counters can be asked before the system exists.</summary>
public sealed class StatsSystem : GameSystem<StatsSystem>
{
    public const string BattleStartSaveAction = "stats_battle_start";

    private const string ModuleKey = "Stats";

    internal static readonly GameRecord<UserStats> Saved = new(ModuleKey, static record => record.EnsureValid());

    public static UserStats userdata => Saved.Value;

    public static int BattleCount => userdata.battleCount;

    public static bool HasStartedAnyBattle => BattleCount > 0;

    public static int PlunderBattleCount => userdata.plunderBattleCount;

    public static bool HasStartedAnyPlunderBattle => PlunderBattleCount > 0;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserStats? value) => Saved.Set(value);

    /// <summary>A battle that counts has begun.</summary>
    public static void RecordBattleStarted(BattleEntrySource source)
    {
        // Repairs the record first, so that the count goes on from at least the sum of wins and
        // losses.
        userdata.EnsureValid();
        // With a full counter nothing more is counted or saved here, plunder included.
        if (userdata.battleCount == int.MaxValue) return;
        userdata.OnLevelStart();
        if (source == BattleEntrySource.Plunder) userdata.OnPlunderBattleStart();
        if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync(BattleStartSaveAction).Forget();
    }

    public void Init()
    {
        userdata.EnsureValid();
        Listen<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
    }

    /// <summary>
    /// Each tick adds one to a number of seconds, so the time is right only while ticks come once a
    /// second.
    /// </summary>
    private void OnTimeTick(TimeArgs? args) => userdata.OnPlayTime();
}
