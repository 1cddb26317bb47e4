using ORV.Common.Views.IslandMap;
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>The island map: shows the stages that the player knows, and leads from a tap on one into the stage.</summary>
public sealed class IslandMapView : Component
{
    private const float RayLength = 10;
    private const float RevealSpeed = 8;

    // The stage popup covers the right third of the screen; a stage outside this share of it is brought into view.
    private static readonly Rect FreeView = new(new Vector2(0.05f), new Vector2(0.45f, 0.9f));

    // The middle of the screen, where the HUD has no buttons.
    private static readonly Rect FreeOfButtons = new(new Vector2(0.2f, 0.1f), new Vector2(0.6f, 0.8f));

    public CameraImageFiller CameraImageFiller = null!;
    public CameraDragger CameraDragger = null!;
    public LayerMask ClickableLayer;

    /// <summary>Holds all that stands on the map; positions below it are map units, whatever the zoom.</summary>
    public GameObject SpriteLayer = null!;
    public StageMarkersResourceLink StageMarkersResourceLink = null!;
    public GameObject UnknownPathPrefab = null!;
    public GameObject ExploredPathPrefab = null!;
    public GameObject StoryTeaserMarkerPrefab = null!;
    public GameObject PlayerMarkerPrefab = null!;

    /// <summary>Lies around the stage whose popup is open.</summary>
    public GameObject SelectionRing = null!;
    public int SegmentPixelWidth = 512;

    /// <summary>In map units a second.</summary>
    public float PlayerMarkerSpeed = 1;
    public bool UseRegionColors;

    /// <summary>The tint of the paths, by the number of their region.</summary>
    public List<Color> RegionColors = [];

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly IConnectionStatusService _connectionStatusService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private readonly IslandMapDrawing _drawing;
    private readonly StageWalk _walk;
    private bool _isInjected;
    private IslandMapButtonClickScaler? _pressedButton;
    private int _lastSelectedStageId;

    public IslandMapView()
    {
        _drawing = new IslandMapDrawing(this);
        _walk = new StageWalk(this, _drawing);
    }

    /// <summary>While it is set, the player can neither tap a stage nor move the camera.</summary>
    public bool CinematicMode
    {
        get;
        set
        {
            // The data of a stage that was tapped before may still come, and must not open it any more.
            _lastSelectedStageId = 0;
            field = value;
        }
    }

    /// <summary>Whether the player's figure stands on it, which comes last.</summary>
    public bool IsDrawn => _drawing.Figure.Exists();

    private Camera Camera => CameraDragger.Camera;

    [Inject]
    public void AfterInject(Container container)
    {
        container.Inject(_drawing);
        container.Inject(_walk);
        _isInjected = true;
        _messageBroker.Sub<UiPointerEvent>(OnPointerEvent);
        _messageBroker.Sub<StageModel>(StageDataReceived);
        _messageBroker.Sub<JourneyModel>(RefreshIslandMap);
        _messageBroker.Sub<IslandModel>(RefreshIslandMap);
        _messageBroker.Sub<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
        RefreshIslandMap();
        FollowZoomLevel();
        if (_drawing.Figure is { } figure)
            ShowWayAhead(figure.Transform.LocalPosition);
    }

    public GameObject? GetStageMarker(int stageId) => _drawing.GetStageMarker(stageId);

    /// <summary>Draws everything anew; the camera stays where it is.</summary>
    public void RefreshIslandMap() => _drawing.Refresh();

    public void RefreshIslandMap(IslandModel island) => _drawing.Refresh();

    public void RefreshIslandMap(JourneyModel journey) => _drawing.Refresh(journey);

    public void ClickedOnStage(StageDefinitionModel stage)
    {
        if (CinematicMode)
            return;

        _lastSelectedStageId = stage.StageId;
        if (!_connectionStatusService.HasInternetConnection())
            _uiService.Show(ScreenType.Connect);
        else if (!_islandMapService.HasPlayerEnoughStarsForStage(stage))
            ShowLockedTooltip(stage);
        else if (_islandMapService.IsStageDataLoaded(stage.StageId))
            StartStage(stage.StageId);
        else
            _islandMapService.RequestStageDataFromBackend(stage.StageId);
    }

    /// <summary>Presents a stage whose data is there; one without a popup is paid for and entered at once.</summary>
    public void StartStage(int stageId)
    {
        if (CinematicMode || _modelCache.Get<IslandModel>().GetStageModel(stageId) is not { } stage)
            return;

        if (!_stageService.IsStageInfoPopupHidden(stage.Definition))
            ShowStageInfoPopup(stage);
        else if (_currencyService.PayWithWater(WaterCostsOf(stage)))
            EnterStage(stage);
    }

    public void ShowStageInfoPopup(StageModel stage)
    {
        SelectionRing.Transform.LocalPosition = _drawing.PlaceOfMarker(stage.Definition);
        _islandMapService.ShowStageInfoPopup(_uiService, stage, EnterStage, preGrindingAction: null);
        _messageBroker.Pub(new CollapseMenuEvent());
    }

    /// <summary>Walks to a stage that has been paid for and asks the server to start it.</summary>
    public void EnterStage(StageModel stage) => _walk.Begin(stage);

    /// <inheritdoc cref="StageWalk.ZoomToPosition"/>
    public IEnumerator<Wait> ZoomToPosition(Vector3 point, float targetZoom, float duration) =>
        _walk.ZoomToPosition(point, targetZoom, duration);

    internal IslandMapButtonClickScaler? FindButtonAt(Vector2 pixel) =>
        World.Physics.Raycast(Camera.ScreenPointToRay(pixel), out var hit, RayLength, ClickableLayer)
            ? hit.Collider.GetComponentInChildren<IslandMapButtonClickScaler>()
            : null;

    internal void ShowStageMarkerTooltip(string text, GameObject? marker)
    {
        if (!marker.Exists())
            return;

        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Title = "",
            Description = text,
            Position = Camera.WorldToScreenPoint(marker.Transform.Position).XY,
            Target = marker.Transform,
            FollowTargetHeightOffset = Vector3.Zero,
        });
    }

    /// <summary>Zooms, then looks at a place of the map, which the zoom may just have moved in the world.</summary>
    internal void Frame(Vector3 place, float zoom, float zoomAmount, float lookAmount)
    {
        CameraDragger.ZoomTo(zoom, zoomAmount);
        FollowZoomLevel();
        CameraDragger.LookAt(SpriteLayer.Transform.TransformPoint(place), lookAmount);
    }

    /// <summary>After a start that was refused.</summary>
    internal void GiveBackControls()
    {
        CinematicMode = false;
        RefreshIslandMap();
    }

    internal int WaterCostsOf(StageModel stage) => _islandMapService.GetRegionDefinition(stage.Definition.Region).WaterCosts;

    protected override void Update()
    {
        if (!_isInjected)
            return;

        // Popups lie under the fade into a stage, where one about a lost connection could be neither read nor closed.
        bool isPopupOpen = _uiService.IsAnyScreenOrPopupOpen();
        if (isPopupOpen)
            _walk.Uncover();

        CameraDragger.UpdateCamera(freeze: CinematicMode || isPopupOpen);
        FollowZoomLevel();
        SelectionRing.SetActive(_uiService.IsVisible(ScreenType.StageInfoPopup));
        if (SelectionRing.ActiveSelf)
            KeepBesidePopup(SelectionRing.Transform.Position);
    }

    /// <summary>Late, because routines move the camera too.</summary>
    protected override void LateUpdate() => CameraImageFiller.UpdateVisibleImage();

    protected override void Destroyed()
    {
        if (_isInjected)
            _walk.End();
    }

    /// <summary>
    /// Starts over the figure, from as high as it takes to see where the story goes on. If that is too far away, it starts over
    /// the middle of the way there, or else shows the next stop.
    /// </summary>
    private void ShowWayAhead(Vector3 figure)
    {
        Frame(figure, CameraDragger.CurrentZoom, zoomAmount: 1, lookAmount: 1);
        foreach (var ahead in _drawing.WayAhead.Select(_drawing.PlaceOfMarker))
        {
            if (IsFreeOfButtons(ahead))
                return;

            // At zoom 1 the screen is two map units high.
            var way = Vector3.Abs(ahead - figure);
            float zoom = MathF.Min(FreeOfButtons.Width * Camera.Aspect / way.X, FreeOfButtons.Height / way.Z);
            var (middle, zoomToSee) = zoom < CameraDragger.LowestZoom ? ((figure + ahead) / 2, 2 * zoom) : (figure, zoom);
            if (zoomToSee < CameraDragger.LowestZoom)
                continue;

            Frame(middle, MathF.Min(zoomToSee, CameraDragger.CurrentZoom), zoomAmount: 1, lookAmount: 1);
            return;
        }
    }

    private bool IsFreeOfButtons(Vector3 place) =>
        FreeOfButtons.Contains(Camera.WorldToViewportPoint(SpriteLayer.Transform.TransformPoint(place)).XY);

    private void ShowLockedTooltip(StageDefinitionModel stage)
    {
        if (LinkOf(stage)?.LockedTooltip is { Length: > 0 } key)
            ShowStageMarkerTooltip(_localizationService.GetTranslation(key), GetStageMarker(stage.StageId));
    }

    private void FollowZoomLevel()
    {
        var scale = new Vector3(CameraDragger.MapScale);
        if (SpriteLayer.Transform.LocalScale != scale)
            SpriteLayer.Transform.LocalScale = scale;
    }

    private void KeepBesidePopup(Vector3 point)
    {
        var seen = Camera.WorldToViewportPoint(point).XY;
        var hiddenShare = seen - Vector2.Clamp(seen, FreeView.Min, FreeView.Max);
        if (hiddenShare == Vector2.Zero)
            return;

        var way = new Vector3(hiddenShare.X * Camera.Aspect, 0, hiddenShare.Y) * 2 * Camera.OrthographicSize;
        CameraDragger.LookAt(Camera.Transform.Position + way, RevealSpeed * World.Clock.RealDeltaTime);
    }

    private void OnPointerEvent(UiPointerEvent pointer)
    {
        _pressedButton.OrNull()?.SetPressed(false);
        _pressedButton = null;
        if (pointer.Type == UiPointerEvent.EventType.Down)
        {
            // The popup and the bars leave most of the map free, and give way to a finger there.
            if (_uiService.IsVisible(ScreenType.StageInfoPopup))
                _uiService.Hide(ScreenType.StageInfoPopup);
            _messageBroker.Pub(new CollapseMenuEvent());
            _pressedButton = FindButtonAt(pointer.Position.XY);
            _pressedButton?.SetPressed(true);
        }
        else if (pointer.Type == UiPointerEvent.EventType.Click)
        {
            FindButtonAt(pointer.Position.XY)?.OnPointerUp();
        }
    }

    private StageResourceLink? LinkOf(StageDefinitionModel stage) => _resourceLinkingService.GetStageResourceLink(stage.StageId);

    private void StageDataReceived(StageModel stage)
    {
        if (stage.Id == _lastSelectedStageId && !HasPlayerGoneElsewhere())
            StartStage(stage.Id);
    }

    /// <summary>Into a screen that was opened while the stage's data was on its way.</summary>
    private bool HasPlayerGoneElsewhere() => _uiService.IsAnyScreenOrPopupOpen()
        && !_uiService.IsVisible(ScreenType.StageInfoPopup)
        && !_uiService.IsVisible(ScreenType.Connect);

    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => RefreshIslandMap();
}
