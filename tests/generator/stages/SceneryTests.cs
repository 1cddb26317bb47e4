/*
 * Checks single scenery components in a small TestGame, without entering a stage. A test puts its
 * objects together with Add, calls a method or steps some frames, and then reads the outcome from
 * the rendering globals, materials, meshes or transforms. xUnit makes a new instance of the class
 * for each test case, so every case has its own _game, which Dispose ends; nothing carries over
 * from one to the next.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StageGenerator.Modules.Vegetation;
using ORV.StageGenerator.Modules.Water;
using ORV.StoryStage;

namespace ORV.Tests.Generator;

/// <summary>Light, clusters, chunks and the matching of placed things by name.</summary>
public sealed class SceneryTests : IDisposable
{
    private readonly TestGame _game = new TestGame().LoadConfiguration();

    private ShaderValues Globals => _game.World.Rendering.Globals;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The scale of 1.5 pushes linear fog from 40 to 60, and the camera sees 2 beyond that.
    /// Exponential fog is thinned instead, from 0.03 to 0.03 / 1.5 = 0.02.
    /// </summary>
    [Theory]
    [InlineData(FogMode.Linear, 62)]
    [InlineData(FogMode.Exponential, 30)]
    public void AnArenaStretchesTheFogAndTheCameraSeesNoFartherThanThat(FogMode mode, float farClip)
    {
        var mood = new LightingModuleConfiguration { FogEnabled = true, FogMode = mode, FogEnd = 40, FogDensity = 0.03f };
        var camera = Add(new Camera());
        // The publisher is handed no camera, so the lookup service must know it before the
        // settings are applied.
        _game.Get<GameObjectLookupService>().SetMainCamera(camera);

        Add(new LightSettingsPublisher { Configuration = mood, FogDistanceScale = 1.5f }).ApplyLightSettings();

        var fog = _game.World.Rendering.Fog;
        Assert.Equal(farClip, camera.FarClip);
        Assert.Equal(mode == FogMode.Linear ? 60 : 0.02f, mode == FogMode.Linear ? fog.End : fog.Density, 0.001f);
    }

    [Fact]
    public void TheSunReplacesNoLampAndFollowsThePlayersShadowSetting()
    {
        var mood = _game.World.Resources.Require<LightingModuleConfiguration>("generator/moods/noon");
        var publisher = Add(new LightSettingsPublisher { Configuration = mood });
        // The lamp hangs beneath the publisher, where the sun will be found too, before the
        // settings are applied. It would be lost if the publisher cleared away or reused the
        // lights it finds there.
        var lamp = Add(new Light { Kind = LightKind.Point }, parent: publisher.Transform);
        publisher.ApplyLightSettings();
        var sun = publisher.GetComponentInChildren<SettingsAffectedLight>()!;
        // The global is the reverse of the sun's own shadows: 0 while the sun casts them, 1 once
        // baked ones have to stand in.
        Assert.Equal((true, 0), (sun.IsShadowsEnabled(), Globals.GetFloat("_UseBakedShadows")));

        var settings = _game.Models.Get<SettingsConfigurationModel>();
        settings.ShadowsDisabled = true;
        // The settings model is itself the message. No frame is stepped before the assertion, so
        // the subscribers must react during Pub.
        _game.Broker.Pub(settings);

        Assert.Equal((false, 1), (sun.IsShadowsEnabled(), Globals.GetFloat("_UseBakedShadows")));
        Assert.True(lamp.IsActiveAndEnabled);
    }

    [Fact]
    public void BlurringWidensAShadowByOnePalerPixel()
    {
        // Alpha is the light that is left: 0.2 is shadow, 1 is fully lit.
        float[] before = [0.2f, 1, 0.2f, 1, 1];
        var blurred = new Color[before.Length];

        AmbientMapBaker.BlurShadows(
            [.. before.Select(alpha => Color.White with { A = alpha })], blurred, 5, 1, shadowPower: 0.5f);

        // Shadow pixels keep 0.2. The lit pixel between two shadows falls to 0.5 and the one with
        // a shadow on one side to 0.75. The last stays at 1 because its neighbour was lit in the
        // source; reading from the blurred pixels instead could spread the shadow farther than one
        // pixel.
        Assert.Equal([0.2f, 0.5f, 0.2f, 0.75f, 1], blurred.Select(color => color.A));
    }

    [Fact]
    public void ThunderFirstFlashesAfterTwoSecondsAndLeavesTheLightAsItWas()
    {
        var light = Add(new Light { Intensity = 1 });
        // The long MinTime shows that the first flash does not wait for it.
        light.GameObject.AddComponent(new ThunderStrike { MinTime = 9 });

        // At 60 frames a second this is just short of two seconds. The flash must then come within
        // 25 frames, by frame 140, and a second later the intensity must be exactly 1 again.
        _game.Step(115);
        Assert.Equal(1, light.Intensity);
        _game.StepUntil(() => light.Intensity > 6, maxFrames: 25);
        _game.Step(60);
        Assert.Equal(1, light.Intensity);
    }

    [Fact]
    public void ABoltRunsFromEndToEndWithALastSegmentOfTwoSteps()
    {
        var line = Add(new LineRenderer());
        // The light merely supplies a transform at the far end.
        var end = Add(new Light(), new Vector3(10, 0, 0));
        line.GameObject.AddComponent(
            new FixPointLightning { LightingSegments = 4, StartLightining = [line.Transform], EndLightning = [end.Transform] });

        _game.Step(2);

        // Four segments have five points. The step is 10 / (4 + 1) = 2, which gives 0, 2, 4 and 6;
        // the last point is set on the end itself, so the final segment is 4 long.
        Assert.Equal([0, 2, 4, 6, 10], line.Points.Select(point => point.X));
    }

    [Fact]
    public void MultipliedPartsAreSpreadInsideTheGrownBox()
    {
        var cluster = Add(new VegetationBounds { size = new Vector3(4, 1, 4) });
        Add(new VegetationBounds(), parent: cluster.Transform);
        var randomizer = _game.Get<PrefabRandomizerService>();

        // Multiplying comes first, as there is only one part until then and nothing to push apart.
        randomizer.MultiplyObject(cluster.GameObject, 2);
        randomizer.UncollideObject(cluster.GameObject, 20);

        // The area doubles with the number of parts, 4 * 4 * 2 = 32, so each side grows by the
        // square root of 2, to about 5.66.
        Assert.Equal(32, cluster.size.X * cluster.size.Z, 0.001f);
        Assert.Equal(
            [new(0.5f, 0, 0.5f), new(-0.5f, 0, -0.5f)], cluster.Transform.Children.ToArray().Select(part => part.Position));
        randomizer.RandomizeObject(cluster.GameObject);
        // The first entry is the cluster's own bounds, which the range skips. Both corners are
        // tested, so a part may not jut out on any side.
        Assert.All(cluster.GetComponentsInChildren<VegetationBounds>()[1..], part => Assert.True(
            cluster.bounds.Contains(part.bounds.Min) && cluster.bounds.Contains(part.bounds.Max)));
    }

    [Fact]
    public void SceneryEndsFlatInTheChunkOfItsOwnPlace()
    {
        var batcher = Add(new GeometryBatcher { ChunkSize = new Vector2(10) });
        var outer = Add(new MeshRenderer(), new Vector3(-3, 0, 0), batcher.Transform);
        // The inner renderer is a child of the outer one, yet must end in a chunk of its own
        // without moving.
        var inner = Add(new MeshRenderer(), new Vector3(-13, 0, 0), outer.Transform);

        _game.Run(batcher.BatchGeometry());

        // With chunks of 10, x = -3 belongs to chunk 0 and x = -13 to chunk -1. Rounding down
        // would give -1 and -2.
        Assert.Equal(("Chunk_0_0", "Chunk_-1_0"), (outer.Transform.Parent!.Name, inner.Transform.Parent!.Name));
        Assert.Equal(-13, inner.Transform.Position.X);
    }

    [Fact]
    public void ModelsGoToThePlacedThingsOfTheirNameFromTheLastOn()
    {
        var publisher = Add(new PoiDefinitionPublisher());
        // Names are matched without regard to case, so there are two traps and two bushes for one
        // model of each kind.
        string[] names = ["trap", "bush", "Trap", "BUSH"];
        var placed = Array.ConvertAll(names, name => Add(new PointOfInterest(), parent: publisher.Transform, name: name));
        var receivers = Array.ConvertAll(placed, thing => Add(new Receiver(), parent: thing.Transform));
        var trap = new HazardModel { Definition = new() { Type = "trap" } };
        var emptied = new PointOfInterestModel { Definition = new() { Type = "bush" } };

        publisher.ApplyStageDefinitions(new StageModel { Hazards = [trap], PointsOfInterest = [emptied] });
        _game.Step();

        // The one hazard reaches both traps, and the bushes receive none.
        Assert.Equal([trap, null, trap, null], receivers.Select(receiver => receiver.EncounterDefinition));
        // The bush model goes to the last bush, which is removed because there is no loot in it.
        // The earlier bush gets no model and stays, and the model still counts as assigned
        // although its thing is gone.
        Assert.Equal((true, false, true), (placed[1].Exists(), placed[3].Exists(), emptied.IsAssignedToGameObject));
    }

    [Fact]
    public void AWaveMovesItsTwoLayersAgainstEachOtherWhileItIsShown()
    {
        var renderer = Add(new MeshRenderer { Material = _game.World.Resources.Require<Material>("materials/water") });
        renderer.GameObject.AddComponent(new WaveScript { leftScroll = 0.1f, rightScroll = 0.3f, groundAlpha = 0.4f });

        _game.Step(60);
        // The second stretch must add nothing. If the layers moved on while hidden, the offsets
        // would come to about 0.2 and -0.6 instead of 0.1 and -0.3.
        renderer.IsEnabled = false;
        _game.Step(60);

        var material = renderer.GetMaterial(0);
        Assert.Equal(0.1f, material.GetTextureOffset("_MainTex").Y, 0.01f);
        Assert.Equal(-0.3f, material.GetTextureOffset("_SecondTex").Y, 0.02f);
        Assert.Equal(0.4f, material.GetFloat("_GroundAlpha"));
    }

    [Fact]
    public void TheVegetationOverlayShowsTheLowestLayerOfACellOnlyWhenAsked()
    {
        var overlay = Add(new VegetationGridOverlay());
        // Of the three layers set here Material1 is the lowest, so its colour is expected and
        // neither that of Material3 nor that of the water.
        var cell = new VegetationCell(0, 0, TerrainType.Material1 | TerrainType.Material3 | TerrainType.Water, 0);
        cell.Occupied = true;
        overlay.SetVegetationGrid(new[,] { { cell } }, new MeshTerrain { Size = new Vector3(4) });
        _game.Step();
        // Under the default render mode no renderer may be created, even though a grid has been
        // set.
        Assert.Null(overlay.GetComponentInChildren<MeshRenderer>());

        overlay.RenderMode = VegetationGridOverlay.GridRenderMode.Vegetation;
        _game.Step();

        var mesh = overlay.GetComponentInChildren<MeshRenderer>()!.Mesh!;
        Assert.Equal([overlay.Material1Color, overlay.OccupiedGridColor], mesh.Colors.Distinct());
        // The grid has a single cell, which is stretched over the terrain's whole width and depth
        // of 4.
        Assert.Equal(new Vector3(4, 1, 4), mesh.Bounds.Max);
    }

    /// <summary>
    /// The position is set before the parent, so it is meant in world space. Injection follows
    /// attachment, so a component cannot count on its services while it is being added. What a test
    /// attaches with AddComponent directly is not injected.
    /// </summary>
    private T Add<T>(T component, Vector3 place = default, Transform? parent = null, string name = "Thing") where T : Component
    {
        var holder = new GameObject(name);
        holder.Transform.Position = place;
        holder.Transform.SetParent(parent);
        holder.AddComponent(component);
        _game.Container.Inject(component);
        return component;
    }

    /// <summary>
    /// Keeps what the publisher hands over, and stays null if nothing arrives.
    /// </summary>
    private sealed class Receiver : Component, IEncounterDefinitionReceiver<HazardModel>
    {
        public HazardModel? EncounterDefinition { get; set; }
    }
}
