using System.Diagnostics;

namespace ORV.Workshop;

/// <summary>Hears which files below some folders are saved, added or removed, and tells when the writing is over.</summary>
internal sealed class SavedFiles : IDisposable
{
    private static readonly TimeSpan Calm = TimeSpan.FromMilliseconds(40);

    private readonly List<FileSystemWatcher> _watchers;
    private readonly HashSet<string> _files = [];
    private long _lastWrite;

    public SavedFiles(IEnumerable<string> folders) => _watchers = [.. folders.Select(Watch)];

    /// <summary>Empty while somebody is still writing.</summary>
    public IReadOnlyList<string> Take()
    {
        lock (_files)
        {
            if (_files.Count == 0 || Stopwatch.GetElapsedTime(_lastWrite) < Calm)
                return [];

            // What came together with its folder has no line of its own.
            string[] taken = [.. _files.SelectMany(path => Directory.Exists(path) ? FindFiles(path) : [path]).Distinct()];
            _files.Clear();
            return taken;
        }
    }

    public void Dispose() => _watchers.ForEach(watcher => watcher.Dispose());

    private static string[] FindFiles(string folder) => Directory.GetFiles(folder, "*", SearchOption.AllDirectories);

    private FileSystemWatcher Watch(string folder)
    {
        var watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
        watcher.Changed += (_, change) => Note(change.FullPath);
        watcher.Created += (_, change) => Note(change.FullPath);
        watcher.Deleted += (_, change) => Note(change.FullPath);
        watcher.Renamed += (_, change) =>
        {
            Note(change.OldFullPath);
            Note(change.FullPath);
        };
        watcher.EnableRaisingEvents = true;
        return watcher;
    }

    private void Note(string path)
    {
        lock (_files)
        {
            _files.Add(path);
            _lastWrite = Stopwatch.GetTimestamp();
        }
    }
}
