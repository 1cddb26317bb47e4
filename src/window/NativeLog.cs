using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Keeps Raylib's chatter off the console and sends what matters to the game's log.</summary>
internal static unsafe class NativeLog
{
    /// <summary>The window system's error numbers for: no OpenGL, too old an OpenGL, no display.</summary>
    private static readonly string[] NoWindowErrors = ["Error: 65542", "Error: 65543", "Error: 65550"];

    private static bool _isOpening;

    public static void Listen()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);

        // Where Linux has no sound card, its sound library fills pages of the console with saying so.
        if (NativeLibrary.TryLoad("libasound.so.2", out nint alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint set))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
        }
    }

    /// <summary>Runs something whose failure is no fault, and that the caller reports in its own words.</summary>
    public static void Silently(Action action)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        action();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }

    /// <summary>Raylib goes on without a window, and crashes. Its warning is the last chance to say why and leave.</summary>
    public static void ExitIfNoWindowComes(Action open)
    {
        _isOpening = true;
        open();
        _isOpening = false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* format, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (_isOpening && NoWindowErrors.Any(message.Contains))
        {
            Desktop.ReportFailure($"The window cannot open; it needs a display with OpenGL 3.3. {message}");
            Environment.Exit(1);
        }

        if ((TraceLogLevel)level >= TraceLogLevel.Error)
            Log.Error(message);
        else
            Log.Warning(message);
    }
}
