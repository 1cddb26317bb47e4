namespace ORV.Services;

/// <summary>Why a file cannot be written, as far as a player can do something about it.</summary>
public enum SaveFault
{
    Other,
    DiskFull,
    ReadOnly,
}

/// <summary>A file that holds the player's login could not be written.</summary>
public readonly record struct LoginNotSaved(SaveFault Fault);

/// <summary>Reads the system's error numbers, which an <see cref="IOException"/> carries as its result.</summary>
public static class SaveFaults
{
    /// <summary>The local server's code for a folder that takes no writes; a <see cref="SaveFault"/> follows it.</summary>
    public const string Code = "CannotSave";

    private const int UnixBusy = 11, MacBusy = 35, UnixFull = 28, UnixQuota = 122, UnixReadOnly = 30;
    private const int WindowsBusy = 32, WindowsFull = 112, WindowsHandleFull = 39, WindowsReadOnly = 19;

    public static SaveFault Of(Exception problem) => (OperatingSystem.IsWindows(), NumberOf(problem)) switch
    {
        _ when problem is UnauthorizedAccessException => SaveFault.ReadOnly,
        (false, UnixFull or UnixQuota) or (true, WindowsFull or WindowsHandleFull) => SaveFault.DiskFull,
        (false, UnixReadOnly) or (true, WindowsReadOnly) => SaveFault.ReadOnly,
        _ => SaveFault.Other,
    };

    public static bool IsHeldByAnother(IOException problem) =>
        NumberOf(problem) == (OperatingSystem.IsWindows() ? WindowsBusy : OperatingSystem.IsMacOS() ? MacBusy : UnixBusy);

    /// <summary>A line for the console and the log.</summary>
    public static string Describe(Exception problem, string folder) => $"Cannot save in {folder}: " + Of(problem) switch
    {
        SaveFault.DiskFull => "the disk is full.",
        SaveFault.ReadOnly => "it is read-only.",
        _ => problem.Message,
    };

    private static int NumberOf(Exception problem) => problem.HResult & 0xFFFF;
}
