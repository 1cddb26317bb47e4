namespace SceneEngine;

/// <summary>Finds assets by path and type through an index of what is shipped; no request ever becomes a file path.</summary>
public sealed class Resources
{
    private const string SceneFolder = "scenes/";

    private readonly string[] _roots;
    private readonly IAssetImporter[] _importers;
    private readonly Dictionary<(AssetFile File, IAssetImporter), WeakReference<EngineObject>> _loaded = [];
    private readonly HashSet<(AssetFile, IAssetImporter)> _reading = [];
    private readonly HashSet<(AssetFile File, IAssetImporter)> _fruitless = [];
    private readonly HashSet<EngineObject> _held = [];
    private readonly AssetUses _uses = new();
    private readonly AssetRequests _requests = new();
    private ILookup<string, AssetFile> _byPath = null!;
    private Operation? _release;

    internal Resources(IEnumerable<string> roots, ParsedFiles? parsedFiles)
    {
        ParsedFiles = parsedFiles;
        // Going through all classes takes longer than listing the files.
        var importers = Task.Run(() => TypeCatalogue.CreateAll<IAssetImporter>());
        _roots = [.. roots];
        ListFiles(known: []);
        _importers = [.. importers.GetAwaiter().GetResult()];
    }

    /// <summary>The folder that holds the files, for tools that write there; none in a world without assets.</summary>
    public string? Root => _roots.FirstOrDefault();

    /// <summary><see cref="Root"/>, and those whose files add to it.</summary>
    public IReadOnlyList<string> Folders => _roots;

    /// <summary>Everything that is shipped, in the order of the paths.</summary>
    public IReadOnlyList<AssetFile> Files { get; private set; } = [];

    public IEnumerable<AssetFile> SceneFiles =>
        Files.Where(file => file.Extension == ".xml" && file.Path.StartsWith(SceneFolder, StringComparison.Ordinal));

    /// <summary>Every asset and template that is in memory.</summary>
    public IEnumerable<EngineObject> Loaded => _loaded.Values.Select(Alive).OfType<EngineObject>();

    public bool IsBusy => _requests.IsBusy;

    internal ParsedFiles? ParsedFiles { get; }

    /// <summary>Hears what is wrong in the files that are read; it is logged unless somebody else wants it.</summary>
    internal Action<AssetProblem> Report { get; set; } = problem => Log.Error(problem.ToString());

    public bool Exists(string path) => _byPath.Contains(path);

    /// <inheritdoc cref="Load(string, Type)"/>
    public T? Load<T>(string path) where T : EngineObject => (T?)Load(path, typeof(T));

    /// <summary>
    /// The same object each time while it is loaded; none if there is none. A component type means a template's root.
    /// </summary>
    public EngineObject? Load(string path, Type type)
    {
        foreach (var file in _byPath[path])
        {
            var found = ImporterFor(file, type) is { } importer ? Load(file, importer) : null;
            if (found is GameObject template && type.IsSubclassOf(typeof(Component)))
                found = template.GetComponent(type);
            if (type.IsInstanceOfType(found))
                return found;
        }
        return null;
    }

    /// <summary>For an asset whose absence is a fault of the build: throws with its path.</summary>
    public T Require<T>(string path) where T : EngineObject =>
        Load<T>(path) ?? throw new FileNotFoundException($"There is no {typeof(T).Name} '{path}'.");

    /// <summary>The marked stand-in for a picture, sound or model that was not found; the first call logs its path.</summary>
    public T? PlaceholderFor<T>(string path) where T : EngineObject => (T?)PlaceholderFor(path, typeof(T), askedAt: default);

    /// <summary>Answers in the next frame; with a window, when its models are read and a frame has time for it.</summary>
    public Operation<T> LoadAsync<T>(string path) where T : EngineObject
    {
        var load = new Operation<T>();
        _requests.Add(Finish, ReadAhead(path));
        return load;

        void Finish()
        {
            load.Result = Load<T>(path);
            load.Finish();
        }
    }

    /// <summary>
    /// With a window, has other threads read the models that files are or name, also by way of other files. Whoever loads
    /// one of them waits only for what is left.
    /// </summary>
    public Task ReadAhead(params IEnumerable<string> paths)
    {
        HashSet<string> visited = [];
        return World.Current.Rendering.HasWindow
            ? Task.WhenAll([.. paths.SelectMany(path => StartReading(path, visited))])
            : Task.CompletedTask;
    }

    /// <summary>All assets of a type in a folder and below it, in the order of their paths.</summary>
    public List<T> LoadAll<T>(string folder) where T : EngineObject => [.. PathsIn(folder).Select(Load<T>).OfType<T>()];

    public IEnumerable<string> PathsIn(string folder)
    {
        string prefix = folder.Length == 0 ? "" : folder.TrimEnd('/') + "/";
        return _byPath.Select(files => files.Key).Where(path => path.StartsWith(prefix, StringComparison.Ordinal));
    }

    /// <summary>Lets go of an asset. It stays whole for as long as anything alive still uses it.</summary>
    public void Unload(EngineObject asset) => _held.Remove(asset);

    /// <summary>
    /// Lets go of all assets but shaders at the end of the frame; those that nobody uses go with the next collection.
    /// </summary>
    public Operation UnloadUnused() => _release ??= new Operation();

    /// <summary>
    /// Has the runtime free what nobody uses any more, without holding up the frame. Where nobody watches, it chooses the moment.
    /// </summary>
    public static void CollectGarbage()
    {
        if (World.Current.Rendering.HasWindow)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>
    /// Gives what nobody uses any more back to the system, and holds up the frame for that:
    /// below a loading screen, before a rest.
    /// </summary>
    public static void ReturnMemory()
    {
        if (World.Current.Rendering.HasWindow)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    /// <summary>What is wrong with a file as it is now on the disk; nothing that has been read of it changes.</summary>
    public List<AssetProblem> FindProblems(string fullPath)
    {
        var problems = new List<AssetProblem>();
        var report = Report;
        Report = problems.Add;
        try
        {
            var file = Describe(fullPath);
            if (file.Path.StartsWith(SceneFolder, StringComparison.Ordinal))
                file.Import(XmlAssetReader.ReadScene);
            var shaders =
                _uses.FindUsers(fullPath).Where(user => user.Extension == ".glsl").Select(user => Describe(user.FullPath));
            foreach (var affected in shaders.Prepend(file))
            {
                foreach (var importer in ImportersOf(affected))
                    TryOut(affected, affected.Import(importer.Import));
            }
        }
        finally
        {
            Report = report;
        }
        return problems;
    }

    /// <summary>
    /// Takes up files that were changed, added or removed: what was made of them, and of all that refer to them, is read anew
    /// when it is next asked for. What is alive keeps what it has.
    /// </summary>
    public void TakeUp(IReadOnlyCollection<string> fullPaths)
    {
        var stale = _uses.TakeStale(Files, [.. fullPaths.Select(path => Describe(path).Path)]);
        foreach (var key in _loaded.Keys.Where(key => stale.Contains(key.File)).ToList())
            _loaded.Remove(key);
        _fruitless.RemoveWhere(key => stale.Contains(key.File));
        Array.ForEach(_importers, importer => importer.Forget());
        ListFiles(known: Files.Where(file => !stale.Contains(file)).ToDictionary(file => file.FullPath));
    }

    internal AssetFile? FindFile(string pathWithExtension)
    {
        var found = _byPath[Path.ChangeExtension(pathWithExtension, null)]
            .FirstOrDefault(file => file.Extension == Path.GetExtension(pathWithExtension));
        _uses.Note(found);
        return found;
    }

    internal AssetFile? FindScene(string name) => SceneFiles.FirstOrDefault(file => file.Name == name);

    /// <summary>A file that is there but broken has had its line already.</summary>
    internal EngineObject? PlaceholderFor(string path, Type type, SourceLocation askedAt)
    {
        if (!_byPath[path].Any(file => file.IsBroken) && _uses.NoteMissing(path, askedAt))
            Report(new AssetProblem(askedAt, $"There is no {type.Name} '{path}'."));
        return Array.Find(_importers, importer => importer.Makes == type)?.Placeholder;
    }

    /// <summary>Everything that any importer makes of a file.</summary>
    internal IEnumerable<EngineObject> LoadEveryWay(AssetFile file) =>
        ImportersOf(file).Select(importer => Load(file, importer)).OfType<EngineObject>();

    /// <summary>Nobody hears of what was still to be loaded.</summary>
    internal void Clear() => _requests.Clear();

    internal void FinishRequests() => _requests.FinishDue(isWatched: World.Current.Rendering.HasWindow);

    internal void ReleaseIfAsked()
    {
        if (_release is not { } release)
            return;

        _release = null;

        // There are few shaders, and the driver compiles anew each that comes back.
        _held.IntersectWith(Loaded.OfType<Shader>());
        release.Finish();
    }

    private AssetFile Describe(string fullPath) => new(this, Array.FindLast(_roots, fullPath.StartsWith)!, fullPath);

    private void ListFiles(Dictionary<string, AssetFile> known)
    {
        Files =
        [
            .. _roots.Reverse()
                .SelectMany(root => Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
                    .Select(path => known.GetValueOrDefault(path) ?? new AssetFile(this, root, path)))
                .DistinctBy(file => file.Path + file.Extension)
                .OrderBy(file => file.Path + file.Extension, StringComparer.Ordinal),
        ];
        _byPath = Files.ToLookup(file => file.Path);
    }

    /// <summary>Some faults only show when the asset is used.</summary>
    private static void TryOut(AssetFile file, EngineObject? asset)
    {
        asset?.Name = file.Name;
        _ = (asset as Texture)?.Pixels.Length;
        if (asset is Shader shader && World.Current.Rendering.Photographer?.Compile(shader) is { } complaint)
            file.Report(complaint, ShaderImporter.FindLine(complaint));
    }

    private IEnumerable<Task> StartReading(string path, HashSet<string> visited) => !visited.Add(path) ? [] :
        from file in _byPath[path]
        let importers = ImportersOf(file).ToList()
        where !importers.Exists(importer => Alive(_loaded.GetValueOrDefault((file, importer))).Exists())
        from task in importers.Select(importer => importer.ReadAhead(file)).OfType<Task>()
            .Concat(file.FindPaths().SelectMany(named => StartReading(named, visited)))
        select task;

    private IEnumerable<IAssetImporter> ImportersOf(AssetFile file)
    {
        var able = Array.FindAll(_importers, importer => importer.Extensions.Contains(file.Extension));
        return Array.Find(able, importer => importer.Claims(file)) is { } owner ? [owner] : able;
    }

    /// <summary>The importer that makes exactly what is wanted, else one that may.</summary>
    private IAssetImporter? ImporterFor(AssetFile file, Type wanted) => ImportersOf(file)
        .Where(importer => importer.Makes.IsAssignableTo(wanted) || wanted.IsAssignableTo(importer.Makes))
        .MinBy(importer => importer.Makes == wanted ? 0 : wanted.IsAssignableTo(importer.Makes) ? 1 : 2);

    private EngineObject? Load(AssetFile file, IAssetImporter importer)
    {
        _uses.Note(file);
        var key = (file, importer);
        if ((Alive(_loaded.GetValueOrDefault(key)) ?? Import(file, importer)) is not { } asset)
            return null;

        _held.Add(asset);
        return asset;
    }

    private EngineObject? Import(AssetFile file, IAssetImporter importer)
    {
        if (_fruitless.Contains((file, importer)))
            return null;
        if (!_reading.Add((file, importer)))
            return file.Unfinished;

        _uses.BeginReading(file);
        var asset = file.Import(importer.Import);
        _uses.EndReading();
        _reading.Remove((file, importer));
        if (asset is null)
        {
            _fruitless.Add((file, importer));
            return null;
        }

        if (asset.Name.Length == 0)
            asset.Name = file.Name;
        if (asset.Source.File is null)
            asset.Source = file.At();
        _loaded[(file, importer)] = new WeakReference<EngineObject>(asset);
        return asset;
    }

    private static EngineObject? Alive(WeakReference<EngineObject>? reference) =>
        reference is not null && reference.TryGetTarget(out var asset) ? asset.OrNull() : null;
}
