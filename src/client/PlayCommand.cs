using System.Runtime;
using System.Runtime.InteropServices;
using ORV.Server;
using ORV.Services;
using ORV.Utils;
using ORV.Workshop;
using SceneEngine.Window;
using UIAutomation.Engine3d;

namespace ORV.Client;

/// <summary>Opens the window on the game, or on one asset of it, and runs frames until it is closed.</summary>
internal static class PlayCommand
{
    public static int Run(StartOptions options)
    {
        using var log = new ConsoleLog();
        string? savedIn = null;
        try
        {
            // Who opens a download inside its zip lacks the graphics library, too, but should hear of the zip.
            WorldSettings.FindAssetRoot();
            using var folder = new SaveFolder(options);
            savedIn = folder.Client;
            RunInWindow(options, folder);
        }
        catch (Exception problem) when (problem is PlatformNotSupportedException or IOException or UnauthorizedAccessException)
        {
            Desktop.ReportFailure(FirstWords.Describe(problem, options, savedIn));
            return 1;
        }
        return options.IsForPictures && log.SawError ? 1 : 0;
    }

    private static void RunInWindow(StartOptions options, SaveFolder folder)
    {
        LoadingLog.Done("Runtime");
        if (options.Server is null)
            GameServer.RequireFreeFolder(folder.Server);
        CompileAhead(folder);

        // Server, world and window come up side by side; the game itself is open before its window.
        using var server = new ServerChoice(options, folder);
        var making = Task.Run(() => MakeWorld(options, folder, server));
        ConfigurationService.PrepareStart();
        var look = WindowLook.For(options);
        GameWindow.Open(look);
        using var world = making.GetAwaiter().GetResult();
        using var workbench = options.IsWorkshop ? OpenWorkshop(world, server) : null;
        var subject = workbench ?? ChooseSubject(options, world);
        using var window = new GameWindow(world, look);
        using var interrupt = QuitOn(PosixSignal.SIGINT, world);
        using var terminate = QuitOn(PosixSignal.SIGTERM, world);
        using var hangUp = QuitOn(PosixSignal.SIGHUP, world);

        LoadingLog.Done("Window");
        if (options.Show is not null)
            subject.Open();
        StartForGood(CompileStagesAhead(subject));
        if (options.HasFrameGraph || options.IsWorkshop)
            ShowFrameGraph(world);
        var photographer = new Photographer(world, window);
        if (options.Picture is { } file)
            StartForGood(photographer.TakeOneAndQuit(subject, file));
        if (options.Camera is { } album)
            StartForGood(photographer.KeepTaking(album));
        window.Run();
    }

    private static World MakeWorld(StartOptions options, SaveFolder folder, ServerChoice server)
    {
        var world = new World(GameWorld.Settings with
        {
            DataDirectory = folder.Client,
            SystemLanguage = StartOptions.SystemLanguage,
            SetupContainer = container =>
            {
                container.Replace(server.Master);
                if (options.Automate is { } word)
                    EngineAutomation.SetupAutomation(container, new(word, options.HelloAt, options.CommandsAt));
            },
        });
        world.Lasting<LanguageOption>().Wanted = options.Language;
        ReadAhead(world);

        // A server that cannot open ends the start, and is no fault of the first scene.
        server.WaitUntilOpen();
        if (options.Show is null)
            new WholeGame(world).Open();
        return world;
    }

    private static void ShowFrameGraph(World world)
    {
        GameWorld.LoadDeveloperTools();
        FrameGraph.Add(world);
    }

    /// <summary>The workshop, too, leaves it running when it clears the world.</summary>
    private static void StartForGood(IEnumerator<Wait> steps)
    {
        var host = new GameObject(nameof(PlayCommand)).AddComponent<SurvivesRestart>();
        host.GameObject.MakePersistent();
        host.StartRoutine(steps);
    }

    /// <exception cref="FileNotFoundException">No asset has the name given to --show.</exception>
    private static ISubject ChooseSubject(StartOptions options, World world)
    {
        if (options.Show is not { } asked)
            return new WholeGame(world);

        GameWorld.LoadDeveloperTools();
        if (options.Album is not { } folder)
            return Subjects.Find(asked, world);

        string[] stages = asked.Split(' ');
        return new LoneScreen(world, options.FilmsGestures
            ? new GestureFilms(world, folder, stages).TakeAllAndQuit
            : new StageAlbum(world, folder, stages).TakeAllAndQuit);
    }

    private static Workbench OpenWorkshop(World world, ServerChoice server)
    {
        GameWorld.LoadDeveloperTools();
        string data = Path.GetFullPath(Path.Combine(world.Resources.Root!, "../src/server/data"));
        return new Workbench(world, new SampleServer(
            server.BeginAnew, GameServer.Stages, Directory.Exists(data) ? data : null, server.ReadData));
    }

    /// <summary>The runtime notes what this start has to compile, and has another core compile it ahead in the next.</summary>
    private static void CompileAhead(SaveFolder folder)
    {
        ProfileOptimization.SetProfileRoot(Directory.CreateDirectory(folder.Client).FullName);
        ProfileOptimization.StartProfile("start.jitprofile");
    }

    /// <summary>
    /// The notes of the start are full when the game is there; what stages need goes into notes of its own. To put the first away
    /// takes a tenth of a second, which would hold up the picture.
    /// </summary>
    private static IEnumerator<Wait> CompileStagesAhead(ISubject subject)
    {
        while (!subject.IsReady)
            yield return Wait.RealSeconds(0.25f);
        yield return Wait.ForCalculation(() => ProfileOptimization.StartProfile("stages.jitprofile"));
    }

    /// <summary>The large pictures of the first screens are read while the window opens.</summary>
    private static void ReadAhead(World world)
    {
        string[] pictures =
        [
            "pictures/ui/window_icon", "pictures/ui/picture_title", "pictures/ui/picture_voyage",
            "fonts/text_atlas", "fonts/heading_atlas",
        ];
        foreach (string path in pictures)
            world.Resources.Load<Texture>(path)?.DecodeAhead();
    }

    /// <summary>Ctrl+C and a closed terminal end the game as closing its window does, with everything saved.</summary>
    private static PosixSignalRegistration QuitOn(PosixSignal signal, World world) =>
        PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = !world.Application.IsQuitting;
            world.Post(world.Application.Quit);
        });
}
