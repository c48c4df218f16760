using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// Draws into the window's own memory, where there is no graphics card. A driver that does a card's work on the processor takes sixty
/// megabytes for its code, keeps a second copy of each picture, and needs several times as long.
/// </summary>
internal sealed unsafe class SurfacePainter : IFramePainter
{
    private readonly NativeWindow window;
    private readonly SoftBatch batch = new();

    /// <exception cref="PlatformNotSupportedException">The system gives no such memory, or keeps colours otherwise.</exception>
    public SurfacePainter(NativeWindow window)
    {
        this.window = window;
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8); // else it would look for a driver after all
        SDL_Surface* surface = SDL_GetWindowSurface(window.Handle);
        if (surface == null) throw new PlatformNotSupportedException(SDL_GetError());
        if (surface->format is not (SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888))
            throw new PlatformNotSupportedException($"The window keeps its colours as {surface->format}.");
        (Device.Graphics, Device.GraphicsInterface) = ("processor", "window surface");
        Log.Info("No graphics card was found: the processor draws the game.");
    }

    public ITextureStore Textures => batch.Textures;

    public int DrawCalls => 1;

    public void Draw(QuadMesh mesh, in Box area, in WindowFit place, Rgba around)
    {
        SDL_Surface* surface = SDL_GetWindowSurface(window.Handle);
        // The window may be just changing its size.
        if (surface == null || place.X + place.Width > surface->w || place.Y + place.Height > surface->h) return;
        uint ground = (uint)around.ToSkia().WithAlpha(255);
        int stride = surface->pitch / sizeof(uint);
        uint* pixels = (uint*)surface->pixels;
        if (place.Width < surface->w || place.Height < surface->h) FillAround(pixels, stride, surface->w, surface->h, place, ground);
        batch.Draw(mesh, area, pixels + place.Y * stride + place.X, stride, place.Width, place.Height, ground);
    }

    public SKBitmap Read(in WindowFit place)
    {
        SDL_Surface* surface = SDL_GetWindowSurface(window.Handle);
        var picture = new SKBitmap(new SKImageInfo(place.Width, place.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        if (surface == null) return picture;
        var all = new SKImageInfo(surface->w, surface->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var shown = new SKPixmap(all, surface->pixels, surface->pitch);
        shown.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, place.X, place.Y);
        return picture;
    }

    public void Show() => SDL_UpdateWindowSurface(window.Handle);

    public void Dispose()
    {
        batch.Dispose();
        SDL_DestroyWindowSurface(window.Handle);
    }

    private static void FillAround(uint* pixels, int stride, int width, int height, in WindowFit place, uint color)
    {
        for (int y = 0; y < height; y++)
        {
            var row = new Span<uint>(pixels + y * stride, width);
            if (y < place.Y || y >= place.Y + place.Height) row.Fill(color);
            else
            {
                row[..place.X].Fill(color);
                row[(place.X + place.Width)..].Fill(color);
            }
        }
    }
}
