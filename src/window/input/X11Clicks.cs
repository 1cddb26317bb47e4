/*
 * Records where the left mouse button goes down and up, for clicks that the window's own polling
 * misses. Listen opens a separate connection to the X server, asks for raw button events and
 * starts a thread; there, Hear takes each event, looks up the cursor and passes both to
 * PlacedClicks. Its queue is what this thread shares with whoever calls TakeLost and TakeRelease.
 * From the thread's start until Dispose has joined it, only that thread uses the connection.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// Hears every press and release from the X server, on a connection and a thread of its own: the server does not tell where
/// a click was, so the cursor is looked up at once, before the player moves on.
/// </summary>
internal sealed unsafe partial class X11Clicks : ILostClicks
{
    private const string Xlib = "libX11.so.6";
    private const string XInput = "libXi.so.6";
    private const int AllMasterDevices = 1;
    private const int RawButtonPress = 15;
    private const int RawButtonRelease = 16;
    private const int LeftButton = 1;
    private const short Readable = 1;
    /// <summary>
    /// The error and hang-up bits of poll, which it reports without being asked for them.
    /// </summary>
    private const short BrokenOff = 8 | 16;
    private const int GlanceMilliseconds = 200;

    private readonly nint _display;
    private readonly Thread _listener;
    /// <summary>
    /// The conversion runs inside TakeLost, so on the caller's thread and with the window's
    /// position at that time. With the cursor at (500, 400) and the window at (100, 50), FromBottom
    /// gets (400, 350).
    /// </summary>
    private readonly PlacedClicks _clicks = new(onDesktop => Desktop.FromBottom(onDesktop - Raylib.GetWindowPosition()));
    private volatile bool _isOver;

    private X11Clicks(nint display)
    {
        _display = display;
        _listener = new Thread(Hear) { IsBackground = true, Name = "Clicks" };
        _listener.Start();
    }

    /// <summary>None where there is no X server, or one without its input extension.</summary>
    public static X11Clicks? Listen()
    {
        // EventCookie and RawEvent use the offsets of 64-bit Xlib, so other processes are turned
        // away. Trying the library first turns its absence into null instead of an exception from
        // a later call.
        if (!OperatingSystem.IsLinux() || !Environment.Is64BitProcess || !NativeLibrary.TryLoad(XInput, out _))
            return null;

        nint display = XOpenDisplay(0);
        if (display == 0)
            return null;

        (int major, int minor) = (2, 2);
        if (XIQueryVersion(display, &major, &minor) != 0)
        {
            XCloseDisplay(display);
            return null;
        }

        int events = 1 << RawButtonPress | 1 << RawButtonRelease;
        // The mask points to a local, so it must not outlive this method. Its bits are numbered by
        // event type: 15 and 16 are set, and four bytes have room for both.
        var mask = new EventMask(AllMasterDevices, sizeof(int), (nint)(&events));
        XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        return new X11Clicks(display);
    }

    public IReadOnlyList<Vector2> TakeLost(bool isSeenDown) => _clicks.TakeLost(isSeenDown);

    public Vector2? TakeRelease() => _clicks.TakeRelease();

    public void Dispose()
    {
        _isOver = true;
        // Hear may still be using the connection, so closing has to wait for it. It notices the
        // flag once its current wait in Poll ends, after 200 milliseconds or less.
        _listener.Join();
        XCloseDisplay(_display);
    }

    private void Hear()
    {
        // Xlib ends the process on whichever thread misses the server. That must not be this one and the window's at once.
        var connection = new PollRequest { File = XConnectionNumber(_display), Events = Readable };
        while (!_isOver && (connection.Happened & BrokenOff) == 0)
        {
            // Xlib may already have read events into its own queue, where Poll cannot see them, so
            // that is emptied before each wait. XPending also sends buffered requests, such as the
            // one from XISelectEvents.
            while (XPending(_display) > 0)
            {
                if (NextLeftButtonEvent() is var type and not 0)
                    _clicks.Hear(type == RawButtonPress, FindCursor());
            }

            Poll(&connection, 1, GlanceMilliseconds);
        }
    }

    private Vector2 FindCursor()
    {
        nint root, child;
        int x, y, xInWindow, yInWindow;
        uint buttons;
        XQueryPointer(_display, XDefaultRootWindow(_display), &root, &child, &x, &y, &xInWindow, &yInWindow, &buttons);
        return new Vector2(x, y);
    }

    /// <summary>The type of the next event; 0 if it is about something else.</summary>
    private int NextLeftButtonEvent()
    {
        EventCookie cookie;
        XNextEvent(_display, &cookie);
        if (XGetEventData(_display, &cookie) == 0)
            return 0;

        // Button has to be read before the data is freed. Only events whose data was fetched reach
        // this point, and each of them must be freed once.
        int type = cookie.Data->Button == LeftButton ? cookie.Type : 0;
        XFreeEventData(_display, &cookie);
        return type;
    }

    [LibraryImport(Xlib)]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport(Xlib)]
    private static partial void XCloseDisplay(nint display);

    [LibraryImport(Xlib)]
    private static partial nuint XDefaultRootWindow(nint display);

    [LibraryImport(Xlib)]
    private static partial int XPending(nint display);

    [LibraryImport(Xlib)]
    private static partial void XNextEvent(nint display, EventCookie* cookie);

    [LibraryImport(Xlib)]
    private static partial int XGetEventData(nint display, EventCookie* cookie);

    [LibraryImport(Xlib)]
    private static partial void XFreeEventData(nint display, EventCookie* cookie);

    [LibraryImport(Xlib)]
    private static partial int XConnectionNumber(nint display);

    [LibraryImport(Xlib)]
    private static partial int XQueryPointer(
        nint display, nuint window, nint* root, nint* child, int* x, int* y, int* xInWindow, int* yInWindow, uint* buttons);

    [LibraryImport("libc", EntryPoint = "poll")]
    private static partial int Poll(PollRequest* requests, nuint count, int milliseconds);

    [LibraryImport(XInput)]
    private static partial int XIQueryVersion(nint display, int* major, int* minor);

    [LibraryImport(XInput)]
    private static partial void XISelectEvents(nint display, nuint window, EventMask* masks, int count);

    [StructLayout(LayoutKind.Sequential)]
    private struct PollRequest
    {
        public int File;
        public short Events;
        public short Happened;
    }

    private readonly record struct EventMask(int Device, int Length, nint Bits);

    /// <summary>
    /// XNextEvent fills in a whole event, 24 values of 8 bytes, so the size must stay although just
    /// two fields are read.
    /// </summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct EventCookie
    {
        [FieldOffset(36)]
        public int Type;

        [FieldOffset(48)]
        public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(56)]
        public int Button;
    }
}
