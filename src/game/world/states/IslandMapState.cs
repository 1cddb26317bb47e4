/*
 * Shows the island map and starts the queue of popups that greets the player there. Load brings
 * the scene, and its callback StageLoaded creates the visit, which holds the story progress before
 * and after the last stage. Once the state is visible and the transition allows it,
 * OnTransitionDone passes that visit to the popup queue. Unload stops the queue before anything it
 * uses is taken away, and switches the stage camera back on.
 */
using ORV.Common.Views.IslandMap;
using ORV.StageGenerator.Modules.Lighting;
using ORV.Utils;

namespace ORV.SceneStates;

/// <summary>The island map, on which the player chooses the next stage.</summary>
public class IslandMapState(
    GameStateServices services,
    ModelCache modelCache,
    CombatPreparationService combatPreparationService,
    BuffService buffService,
    TrackingService trackingService,
    FeatureFlagService featureFlagService,
    GameObjectLookupService lookupService,
    IslandMapPopupQueue popupQueue)
    : GameStateExtension(services, new GameStateInformations("IslandMap", loadSceneWithState: false))
{
    /// <summary>
    /// Shown by LoadUiElements and taken down by UnloadUiElements, so a screen added here is
    /// covered in both directions.
    /// </summary>
    private static readonly ScreenType[] Screens =
        [ScreenType.PlayerControls, ScreenType.LoadingTransition, ScreenType.IslandMapHud, ScreenType.SpriteLayer];

    private const float SecondsToGreet = 0.4f;

    private GameObject? _rootObject;
    private GameObject? _stageCamera;
    private CameraImageFiller? _cameraImageFiller;
    /// <summary>
    /// Links the steps of a visit: StageLoaded fills it, OnTransitionDone reads it, and Unload
    /// clears it.
    /// </summary>
    private IslandMapVisit? _visit;
    private Routine? _popupScreenQueueCoroutine;

    private LoadingTransitionView? Transition =>
        Services.Ui.GetLoadedBaseView<LoadingTransitionView>(ScreenType.LoadingTransition);

    public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        featureFlagService.RequestFeatureFlags();
        Report("Cleanup Combat Prep");
        LoggingService.LogFailureOf(combatPreparationService.CleanupCombatPrep);
        Report("Load island map state");
        ClearLightSettings();
        Report($"Prepare scene async{BasicInformations.Scene}");
        GlobalShaderHelper.ResetAmbientLightTexture();
        Services.Flow.ClearReferences();

        // Asked before the map arrives, so that its camera is not mistaken for the stages'.
        _stageCamera = lookupService.GetMainCamera()?.GameObject;
        yield return Wait.For(AssetProviderService.LoadSceneAsync(
            BasicInformations.Scene,
            scene => LoggingService.LogFailureOf(() => StageLoaded(scene))));
        // Failures in StageLoaded are only logged, so an undrawn map is turned into a failed load
        // here.
        if (_rootObject?.GetComponentInChildren<IslandMapView>() is { IsDrawn: false })
            throw new InvalidDataException("The island map could not be drawn.");

        // The tiles are read in the background while the screens load.
        _cameraImageFiller = _rootObject?.GetComponentInChildren<CameraImageFiller>();
        _cameraImageFiller?.Initialize();
        LoadingLog.Done("MapScene");
        // Expired buffs go first, so that only those still running are set to blink.
        buffService.RemoveExpiredStageBuffs();
        buffService.SetBuffsBlinking(true);
        yield return Wait.For(base.Load());
        LoadingLog.Done("MapScreens");
    }

    public override void OnStateVisible()
    {
        Resources.ReturnMemory();
        LoadingLog.Done(LoadingLog.MapVisible);
        // Three cases: with no transition showing, the queue starts at once; with a plain one,
        // after its fade; with a curtain, OpenCurtain starts the queue first and fades later.
        if (!Services.Ui.IsVisible(ScreenType.LoadingTransition))
            OnTransitionDone();
        else if (Services.Ui.Curtain is null)
            Transition?.FadeOut(OnTransitionDone);
        else
            CoroutineProvider.StartCoroutine(OpenCurtain());
    }

    public override IEnumerator<Wait> Unload()
    {
        // Stopped before the screens go, or it could open its next popup in the middle of the
        // clean-up.
        if (_popupScreenQueueCoroutine is not null)
            CoroutineProvider.StopCoroutine(_popupScreenQueueCoroutine);
        _popupScreenQueueCoroutine = null;
        _visit = null;
        // The filler belongs to the map's root, so its tiles have to be released before that is
        // destroyed.
        if (_cameraImageFiller.Exists())
            yield return Wait.For(_cameraImageFiller.UnloadAllVisibleTiles());

        Services.Ui.UnloadAll();
        Services.Instantiation.DestroyInstance(_rootObject);
        _rootObject = null;
        _cameraImageFiller = null;
        Services.Flow.ClearReferences();
        yield return Wait.For(base.Unload());
        // StageLoaded switched this camera off; it may have been destroyed since, hence the check.
        if (_stageCamera.Exists())
            _stageCamera.SetActive(true);
    }

    protected override void LoadUiElements() => ShowScreens(Screens);

    protected override void UnloadUiElements() => UnloadScreens(Screens);

    private void StageLoaded(Scene scene)
    {
        var character = modelCache.Get<CharacterModel>();
        // Takes the old progress before it is overwritten further down; clouds and landmarks are
        // judged by the difference.
        var visit = _visit = new IslandMapVisit(character.StoryProgessBeforeStage, character.StoryProgress);
        buffService.ResetHunger(character);
        buffService.DeactivateHunger();
        _stageCamera?.SetActive(false);
        // The map scene needs at least one root, and its first one must hold the map, since only
        // that is injected and later destroyed.
        _rootObject = scene.Roots[0];
        Services.Instantiation.ResolveComponentDependencies(_rootObject);
        FindCloudsToFadeout(_rootObject, visit);
        HideNewLandmarks(_rootObject, visit);
        // From here on the present progress is the starting point for the next visit.
        character.StoryProgessBeforeStage = visit.CurrentStoryProgress;
        // Repeated after the call in Load, so that light settings changed while the scene was
        // loading do not stay.
        ClearLightSettings();
        trackingService.TrackReadyToPlayOnce();
    }

    /// <summary>Clouds that were lifted before the last stage go at once; those that it lifted fade before the player.</summary>
    private static void FindCloudsToFadeout(GameObject map, IslandMapVisit visit)
    {
        foreach (var cloud in map.GetComponentsInChildren<CloudGenerator>())
        {
            cloud.SetVisibleByStoryProgress(visit.LastStoryProgress, visit.CurrentStoryProgress);
            // With progress going from 40 to 50, a cloud requiring 50 that is still active is
            // queued for fading, while one requiring 60 stays as it is.
            if (visit.CurrentStoryProgress >= cloud.RequiredStoryProgress && cloud.GameObject.ActiveSelf)
                visit.CloudsPendingForFading.Add(cloud);
        }
    }

    private static void HideNewLandmarks(GameObject map, IslandMapVisit visit)
    {
        foreach (var landmark in map.GetComponentsInChildren<StoryLandmark>())
        {
            if (visit.LastStoryProgress >= landmark.RequiredStoryProgress)
                continue;

            landmark.GameObject.SetActive(false);
            visit.NewLandmarks.Add(landmark);
        }
    }

    /// <summary>
    /// Leaves a neutral picture: no sky, flat white ambient light and no fog.
    /// </summary>
    private static void ClearLightSettings()
    {
        var rendering = World.Current.Rendering;
        rendering.Sky = null;
        rendering.Ambient = AmbientLight.Flat(Color.White);
        rendering.Fog.IsEnabled = false;
    }

    /// <summary>After the great scenes their picture comes first, and the map with it.</summary>
    private IEnumerator<Wait> OpenCurtain()
    {
        OnTransitionDone();
        yield return Wait.Seconds(SecondsToGreet);
        // Passes no callback, because the queue is already running and must not be started twice.
        Transition?.FadeOut(callback: null);
    }

    private void OnTransitionDone()
    {
        // Unload clears the visit, so a fade that ends after it starts no queue.
        if (_visit is not null)
            _popupScreenQueueCoroutine = CoroutineProvider.StartCoroutine(popupQueue.Run(_visit));
    }
}
