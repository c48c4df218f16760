using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;
using HammerHatch.Platform;
using HammerHatch.Start;

namespace HammerHatch.Workbench.Sim;

/// <summary>The game's core from start to end of a visit, without scenes: tables, save, clock, saver and items.</summary>
internal sealed class CoreGame : IDisposable
{
    private static readonly DataSet Tables = GameTables.Read(ContentFolder.Find());

    /// <param name="dataFolder">Where the save lies.</param>
    /// <param name="now">Unix seconds at the start.</param>
    /// <param name="loaded">Called when the save is read and nothing has changed it.</param>
    public CoreGame(string dataFolder, long now, Action? loaded = null)
    {
        DataFolder.Path = dataFolder;
        Runtime = new EngineRuntime();
        Modules.Begin();
        LocalizationControl.InitializeRuntimeLocalization();
        Scenes.Create("bus").Add<EventManager>();
        Scenes.Create("config").Add(new GameConfigHandler { gameConfig = Tables.Rows<GameConfigAsset>().Single() });
        var data = new GameDataControl { gameDataCollection = Tables.Find<GameDataCollection>(GameDataCollection.AssetName) };
        Scenes.Create("data").Add(data);
        if (data.Failure != null) throw data.Failure;

        GameData.Init();
        loaded?.Invoke();
        var time = new SteadyTime(new GivenTime(now));
        Scenes.Create("clock").Add<TimeManager>().Init(time, time.Begin(now));
        Saver = Scenes.Create("[GameSaver]").Add<GameSaver>();
        Saver.Init();
        Items = Scenes.Create("items").Add<ItemSystem>();
        Items.Init(DefaultUserConfig.Current!.starterCoinCount, DefaultUserConfig.Current.starterGemCount, 0);
        GameLoginSession.CompleteGuestLogin();
        Complete(Saver.WaitForActiveSaveAsync());
        Complete(Saver.BackupUserDataAsync());
        GameData.userData!.userProgress!.isFirstGame = false;
    }

    public EngineRuntime Runtime { get; }

    public GameSaver Saver { get; }

    public ItemSystem Items { get; }

    /// <summary>Moves the game on, a second a frame.</summary>
    public void Play(int seconds)
    {
        for (int i = 0; i < seconds; i++) Runtime.Step(1, draw: false);
    }

    /// <summary>Runs frames in which no time passes until a task has ended.</summary>
    public void Complete(Task task)
    {
        while (!task.IsCompleted) Runtime.Step(0, draw: false);
    }

    public void Dispose() => Runtime.Quit();

    private sealed class GivenTime(long now) : IRuntimeTimeProvider
    {
        public Task<long> GetUtcTimestampAsync() => Task.FromResult(now);
    }
}
