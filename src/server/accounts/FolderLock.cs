using ORV.Services;

namespace ORV.Server;

/// <summary>Keeps a second server out of a data folder, where the two would save over each other.</summary>
internal sealed class FolderLock : IDisposable
{
    private readonly FileStream _file;

    /// <exception cref="FolderInUse">Somebody else holds the folder.</exception>
    /// <exception cref="SaveFailure">Nothing can be saved in it.</exception>
    public FolderLock(string folder)
    {
        try
        {
            string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "lock");
            _file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException problem) when (SaveFaults.IsHeldByAnother(problem))
        {
            throw new FolderInUse(folder, problem);
        }
        catch (Exception problem) when (SavedFiles.IsOutOfReach(problem))
        {
            throw new SaveFailure(folder, problem);
        }
    }

    public void Dispose() => _file.Dispose();
}
