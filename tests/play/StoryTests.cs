/*
 * Runs the checks that the game brings along. Stories are played through the agent in a normal
 * sitting, while the developer tests run in a scene that ends by itself and are read from the log.
 */
using ORVTest;
using SceneEngine;
using UIAutomation.TestModule;

namespace ORV.Tests.Play;

/// <summary>The game's own stories and developer tests, in the real program.</summary>
public sealed class StoryTests
{
    [Fact]
    public void TheSettingsWorkAndAStageCanBeEntered()
    {
        using var veteran = new Playthrough();
        veteran.Play(player =>
        {
            player.Watches<SettingsStory>();
            player.Watches<EnterStageStory>();
        });
    }

    [Fact]
    public void EveryDeveloperTestPasses()
    {
        string scene = Path.Combine(WorldSettings.FindAssetRoot(), "scenes", "dev", "DeveloperTests.xml");
        string picture = Path.Combine(WorldSettings.FindAssetRoot(), "..", "artifacts", "play", "DeveloperTests.png");
        var listed = System.Xml.Linq.XElement.Load(scene).Element("object")!.Elements("object");
        using var game = new GameProcess(["--show", "DeveloperTests", "--size", "640x360", "--picture", picture]);

        // Also throws if an error was logged or the exit code is not 0.
        game.AwaitEnd(TimeSpan.FromMinutes(5));

        // Compares names and order with the scene's own list, so a test that failed, was skipped
        // or ran twice shows up as a difference.
        Assert.Equal(
            listed.Select(test => test.Attribute("name")!.Value),
            game.Log.Where(line => line.Contains(IntegrationTestHost.Passed))
                .Select(line => line.Split(IntegrationTestHost.Passed)[1]));
    }
}
