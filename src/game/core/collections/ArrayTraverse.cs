namespace ORV.Pooling.ArrayExtensions;

/// <summary>A position in an array of any number of dimensions that advances like an odometer.</summary>
public sealed class ArrayTraverse(Array array)
{
    public int[] Position { get; } = new int[array.Rank];

    /// <summary>Moves on; false when the position was the last one.</summary>
    public bool Step()
    {
        for (int dimension = 0; dimension < Position.Length; dimension++)
        {
            if (Position[dimension] < array.GetLength(dimension) - 1)
            {
                Position[dimension]++;
                Array.Clear(Position, 0, dimension);
                return true;
            }
        }
        return false;
    }
}
