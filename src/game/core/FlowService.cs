/*
 * Gives code that receives no injection one static way to the game's services, and keeps a table
 * of scene objects under names. The container calls AfterInject, which stores the services and
 * then publishes the instance; from then on Get returns it. Names are registered and looked up on
 * that instance, so they do not carry over to a later one.
 */
using Com.Quillmoor.Core.StateMachine;
using ORV.Messaging;
using ORV.UI;

namespace ORV.Services;

/// <summary>The door through which story and tutorial scripts reach the game's services and its named objects.</summary>
public class FlowService
{
    private static FlowService? _instance;
    private readonly Dictionary<string, GameObject> _registeredReferences = [];

    /// <summary>
    /// Like the other services here, null until AfterInject has run, despite the non-nullable type.
    /// </summary>
    public StateMachine StateMachine { get; private set; } = null!;

    public ICoroutineProvider CoroutineProvider { get; private set; } = null!;

    public UiService UiService { get; private set; } = null!;

    public ORVMessageBroker MessageBroker { get; private set; } = null!;

    public GameObjectLookupService GameObjectLookupService { get; private set; } = null!;

    public ModelCache ModelCache { get; private set; } = null!;

    public StageService StageService { get; private set; } = null!;

    public CombatService CombatService { get; private set; } = null!;

    public BuffService BuffService { get; private set; } = null!;

    public ObjectiveService ObjectiveService { get; private set; } = null!;

    public LocalizationService LocalizationService { get; private set; } = null!;

    public TutorialService TutorialService { get; private set; } = null!;

    /// <summary>The service of the newest container: an in-app restart replaces it.</summary>
    public static FlowService Get() => _instance ?? throw new InvalidOperationException("The game has not started yet.");

    /// <summary>
    /// Runs once the container can supply every parameter. A further service needs a property, a
    /// parameter and an assignment here.
    /// </summary>
    [Inject]
    public void AfterInject(
        StateMachine stateMachine,
        ICoroutineProvider coroutineProvider,
        UiService uiService,
        ORVMessageBroker messageBroker,
        GameObjectLookupService gameObjectLookupService,
        ModelCache modelCache,
        StageService stageService,
        CombatService combatService,
        BuffService buffService,
        ObjectiveService objectiveService,
        LocalizationService localizationService,
        TutorialService tutorialService)
    {
        StateMachine = stateMachine;
        CoroutineProvider = coroutineProvider;
        UiService = uiService;
        MessageBroker = messageBroker;
        GameObjectLookupService = gameObjectLookupService;
        ModelCache = modelCache;
        StageService = stageService;
        CombatService = combatService;
        BuffService = buffService;
        ObjectiveService = objectiveService;
        LocalizationService = localizationService;
        TutorialService = tutorialService;
        // Comes last, so Get does not hand out an instance whose services are still unset. A later
        // instance simply takes the place of the earlier one.
        _instance = this;
    }

    /// <summary>
    /// Registering a key again replaces its object without an error.
    /// </summary>
    public void Register(string key, GameObject reference) => _registeredReferences[key] = reference;

    /// <summary>
    /// An unknown key gives null instead of an exception, so callers have to check the result.
    /// </summary>
    public GameObject? GetReference(string key) => _registeredReferences.GetValueOrDefault(key).OrNull();

    /// <summary>
    /// Forgets the names only; the objects themselves are not destroyed.
    /// </summary>
    public void ClearReferences() => _registeredReferences.Clear();
}
