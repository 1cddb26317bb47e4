using System.Diagnostics;

namespace ORV.Tests.Play;

public sealed class LostDisplayTests
{
    private const string LanguageSwitch = "DOTNET_SYSTEM_GLOBALIZATION_INVARIANT";

    [Fact]
    public void WhenItsDisplayGoesTheGameEndsAndDoesNotCrash()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var data = Directory.CreateTempSubdirectory("castaway-display-");
        using var screen = Process.Start(
            new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "1280x720x24"]) { RedirectStandardOutput = true })!;
        try
        {
            string display = $":{screen.StandardOutput.ReadLine()}";
            using var game = new GameProcess(["--show", "KitGallery", "--data", data.FullName], display);
            Assert.True(SpinWait.SpinUntil(
                () => game.Log.Any(line => line.EndsWith("Loaded: Window")), AutomationServer.Patience));

            screen.Kill();

            Assert.Equal(1, game.AwaitExitCode(AutomationServer.Patience));
        }
        finally
        {
            screen.Kill();
            data.Delete(recursive: true);
        }
    }

    /// <summary>
    /// By then, the world has begun on another thread. Where ICU was missing, people have told .NET to know no languages.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("1")]
    public void AGameWithoutADisplaySaysWhyItEnds(string? knowsNoLanguages)
    {
        if (!OperatingSystem.IsLinux())
            return;

        var data = Directory.CreateTempSubdirectory("castaway-display-");
        Environment.SetEnvironmentVariable(LanguageSwitch, knowsNoLanguages);
        try
        {
            using var game = new GameProcess(["--data", data.FullName], display: ":none");

            Assert.Equal(1, game.AwaitExitCode(AutomationServer.Patience));
            Assert.Contains(game.Log, line => line.StartsWith("[Error] ") && line.Contains("display"));
        }
        finally
        {
            Environment.SetEnvironmentVariable(LanguageSwitch, null);
            data.Delete(recursive: true);
        }
    }
}
