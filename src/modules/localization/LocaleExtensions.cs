using System.Globalization;
using CoreModules;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>What belongs to a locale: the system language that asks for it, its market and its plural rule.</summary>
public static class LocaleExtensions
{
    /// <summary>The locale for a system language, which is given by its English name.</summary>
    public static Locale ToLocale(string language) => language switch
    {
        "Arabic" => Locale.ar_AE,
        "Bulgarian" => Locale.bg_BG,
        "Chinese" or "ChineseSimplified" or "ChineseTraditional" => Locale.zh_CN,
        "Czech" => Locale.cs_CZ,
        "Danish" => Locale.da_DK,
        "Dutch" => Locale.nl_NL,
        "English" => Locale.en_US,
        "Finnish" => Locale.fi_FI,
        "French" => Locale.fr_FR,
        "German" => Locale.de_DE,
        "Greek" => Locale.el_GR,
        "Hebrew" => Locale.he_IL,
        "Hungarian" => Locale.hu_HU,
        "Indonesian" => Locale.id_ID,
        "Italian" => Locale.it_IT,
        "Japanese" => Locale.ja_JP,
        "Korean" => Locale.ko_KR,
        "Lithuanian" => Locale.lt_LT,
        "Norwegian" => Locale.nb_NO,
        "Polish" => Locale.pl_PL,
        "Portuguese" => Locale.pt_PT,
        "Romanian" => Locale.ro_RO,
        "Russian" => Locale.ru_RU,
        "SerboCroatian" => Locale.hr_HR,
        "Slovak" => Locale.sk_SK,
        "Slovenian" => Locale.sl_SI,
        "Spanish" => Locale.es_ES,
        "Swedish" => Locale.sv_SE,
        "Thai" => Locale.th_TH,
        "Turkish" => Locale.tr_TR,
        _ => Locale.Unknown,
    };

    /// <summary>Its way of writing numbers.</summary>
    public static CultureInfo ToCulture(this Locale locale) =>
        locale == Locale.Unknown ? CultureInfo.InvariantCulture : DeviceLanguage.FindCulture($"{locale}".Replace('_', '-'));

    /// <summary>Two letters that name the locale's market in web addresses: mostly its country.</summary>
    public static string ToMarketId(this Locale locale) => locale switch
    {
        Locale.bs_BA => "bs",
        Locale.sr_CS => "rs",
        Locale.en_GB => "uk",
        Locale.en_DK or Locale.Unknown => "en",
        _ when Enum.IsDefined(locale) => locale.ToString()[^2..].ToLowerInvariant(),
        _ => "en",
    };

    /// <summary>The rule that tells, for a count, which of a text's forms to take.</summary>
    public static Func<int, int> PluralForm(this Locale locale) => locale switch
    {
        Locale.Unknown or Locale.id_ID or Locale.ja_JP or Locale.ko_KR or Locale.th_TH => PluralRules.NoPlural,
        Locale.pt_BR or Locale.zh_CN or Locale.fr_FR or Locale.tr_TR => PluralRules.PluralAboveOne,
        Locale.bs_BA or Locale.hr_HR or Locale.sr_CS or Locale.ru_RU => PluralRules.Slavic,
        Locale.cs_CZ or Locale.sk_SK => PluralRules.Czech,
        Locale.ar_AE => PluralRules.Arabic,
        Locale.lt_LT => PluralRules.Lithuanian,
        Locale.pl_PL => PluralRules.Polish,
        Locale.ro_RO => PluralRules.Romanian,
        Locale.sl_SI => PluralRules.Slovenian,
        _ when Enum.IsDefined(locale) => PluralRules.SimplePlural,
        _ => PluralRules.NoPlural,
    };
}
