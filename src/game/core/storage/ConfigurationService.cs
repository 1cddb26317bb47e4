/*
 * Keeps each model in a file of its own in the data folder, named after its type, as XML, JSON or
 * binary. AfterInject has to run first, since it sets the folder and the formats. Initialize then
 * walks through the start models: XML ones are weighed against the build's copy, while JSON and
 * binary ones come from the saved file alone, and what is found goes into the model cache. Saving
 * a model leads through one private method, which writes by way of SavedFiles. Images lie in a
 * subfolder and bypass the cache.
 */
using Com.Quillmoor.Core.AssetProviderService;
using Com.Quillmoor.Core.StateMachine;
using ORV.Messaging;
using ORV.Models;
using ORV.Signals;

namespace ORV.Services;

/// <summary>Owns the saved files, and at start brings them and the build's configurations into the model cache.</summary>
/// <remarks>
/// No failure to load or save a model reaches a caller: it is logged, and a damaged file is kept aside and replaced.
/// </remarks>
public class ConfigurationService
{
    private const string ImageFolder = "Images";
    private const string BuildFolder = "settings/";
    private const string AssetProviderKey = "ConfigurationService";

    private static readonly Type[] XmlModelsOfStart =
    [
        typeof(AdjustEnvironmentModel), typeof(NetworkConfigurationModel), typeof(PlayerCredentialsModel),
        typeof(GameConfigurationModel), typeof(SettingsConfigurationModel), typeof(CombatConfigurationModel),
        typeof(PathfindingConfigurationModel), typeof(IslandModel),
    ];

    /// <summary>
    /// Used twice: a build copy of these types is written to disk when no saved one can be read,
    /// and DeleteAllModels removes their files. CombatConfigurationModel is not listed, so without
    /// a saved file it is read from the build and not saved.
    /// </summary>
    private static readonly Type[] PersistedXmlModels =
    [
        typeof(PlayerCredentialsModel), typeof(NetworkConfigurationModel), typeof(SettingsConfigurationModel),
        typeof(GameConfigurationModel), typeof(IslandModel), typeof(JourneyModel), typeof(LevelUpModel),
        typeof(FriendErrandsModel),
    ];

    private static readonly Type[] PersistedJsonModels =
        [typeof(PlayerAccountListModel), typeof(NewsFeedModel), typeof(NotificationModel), typeof(AppRatingModel)];

    /// <summary>
    /// PlayerCredentialsModel is left out, so the credentials survive DeleteConfigs.
    /// </summary>
    private static readonly Type[] ReplaceableXmlModels =
    [
        typeof(NetworkConfigurationModel), typeof(GameConfigurationModel), typeof(SettingsConfigurationModel),
        typeof(IslandModel),
    ];

    /// <summary>
    /// For these types a missing build copy is expected: MissingFromBuild creates an empty model
    /// without logging an error.
    /// </summary>
    private static readonly Type[] NotInBuild = [typeof(PlayerCredentialsModel), typeof(BalancingModel), typeof(IslandModel)];

    private readonly BinaryModelFormat _binary = new();
    private XmlModelFormat _xml = null!;
    private JsonModelFormat _json = null!;
    private AssetProviderService _assetProviderService = null!;
    private ModelCache _modelCache = null!;
    private ICoroutineProvider _coroutineProvider = null!;
    private ORVMessageBroker _messageBroker = null!;
    private string _dataPath = "";

    [Inject]
    public void AfterInject(
        AssetProviderService assetProviderService,
        ModelCache modelCache,
        ICoroutineProvider coroutineProvider,
        ORVMessageBroker messageBroker,
        EngineApplicationWrapper application)
    {
        _assetProviderService = assetProviderService;
        _modelCache = modelCache;
        _coroutineProvider = coroutineProvider;
        _messageBroker = messageBroker;
        // CreateDirectory also accepts a folder that exists already. The path must be known before
        // the seal is made from it.
        _dataPath = Directory.CreateDirectory(application.PersistentDataPath()).FullName;
        var seal = new PasswordSeal(_dataPath);
        _xml = new XmlModelFormat(seal);
        _json = new JsonModelFormat(seal);
    }

    /// <summary>Loads one model a frame, calls back, and publishes <see cref="ConfigurationServiceLoaded"/>.</summary>
    public void Initialize(Action<bool>? doneCallback) => _coroutineProvider.StartCoroutine(LoadData(doneCallback));

    /// <summary>Saves under the name of the model's run-time type.</summary>
    public virtual void SaveXml<T>(T model)
        where T : notnull => Save(model, _xml);

    public void SaveJson<T>(T model)
        where T : notnull => Save(model, _json);

    public void SaveBinary(BalancingModel model) => Save(model, _binary);

    /// <summary>
    /// Get creates an empty model when none is cached, so there is something to save in either
    /// case.
    /// </summary>
    public virtual void SaveCharacter() => SaveXml(_modelCache.Get<LevelUpModel>());

    /// <summary>The saved model, unless the build carries a higher version or there is none; else a new one.</summary>
    public T LoadFromXml<T>() => (T)LoadFromXml(typeof(T));

    /// <summary>The model as the build carries it, whatever is saved.</summary>
    public T LoadXmlFromAsset<T>() => (T)(ReadFromBuild(typeof(T)) ?? MissingFromBuild(typeof(T)));

    /// <summary>
    /// There is no build copy to fall back on: the result is null when no file exists, or when it
    /// could not be read and was moved aside.
    /// </summary>
    public object? LoadJson(Type type) => ReadSaved(type, _json);

    /// <summary>A cache that is damaged, or older than this version of the game, is simply fetched again.</summary>
    public object? LoadBinary(Type type)
    {
        string path = PathOf(type, _binary);
        if (!File.Exists(path))
            return null;

        // InvalidDataException is logged as information, any other failure as an error. Either way
        // the file stays in place, unlike a damaged XML or JSON file, until a save replaces it.
        try
        {
            using var file = File.OpenRead(path);
            return _binary.Read(file, type, out _);
        }
        catch (InvalidDataException exception)
        {
            Log.Info(exception.Message);
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Could not deserialize '{type.Name}':\n{exception.Message}");
        }

        return null;
    }

    public string GetPathForType(Type type) => PathOf(type, _xml);

    public string GetPathForType<T>() => GetPathForType(typeof(T));

    /// <summary>
    /// Reaches the XML file only; JSON and binary files are deleted through PathOf with their own
    /// format. A file that is not there is no error.
    /// </summary>
    public void DeleteConfig(Type type) => File.Delete(GetPathForType(type));

    /// <summary>Drops what the build or the server can bring back, and loads again.</summary>
    public void DeleteConfigs(Action<bool>? doneCallback)
    {
        Array.ForEach(ReplaceableXmlModels, DeleteConfig);
        File.Delete(PathOf(typeof(BalancingModel), _binary));
        Initialize(doneCallback);
    }

    /// <summary>Drops all that is the player's, credentials included; the game-design data and the images stay.</summary>
    public void DeleteAllModels()
    {
        // Only files go. The cached models stay, and a later save writes them to disk again.
        Array.ForEach(PersistedXmlModels, DeleteConfig);
        foreach (var type in PersistedJsonModels)
            File.Delete(PathOf(type, _json));
    }

    /// <summary>
    /// A bad name throws before the folder is created. The folder is ensured on each save because
    /// DeleteImages removes it whole. Unlike in Save, a failure to write reaches the caller.
    /// </summary>
    public void SaveImage(string fileName, Texture image)
    {
        string path = ImagePath(fileName);
        Directory.CreateDirectory(Path.Combine(_dataPath, ImageFolder));
        SavedFiles.Write(path, file => file.Write(image.EncodePng()));
    }

    /// <summary>
    /// The name is checked first because ImagePath throws on a bad one, while here the answer is
    /// simply false.
    /// </summary>
    public bool ImageExists(string fileName) => IsPlainFileName(fileName) && File.Exists(ImagePath(fileName));

    public Texture? LoadImage(string fileName)
    {
        string path = ImagePath(fileName);
        if (File.Exists(path))
            return ReadOrKeepAside(path, fileName, _ => Texture.Decode(File.ReadAllBytes(path)));

        LoggingService.LogError($"Trying to load a file that does not exists, {path}");
        return null;
    }

    public void DeleteImages()
    {
        string folder = Path.Combine(_dataPath, ImageFolder);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    private IEnumerator<Wait> LoadData(Action<bool>? doneCallback)
    {
        foreach (var type in XmlModelsOfStart)
        {
            _messageBroker.Pub(new SystemService.LoadingProgressMessage(type.FullName!, 0.02f));
            _modelCache.Set(LoadFromXml(type));
            yield return Wait.NextFrame;
        }

        // Set ignores null, so a model without a readable file changes nothing in the cache; if
        // none is there, ModelCache.Get creates an empty one on demand.
        foreach (var type in PersistedJsonModels)
            _modelCache.Set(LoadJson(type));
        yield return Wait.NextFrame;

        _modelCache.Set(LoadBinary(typeof(BalancingModel)));
        // The callback runs before the subscribers of the message, and both find the cache already
        // filled.
        doneCallback?.Invoke(true);
        _messageBroker.Pub(new ConfigurationServiceLoaded());
    }

    private object LoadFromXml(Type type)
    {
        object? saved = ReadSaved(type, _xml);
        object? built = ReadFromBuild(type);
        // A saved version 4 beats a built 4, but a saved 3 gives way to a built 4. A model without
        // a version, or a missing build copy, counts as int.MinValue, so the saved model wins then
        // too.
        if (saved is not null && VersionOf(saved) >= VersionOf(built))
            return saved;
        if (built is null)
            return MissingFromBuild(type);

        // Overwrites the outdated file, or creates one for a persisted type. A damaged file has
        // been moved aside and counts as null here, which is how it gets its replacement.
        if (saved is not null || PersistedXmlModels.Contains(type))
            SaveXml(built);
        return built;
    }

    private static int VersionOf(object? model) => (model as IVersionedModel)?.Version ?? int.MinValue;

    private static object MissingFromBuild(Type type)
    {
        if (!NotInBuild.Contains(type))
            LoggingService.LogError($"asset not found for type: {type.FullName}");
        // The type needs a public constructor without parameters. The empty model is returned
        // without being saved.
        return Activator.CreateInstance(type)!;
    }

    /// <summary>
    /// A copy that cannot be parsed is logged and counts as absent, so LoadFromXml falls back on
    /// the saved model or an empty one. Exceptions other than the two named in the filter pass
    /// through.
    /// </summary>
    private object? ReadFromBuild(Type type)
    {
        if (_assetProviderService.GetResource<TextAsset>(AssetProviderKey, BuildFolder + type.FullName) is not { } resource)
            return null;

        try
        {
            return XmlModelFormat.Parse(resource.Text, type);
        }
        catch (Exception exception) when (exception is InvalidOperationException or InvalidDataException)
        {
            LoggingService.LogError($"Error loading '{type.FullName}': {exception}");
            return null;
        }
        finally
        {
            _assetProviderService.UnloadResourceNow(AssetProviderKey, resource);
        }
    }

    private object? ReadSaved(Type type, IModelFormat format)
    {
        string path = PathOf(type, format);
        if (!File.Exists(path))
            return null;

        bool heldClearPassword = false;
        object? model = ReadOrKeepAside(path, type.FullName!, file => format.Read(file, type, out heldClearPassword));
        // The model is saved back at once in the same format, so the file does not wait for the
        // next change to be rewritten.
        if (model is not null && heldClearPassword)
            Save(model, format);
        return model;
    }

    private static T? ReadOrKeepAside<T>(string path, string name, Func<Stream, T> read)
        where T : class
    {
        try
        {
            // The file is closed before the catch block runs; Windows would refuse to let
            // KeepAside move it while it is open here.
            using var file = File.OpenRead(path);
            return read(file);
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Error loading '{name}': {exception}");
            SavedFiles.KeepAside(path);
            return null;
        }
    }

    /// <summary>
    /// The run-time type names the file, so a derived model gets a file of its own. If serializing
    /// fails halfway, SavedFiles.Write leaves the old content in place.
    /// </summary>
    private void Save(object model, IModelFormat format)
    {
        try
        {
            SavedFiles.Write(PathOf(model.GetType(), format), file => format.Write(file, model));
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Couldn't save '{model.GetType().FullName}' {format.Name}:\n{exception}");
        }
    }

    /// <summary>
    /// The full type name is part of the file name: after a model class is renamed or moved to
    /// another namespace, its existing file is no longer found.
    /// </summary>
    private string PathOf(Type type, IModelFormat format) => Path.Combine(_dataPath, type.FullName + format.Extension);

    /// <summary>The names come from other players' ids, so none may lead out of the folder.</summary>
    private string ImagePath(string fileName) =>
        IsPlainFileName(fileName)
            ? Path.Combine(_dataPath, ImageFolder, fileName)
            : throw new ArgumentException($"'{fileName}' is no plain file name.", nameof(fileName));

    /// <summary>
    /// Trimming the dots rejects an empty name, "." and "..", while "a.png" passes. Both kinds of
    /// slash are refused on every platform.
    /// </summary>
    private static bool IsPlainFileName(string name) =>
        name.Trim('.').Length > 0 && name.IndexOfAny(['/', '\\', ':', '\0']) < 0;
}
