using System.Diagnostics;
using System.Globalization;
using HammerHatch.Program;
using HammerHatch.Start;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// Starts the real game in a window several times, each in a process of its own, and tells when its steps are reached: milliseconds
/// since the process began. "picture" is the first frame with the loading picture in full. Others use the machine too: the quickest
/// run tells what the game itself takes, and is judged by the machine's own best moment.
/// </summary>
internal static class StartBench
{
    /// <summary>Makes this program one of those runs.</summary>
    public const string RunName = "start-run";

    private const int Runs = 7;
    private const int ReferenceCores = 8, ReferenceSteps = 50_000_000;
    private const double ReferenceMilliseconds = 100;
    private const double FirstPictureBudget = 300, LobbyBudget = 900;

    public static bool Run()
    {
        if (!FrameMeter.EnsureDisplay("start")) return false;
        var steps = new OrderedDictionary<string, List<double>>();
        double load = double.MaxValue;
        for (int run = 0; run < Runs; run++)
        {
            load = Math.Min(load, MeasureMachine());
            foreach ((string step, double time) in Measure())
            {
                if (!steps.TryGetValue(step, out List<double>? times)) steps[step] = times = [];
                times.Add(time);
            }
        }
        foreach ((string step, List<double> times) in steps.OrderBy(step => step.Value.Min())) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"start.{step} {times.Min():0} ms"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"start.machine {load:0.0} times the reference"));
        return Within(steps, "picture", FirstPictureBudget * load) & Within(steps, "lobby", LobbyBudget * load);
    }

    /// <summary>One start, as the process that was begun for it.</summary>
    public static void RunOnce()
    {
        Log.ToConsole = false;
        var steps = new List<(string Name, DateTime Time, TimeSpan Processors)>(); // told at the end: a player's start prints nothing
        string stage = "", folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        Tell("program");
        DesktopGame.Run(new GameProgramOptions { DataFolder = folder }, () => Tell("picture"), game =>
        {
            string now = InitManager.IsInitialized ? InitManager.Instance.initializationStage : "";
            if (now != stage) Tell(stage = now);
            if (!game.IsHome || UILanding.IsShowing) return true;
            Tell("lobby");
            return false;
        });
        Directory.Delete(folder, recursive: true);

        DateTime began = Process.GetCurrentProcess().StartTime.ToUniversalTime();
        foreach ((string step, DateTime time, TimeSpan processors) in steps)
        {
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{step} {(time - began).TotalMilliseconds:0.0}"));
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{step}.processors {processors.TotalMilliseconds:0.0}"));
        }

        void Tell(string step) => steps.Add((step, DateTime.UtcNow, Environment.CpuUsage.TotalTime));
    }

    /// <summary>
    /// How much longer a fixed piece of work on all cores takes than on the idle machine for which the budgets were set; at least 1.
    /// </summary>
    private static double MeasureMachine()
    {
        long begin = Stopwatch.GetTimestamp();
        Parallel.For(0, ReferenceCores, static _ =>
        {
            uint x = 1;
            for (int i = 0; i < ReferenceSteps; i++)
            {
                x ^= x << 13;
                x ^= x >> 17;
                x ^= x << 5;
            }
            if (x == 0) throw new InvalidOperationException(); // keeps the work from being left out
        });
        return Math.Max(1, Stopwatch.GetElapsedTime(begin).TotalMilliseconds / ReferenceMilliseconds);
    }

    private static List<(string Step, double Time)> Measure()
    {
        var steps = new List<(string, double)>();
        foreach (string line in PlayersBuild.Run(RunName))
            if (line.Split(' ') is [var step, var time] && double.TryParse(time, NumberStyles.Float, CultureInfo.InvariantCulture, out double value)) steps.Add((step, value));
        return steps;
    }

    private static bool Within(OrderedDictionary<string, List<double>> steps, string step, double budget)
    {
        if (steps.TryGetValue(step, out List<double>? times) && times.Min() <= budget) return true;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"start: '{step}' must be reached within {budget:0} ms"));
        return false;
    }
}
