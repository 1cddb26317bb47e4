using ORV.Msgs.GameStateManager;

namespace ORV.Views;

// The walk into a stage, and the way back when the server does not let the player in.
public partial class IslandMapView
{
    private const string ProgressDirection = "_ProgressDirection";
    private const float WalkingZoom = 1;
    private const float LeastCameraPull = 0.25f;
    private const float ArrivalZoom = 2;
    private const float ArrivalSeconds = 1;

    private Routine? _entry;
    private bool _isCovered;
    private bool _isPaymentUndone;

    private LoadingTransitionView? Transition =>
        _uiService.GetLoadedBaseView<LoadingTransitionView>(ScreenType.LoadingTransition);

    /// <summary>Walks to a stage that has been paid for and asks the server to start it.</summary>
    public void EnterStage(StageModel stage)
    {
        _uiService.HideAllScreensAndPopups();
        _isPaymentUndone = false;
        _messageBroker.Sub<Proto.Tavrin>(OnCharacterRecord);
        _messageBroker.Sub<StageLoadRequest>(OnStartAccepted);
        _entry = _coroutineProvider.StartCoroutine(PlayAnimationAndEnterStage(stage));
    }

    /// <summary>Closes in on a point of the world, slowly at first.</summary>
    public IEnumerator<Wait> ZoomToPosition(Vector3 point, float targetZoom, float duration)
    {
        var place = SpriteLayer.Transform.InverseTransformPoint(point);
        foreach (float progress in OverGameTime(duration))
        {
            Frame(place, targetZoom, zoomAmount: progress * progress * progress, lookAmount: 1);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>The share of the duration that has passed, anew each time that it is asked, until it is over.</summary>
    private static IEnumerable<float> OverGameTime(float duration)
    {
        float start = TimeManager.Time;
        while (TimeManager.Time < start + duration)
            yield return Maths.Clamp01((TimeManager.Time - start) / duration);
    }

    private IEnumerator<Wait> PlayAnimationAndEnterStage(StageModel stage)
    {
        CinematicMode = true;
        float zoomBefore = CameraDragger.CurrentZoom;
        var target = PlaceOf(stage.Definition, PlayerMarkerZPosition);
        if (FindWalkStart(stage.Definition) is { } start)
            yield return Wait.For(MovePlayerMarker(new WorldMapPath(start, stage.Definition)));

        _activePlayerMarker.OrNull()?.Transform.LocalPosition = target;
        Cover();
        Frame(target, MathF.Max(WalkingZoom, CameraDragger.CurrentZoom), zoomAmount: 1, lookAmount: 1);
        yield return Wait.For(ZoomToPosition(SpriteLayer.Transform.TransformPoint(target), ArrivalZoom, ArrivalSeconds));
        _islandMapService.TryEnterStage(stage, stage.Definition, () => ReturnFromRefusedStart(stage, zoomBefore));
    }

    /// <summary>The figure walks one path at most: from where it stands, or from a visited neighbour of a new stage.</summary>
    private StageDefinitionModel? FindWalkStart(StageDefinitionModel target)
    {
        if (PlayerStage is not { } here || here.StageId == target.StageId)
            return null;
        if (target.ConnectedNodes.Contains(here.StageId))
            return here;
        var visitedNeighbours = target.ConnectedNodes.Where(_islandMapService.IsStageVisited);
        return _islandMapService.IsStageVisited(target.StageId)
            ? null
            : visitedNeighbours.Select(_islandMapService.GetStageDefinition).FirstOrDefault();
    }

    private IEnumerator<Wait> MovePlayerMarker(WorldMapPath path)
    {
        var (from, to) = (PlaceOf(path.Start, PlayerMarkerZPosition), PlaceOf(path.Target, PlayerMarkerZPosition));
        float direction = to.X >= from.X ? 1 : -1;
        Material? growing = null;
        Material? fading = null;
        if (!_islandMapService.IsStageVisited(path.Target.StageId))
        {
            var explored = CreatePath(path, ExploredPathPrefab);
            Keep($"{path.Key}_growing", explored);
            growing = explored.RequireComponent<Renderer>().OwnMaterial;
            fading = _islandMapObjects.GetValueOrDefault(path.Key)?.RequireComponent<Renderer>().OwnMaterial;
        }

        foreach (float progress in OverGameTime(Vector3.Distance(from, to) / PlayerMarkerSpeed))
        {
            var place = Maths.Lerp(from, to, progress);
            _activePlayerMarker.OrNull()?.Transform.LocalPosition = place;
            growing?.SetFloat(ProgressDirection, direction * progress);
            fading?.SetFloat(ProgressDirection, direction * (progress - 1));
            float pull = MathF.Max(LeastCameraPull, progress);
            Frame(place, WalkingZoom, pull, pull);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Zooms, then looks at a place of the map, which the zoom may just have moved in the world.</summary>
    private void Frame(Vector3 place, float zoom, float zoomAmount, float lookAmount)
    {
        CameraDragger.ZoomTo(zoom, zoomAmount);
        FollowZoomLevel();
        CameraDragger.LookAt(SpriteLayer.Transform.TransformPoint(place), lookAmount);
    }

    private void Cover()
    {
        if (Transition is not { } transition)
            return;

        // The callback of the fade that first uncovered the map would greet the player again.
        transition.TransitionDoneCallback = null;
        transition.FadeIn();
        _isCovered = true;
    }

    private void Uncover()
    {
        if (_isCovered)
            Transition?.FadeOut(null);
        _isCovered = false;
    }

    /// <summary>The server books the price only after the walk, so a record that arrives before then gives it back.</summary>
    private void OnCharacterRecord(Proto.Tavrin record) => _isPaymentUndone = true;

    private void OnStartAccepted(StageLoadRequest start)
    {
        StopWatchingPayment();
        if (!_isPaymentUndone)
            return;

        var (definition, price) = (start.StageDefinitionModel, WaterCostsOf(start.StageModel));
        if (definition.CoopOnly)
        {
            _currencyService.PayWithCurrency(definition.Currency?.Type ?? CoopChallengeInfoPopup.DefaultCurrency, price);
            return;
        }

        var character = _modelCache.Get<CharacterModel>();
        character.Water -= price;
        _messageBroker.Pub(character);
    }

    private void StopWatchingPayment()
    {
        _messageBroker.Unsubscribe<Proto.Tavrin>(OnCharacterRecord);
        _messageBroker.Unsubscribe<StageLoadRequest>(OnStartAccepted);
    }

    private void ReturnFromRefusedStart(StageModel stage, float zoom)
    {
        StopWatchingPayment();
        if (!stage.Definition.CoopOnly && !_isPaymentUndone)
            _currencyService.RefundWater(WaterCostsOf(stage));

        // An answer that was lost on the way may have been a yes, so only the server knows what the player has left.
        _messageBroker.Pub(RequestMapping.characterLoad());
        if (!this.Exists())
            return;

        // The stage's data is fetched anew, and must not start it again when it comes.
        _lastSelectedStageId = 0;
        CinematicMode = false;
        RefreshIslandMap();
        Frame(PlaceOf(stage.Definition, 0), zoom, zoomAmount: 1, lookAmount: 1);
        Uncover();
        _uiService.ShowClientErrorMessage(
            _localizationService.GetTranslation("IslandMap.StartFailedHeadline"),
            _localizationService.GetTranslation("IslandMap.StartFailedMessage"));
    }
}
