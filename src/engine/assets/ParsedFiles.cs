using System.Collections.Concurrent;

namespace SceneEngine;

/// <summary>
/// Remembers what asset files say once they are parsed, for worlds that follow one another in one process. Nobody may change
/// what it gives.
/// </summary>
public sealed class ParsedFiles
{
    private readonly ConcurrentDictionary<(string Path, Delegate Parse), (DateTime Written, object Content)> _known = [];

    /// <param name="parse">Always the same for one kind of content.</param>
    internal T Read<T>(string path, Func<string, T> parse) where T : class
    {
        var written = File.GetLastWriteTimeUtc(path);
        if (_known.TryGetValue((path, parse), out var known) && known.Written == written)
            return (T)known.Content;

        var content = parse(path);
        _known[(path, parse)] = (written, content);
        return content;
    }
}
