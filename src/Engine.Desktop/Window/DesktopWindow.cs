using System.Diagnostics;
using System.Numerics;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using SDL;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// The program's window: shows the virtual screen as large as fits, at 60 frames a second, and tells what the player does.
/// One at a time; main thread only. A frame: <see cref="Poll"/>, then <see cref="Present"/>.
/// </summary>
public sealed class DesktopWindow : IDisposable
{
    /// <summary>How long a frame waits for pictures that it shows for the first time: letters of a new page are mostly there by then.</summary>
    private const float PatienceSeconds = 0.008f;

    /// <summary>A minimised window has nothing to do but to notice that it comes back, which the system tells it, or that the program shall end.</summary>
    private const int MinimisedMilliseconds = 500;

    private readonly FramePace pace = new();
    private readonly InputQueue input = new();
    private readonly List<(Vector2 Place, TaskCompletionSource<Rgba?> Answer)> pixelWishes = [];
    private NativeWindow? native;
    private PictureAtlas? atlas;
    private QuadMesh? mesh;
    private IFramePainter? painter;
    private DrawList? shown;
    private bool hadFocus;

    /// <summary>Why the window did not open, as a sentence for the player.</summary>
    public string? Problem { get; private set; }

    /// <summary>What fills a window that is wider or higher than the screen.</summary>
    public Rgba Around { get; init; } = Rgba.Black;

    /// <summary>Whether the graphics driver draws, whatever stands behind it, or the program; null for what suits the machine.</summary>
    internal bool? DrawsByCard { get; init; }

    /// <summary>The player asked to close the window. It stays open until it is disposed.</summary>
    public bool CloseRequested { get; private set; }

    public bool Minimised => native is { IsMinimised: true };

    public bool Focused => native is { IsFocused: true };

    /// <summary>Draw calls of the last frame.</summary>
    public int DrawCalls => painter?.DrawCalls ?? 0;

    /// <summary>Time that the last frame took until it was ready for the graphics driver.</summary>
    public double PreparationSeconds { get; private set; }

    /// <summary>Window pixels per virtual pixel.</summary>
    public float Scale => Fit.Scale;

    /// <summary>Whether no picture of the last frame is still being made.</summary>
    public bool IsPictureComplete => atlas?.IsComplete ?? true;

    /// <summary>How many pictures the last frame lacked, so that there was a hole in their place.</summary>
    public int Holes => atlas?.Holes ?? 0;

    /// <summary>Whether the player did more than <see cref="Poll"/> could tell at once; <see cref="NextInput"/> tells the rest.</summary>
    public bool HasMoreInput => !input.IsEmpty;

    private bool IsOpen => native != null;

    private WindowFit Fit => native is { Size: var (width, height) } ? WindowFit.In(width, height) : default;

    /// <summary>As <see cref="Fit"/>, in the units in which the system tells the pointer's place.</summary>
    private WindowFit PointerFit => native is { PointerSize: var (width, height) } ? WindowFit.In(width, height) : default;

    /// <summary>Opens the window in a given size, or in one that fits the display.</summary>
    /// <param name="cover">
    /// Finds the picture that fills the screen until the program shows its first frame. It is asked for, and painted, on another
    /// thread while the system makes the window.
    /// </param>
    /// <returns>False where no window is possible; <see cref="Problem"/> says why.</returns>
    public bool Open(string title, int width = 0, int height = 0, Func<Picture>? cover = null)
    {
        if (IsOpen) throw new InvalidOperationException("The window is open already.");
        Task<Picture>? finding = cover == null ? null : Task.Run(cover);
        SDL3.SDL_SetAppMetadata(title, null, title); // by this the desktop knows its windows and its sound
        Problem = Display.Problem();
        if (Problem != null) return false;

        if (width <= 0 || height <= 0) (width, height) = WindowFit.ForDisplay(Display.Size.Width, Display.Size.Height);
        float scale = WindowFit.In(width, height).Scale * Display.Density;
        Task<Raster>? painting = finding == null ? null : Task.Run(async () => Rasterizer.Make(await finding, scale));
        if (!Open(title, width, height)) return false;

        DesktopReach.Install(this);
        atlas = new PictureAtlas(painter!.Textures) { Fault = fault => Log.Exception(fault) };
        mesh = new QuadMesh(atlas);
        Raster? picture = painting == null ? null : Await(painting);
        native!.Show();
        if (picture != null) Show(picture);
        LargePieces.GiveBack();
        return true;
    }

    /// <summary>Asks for the window to be closed, as its close button does.</summary>
    public void RequestClose() => CloseRequested = true;

    /// <summary>Shows a picture in the title bar and in the list of windows, where the system has such icons.</summary>
    public void SetIcon(Picture picture)
    {
        if (!IsOpen) return;
        const int side = 128;
        using var bitmap = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Scale(side / MathF.Max(picture.Width, picture.Height));
            Painters.Of(picture).Paint(canvas);
        }
        native!.SetIcon(bitmap);
    }

    /// <summary>Lets the player write, with the system's input method beside a place of the virtual screen; null while nothing takes letters.</summary>
    public void WriteAt(Area? place)
    {
        if (place == null) input.Compose("");
        native?.WriteAt(place is { } at ? PointerFit.ToWindow(at) : null);
    }

    /// <summary>
    /// What the player did since the last call. Waits until the next frame is due; longer while he does not look, so that whatever else he
    /// does has the processor. A window that never had the focus may stand where there is none, and keeps its pace.
    /// </summary>
    public InputFrame Poll()
    {
        if (!IsOpen) return InputFrame.None;
        bool isFocused = Focused;
        hadFocus |= isFocused;
        if (Minimised) NativeWindow.WaitForEvent(MinimisedMilliseconds);
        else pace.Wait(hadFocus && !isFocused ? 3u : 1);
        WindowFit fit = PointerFit;
        while (NativeWindow.NextEvent(out SDL_Event e))
        {
            if (e.Type is SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED or SDL_EventType.SDL_EVENT_QUIT) CloseRequested = true;
            else InputReader.Read(e, input, fit);
        }
        return input.Take();
    }

    /// <summary>What the player did after that, without looking for anything new.</summary>
    public InputFrame NextInput() => input.Take();

    /// <summary>Shows a frame.</summary>
    public void Present(DrawList list)
    {
        if (!IsOpen) return;
        shown = list;
        long start = Stopwatch.GetTimestamp();
        atlas!.BeginFrame();
        mesh!.Build(list, Scale);
        atlas.EndFrame();
        if (atlas.Holes > 0 && atlas.FillHoles(PatienceSeconds)) mesh.Build(list, Scale);
        PreparationSeconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        Draw(list);
        AnswerPixelWishes();
        painter!.Show();
    }

    /// <summary>Makes pictures before they are shown. The task ends when all are there; frames must go on meanwhile.</summary>
    /// <param name="scale">Virtual pixels per drawing unit at which they will be shown.</param>
    public Task Prepare(IEnumerable<Picture> pictures, float scale) => atlas?.Prepare(pictures, scale * Scale) ?? Task.CompletedTask;

    /// <summary>The colour that the next frame shows under the pointer at a place of the virtual screen.</summary>
    public Task<Rgba?> ReadPixel(Vector2 place)
    {
        if (!IsOpen) return Task.FromResult<Rgba?>(null);
        var answer = new TaskCompletionSource<Rgba?>(TaskCreationOptions.RunContinuationsAsynchronously);
        pixelWishes.Add((place, answer));
        return answer.Task;
    }

    /// <summary>For screenshots and tests: blocks until everything in the last frame is there in its final size.</summary>
    public void WaitUntilReady()
    {
        if (shown != null) mesh?.BuildComplete(shown, Scale);
    }

    /// <summary>Saves the last frame as a PNG file, without the bars around it. Waits for pictures that are missing.</summary>
    public void SaveScreenshot(string path)
    {
        if (!IsOpen || shown == null) throw new InvalidOperationException("Nothing is shown yet.");
        WaitUntilReady();
        Draw(shown);
        using SKBitmap bitmap = painter!.Read(Fit);
        PictureShot.Save(bitmap, path);
    }

    public void Dispose()
    {
        if (!IsOpen) return;
        atlas!.Dispose();
        painter!.Dispose();
        native!.Dispose();
        (atlas, painter, native) = (null, null, null);
    }

    /// <summary>Makes the window with the way to draw that suits the machine, or with one that it has at all.</summary>
    private bool Open(string title, int width, int height)
    {
        string reason = "";
        bool withCard = DrawsByCard ?? GraphicsDriver.MayHaveCard;
        foreach ((bool forCard, bool forSure) in (ReadOnlySpan<(bool, bool)>)[(withCard, DrawsByCard != null), (false, true), (true, true)])
        {
            NativeWindow? made = null;
            try
            {
                made = new NativeWindow(title, width, height, forCard);
                painter = forCard ? new CardPainter(made) : new SurfacePainter(made);
                if (forSure || painter is not CardPainter { HasCard: false })
                {
                    native = made;
                    return true;
                }
                painter.Dispose();
            }
            catch (PlatformNotSupportedException fault) { reason = fault.Message; }
            made?.Dispose();
        }
        Problem = $"No window can be opened: the system lets neither a graphics card nor the program draw in it ({reason}).";
        return false;
    }

    private static Raster? Await(Task<Raster> painting)
    {
        try { return painting.GetAwaiter().GetResult(); }
        catch (Exception fault)
        {
            Log.Exception(fault);
            return null;
        }
    }

    private void Show(Raster cover)
    {
        atlas!.Take(cover);
        var list = new DrawList();
        list.Add(cover.Picture.Id, Matrix3x2.Identity, 0, 0, Screen.Width, Screen.Height, Ink.Plain);
        Present(list);
    }

    private void Draw(DrawList list) => painter!.Draw(mesh!, list.Bounds, Fit, Around);

    private void AnswerPixelWishes()
    {
        if (pixelWishes.Count == 0) return;
        WindowFit fit = Fit;
        using SKBitmap picture = painter!.Read(fit);
        foreach ((Vector2 place, TaskCompletionSource<Rgba?> answer) in pixelWishes)
        {
            Vector2 pixel = fit.ToWindow(place); // its upper left corner, where the system says that the pointer is
            int x = (int)MathF.Round(pixel.X) - fit.X, y = (int)MathF.Round(pixel.Y) - fit.Y;
            SKColor color = picture.GetPixel(Math.Clamp(x, 0, fit.Width - 1), Math.Clamp(y, 0, fit.Height - 1));
            answer.SetResult(new Rgba(color.Red / 255f, color.Green / 255f, color.Blue / 255f));
        }
        pixelWishes.Clear();
    }
}
