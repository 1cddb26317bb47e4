namespace ORV.StageGenerator;

/// <summary>One of the eight ways to lay a tile or a room: mirrored left to right first, then turned counter-clockwise.</summary>
internal readonly record struct Orientation(float RotationDegree, bool Flipped)
{
    /// <summary>All but the way in which it was drawn. Rooms are known by their place in this order.</summary>
    public static IReadOnlyList<Orientation> Variations { get; } =
        [new(90, false), new(180, false), new(270, false), new(0, true), new(90, true), new(180, true), new(270, true)];

    public int QuarterTurns => Math.Max(0, (int)RotationDegree / 90);

    /// <summary>Where a cell of the grid that is laid this way comes from in the square as it was drawn.</summary>
    public (int X, int Y) FindSource(int x, int y, int side)
    {
        for (int turn = 0; turn < QuarterTurns; turn++)
            (x, y) = (y, side - 1 - x);
        return (Flipped ? side - 1 - x : x, y);
    }

    /// <summary>Lays a room this way, with a variant of each of its tiles.</summary>
    public T?[,] Apply<T>(T?[,] room, Func<T, float, bool, T> variantOf) where T : class
    {
        var variants = new T?[room.GetLength(0), room.GetLength(1)];
        foreach (var (x, y) in room.Positions())
            variants[x, y] = room[x, y] is { } tile ? variantOf(tile, RotationDegree, Flipped) : null;
        return ArrayMaskTool.RotateCounterClockWise(Flipped ? ArrayMaskTool.FlipHorizontal(variants) : variants, QuarterTurns);
    }
}
