namespace ORV.Services;

/// <summary>Writes files so that a crash at any moment leaves the old content or the new one, never a part of either.</summary>
public static class SavedFiles
{
    public const string DamagedExtension = ".damaged";
    private const string UnfinishedExtension = ".new";

    /// <summary>Only the owner can read what is written.</summary>
    /// <param name="flush">Whether to wait until the content is on the disk.</param>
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

            File.Move(unfinished, path, overwrite: true);
        }
        finally
        {
            if (File.Exists(unfinished))
                File.Delete(unfinished);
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
            LoggingService.LogError($"Could not move '{path}' aside.", exception);
        }
    }

    /// <summary>Whether the file is busy, forbidden or on a full disk: nothing of that says that its content is bad.</summary>
    public static bool IsOutOfReach(Exception exception) =>
        exception is (IOException and not EndOfStreamException) or UnauthorizedAccessException;
}
