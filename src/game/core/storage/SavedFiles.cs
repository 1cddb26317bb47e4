namespace ORV.Services;

/// <summary>Writes files so that a crash at any moment leaves the old content or the new one, never a part of either.</summary>
public static class SavedFiles
{
    public const string DamagedExtension = ".damaged";
    private const string UnfinishedExtension = ".new";

    /// <summary>Only the owner can read what is written.</summary>
    public static void Write(string path, Action<Stream> write)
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
                file.Flush(flushToDisk: true);
            }

            File.Move(unfinished, path, overwrite: true);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    /// <summary>Moves a file that cannot be read out of the way, where support can still get at it.</summary>
    public static void KeepAside(string path)
    {
        try
        {
            File.Move(path, path + DamagedExtension, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            LoggingService.LogError($"Could not move '{path}' aside.", exception);
        }
    }
}
