using System.Net.Sockets;
using System.Runtime.CompilerServices;
using ORV.Server;

namespace ORV.Tests.Play;

/// <summary>A saved game in a folder of its own, with the local server inside; it can be played again and again.</summary>
public sealed class Playthrough(SampleAccount account = SampleAccount.Veteran) : IDisposable
{
    /// <summary>Steps to a picture: as many as on a slow machine, where a battle must be won as well.</summary>
    internal const int Pace = 3;

    /// <summary>The smallest there is: half of a playing test's work is drawing in software.</summary>
    private const string WindowSize = "640x360";

    /// <summary>Four times the usual: a drag takes a frame for each step, and any faster it flings the map far away.</summary>
    private const string FingerSpeed = "300";

    private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory("castaway-play-");
    private int _sittings;

    /// <summary>Starts the game, plays and quits. The first error line fails the test, as does anything that is thrown.</summary>
    public void Play(Action<WindowPlayer> play, [CallerMemberName] string test = "")
    {
        var diary = new Diary(++_sittings == 1 ? test : $"{test}.{_sittings}");
        using var agent = new AutomationServer();
        using var game = new GameProcess([.. StartOptions, .. agent.StartOptions]);
        agent.Watch = game.CheckHealth;
        try
        {
            diary.Begin("start the game");
            agent.Connect(game.Log);
            agent.AskCustom("setproperty", "GameSettings.ScrollSpeedScaleFactor", FingerSpeed);
            agent.AskCustom("setproperty", "GameSettings.Pace", $"{Pace}");
            play(new WindowPlayer(agent, diary));
            diary.Begin("quit");
            game.Quit(AutomationServer.Patience);
        }
        catch (Exception problem)
        {
            string note = agent.IsConnected && !game.HasEnded ? TakeLastPicture(agent, diary) : "";
            throw new PlayFault(diary.Report(problem.Message + note, game.Log), problem);
        }
        finally
        {
            diary.Close(game.Log);
        }
    }

    public void Dispose() => _data.Delete(recursive: true);

    private string[] StartOptions =>
    [
        "--account", account.ToString().ToLowerInvariant(), "--data", _data.FullName,
        "--size", WindowSize, "--language", "English",
    ];

    /// <summary>Says so if the game is past showing one.</summary>
    private static string TakeLastPicture(AutomationServer agent, Diary diary)
    {
        agent.Watch = null;
        try
        {
            agent.Recover();
            diary.Keep(agent.TakePicture());
            return "";
        }
        catch (Exception problem) when (problem is PlayFault or SocketException)
        {
            return $"\nThe picture is that of the step before. {problem.Message}";
        }
    }
}
