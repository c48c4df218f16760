using System.Diagnostics;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Growth;
using HammerHatch.Pets;
using HammerHatch.Ui;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>The nest of somebody who throws nothing away, 300 pets and 500 eggs: its opening, a scroll to the end, the list of goodbyes, and a minute in which nothing changes.</summary>
internal static class NestBench
{
    private const int PetsOfAKind = 13, EggsOfAKind = 21, Frames = 60, Minute = 3600;
    private const double LongestFrame = 50;

    public static bool Run()
    {
        Log.ToConsole = false;
        using var game = new ShotGame(70);
        Hoard();
        game.Wait(2);
        EngineRuntime runtime = game.Program.Runtime;
        using DesktopWindow? window = FrameMeter.OpenWindow("nest", runtime);
        if (window == null) return false;
        for (int i = 0; i < Frames; i++) Frame();

        bool good = Measure("nest_opening", () => GrowControl.Open(GrowViewType.Pet));
        SceneObject list = Find("inventory");
        good &= Measure("nest_scroll", () => list.Get<ScrollView>()!.VerticalPosition = 0);
        good &= Measure("nest_release", () => GrowPetSystem.Instance.OpenPetRelease());
        good &= Measure("nest_pick_all", () => game.Tap("btn_common"));
        PopupControl.CloseAll();
        return FrameMeter.Measure("nest_quiet", Frames * 5, Minute, runtime, null) && good;

        bool Measure(string name, Action act)
        {
            double longest = 0;
            for (int i = 0; i < Frames; i++) longest = Math.Max(longest, Frame(i == 0 ? act : null));
            Console.WriteLine(FormattableString.Invariant($"{name}_longest_frame {longest:0.0} ms"));
            return longest < LongestFrame;
        }

        double Frame(Action? act = null)
        {
            InputFrame input = window.Poll();
            long start = Stopwatch.GetTimestamp();
            act?.Invoke();
            double a = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            runtime.Step(FrameMeter.Frame, input);
            double b = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            window.Present(runtime.Picture);
            double c = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            if (c > 30) Console.WriteLine($"   act {a:0.0} step {b - a:0.0} present {c - b:0.0}  prep {window.PreparationSeconds * 1000:0.0}");
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        SceneObject Find(string name) => runtime.Scenes.All.SelectMany(scene => scene.Roots).Select(root => root.FindObject(name)).First(found => found != null)!;
    }

    private static void Hoard()
    {
        GrowPetSystem system = GrowPetSystem.Instance;
        foreach (BattlePetData pet in AllBattlePet.dictData!.Values)
            for (int i = 0; i < PetsOfAKind; i++) system.TryAddPet(pet.PetId);
        foreach (EggData egg in EggControl.GetAll()) system.TryAddEgg(egg.EggId, EggsOfAKind);
    }
}
