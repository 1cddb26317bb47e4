/*
 * Gives a widget test a running world, built either from a piece of markup in a temporary asset
 * folder or from the shipped gallery scene. Tests look widgets up by name, send input and step
 * frames. Disposing it is part of the test, since that is where logged errors make it fail.
 */
namespace SceneEngine.Tests;

/// <summary>A world with one canvas. Without the shipped assets, every character is half as wide as the font size.</summary>
internal sealed class WidgetWorld : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("widgets");
    private readonly List<LogEntry> _errors = [];

    public WidgetWorld(string widgets)
    {
        File.WriteAllText(Path.Combine(_folder.FullName, "canvas.xml"), $"<widget><Canvas />{widgets}</widget>");
        World = Open(_folder.FullName);
        Root = World.Resources.Require<GameObject>("canvas").Instantiate();
        // One frame runs before the test touches anything.
        Step();
    }

    private WidgetWorld()
    {
        World = Open(WorldSettings.FindAssetRoot());
        World.Scenes.Load("KitGallery");
        Step(30);
        Root = GameObject.Find("KitGallery")!;
    }

    public World World { get; }

    public Input Input => World.Input;

    public GameObject Root { get; }

    public RectTransform this[string name] => (RectTransform)Root.Transform.FindDescendant(name)!;

    public static WidgetWorld Gallery() => new();

    public T Get<T>(string name) where T : class => this[name].RequireComponent<T>();

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            World.Step(1 / 60f);
    }

    public void Tap(RectTransform widget)
    {
        Input.Tap(widget.ScreenRect.Center);
        // A tap shows its beginning in one frame and its end in the next, so both must be stepped
        // before the click is heard.
        Step(2);
    }

    /// <summary>Presses at the first point, moves to each further one in a frame of its own, and releases at the last.</summary>
    public void Swipe(params Vector2[] way)
    {
        Input.Press(0, way[0]);
        Step();
        foreach (var point in way[1..])
        {
            Input.Move(0, point);
            Step();
        }

        Input.Release(0, way[^1]);
        Step();
    }

    public void Dispose()
    {
        // The world goes first, while errors are still noted, so those from its shutdown count
        // too. The assertion comes last, because a failure there must not skip the clean-up.
        World.Dispose();
        Log.Written -= Note;
        _folder.Delete(recursive: true);
        Assert.Empty(_errors);
    }

    private World Open(string assetRoot)
    {
        // Listening starts before the world exists, so that errors during its creation are caught.
        Log.Written += Note;
        return new World(new WorldSettings { AssetRoot = assetRoot });
    }

    private void Note(LogEntry entry)
    {
        if (entry.IsError)
            _errors.Add(entry);
    }
}
