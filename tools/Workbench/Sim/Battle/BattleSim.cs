/*
 * Proves that a fight depends on its seed alone, by fighting it twice in fresh worlds and
 * comparing the fingerprints of their logs. Run builds new fighters for each fight and returns 0
 * only if the first was decided, both match and the log has no errors. Fight sets up a BattleWorld
 * and a BattleLog, then steps until one side is gone or the time is up.
 */
using System.Diagnostics;
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>Fights a fight to its end, twice: it must go the same way both times.</summary>
internal static class BattleSim
{
    private const float LongestFight = 300;
    private const int FramesPerPicture = 60;

    public static int RunDuel(string[] args) => Run(args, Fights.Duel);

    /// <summary>
    /// Brawl has an optional second parameter, so it does not convert to this delegate by its name
    /// alone.
    /// </summary>
    public static int RunBrawl(string[] args) => Run(args, seed => Fights.Brawl(seed));

    private static int Run(string[] args, Func<int, Fighter[]> fight)
    {
        using var faults = new LogFaults();
        int seed = Arguments.Number(args, "--seed", 7);
        ulong first = Fight(fight(seed), seed, isShown: true, null, out bool isDecided), second = Fight(fight(seed), seed, isShown: false, null, out _);
        // An extra fight for the pictures, so that drawing them has no part in the comparison.
        if (Arguments.Text(args, "--pictures") is { } folder) Fight(fight(seed), seed, isShown: false, folder, out _);
        Console.WriteLine($"seed {seed}: {(first == second ? "the same twice" : "another result the second time")} ({first:x16}), {faults.Count} errors in the log");
        return isDecided && first == second && faults.Count == 0 ? 0 : 1;
    }

    private static ulong Fight(Fighter[] fighters, int seed, bool isShown, string? pictures, out bool isDecided)
    {
        using var world = new BattleWorld(seed);
        using var log = new BattleLog();
        UnitBase[] units = [.. fighters.Select(world.Add)];
        foreach (UnitBase unit in units) log.Watch(unit);
        world.Begin(units[0]);

        int frame = 0;
        double start = Time.Now;
        long began = Stopwatch.GetTimestamp();
        // Asks for the decision before the time, so a fight decided in its last frame still counts
        // as decided.
        while (!(isDecided = IsDecided()) && Time.Now - start < LongestFight)
        {
            world.Step();
            log.AddPlaces();
            // Takes a picture after steps 1, 61, 121 and so on. The frame is already raised when
            // the name is built, so 1 / 60 gives 000.png and 61 / 60 gives 001.png.
            if (pictures != null && frame++ % FramesPerPicture == 0) world.Photograph(Path.Combine(pictures, $"{frame / 60:000}.png"));
        }
        double real = Stopwatch.GetElapsedTime(began).TotalSeconds, game = Time.Now - start;
        if (!isShown) return log.Fingerprint;

        foreach (string line in log.Lines) Console.WriteLine(line);
        Console.WriteLine(FormattableString.Invariant($"{Outcome()} after {game:0.0} s, fought in {real:0.00} s ({game / real:0} times real time)"));
        foreach (UnitBase unit in units)
            if (unit is { IsAlive: true }) Console.WriteLine(FormattableString.Invariant($"  {unit.RuntimeData!.unitId} {unit.CurrentHealth:0}/{unit.MaxHealth:0}"));
        return log.Fingerprint;

        static bool IsDecided() => BattleUnitRegistry.GetAliveCount(UnitCamp.Ally) == 0 || BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy) == 0;

        // If nobody is left on either side, the enemies are named as winners.
        static string Outcome() => !IsDecided() ? "undecided" : BattleUnitRegistry.GetAliveCount(UnitCamp.Ally) > 0 ? "allies won" : "enemies won";
    }
}
