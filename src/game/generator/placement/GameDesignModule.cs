using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>The step that puts a stage's content on the markers of its tiles.</summary>
public sealed class GameDesignModule(ICoroutineProvider coroutineProvider, InstantiationService instantiationService)
{
    /// <summary>Metres from the middle of what has been placed to what blocks.</summary>
    private const float RoomToUse = 1.6f;

    private PlacementGrid? _grid;
    private ExitGuards? _guards;
    private EnemyGathering? _gathering;

    /// <summary>What may stand on a marker pixel; <see cref="TileLayerTypeExtension"/> knows the colour of each.</summary>
    [Flags]
    public enum TileLayerType
    {
        Enemy = 1,
        Hazard = 2,
        PoiValuable = 4,
        PoiGeneral = 8,
        Special1 = 16,
        Special2 = 32,
        Special3 = 64,
        Special4 = 128,
        Special5 = 256,
        Special6 = 512,
    }

    /// <summary>Where the last run has put the player.</summary>
    public Vector3 PlayerSpawnPosition { get; private set; }

    /// <summary>The last run's way from there to the exit.</summary>
    public Footpath? Footpath { get; private set; }

    /// <summary>What the last run has laid along its ways.</summary>
    public LineLaying? Lines { get; private set; }

    /// <summary>Lets the last run's ground and models go.</summary>
    public void Forget() => (_grid, _guards, _gathering, Footpath, Lines) = (null, null, null, null, null);

    /// <summary>Shuffles two arrays of one length in the same way, with one draw for each element but the first.</summary>
    public static void Shuffle<T1, T2>(T1[] array1, T2[] array2)
    {
        for (int last = array1.Length - 1; last > 0; last--)
        {
            int other = RandomStream.Shared.Range(0, last + 1);
            (array1[last], array1[other]) = (array1[other], array1[last]);
            (array2[last], array2[other]) = (array2[other], array2[last]);
        }
    }

    /// <summary>Outdoors, where the tiles lie in the middle of the height map and placed things may shape the ground.</summary>
    public void GeneratePointsOfInterest(
        RandomState randomState, CollisionTileMap tiles, TerrainMaterialData material,
        TerrainMaterialModuleConfiguration materialConfiguration, SceneHeightMap terrain, GameObject poiRoot,
        GameDesignModuleConfiguration configuration, WonderSite? site = null)
    {
        var map = terrain.GetHeightMap();
        int vertices = configuration.VerticesPerCollisionPixel;
        var covered = new Vector2(tiles.XTiles, tiles.YTiles) * CollisionTile.TileWidth * vertices;
        var grid = new PlacementGrid(tiles, map, vertices, (new Vector2(map.heightMapResolution) - covered) / 2);
        ShoreMarkers.Add(grid);
        Run(
            randomState, grid, poiRoot, configuration, site,
            node => node.Reposition(terrain, material, materialConfiguration, out _));
        Lines!.Lay(instantiationService, poiRoot.Transform, map);
    }

    /// <summary>On a ground that lies under the tiles from the origin and stays as it is.</summary>
    public void GeneratePointsOfInterest(
        RandomState randomState, CollisionTileMap tiles, ICustomTerrain terrain, GameObject poiRoot,
        GameDesignModuleConfiguration configuration)
    {
        var grid = new PlacementGrid(tiles, terrain, configuration.VerticesPerCollisionPixel, offset: Vector2.Zero);
        Run(randomState, grid, poiRoot, configuration);
    }

    /// <summary>Takes away rocks that would cut ground off, stand on the path, or crowd what the last run has placed.</summary>
    public void ClearRocks(GameObject vegetationRoot, GameObject poiRoot)
    {
        var grid = _grid!;
        var placed = poiRoot.GetComponentsInChildren<PointOfInterest>().ConvertAll(thing => thing.Transform.Position.XZ);
        foreach (var rock in vegetationRoot.GetComponentsInChildren<PathfindingCollider>())
        {
            var taken = grid.PixelsUnder(rock).Where(pixel => !grid.Tiles.IsCollision(pixel.X, pixel.Y)).ToList();
            if (taken.Exists(IsNeeded) || !Lines!.Passages.TryToClose(taken))
                rock.GameObject.DestroyNow();
        }

        bool IsNeeded((int X, int Y) pixel)
        {
            var place = grid.CellOf(pixel).XZ;
            return Footpath!.IsNear(place, -Footpath.HalfWidth / 2)
                || placed.Exists(thing => Vector2.Distance(thing, place) < RoomToUse);
        }
    }

    /// <summary>
    /// Sends the exit's guards to the way that one takes now that all stands, and has each group come together. It does so once.
    /// </summary>
    public void SettleEnemies(PathfindingService ways)
    {
        _guards?.Follow(ways);
        _gathering?.Gather(ways);
        (_guards, _gathering) = (null, null);
    }

    private void Run(
        RandomState randomState, PlacementGrid grid, GameObject poiRoot, GameDesignModuleConfiguration configuration,
        WonderSite? site = null, Action<SpawnLocationNode>? settle = null)
    {
        _grid = grid;
        RandomStream.Shared.State = randomState;
        instantiationService.DestroyAllChildren(poiRoot);
        var run = new PlacementRun(coroutineProvider, instantiationService, grid, poiRoot.Transform, configuration, site, settle);
        PlayerSpawnPosition = run.PlaceAll();
        (Footpath, _guards, _gathering) = (run.Footpath!, run.Guards, run.Gathering);
        var placed = poiRoot.GetComponentsInChildren<PointOfInterest>().ConvertAll(place => place.Transform.Position);
        Lines = new LineLaying(grid, Footpath, site, configuration.Lines, placed);
        if (configuration.SetPieces.OrNull() is { } pieces)
        {
            new Staging(
                instantiationService, grid, Footpath, Lines, poiRoot.Transform, pieces, configuration.Tableaux, site,
                settle).SetUp(placed);
        }
    }

    /// <summary>A layer with the colour of its markers.</summary>
    public readonly record struct TileLayerSetting(TileLayerType Type, Color Color);

    /// <summary>The most valuable first.</summary>
    public sealed class PointOfInterestValueComparer : IComparer<PointOfInterest>
    {
        public int Compare(PointOfInterest? x, PointOfInterest? y) => y!.Positioning.Value.CompareTo(x!.Positioning.Value);
    }

    /// <summary>The highest level first.</summary>
    public sealed class EnemyGroupValueComparer : IComparer<EnemyGroup>
    {
        public int Compare(EnemyGroup? x, EnemyGroup? y) => y!.Level.CompareTo(x!.Level);
    }
}
