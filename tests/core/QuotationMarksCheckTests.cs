/*
 * Plants one wrong quotation mark in a copy of the Dutch texts held in memory and expects the
 * asset survey to report exactly that place.
 */
namespace ORV.Tests.Core;

public sealed class QuotationMarksCheckTests
{
    private const string Dutch = "Localization/Base.nl_NL.xml";

    [Fact]
    public void ATextThatQuotesAsAnotherLanguageDoesIsReportedWithItsLine()
    {
        string[] lines = File.ReadAllLines(Path.Combine(WorldSettings.FindAssetRoot(), Dutch));
        // The index counts from zero and the report from one, hence the + 1 in the expected text.
        int quoting = Array.FindIndex(lines, line => line.Contains("StageInfoPopup.After_Hollow"));
        lines[quoting] = lines[quoting].Replace('‘', '“');
        using var game = new TestGame(assets: new() { [Dutch] = string.Join('\n', lines) });

        var problem = Assert.Single(AssetSurvey.FindProblems(game.World), problem => problem.Where.File == Dutch);

        Assert.Equal(
            $"{Dutch}:{quoting + 1}: The text 'Base.StageInfoPopup.After_Hollow' has the mark “ "
            + "where its language quotes with ‘’.",
            $"{problem}");
    }
}
