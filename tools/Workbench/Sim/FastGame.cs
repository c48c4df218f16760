using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Start;

namespace HammerHatch.Workbench.Sim;

/// <summary>The whole game without a window, as fast as it can, with a save of its own. Whatever a battle brings is taken at once.</summary>
internal sealed class FastGame : IDisposable
{
    /// <summary>Seconds of game time after which a battle counts as stuck.</summary>
    private const double LongestBattle = 300;

    private const int StepsPerPicture = 4;

    /// <summary>2030-01-01.</summary>
    public const long FirstDay = 1893456000;

    private readonly string? ownFolder;
    private readonly LogFaults faults;
    private readonly SettableDate clock;
    private int steps;

    /// <param name="seed">The same seed gives the same game.</param>
    /// <param name="folder">Where its save lies; null for one that goes with the game.</param>
    /// <param name="now">What the clock says at the start, in Unix seconds.</param>
    /// <param name="faultsShown">How many errors of the log are printed.</param>
    public FastGame(int seed, string? folder = null, long now = FirstDay, int faultsShown = 10)
    {
        faults = new LogFaults(faultsShown);
        clock = new SettableDate { Now = now };
        folder ??= ownFolder = MakeFolder();
        Program = GameProgram.Start(new GameProgramOptions { DataFolder = folder, Clock = clock, Seed = seed });
    }

    public GameProgram Program { get; }

    /// <summary>Shows one frame of a few, so that the game holds what it does in a window; null without one.</summary>
    public DesktopWindow? Window { get; set; }

    /// <summary>Frames that the window showed, and those of them in which a picture was missing.</summary>
    public (int All, int WithHoles) Shown { get; private set; }

    /// <summary>Errors in the log; the first are printed.</summary>
    public int Faults => faults.Count;

    /// <summary>What the clock says to whoever asks it anew, in Unix seconds: it moves only by this.</summary>
    public long Now { get => clock.Now; set => clock.Now = value; }

    public bool RunHome()
    {
        if (!Program.RunHome()) return false;
        EventManager.StartListening<UIEndArgs>(EndEventName.EVENT_END_INIT_UI, static _ => EndSystem.Instance.ClaimAndReturnHomeAsync(grantDoubleReward: false).Forget());
        return true;
    }

    /// <summary>Fights the next level of the campaign and goes home; false where it never ends.</summary>
    /// <param name="begun">Called once when the first blows can fall.</param>
    public bool Fight(Action? begun = null) => Fight(static () => CampaignSystem.Instance.OnStartCampaign(), begun);

    /// <inheritdoc cref="Fight(Action?)"/>
    /// <param name="enter">Enters the battle.</param>
    public bool Fight(Action enter, Action? begun)
    {
        double start = Time.Now;
        enter();
        if (!RunUntil(start, () => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun)) return false;
        begun?.Invoke();
        return RunUntil(start, () => Program.IsHome);
    }

    /// <summary>Does something in a frame of its own, in which no time passes: some commands are heard once a frame.</summary>
    public bool InNextFrame(Func<bool> act)
    {
        Pass(0);
        return act();
    }

    public void Complete(Task task)
    {
        while (!task.IsCompleted) Step();
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Program.Dispose();
        faults.Dispose();
        if (ownFolder != null) Directory.Delete(ownFolder, recursive: true);
    }

    /// <summary>Lets time pass at once.</summary>
    public void Pass(float seconds)
    {
        Program.Runtime.Step(seconds, draw: false);
    }

    /// <summary>In memory where the system has room for that: the game saves after every fight, and a quarter of a simulated day was the disk's.</summary>
    private static string MakeFolder()
    {
        const string Memory = "/dev/shm";
        return Directory.Exists(Memory)
            ? Directory.CreateDirectory(Path.Combine(Memory, $"hammer-hatch-sim-{Guid.NewGuid():N}")).FullName
            : Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
    }

    private bool RunUntil(double start, Func<bool> condition)
    {
        while (!condition())
        {
            if (Time.Now - start > LongestBattle) return false;
            Step();
        }
        return true;
    }

    /// <summary>Runs a frame.</summary>
    /// <param name="input">What pointer and keys do in it.</param>
    /// <param name="draw">Whether its picture is made.</param>
    public void Step(InputFrame? input = null, bool draw = false)
    {
        draw |= Window != null && ++steps % StepsPerPicture == 0;
        Program.Runtime.Step(1 / 60f, input, draw);
        if (!draw || Window == null) return;
        Window.Present(Program.Runtime.Picture);
        Shown = (Shown.All + 1, Shown.WithHoles + (Window.Holes > 0 ? 1 : 0));
    }

    private sealed class SettableDate : IRuntimeTimeProvider
    {
        public long Now { get; set; }

        public Task<long> GetUtcTimestampAsync() => Task.FromResult(Now);
    }
}
