using System.Diagnostics;
using HammerHatch.Battle;
using HammerHatch.Workbench.Sim.Battle;

namespace HammerHatch.Workbench.Bench;

/// <summary>The work of a frame while the hero and three friends fight twenty wakelings and nobody falls.</summary>
internal static class BrawlBench
{
    private const double FrameBudget = 0.5, SpeedBudget = 200;
    private const int WarmFrames = 20000, Rounds = 100, RoundFrames = 100;

    public static bool Run()
    {
        Log.ToConsole = false;
        using var world = new BattleWorld(7);
        UnitBase[] units = [.. Fights.Brawl(7, health: 10000).Select(world.Add)];
        world.Begin(units[0]);
        for (int i = 0; i < WarmFrames; i++) world.Step();

        var times = new double[Rounds];
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            for (int frame = 0; frame < RoundFrames; frame++) world.Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds / RoundFrames;
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;

        // Others use this machine too: the quickest tenth of the rounds tells what the work itself takes.
        Array.Sort(times);
        double frameTime = times[Rounds / 10], speed = BattleWorld.FrameSeconds * 1000 / frameTime;
        Console.WriteLine(FormattableString.Invariant($"brawl_frame {frameTime:0.000} ms"));
        Console.WriteLine(FormattableString.Invariant($"brawl_speed {speed:0} times"));
        Console.WriteLine(FormattableString.Invariant($"brawl_garbage {(double)bytes / (Rounds * RoundFrames):0.0} bytes/frame"));
        return frameTime < FrameBudget && speed >= SpeedBudget && bytes == 0;
    }
}
