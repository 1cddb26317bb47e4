using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>Hears every press and release from the X server, on a connection of its own.</summary>
internal sealed unsafe partial class X11Clicks : ILostClicks
{
    private const string Xlib = "libX11.so.6";
    private const string XInput = "libXi.so.6";
    private const int AllMasterDevices = 1;
    private const int RawButtonPress = 15;
    private const int RawButtonRelease = 16;
    private const int LeftButton = 1;

    private readonly nint _display;
    private bool _isPressUnseen;

    private X11Clicks(nint display) => _display = display;

    /// <summary>None where there is no X server, or one without its input extension.</summary>
    public static X11Clicks? Listen()
    {
        if (!OperatingSystem.IsLinux() || !Environment.Is64BitProcess || !NativeLibrary.TryLoad(XInput, out _))
        {
            return null;
        }

        nint display = XOpenDisplay(0);
        if (display == 0)
        {
            return null;
        }

        (int major, int minor) = (2, 2);
        if (XIQueryVersion(display, &major, &minor) != 0)
        {
            XCloseDisplay(display);
            return null;
        }

        int events = 1 << RawButtonPress | 1 << RawButtonRelease;
        var mask = new EventMask(AllMasterDevices, sizeof(int), (nint)(&events));
        XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        return new X11Clicks(display);
    }

    public int TakeLost(bool isSeenDown)
    {
        int lost = 0;
        bool isPressNew = false;
        while (XPending(_display) > 0)
        {
            switch (NextLeftButtonEvent())
            {
                case RawButtonPress:
                    _isPressUnseen = isPressNew = true;
                    break;
                case RawButtonRelease:
                    lost += _isPressUnseen && !isSeenDown ? 1 : 0;
                    _isPressUnseen = false;
                    break;
            }
        }

        // Raylib is at most one frame behind. A button that stays down for longer without its knowing is another window's.
        _isPressUnseen &= isPressNew && !isSeenDown;
        return lost;
    }

    public void Dispose() => XCloseDisplay(_display);

    /// <summary>The type of the next event; 0 if it is about something else.</summary>
    private int NextLeftButtonEvent()
    {
        EventCookie cookie;
        XNextEvent(_display, &cookie);
        if (XGetEventData(_display, &cookie) == 0)
        {
            return 0;
        }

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

    [LibraryImport(XInput)]
    private static partial int XIQueryVersion(nint display, int* major, int* minor);

    [LibraryImport(XInput)]
    private static partial void XISelectEvents(nint display, nuint window, EventMask* masks, int count);

    private readonly record struct EventMask(int Device, int Length, nint Bits);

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
