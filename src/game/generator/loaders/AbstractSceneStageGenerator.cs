/*
 * Turns a stage model and a design configuration into objects ready to be placed. PrepareContent
 * finds the wonder and returns the steps of Fill, which makes the spawn and exit, copies the
 * default templates, adds the server's content and loads the set pieces. The results gather in the
 * configuration, and models are marked as they receive their object. Derived loaders supply
 * wonders, lines and tableaux through the Find methods, and draw their randomness from StartFrom.
 */
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StoryStage;

namespace ORV.StageGenerator;

/// <summary>What the loaders of generated stages share: they make an object of everything that is to be placed.</summary>
public abstract class AbstractSceneStageGenerator : AbstractStageLoader
{
    public const float DefaultProgress = 0.05f;

    private const string PieceFolder = "generator/setpieces/";
    private const string SpawnPlace = "poi_generatedspawn";

    /// <summary>The seed that leaves the random generator as it is.</summary>
    private const int NoSeed = -1;

    /// <summary>The link of the place where the player leaves.</summary>
    public string ExitPlace = "poi_stageexit";

    /// <summary>
    /// The co-op character is spawned under this root, so it must be set before SpawnCoopCharacter
    /// is called.
    /// </summary>
    public GameObject PoiRoot = null!;
    public GameObject VegetationRoot = null!;

    [Inject] protected readonly GameObjectLookupService GameObjectLookupService = null!;
    [Inject] protected readonly IStageGeneratorService StageGeneratorService = null!;
    [Inject] protected readonly GameDesignModule GameDesignModule = null!;

    /// <summary>What the last generation started from.</summary>
    [Transient]
    public RandomState CurrentRandomState { get; private set; }

    public override bool IsLoaded() => true;

    public override void Unload()
    {
        base.Unload();
        GameDesignModule.Forget();
    }

    public override void SpawnCoopCharacter() => SpawnCoopCharacterBeside(GameObjectLookupService.GetPlayer(), PoiRoot.Transform);

    public abstract void ClearStage();

    /// <summary>
    /// Fills the configuration with an object for everything that is to be placed. The wonder, for which the ground makes room,
    /// is there at once.
    /// </summary>
    public IEnumerator<Wait> PrepareContent(GameDesignModuleConfiguration configuration, StageModel stage)
    {
        // This method has no yield of its own, so the wonder is set during the call. Inside Fill
        // it would wait until the caller took the first step.
        configuration.Wonder = FindWonder(stage.Definition.StageId);
        return Fill(configuration, stage);
    }

    public void InstantiatePlayerSpawnAndExitPoint(GameDesignModuleConfiguration configuration)
    {
        // Both links must be known under their names, and ExitPlace may be changed until this
        // runs.
        configuration.PlayerSpawn = InstantiateAndPrepare(Link<PoiResourceLink>(SpawnPlace).SpawnedPrefab);
        configuration.ExitPoint = InstantiateAndPrepare(Link<PoiResourceLink>(ExitPlace).SpawnedPrefab);
    }

    /// <summary>Swaps the templates that every stage of this kind has for copies.</summary>
    public void InstantiateDefaultPointsOfInterest(GameDesignModuleConfiguration configuration, string region)
    {
        configuration.Region = region;
        // The copies replace the templates in the configuration and its enemy groups. A second run
        // on the same configuration would copy the copies, so each generation needs a fresh one.
        configuration.KnowledgePoints = InstantiatePrefabsInList(configuration.KnowledgePoints);
        configuration.PointsOfInterest = InstantiatePrefabsInList(configuration.PointsOfInterest);
        foreach (var group in configuration.EnemyGroups)
            group.Enemies = InstantiatePrefabsInList(group.Enemies);
        configuration.Hazards = InstantiatePrefabsInList(configuration.Hazards);
    }

    /// <summary>Adds what the server has put into the stage.</summary>
    public IEnumerator<Wait> ApplyBackendSettings(GameDesignModuleConfiguration configuration, StageModel stage)
    {
        // A place without loot gets no object here and is not marked as assigned.
        foreach (var place in stage.PointsOfInterest.Where(place => place.Loot.Count > 0))
        {
            var link = Link<PoiResourceLink>(place.Definition.Type);
            // Add returns the new instance, so the model is attached to the copy and not to the
            // shared template.
            Add(configuration.PointsOfInterest, place, link.SpawnedPrefab).SetPoiModel(place);
            yield return Wait.Breath;
        }

        Report("Peeking potential hazards", DefaultProgress);
        // Hazards and enemies are made one model or group at a time, with a breath after each, so
        // that loading does not hold up a frame for the whole list.
        foreach (var hazard in stage.Hazards)
        {
            AddHazard(configuration, hazard);
            yield return Wait.Breath;
        }

        Report("Peeking potential enemies", DefaultProgress);
        foreach (var group in stage.EnemyGroups)
        {
            AddEnemies(configuration, group);
            yield return Wait.Breath;
        }

        Report("Peeking potential friends", DefaultProgress);
        // A stage that is CoopOnly gets no partner among its points of interest. The model is null
        // because the partner is not a placed model that Add could mark.
        if (stage.CoopPartnerModel is { } partner && !stage.Definition.CoopOnly)
        {
            var link = Link<PlayerCharacterResourceLink>(ResourceLinkingService.CoopCharacterKey);
            Add(configuration.PointsOfInterest, model: null, link.SpawnedPrefab).SetCoopPartnerModel(partner);
        }

        Report("Peeking potential learnings", DefaultProgress);
        if (stage.KnowledgePoint is { } knowledge)
        {
            // The name of the knowledge type is the key of its link, so renaming a type breaks the
            // lookup.
            var link = Link<KnowledgeResourceLink>(knowledge.Type.ToString());
            Add(configuration.KnowledgePoints, knowledge, link.SpawnedPrefab).SetKnowledgePointModel(knowledge);
        }

        Report("Peeking potential useful stuff", DefaultProgress);
        if (stage.StageLoot is { } loot)
        {
            // The stage loot has a field of its own and does not go through Add, so it is marked
            // as assigned by hand.
            configuration.StageLoot = InstantiateAndPrepare(Link<StageLootResourceLink>(loot.Region).SpawnedPrefab);
            configuration.StageLoot.SetStageLootModel(loot);
            loot.IsAssignedToGameObject = true;
        }
        yield return Wait.NextFrame;
    }

    /// <summary>
    /// Null means that the stage has no wonder. The two methods below answer with empty lists in
    /// the same way.
    /// </summary>
    protected virtual Wonder? FindWonder(int stageId) => null;

    protected virtual List<LaidLine> FindLines(int stageId) => [];

    protected virtual List<Tableau> FindTableaux(StageModel stage) => [];

    protected RandomState StartFrom(int seed)
    {
        // With -1 the generator carries on from wherever it stands. Another seed restarts it, and
        // the same seed then gives the same draws.
        if (seed != NoSeed)
            RandomStream.Shared.Seed(seed);
        // Taken after seeding and before anything is drawn, so restoring this state repeats the
        // generation even when no seed was given.
        return CurrentRandomState = RandomStream.Shared.State;
    }

    protected void ClearChilds(GameObject node) => InstantiationService.DestroyAllChildren(node);

    private IEnumerator<Wait> Fill(GameDesignModuleConfiguration configuration, StageModel stage)
    {
        // Stage 12 reads generator/setpieces/stage_12. The same path serves for reading ahead here
        // and for loading at the end.
        string pieces = $"{PieceFolder}stage_{stage.Definition.StageId}";
        World.Resources.ReadAhead(pieces);
        // Names the links that the steps below will ask for, before the first of them does. A link
        // type added to those steps can be added here too, under the same key.
        ResourceLinkingService.ReadAhead(
        [
            (typeof(PoiResourceLink), SpawnPlace),
            (typeof(PoiResourceLink), ExitPlace),
            .. stage.PointsOfInterest.Select(place => (typeof(PoiResourceLink), place.Definition.Type)),
            .. stage.Hazards.Select(hazard => (typeof(HazardResourceLink), hazard.Definition.Type)),
            .. stage.EnemyGroups.SelectMany(group => group.Enemies)
                .Select(enemy => (typeof(ParticipantResourceLink), enemy.Definition.Type)),
        ]);
        InstantiatePlayerSpawnAndExitPoint(configuration);
        yield return Wait.Breath;
        // Must come before the backend settings. The other way round, the objects those add would
        // be taken for templates and instantiated again.
        InstantiateDefaultPointsOfInterest(configuration, stage.Definition.Region);
        // Waits for all the nested steps, so the lists are complete before the set pieces, lines
        // and tableaux are filled in.
        yield return Wait.For(ApplyBackendSettings(configuration, stage));
        configuration.SetPieces = World.Resources.Load<SetPieceCollection>(pieces);
        configuration.Lines = FindLines(stage.Definition.StageId);
        configuration.Tableaux = FindTableaux(stage);
    }

    private void AddHazard(GameDesignModuleConfiguration configuration, HazardModel hazard)
    {
        var link = Link<HazardResourceLink>(hazard.Definition.Type);
        var placed = Add(configuration.Hazards, hazard, link.SpawnedPrefab);
        placed.SetHazardModel(hazard);
        // The hazard keeps its link as well as its model, unlike the other placed objects here.
        placed.SetHazardResourceLink(link);
    }

    private void AddEnemies(GameDesignModuleConfiguration configuration, EnemyGroupModel model)
    {
        // Filled first and added last, so the configuration does not hold a half-made group. A
        // group without enemies is added too.
        var group = new EnemyGroup { Level = model.Level };
        foreach (var enemy in model.Enemies)
            Add(group.Enemies, enemy, Link<ParticipantResourceLink>(enemy.Definition.Type).SpawnedPrefab).SetEnemyModel(enemy);
        configuration.EnemyGroups.Add(group);
    }

    /// <summary>
    /// Makes the instance, appends it and marks the model, if there is one, as having an object.
    /// Callers attach their specific model to what is returned.
    /// </summary>
    private PointOfInterest Add(List<PointOfInterest> list, AbstractPoiModel? model, PointOfInterest? template)
    {
        list.Add(InstantiateAndPrepare(template));
        model?.IsAssignedToGameObject = true;
        return list[^1];
    }

    /// <summary>
    /// Builds a new list in the same order and leaves the list of templates as it was.
    /// </summary>
    private List<PointOfInterest> InstantiatePrefabsInList(List<PointOfInterest> templates) =>
        templates.ConvertAll(template => InstantiateAndPrepare(template));
}
