/*
 * Shows gallery pages live in a window, or draws them into one picture without a window. Run sorts
 * the words into a file and a page name, refuses a name that no page has, and goes on to Open or
 * Photograph. Both build a GalleryHall and set UiSystem.Text before they open a page in it.
 */
using HammerHatch.Engine.Desktop.Audio;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Desktop.Window;
using SkiaSharp;

namespace HammerHatch.Workbench.Gallery;

/// <summary>
/// Opens the gallery in a window: "gallery", "gallery widgets". With a file, "gallery widgets out.png" or "gallery out.png" for
/// all pages side by side, it is photographed instead, 2 seconds after it was opened.
/// </summary>
internal static class GalleryCommand
{
    private const float Frame = 1 / 60f;

    public static int Run(string[] args)
    {
        // The file is known by its ending alone, so it may stand before or after the page name.
        // The first other word without a leading dash is the page.
        string? file = Array.Find(args, word => word.EndsWith(".png", StringComparison.OrdinalIgnoreCase));
        string name = Array.Find(args, word => word != file && !word.StartsWith('-')) ?? "";
        // An empty name passes: Open then starts with the first page, and Photograph takes all of
        // them.
        if (name.Length > 0 && !Array.Exists(GalleryHall.Pages, page => page.Name == name))
        {
            Console.WriteLine("gallery [page] [out.png]. Pages: " + string.Join(", ", GalleryHall.Pages.Select(page => page.Name)));
            return 2;
        }
        return file == null ? Open(name) : Photograph(name, file);
    }

    private static int Open(string name)
    {
        // Run is synchronous, so it waits here. GetResult rethrows the task's own exception, not
        // one wrapped in an AggregateException.
        Task.Run(Display.EnsureAsync).GetAwaiter().GetResult();
        using var hall = new GalleryHall();
        using var window = new DesktopWindow();
        if (!window.Open("Hammer & Hatch: gallery"))
        {
            Console.Error.WriteLine(window.Problem);
            return 1;
        }
        UiSystem.Text = new TextEngine(Console.WriteLine);
        // Declared last, so it is disposed first, before the window and before the hall whose
        // mixer it plays.
        using var sound = new SoundDevice(hall.Runtime.Mixer, Console.WriteLine);
        hall.Open(name);
        new GameLoop(window, hall.Runtime) { Paused = paused => sound.IsPaused = paused }.Run();
        return 0;
    }

    private static int Photograph(string name, string file)
    {
        using var hall = new GalleryHall();
        UiSystem.Text = new TextEngine(Console.WriteLine);
        string[] names = name.Length > 0 ? [name] : [.. GalleryHall.Pages.Select(page => page.Name)];
        // One page is 540 x 960; several are 360 x 640 each, side by side.
        int width = names.Length == 1 ? 540 : 360, height = width * 16 / 9;
        using var sheet = new SKBitmap(names.Length * width, height);
        using var canvas = new SKCanvas(sheet);
        using var renderer = new SoftRenderer();
        for (int i = 0; i < names.Length; i++)
        {
            hall.Open(names[i]);
            // About 120 steps pass the two seconds as fast as the machine allows, without drawing.
            // Only the step after them draws the picture that is then copied.
            for (float time = 0; time < 2; time += Frame) hall.Runtime.Step(Frame, draw: false);
            hall.Runtime.Step(Frame);
            using SKBitmap page = renderer.Draw(hall.Runtime.Picture, width);
            // Page i fills its own column: with several pages the third begins at x = 720.
            canvas.DrawBitmap(page, i * width, 0, SKSamplingOptions.Default);
        }
        canvas.Flush();
        Shot.ShotCommand.Write(sheet, file);
        return 0;
    }
}
