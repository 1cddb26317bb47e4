/*
 * Builds and replaces the objects on the island map for IslandMapView, which has the container
 * inject this class before it asks for the first Refresh. A full Refresh takes the stages and
 * paths to show from StageGraphFinder, destroys what was drawn and places everything again;
 * Refresh(journey) compares two remembered values to get by with less. What is drawn lies in one
 * dictionary, where Keep lets a new object take the place of the old one under its key. Positions
 * are local to the map's SpriteLayer, so they hold at any zoom.
 */
using static ORV.ResourceLinking.StageMarkersResourceLink;

namespace ORV.Views;

/// <summary>What stands on the island map: the markers of the stages, the paths between them, and the player's figure.</summary>
internal sealed class IslandMapDrawing(IslandMapView map)
{
    private const string RegionPrefix = "region_";
    private const string StageHintLocaKey = "IslandMap.XStageTooltip";
    private const string NextStopLocaKey = "IslandMap.NextStop";
    private const string StageUnderscore = "stage_";
    private const string StageSteaserUnderscore = "stage_teaser_";
    private const string PlayerMarkerKey = "playerMarker";
    /// <summary>
    /// The heights stack what overlaps: paths lowest, stage markers above them, the figure on top.
    /// </summary>
    private const float StageMarkerZPosition = 0.02f;
    private const float PlayerMarkerZPosition = 0.15f;
    private const float StageConnectionZPosition = 0.01f;
    /// <summary>
    /// PlaceOf subtracts the doubled Y of a stage from this, because the picture counts downwards
    /// and the map's Z upwards. With a SegmentPixelWidth of 512, Y 1024 lands at Z (4096 - 2048) /
    /// 512 = 4, and Y 0 at Z 8.
    /// </summary>
    private const int MapPixelHeight = 4096;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly StageGraphFinder _stageGraphFinder = null!;

    /// <summary>
    /// Owns what is drawn. Stage and teaser keys differ, so one stage can have both, and the
    /// growing strip of a path has a key of its own.
    /// </summary>
    private readonly Dictionary<string, GameObject> _islandMapObjects = [];
    private int _lastJourneyCurrentStage;
    private int _lastJourneyVisitedStages;

    private JourneyModel Journey => _modelCache.Get<JourneyModel>();

    /// <summary>The player's figure.</summary>
    public GameObject? Figure { get; private set; }

    /// <summary>Where the story goes on, and the stop on the way there, if they are not the same.</summary>
    public IReadOnlyList<StageDefinitionModel> WayAhead { get; private set; } = [];

    /// <summary>Where the figure stands.</summary>
    public StageDefinitionModel? PlayerStage =>
        _islandMapService.GetStageDefinition(_islandMapService.GetCurrentStage(Journey))
        ?? _islandMapService.GetCampStageDefinition();

    /// <summary>Places count in map units, as whatever stands on the map does.</summary>
    public Vector3 PlaceOfMarker(StageDefinitionModel stage) => PlaceOf(stage, StageMarkerZPosition);

    /// <inheritdoc cref="PlaceOfMarker"/>
    public Vector3 PlaceOfFigure(StageDefinitionModel stage) => PlaceOf(stage, PlayerMarkerZPosition);

    public GameObject? GetStageMarker(int stageId) => _islandMapObjects.GetValueOrDefault(StageUnderscore + stageId);

    /// <summary>Draws everything anew.</summary>
    public void Refresh()
    {
        _lastJourneyCurrentStage = Journey.CurrentStageId;
        _lastJourneyVisitedStages = Journey.VisitedStages.Count;
        var graph = _stageGraphFinder.Find();
        foreach (var drawn in _islandMapObjects.Values)
            _instantiationService.DestroyInstance(drawn);
        _islandMapObjects.Clear();

        graph.VisitedStages.ForEach(stage => AddStageMarker(stage, isExplored: true));
        graph.UnexploredStages.ForEach(stage => AddStageMarker(stage, isExplored: false));
        if (graph.Teaser is { } teaser)
            AddStoryTeaserMarker(teaser, graph.NextStop);
        // The story's stage comes first because IslandMapView tries them in this order. Story 7
        // and stop 4 give 7, 4; 7 for both gives just 7; a missing one is left out.
        WayAhead = [.. new[] { graph.NextStory, graph.NextStop }.OfType<StageDefinitionModel>().Distinct()];
        graph.VisitedPaths.ForEach(path => Keep(path.Key, CreatePath(path, map.ExploredPathPrefab)));
        graph.UnexploredPaths.ForEach(path => Keep(path.Key, CreatePath(path, map.UnknownPathPrefab)));
        AddPlayerMarker();
    }

    /// <summary>Draws what a step of the journey changes: everything after a new stage, else the figure.</summary>
    public void Refresh(JourneyModel journey)
    {
        // The full Refresh and PlayerStage read the journey from the cache, so it must hold this
        // step already. Going from stage 4 back to 3 moves only the figure; a sixth visited stage
        // after five redraws the map.
        if (journey.VisitedStages.Count != _lastJourneyVisitedStages)
        {
            Refresh();
        }
        else if (journey.CurrentStageId != _lastJourneyCurrentStage)
        {
            _lastJourneyCurrentStage = journey.CurrentStageId;
            AddPlayerMarker();
        }
    }

    /// <summary>Lays the path of a first visit over the one that was a guess.</summary>
    public (Material? Growing, Material? Fading) LayNewPath(WorldMapPath path)
    {
        var explored = CreatePath(path, map.ExploredPathPrefab);
        // Under path.Key itself, Keep would destroy the guessed strip, which has to stay while it
        // fades. Both remain until the next full Refresh; Fading is null if no guess was drawn.
        Keep($"{path.Key}_growing", explored);
        return (explored.RequireComponent<Renderer>().OwnMaterial,
            _islandMapObjects.GetValueOrDefault(path.Key)?.RequireComponent<Renderer>().OwnMaterial);
    }

    /// <summary>
    /// The name region_12 gives 12, and one with no number after the prefix gives 0. The length is
    /// tested first because AsSpan throws on a name shorter than the prefix.
    /// </summary>
    private static int RegionNumberOf(StageDefinitionModel stage) =>
        stage.Region.Length > RegionPrefix.Length && int.TryParse(stage.Region.AsSpan(RegionPrefix.Length), out int number)
            ? number
            : 0;

    private void AddStageMarker(StageDefinitionModel stage, bool isExplored)
    {
        var link = _resourceLinkingService.GetStageResourceLink(stage.StageId);
        var type = link?.StageMarker ?? StageMarkerType.Normal;
        var marker = Place(map.StageMarkersResourceLink.GetStageMarkerPrefab(type)!, stage);
        marker.Name = stage.StageId == IslandMapService.CampStageId ? "Camp" : isExplored ? "ExploredStage" : "UnexploredStage";
        marker.GetComponentInChildren<IslandMapButtonClickScaler>()?.Event = () => map.ClickedOnStage(stage);
        // The star counts are those of this moment; Refresh(journey) draws the markers again only
        // if the number of visited stages has changed.
        marker.RequireComponent<IslandMapStageMarker>().Init(new IslandMapStageMarker.StageMarkerData(
            isExplored,
            Journey.GetStarsForStage(stage.StageId),
            stage.StarsRequired,
            Journey.CalculatePlayerStars(),
            stage.Type,
            _localizationService.GetTranslation("IslandMap.New"),
            Journey.IsStageVisited(stage.StageId),
            link?.CampTier ?? 0));
        Keep(StageUnderscore + stage.StageId, marker);
    }

    private void AddStoryTeaserMarker(StageDefinitionModel stage, StageDefinitionModel? nextStop)
    {
        var marker = Place(map.StoryTeaserMarkerPrefab, stage);
        marker.RequireComponent<IslandMapButtonClickScaler>().Event = () =>
        {
            string hint = _localizationService.GetTranslation(StageHintLocaKey);
            if (nextStop is not null)
            {
                hint += "\n" + _localizationService.GetFormattedString(
                    NextStopLocaKey, _islandMapService.GetStageNameTranslation(nextStop));
            }

            map.ShowStageMarkerTooltip(hint, marker);
        };
        Keep(StageSteaserUnderscore + stage.StageId, marker);
    }

    private void AddPlayerMarker()
    {
        // This makes a new figure and Keep destroys the old one, so callers must read Figure
        // afresh after a refresh. Without a stage, nothing is placed.
        if (PlayerStage is { } stage)
            Keep(PlayerMarkerKey, Figure = Place(map.PlayerMarkerPrefab, stage, PlayerMarkerZPosition));
    }

    /// <summary>
    /// A strip from the western stage to the eastern one; the template's width is the distance between its dots.
    /// </summary>
    private GameObject CreatePath(WorldMapPath path, GameObject prefab)
    {
        var (start, target) = (PlaceOf(path.Start, StageConnectionZPosition), PlaceOf(path.Target, StageConnectionZPosition));
        // Pointing east whichever stage comes first keeps the turn below within -90 to 90 degrees:
        // due east gives 90 - 90 = 0, north-east 45 - 90 = -45. The texture then runs from west to
        // east, so a walk westward needs a negative progress, as in MovePlayerMarker.
        var way = target.X >= start.X ? target - start : start - target;
        var strip = _instantiationService.InstantiatePrefabAsChild(prefab, map.SpriteLayer);
        var dot = strip.Transform.LocalScale;
        strip.Transform.LocalPosition = (start + target) / 2;
        strip.Transform.LocalRotation = Quaternion.Euler(90, MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees - 90, 0);
        strip.Transform.LocalScale = dot with { X = way.Length() };

        var material = strip.RequireComponent<Renderer>().OwnMaterial;
        // The width in dot was read before the scale was overwritten. A path 1.5 long with a
        // template 0.25 wide repeats the texture 6 times, which keeps the spacing of the dots.
        material.SetTextureScale(Material.MainTextureName, new Vector2(way.Length() / dot.X, 1));
        material.SetColor("_OtherColor", default);
        if (map.UseRegionColors && map.RegionColors.Count > 0)
        {
            // A path between regions 2 and 3 takes colour 3. Clamp gives a region beyond the list
            // the last colour, and the Count test above rules out an empty list.
            int region = Math.Max(RegionNumberOf(path.Start), RegionNumberOf(path.Target));
            material.SetColor("_ProgressColor", map.RegionColors[Maths.Clamp(region, 0, map.RegionColors.Count - 1)]);
        }

        return strip;
    }

    private GameObject Place(GameObject prefab, StageDefinitionModel stage, float height = StageMarkerZPosition)
    {
        var placed = _instantiationService.InstantiatePrefabAsChild(prefab, map.SpriteLayer);
        placed.Transform.LocalPosition = PlaceOf(stage, height);
        return placed;
    }

    /// <summary>Remembers an object for the next refresh, in place of the one that had its key.</summary>
    private void Keep(string key, GameObject drawn)
    {
        // The new object must not be the one already kept under this key, or it would be stored
        // after its own destruction.
        _instantiationService.DestroyInstance(_islandMapObjects.GetValueOrDefault(key));
        _islandMapObjects[key] = drawn;
    }

    /// <summary>Stages count in double pixels of the picture, from its top left.</summary>
    private Vector3 PlaceOf(StageDefinitionModel stage, float height) => new(
        2f * stage.XPosition / map.SegmentPixelWidth,
        height,
        (MapPixelHeight - 2f * stage.YPosition) / map.SegmentPixelWidth);
}
