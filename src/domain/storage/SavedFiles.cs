namespace ORV.Services;

/// <summary>Writes files so that a crash at any moment leaves the old content or the new one, never a part of either.</summary>
public static class SavedFiles
{
    public const string DamagedExtension = ".damaged";
    private const string UnfinishedExtension = ".new";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan PauseBetweenAttempts = TimeSpan.FromMilliseconds(100);

    /// <summary>Called when a flushed file has got its name. Tests listen here, since nothing else shows it.</summary>
    internal static Action<string> SyncFolder { get; set; } = FolderSync.Run;

    /// <summary>Only the owner can read what is written.</summary>
    /// <param name="flush">Whether to wait until the file is on the disk, so that it outlasts a power cut.</param>
    public static void Write(string path, Action<Stream> write, bool flush = true)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

        string unfinished = path + UnfinishedExtension;
        try
        {
            using (var file = new FileStream(unfinished, options))
            {
                write(file);
                file.Flush(flush);
            }

            Replace(path, unfinished);
            if (flush)
                SyncFolder(Path.GetDirectoryName(Path.GetFullPath(path))!);
        }
        finally
        {
            if (File.Exists(unfinished))
                File.Delete(unfinished);
        }
    }

    /// <summary>A virus scanner or a backup may hold the old file for a moment, which Windows reports as forbidden.</summary>
    private static void Replace(string path, string unfinished)
    {
        for (var waited = TimeSpan.Zero; ; waited += PauseBetweenAttempts)
        {
            try
            {
                File.Move(unfinished, path, overwrite: true);
                return;
            }
            catch (Exception problem) when (IsOutOfReach(problem) && waited < Patience)
            {
                Thread.Sleep(PauseBetweenAttempts);
            }
        }
    }

    /// <summary>Moves a file with bad content out of the way, where support can still get at it and at all before it.</summary>
    public static void KeepAside(string path)
    {
        string place = path + DamagedExtension;
        for (int number = 2; Path.Exists(place); number++)
            place = $"{path}{DamagedExtension}{number}";

        try
        {
            if (File.Exists(path))
                File.Move(path, place);
        }
        catch (Exception exception) when (IsOutOfReach(exception))
        {
            Trace.TraceError($"Could not move '{path}' aside: {exception.Message}");
        }
    }

    /// <summary>Whether the file is busy, forbidden or on a full disk: nothing of that says that its content is bad.</summary>
    public static bool IsOutOfReach(Exception exception) =>
        exception is (IOException and not EndOfStreamException) or UnauthorizedAccessException;
}
