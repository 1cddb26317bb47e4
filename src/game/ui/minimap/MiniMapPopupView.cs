using ORV.Helpers;
using static ORV.Objectives.StageObjective;

namespace ORV.Views;

/// <summary>The stage from above, under the fog that it is opened with, beside the objectives and the way out.</summary>
public sealed class MiniMapPopupView : BaseDataView<Texture>
{
    private const string ExitCampLocaKey = "Minimap.ExitCamp";
    private const string QuitStageLocaKey = "Minimap.QuitStage";
    private const float IconBorderPadding = 60;
    private const int Enlargement = 3;

    public Text Headline = null!;
    public Button CloseButton = null!;
    public Button QuitStageButton = null!;
    public Text QuitStageButtonText = null!;

    /// <summary>Its content is the upright box around the map, which is turned the way the camera looks.</summary>
    public ScrollArea Scroller = null!;

    /// <summary>Icons that would leave it stick to its border.</summary>
    public RectTransform MaskedTransform = null!;
    public Transform IconsContainer = null!;
    public RawImage MinimapImage = null!;
    public RawImage FowImage = null!;

    /// <summary>Unturned it points down.</summary>
    public Transform PlayerMarker = null!;

    /// <summary>On the marker; it stays upright.</summary>
    public Transform PlayerHead = null!;
    public GameObject ObjectivesContainer = null!;
    public GameObject NoObjectivesNote = null!;
    public MinimapObjectiveEntry AvailableRow = null!;
    public MinimapObjectiveEntry SuccessfulRow = null!;
    public MinimapObjectiveEntry FailedRow = null!;

    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly MinimapService _minimapService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private readonly List<MapMarker> _displayedMarkers = [];
    private Texture? _shownMap;
    private Vector2 _stageSize = Vector2.One;

    /// <summary>From the middle of the map, along its own axes.</summary>
    public Vector2 WorldToMap(Vector3 position) =>
        (position.XZ / _stageSize - new Vector2(0.5f)) * MinimapImage.RectTransform.Rect.Size;

    /// <summary>The map has moved: each marker goes to its place, or as near to it as can be seen.</summary>
    public void OnValueChanged()
    {
        var visible = MaskedTransform.ScreenRect;
        var inset = MaskedTransform.WorldScale.XY * IconBorderPadding / 2;
        foreach (var (icon, worldObject) in _displayedMarkers)
        {
            if (!icon.Exists() || !worldObject.Exists())
                continue;

            var pixel = IconsContainer.TransformPoint(new Vector3(WorldToMap(worldObject.Transform.Position), 0)).XY;
            icon.Position = new Vector3(Vector2.Clamp(pixel, visible.Min + inset, visible.Max - inset), 0);
        }
    }

    protected override void OnScreenShow(Texture? viewData)
    {
        Subscribe<UiService>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.MiniMapPopup))
            .BindButton(QuitStageButton, LeaveStage)
            .Finish();
        FowImage.Texture = viewData;
        UpdateStageTexts();
        UpdateObjectivesList();
        if (_minimapService.IsMinimapGenerated())
            OnMapGenerationCompletedUpdate();
        else
            _minimapService.GenerateMinimap(OnMapGenerationCompletedUpdate);

        // The lesson points at the objectives, and the camp has none.
        if (!NoObjectivesNote.ActiveSelf)
            _tutorialService.TriggerMinimapTutorial();
    }

    /// <summary>Whoever gives a stage up is asked first; the camp takes nothing from those who go.</summary>
    private void LeaveStage()
    {
        if (_stageService.IsCampStage(_stageService.GetCurrentStageDefinition()))
            _stageService.CancelStage();
        else
            UiService.Show(ScreenType.Confirmation, UiDataPopupConfirmation.LeaveStage(LocalizationService, _stageService.CancelStage));
    }

    private void UpdateStageTexts()
    {
        var stage = _stageService.GetCurrentStageDefinition();
        Headline.Value = stage is null ? "" : Translate($"StageInfoPopup.{stage.Region}");
        QuitStageButtonText.Value = Translate(_stageService.IsCampStage(stage) ? ExitCampLocaKey : QuitStageLocaKey);
        QuitStageButton.GameObject.SetActive(_stageService.IsCurrentStageCancelable());
    }

    private void UpdateObjectivesList()
    {
        _instantiationService.DestroyAllChildren(ObjectivesContainer);
        foreach (var objective in _objectiveService.GetAllObjectives())
        {
            if (RowFor(objective.Status) is not { } template)
                continue;

            var row = _instantiationService.InstantiatePrefabAsChild(template.GameObject, ObjectivesContainer);
            row.RequireComponent<MinimapObjectiveEntry>().Title.Value = _objectiveService.GetObjectiveTitle(objective);
        }

        NoObjectivesNote.SetActive(ObjectivesContainer.Transform.ChildCount == 0);
    }

    private MinimapObjectiveEntry? RowFor(ObjectiveStatus status) => status switch
    {
        ObjectiveStatus.Available => AvailableRow,
        ObjectiveStatus.Successful => SuccessfulRow,
        ObjectiveStatus.Failed => FailedRow,
        _ => null,
    };

    private void OnMapGenerationCompletedUpdate()
    {
        if (!this.Exists() || _lookupService.GetPlayer() is not { } player)
            return;

        var stage = ModelCache.Get<ActiveStageModel>();
        stage.CharacterPosition = player.Transform.Position;
        _stageSize = Vector2.Max(stage.StageSize.XZ, Vector2.One);
        if (_minimapService.GetMinimapTexture() is var map && map != _shownMap)
            World.Routines.Start(ShowPicture(map));

        PlayerMarker.LocalEulerAngles = new Vector3(0, 0, 180 - player.Transform.LocalEulerAngles.Y);
        PlayerHead.Rotation = Quaternion.Identity;
        CenterOn(WorldToMap(stage.CharacterPosition));
        if (_displayedMarkers.Count == 0)
            CreateMarkers(player);
        DropRemovedMarkers();
        OnValueChanged();
    }

    private IEnumerator<Wait> ShowPicture(Texture map)
    {
        Texture picture = null!;
        yield return Wait.ForCalculation(() => picture = MapDrawing.Enlarge(map, Enlargement));
        if (!this.Exists())
            yield break;

        _shownMap = map;
        MinimapImage.Texture.OrNull()?.Destroy();
        MinimapImage.Texture = picture;
    }

    /// <summary>Stops short where the map's edge would come far into view.</summary>
    private void CenterOn(Vector2 place)
    {
        var leeway = Vector2.Max(MinimapImage.RectTransform.Rect.Size - Scroller.Viewport!.Rect.Size, Vector2.Zero) / 2;
        var shift = new Vector3(Vector2.Clamp(-place, -leeway, leeway), 0);
        Scroller.StopMovement();
        Scroller.Content!.Offset = MinimapImage.Transform.LocalRotation.Rotate(shift).XY;
    }

    private void CreateMarkers(GameObject player)
    {
        _displayedMarkers.Add(new MapMarker(PlayerMarker, player));
        foreach (var poi in _lookupService.GetPOIs())
            _displayedMarkers.Add(new MapMarker(CreateIcon(poi.RequireComponent<MinimapIcon>()), poi));
        PlayerMarker.SetAsLastSibling();
        PlayerMarker.GameObject.SetActive(true);
    }

    private Transform CreateIcon(MinimapIcon poi)
    {
        var icon = poi.IconInstance = _instantiationService.InstantiatePrefabAsChild(poi.IconTemplate, IconsContainer.GameObject);
        icon.Name = poi.Name;
        icon.Transform.Rotation = Quaternion.Identity;
        if (poi.IconTexture.Exists())
            icon.GetComponentInChildren<RawImage>(includeInactive: true)!.Texture = poi.IconTexture;
        if (poi.PoiType == PoiType.Enemy)
            icon.Transform.SetAsFirstSibling();

        var button = icon.RequireComponent<Button>();
        button.IsEnabled = poi.ShowTooltip;
        button.OnClick.AddListener(() => _tooltipHelper.ShowMinimapTooltip(icon.Transform.Position, poi.TranslationString));
        return icon.Transform;
    }

    /// <summary>The first marker is the player's, which always stays.</summary>
    private void DropRemovedMarkers()
    {
        for (int i = _displayedMarkers.Count - 1; i > 0; i--)
        {
            var (icon, worldObject) = _displayedMarkers[i];
            if (worldObject.Exists() && !_minimapService.GetRemovedIcons().Contains(worldObject))
                continue;

            _instantiationService.DestroyInstance(icon.OrNull()?.GameObject);
            _displayedMarkers.RemoveAt(i);
        }
    }

    /// <summary>An icon on the map, and what it stands for.</summary>
    private readonly record struct MapMarker(Transform IconTransform, GameObject WorldObject);
}
