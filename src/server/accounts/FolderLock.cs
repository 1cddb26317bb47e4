using ORV.Services;

namespace ORV.Server;

/// <summary>Keeps a second server out of a data folder, where the two would save over each other.</summary>
internal sealed class FolderLock : IDisposable
{
    private readonly FileStream _file;

    /// <exception cref="IOException">Somebody else holds the folder, or nothing can be saved in it.</exception>
    public FolderLock(string folder)
    {
        try
        {
            string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "lock");
            _file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException problem) when (SaveFaults.IsHeldByAnother(problem))
        {
            throw new IOException($"Another game or server is running on the files in {folder}.", problem);
        }
        catch (Exception problem) when (SavedFiles.IsOutOfReach(problem))
        {
            throw new SaveFailure(folder, problem);
        }
    }

    public void Dispose() => _file.Dispose();
}
