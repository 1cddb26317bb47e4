using ORV.Game.Pathfinding;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using static ORV.Game.Pathfinding.PathfindingCollider;

namespace ORV.Services;

/// <summary>Holds the grid on which the loaded stage is walked, and finds ways across it. Flat places are x and z.</summary>
public class PathfindingService
{
    /// <summary>Whoever wades stays this near to the surface.</summary>
    private const float LowestGround = -0.5f;
    private const float ShortestWayInCells = 0.3f;

    /// <summary>How many metres one walks to get on, or nearer to a place, by one.</summary>
    private const float Patience = 4;

    /// <summary>No cell lies between two looks along the few metres that one looks ahead.</summary>
    private const int Looks = 6;

    [Inject] private readonly ModelCache _modelCache = null!;

    private readonly AStar _pathfinder = new();
    private readonly List<int> _pathCache = [];

    /// <summary>Those on the present grid. Cells that a collider remembers of an earlier one mean nothing here.</summary>
    private readonly HashSet<PathfindingCollider> _stamped = [];

    /// <summary>How many colliders lie on each cell, so that it is cleared only when the last of them goes.</summary>
    private (int Blocking, int Resisting)[] _cover = [];
    private bool[,] _bareGrid = new bool[0, 0];
    private ICustomTerrain? _heightMap;
    private Vector2 _offset;
    private float _pixelToWorld = 1;
    private bool _initialized;

    public bool IsInitialized() => _initialized;

    /// <summary>Installs a grid of all that can be reached from the spawn by steps that are neither steep nor deep.</summary>
    public void Init(
        HeightMap heightMap, Vector3 playerSpawn, int verticesPerCollisionPixel, float maxHeightDifference, float minimumHeight)
    {
        int side = heightMap.heightMapResolution;
        float[,] heights = ArrayMaskTool.ScaleDownAndAverage(heightMap.GetHeights(0, 0, side, side), verticesPerCollisionPixel);
        float cellSize = verticesPerCollisionPixel * heightMap.scaleXZ;
        var start = ((int)(playerSpawn.X / cellSize), (int)(playerSpawn.Z / cellSize));
        bool[,] grid = FloodFillCollisionMap(
            heights, start, maxHeightDifference / heightMap.scaleY, minimumHeight / heightMap.scaleY);
        Init(heightMap, grid, Vector2.Zero, cellSize);
    }

    /// <param name="collisionMap">[x, z]; true is blocked.</param>
    /// <param name="offset">The outer corner of the first cell.</param>
    /// <param name="pixelToWorld">The side of a cell.</param>
    public void Init(ICustomTerrain heightMap, bool[,] collisionMap, Vector2 offset, float pixelToWorld)
    {
        (_heightMap, _bareGrid, _offset, _pixelToWorld) = (heightMap, collisionMap, offset, pixelToWorld);
        _pathfinder.SetCollisionMap(collisionMap);
        _cover = new (int, int)[collisionMap.Length];
        _stamped.Clear();
        _initialized = true;
    }

    /// <summary>The ways of the stage as it was built, without what stands in them.</summary>
    public SceneSurvey Survey(HeightMap? ground) =>
        new(_heightMap!.Size.XZ, _bareGrid, _offset, _pixelToWorld, ground);

    public void OnStageExit()
    {
        _initialized = false;
        _stamped.Clear();
    }

    public void ApplyAllColliders(IReadOnlyList<PathfindingCollider> colliders)
    {
        if (!_initialized)
            return;

        ApplyStaticColliders(colliders);
        ApplyDynamicColliders(colliders);
    }

    public void ApplyStaticColliders(IReadOnlyList<PathfindingCollider> colliders)
    {
        List<int> cells = [];
        foreach (var collider in colliders.Where(collider => !collider.IsDynamic))
        {
            FindPixelsBlockedByCollider(collider, cells);
            ApplyCollider(collider, cells);
            cells.Clear();
        }
    }

    public void ApplyDynamicColliders(IReadOnlyList<PathfindingCollider> colliders)
    {
        foreach (var collider in colliders.Where(collider => collider.IsDynamic))
            collider.Apply();
    }

    /// <summary>Appends the cells under the collider, but for those that the stage itself blocks.</summary>
    public void FindPixelsBlockedByCollider(PathfindingCollider collider, List<int> returnValue)
    {
        if (!_initialized)
            return;

        foreach (var (x, z) in collider.CellsUnder(_offset, _pixelToWorld))
        {
            if (!IsBlockedByStage(x, z))
                returnValue.Add(_pathfinder.GetIndex(x, z));
        }
    }

    public void ApplyCollider(PathfindingCollider collider, List<int> cells)
    {
        if (_initialized && _stamped.Add(collider))
            ChangeCover(collider.Type, cells, +1);
    }

    public void RemoveCollider(PathfindingCollider collider, List<int> cells)
    {
        if (_stamped.Remove(collider))
            ChangeCover(collider.Type, cells, -1);
    }

    /// <summary>
    /// Appends the way, from the middle of the start's cell on, and calls back before it returns. Within a cell the way is the
    /// target alone. Where there is no way it appends nothing; without a grid it does not even call back.
    /// </summary>
    public void FindPathAsync(Vector2 start, Vector2 target, List<Vector3> resultPath, Action<List<Vector3>> callback)
    {
        if (!_initialized)
            return;

        var (from, to) = (ToCells(start), ToCells(target));
        if (Vector2.Distance(from, to) > ShortestWayInCells)
        {
            var (first, last) = (FindStartCell(from), (X: (int)to.X, Z: (int)to.Y));
            if (first == last && !IsCollision(target))
                resultPath.Add(OnGround(target));
            else if (_pathfinder.FindPath(first.X, first.Z, last.X, last.Z, _pathCache))
                AppendFoundPath(target, resultPath);
        }
        callback(resultPath);
    }

    /// <summary>Whether a way leads from the start to within so many metres of the target.</summary>
    public bool CanReach(Vector2 start, Vector2 target, float within)
    {
        if (Vector2.Distance(start, target) < within)
            return true;

        List<Vector3> way = [];
        FindPathAsync(start, target, way, static _ => { });
        return way.Count > 0 && Vector2.Distance(way[^1].XZ, target) < within;
    }

    /// <summary>
    /// Where to go for a place: there, if it is free and no long way round. The free cell nearest to it may lie behind the rock
    /// or the shut gate that was clicked, and nobody walks far around only to end a little nearer.
    /// </summary>
    public Vector2 FindNearSide(Vector2 start, Vector2 target)
    {
        var place = ToCells(target);
        var middle = CentreOf((int)place.X, (int)place.Y);
        var spot = FindBest(start, middle, null);
        return spot == middle ? target : spot;
    }

    /// <summary>
    /// Where to go on: straight ahead, or else around what stands there, or along it as long as that brings one on.
    /// </summary>
    public Vector2 FindWayOn(Vector2 start, Vector2 ahead) =>
        IsFree(start, ahead) ? start + ahead : FindBest(start, start + ahead, Vector2.Normalize(ahead));

    /// <summary>Everything beyond the grid is blocked; without a grid, nothing is.</summary>
    public bool IsCollision(Vector2 position)
    {
        var cell = ToCells(position);
        return _initialized && _pathfinder.IsBlocked((int)cell.X, (int)cell.Y);
    }

    public float GetTerrainHeight(float worldX, float worldZ) => _heightMap is { } ground
        ? MathF.Max(LowestGround, ground.GetRaycastedWorldHeight(worldX, worldZ))
        : throw new InvalidOperationException("No stage has given its ground.");

    public void GetDebugGridInformation(PathfindingGridOverlay overlay)
    {
        _pathfinder.GetDebugGridInformation(overlay);
        overlay.SetGridToWorld(_offset, _pixelToWorld);
    }

    private static bool[,] FloodFillCollisionMap(float[,] heights, (int X, int Z) start, float step, float floor)
    {
        if (!heights.Contains(start.X, start.Z))
            throw new ArgumentException($"The player's spawn lies off the terrain, in cell {start}.");

        bool[,] blocked = ArrayMaskTool.CreateMask(heights.GetLength(0), heights.GetLength(1), true);
        Stack<(int X, int Z)> open = new([start]);
        while (open.TryPop(out var cell))
        {
            blocked[cell.X, cell.Z] = false;
            PushIfWalkable(cell.X - 1, cell.Z);
            PushIfWalkable(cell.X + 1, cell.Z);
            PushIfWalkable(cell.X, cell.Z - 1);
            PushIfWalkable(cell.X, cell.Z + 1);

            void PushIfWalkable(int x, int z)
            {
                if (blocked.Contains(x, z) && blocked[x, z] && heights[x, z] >= floor
                    && MathF.Abs(heights[x, z] - heights[cell.X, cell.Z]) <= step)
                {
                    open.Push((x, z));
                }
            }
        }
        return blocked;
    }

    /// <summary>
    /// A straight stretch may graze the corner of a blocked cell. A new way from there has to begin on the side that the walker
    /// is on, or a held finger would send them to and fro.
    /// </summary>
    private (int X, int Z) FindStartCell(Vector2 from)
    {
        var own = (X: (int)from.X, Z: (int)from.Y);
        if (!_pathfinder.IsBlocked(own.X, own.Z))
            return own;

        var (nearest, least) = (own, float.MaxValue);
        for (int z = own.Z - 1; z <= own.Z + 1; z++)
        {
            for (int x = own.X - 1; x <= own.X + 1; x++)
            {
                float distance = Vector2.Distance(from, new Vector2(x + 0.5f, z + 0.5f));
                if (distance < least && !_pathfinder.IsBlocked(x, z))
                    (nearest, least) = ((x, z), distance);
            }
        }
        return nearest;
    }

    private bool IsFree(Vector2 start, Vector2 ahead)
    {
        int looks = Looks;
        while (looks > 0 && !IsCollision(start + ahead * looks / Looks))
            looks--;
        return looks == 0;
    }

    /// <summary>
    /// The middle of the cell that is nearest to the goal, or as far ahead in that direction, for the least walk; the start, if
    /// none is better.
    /// </summary>
    private Vector2 FindBest(Vector2 start, Vector2 goal, Vector2? direction)
    {
        var (best, least) = (start, MissingFrom(start));
        var (x, z) = FindStartCell(ToCells(start));
        _pathfinder.FindReach(x, z, _pathCache);
        foreach (int cell in _pathCache)
        {
            var spot = CentreOf(_pathfinder.GetX(cell), _pathfinder.GetY(cell));
            float score = MissingFrom(spot) + _pathfinder.GetNodeByIndex(cell).WalkDistance * _pixelToWorld / Patience;
            if (score < least)
                (best, least) = (spot, score);
        }
        return best;

        float MissingFrom(Vector2 spot) =>
            direction is { } way ? MathF.Max(0, Vector2.Dot(goal - spot, way)) : Vector2.Distance(goal, spot);
    }

    private void AppendFoundPath(Vector2 target, List<Vector3> path)
    {
        _pathfinder.SmoothPath(_pathCache);
        foreach (int cell in _pathCache)
            path.Add(OnGround(CentreOf(_pathfinder.GetX(cell), _pathfinder.GetY(cell))));
        if (!IsCollision(target))
            path[^1] = OnGround(target);
    }

    private void ChangeCover(CollisionType type, List<int> cells, int change)
    {
        float resistance = _modelCache.Get<PathfindingConfigurationModel>().ResistanceToWalkThroughPlants;
        foreach (int cell in cells)
        {
            var (x, z) = (_pathfinder.GetX(cell), _pathfinder.GetY(cell));
            if (type == CollisionType.Blocking)
                _pathfinder.SetCollision(x, z, (_cover[cell].Blocking += change) > 0);
            else if (type == CollisionType.Resistance)
                _pathfinder.SetMovementCosts(x, z, (_cover[cell].Resisting += change) > 0 ? resistance : 0);
        }
    }

    private bool IsBlockedByStage(int x, int z) =>
        !_pathfinder.IsInBounds(x, z) || (_pathfinder.IsBlocked(x, z) && _cover[_pathfinder.GetIndex(x, z)].Blocking == 0);

    private Vector2 ToCells(Vector2 position) => (position - _offset) / _pixelToWorld;

    private Vector2 CentreOf(int x, int z) => _offset + new Vector2(x + 0.5f, z + 0.5f) * _pixelToWorld;

    private Vector3 OnGround(Vector2 place) => new(place.X, GetTerrainHeight(place.X, place.Y), place.Y);
}
