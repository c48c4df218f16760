using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>A window of the system. It is hidden until <see cref="Show"/>.</summary>
internal sealed unsafe class NativeWindow : IDisposable
{
    private readonly SDL_Window* window;
    private Area? writing;

    /// <param name="forCard">OpenGL 3.3 will draw into it, instead of the program itself.</param>
    /// <exception cref="PlatformNotSupportedException">The system has no such windows.</exception>
    public NativeWindow(string title, int width, int height, bool forCard)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        // Nothing has depth, and nothing behind the window shines through.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
        window = SDL_CreateWindow(title, width, height,
            (forCard ? SDL_WindowFlags.SDL_WINDOW_OPENGL : 0)
            | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) throw new PlatformNotSupportedException(SDL_GetError());
        SDL_SetWindowMinimumSize(window, Screen.Width / 4, Screen.Height / 4);
    }

    /// <summary>For whatever draws into it.</summary>
    public SDL_Window* Handle => window;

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

    /// <summary>Waits until something happens to any window, or for a time.</summary>
    public static void WaitForEvent(int milliseconds) => SDL_WaitEventTimeout(null, milliseconds);

    public void Show() => SDL_ShowWindow(window);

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

    public void Dispose() => SDL_DestroyWindow(window);

    private bool Is(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;
}
