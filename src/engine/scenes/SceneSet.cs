namespace SceneEngine;

/// <summary>
/// The scenes of a world. Loads and unloads are carried out in the order of their requests, in the next frame; with a window,
/// when the models that a scene needs are read.
/// </summary>
public sealed class SceneSet
{
    private readonly Resources _resources;
    private readonly List<Scene> _scenes = [];
    private readonly Queue<(Action CarryOut, Task Ahead)> _requests = [];
    private readonly List<(string Name, Operation<Scene> Load)> _coming = [];
    private Scene? _chosen;

    internal SceneSet(Resources resources) => _resources = resources;

    /// <summary>In load order, without <see cref="Persistent"/> and those whose unloading is requested.</summary>
    public IReadOnlyList<Scene> Loaded => _scenes.FindAll(scene => scene.IsLoaded);

    /// <summary>Holds the objects that stand outside the loaded scenes.</summary>
    public Scene Persistent { get; } = new("DontDestroyOnLoad");

    /// <summary>Where new objects land: the scene that was chosen, else the oldest one, else the persistent one.</summary>
    public Scene Active
    {
        get => _chosen is { IsLoaded: true } ? _chosen : _scenes.Find(static scene => scene.IsLoaded) ?? Persistent;
        set => _chosen = value;
    }

    /// <summary>Whether a load or an unload is still to be carried out.</summary>
    public bool IsBusy => _requests.Count > 0;

    /// <summary>Whether a scene of that name is shipped.</summary>
    public bool CanLoad(string name) => _resources.FindScene(name) is not null;

    public Scene? Find(string name) => _scenes.Find(scene => scene.IsLoaded && scene.Name == name);

    /// <summary>Makes an empty scene at once.</summary>
    public Scene Create(string name)
    {
        var scene = new Scene(name);
        _scenes.Add(scene);
        return scene;
    }

    /// <summary>With a window, has other threads read the models of a scene that is going to be loaded.</summary>
    public Task ReadAhead(string name) =>
        _resources.FindScene(name) is { } file ? _resources.ReadAhead(file.Path) : Task.CompletedTask;

    /// <summary>
    /// Adds a scene. When the operation ends its objects are created and enabled, but not started: the moment to inject them.
    /// A scene that is missing or unreadable ends it as failed.
    /// </summary>
    public Operation<Scene> Load(string name)
    {
        var load = new Operation<Scene>();
        _coming.Add((name, load));
        _requests.Enqueue((() => Arrive(name, load), ReadAhead(name)));
        return load;
    }

    /// <summary>
    /// Unloads the scene of that name, or the one that is on its way once it has reported. Fails if there is neither.
    /// </summary>
    public Operation Unload(string name)
    {
        if (Find(name) is { } scene)
            return Unload(scene);

        var unload = new Operation();
        if (_coming.Find(coming => coming.Name == name).Load is { } load)
            _requests.Enqueue((() => Remove(load.Result, unload), Task.CompletedTask));
        else
            unload.Finish(new InvalidOperationException($"The scene '{name}' is not loaded."));
        return unload;
    }

    public Operation Unload(Scene scene)
    {
        if (scene == Persistent)
            throw new ArgumentException("The persistent objects cannot be unloaded.", nameof(scene));

        var unload = new Operation();
        scene.IsLoaded = false;
        _requests.Enqueue((() => Remove(scene, unload), Task.CompletedTask));
        return unload;
    }

    /// <summary>The roots of all scenes in load order, then the persistent ones.</summary>
    public List<GameObject> Roots() => [.. _scenes.Append(Persistent).SelectMany(scene => scene.RootList)];

    /// <summary>Every active object: scenes in load order, depth first, parents first.</summary>
    public IEnumerable<GameObject> ActiveObjects() =>
        Roots().Where(root => root.ActiveSelf).SelectMany(root => root.SelfAndDescendants());

    /// <summary>The components of a class or interface on all active objects, or on all objects.</summary>
    public List<T> FindComponents<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots().Where(root => includeInactive || root.ActiveSelf))
            root.GetComponentsInChildren(found, includeInactive);
        return found;
    }

    /// <summary>One at least, if its models are there; the others too, unless somebody watches and the frame is spent.</summary>
    internal void FinishRequests()
    {
        int due = _requests.Count;
        for (int i = 0; i < due && _requests.Peek().Ahead.IsCompleted && (i == 0 || !World.Current.IsFrameSpent); i++)
            _requests.Dequeue().CarryOut();
    }

    /// <summary>Leaves only what survives a restart. Nobody hears of what was still to be loaded.</summary>
    internal void Clear()
    {
        _requests.Clear();
        _coming.Clear();
        while (_scenes.Count > 0)
            Remove(_scenes[^1], new Operation());
        foreach (var root in Persistent.Roots.Where(root => !root.GetComponent<SurvivesRestart>().Exists()))
            root.DestroyNow();
    }

    internal void DestroyAll()
    {
        Clear();
        Persistent.DestroyRoots();
    }

    private void Arrive(string name, Operation<Scene> load)
    {
        _coming.Remove((name, load));
        if (_resources.FindScene(name) is not { } file || file.Import(XmlAssetReader.ReadScene) is not { } roots)
        {
            load.Finish(new FileNotFoundException($"The scene '{name}' does not exist or cannot be read."));
            return;
        }

        // All roots are listed before the first callback runs, so that they can find each other.
        var scene = load.Result = Create(name);
        roots.ForEach(root => root.SetOwnScene(scene));
        roots.ForEach(root => root.RefreshActivity());
        load.Finish();
    }

    private void Remove(Scene? scene, Operation unload)
    {
        if (scene is not null)
        {
            scene.IsLoaded = false;
            scene.DestroyRoots();
            _scenes.Remove(scene);
        }
        unload.Finish();
    }
}
