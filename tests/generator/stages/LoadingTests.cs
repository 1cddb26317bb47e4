/*
 * Drives whole stage loads through a running rig and checks what the player is left with: a lit
 * stage with an exit, contents within reach, an indoor scene behind a door, the right sounds, or
 * the map with an error screen. A test sets up a Rig, partly with replaced assets, reaches a stage
 * through Visit or EntersStage, and then asks services such as PathfindingService about collisions
 * and heights. Visit comes back only when the opening routine is done, so what follows can query
 * the result at once. The last test needs no rig and compares bakes with a folder on disk.
 */
using ORV.Infrastructure.State;
using ORV.Samples;
using ORV.SceneStates;
using ORV.StageGenerator;
using ORV.StoryStage;

namespace ORV.Tests.Generator;

/// <summary>Stages as the level state loads them, and loads that must not end in an endless loading screen.</summary>
public sealed class LoadingTests
{
    /// <summary>
    /// These have to be constants because they are used as InlineData arguments.
    /// </summary>
    private const int Stray = IslandMapService.PetStageId;
    private const int Lookout = 30;
    private const int Graveyard = 26;

    [Fact]
    public void StartOnTheMapLeadsIntoALitStageThatCanBeWalkedToItsExit()
    {
        using var rig = new Rig().Start().KeepsThePeace();
        // Recording starts before the stage is entered, or the first steps would be missed.
        var progress = rig.Record<SystemService.LoadingProgressMessage>();

        rig.EntersStage(19);

        string[] steps = ["Approaching stage", "Peeking potential useful stuff", "Explore stage entry", "Entering stage"];
        // Intersect keeps the order of first appearance and drops repeats, so the four steps must
        // come in this order while other messages may lie between them.
        Assert.Equal(steps, progress.Select(message => message.Message).Intersect(steps));
        var stage = rig.World.Scenes.FindComponents<SceneStageGenerator>().Single();
        Assert.Equal(stage.GetStageBounds(), rig.Models.Get<ActiveStageModel>().StageSize);
        Assert.Equal(stage.CombatStage!.SceneName, rig.Get<CombatGameState>().CombatScene);
        Assert.Equal(27, rig.World.Rendering.MainCamera!.FarClip);

        var ambient = rig.World.Rendering.Globals.GetTexture("_ShadowMapTex")!;
        // The stage already has its shadow map here. Same compares instances, so a second
        // activation that made a new texture would fail even if the picture were equal.
        stage.Activate(applyCollision: true);
        Assert.Same(ambient, rig.World.Rendering.Globals.GetTexture("_ShadowMapTex"));
        // Single fails on two as well as on none, so a sun added by the second activation would
        // show.
        Assert.Single(stage.GetComponentsInChildren<Light>(), light => light.Kind == LightKind.Sun);

        rig.Player.FinishesStage();
        // The reference was taken earlier, so this asks about the old texture itself and not about
        // whatever the global holds by now.
        Assert.False(ambient.Exists());
    }

    [Fact]
    public void TheStrayHasAllThatTheServerSentWithinReachAndItsBanksAreClosed()
    {
        using var rig = new Rig().LogIn();
        Visit(rig, Stray);

        var stage = rig.Get<StageService>().GetCurrentStage()!;
        // A knowledge point or loot that is null would fail in Assert.All, where the property is
        // read.
        AbstractPoiModel[] sent =
            [.. stage.PointsOfInterest, .. stage.EnemyGroups[0].Enemies, stage.KnowledgePoint!, stage.StageLoot!];
        Assert.All(sent, model => Assert.True(model.IsAssignedToGameObject));
        var placed = rig.World.Scenes.FindComponents<PointOfInterest>();

        // The script takes these walls away as the story goes on.
        GameObject.Find("Pen")?.SetActive(false);
        GameObject.Find("WayOut")?.SetActive(false);
        rig.Step(2);
        Assert.Empty(new StageAudit(rig, rig.Castaway().Transform.Position).Misplaced(placed));

        var ways = rig.Get<PathfindingService>();
        var plan = rig.World.Scenes.FindComponents<PlanGrid>().Single();
        // The half metre moves each sample from the corner to the middle of its cell: cell (3, 5)
        // is tested at (3.5, 5.5).
        var cells = ArrayMaskTool.Positions(64, 64).Select(cell => new Vector2(cell.X + 0.5f, cell.Y + 0.5f));
        // The rule runs one way: what the plan blocks must collide, but a cell may collide without
        // being blocked in the plan.
        Assert.DoesNotContain(cells, place => plan.IsBlocked(place) && !ways.IsCollision(place));
        float exit = placed.Single(thing => thing.Name == "poi_stageexit").Transform.Position.Y;
        Assert.InRange(exit - rig.Castaway().Transform.Position.Y, 0.7f, 1.3f);
    }

    /// <summary>Where she could, she sank behind it up to her headband.</summary>
    [Fact]
    public void NobodyStepsOverTheRimOfTheLookout()
    {
        const float DeepestStep = 1.5f;
        using var rig = new Rig().LogIn();
        Visit(rig, Lookout);
        var ways = rig.Get<PathfindingService>();

        var open = (from x in Enumerable.Range(0, 96)
                    from z in Enumerable.Range(0, 96)
                    where !ways.IsCollision(new(x + 0.5f, z + 0.5f))
                    select (x, z)).ToList();

        // Without open cells the next assertion would pass with nothing checked, hence the lower
        // bound; the upper one notices when far more of the 9216 cells are open than expected.
        Assert.InRange(open.Count, 300, 900);
        // The drop is the height at the cell's own corner less the lowest of its other three. With
        // 5.0 against 4.0, 3.2 and 4.5 it is 1.8, which is over 1.5 and fails.
        Assert.DoesNotContain(open, cell => HeightAt(cell, 0, 0) - new[]
        {
            HeightAt(cell, 1, 0), HeightAt(cell, 0, 1), HeightAt(cell, 1, 1),
        }.Min() > DeepestStep);

        float HeightAt((int X, int Z) cell, int east, int north) => ways.GetTerrainHeight(cell.X + east, cell.Z + north);
    }

    /// <summary>
    /// Each case swaps a single asset, given by its path, for damaged content and leaves the others
    /// alone. Two cases hit the files of a stage under stages, two hit what stage 3 needs to be
    /// generated.
    /// </summary>
    [Theory]
    [InlineData(Stray, "stages/stray.bytes", "no terrain")]
    [InlineData(Stray, "stages/stray.xml", """<object use="templates/handmade/outdoors" />""")]
    [InlineData(3, "generator/ground/shore.xml", """<TerrainMaterialModuleConfiguration NoiseResolution="0" />""")]
    [InlineData(3, "ResourceLinks/PoiResourceLink/poi_stageexit.xml", "<PoiResourceLink />")]
    public void AStageThatCannotBeBuiltEndsOnTheMapWithAMessage(int stageId, string file, string damaged)
    {
        using var rig = new Rig(new RigSettings { Assets = new() { [file] = damaged } }).LogIn();

        // Visit also returns when the load fails, since it waits for the routine to end and not
        // for a stage to appear. Settle then lets the game come to rest before its state is read.
        Visit(rig, stageId);
        rig.Settle();

        Assert.IsType<IslandMapState>(rig.Get<StateMachine>().CurrentState);
        Assert.True(rig.Shows(ScreenType.Error));
        Assert.Contains(rig.TakeErrors(), error => error.Contains("could not be built"));
    }

    [Fact]
    public void APassageLeadsIntoAnIndoorSceneWhoseDoorBarsTheWayUntilItHasOpened()
    {
        // The second name in Scenes becomes sub-stage 1 below. Its scene is put together here from
        // a baked plan with a passage one cell wide and a door across it at z = 5.
        using var rig = new Rig(new RigSettings
        {
            Assets = new()
            {
                ["ResourceLinks/StageResourceLink/Stage163.xml"] = """<StageResourceLink Scenes="Tutorial_PetStage, Cellar" />""",
                ["stages/cellar.xml"] = BakeTemplate("kit generator/kits/bunker\nform\n###\n#.#\n#.#\n#.#\n###"),
                ["scenes/Cellar.xml"] = """
                    <scene><object use="stages/cellar"><object use="templates/handmade/door" position="3 0 5" /></object></scene>
                    """,
            },
        }).LogIn();
        Visit(rig, Stray);
        var ways = rig.Get<PathfindingService>();

        var door = rig.Get<LevelState>().ActivateSubStage(1)!.GetComponentInChildren<AnimatedDoor>()!;
        rig.Step(10);
        // The points lie in the passage before the door, in the doorway and in the left wall.
        Assert.Equal(
            [false, true, true], [ways.IsCollision(new(3, 3.2f)), ways.IsCollision(new(3, 5)), ways.IsCollision(new(1.8f, 3))]);
        Assert.True(ways.GetTerrainHeight(3, 3.2f) > 0);

        door.OpenDoor();
        rig.Step(30);
        // After 30 frames the door still bars the way and after 70 it is open, so the collision
        // has to follow the movement and not the call to OpenDoor.
        Assert.True(ways.IsCollision(new(3, 5)));
        rig.Step(40);
        Assert.False(ways.IsCollision(new(3, 5)));
        Assert.True(door.Transform.Find("Green")!.GameObject.ActiveSelf);

        // The door is still open, and both calls fall into one frame: the later one must win. The
        // 80 frames exceed the 70 that sufficed for opening.
        door.OpenDoor();
        door.CloseDoor();
        rig.Step(80);
        Assert.True(ways.IsCollision(new(3, 5)));

        // A battle begins in the very frame in which it is shut.
        door.OpenDoor();
        rig.Step(80);
        door.CloseDoor();
        // Switched off in the frame of CloseDoor, the door gets only 10 frames once it is back,
        // while opening took more than 30. The barrier must therefore return without the whole
        // movement being played.
        door.GameObject.SetActive(false);
        rig.Step(10);
        door.GameObject.SetActive(true);
        rig.Step(10);
        Assert.True(ways.IsCollision(new(3, 5)));
    }

    /// <summary>The end of an arena's sound silenced the surf, and a bunker that was only being built took over.</summary>
    [Theory]
    [InlineData(Lookout, 0, "surf", "calm")]
    [InlineData(Graveyard, 0, "desert", "badlands")]
    [InlineData(Graveyard, 1, "bunker", "night")]
    public void ASceneIsHeardBeforeABattleAndAfterIt(int stageId, int scene, string ambient, string music)
    {
        using var rig = new Rig().KeepsThePeace().LogIn();
        Visit(rig, stageId);
        // Scene 0 is where Visit leads. For another one the castaway is moved beneath the
        // activated sub-stage before anything is listened to.
        if (scene > 0)
            rig.Castaway().Transform.SetParent(rig.Get<LevelState>().ActivateSubStage(scene)!.Transform);
        rig.Settle();
        Assert.Equal([ambient, music], Heard());

        rig.IsAmbushedBy("enemy_crab").EntersBattle().Combat().AliveEnemies[0].Health = 0;
        rig.WinsBattle();

        Assert.Equal([ambient, music], Heard());

        // Only looping sources that are playing count, so single effects do not disturb the
        // result, but a third loop or a missing one breaks the equality. The order is that of the
        // components, ambient before music.
        string[] Heard() => [.. rig.Get<AudioService>().GetComponentsInChildren<AudioSource>()
            .Where(source => source is { Loops: true, IsPlaying: true }).Select(source => source.Clip!.Name)];
    }

    [Fact]
    public void ABakeIsStaleWhenItIsMissingOrItsPlanHasChanged()
    {
        var folder = Directory.CreateTempSubdirectory();
        var cellar = BakedStage.BakeIndoors("cellar", new GroundPlan("kit generator/kits/bunker\nform\n###\n#.#\n###"));
        // Only the template differs from the saved bake, so IsSavedIn must compare content;
        // finding a file for the cellar is not enough.
        var widened = cellar with { Template = BakeTemplate("kit generator/kits/bunker\nform\n####\n#..#\n####") };
        bool wasSaved = cellar.IsSavedIn(folder.FullName);

        cellar.Save(folder.FullName);
        // The answers are collected before the folder is deleted and asserted afterwards, so a
        // wrong one does not leave the folder behind.
        var saved = (wasSaved, cellar.IsSavedIn(folder.FullName), widened.IsSavedIn(folder.FullName));
        folder.Delete(recursive: true);

        Assert.Equal((false, true, false), saved);
    }

    private static string BakeTemplate(string plan) => BakedStage.BakeIndoors("cellar", new GroundPlan(plan)).Template;

    /// <summary>
    /// Needs a rig that is logged in, as all callers see to. The seed is fixed, so that each run
    /// asks for the same stage.
    /// </summary>
    private static void Visit(Rig rig, int stageId)
    {
        var opening = rig.World.Routines.Start(new StageVisit(stageId, Seed: 1).Open(rig.Container));
        rig.PlayUntil(() => opening.IsDone);
    }
}
