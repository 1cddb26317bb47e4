using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>Asks the driver for the size of its memory. OpenGL has no word for it, but the drivers of most cards do.</summary>
internal static unsafe class GraphicsMemory
{
    private const int TotalKibibytes = 0x9048;
    private const int Unknown = -1;

    private static readonly string[] Libraries =
        ["libGL.so.1", "opengl32.dll", "/System/Library/Frameworks/OpenGL.framework/OpenGL"];

    /// <summary>In mebibytes, or -1 if the driver does not tell. A window must be open.</summary>
    public static int Find()
    {
        nint library = Libraries.Select(name => NativeLibrary.TryLoad(name, out nint found) ? found : 0)
            .FirstOrDefault(found => found != 0);
        if (library == 0 || !NativeLibrary.TryGetExport(library, "glGetIntegerv", out nint getInteger)
            || !NativeLibrary.TryGetExport(library, "glGetError", out nint getError))
        {
            return Unknown;
        }

        int kibibytes = 0;
        ((delegate* unmanaged<int, int*, void>)getInteger)(TotalKibibytes, &kibibytes);
        bool isUnderstood = ((delegate* unmanaged<int>)getError)() == 0;
        return isUnderstood && kibibytes > 0 ? kibibytes / 1024 : Unknown;
    }
}
