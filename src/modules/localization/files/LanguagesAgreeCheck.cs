/*
 * Compares all language collections with one list of model texts. Check builds that list from the
 * keys of all languages, ProblemsOf holds each language against it, and FaultOf names the first
 * fault of a single text. The plural rule, and with it the number of forms, comes from the locale
 * at the end of the collection's name.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>
/// Every language has each key once, with the placeholders of the others and as many forms as its plural rule needs.
/// </summary>
public sealed partial class LanguagesAgreeCheck : IAssetCheck
{
    // Every plural rule repeats itself after a hundred, and the small counts are special.
    private const int CountsThatReachEveryForm = 200;

    public IEnumerable<AssetProblem> Check(AssetSurvey assets)
    {
        // False sorts before true, so American English comes first and DistinctBy takes its item
        // as the model wherever it has the key. A key that only another language has still becomes
        // a model, and is reported missing elsewhere.
        var languages = assets.Assets<LocalizationDataCollection>()
            .OrderBy(language => LocaleOf(language) != Locale.en_US)
            .ToList();
        var models = languages.SelectMany(language => language.DataItems).DistinctBy(item => item.Key).ToList();
        return languages.SelectMany(language => ProblemsOf(language, models));
    }

    private static IEnumerable<AssetProblem> ProblemsOf(LocalizationDataCollection language, List<LocalizationDataItem> models)
    {
        if (LocaleOf(language) is not { } locale)
        {
            yield return new(language.Source, "The name of a language file ends in a locale, as in 'Base.en_US'.");
            yield break;
        }

        foreach (var item in language.Doubles)
            yield return new(item.Source, $"The text '{item.Key}' is there twice.");

        // The highest form index plus one. Polish gives 0 for 1, 1 for 2 and 2 for 5, so it needs
        // three forms; Arabic reaches its index 5 only at 100, so it needs six.
        int formCount = Enumerable.Range(0, CountsThatReachEveryForm).Max(locale.PluralForm()) + 1;
        foreach (var model in models)
        {
            if (!language.TryGetValue(model.Key, out var item))
                yield return new(language.Source, $"The text '{model.Key}' of {model.Source} is missing.");
            else if (FaultOf(item, model, formCount) is { } fault)
                yield return new(item.Source, $"The text '{item.Key}' {fault}.");
        }
    }

    /// <summary>
    /// Gives the end of a sentence that begins with the text's key, or null if all is well.
    /// Emptiness is tested first, then braces, placeholders and the number of forms.
    /// </summary>
    private static string? FaultOf(LocalizationDataItem item, LocalizationDataItem model, int formCount)
    {
        if (item.Values.Length == 0 || item.Values.Contains(""))
            return "is empty";
        if (!item.Values.All(IsFormat))
            return "has a brace that belongs to no placeholder";
        if (PlaceholdersOf(item) != PlaceholdersOf(model))
            return $"has the placeholders [{PlaceholdersOf(item)}], but [{PlaceholdersOf(model)}] in {model.Source}";
        // One form in both item and model means the text does not depend on a count, whatever the
        // language. Developers' texts are exempt because LocalizationData picks their form by the
        // simple singular and plural rule.
        bool isCounted = !item.IsDevText && (item.Values.Length > 1 || model.Values.Length > 1);
        return isCounted && item.Values.Length != formCount ? $"needs {formCount} plural forms" : null;
    }

    private static Locale? LocaleOf(LocalizationDataCollection language) =>
        Enum.TryParse(language.Name.Split('.')[^1], out Locale locale) ? locale : null;

    /// <summary>Of all forms together: a singular may well spell its count out.</summary>
    private static string PlaceholdersOf(LocalizationDataItem item) => string.Join(' ', item.Values
        .SelectMany(value => Placeholder().Matches(value), (_, match) => match.Value)
        .Distinct()
        .Order(StringComparer.Ordinal));

    private static bool IsFormat(string text)
    {
        try
        {
            // Parsed only for its exception: "{0" throws, while a doubled brace is a literal one
            // and passes.
            CompositeFormat.Parse(text);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>
    /// Takes just the number after a brace, so "{0}" and "{0:N1}" count as the same placeholder.
    /// </summary>
    [GeneratedRegex(@"(?<=\{)\d+|%[sd]\b")]
    private static partial Regex Placeholder();
}
