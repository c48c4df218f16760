using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>A window of the system that OpenGL 3.3 draws into. It is hidden until <see cref="Show"/>.</summary>
internal sealed unsafe class NativeWindow : IDisposable
{
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private Area? writing;

    /// <exception cref="PlatformNotSupportedException">The graphics driver cannot do it.</exception>
    public NativeWindow(string title, int width, int height)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        // Nothing has depth, and nothing behind the window shines through.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
        window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window != null) context = SDL_GL_CreateContext(window);
        if (context == null)
        {
            string reason = SDL_GetError() ?? "";
            Dispose();
            throw new PlatformNotSupportedException(reason);
        }
        SDL_SetWindowMinimumSize(window, Screen.Width / 4, Screen.Height / 4);
        SDL_GL_SetSwapInterval(1);
        Gl = new OpenGl();
    }

    public OpenGl Gl { get; }

    /// <summary>In pixels.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>In the units of the pointer's place, which are several pixels each on a dense display.</summary>
    public (int Width, int Height) PointerSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return (width, height);
        }
    }

    public bool IsMinimised => Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public bool IsFocused => Is(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>The next thing that happened to any window; false when there is nothing new.</summary>
    public static bool NextEvent(out SDL_Event e)
    {
        fixed (SDL_Event* next = &e) return SDL_PollEvent(next);
    }

    public void Show() => SDL_ShowWindow(window);

    /// <summary>Brings to the screen what was drawn.</summary>
    public void Swap() => SDL_GL_SwapWindow(window);

    /// <summary>Shows a picture in the title bar and in the list of windows, where the system has such icons.</summary>
    public void SetIcon(SKBitmap picture)
    {
        SDL_Surface* surface = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, picture.GetPixels(), picture.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>Has the system make texts of the keys, with its input method beside a place in the window's units; null ends it.</summary>
    public void WriteAt(Area? place)
    {
        if (place == writing) return;
        if (place is { } at)
        {
            var area = new SDL_Rect { x = (int)at.X, y = (int)at.Y, w = (int)at.Width, h = (int)at.Height };
            SDL_SetTextInputArea(window, &area, 0);
            if (writing == null) SDL_StartTextInput(window);
        }
        else SDL_StopTextInput(window);
        writing = place;
    }

    public void Dispose()
    {
        if (context != null) SDL_GL_DestroyContext(context);
        if (window != null) SDL_DestroyWindow(window);
    }

    private bool Is(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;
}
