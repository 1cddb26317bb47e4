namespace ORV.StageGenerator.Modules.Maze;

/// <summary>A room as the maze sees it: a block of tiles from the south-west corner, of which cells may be empty.</summary>
public sealed class MazePatch(MazeTile?[,] tiles)
{
    public MazeTile?[,] Tiles { get; } = tiles;

    /// <summary>Its tiles, row by row from the south.</summary>
    public IEnumerable<(MazeTile Tile, int X, int Y)> Cells =>
        from cell in Tiles.Positions() let tile = Tiles[cell.X, cell.Y] where tile is not null select (tile, cell.X, cell.Y);

    public IEnumerable<(MazeTile Tile, (int X, int Y) Cell, Side Side)> Exits =>
        Sides.Exits(Tiles, (tile, side) => tile.IsOpen(side));
}
