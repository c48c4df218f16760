namespace HammerHatch.Player;

/// <summary>Counts what the player does in all his life. The counters can be asked before the system exists.</summary>
public sealed class StatsSystem : Singleton<StatsSystem>
{
    public const string BattleStartSaveAction = "stats_battle_start";

    private const string ModuleKey = "Stats";

    public static UserStats userdata { get; private set; } = new();

    public static int BattleCount => userdata.battleCount;

    public static bool HasStartedAnyBattle => BattleCount > 0;

    public static int PlunderBattleCount => userdata.plunderBattleCount;

    public static bool HasStartedAnyPlunderBattle => PlunderBattleCount > 0;

    public static void RegisterModuleData()
    {
        userdata = new UserStats();
        UserDataManager.Register(ModuleKey, () => userdata, SetUserData);
    }

    public static void SetUserData(UserStats? value)
    {
        userdata = value ?? new UserStats();
        userdata.EnsureValid();
    }

    /// <summary>A battle that counts has begun.</summary>
    public static void RecordBattleStarted(BattleEntrySource source)
    {
        userdata.EnsureValid();
        if (userdata.battleCount == int.MaxValue) return;
        userdata.OnLevelStart();
        if (source == BattleEntrySource.Plunder) userdata.OnPlunderBattleStart();
        if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.SaveNowAsync(BattleStartSaveAction).Forget();
    }

    public void Init()
    {
        userdata.EnsureValid();
        EventManager.StartListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
    }

    protected override void OnDestroy()
    {
        EventManager.StopListening<TimeArgs>(EventNameTime.EVENT_TIME_TICK, OnTimeTick);
        base.OnDestroy();
    }

    private void OnTimeTick(TimeArgs? args) => userdata.OnPlayTime();
}
