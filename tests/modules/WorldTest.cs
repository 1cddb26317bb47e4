/*
 * Collects what is logged while a test runs, starts and steps a world for it, and cleans up
 * afterwards. A derived test calls one of the start methods, moves time on with Step and takes the
 * errors it expects with TakeErrors. Whatever error is left fails the test in Dispose.
 */
namespace Modules.Tests;

/// <summary>The base of tests that need a running world, with the shipped assets or with a few files of their own.</summary>
public abstract class WorldTest : IDisposable
{
    private DirectoryInfo? _ownAssets;

    protected WorldTest() => Log.Written += Lines.Add;

    protected List<LogEntry> Lines { get; } = [];

    protected IEnumerable<string> Warnings => Lines.Where(line => line.Type == LogType.Warning).Select(line => line.Message);

    protected static World World => World.Current;

    /// <summary>An error line that the test has not taken fails it.</summary>
    public virtual void Dispose()
    {
        // The world goes first, while the log is still heard, so errors from its shutdown count
        // too. The assertion comes last, because a throw would skip the cleanup.
        if (World.IsRunning)
            World.Dispose();
        Log.Written -= Lines.Add;
        _ownAssets?.Delete(recursive: true);
        Assert.Empty(TakeErrors());
    }

    protected static void StartWithShippedAssets(string language = "English") =>
        _ = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot(), SystemLanguage = language });

    protected void StartWith(params (string Path, string Content)[] files)
    {
        // Code that URL-decodes this path would look in another directory.
        _ownAssets = Directory.CreateTempSubdirectory("%C3%BC-modules-");
        foreach (var (path, content) in files)
        {
            var file = new FileInfo(Path.Combine(_ownAssets.FullName, path));
            file.Directory!.Create();
            File.WriteAllText(file.FullName, content);
        }
        _ = new World(new WorldSettings { AssetRoot = _ownAssets.FullName });
    }

    protected static void Step(int frames = 1, float seconds = 0.02f)
    {
        for (int frame = 0; frame < frames; frame++)
            World.Step(seconds);
    }

    protected string[] TakeErrors()
    {
        // Copied into an array before the removal, which would empty a lazy query.
        string[] errors = [.. Lines.Where(line => line.IsError).Select(line => line.Message)];
        Lines.RemoveAll(line => line.IsError);
        return errors;
    }
}
