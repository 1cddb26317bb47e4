using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace ORV.StageGenerator;

/// <summary>What the generator does with grids. A grid is indexed [x, y] with x to the east and y to the north.</summary>
public static partial class ArrayMaskTool
{
    public static T[,] CreateMask<T>(int width, int height) => new T[width, height];

    public static T[,] CreateMask<T>(int width, int height, T defaultValue)
    {
        var mask = new T[width, height];
        mask.Cells().Fill(defaultValue);
        return mask;
    }

    public static T[,] Copy<T>(T[,] grid) => (T[,])grid.Clone();

    /// <summary>All cells as they lie in memory, y running fastest: for work in which the order does not matter.</summary>
    public static Span<T> Cells<T>(this T[,] grid) => CellsOf<T>(grid);

    /// <summary>All cells as they lie in memory, the last index running fastest.</summary>
    public static Span<T> Cells<T>(this T[,,] grid) => CellsOf<T>(grid);

    public static T[,] FlipHorizontal<T>(T[,] grid)
    {
        var flipped = new T[grid.GetLength(0), grid.GetLength(1)];
        FlipHorizontal(grid, flipped);
        return flipped;
    }

    public static void FlipHorizontal<T>(T[,] mask, T[,] returnValue)
    {
        foreach (var (x, y) in mask.Positions())
            returnValue[mask.GetLength(0) - 1 - x, y] = mask[x, y];
    }

    /// <summary>No turn gives the grid itself, any other number a new one.</summary>
    public static T[,] RotateCounterClockWise<T>(T[,] grid, int numRotations = 1)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(numRotations);
        for (int turn = 0; turn < numRotations; turn++)
        {
            var turned = new T[grid.GetLength(1), grid.GetLength(0)];
            RotateCounterClockWise(grid, turned);
            grid = turned;
        }
        return grid;
    }

    public static void RotateCounterClockWise<T>(T[,] mask, T[,] returnValue)
    {
        foreach (var (x, y) in mask.Positions())
            returnValue[mask.GetLength(1) - 1 - y, x] = mask[x, y];
    }

    /// <summary>Every place of a grid, row by row from the south, each row from the west.</summary>
    public static IEnumerable<(int X, int Y)> Positions<T>(this T[,] grid) => Positions(grid.GetLength(0), grid.GetLength(1));

    /// <inheritdoc cref="Positions{T}"/>
    public static IEnumerable<(int X, int Y)> Positions(int width, int height)
    {
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
                yield return (x, y);
        }
    }

    /// <summary>Visits every place of a grid, many at once: for work in which no place looks at what another changes.</summary>
    public static void ForEachCell<T>(this T[,] grid, Action<int, int> visit) => Parallel.For(0, grid.GetLength(0), x =>
    {
        for (int y = 0; y < grid.GetLength(1); y++)
            visit(x, y);
    });

    /// <summary>The square of places up to so many steps from one, which may reach beyond a grid.</summary>
    public static IEnumerable<(int X, int Y)> Around((int X, int Y) middle, int reach) =>
        Positions(2 * reach + 1, 2 * reach + 1).Select(step => (middle.X + step.X - reach, middle.Y + step.Y - reach));

    public static bool Contains<T>(this T[,] grid, int x, int y) => (uint)x < grid.GetLength(0) && (uint)y < grid.GetLength(1);

    /// <summary>x runs fastest. Stored terrain relies on this order.</summary>
    [return: NotNullIfNotNull(nameof(grid))]
    public static T[]? ConvertToOneDimensionalArray<T>(T[,]? grid) =>
        grid?.Positions().Select(cell => grid[cell.X, cell.Y]).ToArray();

    /// <summary>The layer runs fastest, then x. Stored terrain relies on this order.</summary>
    [return: NotNullIfNotNull(nameof(grid))]
    public static T[]? ConvertToOneDimensionalArray<T>(T[,,]? grid)
    {
        if (grid is null)
            return null;

        var (width, length, depth) = (grid.GetLength(0), grid.GetLength(1), grid.GetLength(2));
        var array = new T[grid.Length];
        foreach (var (x, y) in Positions(width, length))
            grid.Cells().Slice((x * length + y) * depth, depth).CopyTo(array.AsSpan((y * width + x) * depth));
        return array;
    }

    /// <summary>Elements that do not fill a row are left out.</summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[,]? ConvertToTwoDimensionalArray<T>(T[]? array, int width)
    {
        if (array is null)
            return null;

        var grid = new T[width, array.Length / width];
        foreach (var (x, y) in grid.Positions())
            grid[x, y] = array[y * width + x];
        return grid;
    }

    [return: NotNullIfNotNull(nameof(array))]
    public static T[,,]? ConvertToThreeDimensionalArray<T>(T[]? array, int width, int length)
    {
        if (array is null)
            return null;

        int depth = array.Length / width / length;
        var grid = new T[width, length, depth];
        foreach (var (x, y) in Positions(width, length))
            array.AsSpan((y * width + x) * depth, depth).CopyTo(grid.Cells()[((x * length + y) * depth)..]);
        return grid;
    }

    /// <summary>A new grid in which each cell of the value has spread to the square around it; all others are 0.</summary>
    public static float[,] Bleed(float[,] reference, int bleedRadius, float positiveReferenceValue) =>
        Bleed(reference, bleedRadius, positiveReferenceValue, (_, _) => true);

    /// <summary>Spreads only into the cells that the mask allows, which goes for the marked cells themselves too.</summary>
    public static T[,] Bleed<T, TMask>(
        T[,] reference, int bleedRadius, T positiveReferenceValue, TMask[,] mask, TMask positiveMaskValue) =>
        Bleed(reference, bleedRadius, positiveReferenceValue, (x, y) => Same(mask[x, y], positiveMaskValue));

    private static T[,] Bleed<T>(T[,] reference, int radius, T value, Func<int, int, bool> allows)
    {
        var result = new T[reference.GetLength(0), reference.GetLength(1)];
        foreach (var marked in reference.Positions().Where(cell => Same(reference[cell.X, cell.Y], value)))
        {
            for (int x = marked.X - radius; x <= marked.X + radius; x++)
            {
                for (int y = marked.Y - radius; y <= marked.Y + radius; y++)
                {
                    if (result.Contains(x, y) && allows(x, y))
                        result[x, y] = value;
                }
            }
        }
        return result;
    }

    private static bool Same<T>(T one, T other) => EqualityComparer<T>.Default.Equals(one, other);

    private static Span<T> CellsOf<T>(Array grid) =>
        MemoryMarshal.CreateSpan(ref Unsafe.As<byte, T>(ref MemoryMarshal.GetArrayDataReference(grid)), grid.Length);
}
