using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>What a driver has to be told that draws on the processor. For a graphics card it does nothing.</summary>
internal static partial class SoftwareDriver
{
    private const string OpenGl = "libGL.so.1";
    private const int Renderer = 0x1F01;
    private const int WhenAllIsPainted = 0x9117;

    /// <summary>Far more than the driver works at: its threads have long let go of the oldest.</summary>
    private const int FencesToKeep = 1000;

    private static readonly bool IsInUse = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(OpenGl, out _)
        && Marshal.PtrToStringUTF8(Describe(Renderer))?.Contains("llvmpipe") == true;

    private static readonly Queue<nint> Fences = new(FencesToKeep + 1);

    /// <summary>Has it paint what it was given. It would otherwise wait for the end of the picture.</summary>
    /// <remarks>
    /// It frees the fence of what is painted while one of its threads may still hold that, which crashed the game on a busy
    /// machine, or stopped it for good. A fence that somebody has asked for lives until he lets it go, but only the newest can be
    /// asked for. So this comes before whatever makes the driver go on to another by itself: drawing into something else, and
    /// reading what was drawn.
    /// </remarks>
    public static void StartPainting()
    {
        if (!IsInUse)
            return;

        Fences.Enqueue(CreateFence(WhenAllIsPainted, 0));
        if (Fences.Count > FencesToKeep)
            DeleteFence(Fences.Dequeue());
    }

    /// <summary>Call it while the window is still open.</summary>
    public static void ReleaseFences()
    {
        while (Fences.TryDequeue(out nint fence))
            DeleteFence(fence);
    }

    [LibraryImport(OpenGl, EntryPoint = "glGetString")]
    private static partial nint Describe(int what);

    [LibraryImport(OpenGl, EntryPoint = "glFenceSync")]
    private static partial nint CreateFence(int condition, int flags);

    [LibraryImport(OpenGl, EntryPoint = "glDeleteSync")]
    private static partial void DeleteFence(nint fence);
}
