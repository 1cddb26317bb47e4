/*
 * Builds one stage at a time on a logged-in rig and keeps its loader and model for tests to
 * examine. Build fetches new data, loads the scene afresh, prepares the content, generates by the
 * kind of loader found, and applies the collision last. Each call replaces Loader and Stage, and
 * the lists of things and plants are read from the current Loader, so they can be used only after
 * a Build and change with the next.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.Tests.Generator;

/// <summary>
/// Builds generated stages one after the other with the real loaders and the server's data, but without a game state.
/// </summary>
internal sealed class StageWorkshop : IDisposable
{
    public Rig Rig { get; } = new Rig().LogIn();

    public AbstractSceneStageGenerator Loader { get; private set; } = null!;

    public StageModel Stage { get; private set; } = null!;

    public List<PointOfInterest> Placed => Loader.PoiRoot.GetComponentsInChildren<PointOfInterest>();

    public List<ModelRenderer> Plants => Loader.VegetationRoot.GetComponentsInChildren<ModelRenderer>();

    public IEnumerable<ModelRenderer> PartsOfPieces =>
        Loader.PoiRoot.GetComponentsInChildren<SetPiece>().SelectMany(piece => piece.GetComponentsInChildren<ModelRenderer>());

    public void Dispose() => Rig.Dispose();

    public bool IsGeneratedOutdoors(StageDefinitionModel stage) => SceneOf(stage.StageId) == "StageGeneratorScene";

    /// <summary>All from which a seed may pick for this stage, the plainest first.</summary>
    public List<StageSetting> SettingsOf(int stageId)
    {
        var definition = Rig.Get<IslandMapService>().GetStageDefinition(stageId)!;
        string name = $"{definition.Region}_{definition.Biome}".ToLowerInvariant();
        if (SceneOf(stageId) == "GeneratedBunker")
            name = "bunker";
        // Variants share the prefix, and a shorter name sorts before a longer one that begins with
        // it, so the plain setting comes first. Build takes that one by default and fails if
        // nothing matches.
        return [.. StageSetting.LoadAll(Rig.World.Resources).Where(one => one.Name.StartsWith(name)).OrderBy(one => one.Name)];
    }

    public void Build(int stageId, int seed, StageSetting? setting = null, Action<StageModel>? change = null)
    {
        setting ??= SettingsOf(stageId)[0];
        // There is no loader on the first call. Later the old one must go at once, because Single
        // below accepts only one.
        Loader.OrNull()?.GameObject.DestroyNow();
        Stage = Fetch(stageId);
        // Runs after the data has arrived and before content is prepared, so that changes to the
        // model end up in the stage.
        change?.Invoke(Stage);
        var scenes = Rig.World.Scenes;
        if (scenes.Find(SceneOf(stageId)) is not null)
            Rig.Run(Await(scenes.Unload(SceneOf(stageId))));
        Rig.Run(InjectorExtensions.LoadSceneAdditiveWithContainerAsync(SceneOf(stageId), Rig.Container));
        Loader = scenes.FindComponents<AbstractSceneStageGenerator>().Single();

        var generator = Rig.Get<IStageGeneratorService>();
        if (Loader is SceneStageGenerator outdoors)
        {
            // The same copy serves both steps, and content must be prepared before the stage is
            // generated. A setting of the wrong kind for the loader fails at the cast.
            var copy = SceneStageGenerator.CopyGenerationSetting((StageGeneratorSetting)setting);
            Rig.Run(Loader.PrepareContent(copy.GameDesignModuleConfiguration, Stage));
            Rig.Run(outdoors.GenerateStage(seed, copy, generator));
        }
        else
        {
            var copy = SceneIndoorStageGenerator.CopyGenerationSetting((IndoorStageGeneratorSetting)setting);
            // Only the preparation is run as a routine here; indoor generation is a plain call
            // that is finished when it returns.
            Rig.Run(Loader.PrepareContent(copy.GameDesignConfiguration, Stage));
            ((SceneIndoorStageGenerator)Loader).GenerateStage(seed, copy, generator);
        }
        Loader.ApplyCollision();
    }

    /// <summary>
    /// Wraps an operation in a routine of one step, the form that Rig.Run is given.
    /// </summary>
    private static IEnumerator<Wait> Await(Operation operation)
    {
        yield return Wait.For(operation);
    }

    private string SceneOf(int stageId) => Rig.Get<ResourceLinkingService>().GetStageResourceLink(stageId)!.Scenes[0];

    private StageModel Fetch(int stageId)
    {
        var map = Rig.Get<IslandMapService>();
        // Data left from an earlier build would make IsStageDataLoaded true at once, and the old
        // model would be returned.
        map.CleanupStageData(stageId);
        map.RequestStageDataFromBackend(stageId);
        Rig.PlayUntil(() => map.IsStageDataLoaded(stageId));
        var stage = Rig.Models.Get<IslandModel>().GetStageModel(stageId)!;
        // No game state announces the stage here, so the request is published by hand for its
        // subscribers.
        Rig.Broker.Pub(new Msgs.GameStateManager.StageLoadRequest(stage, stage.Definition));
        return stage;
    }
}
