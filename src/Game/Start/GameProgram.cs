using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Drawing;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>How a program is brought up. Everything left out is as players have it.</summary>
public sealed record GameProgramOptions
{
    /// <summary>The folder with everything that the game reads; null for the one beside or above the program.</summary>
    public ContentFolder? Content { get; init; }

    /// <summary>Where saves and preferences lie; null for the user's own folder.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Where the game's time comes from; null for the device's clock.</summary>
    public IRuntimeTimeProvider? Clock { get; init; }

    /// <summary>Begins random draws that repeat; null for others each time.</summary>
    public int? Seed { get; init; }

    /// <summary>Changes the shipped configuration, for tools and tests.</summary>
    public Action<GameConfigAsset>? Configure { get; init; }

    /// <summary>What this build adds to the game under a configuration; null for nothing.</summary>
    public Func<GameConfigAsset, ContentFolder, IEnumerable<GameModule>>? Additions { get; init; }
}

/// <summary>
/// A whole program of the game, with or without a window. Whoever starts it moves it frame by frame through <see cref="Runtime"/>;
/// the loading screen stands as soon as the drawings are found, and everything else follows by itself.
/// </summary>
public sealed class GameProgram : IDisposable
{
    private readonly GameProgramOptions options;

    private GameProgram(GameProgramOptions options, ContentFolder files)
    {
        this.options = options;
        Files = files;
    }

    public EngineRuntime Runtime { get; } = new();

    /// <summary>The folder that the game is read from.</summary>
    public ContentFolder Files { get; }

    /// <summary>What the game ships with; null until it is read.</summary>
    public GameContent? Content { get; private set; }

    /// <summary>Whether the start has come to its end, with all features, and the player is in the lobby.</summary>
    public bool IsHome => Game.TryGetInstance(out Game? game) && game.CheckIsGameInit() && game.fsm!.State == GameStates.Home && InitManager.Instance.AreDeferredFeaturesUp;

    /// <summary>Begins to read what a program needs, for a host that has something else to do before it starts the program.</summary>
    public static GameReading Read(GameProgramOptions? options = null) => new(options?.Content ?? ContentFolder.Find());

    /// <summary>Brings a program up and returns at once.</summary>
    /// <param name="reading">Its files, if they are being read already.</param>
    public static GameProgram Start(GameProgramOptions? options = null, GameReading? reading = null)
    {
        options ??= new GameProgramOptions();
        reading ??= Read(options);
        // Numbers look the same in all places and on all systems: "1.5k" here and "1,5" there would confuse.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (options.DataFolder != null) DataFolder.Path = options.DataFolder;
        DataFolder.Hold();
        if (options.Seed is { } seed) GameRandom.Seed(seed);
        var program = new GameProgram(options, reading.Files);
        Modules.Begin();
        UserDataManager.RehearseAsync().Forget();
        program.EnterFirstScene(reading).Forget(fault => StartupFailureOverlay.Show("content", fault));
        return program;
    }

    /// <summary>Runs frames without a window until the player is home. No time passes for the game, however long files take.</summary>
    /// <returns>False where the start does not end.</returns>
    public bool RunHome() => RunUntil(() => IsHome, frame: 0);

    /// <summary>Runs frames without a window, as fast as it can, until something holds.</summary>
    /// <param name="frame">Length of a frame in seconds; 0 where only files are waited for, so that every run is the same.</param>
    /// <returns>False when it does not come true within a minute of real time.</returns>
    public bool RunUntil(Func<bool> condition, float frame = 1 / 60f)
    {
        long end = Environment.TickCount64 + 60_000;
        while (!condition())
        {
            if (Environment.TickCount64 > end) return false;
            Runtime.Step(frame, draw: false);
            Thread.Yield(); // files are read and written on other threads
        }
        return true;
    }

    public void Dispose()
    {
        if (!EngineRuntime.IsRunning || EngineRuntime.Current != Runtime) return;
        Runtime.Quit();
        DataFolder.Release();
    }

    private async Task EnterFirstScene(GameReading reading)
    {
        ArtLibrary art = await reading.Art;
        KitArt.Library = art;
        UILanding.Show();
        DataSet tables = await reading.Tables;
        GameConfigAsset config = tables.Rows<GameConfigAsset>().Single();
        options.Configure?.Invoke(config);
        if (options.Additions != null) Modules.Add(options.Additions(config, Files));
        Content = GameAssetSources.AddTo(Runtime, Files, art, tables);
        // The gear table checks every weapon's clips when it comes up: by then another thread has read them.
        _ = Worker.Run(() => tables.Rows<PlayerAnimationSetData>().All(set => set.TryValidate(out _)));
        new GameScenes(tables, config, options.Clock ?? new DevelopmentRuntimeTimeProvider()).Register(Runtime.Scenes);
        LocalizationControl.InitializeRuntimeLocalization();
        await Runtime.Scenes.LoadAsync(GameReloader.PreloadSceneName);
    }
}
