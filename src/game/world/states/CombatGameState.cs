/*
 * Runs a battle in an arena scene of its own while the level's stage waits. Load fetches the scene
 * and its screens through the base class, builds the arena, switches party and enemies from stage
 * to battle behaviour, and only then activates the combat manager. Unload goes the other way:
 * fighters return to the stage before the arena is taken down. CombatScene and LightSettings have
 * to be set before Load, which reads both. The stage loader found while building is kept for the
 * combat flow and for Unload.
 */
using ORV.Combat;
using ORV.Controller;
using ORV.Flow;
using ORV.SceneStates;
using ORV.StoryStage;

namespace ORV.Infrastructure.State;

/// <summary>A battle, pushed over the level: builds the arena, takes the fighters out of the stage and puts them back.</summary>
public class CombatGameState(
    GameStateServices services,
    ModelCache modelCache,
    GameObjectLookupService lookupService,
    CombatPreparationService preparationService,
    BuffService buffService,
    CombatService combatService,
    TutorialService tutorialService)
    : GameStateExtension(services, new GameStateInformations("", loadSceneWithState: true))
{
    private const string DefaultCombatScene = "BattleArenaBeach";
    private const float ArenaFogDistanceScale = 1.5f;

    /// <summary>
    /// Goes back to false at the start of each Load and turns true once the battle has been
    /// started.
    /// </summary>
    private bool _stageLoadingCompleted;
    /// <summary>
    /// Null when the arena root carries no loader; such an arena is fought in as it stands, without
    /// map building.
    /// </summary>
    private AbstractStageLoader? _stageLoader;

    /// <summary>The arena that the active stage asks for.</summary>
    public string? CombatScene { get; set; }

    /// <summary>The light that the arena takes over from the active stage; without one it keeps its own.</summary>
    public LightSettingsPublisher? LightSettings { get; set; }

    /// <summary>
    /// An empty name counts as missing, just like null, so both lead to BattleArenaBeach.
    /// </summary>
    public string GetDefinedCombatScene() => string.IsNullOrEmpty(CombatScene) ? DefaultCombatScene : CombatScene;

    public virtual bool IsStageLoadingComplete() => _stageLoadingCompleted;

    /// <summary>
    /// Needs both the object in the world and a partner who is alive and joined; a missing partner
    /// model simply gives false.
    /// </summary>
    public bool IsCoopAvailable() =>
        lookupService.GetCoop().Exists() && modelCache.Get<StageModel>().CoopPartnerModel is { IsAliveAndJoined: true };

    public bool IsPetAvailable() => lookupService.GetPet().Exists() && modelCache.Get<CharacterModel>().EquippedPet is not null;

    public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
    {
        Report("Find a nice place to fight");
        _stageLoadingCompleted = false;
        // Has to be set before the base loads, because the injection step there finds the scene by
        // this name.
        BasicInformations.Scene = GetDefinedCombatScene();
        yield return Wait.For(base.Load());

        Report($"Waiting for the punny {BasicInformations.Scene} to arrive");
        Report("You won't get hungry during battle ^^");
        buffService.DeactivateHunger();
        var arena = FindSceneRoot(World.Current.Scenes.Find(BasicInformations.Scene))
            ?? throw new InvalidOperationException($"The scene {BasicInformations.Scene} holds no arena.");
        // The arena stands complete before any fighter is switched over, and the fighters are
        // ready before StartBattle wakes the manager.
        yield return Wait.For(BuildArena(arena));
        SetupPartyForCombat();
        SetupEnemiesForCombat();
        yield return Wait.For(StartBattle());
        // Set before the flow is triggered, so whatever that starts already sees loading as
        // complete.
        _stageLoadingCompleted = true;
        TriggerCombatFlow(arena);
    }

    public override IEnumerator<Wait> Unload()
    {
        Report("Say goodbye to the fancy battle start");
        // BattleStart is not among the screens of UnloadUiElements, so it has to go here.
        UnloadScreens(ScreenType.BattleStart);
        // Must happen while the arena still exists. A failure is only logged, so that the rest of
        // the clean-up runs all the same.
        if (FindCombatManager() is { } manager)
            LoggingService.LogFailureOf(() => ReturnFightersToStage(manager));

        Report("Ooops, you feel hunger again");
        if (_stageLoader.Exists())
            LoggingService.LogFailureOf(_stageLoader.Unload);
        _stageLoader = null;
        yield return Wait.For(base.Unload());

        // A pet that has come to meanwhile waits in the stage.
        lookupService.GetPlayer()?.GetComponent<CharacterCustomizationController>()?.UpdateCharacterPet();
    }

    protected override void LoadUiElements()
    {
        ShowScreens(ScreenType.BattleHud, ScreenType.SpriteLayer);
        // Loaded ahead but not shown; the base's Load waits until it has arrived, so the end of
        // the battle need not.
        Services.Ui.LoadScreen(ScreenType.BattleEnd);
    }

    protected override void UnloadUiElements() =>
        UnloadScreens(ScreenType.BattleHud, ScreenType.SpriteLayer, ScreenType.BattleEnd);

    private IEnumerator<Wait> BuildArena(GameObject arena)
    {
        if (LightSettings.Exists())
            TakeOverStageLight(arena, LightSettings);

        Report("Get the environment running");
        _stageLoader = arena.GetComponent<AbstractStageLoader>();
        // Leaves only this routine; Load goes on with the party and the enemies.
        if (!_stageLoader.Exists())
            yield break;

        Report("Batch and Light baby");
        yield return Wait.For(BuildMap(_stageLoader));
        _stageLoader.Activate(applyCollision: false);
    }

    private void TakeOverStageLight(GameObject arena, LightSettingsPublisher stageLight)
    {
        // Removed first, so that the arena does not end up with its own light beside the one
        // copied from the stage.
        if (arena.GetComponentInChildren<LightSettingsPublisher>() is { } own)
            Services.Instantiation.DestroyInstance(own.GameObject);

        var holder = new GameObject("LightSettings");
        var light = holder.AddComponent<LightSettingsPublisher>();
        light.Configuration = stageLight.Configuration;
        light.FogDistanceScale = ArenaFogDistanceScale;
        light.UseCombatSkybox = true;
        holder.Transform.SetParent(arena.Transform);
        // The holder is made after the scene was injected, so its dependencies have to be resolved
        // separately.
        Services.Instantiation.ResolveComponentDependencies(holder);
    }

    private void SetupPartyForCombat()
    {
        Report("Ask the character kindly to prepare for battle");
        preparationService.SetPlayerStageComponentsEnabled(false);
        Report("Ask the saved tavrin kindly to prepare for battle");
        // Without a partner who can fight, the stage components are left as they are.
        if (IsCoopAvailable())
            preparationService.SetCoopStageComponentsEnabled(false);
        Report("Ask the fancy pet kindly to prepare for battle");
        if (IsPetAvailable())
            preparationService.SetPetStageComponentsEnabled(false);
    }

    private void SetupEnemiesForCombat()
    {
        Report("Ask the enemies kindly to prepare for battle");
        var combat = modelCache.Get<CombatModel>();
        var enemies = combat.Participants.FindAll(participant => participant.Faction == CombatFaction.Enemies);
        // First throws on an empty list, so at least one enemy must be among the participants
        // before Load runs.
        combat.SelectedTarget = enemies.First();
        foreach (var behaviour in enemies.Select(enemy => enemy.ParticipantBehaviour!))
        {
            // Stage behaviour goes off before the battle behaviour comes on, so the two do not run
            // together on one enemy.
            preparationService.SetEnemyStageComponentsEnabled(behaviour.GameObject, false);
            behaviour.IsEnabled = true;
        }
    }

    private IEnumerator<Wait> StartBattle()
    {
        Report("Waiting for our battle options huhu");
        var manager = FindCombatManager() ?? throw new InvalidOperationException("The arena has no combat manager.");
        // The base's Load has already waited for all loading screens, so a HUD that is missing now
        // will not come any more.
        if (!Services.Ui.IsLoaded(ScreenType.BattleHud))
            throw new InvalidOperationException("The battle HUD could not be loaded.");

        yield return Wait.For(manager.WaitForBattleHud());
        Report("Let the fight begin!");
        manager.GameObject.SetActive(true);
    }

    /// <summary>
    /// Gives null instead of throwing, because the callers differ: StartBattle cannot go on without
    /// a manager, while Unload just skips the return of the fighters.
    /// </summary>
    private CombatManager? FindCombatManager()
    {
        var holder = lookupService.GetCombatManager();
        return holder.Exists() ? holder.GetComponent<CombatManager>() : null;
    }

    private void TriggerCombatFlow(GameObject arena)
    {
        // A prepared flow takes precedence over the co-op tutorial. It is cleared after use, so
        // the next battle does not play it again.
        if (combatService.NextCombatFlow.Exists())
        {
            var flow = Services.Instantiation.InstantiatePrefabAsChild(combatService.NextCombatFlow, arena);
            flow.GetComponent<Flow_StageLoadedEvent>()?.StageLoader = _stageLoader;
            combatService.NextCombatFlow = null;
        }
        else if (IsCoopAvailable())
        {
            tutorialService.TriggerCoopCombatTutorial();
        }
    }

    private void ReturnFightersToStage(CombatManager manager)
    {
        Report("Trick the character back into the stage ^_^");
        preparationService.SetPlayerStageComponentsEnabled(true);
        Report("Trick the saved tavrin back into the stage ^_^");
        preparationService.SetCoopStageComponentsEnabled(true);
        Report("Trick the pet back into the stage ^_^");
        preparationService.SetPetStageComponentsEnabled(true);
        Report("Trick the surviving enemies back into the stage ^_^");
        // Enemies leave the arena first, then move to their old positions; any still parented to
        // it would be lost with its scene.
        manager.PreparationHelper.ReparentEnemiesToStage();
        preparationService.TeleportEnemiesToStartingStagePositions();
        foreach (var enemy in manager.PreparationHelper.AllEnemies)
        {
            // Fallen enemies keep their stage components switched off, as do those whose object is
            // already gone.
            if (enemy.IsAlive && enemy.ParticipantBehaviour.Exists())
                preparationService.SetEnemyStageComponentsEnabled(enemy.ParticipantBehaviour.GameObject, true);
        }

        // Comes last, because the steps above still use the manager's preparation helper.
        manager.GameObject.SetActive(false);
    }
}
