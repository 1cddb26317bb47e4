namespace ORV.Server;

/// <summary>Keeps a second server out of a data folder, where the two would save over each other.</summary>
internal sealed class FolderLock : IDisposable
{
    private readonly FileStream _file;

    /// <exception cref="IOException">Somebody else holds the folder.</exception>
    public FolderLock(string folder)
    {
        string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "lock");
        try
        {
            _file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException problem) when (File.Exists(path))
        {
            throw new IOException($"Another game or server is running on the files in {folder}.", problem);
        }
    }

    public void Dispose() => _file.Dispose();
}
