/*
 * Checks the start and the end of the game as a whole: the bindings of the container, the order of
 * initialisation, a second load of the start scene, work at rest, saving on quit and the crash
 * report. The tests use the real container of a TestGame, so a new service is covered as soon as
 * it is bound.
 */
using Com.Quillmoor.Core.Engine.Notifications;
using ORV.Builder;
using ORV.Game.Installers;

namespace ORV.Tests.Core;

public sealed class StartTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Resolving a binding also makes what it depends on, so a missing dependency fails here.
    /// </summary>
    [Fact]
    public void EveryBoundServiceCanBeMade() =>
        Assert.All(_game.Container.Bindings, binding => _game.Container.Resolve(binding.Type));

    [Fact]
    public void LinksAreInitialisedFirstScreensBeforeTheirUsersAndTheBuildersLast()
    {
        Type[] expected =
        [
            typeof(ResourceLinkingService), typeof(LootFeedbackService), typeof(UiService), typeof(CheatService),
            typeof(TrackingService), typeof(InventoryModelBuilder), typeof(PetsModelBuilder),
        ];

        var order = _game.Container.Bindings.Select(binding => binding.Type)
            .Where(type => type.IsAssignableTo(typeof(IInitializable)))
            .ToList();

        // Intersect keeps the order of the bindings, so this compares only how the listed types
        // stand to each other. The next check pins the first and last place among all.
        Assert.Equal(expected, order.Intersect(expected));
        Assert.Equal((expected[0], expected[^1]), (order[0], order[^1]));
    }

    [Fact]
    public void TheStartSceneBuildsNewServicesInItselfAndKeepsTheModules()
    {
        var module = _game.Get<NotificationsModule>();
        var scenes = _game.World.Scenes;
        scenes.Unload(BasicInstaller.SceneName);
        // Another scene is active during the load, so services created in the active scene instead
        // of their own would be noticed at the end.
        scenes.Active = scenes.Create("AppRestartScene");

        var load = scenes.Load(BasicInstaller.SceneName);
        _game.StepUntil(() => load.IsDone);

        var container = Assert.Single(scenes.FindComponents<BasicInstaller>()).GetDiContainer();
        Assert.Same(module, container.Resolve<NotificationsModule>());
        Assert.Same(FlowService.Get(), container.Resolve<FlowService>());
        Assert.Same(load.Result, container.Resolve<InstantiationService>().GameObject.Scene);
    }

    [Fact]
    public void TheServicesAllocateNothingInAFrameAtRest()
    {
        _game.Get<TimedTaskService>().AddTask(DateTime.UtcNow, 3600f, _ => { });
        // Lets one-time allocations happen before the measurement, with a task pending so that the
        // timed service has work.
        _game.Step(120);

        Assert.Equal(0, Garbage.Of(() => _game.Step(120)));
    }

    [Fact]
    public void QuittingSavesTheCharacter()
    {
        _game.Models.Get<CharacterModel>().StoryProgress = 4711;

        _game.World.Application.Quit();

        Assert.Contains("4711", File.ReadAllText(_game.Get<ConfigurationService>().GetPathForType<CharacterModel>()));
    }

    [Fact]
    public void TheFirstTenErrorsOfARunAreReportedWithoutTheirTimeStamp()
    {
        _game.Get<LogListenerService>().Init(Assert.True);

        Log.Warning("only a warning");
        Log.Error("short");
        // With "short" this makes 11 errors. The report ends at "number 10", and the warning does
        // not count.
        for (int number = 2; number <= 11; number++)
            LoggingService.LogError($"number {number}");

        _game.TakeErrors();
        var reasons = File.ReadLines(Path.Combine(_game.DataDirectory, CrashReportFile.FileName))
            .Where(line => line.Length > 0)
            .Select(line => line.Split("Error: ")[1]);
        Assert.Equal(["short", .. Enumerable.Range(2, 9).Select(number => $"number {number}")], reasons);
    }
}
