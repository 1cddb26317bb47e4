using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace ORV.Services;

/// <summary>Waits until the disk has the names in a folder, which on Unix does not come with the content of its files.</summary>
internal static class FolderSync
{
    private const int ReadOnly = 0;

    public static void Run(string folder)
    {
        if (OperatingSystem.IsWindows())
            return;

        using var handle = Open(folder, ReadOnly);
        if (handle.IsInvalid)
            Trace.TraceWarning($"What is saved in {folder} may not outlast a power cut: error {Marshal.GetLastPInvokeError()}.");
        else
            RandomAccess.FlushToDisk(handle);
    }

    [DllImport("libc", EntryPoint = "open", SetLastError = true)]
    private static extern SafeFileHandle Open([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int flags);
}
