/*
 * Turns the English name of the system language into the culture used for writing numbers and
 * dates. Culture reads the name from Current, CultureOf looks up its code in CultureName, and
 * FindCulture asks the platform for the culture behind that code. Results are kept by language
 * name, so the lookup is not repeated for a name already seen. LocaleExtensions skips the name
 * table and calls FindCulture with a locale's own code.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace CoreModules;

/// <summary>The language that the player's system is set to, and its way of writing numbers and dates.</summary>
public static class DeviceLanguage
{
    private const string DefaultCulture = "en-US";

    private static readonly ConcurrentDictionary<string, CultureInfo> Cultures = new();

    /// <summary>Its English name, as in "German".</summary>
    public static string Current => World.IsRunning ? World.Current.Application.SystemLanguage : "Unknown";

    /// <summary>
    /// Current is read on each call, so "Unknown", cached before the world runs, does not hide the
    /// real language afterwards.
    /// </summary>
    public static CultureInfo Culture => Cultures.GetOrAdd(Current, CultureOf);

    public static CultureInfo CultureOf(string language) => FindCulture(CultureName(language));

    /// <summary>By its code, as in "de-DE"; the invariant culture where the platform does not know it.</summary>
    public static CultureInfo FindCulture(string code)
    {
        // GetCultureInfo throws for a code it rejects, and formatting must go on without it.
        try
        {
            return CultureInfo.GetCultureInfo(code);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }

    /// <summary>
    /// Names not listed here, "English" and "Unknown" among them, get "en-US"; the invariant
    /// culture only follows when the platform rejects a code.
    /// </summary>
    private static string CultureName(string language) => language switch
    {
        "Afrikaans" => "af-ZA",
        "Arabic" => "ar-AE",
        "Basque" => "eu-ES",
        "Belarusian" => "be-BY",
        "Bulgarian" => "bg-BG",
        "Catalan" => "ca-ES",
        "Chinese" => "zh-CN",
        "ChineseSimplified" => "zh-Hans",
        "ChineseTraditional" => "zh-Hant",
        "Czech" => "cs-CZ",
        "Danish" => "da-DK",
        "Dutch" => "nl-NL",
        "Estonian" => "et-EE",
        "Faroese" => "fo-FO",
        "Finnish" => "fi-FI",
        "French" => "fr-FR",
        "German" => "de-DE",
        "Greek" => "el-GR",
        "Hebrew" => "he-IL",
        "Hungarian" => "hu-HU",
        "Icelandic" => "is-IS",
        "Indonesian" => "id-ID",
        "Italian" => "it-IT",
        "Japanese" => "ja-JP",
        "Korean" => "ko-KR",
        "Latvian" => "lv-LV",
        "Lithuanian" => "lt-LT",
        "Norwegian" => "nb-NO",
        "Polish" => "pl-PL",
        "Portuguese" => "pt-PT",
        "Romanian" => "ro-RO",
        "Russian" => "ru-RU",
        "SerboCroatian" => "hr-HR",
        "Slovak" => "sk-SK",
        "Slovenian" => "sl-SI",
        "Spanish" => "es-ES",
        "Swedish" => "sv-SE",
        "Thai" => "th-TH",
        "Turkish" => "tr-TR",
        "Ukrainian" => "uk-UA",
        "Vietnamese" => "vi-VN",
        _ => DefaultCulture,
    };
}
