/*
 * Plays a stage made of one main scene and any number of sub-stages. LoadStageScene fetches the
 * scenes one by one, and StageLoaded starts a build routine for each, which Load waits for before
 * it goes on. All loaders stay in _content, and SetContentActive leaves at most one of them
 * switched on. Pause stores the HUD and hides all content, and Resume brings back the same
 * sub-stage and screens. Unload stops the builds before it takes the content apart.
 */
using ORV.ActionButton;
using ORV.Proxy;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StoryStage;

namespace ORV.SceneStates;

/// <summary>A stage being played: loads all its scenes, keeps one of them active, and waits hidden during a battle.</summary>
public class LevelState(
    GameStateServices services,
    ActionButtonManager actionButtonManager,
    CombatPreparationService combatPreparationService,
    StageService stageService,
    BuffService buffService,
    ObjectiveService objectiveService,
    LevelUpService levelUpService,
    TutorialService tutorialService)
    : GameStateExtension(services, new GameStateInformations("", loadSceneWithState: false))
{
    /// <summary>
    /// Matches no index, so SetContentActive switches everything off with it and ActiveStage
    /// becomes null.
    /// </summary>
    private const int NoSubStage = -1;

    private static readonly ScreenType[] Screens =
    [
        ScreenType.PlayerControls,
        ScreenType.ActionButtons,
        ScreenType.Hud,
        ScreenType.ObjectiveNotification,
        ScreenType.LoadingTransition,
        ScreenType.SpriteLayer,
    ];

    /// <summary>
    /// Filled by Pause and emptied by Resume once the screens are shown again.
    /// </summary>
    private readonly List<UiService.ScreenDataEntry> _storedHud = [];
    /// <summary>
    /// The main scene's loader is always first, as its scene is loaded first and a missing loader
    /// there ends the load. ActivateSubStage counts in this list.
    /// </summary>
    private readonly List<AbstractStageLoader> _content = [];
    /// <summary>
    /// Includes scenes in which no loader was found, so that they are unloaded too.
    /// </summary>
    private readonly List<string> _subStageScenes = [];
    /// <summary>
    /// Kept so that Load can wait for the builds and see their failures, and Unload can stop them.
    /// </summary>
    private readonly List<Routine> _builds = [];
    private int _activatedStageIndex = NoSubStage;
    private bool _isLoadingScenes;

    private AbstractStageLoader? ActiveStage => _content.ElementAtOrDefault(_activatedStageIndex);

    private bool IsCoopOnly => stageService.GetCurrentStageDefinition() is { CoopOnly: true };

    /// <summary>Makes another of the stage's scenes the active one, and gives its root.</summary>
    public virtual GameObject? ActivateSubStage(int index)
    {
        // Remembered so that Resume can return to it. An index outside the list switches all
        // content off and gives null.
        _activatedStageIndex = index;
        SetContentActive(index);
        return ActiveStage?.GameObject;
    }

    /// <summary>
    /// The flag covers the gaps between scenes, when the builds started so far are done but the
    /// next scene has not arrived. An empty list of builds counts as done.
    /// </summary>
    public virtual bool IsStageLoadingComplete() => !_isLoadingScenes && _builds.TrueForAll(build => build.IsDone);

    public string GetActiveStageSceneName() => ActiveStage?.GameObject.Scene?.Name ?? "";

    public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        Report("Level state load");
        // Content that is already there is not loaded a second time.
        if (_content.Count == 0)
            yield return Wait.For(LoadStageScene());

        Report("Preparing Stages", 0.1f);
        while (!IsStageLoadingComplete())
            yield return Wait.NextFrame;
        // Builds run as routines of their own, so a failure in one does not reach Load by itself
        // and has to be looked up.
        if (_builds.Exists(build => build.Failed))
            throw new InvalidOperationException($"The stage in {BasicInformations.Scene} could not be built.");

        yield return Wait.For(base.Load());
        Report("UI loaded");
        if (World.Current.Rendering.HasWindow && Services.Flow.GameObjectLookupService.GetPlayer() is { } player)
            ProfileCameraProxy.Of(player).Rehearse();
    }

    public override IEnumerator<Wait> Resume()
    {
        // Pause hides the content without touching this index, so the sub-stage that was active
        // before the battle comes back.
        SetContentActive(_activatedStageIndex);

        // A talk may have gone on during the battle; its old words would lie over the new ones.
        if (Services.Ui.IsVisible(ScreenType.Tooltip))
            _storedHud.RemoveAll(entry => entry.ScreenType == ScreenType.Tooltip);
        foreach (var entry in _storedHud)
            Services.Ui.Show(entry.ScreenType, entry.ViewData);
        ShowScreens(ScreenType.SpriteLayer);
        _storedHud.Clear();
        // Stays off until OnStateVisible, so the player cannot act while the stage is still
        // covered.
        combatPreparationService.SetPlayerStageComponentsEnabled(false);
        Services.Broker.Pub(new LevelStateContentActive());
        yield return Wait.For(base.Resume());
    }

    public override void OnStateVisible()
    {
        if (Services.Ui.IsVisible(ScreenType.LoadingTransition))
            Services.Ui.GetLoadedBaseView<LoadingTransitionView>(ScreenType.LoadingTransition)?.FadeOut(OnTransitionDone);
        else
            OnTransitionDone();
        combatPreparationService.SetPlayerStageComponentsEnabled(true);
    }

    public override IEnumerator<Wait> Pause()
    {
        // Has to be read before the screens are hidden below; afterwards nothing would count as
        // visible.
        Services.Ui.GetActiveHud(_storedHud);

        // What a cut-scene has hidden comes back with its end, not with that of the battle.
        _storedHud.RemoveAll(entry => !Services.Ui.IsVisible(entry.ScreenType));
        if (FindInterruptedSpeech() is { } speech)
            _storedHud.Add(new(ScreenType.Tooltip, speech));
        // Passed directly instead of being stored in _activatedStageIndex, which Resume still
        // needs.
        SetContentActive(NoSubStage);
        Services.Ui.HideAll(ScreenType.Loading);
        yield return Wait.For(base.Pause());
    }

    public override IEnumerator<Wait> Unload()
    {
        // A build still running would otherwise go on working on content that is being unloaded.
        _builds.ForEach(CoroutineProvider.StopCoroutine);
        _builds.Clear();
        // Stopping in the middle of LoadStageScene would leave this true, and loading would never
        // count as complete.
        _isLoadingScenes = false;
        yield return Wait.For(UnloadContent());
        GlobalShaderHelper.ResetAmbientLightTexture();
        _storedHud.Clear();
        Services.Ui.UnloadAll();
        actionButtonManager.Clear();
        Services.Flow.ClearReferences();
        yield return Wait.For(base.Unload());
    }

    /// <summary>The level opens its screens earlier, as soon as its main scene has arrived.</summary>
    protected override void LoadUiElements()
    {
    }

    protected override void UnloadUiElements() => UnloadScreens(Screens);

    protected virtual IEnumerator<Wait> LoadStageScene()
    {
        int id = stageService.GetCurrentStage()?.Id ?? throw new InvalidOperationException("There is no stage to load.");
        Report($"Get resource link for stage: Stage{id}");
        // A missing link, a missing list and an empty list all fail here, so scenes[0] below is
        // safe to read.
        if (Services.Links.GetStageResourceLink(id) is not { Scenes: { Count: > 0 } scenes })
            throw new InvalidOperationException($"Could not find resource link for Stage: {id}");

        // Looked up before the first scene is loaded, so that a camera inside a stage scene is not
        // picked instead.
        if (Services.Flow.GameObjectLookupService.GetMainCamera() is { } camera)
            Services.Flow.Register(FlowService.CameraKey, camera.GameObject);
        _activatedStageIndex = 0;
        _isLoadingScenes = true;
        // StageLoaded compares scene names with this one to tell the main scene from the
        // sub-stages.
        BasicInformations.Scene = scenes[0];
        foreach (string scene in scenes)
        {
            Report($"Prepare scene async: {scene}");
            yield return Wait.For(AssetProviderService.LoadSceneAsync(scene, StageLoaded));

            // All scenes lie in the same space: a half-built one must not meet the things of the next.
            yield return Wait.Until(() => _builds.TrueForAll(build => build.IsDone));
        }

        _isLoadingScenes = false;
        yield return Wait.NextFrame;
    }

    /// <summary>The best lines stand where enemies wait, so whoever could not read one hears it again after the battle.</summary>
    private TooltipView.TooltipViewData? FindInterruptedSpeech() => Services.Ui.IsVisible(ScreenType.Tooltip)
        ? Services.Ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)?.UnreadSpeech
        : null;

    private void StageLoaded(Scene scene)
    {
        Report("Scene loaded");
        bool isMain = scene.Name == BasicInformations.Scene;
        // Noted before the search for a loader, which may end this method early.
        if (!isMain)
            _subStageScenes.Add(scene.Name);

        if (InjectAndFindLoader(scene) is not { } loader)
        {
            // Without a cave the stage can still be played and left; without its main scene it cannot.
            string problem = $"No StageLoader found in LevelState scene {scene.Name}";
            if (isMain)
                throw new InvalidOperationException(problem);
            LoggingService.LogError(problem);
            return;
        }

        _content.Add(loader);
        // Only started here, since this callback cannot wait; LoadStageScene waits for it before
        // fetching the next scene.
        _builds.Add(CoroutineProvider.StartCoroutine(LoadStage(loader, isMain)));
        if (isMain)
            ShowScreens(Screens);
    }

    /// <summary>
    /// Injects every root, even after a loader has been found. If several roots carry one, the last
    /// wins; a root without one keeps the earlier find.
    /// </summary>
    private AbstractStageLoader? InjectAndFindLoader(Scene scene)
    {
        AbstractStageLoader? loader = null;
        foreach (var root in scene.Roots)
        {
            Report($"Resolve dependencies: {root.Name}");
            Services.Instantiation.ResolveComponentDependencies(root);
            loader = root.GetComponent<AbstractStageLoader>() ?? loader;
        }

        return loader;
    }

    private IEnumerator<Wait> LoadStage(AbstractStageLoader loader, bool isMain)
    {
        Report("Load stage map");

        // All scenes lie in the same space, so the player may stand in a volume of one that is only on to be built.
        var volumes = isMain ? [] : loader.GetComponentsInChildren<Collider>().FindAll(box => box.IsTrigger && box.IsEnabled);
        // Only volumes that were enabled are in the list, so those meant to be off are not
        // switched on afterwards.
        volumes.ForEach(volume => volume.IsEnabled = false);
        yield return Wait.For(BuildMap(loader));
        if (!isMain)
        {
            // The scene goes off before its volumes come back, so they cannot react to the player
            // standing in them.
            loader.GameObject.SetActive(false);
            volumes.ForEach(volume => volume.IsEnabled = true);
            yield break;
        }

        // From here on only for the main scene, so hunger and objectives start once per stage and
        // not once per sub-stage.
        yield return Wait.For(loader.BakeLight());
        buffService.ResetHunger();
        objectiveService.StartObjectives();
        if (IsCoopOnly)
            loader.SpawnCoopCharacter();
    }

    /// <summary>
    /// With three loaders, index 1 leaves only the second on, and -1 leaves none. Only the chosen
    /// one is activated, after its object is on.
    /// </summary>
    private void SetContentActive(int index)
    {
        combatPreparationService.CleanupCombatPrep();
        for (int i = 0; i < _content.Count; i++)
        {
            _content[i].GameObject.SetActive(i == index);
            if (i == index)
                Activate(_content[i]);
        }
    }

    private void Activate(AbstractStageLoader loader)
    {
        Report($"Abstract stage loader activate: {loader.GameObject.Name}");
        loader.Activate(applyCollision: true);
        // In a camp hunger is not switched on, and the blinking of buffs is left unchanged.
        if (stageService.IsCampStage(stageService.GetCurrentStageDefinition()))
            return;

        // Battles switch hunger off, and this brings it back. Without a reset the player keeps the
        // hunger reached so far; LoadStage does the one reset.
        buffService.ActivateHunger(reset: false);
        buffService.SetBuffsBlinking(false);
    }

    private void OnTransitionDone()
    {
        Services.Ui.Unload(ScreenType.LoadingTransition);
        // Waits for the end of the transition, so that neither the level-up screen nor the
        // tutorial opens beneath it.
        ShowLevelUpAndStartTutorials();
    }

    private void ShowLevelUpAndStartTutorials()
    {
        levelUpService.ShowLevelUpScreen();
        if (IsCoopOnly)
            tutorialService.TriggerCoopStageTutorial();
    }

    /// <summary>A loader that failed to build may fail to clean up as well; its scene has to go all the same.</summary>
    private IEnumerator<Wait> UnloadContent()
    {
        // The active stage is deactivated while its loader is still intact, before any loader is
        // unloaded.
        if (ActiveStage is { } active)
            LoggingService.LogFailureOf(active.Deactivate);
        // Last loaded goes first. The static call yields a reversed sequence, whereas the list's
        // own Reverse would reorder it in place and return nothing.
        foreach (var loader in Enumerable.Reverse(_content))
            LoggingService.LogFailureOf(loader.Unload);
        _content.Clear();

        // Scenes go only after their loaders have cleaned up, since the loaders live in them.
        foreach (string scene in Enumerable.Reverse(_subStageScenes))
            yield return Wait.For(AssetProviderService.UnloadSceneAsync(scene));
        _subStageScenes.Clear();
    }
}
