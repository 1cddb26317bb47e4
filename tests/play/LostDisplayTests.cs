/*
 * Checks on Linux how the game ends without a display: once when the X server is killed under an
 * open window, once when there is none from the start. Both tests use GameProcess directly,
 * because Playthrough would take the expected error and exit code for a failure.
 */
using System.Diagnostics;

namespace ORV.Tests.Play;

public sealed class LostDisplayTests
{
    /// <summary>Where ICU is missing, people tell .NET to know no languages; there, too, the game gets as far as its window.</summary>
    [Fact]
    public void WhenItsDisplayGoesTheGameEndsAndDoesNotCrash()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var data = Directory.CreateTempSubdirectory("castaway-display-");
        // Xvfb picks a free display number itself and writes it to descriptor 1, its standard
        // output, from which the game's DISPLAY is read below.
        using var screen = Process.Start(
            new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "1280x720x24"]) { RedirectStandardOutput = true })!;
        try
        {
            using var game = new GameProcess(["--show", "KitGallery", "--data", data.FullName], new()
            {
                ["DISPLAY"] = $":{screen.StandardOutput.ReadLine()}",
                ["DOTNET_SYSTEM_GLOBALIZATION_INVARIANT"] = "1",
            });
            // Killing the screen any earlier would only test a start without a display.
            Assert.True(SpinWait.SpinUntil(
                () => game.Log.Any(line => line.EndsWith("Loaded: Window")), AutomationServer.Patience));

            screen.Kill();

            Assert.Equal(1, game.AwaitExitCode(AutomationServer.Patience));
        }
        finally
        {
            // Disposing a Process does not end it, so this stops the screen if the test failed
            // before the kill above. On a process that has ended, it does nothing.
            screen.Kill();
            data.Delete(recursive: true);
        }
    }

    /// <summary>By then, the world has begun on another thread.</summary>
    [Fact]
    public void AGameWithoutADisplaySaysWhyItEnds()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var data = Directory.CreateTempSubdirectory("castaway-display-");
        try
        {
            using var game = new GameProcess(["--data", data.FullName], new() { ["DISPLAY"] = ":none" });

            Assert.Equal(1, game.AwaitExitCode(AutomationServer.Patience));
            Assert.Contains(game.Log, line => line.StartsWith("[Error] ") && line.Contains("display"));
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }
}
