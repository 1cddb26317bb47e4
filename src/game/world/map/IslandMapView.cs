using ORV.Common.Views.IslandMap;
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>The island map: draws the stages that the player knows, and leads from a tap on one into the stage.</summary>
public partial class IslandMapView : Component
{
    private const string StageHintLocaKey = "IslandMap.XStageTooltip";
    private const float RayLength = 10;
    private const float RevealSpeed = 8;

    // The stage popup covers the right third of the screen; a stage outside this share of it is brought into view.
    private static readonly Rect FreeView = new(new Vector2(0.05f), new Vector2(0.45f, 0.9f));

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
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly IConnectionStatusService _connectionStatusService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly StageGraphFinder _stageGraphFinder = null!;

    private ORVMessageBroker _messageBroker = null!;
    private bool _isInjected;
    private IslandMapButtonClickScaler? _pressedButton;
    private int _lastSelectedStageId;

    /// <summary>While it is set, the player can neither tap a stage nor move the camera.</summary>
    public bool CinematicMode { get; set; }

    private Camera Camera => CameraDragger.Camera;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        _messageBroker = messageBroker;
        _isInjected = true;
        messageBroker.Sub<UiPointerEvent>(OnPointerEvent);
        messageBroker.Sub<StageModel>(StageDataReceived);
        messageBroker.Sub<JourneyModel>(RefreshIslandMap);
        messageBroker.Sub<IslandModel>(RefreshIslandMap);
        messageBroker.Sub<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
        RefreshIslandMap();
        FollowZoomLevel();
        if (_activePlayerMarker.Exists())
            CameraDragger.LookAt(_activePlayerMarker.Transform.Position, 1);
    }

    public void ClickedOnStage(StageDefinitionModel stage)
    {
        if (CinematicMode)
            return;

        _lastSelectedStageId = stage.StageId;
        if (!_connectionStatusService.HasInternetConnection())
            _uiService.Show(ScreenType.Connect);
        else if (!_islandMapService.HasPlayerEnoughStarsForStage(stage))
            ShowStageMarkerTooltip(LinkOf(stage)?.LockedTooltip, GetStageMarker(stage.StageId));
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
        SelectionRing.Transform.LocalPosition = PlaceOf(stage.Definition, StageMarkerZPosition);
        _islandMapService.ShowStageInfoPopup(_uiService, stage, EnterStage, preGrindingAction: null);
        _messageBroker.Pub(new CollapseMenuEvent());
    }

    protected override void Update()
    {
        if (!_isInjected)
            return;

        // Popups lie under the fade into a stage, where one about a lost connection could be neither read nor closed.
        bool isPopupOpen = _uiService.IsAnyScreenOrPopupOpen();
        if (isPopupOpen)
            Uncover();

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
        if (!_isInjected)
            return;

        if (_entry is not null)
            _coroutineProvider.StopCoroutine(_entry);
        _messageBroker.Unsubscribe<UiPointerEvent>(OnPointerEvent);
        _messageBroker.Unsubscribe<StageModel>(StageDataReceived);
        _messageBroker.Unsubscribe<JourneyModel>(RefreshIslandMap);
        _messageBroker.Unsubscribe<IslandModel>(RefreshIslandMap);
        _messageBroker.Unsubscribe<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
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
            // The popup leaves most of the map free, and gives way to a finger there.
            if (_uiService.IsVisible(ScreenType.StageInfoPopup))
                _uiService.Hide(ScreenType.StageInfoPopup);
            _pressedButton = FindButtonAt(pointer.Position.XY);
            _pressedButton?.SetPressed(true);
        }
        else if (pointer.Type == UiPointerEvent.EventType.Click)
        {
            FindButtonAt(pointer.Position.XY)?.OnPointerUp();
        }
    }

    internal IslandMapButtonClickScaler? FindButtonAt(Vector2 pixel) =>
        World.Physics.Raycast(Camera.ScreenPointToRay(pixel), out var hit, RayLength, ClickableLayer)
            ? hit.Collider.GetComponentInChildren<IslandMapButtonClickScaler>()
            : null;

    private void StageDataReceived(StageModel stage)
    {
        if (stage.Id == _lastSelectedStageId)
            StartStage(stage.Id);
    }

    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => RefreshIslandMap();

    private void ShowStageMarkerTooltip(string? textKey, GameObject? marker)
    {
        if (string.IsNullOrEmpty(textKey) || !marker.Exists())
            return;

        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Title = "",
            Description = _localizationService.GetTranslation(textKey),
            Position = Camera.WorldToScreenPoint(marker.Transform.Position).XY,
            Target = marker.Transform,
            FollowTargetHeightOffset = Vector3.Zero,
        });
    }

    private int WaterCostsOf(StageModel stage) => _islandMapService.GetRegionDefinition(stage.Definition.Region).WaterCosts;

    private StageResourceLink? LinkOf(StageDefinitionModel stage) => _resourceLinkingService.GetStageResourceLink(stage.StageId);
}
