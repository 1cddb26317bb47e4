using ORV.Game.Pathfinding;

namespace ORV.StageGenerator.Modules.Maze;

/// <summary>A way to lay out a maze between a start and an end, with the tools that all such ways share.</summary>
/// <remarks>The maze moves whenever it is wrapped, so tiles are held, never their cells. Upper bounds are never drawn.</remarks>
public abstract class MazeGenerationStrategy : Asset, ICheckedSetting
{
    /// <summary>Keeps a maze far inside its workspace, and its ground within memory.</summary>
    protected const int LongestReach = 32;

    /// <summary>Free cells around the maze, through which a way may go round it.</summary>
    private const int PathfindingBorder = 1;

    public int MinEndOffsetX;
    public int MinEndOffsetY;
    public int MaxEndOffsetX;
    public int MaxEndOffsetY;

    private readonly AStar _pathfinding = new() { AllowDiagonal = false };
    private int _lastMazeVersion = -1;

    protected MazeGrid Maze { get; private set; } = new();

    protected MazeTile StartTile => Maze.StartTile!;

    protected MazeTile EndTile => Maze.EndTile!;

    /// <summary>Whether an end on the start's row or beside it is moved away, so that the way has a bend.</summary>
    protected virtual bool AvoidsFlatEnd => false;

    public MazeGrid GenerateMaze(MazePatchCollection mazePatchCollection)
    {
        _lastMazeVersion = -1;
        Maze = new MazeGrid();
        StartGeneration(mazePatchCollection);
        Maze.WrapContent();
        return Maze;
    }

    public virtual void Check(SettingCheck check)
    {
        check.Range(MinEndOffsetX, MaxEndOffsetX, LongestReach);
        check.Range(MinEndOffsetY, MaxEndOffsetY, LongestReach);
        if (!AvoidsFlatEnd && CanDrawZero(MinEndOffsetX, MaxEndOffsetX) && CanDrawZero(MinEndOffsetY, MaxEndOffsetY))
            check.Refuse(nameof(MinEndOffsetY), MinEndOffsetY, "the end may then fall on the start");

        static bool CanDrawZero(int min, int max) => min == 0 || min < 0 && max > 0;
    }

    protected abstract void StartGeneration(MazePatchCollection mazePatchCollection);

    protected static int Draw(int min, int max) => RandomStream.Shared.Range(min, max);

    /// <summary>Puts the start at the origin and the end at a drawn offset from it, which it returns.</summary>
    protected (int X, int Y) PlaceStartAndEnd()
    {
        Maze.StartTile = CreateTileAtPosition(0, 0, new MazeTile { Color = Color.Green });
        var (x, y) = (Draw(MinEndOffsetX, MaxEndOffsetX), Draw(MinEndOffsetY, MaxEndOffsetY));
        if (AvoidsFlatEnd && Math.Abs(y) <= 1)
            (x, y) = (x + 1, y == 0 ? 1 : y);
        Maze.EndTile = CreateTileAtPosition(x, y, new MazeTile { Color = Color.Red });
        return (x, y);
    }

    protected MazeTile CreateTileAtPosition(int x, int y, MazeTile? original = null)
    {
        var tile = original?.Copy() ?? new MazeTile();
        Maze.SetTile(x, y, tile);
        return tile;
    }

    protected MazeTile GetOrCreateTile((int X, int Y) cell) =>
        Maze.GetTile(cell.X, cell.Y) ?? CreateTileAtPosition(cell.X, cell.Y);

    protected bool IsTaken((int X, int Y) cell) => Maze.GetTile(cell.X, cell.Y) is { IsRoom: true } or { IsCorridor: true };

    protected (int X, int Y) CellOf(MazeTile tile)
    {
        Maze.GetTileCoords(tile, out int x, out int y);
        return (x, y);
    }

    /// <summary>
    /// The cells of a way around all corridors and rooms, empty if there is none. One draw decides from which end it is
    /// searched, so that ways bend to either side.
    /// </summary>
    protected List<(int X, int Y)> FindPath(MazeTile start, MazeTile end)
    {
        Maze.WrapContent();
        bool flip = RandomStream.Shared.NextValue() > 0.5f;
        var (from, to) = flip ? (CellOf(end), CellOf(start)) : (CellOf(start), CellOf(end));
        AnalyzeMaze();

        const int Border = PathfindingBorder;
        var path = _pathfinding.FindPath(from.X + Border, from.Y + Border, to.X + Border, to.Y + Border)
            .ConvertAll(index => (_pathfinding.GetX(index) - Border, _pathfinding.GetY(index) - Border));
        if (flip)
            path.Reverse();
        return path;
    }

    /// <summary>Opens the tiles along a way towards each other, making those that are missing, and returns them.</summary>
    protected List<MazeTile> PlacePath(List<(int X, int Y)> path)
    {
        var tiles = path.ConvertAll(GetOrCreateTile);
        for (int step = 1; step < path.Count; step++)
        {
            var side = Sides.Between(path[step - 1], path[step]);
            tiles[step - 1].Open(side);
            tiles[step].Open(side.Opposite());
        }

        Maze.WrapContent();
        return tiles;
    }

    /// <summary>A way from start to end that the next one has to go around, but for its first and last steps.</summary>
    protected List<MazeTile> PlaceMainPath()
    {
        var corridor = PlacePath(FindPath(StartTile, EndTile));
        MarkPathAsCorridor(corridor, endingOffset: corridor.Count switch { >= 5 => 2, >= 3 => 1, _ => 0 });
        return corridor;
    }

    protected void MarkPathAsCorridor(List<MazeTile> path, int endingOffset)
    {
        for (int step = endingOffset; step < path.Count - endingOffset; step++)
            path[step].IsCorridor = true;
        Maze.SetModified();
    }

    protected void MarkAllTilesAsCorridor() => MarkPathAsCorridor([.. Maze.GetTiles().OfType<MazeTile>()], endingOffset: 0);

    private void AnalyzeMaze()
    {
        if (_lastMazeVersion == Maze.Version)
            return;

        bool[,] blocked = new bool[Maze.Width + 2 * PathfindingBorder, Maze.Height + 2 * PathfindingBorder];
        foreach (var (x, y) in ArrayMaskTool.Positions(Maze.Width, Maze.Height))
            blocked[x + PathfindingBorder, y + PathfindingBorder] = IsTaken((x, y));
        _pathfinding.SetCollisionMap(blocked);
        _lastMazeVersion = Maze.Version;
    }
}
