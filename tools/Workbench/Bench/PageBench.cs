using System.Diagnostics;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Workbench.Gallery;
using HammerHatch.Workbench.Gallery.Pages;

namespace HammerHatch.Workbench.Bench;

/// <summary>
/// Opens a page of 200 labels and 100 icons that were never shown before, and one with lists of 500 and 300 things, and tells how long
/// the longest frame takes, with all that the graphics driver does. Others use the machine too: the best of several rounds tells what the page itself takes.
/// </summary>
internal static class PageBench
{
    private const int Rounds = 5, QuietFrames = 30, Frames = 60;
    private const double Budget = 50;

    public static bool Run()
    {
        Log.ToConsole = false;
        if (!FrameMeter.EnsureDisplay("page")) return false;
        bool crowdedInTime = Measure("page", CrowdedPage.PageName), listsInTime = Measure("lists", TabsAndListsPage.PageName);
        return crowdedInTime && listsInTime;
    }

    private static bool Measure(string figure, string page)
    {
        double longest = double.MaxValue, share = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            (double time, double loops) = Open(page);
            if (round == 0) Console.WriteLine(FormattableString.Invariant($"{figure}_longest_frame_first {time:0.0} ms"));
            longest = Math.Min(longest, time);
            share = Math.Min(share, loops);
        }
        Console.WriteLine(FormattableString.Invariant($"{figure}_longest_frame {longest:0.0} ms"));
        Console.WriteLine(FormattableString.Invariant($"{figure}_longest_frame_relative {share:0.0} loops"));
        return share < Budget;
    }

    /// <summary>One opening with nothing left of the last one: milliseconds of the longest frame, and how often the reference fits into it.</summary>
    private static (double Time, double Loops) Open(string page)
    {
        using var hall = new GalleryHall();
        using var window = new DesktopWindow();
        if (!window.Open("Hammer & Hatch")) throw new InvalidOperationException(window.Problem);
        UiSystem.Text = new TextEngine(static _ => { });
        hall.Runtime.PicturePreparer = window.Prepare;
        hall.Open("widgets");
        for (int i = 0; i < QuietFrames; i++) Show(0);

        double longest = 0;
        var references = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            if (i == 0) hall.Open(page);
            longest = Math.Max(longest, Show(start));
            references[i] = ReferenceLoop.Run();
        }
        Array.Sort(references);
        return (longest, longest / references[Frames / 2]);

        double Show(long start)
        {
            hall.Runtime.Step(1 / 60f, InputFrame.None);
            window.Present(hall.Runtime.Picture);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
