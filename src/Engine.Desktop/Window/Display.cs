using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// Whether there is a screen to open a window on. Opening one without asking first would end the process.
/// </summary>
public static partial class Display
{
    /// <summary>
    /// Stays open until the process is gone, however that ends: a server may end, or begin anew, with its last connection.
    /// </summary>
    private static nint kept;

    /// <summary>Pixels of the display; a usual one where it is not known before there is a window.</summary>
    internal static (int Width, int Height) Size =>
        kept != 0 && DefaultScreen(kept) is var screen ? (ScreenWidth(kept, screen), ScreenHeight(kept, screen)) : (1920, 1080);

    /// <summary>What is missing for a window, as a sentence for the player; null if nothing is.</summary>
    public static string? Problem()
    {
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            if (kept == 0) kept = OpenX11(null);
            if (kept == 0)
                return Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 }
                    ? "No window can be opened: this desktop offers no X11 display. Install Xwayland."
                    : "No window can be opened: there is no display. Start the game from a desktop session.";
        }
        catch (DllNotFoundException)
        {
            return "No window can be opened: the library libX11.so.6 is missing. Install the package libx11-6.";
        }
        if (!NativeLibrary.TryLoad("libGL.so.1", out _))
            return "No window can be opened: the library libGL.so.1 is missing. Install the package libgl1.";
        return null;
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
        if (Problem() == null) return true;
        if (!OperatingSystem.IsLinux()) return false;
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
        SetNativeVariable("DISPLAY", name, 1);
        return Problem() == null;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenX11(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultScreen")]
    private static partial int DefaultScreen(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XDisplayWidth")]
    private static partial int ScreenWidth(nint display, int screen);

    [LibraryImport("libX11.so.6", EntryPoint = "XDisplayHeight")]
    private static partial int ScreenHeight(nint display, int screen);

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetNativeVariable(string name, string value, int overwrite);
}
