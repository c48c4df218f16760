using System.Diagnostics;
using System.Numerics;
using HammerHatch.Battle.Field;
using HammerHatch.Battle.Presentation;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.World;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// The whole game in its hardest moment: 25 fighters, 300 particles and 50 numbers, first without a window and then in one. Only the
/// program's own work counts, not what the graphics driver does with it.
/// </summary>
internal static class FrameBench
{
    private const int Fighters = 25, Particles = 300, Numbers = 50, MostDrawCalls = 60;
    private const double BudgetMilliseconds = 2;
    private const float Frame = 1 / 60f;

    /// <summary>Seconds between two blows on the same fighter, so that so many numbers are in the air at any time.</summary>
    private const float NumberLife = 0.67f;

    public static bool Run()
    {
        Log.ToConsole = false;
        using var game = new ShotGame(16);
        Crowd.Fight(game, health: 1e6f, damage: 0.01f);
        Vector3 middle = BattleUnitControl.PlayerUnit!.RootTransform!.Position with { Y = 0 };
        var random = new Random(7);
        Crowd.Add(game, Crowd.Pets, UnitCamp.Ally, i => middle + new Vector3(-1.5f, 1 - i, 0), health: 1e6f);
        int missing = Fighters - BattleUnitRegistry.GetAliveCount(UnitCamp.Ally) - BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy);
        Crowd.Add(game, Crowd.Wakelings(missing), UnitCamp.Enemy, _ => middle + new Vector3(2 + random.NextSingle() * 3, random.NextSingle() * 2.7f - 1.35f, 0), health: 1e6f);
        var style = new ParticleStyle { Drawings = ["fx_spark", "fx_leaf"], Rate = Particles / 0.9f, Life = new Vector2(0.9f), Loops = true, Speed = new Vector2(1, 3), Area = new Vector2(6, 2) };
        SceneObject sparks = Scenes.Create("sparks");
        sparks.Transform.Position = middle + new Vector3(2, 1, 0);
        sparks.Add(new ParticleSystem(style, game.Program.Content!.Effects));
        var blows = new Blows(random);

        bool good = Measure("frame", 6000, 1200, blows, game.Program.Runtime, null);
        if (!Task.Run(Display.EnsureAsync).GetAwaiter().GetResult())
        {
            Console.WriteLine("frame_window: there is no display, and no Xvfb to stand in");
            return false;
        }
        using var window = new DesktopWindow();
        if (!window.Open("Hammer & Hatch"))
        {
            Console.WriteLine(window.Problem);
            return false;
        }
        game.Program.Runtime.PicturePreparer = window.Prepare;
        return Measure("frame_window", 300, 300, blows, game.Program.Runtime, window) && good;
    }

    private static bool Measure(string name, int warmFrames, int frames, Blows blows, EngineRuntime program, DesktopWindow? window)
    {
        var times = new double[frames];
        var references = new double[frames];
        var bytes = new long[frames];
        int calls = 0;
        for (int i = -warmFrames; i < frames; i++)
        {
            InputFrame? input = window?.Poll();
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            blows.Strike();
            program.Step(Frame, input);
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window?.Present(program.Picture);
            if (i < 0) continue;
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
        Console.WriteLine(FormattableString.Invariant($"{name}_fighters {blows.Count} units"));
        Console.WriteLine(FormattableString.Invariant($"{name}_work {median:0.000} ms"));
        Console.WriteLine(FormattableString.Invariant($"{name}_work_90 {times[frames * 9 / 10]:0.000} ms"));
        Console.WriteLine(FormattableString.Invariant($"{name}_work_relative {share:0.00} loops"));
        Console.WriteLine(FormattableString.Invariant($"{name}_garbage {garbage} bytes/frame"));
        Console.WriteLine(FormattableString.Invariant($"{name}_garbage_mean {bytes.Average():0.0} bytes/frame"));
        if (window != null) Console.WriteLine(FormattableString.Invariant($"{name}_draw_calls {calls} calls"));
        return share < BudgetMilliseconds && garbage == 0 && calls < MostDrawCalls;
    }

    /// <summary>Lets numbers rise from all fighters, beyond those of the fight itself.</summary>
    private sealed class Blows(Random random)
    {
        private readonly List<UnitBase> units = [];
        private float due;

        public int Count => units.Count;

        public void Strike()
        {
            units.Clear();
            foreach (UnitCamp camp in (ReadOnlySpan<UnitCamp>)[UnitCamp.Ally, UnitCamp.Enemy])
            {
                IReadOnlyList<UnitBase> side = BattleSpatialIndex.GetCampUnits(camp);
                for (int i = 0; i < side.Count; i++) units.Add(side[i]);
            }
            for (due += Frame * Numbers / NumberLife; due >= 1; due--)
            {
                UnitBase unit = units[random.Next(units.Count)];
                HUDDamageEventBus.Publish(new DamageAppliedEvent(unit.RootTransform, null, null, random.Next(10, 200), random.Next(8) == 0, false, HUDDamageNumberKind.Damage,
                    unit.GetCenterPosition()));
            }
        }
    }
}
