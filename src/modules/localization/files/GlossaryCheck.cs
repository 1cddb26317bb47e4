/*
 * Compares the texts of each language with the glossary. For each word of each term, Check gathers
 * the texts of the word's locale with TextsIn, and ProblemsOf reports a word that no text uses,
 * then the texts that use a forbidden one.
 */
using System.Text.RegularExpressions;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Each text calls things by their words in the <see cref="Glossary"/>, and each such word is in use.</summary>
public sealed class GlossaryCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from glossary in assets.Assets<Glossary>()
        from term in glossary.Terms
        from word in term.Words
        from problem in ProblemsOf(word, term.Keys, glossary.Source, [.. TextsIn(word.Locale, assets)])
        select problem;

    /// <summary>
    /// The locale is known only from the end of the asset's name, as in "Base.de_DE"; several
    /// assets of one locale are pooled.
    /// </summary>
    private static IEnumerable<LocalizationDataItem> TextsIn(Locale locale, AssetSurvey assets) =>
        assets.Assets<LocalizationDataCollection>()
            .Where(language => language.Name.EndsWith($".{locale}", StringComparison.Ordinal))
            .SelectMany(language => language.DataItems);

    private static IEnumerable<AssetProblem> ProblemsOf(
        Glossary.Word word, string keys, SourceLocation source, List<LocalizationDataItem> texts)
    {
        if (!texts.Exists(text => text.Values.Any(value => value.Contains(word.Use, StringComparison.OrdinalIgnoreCase))))
            yield return new(source, $"No text in {word.Locale} says '{word.Use}'.");
        // With no forbidden words the pattern below would have an empty group and match every
        // word.
        if (word.Never.Count == 0)
            yield break;

        // Matches run from the start of a word to its end. If "Gem" is forbidden and "Gemstone" is
        // right, "Gems" is reported and "Gemstones" passes.
        var wrong = new Regex(@$"\b({string.Join('|', word.Never.Select(Regex.Escape))})\w*", RegexOptions.IgnoreCase);
        foreach (var text in texts.Where(text => text.Key.StartsWith(keys, StringComparison.Ordinal)))
        {
            // The right word may begin with a wrong one.
            string? found = text.Values.SelectMany(value => wrong.Matches(value), (_, match) => match.Value)
                .FirstOrDefault(match => !match.StartsWith(word.Use, StringComparison.OrdinalIgnoreCase));
            if (found is not null)
                yield return new(text.Source, $"The text '{text.Key}' says '{found}' where the game says '{word.Use}'.");
        }
    }
}
