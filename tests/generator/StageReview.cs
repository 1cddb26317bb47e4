/*
 * Measures a stage plan for playability and names what is lacking. The constructor draws the tile
 * map as a mask of blocked pixels and gathers the free pixels and the tiles with an open side.
 * Complaints tests its demands against these, partly by counting open sides and partly by walking
 * over the mask. The mask has a blocked rim, which ends the walks and sight lines; the measures
 * need at least one free pixel.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.Maze;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;
using Cell = (int X, int Y);

namespace ORV.Tests.Generator;

/// <summary>What a level designer looks for in a stage's plan, measured. A pixel is a metre.</summary>
internal sealed class StageReview
{
    private readonly StagePlan _plan;
    private readonly CollisionTileMap _map;
    private readonly bool[,] _blocked;
    private readonly List<Cell> _floor = [];
    private readonly List<(CollisionTile Tile, int Index)> _tiles;

    public StageReview(StagePlan plan)
    {
        (_plan, _map) = (plan, plan.Tiles);
        // The extra 2 and the offsets of 1 put a rim one pixel wide around the map. The mask is
        // square, so a map that is not gets blocked space beyond it.
        _blocked = CollisionTileMapTools.GenerateCollisionMask(_map, Math.Max(_map.XTiles, _map.YTiles) * 16 + 2, 1, 1, 1);
        // IsFree reads _blocked, which must be set by then.
        _floor.AddRange(_blocked.Positions().Where(IsFree));
        // The index is taken before the filter, so it stays the tile's index in the map and can be
        // compared with the start and end index.
        _tiles =
        [
            .. ArrayMaskTool.Positions(_map.XTiles, _map.YTiles)
                .Select((cell, index) => (Tile: _map.GetTile(cell.X, cell.Y), index)).Where(entry => entry.Tile.HasOpenSide),
        ];
    }

    public IEnumerable<string> Complaints(StageSetting setting)
    {
        bool isIndoors = setting is IndoorStageGeneratorSetting;
        // The strategy decides which demands apply: a simple path needs neither loop nor side
        // pocket, and a sequence of rooms needs no loop. Indoor stages are excused from the limits
        // on wide places and straight walls. The array is filled as a whole, so all measures are
        // taken before the first complaint is returned. Start and exit two tiles apart both ways
        // are 2.83 from each other and pass; two and one give 2.24 and do not.
        var strategy = setting.MazeModuleConfiguration.GenerationStrategy;
        (bool Holds, string Otherwise)[] demands =
        [
            (CountReachable() == _floor.Count, "some ground cannot be reached"),
            (_tiles.Count == _plan.Maze.GetTiles().Count(tile => tile is { HasOpenSide: true }), "a cell of the maze is solid"),
            (_tiles.Count is >= 8 and <= 36, "it is too small or too large"),
            (Vector2.Distance(PlaceOf(_map.StartTileIndex), PlaceOf(_map.EndTileIndex)) > 2.5f, "start and exit are close"),
            (strategy is SimplePathStrategy or SequentialRoomsStrategy || HasLoop(), "there is no loop"),
            (strategy is SimplePathStrategy || _tiles.Exists(IsSidePocket), "there is no side pocket"),
            (_floor.Exists(cell => IsOpen(cell, 4)), "there is no clearing"),
            (isIndoors || !_floor.Exists(cell => IsOpen(cell, 7)), "a place is so wide that no edge of it can be seen"),
            (_floor.Exists(IsNarrowPass), "there is no narrow pass"),
            (isIndoors || LongestStraightWall() <= 16, "a wall runs straight for more than a tile"),
            (_tiles.TrueForAll(entry => HasRoomForEverything(entry.Tile)), "a tile lacks markers"),
        ];
        return demands.Where(demand => !demand.Holds).Select(demand => demand.Otherwise);
    }

    private static int Doors(CollisionTile tile) => Sides.FromNorth.Count(tile.IsOpen);

    /// <summary>
    /// Needs four kinds of markers, at least two of them PoiValuable pixels, and free ground in the
    /// 3 by 3 pixels around each marker. Pixel 37 is x = 5, y = 2.
    /// </summary>
    private static bool HasRoomForEverything(CollisionTile tile) => tile.GetColoredPixelsList() is { Count: 4 } markers
        && markers[TileLayerType.PoiValuable].Count >= 2
        && markers.Values.SelectMany(pixels => pixels).All(pixel =>
            ArrayMaskTool.Positions(3, 3).All(step => !tile.IsCollision(pixel % 16 + step.X - 1, pixel / 16 + step.Y - 1)));

    private bool IsFree(Cell cell) => _blocked.Contains(cell.X, cell.Y) && !_blocked[cell.X, cell.Y];

    private Vector2 PlaceOf(int tileIndex) => new(tileIndex % _map.XTiles, tileIndex / _map.XTiles);

    /// <summary>
    /// Half the open sides is the number of passages; connected tiles with at least as many
    /// passages as tiles must contain a ring.
    /// </summary>
    private bool HasLoop() => _tiles.Sum(entry => Doors(entry.Tile)) / 2 >= _tiles.Count;

    private bool IsSidePocket((CollisionTile Tile, int Index) entry) =>
        Doors(entry.Tile) == 1 && entry.Index != _map.StartTileIndex && entry.Index != _map.EndTileIndex;

    /// <summary>
    /// Tests a disc, not a square: for radius 4 the step (4, 0) counts, while (3, 3) with 18 &gt;
    /// 16 does not.
    /// </summary>
    private bool IsOpen(Cell middle, int radius) => ArrayMaskTool.Positions(2 * radius + 1, 2 * radius + 1)
        .Select(corner => (X: corner.X - radius, Y: corner.Y - radius))
        .All(step => step.X * step.X + step.Y * step.Y > radius * radius || IsFree((middle.X + step.X, middle.Y + step.Y)));

    /// <summary>At most five metres wide, and going on to both ends.</summary>
    private bool IsNarrowPass(Cell cell) => new[] { (Side.North, Side.East), (Side.East, Side.North) }.Any(axes =>
        Sight(cell, axes.Item1) + Sight(cell, axes.Item1.Opposite()) < 5
        && Math.Min(Sight(cell, axes.Item2), Sight(cell, axes.Item2.Opposite())) >= 5);

    /// <summary>
    /// Counts the free pixels beyond the cell, without the cell itself. In a way eight pixels wide
    /// the two sights across add up to 7, so it is no narrow pass.
    /// </summary>
    private int Sight(Cell cell, Side side) => IsFree(side.Of(cell)) ? 1 + Sight(side.Of(cell), side) : 0;

    private int LongestStraightWall()
    {
        return Sides.FromNorth.Max(wall => _floor.Max(cell => Run(cell, wall)));

        // Counts on only east or north along the wall, so a stretch gets its full length from its
        // first cell; the maximum over the floor finds it.
        int Run(Cell cell, Side wall) => IsFree(cell) && !IsFree(wall.Of(cell))
            ? 1 + Run((wall is Side.North or Side.South ? Side.East : Side.North).Of(cell), wall)
            : 0;
    }

    private int CountReachable()
    {
        // Start and exit play no part: if all ground hangs together, any free pixel reaches it
        // all.
        HashSet<Cell> reached = [_floor[0]];
        var pending = new Stack<Cell>(reached);
        while (pending.TryPop(out var cell))
        {
            for (var side = Side.North; side <= Side.West; side++)
            {
                // Add is true only the first time, so a pixel is pushed once and the loop ends.
                if (IsFree(side.Of(cell)) && reached.Add(side.Of(cell)))
                    pending.Push(side.Of(cell));
            }
        }
        return reached.Count;
    }
}
