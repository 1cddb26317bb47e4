namespace ORV.StageGenerator.Modules.Maze;

/// <summary>The coarse plan of a stage: tiles on a grid that grows in any direction, up to 500 cells from the origin.</summary>
public sealed class MazeGrid
{
    public const int WorkspaceWidth = 1000;

    private const int Half = WorkspaceWidth / 2;

    /// <summary>Strategies draw from this table by place, so its order, empty entries included, is part of every seed.</summary>
    private readonly OrderedDictionary<int, MazeTile?> _tiles = [];

    private int _wrappedVersion;

    /// <summary>As of the last <see cref="WrapContent"/>.</summary>
    public int Width { get; private set; }

    /// <inheritdoc cref="Width"/>
    public int Height { get; private set; }

    public MazeTile? StartTile { get; set; }

    public MazeTile? EndTile { get; set; }

    /// <summary>
    /// Counts stored tiles and calls of <see cref="SetModified"/>; changing a tile's fields alone does not count.
    /// </summary>
    public int Version { get; private set; }

    public static int GetTileIndex(int x, int y) => x + Half + WorkspaceWidth * (y + Half);

    public static void GetTileCoords(int tileIndex, out int returnX, out int returnY) => (returnX, returnY) = CellOf(tileIndex);

    public static (int X, int Y) CellOf(int tileIndex) => (tileIndex % WorkspaceWidth - Half, tileIndex / WorkspaceWidth - Half);

    public MazeTile? GetTile(int x, int y) => _tiles.GetValueOrDefault(GetTileIndex(x, y));

    public void SetTile(int x, int y, MazeTile? tile)
    {
        _tiles[GetTileIndex(x, y)] = tile;
        Version++;
    }

    /// <summary>Where a tile is now; (-1, -1) if it is not in the grid.</summary>
    public bool GetTileCoords(MazeTile tile, out int returnX, out int returnY)
    {
        foreach (var (key, candidate) in _tiles)
        {
            if (candidate != tile)
                continue;
            (returnX, returnY) = CellOf(key);
            return true;
        }

        (returnX, returnY) = (-1, -1);
        return false;
    }

    /// <summary>In the order in which the cells were first set, with the empty ones that a wrap has stored.</summary>
    public List<MazeTile?> GetTiles() => [.. _tiles.Values];

    public void SetModified() => Version++;

    public void ClearTiles()
    {
        (Width, Height) = (0, 0);
        _tiles.Clear();
        Version++;
    }

    /// <summary>Measures the content and moves it so that it starts at (0, 0). Cells noted before are no longer true.</summary>
    public void WrapContent()
    {
        if (_wrappedVersion == Version)
            return;
        _wrappedVersion = Version;

        var (left, bottom, right, top) = (Half, Half, -Half, -Half);
        foreach (var (x, y) in OccupiedCells())
            (left, bottom, right, top) = (Math.Min(left, x), Math.Min(bottom, y), Math.Max(right, x + 1), Math.Max(top, y + 1));
        (Width, Height) = (Math.Max(0, right - left), Math.Max(0, top - bottom));
        if (left == 0 && bottom == 0)
            return;

        var moved = ArrayMaskTool.Positions(Width, Height)
            .Select(cell => (Key: GetTileIndex(cell.X, cell.Y), Tile: GetTile(left + cell.X, bottom + cell.Y)))
            .ToList();
        _tiles.Clear();
        moved.ForEach(entry => _tiles.Add(entry.Key, entry.Tile));
    }

    /// <summary>Whether the end, and every tile with an open side, can be reached from the start.</summary>
    public bool IsConnected()
    {
        if (StartTile is null || EndTile is null || !GetTileCoords(StartTile, out int startX, out int startY))
            return false;

        HashSet<MazeTile> reached = [StartTile];
        var pending = new Stack<(int X, int Y)>([(startX, startY)]);
        while (pending.TryPop(out var cell))
        {
            foreach (var side in Sides.FromNorth.Where(GetTile(cell.X, cell.Y)!.IsOpen))
            {
                var (x, y) = side.Of(cell);
                if (GetTile(x, y) is { } next && next.IsOpen(side.Opposite()) && reached.Add(next))
                    pending.Push((x, y));
            }
        }
        return reached.Contains(EndTile)
            && _tiles.Values.All(tile => tile is not { HasOpenSide: true } || reached.Contains(tile));
    }

    private IEnumerable<(int X, int Y)> OccupiedCells() =>
        _tiles.Where(entry => entry.Value is not null).Select(entry => CellOf(entry.Key));
}
