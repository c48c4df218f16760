using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Game.Tests;
using HammerHatch.Guide;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.Start;

/// <summary>
/// The whole game as players have it, without a window: its own data folder, a clock that the test sets, and its log kept. Make it
/// inside the test, not in the class: else the test waits for everything that the game has begun and will never end.
/// </summary>
public sealed class PlayedGame : IDisposable, IRuntimeTimeProvider
{
    private readonly List<(LogKind Kind, string Text)> lines = [];
    private readonly bool toConsole = Log.ToConsole;
    private GameProgramOptions options;
    private UiPointer? hand;

    /// <param name="configure">Changes the shipped configuration.</param>
    /// <param name="additions">What comes on top of the game; nothing for players.</param>
    /// <param name="content">A folder that the game may write to; null for the repository's own.</param>
    public PlayedGame(Action<GameConfigAsset>? configure = null, Func<GameConfigAsset, ContentFolder, IEnumerable<GameModule>>? additions = null, ContentFolder? content = null)
    {
        Log.ToConsole = false;
        Log.Written += Keep;
        options = new GameProgramOptions
        {
            Content = content ?? new ContentFolder(Repository.Content),
            DataFolder = Folder,
            Clock = this,
            Seed = 7,
            Configure = configure,
            Additions = additions,
        };
        Program = GameProgram.Start(options);
    }

    /// <summary>2030-01-01, a Tuesday.</summary>
    public long Now { get; set; } = 1893456000;

    public string Folder { get; } = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;

    public GameProgram Program { get; private set; }

    public EngineRuntime Runtime => Program.Runtime;

    /// <summary>The player's hand.</summary>
    public UiPointer Hand => hand ??= new UiPointer(Runtime);

    /// <summary>Warnings and errors since the last call.</summary>
    public string[] TakeComplaints()
    {
        lock (lines)
        {
            string[] taken = [.. lines.Where(line => line.Kind != LogKind.Info).Select(line => line.Text)];
            lines.Clear();
            return taken;
        }
    }

    /// <summary>Brings a player home who knows the beginning of the story.</summary>
    /// <param name="prepare">Changes tables or save before the systems come up.</param>
    /// <param name="knowsFeatures">He has seen everything open that he has earned; else the game shows it to him first.</param>
    public PlayedGame ToHome(Action? prepare = null, bool knowsFeatures = true)
    {
        Assert.True(Program.RunUntil(() => GameData.userData != null, frame: 0));
        GameData.userData!.userProgress!.isFirstGame = false;
        prepare?.Invoke();
        if (knowsFeatures) GameData.userData.userProgress.listUnlockedFeatureName = [.. AllFeature.dictData!.Keys.Where(FeatureUtility.CheckIsUnlock)];
        Assert.True(Program.RunHome());
        Run(() => !UILanding.IsShowing);
        return this;
    }

    /// <summary>Closes the program and starts it again on the same save. Other draws follow, as for players: identifiers must not come back.</summary>
    public void CloseAndStart()
    {
        StartAgain();
        Assert.True(Program.RunHome());
        Run(() => !UILanding.IsShowing);
    }

    /// <summary>The same without the way home: for starts that do not get there.</summary>
    public GameProgram StartAgain()
    {
        Program.Dispose();
        hand = null;
        options = options with { Seed = options.Seed + 1 };
        return Program = GameProgram.Start(options);
    }

    /// <summary>Runs a restart from its first step until the player is home again.</summary>
    public void Through(Action restart)
    {
        restart();
        Run(() => !Program.IsHome);
        Run(() => Program.IsHome && !UILanding.IsShowing);
    }

    /// <summary>Runs frames until something holds; a test fails with the game's complaints where it never does.</summary>
    public void Run(Func<bool> condition)
    {
        if (!Program.RunUntil(condition)) Assert.Fail(string.Join('\n', TakeComplaints()));
    }

    public void Frames(int count, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++) Runtime.Step(seconds, draw: false);
    }

    public void Dispose()
    {
        // Its save or the backup may be on the way to the disk, on another thread.
        if (GameSaver.TryGetInstance(out GameSaver? saver))
        {
            Task written = saver.WaitForActiveSaveAsync();
            Program.RunUntil(() => written.IsCompleted, frame: 0);
        }
        Program.Dispose();
        Log.Written -= Keep;
        Log.ToConsole = toConsole;
        DeleteFolder();
    }

    Task<long> IRuntimeTimeProvider.GetUtcTimestampAsync() => Task.FromResult(Now);

    /// <summary>A game that was started again in this folder may still write its last file.</summary>
    private void DeleteFolder()
    {
        for (int tries = 0; ; tries++)
        {
            try
            {
                Directory.Delete(Folder, recursive: true);
                return;
            }
            catch (IOException) when (tries < 1000) { Thread.Sleep(5); }
        }
    }

    private void Keep(string message, string trace, LogKind kind)
    {
        lock (lines) lines.Add((kind, trace.Length > 0 ? trace : message));
    }
}
