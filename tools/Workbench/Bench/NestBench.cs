using System.Diagnostics;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Growth;
using HammerHatch.Pets;
using HammerHatch.Ui;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// The nest of somebody who throws nothing away, 300 pets and 500 eggs: its first opening, a scroll to the end, the list of those who could
/// leave, all of a rarity picked at once, and a minute in which nothing changes. Others use the machine too: the best of several rounds
/// tells what the page itself takes.
/// </summary>
internal static class NestBench
{
    private const int PetsOfAKind = 13, EggsOfAKind = 21, Rounds = 4, Frames = 60, Minute = 3600;

    /// <summary>Milliseconds on a machine on which the reference takes one.</summary>
    private const double Budget = 50;

    public static bool Run()
    {
        Log.ToConsole = false;
        if (!FrameMeter.EnsureDisplay("nest")) return false;
        OrderedDictionary<string, (double Time, double Loops)> longest = [];
        bool isQuiet = false;
        for (int round = 1; round <= Rounds; round++) isQuiet = Visit(longest, isLast: round == Rounds);
        foreach ((string name, (double time, double loops)) in longest)
        {
            Console.WriteLine(FormattableString.Invariant($"nest_{name}_longest_frame {time:0.0} ms"));
            Console.WriteLine(FormattableString.Invariant($"nest_{name}_longest_frame_relative {loops:0.0} loops"));
        }
        return isQuiet && longest.Values.All(static frame => frame.Loops < Budget);
    }

    /// <summary>One round. The last one also looks at the page while nothing happens, and answers whether that costs nothing.</summary>
    private static bool Visit(OrderedDictionary<string, (double Time, double Loops)> longest, bool isLast)
    {
        using var game = new ShotGame(70);
        GrowPetSystem system = GrowPetSystem.Instance;
        foreach (BattlePetData pet in AllBattlePet.GetAll())
            for (int i = 0; i < PetsOfAKind; i++) system.TryAddPet(pet.PetId);
        foreach (EggData egg in EggControl.GetAll()) system.TryAddEgg(egg.EggId, EggsOfAKind);
        GrowControl.Open();
        game.Wait(2);
        EngineRuntime runtime = game.Program.Runtime;
        using DesktopWindow window = FrameMeter.OpenWindow("nest", runtime) ?? throw new InvalidOperationException("There is no window.");
        // The page of practice, which is there before, is seen for the first time too.
        Watch(static () => { });

        Measure("opening", static () => GrowNavigationSystem.Instance.Refresh(GrowViewType.Pet));
        ScrollView list = runtime.Scenes.All.SelectMany(static scene => scene.Roots).Select(static root => root.FindObject("inventory")).First(static found => found != null)!.Get<ScrollView>()!;
        Measure("scroll", () => list.VerticalPosition = 0);
        Measure("release", () => system.OpenPetRelease());
        Measure("pick_all", () => game.Tap("btn_common"));
        PopupControl.CloseAll();
        return !isLast || FrameMeter.Measure("nest_quiet", Frames * 5, Minute, runtime, null);

        void Measure(string name, Action act)
        {
            (double time, double loops) = Watch(act);
            if (!longest.TryGetValue(name, out (double Time, double Loops) best)) Console.WriteLine(FormattableString.Invariant($"nest_{name}_longest_frame_first {time:0.0} ms"));
            else (time, loops) = (Math.Min(time, best.Time), Math.Min(loops, best.Loops));
            longest[name] = (time, loops);
        }

        (double Time, double Loops) Watch(Action act)
        {
            double time = 0;
            var references = new double[Frames];
            for (int i = 0; i < Frames; i++)
            {
                InputFrame input = window.Poll();
                long start = Stopwatch.GetTimestamp();
                if (i == 0) act();
                runtime.Step(FrameMeter.Frame, input);
                double work = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                // What the graphics driver does with it is no work of the page's.
                window.Present(runtime.Picture);
                time = Math.Max(time, work + window.PreparationSeconds * 1000);
                references[i] = ReferenceLoop.Run();
            }
            Array.Sort(references);
            return (time, time / references[Frames / 2]);
        }
    }
}
