namespace ORV.StageGenerator;

/// <summary>A cell of a grid, or a step from one cell to another: X to the east, Z to the north.</summary>
public sealed record CellIndexVector(int X, int Z)
{
    public static CellIndexVector North => new(0, 1);

    public static CellIndexVector NorthEast => new(1, 1);

    public static CellIndexVector East => new(1, 0);

    public static CellIndexVector SouthEast => new(1, -1);

    public static CellIndexVector South => new(0, -1);

    public static CellIndexVector SouthWest => new(-1, -1);

    public static CellIndexVector West => new(-1, 0);

    public static CellIndexVector NorthWest => new(-1, 1);

    public static CellIndexVector Zero => new(0, 0);

    public int X { get; set; } = X;

    public int Z { get; set; } = Z;

    public static CellIndexVector operator +(CellIndexVector a, CellIndexVector b) => new(a.X + b.X, a.Z + b.Z);

    public static CellIndexVector operator -(CellIndexVector a, CellIndexVector b) => new(a.X - b.X, a.Z - b.Z);

    public override string ToString() => $"({X}/{Z})";
}
