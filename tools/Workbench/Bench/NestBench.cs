using System.Diagnostics;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Growth;
using HammerHatch.Pets;
using HammerHatch.Ui;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// The nest of somebody who throws nothing away, 300 pets and 500 eggs: its first opening, a scroll to the end, the list of those who could
/// leave, all of a rarity picked at once, and a minute in which nothing changes.
/// </summary>
internal static class NestBench
{
    private const int PetsOfAKind = 13, EggsOfAKind = 21, Frames = 60, Minute = 3600;

    /// <summary>Milliseconds on a machine on which the reference takes one.</summary>
    private const double Budget = 50;

    public static bool Run()
    {
        Log.ToConsole = false;
        using var game = new ShotGame(70);
        GrowPetSystem system = GrowPetSystem.Instance;
        foreach (BattlePetData pet in AllBattlePet.GetAll())
            for (int i = 0; i < PetsOfAKind; i++) system.TryAddPet(pet.PetId);
        foreach (EggData egg in EggControl.GetAll()) system.TryAddEgg(egg.EggId, EggsOfAKind);
        GrowControl.Open();
        game.Wait(2);
        EngineRuntime runtime = game.Program.Runtime;
        using DesktopWindow? window = FrameMeter.OpenWindow("nest", runtime);
        if (window == null) return false;

        Measure("nest_before", () => { });
        bool good = Measure("nest_opening", () => GrowNavigationSystem.Instance.Refresh(GrowViewType.Pet));
        ScrollView list = runtime.Scenes.All.SelectMany(scene => scene.Roots).Select(root => root.FindObject("inventory")).First(found => found != null)!.Get<ScrollView>()!;
        good &= Measure("nest_scroll", () => list.VerticalPosition = 0);
        good &= Measure("nest_release", () => system.OpenPetRelease());
        good &= Measure("nest_pick_all", () => game.Tap("btn_common"));
        PopupControl.CloseAll();
        return FrameMeter.Measure("nest_quiet", Frames * 5, Minute, runtime, null) && good;

        bool Measure(string name, Action act)
        {
            double longest = 0;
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
                longest = Math.Max(longest, work + window.PreparationSeconds * 1000);
                references[i] = ReferenceLoop.Run();
            }
            Array.Sort(references);
            double share = longest / references[Frames / 2];
            Console.WriteLine(FormattableString.Invariant($"{name}_longest_frame {longest:0.0} ms"));
            Console.WriteLine(FormattableString.Invariant($"{name}_longest_frame_relative {share:0.0} loops"));
            return share < Budget;
        }
    }
}
