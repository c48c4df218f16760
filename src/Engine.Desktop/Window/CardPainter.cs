using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Lets the graphics card draw, through OpenGL 3.3.</summary>
internal sealed unsafe class CardPainter : IFramePainter
{
    private readonly NativeWindow window;
    private readonly SDL_GLContextState* context;
    private readonly OpenGl gl;
    private readonly GpuBatch batch;

    /// <param name="window">One that was made for OpenGL.</param>
    /// <exception cref="PlatformNotSupportedException">The graphics driver cannot do it.</exception>
    public CardPainter(NativeWindow window)
    {
        this.window = window;
        context = SDL_GL_CreateContext(window.Handle);
        if (context == null) throw new PlatformNotSupportedException(SDL_GetError());
        SDL_GL_SetSwapInterval(1);
        gl = new OpenGl();
        Textures = new GpuTextures(gl);
        batch = new GpuBatch(gl);
        HasCard = GraphicsDriver.Introduce(gl);
    }

    /// <summary>Whether there is a card, and not a driver that has the processor do its work.</summary>
    public bool HasCard { get; }

    public ITextureStore Textures { get; }

    public int DrawCalls => batch.DrawCalls;

    public void Draw(QuadMesh mesh, in Box area, in WindowFit place, Rgba around)
    {
        gl.ClearColor(around.R, around.G, around.B, 1);
        gl.Clear(OpenGl.ColorBuffer);
        gl.Viewport(place.X, Below(place), place.Width, place.Height);
        batch.Draw(mesh, area);
    }

    public SKBitmap Read(in WindowFit place) => GpuPixels.Read(gl, place.X, Below(place), place.Width, place.Height);

    public void Show() => SDL_GL_SwapWindow(window.Handle);

    public void Dispose() => SDL_GL_DestroyContext(context);

    /// <summary>Pixels under the virtual screen; the graphics card counts from the window's lower edge.</summary>
    private int Below(in WindowFit place) => window.Size.Height - place.Y - place.Height;
}
