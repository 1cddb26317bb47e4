using ORV.Msgs.GameStateManager;
using ORV.SceneStates;

namespace ORV.Samples;

/// <summary>
/// A stage to look at, named like "stage:19", "stage:19:7" with a seed, or "stage:19:7:40,52" with a place too.
/// </summary>
/// <remarks>
/// The server is asked what is in it, but not to start it: it need not be open, and what is done there is refused.
/// </remarks>
public sealed record StageVisit(int StageId, int? Seed = null, Vector2? Place = null)
{
    public static StageVisit? Find(string name) => name.Split(':', ',') switch
    {
        ["stage", .. var numbers] when numbers.All(number => int.TryParse(number, out _)) =>
            Array.ConvertAll(numbers, int.Parse) switch
            {
                [var id] => new StageVisit(id),
                [var id, var seed] => new StageVisit(id, seed),
                [var id, var seed, var x, var z] => new StageVisit(id, seed, new Vector2(x, z)),
                _ => null,
            },
        _ => null,
    };

    /// <summary>In a game that has logged in. Ends when the stage takes clicks, or the map is back.</summary>
    public IEnumerator<Wait> Open(Container container)
    {
        var map = container.Resolve<IslandMapService>();
        var island = container.Resolve<ModelCache>().Get<IslandModel>();
        var definition = map.GetStageDefinition(StageId) ?? throw new ArgumentException($"There is no stage {StageId}.");
        map.CleanupStageData(StageId);
        map.RequestStageDataFromBackend(StageId);
        yield return Wait.Until(() => map.IsStageDataLoaded(StageId));

        var stage = island.GetStageModel(StageId)!;
        stage.Seed = Seed ?? stage.Seed;

        // The stage is shown as it is meant, however slowly this machine draws.
        container.Resolve<ModelCache>().Get<SettingsConfigurationModel>().ShadowsChosenBy =
            SettingsConfigurationModel.Chooser.Player;
        container.Resolve<ORVMessageBroker>().Pub(new StageLoadRequest(stage, definition));
        var states = container.Resolve<StateMachine>();
        states.LoadState(container.Resolve<LevelState>(), false, false);
        yield return Wait.Until(() => states is { CurrentState: not null, IsInTransition: false });

        if (Place is { } place && container.Resolve<GameObjectLookupService>().GetPlayer() is { } player)
        {
            float height = container.Resolve<PathfindingService>().GetTerrainHeight(place.X, place.Y);
            player.Transform.Position = new Vector3(place.X, height, place.Y);
        }
    }
}
