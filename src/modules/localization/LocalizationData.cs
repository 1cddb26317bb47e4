using System.Diagnostics.CodeAnalysis;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>The loaded language together with its plural rule.</summary>
public sealed class LocalizationData
{
    /// <summary>Stands in front of a key that is shown because it has no text.</summary>
    public const string MissingMark = "!";

    private LocalizationDataCollection? _localization;
    private Func<int, int> _currentPluralForm = Locale.Unknown.PluralForm();

    /// <summary>Why the last search that failed did so.</summary>
    public string? LastError { get; private set; }

    /// <summary>The form that belongs to the count, or the marked key: no other form or language stands in.</summary>
    public string GetString(string key, int count)
    {
        key = key.Replace("\n", "");
        if (!TryGetLoca(key, out var item))
            return MissingMark + key;
        if (item.IsDevText && item.Values.ElementAtOrDefault(PluralRules.SimplePlural(count)) is { } devText)
            return devText;
        return item.Values.ElementAtOrDefault(_currentPluralForm(count)) is { Length: > 0 } text ? text : MissingMark + key;
    }

    public bool KeyExists(string key) => TryGetLoca(key, out var item) && item.Values is [{ Length: > 0 }, ..];

    public bool TryGetLoca(string key, [NotNullWhen(true)] out LocalizationDataItem? item)
    {
        item = _localization?.GetItem(key);
        if (item is null)
            LastError = _localization.Exists() ? $"!{key} N/A" : $"!{key} Loca not loaded";
        return item is not null;
    }

    public void SetLocale(Locale locale) => _currentPluralForm = locale.PluralForm();

    /// <summary>False, and the loaded language stays, when no data set is given.</summary>
    public bool LoadAsset(LocalizationDataCollection? language, bool loadNewLanguage)
    {
        if (!language.Exists())
            return false;
        UpdateLocalization(language, loadNewLanguage);
        return true;
    }

    /// <summary>Replaces the loaded language, or adds to it the keys that it lacks.</summary>
    public void UpdateLocalization(LocalizationDataCollection language, bool loadNewLanguage)
    {
        if (loadNewLanguage || !_localization.Exists())
        {
            _localization = language;
            return;
        }
        foreach (var item in language.DataItems)
            _localization.SetValue(item.Key, item.Values);
    }
}
