using System.Diagnostics;
using HammerHatch.Engine.Desktop.Window;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// Measures frames of the running game, with or without a window, and prints what it finds. Only the program's own work counts, not
/// what the graphics driver does with it.
/// </summary>
internal static class FrameMeter
{
    /// <summary>Length of a measured frame, in seconds.</summary>
    public const float Frame = 1 / 60f;

    private const int MostDrawCalls = 60;
    private const double BudgetMilliseconds = 2;

    /// <summary>Makes sure of a display as most players have it: on a taller one the window would be larger than theirs.</summary>
    /// <returns>False, with the reason printed, where there can be none.</returns>
    public static bool EnsureDisplay(string name)
    {
        if (Task.Run(() => Display.EnsureAsync(1920, 1080)).GetAwaiter().GetResult()) return true;
        Console.WriteLine(name + ": there is no display, and no Xvfb to stand in for it");
        return false;
    }

    /// <summary>A window for a measurement; null, with the reason printed, where there can be none.</summary>
    public static DesktopWindow? OpenWindow(string name, EngineRuntime program)
    {
        if (!EnsureDisplay(name)) return null;
        var window = new DesktopWindow();
        if (window.Open("Hammer & Hatch"))
        {
            program.PicturePreparer = window.Prepare;
            return window;
        }
        Console.WriteLine(window.Problem);
        window.Dispose();
        return null;
    }

    /// <summary>Runs frames; false where one of the budgets for time, garbage and draw calls is missed.</summary>
    /// <param name="warmFrames">Frames before those that count, in which pools and caches fill.</param>
    /// <param name="beforeFrame">What happens in each frame besides the game's own doing; it counts as the game's work.</param>
    /// <param name="paintingBudget">Milliseconds that a frame may take together with the graphics driver's work.</param>
    public static bool Measure(string name, int warmFrames, int frames, EngineRuntime program, DesktopWindow? window, Action? beforeFrame = null, double paintingBudget = double.MaxValue)
    {
        var times = new double[frames];
        var painted = new double[frames];
        var references = new double[frames];
        var bytes = new long[frames];
        int calls = 0;
        TimeSpan processors = default;
        for (int i = -warmFrames; i < frames; i++)
        {
            InputFrame? input = window?.Poll();
            TimeSpan processorsBefore = window == null ? default : Environment.CpuUsage.TotalTime;
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            beforeFrame?.Invoke();
            program.Step(Frame, input);
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window?.Present(program.Picture);
            if (i < 0) continue;
            painted[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (window != null) processors += Environment.CpuUsage.TotalTime - processorsBefore;
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            times[i] = time + (window?.PreparationSeconds ?? 0) * 1000;
            references[i] = ReferenceLoop.Run();
            calls = Math.Max(calls, window?.DrawCalls ?? 0);
        }
        Array.Sort(times);
        Array.Sort(references);
        Array.Sort(bytes);
        double median = times[frames / 2], share = median / references[frames / 2];
        // Once a second the game's clocks tell all pages the time, which is no steady frame.
        long garbage = bytes[frames / 2];
        Console.WriteLine(FormattableString.Invariant($"{name}_work {median:0.000} ms"));
        Console.WriteLine(FormattableString.Invariant($"{name}_work_90 {times[frames * 9 / 10]:0.000} ms"));
        Console.WriteLine(FormattableString.Invariant($"{name}_work_relative {share:0.00} loops"));
        Console.WriteLine(FormattableString.Invariant($"{name}_garbage {garbage} bytes/frame"));
        Console.WriteLine(FormattableString.Invariant($"{name}_garbage_mean {bytes.Average():0.0} bytes/frame"));
        if (window == null) return share < BudgetMilliseconds && garbage == 0;

        Console.WriteLine(FormattableString.Invariant($"{name}_draw_calls {calls} calls"));
        // The driver works on all cores, which others use too: the quickest tenth tells what it takes by itself.
        Array.Sort(painted);
        double painting = painted[frames / 10], paintingShare = painting / references[frames / 10];
        Console.WriteLine(FormattableString.Invariant($"{name}_processors {processors.TotalMilliseconds / frames:0.0} ms/frame"));
        Console.WriteLine(FormattableString.Invariant($"{name}_painted {painting:0.0} ms"));
        Console.WriteLine(FormattableString.Invariant($"{name}_painted_relative {paintingShare:0.0} loops"));
        return paintingShare < paintingBudget && share < BudgetMilliseconds && garbage == 0 && calls < MostDrawCalls;
    }
}
