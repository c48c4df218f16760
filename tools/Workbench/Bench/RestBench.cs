using System.Diagnostics;
using System.Globalization;
using HammerHatch.Program;
using HammerHatch.Start;

namespace HammerHatch.Workbench.Bench;

/// <summary>What the game takes of the processors while it stands in the lobby: in front, behind another window, and minimised.</summary>
internal static class RestBench
{
    /// <summary>Makes this program the one that is measured.</summary>
    public const string RunName = "rest-run";

    /// <summary>Milliseconds of processor time a second.</summary>
    private const double MinimisedBudget = 5;

    /// <summary>Of what it takes in front.</summary>
    private const double BackgroundBudget = 0.5;

    private static readonly TimeSpan Calm = TimeSpan.FromSeconds(8), Change = TimeSpan.FromSeconds(2), Measured = TimeSpan.FromSeconds(8);

    public static bool Run()
    {
        if (!FrameMeter.EnsureDisplay("rest")) return false;
        if (!OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")))
        {
            Console.WriteLine("rest: measured under X11 only");
            return true;
        }
        var taken = new Figures("ms/s", RunName);
        return taken.Within("rest_background", taken["rest_front"] * BackgroundBudget) & taken.Within("rest_minimised", MinimisedBudget);
    }

    /// <summary>The game as the player has it, with somebody who puts it away, in the process that was begun for it.</summary>
    public static void RunOnce()
    {
        Log.ToConsole = false;
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        Task? away = null;
        bool isBack = false;
        DesktopGame.Run(new GameProgramOptions { DataFolder = folder }, goesOn: game =>
        {
            if (away == null && game.IsHome && !UILanding.IsShowing) away = Task.Run(PutAway);
            if (away is not { IsCompleted: true }) return true;
            isBack = game.IsHome;
            return false;
        });
        away?.GetAwaiter().GetResult();
        Console.WriteLine(isBack ? "rest: back where it was" : "rest: not back where it was");
        Directory.Delete(folder, recursive: true);
    }

    private static async Task PutAway()
    {
        using var hand = new DesktopHand("Hammer & Hatch");
        hand.ToFront();
        await Task.Delay(Calm);
        await Measure("rest_front");
        hand.ToAnother();
        await Task.Delay(Change);
        await Measure("rest_background");
        hand.Minimise();
        await Task.Delay(Change);
        await Measure("rest_minimised");
        hand.BringBack();
    }

    private static async Task Measure(string name)
    {
        TimeSpan before = Environment.CpuUsage.TotalTime;
        long start = Stopwatch.GetTimestamp();
        await Task.Delay(Measured);
        double taken = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Stopwatch.GetElapsedTime(start).TotalSeconds;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {taken:0.0} ms/s"));
    }
}
