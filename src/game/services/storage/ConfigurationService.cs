using System.Xml;
using Com.Quillmoor.Core.AssetProviderService;
using Com.Quillmoor.Core.Localization.LocaTool;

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

    /// <summary>Only the player's own file knows these; without one, the cache makes an empty model.</summary>
    private static readonly Type[] SavedXmlModelsOfStart = [typeof(LevelUpModel), typeof(FriendErrandsBuildingModel)];

    private static readonly Type[] PersistedXmlModels =
    [
        typeof(PlayerCredentialsModel), typeof(NetworkConfigurationModel), typeof(SettingsConfigurationModel),
        typeof(GameConfigurationModel), typeof(IslandModel), typeof(JourneyModel), typeof(LevelUpModel),
        typeof(FriendErrandsModel), typeof(FriendErrandsBuildingModel), typeof(CharacterModel), typeof(TriggerTutorialsModel),
    ];

    private static readonly Type[] PersistedJsonModels =
    [
        typeof(PlayerAccountListModel), typeof(NewsFeedModel), typeof(NotificationModel), typeof(AppRatingModel),
        typeof(UnsentActionsModel), typeof(RemarksModel),
    ];

    private static readonly Type[] ReplaceableXmlModels =
    [
        typeof(NetworkConfigurationModel), typeof(GameConfigurationModel), typeof(SettingsConfigurationModel),
        typeof(IslandModel),
    ];

    private static readonly Type[] NotInBuild = [typeof(PlayerCredentialsModel), typeof(BalancingModel), typeof(IslandModel)];

    private readonly BinaryModelFormat _binary = new();
    private ModelFiles _files = null!;
    private XmlModelFormat _xml = null!;
    private JsonModelFormat _json = null!;
    private AssetProviderService _assetProviderService = null!;
    private ModelCache _modelCache = null!;
    private ICoroutineProvider _coroutineProvider = null!;
    private ORVMessageBroker _messageBroker = null!;
    private string _dataPath = "";

    /// <summary>Whether this device has had a login whose files were put aside.</summary>
    public bool WasLoginKeptAside => _files.WasLoginKeptAside;

    /// <summary>The files of the login are there, but could not be opened.</summary>
    public bool IsLoginOutOfReach => _files.IsLoginOutOfReach;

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
        _dataPath = Directory.CreateDirectory(application.PersistentDataPath()).FullName;
        _files = new ModelFiles(_dataPath, fault => messageBroker.Pub(new LoginNotSaved(fault)));
        var seal = new PasswordSeal(_dataPath);
        _xml = new XmlModelFormat(seal);
        _json = new JsonModelFormat(seal);
    }

    /// <summary>Has other threads make what reads the models of the start.</summary>
    public static void PrepareStart()
    {
        Task.Run(() => Array.ForEach([.. XmlModelsOfStart, .. SavedXmlModelsOfStart], XmlModelFormat.Prepare));
        Task.Run(() => Array.ForEach(PersistedJsonModels, JsonModelFormat.Prepare));
    }

    /// <summary>The language of the last game that was saved in a folder, for what must be said before there is another.</summary>
    public static Locale FindLastLocale(string folder)
    {
        try
        {
            var settings = XmlFile.Load(Path.Combine(folder, $"{typeof(SettingsConfigurationModel).FullName}.xml"));
            string? last = (string?)settings.Element(nameof(SettingsConfigurationModel.SelectedLocale));
            return Enum.TryParse(last, out Locale locale) ? locale : Locale.Unknown;
        }
        catch (Exception problem) when (problem is XmlException || SavedFiles.IsOutOfReach(problem))
        {
            return Locale.Unknown;
        }
    }

    /// <summary>Loads one model a frame, calls back, and publishes <see cref="ConfigurationServiceLoaded"/>.</summary>
    public void Initialize(Action<bool>? doneCallback) => _coroutineProvider.StartCoroutine(LoadData(doneCallback));

    /// <summary>Saves under the name of the model's run-time type.</summary>
    public virtual void SaveXml<T>(T model)
        where T : notnull => _files.Write(model, _xml);

    public void SaveJson<T>(T model)
        where T : notnull => _files.Write(model, _json);

    public void SaveBinary(BalancingModel model) => _files.Write(model, _binary);

    public virtual void SaveCharacter() => SaveXml(_modelCache.Get<LevelUpModel>());

    /// <summary>The saved model, unless the build carries a higher version or there is none; else a new one.</summary>
    public T LoadFromXml<T>() => (T)LoadFromXml(typeof(T));

    /// <summary>The model as the build carries it, whatever is saved.</summary>
    public T LoadXmlFromAsset<T>() => (T)(ReadFromBuild(typeof(T)) ?? MissingFromBuild(typeof(T)));

    /// <summary>For callers that are routines themselves.</summary>
    public IEnumerator<Wait> LoadFromXml<T>(Action<T> callback) => Deliver(LoadFromXml<T>, callback);

    public IEnumerator<Wait> LoadXmlFromAsset<T>(Action<T> callback) => Deliver(LoadXmlFromAsset<T>, callback);

    /// <summary>Reads the credentials and the account list again.</summary>
    public void ReloadLogin()
    {
        _modelCache.Set(LoadFromXml<PlayerCredentialsModel>());
        _modelCache.Set(LoadJson(typeof(PlayerAccountListModel)));
    }

    /// <summary>Keeps the files of the login as they are now, whatever is saved afterwards.</summary>
    public void KeepLoginAside()
    {
        _files.KeepAside(typeof(PlayerCredentialsModel), _xml);
        _files.KeepAside(typeof(PlayerAccountListModel), _json);
    }

    public object? LoadJson(Type type) => _files.Read(type, _json);

    /// <summary>A cache that is damaged, or older than this version of the game, is simply fetched again.</summary>
    public object? LoadBinary(Type type)
    {
        string path = _files.PathOf(type, _binary);
        if (!File.Exists(path))
            return null;

        try
        {
            using var file = File.OpenRead(path);
            return _binary.Read(file, type, out _);
        }
        catch (Exception exception) when (exception is InvalidDataException || SavedFiles.IsOutOfReach(exception))
        {
            Log.Info(exception.Message);
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Could not deserialize '{type.Name}':\n{exception.Message}");
        }

        return null;
    }

    public string GetPathForType(Type type) => _files.PathOf(type, _xml);

    public string GetPathForType<T>() => GetPathForType(typeof(T));

    public void DeleteConfig(Type type) => _files.Delete(type, _xml);

    /// <summary>Drops what the build or the server can bring back, and loads again.</summary>
    public void DeleteConfigs(Action<bool>? doneCallback)
    {
        Array.ForEach(ReplaceableXmlModels, DeleteConfig);
        _files.Delete(typeof(BalancingModel), _binary);
        Initialize(doneCallback);
    }

    /// <summary>Drops all that is the player's, credentials included; the game-design data and the images stay.</summary>
    public void DeleteAllModels()
    {
        Array.ForEach(PersistedXmlModels, DeleteConfig);
        foreach (var type in PersistedJsonModels)
            _files.Delete(type, _json);
    }

    public void SaveImage(string fileName, Texture image)
    {
        string path = ImagePath(fileName);
        Directory.CreateDirectory(Path.Combine(_dataPath, ImageFolder));
        SavedFiles.Write(path, file => file.Write(image.EncodePng()));
    }

    public bool ImageExists(string fileName) => IsPlainFileName(fileName) && File.Exists(ImagePath(fileName));

    /// <summary>The picture in its own size; a file that cannot be read gives a blank one of the given size.</summary>
    public Texture? LoadImage(string fileName, int width, int height)
    {
        string path = ImagePath(fileName);
        if (!File.Exists(path))
        {
            LoggingService.LogError($"Trying to load a file that does not exists, {path}");
            return null;
        }

        try
        {
            return Texture.Decode(File.ReadAllBytes(path));
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Error loading '{fileName}': {exception}");
            if (!SavedFiles.IsOutOfReach(exception))
                SavedFiles.KeepAside(path);
            return new Texture(width, height);
        }
    }

    public void DeleteImages()
    {
        string folder = Path.Combine(_dataPath, ImageFolder);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    private static IEnumerator<Wait> Deliver<T>(Func<T> load, Action<T> callback)
    {
        callback(load());
        yield break;
    }

    private IEnumerator<Wait> LoadData(Action<bool>? doneCallback)
    {
        // By far the largest file.
        var balancing = Task.Run(() => LoadBinary(typeof(BalancingModel)));
        foreach (var type in XmlModelsOfStart)
        {
            _messageBroker.Pub(new SystemService.LoadingProgressMessage(type.FullName!, 0.02f));
            _modelCache.Set(LoadFromXml(type));
            yield return Wait.NextFrame;
        }

        foreach (var type in PersistedJsonModels)
            _modelCache.Set(LoadJson(type));
        yield return Wait.NextFrame;

        foreach (var type in SavedXmlModelsOfStart)
            _modelCache.Set(_files.Read(type, _xml));
        _modelCache.Set(balancing.GetAwaiter().GetResult());
        doneCallback?.Invoke(true);
        _messageBroker.Pub(new ConfigurationServiceLoaded());
    }

    private object LoadFromXml(Type type)
    {
        object? saved = _files.Read(type, _xml);
        object? built = ReadFromBuild(type);
        if (saved is not null && VersionOf(saved) >= VersionOf(built))
            return saved;
        if (built is null)
            return MissingFromBuild(type);

        if (saved is not null || PersistedXmlModels.Contains(type))
            SaveXml(built);
        return built;
    }

    private static int VersionOf(object? model) => (model as IVersionedModel)?.Version ?? int.MinValue;

    private static object MissingFromBuild(Type type)
    {
        if (!NotInBuild.Contains(type))
            LoggingService.LogError($"asset not found for type: {type.FullName}");
        return Activator.CreateInstance(type)!;
    }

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

    /// <summary>The names come from other players' ids, so none may lead out of the folder.</summary>
    private string ImagePath(string fileName) =>
        IsPlainFileName(fileName)
            ? Path.Combine(_dataPath, ImageFolder, fileName)
            : throw new ArgumentException($"'{fileName}' is no plain file name.", nameof(fileName));

    private static bool IsPlainFileName(string name) =>
        name.Trim('.').Length > 0 && name.IndexOfAny(['/', '\\', ':', '\0']) < 0;
}
