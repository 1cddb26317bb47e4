/*
 * Drives the state machine through map, level, battle and result states and checks what is loaded,
 * visible and paused after each change. The scenes and stage links are small XML texts handed to
 * the test game, and fakes for the UI and the stage service let a test read the open screens and
 * choose the stage. A test usually chooses a stage, enters a state through Enter, which steps the
 * game until the transition is over, and then looks at the machine, the scenes and the screens.
 * Stage loading is simulated by SlowLoader, whose attributes in the XML set how long it takes or
 * whether it fails.
 */
using ORV.Combat;
using ORV.Infrastructure.State;
using ORV.SceneStates;
using ORV.StoryStage;

namespace ORV.Tests.Core;

public sealed class GameStateTests : IDisposable
{
    private const int StageWithCave = 901;

    /// <summary>
    /// Stage 901 is the sound case with a quick and a slow scene. The others each break one thing:
    /// 902 has no loader, 903 has a loader that throws, 904 names an unknown scene, 905 names no
    /// scenes, and 906 lacks a loader in its second scene only.
    /// </summary>
    private readonly TestGame _game = new TestGame(
        container =>
        {
            container.Bind<UiService>().To<RecordingUi>();
            container.Bind<StageService>().To<ChosenStage>();
        },
        new()
        {
            ["scenes/IslandMap.xml"] = """
                <scene>
                  <object name="Map" tag="MainCamera">
                    <Camera />
                    <object name="Old"><CloudGenerator RequiredStoryProgress="500" /></object>
                    <object name="Lifted"><CloudGenerator RequiredStoryProgress="1500" /></object>
                    <object name="Ahead"><CloudGenerator RequiredStoryProgress="2500" /></object>
                  </object>
                </scene>
                """,
            ["scenes/TestBeach.xml"] = """<scene><object name="Beach"><SlowLoader Frames="2" /></object></scene>""",
            ["scenes/TestCave.xml"] = """<scene><object name="Cave"><SlowLoader Frames="40" /></object></scene>""",
            ["scenes/TestBroken.xml"] = """<scene><object name="Broken"><SlowLoader Fails="true" /></object></scene>""",
            ["scenes/TestArena.xml"] = """
                <scene>
                  <object name="Arena">
                    <SlowLoader Frames="3" />
                    <object name="OwnLight"><LightSettingsPublisher /></object>
                  </object>
                </scene>
                """,
            ["scenes/TestBare.xml"] = """<scene><object name="Bare" /></scene>""",
            ["ResourceLinks/StageResourceLink/Stage901.xml"] = """<StageResourceLink Scenes="TestBeach, TestCave" />""",
            ["ResourceLinks/StageResourceLink/Stage902.xml"] = """<StageResourceLink Scenes="TestBare" />""",
            ["ResourceLinks/StageResourceLink/Stage903.xml"] = """<StageResourceLink Scenes="TestBeach, TestBroken" />""",
            ["ResourceLinks/StageResourceLink/Stage904.xml"] = """<StageResourceLink Scenes="TestCave, TestNowhere" />""",
            ["ResourceLinks/StageResourceLink/Stage905.xml"] = "<StageResourceLink />",
            ["ResourceLinks/StageResourceLink/Stage906.xml"] = """<StageResourceLink Scenes="TestBeach, TestBare" />""",
            ["ResourceLinks/StoryTeaserResourceLink/StoryTeaserImages.xml"] = """
                <StoryTeaserResourceLink>
                  <StoryImages>
                    <StoryTeaserEntry StoryProgress="1230" TeaserImage="pictures/icons/map" TeaserDescTranslationKey="teaser" />
                  </StoryImages>
                </StoryTeaserResourceLink>
                """,
        }).LoadConfiguration();

    private StateMachine Machine => _game.Get<StateMachine>();

    private Dictionary<ScreenType, object?> Screens => ((RecordingUi)_game.Get<UiService>()).Open;

    /// <summary>
    /// The map's own scene does not start with "Test", so this holds just the scenes that stages
    /// and battles bring in.
    /// </summary>
    private IEnumerable<string> TestScenes =>
        _game.World.Scenes.Loaded.Select(scene => scene.Name).Where(name => name.StartsWith("Test"));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ALevelIsVisibleWhenAllItsScenesAreBuiltAndShowsOneAtATime()
    {
        // Recording has to begin before the stage is entered, or the activation would be missed.
        var activations = _game.Record<LevelStateContentActive>();

        var level = EnterStage(StageWithCave);

        // The second scene is built but switched off, so inactive objects have to be searched as
        // well.
        var loaders = _game.World.Scenes.FindComponents<SlowLoader>(includeInactive: true);
        // The cave needs 40 frames and the beach 2. Both counters at 0 show that the level waited
        // for the slower one.
        Assert.Equal([0, 0], loaders.Select(loader => loader.Frames));
        Assert.Equal([true, false], loaders.Select(loader => loader.GameObject.ActiveSelf));
        Assert.Contains(ScreenType.Hud, Screens.Keys);
        Assert.Single(activations);

        Assert.Equal("Cave", level.ActivateSubStage(1)?.Name);
        Assert.Equal("TestCave", level.GetActiveStageSceneName());
        // Find passes over inactive objects, so null means hidden here and not unloaded.
        Assert.Null(GameObject.Find("Beach"));

        Enter<IslandMapState>();
        Assert.Empty(TestScenes);
        Assert.DoesNotContain(ScreenType.Hud, Screens.Keys);
    }

    [Theory]
    [InlineData(902, "No StageLoader found in LevelState scene TestBare")]
    [InlineData(903, "The ground gave way.")]
    [InlineData(904, "TestNowhere")]
    [InlineData(905, "Could not find resource link for Stage: 905")]
    public void AStageThatCannotBeLoadedLeadsBackToTheMapAndTheNextOneLoads(int stageId, string logged)
    {
        Enter<IslandMapState>();

        EnterStage(stageId);

        Assert.IsType<IslandMapState>(Machine.CurrentState);
        // A missing translation is shown as its key with a leading "!", so this checks that the
        // player gets a real text.
        Assert.DoesNotContain("!", Assert.IsType<string>(Screens[ScreenType.Error]));
        Assert.Contains(_game.TakeErrors(), error => error.Contains(logged));
        Assert.Empty(TestScenes);
        // A failed load must leave nothing behind that keeps the next stage from loading.
        Assert.Equal("TestBeach", EnterStage(StageWithCave).GetActiveStageSceneName());
    }

    [Fact]
    public void ASideSceneWithoutALoaderIsLeftOutButStillUnloaded()
    {
        // Enter returns the level state whatever happens. Being the machine's current state is
        // what shows that the level was kept and not swapped for the map.
        Assert.Same(EnterStage(906), Machine.CurrentState);
        Assert.Single(_game.TakeErrors());

        Enter<IslandMapState>();
        Assert.Empty(TestScenes);
    }

    [Fact]
    public void ABattleTakesTheStagesLightAndReturnsToTheSameSubStage()
    {
        var level = EnterStage(StageWithCave);
        var cave = level.ActivateSubStage(1)!;
        // The cave gets a light publisher of its own, while the arena scene already contains one
        // under OwnLight.
        var battle = _game.Get<CombatGameState>();
        (battle.CombatScene, battle.LightSettings) = ("TestArena", cave.AddComponent<LightSettingsPublisher>());
        var manager = new GameObject().AddComponent<IdleManager>().GameObject;
        _game.Container.InjectHierarchy(manager);
        var kind = new BalancingModel.EnemyDefinition();
        var figure = new GameObject().AddComponent<ParticipantBehaviour>();
        // The enemy is the sole participant, so it is the one that has to be selected as target
        // when the battle starts.
        var enemy =
            new MonsterCombatParticipant(new(1, new(kind), kind, [], new(), false), figure, new(), CombatFaction.Enemies, false);
        _game.Models.Get<CombatModel>().Participants = [enemy];

        // Pushing keeps the level underneath, which LoadPrevious needs in order to return to it.
        Enter<CombatGameState>(push: true);
        Assert.Equal((true, true, false), (battle.IsStageLoadingComplete(), manager.ActiveSelf, cave.ActiveSelf));
        Assert.Same(enemy, _game.Models.Get<CombatModel>().SelectedTarget);
        // Just one publisher is found although cave and arena each bring one, and it is set to the
        // combat skybox.
        Assert.True(Assert.Single(_game.World.Scenes.FindComponents<LightSettingsPublisher>()).UseCombatSkybox);

        Machine.LoadPrevious();
        // LoadPrevious only begins the change, so the game has to be stepped before the result can
        // be read.
        _game.StepUntil(() => !Machine.IsInTransition);
        Assert.Equal((false, true), (manager.ActiveSelf, cave.ActiveSelf));
        // The beach must stay hidden: returning shows the sub-stage that was active before the
        // battle, not the first one.
        Assert.Null(GameObject.Find("Beach"));
        Assert.Equal(["TestBeach", "TestCave"], TestScenes);
    }

    [Fact]
    public void ABattleWithoutAnArenaTakesTheLevelBelowItBackToTheMap()
    {
        EnterStage(StageWithCave);
        // No scene has this name, so the battle fails to load. The level under it must go too,
        // which the empty scene list confirms.
        _game.Get<CombatGameState>().CombatScene = "TestNowhere";

        Enter<CombatGameState>(push: true);

        Assert.IsType<IslandMapState>(Machine.CurrentState);
        Assert.Empty(TestScenes);
        Assert.NotEmpty(_game.TakeErrors());
    }

    [Theory]
    [InlineData(false, ScreenType.Result)]
    [InlineData(true, ScreenType.CoopStageResult)]
    public void TheResultHoldsTheGameClockUntilItIsLeft(bool coopOnly, ScreenType expected)
    {
        Choose(StageWithCave).Definition.CoopOnly = coopOnly;

        Enter<StageResultState>();
        // SpriteLayer is left out of the comparison, so exactly one result screen has to remain,
        // chosen by CoopOnly.
        Assert.Equal([expected], Screens.Keys.Except([ScreenType.SpriteLayer]));
        // The pause is static state, so a result state that did not release it would also stop the
        // clock for whatever runs later.
        Assert.True(TimeManager.IsPaused);

        Enter<IslandMapState>();
        Assert.False(TimeManager.IsPaused);
    }

    [Fact]
    public void TheMapAsksForFlagsSwapsTheCamerasAndHidesOnlyCloudsOfEarlierVisits()
    {
        // This camera carries the same main tag as the one in the map scene. It has to be off
        // while the map is shown and on again in the stage.
        var stageCamera = new GameObject { Tag = Camera.MainTag }.AddComponent<Camera>();
        var requests = _game.Record<NetworkRequest>();
        var character = SetStory(last: 1000, current: 2000);
        string[] clouds = [];
        // The names are taken at the moment the map becomes visible, before later frames can
        // change the clouds.
        Machine.OnGameStateVisibleEvent += _ =>
            clouds = [.. GameObject.Find("Map")?.SelfAndDescendants().Select(o => o.Name) ?? []];

        Enter<IslandMapState>();

        // The story went from 1000 to 2000. The cloud at 500 was passed on an earlier visit and is
        // gone, the one at 1500 was passed just now and still shows, and the one at 2500 lies
        // ahead.
        Assert.Equal(["Map", "Lifted", "Ahead"], clouds);
        Assert.Equal(2000, character.StoryProgessBeforeStage);
        Assert.Contains(requests, request => request.destination == RequestMapping.Api.FeatureFlagsList);
        Assert.False(stageCamera.IsActiveAndEnabled);
        EnterStage(StageWithCave);
        Assert.True(stageCamera.IsActiveAndEnabled);
    }

    /// <summary>
    /// The teaser entry stands at 1230. Going from 1220 to 1234 teases it, while starting at 1230
    /// does not, as it was reached before. Ending at 1236 does not tease either, nor does a stage
    /// of type GENERATED.
    /// </summary>
    [Theory]
    [InlineData(1220, 1234, Proto.StageDefinition.Type.STORY, true)]
    [InlineData(1230, 1234, Proto.StageDefinition.Type.STORY, false)]
    [InlineData(1220, 1236, Proto.StageDefinition.Type.STORY, false)]
    [InlineData(1220, 1234, Proto.StageDefinition.Type.GENERATED, false)]
    public void AStoryStageIsTeasedOnceAndAfterTheLevelUp(int last, int current, Proto.StageDefinition.Type type, bool teased)
    {
        SetStory(last, current);
        _game.Models.Get<IslandModel>().AllStages.Add(new StageDefinitionModel { StageId = 7, Type = type });
        _game.Models.Get<JourneyModel>().CurrentStageId = 7;
        _game.Get<LevelUpService>().SetLevelUpTrigger();

        Enter<IslandMapState>();
        _game.Step(10);
        Assert.DoesNotContain(ScreenType.Teaser, Screens.Keys);

        // Remove closes the level-up screen and, by returning true, also proves that it was open.
        // The teaser had to wait for this.
        Assert.True(Screens.Remove(ScreenType.LevelUp));
        _game.Step(10);
        // A missing teaser yields null, which fails the pattern, so one comparison covers both
        // outcomes.
        Assert.Equal(teased, Screens.GetValueOrDefault(ScreenType.Teaser) is StoryTeaserData { TeaserText: "teaser" });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PuttingTheGameAwayPausesItOnlyInAStage(bool inStage)
    {
        // Without a chosen stage the stage service returns null, and no pause screen may open.
        if (inStage)
            Choose(StageWithCave);
        _game.Container.Inject(new GameObject().AddComponent<Game.AppStateController>());

        _game.World.Application.SetPaused(true);

        Assert.Equal(inStage, Screens.ContainsKey(ScreenType.Pause));
    }

    private CharacterModel SetStory(int last, int current)
    {
        var character = _game.Models.Get<CharacterModel>();
        (character.StoryProgessBeforeStage, character.StoryProgress) = (last, current);
        return character;
    }

    /// <summary>
    /// The cast relies on the container binding StageService to ChosenStage. The assignment's value
    /// is the new model, which lets a caller adjust its definition.
    /// </summary>
    private StageModel Choose(int stageId) =>
        ((ChosenStage)_game.Get<StageService>()).Stage = new StageModel { Id = stageId, Definition = new() };

    private LevelState EnterStage(int stageId)
    {
        // The stage has to be chosen first, since the state is loaded without being told a stage
        // id.
        Choose(stageId);
        return Enter<LevelState>();
    }

    /// <summary>
    /// Loads a state and steps the game until the transition ends. The result is the container's T,
    /// which need not be the current state: after a failed load the machine may stand on the map
    /// instead.
    /// </summary>
    private T Enter<T>(bool push = false)
        where T : GameState
    {
        Machine.LoadState(_game.Get<T>(), push);
        _game.StepUntil(() => !Machine.IsInTransition);
        return _game.Get<T>();
    }

    /// <summary>
    /// Current and previous stage are the same model, so one choice serves states that ask for
    /// either. Both are null until a test chooses.
    /// </summary>
    private sealed class ChosenStage : StageService
    {
        public StageModel? Stage { get; set; }

        public override StageModel? GetCurrentStage() => Stage;

        public override StageModel? GetPreviousStage() => Stage;
    }

    /// <summary>
    /// Both hooks are emptied so that a test can watch the manager's object being switched on and
    /// off without running a fight.
    /// </summary>
    private sealed class IdleManager : CombatManager
    {
        protected override void Enabled() { }

        protected override void Disabled() { }
    }

    /// <summary>
    /// Counts Frames down to simulate a load. With Fails set, LoadMap throws at its end through
    /// Unload, and any other call to Unload throws too.
    /// </summary>
    private sealed class SlowLoader : AbstractStageLoader
    {
        public int Frames { get; set; }

        public bool Fails { get; set; }

        public override IEnumerator<Wait> LoadMap()
        {
            // The count drops after a wait has passed: with 2 it yields twice, and IsLoaded turns
            // true when the second wait is over.
            for (; Frames > 0; Frames--)
                yield return Wait.NextFrame;
            Unload();
        }

        public override void Unload()
        {
            if (Fails)
                throw new InvalidOperationException("The ground gave way.");
        }

        /// <summary>
        /// Fails the test if a scene is activated before its loading has finished.
        /// </summary>
        public override void Activate(bool applyCollision) => Assert.Equal(0, Frames);

        public override Vector3 GetStageBounds() => Vector3.One;

        public override void ApplyCollision()
        {
        }

        public override bool IsLoaded() => Frames == 0;

        public override void Deactivate()
        {
        }

        public override void SpawnCoopCharacter() => Assert.Fail("This is no co-op stage.");
    }
}
