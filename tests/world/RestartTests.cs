/*
 * Checks that restarting the app leaks nothing, by counting and by weak references. Restart brings
 * the game back to an idle map, TakeStock counts what is there, and WatchThisRun notes the objects
 * of a run that must be gone after the next restart. The counts are comparable only because each
 * is taken after the same waits.
 */
using System.Runtime.CompilerServices;
using ORV.Game.Installers;
using ORV.SceneStates;

namespace ORV.Tests.Map;

/// <summary>A restart inside the app, from the map and back to it.</summary>
public sealed class RestartTests : IDisposable
{
    private readonly MapGame _map = new MapGame().Enter();

    private World World => _map.Game.World;

    /// <summary>
    /// Looked up at each use, because a restart brings a new container; a stored one would belong
    /// to the old run and keep it alive.
    /// </summary>
    private Container Container => _map.Find<BasicInstaller>().GetDiContainer();

    public void Dispose() => _map.Dispose();

    [Fact]
    public void FiveRestartsLeaveNothingOfTheOldRunsBehind()
    {
        // The test's own first run had no start screen, and its container stays with the test.
        Restart();
        var first = TakeStock();

        for (int run = 0; run < 5; run++)
        {
            var old = WatchThisRun();
            Restart();
            GC.Collect();

            Assert.Equal(first, TakeStock());
            // Prints the survivors themselves, so a failure names what has leaked.
            Assert.Empty(old.Where(thing => thing.IsAlive).Select(thing => $"{thing.Target}"));
        }
    }

    /// <summary>
    /// Subscriptions are summed over the types of the game's and the messages' assemblies, so a
    /// message type from elsewhere would go uncounted.
    /// </summary>
    private (int Objects, int Routines, int Subscriptions) TakeStock() => (
        World.Scenes.FindComponents<Transform>(includeInactive: true).Count,
        World.Routines.Running.Count(),
        typeof(BasicInstaller).Assembly.GetTypes().Concat(typeof(Proto.Stage).Assembly.GetTypes())
            .Sum(Container.Resolve<ORVMessageBroker>().GetSubscriptionCount));

    /// <summary>
    /// Kept out of line so that its strong references end with its frame and the collection in the
    /// test can take the objects. A popup is opened first, so that its objects are watched too.
    /// Roots marked SurvivesRestart are left out, as they are meant to stay.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<WeakReference> WatchThisRun()
    {
        _map.View.ClickedOnStage(Container.Resolve<IslandMapService>().GetStageDefinition(19)!);
        _map.Game.PlayUntil(() => World.Scenes.FindComponents<StageInfoPopup>().Count > 0);
        object[] things =
        [
            Container, Container.Resolve<ORVMessageBroker>(), Container.Resolve<ModelCache>(),
            .. World.Scenes.Roots().Where(root => !root.GetComponent<SurvivesRestart>().Exists())
                .SelectMany(root => root.SelfAndDescendants(includeInactive: true)),
        ];
        return [.. things.Select(thing => new WeakReference(thing))];
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void Restart()
    {
        var old = _map.View;
        Container.Resolve<SystemService>().RestartApp();
        _map.Game.PlayUntil(() => !old.Exists() && World.Scenes.FindComponents<IslandMapView>().Count > 0);
        // Container is already the new one here, so this waits for the new run's state machine.
        _map.Game.PlayUntil(() => Container.Resolve<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false });
        _map.Game.Step(120);
        _map.Game.PlayUntil(() => Container.Resolve<INetworkClient>().IsIdle);
        _map.Game.Step(600);
    }
}
