using CoreModules;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>
/// Turns a key and a count into the text of the current language: set the fallback, set the locale, load, then ask.
/// </summary>
public sealed class LocalizationManager
{
    private readonly LocalizationData _locaData = new();
    private bool _returnsKeys;
    private Locale _currentLocale;
    private Locale _fallbackLocale;

    private LocalizationManager() => SetLocale(LocaleExtensions.ToLocale(DeviceLanguage.Current));

    public static LocalizationManager Instance => field ??= new LocalizationManager();

    public IAssetLoader? AssetLoader { get; set; }

    public static string GetString(string key, int count = 1) =>
        Instance._returnsKeys && !KeyExists(key) ? WithoutContext(key) : Instance._locaData.GetString(key, count);

    public static string GetFormattedString(string key, params ReadOnlySpan<object?> parameters) =>
        IsPrintfStyle(key)
            ? SprintfFormat.Sprintf(GetString(key), parameters.ToArray())
            : StringFormat.Format(GetString(key), parameters);

    /// <summary>The plural form for the count, with the count put in. Printf-style texts have one form only.</summary>
    public static string GetCountedStringFormatted(string key, int count) =>
        IsPrintfStyle(key)
            ? SprintfFormat.Sprintf(GetString(key), count, count)
            : StringFormat.Format(GetString(key, count), count);

    public static bool KeyExists(string key) => Instance._locaData.KeyExists(key);

    public Locale GetLocale() => _currentLocale;

    /// <summary>Changes the plural rule and loads nothing; <see cref="Locale.Unknown"/> means the fallback.</summary>
    public void SetLocale(Locale locale)
    {
        _currentLocale = locale == Locale.Unknown ? _fallbackLocale : locale;
        _locaData.SetLocale(_currentLocale);
    }

    public Locale GetFallbackLocale() => _fallbackLocale;

    public void SetFallbackLocale(Locale locale) => _fallbackLocale = locale;

    /// <summary>Has missing texts answered with their bare key, from its first "|" on, in place of the marked one.</summary>
    public void SetReturnsKeysForMissingTranslations(bool returnsKeys) => _returnsKeys = returnsKeys;

    /// <summary>Loads "path.locale"; if that is not shipped, the fallback becomes the locale and is loaded instead.</summary>
    public void LoadBaseLanguage(string path, bool loadNewLanguage)
    {
        var language = FindCurrentLanguage(path);
        if (!language.Exists() && _fallbackLocale != Locale.Unknown)
        {
            SetLocale(_fallbackLocale);
            language = FindCurrentLanguage(path);
            Log.Info($"loading fallback language; {_fallbackLocale}");
        }
        LoadAsset(language, loadNewLanguage);
    }

    /// <summary>Asks <see cref="AssetLoader"/> for "path.locale.bytes"; the texts change whenever it delivers.</summary>
    public IEnumerator<Wait> LoadAssetBundleLanguage(string path, string assetBundle, bool loadNewLanguage)
    {
        var loader = AssetLoader ?? throw new InvalidOperationException($"No {nameof(AssetLoader)} is set.");
        loader.LoadAsset<LocalizationDataCollection>(
            $"{path}.{_currentLocale}.bytes", assetBundle, language => LoadAsset(language, loadNewLanguage));
        yield return Wait.NextFrame;
    }

    public bool LoadAsset(LocalizationDataCollection? language, bool loadNewLanguage) =>
        _locaData.LoadAsset(language, loadNewLanguage);

    private LocalizationDataCollection? FindCurrentLanguage(string path) =>
        World.Current.Resources.Load<LocalizationDataCollection>($"{path}.{_currentLocale}");

    private static string WithoutContext(string key) => key[(key.IndexOf('|') + 1)..];

    // The key decides, not the translation: a translator cannot change how a text is filled.
    private static bool IsPrintfStyle(string key) => (key.Contains("%s") || key.Contains("%d")) && !key.Contains("{0}");
}
