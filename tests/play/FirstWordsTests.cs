/*
 * Starts the game in two states in which it has to give up: copied without its subfolders, and
 * with a data folder whose lock file is already held. Both tests expect the exit code 1 and a
 * single error line that tells the player what to do or what is wrong.
 */
using ORV.Models;

namespace ORV.Tests.Play;

/// <summary>What players read when there is no game yet: the commonest mistakes with a friend's download.</summary>
public sealed class FirstWordsTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("castaway-%C3%BC-");

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>Windows unpacks nothing else when somebody opens a program inside a zip.</summary>
    [Fact]
    public void AProgramWithoutItsFolderAsksToBeUnzipped()
    {
        // GetFiles does not descend into subfolders, so only the files beside the program are
        // copied.
        foreach (string file in Directory.GetFiles(AppContext.BaseDirectory))
            File.Copy(file, Path.Combine(_folder.FullName, Path.GetFileName(file)));

        using var game = new GameProcess(["--language", "German"], folder: _folder.FullName);

        AssertEndsWith(game, "Entpacke zuerst den ganzen Ordner");
    }

    [Fact]
    public void ASecondGameSaysInTheLanguageOfTheFirstThatThisOneIsRunning()
    {
        string saved = Path.Combine(_folder.FullName, "fresh");
        Directory.CreateDirectory(Path.Combine(saved, "server"));
        File.WriteAllText(Path.Combine(saved, $"{typeof(SettingsConfigurationModel).FullName}.xml"), """
            <SettingsConfigurationModel><SelectedLocale>nl_NL</SelectedLocale></SettingsConfigurationModel>
            """);
        // Holds the lock as a running game would. Being declared before the game, it is released
        // only after the game has been disposed.
        using var first = new FileStream(
            Path.Combine(saved, "server/lock"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);

        using var game = new GameProcess(["--data", _folder.FullName]);

        AssertEndsWith(game, "ORV draait al.");
    }

    private static void AssertEndsWith(GameProcess game, string words)
    {
        Assert.Equal(1, game.AwaitExitCode(AutomationServer.Patience));
        // Single fails on a second error line as well as on none, and returns the one it finds.
        Assert.Contains(words, Assert.Single(game.Log, line => line.StartsWith("[Error]")));
    }
}
