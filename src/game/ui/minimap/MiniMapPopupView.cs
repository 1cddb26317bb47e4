using ORV.ActionButton.Implementation;
using ORV.Helpers;
using static ORV.Objectives.StageObjective;

namespace ORV.Views;

/// <summary>The stage from above, under the fog that it is opened with, beside the objectives and the way out.</summary>
public sealed class MiniMapPopupView : BaseDataView<Texture>
{
    private const string ExitCampLocaKey = "Minimap.ExitCamp";
    private const string QuitStageLocaKey = "Minimap.QuitStage";
    private const string FinishStageLocaKey = "Minimap.FinishStage";
    private const float IconBorderPadding = 60;

    /// <summary>The gate itself may stand on blocked ground.</summary>
    private const float ReachOfExit = 3;

    /// <summary>Icons at the border keep this far apart, in units of the canvas.</summary>
    private const float IconDistance = 60;

    public Text Headline = null!;
    public Button CloseButton = null!;
    public Button QuitStageButton = null!;
    public Text QuitStageButtonText = null!;

    /// <summary>Its content is the upright box around the map, which is turned the way the camera looks.</summary>
    public ScrollArea Scroller = null!;

    /// <summary>Icons that would leave it stick to its border.</summary>
    public RectTransform MaskedTransform = null!;
    public Transform IconsContainer = null!;

    /// <summary>Below the icons.</summary>
    public GameObject TracesContainer = null!;

    /// <summary>The faint mark of what was done there.</summary>
    public GameObject Trace = null!;
    public RawImage MinimapImage = null!;
    public RawImage FowImage = null!;

    /// <summary>Unturned it points down.</summary>
    public Transform PlayerMarker = null!;

    /// <summary>On the marker; it stays upright.</summary>
    public Transform PlayerHead = null!;
    public GameObject ObjectivesContainer = null!;
    public GameObject NoObjectivesNote = null!;
    public Text NoObjectivesText = null!;
    public MinimapObjectiveEntry AvailableRow = null!;
    public MinimapObjectiveEntry SuccessfulRow = null!;
    public MinimapObjectiveEntry FailedRow = null!;

    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly MinimapService _minimapService = null!;
    [Inject] private readonly ObjectiveService _objectiveService = null!;
    [Inject] private readonly PathfindingService _pathfindingService = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private readonly List<MapMarker> _displayedMarkers = [];
    private readonly List<Place> _places = [];
    private (Texture Drawing, Texture? Fog, int FogVersion) _shown;
    private Vector2 _stageSize = Vector2.One;

    /// <summary>Without what the picture shows around it.</summary>
    private Vector2 MapSize => MinimapImage.RectTransform.Rect.Size / MinimapImage.UvRect.Size;

    /// <summary>From the middle of the map, along its own axes.</summary>
    public Vector2 WorldToMap(Vector3 position) => (position.XZ / _stageSize - new Vector2(0.5f)) * MapSize;

    /// <summary>
    /// The map has moved: each marker goes to its place, or as near to it as can be seen. Where several would pile up at the
    /// border, the one that is least far beyond it speaks for the rest.
    /// </summary>
    public void OnValueChanged()
    {
        var visible = MaskedTransform.ScreenRect;
        var scale = MaskedTransform.WorldScale.XY;
        var inset = scale * IconBorderPadding / 2;
        _places.Clear();
        foreach (var (icon, worldObject) in _displayedMarkers)
        {
            if (!icon.Exists() || !worldObject.Exists())
                continue;

            var pixel = IconsContainer.TransformPoint(new Vector3(WorldToMap(worldObject.Transform.Position), 0)).XY;
            var place = Vector2.Clamp(pixel, visible.Min + inset, visible.Max - inset);
            icon.Position = new Vector3(place, 0);
            _places.Add(new Place(icon, place, icon == PlayerMarker ? 0 : Vector2.Distance(pixel, place)));
        }

        _places.Sort(static (one, other) => one.Beyond.CompareTo(other.Beyond));
        for (int i = 0; i < _places.Count; i++)
            _places[i].Icon.GameObject.SetActive(_places[i].Beyond == 0 || IsRoomFor(i, IconDistance * scale.X));
    }

    protected override void OnScreenShow(Texture? viewData)
    {
        Subscribe<UiService>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.MiniMapPopup))
            .BindButton(QuitStageButton, LeaveStage)
            .Finish();
        FowImage.Texture = viewData;
        FowImage.IsEnabled = viewData.Exists();
        UpdateStageTexts();
        UpdateObjectivesList();
        if (_minimapService.IsMinimapGenerated())
            OnMapGenerationCompletedUpdate();
        else
            _minimapService.GenerateMinimap(OnMapGenerationCompletedUpdate);

        // It points at the objectives, which the camp has none of, and would take the hand from a story that points already.
        if (!NoObjectivesNote.ActiveSelf && !UiService.IsVisible(ScreenType.TutorialClickHint))
            _tutorialService.TriggerMinimapTutorial();
    }

    /// <summary>
    /// Whoever gives a stage up is asked first; the camp takes nothing from those who go. With nothing left to do there is
    /// nothing to give up, and the stage ends as it does at its exit.
    /// </summary>
    private void LeaveStage()
    {
        if (_stageService.IsCampStage(_stageService.GetCurrentStageDefinition()))
        {
            _stageService.CancelStage();
        }
        else if (FindExitOfWinner().OrNull() is { } exit)
        {
            exit.ActionButtonBehaviour.Trigger();
        }
        else
        {
            UiService.Show(ScreenType.Confirmation, UiDataPopupConfirmation.LeaveStage(
                LocalizationService, _stageService.GetCurrentStageDefinition(), _stageService.CancelStage));
        }
    }

    /// <summary>The exit, once it only costs a walk.</summary>
    private QuitStageActionButtonLocation? FindExitOfWinner()
    {
        if (!_objectiveService.IsOnlyExitLeft() || _lookupService.GetPlayer() is not { } player)
            return null;

        var exit = _lookupService.GetPOIs()
            .FindAll(IsOnMap)
            .ConvertAll(static poi => poi.GetComponent<QuitStageActionButtonLocation>())
            .Find(static exit => exit.Exists());
        return exit.Exists() && IsInReach(player, exit) ? exit : null;
    }

    private bool IsInReach(GameObject player, QuitStageActionButtonLocation exit) =>
        _pathfindingService.CanReach(player.Transform.Position.XZ, exit.Transform.Position.XZ, ReachOfExit);

    private void UpdateStageTexts()
    {
        var stage = _stageService.GetCurrentStageDefinition();
        Headline.Value = stage switch
        {
            null => "",
            { CoopOnly: true } or { Type: Proto.StageDefinition.Type.CAMP } => _islandMapService.GetStageNameTranslation(stage),
            _ => Translate($"StageInfoPopup.{stage.Region}"),
        };
        QuitStageButtonText.Value = Translate(
            _stageService.IsCampStage(stage) ? ExitCampLocaKey
            : FindExitOfWinner().Exists() ? FinishStageLocaKey
            : QuitStageLocaKey);

        // A story stage begins without any, and its script adds them on the way.
        NoObjectivesText.Value = Translate(_stageService.IsCampStage(stage) ? "Minimap.NoObjectives" : "Minimap.NoObjectivesYet");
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
        ShowPicture(_minimapService.GetDrawing());
        PlayerMarker.LocalEulerAngles = new Vector3(0, 0, 180 - player.Transform.EulerAngles.Y);
        PlayerHead.Rotation = Quaternion.Identity;
        CenterOn(WorldToMap(stage.CharacterPosition));
        DropRemovedMarkers();
        CreateMarkers(player);
        CreateTraces();
        OnValueChanged();
    }

    private void ShowPicture(Texture drawing)
    {
        var wanted = (drawing, ViewData.OrNull(), ViewData.OrNull()?.Version ?? 0);
        if (_shown == wanted)
            return;

        _shown = wanted;
        World.Routines.Start(ShowUnfogged(drawing, ViewData.OrNull()?.Copy()));
    }

    /// <summary>It has a copy of the fog, which may be wiped further meanwhile.</summary>
    private IEnumerator<Wait> ShowUnfogged(Texture drawing, Texture? fog)
    {
        Texture picture = null!;
        yield return Wait.ForCalculation(() => picture = MapDrawing.LeaveOutFogged(drawing, fog));
        fog?.Destroy();
        if (!this.Exists())
            yield break;

        MinimapImage.Texture.OrNull()?.Destroy();
        MinimapImage.Texture = picture;
    }

    /// <summary>Stops short where the map's edge would come far into view.</summary>
    private void CenterOn(Vector2 place)
    {
        var leeway = Vector2.Max(MapSize - Scroller.Viewport!.Rect.Size, Vector2.Zero) / 2;
        var shift = new Vector3(Vector2.Clamp(-place, -leeway, leeway), 0);
        Scroller.StopMovement();
        Scroller.Content!.Offset = MinimapImage.Transform.LocalRotation.Rotate(shift).XY;
    }

    private void CreateMarkers(GameObject player)
    {
        if (_displayedMarkers.Count == 0)
            _displayedMarkers.Add(new MapMarker(PlayerMarker, player));

        // Finds come last, so that they lie above the hazards around them.
        var icons = _lookupService.GetPOIs().Where(IsOnMap).Select(poi => poi.RequireComponent<MinimapIcon>());
        foreach (var icon in icons.Where(icon => !icon.IconInstance.Exists()).OrderBy(icon => icon.PoiType == PoiType.Poi))
            _displayedMarkers.Add(new MapMarker(CreateIcon(icon), icon.GameObject));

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
            if (worldObject.Exists() && IsOnMap(worldObject))
                continue;

            _instantiationService.DestroyInstance(icon.OrNull()?.GameObject);
            _displayedMarkers.RemoveAt(i);
        }
    }

    private void CreateTraces()
    {
        _instantiationService.DestroyAllChildren(TracesContainer);
        foreach (var done in _minimapService.GetRemovedIcons())
        {
            if (!done.Exists())
                continue;

            var trace = _instantiationService.InstantiatePrefabAsChild(Trace, TracesContainer).Transform;
            trace.LocalPosition = new Vector3(WorldToMap(done.Transform.Position), 0);
            trace.Rotation = Quaternion.Identity;
        }
    }

    /// <summary>What lies in another scene of the stage is switched off, like what a script has yet to bring.</summary>
    private bool IsOnMap(GameObject poi) => poi.ActiveInHierarchy && !_minimapService.GetRemovedIcons().Contains(poi);

    private bool IsRoomFor(int index, float distance)
    {
        for (int i = 0; i < index; i++)
        {
            if (_places[i].Icon.GameObject.ActiveSelf && Vector2.Distance(_places[i].Pixel, _places[index].Pixel) < distance)
                return false;
        }
        return true;
    }

    /// <summary>Where an icon lies on the screen, and how far from there its own place is.</summary>
    private readonly record struct Place(Transform Icon, Vector2 Pixel, float Beyond);

    /// <summary>An icon on the map, and what it stands for.</summary>
    private readonly record struct MapMarker(Transform IconTransform, GameObject WorldObject);
}
