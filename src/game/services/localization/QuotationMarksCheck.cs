using System.Buffers;
using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Services;

/// <summary>Each text quotes with the two marks that its language puts around the descriptions of items.</summary>
public sealed class QuotationMarksCheck : IAssetCheck
{
    // Without the closing one that is an apostrophe, too.
    private static readonly SearchValues<char> Marks = SearchValues.Create("\"“”„‘‚«»‹›");

    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from language in assets.Assets<LocalizationDataCollection>()
        let own = MarkOf(language, LocalizationService.OpenQuote) + MarkOf(language, LocalizationService.CloseQuote)
        from text in language.DataItems
        from mark in text.Values.SelectMany(value => value).Where(Marks.Contains).Except(own).Take(1)
        select new AssetProblem(text.Source, $"The text '{text.Key}' has the mark {mark} where its language quotes with {own}.");

    private static string? MarkOf(LocalizationDataCollection language, string key) =>
        language.GetItem(LocalizationService.KeyPrefix + key)?.Values[0];
}
