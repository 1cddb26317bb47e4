using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>What differs between the systems that the window may open on.</summary>
public static partial class Desktop
{
    private const int WindowsErrorStream = -12;
    private const uint WindowsErrorSign = 0x10;
    private const int SmallestMapping = -3;

    /// <summary>False where OpenGL is drawn by the processor.</summary>
    public static bool HasGraphicsCard =>
        !OperatingSystem.IsLinux() || File.Exists("/dev/dri/renderD128") || File.Exists("/dev/nvidiactl");

    /// <summary>Logs why the game ends before anybody has seen it.</summary>
    public static void ReportFailure(string message)
    {
        Log.Error(message);

        // The thread of a world that has begun before its window might not get round to telling.
        Log.DeliverFromOtherThreads();
        TellWithoutConsole(message);
    }

    /// <summary>On Windows, where the game has no console unless a developer started it, a box shows what others print.</summary>
    /// <param name="title">That of an error if there is none.</param>
    public static void TellWithoutConsole(string message, string? title = null)
    {
        if (OperatingSystem.IsWindows() && GetFileType(GetStdHandle(WindowsErrorStream)) == 0)
            MessageBox(0, message, title, title is null ? WindowsErrorSign : 0);
    }

    /// <summary>The cursor in pixels from the bottom left. Only macOS counts it in points, which may be several pixels.</summary>
    internal static Vector2 Cursor => FromBottom(Raylib.GetMousePosition() * (OperatingSystem.IsMacOS() ? Scale : 1));

    /// <summary>How much larger than usual the display wants things: 2 on most of high density.</summary>
    internal static float Scale => MathF.Max(1, Raylib.GetWindowScaleDPI().X);

    /// <summary>Command on macOS, Control elsewhere.</summary>
    internal static bool IsShortcutKeyDown => OperatingSystem.IsMacOS()
        ? Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper)
        : Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl);

    /// <summary>A point of the window whose y was counted from its top.</summary>
    internal static Vector2 FromBottom(Vector2 fromTop)
    {
        var pixel = Vector2.Truncate(fromTop);
        return pixel with { Y = Raylib.GetRenderHeight() - 1 - pixel.Y };
    }

    /// <exception cref="PlatformNotSupportedException">No window can open here; the message says what is missing.</exception>
    internal static void RequireDisplay()
    {
        if (OperatingSystem.IsLinux() && !IsSet("DISPLAY"))
        {
            throw new PlatformNotSupportedException(IsSet("WAYLAND_DISPLAY")
                ? "On Wayland the game needs XWayland, which is not running."
                : "There is no display to open the window on.");
        }

        if (!NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out _))
        {
            throw new PlatformNotSupportedException(
                $"The graphics library does not load on {RuntimeInformation.RuntimeIdentifier}. "
                + "It is made for Windows, macOS, and Linux on x64 with glibc 2.35 or later.");
        }
    }

    /// <summary>
    /// Pictures of all sizes come and go in a stage, and Linux's allocator keeps what they leave. Whoever allocates meanwhile
    /// waits, so it wants a moment that nobody watches.
    /// </summary>
    /// <remarks>
    /// From the first call on, large pictures get pages of their own, which go with them: side by side they would leave holes
    /// that the next ones do not fit in. The start has none yet, and is quicker without.
    /// </remarks>
    internal static void ReturnFreeMemory()
    {
        if (OperatingSystem.IsLinux())
        {
            Task.Run(() =>
            {
                _ = SetUpHeap(SmallestMapping, 1 << 20);
                _ = TrimHeap(0);
            });
        }
    }

    /// <summary>
    /// Raylib unloads the library of gamepads as the window closes. Under Wine a thread may still be ending inside it, which
    /// crashes the game; held once more, it stays until the process is gone.
    /// </summary>
    internal static void HoldGamepadLibrary()
    {
        if (OperatingSystem.IsWindows())
            NativeLibrary.TryLoad("xinput1_4.dll", out _);
    }

    private static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetUpHeap(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint left);

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int stream);

    /// <summary>0 if nothing is there.</summary>
    [LibraryImport("kernel32")]
    private static partial uint GetFileType(nint handle);

    /// <param name="title">If null, the system's own word for an error.</param>
    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string? title, uint looks);
}
