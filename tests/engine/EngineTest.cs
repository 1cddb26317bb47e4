[assembly: LayerNames("Units", "Terrain")]

namespace SceneEngine.Tests;

/// <summary>Gives each test a world of its own, and fails it if an error is logged that it did not take.</summary>
public abstract class EngineTest : IDisposable
{
    private readonly List<string> _errors = [];

    /// <summary>Some programs save a download under a name that looks like a part of its address.</summary>
    private readonly DirectoryInfo _assets = Directory.CreateTempSubdirectory("%C3%BC-assets-");

    protected EngineTest()
    {
        Log.Written += Note;
        World = new World();
    }

    protected World World { get; private set; }

    /// <summary>What probes and routines have written down, in order.</summary>
    protected List<string> Diary { get; } = [];

    public void Dispose()
    {
        World.Dispose();
        Log.Written -= Note;
        _assets.Delete(recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(_errors);
    }

    /// <summary>Starts over with a world that ships these files.</summary>
    protected void Ship(params (string Path, string Text)[] files)
    {
        foreach (var (path, text) in files)
        {
            var file = new FileInfo(Path.Combine(_assets.FullName, path));
            file.Directory!.Create();
            File.WriteAllText(file.FullName, text);
        }
        World.Dispose();
        World = new World(new WorldSettings { AssetRoot = _assets.FullName });
    }

    protected void Step(int frames = 1, float delta = 0.02f)
    {
        for (int i = 0; i < frames; i++)
            World.Step(delta);
    }

    protected List<string> TakeErrors()
    {
        List<string> taken = [.. _errors];
        _errors.Clear();
        return taken;
    }

    /// <summary>Compares the diary, its entries joined by commas, and empties it.</summary>
    protected void AssertDiary(string expected)
    {
        Assert.Equal(expected, string.Join(", ", Diary));
        Diary.Clear();
    }

    protected Probe NewProbe(string name, Component? parent = null)
    {
        var owner = new GameObject(name);
        owner.Transform.SetParent(parent?.Transform);
        return owner.AddComponent(new Probe { Diary = Diary });
    }

    private void Note(LogEntry entry)
    {
        if (entry.IsError)
            _errors.Add(entry.Message);
    }
}
