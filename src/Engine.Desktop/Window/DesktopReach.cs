using System.ComponentModel;
using System.Diagnostics;
using HammerHatch.Engine.Runtime;
using Raylib_cs;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>What a window lets the game do outside of it.</summary>
internal static class DesktopReach
{
    public static void Install(DesktopWindow window)
    {
        Device.ReadPixel = window.ReadPixel;
        Device.ShowPointer = static shown =>
        {
            if (shown) Raylib.ShowCursor();
            else Raylib.HideCursor();
        };
        Device.CopyText = Raylib.SetClipboardText;
        Device.OpenAddress = Open;
    }

    /// <summary>The system decides what opens an address, so that nothing but web pages may reach it.</summary>
    private static bool Open(Uri address)
    {
        if (address.Scheme != Uri.UriSchemeHttps && address.Scheme != Uri.UriSchemeHttp) return false;
        try
        {
            using Process? browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            return false;
        }
    }
}
