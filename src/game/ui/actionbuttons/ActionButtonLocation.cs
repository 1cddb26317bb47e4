/*
 * Ties a place in the stage to its action button. Injection and start each call RegisterWhenReady,
 * and the later one builds Data and announces it with RegisterActionButton. From then on, trigger
 * contacts go out as PlayerInRangeEvent, and each UiViewUpdate makes the place compare its load
 * with the one last drawn, swap the attached visual and perhaps let its PlaceResponse answer.
 * Model, load and templates belong to ActionButtonBehaviour, which this class sets up and tears
 * down.
 */
using ORV.Msgs.ActionButtons;
using ORV.Msgs.Ui;
using ORV.StageGenerator;

namespace ORV.ActionButton;

/// <summary>A place that offers a button while the player stands in the trigger on its object.</summary>
/// <remarks>Injection, start, its model and the player may arrive in any order; it waits for the first two.</remarks>
public abstract class ActionButtonLocation<T> : Component, IEncounterDefinitionReceiver<PointOfInterestModel>, IWornPlace
    where T : ActionButtonBehaviour, new()
{
    public Sprite? Icon;

    /// <summary>Empty lets every collider count as the player.</summary>
    public string TargetColliderTag = "Player";
    public T ActionButtonBehaviour = new();
    public bool MouseDownMeansClick = true;
    public string FlowShowEventName = "";
    public string FlowHideEventName = "";
    public string FlowClickEventName = "";
    public string FlowSuccessfulClickEventName = "";

    /// <summary>From the place to its button.</summary>
    public Vector3 ButtonOffset = Vector3.Up;

    private InstantiationService _instantiationService = null!;
    private bool _hasStarted;
    private bool _playerIsInRange;
    /// <summary>
    /// The load at the last drawing, not the present one; the difference tells whether uses were
    /// spent since.
    /// </summary>
    private int _currentUsageCountVisual;
    private GameObject? _usageTemplate;
    private GameObject? _attachedUsageVisual;

    public virtual PointOfInterestModel? EncounterDefinition
    {
        // Null also when the model is a UsablePoiModel of another kind, which ApplyModel accepts.
        get => ActionButtonBehaviour.PoiModel as PointOfInterestModel;
        set => ApplyModel(value);
    }

    protected ORVMessageBroker? MessageBroker { get; private set; }

    /// <summary>
    /// The last use alone is not enough: a PlaceResponse still in use keeps the place unspent.
    /// Without such a component the load decides.
    /// </summary>
    public bool IsSpent => !ActionButtonBehaviour.HasUsagesLeft() && GetComponent<PlaceResponse>() is not { IsInUse: true };

    /// <summary>None until it has registered its button.</summary>
    protected UiDataActionbutton? Data { get; private set; }

    /// <summary>A derived class gets its services later than this one, and may have the button wait for them.</summary>
    protected virtual bool IsInjected => MessageBroker is not null;

    [Inject]
    public void BaseAfterInject(ORVMessageBroker messageBroker, InstantiationService instantiationService, PoiService poiService)
    {
        MessageBroker = messageBroker;
        _instantiationService = instantiationService;
        // Must come before RegisterWhenReady, which may draw at once and then needs the
        // behaviour's instantiation service.
        ActionButtonBehaviour.Init(GameObject, instantiationService, poiService);
        messageBroker.Sub<UiViewUpdate<UiDataActionbutton>>(ChangeVisualsIfNessesary);
        RegisterWhenReady();
    }

    protected override void Started()
    {
        _hasStarted = true;
        RegisterWhenReady();
    }

    protected override void TriggerEntered(Collider other) => SetInRange(other, true);

    protected override void TriggerExited(Collider other) => SetInRange(other, false);

    protected override void Disabled()
    {
        if (!_playerIsInRange)
            return;

        // Cleared before publishing, so that the message says the player has left and the button
        // does not outlast the place.
        _playerIsInRange = false;
        PublishRange();
    }

    protected override void Destroyed() => ActionButtonBehaviour.OnDestroy();

    protected void ApplyModel(UsablePoiModel? model)
    {
        // The model goes first, since the drawing reads its load. Before registration the drawing
        // does nothing, and RegisterWhenReady makes up for it.
        ActionButtonBehaviour.ApplyPoiModel(model);
        ApplyUsageStatusVisuals();
    }

    public GameObject? ShowUsesLeft()
    {
        // Drawing at load 0 spawns the exhaustion particle, so an unchanged load must not be drawn
        // again.
        if (ActionButtonBehaviour.GetLoad() != _currentUsageCountVisual)
            ApplyUsageStatusVisuals();
        return _attachedUsageVisual;
    }

    protected virtual Sprite? ChooseIcon() => Icon;

    /// <summary>
    /// Safe to call from each event that may complete the conditions: Data is set once and then
    /// bars a second registration.
    /// </summary>
    protected void RegisterWhenReady()
    {
        if (!_hasStarted || !IsInjected || Data is not null)
            return;

        // Set before anything is published or drawn, as both PublishRange and
        // ApplyUsageStatusVisuals give up while it is null.
        Data = CreateUiDataActionButton();
        MessageBroker?.Pub(new RegisterActionButton(Data));
        ApplyUsageStatusVisuals();
        // An entry before registration was only remembered, so it is announced now.
        if (_playerIsInRange && IsEnabled)
            PublishRange();
    }

    private UiDataActionbutton CreateUiDataActionButton()
    {
        // Without a sphere collider the radius is 0.
        ActionButtonBehaviour.InteractionRadius = GetComponent<SphereCollider>()?.Radius ?? 0;
        ActionButtonBehaviour.WorldPosition = Transform.Position;
        return new UiDataActionbutton
        {
            UniqueActionButtonId = $"actionButton_{InstanceId}",
            Behaviour = ActionButtonBehaviour,
            Icon = ChooseIcon(),
            WorldPos = Transform.Position,
            MouseDownMeansClick = MouseDownMeansClick,
            FlowShowEventName = FlowShowEventName,
            FlowHideEventName = FlowHideEventName,
            FlowClickEventName = FlowClickEventName,
            FlowSuccessfulClickEventName = FlowSuccessfulClickEventName,
        };
    }

    private void SetInRange(Collider other, bool inRange)
    {
        if (TargetColliderTag.Length > 0 && other.GameObject.Tag != TargetColliderTag)
            return;

        // Remembered even when nothing can be published yet.
        _playerIsInRange = inRange;
        if (IsEnabled)
            PublishRange();
    }

    private void PublishRange()
    {
        if (Data is null)
            return;

        // Taken afresh at each entry, in case the place has moved; on leaving, the button keeps
        // its last position.
        if (_playerIsInRange)
            Data.WorldPos = Transform.Position + ButtonOffset;
        MessageBroker?.Pub(new PlayerInRangeEvent<UiDataActionbutton>(_playerIsInRange, Data));
    }

    /// <summary>Whichever button the update names: places may share a model.</summary>
    private void ChangeVisualsIfNessesary(UiViewUpdate<UiDataActionbutton> update)
    {
        var response = GetComponent<PlaceResponse>();
        // The count stays as it was, so a later ShowUsesLeft still finds the difference and draws
        // it.
        if (response is { IsAwaited: true })
            return;

        // Reckoned before ShowUsesLeft, which brings the count up to date. From 3 drawn to a load
        // of 2 it is -1: places sharing the model all redraw, but only the one whose button is
        // named responds.
        int change = ActionButtonBehaviour.GetLoad() - _currentUsageCountVisual;
        ShowUsesLeft();
        if (change < 0 && update.Data == Data)
            response?.Respond();
    }

    private void ApplyUsageStatusVisuals()
    {
        if (Data is null)
            return;

        if (!ActionButtonBehaviour.HasUsagesLeft())
        {
            MessageBroker?.Pub(new MinimapService.RemoveMarkerEvent(GameObject));
            GetComponent<POIDetection>()?.IsEnabled = false;
        }

        Attach(ActionButtonBehaviour.GetVisualsForUsageStatus());
        _currentUsageCountVisual = ActionButtonBehaviour.GetLoad();
    }

    private void Attach(GameObject? template)
    {
        // Several loads may share a template. With templates at 0 and 3 only, loads 3, 2 and 1 all
        // give the one at 3, and its instance stays.
        if (template == _usageTemplate)
            return;

        _usageTemplate = template;
        _instantiationService.DestroyInstance(_attachedUsageVisual);
        _attachedUsageVisual = null;
        if (!template.Exists())
            return;

        // The template may lie inside the place itself, and has then been moved with it.
        _attachedUsageVisual = _instantiationService.InstantiatePrefabAsChild(template, GameObject);
        _attachedUsageVisual.Transform.LocalPosition = template.Transform.LocalPosition;
        _attachedUsageVisual.Transform.LocalRotation = template.Transform.LocalRotation;
    }
}
