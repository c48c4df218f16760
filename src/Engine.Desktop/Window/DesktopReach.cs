using HammerHatch.Engine.Runtime;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>What a window lets the game do outside of it.</summary>
internal static class DesktopReach
{
    public static void Install(DesktopWindow window)
    {
        Device.ReadPixel = window.ReadPixel;
        Device.ShowPointer = static shown => _ = shown ? SDL_ShowCursor() : SDL_HideCursor();
        Device.CopyText = static text => SDL_SetClipboardText(text);
        // The system decides what opens an address, so that nothing but web pages may reach it.
        Device.OpenAddress = static address => (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp) && SDL_OpenURL(address.AbsoluteUri);
    }
}
