/*
 * Asks an X11 window to close by calling libX11 directly. SendTo opens a connection of its own,
 * lets Find look up the window by its title, sends it the close message and closes the connection
 * again. Message mirrors the native event, so its layout must match what the library reads.
 */
using System.Runtime.InteropServices;

namespace HammerHatch.Engine.Tests.Drawing;

/// <summary>Does what a desktop does when somebody clicks the cross of a window: sends it the message to close.</summary>
internal static partial class CloseMessage
{
    private const int ClientMessage = 33;

    /// <param name="title">That of the window.</param>
    public static void SendTo(string title)
    {
        // Null means the display named by the environment variable DISPLAY.
        nint display = OpenDisplay(null);
        try
        {
            nint window = Find(display, title);
            Assert.NotEqual(0, window);
            // The protocol for closing: the message type is WM_PROTOCOLS and the first data value
            // is WM_DELETE_WINDOW. Format 32 says that the data are 32-bit items. The last
            // argument of 0 lets InternAtom create an atom that doesn't exist yet.
            var message = new Message
            {
                Type = ClientMessage, Display = display, Window = window, Format = 32,
                MessageType = InternAtom(display, "WM_PROTOCOLS", 0), Data = InternAtom(display, "WM_DELETE_WINDOW", 0),
            };
            // With an empty mask the event goes to the program that created the window. It may
            // wait in a buffer until CloseDisplay sends it off.
            SendEvent(display, window, 0, 0, ref message);
        }
        finally { CloseDisplay(display); }
    }

    private static nint Find(nint display, string title)
    {
        // Only direct children of the root are looked at, not the windows inside them.
        QueryTree(display, RootWindow(display), out _, out _, out nint children, out uint count);
        nint found = 0;
        for (int i = 0; i < count && found == 0; i++)
        {
            nint child = Marshal.ReadIntPtr(children, i * nint.Size);
            // Zero means that the window has no name, and then there is nothing to free.
            if (FetchName(display, child, out nint name) == 0) continue;
            if (Marshal.PtrToStringUTF8(name) == title) found = child;
            // The name belongs to the library's memory, so it is freed on a match too; the loop
            // ends only after that.
            Free(name);
        }
        Free(children);
        return found;
    }

    /// <summary>As large as the largest event.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct Message
    {
        /// <summary>
        /// Order and types follow the native client message, and the runtime adds the same padding.
        /// Swapping two fields would send garbage.
        /// </summary>
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display, Window, MessageType;
        public int Format;
        /// <summary>
        /// The first of several data values; the rest lie in the space that Size reserves and stay
        /// zero.
        /// </summary>
        public nint Data;
    }

    private const string X11 = "libX11.so.6";

    [LibraryImport(X11, EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport(X11, EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport(X11, EntryPoint = "XDefaultRootWindow")]
    private static partial nint RootWindow(nint display);

    [LibraryImport(X11, EntryPoint = "XQueryTree")]
    private static partial int QueryTree(nint display, nint window, out nint root, out nint parent, out nint children, out uint count);

    [LibraryImport(X11, EntryPoint = "XFetchName")]
    private static partial int FetchName(nint display, nint window, out nint name);

    [LibraryImport(X11, EntryPoint = "XFree")]
    private static partial int Free(nint data);

    [LibraryImport(X11, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint InternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(X11, EntryPoint = "XSendEvent")]
    private static partial int SendEvent(nint display, nint window, int propagate, nint mask, ref Message message);
}
