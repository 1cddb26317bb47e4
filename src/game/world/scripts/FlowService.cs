namespace ORV.Services;

/// <summary>The door through which story and tutorial scripts reach the game's services and its named objects.</summary>
public class FlowService
{
    /// <summary>The camera that all stages share. It outlives the registry, so each level publishes it anew.</summary>
    public const string CameraKey = "Camera";

    /// <summary>What a player moves with. A story takes it away for its scenes.</summary>
    public const string ControlsKey = "PlayerControls";

    private static FlowService? _instance;
    private readonly Dictionary<string, GameObject> _registeredReferences = [];

    [Inject] public StateMachine StateMachine { get; private set; } = null!;
    [Inject] public ICoroutineProvider CoroutineProvider { get; private set; } = null!;
    [Inject] public UiService UiService { get; private set; } = null!;
    [Inject] public ORVMessageBroker MessageBroker { get; private set; } = null!;
    [Inject] public GameObjectLookupService GameObjectLookupService { get; private set; } = null!;
    [Inject] public ModelCache ModelCache { get; private set; } = null!;
    [Inject] public StageService StageService { get; private set; } = null!;
    [Inject] public CombatService CombatService { get; private set; } = null!;
    [Inject] public BuffService BuffService { get; private set; } = null!;
    [Inject] public ObjectiveService ObjectiveService { get; private set; } = null!;
    [Inject] public LocalizationService LocalizationService { get; private set; } = null!;
    [Inject] public TutorialService TutorialService { get; private set; } = null!;
    [Inject] public INetworkClient NetworkClient { get; private set; } = null!;
    [Inject] public IConnectionStatusService ConnectionStatusService { get; private set; } = null!;

    public bool IsStoryInControl => GetReference(ControlsKey) is { ActiveSelf: false };

    /// <summary>The service of the newest container: an in-app restart replaces it.</summary>
    public static FlowService Get() => _instance ?? throw new InvalidOperationException("The game has not started yet.");

    [Inject]
    public void AfterInject() => _instance = this;

    public void Register(string key, GameObject reference) => _registeredReferences[key] = reference;

    public GameObject? GetReference(string key) => _registeredReferences.GetValueOrDefault(key).OrNull();

    public void ClearReferences() => _registeredReferences.Clear();
}
