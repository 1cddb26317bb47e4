using ORV.Msgs.GameStateManager;

namespace ORV.Views;

/// <summary>The walk over the island map into a stage, and the way back when the server does not let the player in.</summary>
internal sealed class StageWalk(IslandMapView map, IslandMapDrawing drawing)
{
    private const string ProgressDirection = "_ProgressDirection";
    private const float WalkingZoom = 1;
    private const float LeastCameraPull = 0.25f;
    private const float ArrivalZoom = 2;
    private const float ArrivalSeconds = 1;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly JobService _jobService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private Routine? _routine;
    private bool _isCovered;
    private bool _isPaymentUndone;
    private int _waterLeft;

    private LoadingTransitionView? Transition =>
        _uiService.GetLoadedBaseView<LoadingTransitionView>(ScreenType.LoadingTransition);

    /// <summary>Goes to a stage that has been paid for, and asks the server to start it.</summary>
    public void Begin(StageModel stage)
    {
        _uiService.HideAllScreensAndPopups();
        _isPaymentUndone = false;
        _waterLeft = _modelCache.Get<CharacterModel>().Water;
        _messageBroker.Sub<Proto.Tavrin>(OnCharacterRecord);
        _messageBroker.Sub<StageLoadRequest>(OnStartAccepted);
        _routine = _coroutineProvider.StartCoroutine(PlayAnimationAndEnterStage(stage));
    }

    /// <summary>The map is closed.</summary>
    public void End()
    {
        if (_routine is not null)
            _coroutineProvider.StopCoroutine(_routine);
        StopWatchingPayment();
    }

    /// <summary>Lifts the fade into the stage, if there is one.</summary>
    public void Uncover()
    {
        if (_isCovered)
            Transition?.FadeOut(null);
        _isCovered = false;
    }

    /// <summary>Closes in on a point of the world, slowly at first.</summary>
    public IEnumerator<Wait> ZoomToPosition(Vector3 point, float targetZoom, float duration)
    {
        var place = map.SpriteLayer.Transform.InverseTransformPoint(point);
        foreach (float progress in OverGameTime(duration))
        {
            map.Frame(place, targetZoom, zoomAmount: progress * progress * progress, lookAmount: 1);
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
        map.CinematicMode = true;
        float zoomBefore = map.CameraDragger.CurrentZoom;
        var target = drawing.PlaceOfFigure(stage.Definition);
        if (FindWalkStart(stage.Definition) is { } start)
            yield return Wait.For(MovePlayerMarker(new WorldMapPath(start, stage.Definition)));

        drawing.Figure.OrNull()?.Transform.LocalPosition = target;
        Cover();
        map.Frame(target, MathF.Max(WalkingZoom, map.CameraDragger.CurrentZoom), zoomAmount: 1, lookAmount: 1);
        yield return Wait.For(ZoomToPosition(map.SpriteLayer.Transform.TransformPoint(target), ArrivalZoom, ArrivalSeconds));
        if (HasLostPartner(stage))
            ReturnFromRefusedStart(stage, zoomBefore);
        else
            _islandMapService.TryEnterStage(stage, stage.Definition, () => ReturnFromRefusedStart(stage, zoomBefore));
    }

    /// <summary>On the way the player can still send friends to work, or away for good.</summary>
    private bool HasLostPartner(StageModel stage) => stage.Definition.CoopOnly
        && !_jobService.GetAllAvailableFriends().Exists(friend => friend.TavrinId == stage.CoopPartnerModel?.Id);

    /// <summary>The figure walks one path at most: from where it stands, or from a visited neighbour of a new stage.</summary>
    private StageDefinitionModel? FindWalkStart(StageDefinitionModel target)
    {
        if (drawing.PlayerStage is not { } here || here.StageId == target.StageId)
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
        var (from, to) = (drawing.PlaceOfFigure(path.Start), drawing.PlaceOfFigure(path.Target));
        float direction = to.X >= from.X ? 1 : -1;
        var (growing, fading) =
            _islandMapService.IsStageVisited(path.Target.StageId) ? default : drawing.LayNewPath(path);

        foreach (float progress in OverGameTime(Vector3.Distance(from, to) / map.PlayerMarkerSpeed))
        {
            var place = Maths.Lerp(from, to, progress);
            drawing.Figure.OrNull()?.Transform.LocalPosition = place;
            growing?.SetFloat(ProgressDirection, direction * progress);
            fading?.SetFloat(ProgressDirection, direction * (progress - 1));
            float pull = MathF.Max(LeastCameraPull, progress);
            map.Frame(place, WalkingZoom, pull, pull);
            yield return Wait.NextFrame;
        }
    }

    private void Cover()
    {
        // Shown anew, since the connect popup may have taken it away on the way to the map.
        _uiService.Show(ScreenType.LoadingTransition, new LoadingTransitionView.ScreenData(FadeInCallback: null));
        _isCovered = true;
    }

    /// <summary>The server books the price only after the walk, so a record that arrives before then gives it back.</summary>
    private void OnCharacterRecord(Proto.Tavrin record) => _isPaymentUndone = true;

    private void OnStartAccepted(StageLoadRequest start)
    {
        StopWatchingPayment();
        var (definition, price) = (start.StageDefinitionModel, map.WaterCostsOf(start.StageModel));
        if (definition.CoopOnly)
        {
            if (_isPaymentUndone)
                _currencyService.PayWithCurrency(definition.Currency?.Type ?? CoopChallengeInfoPopup.DefaultCurrency, price);
            return;
        }

        // What has come back since the payment found no room on the server, if the water was full there.
        var character = _modelCache.Get<CharacterModel>();
        character.Water = _isPaymentUndone
            ? character.Water - price
            : Math.Min(character.Water, Math.Max(_waterLeft, _currencyService.GetWaterLimit() - price));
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
            _currencyService.RefundWater(map.WaterCostsOf(stage));

        // An answer that was lost on the way may have been a yes, so only the server knows what the player has left.
        _messageBroker.Pub(RequestMapping.characterLoad());
        if (!map.Exists())
            return;

        map.GiveBackControls();
        map.Frame(drawing.PlaceOfFigure(stage.Definition), zoom, zoomAmount: 1, lookAmount: 1);
        Uncover();
        _uiService.ShowClientErrorMessage(
            _localizationService.GetTranslation("IslandMap.StartFailedHeadline"),
            _localizationService.GetTranslation("IslandMap.StartFailedMessage"));
    }
}
