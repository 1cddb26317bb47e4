using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.Services;

/// <summary>Starts the short lessons, each in a scene of its own: one at a time, and none twice.</summary>
public class TutorialService : IInitializable
{
    private const string LinkName = "Tutorial";

    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly AssetProviderService _assetProviderService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    private TutorialResourceLink? _triggerTutorials;
    private string? _loadedTutorialScene;

    /// <summary>Whether a lesson has begun and not ended.</summary>
    public bool IsRunning => _loadedTutorialScene is not null;

    private List<string> Done => _modelCache.Get<TriggerTutorialsModel>().DoneTriggerTutorials;

    public void Initialize() => _messageBroker.Sub<BaseGameSystemInitialized>(LoadLink);

    /// <summary>The scenes of the lessons. None until the game has started, and so long no lesson starts.</summary>
    public virtual TutorialResourceLink? GetTriggerTutorials() => _triggerTutorials;

    public virtual bool IsActiveOrCompleted(string scene) => scene == _loadedTutorialScene || Done.Contains(scene);

    public virtual void TriggerTraderTutorial() => StartTutorial(link => link.TraderTutorialScene);

    public virtual void TriggerStarvingTutorial() => StartTutorial(link => link.StarvingTutorialScene);

    public virtual void TriggerCampPetTutorial() => StartTutorial(link => link.CampPetTutorialScene);

    public virtual void TriggerBreakingGearTutorial() => StartTutorial(link => link.BreakingGearTutorialScene);

    public virtual void TriggerFindBlueprintsTutorial() => StartTutorial(link => link.FindBlueprintsTutorialScene);

    public virtual void TriggerCureInjuryTutorial() => StartTutorial(link => link.CureInjuryTutorialScene);

    public virtual void TriggerCoopCombatTutorial() => StartTutorial(link => link.CoopCombatTutorialScene);

    public virtual void TriggerJobBuildingTutorial() => StartTutorial(link => link.JobBuildingTutorialScene);

    public virtual void TriggerMinimapTutorial() => StartTutorial(link => link.MinimapTutorialScene);

    public virtual void TriggerAutoTrashTutorial() => StartTutorial(link => link.AutoTrashTutorialScene);

    public virtual void TriggerCoopStageTutorial() => StartTutorial(link => link.CoopStageTutorialScene);

    public virtual void TriggerCampErrandTutorial() => StartTutorial(link => link.CampErrandTutorialScene);

    public virtual void TriggerFoodbuffEmptyTutorial() => StartTutorial(link => link.FoodBuffEmptyTutorialScene);

    public virtual void TriggerIslandmapErrandTutorial() => StartTutorial(link => link.IslandmapErrandTutorialScene);

    /// <summary>Records the running lesson as done, here and at the server, and unloads it.</summary>
    public virtual void StopTriggerTutorial()
    {
        if (_loadedTutorialScene is not { } scene)
            return;

        Done.Add(scene);
        _messageBroker.Pub(RequestMapping.characterTriggerTutorial(new Proto.EntityIdentifier { type = scene }));
        PostponeTriggerTutorial();
    }

    /// <summary>Unloads the running lesson without a record, so that it comes again.</summary>
    public void PostponeTriggerTutorial()
    {
        if (_loadedTutorialScene is not { } scene)
            return;

        _coroutineProvider.StartCoroutine(_assetProviderService.UnloadSceneAsync(scene));
        _loadedTutorialScene = null;
    }

    private void LoadLink(BaseGameSystemInitialized message)
    {
        _messageBroker.Unsubscribe<BaseGameSystemInitialized>(LoadLink);
        _resourceLinkingService.GetInCoroutine<TutorialResourceLink>(LinkName, link => _triggerTutorials = link);
    }

    private void StartTutorial(Func<TutorialResourceLink, string> sceneOf)
    {
        if (GetTriggerTutorials() is not { } scenes)
            return;

        // Nothing else leads to the first pet, so that lesson is not pushed aside. The other comes at its next occasion.
        string scene = sceneOf(scenes);
        if (IsActiveOrCompleted(scene) || _loadedTutorialScene == scenes.CampPetTutorialScene)
            return;

        StopTriggerTutorial();
        if (string.IsNullOrEmpty(scene))
        {
            LoggingService.LogError("Trying to trigger invalid Tutorial");
            LoggingService.LogError(Environment.StackTrace);
            return;
        }

        _loadedTutorialScene = scene;
        _coroutineProvider.StartCoroutine(_assetProviderService.LoadSceneAsync(scene));
    }
}
