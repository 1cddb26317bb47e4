/*
 * Runs a `GameServer` on a temporary folder of its own from construction to `Dispose`, and
 * connects games to it through `Url`. The factories choose the account that newcomers get and
 * whether the stages are open. Games from `LogIn` belong to the caller and are not tracked here.
 */
using System.Diagnostics;
using ORV.Networking;
using ORV.Samples;
using ORV.Server;
using ORV.Tests.Network;
using ORV.Ui;
using ORV.UI;

namespace ORV.Tests.Screens;

/// <summary>A local server for the tests of one class; each game that logs in there is a new veteran.</summary>
public sealed class LocalServer : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("screens-test-");
    private readonly GameServer _server;

    public LocalServer() : this(SampleAccount.Veteran)
    {
    }

    private LocalServer(SampleAccount account, bool stagesOpen = false)
    {
        var settings = new ServerSettings { DataFolder = _folder.FullName, NewAccount = account, StagesOpen = stagesOpen };
        // A constructor cannot await, so it blocks; `Task.Run` keeps the awaits inside from
        // needing the blocked thread's synchronization context.
        _server = Task.Run(() => GameServer.StartAsync(settings)).Result;
    }

    public string Url => _server.Url;

    public static LocalServer For(SampleAccount account) => new(account);

    public static LocalServer WithOpenStages() => new(SampleAccount.Veteran, stagesOpen: true);

    public TestGame LogIn(string language = "English", Action<Container>? bind = null)
    {
        var game = new TestGame(Relay.At(Url) + bind, systemLanguage: language);
        game.RunOnline(Sample.LogIn(game.Container));
        return game;
    }

    public void Dispose()
    {
        // The server stops first, since its data folder is deleted next.
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        _folder.Delete(recursive: true);
    }
}
