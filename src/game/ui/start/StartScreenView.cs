using Com.Quillmoor.Core.AssetProviderService;
using ORV.Game;
using ORV.SceneStates;
using ORV.StageGenerator.Modules.Lighting;
using ORV.Utils;
using static ORV.Services.SystemService;

namespace ORV.Views;

/// <summary>
/// Runs the start-up and shows how far it is, leads to the island map or the opening stage, and removes itself.
/// </summary>
public sealed class StartScreenView : Component
{
    private const string SystemPrefix = "System.";

    /// <summary>Without it, the network is set up and nothing is loaded.</summary>
    public bool RunStartupState = true;
    public Text CurrentOperation = null!;
    public Text CurrentOperationDetail = null!;
    public Slider ProgressSlider = null!;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AssetProviderService _assetProviderService = null!;
    [Inject] private readonly IslandMapState _islandMapState = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly SystemService _systemService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly AuthService _authService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;

    public void StartInit()
    {
        LoadingLog.Done("Logo");
        _gameObjectLookupService.SetMainCamera(World.Rendering.MainCamera);
        GlobalShaderHelper.ResetAmbientLightTexture();
        _networkManager.Initialize();
        _authService.Initialize();
        _messageBroker.Sub<LoadingProgressMessage>(OnLoadingProgressUpdateText);
        _messageBroker.Sub<ConfigurationServiceLoaded>(ReadFirstStageAhead);
        if (RunStartupState)
            _systemService.InitializeBaseGameSystems(OnBaseGameSystemInitialized, ShowProgress);
    }

    public void ShowProgress(LoadingState step, int current, int max)
    {
        if (_localizationService.IsLoaded())
            CurrentOperation.Value = _localizationService.GetTranslation(SystemPrefix + step);
        ProgressSlider.Value = (float)current / max;
    }

    /// <summary>
    /// Most steps of the start take less time than a picture. In each frame, since the loading screen, which is made meanwhile,
    /// lifts the cover as it hides.
    /// </summary>
    protected override void LateUpdate() => World.Rendering.IsCovered = true;

    private void OnLoadingProgressUpdateText(LoadingProgressMessage progress) =>
        CurrentOperationDetail.Value = progress.Message ?? CurrentOperationDetail.Value;

    /// <summary>Whoever has no account yet begins in the opening stage. Its models are read while one is made.</summary>
    private void ReadFirstStageAhead(ConfigurationServiceLoaded signal)
    {
        var opening = _resourceLinkingService.GetStageResourceLink(IslandMapService.TutorialStageId);
        if (opening.Exists() && _modelCache.Get<PlayerCredentialsModel>().PlayerId == 0)
            opening.Scenes.ForEach(scene => World.Scenes.ReadAhead(scene));
    }

    private void OnBaseGameSystemInitialized()
    {
        LoadingLog.Done("PlayerData");
        _coroutineProvider.StartCoroutine(Load());
        _messageBroker.Pub(new BaseGameSystemInitialized());
    }

    /// <summary>Runs on the services' host, since it outlives this object.</summary>
    private IEnumerator<Wait> Load()
    {
        if (_islandMapService.IsStageVisited(IslandMapService.TutorialStageId))
            EnterIslandMap();
        else
            RequestTutorialStage();
        yield return Wait.Until(() => _uiService.IsVisible(ScreenType.Loading));
        yield return Wait.For(DeactivateStartScreenView());
    }

    /// <summary>
    /// If the server keeps the opening stage from a new player, the map is better than a screen that never ends.
    /// </summary>
    private void RequestTutorialStage()
    {
        _messageBroker.Sub<StageModel>(StageModelReceived);
        _islandMapService.RequestStageDataFromBackend(IslandMapService.TutorialStageId, failed: EnterIslandMap);
    }

    private void StageModelReceived(StageModel stage)
    {
        if (stage.Id != IslandMapService.TutorialStageId)
            return;

        _messageBroker.Unsubscribe<StageModel>(StageModelReceived);
        _islandMapService.TryEnterStage(stage, stage.Definition, refused: () => EnterIslandMap());
    }

    private void EnterIslandMap() => _stateMachine.LoadState(_islandMapState);

    private IEnumerator<Wait> DeactivateStartScreenView()
    {
        _messageBroker.Unsubscribe<LoadingProgressMessage>(OnLoadingProgressUpdateText);
        _messageBroker.Unsubscribe<ConfigurationServiceLoaded>(ReadFirstStageAhead);
        _messageBroker.Unsubscribe<StageModel>(StageModelReceived);
        GameObject.Destroy();
        yield return Wait.For(_resourceLinkingService.Clear());
        yield return Wait.For(_assetProviderService.UnloadUnusedAssetsAsync());
        AttachAppStateController();
    }

    private void AttachAppStateController()
    {
        var controller = new GameObject(nameof(AppStateController)).AddComponent<AppStateController>();
        _instantiationService.ResolveComponentDependencies(controller.GameObject);
        controller.Transform.SetParent(GameObject.Find("Root")?.Transform);
    }
}
