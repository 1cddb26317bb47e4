using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>What differs between the systems that the window may open on.</summary>
public static class Desktop
{
    /// <summary>False where OpenGL is drawn by the processor.</summary>
    public static bool HasGraphicsCard =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");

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

    private static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
}
