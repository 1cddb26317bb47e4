using ORV.Game.Installers;
using ORV.Messaging;
using ORV.Services;

namespace ORV.Tests;

/// <summary>The game without a window: a world on the real assets, a data folder of its own, and the real container.</summary>
/// <remarks>No start screen runs and nothing is loaded. A test fails on each error line that it has not taken.</remarks>
public sealed class TestGame : IDisposable
{
    public const float FrameSeconds = 1 / 60f;

    private readonly string _folder = Directory.CreateTempSubdirectory("game-test-").FullName;
    private readonly List<string> _errors = [];
    private readonly Action<Container>? _bind;

    /// <param name="bind">Changes the bindings before anything is made: <c>c => c.Bind&lt;A&gt;().To&lt;FakeA&gt;()</c>.</param>
    /// <param name="assets">Files that add to the real assets or replace them, by their path with extension.</param>
    public TestGame(Action<Container>? bind = null, Dictionary<string, string>? assets = null, string systemLanguage = "English")
    {
        _bind = bind;
        Log.Written += OnLog;
        World = new World(new WorldSettings
        {
            AssetRoot = assets is null ? WorldSettings.FindAssetRoot() : Overlay(assets),
            DataDirectory = DataDirectory,
            SystemLanguage = systemLanguage,
        });
        Start();
    }

    public World World { get; }

    public Container Container { get; private set; } = null!;

    public string DataDirectory => Path.Combine(_folder, "data");

    public ORVMessageBroker Broker => Get<ORVMessageBroker>();

    public ModelCache Models => Get<ModelCache>();

    public T Get<T>()
        where T : class => Container.Resolve<T>();

    /// <summary>Brings configurations and saved models into the cache and loads the language, as start-up does.</summary>
    public TestGame LoadConfiguration()
    {
        bool isLoaded = false;
        Get<ConfigurationService>().Initialize(_ => isLoaded = true);
        StepUntil(() => isLoaded);
        Get<LocalizationService>().Initialize();
        return this;
    }

    /// <summary>Drops all scenes and makes a new container; the saved files stay.</summary>
    public TestGame Restart()
    {
        foreach (var scene in World.Scenes.Loaded)
            World.Scenes.Unload(scene);
        Step();
        Start();
        return this;
    }

    public void Step(int frames = 1, float seconds = FrameSeconds)
    {
        for (int frame = 0; frame < frames; frame++)
            World.Step(seconds);
    }

    public void StepUntil(Func<bool> condition, int maxFrames = 600)
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < maxFrames, $"Still waiting after {maxFrames} frames.\n{string.Join('\n', _errors)}");
            Step();
        }
    }

    /// <summary>Steps until the routine has ended.</summary>
    public void Run(IEnumerator<Wait> steps)
    {
        var routine = World.Routines.Start(steps);
        StepUntil(() => routine.IsDone);
    }

    /// <summary>A list that fills with all messages of a type from now on.</summary>
    public List<T> Record<T>()
    {
        List<T> messages = [];
        Broker.Sub<T>(messages.Add);
        return messages;
    }

    /// <summary>The error lines so far, which then count as expected.</summary>
    public List<string> TakeErrors()
    {
        List<string> errors = [.. _errors];
        _errors.Clear();
        return errors;
    }

    public void Dispose()
    {
        World.Dispose();
        Log.Written -= OnLog;
        Directory.Delete(_folder, recursive: true);
        Assert.True(_errors.Count == 0, $"The game logged errors:\n{string.Join('\n', _errors)}");
    }

    private void Start()
    {
        World.Scenes.Active = World.Scenes.Create(BasicInstaller.SceneName);
        _ = new GameObject("Root");
        GameObject.Create<RectTransform>("UiRoot").AddComponent<Canvas>().GameObject.Tag = "UiRoot";
        BasicInstaller.SetupAutomation = _bind;
        Container = new GameObject("Installer").AddComponent<BasicInstaller>().GetDiContainer();
        BasicInstaller.SetupAutomation = null;
        Step(2);
    }

    private string Overlay(Dictionary<string, string> assets)
    {
        string real = WorldSettings.FindAssetRoot();
        string root = Path.Combine(_folder, "assets");
        var realFiles = Directory.EnumerateFiles(real, "*", SearchOption.AllDirectories)
            .Select(file => file[(real.Length + 1)..]);
        foreach (string path in assets.Keys.Union(realFiles))
        {
            string target = Path.Combine(root, path);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (assets.TryGetValue(path, out string? text))
                File.WriteAllText(target, text);
            else
                File.CreateSymbolicLink(target, Path.Combine(real, path));
        }

        return root;
    }

    private void OnLog(LogEntry entry)
    {
        if (entry.IsError)
            _errors.Add(entry.ToString());
    }
}
