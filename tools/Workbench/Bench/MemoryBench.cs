using System.Globalization;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Program;
using HammerHatch.Start;
using HammerHatch.Workbench.Shot;
using HammerHatch.Workbench.Sim;
using HammerHatch.Workbench.Sim.Taps;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// What the game takes of the machine's memory: in a new player's lobby, and where somebody who has everything has tapped at random for half
/// an hour of game time, and for a quarter more. Each in a process of its own, with somebody who asks for sound.
/// </summary>
internal static class MemoryBench
{
    /// <summary>Makes this program one of those runs.</summary>
    public const string NewRunName = "memory-new-run", AdvancedRunName = "memory-advanced-run";

    private const int Seed = 7, HalfHour = 1800, Later = 2700, NewSeconds = 20;
    private const double NewBudget = 250, AdvancedBudget = 400;

    /// <summary>What the time after that may add: by then nearly everything was met once.</summary>
    private const double GrowthBudget = 1.05;

    public static bool Run()
    {
        if (!FrameMeter.EnsureDisplay("memory")) return false;
        var megabytes = new Figures("MB", NewRunName, AdvancedRunName);
        return megabytes.Within("memory_new", NewBudget) & megabytes.Within("memory_half_hour", AdvancedBudget)
            & megabytes.Within("memory_later", megabytes["memory_half_hour"] * GrowthBudget);
    }

    /// <summary>The game as a new player sees it, in the process that was begun for it.</summary>
    public static void RunNew()
    {
        Log.ToConsole = false;
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        double home = 0;
        Listener? listener = null;
        DesktopGame.Run(new GameProgramOptions { DataFolder = folder }, goesOn: game =>
        {
            if (!game.IsHome || UILanding.IsShowing) return true;
            listener ??= new Listener(game.Runtime);
            if (home == 0) home = Time.UnscaledNow;
            if (Time.UnscaledNow - home < NewSeconds) return true;
            Tell("memory_new");
            return false;
        });
        listener?.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The same for somebody who has everything.</summary>
    public static void RunAdvanced()
    {
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        using (var diary = new TapDiary())
        using (FastGame game = TapsSim.Start(folder, Seed, FastGame.FirstDay, Riches.Progress))
        using (DesktopWindow? window = FrameMeter.OpenWindow("memory", game.Program.Runtime))
        using (new Listener(game.Program.Runtime))
        {
            game.Window = window;
            diary.Forget();
            var hand = new RandomHand(game, new Random(Seed), diary, new Dictionary<string, int>(StringComparer.Ordinal));
            foreach ((string name, int end) in (ReadOnlySpan<(string, int)>)[("memory_half_hour", HalfHour), ("memory_later", Later)])
            {
                while (diary.Time < end && !game.Program.Runtime.IsEndRequested) hand.Act();
                hand.GoHome();
                hand.Wait(5);
                Tell(name);
            }
            Console.WriteLine($"memory_holes {game.Shown.WithHoles} of {game.Shown.All} frames");
        }
        Directory.Delete(folder, recursive: true);
    }

    private static void Tell(string name) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {Environment.WorkingSet / 1048576.0:0} MB"));

    /// <summary>Asks for sound as a device does, so that the game makes all of its sounds, also where there is no device.</summary>
    private sealed class Listener : IDisposable
    {
        private readonly Timer timer;

        public Listener(EngineRuntime program)
        {
            float[] block = new float[512];
            timer = new Timer(_ =>
            {
                lock (block) program.Mixer.Mix(block);
            }, null, 0, 5);
        }

        public void Dispose() => timer.Dispose();
    }
}
