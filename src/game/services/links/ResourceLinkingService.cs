/*
 * Turns a class and a key into an asset path, loads the link there and keeps it in a cache under
 * that pair. Initialize has to run after injection and before links are looked up: it fills the
 * map of folders that GetPath reads, then starts the coroutine that puts stage links into a
 * dictionary of their own. Get and GetAsync take the same way, one at once and one over several
 * steps: cache, load, then the class's default link. A freshly loaded sound link has its gaps
 * filled before it is cached, so fallback matters only on that first load.
 */
using System.Globalization;
using Com.Quillmoor.Core.AssetProviderService;
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Infrastructure.ResourceLinking;

namespace ORV.Services;

/// <summary>Finds how a thing looks and sounds: its resource link by class and key, or else the class's "Default".</summary>
/// <remarks>
/// <c>showWarningOnFallback</c> asks for an error line when the key has no link. <c>fallback</c> is no substitute link:
/// it names the fighter who lends the sounds that the link omits.
/// </remarks>
public class ResourceLinkingService : IInitializable
{
    public const string DefaultKey = "Default";
    public const string PlayerCharacterKey = "PlayerCharacter";
    public const string CoopCharacterKey = "CoopCharacter";

    private const string LoaderId = "ResourceLinkingService";
    private const string StagePrefix = "Stage";
    private const string LandscapesKey = "StageInfoBackgrounds";
    private const int DefaultStageId = -1;

    private readonly Dictionary<Type, string> _categoryLocationMap = [];
    /// <summary>
    /// A default that stands in for a missing key is stored under "Default" alone, so the missing
    /// key is tried, and reported if asked, at each call.
    /// </summary>
    private readonly Dictionary<(Type Class, string Key), Asset> _loadedResourceLinks = [];
    private readonly Dictionary<int, StageResourceLink> _stageResourceLinks = [];
    private ICoroutineProvider _coroutineProvider = null!;
    private AssetProviderService _assetProviderService = null!;

    [Inject]
    public void AfterInject(ICoroutineProvider coroutineProvider, AssetProviderService assetProviderService)
    {
        _coroutineProvider = coroutineProvider;
        _assetProviderService = assetProviderService;
    }

    /// <summary>
    /// The order counts: the preload builds its path from the map that InitializeTypes fills. Stage
    /// links may arrive after this returns, and until then GetStageResourceLink gives null.
    /// </summary>
    public virtual void Initialize()
    {
        InitializeTypes();
        _coroutineProvider.StartCoroutine(PreloadStageResourceLinks());
    }

    public virtual T? Get<T>(string type, bool showWarningOnFallback = true, string? fallback = null)
        where T : Asset => (T?)Get(typeof(T), type, showWarningOnFallback, fallback);

    public Asset? Get(Type t, string type, bool showWarningOnFallback = true, string? fallback = null)
    {
        if (_loadedResourceLinks.TryGetValue((t, type), out var cached))
            return cached;
        if (Load(t, type) is { } link)
            return CompleteAndCache(t, type, link, fallback);

        if (showWarningOnFallback)
            ReportMissing(t, type);
        return GetDefaultResourceLink(t);
    }

    /// <summary>Has other threads read the models of links that will soon be asked for.</summary>
    public void ReadAhead(params IEnumerable<(Type Class, string Key)> links) =>
        World.Current.Resources.ReadAhead(links.Select(link => GetPath(link.Class, link.Key)));

    /// <summary>Calls <paramref name="action"/> exactly once; with a cached link in the same step.</summary>
    public IEnumerator<Wait> GetAsync<T>(
        string type,
        Action<T?> action,
        bool showWarningOnFallback = true,
        string? fallback = null)
        where T : Asset => GetAsync(typeof(T), type, action, showWarningOnFallback, fallback);

    /// <summary>For a class that is known only at run time; a link that is no <typeparamref name="T"/> arrives as none.</summary>
    public IEnumerator<Wait> GetAsync<T>(
        Type t,
        string type,
        Action<T?> action,
        bool showWarningOnFallback = true,
        string? fallback = null)
        where T : Asset
    {
        var link = _loadedResourceLinks.GetValueOrDefault((t, type));
        if (!link.Exists())
        {
            yield return Wait.For(_assetProviderService.LoadResourceAsync<T>(
                LoaderId,
                GetPath(t, type),
                loaded => link = loaded.Exists() ? CompleteAndCache(t, type, loaded, fallback) : null));
        }

        // The default itself gets no second try: GetDefaultResourceLinkAsync comes back here with
        // DefaultKey and would otherwise call itself without end. A missing default thus reaches
        // the action as null.
        if (!link.Exists() && type != DefaultKey)
        {
            if (showWarningOnFallback)
                ReportMissing(t, type);
            yield return Wait.For(GetDefaultResourceLinkAsync<T>(t, standIn => link = standIn));
        }

        action(link as T);
    }

    public IEnumerator<Wait> GetDefaultResourceLinkAsync<T>(Type t, Action<T?> action)
        where T : Asset => GetAsync(t, DefaultKey, action);

    public void GetInCoroutine<T>(string type, Action<T?> action, bool showWarningOnFallback = true, string? fallback = null)
        where T : Asset => _coroutineProvider.StartCoroutine(GetAsync(type, action, showWarningOnFallback, fallback));

    public T? GetDefaultResourceLink<T>(Type? t = null)
        where T : Asset => GetDefaultResourceLink(t ?? typeof(T)) as T;

    /// <summary>Stage links are loaded at start and stay; a stage without its own gets the default.</summary>
    public virtual StageResourceLink? GetStageResourceLink(int stageId) =>
        _stageResourceLinks.GetValueOrDefault(stageId) ?? _stageResourceLinks.GetValueOrDefault(DefaultStageId);

    /// <summary>
    /// A locale without a link is no error, since LocalizationService asks for each locale to learn
    /// which ones exist. The result is null as long as the class has no default link.
    /// </summary>
    public virtual LocalizationResourceLink? GetLocalizationResourceLink(Locale locale) =>
        Get<LocalizationResourceLink>(locale.ToString(), showWarningOnFallback: false);

    public virtual PlayerCharacterResourceLink? GetCharacterResourceLink() =>
        Get<PlayerCharacterResourceLink>(PlayerCharacterKey);

    public virtual PlayerCharacterResourceLink? GetCoopResourceLink() => Get<PlayerCharacterResourceLink>(CoopCharacterKey);

    public PortraitsResourceLink GetPortraitsResourceLink() => Get<PortraitsResourceLink>(DefaultKey)!;

    /// <summary>The landscape that a stage lies in.</summary>
    public Sprite? GetLandscape(StageDefinitionModel stage) =>
        Get<StageInfoBackgroundsResourceLink>(LandscapesKey)?.GetBackground(stage.Region, stage.Biome);

    public virtual AttributeResourceLink? GetAttributeResourceLink() => Get<AttributeResourceLink>(DefaultKey);

    /// <summary>
    /// With the Location "Pets", the key "Default" gives "ResourceLinks/Pets/Default". A class
    /// without a mapping throws a KeyNotFoundException.
    /// </summary>
    public string GetPath(Type t, string type) => $"{_categoryLocationMap[t]}/{type}";

    public string GetDefaultPath(Type t) => GetPath(t, DefaultKey);

    /// <summary>Releases every cached link.</summary>
    public virtual IEnumerator<Wait> Clear()
    {
        // Copied to a list before the cache is cleared, as the lazy query would find it empty
        // afterwards. Stage links are left out because _stageResourceLinks goes on handing them
        // out.
        var links = _loadedResourceLinks.Values.Distinct().Except(_stageResourceLinks.Values).ToList();
        _loadedResourceLinks.Clear();
        yield return Wait.For(_assetProviderService.UnloadResourcesAsync(LoaderId, links));
    }

    private void InitializeTypes()
    {
        const string Path = ResourceLinkingConfiguration.Path;
        var configuration = _assetProviderService.GetResource<ResourceLinkingConfiguration>(LoaderId, Path)
            ?? throw new InvalidOperationException($"The asset {Path} is missing.");
        foreach (var map in configuration.MappedTypes)
        {
            // A mapping whose class is not found is logged and skipped, so the other classes still
            // work; a class mapped twice makes Add throw.
            if (map.FindClass() is { } type)
            {
                _categoryLocationMap.Add(type, map.Folder);
                continue;
            }

            LoggingService.LogError(
                $"The resource link {map.LinkType} needs to be in namespace \"{ResourceLinkMap.LinkNamespace}\". FIX THIS");
        }
    }

    private IEnumerator<Wait> PreloadStageResourceLinks() =>
        _assetProviderService.LoadAllResourcesAsync(LoaderId, GetPath(typeof(StageResourceLink), ""), RegisterStageLinks);

    private void RegisterStageLinks(EngineObject[]? assets)
    {
        foreach (var link in assets?.OfType<StageResourceLink>() ?? [])
        {
            // The first link with an id wins. "Stage7" and "Stage07" both parse to 7, so the
            // second is logged and dropped.
            if (ParseStageId(link.Name) is not { } id || !_stageResourceLinks.TryAdd(id, link))
                LoggingService.LogError($"The stage link '{link.Name}' is not named \"{StagePrefix}\" and an id of its own.");
        }
    }

    /// <summary>
    /// Gives 12 for "Stage12", -1 for "Default" and null for "Stage", "stage12", "Stage-1" or a
    /// number too large for an int. Since only digits are accepted, no numbered stage can take the
    /// default's -1.
    /// </summary>
    internal static int? ParseStageId(string name)
    {
        if (name == DefaultKey)
            return DefaultStageId;
        return name.StartsWith(StagePrefix, StringComparison.Ordinal)
            && int.TryParse(name.AsSpan(StagePrefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int id)
                ? id
                : null;
    }

    private Asset? Load(Type t, string key) => _assetProviderService.GetResource<Asset>(LoaderId, GetPath(t, key), t);

    /// <summary>
    /// Does not go through CompleteAndCache, which asks for this default while filling a sound link
    /// and would lead back here endlessly.
    /// </summary>
    private Asset? GetDefaultResourceLink(Type t)
    {
        if (_loadedResourceLinks.TryGetValue((t, DefaultKey), out var cached))
            return cached;
        return Load(t, DefaultKey) is { } link ? _loadedResourceLinks[(t, DefaultKey)] = link : null;
    }

    private void ReportMissing(Type t, string key) =>
        LoggingService.LogError(
            $"The resource link for type: {key}, {t.FullName} doesn't exist, expected path: {GetPath(t, key)}, "
            + $"using default :({DefaultKey})");

    private Asset CompleteAndCache(Type t, string key, Asset link, string? fallback)
    {
        if (link is SoundSfxBase sounds)
            FillUpWithDefaultValues(t, sounds, fallback);
        // TryAdd, because the key can be there already: filling a sound class's "Default" caches
        // it through GetDefaultResourceLink, and two coroutines may load the same link.
        _loadedResourceLinks.TryAdd((t, key), link);
        return link;
    }

    private void FillUpWithDefaultValues(Type t, SoundSfxBase link, string? fallback)
    {
        // With one of the two character keys, the class's default is not consulted.
        if (fallback is PlayerCharacterKey or CoopCharacterKey)
        {
            // The lender is fetched without a fallback, so it borrows from no fighter in turn and
            // the chain ends.
            Lend(Get<PlayerCharacterResourceLink>(fallback), link);
            return;
        }

        // This test matches an empty list but not null, while Lend's matches null only. Null
        // therefore survives this step and is left for the fighter below.
        if (GetDefaultResourceLink(t) is SoundSfxBase defaults)
            link.FillGaps(defaults, clips => clips is []);
        if (link is CombatActionResourceLink && !string.IsNullOrEmpty(fallback))
            Lend(Get<ParticipantResourceLink>(fallback), link);
    }

    /// <summary>
    /// The test looks at the direct base class, so a link that derives from SoundSfxBase through
    /// another class stays as it is, and so does any link whose lender is missing.
    /// </summary>
    private static void Lend(ParticipantResourceLink? lender, SoundSfxBase link)
    {
        // Pets and characters have voices of their own; actions and plain fighters borrow.
        if (lender.Exists() && link.GetType().BaseType == typeof(SoundSfxBase))
            link.FillGaps(lender, clips => clips is null);
    }
}
