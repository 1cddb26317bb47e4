using ORV.Game.Installers;

namespace ORV.Tests;

/// <summary>The game without a window: a world on the real assets, a data folder of its own, and the real container.</summary>
/// <remarks>No start screen runs and nothing is loaded. A test fails on each error line that it has not taken.</remarks>
public class TestGame : IDisposable
{
    public const float FrameSeconds = 1 / 60f;

    private static readonly ParsedFiles Parsed = new();

    private readonly string _folder = Directory.CreateTempSubdirectory("game-test-").FullName;
    private readonly List<string> _errors = [];
    private readonly WorldSettings _settings;
    private BasicInstaller? _installer;

    /// <param name="bind">Changes the bindings before anything is made: <c>c => c.Bind&lt;A&gt;().To&lt;FakeA&gt;()</c>.</param>
    /// <param name="assets">Files that add to the real assets or replace them, by their path with extension.</param>
    public TestGame(Action<Container>? bind = null, Dictionary<string, string>? assets = null, string systemLanguage = "English")
        : this(new WorldSettings { SetupContainer = bind, SystemLanguage = systemLanguage }, assets, seed: 1) => Install();

    /// <summary>Makes the world and leaves it empty.</summary>
    protected TestGame(WorldSettings settings, Dictionary<string, string>? assets, int seed)
    {
        _settings = settings with
        {
            AssetRoot = WorldSettings.FindAssetRoot(),
            ParsedFiles = Parsed,
            AssetOverlays = assets is null ? [] : [WriteOverlay(assets)],
            DataDirectory = DataDirectory,
        };
        Log.Written += OnLog;
        RandomStream.Shared.Seed(seed);
        World = new World(_settings);
    }

    public World World { get; private set; }

    /// <summary>The newest: an in-app restart makes another.</summary>
    public Container Container => Installer.GetDiContainer();

    public string DataDirectory => Path.Combine(_folder, "data");

    public ORVMessageBroker Broker => Get<ORVMessageBroker>();

    public ModelCache Models => Get<ModelCache>();

    protected string Folder => _folder;

    protected bool IsInstalled => FindInstaller().Exists();

    private BasicInstaller Installer => FindInstaller() ?? throw new InvalidOperationException("The game has not started.");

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
        Install();
        return this;
    }

    public void Step(int frames = 1, float seconds = FrameSeconds)
    {
        for (int frame = 0; frame < frames; frame++)
            StepOnce(seconds);
    }

    public void StepUntil(Func<bool> condition, int maxFrames = 600)
    {
        for (int frame = 0; !condition(); frame++)
        {
            if (frame >= maxFrames)
                Assert.Fail(Explain($"Still waiting after {maxFrames} frames."));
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
        GC.SuppressFinalize(this);
        FailOnErrors();
    }

    protected virtual void StepOnce(float seconds) => World.Step(seconds);

    /// <summary>A failure's message, with all that helps to find its cause.</summary>
    protected virtual string Explain(string problem) => string.Join('\n', [problem, .. _errors.Distinct().Take(20)]);

    protected void FailOnErrors()
    {
        if (_errors.Count == 0)
            return;

        string message = Explain("The game logged errors.");
        _errors.Clear();
        Assert.Fail(message);
    }

    /// <summary>Ends the world without a word to the game, and makes an empty one on the same files.</summary>
    protected void ReplaceWorld()
    {
        World.Dispose();
        World = new World(_settings);
    }

    protected void Install()
    {
        World.Scenes.Active = World.Scenes.Create(BasicInstaller.SceneName);
        _ = new GameObject("Root");
        GameObject.Create<RectTransform>("UiRoot").AddComponent<Canvas>().GameObject.Tag = "UiRoot";
        _installer = new GameObject("Installer").AddComponent<BasicInstaller>();
        Step(2);
    }

    private BasicInstaller? FindInstaller() =>
        _installer = _installer.OrNull() ?? World.Scenes.FindComponents<BasicInstaller>().FirstOrDefault();

    private string WriteOverlay(Dictionary<string, string> assets)
    {
        var root = Directory.CreateDirectory(Path.Combine(_folder, "assets"));
        foreach (var (path, text) in assets)
        {
            string file = Path.Combine(root.FullName, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        return root.FullName;
    }

    private void OnLog(LogEntry entry)
    {
        if (entry.IsError)
            _errors.Add(entry.ToString());
    }
}
