using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>The screen on which windows open.</summary>
public static class Display
{
    /// <summary>
    /// Stays open until the process is gone, however that ends: a server may end, or begin anew, with its last connection.
    /// </summary>
    private static bool isOpen;

    /// <summary>Size of the whole display, in the units that windows are measured in.</summary>
    internal static unsafe (int Width, int Height) Size
    {
        get
        {
            SDL_Rect bounds;
            return SDL_GetDisplayBounds(SDL_GetPrimaryDisplay(), &bounds) ? (bounds.w, bounds.h) : (1920, 1080);
        }
    }

    /// <summary>Pixels per unit, along one side.</summary>
    internal static unsafe float Density
    {
        get
        {
            SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetPrimaryDisplay());
            return mode == null ? 1 : mode->pixel_density;
        }
    }

    /// <summary>What is missing for a window, as a sentence for the player; null if nothing is.</summary>
    public static string? Problem()
    {
        if (isOpen) return null;
        ChooseHabits();
        isOpen = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        if (isOpen) return null;
        return OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libX11.so.6", out _)
            ? "No window can be opened: the library libX11.so.6 is missing. Install the package libx11-6."
            : "No window can be opened: there is no display. Start the game from a desktop session.";
    }

    /// <summary>
    /// For tools and tests: where there is no display, starts an invisible one (Xvfb) that ends with this process.
    /// </summary>
    /// <returns>Whether there is a display now.</returns>
    public static Task<bool> EnsureAsync() => EnsureAsync(1280, 2048); // room for a window that shows the whole virtual screen

    /// <inheritdoc cref="EnsureAsync()"/>
    /// <param name="width">Pixels of the invisible display.</param>
    public static async Task<bool> EnsureAsync(int width, int height)
    {
        // Elsewhere there always is one, and only the main thread may ask for it.
        if (!OperatingSystem.IsLinux() || Problem() == null) return true;
        string screen = string.Create(CultureInfo.InvariantCulture, $"{width}x{height}x24");
        var start = new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", screen, "-nolisten", "tcp", "-terminate"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        Process server;
        try { server = Process.Start(start)!; }
        catch (System.ComponentModel.Win32Exception) { return false; } // not installed

        server.ErrorDataReceived += (_, _) => { }; // keeps its pipe from filling up
        server.BeginErrorReadLine();
        string? number = await server.StandardOutput.ReadLineAsync();
        if (string.IsNullOrWhiteSpace(number)) return false;

        // The native libraries read the environment of the process, not the runtime's copy of it.
        string name = ":" + number.Trim();
        Environment.SetEnvironmentVariable("DISPLAY", name);
        _ = SDL_setenv_unsafe("DISPLAY", name, 1);
        return Problem() == null;
    }

    /// <summary>Settings of the window library that differ from what it does by itself.</summary>
    private static void ChooseHabits()
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8); // the program listens to them itself
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8); // the game may stand open all day
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8); // the click that brings the window to the front counts
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8); // the desktop keeps its effects

        if (!OperatingSystem.IsLinux()) return;
        // Where there is no desktop at all it would take over the text console.
        if (IsUnset("WAYLAND_DISPLAY")) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
        // Where the desktop offers no message bus it would start one, and wait for it.
        if (IsUnset("DBUS_SESSION_BUS_ADDRESS") && IsUnset("XDG_RUNTIME_DIR")) _ = SDL_setenv_unsafe("DBUS_SESSION_BUS_ADDRESS"u8, "disabled:"u8, 1);

        static bool IsUnset(string variable) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
    }
}
