/*
 * Measures, for each generated stage, how long a player walks before something new comes into
 * sight. A stage's scene is opened once, and Explore fills it anew for each seed, turns tiles and
 * things into a grid of one-metre pixels and lets an Explorer walk it. Run pools the gaps of all
 * seeds, prints the middle and the longest, and checks them against the limits. The scene must be
 * unloaded before the next stage, since Open expects to find a single generator.
 */
using ORV;
using ORV.Models;
using ORV.Proto;
using ORV.Services;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.Tests;

namespace Bench;

/// <summary>
/// Explores fifty seeds of every generated stage. In the middle something new to see, take or fight comes up every four
/// seconds of walking, and at the longest after fourteen.
/// </summary>
internal sealed class SightsBenchmark : IBenchmark
{
    private const int Seeds = 50;
    /// <summary>
    /// Turns walked metres into time: 20 metres are 5 seconds.
    /// </summary>
    private const float MetresPerSecond = 4;
    private const float MiddleSeconds = 4;
    private const float MostSeconds = 14;

    public string Name => "sights";

    public bool Run()
    {
        using var rig = new Rig().LogIn();
        var stages = rig.Models.Get<IslandModel>().AllStages.Where(stage => stage.Type == StageDefinition.Type.GENERATED)
            .OrderBy(stage => stage.StageId).ToList();
        bool isMet = true;
        Console.WriteLine("stage  middle  longest            things  set pieces");
        foreach (var stage in stages)
        {
            var loader = Open(rig, stage.StageId);
            // ToList makes the walks happen here, one after the other, while the scene they share
            // is loaded.
            var walks = Enumerable.Range(1, Seeds).Select(seed => Explore(rig, loader, stage, seed)).ToList();
            // Sorted, so the middle is at half the count and the longest at the end. Each walk
            // gives at least one gap, so neither lookup meets an empty list.
            var gaps = walks.SelectMany(walk => walk.Gaps).Select(metres => metres / MetresPerSecond).Order().ToList();
            // Seeds start at 1 and indices at 0. Among equally long gaps the lowest seed is named.
            int worstSeed = 1 + walks.IndexOf(walks.MaxBy(walk => walk.Gaps.Max())!);
            Console.WriteLine($"{stage.StageId,5}{gaps[gaps.Count / 2],6:F1} s{gaps[^1],7:F1} s (seed {worstSeed,2})"
                + $"{walks.Average(walk => walk.Things),8:F0}{walks.Average(walk => walk.Pieces),12:F1}");
            // The middle must stay below its limit, while the longest may just reach its own.
            isMet &= gaps[gaps.Count / 2] < MiddleSeconds && gaps[^1] <= MostSeconds;
            rig.Run(Await(rig.World.Scenes.Unload(SceneOf(rig, stage.StageId))));
        }
        return isMet;
    }

    /// <summary>
    /// The stage's data must have arrived before the scene is loaded, so the rig plays on until it
    /// has. Single throws unless there is exactly one generator.
    /// </summary>
    private static AbstractSceneStageGenerator Open(Rig rig, int stageId)
    {
        var map = rig.Get<IslandMapService>();
        map.RequestStageDataFromBackend(stageId);
        rig.PlayUntil(() => map.IsStageDataLoaded(stageId));
        rig.Run(InjectorExtensions.LoadSceneAdditiveWithContainerAsync(SceneOf(rig, stageId), rig.Container));
        return rig.World.Scenes.FindComponents<AbstractSceneStageGenerator>().Single();
    }

    private static string SceneOf(Rig rig, int stageId) =>
        rig.Get<ResourceLinkingService>().GetStageResourceLink(stageId)!.Scenes[0];

    /// <summary>
    /// Wraps an operation as a routine, the form in which it is handed to the rig.
    /// </summary>
    private static IEnumerator<Wait> Await(Operation operation)
    {
        yield return Wait.For(operation);
    }

    /// <summary>Nothing is planted or drawn.</summary>
    private static Walk Explore(Rig rig, AbstractSceneStageGenerator loader, StageDefinitionModel stage, int seed)
    {
        var content = rig.Models.Get<IslandModel>().GetStageModel(stage.StageId)!;
        var design = rig.Get<GameDesignModule>();
        // This goes before the pixels are asked for: it puts the things under PoiRoot, and PixelOf
        // needs the margin.
        var (tiles, margin) = loader is SceneStageGenerator outdoors ? PlaceOutdoors(outdoors) : PlaceIndoors();
        var things = PixelsOf<PointOfInterest>();
        var pieces = PixelsOf<SetPiece>();
        bool[,] blocked = CollisionTileMapTools.GenerateCollisionMask(tiles);
        // An Explorer remembers what it has seen, so each walk needs a new one. Points of interest
        // and set pieces end a gap alike and are only counted apart.
        var gaps = new Explorer(blocked).Explore(PixelOf(design.PlayerSpawnPosition), [.. things, .. pieces]);
        rig.Step();
        return new Walk(gaps, things.Count, pieces.Count);

        (CollisionTileMap, Vector2) PlaceOutdoors(SceneStageGenerator outdoors)
        {
            var setting = SceneStageGenerator.CopyGenerationSetting(
                outdoors.SettingContainer.GetRandomSetting(seed, stage.Biome, stage.Region));
            rig.Run(loader.PrepareContent(setting.GameDesignModuleConfiguration, content));
            var state = new RandomStream(seed).State;
            var ground = StageGround.Shape(state, setting);
            // Placing needs the plan, material and site of this ground, and the height map set
            // from it, so the ground is shaped first.
            outdoors.HeightMap.SetHeightMap(ground.HeightMap);
            design.GeneratePointsOfInterest(
                state, ground.Plan.Tiles, ground.Material, setting.TerrainMaterialModuleConfiguration, outdoors.HeightMap,
                loader.PoiRoot, setting.GameDesignModuleConfiguration, ground.Site);
            // The tiles may cover less than the ground, and the margin is half of what is left
            // over. With 100 metres of ground and 80 of tiles it is 10, so a thing at x = 15 lies
            // in pixel 5.
            var covered = new Vector2(ground.Plan.Tiles.XTiles, ground.Plan.Tiles.YTiles) * CollisionTile.TileWidth;
            return (ground.Plan.Tiles, (ground.HeightMap.Size.XZ - covered) / 2);
        }

        (CollisionTileMap, Vector2) PlaceIndoors()
        {
            var indoors = (SceneIndoorStageGenerator)loader;
            var setting = SceneIndoorStageGenerator.CopyGenerationSetting(indoors.Setting);
            rig.Run(loader.PrepareContent(setting.GameDesignConfiguration, content));
            indoors.GenerateStage(seed, setting, rig.Get<IStageGeneratorService>());
            // Indoors the tiles are taken to start at the origin, so there is no margin.
            return (indoors.IndoorMap.CollisionTileMap!, Vector2.Zero);
        }

        // World x and z become the pixel's X and Y, less the margin; the cast drops the fraction,
        // so 5.9 lies in pixel 5.
        List<(int X, int Y)> PixelsOf<T>() where T : Component =>
            loader.PoiRoot.GetComponentsInChildren<T>().ConvertAll(thing => PixelOf(thing.Transform.Position));

        (int X, int Y) PixelOf(Vector3 place) => ((int)(place.X - margin.X), (int)(place.Z - margin.Y));
    }

    private sealed record Walk(List<float> Gaps, int Things, int Pieces);
}
