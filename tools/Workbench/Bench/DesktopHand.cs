/*
 * Plays the desktop's part towards another program's window over a connection of its own to the X
 * server. The constructor opens that connection and looks the window up by its title once; the
 * public methods then send requests about the stored handle and flush them, and Dispose ends the
 * connection. No window manager is asked for anything, so this also works on a bare server such as
 * Xvfb.
 */
using System.Runtime.InteropServices;

namespace HammerHatch.Workbench.Bench;

/// <summary>Does with a window what the player does on his desktop, also where no desktop runs. X11 only.</summary>
internal sealed partial class DesktopHand : IDisposable
{
    private const string X11 = "libX11.so.6";
    private const int ClientMessage = 33;

    /// <summary>Stands for no window in particular.</summary>
    private const nint NoWindow = 1;

    /// <summary>
    /// The display is a pointer that this object owns and closes; the window is only an ID, and
    /// belongs to the program that made it.
    /// </summary>
    private readonly nint display, window;

    /// <exception cref="InvalidOperationException">There is no window of that title.</exception>
    public DesktopHand(string title)
    {
        // Null takes the server that the DISPLAY variable names. The result is 0 where none
        // answers; Find is then skipped, since Xlib would follow the null pointer, and the same
        // exception is thrown.
        display = OpenDisplay(null);
        window = display == 0 ? 0 : Find(title);
        if (window == 0) throw new InvalidOperationException($"There is no window '{title}'.");
    }

    /// <summary>
    /// Gives the keyboard focus but does not change the stacking order. X refuses focus to a window
    /// that is not viewable, so after Minimise call BringBack first.
    /// </summary>
    public void ToFront() => Focus(window);

    public void ToAnother() => Focus(NoWindow);

    public void Minimise()
    {
        // Unmapping takes the window off the screen but keeps it alive, so its ID stays good for
        // BringBack.
        Unmap(display, window);
        Flush(display);
    }

    public void BringBack()
    {
        Map(display, window);
        Flush(display);
    }

    /// <summary>Clicks its cross: a desktop then sends it the message to close.</summary>
    public void Close()
    {
        var message = new Message
        {
            Type = ClientMessage, Display = display, Window = window, Format = 32,
            MessageType = InternAtom(display, "WM_PROTOCOLS", 0), Data = InternAtom(display, "WM_DELETE_WINDOW", 0),
        };
        // With an empty event mask X delivers the message to the client that created the window.
        // That program then closes by itself; nothing is killed.
        SendEvent(display, window, 0, 0, ref message);
        Flush(display);
    }

    public void Dispose() => CloseDisplay(display);

    private void Focus(nint target)
    {
        SetFocus(display, target, 0, 0);
        // Xlib collects requests in a buffer; without the flush this one could stay there while
        // the caller already waits for its effect.
        Flush(display);
    }

    private nint Find(string title)
    {
        // Lists only direct children of the root, which is where a program's window is as long as
        // no window manager puts it into a frame. Xlib allocates the array, hence the Free below.
        QueryTree(display, RootWindow(display), out _, out _, out nint children, out uint count);
        nint found = 0;
        for (int i = 0; i < count && found == 0; i++)
        {
            nint child = Marshal.ReadIntPtr(children, i * nint.Size);
            // 0 means that the window has no title, and then there is no text to free. Otherwise
            // the text must be read before Free.
            if (FetchName(display, child, out nint name) == 0) continue;
            if (Marshal.PtrToStringUTF8(name) == title) found = child;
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
        /// Order and widths follow Xlib's XClientMessageEvent, and sequential layout pads as C
        /// does. Data is the first of the message's long values; the rest stays zero within the 192
        /// bytes, which are 24 longs of 8.
        /// </summary>
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display, Window, MessageType;
        public int Format;
        public nint Data;
    }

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

    [LibraryImport(X11, EntryPoint = "XSetInputFocus")]
    private static partial int SetFocus(nint display, nint window, int backTo, nint time);

    [LibraryImport(X11, EntryPoint = "XUnmapWindow")]
    private static partial int Unmap(nint display, nint window);

    [LibraryImport(X11, EntryPoint = "XMapWindow")]
    private static partial int Map(nint display, nint window);

    [LibraryImport(X11, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint InternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(X11, EntryPoint = "XSendEvent")]
    private static partial int SendEvent(nint display, nint window, int propagate, nint mask, ref Message message);

    [LibraryImport(X11, EntryPoint = "XFlush")]
    private static partial int Flush(nint display);
}
