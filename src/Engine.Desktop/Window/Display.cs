using System.Diagnostics;
using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>
/// Whether there is a screen to open a window on. Opening one without asking first would end the process.
/// </summary>
public static partial class Display
{
    private static nint kept;

    /// <summary>What is missing for a window, as a sentence for the player; null if nothing is.</summary>
    public static string? Problem()
    {
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            nint display = OpenX11(null);
            if (display == 0)
                return Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 }
                    ? "No window can be opened: this desktop offers no X11 display. Install Xwayland."
                    : "No window can be opened: there is no display. Start the game from a desktop session.";
            CloseX11(display);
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
    public static async Task<bool> EnsureAsync()
    {
        if (Problem() == null) return true;
        if (!OperatingSystem.IsLinux()) return false;
        var start = new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "1280x2048x24", "-nolisten", "tcp", "-terminate"])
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

        // The server ends with its last connection, so this one keeps it until the process is gone, however that ends.
        kept = OpenX11(name);
        return kept != 0 && Problem() == null;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenX11(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseX11(nint display);

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetNativeVariable(string name, string value, int overwrite);
}
