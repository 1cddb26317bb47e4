using System.Diagnostics;
using ORV.Networking;
using ORV.Samples;
using ORV.Server;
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
        _server = Task.Run(() => GameServer.StartAsync(settings)).Result;
    }

    public string Url => _server.Url;

    public static LocalServer For(SampleAccount account) => new(account);

    public static LocalServer WithOpenStages() => new(SampleAccount.Veteran, stagesOpen: true);

    public TestGame LogIn(string language = "English", Action<Container>? bind = null)
    {
        MasterServer.Url = Url;
        var game = new TestGame(bind, systemLanguage: language);
        game.RunOnline(Sample.LogIn(game.Container));
        return game;
    }

    public void Dispose()
    {
        MasterServer.Url = null;
        Task.Run(() => _server.DisposeAsync().AsTask()).Wait();
        _folder.Delete(recursive: true);
    }
}

/// <summary>What the tests of screens do with a game.</summary>
internal static class ScreenSteps
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>Lets real time pass between the frames, in which the server can answer.</summary>
    public static void WaitFor(this TestGame game, Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Thread.Sleep(2))
        {
            if (watch.Elapsed > Patience)
                Assert.Fail($"Still waiting.\n{string.Join('\n', game.TakeErrors())}");
            game.Step(seconds: 0.004f);
        }
    }

    public static void RunOnline(this TestGame game, IEnumerator<Wait> steps)
    {
        var routine = game.World.Routines.Start(steps);
        game.WaitFor(() => routine.IsDone);
    }

    /// <summary>Shows a screen and gives its view once it is there.</summary>
    public static T Open<T>(this TestGame game, ScreenType screen, object? viewData = null)
        where T : Component
    {
        game.Get<UiService>().Show(screen, viewData);
        game.StepUntil(() => game.Shows(screen));
        return game.ViewOf<T>(screen);
    }

    public static bool Shows(this TestGame game, ScreenType screen) => game.Get<UiService>().IsVisible(screen);

    public static T ViewOf<T>(this TestGame game, ScreenType screen)
        where T : Component => game.Get<UiService>().GetLoadedBaseView<T>(screen)!;

    /// <summary>With a real finger, so that whatever lies over the widget gets the tap instead.</summary>
    public static void Click(this TestGame game, Component widget)
    {
        game.Step();
        game.World.Input.Tap(((RectTransform)widget.Transform).ScreenRect.Center);
        game.Step(2);
    }
}
