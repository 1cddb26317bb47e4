namespace ORV.StageGenerator;

/// <summary>A side of a tile.</summary>
public enum Side
{
    North,
    East,
    South,
    West,
}

/// <summary>How the sides of tiles lie to each other.</summary>
public static class Sides
{
    public static IReadOnlyList<Side> FromNorth { get; } = [Side.North, Side.East, Side.South, Side.West];

    /// <summary>The order in which a room's entrances are listed.</summary>
    public static IReadOnlyList<Side> FromWest { get; } = [Side.West, Side.North, Side.East, Side.South];

    public static Side Opposite(this Side side) => (Side)(((int)side + 2) % 4);

    /// <summary>The cell on that side of another.</summary>
    public static (int X, int Y) Of(this Side side, (int X, int Y) cell) => side switch
    {
        Side.North => (cell.X, cell.Y + 1),
        Side.East => (cell.X + 1, cell.Y),
        Side.South => (cell.X, cell.Y - 1),
        _ => (cell.X - 1, cell.Y),
    };

    /// <summary>The side of a cell that faces its neighbour.</summary>
    public static Side Between((int X, int Y) from, (int X, int Y) to) =>
        from.X == to.X ? to.Y < from.Y ? Side.South : Side.North : to.X < from.X ? Side.West : Side.East;

    /// <summary>The open sides of a room that lead out of it, row by row from the south.</summary>
    public static IEnumerable<(T Tile, (int X, int Y) Cell, Side Side)> Exits<T>(T?[,] room, Func<T, Side, bool> isOpen)
        where T : class =>
        from cell in room.Positions()
        let tile = room[cell.X, cell.Y]
        where tile is not null
        from side in FromWest
        let beyond = side.Of(cell)
        where isOpen(tile, side) && (!room.Contains(beyond.X, beyond.Y) || room[beyond.X, beyond.Y] is null)
        select (tile, cell, side);
}
