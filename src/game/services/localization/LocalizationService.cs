using Com.Quillmoor.Core.Localization.LocaTool;
using CoreModules;
using ORV.Utils;

namespace ORV.Services;

/// <summary>
/// The game's one door to translated texts: it chooses and saves the language and translates "Category.name" keys.
/// </summary>
public class LocalizationService
{
    /// <summary>The language data holds every key of the game behind this.</summary>
    public const string KeyPrefix = "Base.";

    internal const string OpenQuote = "General.Open_Quote";
    internal const string CloseQuote = "General.Close_Quote";

    private const string LanguagePath = "Localization/Base";
    private const string SmileyFlag = "smiley";

    private static readonly string[] Smileys =
    [
        ":)", ";)", ":D", "^_^", "\\(^_^)/", "<(^_^)>",
        "<(^_^<)", "(>^_^<)", "(>^_^)>", "ヽ(´ー｀)ノ", "(｡◕‿◕｡)", "ヽ(´▽`)/",
        "(⌐■_■)", "•ᴗ•", "(•̀ᴗ•́)و ̑", "(∩｀-´)⊃━☆ﾟ.*･｡ﾟ", "(~‾▿‾)~", "(っ˘ڡ˘ς)",
    ];

    private ModelCache _modelCache = null!;
    private ORVMessageBroker _messageBroker = null!;
    private ConfigurationService _configurationService = null!;
    private ResourceLinkingService _resourceLinkingService = null!;
    private FeatureFlagService _featureFlagService = null!;
    private List<Locale>? _availableLocalizations;
    private bool _isLoaded;

    /// <summary>Published once at the start, with the locale that was wanted, available or not.</summary>
    public sealed record LocalizationLoadedEvent(Locale Locale);

    /// <summary>Published after every switch, when the new texts are there.</summary>
    public sealed record LocaleChangedEvent(Locale Locale);

    private Locale FallbackLocale => _modelCache.Get<GameConfigurationModel>().FallbackLocale;

    [Inject]
    public void AfterInject(
        ModelCache modelCache,
        ORVMessageBroker messageBroker,
        ConfigurationService configurationService,
        ResourceLinkingService resourceLinkingService,
        FeatureFlagService featureFlagService)
    {
        _modelCache = modelCache;
        _messageBroker = messageBroker;
        _configurationService = configurationService;
        _resourceLinkingService = resourceLinkingService;
        _featureFlagService = featureFlagService;
    }

    /// <summary>Loads the player's choice, else the device's language. Called when the saved files have loaded.</summary>
    public void Initialize()
    {
        var locale = _modelCache.Get<SettingsConfigurationModel>().SelectedLocale;
        if (World.Current.Lasting<LanguageOption>().Take() is { } wanted)
            locale = LocaleExtensions.ToLocale(wanted);
        if (locale == Locale.Unknown)
            locale = LocaleExtensions.ToLocale(DeviceLanguage.Current);
        LocalizationManager.Instance.SetFallbackLocale(FallbackLocale);
        SetLocale(locale);
        _isLoaded = true;
        _messageBroker.Pub(new LocalizationLoadedEvent(locale));
    }

    public bool IsLoaded() => _isLoaded;

    public Locale GetLocale() => LocalizationManager.Instance.GetLocale();

    /// <summary>
    /// Switches to the locale, or to the fallback if it is not available, and saves that as the player's choice.
    /// </summary>
    public void SetLocale(Locale locale)
    {
        if (!IsLocaleAvailable(locale))
            locale = FallbackLocale;

        var settings = _modelCache.Get<SettingsConfigurationModel>();
        settings.SelectedLocale = locale;
        _configurationService.SaveXml(settings);
        _messageBroker.Pub(settings);

        LocalizationManager.Instance.SetLocale(locale);
        LocalizationManager.Instance.LoadBaseLanguage(LanguagePath, loadNewLanguage: true);
        _messageBroker.Pub(new LocaleChangedEvent(locale));
    }

    public bool IsLocaleAvailable(Locale locale) => GetAvailableLocalizations().Contains(locale);

    /// <summary>The locales that have a resource link.</summary>
    public IReadOnlyList<Locale> GetAvailableLocalizations() => _availableLocalizations ??=
    [
        .. from locale in EnumUtil.GetValues<Locale>()
           let link = _resourceLinkingService.GetLocalizationResourceLink(locale)
           where link.Exists()
           select link.LanguageKey,
    ];

    /// <summary>A key without a text comes back as "!Base." and the key.</summary>
    public string GetTranslation(string key) => CheckSmileys(LocalizationManager.GetString(KeyPrefix + key));

    public string GetTranslationInQuotes(string key) =>
        GetTranslation(OpenQuote) + GetTranslation(key) + GetTranslation(CloseQuote);

    public string GetFormattedString(string key, params ReadOnlySpan<object?> parameters) =>
        LocalizationManager.GetFormattedString(KeyPrefix + key, parameters);

    /// <summary>The plural form that belongs to the count, with the count put in.</summary>
    public string GetCountedStringFormatted(string key, int count) =>
        LocalizationManager.GetCountedStringFormatted(KeyPrefix + key, count);

    /// <summary>"2h 0m 30s"; whole days are not shown.</summary>
    public string GetTimeString_xH_yMIN_zSEC(TimeSpan span) => $"{Hours(span)} {Minutes(span)} {Seconds(span)}";

    /// <summary>"2h 5m " with its last blank, or "5m 9s" below an hour; whole days are not shown.</summary>
    public string GetShortTimeString(TimeSpan span) =>
        (span.Hours > 0 ? $"{Hours(span)} " : "") + $"{Minutes(span)} " + (span.Hours == 0 ? Seconds(span) : "");

    /// <summary>Only the largest unit that is not zero.</summary>
    public string GetShortestPossibleTimeString(TimeSpan span) => span switch
    {
        { Days: > 0 } => GetCountedStringFormatted("TimeFormat.day_short", span.Days),
        { Hours: > 0 } => Hours(span),
        { Minutes: > 0 } => Minutes(span),
        _ => Seconds(span),
    };

    /// <summary>
    /// With the feature flag on, all exclamation marks of a text become one emoticon, picked anew at each call.
    /// </summary>
    public string CheckSmileys(string val)
    {
        if (!_featureFlagService.IsEnabled(SmileyFlag))
            return val;
        // Not the engine's generator: a text must not change how the next stage looks.
        return val.Replace("!", " " + Smileys[Random.Shared.Next(Smileys.Length)]);
    }

    private string Hours(TimeSpan span) => GetFormattedString("TimeFormat.hour_short", span.Hours);

    private string Minutes(TimeSpan span) => GetFormattedString("TimeFormat.minute_short", span.Minutes);

    private string Seconds(TimeSpan span) => GetFormattedString("TimeFormat.second_short", span.Seconds);
}
