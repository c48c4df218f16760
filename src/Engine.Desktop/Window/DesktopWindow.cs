using System.Numerics;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using Raylib_cs;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// The program's window: shows the virtual screen as large as fits, at 60 frames a second, and tells what the player does.
/// One at a time; main thread only. A frame: <see cref="Poll"/>, then <see cref="Present"/>.
/// </summary>
public sealed class DesktopWindow : IDisposable
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>How long a frame waits for pictures that it shows for the first time: letters of a new page are mostly there by then.</summary>
    private const float PatienceSeconds = 0.008f;

    /// <summary>Pause between two looks at the events while a frame waits for its time; the clicks of real devices last longer.</summary>
    private const double LookSeconds = 0.002;

    private readonly InputReader input = new();
    private readonly List<(Vector2 Place, TaskCompletionSource<Rgba?> Answer)> pixelWishes = [];
    private GpuTextures? textures;
    private PictureAtlas? atlas;
    private QuadMesh? mesh;
    private GpuBatch? batch;
    private DrawList? shown;
    private double frameStart;
    private bool hadFocus;

    /// <summary>Why the window did not open, as a sentence for the player.</summary>
    public string? Problem { get; private set; }

    /// <summary>What fills a window that is wider or higher than the screen.</summary>
    public Rgba Around { get; init; } = Rgba.Black;

    /// <summary>The player asked to close the window. It stays open until it is disposed.</summary>
    public bool CloseRequested { get; private set; }

    public bool Minimised => IsOpen && Raylib.IsWindowMinimized();

    public bool Focused => IsOpen && Raylib.IsWindowFocused();

    /// <summary>Draw calls of the last frame.</summary>
    public int DrawCalls => batch?.DrawCalls ?? 0;

    /// <summary>Time that the last frame took until it was ready for the graphics driver.</summary>
    public double PreparationSeconds { get; private set; }

    /// <summary>Window pixels per virtual pixel.</summary>
    public float Scale => Fit.Scale;

    /// <summary>Whether no picture of the last frame is still being made.</summary>
    public bool IsPictureComplete => atlas?.IsComplete ?? true;

    /// <summary>How many pictures the last frame lacked, so that there was a hole in their place.</summary>
    public int Holes => atlas?.Holes ?? 0;

    private bool IsOpen => atlas != null;

    private static WindowFit Fit => WindowFit.In(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    /// <summary>Opens the window in a given size, or in one that fits the display.</summary>
    /// <param name="cover">
    /// Finds the picture that fills the screen until the program shows its first frame. It is asked for, and painted, on another
    /// thread while the system makes the window.
    /// </param>
    /// <returns>False where no window is possible; <see cref="Problem"/> says why.</returns>
    public bool Open(string title, int width = 0, int height = 0, Func<Picture>? cover = null)
    {
        if (IsOpen) throw new InvalidOperationException("The window is open already.");
        Problem = Display.Problem();
        if (Problem != null) return false;

        Task<Raster>? painting = cover == null ? null : Task.Run(() => PaintCover(cover));
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow);
        Raylib.InitWindow(Screen.Width / 2, Screen.Height / 2, title);
        DesktopReach.Install(this);
        if (!Raylib.IsWindowReady())
        {
            Problem = "No window can be opened: the graphics driver offers no OpenGL 3.3.";
            return false;
        }

        GraphicsDriver.Introduce();
        PlaceOnDisplay(width, height);
        Raylib.SetExitKey(KeyboardKey.Null); // Escape belongs to the game
        Rlgl.DisableDepthMask(); // nothing has depth, and clearing it costs as much as clearing the colours

        // The library remembers the last window's blend mode and would take it for this one's.
        Rlgl.SetBlendMode(BlendMode.Alpha);

        textures = new GpuTextures();
        atlas = new PictureAtlas(textures) { Fault = fault => Log.Exception(fault) };
        mesh = new QuadMesh(atlas);
        batch = new GpuBatch();
        Raster? picture = painting == null ? null : Await(painting);

        // Some drivers take over the new size only with the next frame; this one is not seen.
        Present(new DrawList());
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        if (picture != null) Show(picture);
        LargePieces.GiveBack();
        return true;
    }

    /// <summary>Asks for the window to be closed, as its close button does.</summary>
    public void RequestClose() => CloseRequested = true;

    /// <summary>Shows a picture in the title bar and in the list of windows, where the system has such icons.</summary>
    public unsafe void SetIcon(Picture picture)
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
        Raylib.SetWindowIcon(new Image
        {
            Data = (void*)bitmap.GetPixels(), Width = side, Height = side, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        });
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
        double due = frameStart + (Minimised || hadFocus && !isFocused ? 3 : 1) * FrameSeconds;
        do
        {
            Raylib.PollInputEvents();
            GatherEvents();
            double left = due - Raylib.GetTime();
            if (left > 0) Raylib.WaitTime(Math.Min(left, LookSeconds));
        }
        while (Raylib.GetTime() < due);
        frameStart = Raylib.GetTime();
        return input.Take(Fit);
    }

    /// <summary>After each look at the events: the next one forgets what this one saw.</summary>
    private void GatherEvents()
    {
        CloseRequested |= Raylib.WindowShouldClose();
        input.Gather();
    }

    /// <summary>Shows a frame.</summary>
    public void Present(DrawList list)
    {
        if (!IsOpen) return;
        shown = list;
        double start = Raylib.GetTime();
        atlas!.BeginFrame();
        mesh!.Build(list, Scale);
        atlas.EndFrame();
        if (atlas.Holes > 0 && atlas.FillHoles(PatienceSeconds)) mesh.Build(list, Scale);
        PreparationSeconds = Raylib.GetTime() - start;
        Raylib.BeginDrawing();
        Draw(list);
        AnswerPixelWishes();
        Raylib.EndDrawing(); // this looks at the events too
        GatherEvents();
    }

    /// <summary>Makes pictures before they are shown. The task ends when all are there; frames must go on meanwhile.</summary>
    /// <param name="scale">Virtual pixels per drawing unit at which they will be shown.</param>
    public Task Prepare(IEnumerable<Picture> pictures, float scale) => atlas?.Prepare(pictures, scale * Scale) ?? Task.CompletedTask;

    /// <summary>The colour that the next frame shows at a place of the virtual screen, in pixels with y up.</summary>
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
        WindowFit fit = Fit;
        using SKBitmap bitmap = ReadPixels(fit);
        PictureShot.Save(bitmap, path);
    }

    public void Dispose()
    {
        if (!IsOpen) return;
        atlas!.Dispose();
        atlas = null;
        Raylib.CloseWindow();
    }

    private static void PlaceOnDisplay(int width, int height)
    {
        int monitor = Raylib.GetCurrentMonitor(), screenWidth = Raylib.GetMonitorWidth(monitor), screenHeight = Raylib.GetMonitorHeight(monitor);
        if (width <= 0 || height <= 0) (width, height) = WindowFit.ForDisplay(screenWidth, screenHeight);
        Raylib.SetWindowMinSize(Screen.Width / 4, Screen.Height / 4);
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + Math.Max(0, (screenWidth - width) / 2), (int)corner.Y + Math.Max(0, (screenHeight - height) / 2));
    }

    private static Raster PaintCover(Func<Picture> find)
    {
        (int width, int height) = Display.Size;
        (width, height) = WindowFit.ForDisplay(width, height);
        return Rasterizer.Make(find(), WindowFit.In(width, height).Scale);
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

    private void Draw(DrawList list)
    {
        WindowFit fit = Fit;
        Raylib.ClearBackground(new Color(Around.R, Around.G, Around.B));
        // The viewport counts from the lower edge.
        Rlgl.Viewport(fit.X, Raylib.GetScreenHeight() - fit.Y - fit.Height, fit.Width, fit.Height);
        batch!.Draw(mesh!, list.Bounds);
        Rlgl.Viewport(0, 0, Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    }

    private void AnswerPixelWishes()
    {
        if (pixelWishes.Count == 0) return;
        WindowFit fit = Fit;
        using SKBitmap picture = ReadPixels(fit);
        foreach ((Vector2 place, TaskCompletionSource<Rgba?> answer) in pixelWishes)
        {
            int x = (int)((place.X + 0.5f) * fit.Scale), y = (int)((Screen.Height - place.Y - 0.5f) * fit.Scale);
            SKColor color = picture.GetPixel(Math.Clamp(x, 0, fit.Width - 1), Math.Clamp(y, 0, fit.Height - 1));
            answer.SetResult(new Rgba(color.Red / 255f, color.Green / 255f, color.Blue / 255f));
        }
        pixelWishes.Clear();
    }

    private static unsafe SKBitmap ReadPixels(in WindowFit fit)
    {
        int width = Raylib.GetScreenWidth(), height = Raylib.GetScreenHeight();
        byte* pixels = Rlgl.ReadScreenPixels(width, height);
        try
        {
            using var window = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)pixels);
            var picture = new SKBitmap(new SKImageInfo(fit.Width, fit.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
            window.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, fit.X, fit.Y);
            return picture;
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }
}
