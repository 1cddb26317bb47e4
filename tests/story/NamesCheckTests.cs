/*
 * Hands the asset survey a HUD layout in which two names have been altered and a trader scene
 * whose component has no portrait, then reads the source line at each reported place to see that
 * it holds the call in question.
 */
namespace ORV.Tests.Story;

/// <summary>The asset check holds the names in a script's code against the files.</summary>
public sealed class NamesCheckTests
{
    [Fact]
    public void AKeyAMessageAndAPortraitThatAreMissingAreReportedWithTheirLines()
    {
        string hud = File.ReadAllText(Path.Combine(WorldSettings.FindAssetRoot(), "scenes/ui/IslandMapHud.xml"));
        using var rig = new Rig(new RigSettings
        {
            Assets = new()
            {
                ["scenes/ui/IslandMapHud.xml"] = hud.Replace("\"TraderButton\"", "\"Other\"").Replace("ShopButtonClick", "Other"),
                ["scenes/lessons/TraderTutorial.xml"] = "<scene><object><Trigger_Tutorial_Trader_Component /></object></scene>",
            },
        });

        var problems = AssetSurvey.FindProblems(rig.World).FindAll(problem => $"{problem.Where}".Contains("Trader"));

        // Assert.Collection demands exactly three problems in this order, so a further report
        // about the trader fails too.
        Assert.Collection(
            problems,
            key => Assert.Contains("Need(\"TraderButton\"", LineAt(key.Where)),
            message => Assert.Contains("Message(\"ShopButtonClick\")", LineAt(message.Where)),
            portrait => Assert.Contains("TraderGirlImage must be set", portrait.Message));
    }

    private static string LineAt(SourceLocation place) =>
        File.ReadLines(Path.Combine(WorldSettings.FindAssetRoot(), place.File!)).ElementAt(place.Line - 1);
}
